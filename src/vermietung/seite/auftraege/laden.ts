/** Brings the records of the orders console from the box. */
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { einstellungen } from '../../../cockpit/seite/speichern.ts';
import type { Boxinfo } from '../../../kern/gemeinsam/auskunft.ts';
import type { Marke } from '../../../marke/gemeinsam/regeln.ts';
import { holen } from '../../../seite/netz.ts';
import { netzadresse, nurImWlan } from '../../../seite/netzadresse.ts';
import type { OnlineAntwort } from '../../../webseite/gemeinsam/online.ts';
import type { ArtikelAntwort } from '../../gemeinsam/artikel.ts';
import type { Anfrage, BuchungAntwort } from '../../gemeinsam/buchung.ts';
import type { Linkliste } from '../../gemeinsam/link.ts';
import type { PaketAntwort } from '../../gemeinsam/paket.ts';
import type { Lage } from './konsole.ts';

/** Some boxes answer the list itself, others an object that names it. */
function alsListe<T>(antwort: readonly T[] | null, name: string): T[] {
  const liste: unknown = Array.isArray(antwort)
    ? antwort
    : (antwort as object | null)?.[name as never];
  return Array.isArray(liste) ? liste : [];
}

const auftraege = async (frage: typeof alsBetreiber) => {
  const [buchungen, anfragen, gesperrt] = await Promise.all([
    frage<BuchungAntwort[]>('/api/bookings', 'GET'),
    frage<Anfrage[]>('/api/inquiries', 'GET'),
    frage<string[]>('/api/blocked', 'GET'),
  ]);
  return {
    buchungen: alsListe(buchungen, 'bookings'),
    anfragen: alsListe(anfragen, 'inquiries'),
    gesperrt: alsListe(gesperrt, 'blocked'),
    fehler: undefined,
  };
};

/**
 * What changes while the page is open: orders, and blocked days. Whoever lacks the operator's key is
 * asked for it by default.
 */
export const auftraegeLesen = (frage = alsBetreiber): Promise<Partial<Lage>> =>
  auftraege(frage).catch((fehler: unknown) => ({ fehler }));

/** Customers open their links at home, so the public address counts where the box has one. */
async function kundenadresse(): Promise<Pick<Lage, 'basis' | 'nurImWlan'>> {
  const info = await holen<Boxinfo>('/api/info');
  if (info?.publicBase) return { basis: info.publicBase, nurImWlan: false };
  const basis = await netzadresse();
  return { basis, nurImWlan: nurImWlan(basis) };
}

/** Address of the operator's site on the web platform; empty while it is not online, null without an answer. */
export async function onlineAdresse(): Promise<string | null> {
  const online = await holen<OnlineAntwort>('/api/webseite/online');
  return online && ((online.an && online.adresse) || '');
}

/** Packages and the articles that they consist of: both or, without an answer, neither. */
export async function katalogLesen(): Promise<Pick<Lage, 'pakete' | 'artikel'> | undefined> {
  const [pakete, artikel] = await Promise.all([
    holen<PaketAntwort[]>('/api/packages'),
    holen<ArtikelAntwort[]>('/api/artikel'),
  ]);
  if (!pakete || !artikel) return undefined;
  return {
    // What the box has reckoned holds for the package as it was stored, not as it is edited.
    pakete: alsListe(pakete, 'packages').map(
      ({ bausteineNamen: _, einzelCent: __, preisCent: ___, ...paket }) => paket,
    ),
    artikel: alsListe(artikel, 'artikel'),
  };
}

/** What else the console goes by; it works without what does not come. */
export async function umfeldLesen(): Promise<Partial<Lage>> {
  const [geraet, marke, links, adresse] = await Promise.all([
    einstellungen(true),
    holen<Marke>('/api/marke'),
    holen<Linkliste>('/api/links'),
    kundenadresse(),
  ]);
  const { vermietung, webseite } = geraet;
  const { email, telefon } = webseite?.kontakt ?? {};
  return {
    ...(marke && { marke }),
    ...(links && { links: links.links }),
    ...adresse,
    ...(Object.keys(geraet).length > 0 && {
      vermietung: vermietung ?? {},
      erreichbar: Boolean(vermietung?.kontakt || email || telefon),
    }),
  };
}
