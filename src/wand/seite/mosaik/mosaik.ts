/**
 * The photomosaic: the motif cut into fields, each of which holds a photo of the evening. From afar
 * the motif is seen, from near the photos.
 */
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import { element } from '../../../seite/bau.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { bewegungRuht, bildlauf, dichte } from '../../../seite/leinwand.ts';
import { variable } from '../../../seite/palette.ts';
import { fuellerWaehlen } from '../../gemeinsam/luecken.ts';
import { Belegung, feldName, prognose, type Raster } from '../../gemeinsam/raster.ts';
import { bildHolen } from '../bild.ts';
import { dasselbe, type Foto } from '../fotos.ts';
import { aufDerWand, bestand, istAbzug, laufbandText, wand, zeigt } from '../fotowand/stand.ts';
import { aus } from '../raster.ts';
import { vollGegen } from '../uhrzeit.ts';
import { glueckFeiern } from './glueck.ts';
import { type Kleinbild, kleinbilder, mittelVon } from './kleinbilder.ts';
import { type Feldbild, feldMalen, innenseite, type Stilwerte } from './malen.ts';

/**
 * State of one field, at the same index as its cell in `raster.cells`. `foto` is the photo that
 * owns the field, `bild` the picture drawn on it. The two can differ for a while: a photo may
 * still be loading, or a `fueller` may lend its picture to a field that has no photo.
 */
interface Stelle {
  foto?: Foto;
  bild?: Kleinbild;
  /**
   * The picture shown before `bild`, kept for the change from one to the other and dropped by
   * `schritt` once that is over.
   */
  vorher?: Kleinbild;
  /** The photo of another field that it shows until one of its own comes. */
  fueller?: Foto | undefined;
  /** When its picture began to pop in, and whether it develops like a print. */
  seit: number;
  entwickelt: boolean;
  leuchtetBis: number;
}

/**
 * In CSS pixels; `messen` multiplies by the pixel density. `laufband` is added to the bottom only
 * while there is ticker text.
 */
const RAND = { oben: 84, seite: 26, unten: 72, laufband: 36 };
const LEUCHTEN_MS = 9000;
const ENTWICKELN_MS = 2800;
const AUF_MS = 480;
const FUNKELN_MS = 1400;
const PROGNOSE_MS = 60_000;
const WELLE_MS = 6000;
const SPENDER_HOECHSTENS = 400;
const [BILDER_HOECHSTENS_MS, NACHSEHEN_MS] = [5000, 300];
/**
 * Smallest inner side, in CSS pixels, at which a field still carries its name.
 */
const NAME_AB = 16;
const OHNE_MOTIV = 'Kein Motiv gesetzt – im Einstellungen-Menü ein Zielbild hochladen.';

const leinwand = element<HTMLCanvasElement>('motiv');
const stift = leinwand.getContext('2d')!;
const bilder = kleinbilder();

let raster: Raster | undefined;
/** What the grid was made of. */
let quelle = '';
/**
 * Which photo belongs on which field. Each `build` with a motif makes it anew, while `stellen`
 * lives on, so pictures already shown need not be fetched again.
 */
let belegung: Belegung<Foto> | undefined;
let stellen: Stelle[] = [];
/**
 * Top left corner of the grid and side of one field, in device pixels of the canvas.
 */
let mass = { x: 0, y: 0, seite: 0 };
/**
 * True from a `build` that found a grid until one that finds none. Code outside `build` checks it
 * before it touches fields.
 */
let bereit = false;
let gefuellt = false;
let funkeln = 0;
/**
 * Unset until the first `build` has called `stilLesen`, so no field may be drawn before that.
 */
let stilwerte: Stilwerte;

const werkstatt = () => wand.s.mosaik;
/**
 * Filling must be asked for now and not be switched off; a missing `lueckenFuellen` counts as on.
 */
const fuelltLuecken = () =>
  Boolean(werkstatt()?.lueckenJetzt) && werkstatt()?.lueckenFuellen !== false;
const istGlueck = (i: number) => werkstatt()?.gluecksfelder?.includes(i) === true;

// Drawing

