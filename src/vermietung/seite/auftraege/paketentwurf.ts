/** A package as it is typed, and what it will cost. Numbers stay as somebody typed them. */
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import type { Artikel } from '../../gemeinsam/artikel.ts';
import { preisAusText } from '../../gemeinsam/geld.ts';
import type { Option, Paket, Wahl } from '../../gemeinsam/paket.ts';
import { paketRechnen } from '../../gemeinsam/paketpreis.ts';
import { anteil } from '../../gemeinsam/preis.ts';
import { stundenzahl } from '../../gemeinsam/zeiten.ts';
import { alsEingabe, ganze, geld } from './worte.ts';

/**
 * Price and percentage are text here and numbers in the stored choice; entwurfAus and alsPaket
 * convert between the two.
 */
export interface Wahlentwurf extends Omit<Wahl, 'preisCent' | 'prozent'> {
  preis: string;
  prozent: string;
}

export interface Gruppe extends Omit<Option, 'wahl'> {
  wahl: Wahlentwurf[];
}

export interface Paketentwurf {
  name: string;
  preis: string;
  stunden: string;
  /** One feature a line. */
  punkte: string;
  zeigen: boolean;
  beliebt: boolean;
  /**
   * The quantity is text as well; mengeVon reads it and makes it at least 1.
   */
  bausteine: { artikelId: string; menge: string }[];
  summe: boolean;
  rabatt: string;
  optionen: Gruppe[];
  /** Id of the group that is open; the first one while there is none of that id. */
  offen: string;
  bilder: string[];
  titelbild: string;
}

const RABATT_HOECHSTENS = 90;
/**
 * Keeps the discount between 0 and 90 percent: 95 counts as 90. The field itself goes on showing
 * what was typed.
 */
const rabattVon = ({ rabatt }: Pick<Paketentwurf, 'rabatt'>) =>
  klemmen(ganze(rabatt), 0, RABATT_HOECHSTENS);
/**
 * An empty field, a zero or a negative number counts as one piece.
 */
const mengeVon = ({ menge }: { menge: string }) => Math.max(1, ganze(menge, 1));
/**
 * Both 0 and a missing number give an empty field, which reads back as no discount or no
 * percentage.
 */
const alsText = (zahl: number | undefined) => (zahl ? String(zahl) : '');

/**
 * The counterpart of alsPaket. Lists, groups and choices are copied, so typing never reaches the
 * stored package. A package without active counts as shown, and the open group starts empty, which
 * opens the first one.
 */
export const entwurfAus = (paket: Paket & { popular?: boolean }): Paketentwurf => ({
  name: paket.name,
  preis: paket.price,
  stunden: paket.hours ? stundenzahl(paket.hours) : '',
  punkte: (paket.features ?? []).join('\n'),
  zeigen: paket.active !== false,
  beliebt: Boolean(paket.beliebt || paket.popular),
  bausteine: (paket.bausteine ?? []).map(({ artikelId, menge }) => ({
    artikelId,
    menge: String(menge),
  })),
  summe: paket.preisArt === 'summe',
  rabatt: alsText(paket.rabatt),
  optionen: (paket.optionen ?? []).map((gruppe) => ({
    ...gruppe,
    wahl: gruppe.wahl.map(({ preisCent, prozent, ...wahl }) => ({
      ...wahl,
      preis: alsEingabe(preisCent),
      prozent: alsText(prozent),
    })),
  })),
  offen: '',
  bilder: [...(paket.bilder ?? [])],
  titelbild: paket.titelbild ?? '',
});

/** A surcharge, or with a minus before it a reduction. */
const aufpreis = (text: string) => (/^\s*[-−–]/.test(text) ? -1 : 1) * preisAusText(text);

/**
 * Turns a typographic minus or a dash into a plain one before the number is read, so that "–10" is
 * a reduction as well.
 */
const prozentVon = (text: string) => ganze(text.replace(/[−–]/, '-'));

