/** How far a series of shots has come: one field for each, which its picture drops into. */
import { bau } from '../../seite/bau.ts';
import { zierde } from '../../seite/zierde.ts';
import { deckend } from '../../vorlagen/seite/maler.ts';
import { leinwand } from './leinwand.ts';
import { booth } from './stand.ts';
import { L } from './texte.ts';

/**
 * Keeps one status element for a running series, built once and reused. serieZeigen has to come
 * first: it lays out the numbered fields that serieStand marks and serieBild fills, both by an
 * index from 0. serieAus only takes the class away, so the old fields stay until the next
 * serieZeigen replaces them.
 */
const felder = bau('div', { class: 'serie-felder' });
const text = bau('p');
const serie = bau('div', {}, felder, text);
serie.id = 'serie';
serie.setAttribute('role', 'status');

export function serieZeigen(anzahl: number): void {
  felder.replaceChildren(
    ...Array.from({ length: anzahl }, (_, i) =>
      bau('span', { class: 'serie-feld' }, String(i + 1)),
    ),
  );
  if (!serie.isConnected) document.body.append(serie);
  felder.hidden = booth.SETTINGS.ablauf?.vorschauKacheln === false;
  serie.classList.add('an');
}

export function serieStand(i: number): void {
  const anzahl = felder.childElementCount;
  [...felder.children].forEach((feld, j) => {
    feld.classList.toggle('dran', i === j);
  });
  // The index is capped for the text alone: with 4 fields, 3 and 4 both read "Foto 4 von 4", but
  // at 4 no field is marked.
  text.textContent = L(`Foto ${Math.min(i + 1, anzahl)} von ${anzahl}`);
}

export function serieBild(i: number, bild: HTMLCanvasElement): void {
  const feld = felder.children[i];
  // A picture without a field is dropped, as when serieZeigen laid out fewer.
  if (!feld) return;
  feld.classList.remove('dran');
  feld.classList.add('da');
  zierde('Serienbild', () => {
    const [klein, stift] = leinwand(160, 120);
    deckend(stift, bild, 0, 0, 160, 120);
    const daumen = bau('img');
    daumen.alt = '';
    daumen.src = klein.toDataURL('image/jpeg', 0.7);
    feld.replaceChildren(daumen);
  });
}

export const serieAus = (): void => serie.classList.remove('an');
