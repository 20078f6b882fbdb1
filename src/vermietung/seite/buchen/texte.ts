/** The words of the customers' pages that change with what the box tells. */
import type { Ablauf } from '../../gemeinsam/buchung.ts';

export const MIETEN = 'Fotobox mieten';
export const MEINE_BUCHUNG = 'Meine Buchung';

export type Schritt = 'schrittTag' | 'schrittPaket' | 'extrasFeld' | 'schrittKontakt';

/** In which order the page asks, and how it heads two of its steps. */
interface Vorlage {
  reihe: readonly Schritt[];
  paket: string;
  extras: string;
}

export const VORLAGEN = {
  schritte: {
    reihe: ['schrittTag', 'schrittPaket', 'extrasFeld', 'schrittKontakt'],
    paket: 'Welches Paket?',
    extras: 'Extras dazu?',
  },
  vergleich: {
    reihe: ['schrittPaket', 'schrittTag', 'extrasFeld', 'schrittKontakt'],
    paket: 'Pakete im Vergleich',
    extras: 'Extras dazu?',
  },
  baukasten: {
    reihe: ['schrittPaket', 'extrasFeld', 'schrittTag', 'schrittKontakt'],
    paket: 'Dein Grundpaket',
    extras: 'Stell dir dazu, was du magst',
  },
  einseitig: {
    reihe: ['schrittTag', 'schrittPaket', 'extrasFeld', 'schrittKontakt'],
    paket: 'Paket',
    extras: 'Extras',
  },
} as const satisfies Record<string, Vorlage>;
export type Vorlagenname = keyof typeof VORLAGEN;

interface Ablauftext {
  knopf: string;
  summe: string;
  klein: string;
  abschnitt: string;
}

/** How the page words each way from a request to a booking. */
export const ABLAUF_TEXT: Readonly<Record<Ablauf, Ablauftext>> = {
  anfrage: {
    knopf: 'Anfrage senden',
    summe: 'Deine Anfrage',
    klein:
      'Unverbindlich. Du bekommst sofort deinen persönlichen Buchungslink. Dort siehst du, sobald der Termin zugesagt ist, und später die Bilder.',
    abschnitt: 'Termin anfragen',
  },
  sofort: {
    knopf: 'Verbindlich buchen',
    summe: 'Deine Buchung',
    klein:
      'Ist der Tag frei, ist er sofort fest für dich. Bestätigung und später die Bilder findest du in deinem persönlichen Buchungslink.',
    abschnitt: 'Termin buchen',
  },
  angebot: {
    knopf: 'Angebot anfordern',
    summe: 'Deine Wunschliste',
    klein:
      'Unverbindlich. Du bekommst ein persönliches Angebot in deinen Buchungslink und nimmst es dort mit einem Klick an.',
    abschnitt: 'Angebot anfragen',
  },
  anzahlung: {
    knopf: 'Termin reservieren',
    summe: 'Deine Reservierung',
    klein:
      'Nach dem Absenden siehst du in deinem Buchungslink die Anzahlung und wohin. Fest ist der Termin, sobald sie da ist.',
    abschnitt: 'Termin anfragen',
  },
};

/** The same where there is no package that could be booked. */
export const NUR_NACHRICHT: Ablauftext = {
  ...ABLAUF_TEXT.anfrage,
  klein: 'Unverbindlich. Wir melden uns unter der angegebenen Adresse.',
};

/** Where the button at the foot of a phone leads. */
export const WEITER = {
  schrittTag: 'Tag wählen',
  schrittPaket: 'Paket wählen',
  extrasFeld: 'Weiter',
  schrittKontakt: 'Weiter',
} as const satisfies Record<Schritt, string>;

/** What the customers' pages say until the box has answered, by the keys in their markup. */
export const BUCHUNGSWORTE = {
  'buchung.titel': MEINE_BUCHUNG,
  'buchen.titel': MIETEN,
  'buchen.label': MIETEN.toUpperCase(),
  'buchen.abschnitt': NUR_NACHRICHT.abschnitt,
  'buchen.paket': VORLAGEN.schritte.paket,
  'buchen.extras': VORLAGEN.schritte.extras,
  'buchen.summe': NUR_NACHRICHT.summe,
  'buchen.knopf': NUR_NACHRICHT.knopf,
  'buchen.weiter': WEITER.schrittTag,
} as const satisfies Record<string, string>;
