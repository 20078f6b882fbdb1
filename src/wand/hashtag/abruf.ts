/** Reads from outside services: over secure connections only, never longer or larger than said. */
import { Ablehnung } from '../../kern/ablehnung.ts';
import { inhaltVon } from '../../kern/netzantwort.ts';

export type Netz = (ziel: string | URL, optionen?: RequestInit) => Promise<Response>;

export interface Grenzen {
  ms: number;
  /** In bytes. */
  hoechstens: number;
}

const UMLEITUNGEN = 5;

/** Follows redirects itself: what identifies the operator is meant for the first host alone. */
async function folgen(
  netz: Netz,
  adresse: string,
  kopf: Record<string, string>,
  signal: AbortSignal,
): Promise<Response> {
  let ziel = new URL(adresse);
  let headers = { 'User-Agent': 'Velmaris/1.0', ...kopf };
  for (let schritt = 0; schritt <= UMLEITUNGEN; schritt++) {
    if (ziel.protocol !== 'https:') throw new Ablehnung(400, 'Nur sichere Adressen (https)');
    const antwort = await netz(ziel, { headers, redirect: 'manual', signal });
    const weiter = antwort.headers.get('location');
    if (antwort.status < 300 || antwort.status > 399 || !weiter) return antwort;
    await antwort.body?.cancel();
    const naechstes = new URL(weiter, ziel);
    if (naechstes.host !== ziel.host) {
      const { Authorization: _, ...ohne } = headers as Record<string, string>;
      headers = ohne as typeof headers;
    }
    ziel = naechstes;
  }
  throw new Ablehnung(400, 'Zu viele Umleitungen');
}

/** The whole answer of an address; `pruefen` may refuse it before its body is read. */
export async function abrufen(
  netz: Netz,
  adresse: string,
  { ms, hoechstens }: Grenzen,
  kopf: Record<string, string> = {},
  pruefen?: (antwort: Response) => void,
): Promise<{ antwort: Response; inhalt: Buffer }> {
  if (!URL.canParse(adresse)) throw new Error('Keine gültige Adresse');
  const signal = AbortSignal.timeout(ms);
  try {
    const antwort = await folgen(netz, adresse, kopf, signal);
    try {
      pruefen?.(antwort);
      return { antwort, inhalt: await inhaltVon(antwort, hoechstens) };
    } catch (fehler) {
      await antwort.body?.cancel().catch(() => {});
      throw fehler;
    }
  } catch (fehler) {
    if (signal.aborted) throw new Error('Zeitüberschreitung');
    // The platform's own words for a dead connection are English and say nothing.
    if (fehler instanceof TypeError)
      throw new Error(`Keine Verbindung zu ${new URL(adresse).host}`);
    throw fehler;
  }
}
