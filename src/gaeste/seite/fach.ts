/**
 * A drawer in the guest's browser for what was typed, recorded or photographed, until the box has it.
 * Phones end a page in the background whenever they need its memory, also while their camera is open.
 */
export interface Fach<T> {
  /** What was left there, or null. */
  lesen(): Promise<T | null>;
  legen(inhalt: T): Promise<void>;
  leeren(): Promise<void>;
}

interface Eintrag<T> {
  inhalt: T;
  seit: number;
}

const DATENBANK = 'vl-gast';
const FAECHER = 'faecher';
/** Another party's box may answer under the same address. */
const GILT_MS = 24 * 60 * 60_000;

const erledigt = <T>(anfrage: IDBRequest<T>): Promise<T> =>
  new Promise((fertig, scheitern) => {
    anfrage.onsuccess = () => fertig(anfrage.result);
    anfrage.onerror = () => scheitern(anfrage.error);
  });

let datenbank: Promise<IDBDatabase> | undefined;
function oeffnen(): Promise<IDBDatabase> {
  if (!datenbank) {
    const anfrage = indexedDB.open(DATENBANK, 1);
    anfrage.onupgradeneeded = () => anfrage.result.createObjectStore(FAECHER);
    datenbank = erledigt(anfrage);
  }
  return datenbank;
}

async function im<T>(
  modus: IDBTransactionMode,
  tun: (faecher: IDBObjectStore) => IDBRequest<T>,
): Promise<T | null> {
  try {
    return await erledigt(tun((await oeffnen()).transaction(FAECHER, modus).objectStore(FAECHER)));
  } catch {
    // A private window may keep nothing. The page then holds it for as long as it is open.
    return null;
  }
}

export const fach = <T>(name: string): Fach<T> => ({
  async lesen() {
    const eintrag = await im<Eintrag<T> | undefined>('readonly', (f) => f.get(name));
    return eintrag && eintrag.seit > Date.now() - GILT_MS ? eintrag.inhalt : null;
  },
  async legen(inhalt) {
    await im('readwrite', (f) => f.put({ inhalt, seit: Date.now() }, name));
  },
  async leeren() {
    await im('readwrite', (f) => f.delete(name));
  },
});
