import { warten } from '../../seite/bereit.ts';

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
/** No guest waits for a storage that does not answer. */
const GEDULD_MS = 1500;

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

type Griff<T> = (faecher: IDBObjectStore) => IDBRequest<T>;

async function greifen<T>(modus: IDBTransactionMode, tun: Griff<T>): Promise<T> {
  try {
    return await erledigt(tun((await oeffnen()).transaction(FAECHER, modus).objectStore(FAECHER)));
  } catch (fehler) {
    datenbank = undefined;
    throw fehler;
  }
}

/** Null when the browser keeps nothing, as in a private window: the page then holds it while it is open. */
async function im<T>(modus: IDBTransactionMode, tun: Griff<T>): Promise<T | null> {
  const versuch = () => greifen(modus, tun);
  // After a while in the background a phone may have cut the line to its storage; a new one holds.
  const ergebnis = versuch().catch(versuch);
  return Promise.race([ergebnis.catch(() => null), warten(GEDULD_MS).then(() => null)]);
}

export const fach = <T>(name: string): Fach<T> => ({
  async lesen() {
    const eintrag = await im<Eintrag<T> | undefined>('readonly', (f) => f.get(name));
    if (!eintrag) return null;
    if (eintrag.seit > Date.now() - GILT_MS) return eintrag.inhalt;
    await this.leeren();
    return null;
  },
  async legen(inhalt) {
    await im('readwrite', (f) => f.put({ inhalt, seit: Date.now() }, name));
  },
  async leeren() {
    await im('readwrite', (f) => f.delete(name));
  },
});
