import { leinwand } from '../../seite/leinwand.ts';

/** Shows the front camera in a video; answers how to close it, or nothing where there is none to be had. */
export async function frontkamera(video: HTMLVideoElement): Promise<(() => void) | null> {
  try {
    const strom = await navigator.mediaDevices.getUserMedia({
      video: { facingMode: 'user', width: { ideal: 960 } },
    });
    video.srcObject = strom;
    video.play().catch(() => {});
    return () => {
      for (const spur of strom.getTracks()) spur.stop();
      if (video.srcObject === strom) video.srcObject = null;
    };
  } catch {
    // Refused, missing, or a page without a lock: browsers lend the camera to secure pages alone.
    return null;
  }
}

/** What the camera shows now, as it is and not as in a mirror; nothing before its first picture. */
export function standbild(video: HTMLVideoElement): HTMLCanvasElement | null {
  if (!video.videoWidth) return null;
  const [flaeche, stift] = leinwand(video.videoWidth, video.videoHeight);
  stift.drawImage(video, 0, 0);
  return flaeche;
}
