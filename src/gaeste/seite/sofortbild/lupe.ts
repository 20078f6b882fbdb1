/** A round glass over the chosen field, with the pictures that will hang around it. */
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { stiftVon } from '../../../seite/leinwand.ts';
import type { Belegung } from '../../../wand/gemeinsam/raster.ts';
import type { Foto } from '../fotos.ts';
import { farbe } from './stand.ts';

/**
 * The glass is painted on 504 canvas pixels and placed as 168 layout pixels wide, three to one.
 * Five fields across make each 100.8 canvas pixels.
 */
const [PIXEL, BREITE, FELDER] = [504, 168, 5];
const [UEBER_PX, DANEBEN_PX, RAND_PX] = [22, 14, 4];
const STAERKE = 0.55;

/** Each neighbour's picture is loaded once. */
const bilder = new Map<string, HTMLImageElement>();
/**
 * Answers null until the picture has loaded; wennDa then lets the caller paint again. A picture
 * that failed stays in the map with a width of 0, so it keeps answering null and is not asked for
 * again. Only the callback of the first request is kept, so it must read the current state when it
 * runs.
 */
function nachbar(foto: Foto, wennDa: () => void): HTMLImageElement | null {
  const adresse = kleinesBild(foto);
  let bild = bilder.get(adresse);
  if (!bild) {
    bild = new Image();
    bild.onload = wennDa;
    bild.src = adresse;
    bilder.set(adresse, bild);
  }
  return bild.complete && bild.naturalWidth > 0 ? bild : null;
}

function mitteMalen(
  stift: CanvasRenderingContext2D,
  bild: HTMLImageElement,
  x: number,
  y: number,
  seite: number,
): void {
  const { naturalHeight: h, naturalWidth: b } = bild;
  const s = Math.min(b, h);
  // Cuts the largest centred square: from 400 × 300 it takes 300 × 300, starting at x = 50, y = 0.
  stift.drawImage(bild, (b - s) / 2, (h - s) / 2, s, s, x, y, seite, seite);
}

export interface Lupenblick {
  belegung: Belegung<Foto>;
  gewaehlt: number;
  eigenes: HTMLImageElement;
  /** How much of the motif's colour the wall lays over its photos. */
  staerke: unknown;
  /** Size of a field on the map, and the map's width, in layout pixels. */
  feld: number;
  breite: number;
}

export function lupeMalen(leinwand: HTMLCanvasElement, blick: Lupenblick, neu: () => void): void {
  const { belegung, breite, eigenes, feld, gewaehlt, staerke } = blick;
  const { cells, cols, rows } = belegung.r;
  // Fields are numbered row by row: with 20 columns, field 47 is column 7, row 2.
  const [mx, my] = [gewaehlt % cols, Math.floor(gewaehlt / cols)];
  const stift = stiftVon(leinwand);
  const seite = PIXEL / FELDER;
  const luft = Math.max(2, 0.05 * seite);
  stift.save();
  stift.clearRect(0, 0, PIXEL, PIXEL);
  stift.beginPath();
  stift.arc(PIXEL / 2, PIXEL / 2, PIXEL / 2, 0, 2 * Math.PI);
  // The round clip stays on the context until restore(), so save() and restore() must enclose all
  // the painting.
  stift.clip();
  stift.fillStyle = farbe('--k-tinte', '#1B1030');
  stift.fillRect(0, 0, PIXEL, PIXEL);
  for (let i = 0; i < FELDER * FELDER; i++) {
    const [dx, dy] = [i % FELDER, Math.floor(i / FELDER)];
    // Taking off 2 puts the chosen field in the middle of the five by five.
    const [x, y] = [mx + dx - 2, my + dy - 2];
    const nummer = y * cols + x;
    const zelle = cells[nummer];
    // The column needs its own check: x = -1 would give the number of the last field in the row
    // above, which may well exist.
    if (x < 0 || y < 0 || x >= cols || y >= rows || !zelle?.active) continue;
    const [px, py, s] = [dx * seite + luft / 2, dy * seite + luft / 2, seite - luft];
    if (nummer === gewaehlt) {
      mitteMalen(stift, eigenes, px, py, s);
      continue;
    }
    const foto = belegung.belegt.get(nummer);
    const bild = foto?.url && foto.type !== 'video' ? nachbar(foto, neu) : null;
    if (bild) mitteMalen(stift, bild, px, py, s);
    // Over a picture lies the wall's strength, or 0.55 if that is no number. A taken field without
    // a loaded picture gets its full colour, a free one only 0.3.
    const deckung = bild ? (typeof staerke === 'number' ? staerke : STAERKE) : foto ? 1 : 0.3;
    stift.globalAlpha = deckung;
    stift.fillStyle = `rgb(${zelle.tr} ${zelle.tg} ${zelle.tb})`;
    stift.fillRect(px, py, s, s);
    stift.globalAlpha = 1;
  }
  stift.strokeStyle = farbe('--k-sonne', '#FFC83D');
  stift.lineWidth = 0.09 * seite;
  stift.strokeRect(2 * seite, 2 * seite, seite, seite);
  stift.restore();

  const { links, oben } = lupenplatz([(mx + 0.5) * feld, (my + 0.5) * feld], {
    breite,
    hoehe: rows * feld,
  });
  leinwand.style.left = `${links}px`;
  leinwand.style.top = `${oben}px`;
}

/** Above the field, below it, or beside it on a flat map: never on the field, never on what follows. */
function lupenplatz(
  [x, y]: readonly [number, number],
  { breite, hoehe }: { breite: number; hoehe: number },
) {
  // Keeps the glass within the map's sides. On a map 360 wide, x = 10 gives -74, which is raised
  // to 4.
  const links = Math.max(RAND_PX, Math.min(x - BREITE / 2, breite - BREITE - RAND_PX));
  const darueber = y - UEBER_PX - BREITE;
  // With y = 200 the glass fits above, at 10. With y = 150 it would start at -40, so it goes
  // below, at 172, provided the map is at least 340 high.
  if (darueber >= RAND_PX) return { links, oben: darueber };
  const darunter = y + UEBER_PX;
  if (darunter + BREITE <= hoehe) return { links, oben: darunter };
  const daneben = x > breite / 2 ? x - DANEBEN_PX - BREITE : x + DANEBEN_PX;
  return { links: daneben, oben: (hoehe - BREITE) / 2 };
}
