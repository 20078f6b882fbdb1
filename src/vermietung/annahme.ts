import { randomBytes } from 'node:crypto';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { anEigenenServer } from '../fotos/eigener-server.ts';
import { alsSatz, type Eingabe, einsVon, form, liste, rClean } from '../gemeinsam/pruefen.ts';
import { istTag } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { type Ablaufregeln, type Vorbehalt, vorbehalt } from './gemeinsam/ablauf.ts';
import {
  type Anfrage,
  type Annahme,
  type Buchung,
  type Buchungsanfrage,
  type Gelesen,
  type Kundenangaben,
  NACHRICHT_HOECHSTENS,
  VERMIET_ABLAEUFE,
} from './gemeinsam/buchung.ts';
import { vermietungAus } from './gemeinsam/einstellungen.ts';
import { euroText } from './gemeinsam/geld.ts';
import type { Paket } from './gemeinsam/paket.ts';
import { anteil } from './gemeinsam/preis.ts';
import { GANZER_TAG, istReserviert, kollision } from './gemeinsam/zeiten.ts';
import { tagAus } from './kalender.ts';
import { OPERATOR_ID } from './pakete.ts';
import type { Rechnung } from './rechner.ts';
import { annahmeschluss, mitNeuer } from './terminliste.ts';

const ANFRAGEN_HOECHSTENS = 2000;
/** At a fair, all customers ask from one tablet. */
const ANFRAGEN_JE_KUNDE = { hoechstens: 5, vorOrt: 30, inMs: 60 * 60_000 };

/** What the customer reads, once it is on the disk. */
interface Angenommen {
  gesichert: Promise<void>;
  antwort: Annahme;
}

const kennung = (vorsatz: string) => vorsatz + randomBytes(4).toString('hex');
/** The customer's only key to one booking. */
export const buchungsToken = () => randomBytes(12).toString('base64url');

/** What customers say of themselves, through whichever door they come. */
export const kundenangaben = ({
  contact,
  email = contact,
  location,
  message,
  name,
  phone,
}: Eingabe<Buchungsanfrage>): Kundenangaben => ({
  name: rClean(name, 80),
  email: rClean(email, 120),
  phone: rClean(phone, 40),
  location: rClean(location, 120),
  message: rClean(message, NACHRICHT_HOECHSTENS),
});

/** A request as it begins; without a package, it names none. */
export const neueBuchung = (paket: Paket | undefined, felder: Partial<Buchung>): Buchung => ({
  id: kennung('bk_'),
  operatorId: OPERATOR_ID,
  packageId: paket?.id ?? '',
  packageName: paket?.name ?? '',
  price: paket?.price ?? '',
  date: '',
  ...GANZER_TAG,
  name: '',
  email: '',
  phone: '',
  location: '',
  message: '',
  extras: [],
  quelle: '',
  status: 'angefragt',
  galleryLink: '',
  token: buchungsToken(),
  createdAt: new Date().toISOString(),
  ...felder,
});

/** A booking that is agreed on; with an offer on the table, at its price. */
export const zugesagt = (buchung: Buchung): Buchung => {
  const { angebot, status } = buchung;
  return {
    ...buchung,
    status: 'bestätigt',
    ...(status === 'angeboten' &&
      angebot && { angebot: { ...angebot, angenommen: new Date().toISOString() } }),
  };
};

/** A booking with what it costs, and why. */
export function mitRechnung(buchung: Buchung, rechnung: Rechnung): Buchung {
  const { auswahl, knapp, linkCode, offen, posten, rabatt, summeCent } = rechnung;
  return {
    ...buchung,
    posten,
    summeCent,
    offen,
    ...(auswahl.length > 0 && { optionen: auswahl }),
    ...(linkCode && { link: linkCode }),
    ...(rabatt && { rabatt }),
    ...(knapp.length > 0 && { knapp }),
    ...(summeCent > 0 && { price: euroText(summeCent) + (offen ? ' + auf Anfrage' : '') }),
  };
}

const preiswort = (cent: number) => (cent > 0 ? euroText(cent) : 'auf Anfrage');

/**
 * The operator may change a price while the customer fills in the form. A lower one binds nobody to
 * more than was read: who sends before the box has reckoned the discount of a code has read it without.
 */
function preisPruefen({ gelesenCent }: Eingabe<Gelesen>, { offen, summeCent }: Rechnung): void {
  if (typeof gelesenCent !== 'number' || gelesenCent === summeCent) return;
  if ((summeCent > 0 || !offen) && summeCent < gelesenCent) return;
  throw new Ablehnung(
    409,
    `Der Preis hat sich inzwischen geändert: ${preiswort(summeCent)} statt ${preiswort(gelesenCent)}.`,
  );
}

/** What a customer added, as the operator reads it. */
const extrasAus = ({ posten }: Rechnung): string[] =>
  posten
    .filter(({ art }) => art === 'extra')
    .map(({ menge, name }) => (menge > 1 ? `${menge} × ${name}` : name));

