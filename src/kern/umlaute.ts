/**
 * Repairs texts whose UTF-8 bytes were once read as Windows-1252 and written back as UTF-8: an Ü
 * that became two characters, after a second pass four. Correct texts stay untouched, because the
 * result has to be valid UTF-8.
 */

/** The characters that Windows-1252 puts at 0x80 to 0x9F; blanks stand for unassigned bytes. */
const HOHE_ZEICHEN = '€ ‚ƒ„…†‡ˆ‰Š‹Œ Ž  ‘’“”•–—˜™š›œ žŸ';
const BYTE = new Map(
  [...HOHE_ZEICHEN].map((zeichen, i) => [zeichen, 0x80 + i] as const).filter(([z]) => z !== ' '),
);

const FOLGE = `[\\u0080-\\u00bf${[...BYTE.keys()].join('')}]`;
/** â followed by € begins the dashes and quotes; â‚¬ is a lone €. */
const MUSTER = new RegExp(`[\\u00c2\\u00c3]${FOLGE}|\\u00e2\\u20ac|\\u00e2\\u201a\\u00ac`);

const STRENG = new TextDecoder('utf-8', { fatal: true, ignoreBOM: true });
const DURCHGAENGE = 4;
const TIEFE = 20;

function durchgang(text: string): string | null {
  const bytes: number[] = [];
  for (const zeichen of text) {
    const wert = zeichen.codePointAt(0)!;
    const byte = wert <= 0xff ? wert : BYTE.get(zeichen);
    if (byte === undefined) return null;
    bytes.push(byte);
  }
  try {
    return STRENG.decode(Uint8Array.from(bytes));
  } catch {
    return null;
  }
}

const verdaechtig = (text: unknown): text is string =>
  typeof text === 'string' && MUSTER.test(text);

export function heilen(text: string): string {
  let heil = text;
  for (let i = 0; i < DURCHGAENGE && verdaechtig(heil); i++) {
    const naechster = durchgang(heil);
    if (naechster === null || naechster === heil) break;
    heil = naechster;
  }
  return heil;
}

/** Repairs every text inside an object or list in place; answers how many it changed. */
export function tiefHeilen(o: unknown, tiefe = 0): number {
  if (typeof o !== 'object' || o === null || tiefe > TIEFE) return 0;
  const satz = o as Record<string, unknown>;
  let zahl = 0;
  for (const [feld, wert] of Object.entries(satz)) {
    if (verdaechtig(wert) && !wert.startsWith('data:')) {
      const heil = heilen(wert);
      if (heil === wert) continue;
      satz[feld] = heil;
      zahl++;
    } else {
      zahl += tiefHeilen(wert, tiefe + 1);
    }
  }
  return zahl;
}
