/** Where the heads in the box's photos are. */
import { warten } from '../../seite/bereit.ts';
import { lesen } from '../../seite/netz.ts';
import { KOEPFE_JE_FRAGE, type Koepfe, type Kopf } from '../gemeinsam/ausschnitt.ts';

/** The pictures of one screen are asked for together. */
const SAMMELN_MS = 30;
/** The name in a photo's address, and of which time the picture is: it may have been made anew. */
const FOTO = /\/(?:photos|photos-klein|bild)\/([^/?#]+)(?:.*[?&]v=([^&#]+))?/;

const gefragte = new Map<string, Promise<readonly Kopf[] | undefined>>();
let sammlung: { namen: string[]; antwort: Promise<Koepfe | null> } | undefined;
let letzteFrage: Promise<Koepfe | null> | undefined;

/** One question after the other: the box may take its time, and the pictures need the connections. */
async function fragen(
  namen: readonly string[],
  vorige: typeof letzteFrage,
): Promise<Koepfe | null> {
  await Promise.all([warten(SAMMELN_MS), vorige]);
  if (sammlung?.namen === namen) sammlung = undefined;
  const suche = new URLSearchParams(namen.map((name) => ['b', name]));
  return lesen<Koepfe>(`/api/koepfe?${suche}`).catch(() => null);
}

/** The heads of the picture with this address; nothing as long as the box cannot tell. */
export async function koepfeVon(adresse: string): Promise<readonly Kopf[] | undefined> {
  const [, kodiert, zeit] = FOTO.exec(adresse) ?? [];
  if (!kodiert) return [];
  const name = decodeURIComponent(kodiert);
  const dieses = `${name} ${zeit}`;
  const bekannt = gefragte.get(dieses);
  if (bekannt) return bekannt;
  if (!sammlung || sammlung.namen.length >= KOEPFE_JE_FRAGE) {
    const namen: string[] = [];
    letzteFrage = fragen(namen, letzteFrage);
    sammlung = { namen, antwort: letzteFrage };
  }
  sammlung.namen.push(name);
  const koepfe = sammlung.antwort.then((antwort) => {
    const gefunden = antwort?.[name];
    if (!gefunden) gefragte.delete(dieses);
    return gefunden;
  });
  gefragte.set(dieses, koepfe);
  return koepfe;
}
