/**
 * A head in a picture: left, top, right and bottom, from 0 to 1 of its width and height, and how sure
 * the box is that it is one.
 */
export type Kopf = readonly [
  links: number,
  oben: number,
  rechts: number,
  unten: number,
  sicher: number,
];

/** What a tile has to mind in a picture. */
export interface Bildinhalt {
  readonly koepfe: readonly Kopf[];
  /** A sheet of the booth: names and a date stand at its edges. */
  readonly blatt?: true;
}

/** The pictures that a page asked for, by their names; those the box knows so far. */
export type Bildinhalte = Record<string, Bildinhalt | undefined>;
export const KOEPFE_JE_FRAGE = 20;

/** With less of its width or height left, a clip is rather shown whole. */
export const GENUG = 0.7;
/** The same of a photo, whatever is in it. */
const HALB = 0.5;
/** Nobody misses an edge as narrow as what is then cut off. */
const FAST_GANZ = 0.95;

/** Where the eye expects heads in a crop: in the middle, and in its upper half. */
const AUGENHOEHE = 0.4;
/** Hair, chin and ears, in heights and widths of the face. */
const [DARUEBER, DARUNTER, DANEBEN] = [0.3, 0.1, 0.1];
/** A face that is cut in two is worse than one that is missing. */
const ZERSCHNITTEN = 1.5;
/** What hair and chin are worth beside a face, and heads that stand well in the crop. */
const [HAAR, SCHOEN] = [0.2, 0.1];
const GANZ = 0.98;
const STUFEN = 40;
/** Without heads: people fill the upper half of a picture. A strip begins with a picture of its own. */
const [OHNE_KOEPFE, OBEN] = [0.32, 0];

type Strecke = readonly [von: number, bis: number];

/** How much of a stretch lies in another one; of one that is too long, as much as fits. */
const anteil = ([von, bis]: Strecke, [beginn, ende]: Strecke): number =>
  Math.max(0, Math.min(bis, ende) - Math.max(von, beginn)) / Math.min(bis - von, ende - beginn);

/** How much of a picture's width or height a tile shows that it fills. */
export const sichtbarerTeil = (bild: number, kachel: number): number =>
  Math.min(bild / kachel, kachel / bild);

/**
 * Where a tile cuts a picture, so that as many faces as possible stay whole: how far the crop is from the
 * left or upper edge, from 0 to 1 of the way that it has. Shapes are widths by heights.
 */
export function ausschnitt(koepfe: readonly Kopf[], bild: number, kachel: number): number {
  const quer = bild > kachel;
  const sichtbar = sichtbarerTeil(bild, kachel);
  if (koepfe.length === 0) return quer ? 0.5 : sichtbar < HALB ? OBEN : OHNE_KOEPFE;
  const [davor, danach] = quer ? [DANEBEN, DANEBEN] : [DARUEBER, DARUNTER];
  const strecken = koepfe.map(([links, oben, rechts, unten, sicher]) => {
    const gesicht: Strecke = quer ? [links, rechts] : [oben, unten];
    const mass = gesicht[1] - gesicht[0];
    const kopf: Strecke = [
      Math.max(0, gesicht[0] - davor * mass),
      Math.min(1, gesicht[1] + danach * mass),
    ];
    // The larger a face, the more the picture is about it; a shoulder may look like one a little.
    return { gesicht, kopf, gewicht: sicher * Math.sqrt((rechts - links) * (unten - oben)) };
  });
  const summe = strecken.reduce((bisher, { gewicht }) => bisher + gewicht, 0);

  function wert(beginn: number): number {
    const fenster: Strecke = [beginn, beginn + sichtbar];
    let [gut, mitte, ganze] = [0, 0, 0];
    for (const { gesicht, gewicht, kopf } of strecken) {
      const innen = anteil(gesicht, fenster);
      if (innen < GANZ) {
        gut -= ZERSCHNITTEN * gewicht * Math.min(innen, 1 - innen);
        continue;
      }
      gut += gewicht * (1 + HAAR * anteil(kopf, fenster));
      mitte += (gewicht * (gesicht[0] + gesicht[1])) / 2;
      ganze += gewicht;
    }
    if (ganze === 0) return gut / summe - SCHOEN;
    const soll = beginn + sichtbar * (quer ? 0.5 : AUGENHOEHE);
    return gut / summe - (SCHOEN * Math.abs(mitte / ganze - soll)) / sichtbar;
  }

  let [bester, ort] = [Number.NEGATIVE_INFINITY, 0];
  for (let stufe = 0; stufe <= STUFEN; stufe++) {
    const jetzt = wert((stufe / STUFEN) * (1 - sichtbar));
    if (jetzt > bester) [bester, ort] = [jetzt, stufe / STUFEN];
  }
  return ort;
}

/**
 * Whether one of these heads is missing or cut in a tile that is filled with the picture. `naeher` is how
 * far the tile moves into it.
 */
export function jemandFehlt(
  koepfe: readonly Kopf[],
  bild: number,
  kachel: number,
  naeher = 1,
): boolean {
  const sichtbar = sichtbarerTeil(bild, kachel);
  const beginn = ausschnitt(koepfe, bild, kachel) * (1 - sichtbar);
  const fehlt = (von: number, bis: number, anfang = 0, laenge = 1) => {
    const rand = (laenge - laenge / naeher) / 2;
    const innen = Math.min(bis, anfang + laenge - rand) - Math.max(von, anfang + rand);
    return innen < GANZ * (Math.min(1, bis) - Math.max(0, von));
  };
  return koepfe.some(([links, oben, rechts, unten]) =>
    bild > kachel
      ? fehlt(links, rechts, beginn, sichtbar) || fehlt(oben, unten)
      : fehlt(oben, unten, beginn, sichtbar) || fehlt(links, rechts),
  );
}

/**
 * Whether such a tile would cut somebody off, or the names on a sheet. Where the box sees no head there may
 * still be one.
 */
export function schneidetAb({ blatt, koepfe }: Bildinhalt, bild: number, kachel: number): boolean {
  const sichtbar = sichtbarerTeil(bild, kachel);
  if (sichtbar > FAST_GANZ) return false;
  return blatt || sichtbar < HALB || koepfe.length === 0 || jemandFehlt(koepfe, bild, kachel);
}
