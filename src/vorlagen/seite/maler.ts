import { istHellerGrund } from '../../gemeinsam/farbe.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { formatVon } from '../gemeinsam/formate.ts';
import { zeilenbreite } from '../gemeinsam/plaetze.ts';
import { PRINT_FONTS, schriftFunktion } from '../gemeinsam/schriften.ts';
import {
  druckDatum,
  type Ebene,
  ebenenVon,
  type GastElement,
  gefuellt,
  type QrElement,
  type TextElement,
  type Textzeile,
  type Vorlage,
  type Zeile,
  type Zelle,
} from '../gemeinsam/vorlage.ts';
import {
  type Bildquelle,
  bildMasse,
  eingepasst,
  gedreht,
  schreiben,
  zeichneExtra,
} from './elemente.ts';
import { schriftenBereit } from './schriften.ts';

type Stift = CanvasRenderingContext2D;

/** Corner radius of photo cells in a template with rounded photos. */
export const RADIUS = 26;

export interface Zutaten {
  /** The picture of the i-th cell. */
  foto(i: number): Bildquelle | null | undefined;
  /** Fills the placeholders of a text. */
  text(text: string): string;
  /** The guest's answer or signature. */
  gast?(element: GastElement): string | Bildquelle | null | undefined;
  qr?(element: QrElement): void | Promise<void>;
  /** The operator's logo for light or dark paper, when it belongs on prints. */
  logo?(dunkel: boolean): Promise<Bildquelle | null>;
  /** Draws the template's background picture too. */
  hintergrund?: boolean;
  /** Loads a picture of the template; null when it doesn't load. */
  laden?(adresse: string): Promise<Bildquelle | null>;
  /** Pixels of the canvas for one print pixel; the context is already scaled by it. */
  massstab?: number;
}

type Blatt = Pick<Vorlage, 'bg' | 'fg' | 'accent' | Zeile | 'bgImage' | 'rounded' | 'layout'>;

/**
 * Draws a free layout on a sheet of W × H print pixels. Prints, previews and editors all draw with
 * this one routine, so what is shown is what is printed. Wait for the template's fonts first.
 */
export async function layoutMalen(
  ctx: Stift,
  vorlage: Blatt,
  W: number,
  H: number,
  zutaten: Zutaten,
): Promise<void> {
  const { laden = bildLaden, hintergrund } = zutaten;
  const bild = hintergrund && vorlage.bgImage ? await laden(vorlage.bgImage) : null;
  ctx.fillStyle = vorlage.bg;
  ctx.fillRect(0, 0, W, H);
  if (bild) deckend(ctx, bild, 0, 0, W, H, MITTIG);
  await ebenenMalen(ctx, vorlage, W, H, zutaten);
  const platz = vorlage.layout?.logo;
  const logo = platz && (await zutaten.logo?.(!istHellerGrund(vorlage.bg)));
  if (!platz || !logo) return;
  const [w, h] = [platz.w * W, platz.h * H];
  ctx.save();
  gedreht(ctx, platz.r, platz.x * W + w / 2, platz.y * H + h / 2);
  eingepasst(ctx, logo, { x: platz.x * W, y: platz.y * H, w, h });
  ctx.restore();
}

/** Draws the elements of a free layout without the sheet below them, or only some of them. */
export async function ebenenMalen(
  ctx: Stift,
  vorlage: Blatt,
  W: number,
  H: number,
  zutaten: Zutaten,
  welche: (ebene: Ebene) => boolean = () => true,
): Promise<void> {
  const { layout } = vorlage;
  const { laden = bildLaden, massstab = 1 } = zutaten;
  const bilder = await Promise.all((layout?.images ?? []).map((bild) => laden(bild.src)));

  const malen = (ebene: Ebene): void | Promise<void> => {
    switch (ebene.art) {
      case 'zelle':
        return zelleMalen(ctx, ebene.element, zutaten.foto(ebene.i), W, H, vorlage, massstab);
      case 'text': {
        const text = zutaten.text(vorlage[ebene.zeile] ?? '');
        return text ? zeileMalen(ctx, ebene.element, ebene.zeile, text, W, H, vorlage) : undefined;
      }
      case 'bild': {
        const { x, y, w, h, r } = ebene.element;
        const bild = bilder[ebene.i];
        if (!bild) return;
        ctx.save();
        gedreht(ctx, r, (x + w / 2) * W, (y + h / 2) * H);
        ctx.drawImage(bild, x * W, y * H, w * W, h * H);
        return ctx.restore();
      }
      case 'qr':
        return zutaten.qr?.(ebene.element);
      case 'frei': {
        const inhalt = (element: TextElement | GastElement) =>
          element.art === 'text' ? zutaten.text(element.inhalt) : zutaten.gast?.(element);
        return zeichneExtra(ctx, ebene.element, W, H, vorlage, inhalt, massstab);
      }
    }
  };
  for (const ebene of layout ? ebenenVon(layout).filter(welche) : []) {
    await malen(ebene);
  }
}

