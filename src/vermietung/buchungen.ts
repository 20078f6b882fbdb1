/*
 * Gives the operator the routes to list, confirm, refuse, price and delete bookings, all behind
 * `requireKey`. The routes that change a single booking go through `aendern`, which reads the
 * whole stored list, replaces one entry and writes the list back. Before a booking is confirmed or
 * offered, `tagPruefen` makes sure that neither the day nor a thing is promised to somebody else.
 * Refusals are thrown as `Ablehnung` with a status code.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, type Eingabe, einsVon, rClean } from '../gemeinsam/pruefen.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { buchungsToken, zugesagt } from './annahme.ts';
import { inzwischenVergeben } from './belegung.ts';
import { buchungsbilder } from './buchungsbilder.ts';
import { ganze } from './ganze.ts';
import {
  type Angebotswunsch,
  BOOKING_STATUS,
  type Buchung,
  type BuchungAntwort,
  type Buchungsaenderung,
  STATUS_SCHREIBWEISEN,
  type Standwunsch,
} from './gemeinsam/buchung.ts';
import { vermietungAus } from './gemeinsam/einstellungen.ts';
import { euroText } from './gemeinsam/geld.ts';
import { kollision, vorgaenger } from './gemeinsam/zeiten.ts';

/**
 * In cents, so 100,000 €.
 */
const PREIS_HOECHSTENS = 10_000_000;

/**
 * Other spellings are looked up in lower case, but the status words themselves must match exactly:
 * "Confirmed" is understood, "Bestätigt" is not.
 */
function statusAus(wert: unknown) {
  const text = rClean(wert, 20);
  return eintrag(STATUS_SCHREIBWEISEN, text.toLowerCase()) ?? einsVon(...BOOKING_STATUS)(text);
}

