import { geduldEndet } from '../../seite/frist.ts';

type Griff<T> = (lager: IDBObjectStore) => IDBRequest<T>;

/** Ends once the browser did what it was asked; fails when it keeps nothing, as in some private windows. */
export type Speicher = <T>(modus: IDBTransactionMode, tun: Griff<T>) => Promise<T>;

/** No guest waits for a storage that does not answer. */
const GEDULD_MS = 1500;

function oeffnen(name: string, lager: string, art?: IDBObjectStoreParameters) {
  return new Promise<IDBDatabase>((fertig, scheitern) => {
    const anfrage = indexedDB.open(name, 1);
    anfrage.onupgradeneeded = () => anfrage.result.createObjectStore(lager, art);
    anfrage.onsuccess = () => fertig(anfrage.result);
    anfrage.onerror = () => scheitern(anfrage.error);
  });
}

/** One store in a database of the guest's browser. */
export function speicher(name: string, lager: string, art?: IDBObjectStoreParameters): Speicher {
  let datenbank: Promise<IDBDatabase> | undefined;

  async function greifen<T>(modus: IDBTransactionMode, tun: Griff<T>): Promise<T> {
    try {
      datenbank ??= oeffnen(name, lager, art);
      // Strict: what is kept must be there after the battery died.
      const vorgang = (await datenbank).transaction(lager, modus, { durability: 'strict' });
      const anfrage = tun(vorgang.objectStore(lager));
      // An iPhone keeps a page that is left for the way back: what is still open there would block the
      // storage for all pages that come after it. Old browsers commit by themselves alone.
      vorgang.commit?.();
      await new Promise<void>((fertig, scheitern) => {
        // What can't be kept no longer stops a transaction that is already being committed.
        anfrage.onerror = () => scheitern(anfrage.error);
        vorgang.oncomplete = () => fertig();
        vorgang.onabort = () => scheitern(vorgang.error);
      });
      return anfrage.result;
    } catch (fehler) {
      datenbank = undefined;
      throw fehler;
    }
  }

  return (modus, tun) => {
    const versuch = () => greifen(modus, tun);
    const stille = geduldEndet(GEDULD_MS).then(() => {
      throw new Error(`${name} does not answer`);
    });
    // After a while in the background a phone may have cut the line to its storage; a new one holds.
    return Promise.race([versuch().catch(versuch), stille]);
  };
}
