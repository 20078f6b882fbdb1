/** The operator tries on a photo what the booth offers, keeps results, and decides what guests get. */
import { html, nothing, render } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { styleMap } from 'lit-html/directives/style-map.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { feierhinweis } from '../../cockpit/seite/feierhinweis.ts';
import { fehlschlag, laedt, zustand } from '../../cockpit/seite/flaechen.ts';
import { linienbild } from '../../cockpit/seite/symbole.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Statistikantwort } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { holen, senden } from '../../seite/netz.ts';
import { amFoto } from '../seite/studio/amfoto.ts';
import { buehne as neueBuehne } from '../seite/studio/buehne.ts';
import { ergebnis as neuesErgebnis } from '../seite/studio/ergebnis.ts';
import { fotos as neueFotos } from '../seite/studio/fotos.ts';
import { gaesteeinstellungen } from '../seite/studio/gaesteeinstellungen.ts';
import { kachelbilder } from '../seite/studio/kachelbilder.ts';
import { kette } from '../seite/studio/kette.ts';
import { LEER, type Studio, veraendert } from '../seite/studio/studio.ts';
import { tasten } from '../seite/studio/tasten.ts';
import { verlauf as neuerVerlauf } from '../seite/studio/verlauf.ts';
import { WERKZEUGE } from '../seite/studio/werkzeuge.ts';

HuelleCockpit({ titel: 'KI-Studio', beiwerk: 'Fotos verwandeln' });
document.title = 'KI-Studio — velmaris';

/**
 * The key under which the open tool is remembered between visits.
 */
const WERKZEUG = 'vl-studio-werkzeug';

const inKette = kette();
const verlauf = neuerVerlauf(LEER);
const einstellungen = gaesteeinstellungen();

/**
 * What the tools, the stage and the tiles share. Its getters and methods reach for fotos, buehne,
 * kacheln and werkzeuge, which are declared further down, so nothing may call them before those
 * lines have run. Getters rather than plain values, because the current state is looked up at each
 * access.
 */
const studio: Studio = {
  get amFoto() {
    return verlauf.jetzt;
  },
  get foto() {
    return fotos.foto;
  },
  get einstellungen() {
    return einstellungen.jetzt;
  },
  zahlen: { kunst: Number.NaN, fotos: Number.NaN },
  // A finished change: it becomes a step that can be undone, and the stage draws anew.
  schritt(teil) {
    verlauf.schritt(teil);
    tafelnAuffrischen();
    buehne.zeichnen();
  },
  // A change still in motion, such as a slider being dragged: it is held provisionally, and the
  // stage merely follows instead of drawing in full.
  ziehen(teil) {
    verlauf.vorlaeufig(teil);
    tafelnAuffrischen();
    buehne.folgen();
  },
  // Refreshes the panels even if the change was not accepted, so that a control shows the value
  // that really holds.
  stellen(aendern) {
    const geht = einstellungen.stellen(aendern);
    tafelnAuffrischen();
    return geht;
  },
  sichern: () => einstellungen.sichern(),
  kachelBild: (was, schluessel) => kacheln.kachelBild(was, schluessel),
  // An unknown id gives -1, which oeffnen ignores.
  werkzeug: (id) => oeffnen(werkzeuge.findIndex((w) => w.id === id)),
  tafelnAuffrischen: () => tafelnAuffrischen(),
  beschaeftigt: (text) => buehne.beschaeftigt(text),
};

/**
 * Wrapped in a function because mitteAuffrischen is a const declared further down; passing it
 * directly would throw while the module loads.
 */
const buehne = neueBuehne({ inKette, studio, auffrischen: () => mitteAuffrischen() });
const kacheln = kachelbilder(inKette, studio);
const fotos = neueFotos({
  async lesen() {
    const alle = await senden<Foto[]>('/api/photos', 'GET');
    const bilder = alle.filter(({ type }) => type === 'image');
    studio.zahlen.fotos = bilder.length;
    return bilder;
  },
  tafelnAuffrischen: studio.tafelnAuffrischen,
  // Writes to verlauf directly instead of through studio.schritt, so that panels and stage are
  // refreshed once at the end rather than twice.
  gewaehlt() {
    kacheln.neuesFoto();
    // A painted picture belongs to the photo that it was made from.
    if (verlauf.jetzt.kunst) verlauf.schritt({ kunst: null });
    tafelnAuffrischen();
    buehne.zeichnen();
  },
});
const ergebnis = neuesErgebnis({ inKette, studio, buehne, fotos });
const werkzeuge = WERKZEUGE.map((werkzeug) => werkzeug(studio));

