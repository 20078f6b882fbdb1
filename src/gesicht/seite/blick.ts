/** What a guest is told while they line up their face in the live picture. */
import { leinwand } from '../../seite/leinwand.ts';

export interface Blick {
  stand: 'ok' | 'keins' | 'mehrere' | 'klein' | 'dunkel';
  text: string;
}

export const KAMERA_STARTET: Blick = { stand: 'keins', text: 'Kamera startet …' };

const PROBE = 32;
const DUNKEL_UNTER = 55;
/** A second face of more than this share of the first is somebody beside, not somebody behind. */
const DANEBEN = 0.6;
const MINDESTBREITE = 0.22;

let probe: CanvasRenderingContext2D | undefined;

/** Mean brightness of the live picture, from 0 to 255. */
export function helligkeit(video: HTMLVideoElement): number {
  probe ??= leinwand(PROBE, PROBE, { willReadFrequently: true })[1];
  probe.drawImage(video, 0, 0, PROBE, PROBE);
  const { data } = probe.getImageData(0, 0, PROBE, PROBE);
  let summe = 0;
  for (let i = 0; i < data.length; i += 4) {
    summe += 0.299 * data[i]! + 0.587 * data[i + 1]! + 0.114 * data[i + 2]!;
  }
  return summe / PROBE ** 2;
}

/** `gesichter` are the boxes of all faces, the largest first. */
export function blickUrteil(
  hell: number,
  [erstes, zweites]: readonly { w: number; h: number }[],
  breite: number,
): Blick {
  if (hell < DUNKEL_UNTER) return { stand: 'dunkel', text: 'Mehr Licht, bitte' };
  if (!erstes) return { stand: 'keins', text: 'Gesicht in den Kreis' };
  if (zweites && zweites.w * zweites.h > DANEBEN * erstes.w * erstes.h) {
    return { stand: 'mehrere', text: 'Bitte allein ins Bild' };
  }
  if (erstes.w < MINDESTBREITE * breite) return { stand: 'klein', text: 'Etwas näher ran' };
  return { stand: 'ok', text: 'Perfekt, kurz stillhalten' };
}
