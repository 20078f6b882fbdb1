/** The demo's wall: each photo comes as a tile of a grid, or as a cell of the photomosaic. */
import { bau, element } from '../../../seite/bau.ts';
import { FACES, farbenVon, makePhoto } from './beispielfoto.ts';
import { type Mosaik, mosaik } from './mosaik.ts';

/**
 * Limits only the tiles in the grid. The photos themselves stay in `PHOTOS`, so the count goes on
 * past 60.
 */
const KACHELN_HOECHSTENS = 60;
const ANFANGS = 10;
const SCHUB_HOECHSTENS = 600;
const SCHUB = 6;
/**
 * At 6 photos every 50 ms, the largest filling of 600 takes 100 ticks, about five seconds.
 */
const SCHUB_ALLE_MS = 50;
const RUHE_MS = 150;

export const gesicht = (): string => FACES[Math.floor(Math.random() * FACES.length)]!;

export interface Wand {
  mosaic: Mosaik;
  /** How many photos there are: the number of the next one. */
  zahl(): number;
  addTile(label: string, i: number, neu?: boolean): void;
}

export function wand(): Wand {
  const [grid, count, pmWrap] = [element('grid'), element('count'), element('pmWrap')];
  // The mosaic holds this same array, so it must be extended in place and never replaced. Its
  // length is also the number of the next photo.
  const PHOTOS: HTMLCanvasElement[] = [];
  const mosaic = mosaik({
    flaeche: pmWrap,
    leinwand: element<HTMLCanvasElement>('pmCv'),
    stand: element('pmProg'),
    fotos: PHOTOS,
  });

  function addTile(label: string, i: number, neu = false): void {
    const farben = farbenVon(i).join(',');
    const style = `background:linear-gradient(to bottom right,${farben})`;
    grid.prepend(bau('div', { class: neu ? 'tile new' : 'tile', style }, label));
    // New tiles go in at the front, so the oldest ones drop off the end.
    while (grid.childElementCount > KACHELN_HOECHSTENS) grid.lastElementChild?.remove();
    const foto = makePhoto(label, i);
    // The photo has to be in the shared array before `mosaic.add` hears of it.
    PHOTOS.push(foto);
    count.textContent = `${PHOTOS.length} ${PHOTOS.length === 1 ? 'Foto' : 'Fotos'}`;
    mosaic.add(foto, neu);
  }

  const [modeGrid, modePm] = [element('modeGrid'), element('modePm')];
  const umschalten = (alsMosaik: boolean) => {
    modeGrid.setAttribute('aria-pressed', String(!alsMosaik));
    modePm.setAttribute('aria-pressed', String(alsMosaik));
    grid.hidden = alsMosaik;
    pmWrap.hidden = !alsMosaik;
    if (alsMosaik) mosaic.activate();
    else mosaic.deactivate();
  };

  const pmFill = element<HTMLButtonElement>('pmFill');
  function einstroemen(): void {
    // Fixed when the filling starts: photos added by other means meanwhile do not shorten it.
    let left = Math.min(mosaic.remaining(), SCHUB_HOECHSTENS);
    if (left === 0 || pmFill.disabled) return;
    pmFill.disabled = true;
    const uhr = setInterval(() => {
      // The last batch may be smaller: 10 left come as 6 and then 4.
      for (let n = Math.min(SCHUB, left); n > 0; n--, left--) {
        // The length is read afresh for each tile, because `addTile` has just raised it.
        addTile(gesicht(), PHOTOS.length, true);
      }
      if (left > 0) return;
      clearInterval(uhr);
      pmFill.disabled = false;
    }, SCHUB_ALLE_MS);
  }

  // `FACES` needs at least ten entries, as the `!` would hide a missing one.
  for (let i = 0; i < ANFANGS; i++) addTile(FACES[i]!, i);
  modeGrid.addEventListener('click', () => umschalten(false));
  modePm.addEventListener('click', () => umschalten(true));
  pmFill.addEventListener('click', einstroemen);
  const pmStr = element<HTMLInputElement>('pmStr');
  pmStr.addEventListener('input', () => mosaic.setStrength(Number(pmStr.value) / 100));
  let ruhe: ReturnType<typeof setTimeout> | undefined;
  window.addEventListener('resize', () => {
    clearTimeout(ruhe);
    // Each resize event restarts the wait, so the mosaic adapts once the window has been still for
    // 150 ms. `resize` is handed over bare and must work without `this`.
    ruhe = setTimeout(mosaic.resize, RUHE_MS);
  });
  return { mosaic, zahl: () => PHOTOS.length, addTile };
}
