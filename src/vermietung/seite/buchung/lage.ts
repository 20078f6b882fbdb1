/*
 * Translates the state of a booking into what its customer reads: title, texts, and the station
 * reached on the way to the pictures. Small predicates on status, date, offer and deposit come
 * first, and both `stationen` and `lageVon` decide by them, so that progress and words agree. In
 * both, the order of the checks matters, as later branches rely on the earlier ones having
 * returned. Today's date is always passed in, never read from the clock.
 */
import { datumLang } from '../../../gemeinsam/tage.ts';
import { angebotBis, istAbgelaufen, type KundenBuchung } from '../../gemeinsam/buchung.ts';
import { vornameVon } from '../../gemeinsam/vorname.ts';

/** What a booking means to its customer today. */
export interface Lage {
  /** The second part stands out. */
  titel: readonly [string, string];
  unter: string;
  stand: string;
  /**
   * Left out while the matter is still undecided, as with a waiting request or an offer.
   */
  art?: 'gut' | 'schlecht';
  satz: string;
}

export const istZugesagt = ({ status }: KundenBuchung): boolean =>
  status === 'bestätigt' || status === 'abgeschlossen';
/**
 * Dates as YYYY-MM-DD sort as text. The day itself is not yet over, and a booking without a date
 * never is.
 */
export const istVorbei = ({ date }: KundenBuchung, heute: string): boolean =>
  date !== '' && date < heute;
/**
 * The status alone is not enough: `angeboten` without an offer still counts as open, see
 * `istOffen`.
 */
export const hatAngebot = ({ angebot, status }: KundenBuchung): boolean =>
  status === 'angeboten' && angebot !== null;
/** A request that the operator has yet to answer. */
export const istOffen = (b: KundenBuchung): boolean =>
  b.status === 'angefragt' || (b.status === 'angeboten' && !b.angebot);
/** Whether the customer has to know where the deposit goes: the operator promises the day once it is there. */
export const zeigtAnzahlung = (b: KundenBuchung, heute: string): boolean =>
  b.anzahlung !== null && istOffen(b) && !istVorbei(b, heute);
/** Whether a click on the offer still gets the customer the day. */
export const istAnnehmbar = (b: KundenBuchung, heute: string): boolean =>
  hatAngebot(b) && !b.vergeben && !b.reserviert && !istAbgelaufen(b, heute);

/** The operator's link to a gallery elsewhere. */
export const hatGalerie = ({ galleryLink }: KundenBuchung): boolean =>
  /^https?:\/\//.test(galleryLink);
/**
 * A completed booking counts as celebrated even if its date is still to come.
 */
const istGefeiert = (b: KundenBuchung, heute: string): boolean =>
  istZugesagt(b) && (istVorbei(b, heute) || b.status === 'abgeschlossen');

export interface Stationen {
  namen: readonly string[];
  /**
   * Index into `namen`, counted from 0.
   */
  jetzt: number;
}

/** The way of a booking from the request to the pictures; none for one that was refused. */
export function stationen(b: KundenBuchung, heute: string): Stationen | undefined {
  // The operator may promise the day without ever making the offer.
  const mitAngebot = b.angebot || (b.prozess === 'angebot' && !istZugesagt(b));
  // There is at most one station in the middle, and an offer takes precedence over a deposit.
  const mitte = mitAngebot ? 'Angebot' : b.anzahlung ? 'Anzahlung' : undefined;
  const namen = ['Angefragt', ...(mitte ? [mitte] : []), 'Zugesagt', 'Eure Feier', 'Bilder da'];
  if (hatAngebot(b)) return { namen, jetzt: 1 };
  // With a deposit the customer already stands at that station; while an offer is still being
  // made, the request stays at the first.
  if (istOffen(b)) return { namen, jetzt: mitte === 'Anzahlung' ? 1 : 0 };
  if (!istZugesagt(b)) return undefined;
  const gefeiert = istGefeiert(b, heute);
  // Photos count at once, but a gallery link only after the party. `lageVon` checks in the same
  // order.
  const bilderDa = b.fotos > 0 || (gefeiert && hatGalerie(b));
  // A middle station moves everything on by one. Promised with a deposit gives 1 + 1 = 2,
  // `Zugesagt`; with pictures it is 1 + 3 = 4, `Bilder da`. Without a middle station these are 1
  // and 3.
  return { namen, jetzt: (mitte ? 1 : 0) + (bilderDa ? 3 : gefeiert ? 2 : 1) };
}

