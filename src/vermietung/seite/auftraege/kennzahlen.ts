import { html } from 'lit-html';
import { tagVon } from '../../../gemeinsam/tage.ts';
import type { Buchung } from '../../gemeinsam/buchung.ts';
import { preisAusText } from '../../gemeinsam/geld.ts';
import type { Lage } from './konsole.ts';
import { geld } from './worte.ts';

/** What a customer agreed to: the offer, else what was calculated, else what the package said. */
const wertVon = ({ angebot, posten, price, summeCent = 0 }: Buchung): number =>
  // A voucher may pay for all of it, and then the package's price is no income.
  angebot?.preisCent || (posten?.length ? summeCent : preisAusText(price));

const ZUGESAGT: readonly string[] = ['bestätigt', 'abgeschlossen'];

/** The four figures above the board. */
export function kennzahlen({ anfragen, buchungen }: Lage) {
  const heute = tagVon();
  const kommende = buchungen
    .filter(({ date, status }) => status === 'bestätigt' && date >= heute)
    .sort((a, b) => a.date.localeCompare(b.date));
  const umsatz = buchungen
    .filter(({ status }) => ZUGESAGT.includes(status))
    .reduce((summe, buchung) => summe + wertVon(buchung), 0);
  const offen = buchungen.filter(({ status }) => status === 'angefragt').length + anfragen.length;
  const [naechster] = kommende;
  const [, monat, tag] = naechster?.date.split('-') ?? [];
  const zahlen = [
    ['Neu', offen, 'warten auf deine Antwort'],
    ['Zugesagt', kommende.length, 'kommende Termine'],
    ['Umsatz zugesagt', umsatz ? geld(umsatz) : '—', 'Summen der Zusagen, ohne „auf Anfrage“'],
    [
      'Nächster Termin',
      naechster ? `${tag}.${monat}.` : '—',
      naechster ? naechster.name : 'noch keiner',
    ],
  ] as const;
  return html`<div class="kennzahlen">${zahlen.map(
    ([titel, wert, zeile]) =>
      html`<div class="kennzahl"><span><strong>${titel}</strong></span><b>${wert}</b><span>${zeile}</span></div>`,
  )}</div>`;
}
