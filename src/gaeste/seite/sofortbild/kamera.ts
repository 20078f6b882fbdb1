/** The camera itself: the browser's own on secure pages, else the phone's, through a file field. */
import { bau, element } from '../../../seite/bau.ts';
import { type Bild, masse, standbild } from '../../../seite/bild.ts';
import { fotoZeichnen } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { einbrennen } from '../../../seite/malfilter.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { toast } from '../toast.ts';
import { GUETE } from './abzug.ts';
import { auswerfen } from './entwickeln.ts';
import { FILTER } from './filter.ts';
import { gesichtsfilter } from './gesichtsfilter.ts';
import { FEHLER_MS, gilt } from './stand.ts';

const SEITE = 1080;
/** More than the square needs, so that its middle stays sharp. */
const DATEI_KANTE = 2400;

const video = element<HTMLVideoElement>('live');
/**
 * The skipped first part of the pair is the chip's label. The second is a CSS filter string, which
 * both the live video and the finished square use.
 */
let [, filter] = FILTER[0]!;
let richtung: 'environment' | 'user' = 'environment';
let strom: MediaStream | null = null;

/**
 * A stream alone is not enough: videoWidth stays 0 until the first picture data has come, and a
 * square cut from that would divide by zero.
 */
const live = () => strom !== null && video.videoWidth > 0;

/** The middle of a picture as a square, with the chosen filter; a selfie as in a mirror. */
function quadrat(quelle: Bild, gespiegelt: boolean): HTMLCanvasElement {
  const bild = quelle === video ? standbild(video) : quelle;
  const [b, h] = masse(bild);
  // The larger ratio makes the picture cover the whole square, and the overhang is cut evenly. For
  // 1920 × 1080 the scale is max(0.5625, 1) = 1, so x = -420 and y = 0.
  const s = Math.max(SEITE / b, SEITE / h);
  const [x, y] = [(SEITE - b * s) / 2, (SEITE - h * s) / 2];
  const [flaeche, stift] = leinwand(SEITE, SEITE);
  const spiegeln = () => {
    if (!gespiegelt) return;
    // The shift must come before the flip: together they send a point x to 1080 - x. The flip
    // alone would draw everything left of the canvas.
    stift.translate(SEITE, 0);
    stift.scale(-1, 1);
  };
  stift.save();
  spiegeln();
  stift.drawImage(bild, x, y, b * s, h * s);
  stift.restore();
  // Runs between the two mirrored sections, on an unmirrored context. The face filter follows on
  // the already filtered square, with the same still and placement: a point (u, v) of it lies at
  // (x + u * s, y + v * s).
  einbrennen(stift, filter);
  if (quelle === video) {
    stift.save();
    spiegeln();
    gesichtsfilter.insFoto(stift, bild, { x, y, s });
    stift.restore();
  }
  return flaeche;
}

function blitz(): void {
  neuStarten(element('weiss'), 'an');
  neuStarten(element('blitz'), 'an');
  navigator.vibrate?.(12);
}

function ausloesen(): void {
  if (!live()) {
    element('datei').click();
    return;
  }
  blitz();
  auswerfen(quadrat(video, richtung === 'user').toDataURL('image/jpeg', GUETE));
}

export async function dateiNehmen(datei: File): Promise<void> {
  element('waehlen').classList.add('liest');
  try {
    const bild = await fotoZeichnen(datei, DATEI_KANTE);
    auswerfen(quadrat(bild, false).toDataURL('image/jpeg', GUETE));
  } catch {
    toast('Dieses Bild kann ich nicht öffnen. Bitte ein anderes wählen.', FEHLER_MS);
  }
  element('waehlen').classList.remove('liest');
}

function anhalten(): void {
  for (const spur of strom?.getTracks() ?? []) spur.stop();
  strom = null;
}

/**
 * Numbers the starts so that a late answer can tell it is outdated. After two quick turns the
 * first start holds 1 while the counter stands at 2, so it stops its own tracks and leaves the
 * newer stream alone.
 */
let anlaeufe = 0;
async function starten(): Promise<void> {
  const anlauf = ++anlaeufe;
  anhalten();
  try {
    const neuer = await navigator.mediaDevices.getUserMedia({
      video: { facingMode: richtung, width: { ideal: 1440 }, height: { ideal: 1440 } },
    });
    // Meanwhile the guest may have turned the camera again.
    if (anlauf !== anlaeufe) {
      for (const spur of neuer.getTracks()) spur.stop();
      return;
    }
    // Stored before play() so that the catch block can stop the stream if playing fails. If a
    // newer start caused the failure, the number check there keeps it from stopping the newer
    // stream.
    strom = neuer;
    video.srcObject = strom;
    await video.play();
  } catch {
    if (anlauf !== anlaeufe) return;
    // Refused, missing, or a page without a lock: the phone's own camera does it too.
    anhalten();
  }
  // Reached after success and failure alike, so the viewfinder and the file field always swap
  // places together.
  const da = strom !== null;
  element('sucher').classList.toggle('selfie', richtung === 'user');
  video.hidden = !da;
  element('waehlen').hidden = da;
  element('wechseln').hidden = !da;
  element('masken').hidden = !da || !(gilt.arFilters?.enabled || gilt.masken?.enabled);
}

function filterChips(): void {
  element('filter').replaceChildren(
    ...FILTER.map(([name, neu]) => {
      const chip = bau('button', { type: 'button', 'aria-pressed': String(neu === filter) }, name);
      chip.onclick = () => {
        filter = neu;
        video.style.filter = neu;
        filterChips();
      };
      return chip;
    }),
  );
}

export function kameraAnschliessen(): Promise<void> {
  filterChips();
  element('ausloeser').onclick = ausloesen;
  element('wechseln').onclick = () => {
    richtung = richtung === 'user' ? 'environment' : 'user';
    starten();
  };
  // Phones take the camera away from a page that nobody sees.
  document.addEventListener('visibilitychange', () => {
    // Only a stream that once ran and has ended is started again; a refused camera leaves strom
    // null and does not ask anew on each return.
    const weg = strom?.getTracks().some(({ readyState }) => readyState === 'ended');
    if (!document.hidden && weg) starten();
  });
  return starten();
}
