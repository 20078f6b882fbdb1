/** The layout and the style of the website, each chosen with one click. */
import { html, nothing, svg } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { eigeneWerte } from '../../gemeinsam/palette.ts';
import { LAYOUTS, type Layout, REIHENFOLGE, SCHRIFTEN, STILE } from '../../gemeinsam/tabellen.ts';
import type { Webseite } from '../../gemeinsam/webseite.ts';
import type { Anbauer } from './editor.ts';

/** Below this contrast, buttons can hardly be seen on the ground. */
export const KNOPF_SICHTBAR = 1.6;

// Layout

/** Each layout as a drawing of 48 × 36: the picture's areas, then lines of text. */
const SCHEMA: Record<Layout, { bilder: readonly string[]; text: string }> = {
  klassisch: {
    bilder: ['M0 0h48v21H0z'],
    text: 'M12 8h24M17 13h14M4 26h11M19 26h11M34 26h10M4 31h40',
  },
  geteilt: { bilder: ['M26 4h18v22H26z'], text: 'M4 9h17M4 14h12M4 20h8M4 31h40' },
  galerie: {
    bilder: [
      'M2 2h21v17H2z',
      'M25 2h10v8H25z',
      'M37 2h9v8h-9z',
      'M25 12h10v7H25z',
      'M37 12h9v7h-9z',
    ],
    text: 'M4 25h22M4 30h14',
  },
  ruhig: { bilder: ['M14 25h20v9H14z'], text: 'M12 7h24M17 12h14M20 18h8' },
};

/**
 * The paths need the `svg` tag of lit: a nested `html` template would create them outside the SVG
 * namespace, and nothing would be drawn.
 */
const schema = ({ bilder, text }: (typeof SCHEMA)[Layout]) =>
  html`<svg class="we-schema" viewBox="0 0 48 36" aria-hidden="true">
    ${bilder.map((d) => svg`<path class="bild" d=${d} />`)}<path class="text" d=${text} />
  </svg>`;

/** The fixed sections alone, in the order that suits a layout; each stays shown or hidden. */
export const inOrdnung = (
  abschnitte: Webseite['abschnitte'],
  layout: Layout,
): Webseite['abschnitte'] =>
  REIHENFOLGE[layout].map((id) => abschnitte.find((a) => a.id === id) ?? { id, an: true });

/** The sections in the order of another layout, unless the operator has an order of his own. */
function umgeordnet(
  abschnitte: Webseite['abschnitte'],
  von: Layout,
  nach: Layout,
): Webseite['abschnitte'] {
  // Compares the ids in their order. If the list is exactly what the old layout prescribes, it may
  // be rearranged. A single swapped, missing or additional section makes the texts differ, and the
  // list comes back unchanged. This also protects additional sections, which `inOrdnung` would
  // drop.
  if (abschnitte.map(({ id }) => id).join() !== REIHENFOLGE[von].join()) return abschnitte;
  return inOrdnung(abschnitte, nach);
}

export const aufbau: Anbauer = (editor) => {
  // Only `lage` is kept. The website is read from it at each use, because undo puts another record
  // in its place.
  const { lage } = editor;
  const jetzt = () => LAYOUTS.find(({ id }) => id === lage.webseite.layout)!;
  function waehlen(layout: Layout) {
    // The old layout is needed to tell whether the order is the operator's own, so it is read
    // before the new one is written.
    const { abschnitte, layout: bisher } = lage.webseite;
    lage.webseite.abschnitte = umgeordnet(abschnitte, bisher, layout);
    lage.webseite.layout = layout;
    // Called once after both changes, so that order and layout form a single step to undo.
    editor.geaendert();
    editor.zeige('aufmacher');
  }
  return {
    gruppe: 'Gestaltung',
    eintrag: 'Aufbau',
    karte: {
      id: 'kAufbau',
      titel: 'Aufbau',
      kurz: () => jetzt().name,
      inhalt: () => html`
        <p class="leise">${jetzt().text} Jeder Aufbau passt zu jedem Stil.</p>
        <div class="we-kacheln">${LAYOUTS.map(
          ({ id, name, text }) =>
            html`<button type="button" title=${text} aria-pressed=${id === jetzt().id}
              @click=${() => waehlen(id)}>${schema(SCHEMA[id])}${name}</button>`,
        )}</div>`,
    },
  };
};

// Style

const SCHNELLWAHL = [
  ['Creme und Salbei', '#F6F1EA', '#2F5D50', 'fraunces'],
  ['Weiß und Koralle', '#FFFFFF', '#D2483F', 'archivo'],
  ['Sand und Petrol', '#EFE6D8', '#0F5E6B', 'instrument'],
  ['Tannengrün und Gold', '#14281F', '#D4AF6A', 'fraunces'],
  ['Altrosa und Pflaume', '#F7E8E6', '#6B2D4A', 'instrument'],
] as const;

/**
 * One decimal place with a German comma: 4.56 becomes "4,6".
 */
const zahl = (wert: number) => wert.toFixed(1).replace('.', ',');

