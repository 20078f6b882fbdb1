import { createHash } from 'node:crypto';
import { hostname, userInfo } from 'node:os';
import { kuerzen } from '../gemeinsam/pruefen.ts';

/** What is read of a text at all: nobody can make the box search through megabytes. */
const GELESEN = 8000;

/**
 * What must not be stored or leave the box, and what stands in its place. The order is part of the
 * rules: a key inside an address goes before long runs of letters are looked at.
 */
const GEHEIM: [muster: RegExp, ersatz: string][] = [
  [/data:[a-z]+\/[a-z\d.+-]+;base64,[a-z\d+/=]*/gi, '[Daten]'],
  [
    /([a-z]:(?:\\\\|[\\/])(?:Users|Benutzer|Dokumente und Einstellungen|Documents and Settings)(?:\\\\|[\\/]))(?:[^\\/"':\n]+(?=[\\/])|[^\\/"'\s:]+)/gi,
    '$1…',
  ],
  [/(\/(?:home|Users)\/)[^/"'\s:]+/g, '$1…'],
  [/(?<![\w.%+-])[\w.%+-]+@[a-z\d.-]+\.[a-z]{2,}/gi, '[E-Mail]'],
  [/\bVELMARIS-[A-Z\d-]{4,}/g, '[Schlüssel]'],
  [/\b(Bearer|Basic)\s+[\w.~+/=-]{8,}/gi, '$1 [Schlüssel]'],
  [
    /((?:^|[?&;\s"'])(?:key|token|secret|passwort|password|pass|pin|apiPasswort|auth)["']?\s*[=:]\s*["']?)[^&\s"',;]+/gi,
    '$1[…]',
  ],
  [/\b[\da-f]{24,}\b/gi, '[Kennung]'],
  [/\b[a-z\d+/_-]{40,}={0,2}/gi, '[Kennung]'],
];

function eigeneNamen(): RegExp | undefined {
  const quellen = [() => userInfo().username, hostname];
  const namen = quellen.flatMap((lesen) => {
    try {
      return [lesen()];
    } catch {
      return [];
    }
  });
  const woertlich = namen
    .filter((name) => name.length >= 3)
    .map((name) => name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  // Many a box is called like one of the program's pages.
  const keineSeite = '(?![\\w-]*\\.(?:html|js)\\b)';
  return woertlich.length > 0
    ? new RegExp(`(?:${woertlich.join('|')})${keineSeite}`, 'gi')
    : undefined;
}
const EIGENE = eigeneNamen();

/** A text without names, addresses, keys and pictures, cut to its length. */
export function bereinigen(text: unknown, max = 2000): string {
  let rein = String(text ?? '');
  // Half a key at the cut would not be known as one.
  if (rein.length > GELESEN) rein = rein.slice(0, GELESEN).replace(/\S{1,80}$/, '');
  for (const [muster, ersatz] of GEHEIM) rein = rein.replace(muster, ersatz);
  if (EIGENE) rein = rein.replace(EIGENE, '…');
  return rein.length > max ? `${kuerzen(rein, max)} …` : rein;
}

/** Where an error arose: file and function, without the line, which moves with every version. */
function ort(stapel: string): string {
  const zeile = stapel.split('\n').find((z) => z.trim().startsWith('at ')) ?? '';
  return zeile
    .trim()
    .replace(/:\d+:\d+\)?$/, '')
    .replace(/^.*[\\/]/, '');
}

/** The same for an error that comes again with other numbers, names or times. */
export function fingerabdruck(quelle: string, art: string, text: string, stapel: string): string {
  const normal = text
    .toLowerCase()
    .replace(/\d+/g, '#')
    .replace(/["'`][^"'`]*["'`]/g, '"…"')
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, 200);
  return createHash('sha1')
    .update([quelle, art, normal, ort(stapel)].join('|'))
    .digest('hex')
    .slice(0, 12);
}
