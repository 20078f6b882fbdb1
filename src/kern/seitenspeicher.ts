import { readFileSync, type Stats, statSync } from 'node:fs';
import { extname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { RequestHandler, Response } from 'express';

interface Seite {
  bytes: Buffer;
  /** The same for browsers that unpack it, where that is worth it. */
  gepackt?: Buffer;
  kopf: Record<string, string | number>;
  /** The file's time and size, and when they were last looked at. */
  stand: string;
  geprueft: number;
}

const HOECHSTENS = 500;
const BYTES_HOECHSTENS = 256 * 1024;
const GILT_MS = 1000;
/** Texts shrink to a third. Pictures and typefaces are packed already. */
const TEXT = /\.(html|js|css|json|svg|webmanifest)$/;

/** Addresses that name a file as they stand; all others are the static delivery's. */
const SCHLICHT = /^(?=.{1,200}$)(\/[\w-][\w.-]*)+$/;

/**
 * Delivers the small files of the program from memory, as the static delivery behind it would from the
 * disk. A changed file shows after a second.
 */
export function seitenspeicher(
  ordner: readonly string[],
  kopfSetzen: (antwort: Response, datei: string) => void,
): RequestHandler {
  const seiten = new Map<string, Seite>();

  function finden(pfad: string): { datei: string; stats: Stats } | null {
    for (const o of ordner) {
      for (const endung of extname(pfad) ? [''] : ['', '.html']) {
        const datei = join(o, pfad + endung);
        const stats = statSync(datei, { throwIfNoEntry: false });
        if (!stats) continue;
        return stats.isFile() && stats.size <= BYTES_HOECHSTENS ? { datei, stats } : null;
      }
    }
    return null;
  }

  function laden(datei: string, { mtime, size }: Stats, stand: string, antwort: Response) {
    antwort.type(extname(datei)).set('Cache-Control', 'public, max-age=0');
    kopfSetzen(antwort, datei);
    const kopf = {
      'Accept-Ranges': 'bytes',
      'Cache-Control': String(antwort.getHeader('Cache-Control')),
      'Content-Length': size,
      'Content-Type': String(antwort.getHeader('Content-Type')),
      ETag: `W/"${stand}"`,
      'Last-Modified': mtime.toUTCString(),
    };
    const bytes = readFileSync(datei);
    if (!TEXT.test(datei)) return { bytes, kopf, stand };
    return { bytes, gepackt: gzipSync(bytes), kopf: { ...kopf, Vary: 'Accept-Encoding' }, stand };
  }

  function lesen(pfad: string, antwort: Response): Seite | null {
    const bekannt = seiten.get(pfad);
    const geprueft = performance.now();
    if (bekannt && geprueft - bekannt.geprueft < GILT_MS) return bekannt;
    seiten.delete(pfad);
    const fund = finden(pfad);
    if (!fund || seiten.size >= HOECHSTENS) return null;
    const { datei, stats } = fund;
    const stand = `${stats.size.toString(16)}-${stats.mtime.getTime().toString(16)}`;
    const inhalt = bekannt?.stand === stand ? bekannt : laden(datei, stats, stand, antwort);
    const seite = { ...inhalt, geprueft };
    seiten.set(pfad, seite);
    return seite;
  }

  return (anfrage, antwort, weiter) => {
    const { headers, method, path } = anfrage;
    const einfach =
      (method === 'GET' || method === 'HEAD') && !headers.range && SCHLICHT.test(path);
    const seite = einfach ? lesen(path, antwort) : null;
    if (!seite) return weiter();
    for (const name in seite.kopf) antwort.setHeader(name, seite.kopf[name]!);
    const gepackt = /gzip/.test(String(headers['accept-encoding'])) ? seite.gepackt : undefined;
    if (gepackt) {
      antwort.setHeader('Content-Encoding', 'gzip').setHeader('Content-Length', gepackt.length);
      // Parts are cut from the file as it is, and would not fit.
      antwort.removeHeader('Accept-Ranges');
    }
    const gefragt = headers['if-none-match'] || headers['if-modified-since'];
    if (gefragt && anfrage.fresh) antwort.status(304).removeHeader('Content-Length');
    antwort.end(antwort.statusCode === 304 ? undefined : (gepackt ?? seite.bytes));
  };
}
