/** The guest's own album of the evening: names of pictures, kept in the phone's browser alone. */
export interface Albumbild {
  /** File name of the picture on the box. */
  n: string;
  /** How it came into the album. */
  v: 'qr' | 'hoch' | 'selfie' | 'einweg';
  /** When it was added, in milliseconds since 1970. */
  t: number;
}

const GEMERKT = 'vl-mein-abend';
const HOECHSTENS = 400;

export function albumLesen(): Albumbild[] {
  try {
    const liste = JSON.parse(localStorage.getItem(GEMERKT) ?? '[]');
    return Array.isArray(liste) ? liste : [];
  } catch {
    return [];
  }
}

/** Adds pictures that the album lacks. Without browser storage nothing is remembered. */
export function insAlbum(namen: readonly string[], v: Albumbild['v']): void {
  const liste = albumLesen();
  const bekannt = new Set(liste.map(({ n }) => n));
  const neue = [...new Set(namen)].filter((n) => n && !bekannt.has(n));
  if (neue.length === 0) return;
  const t = Date.now();
  const album = [...liste, ...neue.map((n) => ({ n, v, t }))].slice(-HOECHSTENS);
  try {
    localStorage.setItem(GEMERKT, JSON.stringify(album));
  } catch {}
}
