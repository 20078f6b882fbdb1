/** The tab "Bibliothek": finds a design, and opens it to be adapted. */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { druck } from '../../../anlaesse/gemeinsam/druck-anlass.ts';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { laedt, leer } from '../../../cockpit/seite/flaechen.ts';
import { einstellungen } from '../../../cockpit/seite/speichern.ts';
import { element } from '../../../seite/bau.ts';
import { grundVon } from '../../../seite/netz.ts';
import { formatVon } from '../../gemeinsam/formate.ts';
import { aufloesen, type KatalogEintrag } from '../../gemeinsam/katalog.ts';
import {
  FORMATNAMEN,
  formatname,
  fotoworte,
  gefiltert,
  type Katalogfilter,
  OHNE_FILTER,
} from '../../gemeinsam/katalogsuche.ts';
import { beispielBilder } from '../beispielfotos.ts';
import { beispiel, zeichnen as blattZeichnen } from '../maler.ts';
import { einpassen, vorschaustapel } from '../vorschaustapel.ts';
import { anpassen } from './anpassen.ts';
import { type Boxbestand, boxbestand } from './bestand.ts';
import { type Katalog, katalogLaden } from './katalogladen.ts';

/**
 * How many cards are shown at first, and how many each press on the button below them adds.
 */
const SEITE = 24;
/**
 * The space for a sheet on its card. Card and painter both pass it to `einpassen`, so the place
 * that is kept free and the scale of the painting agree.
 */
const [BREITE, HOEHE] = [150, 166];

let katalog: Katalog = { vorlagen: [], anlaesse: [], stile: [] };
let box: Boxbestand = { fotos: [], event: '', logo: null, tagline: '' };
/**
 * A copy, because `oeffnen` writes `anlass` straight into this object; without it that would
 * change `OHNE_FILTER`, and resetting would no longer clear the occasion.
 */
let filter: Katalogfilter = { ...OHNE_FILTER };
let sichtbar = SEITE;

/**
 * Takes `box.fotos` at the moment of painting, so `box` has to be filled before the first cards
 * are drawn.
 */
const bild = vorschaustapel((canvas, eintrag: KatalogEintrag) => {
  const { massstab } = einpassen(formatVon(eintrag), BREITE, HOEHE);
  return blattZeichnen(canvas, aufloesen(eintrag), box.fotos, massstab);
});

/**
 * `--stelle` counts anew on each page of 24 and stops at 12: card 5 gets 5, card 20 gets 12, and
 * card 30, on the second page, gets 6.
 */
function karte(eintrag: KatalogEintrag, i: number) {
  const { id, name, format } = eintrag;
  const mass = einpassen(formatVon(eintrag), BREITE, HOEHE);
  const zeile = `${formatname(format)} · ${fotoworte(eintrag)}`;
  return html`<button type="button" class="entwurf"
    style="--stelle:${Math.min(i % SEITE, 12)}" @click=${() => anpassen(eintrag, box)}
    aria-label="${name}, ${formatname(format)}, ${eintrag.fotos} Fotos. Anpassen">
    <span class="entwurf-blatt">${bild(id, eintrag, mass)}</span>
    <b>${name}</b>
    <small>${zeile}</small>
  </button>`;
}

const alsOptionen = (liste: readonly { id: string; name: string }[]) =>
  liste.map(({ id, name }) => [id, name] as const);

/**
 * Built for each drawing, since the occasions and styles come from `katalog`, which is empty until
 * the library has loaded. In each selection the empty value stands for no restriction, and numbers
 * of photos are strings like the other values.
 */
const filterfelder = (): [keyof Katalogfilter, Feld][] => [
  ['suche', { art: 'text', titel: 'Suche', beispiel: 'z. B. Hochzeit gold, Streifen, Messe' }],
  [
    'anlass',
    {
      art: 'wahl',
      titel: 'Anlass',
      optionen: [['', 'Alle Anlässe'], ...alsOptionen(katalog.anlaesse)],
    },
  ],
  [
    'format',
    {
      art: 'wahl',
      titel: 'Format',
      optionen: [['', 'Alle Formate'], ...Object.entries(FORMATNAMEN)],
    },
  ],
  [
    'stil',
    { art: 'wahl', titel: 'Stil', optionen: [['', 'Alle Stile'], ...alsOptionen(katalog.stile)] },
  ],
  [
    'fotos',
    {
      art: 'wahl',
      titel: 'Fotos',
      optionen: [
        ['', 'Beliebig'],
        ['1', '1 Foto'],
        ['2', '2 Fotos'],
        ['3', '3 Fotos'],
        ['4', '4 Fotos'],
      ],
    },
  ],
];

