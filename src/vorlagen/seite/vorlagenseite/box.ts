/** The tab "Auf der Box": what this box prints, and every other template that it could print. */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { fehlschlag, laedt, leer, zustand } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsBetreiber, nachKennung } from '../../../cockpit/seite/schluessel.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { type Marke, textSaeubern } from '../../../marke/gemeinsam/regeln.ts';
import { element } from '../../../seite/bau.ts';
import { bildZeichnen } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { grundOder, holen } from '../../../seite/netz.ts';
import type { GeplanteVorlagen, Vorlagenbestand } from '../../gemeinsam/antworten.ts';
import {
  FORMATE,
  type FormatSchluessel,
  formatSchluessel,
  formatVon,
} from '../../gemeinsam/formate.ts';
import { druckDatum, gefuellt, type Vorlage } from '../../gemeinsam/vorlage.ts';
import { druckvorschau, STREIFENFOTOS } from '../druckvorschau.ts';
import type { Bildquelle } from '../elemente.ts';
import { bildLaden } from '../maler.ts';
import { verwenden, werDruckt } from '../verwenden.ts';
import { einpassen, vorschaustapel } from '../vorschaustapel.ts';
import { type Boxbestand, boxbestand } from './bestand.ts';

type Art = Vorlage['kind'];
/**
 * Partial, since a box may have no template chosen for one kind or for both.
 */
type Aktive = Partial<Settings['active']>;

const EDITOR = '/layout-editor.html';
const SEITE = 24;
/**
 * Width and height that a preview may take, on the large cards of what prints now and on the small
 * ones of the list. The heights must differ, because they tell the two previews of one template
 * apart.
 */
const GROSS = [140, 150] as const;
const KLEIN = [150, 186] as const;
const FOTOKANTE = 600;
/**
 * The words for each kind: `fuer` names what a template is used for, `naechstes` completes the
 * sentence "druckt ab dem nächsten …".
 */
const ARTEN = {
  single: { fuer: 'Einzelfotos', naechstes: 'Foto' },
  strip: { fuer: 'Streifen', naechstes: 'Streifen' },
};
const FILTERARTEN: [Art | 'alle', string][] = [
  ['alle', 'Alle'],
  ['single', 'Fotos'],
  ['strip', 'Streifen'],
];

/**
 * What the box last answered. `zeichnen` reads these and asks for nothing itself, so whoever
 * changes one has to draw afterwards.
 */
let vorlagen: Vorlage[] = [];
let aktive: Aktive = {};
let geplante: GeplanteVorlagen = {};
/** The box did not answer when it was last asked. */
let stumm = false;
let filter: { suche: string; art: Art | 'alle'; format: FormatSchluessel | 'alle' } = {
  suche: '',
  art: 'alle',
  format: 'alle',
};
let sichtbar = SEITE;

// Previews

type Zutaten = Parameters<typeof druckvorschau>[2];

/** What stands in the photo places of a box that has no photos yet. */
function leeresFoto(): HTMLCanvasElement {
  // Six pixels are enough, as a single colour loses nothing when it is enlarged; the sides have
  // the ratio 3:2.
  const [bild, stift] = leinwand(3, 2);
  stift.fillStyle = '#dcd9e2';
  stift.fillRect(0, 0, 3, 2);
  return bild;
}

/** A photo no larger than previews need it, or nothing when it does not load. */
const kleinesFoto = async (adresse: string): Promise<Bildquelle | null> =>
  fetch(adresse)
    .then((antwort) => antwort.blob())
    .then((datei) => bildZeichnen(datei, FOTOKANTE))
    .catch(() => null);

/**
 * Gathers what all previews share: photos, texts and logos. It runs once per reading of the box,
 * and every preview awaits the same promise.
 */
