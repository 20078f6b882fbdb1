import { createHash } from 'node:crypto';
import { alsSatz, type Satz } from '../gemeinsam/pruefen.ts';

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

const ANFANG = 40;
/** With the spaces that some put around the colon. */
const FELD_HOECHSTENS = 20;
const FELD = /"image"\s*:\s*"/;

function sammler() {
  const teile: Blob[] = [];
  const summe = createHash('sha256');
  let anfang = '';
  return {
    teile,
    nehmen(teil: Buffer) {
      anfang += teil.toString('latin1', 0, ANFANG - anfang.length);
      summe.update(teil);
      teile.push(new Blob([teil as Buffer<ArrayBuffer>]));
    },
    text: (): Bildtext => ({ inhalt: new Blob(teile), anfang, merkmal: summe.digest('hex') }),
  };
}

/** Of JSON that has been read already, as only small one should be. */
export function bildsatz(wert: unknown): Bildsatz {
  const satz = alsSatz(wert);
  if (typeof satz.image !== 'string') return { ...satz, image: undefined };
  const bild = sammler();
  bild.nehmen(Buffer.from(JSON.stringify(satz.image).slice(1, -1)));
  return { ...satz, image: bild.text() };
}

/**
 * Reads JSON with a picture in its field `image`. `pruefen` sees all the rest before it is read, which
 * is little where it comes from a page of ours.
 */
export async function bildsatzAus(
  stuecke: AsyncIterable<Uint8Array>,
  pruefen: (rest: Buffer) => void = () => {},
): Promise<Bildsatz> {
  const davor: Buffer[] = [];
  const danach: Buffer[] = [];
  const bild = sammler();
  let wo: 'davor' | 'bild' | 'danach' = 'davor';
  let maskiert = false;

  for await (const { buffer, byteLength, byteOffset } of stuecke) {
    let stueck = Buffer.from(buffer, byteOffset, byteLength);
    if (wo === 'davor') {
      // The field's name may have come in two pieces.
      const letztes = davor.pop() ?? Buffer.alloc(0);
      const ab = Math.max(0, letztes.length - FELD_HOECHSTENS);
      stueck = Buffer.concat([letztes.subarray(ab), stueck]);
      davor.push(letztes.subarray(0, ab));
      const feld = FELD.exec(stueck.toString('latin1'));
      const bis = feld ? feld.index + feld[0].length : stueck.length;
      davor.push(stueck.subarray(0, bis));
      if (!feld) continue;
      stueck = stueck.subarray(bis);
      wo = 'bild';
    }
    if (wo === 'bild') {
      const ende = stueck.indexOf('"');
      const teil = ende < 0 ? stueck : stueck.subarray(0, ende);
      maskiert ||= teil.includes('\\');
      bild.nehmen(teil);
      if (ende < 0) continue;
      stueck = stueck.subarray(ende);
      wo = 'danach';
    }
    danach.push(stueck);
  }

  const rest = Buffer.concat([...davor, ...danach]);
  pruefen(rest);
  if (maskiert) {
    const alles = new Blob([...davor, ...bild.teile, ...danach] as Blob[]);
    return bildsatz(JSON.parse(await alles.text()));
  }
  const satz = alsSatz(JSON.parse(String(rest)));
  // A field of that name may also stand further inside.
  return satz.image === '' ? { ...satz, image: bild.text() } : bildsatz(satz);
}