interface Wartend extends Omit<Lage, 'titel'> {
  /** The title's second part right after sending, and whenever the customer comes back. */
  neu: string;
  /**
   * Where it is missing, `lageVon` puts in that we are still checking.
   */
  spaeter?: string;
}

/** What the page says while a request waits, by the way on which it becomes a booking. */
function wartend(b: KundenBuchung, heute: string): Wartend {
  // The first match wins, from what rules the day out to what is merely pending. A past day comes
  // before all else, so nobody is asked for a deposit or told to wait for an offer on it.
  if (istVorbei(b, heute)) {
    return {
      neu: 'Anfrage ist da.',
      spaeter: 'der Tag ist vorbei.',
      unter: 'Zugesagt haben wir ihn hier nicht. Hast du eine Frage dazu, melde dich gern.',
      stand: 'Angefragt',
      satz: 'Für einen anderen Tag frag einfach neu an.',
    };
  }
  if (b.vergeben) {
    return {
      neu: 'Anfrage ist da.',
      unter: 'Wir schauen, was noch geht, und melden uns bei dir.',
      stand: 'Angefragt',
      satz: 'Der Tag ist inzwischen nicht mehr frei.',
    };
  }
  if (b.reserviert) {
    return {
      neu: 'Anfrage ist da.',
      unter: 'Wird der Tag wieder frei, können wir dir zusagen.',
      stand: 'Angefragt',
      satz: 'Der Tag ist gerade reserviert. Sobald wir dir zusagen, steht hier „Zugesagt".',
    };
  }
  if (b.prozess === 'angebot') {
    return {
      neu: 'Dein Angebot kommt.',
      unter:
        'Wir rechnen dir ein persönliches Angebot. Es erscheint auf dieser Seite, du nimmst es mit einem Klick an.',
      stand: 'Angefragt',
      satz: 'Der Tag ist für dich vorgemerkt, aber noch nicht fest. Dein Angebot erscheint hier.',
    };
  }
  if (b.anzahlung) {
    return {
      neu: 'Fehlt nur die Anzahlung.',
      spaeter: 'es fehlt nur die Anzahlung.',
      unter:
        'Fest ist der Termin, sobald die Anzahlung bei uns ist. Hier siehst du, wenn es so weit ist.',
      stand: 'Anzahlung offen',
      satz: 'Der Tag ist für dich vorgemerkt.',
    };
  }
  const satz =
    'Der Tag ist für dich vorgemerkt, aber noch nicht fest. Sobald wir zusagen, steht hier „Zugesagt".';
  // A reason given with the booking goes before the standard sentence; an empty one leaves no
  // stray space.
  return {
    neu: 'Anfrage ist da.',
    unter:
      'Wir schauen, ob alles passt, und sagen dir den Termin zu. Auf dieser Seite siehst du es zuerst.',
    stand: 'Angefragt',
    satz: [b.grund, satz].filter(Boolean).join(' '),
  };
}

