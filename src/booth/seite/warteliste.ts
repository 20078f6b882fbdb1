/**
 * Pictures that the box has not taken yet. They wait in the browser's own store, which outlives the page:
 * the operator's menu, a reload and a crash take nothing that a guest wanted to keep.
 */
import { speicher } from '../../gaeste/seite/speicher.ts';

/** A picture as it goes to the box, however long it has to wait for that. */
export interface Sendung {
  /** The same for every try: the box may have the picture, and only its answer was lost. */
  kennung: string;
  adresse: string;
  datei: Blob;
  /** When it was taken: it belongs to the party of that time. */
  seit: number;
}

const lager = speicher('vl-booth', 'wartende', { keyPath: 'kennung' });
/** What the browser does not keep waits here, for as long as the page is there. */
const hier = new Map<string, Sendung>();

export async function einreihen(sendung: Sendung): Promise<void> {
  hier.set(sendung.kennung, sendung);
  // Else a browser that runs out of room may clear them away.
  navigator.storage?.persist().catch(() => {});
  try {
    await lager('readwrite', (l) => l.put(sendung));
    hier.delete(sendung.kennung);
  } catch (fehler) {
    console.warn('Das Bild wartet nur auf dieser Seite:', fehler);
  }
}

export function austragen({ kennung }: Sendung): void {
  hier.delete(kennung);
  lager('readwrite', (l) => l.delete(kennung)).catch(() => {});
}

/** In the order in which they were taken. */
export async function wartende(): Promise<Sendung[]> {
  const gelegte = await lager<Sendung[]>('readonly', (l) => l.getAll()).catch(() => []);
  const alle = new Map([...gelegte, ...hier.values()].map((eine) => [eine.kennung, eine]));
  return [...alle.values()].sort((a, b) => a.seit - b.seit);
}
