/*
 * Shows the box's statistics: totals by kind and a column for each day it reports. The source is
 * shared, and whoever reloads it causes the redraw; the card itself never asks.
 */
import { html } from 'lit-html';
import { aufnahmenVon } from '../../../cockpit/seite/mitdenken/lage.ts';
import { saeulen } from '../../../cockpit/seite/saeulen.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import type { Statistikantwort } from '../../../kern/gemeinsam/auskunft.ts';
import { holen } from '../../../seite/netz.ts';
import type { Karte } from './karte.ts';
import { nochNichts, quelle } from './konsole.ts';

export const statistik = quelle(() => holen<Statistikantwort>('/api/stats'));

/**
 * Label and key in `totals`, in the order shown. A kind missing from the answer counts as 0.
 */
const SUMMEN = [
  ['Fotos', 'photo'],
  ['Streifen', 'strip'],
  ['Boomerangs', 'boomerang'],
  ['Gäste', 'guest'],
  ['Drucke', 'print'],
  ['Shares', 'share'],
] as const;

function diagramm() {
  const { da } = statistik;
  // Only until the first answer. If a later question fails, the old figures stay, because the
  // source keeps them.
  if (!da) return nochNichts(statistik);
  const { last14, totals } = da;
  const tage = last14.map((tag) => {
    const wert = aufnahmenVon(tag);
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

/**
 * `diagramm` is handed over uncalled, so each drawing reads the newest answer.
 */
export const TAGE: Karte = { titel: 'Aufnahmen pro Tag', teile: [{ eigenes: diagramm }] };