const GRUND: Readonly<Record<Vorbehalt, (vorlaufTage: number) => string>> = {
  reserviert: () => 'Der Tag war schon reserviert: der Betreiber prüft erst.',
  offen: () => 'Nicht alles hat schon einen Preis: der Betreiber nennt ihn erst.',
  knapp: () => 'Nicht alles aus dem Paket ist an dem Tag frei.',
  kurzfristig: (tage) => `Kürzer als ${tage} Tage vorher: der Betreiber prüft erst.`,
};

/** Why the operator has to look at a booking that would go its way without him. */
function grundVon(
  { date, knapp = [], offen = false, reserviert }: Buchung & { reserviert: boolean },
  regeln: Ablaufregeln,
  amTag: readonly Buchung[],
): string {
  const belegt = amTag.some(({ status }) => status === 'bestätigt');
  if (belegt && regeln.prozess === 'sofort') {
    return 'An dem Tag gibt es schon eine Feier: der Betreiber prüft erst.';
  }
  const grund = vorbehalt(regeln, { offen, knapp, reserviert }, date);
  return grund ? GRUND[grund](regeln.vorlaufTage) : '';
}

/** HH:MM, also where somebody wrote 9:00. */
const uhrzeit = (wert: unknown) =>
  form(/^([01]\d|2[0-3]):[0-5]\d$/)(rClean(wert, 5).padStart(5, '0'));

