import { warten } from './bereit.ts';

const TAKT_MS = 5000;
const STILL_MS = 8000;

/**
 * Calls once when a camera is lost: its cable was pulled, or it hangs, as some do after the computer
 * slept. Such a one is still there, only its picture stands still until it is opened anew.
 */
export async function beiKameraende(
  video: HTMLVideoElement,
  strom: MediaStream,
  verloren: () => void,
): Promise<void> {
  strom.getVideoTracks()[0]?.addEventListener('ended', verloren);
  let [bilder, seit] = [-1, 0];
  while (video.srcObject === strom) {
    await warten(TAKT_MS);
    const { totalVideoFrames } = video.getVideoPlaybackQuality();
    // This clock goes on where a test holds the page's own, as the camera does.
    const jetzt = Number(document.timeline.currentTime);
    // Some browsers count no pictures of a camera, and a page that nobody sees gets none.
    const ungewiss = totalVideoFrames === 0 || document.hidden;
    if (totalVideoFrames !== bilder || ungewiss) [bilder, seit] = [totalVideoFrames, jetzt];
    else if (jetzt - seit >= STILL_MS && video.srcObject === strom) {
      for (const spur of strom.getTracks()) spur.stop();
      verloren();
      return;
    }
  }
}

/**
 * Whether a camera that did not open may do so soon: another program holds it, or the system is not
 * done yet with one just plugged in. No event tells when it is free.
 */
export const istBesetzt = (fehler: unknown): boolean =>
  ['NotReadableError', 'AbortError'].includes((fehler as Error)?.name);
