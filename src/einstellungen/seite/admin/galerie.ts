import { html } from 'lit-html';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { laedt, leer, liste } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { holen } from '../../../seite/netz.ts';
import { quelle, taste } from './konsole.ts';

interface Aufnahme {
  name: string;
  url: string;
  klein?: string;
  type: string;
}

export const aufnahmen = quelle(() => holen<Aufnahme[]>('/api/photos'));

const NACHEINANDER = 60;

async function loeschen(name: string) {
  if (!(await fragen({ titel: 'Aufnahme löschen?', ja: 'Löschen' }))) return;
  await alsBetreiber(`/api/photos/${encodeURIComponent(name)}`, 'DELETE');
  await aufnahmen.laden();
}

const kachel = ({ klein, name, type, url }: Aufnahme) =>
  html`<div class="aufnahme">${
    type === 'video'
      ? html`<video src=${url} .muted=${true} loop autoplay playsinline></video>`
      : html`<img src=${klein ?? url} loading="lazy" alt=${name}>`
  }<span title="Löschen">${taste('✕', () => loeschen(name), 'knopf--symbol')}</span></div>`;

export function galerie() {
  const { da } = aufnahmen;
  if (!da) return laedt();
  return html`<section class="karte card">${
    da.length > 0
      ? html`<div class="bilder">${liste(da, kachel, NACHEINANDER)}</div>`
      : leer('Noch keine Aufnahmen.', 'Sobald jemand ein Bild macht, steht es hier.')
  }</section>`;
}
