import { Ablehnung } from './ablehnung.ts';

/** The body of another server's answer; one that has no end must not fill the memory. */
export async function inhaltVon(antwort: Response, hoechstens: number): Promise<Buffer> {
  const stuecke: Uint8Array[] = [];
  let bytes = 0;
  for await (const stueck of antwort.body ?? []) {
    bytes += stueck.length;
    if (bytes > hoechstens) throw new Ablehnung(400, 'Mehr, als die Box annimmt');
    stuecke.push(stueck);
  }
  return Buffer.concat(stuecke);
}
