import { leinwand } from '../../seite/leinwand.ts';
import type { Platz } from '../../vorlagen/gemeinsam/vorlage.ts';

export interface Kennzeichen {
  /** Says that a machine made the picture; without it there is no label. */
  text?: string | undefined;
  logo?: HTMLImageElement | null | undefined;
  /** The photo's part of a print sheet; below it stand names and the day. */
  platz?: Platz | undefined;
}

const GANZES: Platz = { x: 0, y: 0, w: 1, h: 1 };

export const KENN_TEXT = 'Mit KI erstellt';
export const GUETE = 0.92;

/** The picture with its label and logo drawn into it, so that they go wherever the picture goes. */
export function gekennzeichnet(
  bild: HTMLImageElement,
  { text, logo, platz = GANZES }: Kennzeichen,
): HTMLCanvasElement {
  const { naturalHeight: H, naturalWidth: W } = bild;
  const [flaeche, stift] = leinwand(W, H);
  const rand = Math.round(W * 0.025);
  const links = platz.x * W + rand;
  const rechts = (platz.x + platz.w) * W - rand;
  const unten = (platz.y + platz.h) * H - rand;
  stift.drawImage(bild, 0, 0);

  if (text) {
    const schrift = Math.max(14, Math.round(W * 0.022));
    const schild = `✦ ${text}`;
    stift.font = `600 ${schrift}px system-ui, sans-serif`;
    const breite = stift.measureText(schild).width + schrift * 1.2;
    const hoehe = schrift * 1.9;
    const oben = unten - hoehe;
    stift.fillStyle = 'rgb(10 9 12 / 62%)';
    stift.beginPath();
    if ('roundRect' in stift) stift.roundRect(links, oben, breite, hoehe, hoehe / 2);
    else (stift as CanvasRenderingContext2D).rect(links, oben, breite, hoehe);
    stift.fill();
    stift.fillStyle = '#fff';
    stift.textBaseline = 'middle';
    stift.fillText(schild, links + schrift * 0.6, oben + hoehe / 2);
  }

  if (logo?.naturalWidth) {
    const massstab = Math.min((W * 0.18) / logo.naturalWidth, (H * 0.14) / logo.naturalHeight);
    const [breite, hoehe] = [logo.naturalWidth * massstab, logo.naturalHeight * massstab];
    stift.drawImage(logo, rechts - breite, unten - hoehe, breite, hoehe);
  }
  return flaeche;
}
