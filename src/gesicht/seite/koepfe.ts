/** Where the heads in the box's photos are. */
import { warten } from '../../seite/bereit.ts';
import { holen } from '../../seite/netz.ts';
import { KOEPFE_JE_FRAGE, type Koepfe, type Kopf } from '../gemeinsam/ausschnitt.ts';

/** The pictures of one screen are asked for together. */
const SAMMELN_MS = 30;
const FOTO = /\/(?:photos|photos-klein|bild)\/([^/?#]+)/;

const gefragte = new Map<string, Promise<readonly Kopf[]>>();
let sammlung: { namen: string[]; antwort: Promise<Koepfe | null> } | undefined;

async function fragen(namen: readonly string[]): Promise<Koepfe | null> {
  await warten(SAMMELN_MS);
  if (sammlung?.namen === namen) sammlung = undefined;
  const suche = new URLSearchParams(namen.map((name) => ['b', name]));
  return holen<Koepfe>(`/api/koepfe?${suche}`);
}

/** The heads of a picture; none when the box cannot tell. */
export function koepfeVon(name: string): Promise<readonly Kopf[]> {
  const bekannt = gefragte.get(name);
  if (bekannt) return bekannt;
  if (!sammlung || sammlung.namen.length >= KOEPFE_JE_FRAGE) {
    const namen: string[] = [];
    sammlung = { namen, antwort: fragen(namen) };
  }
  sammlung.namen.push(name);
  const koepfe = sammlung.antwort.then((antwort) => {
    const gefunden = antwort?.[name];
    // The box may know them the next time.
    if (!gefunden) gefragte.delete(name);
    return gefunden ?? [];
  });
  gefragte.set(name, koepfe);
  return koepfe;
}

/** The name of the photo that an address delivers; empty for other pictures. */
export const fotoname = (adresse: string): string =>
  decodeURIComponent(FOTO.exec(adresse)?.[1] ?? '');