function messen() {
  const d = dichte();
  const [b, h] = [window.innerWidth, window.innerHeight];
  const { cols, rows } = raster ?? { cols: 1, rows: 1 };
  const unten = RAND.unten + (laufbandText() ? RAND.laufband : 0);
  const [breite, hoehe] = [b - 2 * RAND.seite, h - RAND.oben - unten];
  const seite = Math.max(1, Math.floor(d * Math.min(breite / cols, hoehe / rows)));
  mass = {
    seite,
    x: Math.round((b * d - seite * cols) / 2),
    y: Math.round(d * (RAND.oben + hoehe / 2) - (seite * rows) / 2),
  };
  const [breit, hoch] = [Math.round(b * d), Math.round(h * d)];
  // A new size clears the canvas, so it only gets one when it must.
  if (leinwand.width !== breit) leinwand.width = breit;
  if (leinwand.height !== hoch) leinwand.height = hoch;
  // Only when `bilder.messen` answers true are the pictures fetched again for the new inner side.
  // Fillers keep the picture they have, since their fields have no `foto`.
  if (!bilder.messen(innenseite(seite))) return;
  stellen.forEach(({ foto }, i) => {
    if (foto) besetzen(i, foto);
  });
}

/**
 * Reads the styles once for all fields, so it has to run before drawing whenever the look or the
 * strength has changed. A strength of 0 is valid; only a value that is no number becomes 0.55.
 */
function stilLesen() {
  const { mosaicStrength } = wand.s;
  stilwerte = {
    papier: istAbzug() ? variable(document.body, ['--papier'], '#FFFBF2') : null,
    filter: istAbzug() ? variable(document.body, ['--bildfilter'], 'none') : 'none',
    staerke: typeof mosaicStrength === 'number' ? mosaicStrength : 0.55,
    sonne: variable(document.body, ['--k-sonne'], '#FFC83D'),
  };
}

/**
 * Fields are numbered row by row. With 32 columns, field 70 is in column 6 of row 2, both counted
 * from 0. Needs a `raster`.
 */
const ort = (i: number) => ({
  x: mass.x + (i % raster!.cols) * mass.seite,
  y: mass.y + Math.floor(i / raster!.cols) * mass.seite,
  seite: mass.seite,
});

function feldbild(i: number, jetzt: number): Feldbild {
  const { bild, entwickelt, leuchtetBis, seit, vorher } = stellen[i]!;
  // Stays at 0 while `seit` still lies ahead, as it does for a filler waiting for its turn.
  const anteil = (dauer: number) => klemmen((jetzt - seit) / dauer, 0, 1);
  const rest = leuchtetBis - jetzt;
  // `auf` starts fast and ends gently: at half the time it is already 0.875. `leuchten` swings
  // between 0.1 and 1 and fades out over its last 800 ms, so with 400 ms left it is halved.
  return {
    feld: raster!.cells[i]!,
    ...ort(i),
    ...(bild && { bild }),
    ...(vorher && { vorher }),
    auf: 1 - (1 - anteil(AUF_MS)) ** 3,
    entwickelt: entwickelt ? anteil(ENTWICKELN_MS) : 1,
    glueck: istGlueck(i),
    funkeln: funkeln % 2 ? 0.95 : 0.55,
    name:
      werkstatt()?.nummernZeigen && innenseite(mass.seite) >= NAME_AB * dichte()
        ? feldName(i, raster!.cols)
        : '',
    leuchten: rest > 0 ? Math.min(1, rest / 800) * (0.55 + 0.45 * Math.sin(jetzt / 180)) : 0,
  };
}

/**
 * Draws one field in place. Fields outside the motif are passed over, which lets `schritt` hand in
 * neighbours without checking them.
 */
function malen(i: number, jetzt = performance.now()) {
  if (!raster?.cells[i]?.active) return;
  const { seite, x, y } = ort(i);
  stift.clearRect(x, y, seite, seite);
  feldMalen(stift, feldbild(i, jetzt), stilwerte);
}

function allesMalen() {
  stift.clearRect(0, 0, leinwand.width, leinwand.height);
  // One time for all fields, so that everything in this picture is in step.
  const jetzt = performance.now();
  for (const i of raster?.order ?? []) feldMalen(stift, feldbild(i, jetzt), stilwerte);
}

function ohneMotivMalen() {
  const d = dichte();
  stift.clearRect(0, 0, leinwand.width, leinwand.height);
  stift.globalAlpha = 0.5;
  stift.fillStyle = variable(document.body, ['--vl-on-dark'], '#F6F1E7');
  stift.font = `600 ${20 * d}px Archivo, sans-serif`;
  stift.textAlign = 'center';
  stift.textBaseline = 'middle';
  stift.fillText(OHNE_MOTIV, leinwand.width / 2, leinwand.height / 2);
  // The canvas keeps its alpha between drawings; left at 0.5 it would carry over to what is drawn
  // next.
  stift.globalAlpha = 1;
}

// What moves: only its own fields are drawn anew, and only as long as it does

const bewegt = new Set<number>();

