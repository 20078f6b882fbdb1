/*
 * Throws a handful of paper scraps over a canvas of its own and removes that canvas when the time
 * is up. Each scrap is a plain object; the frame callback moves them all on in fixed steps, then
 * clears the canvas and redraws them, fading as it goes. Where bewegungRuht says yes, no canvas is
 * made at all.
 */
import { bemessen, bewegungRuht, bildlauf } from '../../../seite/leinwand.ts';
import { farbe } from './stand.ts';

const [STUECKE, DAUER_MS, BILD_MS] = [110, 1900, 1000 / 60];
const FARBEN = ['--k-pink', '--k-sonne', '--k-minze', '--k-violett'];

const um = (weite: number): number => (2 * Math.random() - 1) * weite;

/** One handful of paper from the middle of the window, above every screen. */
export function konfetti(): void {
  if (bewegungRuht()) return;
  const leinwand = document.createElement('canvas');
  leinwand.className = 'konfetti';
  document.body.append(leinwand);
  const { innerHeight: h, innerWidth: b } = window;
  const stift = bemessen(leinwand, b, h);
  const farben = [...FARBEN.map((name) => farbe(name, '#FFC83D')), '#fff'];
  const stuecke = Array.from({ length: STUECKE }, (_, i) => ({
    x: b / 2 + um(30),
    y: 0.32 * h,
    vx: um(5.5),
    vy: -(4 + 13 * Math.random()),
    winkel: Math.random() * Math.PI,
    drehung: um(0.2),
    groesse: 6 + 7 * Math.random(),
    farbe: farben[i % farben.length]!,
  }));

  let [beginn, gerechnet] = [0, 0];
  bildlauf('Konfetti', (jetzt) => {
    beginn ||= jetzt;
    const t = (jetzt - beginn) / DAUER_MS;
    if (t >= 1) {
      leinwand.remove();
      return false;
    }
    // Also on a display that shows more than sixty pictures a second.
    for (; gerechnet * BILD_MS <= jetzt - beginn; gerechnet++) {
      for (const s of stuecke) {
        s.vy += 0.42;
        s.vx *= 0.985;
        s.x += s.vx;
        s.y += s.vy;
        s.winkel += s.drehung;
      }
    }
    stift.clearRect(0, 0, b, h);
    stift.globalAlpha = 1 - t * t;
    for (const { farbe, groesse, winkel, x, y } of stuecke) {
      stift.save();
      stift.translate(x, y);
      stift.rotate(winkel);
      stift.fillStyle = farbe;
      stift.fillRect(-groesse / 2, -groesse / 4, groesse, groesse / 2);
      stift.restore();
    }
    return true;
  });
}