async function zutaten({ fotos, event, tagline }: Boxbestand): Promise<Zutaten> {
  // The brand comes first and the photos follow in their order, which the destructuring relies on.
  // Canvases among the photos pass through unchanged; only addresses are fetched.
  const [marke, ...bilder] = await Promise.all([
    holen<Marke>('/api/marke'),
    ...fotos.map((foto) => (typeof foto === 'string' ? kleinesFoto(foto) : foto)),
  ]);
  // A photo that failed to load is left out and does not hold up the others.
  const geladene = bilder.filter((bild) => bild !== null);
  const werte = {
    event: event || 'Euer Event',
    date: druckDatum(),
    tagline,
    marke: marke?.anzeigeName ?? '',
  };
  // Logos are fetched only when the brand has `druckLogo` set and the address is not empty;
  // otherwise the preview gets `null`.
  const logo = (adresse?: string | null) =>
    marke?.druckLogo && adresse ? bildLaden(adresse) : null;
  // Never an empty list: if no photo is left, the grey one takes its place.
  return {
    fotos: geladene.length > 0 ? geladene : [leeresFoto()],
    // Fills in first and cleans afterwards, so that the event and the tagline go through
    // `textSaeubern` as well as the template's own words.
    text: (text = '') => textSaeubern(gefuellt(text, werte), marke),
    logo: await logo(marke?.logo),
    logoHell: await logo(marke?.logoHell),
  };
}

/** Previews of the box as it was read last: another event or newer photos give new ones. */
const blaetter = (bereit: Promise<Zutaten>) =>
  vorschaustapel(async (canvas, { vorlage, massstab }: { vorlage: Vorlage; massstab: number }) =>
    druckvorschau(canvas, vorlage, await bereit, massstab),
  );
/**
 * Set by `laden` before its first wait, and therefore before any card is drawn. Each reading
 * replaces it, since the old one is tied to the old ingredients.
 */
let blatt: ReturnType<typeof blaetter>;

function vorschau(vorlage: Vorlage, [breite, hoehe]: readonly [number, number]) {
  const mass = einpassen(formatVon(vorlage), breite, hoehe);
  // A template in use stands on a large and on a small card at once. The height in front of the
  // id, 150 or 186, gives each of the two a preview of its own.
  return html`<span class="entwurf-blatt">${blatt(`${hoehe} ${vorlage.id}`, { vorlage, massstab: mass.massstab }, mass)}</span>`;
}

// What the operator does

async function indenDruck(vorlage: Vorlage): Promise<void> {
  const { name, kind } = vorlage;
  try {
    const feier = await werDruckt(name);
    // Only `null` means that the operator took it back; the empty key of the box has to go on.
    if (feier === null) return;
    const sofort = `„${name}“ druckt ab dem nächsten ${ARTEN[kind].naechstes}`;
    // An answer for a planned party carries no `active`, as nothing changes on the box yet; the
    // present choice then stays.
    const { active = aktive, text } = await verwenden(vorlage, feier, sofort);
    aktive = active;
    meldung(text);
    await geplanteLesen();
  } catch (fehler) {
    meldung(grundOder(fehler, 'Nicht umgestellt'), 'fehler');
  }
}

/**
 * Takes the template out of the list only after the box has confirmed. If the request fails, the
 * card stays and a message gives the reason.
 */
async function loeschen({ id, name }: Vorlage): Promise<void> {
  const titel = `„${name}“ von der Box löschen?`;
  if (!(await fragen({ titel, text: 'Das lässt sich nicht rückgängig machen.', ja: 'Löschen' }))) {
    return;
  }
  try {
    await alsBetreiber(`/api/templates/${encodeURIComponent(id)}`, 'DELETE');
    vorlagen = vorlagen.filter((vorlage) => vorlage.id !== id);
    meldung('Vorlage gelöscht');
    zeichnen();
  } catch (fehler) {
    meldung(grundOder(fehler, 'Nicht gelöscht'), 'fehler');
  }
}

/**
 * Back to the first page, because an extended list belonged to the earlier hits.
 */
function filtern(neu: Partial<typeof filter>): void {
  filter = { ...filter, ...neu };
  sichtbar = SEITE;
  zeichnen();
}

// The page

const istAktiv = ({ id }: Vorlage) => id === aktive.single || id === aktive.strip;

/**
 * Strips also name their number of pictures; one without `shots` counts as having `STREIFENFOTOS`.
 */
const beschreibung = (vorlage: Vorlage) =>
  vorlage.kind === 'strip'
    ? `${formatVon(vorlage).kurz} · ${vorlage.shots ?? STREIFENFOTOS} Bilder`
    : formatVon(vorlage).kurz;

const bearbeiten = ({ id, name }: Vorlage) =>
  html`<a class="knopf knopf--umriss" href="${EDITOR}?id=${encodeURIComponent(id)}"
    aria-label="„${name}“ bearbeiten">Bearbeiten</a>`;

