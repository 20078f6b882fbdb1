/** The panel at the right: what is selected, the layers, and what holds for the whole sheet. */
import { html, nothing, render as zeigen } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { element as seitenteil } from '../../../seite/bau.ts';
import {
  type Ebene,
  type QrArt,
  type QrElement,
  ZEILEN,
  type Zeile,
} from '../../gemeinsam/vorlage.ts';
import { ausrichten, duplizieren, ebeneSchieben, entfernen, type Kante } from './befehle.ts';
import { buildQrPayload, QR_DEFS } from './qr-inhalt.ts';
import { schriftwahl } from './schriftwahl.ts';
import { allItems, editor, gewaehlt, render, zeigtStand } from './stand.ts';
import {
  defaultLayout,
  drehen,
  drehungVon,
  type Masse,
  massVon,
  obenauf,
  setzen,
  teilname,
} from './teile.ts';
import { aendern, schrittEnde } from './verlauf.ts';

/**
 * Lets typed elements be read and written by a key that is only known at run time. The compiler
 * then no longer checks these keys, so they must match the element's own.
 */
type Satz = Record<string, unknown>;

/** A field of a record: where its value stands, how it is asked for, what it shows without one. */
type Zeilenfeld = readonly [schluessel: string, feld: Feld, sonst?: unknown];

/** Fields that write what they are given into a record, a step back for each edit. */
const felder = (ziel: object, zeilen: readonly Zeilenfeld[], danach = () => {}) =>
  zeilen.map(([schluessel, was, sonst]) =>
    feld(was, (ziel as Satz)[schluessel] ?? sonst, (wert) =>
      aendern(() => {
        // The value has to be written before danach runs, because danach reads it: mitFarbe looks
        // at the new width, and the QR code builds its text from the new kind. Both belong to one
        // step, so going back undoes them together.
        (ziel as Satz)[schluessel] = wert;
        danach();
      }, schluessel),
    ),
  );

const regler = (titel: string, min: number, max: number, einheit = 'px'): Feld => ({
  art: 'regler',
  titel,
  min,
  max,
  einheit,
});
const farbe = (titel: string): Feld => ({ art: 'farbe', titel });
const schalter = (titel: string): Feld => ({ art: 'schalter', titel });
/**
 * A function, unlike the constant lists below, because the operator can load or remove typefaces
 * while the editor is open.
 */
const schrift = (): Feld => ({ art: 'wahl', titel: 'Schrift', optionen: schriftwahl() });

const FIGUREN = [
  ['rechteck', 'Rechteck'],
  ['ellipse', 'Ellipse'],
  ['linie', 'Linie'],
] as const;
const SEITEN = [
  ['left', 'links'],
  ['center', 'mittig'],
  ['right', 'rechts'],
] as const;
const GASTDATEN = [
  ['antwort', 'Antwort auf die Umfrage'],
  ['unterschrift', 'Unterschrift des Gastes'],
] as const;

/** A frame that has a width takes the colour that its field shows: without one nothing is drawn. */
const mitFarbe = (ziel: object, breite: string, farbfeld: string) => () => {
  // Read when the edit happens, after the new width is in. Going from 0 to 5 without a colour
  // stores the template's fg; going on from 5 to 8 keeps what is there, since ??= fills only null
  // or undefined. A width of 0 leaves the colour alone.
  const satz = ziel as Satz;
  if (satz[breite]) satz[farbfeld] ??= editor.tpl.fg;
};

