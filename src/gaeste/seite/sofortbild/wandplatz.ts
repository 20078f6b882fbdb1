/** Where the wall shows a mosaic, the guest pins the print to a field of it. */
import { element } from '../../../seite/bau.ts';
import { stiftVon } from '../../../seite/leinwand.ts';
import { lesen } from '../../../seite/netz.ts';
import { sagen } from '../../../seite/sagen.ts';
import type { Tafelstand } from '../../../wand/gemeinsam/antworten.ts';
import { Belegung } from '../../../wand/gemeinsam/raster.ts';
import { aus } from '../../../wand/seite/raster.ts';
import { einstellungen } from '../einstellungen.ts';
import { type Foto, fotosHolen } from '../fotos.ts';
import { bildVon } from './abzug.ts';
import { fertig, hochladen, waehrend } from './ausgabe.ts';
import { lupeMalen } from './lupe.ts';
import { farbe, sofortbild, zeige } from './stand.ts';

const DICHTE_HOECHSTENS = 3;

/**
 * What the map, the glass and the buttons share while a print is being placed. gewaehlt is null
 * when no free field was found, and feld stays 0 until malen has measured the box.
 */
interface Wand {
  belegung: Belegung<Foto>;
  gewaehlt: number | null;
  eigenes: HTMLImageElement;
  staerke: unknown;
  /** Size of a field in layout pixels. */
  feld: number;
}
let wand: Wand | null = null;

/**
 * Answers null when the mode, the motif, the photos or the active fields are lacking. Failed
 * requests reject instead, and wandplatzAnbieten treats both the same.
 */
async function wandLesen(): Promise<Wand | null> {
  // The motif is a whole picture, so the phone asks for it only where it is needed.
  if ((await einstellungen('mosaicMode'))?.mosaicMode !== 'photomosaic') return null;
  const { logo, mosaicCols, mosaicStrength, mosaicTarget } =
    (await einstellungen('logo', 'mosaicCols', 'mosaicStrength', 'mosaicTarget')) ?? {};
  const adresse = mosaicTarget || logo;
  if (!adresse) return null;
  const [motiv, fotos, { tafel }] = await Promise.all([
    bildVon(adresse),
    fotosHolen(),
    lesen<Tafelstand>('/api/mosaik/tafel'),
  ]);
  const raster = aus(motiv, mosaicCols);
  if (!fotos || raster.aktivZahl === 0) return null;
  const belegung = new Belegung<Foto>(raster, tafel?.gilt ? fotos : undefined);
  // reverse() turns the array round in place, so the constructor above must be handed it first to
  // get the original order.
  for (const foto of fotos.reverse()) belegung.setze(foto);
  return {
    belegung,
    gewaehlt: belegung.naechstes(),
    eigenes: await bildVon(sofortbild.stand.bild),
    staerke: mosaicStrength,
    feld: 0,
  };
}

function malen(): void {
  if (!wand) return;
  const { belegung, eigenes, gewaehlt } = wand;
  const { cells, cols, rows } = belegung.r;
  const kasten = element('mosaikkasten');
  const hoehe = Math.max(220, Math.min(window.innerHeight / 2, 460));
  // The tighter of width and height decides, so the whole map fits with square fields. With 30
  // columns, 20 rows, a box 380 wide and a window 800 high it is min(360 / 30, 400 / 20) = 12, a
  // map of 360 × 240.
  const feld = Math.min((kasten.clientWidth - 20) / cols, hoehe / rows);
  // Kept for waehlen, which turns finger positions into fields, and for the glass; both need the
  // size last painted.
  wand.feld = feld;
  const dichte = Math.min(DICHTE_HOECHSTENS, window.devicePixelRatio || 1);
  const karte = element<HTMLCanvasElement>('mosaik');
  // Setting the size also clears the canvas and resets its transform. Without that, the scale
  // below would multiply with every repaint.
  karte.width = Math.round(cols * feld * dichte);
  karte.height = Math.round(rows * feld * dichte);
  karte.style.width = `${cols * feld}px`;
  karte.style.height = `${rows * feld}px`;

  const stift = stiftVon(karte);
  stift.scale(dichte, dichte);
  const luft = Math.max(0.5, 0.06 * feld);
  for (const [i, { active, tb, tg, tr }] of cells.entries()) {
    if (!active) continue;
    // Free fields are pale, taken ones full.
    stift.globalAlpha = belegung.frei(i) ? 0.3 : 1;
    stift.fillStyle = `rgb(${tr} ${tg} ${tb})`;
    const [x, y] = [(i % cols) * feld, Math.floor(i / cols) * feld];
    stift.fillRect(x + luft / 2, y + luft / 2, feld - luft, feld - luft);
  }
  stift.globalAlpha = 1;
  if (gewaehlt !== null) {
    const [x, y] = [(gewaehlt % cols) * feld, Math.floor(gewaehlt / cols) * feld];
    stift.drawImage(eigenes, x, y, feld, feld);
    const linie = Math.max(2, 0.22 * feld);
    stift.strokeStyle = farbe('--k-sonne', '#FFC83D');
    stift.lineWidth = linie;
    // The path lies half a line outside the field, so the frame surrounds the picture without
    // covering it. It comes after the loop, or the neighbouring fields would paint over it.
    stift.strokeRect(x - linie / 2, y - linie / 2, feld + linie, feld + linie);
  }
  lupeZeigen();
}

