/**
 * A face as five points, and the grid that costumes are drawn in. The grid lies on the face: the
 * eyes are at -100 and +100 on the line 0, the point below the nose is at 0, 150.
 */

export interface Punkt {
  x: number;
  y: number;
}

/** Both eyes, the point below the nose, the inner edges of the upper and the lower lip. */
export const PUNKTE = ['a', 'b', 'n', 'ol', 'ul'] as const;
export type Gesicht = Record<(typeof PUNKTE)[number], Punkt>;

/** How far a picture is turned, clockwise, until people stand upright in it. */
export type Drehung = 0 | 90 | 180 | 270;

export interface Ausschnitt {
  x: number;
  y: number;
  b: number;
  h: number;
  drehung?: Drehung;
}

export const ganzesBild = (b: number, h: number, drehung?: Drehung): Ausschnitt => ({
  x: 0,
  y: 0,
  b,
  h,
  drehung,
});

const zwischen = (p: Punkt, q: Punkt): Punkt => ({ x: (p.x + q.x) / 2, y: (p.y + q.y) / 2 });
export const abstand = (p: Punkt, q: Punkt): number => Math.hypot(p.x - q.x, p.y - q.y);

export const augenabstand = ({ a, b }: Gesicht): number => abstand(a, b);
export const gesichtsmitte = ({ a, b }: Gesicht): Punkt => zwischen(a, b);

/** The eye distance as it would be if the head faced the camera: a turned one seems to shrink. */
export const kopfmass = (gesicht: Gesicht): number =>
  Math.max(augenabstand(gesicht), (200 / 150) * abstand(gesichtsmitte(gesicht), gesicht.n));

/** Cosine and sine, exact: a picture turned by them stays sharp. */
export const richtung = (drehung: Drehung = 0) =>
  (({ 0: [1, 0], 90: [0, 1], 180: [-1, 0], 270: [0, -1] }) as const)[drehung];

/** A point that the model gives as shares of its upright picture, in pixels of the source. */
export function imBild({ x, y }: Punkt, { x: links, y: oben, b, h, drehung }: Ausschnitt): Punkt {
  const [cos, sin] = richtung(drehung);
  const [rechts, tief] = [x - 0.5, y - 0.5];
  return {
    x: links + (0.5 + cos * rechts + sin * tief) * b,
    y: oben + (0.5 + cos * tief - sin * rechts) * h,
  };
}

/** The five points out of the 478 of the model's face mesh. */
export function gesichtAus(netz: readonly Punkt[], ausschnitt: Ausschnitt): Gesicht {
  const punkt = (nr: number) => imBild(netz[nr]!, ausschnitt);
  return {
    a: zwischen(punkt(33), punkt(133)),
    b: zwischen(punkt(362), punkt(263)),
    n: punkt(2),
    ol: punkt(13),
    ul: punkt(14),
  };
}

/** Where the grid lies in the picture: its origin, and one unit along each axis. */
export interface Gitter {
  m: Punkt;
  ex: Punkt;
  ey: Punkt;
}

/** The grid follows the head: it narrows when the head turns and leans when the head leans. */
export function gitterVon(gesicht: Gesicht): Gitter {
  const { a, b, n } = gesicht;
  const m = gesichtsmitte(gesicht);
  return {
    m,
    ex: { x: (b.x - a.x) / 200, y: (b.y - a.y) / 200 },
    ey: { x: (n.x - m.x) / 150, y: (n.y - m.y) / 150 },
  };
}

/** A point of the picture in grid units. */
export function imGitter({ m, ex, ey }: Gitter, { x, y }: Punkt): Punkt {
  const flaeche = ex.x * ey.y - ex.y * ey.x;
  const [dx, dy] = [x - m.x, y - m.y];
  return { x: (dx * ey.y - dy * ey.x) / flaeche, y: (dy * ex.x - dx * ex.y) / flaeche };
}
