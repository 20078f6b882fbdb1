/**
 * One still picture, from the camera of the booth or from a single-lens reflex that the box
 * releases. The reflex may fail, the booth may not: then the built-in camera takes the picture.
 */

import { standbild } from '../../seite/bild.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { senden } from '../../seite/netz.ts';
import { beiwerk } from './beiwerk.ts';
import { applyChroma, kiHintergrund, verfahren } from './hintergrund.ts';
import { leinwand, loadImageAsync } from './leinwand.ts';
import { cam, drehung, dslrAn, gespiegelt } from './live.ts';
import { lookAufFoto, rohAufnahme } from './looks.ts';
import { booth } from './stand.ts';

const KAMERA_GEDULD_MS = 12_000;
/** After a failure the next guests don't wait for the reflex again for a while. */
const KAMERA_SCHONZEIT_MS = 120_000;
let kameraSchonzeitBis = 0;

declare global {
  interface Window {
    /** Lets the next shot try the reflex again at once. */
    VL_KAMERA_SCHONZEIT_ENDE(): true;
  }
}
window.VL_KAMERA_SCHONZEIT_ENDE = () => {
  kameraSchonzeitBis = 0;
  return true;
};

export const bildHolen = ersetzbar('bildHolen', async (): Promise<HTMLCanvasElement> => {
  const geschont = booth.stream !== null && Date.now() < kameraSchonzeitBis;
  if (!dslrAn() || geschont) return bildVonEingebauter();
  try {
    return await bildVonSpiegelreflex();
  } catch (fehler) {
    if (!booth.stream) throw fehler;
    kameraSchonzeitBis = Date.now() + KAMERA_SCHONZEIT_MS;
    const grund = String((fehler as Error)?.message || fehler).slice(0, 160);
    senden('/api/kamera/ausfall', 'POST', { grund }).catch(() => {});
    return bildVonEingebauter();
  }
});

export async function bildVonEingebauter(): Promise<HTMLCanvasElement> {
  // Without a picture of the camera the guest would get an empty sheet.
  if (!booth.stream) throw new Error('Keine Kamera aktiv');
  const bild = grabFrame();
  return verfahren() === 'modell' ? kiHintergrund(bild) : bild;
}

/** A canvas for a picture as the camera hangs, with the context turned about its centre. */
function gedrehteLeinwand(
  b: number,
  h: number,
  grad = drehung(),
): [HTMLCanvasElement, CanvasRenderingContext2D] {
  const hochkant = grad === 90 || grad === 270;
  const [flaeche, stift] = hochkant ? leinwand(h, b) : leinwand(b, h);
  stift.translate(flaeche.width / 2, flaeche.height / 2);
  if (grad) stift.rotate((grad * Math.PI) / 180);
  return [flaeche, stift];
}

/** The camera's moving picture as it hangs, for a recording; `ende` stops what turns it. */
export function filmquelle(): { spuren: MediaStreamTrack[]; ende(): void } {
  if (!booth.stream) throw new Error('Keine Kamera aktiv');
  if (!drehung()) return { spuren: booth.stream.getVideoTracks(), ende() {} };
  // The operator has turned the mirror image until it stood; the camera's own turns the other way.
  const grad = gespiegelt() ? -drehung() : drehung();
  const [b, h] = [cam.videoWidth, cam.videoHeight];
  const [flaeche, stift] = gedrehteLeinwand(b, h, (grad + 360) % 360);
  let bild = 0;
  const malen = () => {
    stift.drawImage(cam, -b / 2, -h / 2, b, h);
    bild = requestAnimationFrame(malen);
  };
  malen();
  const spuren = flaeche.captureStream(30).getVideoTracks();
  return {
    spuren,
    ende() {
      cancelAnimationFrame(bild);
      for (const spur of spuren) spur.stop();
    },
  };
}

const farbfilter = (): string => (rohAufnahme() ? 'none' : booth.filter.css);

/** What the guest sees at this moment, with everything on it that works at once. */
const grabFrame = ersetzbar('grabFrame', (): HTMLCanvasElement => {
  const [b, h] = [cam.videoWidth || 1280, cam.videoHeight || 720];
  // Costumes are measured in the very picture that the guest gets.
  const kamera = booth.maskenWahl && cam.videoWidth ? standbild(cam) : cam;
  const [flaeche, stift] = gedrehteLeinwand(b, h);
  if (gespiegelt()) stift.scale(-1, 1);
  stift.filter = farbfilter();
  stift.drawImage(kamera, -b / 2, -h / 2, b, h);
  stift.filter = 'none';

  const lage = stift.getTransform();
  stift.resetTransform();
  lookAufFoto(flaeche, stift);
  if (booth.maskenWahl) {
    stift.setTransform(lage);
    beiwerk('VelmarisMasken')?.fuersFoto(stift, kamera, booth.maskenWahl, {
      x: -b / 2,
      y: -h / 2,
      s: 1,
    });
    stift.resetTransform();
  }
  const { partikel } = booth.SETTINGS;
  if (partikel?.enabled && partikel.einbrennen) {
    beiwerk('VelmarisPartikel')?.zeichnen(stift, flaeche.width, flaeche.height);
  }
  return verfahren() === 'farbe' ? applyChroma(flaeche) : flaeche;
});

async function ausloesen(): Promise<string> {
  const antwort = await fetch('/api/kamera/ausloesen', {
    method: 'POST',
    signal: AbortSignal.timeout(KAMERA_GEDULD_MS),
  }).catch(() => {
    throw new Error(`keine Antwort nach ${KAMERA_GEDULD_MS / 1000} s`);
  });
  const { photo, error } = await antwort.json().catch(() => ({}));
  if (!antwort.ok) throw new Error(error || 'Kamera hat nicht ausgelöst');
  return photo?.url ?? '';
}

/** The reflex shows the real room: its picture is turned, but never mirrored. */
async function bildVonSpiegelreflex(): Promise<HTMLCanvasElement> {
  const bild = await loadImageAsync(`${await ausloesen()}?t=${Date.now()}`);
  if (!bild) throw new Error('Aufnahme nicht lesbar');
  const [b, h] = [bild.naturalWidth, bild.naturalHeight];
  const [flaeche, stift] = gedrehteLeinwand(b, h);
  stift.filter = farbfilter();
  stift.drawImage(bild, -b / 2, -h / 2);
  stift.filter = 'none';
  stift.resetTransform();
  lookAufFoto(flaeche, stift);

  const masken = beiwerk('VelmarisMasken');
  if (booth.maskenWahl && masken?.bereit()) {
    try {
      await masken.aufBild(flaeche, stift, booth.maskenWahl);
    } catch (fehler) {
      console.warn('Kostüme auf dem Spiegelreflex-Bild übersprungen:', fehler);
    }
  }
  const art = verfahren();
  if (!art) return flaeche;
  return art === 'modell' ? kiHintergrund(flaeche) : applyChroma(flaeche);
}
