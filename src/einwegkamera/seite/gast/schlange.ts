/**
 * Shots that lie on this phone until the box has them, in its storage and not in its memory: clips
 * would fill it. Only where the phone keeps nothing, the page holds them.
 */
import { speicher } from '../../../gaeste/seite/speicher.ts';

export interface Aufnahme {
  /** By it the box knows a shot that it already has. */
  id: string;
  code: string;
  gast: string;
  typ: string;
  /** When it was taken, in milliseconds. */
  t: number;
  /** Taken from the phone's own pictures. */
  quelle?: 'galerie';
  /** The shot itself, where the phone keeps nothing. */
  blob?: Blob;
}

/** In a private window, an iPhone keeps bytes but no files. */
type Gemerkt = Aufnahme & { bytes?: ArrayBuffer };

const lager = speicher('vl-einweg', 'warte', { keyPath: 'id' });
const wartende = new Map<string, Aufnahme>();
/** The storage may give back what it was told to forget. */
const erledigte = new Set<string>();

const derKamera = (code: string) => [...wartende.values()].filter((a) => a.code === code);

export const wartend = (code: string): number => derKamera(code).length;

/** They reach the box in the order of the film. */
export const naechste = (code: string, ohne: ReadonlySet<Aufnahme>): Aufnahme | undefined =>
  derKamera(code)
    .filter((aufnahme) => !ohne.has(aufnahme))
    .sort((a, b) => a.t - b.t)[0];

/** Finds what an earlier page left behind. */
export async function wiederfinden(): Promise<void> {
  const neu = (id: unknown) => !erledigte.has(String(id)) && !wartende.has(String(id));
  try {
    const ids = await lager('readonly', (l) => l.getAllKeys());
    // What is known already is not read again and again: it may be bytes.
    if (!ids.some(neu)) return;
    const gemerkte = await lager<Gemerkt[]>('readonly', (l) => l.getAll());
    for (const { blob, bytes, ...aufnahme } of gemerkte) {
      if (neu(aufnahme.id)) wartende.set(aufnahme.id, aufnahme);
    }
  } catch {
    // A phone that keeps nothing has left nothing behind.
  }
}

/**
 * Nothing when another page of this phone has brought it to the box meanwhile. Fails when the phone
 * can't read it now; sent off all the same, it would look like a dead spot.
 */
export async function inhaltVon({ blob, id, typ }: Aufnahme): Promise<Blob | undefined> {
  if (blob) return blob;
  const gemerkt = await lager<Gemerkt | undefined>('readonly', (l) => l.get(id));
  await gemerkt?.blob?.slice(0, 1).arrayBuffer();
  const datei = gemerkt?.blob ?? gemerkt?.bytes;
  // Some phones forget the type of a file that they kept.
  return datei && new Blob([datei], { type: typ });
}

const zufall = () => Math.random().toString(36).slice(2, 8);

/** Ends once the shot is safe on the phone; where the phone keeps nothing, the page holds it. */
export async function einreihen({
  blob,
  ...angaben
}: Pick<Aufnahme, 'code' | 'gast' | 'quelle'> & { blob: Blob }): Promise<void> {
  const t = Date.now();
  const id = t.toString(36) + zufall();
  const aufnahme: Aufnahme = { ...angaben, id, typ: blob.type, t };
  const ablegen = (inhalt: Pick<Gemerkt, 'blob' | 'bytes'>) =>
    lager('readwrite', (l) => l.put({ ...aufnahme, ...inhalt }));
  const sicher = await ablegen({ blob })
    .catch(async () => ablegen({ bytes: await blob.arrayBuffer() }))
    .catch(() => null);
  // Another look may have found it there and brought it to the box already.
  if (!erledigte.has(id)) wartende.set(id, sicher ? aufnahme : { ...aufnahme, blob });
}

export function erledigt({ id }: Aufnahme): void {
  wartende.delete(id);
  erledigte.add(id);
  lager('readwrite', (l) => l.delete(id)).catch(() => {});
}
