import { inflateRawSync } from 'node:zlib';

export interface ZipEintrag {
  name: string;
  /** Unpacked when it is read: all at once would hold up the guests. */
  readonly inhalt: Buffer;
}

const ENDE = 0x06054b50;
const ZENTRAL = 0x02014b50;
const LOKAL = 0x04034b50;
/** The longest comment that may follow the end record, and the record itself. */
const SUCHWEITE = 66_000;

const VERFAHREN: Partial<Record<number, (daten: Buffer) => Buffer>> = {
  0: (daten) => daten,
  8: (daten) => inflateRawSync(daten),
};

/**
 * The entries of an archive, in the order of its central directory: only that is sure to hold the
 * sizes. Reads what the publisher's packer writes, so no encryption, no parts, no ZIP64.
 */
export function zipLesen(archiv: Buffer): ZipEintrag[] {
  let ende = archiv.length - 22;
  const frueheste = Math.max(0, archiv.length - SUCHWEITE);
  while (ende >= frueheste && archiv.readUInt32LE(ende) !== ENDE) ende--;
  if (ende < frueheste) throw new Error('Kein ZIP (Zentralverzeichnis nicht gefunden)');

  const eintraege: ZipEintrag[] = [];
  let kopf = archiv.readUInt32LE(ende + 16);
  for (let rest = archiv.readUInt16LE(ende + 10); rest > 0; rest--) {
    if (archiv.readUInt32LE(kopf) !== ZENTRAL) throw new Error('Zentralverzeichnis beschädigt');
    const verfahren = archiv.readUInt16LE(kopf + 10);
    const gepackt = archiv.readUInt32LE(kopf + 20);
    const namenslaenge = archiv.readUInt16LE(kopf + 28);
    const zusatz = archiv.readUInt16LE(kopf + 30) + archiv.readUInt16LE(kopf + 32);
    const lokal = archiv.readUInt32LE(kopf + 42);
    const name = archiv.toString('utf8', kopf + 46, kopf + 46 + namenslaenge);
    kopf += 46 + namenslaenge + zusatz;

    if (archiv.readUInt32LE(lokal) !== LOKAL) throw new Error(`Eintrag beschädigt: ${name}`);
    const beginn = lokal + 30 + archiv.readUInt16LE(lokal + 26) + archiv.readUInt16LE(lokal + 28);
    const daten = archiv.subarray(beginn, beginn + gepackt);
    const auspacken = VERFAHREN[verfahren];
    if (!auspacken) throw new Error(`Unbekanntes Packverfahren ${verfahren} bei ${name}`);
    eintraege.push({
      name,
      get inhalt() {
        return auspacken(daten);
      },
    });
  }
  return eintraege;
}
