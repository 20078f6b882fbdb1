import { createHash } from 'node:crypto';
import { type FileHandle, open, stat } from 'node:fs/promises';
import * as zlib from 'node:zlib';
import type { Request, Response } from 'express';
import { Ablehnung } from './ablehnung.ts';

export interface ZipEintrag {
  name: string;
  daten: Uint8Array | string;
}

/** An entry whose content is read from the disk when its turn comes. */
export interface ZipDatei {
  name: string;
  datei: string;
  groesse: number;
}

/** Old programs read no offsets beyond 32 bits; the margin leaves room for headers and names. */
const PKD_ZIP_GRENZE = 3.5 * 1024 ** 3;
/** The format counts to 65,535; the package brings a few pages of its own. */
const DATEIEN_HOECHSTENS = 65_524;

/** Whether files fit into one archive; one that is too large would be broken without a word. */
export const passtInsZip = (dateien: readonly ZipDatei[]) =>
  dateien.length <= DATEIEN_HOECHSTENS &&
  dateien.reduce((summe, { groesse }) => summe + groesse, 0) <= PKD_ZIP_GRENZE;

/** Splits files, in their order, into as few archives as hold them. A single file may still be too large. */
export function inTeilen<D extends ZipDatei>(dateien: readonly D[]): D[][] {
  const teile: D[][] = [];
  let groesse = Number.POSITIVE_INFINITY;
  for (const datei of dateien) {
    groesse += datei.groesse;
    const teil = teile.at(-1);
    if (teil && groesse <= PKD_ZIP_GRENZE && teil.length < DATEIEN_HOECHSTENS) teil.push(datei);
    else {
      teile.push([datei]);
      groesse = datei.groesse;
    }
  }
  return teile;
}

const TABELLE = Uint32Array.from({ length: 256 }, (_, c) => {
  for (let bit = 0; bit < 8; bit++) c = c & 1 ? 0xedb88320 ^ (c >>> 1) : c >>> 1;
  return c;
});

function crcInWorten(daten: Uint8Array, bisher = 0): number {
  let c = ~bisher;
  for (const byte of daten) c = TABELLE[(c ^ byte) & 0xff]! ^ (c >>> 8);
  return ~c >>> 0;
}

/** The checksum of ZIP; give the result for what stands before to go on from there. */
export const crc32: (daten: Uint8Array, bisher?: number) => number =
  (zlib as { crc32?: typeof crcInWorten }).crc32 ?? crcInWorten;

interface Stempel {
  flags: number;
  zeit: number;
  datum: number;
}

/** Without it, a reader takes names for those of an old code page. */
const NAMEN_IN_UTF8 = 0x0800;

/** The first day that the format knows: the same pictures always give the same archive. */
const OHNE_ZEIT: Stempel = { flags: 0, zeit: 0, datum: 0x21 };

/** The current local time, and names in UTF-8. */
function jetzt(): Stempel {
  const d = new Date();
  return {
    flags: NAMEN_IN_UTF8,
    zeit: (d.getHours() << 11) | (d.getMinutes() << 5) | (d.getSeconds() >> 1),
    datum: ((d.getFullYear() - 1980) << 9) | ((d.getMonth() + 1) << 5) | d.getDate(),
  };
}

/** Writes fields of two or four bytes, each given as its length and value. */
function felder(...werte: [laenge: 2 | 4, wert: number][]): Buffer {
  const puffer = Buffer.alloc(werte.reduce((summe, [laenge]) => summe + laenge, 0));
  let stelle = 0;
  for (const [laenge, wert] of werte) {
    stelle = puffer.writeUIntLE(laenge === 2 ? wert & 0xffff : wert >>> 0, stelle, laenge);
  }
  return puffer;
}

const VERSION = 20;
/** Bytes of an entry's header, of its line in the directory, both without the name, and of the end. */
const [KOPF, ZEILE, ENDE] = [30, 46, 22];

/**
 * The first number that four bytes cannot say. A place beyond it stands in eight bytes behind the
 * entry's name, and that of the directory in a record of its own before the archive's end.
 */
const VIER_BYTES = 2 ** 32 - 1;
const ZWEI_BYTES = 2 ** 16 - 1;
const FERNER_EINTRAG = 12;
const FERNES_ENDE = 56 + 20;
const acht = (wert: number) => [[4, wert] as [4, number], [4, wert / 2 ** 32] as [4, number]];
const istFern = (versatz: number, zahl = 0) => versatz >= VIER_BYTES || zahl >= ZWEI_BYTES;

