import { gemerkt, merken } from '../../seite/gemerkt.ts';

/** One picture in the guest's own album of the evening, which only the phone's browser keeps. */
export interface Albumbild {
  /** File name of the picture on the box. */
  n: string;
  /** How it came into the album. */
  v: 'qr' | 'hoch' | 'selfie' | 'einweg';
  /** When it was added, in milliseconds since 1970. */
  t: number;
}

const ALBUM = 'vl-mein-abend';
const HOECHSTENS = 400;

export function albumLesen(): Albumbild[] {
  const liste = gemerkt<Albumbild[]>(ALBUM);
  return Array.isArray(liste) ? liste : [];
}

/** Adds a picture that the album lacks. */
export function insAlbum(n: string, v: Albumbild['v']): void {
  const album = albumLesen();
  if (!n || album.some((bild) => bild?.n === n)) return;
  merken(ALBUM, [...album, { n, v, t: Date.now() }].slice(-HOECHSTENS));
}
