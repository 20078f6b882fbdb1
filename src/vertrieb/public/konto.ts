/*
 * Fills the account page. laden asks for the account first; a failed request leaves a reason in
 * the status line, and otherwise the signed-in or signed-out part is shown. Only when signed in
 * are the software version and the four counts fetched, side by side.
 */
import { element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';

/**
 * The answer is not validated, so every field is optional and the flags count only when they are
 * exactly true.
 */
interface Konto {
  angemeldet?: boolean;
  name?: string;
  email?: string;
  betreiber?: boolean;
  /** A box answers for itself: it has no sign-in that one could leave. */
  lokal?: boolean;
}
interface Fassungen {
  version?: string;
  platforms?: { windows?: { url?: string; size?: string | number } };
}
interface Sitzung {
  anzahl?: number;
}

const UNBEKANNT = '—';

function schreiben(id: string, text: string): void {
  element(id).textContent = text;
}
function zeigen(id: string): void {
  element(id).hidden = false;
}
/**
 * Removes the status line for good, so nothing may be written to kMeldung afterwards.
 */
function zustandZeigen(id: 'kWeg' | 'kDa'): void {
  element('kMeldung').remove();
  zeigen(id);
}

/**
 * Takes a bare array or an object with items. Through anzahl, two items read "2", an empty list
 * "0", and null a dash.
 */
function listeAus<T>(antwort: unknown): T[] | undefined {
  const liste = Array.isArray(antwort) ? antwort : (antwort as { items?: T[] } | null)?.items;
  return Array.isArray(liste) ? liste : undefined;
}

const anzahl = (antwort: unknown) => String(listeAus(antwort)?.length ?? UNBEKANNT);

/**
 * Rows win over a ready total: counts of 3, "4" and a missing one add up to 7. Without rows,
 * gesamt is used.
 */
function sitzungen(antwort: unknown): string {
  const reihen = listeAus<Sitzung>(antwort);
  const gesamt = (antwort as { gesamt?: number } | null)?.gesamt;
  if (!reihen) return String(gesamt ?? UNBEKANNT);
  return String(reihen.reduce((summe, reihe) => summe + (Number(reihe?.anzahl) || 0), 0));
}

/** Says whether there is anything to show: an account without access to the data sees no row of zeros. */
async function ueberblick(): Promise<boolean> {
  // The order of the paths must match the destructuring below.
  const antworten = await Promise.all(
    ['boxes', 'bookings', 'inquiries', 'stats'].map((was) => holen(`/api/${was}`)),
  );
  const [boxen, buchungen, anfragen, statistik] = antworten;
  schreiben('zBoxen', anzahl(boxen));
  schreiben('zBuchungen', anzahl(buchungen));
  schreiben('zAnfragen', anzahl(anfragen));
  schreiben('zSessions', sitzungen(statistik));
  return antworten.some((antwort) => antwort !== null);
}

async function download(): Promise<void> {
  const fassungen = await holen<Fassungen>('/version.json');
  const { size, url } = fassungen?.platforms?.windows ?? {};
  if (fassungen?.version) {
    schreiben('kFassung', `Aktuelle Fassung: ${fassungen.version}${size ? ` (${size})` : ''}.`);
  }
  if (url) element<HTMLAnchorElement>('kDirekt').href = url;
}

async function laden(): Promise<void> {
  let konto: Konto | null;
  try {
    const antwort = await fetch('/api/konto', { headers: { Accept: 'application/json' } });
    if (!antwort.ok) {
      schreiben('kMeldung', `Das Konto lässt sich gerade nicht abfragen (HTTP ${antwort.status}).`);
      return;
    }
    konto = await antwort.json();
  } catch (fehler) {
    const grund = (fehler as Error).message || 'unbekannt';
    schreiben('kMeldung', `Keine Verbindung zum Konto: ${grund}`);
    return;
  }
  if (konto?.angemeldet !== true) {
    zustandZeigen('kWeg');
    return;
  }
  schreiben('kName', konto.name || 'Willkommen');
  schreiben('kMail', konto.email || '');
  element('kAb').hidden = konto.lokal === true;
  zustandZeigen('kDa');
  // Not awaited, so a slow version file does not hold up the overview.
  download();
  if (konto.betreiber === true) zeigen('kRolle');
  if (await ueberblick()) zeigen('kUeberblick');
}

laden();