/** How well the operator's own colours read. */
function urteil(eigen: Webseite['eigen']): { text: string; warnt: boolean } {
  const { hell, pruefung } = eigeneWerte(eigen);
  const { knopf, knopfAufGrund } = pruefung;
  const grund = hell ? 'Heller Grund, dunkle Schrift' : 'Dunkler Grund, helle Schrift';
  let schluss = 'Alles gut lesbar.';
  // Two limits apply one after the other. A contrast of 2.4 gives the remark about the outline
  // without a warning. At 1.3 both conditions hold, and the warning below replaces the remark.
  // From 3 upwards the first sentence stands.
  if (knopfAufGrund < 3) {
    schluss =
      'Die Knöpfe heben sich nur leicht vom Grund ab; die Seite zeichnet sie darum mit Rand.';
  }
  // The same flag goes back to the caller, which colours the hint by it, so text and colour can't
  // disagree.
  const warnt = knopfAufGrund < KNOPF_SICHTBAR;
  if (warnt) {
    schluss = 'Die Knöpfe heben sich kaum vom Grund ab, bitte eine kräftigere Akzentfarbe wählen.';
  }
  return {
    text: `${grund} (Kontrast ${zahl(pruefung.text)} zu 1). Schrift auf den Knöpfen ${zahl(knopf)} zu 1. ${schluss}`,
    warnt,
  };
}

const punkte = (farben: readonly string[]) =>
  html`<span class="we-farben">${farben.map((farbe) => html`<i style="background:${farbe}"></i>`)}</span>`;

export const stil: Anbauer = (editor) => {
  const { lage } = editor;
  const jetzt = () => STILE.find(({ id }) => id === lage.webseite.stil)!;
  // Merges into the present values: a colour field changes its one entry and leaves the rest,
  // while a quick choice replaces both colours and the font in one step to undo.
  const setzen = (teil: Partial<Webseite['eigen']>) => {
    Object.assign(lage.webseite.eigen, teil);
    editor.geaendert();
  };

  function eigene() {
    const { eigen } = lage.webseite;
    const { text, warnt } = urteil(eigen);
    // The field gets the colour in small letters, and the website keeps it in capitals. The quick
    // choice depends on that: it compares with `===`, and "#2f5d50" would not match "#2F5D50".
    const farbfeld = (name: 'grund' | 'akzent', titel: string, hilfe: string) =>
      feld({ art: 'farbe', titel, hilfe }, eigen[name].toLowerCase(), (wert) =>
        setzen({ [name]: String(wert).toUpperCase() }),
      );
    // A quick choice counts as pressed by its two colours alone, so it stays pressed when another
    // font is picked for the headings.
    return html`<section class="felder">
      <p class="leise">Zwei Farben genügen. Schrift- und Flächenfarben werden daraus gerechnet, damit alles lesbar bleibt, auf hellem wie auf dunklem Grund.</p>
      <h3>Schnellwahl</h3>
      <div class="we-kacheln">${SCHNELLWAHL.map(
        ([name, grund, akzent, schrift]) =>
          html`<button type="button" aria-pressed=${eigen.grund === grund && eigen.akzent === akzent}
            @click=${() => setzen({ grund, akzent, schrift })}>${punkte([grund, akzent])}${name}</button>`,
      )}</div>
      ${farbfeld('grund', 'Grundfarbe', 'Der Hintergrund der Seite, hell oder dunkel.')}
      ${farbfeld('akzent', 'Akzentfarbe', 'Knöpfe und Hervorhebungen.')}
      ${feld(
        {
          art: 'wahl',
          titel: 'Schrift der Überschriften',
          optionen: Object.entries(SCHRIFTEN).map(([id, { name }]) => [id, name]),
        },
        eigen.schrift,
        (schrift) => setzen({ schrift: schrift as Webseite['eigen']['schrift'] }),
      )}
      <p class=${warnt ? 'hinweis hinweis--warn' : 'hinweis'} role="status">${text}</p>
    </section>`;
  }

  return {
    gruppe: 'Gestaltung',
    eintrag: 'Farben und Schrift',
    karte: {
      id: 'kStil',
      titel: 'Stil',
      kurz: () => jetzt().name,
      // Choosing a style writes only its id. The operator's own colours stay in `eigen` meanwhile
      // and are there again when he returns to that style. Its tile shows these colours instead of
      // fixed ones, and the fields for them appear only while it is chosen.
      inhalt() {
        const { eigen } = lage.webseite;
        const { id: stil, text } = jetzt();
        return html`
          <p class="leise">${text[0]?.toUpperCase()}${text.slice(1)}.</p>
          <div class="we-kacheln">${STILE.map(
            ({ farben, id, name, text }) =>
              html`<button type="button" title=${text} aria-pressed=${id === stil}
                @click=${() => {
                  lage.webseite.stil = id;
                  editor.geaendert();
                }}>${punkte(id === 'eigen' ? [eigen.grund, eigen.akzent, '#FFFFFF'] : farben)}${name}</button>`,
          )}</div>
          ${stil === 'eigen' ? eigene() : nothing}`;
      },
    },
  };
};
