/*
 * Draws a sample sheet with each figure and symbol in both colours, and plays their motions on one
 * shared canvas when a button is pressed. The size comes from the address.
 */
import { bau } from '../../../seite/bau.ts';
import { bemessen } from '../../../seite/leinwand.ts';
import { SYMBOLE } from '../../gemeinsam/figuren-kennungen.ts';
import type { Bewegung } from '../../seite/figuren/bewegung.ts';
import { motive } from '../motive.ts';

const FARBEN = ['#FF5D8F', '#FFC857'];

/**
 * A missing, zero or unreadable size gives 64.
 */
const groesse = Number(new URLSearchParams(location.search).get('groesse')) || 64;
const alle = [...motive.liste, ...SYMBOLE];

/** Every figure on light and on dark ground. */
for (const id of alle) {
  const bilder = FARBEN.map((farbe) => {
    const bild = bau('canvas', { style: `width:${groesse}px;box-sizing:content-box` });
    motive.zeichne(bemessen(bild, groesse, groesse), id, groesse / 2, groesse / 2, groesse, farbe);
    return bild;
  });
  document.querySelector('#bogen')!.append(bau('figure', {}, ...bilder, bau('figcaption', {}, id)));
}

const flug = document.querySelector<HTMLCanvasElement>('#flug')!;
let bewegung: Bewegung | undefined;
let naechste = 0;
for (const knopf of document.querySelectorAll<HTMLElement>('[data-bewegung]')) {
  knopf.addEventListener('click', () => {
    // Two motions must not draw on the same canvas, so the last one ends first.
    bewegung?.stop();
    const art = knopf.dataset.bewegung;
    const auswahl = { motive: alle.slice(naechste, naechste + 4), art };
    // The slice does not wrap: of 10 figures, a start at 8 shows two, and the next start is (8 +
    // 4) % 10 = 2.
    naechste = (naechste + 4) % alle.length;
    bewegung = art === 'treiben' ? motive.treiben(flug, auswahl) : motive.stoss(flug, auswahl);
  });
}