const grosseKarte = (vorlage: Vorlage) =>
  html`<article class="karte imdruck">
    ${vorschau(vorlage, GROSS)}
    <div>
      <span class="leise">Für ${ARTEN[vorlage.kind].fuer}</span>
      <h3>${vorlage.name}</h3>
      <span class="leise">${beschreibung(vorlage)}</span>
      ${bearbeiten(vorlage)}
    </div>
  </article>`;

/**
 * A template that prints now, or that a planned party needs, gets no button to delete it. One that
 * is only planned can still be put into use.
 */
function kleineKarte(vorlage: Vorlage) {
  const aktiv = istAktiv(vorlage);
  // The name of the planned party that prints on this template, if there is one.
  const feier = eintrag(geplante, vorlage.id);
  return html`<article class="boxvorlage" ?data-aktiv=${aktiv}>
    ${vorschau(vorlage, KLEIN)}
    <h3>${vorlage.name}</h3>
    <span class="leise">${beschreibung(vorlage)}</span>
    <div class="knoepfe">
      ${
        aktiv
          ? zustand('gut', 'Im Druck')
          : html`<button type="button" class="knopf" title="Für ${ARTEN[vorlage.kind].fuer} verwenden"
              @click=${() => indenDruck(vorlage)}>Verwenden</button>`
      }
      ${bearbeiten(vorlage)}
      ${feier ? zustand('', `Für ${feier}`) : nothing}
      ${
        aktiv || feier
          ? nothing
          : html`<button type="button" class="knopf knopf--still" aria-label="„${vorlage.name}“ löschen"
              @click=${() => loeschen(vorlage)}>Löschen</button>`
      }
    </div>
  </article>`;
}

/**
 * Shows the chosen template of each kind, and names the kinds that have none.
 */
function imDruck() {
  const arten = ['single', 'strip'] as const;
  const gewaehlte = arten.flatMap((art) => vorlagen.find(({ id }) => id === aktive[art]) ?? []);
  // A choice whose template is no longer in the list counts as missing too, just like no choice at
  // all. `gewaehlte` leaves it out for the same reason, so each kind is either shown or named.
  const fehlende = arten.filter((art) => !vorlagen.some(({ id }) => id === aktive[art]));
  const worte = fehlende.map((art) => ARTEN[art].fuer).join(' und ');
  return html`<div class="k-abschnitt">
      <h2>Gerade im Druck</h2>
      ${
        fehlende.length > 0
          ? html`<p class="fehltwas">Für ${worte} ist keine vorhandene Vorlage gewählt — die Box nimmt dann ihr schlichtes Standardlayout.</p>`
          : html`<p>Umstellen wirkt ab dem nächsten Bild.</p>`
      }
    </div>
    <div class="raster">${repeat(gewaehlte, ({ id }) => id, grosseKarte)}</div>`;
}

/** The formats of the stored templates, the commonest first. */
function formatwahl(): [FormatSchluessel | 'alle', string][] {
  // Counted over all templates and not over the hits, so the buttons stay in place while the
  // operator filters.
  const zahlen = new Map<FormatSchluessel, number>();
  for (const vorlage of vorlagen) {
    const format = formatSchluessel(vorlage);
    zahlen.set(format, (zahlen.get(format) ?? 0) + 1);
  }
  // The sort is stable: formats with the same count keep the order in which they first occur in
  // the list.
  const haeufigste = [...zahlen].sort(([, a], [, b]) => b - a);
  return [
    ['alle', 'Alle Formate'],
    ...haeufigste.map(([format]): [FormatSchluessel, string] => [format, FORMATE[format].kurz]),
  ];
}

/**
 * The search text is bound as a property and not as an attribute, since an attribute sets only the
 * initial value of a field and no longer affects it after typing.
 */
const werkzeugleiste = () =>
  html`<div class="boxfilter">
    <input type="search" placeholder="Suchen, z. B. Hochzeit" aria-label="Vorlagen durchsuchen"
      .value=${filter.suche}
      @input=${(e: Event) => filtern({ suche: (e.target as HTMLInputElement).value })}>
    <div class="k-wahl" role="group" aria-label="Art">
      ${wahlknoepfe(FILTERARTEN, filter.art, (art) => filtern({ art }))}
    </div>
    <div class="k-wahl" role="group" aria-label="Format">
      ${wahlknoepfe(formatwahl(), filter.format, (format) => filtern({ format }))}
    </div>
  </div>`;

