/*
 * Shows the pictures taken as tiles and lets the operator delete them one at a time. The source
 * aufnahmen supplies the list, galerie draws it, and loeschen reloads it after a deletion so that
 * the tile disappears.
 */
import { html } from 'lit-html';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { leer, liste } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { holen } from '../../../seite/netz.ts';
import { nochNichts, quelle, taste } from './konsole.ts';

export const aufnahmen = quelle(async () => {
  const laufende = await holen<Foto[]>('/api/photos');
  // Just an empty list leads to the second request. A missing answer is passed on as it is, so a
  // failure is not mistaken for a party without pictures.
  if (laufende?.length !== 0) return laufende;
  // The day after, a guest of the last party asks for a picture to be deleted.
  return (await holen<Foto[]>('/api/photos?feier=letzte')) ?? laufende;
});

const NACHEINANDER = 60;

async function loeschen(name: string) {
  if (!(await fragen({ titel: 'Aufnahme löschen?', ja: 'Löschen' }))) return;
  // The name becomes one part of the path; unencoded, a slash or question mark in it would change
  // the address.
  await alsBetreiber(`/api/photos/${encodeURIComponent(name)}`, 'DELETE');
  await aufnahmen.laden();
}

/**
 * Muted is set as a property because the attribute merely gives the default, and browsers may
 * refuse to autoplay a video with sound.
 */
const kachel = (foto: Foto) =>
  html`<div class="aufnahme">${
    foto.type === 'video'
      ? html`<video src=${foto.url} .muted=${true} loop autoplay playsinline></video>`
      : html`<img src=${kleinesBild(foto)} loading="lazy" alt=${foto.name}>`
  }<span title="Löschen">${taste('✕', () => loeschen(foto.name), 'knopf--symbol')}</span></div>`;

export function galerie() {
  const { da } = aufnahmen;
  if (!da) return nochNichts(aufnahmen);
  return html`<section class="karte card">${
    da.length > 0
      ? html`<div class="bilder">${liste(da, kachel, NACHEINANDER)}</div>`
      : leer('Noch keine Aufnahmen.', 'Sobald jemand ein Bild macht, steht es hier.')
  }</section>`;
}
