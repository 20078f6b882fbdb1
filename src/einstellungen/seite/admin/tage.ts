import { html } from 'lit-html';
import { saeulen } from '../../../cockpit/seite/saeulen.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import { holen } from '../../../seite/netz.ts';
import type { Karte } from './karte.ts';
import { quelle } from './konsole.ts';

type Zahlen = Record<string, number>;

export const statistik = quelle(() =>
  holen<{ totals: Zahlen; last14: (Zahlen & { day: string })[] }>('/api/stats'),
);

const SUMMEN = [
  ['Fotos', 'photo'],
  ['Streifen', 'strip'],
  ['Boomerangs', 'boomerang'],
  ['Gäste', 'guest'],
  ['Drucke', 'print'],
  ['Shares', 'share'],
] as const;

const aufnahmen = ({ photo = 0, strip = 0, boomerang = 0, guest = 0 }: Zahlen) =>
  photo + strip + boomerang + guest;

function diagramm() {
  const { last14 = [], totals = {} } = statistik.da ?? {};
  const tage = last14.map((tag) => {
    const wert = aufnahmen(tag);
    return { wert, titel: `${tag.day}: ${wert} Aufnahmen` };
  });
  return html`
    <p class="summen">${SUMMEN.map(([name, art]) => html`<span>${name} <b class="ziffern">${zahl(totals[art] ?? 0)}</b></span>`)}</p>
    ${
      tage.length > 0
        ? html`<div class="saeulen">${saeulen(tage)}</div>`
        : html`<p class="leise">Noch keine Daten – leg los!</p>`
    }
    <p><a href="/analytics.html">Ausführliche Auswertung</a></p>`;
}

export const TAGE: Karte = { titel: 'Aufnahmen pro Tag', teile: [{ eigenes: diagramm }] };