/** What a choice changes in the price of its package. */
export function aufpreistext({ preis, prozent }: Wahlentwurf, paketCent: number): string {
  // Both parts add up: on a package of 400 €, 20 € and −10 % give 2000 − 4000 = −2000 cents, shown
  // as a reduction of 20 €.
  const cent = aufpreis(preis) + anteil(paketCent, prozentVon(prozent));
  // Without a package price there is nothing to take a percentage of or a reduction from. A plain
  // surcharge in euros can still be named.
  if (paketCent === 0 && (cent < 0 || prozentVon(prozent) !== 0)) return 'auf Anfrage';
  if (cent === 0) return 'inklusive';
  return cent > 0 ? `Aufpreis ${geld(cent)}` : `Nachlass ${geld(-cent)}`;
}

/** Without a title, or without a choice that has one, a group says nothing to a customer. */
export const vollstaendig = ({ titel, wahl }: Gruppe): boolean =>
  titel.trim() !== '' && wahl.some((w) => w.titel.trim() !== '');

/**
 * A sum needs something to add up: without blocks the typed price counts, even if summe is set.
 */
export const istSumme = ({ bausteine, summe }: Paketentwurf): boolean =>
  summe && bausteine.length > 0;

/** What the box stores. */
export const alsPaket = ({ id, order }: Pick<Paket, 'id' | 'order'>, entwurf: Paketentwurf) => ({
  id,
  order: order ?? 0,
  name: entwurf.name.trim(),
  price: entwurf.preis.trim(),
  hours: Number(/\d+(?:[.,]\d+)?/.exec(entwurf.stunden)?.[0].replace(',', '.') ?? 0),
  features: entwurf.punkte
    .split('\n')
    .map((zeile) => zeile.trim())
    .filter(Boolean),
  active: entwurf.zeigen,
  beliebt: entwurf.beliebt,
  bausteine: entwurf.bausteine.map((b) => ({ artikelId: b.artikelId, menge: mengeVon(b) })),
  preisArt: istSumme(entwurf) ? ('summe' as const) : ('fest' as const),
  rabatt: rabattVon(entwurf),
  optionen: entwurf.optionen.filter(vollstaendig).map((gruppe) => ({
    ...gruppe,
    wahl: gruppe.wahl.map(({ preis, prozent, ...wahl }) => ({
      ...wahl,
      preisCent: aufpreis(preis),
      prozent: prozentVon(prozent),
    })),
  })),
  bilder: entwurf.bilder,
  titelbild: entwurf.titelbild,
});

/** The building blocks whose articles are there. */
export const bausteineVon = ({ bausteine }: Paketentwurf, artikel: readonly Artikel[]) =>
  bausteine.flatMap((baustein) => {
    // A block whose article no longer exists is left out. The others keep their original block
    // with the typed text, with the quantity as a number beside it.
    const was = artikel.find(({ id }) => id === baustein.artikelId);
    return was ? [{ baustein, was, menge: mengeVon(baustein) }] : [];
  });

/** What the package would cost, while somebody types. */
export function schaetzen(entwurf: Paketentwurf, artikel: readonly Artikel[]) {
  // Goes through the same conversion as saving, so the estimate follows the same rules, such as at
  // least one piece and at most 90 percent off. The id and order are mere fillers.
  const paket = alsPaket({ id: '', order: 0 }, entwurf);
  const { bausteine, einzelCent, preisCent } = paketRechnen(paket, artikel);
  return {
    einzeln: einzelCent,
    offen: bausteine.filter((b) => !b.artikel.preisCent).length,
    paket: preisCent,
    leer: bausteine.length === 0,
  };
}

export function schaetzungstext({
  einzeln,
  leer,
  offen,
  paket,
}: ReturnType<typeof schaetzen>): string {
  if (leer) return 'Noch keine Bausteine: das Paket zeigt nur deinen Text.';
  // Open blocks are named but not part of the sum, for example "+ 2 auf Anfrage".
  const alles = `Einzeln ${geld(einzeln)}${offen ? ` + ${offen} auf Anfrage` : ''}`;
  // A comparison needs two prices that differ. If either is 0 or both are equal, the single prices
  // stand alone.
  if (!einzeln || !paket || einzeln === paket) return alles;
  // With 500 € for the single items and 450 € for the package, the customer saves 50 €; a package
  // above 500 € is called dearer instead.
  return paket < einzeln
    ? `${alles} · Paket ${geld(paket)} · Kunde spart ${geld(einzeln - paket)}`
    : `${alles} · Paket ${geld(paket)}, teurer als einzeln`;
}
