/** What the buttons at the left put on the sheet, and take off it. */
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { grundVon } from '../../../seite/netz.ts';
import { FORMATE, type FormatSchluessel, formatSchluessel } from '../../gemeinsam/formate.ts';
import { ueberlappen } from '../../gemeinsam/plaetze.ts';
import type { FreiesElement } from '../../gemeinsam/vorlage.ts';
import { dazu, nochPlatz } from './befehle.ts';
import { dateiWaehlen, fileToDataUrl, PLATZ } from './bildwahl.ts';
import { loecherFinden, SUCHKANTE } from './loecher.ts';
import { editor, render } from './stand.ts';
import { defaultLayout, ebenenNummerieren, obenauf } from './teile.ts';
import { aendern } from './verlauf.ts';

/**
 * Adds, replaces and removes parts of the open template. The picture functions first wait for a
 * file, pack it into a data address within a size limit and decode it, and only then touch the
 * template, so a failed read leaves it as it was. Changes to template and layout run through
 * `aendern` or `dazu`; the callbacks themselves wait for nothing. Places and extents are fractions
 * of the sheet, while type sizes are in the units of `editor.W` and `editor.H`.
 */
const BILD = 'image/*';

/** A picture of the operator's choice, made fit for the box; says so when it cannot be read. */
async function bildAus(datei: File, kante: number, platz: number): Promise<string | null> {
  // A failed read ends as null, on which the callers stop. A cancelled dialog never gets this far:
  // the promise of `dateiWaehlen` stays open and its caller simply doesn't go on.
  try {
    return await fileToDataUrl(datei, kante, platz);
  } catch (fehler) {
    meldung(`Das Bild ließ sich nicht lesen: ${grundVon(fehler)}`, 'fehler');
    return null;
  }
}

/**
 * The natural sizes are needed right after this, so it waits for the decoding. It rejects for a
 * picture that can't be decoded, which `rahmenAuflegen` turns into null.
 */
async function geladen(adresse: string): Promise<HTMLImageElement> {
  const bild = new Image();
  bild.src = adresse;
  await bild.decode();
  return bild;
}

const istStreifen = () => editor.tpl.kind === 'strip';

export const zelleDazu = (): boolean =>
  dazu('cells', { x: 0.1, y: 0.1, w: 0.5, h: istStreifen() ? 0.15 : 0.4 });

/**
 * A layout holds one code at most. A second press selects the one that is there, so its address
 * and colours survive.
 */
export function qrDazu(): void {
  const { layout } = editor;
  if (layout.qr) {
    editor.selected = layout.qr;
    render();
    return;
  }
  aendern(() => {
    // `s` is a fraction of the sheet's width. On a strip 0.32 + 0.36 / 2 = 0.5 centres the code;
    // elsewhere 0.82 + 0.14 leaves 0.04 free at the right. With an empty `url` the stage draws a
    // code to the gallery page.
    layout.qr = {
      ...(istStreifen() ? { x: 0.32, y: 0.78, s: 0.36 } : { x: 0.82, y: 0.06, s: 0.14 }),
      dark: '#141210',
      light: '#f6f1e7',
      url: '',
      kind: 'gallery',
      fields: {},
    };
    obenauf(layout.qr);
  });
}

export async function bildDazu(): Promise<void> {
  const src = await bildAus(await dateiWaehlen(BILD), 900, PLATZ.bild);
  if (!src || !nochPlatz('images')) return;
  const { naturalWidth: b, naturalHeight: h } = await geladen(src);
  // Height that keeps the proportions at a width of 0.25. A picture of 900 by 600 on a sheet of
  // 1200 by 1800 gets 0.25 · 600 · 1200 / (900 · 1800) ≈ 0.11. The cap of 0.9 ends a very tall one
  // at the lower edge, as it starts at 0.1; its box then no longer has the picture's proportions.
  const hoch = Math.min(0.9, (0.25 * h * editor.W) / (b * editor.H));
  dazu('images', { src, x: 0.1, y: 0.1, w: 0.25, h: hoch });
}

/**
 * The conditional type is applied to each kind of the union separately, so every kind keeps its
 * own fields; a plain `Omit` would leave just the common ones. `h` may be given, and then wins
 * over the default of 0.1.
 */
type OhneOrt<E> = E extends FreiesElement ? Omit<E, 'x' | 'y' | 'w' | 'h'> & { h?: number } : never;

/** Adds a free element from the fields of its kind. */
const extraDazu = (felder: OhneOrt<FreiesElement>): boolean =>
  dazu('extras', { x: 0.15, y: 0.15, w: 0.4, h: 0.1, r: 0, ...felder });

export const textDazu = (): boolean =>
  extraDazu({
    art: 'text',
    inhalt: 'Neuer Text',
    size: Math.round(0.035 * editor.H),
    font: 'sans',
    color: editor.tpl.fg,
    bold: false,
    align: 'center',
    h: 0.06,
  });

export const formDazu = (): boolean =>
  extraDazu({
    art: 'form',
    figur: 'rechteck',
    fill: editor.tpl.accent,
    stroke: null,
    strichB: 0,
    radius: 0,
    schatten: false,
  });

/**
 * Places the answer first and the signature on the next press, one of each at most. An element
 * placed here also replaces the spot that the stage would otherwise show for it by itself.
 */