/** The operator's side of the bookings. */
export function buchungsverwaltung({
  app,
  fotos,
  settings,
  vermietbestand: { artikel, buchungen, gesperrt },
  zugang,
}: Pick<Box, 'app' | 'fotos' | 'settings' | 'vermietbestand' | 'zugang'>) {
  /** Whoever was promised the day, or a thing, first hears that it is off, before somebody else gets it. */
  function tagPruefen(buchung: Buchung, alle: readonly Buchung[]): void {
    // A confirmed party is checked before a mere reservation, so the operator first hears of the
    // conflict that cannot be solved by refusing a waiting customer.
    if (kollision(buchung, alle)) {
      throw new Ablehnung(409, 'Kollidiert mit einem bereits bestätigten Termin');
    }
    const erste = vorgaenger(buchung, alle);
    if (erste) {
      throw new Ablehnung(409, `Der Tag ist für ${erste.name} reserviert. Sag zuerst dort ab`);
    }
    const [vergeben] = inzwischenVergeben(buchung, alle, artikel.lesen());
    if (vergeben) {
      throw new Ablehnung(
        409,
        `${vergeben} ist an dem Tag schon einer anderen Feier zugesagt. Hast du mehr davon, ändere unter „Artikel“ den Bestand`,
      );
    }
  }

  /** Changes one booking and keeps the others; `neu` may refuse. */
  function aendern(
    id: unknown,
    neu: (alt: Buchung, alle: readonly Buchung[]) => Partial<Buchung>,
  ): Buchung {
    // Nothing is awaited between reading and writing, so no other request can slip in and have its
    // change overwritten. If `neu` throws, nothing has been written.
    const alle = buchungen.lesen();
    const stelle = alle.findIndex((buchung) => buchung.id === id);
    const alt = alle[stelle];
    if (!alt) throw new Ablehnung(404, 'Buchung nicht gefunden');
    const buchung = { ...alt, ...neu(alt, alle) };
    buchungen.schreiben(alle.with(stelle, buchung));
    return buchung;
  }

  app.get('/api/bookings', zugang.requireKey, (_, antwort: Response<BuchungAntwort[]>) => {
    let alle = buchungen.lesen();
    // Bookings without a token get one here. It is stored at once, otherwise the customer's link
    // would change with every listing.
    if (alle.some(({ token }) => !token)) {
      alle = alle.map((buchung) => ({ ...buchung, token: buchung.token || buchungsToken() }));
      buchungen.schreiben(alle);
    }
    const bilderVon = buchungsbilder(fotos, alle);
    antwort.json(
      alle.map((buchung): BuchungAntwort => ({ ...buchung, fotos: bilderVon(buchung).length })),
    );
  });

  app.post(
    '/api/bookings/:id/status',
    zugang.requireKey,
    (anfrage, antwort: Response<Buchungsaenderung>) => {
      const { status: gewuenscht }: Eingabe<Standwunsch> = alsSatz(anfrage.body);
      const status = statusAus(gewuenscht);
      if (!status) throw new Ablehnung(400, 'Ungültiger Status');
      const booking = aendern(anfrage.params.id, (alt, alle) => {
        // Only a confirmation needs a free day; any other status is set as it is. `zugesagt`
        // supplies the changes for a confirmation, so an open offer also gets marked as accepted.
        if (status !== 'bestätigt') return { status };
        tagPruefen(alt, alle);
        return zugesagt(alt);
      });
      antwort.json({ ok: true, booking });
    },
  );

  app.post(
    '/api/bookings/:id/gallery',
    zugang.requireKey,
    (anfrage, antwort: Response<Buchungsaenderung>) => {
      const { galleryLink: link }: Eingabe<Buchung> = alsSatz(anfrage.body);
      const galleryLink = rClean(link, 300);
      // An unknown id is refused with a 404 by `aendern`.
      antwort.json({ ok: true, booking: aendern(anfrage.params.id, () => ({ galleryLink })) });
    },
  );

  app.post(
    '/api/bookings/:id/angebot',
    zugang.requireKey,
    (anfrage, antwort: Response<Buchungsaenderung>) => {
      const {
        gueltigTage,
        preisCent: preis,
        text,
      }: Eingabe<Angebotswunsch> = alsSatz(anfrage.body);
      const { angebotTage } = vermietungAus(settings);
      const booking = aendern(anfrage.params.id, (alt, alle) => {
        // Checked against the stored booking, so an offer cannot reopen one that was confirmed or
        // refused in the meantime. A second offer replaces the first.
        if (alt.status !== 'angefragt' && alt.status !== 'angeboten') {
          throw new Ablehnung(409, 'Ein Angebot geht nur für offene Anfragen');
        }
        // Zero is let through the range only to be refused with a clear message, since it stands
        // for a price not entered.
        const preisCent = ganze(0, PREIS_HOECHSTENS)(preis);
        if (preisCent === 0) throw new Ablehnung(400, 'Bitte einen Preis eintragen');
        // The customer could not accept it.
        if (gesperrt.lesen().includes(alt.date)) {
          throw new Ablehnung(
            409,
            'Der Tag ist in deinem Kalender gesperrt. Gib ihn zuerst dort frei',
          );
        }
        tagPruefen(alt, alle);
        // An `angebotTage` of 0 falls back to 7 days. A wish for 90 days becomes 60, counted from
        // today.
        const tage = ganze(1, 60, angebotTage || 7)(gueltigTage);
        return {
          status: 'angeboten',
          price: euroText(preisCent),
          angebot: {
            preisCent,
            text: rClean(text, 600),
            bis: tagPlus(tagVon(), tage),
            erstellt: new Date().toISOString(),
          },
        };
      });
      antwort.json({ ok: true, booking });
    },
  );

  app.delete('/api/bookings/:id', zugang.requireKey, (anfrage, antwort) => {
    // Deleting an id that does not exist changes nothing and still answers `ok`, so repeating the
    // request does no harm.
    buchungen.schreiben(buchungen.lesen().filter(({ id }) => id !== anfrage.params.id));
    antwort.json({ ok: true });
  });
}
