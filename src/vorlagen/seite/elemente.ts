import { PRINT_FONTS, type SchriftFunktion, schriftFunktion } from '../gemeinsam/schriften.ts';
import type {
  FormElement,
  FreiesElement,
  GastElement,
  TextElement,
  Vorlage,
} from '../gemeinsam/vorlage.ts';

/** A loaded picture: an image, a canvas or a bitmap. */
export type Bildquelle = Exclude<CanvasImageSource, SVGImageElement | VideoFrame>;

type Stift = CanvasRenderingContext2D;
type Farben = Partial<Pick<Vorlage, 'fg' | 'accent'>>;

/** Turns the context about a point; without an angle it stays untouched, to the pixel. */
export function gedreht(ctx: Stift, grad: number | undefined, mx: number, my: number): void {
  if (!grad) return;
  ctx.translate(mx, my);
  ctx.rotate((grad * Math.PI) / 180);
  ctx.translate(-mx, -my);
}

/** The words in as few lines as the width allows. An "&" belongs to the name that follows. */
function umbrochen(text: string, breite: number, breit: (zeile: string) => number): string[] {
  const zeilen: string[] = [];
  for (const wort of text.match(/(?:\S*(?:&|\bund)\s+)*\S+/g) ?? []) {
    const laenger = `${zeilen.at(-1)} ${wort}`;
    if (zeilen.length && breit(laenger) <= breite) zeilen.splice(-1, 1, laenger);
    else zeilen.push(wort);
  }
  return zeilen;
}

/**
 * Writes a text at an anchor, at most `breite` wide. A longer one gets smaller letters and as many
 * lines as `hoehe` has room for: squeezed letters look like a mistake.
 */
export function schreiben(
  ctx: Stift,
  text: string,
  [x, y, breite, hoehe]: readonly [x: number, y: number, breite: number, hoehe: number],
  schrift: SchriftFunktion,
  size: number,
  fett?: boolean,
): void {
  ctx.font = schrift(size, fett);
  const breit = (zeile: string) => ctx.measureText(zeile).width;
  let [zeilen, klein] = [[text], size];
  const passt = () =>
    zeilen.every((zeile) => breit(zeile) * klein <= breite * size) &&
    (zeilen.length === 1 || zeilen.length * 1.1 * klein <= hoehe);
  while (klein > 4 && !passt()) {
    klein = Math.floor(klein * 0.97);
    zeilen = umbrochen(text, (breite * size) / klein, breit);
  }
  if (zeilen.length > 1) {
    // Lines of about the same length look better than full ones and a short rest.
    const gleichmaessig = [0.6, 0.7, 0.8, 0.9]
      .map((anteil) => umbrochen(text, (anteil * breite * size) / klein, breit))
      .find((enger) => enger.length === zeilen.length);
    zeilen = gleichmaessig ?? zeilen;
  }
  ctx.font = schrift(klein, fett);
  zeilen.forEach((zeile, i) => {
    ctx.fillText(zeile, x, y + (i - (zeilen.length - 1) / 2) * 1.1 * klein, breite);
  });
}

interface Pixelkasten {
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * Draws one free element on a sheet of W × H print pixels. `inhalt` gives the text of a text
 * element or of the guest's answer, and the picture of a signature. Shadows don't follow the
 * context's own scale, so a drawing at another scale says it in `massstab`.
 */
export function zeichneExtra(
  ctx: Stift,
  element: FreiesElement,
  W: number,
  H: number,
  vorlage: Farben,
  inhalt: (element: TextElement | GastElement) => string | Bildquelle | null | undefined,
  massstab = 1,
): void {
  const kasten = {
    x: element.x * W,
    y: element.y * H,
    w: element.w * W,
    h: element.h * H,
  };
  ctx.save();
  try {
    gedreht(ctx, element.r, kasten.x + kasten.w / 2, kasten.y + kasten.h / 2);
    if (element.art === 'form') {
      if (element.schatten) {
        ctx.shadowColor = 'rgba(0,0,0,0.32)';
        ctx.shadowBlur = Math.max(6, 0.012 * Math.min(W, H)) * massstab;
        ctx.shadowOffsetY = Math.max(3, 0.005 * Math.min(W, H)) * massstab;
      }
      form(ctx, element, kasten, vorlage);
    } else if (element.art === 'gast' && element.was === 'unterschrift') {
      const bild = inhalt(element);
      if (bild && typeof bild !== 'string') eingepasst(ctx, bild, kasten);
    } else if (element.art === 'text' || element.art === 'gast') {
      const text = inhalt(element);
      if (typeof text === 'string' && text) textfeld(ctx, element, text, kasten, vorlage);
    }
  } finally {
    ctx.restore();
  }
}

function form(ctx: Stift, element: FormElement, { x, y, w, h }: Pixelkasten, { fg }: Farben): void {
  const { figur, fill, stroke, strichB = 4, radius = 0 } = element;
  ctx.beginPath();
  if (figur === 'linie') {
    // The box is taller than the line, so that a finger can take hold of it.
    const dicke = Math.max(1, strichB || 4);
    ctx.rect(x, y + h / 2 - dicke / 2, w, dicke);
    ctx.fillStyle = stroke || fill || fg || '#12100d';
    ctx.fill();
    return;
  }
  if (figur === 'ellipse') {
    ctx.ellipse(x + w / 2, y + h / 2, Math.max(1, w / 2), Math.max(1, h / 2), 0, 0, 2 * Math.PI);
  } else if (radius > 0) ctx.roundRect(x, y, w, h, Math.min(radius, Math.min(w, h) / 2));
  else ctx.rect(x, y, w, h);
  if (fill) {
    ctx.fillStyle = fill;
    ctx.fill();
  }
  ctx.shadowColor = 'transparent';
  if (stroke && strichB > 0) {
    ctx.strokeStyle = stroke;
    ctx.lineWidth = strichB;
    ctx.stroke();
  }
}

/** Width and height of a picture in its own pixels. */
export const bildMasse = (bild: Bildquelle): { b: number; h: number } =>
  'naturalWidth' in bild
    ? { b: bild.naturalWidth, h: bild.naturalHeight }
    : 'videoWidth' in bild
      ? { b: bild.videoWidth, h: bild.videoHeight }
      : { b: bild.width, h: bild.height };

/** Draws a picture as large as a box allows, in its middle. */
export function eingepasst(ctx: Stift, bild: Bildquelle, { x, y, w, h }: Pixelkasten): void {
  const masse = bildMasse(bild);
  if (!masse.b) return;
  const faktor = Math.min(w / masse.b, h / masse.h);
  const [b, hoch] = [masse.b * faktor, masse.h * faktor];
  ctx.drawImage(bild, x + (w - b) / 2, y + (h - hoch) / 2, b, hoch);
}

const ANKER = { left: 0, center: 0.5, right: 1 };

function textfeld(
  ctx: Stift,
  element: TextElement | GastElement,
  text: string,
  { x, y, w, h }: Pixelkasten,
  { fg, accent }: Farben,
): void {
  const gast = element.art === 'gast';
  const fett = !gast && element.bold;
  const schrift = schriftFunktion(element.font) ?? PRINT_FONTS.sans;
  const seite = (!gast && element.align) || 'center';
  ctx.fillStyle = element.color || (gast && accent) || fg || '#12100d';
  ctx.textBaseline = 'middle';
  ctx.textAlign = seite;
  const anker = [x + w * ANKER[seite], y + h / 2, Math.max(10, w), h] as const;
  schreiben(ctx, text, anker, schrift, element.size ?? 30, fett);
}
