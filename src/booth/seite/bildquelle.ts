/**
 * One still picture, from the camera of the booth or from a single-lens reflex that the box
 * releases. The reflex may fail, the booth may not: then the built-in camera takes the picture.
 */
import type { Ausloeseantwort } from '../../kamera/gemeinsam/kamera.ts';
import { element } from '../../seite/bau.ts';
import { type Bild, masse, standbild } from '../../seite/bild.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { frist } from '../../seite/frist.ts';
import { durchFilter } from '../../seite/malfilter.ts';
import { inhaltVon, senden } from '../../seite/netz.ts';
import { beiwerk } from './beiwerk.ts';
import { lookAufFoto, rohAufnahme } from './filterwahl.ts';
import { applyChroma, kiHintergrund, verfahren } from './hintergrund.ts';
import { leinwand, loadImageAsync } from './leinwand.ts';
import { cam, drehung, dslrAn, eigeneDrehung, gespiegelt } from './live.ts';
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
  const geschont = booth.stream !== null && performance.now() < kameraSchonzeitBis;
  if (!dslrAn() || geschont) return bildVonEingebauter();
  try {
    return await bildVonSpiegelreflex();
  } catch (fehler) {
    const grund = String((fehler as Error)?.message || fehler).slice(0, 160);
    const ohneErsatz = booth.stream ? undefined : true;
    senden('/api/kamera/ausfall', 'POST', { grund, ohneErsatz }).catch(() => {});
    if (ohneErsatz) throw fehler;
    kameraSchonzeitBis = performance.now() + KAMERA_SCHONZEIT_MS;
    return bildVonEingebauter();
  }
});

type Stift = CanvasRenderingContext2D;

/**
 * People are cut out of the plain picture, whose colours and outlines are still their own, and stand
 * before the backdrop when they get their filter and their costumes.
 */
async function herrichten(
  bild: HTMLCanvasElement,
  anziehen: (stift: Stift) => unknown,
): Promise<HTMLCanvasElement> {
  const art = verfahren();
  const davor = art === 'modell' ? await kiHintergrund(bild) : art ? applyChroma(bild) : bild;
  const [flaeche, stift] = leinwand(davor.width, davor.height);
  durchFilter(stift, rohAufnahme() ? 'none' : booth.filter.css, () => stift.drawImage(davor, 0, 0));
  lookAufFoto(flaeche, stift);
  if (booth.maskenWahl) await anziehen(stift);
  return flaeche;
}

export async function bildVonEingebauter(): Promise<HTMLCanvasElement> {
  // Without a picture of the camera the guest would get an empty sheet. One just plugged in has none yet.
  if (!booth.stream || !cam.videoWidth) throw new Error('Keine Kamera aktiv');
  // Costumes are measured in the very picture that the guest gets.
  const kamera = booth.maskenWahl ? standbild(cam) : cam;
  const flaeche = await herrichten(grabFrame(kamera), (stift) => {
    const [b, h] = masse(kamera);
    const lage = { x: -b / 2, y: -h / 2, s: 1 };
    stift.save();
    aufhaengen(stift, drehung(), gespiegelt());
    beiwerk('VelmarisMasken')?.fuersFoto(stift, kamera, booth.maskenWahl, lage);
    stift.restore();
  });
  const { partikel } = booth.SETTINGS;
  if (partikel?.enabled && partikel.einbrennen) {
    const stift = flaeche.getContext('2d')!;
    beiwerk('VelmarisPartikel')?.zeichnen(stift, flaeche.width, flaeche.height);
  }
  return flaeche;
}

/** Turns a picture about the centre, as the camera hangs. */
function aufhaengen(stift: Stift, grad: number, spiegeln = false): void {
  const { width, height } = stift.canvas;
  stift.translate(width / 2, height / 2);
  if (grad) stift.rotate((grad * Math.PI) / 180);
  if (spiegeln) stift.scale(-1, 1);
}