/**
 * Merges the change into the filter, so one field leaves the others alone, while `OHNE_FILTER`
 * overwrites them. The list starts again with its first page, as the hits are different ones now.
 */
function filtern(neu: Partial<Katalogfilter>) {
  filter = { ...filter, ...neu };
  sichtbar = SEITE;
  zeichnen();
}

function zeichnen() {
  const { vorlagen } = katalog;
  const treffer = gefiltert(vorlagen, filter);
  // Negative when fewer cards match than may be shown; the button appears only above zero. With 60
  // hits it offers 24 more at first, then the last 12.
  const rest = treffer.length - sichtbar;
  const zaehlung =
    treffer.length === vorlagen.length
      ? `${vorlagen.length} Vorlagen, alle selbst entworfen`
      : `${treffer.length} von ${vorlagen.length} Vorlagen`;
  const mehr = () => {
    sichtbar += SEITE;
    zeichnen();
  };
  render(
    html`<div class="katalogfilter">${filterfelder().map(([name, was]) =>
      feld(was, filter[name], (wert) => filtern({ [name]: String(wert) })),
    )}</div>
      <p class="katalogstand"><span role="status">${zaehlung}</span>
        ${
          Object.values(filter).some(Boolean)
            ? html`<button type="button" class="knopf knopf--still"
                @click=${() => filtern(OHNE_FILTER)}>Filter zurücksetzen</button>`
            : nothing
        }</p>
      ${treffer.length === 0 ? leer('Keine Vorlage passt', 'Einen Filter lockern oder anders suchen.') : nothing}
      <div class="entwuerfe">${repeat(treffer.slice(0, sichtbar), ({ id }) => id, karte)}</div>
      ${
        rest > 0
          ? html`<button type="button" class="knopf knopf--umriss entwuerfe-mehr" @click=${mehr}
              >Weitere ${Math.min(SEITE, rest)} zeigen</button>`
          : nothing
      }`,
    element('tafel-bibliothek'),
  );
}

/**
 * Finds the occasion to filter by at the start. The box's own setting counts if the library has
 * that id, otherwise what `druck` makes of it; if the library lacks that too, the result is empty
 * and all occasions show. Needs `katalog` to be loaded.
 */
async function anlassDerBox(): Promise<string> {
  const { anlass = '' } = await einstellungen();
  const gesucht = katalog.anlaesse.some(({ id }) => id === anlass) ? anlass : druck(anlass);
  return katalog.anlaesse.some(({ id }) => id === gesucht) ? gesucht : '';
}

async function oeffnen(): Promise<void> {
  const tafel = element('tafel-bibliothek');
  render(laedt(4), tafel);
  try {
    // Both are assigned together once both have arrived. If either fails, neither changes and the
    // message below takes the place of the list.
    [katalog, box] = await Promise.all([katalogLaden(), boxbestand()]);
    // A new box has no pictures yet; a party that never was shows what the designs can do.
    if (box.fotos.length === 0) box = { ...box, fotos: beispielBilder(720, 480) };
    beispiel(box.event);
    // Has to follow the loading, because it looks the occasion up in `katalog`, and to precede
    // `zeichnen`, so that the first list is already filtered.
    filter.anlass = await anlassDerBox();
    zeichnen();
  } catch (fehler) {
    const grund = `Die Datei /vorlagen-bibliothek.json fehlt auf dieser Box (${grundVon(fehler)}).`;
    // `geoeffnet` stays true after a failure, so opening the tab again does not load again. A
    // reload of the page starts from the beginning.
    const nochmal = () => location.reload();
    render(
      html`<div class="k-leer"><b>Bibliothek nicht geladen</b><p>${grund}</p>
        <button type="button" class="knopf knopf--umriss" @click=${nochmal}>Nochmal versuchen</button></div>`,
      tafel,
    );
  }
}

let geoeffnet = false;

/** Loads the library when its tab is first opened. */
export function bibliothekOeffnen(): void {
  // Not awaited: the flag is set while the loading still runs, so a second click on the tab in the
  // meantime does not start another.
  if (!geoeffnet) oeffnen();
  geoeffnet = true;
}

/** Writes the number of designs on the tab. */
export async function bibliothekZaehlen(): Promise<void> {
  // A library that cannot be loaded counts as 0 here and raises no error; the reason is shown when
  // the tab is opened.
  const anzahl = await katalogLaden().then(
    ({ vorlagen }) => vorlagen.length,
    () => 0,
  );
  element('zahl-bibliothek').textContent = String(anzahl);
}