/** Customers ask, and book. */
export function buchungsannahme(
  box: Pick<
    Box,
    | 'app'
    | 'links'
    | 'mass'
    | 'rechner'
    | 'sendungen'
    | 'settings'
    | 'statistik'
    | 'takt'
    | 'vermietbestand'
    | 'zugang'
  >,
) {
  const { app, links, mass, rechner, sendungen, settings, statistik, vermietbestand, zugang } = box;
  const { anfragen: nachrichten, buchungen, gesperrt, pakete } = vermietbestand;

  const paketFinden = (passt: (paket: Paket) => boolean) =>
    pakete.lesen().find((paket) => paket.active !== false && passt(paket));

  /** The price of a new booking, and what the operator's way of booking makes of it. */
  function baukastenAnwenden(
    neu: Buchung,
    wunsch: Eingabe<Buchungsanfrage>,
    bisher: readonly Buchung[],
  ): Buchung {
    const { artikel, extras, link, optionen, rabattcode } = wunsch;
    const { date, endTime, packageId, startTime } = neu;
    const rechnung = rechner.angebotRechnen(
      { packageId, date, startTime, endTime, artikel, extras, optionen, link, rabattcode },
      neu.id,
      bisher,
    );
    preisPruefen(wunsch, rechnung);
    const eingestellt = vermietungAus(settings);
    const prozess = einsVon(...VERMIET_ABLAEUFE)(eingestellt.prozess) ?? 'anfrage';
    const regeln = { ...eingestellt, prozess };
    const buchung = {
      ...mitRechnung(neu, rechnung),
      extras: extrasAus(rechnung),
      prozess,
    };
    const amTag = bisher.filter(({ date }) => date === neu.date);
    const reserviert = amTag.some((andere) => istReserviert(andere));
    // Who comes second knows before sending that this is a request.
    if (reserviert && (wunsch.gelesenerAblauf ?? 'anfrage') !== 'anfrage') {
      throw new Ablehnung(409, 'Der Tag ist inzwischen reserviert. Eine Anfrage geht trotzdem.');
    }
    const grund = grundVon({ ...buchung, reserviert }, regeln, amTag);
    const { offen, summeCent } = rechnung;
    const { anzahlungProzent: prozent } = regeln;
    return {
      ...buchung,
      ...(grund && { grund }),
      // Who comes second is asked for it once the day is free again.
      ...(prozess === 'anzahlung' &&
        !offen &&
        summeCent > 0 &&
        prozent > 0 && { anzahlung: { prozent, betragCent: anteil(summeCent, prozent) } }),
      // Who has read of a request has booked nothing.
      ...(prozess === 'sofort' &&
        !grund &&
        (wunsch.gelesenerAblauf ?? prozess) === prozess && {
          status: 'bestätigt',
          automatisch: true,
        }),
    };
  }

  /** Two customers may want the same day: from the look at the list to its writing, nothing waits. */
  function buchen(
    paket: Paket,
    felder: Kundenangaben & Pick<Buchung, 'date'> & Partial<Buchung>,
    wunsch: Eingabe<Buchungsanfrage>,
    vergeben: string,
  ): Angenommen {
    const neu = neueBuchung(paket, felder);
    if (gesperrt.lesen().includes(neu.date)) {
      throw new Ablehnung(409, 'Dieser Tag ist leider nicht verfügbar');
    }
    const bisher = buchungen.lesen();
    if (kollision(neu, bisher)) throw new Ablehnung(409, vergeben);
    const buchung = baukastenAnwenden(neu, wunsch, bisher);
    const { id, link, status, token } = buchung;
    const gesichert = buchungen.eintragen(mitNeuer(bisher, buchung)).then(() => {
      statistik.recordStat('booking');
      if (link) links.linkZaehlen(link, 'angefragt');
    });
    return { gesichert, antwort: { ok: true, booking: { id, status, token } } };
  }

  /** Keeps a message that is no booking, with the articles that the customer would add to one. */
  function anfragen(
    { email: contact, location, message, name, phone }: Kundenangaben,
    rest: Pick<Anfrage, 'date' | 'extras' | 'package'>,
    artikel: unknown,
  ): Angenommen {
    const zeilen = [phone && `Telefon: ${phone}`, location && `Ort: ${location}`, message];
    const inquiry: Anfrage = {
      id: kennung('anfrage_'),
      name,
      contact,
      ...rest,
      message: zeilen.filter(Boolean).join('\n'),
      extras: [...rest.extras, ...extrasAus(rechner.angebotRechnen({ artikel }))],
      received: new Date().toISOString(),
    };
    const bisher = nachrichten.lesen();
    if (bisher.length >= ANFRAGEN_HOECHSTENS) throw annahmeschluss();
    const gesichert = nachrichten.eintragen([inquiry, ...bisher]).then(() => {
      statistik.recordStat('inquiry');
      anEigenenServer(box, () => inquiry, '/inquiry').catch(() => {});
    });
    return { gesichert, antwort: { ok: true } };
  }

  const anfragemenge = mass.anteil({
    ...ANFRAGEN_JE_KUNDE,
    text: 'Von hier kamen gerade sehr viele Anfragen. Bitte später noch einmal, oder melde dich direkt.',
  });

  function annahmestelle(
    pfad: string,
    annehmen: (felder: Eingabe<Buchungsanfrage>) => Angenommen,
  ): void {
    const stationen = [sendungen.einmal, anfragemenge.davor];
    app.post(pfad, stationen, async (anfrage: Request, antwort: Response<Annahme>) => {
      const angenommen = annehmen(alsSatz(anfrage.body));
      // Who was refused, because a day is taken or a price has changed, may ask again.
      anfragemenge.zaehlen(anfrage);
      await angenommen.gesichert;
      antwort.json(angenommen.antwort);
    });
  }

  annahmestelle('/api/bookings', (f) => {
    const paket = paketFinden(({ id }) => id === f.packageId);
    if (!paket && paketFinden(() => true)) {
      throw new Ablehnung(400, 'Bitte ein gültiges Paket wählen');
    }
    const date = tagAus(f.date);
    if (!date) throw new Ablehnung(400, 'Bitte ein Datum wählen');
    const angaben = kundenangaben(f);
    if (!angaben.name.trim() || !angaben.email.trim()) {
      throw new Ablehnung(400, 'Name und E-Mail sind Pflicht');
    }
    // Nothing is on offer that could be booked, and the customer writes all the same.
    if (!paket) return anfragen(angaben, { date, package: '', extras: [] }, f.artikel);
    const startTime = uhrzeit(f.startTime) ?? GANZER_TAG.startTime;
    const endTime = uhrzeit(f.endTime) ?? GANZER_TAG.endTime;
    if (startTime === endTime) throw new Ablehnung(400, 'Bitte wählen, von wann bis wann');
    const quelle = f.quelle === 'webseite' ? f.quelle : '';
    const vergeben = 'Zu dieser Zeit ist bereits ein Termin bestätigt';
    return buchen(paket, { ...angaben, date, startTime, endTime, quelle }, f, vergeben);
  });

  annahmestelle('/api/inquiry', (f) => {
    const angaben = kundenangaben(f);
    if (!angaben.name.trim() || !angaben.email.trim()) {
      throw new Ablehnung(400, 'Name und Kontakt sind Pflicht');
    }
    const date = rClean(f.date, 40);
    // Two packages may have the same name.
    const paket =
      paketFinden(({ id }) => id === f.packageId) ??
      paketFinden(({ id, name }) => id === f.package || name === f.package);
    if (paket && istTag(date)) {
      const vergeben = 'An diesem Tag ist bereits ein Termin bestätigt';
      return buchen(paket, { ...angaben, date }, f, vergeben);
    }
    const extras = liste(10, (extra) => rClean(extra, 80), Boolean)(f.extras) ?? [];
    return anfragen(angaben, { date, package: rClean(f.package, 40), extras }, f.artikel);
  });

  app.get('/api/inquiries', zugang.requireKey, (_, antwort: Response<readonly Anfrage[]>) => {
    antwort.json(nachrichten.lesen());
  });

  app.delete('/api/inquiries/:id', zugang.requireKey, (anfrage, antwort) => {
    const bisher = nachrichten.lesen();
    const rest = bisher.filter(({ id }) => id !== anfrage.params.id);
    if (rest.length === bisher.length) throw new Ablehnung(404, 'Anfrage nicht gefunden');
    nachrichten.schreiben(rest);
    antwort.json({ ok: true });
  });
}
