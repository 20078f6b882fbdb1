/**
 * A real sheet before the party: it goes the way of every guest print, so paper shows what would
 * otherwise show only when guests stand before it.
 */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { Abgelehnt, grundVon, senden } from '../../seite/netz.ts';
import type { Druckantwort, Druckerliste } from '../gemeinsam/druck.ts';
import { blatt, SCHNITTE } from './probeblatt.ts';

export interface Druckerlage {
  liste: string[];
  fehler: string;
  cloud: boolean;
  gewaehlt: string;
  zweiter: string;
  an: boolean;
}

export interface Probedruck {
  gedruckt: true;
  drucker: string;
  /** Another printer than the wanted one took the sheet. */
  ersatz: boolean;
}

export interface Ablaufoptionen {
  melden(text: string, art: 'gut' | 'schlecht'): void;
  /** Asks a yes or no question; the browser's own box if not given. */
  fragen?(text: string): boolean | Promise<boolean>;
}

export async function drucker(): Promise<Druckerlage> {
  const [antwort, s] = await Promise.all([
    senden<Druckerliste>('/api/printers', 'GET'),
    senden<Settings>('/api/settings?geraet=1', 'GET'),
  ]);
  return {
    liste: antwort.printers,
    fehler: antwort.error ?? '',
    cloud: antwort.edition === 'cloud',
    gewaehlt: s.printer ?? '',
    zweiter: s.printer2 ?? '',
    an: s.printing !== false,
  };
}

/** Prints a sheet as a test, which counts against no limit. */
export async function drucken(
  name: string,
  malen: (drucker: string) => string | Promise<string> = blatt,
): Promise<Probedruck> {
  await Promise.all(SCHNITTE.map((schnitt) => document.fonts.load(schnitt).catch(() => {})));
  const { printer, ersatz } = await senden<Druckantwort>('/api/print', 'POST', {
    image: await malen(name),
    printer: name || undefined,
    test: true,
  });
  return { gedruckt: true, drucker: printer, ersatz };
}

/** The printer for the sheet, or why there is none. */
function ziel({ liste, fehler, cloud, gewaehlt }: Druckerlage): { name: string } | string {
  if (cloud) return 'Drucken gibt es nur in der App auf dem Rechner der Box.';
  if (fehler) return `Windows nennt keine Drucker: ${fehler}`;
  if (liste.length === 0) {
    return 'Windows meldet keinen Drucker. Ist er eingeschaltet und per USB verbunden?';
  }
  const [erster = ''] = liste;
  if (liste.includes(gewaehlt)) return { name: gewaehlt };
  if (liste.length === 1) return { name: erster };
  return 'Mehrere Drucker gefunden. Wähle zuerst den Hauptdrucker.';
}

export const ersatzsatz = (name: string, drucker: string) =>
  `„${name}“ hat nicht gedruckt, das Blatt ging an „${drucker}“. Prüfe den Hauptdrucker.`;

export const mitPunkt = (satz: string): string => (/[.!?…]$/.test(satz) ? satz : `${satz}.`);

/** What the box advises after a refusal; empty when it knows nothing better. */
export const ratVon = (fehler: unknown): string => (fehler instanceof Abgelehnt ? fehler.tun : '');

function fehlersatz(fehler: unknown): string {
  const satz = `Probedruck ging nicht: ${grundVon(fehler)}`;
  const rat = ratVon(fehler);
  return rat ? `${mitPunkt(satz)} ${rat}` : satz;
}

/** Finds the printer, switches printing on if the operator agrees, and prints the sheet. */
export async function ablauf({
  melden,
  fragen = (text) => confirm(text),
}: Ablaufoptionen): Promise<Probedruck | undefined> {
  try {
    const lage = await drucker();
    const gefunden = ziel(lage);
    if (typeof gefunden === 'string') {
      melden(gefunden, 'schlecht');
      return undefined;
    }
    const { name } = gefunden;
    const einschalten = !lage.an || name !== lage.gewaehlt;
    const frage = `${lage.an ? '' : 'Drucken ist ausgeschaltet. '}Drucken mit „${name}“ einschalten und ein Probeblatt senden?`;
    if (einschalten && !(await fragen(frage))) return undefined;
    melden(`Probeblatt geht an „${name}“ …`, 'gut');
    if (einschalten) await senden('/api/settings', 'PUT', { printing: true, printer: name });
    const ergebnis = await drucken(name);
    if (ergebnis.ersatz) {
      melden(ersatzsatz(name, ergebnis.drucker), 'schlecht');
    } else {
      melden('Probeblatt ist raus. Prüfe Rand, Farben und Lage auf dem Abzug.', 'gut');
    }
    return ergebnis;
  } catch (fehler) {
    melden(fehlersatz(fehler), 'schlecht');
    return undefined;
  }
}
