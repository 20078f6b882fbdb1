/** What the console calls the articles' kinds and units. */
import { linienbild } from '../../../cockpit/seite/symbole.ts';
import { kasten, kreis } from '../../../seite/gemeinsam/strich.ts';
import { type Artikel, type Artikelart, EINHEITEN, type Einheit } from '../../gemeinsam/artikel.ts';
import { geld } from './worte.ts';

/** Name and drawing of each kind, in the order of the lists. */
const ARTEN: Readonly<Record<Artikelart, readonly [name: string, pfad: string]>> = {
  deko: [
    'Deko',
    'M12 3a5.5 5.5 0 0 1 5.5 5.7c0 3.4-2.6 6.8-5.5 6.8s-5.5-3.4-5.5-6.8A5.5 5.5 0 0 1 12 3zM10.5 18l1.5-2.5 1.5 2.5zM12 18c0 1.5-1.5 1.5-1.5 3.5',
  ],
  hintergrund: [
    'Hintergrund',
    `${kasten(5, 4, 14, 11.5, 1)}M2.75 4h18.5M5 15.5V21M19 15.5V21M3 21h4M17 21h4`,
  ],
  requisiten: [
    'Requisiten',
    `${kreis(6.75, 13, 3.75)}${kreis(17.25, 13, 3.75)}M10.5 12.5q1.5-1.25 3 0M3 12l2-5M21 12l-2-5`,
  ],
  technik: ['Technik', `${kasten(2.75, 7, 18.5, 13, 2.5)}M8 7l1.5-3h5L16 7${kreis(12, 13.5, 3.5)}`],
  druck: ['Druck', `M7 8.5V3.5h10v5M7 17H3.5V8.5h17V17H17${kasten(7, 13.5, 10, 7, 1)}`],
  service: ['Service', `${kreis(12, 7.5, 4)}M4.5 20.5a7.5 7.5 0 0 1 15 0`],
  sonstiges: ['Sonstiges', 'M12 3l8 4.25v9.5L12 21l-8-4.25v-9.5zM4 7.25l8 4.25 8-4.25M12 11.5V21'],
};

/**
 * Pairs of value and label, used by the choice field and the filter. Object.entries keeps the
 * order in which ARTEN is written, so moving an entry there moves it in both. It also widens the
 * keys to string, hence the cast.
 */
export const ARTNAMEN = Object.entries(ARTEN).map(
  ([art, [name]]) => [art as Artikelart, name] as const,
);

/** Only decorates: the kind's name stands beside it. */
export const artsymbol = (art: Artikelart): SVGSVGElement =>
  linienbild((ARTEN[art] ?? ARTEN.sonstiges)[1]);

/**
 * A flat price has no unit to count, so it goes without "je".
 */
export const einheitname = (einheit: Einheit): string =>
  einheit === 'pauschal' ? 'pauschal' : `je ${EINHEITEN[einheit].einzeln}`;

/** "49 €", "0,5 € je Abzug", "auf Anfrage" */
export function preistext({ einheit, preisCent }: Artikel): string {
  // A price of 0 means that none has been set, so it is not shown as "0 €".
  if (!preisCent) return 'auf Anfrage';
  // With 50 cents and the unit "abzug" this gives "0,5 € je Abzug"; a flat price stands alone,
  // since "pauschal" would add nothing to the amount.
  return einheit === 'pauschal' ? geld(preisCent) : `${geld(preisCent)} ${einheitname(einheit)}`;
}
