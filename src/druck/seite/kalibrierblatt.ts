/**
 * The calibration sheet: at each edge bars that reach one, two … ten millimetres into the paper.
 * What the printer cuts off takes the short ones with it.
 */
import { leinwand } from '../../seite/leinwand.ts';
import {
  BREITE,
  GRAU,
  HOEHE,
  PLAKAT,
  rechteck,
  type Stift,
  schreiben,
  TEXT,
  TINTE,
} from './probeblatt.ts';

/** The longest bar, and so the highest number that can be read. */
export const BALKEN = 10;
const MM = 300 / 25.4;
const [DICKE, ABSTAND] = [62, 22];
const REIHE = (BALKEN + 1) * (DICKE + ABSTAND) - ABSTAND;

const ROSA = '#FF3D7F';
const ANLEITUNG = [
  'An jeder Kante die erste Zahl ablesen,',
  'über der noch ein dunkler Balken steht,',
  'und in der Box eintragen.',
];

/** Each edge as if it were the upper one: where it begins, how it is turned, how long it is. */
const KANTEN: [name: string, x: number, y: number, viertel: number, laenge: number][] = [
  ['OBEN', 0, 0, 0, BREITE],
  ['UNTEN', BREITE, HOEHE, 2, BREITE],
  ['LINKS', 0, HOEHE, -1, HOEHE],
  ['RECHTS', BREITE, 0, 1, HOEHE],
];

function kante(c: Stift, name: string, laenge: number) {
  c.textAlign = 'center';
  c.textBaseline = 'top';
  for (let mm = 0; mm <= BALKEN; mm++) {
    const x = (laenge - REIHE) / 2 + mm * (DICKE + ABSTAND);
    rechteck(c, TINTE, x, 0, DICKE, mm * MM);
    schreiben(c, String(mm), `bold 44px ${TEXT}`, TINTE, x + DICKE / 2, 12 * MM);
  }
  schreiben(c, name, `bold 30px ${TEXT}`, '#6B3DF5', laenge / 2, 18 * MM);
}

function mitte(c: Stift) {
  const [x, y] = [BREITE / 2, HOEHE / 2];
  c.strokeStyle = ROSA;
  c.lineWidth = 4;
  c.beginPath();
  c.moveTo(x - 80, y);
  c.lineTo(x + 80, y);
  c.moveTo(x, y - 80);
  c.lineTo(x, y + 80);
  c.moveTo(x + 40, y);
  c.arc(x, y, 40, 0, 2 * Math.PI);
  c.stroke();
  c.textAlign = 'center';
  c.textBaseline = 'alphabetic';
  schreiben(c, 'KALIBRIEREN', `92px ${PLAKAT}`, TINTE, x, 520);
  ANLEITUNG.forEach((zeile, i) => {
    schreiben(c, zeile, `36px ${TEXT}`, TINTE, x, 1180 + 52 * i);
  });
  const fuss = `velmaris · 10 × 15 cm · ${new Date().toLocaleString('de-DE')}`;
  schreiben(c, fuss, `28px ${TEXT}`, GRAU, x, 1400);
}

/** The sheet as a JPEG data address. */
export function blatt(): string {
  const [bild, c] = leinwand(BREITE, HOEHE);
  rechteck(c, '#FFFFFF', 0, 0, BREITE, HOEHE);
  for (const [name, x, y, viertel, laenge] of KANTEN) {
    c.save();
    c.translate(x, y);
    c.rotate((viertel * Math.PI) / 2);
    kante(c, name, laenge);
    c.restore();
  }
  mitte(c);
  return bild.toDataURL('image/jpeg', 0.95);
}
