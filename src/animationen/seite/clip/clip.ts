import { bildlauf, leinwand } from '../../../seite/leinwand.ts';

/** How long a damaged clip may keep everybody waiting for a single answer. */
const GEDULD_MS = 5000;
/** What a clip without a length is taken for. */
const UNBEKANNT_S = 3;
/** A camera that got stuck leaves a single picture, which is no clip. */
const KUERZESTE_S = 0.1;
const NICHT_GELADEN = 'Video konnte nicht geladen werden';

export interface Clip {
  video: HTMLVideoElement;
  /** Seconds. */
  laenge: number;
  /** Stops it and gives its memory back. */
  frei(): void;
}

/** Completes with the event; fails when the clip does, or when it says nothing for too long. */
export function ereignis(
  video: HTMLVideoElement,
  name: keyof HTMLMediaElementEventMap,
  sonst: string,
  ms = GEDULD_MS,
): Promise<void> {
  return new Promise((fertig, scheitern) => {
    const aufgeben = () => scheitern(new Error(sonst));
    const uhr = setTimeout(aufgeben, ms);
    video.addEventListener('error', aufgeben, { once: true });
    video.addEventListener(
      name,
      () => {
        clearTimeout(uhr);
        fertig();
      },
      { once: true },
    );
  });
}

export async function springen(video: HTMLVideoElement, sekunde: number): Promise<void> {
  const da = ereignis(video, 'seeked', 'Video bricht ab');
  video.currentTime = sekunde;
  await da;
}

/** Recorded clips know their length only after they have been wound to the end. */
async function vermessen(video: HTMLVideoElement): Promise<void> {
  const bekannt = () => Number.isFinite(video.duration) && video.duration > 0;
  if (bekannt()) return;
  await springen(video, 1e9).catch(() => {});
  await springen(video, 0).catch(() => {});
}

/** A silent player of the clip, ready at its beginning. */
export async function clipLaden(datei: Blob): Promise<Clip> {
  const adresse = URL.createObjectURL(datei);
  const video = document.createElement('video');
  const frei = () => {
    video.pause();
    URL.revokeObjectURL(adresse);
  };
  video.muted = true;
  video.playsInline = true;
  video.preload = 'auto';
  const bereit = ereignis(video, 'loadedmetadata', NICHT_GELADEN, 15_000);
  video.src = adresse;
  try {
    await bereit;
    await vermessen(video);
    // Of a film whose coding it does not know, a browser plays the sound alone.
    const ohneBild = video.videoWidth === 0;
    if (ohneBild || video.duration < KUERZESTE_S) throw new Error(NICHT_GELADEN);
  } catch (fehler) {
    frei();
    throw fehler;
  }
  const laenge = Number.isFinite(video.duration) ? video.duration : UNBEKANNT_S;
  return { video, laenge, frei };
}

/** A surface of the clip's size; portrait when the clip does not tell. */
export const flaecheFuer = ({ videoWidth, videoHeight }: HTMLVideoElement) =>
  leinwand(videoWidth || 720, videoHeight || 960)[1];

/** Plays the clip onto a surface, stretched over all of it; completes at its end. */
export async function abspielen(
  { video, laenge }: Clip,
  stift: CanvasRenderingContext2D,
  tempo = 1,
): Promise<void> {
  const { width, height } = stift.canvas;
  const ende = ereignis(video, 'ended', 'Video bricht ab', (laenge / tempo) * 1000 + 10_000);
  // Whoever learns that the clip does not even start waits for no end.
  ende.catch(() => {});
  video.playbackRate = tempo;
  // A clip without enough of a picture never starts, and says nothing about it.
  await Promise.race([video.play(), ende]);
  bildlauf('clip', () => {
    stift.drawImage(video, 0, 0, width, height);
    return !video.ended && !video.paused;
  });
  await ende;
}