/** Makes the headers of an archive while its entries are written one after the other. */
export function verzeichnis({ flags, zeit, datum }: Stempel = OHNE_ZEIT) {
  const zentral: Buffer[] = [];
  let zahl = 0;
  let versatz = 0;
  return {
    /** Bytes of all entries until now. */
    get versatz() {
      return versatz;
    },
    /** The header that stands before an entry's data. */
    eintrag(name: string, groesse: number, crc: number): Buffer {
      if (groesse >= VIER_BYTES) throw new Error(`${name} ist zu groß für ein Archiv`);
      const utf8 = Buffer.from(name);
      const gemeinsam = (zusatz: number) =>
        felder(
          [2, VERSION],
          [2, utf8.length > name.length ? NAMEN_IN_UTF8 : flags],
          [2, 0],
          [2, zeit],
          [2, datum],
          [4, crc],
          [4, groesse],
          [4, groesse],
          [2, utf8.length],
          [2, zusatz],
        );
      const fern = istFern(versatz);
      zentral.push(
        felder([4, 0x02014b50], [2, VERSION]),
        gemeinsam(fern ? FERNER_EINTRAG : 0),
        felder([2, 0], [2, 0], [2, 0], [4, 0], [4, fern ? VIER_BYTES : versatz]),
        utf8,
        fern ? felder([2, 1], [2, 8], ...acht(versatz)) : Buffer.alloc(0),
      );
      const kopf = Buffer.concat([felder([4, 0x04034b50]), gemeinsam(0), utf8]);
      zahl++;
      versatz += kopf.length + groesse;
      return kopf;
    },
    /**
     * What stands behind all entries. It may come later than they end, for an archive that was
     * announced with more of them: readers look for nothing in between, where Android's apps keep their
     * signature.
     */
    ende(gesamt = 0): Buffer {
      const alle = Buffer.concat(zentral);
      const spaetestens = Math.max(versatz, gesamt - alle.length - ENDE);
      const fern = istFern(spaetestens, zahl);
      const beginn = fern ? Math.max(versatz, spaetestens - FERNES_ENDE) : spaetestens;
      const ferne = [
        felder([4, 0x06064b50], ...acht(44), [2, 45], [2, 45], [4, 0], [4, 0]),
        felder(...acht(zahl), ...acht(zahl), ...acht(alle.length), ...acht(beginn)),
        felder([4, 0x07064b50], [4, 0], ...acht(beginn + alle.length), [4, 1]),
      ];
      const gezaehlt = Math.min(zahl, ZWEI_BYTES);
      return Buffer.concat([
        alle,
        ...(fern ? ferne : []),
        felder([4, 0x06054b50], [2, 0], [2, 0], [2, gezaehlt], [2, gezaehlt]),
        felder([4, alle.length], [4, Math.min(beginn, VIER_BYTES)], [2, 0]),
      ]);
    },
  };
}

const alsBytes = (daten: Uint8Array | string) =>
  typeof daten === 'string' ? Buffer.from(daten) : daten;

const STUECK = 1024 * 1024;

/**
 * Reads files for a connection. Two buffers take turns, one being read while the other is sent, so
 * an archive of any size passes through the same few megabytes. The first `schonDa` bytes are there.
 */
function durchreiche(antwort: Response, schonDa: number) {
  const puffer = [Buffer.allocUnsafeSlow(STUECK), Buffer.allocUnsafeSlow(STUECK)] as const;
  const gesendet: [Promise<void>, Promise<void>] = [Promise.resolve(), Promise.resolve()];
  const getrennt = new Promise<void>((weg) => antwort.once('close', weg));
  let wer: 0 | 1 = 0;
  let auslassen = schonDa;
  const schicken = async (stueck: Uint8Array) => {
    const fehlt = stueck.subarray(auslassen);
    auslassen -= stueck.length - fehlt.length;
    if (fehlt.length === 0) return;
    const fertig = new Promise<void>((weiter) => void antwort.write(fehlt, () => weiter()));
    await Promise.race([fertig, getrennt]);
  };
  return {
    /** The next piece of a file; shorter than the buffer only at its end. */
    async lesen(griff: FileHandle, stelle: number): Promise<Buffer> {
      wer = wer === 0 ? 1 : 0;
      await gesendet[wer];
      let laenge = 0;
      while (laenge < STUECK) {
        const { bytesRead } = await griff.read(
          puffer[wer],
          laenge,
          STUECK - laenge,
          stelle + laenge,
        );
        if (bytesRead === 0) break;
        laenge += bytesRead;
      }
      return puffer[wer].subarray(0, laenge);
    },
    schicken,
    /** Sends the piece that was read last. */
    senden(stueck: Uint8Array) {
      gesendet[wer] = schicken(stueck);
    },
    /** Sends so many bytes without a meaning. */
    async auffuellen(laenge: number) {
      const leer = Buffer.alloc(Math.min(laenge, STUECK));
      for (let rest = laenge; rest > 0 && !antwort.destroyed; rest -= leer.length) {
        await schicken(leer.subarray(0, rest));
      }
    },
  };
}

export interface Download {
  /** What it is called in the log. */
  was: string;
  /** Name under which the archive is saved. */
  dateiname: string;
  eintraege: readonly (ZipEintrag | ZipDatei)[];
  /** Gives the entries the time of packing. */
  mitZeit?: boolean;
}

const laengeVon = (eintrag: ZipEintrag | ZipDatei) =>
  'daten' in eintrag ? alsBytes(eintrag.daten).length : eintrag.groesse;

