import { type Layout, type Platz, type Textzeile, ZEILEN } from './vorlage.ts';

export const ueberlappen = (a: Platz, b: Platz): boolean =>
  a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;

/** The most of a sheet's width that a text line takes, and of the room that its place gives it. */
const ZEILENBREITE = 0.88;
/** A line whose middle lies at the very edge is cut off, but still seen. */
const MINDESTENS = 0.1;

/** How long a text line may be on a sheet of W × H print pixels: it runs to both sides of its middle. */
export function zeilenbreite({ x, y, r = 0 }: Textzeile, W: number, H: number): number {
  const winkel = (r * Math.PI) / 180;
  /** No line reaches the edges that it runs along. */
  const bis = (rand: number, neigung: number) =>
    Math.abs(neigung) < 1e-9 ? Number.POSITIVE_INFINITY : rand / Math.abs(neigung);
  const bisZumRand = Math.min(
    bis(Math.min(x, 1 - x) * W, Math.cos(winkel)),
    bis(Math.min(y, 1 - y) * H, Math.sin(winkel)),
  );
  return Math.max(MINDESTENS * W, ZEILENBREITE * Math.min(W, 2 * bisZumRand));
}

export interface GaestePlatz {
  /** Vertical centre of the answer line; null when there is none or no room for it. */
  antwort: number | null;
  unterschrift: { y: number; hoehe: number } | null;
  /** Why the answer is left out; empty when it is not. */
  hinweis: string;
}

const KEIN_PLATZ =
  'Für die Umfrageantwort ist kein freier Platz — Textzeilen höher setzen oder eine Zeile leeren.';

/**
 * Where the guest's answer and signature go on a sheet that does not place them itself. All values
 * are fractions of the sheet's height H.
 */
export function gaestePlatz(
  layout: Partial<Pick<Layout, 'texts' | 'cells' | 'extras'>> | null | undefined,
  H: number,
  mitAntwort: boolean,
  mitUnterschrift: boolean,
): GaestePlatz {
  const halb = (size = 0) => (size * 0.5) / H;
  const cells = layout?.cells ?? [];
  const fotosUnten = cells.length ? Math.max(...cells.map((c) => c.y + c.h)) : 0.78;
  // Many sheets set the name and the day as free texts below the photos.
  const freie = (layout?.extras ?? []).flatMap((e) => {
    const y = e.y + e.h / 2;
    return e.art === 'text' && y > fotosUnten ? [{ y, size: e.size }] : [];
  });
  const zeilen = [...ZEILEN.flatMap((zeile) => layout?.texts?.[zeile] ?? []), ...freie];
  const textOben = zeilen.length ? Math.min(...zeilen.map((t) => t.y - halb(t.size))) : 0.86;
  const textUnten = zeilen.length ? Math.max(...zeilen.map((t) => t.y + halb(t.size))) : 0.9;
  const band = Math.max(0, textOben - fotosUnten - 0.01);

  const platz: GaestePlatz = { antwort: null, unterschrift: null, hinweis: '' };
  const halbeAntwort = 0.012;
  if (mitAntwort) {
    const darunter = textUnten + 0.01 + halbeAntwort;
    if (darunter + halbeAntwort <= 0.995) platz.antwort = darunter;
    else if (band > 2 * halbeAntwort + 0.008) platz.antwort = textOben - 0.008 - halbeAntwort;
    else platz.hinweis = KEIN_PLATZ;
  }
  if (mitUnterschrift && band > 0.03) {
    const geteilt = platz.antwort !== null && platz.antwort < textOben;
    const hoehe = Math.min(geteilt ? band * 0.6 : band, 0.08);
    platz.unterschrift = { y: fotosUnten + hoehe / 2 + 0.004, hoehe };
  }
  return platz;
}
