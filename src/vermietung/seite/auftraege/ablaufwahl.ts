/** What the operator can choose for the booking page, and what that choice still lacks. */
import type { Feld } from '../../../cockpit/seite/felder.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import type { Ablauf } from '../../gemeinsam/buchung.ts';
import type { Lage } from './konsole.ts';
import type { Flussschritt } from './skizzen.ts';

/**
 * One card of a choice. `wert` is what gets stored, the other two are what the operator reads; the
 * type parameter lets a group accept only its own values.
 */
export interface Wahlkarte<T extends string = string> {
  wert: T;
  name: string;
  text: string;
}

/**
 * Each `wert` is stored, goes into the preview's address and picks the sketch in VORLAGENSKIZZEN.
 * hinweise also compares with 'baukasten' and 'vergleich', so renaming a value means changing all
 * these places.
 */
export const VORLAGEN: readonly Wahlkarte[] = [
  {
    wert: 'schritte',
    name: 'Schritt für Schritt',
    text: 'Tag, Paket, Extras, Kontakt, daneben der Warenkorb. Wie Hotel- und Ticketseiten.',
  },
  {
    wert: 'vergleich',
    name: 'Pakete vergleichen',
    text: 'Pakete nebeneinander mit Häkchen, wie die Preisseite eines Streamingdienstes. Gut bei 2 bis 4 Paketen.',
  },
  {
    wert: 'baukasten',
    name: 'Selbst zusammenstellen',
    text: 'Grundpaket wählen, dann Deko und Drucke mit Plus und Minus dazu, wie beim Essen-Bestellen.',
  },
  {
    wert: 'einseitig',
    name: 'Kurz und knapp',
    text: 'Alles auf einen Blick, ohne großen Kopf. Gut für den Link in Instagram oder WhatsApp.',
  },
];

/** The part of the rental settings that the tab edits. */
export interface Ablaufwahl {
  vorlage: string;
  prozess: Ablauf;
  /**
   * In days; 0 means that a free day is fixed at once, however near it is.
   */
  vorlaufTage: number;
  /**
   * In days; it also prefills the validity in the form for a personal offer.
   */
  angebotTage: number;
  /**
   * A percentage of the total. It may be 0 while the process asks for no deposit.
   */
  anzahlungProzent: number;
  zahlungsText: string;
}

/**
 * Template and process are left out because cards choose them. `name` ties a field to the setting
 * it reads and writes, so a misspelled one does not compile.
 */
export type Ablauffeld = Feld<'text'> & { name: Exclude<keyof Ablaufwahl, 'vorlage' | 'prozess'> };

/**
 * These two steps are shared by several of the processes below; a new wording changes all their
 * pictures.
 */
const ANFRAGE: Flussschritt = { symbol: '?', text: 'Anfrage' };
const ZUGESAGT: Flussschritt = { symbol: '✓', text: 'zugesagt', art: 'fertig' };

/**
 * The page draws the fields of the chosen process only, but saving sends the values of all of
 * them, so switching back and forth loses nothing. The first entry doubles as the fallback for an
 * unknown stored process.
 */
export const ABLAEUFE: readonly (Wahlkarte<Ablauf> & {
  /**
   * The steps of the small picture on the card, from left to right in this order.
   */
  fluss: readonly Flussschritt[];
  /**
   * Empty if the process has nothing to set.
   */
  felder: readonly Ablauffeld[];
})[] = [
  {
    wert: 'anfrage',
    name: 'Anfrage, du sagst zu',
    text: 'Der Kunde fragt an, du sagst mit einem Klick zu. Am sichersten.',
    fluss: [ANFRAGE, { symbol: '…', text: 'du prüfst', art: 'wartet' }, ZUGESAGT],
    felder: [],
  },
  {
    wert: 'sofort',
    name: 'Sofort gebucht',
    text: 'Ist der Tag frei, ist er sofort fest, wie bei einer Tischreservierung. Kurzfristiges prüfst du selbst.',
    fluss: [ANFRAGE, { symbol: '✓', text: 'sofort fest', art: 'fertig' }],
    felder: [
      {
        name: 'vorlaufTage',
        art: 'text',
        tastatur: 'numeric',
        laenge: 2,
        titel: 'Sofort fest nur, wenn der Termin mindestens so viele Tage entfernt ist (0 = immer)',
        hilfe: '0 bis 90',
      },
    ],
  },
  {
    wert: 'angebot',
    name: 'Persönliches Angebot',
    text: 'Du nennst deinen Preis, der Kunde nimmt im Kunden-Link mit einem Klick an.',
    fluss: [
      ANFRAGE,
      { symbol: '€', text: 'dein Angebot', art: 'wartet' },
      { symbol: '✓', text: 'angenommen', art: 'wartet' },
    ],
    felder: [
      {
        name: 'angebotTage',
        art: 'text',
        tastatur: 'numeric',
        laenge: 2,
        titel: 'Ein Angebot gilt so viele Tage',
        hilfe: '1 bis 60',
      },
    ],
  },
  {
    wert: 'anzahlung',
    name: 'Mit Anzahlung',
    text: 'Fest wird der Termin, sobald die Anzahlung da ist. Bezahlt wird nie an der Box.',
    fluss: [ANFRAGE, { symbol: '%', text: 'Anzahlung', art: 'wartet' }, ZUGESAGT],
    felder: [
      {
        name: 'anzahlungProzent',
        art: 'text',
        tastatur: 'numeric',
        laenge: 3,
        titel: 'Anzahlung in Prozent der Summe',
        hilfe: '1 bis 100',
      },
      {
        name: 'zahlungsText',
        art: 'text',
        zeilen: 3,
        laenge: 300,
        titel: 'Wohin überweisen? Steht so im Kunden-Link (IBAN, PayPal-Link …)',
      },
    ],
  },
];