/**
 * How much of what a box cuts off a picture's height goes at the top. In an upright picture the heads
 * are in the upper half, with some air above them.
 */
export const schnittOben = (b: number, h: number): number => (h > b ? 0.15 : 0.5);

/** Scenery has no heads. */
export const MITTIG = 0.5;

/** Draws a picture so that it covers the box, cut equally on both sides. */
export function deckend(
  ctx: Stift,
  bild: Bildquelle,
  x: number,
  y: number,
  w: number,
  h: number,
  vonOben?: number,
): void {
  const { b, h: hoch } = bildMasse(bild);
  if (!b || !hoch) return;
  const faktor = Math.max(w / b, h / hoch);
  const [sb, sh] = [w / faktor, h / faktor];
  const oben = (hoch - sh) * (vonOben ?? schnittOben(b, hoch));
  ctx.drawImage(bild, (b - sb) / 2, oben, sb, sh, x, y, w, h);
}

function zelleMalen(
  ctx: Stift,
  zelle: Zelle,
  foto: Bildquelle | null | undefined,
  W: number,
  H: number,
  { bg, rounded }: Blatt,
  massstab: number,
): void {
  const [x, y, w, h] = [zelle.x * W, zelle.y * H, zelle.w * W, zelle.h * H];
  const pfad = (rand: number, radius: number) => {
    ctx.beginPath();
    const kasten = [x + rand, y + rand, w - 2 * rand, h - 2 * rand] as const;
    if (rounded) ctx.roundRect(...kasten, radius);
    else ctx.rect(...kasten);
  };
  ctx.save();
  gedreht(ctx, zelle.r, x + w / 2, y + h / 2);
  if (zelle.schatten) {
    // The shadow falls from the cell's shape, so that no detail of the photo casts one of its own.
    ctx.save();
    ctx.shadowColor = 'rgba(0,0,0,0.34)';
    ctx.shadowBlur = Math.max(8, 0.016 * Math.min(W, H)) * massstab;
    ctx.shadowOffsetY = Math.max(4, 0.006 * Math.min(W, H)) * massstab;
    ctx.fillStyle = bg || '#ffffff';
    pfad(0, RADIUS);
    ctx.fill();
    ctx.restore();
  }
  if (foto) {
    ctx.save();
    if (rounded) {
      pfad(0, RADIUS);
      ctx.clip();
    }
    deckend(ctx, foto, x, y, w, h);
    ctx.restore();
  }
  if (zelle.rahmen && zelle.rahmenB) {
    ctx.strokeStyle = zelle.rahmen;
    ctx.lineWidth = zelle.rahmenB;
    pfad(zelle.rahmenB / 2, Math.max(0, RADIUS - zelle.rahmenB / 2));
    ctx.stroke();
  }
  ctx.restore();
}

const zeilenschrift = (zeile: Zeile, { font }: Textzeile) =>
  schriftFunktion(font) ?? PRINT_FONTS[zeile === 'title' ? 'serif' : 'sans'];

function zeileMalen(
  ctx: Stift,
  platz: Textzeile,
  zeile: Zeile,
  text: string,
  W: number,
  H: number,
  { fg, accent }: Blatt,
): void {
  const { x, y, size, r, color, bold } = platz;
  ctx.save();
  gedreht(ctx, r, x * W, y * H);
  ctx.fillStyle = color || (zeile === 'title' ? fg : accent);
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  const raum = [x * W, y * H, zeilenbreite(platz, W, H), 1.36 * size] as const;
  schreiben(ctx, text, raum, zeilenschrift(zeile, platz), size, bold);
  ctx.restore();
}

const geladen = new Map<string, Promise<HTMLImageElement | null>>();

