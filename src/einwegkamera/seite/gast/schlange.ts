/**
 * Shots that lie on this phone until the box has them. The page works with those in its memory; the
 * copy in the phone's storage outlives the page and an empty battery.
 */
import { speicher } from '../../../gaeste/seite/speicher.ts';

export interface Aufnahme {
  /** By it the box knows a shot that it already has. */
  id: string;
  code: string;
  gast: string;
  typ: string;
  blob: Blob;
  /** When it was taken, in milliseconds. */
  t: number;
  /** Taken from the phone's own pictures. */
  quelle?: 'galerie';
}

/** In a private window, an iPhone keeps bytes but no files. Earlier pages kept the file. */
type Gemerkt = Omit<Aufnahme, 'blob'> & { bytes?: ArrayBuffer; blob?: Blob };

const lager = speicher('vl-einweg', 'warte', { keyPath: 'id' });
const wartende = new Map<string, Aufnahme>();
/** The storage may give back what it was told to forget. */
const erledigte = new Set<string>();

const derKamera = (code: string) => [...wartende.values()].filter((a) => a.code === code);

export const wartend = (code: string): number => derKamera(code).length;

/** They reach the box in the order of the film. */
export const naechste = (code: string): Aufnahme | undefined =>
  derKamera(code).sort((a, b) => a.t - b.t)[0];

/** Finds what an earlier page left behind. */
export async function wiederfinden(): Promise<void> {
  const gemerkte = await lager<Gemerkt[]>('readonly', (l) => l.getAll()).catch(() => []);
  for (const { blob, bytes = new ArrayBuffer(), ...angaben } of gemerkte) {
    const { id, typ } = angaben;
    if (erledigte.has(id) || wartende.has(id)) continue;
    wartende.set(id, { ...angaben, blob: blob ?? new Blob([bytes], { type: typ }) });
  }
}

const zufall = () => Math.random().toString(36).slice(2, 8);

/** Ends once the shot is safe on the phone; where the phone keeps nothing, the page holds it. */
export async function einreihen(
  angaben: Pick<Aufnahme, 'blob' | 'code' | 'gast' | 'quelle'>,
): Promise<void> {
  const t = Date.now();
  const aufnahme: Aufnahme = {
    ...angaben,
    id: t.toString(36) + zufall(),
    typ: angaben.blob.type,
    t,
  };
  const { blob, ...rest } = aufnahme;
  await blob
    .arrayBuffer()
    .then((bytes) => lager('readwrite', (l) => l.put({ ...rest, bytes })))
    .catch(() => {});
  wartende.set(aufnahme.id, aufnahme);
}

export function erledigt({ id }: Aufnahme): void {
  wartende.delete(id);
  erledigte.add(id);
  lager('readwrite', (l) => l.delete(id)).catch(() => {});
}