/** The settings that an element has of its own kind. */
function eigenheiten(ebene: Ebene): unknown {
  // The third entry of a row below is only shown, not stored: until the field is edited, the
  // element goes on without a value of its own.
  const { fg, accent } = editor.tpl;
  const { art, element: e } = ebene;
  if (art === 'zelle') {
    const zeilen = [
      ['rahmenB', regler('Rahmen', 0, 40), 0],
      ['rahmen', farbe('Rahmenfarbe'), fg],
      ['schatten', schalter('Schatten')],
    ] as const;
    return felder(e, zeilen, mitFarbe(e, 'rahmenB', 'rahmen'));
  }
  if (art === 'text') {
    // The title falls back to other defaults than the two lines under it. A colour of null counts
    // as missing, so after the button has reset it the field shows the template's colour again.
    const titel = ebene.zeile === 'title';
    return html`${felder(e, [
      ['size', regler('Größe', 14, 160)],
      ['font', schrift(), titel ? 'serif' : 'sans'],
      ['color', farbe('Farbe'), titel ? fg : accent],
      ['bold', schalter('Fett')],
    ])}
    <button type="button" class="knopf knopf--umriss" ?disabled=${!e.color} @click=${() =>
      aendern(() => {
        e.color = null;
      })}>Farbe zurück auf Vorlagenfarbe</button>`;
  }
  // A QR code has its own section at the end of the panel, shown whether it is selected or not, so
  // nothing is added for it here.
  if (art !== 'frei') return nothing;
  if (e.art === 'text') {
    return felder(e, [
      [
        'inhalt',
        { art: 'text', titel: 'Text', laenge: 160, beispiel: 'z. B. Danke, dass ihr da wart' },
      ],
      ['font', schrift(), 'sans'],
      ['align', { art: 'wahl', titel: 'Ausrichtung', optionen: SEITEN }, 'center'],
      ['size', regler('Textgröße', 8, 220)],
      ['color', farbe('Farbe'), fg],
      ['bold', schalter('Fett')],
    ]);
  }
  if (e.art === 'gast') {
    // Colour and size are offered for the answer only; for the signature the choice itself is all
    // there is.
    return felder(e, [
      ['was', { art: 'wahl', titel: 'Was soll hier stehen?', optionen: GASTDATEN }],
      ...(e.was === 'antwort'
        ? ([
            ['color', farbe('Farbe'), accent],
            ['size', regler('Textgröße', 8, 220), 30],
          ] as const)
        : []),
    ]);
  }
  // Two lists, because the switch for the filling stands between them and because only the second,
  // with the border's width, needs mitFarbe.
  const zeilen = [
    ['figur', { art: 'wahl', titel: 'Figur', optionen: FIGUREN }],
    ['fill', farbe('Füllung'), accent],
  ] as const;
  const rest = [
    ['strichB', regler('Randbreite', 0, 60), 0],
    ['stroke', farbe('Rand'), fg],
    ['radius', regler('Ecken runden', 0, 300), 0],
    ['schatten', schalter('Schatten')],
  ] as const;
  // A missing fill and a fill of null differ: the first shows the accent colour, the second means
  // no filling. The colour field shows the accent for both, so the switch has to compare with null
  // strictly. Switching it off again writes the accent, not the colour from before.
  return html`${felder(e, zeilen)}
    ${feld(schalter('ohne Füllung'), e.fill === null, (ohne) =>
      aendern(() => {
        e.fill = ohne ? null : accent;
      }),
    )}
    ${felder(e, rest, mitFarbe(e, 'strichB', 'stroke'))}`;
}

const KANTEN: readonly (readonly [Kante, Parameters<typeof zeichen>[0], string])[] = [
  ['links', 'ausrLinks', 'Links ausrichten'],
  ['mitteX', 'ausrMitteX', 'Horizontal zentrieren'],
  ['rechts', 'ausrRechts', 'Rechts ausrichten'],
  ['oben', 'ausrOben', 'Oben ausrichten'],
  ['mitteY', 'ausrMitteY', 'Vertikal zentrieren'],
  ['unten', 'ausrUnten', 'Unten ausrichten'],
];

/**
 * The satisfies clause checks the keys against Masse but keeps them as literals, so that they can
 * index mass and fest below.
 */
const ZAHLEN = [
  ['x', 'X'],
  ['y', 'Y'],
  ['w', 'B'],
  ['h', 'H'],
] as const satisfies readonly (readonly [keyof Masse, string])[];

