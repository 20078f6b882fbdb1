/** How far a series of shots has come: one field for each, which its picture drops into. */
import { deckend } from '../../vorlagen/seite/maler.ts';
import { nebenbei } from './beiwerk.ts';
import { neu } from './dom.ts';
import { leinwand } from './leinwand.ts';
import { L } from './texte.ts';

const felder = neu('div', 'serie-felder');
const text = neu('p');
const serie = neu('div', '', felder, text);
serie.id = 'serie';
serie.setAttribute('role', 'status');

export function serieZeigen(anzahl: number): void {
  felder.replaceChildren(
    ...Array.from({ length: anzahl }, (_, i) => neu('span', 'serie-feld', String(i + 1))),
  );
  if (!serie.isConnected) document.body.append(serie);
  serie.classList.add('an');
}

export function serieStand(i: number): void {
  const anzahl = felder.childElementCount;
  [...felder.children].forEach((feld, j) => {
    feld.classList.toggle('dran', i === j);
  });
  text.textContent = L(`Foto ${Math.min(i + 1, anzahl)} von ${anzahl}`);
}

export function serieBild(i: number, bild: HTMLCanvasElement): void {
  const feld = felder.children[i];
  if (!feld) return;
  feld.classList.remove('dran');
  feld.classList.add('da');
  nebenbei('Serienbild', () => {
    const [klein, stift] = leinwand(160, 120);
    deckend(stift, bild, 0, 0, 160, 120);
    const daumen = neu('img');
    daumen.alt = '';
    daumen.src = klein.toDataURL('image/jpeg', 0.7);
    feld.replaceChildren(daumen);
  });
}

export const serieAus = (): void => serie.classList.remove('an');
