import { type Bild, masse } from '../../seite/bild.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { FORMATE } from '../gemeinsam/formate.ts';

/** Whether a finished picture has the shape of the narrow strip, which fits twice on a sheet. */
export function istStreifen(bild: Bild): boolean {
  const { b: breite, h: hoehe } = FORMATE['streifen-2x6'];
  const [b, h] = masse(bild);
  return b > 0 && b * hoehe === h * breite;
}

/** Two equal strips side by side, with a line for the scissors. */
export function doppelBlatt(streifen: Bild, schnittlinie: boolean): HTMLCanvasElement {
  const { b: W, h: H } = FORMATE['hoch-4x6'];
  const halb = Math.floor(W / 2);
  const [flaeche, stift] = leinwand(W, H);
  stift.fillStyle = '#ffffff';
  stift.fillRect(0, 0, W, H);
  for (const x of [0, halb]) stift.drawImage(streifen, x, 0, halb, H);
  if (schnittlinie) {
    stift.strokeStyle = 'rgba(0,0,0,0.35)';
    stift.lineWidth = 2;
    stift.setLineDash([12, 12]);
    stift.beginPath();
    stift.moveTo(halb, 0);
    stift.lineTo(halb, H);
    stift.stroke();
  }
  return flaeche;
}
