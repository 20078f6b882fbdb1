import type { EigeneOptik } from '../../gaeste/gemeinsam/optiken.ts';
import { datumZiffern } from '../../gemeinsam/tage.ts';
import type { Einheit } from './artikel.ts';

export const BOOKING_STATUS = [
  'angefragt',
  'angeboten',
  'bestätigt',
  'abgelehnt',
  'abgeschlossen',
  'storniert',
] as const;
export type Buchungsstand = (typeof BOOKING_STATUS)[number];

/** Other words for a state, in lower case. */
export const STATUS_SCHREIBWEISEN: Readonly<Record<string, Buchungsstand>> = {
  bestaetigt: 'bestätigt',
  confirmed: 'bestätigt',
  cancelled: 'storniert',
  done: 'abgeschlossen',
  erledigt: 'abgeschlossen',
  abgesagt: 'abgelehnt',
};

/** Characters of a customer's message. */
export const NACHRICHT_HOECHSTENS = 1000;

/** How a request becomes a booking. */
export const VERMIET_ABLAEUFE = ['anfrage', 'sofort', 'angebot', 'anzahlung'] as const;
export type Ablauf = (typeof VERMIET_ABLAEUFE)[number];

/** One line of a price. The lines of a price add up to its total. */
export interface Posten {
  /** `drin` is an article that the package includes. */
  art: 'paket' | 'drin' | 'option' | 'extra' | 'rabatt';
  name: string;
  menge: number;
  einheit?: Einheit;
  artikelId?: string;
  optionId?: string;
  wahlId?: string;
  einzelCent: number;
  summeCent: number;
  /** A choice of which the price depends on that of its package, which has none yet. */
  offen?: boolean;
}

/** The unit that a line is counted in: what a choice takes from stock counts only in pieces. */
export const zaehleinheit = ({ art, einheit }: Pick<Posten, 'art' | 'einheit'>) =>
  art === 'option' && einheit !== 'stueck' ? 'pauschal' : einheit;

/** What a customer chose of a package's option. */
export interface Gewaehlt {
  optionId: string;
  option: string;
  wahlId: string;
  wahl: string;
  cent: number;
}

export interface Rabatt {
  art: 'prozent' | 'betrag';
  /** Percent, or cents. */
  wert: number;
  /** What customers type in to get it, or empty. */
  code: string;
}

/** A discount as it was taken off; `link` is the code of the share link that gave it. */
export type Abzug = Rabatt & { abzugCent: number; link: string };

export interface Angebot {
  preisCent: number;
  text: string;
  /** The last day on which it can be accepted. */
  bis: string;
  erstellt: string;
  angenommen?: string;
}

/** The last day on which an offer holds: after the party there is nothing left to accept. */
export const angebotBis = ({ bis }: Pick<Angebot, 'bis'>, date: string): string =>
  date !== '' && date < bis ? date : bis;

/** Whether there was an offer that can't be accepted any more. */
export const istAbgelaufen = (
  { angebot, date }: { angebot?: Pick<Angebot, 'bis'> | null; date: string },
  heute: string,
): boolean => !!angebot && angebotBis(angebot, date) < heute;

export interface Anzahlung {
  prozent: number;
  betragCent: number;
  /** What operators marked in earlier versions. */
  gezahlt?: 'nichts' | 'anzahlung' | 'alles';
}

/** By which the operator knows whose money it is. */
export const verwendungszweck = ({ date, name }: { date: string; name: string }): string =>
  `Verwendungszweck: Fotobox ${datumZiffern(date)} ${name}`;

export interface Buchung {
  id: string;
  operatorId: string;
  packageId: string;
  packageName: string;
  /** As customers read it: of the package, then of the calculation, then of the offer. */
  price: string;
  date: string;
  startTime: string;
  endTime: string;
  name: string;
  email: string;
  phone: string;
  location: string;
  message: string;
  extras: string[];
  quelle: string;
  /** Set for requests that came in through the web platform. */
  ueber?: string;
  anfrageId?: string;
  status: Buchungsstand;
  galleryLink: string;
  /** The customer's only key to the booking. */
  token?: string;
  createdAt: string;
  posten?: Posten[];
  summeCent?: number;
  /** Some part has no price yet. */
  offen?: boolean;
  /** Included articles that are short on that day. */
  knapp?: string[];
  optionen?: Gewaehlt[];
  /** Code of the share link through which it came. */
  link?: string;
  rabatt?: Abzug;
  prozess?: Ablauf;
  automatisch?: boolean;
  /** Why it was not confirmed at once. */
  grund?: string;
  anzahlung?: Anzahlung;
  angebot?: Angebot;
}

