import type { Box } from '../box.ts';
import { PLATTFORM } from '../gemeinsam/konfiguration.ts';
import { alsSatz, rClean, type Satz } from '../gemeinsam/pruefen.ts';
import { istTag } from '../gemeinsam/tage.ts';
import { kundenangaben, mitRechnung, neueBuchung } from '../vermietung/annahme.ts';
import type { Buchung } from '../vermietung/gemeinsam/buchung.ts';
import { vermietungAus } from '../vermietung/gemeinsam/einstellungen.ts';
import { mitNeuer } from '../vermietung/terminliste.ts';

/**
 * Makes a booking of a request that reached the website's copy on the web platform. The customer was
 * told that it has arrived, so nothing refuses it: whatever stands against it, the operator reads in
 * the message.
 */
export type Webanfragen = (anfrage: unknown) => Buchung;

const mitHinweis = (message: string, ...hinweise: string[]) =>
  hinweise.length > 0 ? [`[${hinweise.join(' ')}]`, message].filter(Boolean).join('\n') : message;

function zeitpunkt(wert: unknown): string {
  const zeit = new Date(typeof wert === 'number' ? wert : String(wert ?? ''));
  return (Number.isNaN(zeit.getTime()) ? new Date() : zeit).toISOString();
}

export function webanfragen({
  links,
  rechner,
  settings,
  statistik,
  vermietbestand: { buchungen, gesperrt, pakete },
}: Pick<Box, 'links' | 'rechner' | 'settings' | 'statistik' | 'vermietbestand'>): Webanfragen {
  function berechnet(buchung: Buchung, { artikel, link, optionen, rabattcode }: Satz): Buchung {
    const { date, id, packageId } = buchung;
    const rechnung = rechner.angebotRechnen(
      { packageId, date, optionen, link, rabattcode, artikel },
      id,
    );
    // A package that is not on offer any more has no price of today.
    const offen = rechnung.offen || !rechnung.paket;
    return mitRechnung(buchung, { ...rechnung, offen });
  }

  /** With its price, or else with the reason why it has none. */
  function mitPreis(buchung: Buchung, wunsch: Satz): Buchung {
    try {
      return berechnet(buchung, wunsch);
    } catch (grund) {
      const message = mitHinweis(buchung.message, (grund as Error).message);
      const ohne = { ...buchung, message };
      const { artikel, ...rest } = wunsch;
      return Array.isArray(artikel) && artikel.length > 0 ? mitPreis(ohne, rest) : ohne;
    }
  }

  return (eingabe) => {
    const wunsch = alsSatz(eingabe);
    const bisher = buchungen.lesen();
    const paket = pakete.lesen().find(({ id }) => id === wunsch.packageId);
    const date = istTag(wunsch.date) ? wunsch.date : '';
    const vergeben = bisher.some((b) => date && b.date === date && b.status === 'bestätigt');
    const hinweise = [
      ...(wunsch.packageId && !paket ? ['Das gewählte Paket gibt es nicht mehr.'] : []),
      ...(gesperrt.lesen().includes(date) ? ['Der Tag ist inzwischen gesperrt.'] : []),
      ...(vergeben ? ['An diesem Tag ist schon ein Termin bestätigt.'] : []),
    ];
    const angaben = kundenangaben(wunsch);
    const neu = neueBuchung(paket, {
      date,
      ...angaben,
      message: mitHinweis(angaben.message, ...hinweise),
      quelle: 'webseite',
      ueber: PLATTFORM,
      anfrageId: rClean(wunsch.id, 40),
      createdAt: zeitpunkt(wunsch.angelegt),
      // Of all ways to a booking, the copy promises an offer alone.
      ...(vermietungAus(settings).prozess === 'angebot' && { prozess: 'angebot' }),
    });
    const buchung = paket ? mitPreis(neu, wunsch) : neu;
    const genannt = links.auskunft(wunsch.link);
    if (!buchung.link && genannt.gueltig) buchung.link = genannt.code;
    buchungen.schreiben(mitNeuer(bisher, buchung));

    if (buchung.link) links.linkZaehlen(buchung.link, 'angefragt');
    statistik.recordStat('booking');
    console.log('Anfrage von der Webseite:', buchung.packageName || 'ohne Paket', date);
    return buchung;
  };
}
