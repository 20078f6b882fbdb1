/** The print of the page's own booth: the visitor's picture, or one that says what it is. */
import { stiftVon } from '../../../seite/leinwand.ts';

const SEITE = 720;
const SCHRIFT = 'Helvetica, Arial, sans-serif';

function foto(c: CanvasRenderingContext2D, bild: HTMLVideoElement): void {
  const [b, h] = [bild.videoWidth, bild.videoHeight];
  const seite = Math.min(b, h);
  c.save();
  // As in a mirror, which is how everybody knows their face.
  c.translate(SEITE, 0);
  c.scale(-1, 1);
  c.drawImage(bild, (b - seite) / 2, (h - seite) / 2, seite, seite, 0, 0, SEITE, SEITE);
  c.restore();
}

function beispiel(c: CanvasRenderingContext2D): void {
  const grund = c.createLinearGradient(0, 0, SEITE, SEITE);
  grund.addColorStop(0, '#2a2620');
  grund.addColorStop(1, '#12100d');
  c.fillStyle = grund;
  c.fillRect(0, 0, SEITE, SEITE);
  c.strokeStyle = 'rgba(255,200,87,0.5)';
  c.lineWidth = 2;
  for (const radius of [52, 104, 156, 208, 260]) {
    c.beginPath();
    c.arc(SEITE / 2, SEITE / 2, radius, 0, 2 * Math.PI);
    c.stroke();
  }
  c.textAlign = 'center';
  c.fillStyle = '#cfc8ba';
  c.font = `600 30px ${SCHRIFT}`;
  c.fillText('Beispielabzug', SEITE / 2, SEITE / 2 - 8);
  c.fillStyle = '#8d877b';
  c.font = `20px ${SCHRIFT}`;
  c.fillText('ohne Kamera erzeugt', SEITE / 2, SEITE / 2 + 26);
}

/** Draws the picture that the camera shows now, or the sample when there is none. */
export function abzugZeichnen(leinwand: HTMLCanvasElement, kamera?: HTMLVideoElement): void {
  leinwand.width = SEITE;
  leinwand.height = SEITE;
  const c = stiftVon(leinwand);
  if (kamera && kamera.videoWidth > 0) foto(c, kamera);
  else beispiel(c);
}