/**
 * All three conditions must hold. An empty search matches every name, and " Hochzeit " finds the
 * same as "hochzeit".
 */
function gefilterte(): Vorlage[] {
  const wort = filter.suche.trim().toLowerCase();
  return vorlagen.filter(
    (vorlage) =>
      (filter.art === 'alle' || vorlage.kind === filter.art) &&
      (filter.format === 'alle' || formatSchluessel(vorlage) === filter.format) &&
      vorlage.name.toLowerCase().includes(wort),
  );
}

/**
 * Tells a search without hits from a box without templates; only the latter leads to the editor.
 */
const nichts = () =>
  vorlagen.length > 0
    ? leer('Keine Vorlage passt', 'Andere Suche oder Filter probieren.')
    : leer(
        'Noch keine Vorlage auf der Box',
        'Gestalte die erste im Druck-Editor.',
        EDITOR,
        'Druck-Editor öffnen',
      );

/**
 * Draws the whole tab from the state above. The number on the tab counts all templates, whatever
 * the filter hides.
 */
function zeichnen(): void {
  const treffer = gefilterte();
  // Zero or less once every hit is shown, and then the button goes. With 30 hits and 24 shown it
  // offers the remaining 6.
  const rest = treffer.length - sichtbar;
  const mehr = () => {
    sichtbar += SEITE;
    zeichnen();
  };
  element('zahl-box').textContent = String(vorlagen.length);
  render(
    html`${stumm ? fehlschlag(null, laden) : nothing}
      ${imDruck()}
      <div class="k-abschnitt">
        <h2>Alle Vorlagen</h2>
        <span role="status">${
          treffer.length === vorlagen.length
            ? `${vorlagen.length} auf der Box`
            : `${treffer.length} von ${vorlagen.length}`
        }</span>
      </div>
      ${vorlagen.length > 0 ? werkzeugleiste() : nothing}
      ${treffer.length === 0 ? nichts() : nothing}
      <div class="boxvorlagen">${repeat(treffer.slice(0, sichtbar), ({ id }) => id, kleineKarte)}</div>
      ${
        rest > 0
          ? html`<button type="button" class="knopf knopf--umriss entwuerfe-mehr" @click=${mehr}
              >Weitere ${Math.min(SEITE, rest)} zeigen</button>`
          : nothing
      }`,
    element('tafel-box'),
  );
}

/**
 * Waits for `nachKennung` before it asks. Without an answer the planned templates known so far
 * stay, and the tab is drawn either way.
 */
async function geplanteLesen(): Promise<void> {
  await nachKennung();
  geplante = (await holen<GeplanteVorlagen>('/api/templates/geplant')) ?? geplante;
  zeichnen();
}

/** Reads the box anew and draws the tab. */
async function laden(): Promise<Boxbestand> {
  // Asks for a new reading, so that the previews get the present event and photos instead of those
  // from the first visit.
  const bestand = boxbestand(true);
  blatt = blaetter(bestand.then(zutaten));
  const antwort = await holen<Vorlagenbestand>('/api/templates');
  stumm = !antwort;
  // Without an answer the earlier lists stay as they are; `stumm` then puts a notice above them.
  if (antwort) {
    vorlagen = antwort.templates ?? [];
    aktive = antwort.active ?? {};
    // Not awaited, so the templates appear without waiting for it; the drawing at its end adds the
    // parties to the cards.
    void geplanteLesen();
  }
  // The failure fills the whole tab only when there is nothing to show. With templates from an
  // earlier reading the tab stays usable, and the notice offers to load again.
  if (antwort || vorlagen.length > 0) zeichnen();
  else render(fehlschlag(null, laden), element('tafel-box'));
  return bestand;
}

/**
 * The way in for other code on the page: the dialog of the library calls `laden` here after
 * saving, without importing this module.
 */
const VLBoxVorlagen = { laden };

declare global {
  interface Window {
    VLBoxVorlagen: typeof VLBoxVorlagen;
    VLBoxVorlagenBereit: Promise<Boxbestand>;
  }
}

// Shown until the first answer arrives and `laden` draws over it.
render(laedt(4), element('tafel-box'));
window.VLBoxVorlagen = VLBoxVorlagen;
// The promise is kept on `window`, so that others can wait for the first reading and use its
// pictures and event.
window.VLBoxVorlagenBereit = laden();
