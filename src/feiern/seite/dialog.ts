/** One dialog makes and changes a party. The page says where it is kept. */
import { html, nothing, render } from 'lit-html';
import { auflegen } from '../../cockpit/seite/dialog.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import type { EventEinstellungen } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau } from '../../seite/bau.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import {
  type Anlasstafel,
  bauen,
  entwurfVon,
  type Ort,
  type Projekt,
  type Start,
  startVon,
} from '../gemeinsam/feier.ts';
import { anlaesseLaden } from './anlaesse.ts';
import stil from './dialog.css' with { type: 'text' };
import { type Box, hauptwort, type Lage, schritte, vorschau } from './schritte.ts';

/** A party as it is to be kept. */
export interface Feier {
  /** Null for a new one. */
  id: string | null;
  name: string;
  datum: string;
  anlass: string;
  start: Start;
  einstellungen: EventEinstellungen;
  /** Ids of the boxes that get it. */
  boxen: readonly string[];
}

export interface Optionen {
  ort?: Ort;
  boxen?: readonly Box[];
  /** Ids of the boxes that are chosen at first; all of them if not said. */
  gewaehlt?: readonly string[];
  /** The settings of the device. */
  geraet?: EventEinstellungen;
  /** The party to change; without it, a new one. */
  projekt?: Projekt;
  /** Fails with the reason that the operator reads. */
  speichern?(feier: Feier): Promise<unknown>;
}

const HINWEISE = [
  'Name und Anlass reichen. Der Rest ist vorbelegt.',
  'Gilt nur für diese Feier. Feinheiten später unter „Gestalten“.',
  '',
];

function ueberschrift(projekt: Projekt | undefined): string {
  if (!projekt) return 'Neue Feier';
  return projekt.buchung && projekt.eingerichtet === false ? 'Feier einrichten' : 'Feier ändern';
}

const grundVon = (fehler: unknown) =>
  fehler instanceof TypeError
    ? 'Nicht gespeichert: keine Antwort'
    : (fehler instanceof Error && fehler.message) || 'Nicht gespeichert';

export function oeffnen(optionen: Optionen = {}): HTMLDialogElement {
  const { boxen = [], geraet = {}, projekt, speichern } = optionen;
  const { gewaehlt = boxen.map(({ id }) => id) } = optionen;
  const ort: Ort = optionen.ort === 'konto' ? 'konto' : 'box';
  const teile = schritte(ort);
  stilEinmal('pn-stil', stil);
  const dialog = bau('dialog', { class: 'pn', 'aria-label': ueberschrift(projekt) });

  const anfang = entwurfVon(projekt, geraet);
  // Sent once more, an earlier party must not push out the one that a box serves now.
  if (ort === 'konto' && anfang.bisher?.start === 'sofort') delete anfang.bisher;
  let schritt = 0;
  let fehler = '';
  let speichert = false;
  const lage: Lage = {
    ort,
    boxen,
    geraet,
    projekt,
    tafel: null,
    z: anfang,
    gewaehlt,
    liste: { offen: false, suche: '', gruppe: '' },
    aendern(teil) {
      lage.z = { ...lage.z, ...teil };
      fehler = '';
      zeichnen();
    },
    boxenWaehlen(ids) {
      lage.gewaehlt = ids;
      zeichnen();
    },
    listeStellen(teil) {
      lage.liste = { ...lage.liste, ...teil };
      zeichnen();
      if (teil.offen) fokus('[data-suche]');
    },
  };

  const fokus = (wo: string) => dialog.querySelector<HTMLElement>(wo)?.focus();

  function zuSchritt(n: number, warum = '') {
    schritt = Math.min(teile.length - 1, Math.max(0, n));
    fehler = warum;
    zeichnen();
    dialog.querySelector('.pn-schritt')?.scrollTo(0, 0);
    if (schritt === 0 && !lage.z.name.trim()) fokus('[data-name]');
  }

  function feier(tafel: Anlasstafel | null): Feier {
    const { z } = lage;
    return {
      id: projekt?.id ?? null,
      name: z.name.trim().slice(0, 80),
      datum: z.datum,
      // Without the table nobody could give the party what belongs to a new occasion.
      anlass: tafel ? z.anlass : (z.anlassVorher ?? ''),
      start: startVon(z, ort),
      einstellungen: bauen(z, tafel, { ...geraet, ...projekt?.einstellungen }),
      boxen: ort === 'konto' ? lage.gewaehlt : [],
    };
  }

  async function sichern() {
    if (speichert) return;
    if (!lage.z.name.trim()) return zuSchritt(0, 'Bitte gib der Feier einen Namen.');
    if (!Object.values(lage.z.modes).some(Boolean)) {
      return zuSchritt(1, 'Bitte mindestens eine Aufnahmeart einschalten.');
    }
    speichert = true;
    zeichnen();
    try {
      // Nobody keeps it while the page itself does not know yet where parties are kept.
      if (!speichern) throw new Error();
      await speichern(feier(await anlaesse));
      zu();
    } catch (grund) {
      fehler = grundVon(grund);
      // Whoever has closed the dialog meanwhile takes the party for saved.
      if (!dialog.isConnected) meldung(`„${lage.z.name.trim()}“: ${fehler}`, 'fehler');
    }
    speichert = false;
    zeichnen();
  }

  function beiTaste(e: KeyboardEvent) {
    const feld = e.target;
    if (e.key !== 'Enter' || !(feld instanceof HTMLInputElement) || feld.type === 'search') return;
    e.preventDefault();
    if (feld.value || !feld.matches('[data-name]')) sichern();
  }

  function zeichnen() {
    const letzter = schritt === teile.length - 1;
    const status = speichert ? 'Wird gespeichert …' : fehler || HINWEISE[schritt];
    render(
      html`<header>
          <h2>${ueberschrift(projekt)}</h2>
          <nav aria-label="Schritte">${teile.map(
            ([name], n) =>
              html`<button type="button" aria-label=${name} aria-current=${n === schritt ? 'step' : nothing}
                @click=${() => zuSchritt(n)}><i>${n + 1}</i><span>${name}</span></button>`,
          )}</nav>
          <button type="button" class="knopf knopf--still knopf--symbol" aria-label="Schließen" @click=${zu}>×</button>
        </header>
        <div class="pn-mitte" @keydown=${beiTaste}>
          <div class="pn-schritt">${teile[schritt]?.[1](lage)}</div>
          ${vorschau(lage)}
        </div>
        <footer>
          <p role="status" class=${fehler ? 'pn-fehler' : ''}>${status}</p>
          ${
            schritt > 0
              ? html`<button type="button" class="knopf knopf--still" @click=${() => zuSchritt(schritt - 1)}>Zurück</button>`
              : nothing
          }
          ${
            letzter
              ? nothing
              : html`<button type="button" class="knopf knopf--umriss" @click=${() => zuSchritt(schritt + 1)}>${
                  schritt === 0 ? 'Weiter zum Look' : 'Weiter'
                }</button>`
          }
          <button type="button" class="knopf knopf--haupt" ?disabled=${speichert} @click=${sichern}>${hauptwort(lage)}</button>
        </footer>`,
      dialog,
    );
  }

  const zu = auflegen(dialog);
  zuSchritt(0);
  const anlaesse = anlaesseLaden().then((tafel) => {
    lage.tafel = tafel;
    zeichnen();
    return tafel;
  });
  return dialog;
}
