/*
 * Shows tiles with counts for a chosen span of days, beginning with seven. The span lives in the
 * closure, and picking another one sets it and redraws. Each tile pairs a label with a counting
 * function that works on a single day as well as on the totals.
 */
import { html } from 'lit-html';
import { wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { aufnahmenVon, zahlVon } from '../../../cockpit/seite/mitdenken/lage.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import { partytag, tagPlus } from '../../../gemeinsam/tage.ts';
import type { Statistikantwort } from '../../../kern/gemeinsam/auskunft.ts';
import type { Konsole } from './konsole.ts';

const von =
  (art: string): typeof aufnahmenVon =>
  (zahlen) =>
    zahlVon(zahlen, art);
const ZAEHLER = [
  [aufnahmenVon, 'Aufnahmen'],
  [von('print'), 'Drucke'],
  [von('guest'), 'Gäste'],
  [von('guestbook'), 'Gästebuch'],
  [von('booking'), 'Buchungen'],
  [von('inquiry'), 'Anfragen'],
] as const;
const ZEITRAEUME = [
  [7, '7 Tage'],
  [30, '30 Tage'],
  [0, 'Gesamt'],
] as const;

/** How often something was counted in the last days, or ever. */
function anzahl(
  { last14 = [], last30 = last14, totals }: Statistikantwort,
  zaehlen: typeof aufnahmenVon,
  tage: number,
) {
  // Zero stands for the whole time and takes the totals instead of adding up days.
  if (tage === 0) return zaehlen(totals);
  // The comparison below is strict, so today counts: for 7 days with today the 20th this is the
  // 13th, and the 14th to the 20th remain.
  const davor = tagPlus(partytag(), -tage);
  return last30.filter(({ day }) => day > davor).reduce((summe, tag) => summe + zaehlen(tag), 0);
}

export function zahlen(konsole: Konsole) {
  let tage: number = 7;
  const waehlen = (neu: number) => {
    tage = neu;
    konsole.zeichnen();
  };
  return () => {
    const { statistik } = konsole;
    return html`<div class="stapel">
      <div class="k-wahl" role="group" aria-label="Zeitraum">${wahlknoepfe<number>(ZEITRAEUME, tage, waehlen)}</div>
      <div class="kennzahlen">${ZAEHLER.map(
        ([zaehlen, name]) =>
          html`<div class="kennzahl"><b>${zahl(statistik && anzahl(statistik, zaehlen, tage))}</b><span>${name}</span></div>`,
      )}</div>
    </div>`;
  };
}
