/*
 * Turns one booking into label and value rows for the customer. If the booking has an entry of
 * another kind than 'paket', each entry gets its own row, followed by the sums; otherwise package,
 * price and extras are told in two short rows. The amounts come from the entries and the sums from
 * summenVon, so nothing is added up here.
 */
import { datumLang, datumSchlicht, tagVon } from '../../../gemeinsam/tage.ts';
import { mengeText } from '../../gemeinsam/artikel.ts';
import { type KundenBuchung, type Posten, zaehleinheit } from '../../gemeinsam/buchung.ts';
import { euroText } from '../../gemeinsam/geld.ts';
import { summenVon } from '../../gemeinsam/summen.ts';

export interface Zeile {
  was: string;
  wert: string;
  art?: 'drin' | 'summe';
}

/**
 * The order of the checks decides: an entry of kind 'drin' shows no amount even if it has one, and
 * an option at 0 cents counts as included unless it is still open.
 */
function betrag({ art, offen, summeCent }: Posten, { angebot }: KundenBuchung): string {
  if (art === 'drin') return 'im Paket';
  if (summeCent !== 0) return euroText(summeCent);
  if (art === 'option' && !offen) return 'inklusive';
  // The operator's own price is for everything.
  return angebot ? 'im Angebot' : 'auf Anfrage';
}

function postenZeile(posten: Posten, b: KundenBuchung): Zeile {
  const menge = mengeText(posten.menge, zaehleinheit(posten));
  const was = menge ? `${posten.name} · ${menge}` : posten.name;
  const wert = betrag(posten, b);
  return posten.art === 'drin' ? { was: `↳ ${was}`, wert, art: 'drin' } : { was, wert };
}

const SUMMEN = {
  summe: 'Summe',
  ohneOffenes: 'Summe, ohne „auf Anfrage"',
  lautListe: 'Summe laut Liste',
  vereinbart: 'Vereinbart',
} as const;

/** What the customer pays is the figure that stands out. */
const summen = (b: KundenBuchung): Zeile[] =>
  summenVon(b).map(({ art, cent }, n, alle) => ({
    was: SUMMEN[art],
    wert: euroText(cent),
    ...(n === alle.length - 1 && { art: 'summe' }),
  }));

/** All that was agreed on; a value that is missing has no line. */
export function zeilenVon(b: KundenBuchung): Zeile[] {
  const einzeln = b.posten.some(({ art }) => art !== 'paket');
  const zeilen: Zeile[] = [
    { was: 'Termin', wert: datumLang(b.date) || '—' },
    {
      was: 'Paket',
      wert: einzeln ? b.packageName : [b.packageName, b.price].filter(Boolean).join(' · '),
    },
    { was: 'Extras', wert: einzeln ? '' : b.extras.join(', ') },
    ...(einzeln ? [...b.posten.map((posten) => postenZeile(posten, b)), ...summen(b)] : []),
    { was: 'Ort', wert: b.location },
    { was: 'Angefragt am', wert: datumSchlicht(tagVon(new Date(b.createdAt))) },
  ];
  // This is why the branches above may hand over '' for what they don't use. The date is never
  // dropped, as a dash stands in for it.
  return zeilen.filter(({ wert }) => wert !== '');
}