/** A canvas for a picture of the camera, which is drawn about the centre. */
function gedrehteLeinwand(
  b: number,
  h: number,
  grad: number,
  spiegeln = false,
): [HTMLCanvasElement, Stift] {
  const hochkant = grad === 90 || grad === 270;
  const [flaeche, stift] = hochkant ? leinwand(h, b) : leinwand(b, h);
  aufhaengen(stift, grad, spiegeln);
  return [flaeche, stift];
}

/** What lies on the live picture, in the camera's own pixels. */
const EBENEN = ['lookLive', 'maskenLive'].map((id) => element<HTMLCanvasElement>(id));

/**
 * The camera's moving picture as it hangs, with the filter and the costumes that the guests see, for a
 * recording; `ende` stops what paints it.
 */
export function filmquelle(): { spuren: MediaStreamTrack[]; ende(): void } {
  if (!booth.stream) throw new Error('Keine Kamera aktiv');
  const { filter, lookWahl, maskenWahl } = booth;
  const bemalt = lookWahl || maskenWahl || filter.css !== 'none';
  if (!drehung() && !bemalt) return { spuren: booth.stream.getVideoTracks(), ende() {} };
  const [b, h] = [cam.videoWidth, cam.videoHeight];
  const [flaeche, stift] = gedrehteLeinwand(b, h, eigeneDrehung());
  let bild = 0;
  const malen = () => {
    durchFilter(stift, filter.css, () => stift.drawImage(cam, -b / 2, -h / 2, b, h));
    for (const ebene of EBENEN) {
      if (!ebene.hidden) stift.drawImage(ebene, -b / 2, -h / 2, b, h);
    }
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

/** A picture of the camera as the guest sees it, as in a mirror unless the operator wants it otherwise. */
export function spiegelbild(kamera: Bild, massstab = 1): HTMLCanvasElement {
  const [b = 1280, h = 720] = masse(kamera)
    .filter(Boolean)
    .map((laenge) => Math.round(laenge * massstab));
  const [flaeche, stift] = gedrehteLeinwand(b, h, drehung(), gespiegelt());
  stift.drawImage(kamera, -b / 2, -h / 2, b, h);
  stift.resetTransform();
  return flaeche;
}

const grabFrame = ersetzbar('grabFrame', (kamera: Bild = cam) => spiegelbild(kamera));

async function ausloesen(): Promise<Ausloeseantwort> {
  const antwort = await fetch('/api/kamera/ausloesen', {
    method: 'POST',
    signal: frist(KAMERA_GEDULD_MS),
  }).catch(() => {
    throw new Error(`keine Antwort nach ${KAMERA_GEDULD_MS / 1000} s`);
  });
  const inhalt = await inhaltVon<Ausloeseantwort>(antwort);
  if (!inhalt.ok) throw new Error(inhalt.error || 'Kamera hat nicht ausgelöst');
  return inhalt;
}

/** The reflex shows the real room: its picture is turned, but never mirrored. */
async function bildVonSpiegelreflex(): Promise<HTMLCanvasElement> {
  const { aufrecht, photo } = await ausloesen();
  const bild = await loadImageAsync(`${photo.url}?t=${Date.now()}`);
  if (!bild) throw new Error('Aufnahme nicht lesbar');
  const [b, h] = masse(bild);
  const [flaeche, stift] = gedrehteLeinwand(b, h, aufrecht ? 0 : eigeneDrehung());
  stift.drawImage(bild, -b / 2, -h / 2);
  stift.resetTransform();
  return herrichten(flaeche, async (stift) => {
    const masken = beiwerk('VelmarisMasken');
    if (!booth.maskenWahl || !masken?.bereit()) return;
    try {
      await masken.aufBild(flaeche, stift, booth.maskenWahl);
    } catch (fehler) {
      console.warn('Kostüme auf dem Spiegelreflex-Bild übersprungen:', fehler);
    }
  });
}
