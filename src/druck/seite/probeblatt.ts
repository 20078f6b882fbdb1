/** The test sheet: 10 × 15 cm at 300 dpi, with everything that shows how a printer prints. */
import { leinwand } from '../../seite/leinwand.ts';

/**
 * At 300 dpi these pixels make 4 × 6 inches, which is 10.16 × 15.24 cm. All other positions on the
 * sheet are pixels of this grid.
 */
export const BREITE = 1200;
export const HOEHE = 1800;
const RAND = 110;
/** Three millimetres, which some printers cut off. */
const SICHER = Math.round((3 * 300) / 25.4);

export const TINTE = '#1B1030';
export const GRAU = '#55496B';
const FARBEN = ['#00AEEF', '#EC008C', '#FFF200', '#E53935', '#2E9E44', '#1E4FD8', '#E8B796'];
const GRAUSTUFEN = 10;
const LINIEN = [1, 2, 4];

export const PLAKAT = 'Anton, Impact, sans-serif';
export const TEXT = 'Archivo, Arial, sans-serif';
/** Typefaces must be there before the sheet is drawn. */
export const SCHNITTE = [`150px ${PLAKAT}`, `bold 40px ${TEXT}`, `40px ${TEXT}`];

const FRAGEN = [
  'Gestrichelte Linie ringsum sichtbar?',
  '→ Dann schneidet der Drucker nichts ab.',
  'Violett oben reicht bis an die Kante?',
  '→ Dann druckt er randlos.',
  'Graustufe hat zehn Stufen?',
  '→ Dann stimmt das Farbprofil.',
];

export type Stift = CanvasRenderingContext2D;

export function rechteck(c: Stift, farbe: string, x: number, y: number, w: number, h: number) {
  c.fillStyle = farbe;
  c.fillRect(x, y, w, h);
}

export function punkt(c: Stift, farbe: string, x: number, y: number, radius: number) {
  c.fillStyle = farbe;
  c.beginPath();
  c.arc(x, y, radius, 0, 2 * Math.PI);
  c.fill();
}

/**
 * Sets font and colour but neither alignment nor baseline, so x and y mean whatever the context
 * holds at the time.
 */
export function schreiben(
  c: Stift,
  text: string,
  font: string,
  farbe: string,
  x: number,
  y: number,
) {
  c.font = font;
  c.fillStyle = farbe;
  c.fillText(text, x, y);
}

/** A band of colour up to the paper's edge, and which way up the sheet lies. */
function kopf(c: Stift) {
  rechteck(c, '#6B3DF5', 0, 0, BREITE, 420);
  punkt(c, '#FFC83D', 1040, 120, 64);
  punkt(c, '#FF3D7F', 150, 360, 26);
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  schreiben(c, 'PROBEDRUCK', `150px ${PLAKAT}`, '#FFFFFF', BREITE / 2, 210);
  schreiben(c, '▲ OBEN', `bold 40px ${TEXT}`, '#FFFFFF', BREITE / 2, 345);
  // Back to the canvas defaults: worte counts on x being the left edge of a line and y its
  // baseline.
  c.textAlign = 'left';
  c.textBaseline = 'alphabetic';
}

function schnittmarken(c: Stift) {
  // SICHER comes to 35 (900 / 25.4 = 35.4), so the dashed frame runs from 35 to 1165 across and
  // from 35 to 1765 down.
  const [rechts, unten] = [BREITE - SICHER, HOEHE - SICHER];
  c.strokeStyle = TINTE;
  c.lineWidth = 4;
  c.setLineDash([22, 14]);
  c.strokeRect(SICHER, SICHER, rechts - SICHER, unten - SICHER);
  // Without this reset the corner marks would be dashed too.
  c.setLineDash([]);
  c.lineWidth = 6;
  c.beginPath();
  // Each pair holds a corner coordinate and the way inward from it. At the right edge x is 1165
  // and dx is -70, so the arm runs from 1095 out to the corner and then along the other side.
  for (const [x, dx] of [[SICHER, 70] as const, [rechts, -70] as const]) {
    for (const [y, dy] of [[SICHER, 70] as const, [unten, -70] as const]) {
      c.moveTo(x + dx, y);
      c.lineTo(x, y);
      c.lineTo(x, y + dy);
    }
  }
  c.stroke();
}

function proben(c: Stift) {
  for (const [i, farbe] of FARBEN.entries()) rechteck(c, farbe, RAND + i * 140, 520, 132, 190);
  for (let i = 0; i < GRAUSTUFEN; i++) {
    // Dividing by one less than the number of steps makes the ends exact: step 0 is 255, step 1 is
    // 227, step 9 is 0.
    const wert = Math.round(255 - (i * 255) / (GRAUSTUFEN - 1));
    rechteck(c, `rgb(${wert} ${wert} ${wert})`, RAND + i * 98, 730, 98, 110);
  }
  c.strokeStyle = TINTE;
  c.lineWidth = 3;
  // The first step is as white as the sheet, and only this outline shows where it begins.
  c.strokeRect(RAND, 730, GRAUSTUFEN * 98, 110);
  LINIEN.forEach((breite, gruppe) => {
    for (let i = 0; i < 12; i++) {
      // The gap is always 6 pixels wider than the line, so the steps are 8, 10 and 14 pixels. The
      // widest group takes 158 of its 330.
      rechteck(c, TINTE, RAND + gruppe * 330 + i * (breite * 2 + 6), 890, breite, 120);
    }
  });
}

function worte(c: Stift, drucker: string) {
  schreiben(c, (drucker || 'Drucker').slice(0, 38), `bold 46px ${TEXT}`, TINTE, RAND, 1120);
  schreiben(c, new Date().toLocaleString('de-DE'), `36px ${TEXT}`, GRAU, RAND, 1172);
  FRAGEN.forEach((frage, i) => {
    const stark = frage.startsWith('→') ? '' : 'bold ';
    schreiben(c, frage, `${stark}38px ${TEXT}`, TINTE, RAND, 1280 + i * 62);
  });
  schreiben(c, 'velmaris · 10 × 15 cm · 300 dpi', `30px ${TEXT}`, GRAU, RAND, HOEHE - 110);
}

/** The sheet for a printer, as a JPEG data address. */
export function blatt(drucker: string): string {
  const [bild, c] = leinwand(BREITE, HOEHE);
  // JPEG knows no transparency, and pixels left unpainted would come out black.
  rechteck(c, '#FFFFFF', 0, 0, BREITE, HOEHE);
  kopf(c);
  schnittmarken(c);
  proben(c);
  worte(c, drucker);
  return bild.toDataURL('image/jpeg', 0.94);
}