/**
 * The up to eight fields around one. Column and row are checked apart, or the right edge would run
 * on into the next row: with 32 columns, field 31 has only 30, 62 and 63.
 */
function nachbarn(i: number): number[] {
  const { cols, rows } = raster!;
  const [x, y] = [i % cols, Math.floor(i / cols)];
  return [-1, 0, 1].flatMap((dy) =>
    [-1, 0, 1].flatMap((dx) => {
      const drin = x + dx >= 0 && x + dx < cols && y + dy >= 0 && y + dy < rows;
      return drin && (dx || dy) ? [i + dy * cols + dx] : [];
    }),
  );
}

/**
 * Draws one frame of all that moves and answers whether something still does. Fields leave
 * `bewegt` during the loop, which a Set allows.
 */
function schritt(): boolean {
  const jetzt = performance.now();
  const leuchtende: number[] = [];
  for (const i of bewegt) {
    const stelle = stellen[i]!;
    // A glow that ends in this very frame is still noted, so that its light around the field is
    // wiped away one last time.
    if (stelle.leuchtetBis) {
      leuchtende.push(i);
      if (jetzt >= stelle.leuchtetBis) stelle.leuchtetBis = 0;
    }
    const dauer = stelle.entwickelt ? ENTWICKELN_MS : AUF_MS;
    // The picture is finished, but a field that glows stays in the set until its light is out.
    if (jetzt >= stelle.seit + dauer) {
      stelle.entwickelt = false;
      delete stelle.vorher;
      if (!stelle.leuchtetBis) bewegt.delete(i);
    }
    // Glowing fields are drawn further down. A field whose waiting time is not over is left alone
    // and keeps what the canvas shows.
    if (!stelle.leuchtetBis && jetzt >= stelle.seit) malen(i, jetzt);
  }
  // The light of a field falls on those around it.
  for (const i of leuchtende) {
    const { seite, x, y } = ort(i);
    // The wiped border is 0.3 of a side, 16 pixels for a side of 51. It cuts into the neighbours,
    // so they are drawn again.
    const um = Math.ceil(0.3 * seite);
    stift.clearRect(x - um, y - um, seite + 2 * um, seite + 2 * um);
    for (const n of nachbarn(i)) malen(n, jetzt);
  }
  // A loop of its own, after all neighbours: otherwise the neighbour of one glowing field could be
  // painted over the light of another.
  for (const i of leuchtende) malen(i, jetzt);
  return bewegt.size > 0;
}

/**
 * A loop is started only when nothing moves yet; one that runs picks up the new field by itself.
 * The check must therefore come before `add`.
 */
function bewegen(i: number) {
  if (bewegt.size === 0) bildlauf('Mosaik', schritt);
  bewegt.add(i);
}

// Photos on their fields

function zeigen(i: number, bild: Kleinbild, entwickelt = false, wartezeit = 0) {
  const stelle = stellen[i]!;
  const ruht = bewegungRuht();
  const vorher = stelle.bild;
  Object.assign(stelle, {
    bild,
    vorher,
    entwickelt: entwickelt && istAbzug() && !ruht,
    seit: ruht ? 0 : performance.now() + wartezeit,
  });
  bewegen(i);
}

/** Gives a field its photo; until its picture is there, the field shows what it showed before. */
async function besetzen(i: number, foto: Foto, istNeu = false) {
  const stelle = stellen[i]!;
  // Set before the waiting begins, so `build` and `placePhoto` see at once whose field it is.
  stelle.foto = foto;
  try {
    const bild = await bilder.holen(foto);
    // Meanwhile the field may have been cleared, which puts a new object in its place, or given to
    // another photo. A late picture must then not be shown.
    if (stellen[i] !== stelle || stelle.foto !== foto) return;
    stelle.fueller = undefined;
    zeigen(i, bild, istNeu);
  } catch {
    if (stellen[i] === stelle && stelle.foto === foto) raeumen(i);
  }
}

function raeumen(i: number) {
  const { leuchtetBis } = stellen[i]!;
  // A new object instead of an emptied one: that is how a `besetzen` still waiting notices that
  // its field is gone. A running glow is carried over.
  stellen[i] = { ...leereStelle(), leuchtetBis };
  malen(i);
}

const leereStelle = (): Stelle => ({ seit: 0, entwickelt: false, leuchtetBis: 0 });

/**
 * Number of the newest `build`. Work that had to wait compares its own number with it and gives up
 * when a newer one has begun.
 */
let bau = 0;

