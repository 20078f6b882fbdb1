/*
 * Reads an operator's rules for delivery and pickup out of the page data, checks a visitor's
 * choice against them and turns it into price lines. `uebergabeRegeln` makes complete rules of an
 * unknown record; `uebergabeFehler` and `uebergabePosten` then take these rules with a choice and
 * the day of the event. `uebergabeEinreihen` puts the lines into a finished price and works out
 * discount and total again. Pricing doesn't ask whether a choice is allowed, so whoever wants the
 * limits kept has to call `uebergabeFehler` as well.
 */
import {
  alsSatz,
  einsVon,
  ganzeOder,
  immerSatz,
  istSatz,
  rClean,
  sonst,
} from '../../gemeinsam/pruefen.ts';
import { istTag, tageZwischen } from '../../gemeinsam/tage.ts';
import { abzugVon, summe } from '../../vermietung/gemeinsam/preis.ts';
import type { Preis, Preiszeile } from './preis.ts';
import type { Seitendaten } from './seitendaten.ts';

/**
 * Bounds two things at once: the days that an operator can include in the price, and the distance
 * between pickup and return in `uebergabeFehler`.
 */
const TAGE_HOECHSTENS = 14;

const cent = ganzeOder(0, 100_000_000);
/**
 * Only an explicit `false` switches a way off; a record that lacks the field still offers it.
 */
const an = (wert: unknown) => wert !== false;

const regeln = immerSatz({
  lieferung: immerSatz({
    an,
    art: sonst(einsVon('inklusive', 'pauschal', 'km'), 'inklusive'),
    preisCent: cent,
    kmCent: cent,
    freiKm: ganzeOder(0, 1000),
    /** 0 means as far as one likes. */
    maxKm: ganzeOder(0, 2000),
  }),
  abholung: immerSatz({
    an,
    adresse: (wert) => rClean(wert, 160),
    zeiten: (wert) => rClean(wert, 160),
    nachlassCent: cent,
    /** Days that the price includes. */
    tage: ganzeOder(1, TAGE_HOECHSTENS, 2),
    extraTagCent: cent,
  }),
});
/**
 * Derived from the reader, so a field added there is known here without a second list to keep in
 * step.
 */
export type Uebergaberegeln = ReturnType<typeof regeln>;

/** Delivered by the operator, `km` away if the visitor has said so, or picked up and brought back. */
export type Uebergabewahl =
  | { art: 'lieferung'; km?: number | null }
  | { art: 'abholung'; abholTag: string; rueckgabeTag: string };

export interface Uebergabe {
  regeln: Uebergaberegeln;
  wahl: Uebergabewahl;
  /** Day of the event. */
  datum: string;
}

/** How the booth gets to the event; nothing when there is no choice to make. */
export function uebergabeRegeln({ ablauf }: Seitendaten): Uebergaberegeln | undefined {
  // No record means no choice to offer, which is not the same as an empty record: that one gets
  // its fields filled in by `regeln`.
  const roh = alsSatz(ablauf).uebergabe;
  if (!istSatz(roh)) return undefined;
  const gelesen = regeln(roh);
  if (gelesen.lieferung.an || gelesen.abholung.an) return gelesen;
  // With both ways switched off the booth could not reach the event at all, so delivery goes back
  // on, in a copy. Rules that come from here have at least one way open.
  return { ...gelesen, lieferung: { ...gelesen.lieferung, an: true } };
}

/** Why a choice cannot be had; empty when it can. */
export function uebergabeFehler(
  { abholung, lieferung }: Uebergaberegeln,
  wahl: Uebergabewahl,
  datum: string,
): string {
  if (wahl.art === 'lieferung') {
    if (!lieferung.an) return 'Liefern ist bei diesem Verleih nicht möglich';
    // A `maxKm` of 0 lifts the limit, and a distance not yet given counts as 0 and passes. With
    // `maxKm` 50, 50 km are fine and 51 are refused.
    return lieferung.maxKm > 0 && (wahl.km ?? 0) > lieferung.maxKm
      ? `So weit liefern wir leider nicht (höchstens ${lieferung.maxKm} km)`
      : '';
  }
  if (!abholung.an) return 'Abholen ist bei diesem Verleih nicht möglich';
  // As long as the event has no valid day there is nothing to compare pickup and return with, so
  // the choice passes for now.
  if (!istTag(datum)) return '';
  const { abholTag, rueckgabeTag } = wahl;
  // Compares text, which gives the right order only for days written year first with leading
  // zeros. Equal days pass: the booth may be picked up and brought back on the day of the event.
  if (abholTag > datum || rueckgabeTag < datum) {
    return 'Abholung muss vor und Rückgabe nach dem Event-Tag liegen';
  }
  return tageZwischen(abholTag, rueckgabeTag) > TAGE_HOECHSTENS
    ? `Höchstens ${TAGE_HOECHSTENS} Tage am Stück`
    : '';
}

/**
 * `mehr` is spread last and wins over the defaults, while the sum already uses its `menge`: 50
 * cents with a `menge` of 30 give a `summeCent` of 1500.
 */
