/** The wall's own menu, for whoever stands at the projector. Changes show here first. */
import { html, nothing, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import type {
  Feierantwort,
  Feierlage,
  GeleseneSettings,
} from '../../../einstellungen/gemeinsam/antworten.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { Boxinfo, Quittung } from '../../../kern/gemeinsam/auskunft.ts';
import { element } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import { bildZeichnen } from '../../../seite/bilddatei.ts';
import { grundVon, inhaltVon, lesen } from '../../../seite/netz.ts';
import { zustand } from '../../../seite/public/icons.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import { abweichend, giltJetzt } from '../gilt.ts';
import { PMosaic } from '../mosaik/mosaik.ts';
import { OHNE_BILD } from '../mosaik/worte.ts';
import { STILE, type Stil, stil, wand } from './stand.ts';
import { anwenden } from './wand.ts';

/**
 * The keys are the values saved as mosaicMode; the words beside them are what the select shows.
 */
const LAYOUTS = {
  grid: 'Raster – alle Bilder',
  overlay: 'Raster mit Logo-Overlay',
  logo: 'Bilder formen das Logo',
  photomosaic: 'Photomosaik – Motiv aus Fotos',
};
const MOTIVKANTE = 240;
const KOPIERT_MS = 1200;

/** What the menu's controls show of these settings. */
const regler = ({ mosaicCols, mosaicMode, mosaicStrength, ticker }: GeleseneSettings) => ({
  layout: mosaicMode ?? 'grid',
  spalten: mosaicCols || 40,
  staerke: Math.round((mosaicStrength ?? 0.55) * 100),
  ticker: ticker?.enabled === true,
  text: ticker?.text ?? '',
});

/** What the menu shows; `motiv` is undefined while it stays as it is, and null to remove it. */
const stand = {
  ...regler({}),
  motiv: undefined as string | null | undefined,
  adresse: `${location.origin}/mosaic.html`,
};

/** As the box last told them, without what was tried out since. */
let gelesen: GeleseneSettings = {};

const alsMosaik = () => stand.layout === 'photomosaic';
const eingabe = (e: Event) => e.target as HTMLInputElement;

/** Shows a change on this wall alone, until its settings are read again. */
function ausprobieren(werte: GeleseneSettings) {
  // Only whole settings are replaced: a `wand` given here drops the old one with everything in it.
  // Whoever changes a part must bring the rest along.
  wand.s = { ...wand.s, ...werte };
  anwenden();
}

/**
 * Takes a picture as a data address, or null to remove the motif. The wall gets the mode along
 * with it, because choosing a layout changes only the menu until it is saved.
 */
function motivProbieren(motiv: string | null) {
  stand.motiv = motiv;
  if (alsMosaik()) ausprobieren({ mosaicTarget: motiv, mosaicMode: 'photomosaic' });
  zeichnen();
}

async function motivWaehlen(e: Event) {
  const [datei] = eingabe(e).files ?? [];
  // Emptied so that choosing the same file again still counts as a change. The file has to be
  // taken out first, as in the line above.
  eingabe(e).value = '';
  if (!datei) return;
  try {
    motivProbieren((await bildZeichnen(datei, MOTIVKANTE)).toDataURL('image/png'));
  } catch (fehler) {
    notiz('warnung', `Das Bild ließ sich nicht lesen: ${grundVon(fehler)}`);
  }
}

/**
 * What was just chosen or removed comes before what is saved. An undefined motif matches neither
 * of the first two cases and falls through to the settings of the wall.
 */
function motivstand(): string {
  if (stand.motiv) return 'Neues Motiv gewählt ✓ (übernehmen zum Speichern)';
  if (stand.motiv === null && wand.s.logo) return 'Motiv entfernt – Logo wird verwendet.';
  if (wand.s.mosaicTarget) return 'Eigenes Motiv gesetzt ✓';
  return wand.s.logo ? 'Ohne Motiv wird das Logo verwendet.' : OHNE_BILD;
}

function stilProbieren(neu: Stil) {
  const { wand: gestaltung } = wand.s;
  // Spreads the present design first, so that only the style changes and its other values survive.
  ausprobieren({ wand: { ...gestaltung, stil: neu } as Settings['wand'] });
  zeichnen();
}

const notiz = (art: string, text: string) => zustand(element('menuenotiz'), art, text);

/**
 * Gathers what would be saved. Columns, strength and motif go along only for the photo mosaic, so
 * saving another layout leaves them alone. The motif is left out while undefined, but sent as null
 * when it is to be removed. The strength turns from percent into a fraction: 55 becomes 0.55.
 */
function gewaehlt() {
  const { layout, motiv, spalten, staerke, text, ticker } = stand;
  return {
    mosaicMode: layout,
    ticker: { enabled: ticker, text },
    wand: { stil: stil() },
    ...(alsMosaik() && {
      mosaicCols: spalten,
      mosaicStrength: staerke / 100,
      ...(motiv !== undefined && { mosaicTarget: motiv }),
    }),
  };
}

/** Saves there, and tells how it went; `gut` answers what to say of a success. */
async function sichern<T>(adresse: string, daten: object, gut: (antwort: T) => unknown) {
  element('menuenotiz').textContent = 'Speichere …';
  try {
    // Without the key of an operator who once stood here: others stand here now.
    const antwort = await fetch(adresse, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(daten),
    });
    // Leaves before the motif is reset below, so the choice is still in the menu after a refusal.
    if (antwort.status === 401) {
      element('menuenotiz').textContent = 'Änderungen nur am Booth-PC (oder Cockpit).';
      return;
    }
    const inhalt = await inhaltVon<Quittung & T>(antwort);
    // An answer that arrives but says no is treated like a failed request, and ends in the note
    // below.
    if (!inhalt.ok) throw new Error(inhalt.error || 'keine Antwort');
    // From here on the motif is the box's own; left standing, it would be sent again with the next
    // save.
    stand.motiv = undefined;
    await gut(inhalt);
  } catch (fehler) {
    notiz('warnung', `Nicht übernommen: ${grundVon(fehler)}`);
  }
}