/** The grid of the motif; the one there is as long as motif and columns are the same. */
async function rasterLesen(): Promise<Raster | undefined> {
  const { logo, mosaicCols, mosaicTarget } = wand.s;
  const motiv = mosaicTarget || logo;
  if (!motiv) return undefined;
  const neu = `${mosaicCols}|${motiv}`;
  // Handing back the same object tells `build` that the grid is unchanged. `raster` is checked
  // too, because `quelle` keeps its old value after a build without a grid.
  if (raster && neu === quelle) return raster;
  const gelesen = await bildHolen(motiv, []).then(
    (bild) => aus(bild, mosaicCols),
    () => undefined,
  );
  // Noted only on success, so a motif that failed to load is tried again by the next `build`.
  if (gelesen) quelle = neu;
  return gelesen;
}

/** Places all photos anew. Fields whose photo stays are not touched. */
async function build(): Promise<void> {
  const dieser = ++bau;
  const neues = await rasterLesen();
  if (dieser !== bau) return;
  stilLesen();
  if (!neues) {
    bereit = false;
    raster = belegung = undefined;
    stellen = [];
    // Goes together with emptying `stellen`: `schritt` looks up every moving index there and would
    // find nothing.
    bewegt.clear();
    messen();
    ohneMotivMalen();
    balkenZeigen();
    return;
  }
  if (neues !== raster) {
    // An index means the same place only while columns and rows are equal. Then the photos stay
    // and just the colours beneath them change; otherwise all fields start empty.
    const passt = raster?.cols === neues.cols && raster.rows === neues.rows;
    raster = neues;
    gefuellt = false;
    if (!passt) {
      stellen = neues.cells.map(leereStelle);
      bewegt.clear();
    }
    // Other colours want other photos in the gaps.
    for (const i of raster.order) if (stellen[i]!.fueller && !stellen[i]!.foto) raeumen(i);
  }
  messen();
  belegung = new Belegung<Foto>(raster, wand.tafelGilt ? bestand.fotos : undefined);
  // Set from the end of the list to its beginning. The copy is needed because `reverse` would turn
  // round the list itself.
  for (const foto of [...aufDerWand()].reverse()) belegung.setze(foto);
  const { belegt } = belegung;
  bilder.nurNoch([...belegt.values()]);
  // A deleted photo leaves the gaps, too.
  const leihbar = new Set(fuelltLuecken() ? [...belegt.values()].map(kleinesBild) : []);
  // With filling off `leihbar` is empty, so the loop below clears every filler on a field without
  // a photo.
  if (!fuelltLuecken()) gefuellt = false;
  bereit = true;

  // Three cases: another photo moves in, a field loses its photo or a filler that may no longer be
  // lent, or nothing happens and the picture stays.
  for (const i of raster.order) {
    const stelle = stellen[i]!;
    const foto = belegt.get(i);
    const geliehen = stelle.fueller && leihbar.has(kleinesBild(stelle.fueller));
    if (foto && !dasselbe(foto, stelle.foto)) besetzen(i, foto);
    else if (!foto && (stelle.foto || (stelle.fueller && !geliehen))) raeumen(i);
  }
  allesMalen();
  balkenZeigen();
  // Not awaited: `build` is done before the fillers come.
  if (fuelltLuecken()) lueckenFuellen(dieser);
}

/**
 * Adds one photo without a whole `build`. Nothing happens before there is a grid or when `setze`
 * finds no field.
 */
function placePhoto(foto: Foto): void {
  if (!bereit || !belegung) return;
  const i = belegung.setze(foto);
  if (i === null) return;
  const bisher = stellen[i]!.foto;
  if (bisher) bilder.vergessen(bisher);
  besetzen(i, foto, true);
  // Only a photo with a `platz` glows; others just appear.
  if (foto.platz !== undefined) {
    stellen[i]!.leuchtetBis = performance.now() + LEUCHTEN_MS;
    bewegen(i);
  }
  if (istGlueck(i)) glueckFeiern(feldName(i, raster!.cols), werkstatt()?.glueckText);
  standZeigen();
}

// Gaps: at the end of the evening the motif is complete

const bildFehlt = ({ bild, foto, fueller }: Stelle) => foto?.type === 'image' && (!bild || fueller);

