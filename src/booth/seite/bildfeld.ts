/** Marks on the live picture what will be printed. */
import { element } from '../../seite/bau.ts';
import { formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import { einzelFuss, streifenMasse } from '../../vorlagen/seite/klassisch.ts';
import { schnittOben } from '../../vorlagen/seite/maler.ts';
import { streifenAufnahmen, tpl } from './komposition.ts';
import { cam, kameramass } from './live.ts';
import { istAktiv } from './schirme.ts';
import { type Art, booth } from './stand.ts';
import { anStation } from './stationen.ts';

export const bildfeldAus = (): void => element('bildfeld').classList.remove('an');

/** Width by height of the photo place that the next shot goes into; 0 when there is none. */
function bildfeldVerhaeltnis(art: Art, i: number, aufnahmen: number): number {
  const vorlage = tpl(art);
  const { b: W, h: H } = formatVon(vorlage);
  const cells = vorlage.layout?.cells ?? [];
  // Shots beyond the last cell start again at the first. With no cells the index is NaN, `cell` is
  // undefined, and the built-in layouts below decide.
  const cell = cells[i % cells.length];
  // Cells are measured in shares of the sheet, so the sheet's own shape counts too: half by half
  // of 1800 × 1200 gives 900 / 600 = 1.5.
  if (cell) return (cell.w * W) / (cell.h * H);
  if (art === 'single') return W / (H - einzelFuss(vorlage));
  const { zelle } = streifenMasse(vorlage, Math.max(1, aufnahmen));
  return zelle.h > 0 ? zelle.b / zelle.h : 0;
}

export function bildfeldZeigen(art: Art, i: number, aufnahmen: number) {
  const verhaeltnis = bildfeldVerhaeltnis(art, i, aufnahmen);
  const [vw, vh] = kameramass();
  const vorschau: { bildfeld?: boolean; drehen?: number } = booth.SETTINGS.vorschau ?? {};
  const ohneBild = booth.SETTINGS.ablauf?.liveAnsicht === false;
  if (vorschau.bildfeld === false || ohneBild || !verhaeltnis || !vw || !vh) {
    return bildfeldAus();
  }
  const { innerWidth: SW, innerHeight: SH } = window;
  const { top: gehoben } = cam.parentElement!.getBoundingClientRect();
  // The live picture fills the screen, or stands whole in it; the print takes its part of it.
  const ganz = getComputedStyle(cam).objectFit === 'contain';
  // A camera of 1280 × 720 on a screen of 1920 × 1200 is scaled by 1.67 to fill it, or by 1.5 to
  // stand whole in it.
  const faktor = (ganz ? Math.min : Math.max)(SW / vw, SH / vh);
  // The largest part of the camera picture with the wanted shape, in camera pixels: from 1280 ×
  // 720, a ratio of 1.5 takes 1080 × 720, a ratio of 2 takes 1280 × 640.
  const [kw, kh] = vw / vh > verhaeltnis ? [vh * verhaeltnis, vh] : [vw, vw / verhaeltnis];
  // Sideways the part is centred; of the height left over, `schnittOben` says what share lies
  // above it.
  const oben = gehoben + (SH - vh * faktor) / 2 + (vh - kh) * faktor * schnittOben(vw, vh);
  // What lies off the screen is cut away: a part from -50 to 750 becomes a frame from 0 with
  // height 750.
  const von = Math.max(0, oben);
  const [b, h] = [Math.min(SW, kw * faktor), Math.min(SH, oben + kh * faktor) - von];
  // A frame within two pixels of the whole screen would mark nothing.
  if (b >= SW - 2 && h >= SH - 2) return bildfeldAus();

  const feld = element('bildfeld');
  Object.assign(feld.style, {
    left: `${Math.round((SW - b) / 2)}px`,
    top: `${Math.round(von)}px`,
    width: `${Math.round(b)}px`,
    height: `${Math.round(h)}px`,
  });
  feld.classList.add('an');
}

/** Before the countdown, too, guests see who stands outside the print. */
function vorabZeigen(): void {
  if (!istAktiv('liveScreen')) return;
  if (booth.mode === 'photo') bildfeldZeigen('single', 0, 1);
  else if (booth.mode === 'strip') bildfeldZeigen('strip', 0, streifenAufnahmen());
  else bildfeldAus();
}

// `vorabZeigen` leaves the frame alone on other screens, so leaving the live screen has to take it
// away here.
anStation('schirm', (id) => (id === 'liveScreen' ? vorabZeigen() : bildfeldAus()));
anStation('einstellungen', vorabZeigen);
// A video fires `resize` when the size of its picture changes, the window when the screen does;
// both move the frame.
for (const flaeche of [cam, window]) flaeche.addEventListener('resize', vorabZeigen);
