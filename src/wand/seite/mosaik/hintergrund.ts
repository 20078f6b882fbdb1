export interface Bildwunsch {
  id: number;
  adresse: string;
  /** Side of the square that is wanted. */
  kante: number;
}
export type Kleinbildantwort = { id: number } & ({ bild: ImageBitmap } | { fehler: string });

const offen = new Map<number, (antwort: Kleinbildantwort) => void>();
let arbeiter: Worker | undefined;
let letzte = 0;

/** The square of a photo in which its faces stay whole, made beside the page. */
export async function quadratHolen(adresse: string, kante: number): Promise<ImageBitmap> {
  if (!arbeiter) {
    arbeiter = new Worker('/mosaik-bilder.js');
    arbeiter.onmessage = ({ data }: MessageEvent<Kleinbildantwort>) => {
      offen.get(data.id)?.(data);
      offen.delete(data.id);
    };
  }
  const wunsch: Bildwunsch = { id: ++letzte, adresse, kante };
  const antwort = await new Promise<Kleinbildantwort>((fertig) => {
    offen.set(wunsch.id, fertig);
    arbeiter?.postMessage(wunsch);
  });
  if ('fehler' in antwort) throw new Error(`${adresse}: ${antwort.fehler}`);
  return antwort.bild;
}