/**
 * Without a remembered tool, or with one that is gone, findIndex gives -1 and the first tool
 * opens.
 */
let offen = Math.max(
  0,
  werkzeuge.findIndex(({ id }) => id === gemerkterText(WERKZEUG)),
);

/**
 * Takes -1 for undo and 1 for redo. If verlauf reports that there was no such step, nothing is
 * drawn.
 */
function gehe(schritte: number): void {
  if (!verlauf.gehe(verlauf.stelle + schritte)) return;
  tafelnAuffrischen();
  buehne.zeichnen();
}

/**
 * A number without a tool is ignored, which lets the keyboard pass on its digits unchecked.
 */
function oeffnen(n: number): void {
  const werkzeug = werkzeuge[n];
  if (!werkzeug) return;
  offen = n;
  textMerken(WERKZEUG, werkzeug.id);
  tafelnAuffrischen();
  const pult = element('pult');
  pult.scrollTop = 0;
  // On a phone it lies below the photo, where nobody would see that it opened.
  pult.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
}

// The tool bar

function blaettern(e: KeyboardEvent): void {
  const weg = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }[e.key];
  if (!weg) return;
  e.preventDefault();
  // Adding the length keeps the index from going negative: with 8 tools, stepping up from 0 gives
  // (0 - 1 + 8) % 8 = 7, the last one.
  oeffnen((offen + weg + werkzeuge.length) % werkzeuge.length);
  // Focus moves along because only the open tab has tabindex 0. oeffnen has already drawn, so the
  // element is up to date.
  element(`werkzeug-${werkzeuge[offen]?.id}`).focus();
}

const leiste = () => {
  const fuerGaeste = werkzeuge.filter(({ anGaesten }) => anGaesten);
  // Tools without anGaesten have nothing to offer guests and are left out of the total; of the
  // rest, those that are switched on get a dot.
  const an = fuerGaeste.filter(({ anGaesten }) => anGaesten?.());
  return html`<div role="tablist" aria-label="Werkzeuge" aria-orientation="vertical" @keydown=${blaettern}
      style=${styleMap({ '--offen': String(offen) })}>
      ${werkzeuge.map(
        (werkzeug, n) => html`<button type="button" role="tab" id="werkzeug-${werkzeug.id}"
          aria-controls="tafel" aria-selected=${n === offen ? 'true' : 'false'}
          tabindex=${n === offen ? 0 : -1} title="${werkzeug.name} (${n + 1})" @click=${() => oeffnen(n)}>
          ${linienbild(werkzeug.strich)}${werkzeug.name}
          ${an.includes(werkzeug) ? html`<i class="st-punkt" role="img" aria-label="Für Gäste an" title="Für Gäste an"></i>` : nothing}
        </button>`,
      )}
    </div>
    <small>${an.length} von ${fuerGaeste.length} für Gäste an</small>`;
};

// The stage with what is done to the whole picture

const kopfknopf = (
  name: string,
  titel: string,
  strich: string,
  gesperrt: boolean,
  tun: () => void,
) => html`<button type="button" class="knopf knopf--still knopf--symbol" aria-label=${name}
  title=${titel} ?disabled=${gesperrt} @click=${tun}>${linienbild(strich)}</button>`;

/**
 * Resetting is a step like any other, so it can be undone. It is locked while nothing differs from
 * the empty state.
 */
const kopf = () => html`<div class="st-kopf">
  ${kopfknopf('Rückgängig', 'Rückgängig (Strg+Z)', 'M9 5 4 10l5 5M4.5 10H14a5.5 5.5 0 0 1 0 11h-3', verlauf.stelle <= 0, () => gehe(-1))}
  ${kopfknopf('Wiederholen', 'Wiederholen (Strg+Umschalt+Z)', 'M15 5l5 5-5 5M19.5 10H10a5.5 5.5 0 0 0 0 11h3', verlauf.amEnde, () => gehe(1))}
  ${kopfknopf('Alles zurücksetzen', 'Alles zurücksetzen', 'M4.5 13a7.75 7.75 0 1 0 2.25-6.500L4 9.250M4 4v5.250h5.250', !veraendert(verlauf.jetzt), () => studio.schritt(LEER))}
  ${buehne.ansichtswahl()}${buehne.originalknopf()}${ergebnis.knoepfe()}
</div>`;

