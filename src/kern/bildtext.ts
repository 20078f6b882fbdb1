import { createHash } from 'node:crypto';
import { setImmediate } from 'node:timers/promises';
import { alsSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from './ablehnung.ts';

/**
 * A picture's data address as it stands in JSON between its quotes. As a string, one of six megabytes
 * would hold up everybody for a tenth of a second, and again with each copy; so it stays in the pieces
 * that it came in.
 */
export interface Bildtext {
  readonly inhalt: Blob;
  /** Its first characters: what kind of picture it is. */
  readonly anfang: string;
  /** The same for the same picture. */
  readonly merkmal: string;
}

export interface Bildsatz extends Satz {
  image: Bildtext | undefined;
}

const ANFANG = 100;
/** With the spaces that some put around the colon. */
const FELD_HOECHSTENS = 20;

/** A text in JSON up to its end, or up to a sign that came only in part. */
const GANZE_ZEICHEN = /[^"\\]*(?:\\(?:u[\da-f]{4}|[^u])[^"\\]*)*/iy;
const ZEICHEN_HOECHSTENS = 6;
const MASKIERTES = /\\(?:u.{4}|.)/gs;
/** Some languages write the signs of Base64 in a way of their own. */
const BASE64_ZEICHEN: Readonly<Record<string, string>> = {
  '\\/': '/',
  '\\u002f': '/',
  '\\u002b': '+',
  '\\u003d': '=',
};
const einheitlich = (text: string) =>
  text.replace(MASKIERTES, (zeichen) => BASE64_ZEICHEN[zeichen.toLowerCase()] ?? zeichen);

function sammler() {
  const teile: Blob[] = [];
  const summe = createHash('sha256');
  let anfang = '';
  let angebrochen = '';
  return {
    /** Answers where the text ends, or -1 when more of it follows. */
    nehmen(stueck: Buffer): number {
      const text = angebrochen + stueck.toString('latin1');
      GANZE_ZEICHEN.lastIndex = 0;
      const ganze = GANZE_ZEICHEN.exec(text)?.[0] ?? '';
      const zuEnde = text[ganze.length] === '"';
      const ende = ganze.length - angebrochen.length;
      angebrochen = zuEnde ? '' : text.slice(ganze.length);
      if (angebrochen.length >= ZEICHEN_HOECHSTENS) throw new SyntaxError('No JSON text');

      const teil = ganze.includes('\\') ? einheitlich(ganze) : ganze;
      const bytes = Buffer.from(teil, 'latin1');
      anfang += teil.slice(0, ANFANG - anfang.length);
      summe.update(bytes);
      teile.push(new Blob([bytes]));
      return zuEnde ? ende : -1;
    },
    text: (): Bildtext => ({ inhalt: new Blob(teile), anfang, merkmal: summe.digest('hex') }),
  };
}

/** Of JSON that has been read already, as only small one should be. */
export function bildsatz(wert: unknown, feld = 'image'): Bildsatz {
  const { [feld]: gesendet, ...satz } = alsSatz(wert);
  if (typeof gesendet !== 'string') return { ...satz, image: undefined };
  const bild = sammler();
  bild.nehmen(Buffer.from(JSON.stringify(gesendet).slice(1)));
  return { ...satz, image: bild.text() };
}

export interface Bildfeld {
  /** The field with the picture. */
  feld?: string;
  /** Bytes of all the rest, which is little where it comes from a page of ours. */
  restHoechstens?: number;
}

/** Reads JSON with a picture in one of its fields. Throws a `RangeError` as soon as the rest is too long. */
export async function bildsatzAus(
  stuecke: AsyncIterable<Uint8Array>,
  { feld = 'image', restHoechstens = Number.POSITIVE_INFINITY }: Bildfeld = {},
): Promise<Bildsatz> {
  const beginn = new RegExp(`"${feld}"\\s*:\\s*"`);
  const rest: Buffer[] = [];
  const bild = sammler();
  let wo: 'davor' | 'bild' | 'danach' = 'davor';
  let laenge = 0;

  for await (const { buffer, byteLength, byteOffset } of stuecke) {
    // Many pieces may lie there already, and everybody else has a turn between two of them.
    await setImmediate();
    let stueck = Buffer.from(buffer, byteOffset, byteLength);
    if (wo === 'davor') {
      // The field's name may have come in two pieces.
      const letztes = rest.pop() ?? Buffer.alloc(0);
      const ab = Math.max(0, letztes.length - FELD_HOECHSTENS);
      rest.push(letztes.subarray(0, ab));
      stueck = Buffer.concat([letztes.subarray(ab), stueck]);
      const name = beginn.exec(stueck.toString('latin1'));
      const bis = name ? name.index + name[0].length : stueck.length;
      laenge += bis - (letztes.length - ab);
      rest.push(stueck.subarray(0, bis));
      stueck = stueck.subarray(bis);
      if (name) wo = 'bild';
    }
    if (wo === 'bild') {
      const ende = bild.nehmen(stueck);
      if (ende >= 0) {
        stueck = stueck.subarray(ende);
        wo = 'danach';
      }
    }
    if (wo === 'danach') {
      rest.push(stueck);
      laenge += stueck.length;
    }
    if (laenge > restHoechstens) throw new RangeError('Too much beside the picture');
  }

  const satz = alsSatz(JSON.parse(String(Buffer.concat(rest))));
  // A field of that name may also stand further inside.
  if (satz[feld] !== '') return bildsatz(satz, feld);
  const { [feld]: _, ...uebrige } = satz;
  return { ...uebrige, image: bild.text() };
}

const BASE64 = /^[A-Za-z\d+/]*=*$/;

/** In pieces: many may come at once. */
async function* entschluesselt(base64: Blob): AsyncGenerator<Buffer> {
  let rest = '';
  for await (const stueck of base64.stream()) {
    const text = rest + Buffer.from(stueck).toString('latin1');
    if (!BASE64.test(text)) throw new Ablehnung(400, 'Ungültige Bilddaten');
    // Four characters make three bytes.
    const bis = text.length - (text.length % 4);
    rest = text.slice(bis);
    yield Buffer.from(text.slice(0, bis), 'base64');
  }
  yield Buffer.from(rest, 'base64');
}

/** The file within a data address. */
export interface Bilddatei {
  /** What the first group of the form holds. */
  readonly art: string;
  /** In bytes, to within two. */
  readonly groesse: number;
  bytes(): AsyncIterable<Buffer>;
}

/** `form` is what stands before the Base64; nothing when the text begins otherwise. */
export function dateiAus(bild: Bildtext | undefined, form: RegExp): Bilddatei | undefined {
  const [kopf, art] = form.exec(bild?.anfang ?? '') ?? [];
  if (!bild || !kopf || !art) return undefined;
  const base64 = bild.inhalt.slice(kopf.length);
  return { art, groesse: (base64.size * 3) / 4, bytes: () => entschluesselt(base64) };
}
