/** Makes a picture as small as the website needs it, so that no visitor waits for a phone's photo. */
import type { Kasten } from '../../../../marke/logo/gemeinsam/bild.ts';
import { aufWeiss, bildOeffnen, bildZeichnen } from '../../../../seite/bilddatei.ts';
import { leinwand } from '../../../../seite/leinwand.ts';

export type Bildart = 'logo' | 'titel' | 'ueber' | 'galerie' | 'abschnitt';

const KANTE = 2000;
const KANTE_LOGO = 800;
const GUETE = 0.85;

/** What came is no picture; another try would not help. */
export class KeinBild extends Error {}

/** What iPhones take, which their owners can't tell from any other photo. */
const HEIC = /hei[cf]/i;

/** Which of several files it was, and what helps. */
export function unlesbar({ message }: KeinBild, { name, type }: File): KeinBild {
  const hilfe = HEIC.test(type + name)
    ? ' HEIC-Fotos vom iPhone speicherst du vorher als JPEG.'
    : '';
  return new KeinBild(`${name}: ${message}${hilfe}`);
}

/** A file that has moved meanwhile, or a folder, fails here. */
async function pruefen(datei: Blob): Promise<void> {
  try {
    await datei.slice(0, 1).arrayBuffer();
  } catch {
    throw new KeinBild('Die Datei ließ sich nicht lesen.');
  }
}

/** The canvas as a data address: transparent where that may stay, else on white. */
function adresseVon(flaeche: HTMLCanvasElement, durchsichtig = false): string {
  if (durchsichtig) return flaeche.toDataURL('image/png');
  return aufWeiss(flaeche).toDataURL('image/jpeg', GUETE);
}

export async function verkleinern(datei: Blob, art: Bildart): Promise<string> {
  await pruefen(datei);
  const logo = art === 'logo';
  const flaeche = await bildZeichnen(datei, logo ? KANTE_LOGO : KANTE).catch(() => {
    throw new KeinBild('Das ist kein Bild, das der Browser lesen kann.');
  });
  return adresseVon(flaeche, logo && /png|svg/.test(datei.type));
}

/** The part of a picture that lies within the frame. */
export async function ausgeschnitten(datei: Blob, { b, h, x, y }: Kasten): Promise<string> {
  const bild = await bildOeffnen(datei);
  const [flaeche, stift] = leinwand(b, h);
  stift.drawImage(bild, x, y, b, h, 0, 0, b, h);
  return adresseVon(flaeche);
}
