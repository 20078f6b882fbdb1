import { klemmen } from '../../../gemeinsam/pruefen.ts';
import {
  EBENE,
  type Ebene,
  ebenenVon,
  type Kasten,
  type Layout,
  type Vorlage,
} from '../../gemeinsam/vorlage.ts';
import { allItems, editor } from './stand.ts';

// The elements of a sheet, treated alike: what they are called, where they lie, on which layer.

const FIGUREN = { rechteck: '▭ Rechteck', ellipse: '⬭ Ellipse', linie: '─ Linie' };
const ZEILENNAMEN = { title: 'Titel', line1: 'Zeile 1', line2: 'Zeile 2' };

export function teilname(ebene: Ebene): string {
  switch (ebene.art) {
    case 'zelle':
      return `Foto-Zelle ${ebene.i + 1}`;
    case 'text':
      return ZEILENNAMEN[ebene.zeile];
    case 'bild':
      return `Bild ${ebene.i + 1}`;
    case 'qr':
      return 'QR-Code';
    case 'frei': {
      const { element } = ebene;
      if (element.art === 'form') return FIGUREN[element.figur] ?? '▭ Form';
      if (element.art === 'text')
        return element.inhalt ? `„${element.inhalt.slice(0, 16)}"` : 'Text';
      return element.was === 'unterschrift' ? 'Unterschrift' : 'Antwort des Gastes';
    }
  }
}

export type Masse = Pick<Kasten, 'x' | 'y' | 'w' | 'h'>;

/** Where an element lies, as fractions of the sheet; a text line is the point in its middle. */
export function massVon({ art, element }: Ebene): Masse {
  const { x, y } = element;
  if (art === 'text') return { x, y, w: 0, h: 0 };
  if (art === 'qr') return { x, y, w: element.s, h: (element.s * editor.W) / editor.H };
  return { x, y, w: element.w, h: element.h };
}

/** The smallest width and height of an element that a finger can hold and the box keeps. */
const MINDESTENS = {
  zelle: [0.06, 0.05],
  bild: [0.02, 0.02],
  frei: [0.02, 0.008],
  qr: [0.05, 0],
} as const;
const QR_HOECHSTENS = 0.6;

/** Places an element, and keeps it on the sheet. */
export function setzen(ebene: Ebene, neu: Partial<Masse>): void {
  const { art, element } = ebene;
  if (art !== 'text') {
    const [breit, hoch] = MINDESTENS[art];
    if (art === 'qr') element.s = klemmen(neu.w ?? element.s, breit, QR_HOECHSTENS);
    else {
      if (neu.w !== undefined) element.w = klemmen(neu.w, breit, 1);
      if (neu.h !== undefined) element.h = klemmen(neu.h, hoch, 1);
    }
  }
  const { w, h } = massVon(ebene);
  element.x = klemmen(neu.x ?? element.x, 0, Math.max(0, 1 - w));
  element.y = klemmen(neu.y ?? element.y, 0, Math.max(0, 1 - h));
}

/** Pulls the lower right corner of an element that was `alt` before by a part of the sheet. */
export function ziehen(ebene: Ebene, alt: Masse, dx: number, dy: number): void {
  const [breit, hoch] = [1 - alt.x, 1 - alt.y];
  let [w, h] = [alt.w + dx, alt.h + dy];
  if (ebene.art === 'bild') h = (alt.h * Math.max(0.02, w)) / alt.w;
  if (ebene.art === 'qr') w = Math.min(w, (hoch * editor.H) / editor.W);
  setzen(ebene, { w: Math.min(w, breit), h: Math.min(h, hoch) });
}

export const drehungVon = ({ art, element }: Ebene): number =>
  art === 'qr' ? 0 : (element.r ?? 0);

export function drehen({ art, element }: Ebene, grad: number): void {
  if (art !== 'qr') element.r = grad;
}

// Layers

/** The box keeps layers from 0 to 99. */
const OBERSTE = 99;

/** Numbers the layers of what is seen anew, in the order in which it lies. */
function normalizeZ(): void {
  const alle = allItems();
  const schritt = Math.min(10, Math.floor(OBERSTE / alle.length));
  alle.forEach(({ element }, i) => {
    element.z = (i + 1) * schritt;
  });
}

/** Gives every element a layer of its own. */
export function ebenenNummerieren(): void {
  for (const { element, z } of ebenenVon(editor.layout)) element.z = z;
  normalizeZ();
}

/** Puts an element above all others and selects it. */
export function obenauf(element: Ebene['element']): void {
  element.z =
    Math.max(
      0,
      ...allItems()
        .filter((e) => e.element !== element)
        .map((e) => e.z),
    ) + 10;
  if (element.z > OBERSTE) normalizeZ();
  editor.selected = element;
}

/** Swaps an element with the next one in front of it (1) or behind it (-1). */
export function ebeneTauschen(element: Ebene['element'], richtung: 1 | -1): void {
  normalizeZ();
  const alle = allItems();
  const i = alle.findIndex((e) => e.element === element);
  const nachbar = alle[i + richtung]?.element;
  if (nachbar) [element.z, nachbar.z] = [nachbar.z, element.z];
}

// The arrangement of a sheet that has none

const STREIFEN = { rand: 28 / 600, fuss: 200 / 1800, abstand: 28 / 1800 };

export function defaultLayout({ kind, shots = 3 }: Pick<Vorlage, 'kind' | 'shots'>): Layout {
  const rest = { images: [], qr: null, extras: [] };
  // The brand's logo stands between or below the words.
  if (kind !== 'strip') {
    return {
      cells: [{ x: 0, y: 0, w: 1, h: 1090 / 1200 }],
      texts: {
        title: { x: 0.16, y: 0.955, size: 52 },
        line1: { x: 0.68, y: 0.958, size: 32 },
        line2: { x: 0.92, y: 0.958, size: 24 },
      },
      logo: { x: 0.32, y: 0.92, w: 0.19, h: 0.07 },
      ...rest,
    };
  }
  const { rand, fuss, abstand } = STREIFEN;
  const h = (1 - fuss - abstand * (shots + 1)) / shots;
  return {
    cells: Array.from({ length: shots }, (_, i) => ({
      x: rand,
      y: abstand + i * (h + abstand),
      w: 1 - 2 * rand,
      h,
      z: EBENE.zelle(i),
    })),
    texts: {
      title: { x: 0.5, y: 0.898, size: 64 },
      line1: { x: 0.5, y: 0.928, size: 28 },
      line2: { x: 0.5, y: 0.948, size: 28 },
    },
    logo: { x: 0.2, y: 0.96, w: 0.6, h: 0.032 },
    ...rest,
  };
}
