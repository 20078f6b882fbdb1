import { stilEinmal } from '../../seite/zierde.ts';
import { STILWERTE } from '../gemeinsam/palette.ts';
import type { Seitendaten } from '../gemeinsam/seitendaten.ts';
import type { Webseite } from '../gemeinsam/webseite.ts';
import { seiteZeichnen } from '../gemeinsam/zeichnen/seite.ts';
import stil from './baukasten.css' with { type: 'text' };
import { beleben } from './beleben.ts';

/** Marks a part of the page as the one that the editor has selected, and answers it. */
export function markieren(wurzel: HTMLElement, id: string): HTMLElement | undefined {
  for (const alter of wurzel.querySelectorAll('.ws-gewaehlt'))
    alter.classList.remove('ws-gewaehlt');
  const teile = [...wurzel.querySelectorAll<HTMLElement>('[data-abschnitt]')];
  const teil = teile.find(({ dataset }) => dataset.abschnitt === id);
  teil?.classList.add('ws-gewaehlt');
  return teil;
}

/** Puts the website into an element and brings it to life; answers the completed record. */
export function zeichnen(wurzel: HTMLElement, daten: Seitendaten): Webseite {
  stilEinmal('ws-baukasten-stil', stil);
  const { kennung, markup, merkmale, w, werte } = seiteZeichnen(daten);
  wurzel.classList.add('ws');
  delete wurzel.dataset.hell;
  for (const [name, wert] of Object.entries(merkmale)) wurzel.setAttribute(name, wert);
  for (const name of STILWERTE) wurzel.style.removeProperty(name);
  for (const [name, wert] of Object.entries(werte ?? {})) wurzel.style.setProperty(name, wert);
  if (wurzel.id === 'seite') {
    document.body.style.background = getComputedStyle(wurzel).getPropertyValue('--w-grund');
  }
  // What the server has drawn of the same data stays: nothing flickers, nothing typed is lost.
  if (wurzel.dataset.stand !== kennung) wurzel.innerHTML = markup;
  delete wurzel.dataset.stand;
  if (!daten.anfrageStand) beleben(wurzel, w, daten);
  if (daten.gewaehlt) markieren(wurzel, daten.gewaehlt);
  return w;
}
