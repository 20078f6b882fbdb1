/** Image service, what guests see, and how many portraits an event may have. */
import { html, type TemplateResult } from 'lit-html';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import type { Pfad } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { KiStand } from '../../gemeinsam/portraet.ts';
import type { Lage } from './lage.ts';

/** A switch that is stored as soon as it is flipped. */
function schalter({ geraet, sichern }: Lage, ort: string, titel: string, hilfe?: string) {
  // The draft takes the new value first, because sichern is given only the place and not the
  // value. If the box refuses, the place is discarded again, so the switch does not go on claiming
  // something that was not stored.
  const umlegen = async (an: unknown) => {
    geraet.setzen(ort, an);
    if (!(await sichern([ort]))) geraet.verwerfen(ort);
  };
  return feld({ art: 'schalter', titel, hilfe }, geraet.wert(ort), umlegen);
}

/** A text that is stored when it is done. */
const textfeld = ({ geraet, sichern }: Lage, ort: Pfad, titel: string, leer = '') =>
  html`<div @change=${() => sichern([ort])}>${geraet.felder([einstellungsfeld(ort, titel, { leer })])}</div>`;

/**
 * The order of the cases matters: undefined (no answer yet) and null (no answer possible) must be
 * gone before stand.an may be read.
 */
function dienststand(stand: KiStand | null | undefined): TemplateResult {
  if (stand === undefined) return zustand('aus', 'Wird geprüft …');
  if (stand === null) return zustand('warn', 'Die Box antwortet gerade nicht.');
  if (!stand.an) {
    return zustand(
      'fehler',
      'Noch nicht eingerichtet: im Cockpit unter KI-Kunststile einschalten und die Adresse eintragen.',
    );
  }
  // Compared with false on purpose. When erreichbar is missing, nothing is known about the
  // connection, so the last line says only "Eingerichtet." and no warning appears.
  if (stand.erreichbar === false) {
    return zustand(
      'warn',
      'Eingerichtet, aber gerade nicht erreichbar. Gäste bekommen dann den Stil ohne Internet.',
    );
  }
  return zustand('gut', stand.erreichbar ? 'Eingerichtet und erreichbar.' : 'Eingerichtet.');
}

/**
 * Keeps no state of its own: each drawing reads the lage it is given. The provider's name is
 * stored on the change event of its field, the switch as soon as it is flipped.
 */
export const dienstkarte = (lage: Lage) => html`
  <section class="karte">
    <h2>Bild-Dienst</h2>
    <div role="status">${dienststand(lage.stand)}</div>
    <p class="leise">Adresse und Schlüssel des Dienstes trägst du im Cockpit unter
      <a href="/admin.html#panel-aufnahme">KI-Kunststile</a> ein. Der Schlüssel bleibt immer auf der Box.</p>
    ${textfeld(lage, 'kiDienst.anbieter', 'Anbieter (Gäste lesen ihn bei der Einwilligung)')}
    ${schalter(
      lage,
      'kiDienst.anbieterEU',
      'Der Dienst arbeitet in der EU',
      'Gäste lesen das bei der Einwilligung. Empfohlen: ein Anbieter mit Rechenzentrum in der EU.',
    )}
  </section>`;

/**
 * Each switch and the text store only their own place, so a refusal for one leaves the others as
 * they are.
 */
export const gaestekarte = (lage: Lage) => html`
  <section class="karte">
    <h2>Für Gäste</h2>
    <div>
      ${schalter(lage, 'kiDienst.kennzeichnen', '„Mit KI erstellt“ ins Bild zeichnen')}
      ${schalter(lage, 'kiDienst.warteQr', 'Warte-QR: Bild kommt aufs Handy')}
      ${schalter(lage, 'kiDienst.offlineStil', 'Ohne Internet: Stil direkt auf der Box')}
    </div>
    ${textfeld(lage, 'kiDienst.kennText', 'Text der Kennzeichnung', 'Mit KI erstellt')}
    <p class="leise">„Lieber ohne KI“ bietet die Box immer an. Vor dem ersten KI-Porträt fragt sie jeden Gast um Einwilligung.</p>
  </section>`;

/**
 * The field, the draft and the saving must all mean the same place, so its path stands here once.
 */
const KONTINGENT = 'kiDienst.proFeier';

/**
 * Unlike the switches, the limit is stored only by its button, which sets the place to the value
 * the draft reads there and then stores it. The count and the bar come from stand, so typing a new
 * limit does not move them.
 */
export function kontingentkarte({ geraet, sichern, stand }: Lage) {
  // Without a stand, or without credits in it, both numbers are 0. That keeps the bar empty, and
  // without a stand the text shows a dash instead of a count nobody has confirmed.
  const { proFeier = 0, verbraucht = 0 } = stand?.credits ?? {};
  // A limit of 0 means no limit, so the bar stays empty and nothing is divided by zero. 45 of 60
  // gives 0.75, a bar of 75%; 70 of 60 would be more than 1 and is held at 1, so the bar never
  // outgrows its frame.
  const anteil = proFeier > 0 ? Math.min(1, verbraucht / proFeier) : 0;
  // With no limit there is nothing to count against, so only the number painted is shown.
  const gezaehlt =
    proFeier > 0 ? `${zahl(verbraucht)} von ${zahl(proFeier)}` : `${zahl(verbraucht)} gemalt`;
  return html`<section class="karte">
    <h2>Kontingent</h2>
    <div class="kontingent">
      <div class="stapel">
        ${geraet.felder([
          einstellungsfeld(KONTINGENT, 'KI-Porträts je Feier (0 = ohne Grenze)', {
            schritt: 10,
            fein: 1,
          }),
        ])}
        <button type="button" class="knopf" @click=${() => {
          geraet.setzen(KONTINGENT, geraet.wert(KONTINGENT));
          sichern([KONTINGENT], 'Kontingent gespeichert');
        }}>Kontingent speichern</button>
      </div>
      <div class="stapel">
        <p class="verbrauch"><b>Diese Feier</b> <span class="ziffern">${stand ? gezaehlt : '–'}</span></p>
        <div class="balken"><i style="--anteil:${anteil * 100}%"></i></div>
        <p class="leise">Ist das Kontingent aufgebraucht, verschwindet der KI-Knopf am Booth. Gäste merken davon nichts.</p>
        <p class="leise">Dein Angebot an Kunden (Pakete, Preise, Einkauf je Bild und Spanne) pflegst du im Cockpit unter Fest-Module → KI-Porträt, nicht an der Box.</p>
      </div>
    </div>
  </section>`;
}
