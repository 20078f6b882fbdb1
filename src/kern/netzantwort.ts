import { Ablehnung } from './ablehnung.ts';

/** Another server's answer as it comes in; one that has no end must not fill the memory. */
export async function* stueckeVon(
  antwort: Response,
  hoechstens: number,
): AsyncGenerator<Uint8Array> {
  let bytes = 0;
  for await (const stueck of antwort.body ?? []) {
    bytes += stueck.length;
    if (bytes > hoechstens) throw new Ablehnung(400, 'Mehr, als die Box annimmt');
    yield stueck;
  }
}

/** More than any answer in words; a packed one of a megabyte may unpack to thousands. */
const TEXT_HOECHSTENS = 16 * 1024 * 1024;

export const textVon = async (antwort: Response) =>
  (await inhaltVon(antwort, TEXT_HOECHSTENS)).toString();

export async function inhaltVon(antwort: Response, hoechstens: number): Promise<Buffer> {
  const stuecke: Uint8Array[] = [];
  for await (const stueck of stueckeVon(antwort, hoechstens)) stuecke.push(stueck);
  return Buffer.concat(stuecke);
}