async function lueckenFuellen(dieser: number) {
  const bis = performance.now() + BILDER_HOECHSTENS_MS;
  // Pictures still loading are waited for, since they may lend themselves too, but for five
  // seconds at most.
  while (stellen.some(bildFehlt) && performance.now() < bis) {
    await new Promise((weiter) => setTimeout(weiter, NACHSEHEN_MS));
  }
  if (dieser !== bau || !raster) return;
  const { cells, cols, order } = raster;
  // Lenders show their own photo, not a borrowed one, and are no films. With a filler on it,
  // `bild` would not belong to `foto`.
  const spender = stellen
    .flatMap(({ bild, foto, fueller }) =>
      bild && foto && !fueller && !bild.istFilm ? [{ bild, foto }] : [],
    )
    .slice(0, SPENDER_HOECHSTENS);
  if (spender.length === 0) return;
  // Column plus row is equal along a diagonal, so the fillers run across the wall from the top
  // left.
  const summe = (i: number) => (i % cols) + Math.floor(i / cols);
  const luecken = order
    .filter((i) => !stellen[i]!.foto && !stellen[i]!.fueller)
    .sort((a, b) => summe(a) - summe(b) || a - b);
  const farben = luecken.map((i) => {
    const { tb = 0, tg = 0, tr = 0 } = cells[i]!;
    return [tr, tg, tb] as const;
  });
  const mittel = spender.map(({ bild }) => mittelVon(bild));
  // Each gap gets the index of a lender. The start is spread over the wave: with 120 gaps, number
  // 30 begins after 1500 ms. Only `fueller` is set, never `foto`, so the field still counts as
  // free.
  fuellerWaehlen(farben, mittel).forEach((wer, n) => {
    const i = luecken[n]!;
    const { bild, foto } = spender[wer]!;
    stellen[i]!.fueller = foto;
    zeigen(i, bild, false, Math.round((n * WELLE_MS) / luecken.length));
  });
  gefuellt = true;
  standZeigen();
}

// Progress

function balkenZeigen() {
  element('fortschritt').hidden = leinwand.hidden || !bereit || !zeigt('fortschritt');
  standZeigen();
}

function standZeigen() {
  if (!bereit || !raster || !belegung) return;
  const aktiv = raster.aktivZahl;
  const f = Math.min(belegung.gefuellt(), aktiv);
  const komplett = fuelltLuecken() && gefuellt;
  // Guards against dividing by zero: without active fields the share is 0. 30 of 120 fields give
  // 0.25, shown as 25 %.
  const anteil = komplett ? 1 : aktiv && f / aktiv;
  const zeiten = bestand.fotos.map(({ time }) => time);
  const um =
    !komplett && werkstatt()?.prognose !== false && f < aktiv
      ? vollGegen(prognose(zeiten, aktiv - f, Date.now()).vollUm)
      : '';
  element('stand').textContent = komplett
    ? 'Motiv komplett'
    : `${f} / ${aktiv} Feldern${um && ` · voll gegen ${um}`}`;
  element('prozent').textContent = `${Math.round(anteil * 100)} %`;
  element('fortschritt').style.setProperty('--anteil', `${anteil * 100}%`);
}
// The forecast depends on the time of day, so it is renewed even when no photo comes.
setInterval(standZeigen, PROGNOSE_MS);

setInterval(() => {
  const felder = werkstatt()?.gluecksfelder ?? [];
  if (!bereit || leinwand.hidden || felder.length === 0 || bewegungRuht()) return;
  // Odd and even counts switch the two brightness levels in `feldbild`. Only lucky fields without
  // a picture are redrawn, and indexes outside the grid are skipped.
  funkeln++;
  for (const i of felder) if (stellen[i] && !stellen[i].bild) malen(i);
}, FUNKELN_MS);

function neuZeichnen(): void {
  if (!bereit) return;
  stilLesen();
  allesMalen();
}

window.addEventListener('resize', () => {
  if (leinwand.hidden) return;
  messen();
  if (bereit) allesMalen();
  else ohneMotivMalen();
});

export const PMosaic = {
  build,
  placePhoto,
  show(an: boolean): void {
    leinwand.hidden = !an;
    balkenZeigen();
  },
  /** Tints the pictures more or less, on this wall alone. */
  setStrengthLive(staerke: number): void {
    wand.s.mosaicStrength = staerke;
    neuZeichnen();
  },
  /** The field that a photo would get now. */
  vorab(foto: Pick<Foto, 'platz'>): number | null {
    if (!bereit || !belegung) return null;
    // `??` and not `||`, because 0 is a real field.
    return belegung.wunschfeld(foto) ?? belegung.naechstes();
  },
  /** The square of a field on the page. */
  feldRechteck(i: number): { x: number; y: number; s: number } | null {
    // Divides device pixels back into CSS pixels: at density 2, a side of 102 becomes 51.
    if (!raster) return null;
    const { seite, x, y } = ort(i);
    const d = dichte();
    return { x: x / d, y: y / d, s: seite / d };
  },
  neuZeichnen,
};

declare global {
  interface Window {
    PMosaic: typeof PMosaic;
  }
}
window.PMosaic = PMosaic;