function auswahl(): unknown {
  const ebene = gewaehlt();
  if (!ebene) {
    return html`<p><b>Noch nichts ausgewählt.</b></p>
      <p class="leise">Elemente auf der Bühne antippen – dann erscheinen hier Position, Größe & Ausrichtung.</p>
      <p class="leise tasten"><kbd>Pfeile</kbd> fein bewegen · <kbd>Entf</kbd> löschen</p>
      <p class="leise antippen">Element antippen und ziehen zum Verschieben, am Eck ziehen für die Größe.</p>`;
  }
  // Measures are shares of the sheet, while the fields show percent with one decimal: 0.1234
  // appears as 12.3, and typing 12.5 stores 0.125. An edit hands over its own axis alone, so the
  // rounding on display doesn't reach the other three.
  const mass = massVon(ebene);
  // Locked fields still show their measure. A line of text can only be moved here; a QR code also
  // takes a width, but no height.
  const fest = {
    x: false,
    y: false,
    w: ebene.art === 'text',
    h: ebene.art === 'text' || ebene.art === 'qr',
  };
  // Kept unrounded for the button that straightens: a turn of 0.3° shows as 0 on the slider, yet
  // the button stays usable.
  const drehung = drehungVon(ebene);
  return html`<p><b>${teilname(ebene)}</b></p>
    <div class="zahlen">${ZAHLEN.map(([achse, titel]) =>
      feld(
        { art: 'zahl', titel, min: 0, max: 100, schritt: 0.1, hilfe: '', gesperrt: fest[achse] },
        Number((100 * mass[achse]).toFixed(1)),
        (wert) => aendern(() => setzen(ebene, { [achse]: Number(wert) / 100 }), achse),
      ),
    )}</div>
    <div class="kanten">${KANTEN.map(
      ([kante, symbol, titel]) =>
        html`<button type="button" class="knopf knopf--umriss knopf--symbol" title=${titel}
          aria-label=${titel} @click=${() => ausrichten(kante)}>${zeichen(symbol)}</button>`,
    )}</div>
    ${
      ebene.art === 'qr'
        ? feld(
            { ...regler('Drehung', -180, 180, '°'), gesperrt: true, hilfe: 'beim QR nicht' },
            0,
            () => {},
          )
        : feld(regler('Drehung', -180, 180, '°'), Math.round(drehung), (grad) =>
            aendern(() => drehen(ebene, Number(grad)), 'drehung'),
          )
    }
    <div class="knoepfe">
      <button type="button" class="knopf knopf--umriss" ?disabled=${!drehung}
        @click=${() => aendern(() => drehen(ebene, 0))}>Gerade stellen</button>
      <button type="button" class="knopf knopf--umriss" @click=${duplizieren}>Duplizieren</button>
      <button type="button" class="knopf knopf--gefahr" @click=${entfernen}>Entfernen</button>
    </div>
    ${eigenheiten(ebene)}`;
}

/**
 * Reversed because the list has the front layer at the top. Choosing a layer is no change to the
 * template, so it goes past aendern, makes no step back and has to call render itself.
 */
const ebenen = () => html`
  <ol class="ebenen">${allItems()
    .reverse()
    .map(
      (ebene) => html`<li><button type="button" aria-pressed=${ebene.element === editor.selected}
        @click=${() => {
          editor.selected = ebene.element;
          render();
        }}>${teilname(ebene)}</button></li>`,
    )}</ol>
  <div class="knoepfe">
    <button type="button" class="knopf knopf--umriss" @click=${() => ebeneSchieben(1)}>▲ nach vorn</button>
    <button type="button" class="knopf knopf--umriss" @click=${() => ebeneSchieben(-1)}>▼ nach hinten</button>
  </div>`;

const farben = () => html`
  <div class="farben">${felder(editor.tpl, [
    ['bg', farbe('Fond')],
    ['fg', farbe('Titel')],
    ['accent', farbe('Akzent')],
  ])}</div>
  ${felder(editor.tpl, [['rounded', schalter('Abgerundete Foto-Zellen')]])}`;

const ZEILENFELDER: Record<Zeile, Feld<'text'>> = {
  title: { art: 'text', titel: 'Titel', laenge: 40 },
  line1: { art: 'text', titel: 'Zeile 1', laenge: 80, hilfe: '{event} {date}' },
  line2: { art: 'text', titel: 'Zeile 2', laenge: 80 },
};