/** Bytes of the whole archive, told before the first of them is sent. */
function archivlaenge(eintraege: readonly (ZipEintrag | ZipDatei)[]): number {
  let versatz = 0;
  let koepfe = 0;
  for (const eintrag of eintraege) {
    const name = Buffer.byteLength(eintrag.name);
    koepfe += ZEILE + name + (istFern(versatz) ? FERNER_EINTRAG : 0);
    versatz += KOPF + name + laengeVon(eintrag);
  }
  return versatz + koepfe + ENDE + (istFern(versatz, eintraege.length) ? FERNES_ENDE : 0);
}

/** Changes with whatever an archive is made of, so that nobody joins the halves of two. */
async function kennungVon(eintraege: readonly (ZipEintrag | ZipDatei)[]): Promise<string> {
  const summe = createHash('sha1');
  for (const eintrag of eintraege) {
    summe.update(`${eintrag.name}/${laengeVon(eintrag)}/`);
    if ('daten' in eintrag) summe.update(eintrag.daten);
    else summe.update(String((await stat(eintrag.datei).catch(wennDa))?.mtimeMs));
  }
  return `"${summe.digest('base64url')}"`;
}

/** Where a download goes on that broke off: browsers and phones name the archive that they began. */
function schonGeladen({ headers }: Request, kennung: string, gesamt: number): number {
  const [, ab] = /^bytes=(\d+)-$/.exec(headers.range ?? '') ?? [];
  const derselbe = [headers['if-range'], headers['if-match']].includes(kennung);
  return derselbe && Number(ab) < gesamt ? Number(ab) : 0;
}

const wennDa = (fehler: NodeJS.ErrnoException) => {
  if (fehler.code !== 'ENOENT') throw fehler;
};

/**
 * Sends an archive without ever holding it in memory. Files that are deleted meanwhile are left out.
 * Rejects before the first byte when it cannot begin; later the connection is cut, so that nobody
 * takes half an archive for a whole one.
 */
export async function zipSenden(
  antwort: Response,
  { dateiname, eintraege, mitZeit = false, was }: Download,
): Promise<void> {
  const v = verzeichnis(mitZeit ? jetzt() : OHNE_ZEIT);
  const riese = eintraege.find((eintrag) => laengeVon(eintrag) >= VIER_BYTES);
  if (riese) throw new Ablehnung(413, `${riese.name} ist zu groß für ein Archiv.`);
  const gesamt = archivlaenge(eintraege);
  // With the time in it, the same archive does not come twice.
  const kennung = mitZeit ? '' : await kennungVon(eintraege);
  const schonDa = kennung ? schonGeladen(antwort.req, kennung, gesamt) : 0;
  const { auffuellen, lesen, schicken, senden } = durchreiche(antwort, schonDa);

  function kopf(name: string, groesse: number, crc: number) {
    const bytes = v.eintrag(name, groesse, crc);
    if (!antwort.headersSent) {
      antwort.writeHead(schonDa > 0 ? 206 : 200, {
        'Content-Type': 'application/zip',
        'Content-Disposition': `attachment; filename="${dateiname}"`,
        'Content-Length': gesamt - schonDa,
        ...(kennung && { ETag: kennung, 'Accept-Ranges': 'bytes' }),
        ...(schonDa > 0 && { 'Content-Range': `bytes ${schonDa}-${gesamt - 1}/${gesamt}` }),
      });
    }
    schicken(bytes);
  }

  async function dateiSenden({ datei, groesse, name }: ZipDatei) {
    const griff = await open(datei, 'r').catch(wennDa);
    if (!griff) return;
    try {
      let stueck = await lesen(griff, 0);
      let crc = crc32(stueck);
      const inEinem = stueck.length < STUECK;
      let laenge = stueck.length;
      // The checksum stands before the data, so a long clip is read twice.
      while (stueck.length === STUECK) {
        stueck = await lesen(griff, laenge);
        crc = crc32(stueck, crc);
        laenge += stueck.length;
      }
      if (laenge !== groesse) throw new Error(`${name} hat sich gerade geändert`);
      kopf(name, groesse, crc);
      if (inEinem) return senden(stueck);
      for (let stelle = 0; stelle < groesse && !antwort.destroyed; stelle += stueck.length) {
        stueck = await lesen(griff, stelle);
        if (stueck.length === 0) throw new Error(`${name} wurde gerade gekürzt`);
        senden(stueck.subarray(0, groesse - stelle));
      }
    } finally {
      await griff.close();
    }
  }

  try {
    for (const eintrag of eintraege) {
      if (antwort.destroyed) return;
      if ('datei' in eintrag) {
        await dateiSenden(eintrag);
        continue;
      }
      const bytes = alsBytes(eintrag.daten);
      kopf(eintrag.name, bytes.length, crc32(bytes));
      schicken(bytes);
    }
    if (!antwort.headersSent) throw new Ablehnung(404, 'Nicht gefunden');
    const ende = v.ende(gesamt);
    await auffuellen(gesamt - v.versatz - ende.length);
    schicken(ende);
    antwort.end();
  } catch (fehler) {
    if (!antwort.headersSent) throw fehler;
    console.error(`${was} abgebrochen:`, (fehler as Error).message);
    antwort.destroy();
  }
}