/** Loads a picture once in the life of the page; null when it doesn't load, which may pass. */
export function bildLaden(adresse: string): Promise<HTMLImageElement | null> {
  const schon = geladen.get(adresse);
  if (schon) return schon;
  const bild = new Image();
  bild.src = adresse;
  const wartet = bild.decode().then(
    () => bild,
    () => {
      geladen.delete(adresse);
      return null;
    },
  );
  geladen.set(adresse, wartet);
  return wartet;
}

let ersatz: HTMLCanvasElement | undefined;

/** Two people in soft grey: what a preview shows without a photo. */
function platzhalterFoto(): HTMLCanvasElement {
  if (ersatz) return ersatz;
  const [bild, ctx] = leinwand(600, 600);
  ersatz = bild;
  const verlauf = ctx.createLinearGradient(0, 0, 0, 600);
  verlauf.addColorStop(0, '#D8D2E4');
  verlauf.addColorStop(1, '#B9B0CC');
  ctx.fillStyle = verlauf;
  ctx.fillRect(0, 0, 600, 600);
  ctx.fillStyle = 'rgba(255,255,255,0.55)';
  const person = (x: number, kopf: [number, number], y: number, schultern: [number, number]) => {
    ctx.beginPath();
    ctx.arc(x, ...kopf, 0, 2 * Math.PI);
    ctx.fill();
    ctx.beginPath();
    ctx.ellipse(x, y, ...schultern, 0, Math.PI, 2 * Math.PI);
    ctx.fill();
  };
  person(230, [250, 70], 470, [120, 130]);
  person(380, [270, 62], 480, [105, 120]);
  return ersatz;
}

let beispielEvent = 'Euer Event';
let beispielTag: string | undefined;

/** Sets the event's name that previews show, and its day if it is not today. */
export function beispiel(name?: string, tag?: string): void {
  beispielEvent = name || 'Euer Event';
  beispielTag = tag;
}

/** An answer of common length and a signature, for those who judge a sheet with everything on it. */
export function beispielGast({ fg }: Pick<Vorlage, 'fg'>): NonNullable<Zutaten['gast']> {
  const [bild, ctx] = leinwand(600, 200);
  ctx.strokeStyle = fg;
  ctx.lineWidth = 9;
  ctx.lineCap = ctx.lineJoin = 'round';
  ctx.stroke(
    new Path2D(
      'M30 150C90 20 130 20 110 100S60 180 120 130S190 60 200 110S230 150 260 100S300 90 300 130S350 140 370 50S330 190 400 120S450 110 470 130S540 120 575 80M60 180Q300 150 560 165',
    ),
  );
  return ({ was }) => (was === 'antwort' ? 'Tanzen bis zum Morgen' : bild);
}

/**
 * Draws a preview of a template with a free layout, with photos or their addresses; the scale is
 * canvas pixels for one print pixel.
 * Codes, overlays and, unless asked for, what the guest gives are left out.
 */
export async function zeichnen(
  canvas: HTMLCanvasElement,
  vorlage: Blatt & Pick<Vorlage, 'kind' | 'format'>,
  bilder: readonly (string | Bildquelle)[] = [],
  massstab = 1,
  gast?: Zutaten['gast'],
): Promise<HTMLCanvasElement> {
  const { b: W, h: H } = formatVon(vorlage);
  const [geladene] = await Promise.all([
    Promise.all(
      bilder.slice(0, 6).map((bild) => (typeof bild === 'string' ? bildLaden(bild) : bild)),
    ),
    schriftenBereit(vorlage),
  ]);
  const fotos: Bildquelle[] = geladene.filter((foto) => foto !== null);
  if (fotos.length === 0) fotos.push(platzhalterFoto());

  // On a canvas of its own, so that two drawings of a quickly changed preview can't mix.
  const pixel = (laenge: number) => Math.max(1, Math.round(laenge * massstab));
  const [blatt, ctx] = leinwand(pixel(W), pixel(H));
  ctx.imageSmoothingQuality = 'high';
  ctx.scale(massstab, massstab);
  await layoutMalen(ctx, vorlage, W, H, {
    foto: (i) => fotos[i % fotos.length],
    text: (text) => gefuellt(text, { event: beispielEvent, date: druckDatum(beispielTag) }),
    gast,
    massstab,
  });
  canvas.width = blatt.width;
  canvas.height = blatt.height;
  canvas.getContext('2d')?.drawImage(blatt, 0, 0);
  return canvas;
}