const texte = () =>
  ZEILEN.map((zeile) => {
    // The field shows nothing when the layout lacks the line, even if the template still holds a
    // text for it. Typing then brings the line back within the same step as its text.
    const { tpl, layout } = editor;
    return feld(ZEILENFELDER[zeile], layout.texts[zeile] ? tpl[zeile] : '', (text) =>
      aendern(() => {
        tpl[zeile] = String(text);
        if (layout.texts[zeile]) return;
        // A design without this line gets it where a plain sheet has it.
        const wahl = editor.selected;
        // Spread into an object of its own, which the layout then holds. The selection is
        // remembered before and put back after, so typing in this field doesn't take it away from
        // the element in work.
        const neu = { ...defaultLayout(tpl).texts[zeile]! };
        layout.texts[zeile] = neu;
        obenauf(neu);
        editor.selected = wahl;
      }, zeile),
    );
  });

const SICHERHEIT = [
  ['WPA', 'WPA'],
  ['WEP', 'WEP'],
  ['nopass', 'offen (ohne Passwort)'],
] as const;

function qrFelder(qr: QrElement): unknown {
  // A code without a kind is treated as one for the gallery, here and when its text is built.
  const art = qr.kind ?? 'gallery';
  // Keeps url in step with the kind and the fields, so it must follow each edit of either. It
  // reads qr.kind anew: when the kind has just been changed, art still holds the one from the last
  // drawing.
  const aktualisieren = () => {
    qr.url = buildQrPayload(qr.kind ?? 'gallery', qr.fields);
  };
  // Has to come before the fields are built, as they write straight into this record.
  qr.fields ??= {};
  const arten = Object.entries(QR_DEFS).map(([id, { name }]) => [id as QrArt, name] as const);
  // All kinds share one record, so values with the same key carry over: a number typed for a phone
  // code is there again for SMS and WhatsApp.
  const zeilen = QR_DEFS[art].felder.map(
    ([schluessel, titel, beispiel]): Zeilenfeld =>
      schluessel === 'sec'
        ? [schluessel, { art: 'wahl', titel, optionen: SICHERHEIT }, 'WPA']
        : [schluessel, { art: 'text', titel, beispiel, laenge: 160 }, ''],
  );
  // The two colours go without aktualisieren, since they don't alter what the code says. As with
  // the filling of a figure, null means no background, and switching back gives the default
  // colour, not the former one.
  return html`<h3>QR-Code</h3>
    ${felder(qr, [['kind', { art: 'wahl', titel: 'Inhalt', optionen: arten }, 'gallery']], aktualisieren)}
    ${art === 'gallery' ? html`<p class="leise">Verlinkt automatisch die Live-Galerie dieses Events.</p>` : nothing}
    ${felder(qr.fields, zeilen, aktualisieren)}
    ${felder(qr, [
      ['dark', farbe('Code'), '#141210'],
      ['light', farbe('Fond'), '#f6f1e7'],
    ])}
    ${feld(schalter('ohne Fond'), qr.light === null, (ohne) =>
      aendern(() => {
        qr.light = ohne ? null : '#f6f1e7';
      }),
    )}`;
}

/**
 * Looked up once, when the module loads, so the page must have this part by then. The listeners
 * sit on the panel itself and catch events that bubble up from its fields, so they outlast each
 * redrawing.
 */
const panel = seitenteil('seite');
// An edit ends when its field is left, its slider let go, its button pressed.
for (const ende of ['change', 'click']) panel.addEventListener(ende, schrittEnde);

// Describes the whole panel from the editor's state at each drawing; lit-html then changes only
// the parts that differ.
zeigtStand(() => {
  const { qr } = editor.layout;
  zeigen(
    html`<section><h3>Auswahl</h3>${auswahl()}</section>
      <section><h3>Ebenen <small>(oben = vorn)</small></h3>${ebenen()}</section>
      <section><h3>Farben</h3>${farben()}</section>
      <section><h3>Texte</h3>${texte()}</section>
      ${qr ? html`<section>${qrFelder(qr)}</section>` : nothing}`,
    panel,
  );
});