function uebernehmen() {
  const { _event: feier } = wand.s;
  // A running party's own values are none of the device's: they would hang on its walls at the next one.
  const eigene = feier ? abweichend(gelesen, gewaehlt()) : gewaehlt();
  return sichern('/api/settings', eigene, async () => {
    // Saved doesn't mean visible: while a party has its own value for something, that one stays on
    // the wall, and the note says so.
    if (await giltJetzt(eigene)) notiz('gut', 'Übernommen – Wand aktualisiert sich live.');
    else notiz('warnung', `Gespeichert. Die Wand zeigt es nach „${feier?.name}“.`);
  });
}

async function fuerDieFeier({ id, name }: Feierlage) {
  // Compared with what the box last told, not with wand.s, which already holds what was tried out
  // and would hide those changes.
  const werte = abweichend(gelesen, gewaehlt());
  if (Object.keys(werte).length === 0) {
    notiz('warnung', `Noch nichts geändert. Stell erst ein, was für „${name}“ gelten soll.`);
    return;
  }
  await sichern<Feierantwort>('/api/settings/feier', { feier: id, werte }, (neu) =>
    notiz('gut', `Gespeichert für „${neu.name}“.`),
  );
}

/** The running party, if it has a wall of its own. */
function feierMitWand(): Feierlage | null {
  const { _event: feier } = wand.s;
  const orte = ['wand', 'ticker', 'mosaicMode', 'mosaicCols', 'mosaicStrength', 'mosaicTarget'];
  // One of the six is enough: a party that sets only its ticker counts, one that sets only a logo
  // doesn't.
  return feier && orte.some((ort) => feier.felder.includes(ort)) ? feier : null;
}

async function kopieren(e: Event) {
  // Has to be read before the wait, since the browser clears currentTarget once the event has been
  // handled.
  const knopf = e.currentTarget as HTMLElement;
  if (!(await inZwischenablage(stand.adresse))) {
    notiz('warnung', 'Kopieren ging nicht – Adresse von Hand übernehmen');
    return;
  }
  knopf.textContent = '✓';
  // The label is fixed text in the template, so drawing the menu again would not bring it back; it
  // has to be reset by hand.
  danach(knopf, KOPIERT_MS, () => {
    knopf.textContent = 'Kopieren';
  });
}

/**
 * The controls only the photo mosaic needs. Dragging the columns moves just the number beside
 * them, and the wall follows on release, through ausprobieren. The strength goes straight to the
 * running mosaic with each step, without touching wand.s.
 */
const mosaikteil = () => html`
  <fieldset>
    <legend>Zielmotiv (Logo · Bild · Slogan)</legend>
    <span class="reihe">
      <label class="knopf zweit">Motiv wählen …
        <input type="file" accept="image/*" class="nur-vorlesen" @change=${motivWaehlen}></label>
      <button type="button" class="knopf zweit" title="Motiv entfernen" aria-label="Motiv entfernen"
        @click=${() => motivProbieren(null)}>✕</button>
    </span>
    <small>${motivstand()}</small>
  </fieldset>
  <label><span>Auflösung (Spalten): ${stand.spalten}</span>
    <input type="range" min="16" max="90" step="2" .value=${live(String(stand.spalten))}
      @input=${(e: Event) => {
        stand.spalten = eingabe(e).valueAsNumber;
        zeichnen();
      }}
      @change=${() => ausprobieren({ mosaicCols: stand.spalten })}></label>
  <label><span>Motiv-Stärke: ${stand.staerke} %</span>
    <input type="range" min="0" max="100" step="5" .value=${live(String(stand.staerke))}
      @input=${(e: Event) => {
        stand.staerke = eingabe(e).valueAsNumber;
        PMosaic.setStrengthLive(stand.staerke / 100);
        zeichnen();
      }}>
    <small>Niedrig = echte Fotos dominieren · Hoch = Motiv klar. Wirkt live.</small></label>
  <p><a href="/mosaik-planer.html">Mosaik planen →</a><br>
    <small>Rechner, Tafel mit Feldnamen, Glücksfelder, Lücken füllen.</small></p>`;

