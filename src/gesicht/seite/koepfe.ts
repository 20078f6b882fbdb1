/** Where the heads in the box's photos are. */
import { warten } from '../../seite/bereit.ts';
import { lesen } from '../../seite/netz.ts';
import {
  type Bildinhalt,
  type Bildinhalte,
  KOEPFE_JE_FRAGE,
  type Kopf,
} from '../gemeinsam/ausschnitt.ts';

/** The pictures of one screen are asked for together. */
const SAMMELN_MS = 30;
/** The name in a photo's address, and of which time the picture is: it may have been made anew. */
const FOTO = /\/(?:photos|photos-klein|bild)\/([^/?#]+)(?:.*[?&]v=([^&#]+))?/;

const gefragte = new Map<string, Promise<Bildinhalt | undefined>>();
let sammlung: { namen: string[]; antwort: Promise<Bildinhalte | null> } | undefined;
let letzteFrage: Promise<Bildinhalte | null> | undefined;

/** One question after the other: the box may take its time, and the pictures need the connections. */
async function fragen(
  namen: readonly string[],
  vorige: typeof letzteFrage,
): Promise<Bildinhalte | null> {
  await Promise.all([warten(SAMMELN_MS), vorige]);
  if (sammlung?.namen === namen) sammlung = undefined;
  const suche = new URLSearchParams(namen.map((name) => ['b', name]));
  return lesen<Bildinhalte>(`/api/koepfe?${suche}`).catch(() => null);
}

/** What a crop of the picture with this address has to mind; nothing as long as the box cannot tell. */
export async function bildinhalt(adresse: string): Promise<Bildinhalt | undefined> {
  const [, kodiert, zeit] = FOTO.exec(adresse) ?? [];
  if (!kodiert) return { koepfe: [] };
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
  const inhalt = sammlung.antwort.then((antwort) => {
    const gefunden = antwort?.[name];
    if (!gefunden) gefragte.delete(dieses);
    return gefunden;
  });
  gefragte.set(dieses, inhalt);
  return inhalt;
}

/** Its heads alone. */
export const koepfeVon = async (adresse: string): Promise<readonly Kopf[] | undefined> =>
  (await bildinhalt(adresse))?.koepfe;
