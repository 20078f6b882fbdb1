/**
 * The live picture of a booth whose only camera is a reflex. The box passes on what the camera program
 * shows, and the page treats it like the picture of any other camera. The program's live view is the
 * operator's to open: its window would come up in front of the guests.
 */
import { warten } from '../../seite/bereit.ts';
import { leinwand } from './leinwand.ts';
import { bildWegnehmen, cam, dslrAn } from './live.ts';
import { istAktiv } from './schirme.ts';
import { booth, VORSCHAU } from './stand.ts';
import { anStation } from './stationen.ts';

const PAUSE_MS = 60;
const NOCHMAL_MS = 1000;
/** Longer than a release takes, during which there are no pictures. */
const STEHT_MS = 6000;

const posiert = () => istAktiv('liveScreen') || istAktiv('countScreen');
const gebraucht = () => !VORSCHAU && dslrAn() && !booth.stream && posiert();

const [flaeche, stift] = leinwand(1, 1);
let strom: MediaStream | undefined;

async function naechstesBild(): Promise<boolean> {
  const antwort = await fetch('/api/kamera/liveview.jpg').catch(() => null);
  const bild = antwort?.ok && (await createImageBitmap(await antwort.blob()).catch(() => null));
  if (!bild) return false;
  const { width, height } = bild;
  if (flaeche.width !== width || flaeche.height !== height)
    Object.assign(flaeche, { width, height });
  stift.drawImage(bild, 0, 0);
  bild.close();
  if (!strom && gebraucht()) {
    strom = flaeche.captureStream();
    cam.srcObject = strom;
  }
  return true;
}

let laeuft = false;

/** Another camera may have been plugged in, and shows already. */
function aufhoeren(): void {
  if (strom && cam.srcObject === strom) bildWegnehmen();
  strom = undefined;
}

async function zeigen(): Promise<void> {
  if (laeuft) return;
  laeuft = true;
  let zuletzt = performance.now();
  while (gebraucht()) {
    const da = await naechstesBild();
    if (da) zuletzt = performance.now();
    // Nobody poses before a picture that stands still.
    else if (performance.now() - zuletzt > STEHT_MS) aufhoeren();
    await warten(da ? PAUSE_MS : NOCHMAL_MS);
  }
  laeuft = false;
}

anStation('schirm', () => {
  if (posiert()) zeigen();
  else aufhoeren();
});
