/** The test card of the set-up: the operator's own face, or a smile, on a sheet of 10 × 15 cm. */
import { leinwand } from '../../seite/leinwand.ts';
import { bildLaden, deckend } from '../../vorlagen/seite/maler.ts';
import {
  BREITE,
  HOEHE,
  PLAKAT,
  punkt,
  rechteck,
  type Stift,
  schreiben,
  TEXT,
  TINTE,
} from './probeblatt.ts';

const SONNE = '#FFC83D';
const WEISS = '#FFFFFF';
const PUNKTE = [
  [SONNE, 1030, 170, 70],
  ['#FF3D7F', 1060, 1720, 46],
  ['#2EE6A8', 1110, 1560, 24],
  [SONNE, 120, 260, 26],
] as const;
/**
 * The frame starts at 120, 300 and its line of 8 pixels reaches 4 inward, to 124, 304. Starting at
 * 128, 308 leaves 4 white pixels between line and photo on every side.
 */
const FELD = [128, 308, 944, 884] as const;

/**
 * Sets no stroke colour of its own: the mouth takes the TINTE that karte has set for the frame.
 * Canvas angles run clockwise from the right, so 0.15 π to 0.85 π is the lower arc.
 */
function laecheln(c: Stift) {
  punkt(c, SONNE, 600, 700, 220);
  punkt(c, TINTE, 530, 650, 22);
  punkt(c, TINTE, 670, 650, 22);
  c.lineWidth = 16;
  c.beginPath();
  c.arc(600, 720, 110, 0.15 * Math.PI, 0.85 * Math.PI);
  c.stroke();
}

/** The card for a printer, as a JPEG data address. */
export async function karte(drucker: string, probefoto: string): Promise<string> {
  // An empty probefoto skips loading and stays an empty string, which lets the choice below tell
  // "none given" from "given, but nothing loaded". In the second case the field stays white.
  const foto = probefoto && (await bildLaden(probefoto));
  const [bild, c] = leinwand(BREITE, HOEHE);
  rechteck(c, '#6B3DF5', 0, 0, BREITE, HOEHE);
  for (const [farbe, x, y, radius] of PUNKTE) punkt(c, farbe, x, y, radius);
  rechteck(c, WEISS, 120, 300, 960, 900);
  c.strokeStyle = TINTE;
  c.lineWidth = 8;
  c.strokeRect(120, 300, 960, 900);
  if (foto) deckend(c, foto, ...FELD);
  else if (!probefoto) laecheln(c);

  const zeilen: [text: string, font: string, farbe: string, x: number, y: number][] = [
    ['PROBEDRUCK', `170px ${PLAKAT}`, SONNE, 120, 1400],
    [drucker.slice(0, 40), `bold 46px ${TEXT}`, WEISS, 124, 1490],
    [new Date().toLocaleString('de-DE'), `40px ${TEXT}`, WEISS, 124, 1560],
    ['Liegt diese Karte im Fach, ist der Drucker bereit.', `40px ${TEXT}`, WEISS, 124, 1640],
  ];
  for (const zeile of zeilen) schreiben(c, ...zeile);
  return bild.toDataURL('image/jpeg', 0.92);
}