let ueberBuehne = false;
const ziehen = (e: DragEvent) => {
  // dragleave also fires when the pointer merely crosses into a child element. If the element
  // entered still lies within the middle, the photo counts as being over it and the hint does not
  // flicker.
  const innerhalb = e.relatedTarget instanceof Node && element('mitte').contains(e.relatedTarget);
  const drin = e.type === 'dragover' || (e.type === 'dragleave' && innerhalb);
  if (e.type === 'drop') fotos.dateiNehmen(e.dataTransfer?.files[0]);
  // dragover fires continually during a drag; drawing happens only when the state changes.
  if (drin === ueberBuehne) return;
  ueberBuehne = drin;
  mitteAuffrischen();
};
// Beside the stage, the browser would leave the page for the picture.
for (const art of ['dragover', 'drop']) {
  // Cancelling dragover is also what allows a drop to happen at all.
  document.addEventListener(art, (e) => e.preventDefault());
}

const mitte = () => html`${kopf()}
  <div class="st-tisch" @dragover=${ziehen} @dragleave=${ziehen} @drop=${ziehen}>
    ${buehne.messzeile()}${buehne.bild()}${fotos.leer()}
    ${amFoto(studio)}
    ${ueberBuehne ? html`<div class="st-ablegen">Foto hier loslassen</div>` : nothing}
  </div>
  ${fotos.streifen()}`;

// The desk with the open tool

const ungelesen = () =>
  geladen && !einstellungen.gelesen
    ? fehlschlag(
        new Error('Die Box nennt ihre Einstellungen nicht. Bis dahin wird nichts gespeichert.'),
        einstellungenLesen,
      )
    : nothing;

/** What the tools change for guests that a running party may have of its own. */
const BEI_FEIERN: Readonly<Record<string, readonly string[]>> = {
  looks: ['masken'],
  verkleiden: ['masken'],
  gaeste: ['masken', 'faceFinder', 'arFilters'],
};

/**
 * The state beside the title appears once the settings have really been read; before that it would
 * show assumed values. keyed builds the panel's DOM anew when the tool changes, so no input of one
 * tool is reused for the next.
 */
const pult = () => {
  const werkzeug = werkzeuge[offen]!;
  const stand = einstellungen.gelesen ? werkzeug.stand?.() : undefined;
  return html`<div role="tabpanel" id="tafel" aria-labelledby="werkzeug-${werkzeug.id}">
    <header><h2>${werkzeug.name}</h2>${stand ? zustand(...stand) : nothing}</header>
    ${ungelesen()}${feierhinweis(BEI_FEIERN[werkzeug.id] ?? [])}
    ${keyed(werkzeug.id, html`<div class="st-tafel">${geladen ? werkzeug.tafel() : laedt()}</div>`)}
  </div>`;
};

const mitteAuffrischen = () => void render(mitte(), element('mitte'));

/**
 * The tiles are told of the new panel before the desk is drawn, because the tools ask for their
 * tile pictures while drawing.
 */
function tafelnAuffrischen(): void {
  kacheln.neueTafel();
  render(leiste(), element('leiste'));
  mitteAuffrischen();
  render(pult(), element('pult'));
}

tasten({
  gehe,
  werkzeug: oeffnen,
  originalZeigen: buehne.originalZeigen,
});

/**
 * Read by pult, so this line has to run before the first call of tafelnAuffrischen.
 */
let geladen = false;
async function einstellungenLesen(): Promise<void> {
  await einstellungen.laden();
  // Happens at the first reading alone: a later retry must not add a step on top of what the
  // operator has done since. A staerke of 0.45 gives haut 45, a missing one or 0 gives 60, and
  // switched-off beauty gives 0.
  if (!geladen) {
    const { enabled, staerke } = studio.einstellungen.beauty;
    // What a guest gets today; nothing is taken back beyond it.
    verlauf.schritt({ haut: enabled ? Math.round((staerke || 0.6) * 100) : 0 });
  }
  // Set even if the box did not name its settings; the desk then shows the tools below a notice
  // with a retry.
  geladen = true;
  tafelnAuffrischen();
}

// Shows the page at once, with a loading notice on the desk, before the first answer arrives.
tafelnAuffrischen();
const [statistik] = await Promise.all([
  holen<Statistikantwort>('/api/stats'),
  einstellungenLesen(),
]);
// Without statistics the number stays NaN, which keeps "unknown" apart from 0.
if (statistik) studio.zahlen.kunst = statistik.totals.aiart ?? 0;
fotos.laden();