/** `neu`: right after the request was sent. */
export function lageVon(b: KundenBuchung, heute: string, neu: boolean): Lage {
  const tag = datumLang(b.date) || '—';
  const vorname = vornameVon(b.name);

  // `hatAngebot` returns a plain boolean, so `b.angebot` is tested as well to let the compiler
  // rule out null below.
  if (b.angebot && hatAngebot(b)) {
    // The offer exists but can't be accepted: it ran out, or the day is taken or reserved. If both
    // hold, the expiry is what the customer reads.
    if (!istAnnehmbar(b, heute)) {
      const abgelaufen = istAbgelaufen(b, heute);
      return {
        titel: ['Dein Angebot', abgelaufen ? 'ist abgelaufen.' : 'gilt nicht mehr.'],
        unter: 'Frag gern kurz nach, dann schauen wir neu.',
        stand: 'Angebot',
        satz: abgelaufen
          ? `Es galt bis ${datumLang(angebotBis(b.angebot, b.date))}.`
          : `${tag} ist inzwischen nicht mehr frei.`,
      };
    }
    return {
      titel: ['Dein Angebot', 'ist da.'],
      unter: `Gilt bis ${datumLang(angebotBis(b.angebot, b.date))}. Mit einem Klick ist der Termin fest.`,
      stand: 'Angebot',
      satz: `Wir haben dir einen Preis gemacht. Nimmst du an, ist ${tag} fest für dich.`,
    };
  }
  if (istOffen(b)) {
    // Renamed to `erstes` because `neu` is already the flag that picks between the two titles.
    const { neu: erstes, spaeter = 'wir prüfen noch.', ...lage } = wartend(b, heute);
    // With the first name Anna this gives "Danke, Anna." or "Hallo Anna,"; without one, "Danke."
    // or "Hallo,".
    const titel = neu
      ? ([`${['Danke', vorname].filter(Boolean).join(', ')}.`, erstes] as const)
      : ([`${`Hallo ${vorname}`.trim()},`, spaeter] as const);
    return { titel, ...lage };
  }
  // Offers and open requests have returned by now, so whatever isn't promised is a refusal or a
  // cancellation.
  if (!istZugesagt(b)) {
    const storniert = b.status === 'storniert';
    return {
      titel: ['Leider', 'nicht möglich.'],
      unter: storniert
        ? 'Dieser Termin wurde storniert.'
        : 'Für diesen Tag können wir nicht zusagen.',
      stand: storniert ? 'Storniert' : 'Abgesagt',
      art: 'schlecht',
      satz: 'Melde dich gern für einen anderen Tag, wir schauen, was geht.',
    };
  }
  // Comes before the question whether the party is over, so photos show as soon as there are some.
  if (b.fotos > 0) {
    return {
      titel: ['Eure Bilder', 'sind da.'],
      unter: `${b.fotos} ${b.fotos === 1 ? 'Aufnahme' : 'Aufnahmen'} vom ${tag}.`,
      stand: 'Bilder da',
      art: 'gut',
      satz: 'Ansehen, herunterladen, weitergeben. Der Link bleibt.',
    };
  }
  if (!istGefeiert(b, heute)) {
    return {
      titel: [`Es ist fix${vorname && `, ${vorname}`}.`, 'Wir kommen!'],
      unter: `${tag}. Trag dir den Tag gleich in den Kalender ein.`,
      stand: 'Zugesagt',
      art: 'gut',
      satz: 'Der Termin ist fest für dich reserviert.',
    };
  }
  if (hatGalerie(b)) {
    return {
      titel: ['Eure Bilder', 'sind da.'],
      unter: `Alle Aufnahmen vom ${tag} liegen in eurer Galerie.`,
      stand: 'Bilder da',
      art: 'gut',
      satz: 'Ansehen, herunterladen, weitergeben.',
    };
  }
  // What remains is a party that is over, with neither photos nor a gallery link.
  return {
    titel: ['Danke für', 'die Feier!'],
    unter: 'Die Bilder erscheinen hier, sobald sie auf der Box sind.',
    stand: 'Eure Feier',
    art: 'gut',
    satz: 'Noch keine Bilder für diesen Tag gefunden. Schau später noch einmal vorbei.',
  };
}
