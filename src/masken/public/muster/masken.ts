/** Every costume on sample heads, or on the people of a photo that is chosen here. */
import { bau, element } from '../../../seite/bau.ts';
import { bildLaden } from '../../../seite/bild.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import type { Gesicht } from '../../gemeinsam/gesicht.ts';
import { handAus } from '../../gemeinsam/haende.ts';
import { kostuemFuer, type Maskenwahl } from '../../gemeinsam/wahl.ts';
import { gesichtMalen, haendeMalen } from '../../seite/malen.ts';
import { gesichtDes, type Kopf, kopfMalen } from '../../seite/muster/kopf.ts';
import { handteil, kostuem, rasterteil } from '../../seite/raster.ts';
import { masken } from '../masken/masken.ts';

const BREITE = 620;
const HOEHE = 400;

/**
 * The order counts: aufLeute hands each head's position to kostuemFuer, so moving an entry can
 * change who wears what on a group's sheet. Eye distances fall from 72 to 20, which shows each
 * piece at four sizes, and also tilted and turned.
 */
const KOEPFE: readonly Kopf[] = [
  { mitte: { x: 150, y: 215 }, augenabstand: 72, haut: '#f0c9a8', haar: '#d8a860' },
  {
    mitte: { x: 350, y: 235 },
    augenabstand: 56,
    neigung: -17,
    nicken: 0.92,
    mund: 'offen',
    haut: '#8a5a3c',
    haar: '#1d1513',
  },
  {
    mitte: { x: 495, y: 250 },
    augenabstand: 40,
    neigung: 9,
    drehung: 0.72,
    haut: '#5d3a28',
    haar: '#2a1c1a',
  },
  { mitte: { x: 583, y: 262 }, augenabstand: 20, haut: '#d9a47c', haar: '#7a4a2c' },
];

/**
 * Paints the backdrop, the heads and then whatever `malen` adds, in that order, because each layer
 * covers the one before. It draws once and doesn't wait, so callers load the images they need
 * first.
 */
function bogen(name: string, malen: (stift: CanvasRenderingContext2D, leute: Gesicht[]) => void) {
  const [flaeche, stift] = leinwand(BREITE, HOEHE);
  const grund = stift.createLinearGradient(0, 0, BREITE, 0);
  grund.addColorStop(0, '#e9e4dc');
  grund.addColorStop(0.5, '#a79f98');
  grund.addColorStop(1, '#2c2830');
  stift.fillStyle = grund;
  stift.fillRect(0, 0, BREITE, HOEHE);
  for (const kopf of KOEPFE) kopfMalen(stift, kopf);
  stift.imageSmoothingQuality = 'medium';
  malen(stift, KOEPFE.map(gesichtDes));
  element('bogen').append(bau('figure', {}, flaeche, bau('figcaption', {}, name)));
}

const aufLeute =
  (wahl: Maskenwahl) =>
  (stift: CanvasRenderingContext2D, leute: Gesicht[]): void => {
    // A face for which no costume is found gets an empty list of pieces and stays as it is.
    for (const [i, gesicht] of leute.entries()) {
      gesichtMalen(stift, gesicht, kostuem(kostuemFuer(wahl, i) ?? '')?.teile ?? []);
    }
  };

/** Three hands: fingers up, leaning, sideways. */
const HAENDE = [0, 30, 90].map((grad, i) => {
  const w = (grad * Math.PI) / 180;
  // Each hand stands 180 further right and is 6 shorter than the one before: the second starts at
  // x = 310 with length 44.
  const [x, y, l] = [130 + i * 180, 300, 50 - i * 6];
  // An angle of 0 points up, since y grows downwards on a canvas. At 30 degrees and length 44 the
  // tip lies 22 to the right and about 38 above the start.
  const [dx, dy] = [Math.sin(w) * l, -Math.cos(w) * l];
  return handAus([x, y, x + dx, y + dy, x + dx, y + dy, x + dx, y + dy], 0)!;
});

/**
 * The keys are the values that `zeigen` may have in the page's address.
 */
const ABTEILUNGEN: Record<string, () => Promise<void>> = {
  async teile() {
    for (const id of Object.keys(window.VL_MASKEN_GRAFIK!.TEILE)) {
      // Without a raster piece for this id there is nothing to await, and the sheet is drawn at
      // once.
      await rasterteil(id)?.geladen;
      bogen(id, (stift, leute) => {
        for (const gesicht of leute) gesichtMalen(stift, gesicht, [id]);
      });
    }
  },
  async kostueme() {
    await masken.vorladen(Object.keys(masken.KOSTUEME));
    for (const id of Object.keys(masken.KOSTUEME)) {
      bogen(masken.kostuemName(id), aufLeute({ kostuem: id }));
    }
  },
  async gruppen() {
    await masken.vorladen(Object.keys(masken.KOSTUEME));
    for (const [id, { name }] of Object.entries(masken.GRUPPEN)) {
      bogen(name, aufLeute(masken.gruppenWahl(id)!));
    }
  },
  async haende() {
    for (const id of Object.keys(masken.HAND)) {
      await rasterteil(handteil(id))?.geladen;
      // The first costume that holds this piece lends its id to every sample face.
      const traeger = Object.keys(masken.KOSTUEME).find((k) => masken.KOSTUEME[k]?.hand === id);
      bogen(id, (stift, leute) => {
        const gesichter = leute.map((gesicht) => ({ gesicht, kostuemId: traeger }));
        haendeMalen(stift, HAENDE, gesichter);
      });
    }
  },
};

const abteilung = new URLSearchParams(location.search).get('zeigen') ?? 'teile';

/** Everything on the people of one photo. */
async function aufFoto(adresse: string): Promise<void> {
  // Sheets of the samples or of an earlier photo go before the new ones come.
  element('bogen').replaceChildren();
  const bild = await bildLaden(adresse);
  await masken.laden();
  // Only `gruppen` shows groups on a photo; any other section shows the single costumes, `teile`
  // and `haende` included.
  const wahlen: [string, Maskenwahl][] =
    abteilung === 'gruppen'
      ? Object.entries(masken.GRUPPEN).map(([id, { name }]) => [name, masken.gruppenWahl(id)!])
      : Object.entries(masken.KOSTUEME).map(([kostuem, { name }]) => [name, { kostuem }]);
  await masken.vorladen(Object.keys(masken.KOSTUEME));
  for (const [name, wahl] of wahlen) {
    // The height follows the photo's proportions: 1240 by 800 becomes 620 by 400.
    const [flaeche, stift] = leinwand(BREITE, Math.round((BREITE * bild.height) / bild.width));
    stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
    masken.aufBild(flaeche, stift, wahl);
    element('bogen').append(bau('figure', {}, flaeche, bau('figcaption', {}, name)));
  }
}

element<HTMLInputElement>('foto').addEventListener('change', ({ currentTarget }) => {
  const [datei] = (currentTarget as HTMLInputElement).files ?? [];
  if (datei) aufFoto(URL.createObjectURL(datei));
});
await ABTEILUNGEN[abteilung]?.();
// Set only once the section's sheets are all drawn; if one of them fails, the await above throws
// and the mark stays away.
document.body.dataset.fertig = '';