/**
 * Without `hin` and `link` it is plain text with no button, as for the deposit, whose fields stand
 * on the same page.
 */
export interface Hinweis {
  text: string;
  /** A tab where that is mended, and what its button says. */
  hin?: readonly [reiter: string, text: string];
  /** The same on another page. */
  link?: readonly [adresse: string, text: string];
}

/** The booking page with the operator's own fields above it. */
export const EIGENE_TEXTE = '/vermietseite.html?bearbeiten=1';

/** What is still missing for a choice, the most important first. */
export function hinweise(
  wahl: Ablaufwahl,
  { artikel, erreichbar, gesperrt, pakete }: Lage,
): Hinweis[] {
  // What customers can add themselves: an article needs both flags set.
  const buchbar = artikel.filter(({ aktiv, zubuchbar }) => aktiv && zubuchbar);
  // A price of 0 counts as missing, just like none at all.
  const ohnePreis = buchbar.filter(({ preisCent }) => !preisCent).length;
  // A package without an id is not counted, even if it is active.
  const aktive = pakete.filter(({ active, id }) => id && active);
  // Each entry is either a hint or false, and the order here is the order on screen. With
  // 'vergleich' and one active package, 1 < 2 yields the hint; with two it yields false. For
  // 'sofort', a single blocked day from tagVon() onwards is enough to silence the hint, while
  // earlier ones do not count.
  const alle: (Hinweis | false)[] = [
    wahl.vorlage === 'baukasten' &&
      buchbar.length === 0 && {
        text: 'Für „Selbst zusammenstellen“ fehlen noch Artikel, die Kunden dazubuchen können.',
        hin: ['artikel', 'Artikel anlegen'],
      },
    wahl.vorlage === 'vergleich' &&
      aktive.length < 2 && {
        text: 'Zum Vergleichen braucht es mindestens zwei aktive Pakete.',
        hin: ['pakete', 'Pakete'],
      },
    wahl.prozess === 'anzahlung' &&
      (!wahl.anzahlungProzent || !wahl.zahlungsText.trim()) && {
        text: 'Für die Anzahlung fehlen noch Prozent oder der Hinweis, wohin überwiesen wird.',
      },
    wahl.prozess === 'sofort' &&
      !gesperrt.some((tag) => tag >= tagVon()) && {
        text: 'Bei „Sofort gebucht“ zählt dein Kalender: Sperre die Tage, an denen die Box nicht kann.',
        hin: ['kalender', 'Zum Kalender'],
      },
    !erreichbar && {
      text: 'Kunden lesen nirgends, wie sie dich erreichen.',
      link: [EIGENE_TEXTE, 'Kontakt eintragen'],
    },
    ohnePreis > 0 && {
      text: `${ohnePreis} Artikel ${ohnePreis === 1 ? 'steht' : 'stehen'} ohne Preis da und erscheinen als „auf Anfrage“.`,
      hin: ['artikel', 'Ansehen'],
    },
  ];
  // Comparing with false drops the conditions that do not apply and leaves the rest in their
  // order; an empty result means that nothing is lacking.
  return alle.filter((hinweis) => hinweis !== false);
}
