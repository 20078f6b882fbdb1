// Unsaved work, kept in this browser so that a closed tab or an empty battery loses nothing.
import type { Stand } from './verlauf.ts';

export interface Entwurf extends Stand {
  zeit: number;
}

const FACH = 'entwuerfe';
/** Older work is forgotten by the one who left it. */
const HOECHSTALTER_MS = 30 * 24 * 3_600_000;

const erledigt = <T>(auftrag: IDBRequest<T>): Promise<T> =>
  new Promise((fertig, scheitern) => {
    auftrag.onsuccess = () => fertig(auftrag.result);
    auftrag.onerror = () => scheitern(auftrag.error);
  });

let lager: Promise<IDBDatabase> | undefined;

async function fach(modus: IDBTransactionMode): Promise<IDBObjectStore> {
  if (!lager) {
    const oeffnen = indexedDB.open('velmaris-layout-editor', 1);
    oeffnen.onupgradeneeded = () => oeffnen.result.createObjectStore(FACH);
    lager = erledigt(oeffnen);
  }
  return (await lager).transaction(FACH, modus).objectStore(FACH);
}

/** Does not wait for the answer before it commits: a closing tab no longer hears one. */
async function schreiben<T>(tun: (ort: IDBObjectStore) => IDBRequest<T>): Promise<void> {
  const ort = await fach('readwrite');
  const geschrieben = erledigt(tun(ort));
  ort.transaction.commit();
  await geschrieben;
}

export const entwurfBehalten = ({ tpl, layout }: Stand): Promise<void> =>
  schreiben((ort) => ort.put({ tpl, layout, zeit: Date.now() }, tpl.id));

export const entwurfVergessen = (id: string): Promise<void> => schreiben((ort) => ort.delete(id));

/** What was left unsaved, the newest first; nothing where the browser keeps nothing. */
export async function entwuerfe(): Promise<Entwurf[]> {
  try {
    const alle: Entwurf[] = await erledigt((await fach('readonly')).getAll());
    for (const { tpl, zeit } of alle) {
      if (Date.now() - zeit > HOECHSTALTER_MS) entwurfVergessen(tpl.id);
    }
    return alle.sort((a, b) => b.zeit - a.zeit);
  } catch {
    return [];
  }
}