/**
 * The choice is not kept in `stand`: stil() answers what the wall has now, and a click changes the
 * wall first and then draws the menu. `live` compares with the real state of the button, which the
 * click has already changed behind lit's back.
 */
const stilwahl = () => html`
  <fieldset>
    <legend>Stil der Bilder</legend>
    <span class="stile">${Object.entries(STILE).map(
      ([id, name]) => html`<label class="stilprobe">
        <input type="radio" name="stil" class="nur-vorlesen" .checked=${live(stil() === id)}
          @change=${() => stilProbieren(id as Stil)}>
        <i data-probe=${id} aria-hidden="true"></i>${name}</label>`,
    )}</span>
    <small>Wirkt sofort als Vorschau; „Übernehmen“ speichert. Das Handy druckt im selben Rand.</small>
  </fieldset>`;

/**
 * Draws the whole menu from `stand` and wand.s; handlers that change something visible call it
 * again. The note at the bottom has no value bound in the template, so a message put there
 * survives a new drawing.
 */
function zeichnen() {
  const feier = feierMitWand();
  render(
    html`
    <h2 class="titel">Mosaik-Wand</h2>
    <label><span>Layout</span>
      <select @change=${(e: Event) => {
        stand.layout = eingabe(e).value;
        zeichnen();
      }}>${Object.entries(LAYOUTS).map(
        ([wert, name]) =>
          html`<option value=${wert} .selected=${live(stand.layout === wert)}>${name}</option>`,
      )}</select></label>
    ${alsMosaik() ? mosaikteil() : nothing}
    ${stilwahl()}
    <fieldset>
      <label class="reihe"><input type="checkbox" .checked=${live(stand.ticker)}
        @change=${(e: Event) => {
          stand.ticker = eingabe(e).checked;
        }}>Ticker-Laufband</label>
      <input type="text" maxlength="200" placeholder="Laufband-Text …" aria-label="Laufband-Text"
        .value=${live(stand.text)} @input=${(e: Event) => {
          stand.text = eingabe(e).value;
        }}>
    </fieldset>
    ${
      feier
        ? html`<p>Gerade läuft „${feier.name}“ mit eigener Auswahl. Was du übernimmst, zeigt die Wand danach.</p>
            <button type="button" class="knopf" @click=${() => fuerDieFeier(feier)}>Für diese Feier speichern</button>`
        : nothing
    }
    <button type="button" class=${feier ? 'knopf zweit' : 'knopf'} @click=${uebernehmen}>Übernehmen</button>
    <p id="menuenotiz" role="status"></p>
    <h3>Verteilen</h3>
    <p>Diese Wand läuft überall im Netzwerk – einfach die Adresse öffnen (Beamer-PC, TV-Browser, Tablet):</p>
    <p class="reihe"><code>${stand.adresse}</code>
      <button type="button" class="knopf zweit" @click=${kopieren}>Kopieren</button></p>
    <small>Profi-Ausspielung (vMix/OBS): Adresse als Browser-Quelle hinzufügen – von dort aus auch als NDI-Quelle im Netzwerk verteilbar. Natives NDI direkt aus Velmaris ist für die Desktop-Edition geplant.</small>`,
    element('menue'),
  );
}

/** The settings were read. What others changed shows here too, except where somebody is at it. */
export function menueNachziehen(): void {
  // Before that it would save what was never read.
  element('menueknopf').hidden = false;
  // Must be taken before `gelesen` is replaced, for it tells what somebody has changed since the
  // last reading.
  const bisher = regler(gelesen);
  gelesen = { ...wand.s };
  // The later source wins: first the new values, then what was altered here. If the box said 40
  // columns, somebody set 60, and the box now says 50 and switches the ticker on, the menu shows
  // 60 and the ticker on.
  Object.assign(stand, regler(gelesen), abweichend(bisher, stand));
  zeichnen();
}

export function menueVerdrahten(): void {
  const [knopf, menue] = [element('menueknopf'), element('menue')];
  const stellen = (offen: boolean) => {
    menue.hidden = !offen;
    knopf.setAttribute('aria-expanded', String(offen));
  };
  knopf.addEventListener('click', () => {
    if (menue.hidden) {
      // Opening starts from what the wall shows now, tried-out values included. A layout, ticker
      // text or motif that was picked but never reached the wall is dropped.
      Object.assign(stand, regler(wand.s), { motiv: undefined });
      zeichnen();
    }
    // `hidden` still tells the state before the click, so a hidden menu opens and an open one
    // closes.
    stellen(Boolean(menue.hidden));
  });
  document.addEventListener('click', (e) => {
    const ziel = e.target as Element;
    // What a click has just drawn anew no longer stands in the page.
    if (ziel.isConnected && !menue.contains(ziel) && !knopf.contains(ziel)) stellen(false);
  });
  lesen<Boxinfo>('/api/info').then(
    ({ urls }) => {
      // Drawn with the next zeichnen, at the latest when the menu is opened. Without an answer, or
      // with an empty address, the one this page was loaded from stays.
      stand.adresse = urls.mosaic || stand.adresse;
    },
    () => {},
  );
}