/** As `GET /api/bookings` answers, with the number of photos of the event day. */
export type BuchungAntwort = Buchung & { fotos: number };

/** A message without a bookable package and day. */
export interface Anfrage {
  id: string;
  name: string;
  contact: string;
  date: string;
  package: string;
  message: string;
  extras: string[];
  received: string;
}

/** What `POST /api/vermietung/rechnen` takes; the routes that book take the same choice. */
export interface Wunsch {
  packageId?: string;
  /** The package's name, where the id is unknown. */
  package?: string;
  date?: string;
  artikel?: { id: string; menge?: number }[];
  /** Names of the flat extras in the rental settings. */
  extras?: string[];
  /** Option id to one choice id, or several. */
  optionen?: Record<string, string | string[]>;
  link?: string;
  rabattcode?: string;
}

/** What stood on the page when the customer sent it; the routes that book take it beside the choice. */
export interface Gelesen {
  /** At any other total the box books nothing. */
  gelesenCent: number;
  /** Only who has read that it is binding books at once. */
  gelesenerAblauf: Ablauf;
}

/** What customers say of themselves, through whichever door they come. A message that is no booking names it too. */
export type Kundenangaben = Required<
  Pick<Buchung, 'name' | 'email' | 'phone' | 'location' | 'message'>
>;

/** What `POST /api/bookings` takes, and `POST /api/inquiry`. */
export interface Buchungsanfrage
  extends Wunsch,
    Partial<Kundenangaben>,
    Partial<Gelesen>,
    Partial<Pick<Buchung, 'startTime' | 'endTime' | 'quelle'>> {
  /** On the booking page, one field takes mail address or telephone. */
  contact?: string;
}

/** What `POST /api/bookings/:id/status` takes. */
export type Standwunsch = Pick<Buchung, 'status'>;

/** What `POST /api/bookings/:id/angebot` takes. */
export interface Angebotswunsch extends Pick<Angebot, 'preisCent' | 'text'> {
  gueltigTage: number;
}

/** What `POST /api/blocked` takes: a day that is blocked then, or free again. */
export type Tagwunsch = Pick<Buchung, 'date'>;

/** As `POST /api/vermietung/rechnen` answers. */
export interface RechnenAntwort {
  posten: Posten[];
  summeCent: number;
  offen: boolean;
  knapp: string[];
  paket: string;
}

/** As `GET /api/availability` answers: the days that are not free. */
export interface Belegung {
  blocked: readonly string[];
  booked: readonly string[];
  /** Days that are promised to somebody, but not certain yet: others can ask for them. */
  reserviert?: readonly string[];
}

/** What `POST /api/meine-buchung/:token/annehmen` takes: the offer as the customer read it. */
export type GelesenesAngebot = Pick<Angebot, 'preisCent' | 'text'>;

/** What a customer sees of the own booking: `GET /api/meine-buchung/:token`. */
export interface KundenBuchung
  extends Pick<
    Buchung,
    | 'status'
    | 'date'
    | 'startTime'
    | 'endTime'
    | 'name'
    | 'packageName'
    | 'price'
    | 'extras'
    | 'location'
    | 'message'
    | 'createdAt'
    | 'galleryLink'
  > {
  fotos: number;
  /** Another customer has got the day. */
  vergeben: boolean;
  /** It is promised to another customer, and may become free again. */
  reserviert?: boolean;
  betrieb: { name: string; ort: string; kontakt: string; logo: string | null };
  optik: string;
  optikEigen: EigeneOptik | null;
  posten: Posten[];
  summeCent: number;
  offen: boolean;
  prozess: Ablauf;
  automatisch: boolean;
  grund: string;
  angebot: Pick<Angebot, 'preisCent' | 'text' | 'bis' | 'angenommen'> | null;
  anzahlung: (Anzahlung & { text: string }) | null;
}

export interface Buchungsaenderung {
  ok: true;
  booking: Buchung;
}

/** What a customer's booking or question was answered; a question has no booking of its own. */
export interface Annahme {
  ok: true;
  booking?: Pick<Buchung, 'id' | 'status' | 'token'>;
}

export interface Sperrtage {
  ok: true;
  blocked: string[];
}