const zeile = (name: string, einzelCent: number, mehr: Partial<Preiszeile> = {}): Preiszeile => ({
  art: 'uebergabe',
  name,
  menge: 1,
  einzelCent,
  summeCent: einzelCent * (mehr.menge ?? 1),
  ...mehr,
});

type Uebergabepreis = Pick<Preis, 'posten' | 'offen'>;

/**
 * `offen` means that the amount still has to be agreed, so that a zero isn't taken for free of
 * charge. A flat fee of 0 is open, an included delivery is not.
 */
function lieferpreis(
  { art, freiKm, kmCent, preisCent }: Uebergaberegeln['lieferung'],
  km?: number | null,
): Uebergabepreis {
  const name = 'Lieferung, Aufbau und Abbau';
  if (art === 'inklusive') {
    return { posten: [zeile(name, 0, { art: 'drin', uebergabe: true })], offen: false };
  }
  if (art === 'pauschal') return { posten: [zeile(name, preisCent)], offen: preisCent === 0 };
  // Catches null and undefined but not 0, which is a real distance and is priced below.
  if (km == null) return { posten: [zeile('Anfahrt nach Entfernung', 0)], offen: true };
  // Only the distance beyond the free part is charged: 50 km with 20 free leave 30, at 50 cents
  // each 1500 cents. Below the free part it stops at 0, and then a missing price per km leaves
  // nothing open.
  const menge = Math.max(0, km - freiKm);
  const frei = freiKm > 0 ? ` (${freiKm} km frei)` : '';
  return {
    posten: [zeile(`Anfahrt ${km} km${frei}`, kmCent, { menge, einheit: 'km' })],
    offen: menge > 0 && kmCent === 0,
  };
}

function abholpreis(
  { extraTagCent, nachlassCent, tage }: Uebergaberegeln['abholung'],
  { abholTag, rueckgabeTag }: { abholTag: string; rueckgabeTag: string },
  datum: string,
): Uebergabepreis {
  // Both end days count, hence the 1: from the 5th to the 7th are three days, and with two
  // included one is extra. One unreadable day makes it 0, so no extra days are charged.
  const gemietet = [datum, abholTag, rueckgabeTag].every(istTag)
    ? tageZwischen(abholTag, rueckgabeTag) + 1
    : 0;
  const menge = Math.max(0, gemietet - tage);
  // Without a discount and extra days the list stays empty, and `uebergabeEinreihen` then hands
  // back the price as it was.
  return {
    posten: [
      ...(nachlassCent > 0 ? [zeile('Selbst abgeholt', -nachlassCent)] : []),
      ...(menge > 0 ? [zeile('Weitere Miettage', extraTagCent, { menge, einheit: 'tag' })] : []),
    ],
    offen: menge > 0 && extraTagCent === 0,
  };
}

/** What a choice adds to the price. */
export const uebergabePosten = (
  { abholung, lieferung }: Uebergaberegeln,
  wahl: Uebergabewahl,
  datum: string,
): Uebergabepreis =>
  wahl.art === 'lieferung' ? lieferpreis(lieferung, wahl.km) : abholpreis(abholung, wahl, datum);

/** A discount that was taken off one total, as it comes out for another. */
function rabattNeu(alter: Preiszeile, zwischensumme: number): Preiszeile[] {
  // The percentage is kept only in the line's name, so the name has to end like ` (7,5 %)`, which
  // gives 7.5 once the comma is replaced. Any other name is treated as a fixed amount, taken from
  // the negative `summeCent`. Changing how discount lines are named would change the calculation
  // here.
  const [, prozent] = / \(([\d.,]+) %\)$/.exec(alter.name) ?? [];
  const cent =
    zwischensumme <= 0
      ? 0
      : prozent
        ? abzugVon({ art: 'prozent', wert: Number(prozent.replace(',', '.')) }, zwischensumme)
        : abzugVon({ art: 'betrag', wert: -alter.summeCent }, zwischensumme);
  return cent > 0 ? [{ ...alter, einzelCent: -cent, summeCent: -cent }] : [];
}

/**
 * The box's calculator knows nothing of delivery and pickup: puts them into its answer, before the
 * discount, which counts for them too.
 */
export function uebergabeEinreihen<P extends Preis>(preis: P, uebergabe?: Uebergabe): P {
  if (!uebergabe) return preis;
  const dazu = uebergabePosten(uebergabe.regeln, uebergabe.wahl, uebergabe.datum);
  if (dazu.posten.length === 0) return preis;
  // The old discount has to go before the sum is taken, or it would count into its own base. With
  // 40000 cents for the package, 5000 for delivery and 10 %, the discount grows from 4000 to 4500
  // and the total is 40500.
  const posten = [...preis.posten.filter(({ art }) => art !== 'rabatt'), ...dazu.posten];
  const rabatt = preis.posten.find(({ art }) => art === 'rabatt');
  if (rabatt) posten.push(...rabattNeu(rabatt, summe(posten)));
  // The total never drops below zero, even if the reduction for pickup is larger than the rest.
  // Once either part is open, the whole price is.
  return {
    ...preis,
    posten,
    summeCent: Math.max(0, summe(posten)),
    offen: preis.offen || dazu.offen,
  };
}