export function gastDazu(): void {
  const da = (was: string) => editor.layout.extras.some((e) => e.art === 'gast' && e.was === was);
  if (da('antwort') && da('unterschrift')) {
    meldung('Antwort und Unterschrift sind schon platziert', 'warnung');
    return;
  }
  const was = da('antwort') ? 'unterschrift' : 'antwort';
  const platziert = extraDazu({
    art: 'gast',
    was,
    size: Math.round(0.028 * editor.H),
    font: 'sans',
    color: editor.tpl.accent,
    h: was === 'unterschrift' ? 0.12 : 0.05,
  });
  if (!platziert) return;
  meldung(
    was === 'antwort'
      ? 'Antwort platziert – sie wird jetzt hier gedruckt'
      : 'Unterschrift platziert',
  );
}

export async function hintergrundSetzen(): Promise<void> {
  const bild = await bildAus(await dateiWaehlen(BILD), 1800, PLATZ.blatt);
  if (!bild) return;
  aendern(() => {
    editor.tpl.bgImage = bild;
  });
  meldung('Hintergrundbild gesetzt');
}

export function hintergrundWeg(): void {
  if (!editor.tpl.bgImage) return;
  aendern(() => {
    editor.tpl.bgImage = null;
  });
  meldung('Hintergrundbild entfernt');
}

export function auflageWeg(): void {
  if (!editor.tpl.overlay) {
    meldung('Es liegt keine Vorlage oben auf', 'warnung');
    return;
  }
  aendern(() => {
    editor.tpl.overlay = null;
  });
  meldung('Aufgelegte Vorlage entfernt');
}

/**
 * Pictures and code stay as they are; the rest of the layout comes from `defaultLayout`. The
 * selection is dropped because it may point to an element of the replaced layout, and the
 * numbering comes last since it takes no argument and has to find the new layout in `editor`.
 */
export function automatisch(): void {
  aendern(() => {
    const { images, qr } = editor.layout;
    editor.layout = { ...defaultLayout(editor.tpl), images, qr };
    editor.selected = null;
    ebenenNummerieren();
  });
  meldung('↺ Automatik-Anordnung wiederhergestellt');
}

// A bought frame with its cut-out photo places

/** How far the proportions of a picture may be from those of its format. */
const FORMAT_TOLERANZ = 0.06;

/**
 * Compares width divided by height, so upright and lying formats don't match each other. For 1200
 * by 1800 (0.667) a format of 0.70 is near enough, one of 0.75 is not, and the result is
 * undefined.
 */
function formatZumBild(b: number, h: number): FormatSchluessel | undefined {
  const abstand = (f: FormatSchluessel) => Math.abs(FORMATE[f].b / FORMATE[f].h - b / h);
  const [bestes] = (Object.keys(FORMATE) as FormatSchluessel[]).sort(
    (a, c) => abstand(a) - abstand(c),
  );
  return bestes && abstand(bestes) < FORMAT_TOLERANZ ? bestes : undefined;
}

/**
 * Scales down to `SUCHKANTE` but never up. At least one pixel remains on each side, because a
 * canvas without width or height has no pixels to read.
 */
function pixelVon(bild: HTMLImageElement): ImageData {
  const { naturalWidth: b, naturalHeight: h } = bild;
  const massstab = Math.min(1, SUCHKANTE / Math.max(b, h));
  const [breit, hoch] = [b, h].map((laenge) => Math.max(1, Math.round(laenge * massstab))) as [
    number,
    number,
  ];
  const stift = leinwand(breit, hoch)[1];
  stift.drawImage(bild, 0, 0, breit, hoch);
  return stift.getImageData(0, 0, breit, hoch);
}

export async function rahmenAuflegen(datei: File): Promise<void> {
  if (datei.type !== 'image/png') {
    meldung('Bitte ein PNG mit durchsichtigen Fotoplätzen', 'warnung');
    return;
  }
  // A file that can't be read and one that can't be decoded both end as null and share one
  // message.
  const bild = await fileToDataUrl(datei, 2100, PLATZ.blatt)
    .then(geladen)
    .catch(() => null);
  if (!bild) {
    meldung('Datei konnte nicht gelesen werden', 'fehler');
    return;
  }
  const format = formatZumBild(bild.naturalWidth, bild.naturalHeight);
  const loecher = loecherFinden(pixelVon(bild));
  aendern(() => {
    const { tpl, layout } = editor;
    tpl.overlay = bild.src;
    // The format changes only if one fits and it isn't already set; otherwise the template keeps
    // its own.
    if (format && format !== formatSchluessel(tpl)) tpl.format = format;
    // Without holes the overlay and the format still count, but cells, logo and selection stay
    // untouched.
    if (loecher.length === 0) return;
    // The holes replace all former cells, in the order in which they were found: the first gets
    // `z` 10, the next 11.
    layout.cells = loecher.map((loch, i) => ({ ...loch, z: 10 + i }));
    // Nobody wants the logo on a face.
    const { logo } = layout;
    if (logo && loecher.some((loch) => ueberlappen(loch, logo))) delete layout.logo;
    // Keeps the number of shots between 2 and 4: one hole gives 2, six give 4.
    if (tpl.kind === 'strip') tpl.shots = Math.max(2, Math.min(4, loecher.length));
    editor.selected = null;
  });
  meldung(
    loecher.length === 0
      ? 'Vorlage liegt oben auf – keine durchsichtigen Plätze gefunden, Zellen bitte selbst setzen'
      : `Vorlage geladen – ${loecher.length} ${loecher.length > 1 ? 'Fotoplätze' : 'Fotoplatz'} erkannt${
          format ? ` · Format ${FORMATE[format].kurz}` : ''
        }`,
  );
}

export const rahmenImportieren = async (): Promise<void> =>
  rahmenAuflegen(await dateiWaehlen('image/png'));
