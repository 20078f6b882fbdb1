import { PLATTFORM } from '../gemeinsam/konfiguration.ts';
import { tageZwischen } from '../gemeinsam/tage.ts';
import type { Buchung } from '../vermietung/gemeinsam/buchung.ts';

/** What the customer of one request reads on the web platform; `weg` takes the page away. */
export type Anfragemeldung =
  | { id: string; weg: true }
  | { id: string; status: string; datum: string; paket: string; galerie: string };

const HOECHSTENS = 50;
const BLEIBT_TAGE = 90;

export const fingerabdruck = (meldung: Anfragemeldung): string =>
  'weg' in meldung
    ? 'weg'
    : [meldung.status, meldung.datum, meldung.paket, meldung.galerie].join('|');

function meldungVon(id: string, buchung: Buchung, heute: string): Anfragemeldung {
  const { date: datum, galleryLink, packageName: paket, status } = buchung;
  if (datum && tageZwischen(datum, heute) > BLEIBT_TAGE) return { id, weg: true };
  const zeigen = status === 'bestätigt' || status === 'abgeschlossen';
  const galerie = zeigen && galleryLink.startsWith('https://') ? galleryLink : '';
  // An offer goes to the customer by mail; the platform's page has no words for it.
  const stand = status === 'angeboten' ? 'angefragt' : status;
  return { id, status: stand, datum, paket, galerie };
}

/** What the platform does not know yet; `gemerkt` holds the fingerprints that it has acknowledged. */
export function webseiteStati(
  buchungen: readonly Buchung[],
  gemerkt: Readonly<Record<string, string>>,
  heute = new Date().toISOString().slice(0, 10),
): Anfragemeldung[] {
  const meldungen = new Map(
    buchungen.flatMap((buchung) => {
      const { anfrageId: id, ueber } = buchung;
      return id && ueber === PLATTFORM ? [[id, meldungVon(id, buchung, heute)]] : [];
    }),
  );
  const verwaist = Object.keys(gemerkt).filter((id) => !meldungen.has(id));
  return [...meldungen.values(), ...verwaist.map((id) => ({ id, weg: true as const }))]
    .filter((meldung) => gemerkt[meldung.id] !== fingerabdruck(meldung))
    .slice(0, HOECHSTENS);
}
