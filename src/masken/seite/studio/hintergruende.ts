/** Backgrounds of the effect studio. Scenes are drawn anew for every use, so no two nights are alike. */
import { leinwand } from '../../../seite/leinwand.ts';

type Stift = CanvasRenderingContext2D;
/**
 * Every scene places its shapes in this 400 by 300 space, and hintergrundbild makes its canvas
 * just as large; changing one without the fixed coordinates would shift or crop the scenes.
 */
const [B, H] = [400, 300];

const zufall = (von: number, bis: number): number => von + Math.random() * (bis - von);

/**
 * The default height is not shortened by `y`, so a strip that starts lower should bring its own
 * height, as the sand does with 180 and 120.
 */
function fuellen(c: Stift, farbe: string | CanvasGradient, y = 0, hoehe = H): void {
  c.fillStyle = farbe;
  c.fillRect(0, y, B, hoehe);
}

/** A gradient with its colours at their places from 0 to 1. */
function verlauf(v: CanvasGradient, ...farben: [ort: number, farbe: string][]): CanvasGradient {
  for (const [ort, farbe] of farben) v.addColorStop(ort, farbe);
  return v;
}

function kreis(c: Stift, farbe: string, x: number, y: number, r: number): void {
  c.fillStyle = farbe;
  // Without a new path, each star would fill all earlier ones again in its own colour.
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fill();
}

const SCHNIPSEL = ['#ffc857', '#ff5d8f', '#7ee081', '#8fd3ff'];

export interface Hintergrund {
  id: string;
  name: string;
  /** A colour, or what paints the scene. */
  bild: string | ((c: Stift) => void);
}

export const HINTERGRUENDE: readonly Hintergrund[] = [
  { id: 'remove', name: 'Weiß', bild: '#f6f1e7' },
  {
    id: 'sunset',
    name: 'Sonnenuntergang',
    bild(c) {
      const himmel = c.createLinearGradient(0, 0, 0, H);
      fuellen(c, verlauf(himmel, [0, '#2b1055'], [0.6, '#ff5d8f'], [1, '#ffc857']));
      kreis(c, 'rgb(255 255 255 / 90%)', 300, 200, 40);
    },
  },
  {
    id: 'space',
    name: 'Weltall',
    bild(c) {
      fuellen(c, '#05040a');
      for (let i = 0; i < 160; i++) {
        const farbe = `rgb(246 241 231 / ${Math.round(zufall(30, 100))}%)`;
        // The random number is a diameter from 0.5 to 2.5; halved, it gives radii from 0.25 to
        // 1.25.
        kreis(c, farbe, zufall(0, B), zufall(0, H), zufall(0.5, 2.5) / 2);
      }
      kreis(c, 'rgb(255 93 143 / 50%)', 90, 80, 60);
    },
  },
  {
    id: 'beach',
    name: 'Strand',
    bild(c) {
      const wasser = 0.6 * H;
      // This fills all 300 rows, with the last colour going on below 180, so the sand has to be
      // painted second.
      fuellen(c, verlauf(c.createLinearGradient(0, 0, 0, wasser), [0, '#8fd3ff'], [1, '#d9f2ff']));
      const sand = c.createLinearGradient(0, wasser, 0, H);
      fuellen(c, verlauf(sand, [0, '#f6e3b4'], [1, '#e8c98a']), wasser, H - wasser);
    },
  },
  {
    id: 'studio',
    name: 'Studio',
    bild(c) {
      const licht = c.createRadialGradient(200, 120, 20, 200, 150, 260);
      fuellen(c, verlauf(licht, [0, '#3a352c'], [1, '#12100d']));
    },
  },
  {
    id: 'confetti',
    name: 'Konfetti',
    bild(c) {
      fuellen(c, '#1c1915');
      for (let i = 0; i < 120; i++) {
        // Translation and rotation add up, so each snippet needs its own save and restore.
        c.save();
        c.translate(zufall(0, B), zufall(0, H));
        // Half a turn covers all positions, since a rectangle turned by 180 degrees looks the
        // same.
        c.rotate(zufall(0, Math.PI));
        c.fillStyle = SCHNIPSEL[i % SCHNIPSEL.length]!;
        c.fillRect(-4, -2, 8, 4);
        c.restore();
      }
    },
  },
];

/** The colour, or the scene freshly painted. */
export function hintergrundbild({ bild }: Hintergrund): string | HTMLCanvasElement {
  if (typeof bild === 'string') return bild;
  // Nothing is kept between calls: whoever needs the same stars or snippets twice must hold on to
  // the returned canvas.
  const [flaeche, stift] = leinwand(B, H);
  bild(stift);
  return flaeche;
}