/**
 * Also serves as the callback for neighbour pictures that load late. It therefore reads wand
 * afresh and paints the field chosen now, not the one chosen when the loading began.
 */
function lupeZeigen(): void {
  const lupe = element<HTMLCanvasElement>('lupe');
  const gewaehlt = wand?.gewaehlt ?? null;
  lupe.hidden = gewaehlt === null;
  if (!wand || gewaehlt === null) return;
  const breite = wand.belegung.r.cols * wand.feld;
  lupeMalen(lupe, { ...wand, breite, gewaehlt }, lupeZeigen);
}

/** Takes the print to the wall's map; answers no where the wall shows no mosaic. */
export async function wandplatzAnbieten(): Promise<boolean> {
  wand = await wandLesen().catch(() => null);
  if (!wand) return false;
  const voll = wand.gewaehlt === null;
  sagen(element('festmachen'), voll ? 'An die Wand' : '');
  element('wandtext').textContent = voll
    ? 'Das Mosaik ist schon voll. Dein Bild ersetzt ein altes Feld.'
    : 'Zieh mit dem Finger übers Mosaik. Dein Bild rastet im nächsten freien Feld ein.';
  zeige('wandStage');
  // The box has no width while its screen is hidden, so the measuring waits until zeige has shown
  // it.
  requestAnimationFrame(malen);
  return true;
}

/**
 * Uploads first, so a failed upload leaves the map as it was. Without a field the wall chooses and
 * the guest gets the card; with one, the guest gets the painted map.
 */
async function festmachen(platz: number | null): Promise<void> {
  const karte = await hochladen(platz);
  if (!wand || platz === null) {
    fertig(karte, 'Schau zur Wand – dein Bild sucht sich gerade sein Feld.', true);
    return;
  }
  // Marks the field as taken on this phone's map, so that malen gives it its full colour before
  // the canvas is exported.
  wand.belegung.setze({ name: '', url: '', type: 'image', time: 0, platz });
  malen();
  const mosaik = await new Promise<Blob | null>((da) =>
    element<HTMLCanvasElement>('mosaik').toBlob(da),
  );
  // toBlob hands over null when it can't make a picture; the card then takes its place.
  fertig(mosaik ?? karte, 'Schau zur Wand – dein Feld leuchtet gleich auf.', false);
}

export function wandplatzAnschliessen(): void {
  const karte = element('mosaik');
  const waehlen = ({ clientX, clientY }: PointerEvent) => {
    if (!wand) return;
    const { left, top } = karte.getBoundingClientRect();
    const { belegung, feld } = wand;
    // Passes the finger's place in fields, not pixels: at 12 pixels a field, 100 pixels from the
    // left is 8.33, in column 8.
    const neu = belegung.naechstesFreiesBei((clientX - left) / feld, (clientY - top) / feld);
    // Moves come many times a second, so the map is repainted only when another field is meant.
    if (neu === null || neu === wand.gewaehlt) return;
    wand.gewaehlt = neu;
    malen();
  };
  karte.onpointerdown = (ereignis) => {
    karte.setPointerCapture(ereignis.pointerId);
    waehlen(ereignis);
  };
  karte.onpointermove = (ereignis) => {
    if (karte.hasPointerCapture(ereignis.pointerId)) waehlen(ereignis);
  };
  // Repaints only while the screen is shown, as a hidden box can't be measured.
  window.addEventListener('resize', () => element('wandStage').hidden || malen());

  const knopf = element<HTMLButtonElement>('festmachen');
  const irgendwo = element<HTMLButtonElement>('irgendwo');
  const zurueck = element<HTMLButtonElement>('wandZurueck');
  // Builds a click handler that locks the other two buttons while waehrend looks after the pressed
  // one. wohin is a function so that the field is read at the press, not when the handlers are
  // attached.
  const senden = (gedrueckt: HTMLButtonElement, wohin: () => number | null) => async () => {
    const andere = [knopf, irgendwo, zurueck].filter((k) => k !== gedrueckt);
    for (const k of andere) k.disabled = true;
    await waehrend(gedrueckt, () => festmachen(wohin()));
    for (const k of andere) k.disabled = false;
  };
  // On a full wall gewaehlt is null, so this button then sends the same as irgendwo.
  knopf.onclick = senden(knopf, () => wand?.gewaehlt ?? null);
  irgendwo.onclick = senden(irgendwo, () => null);
  zurueck.onclick = () => zeige('developStage');
}
