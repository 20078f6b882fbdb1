/*
 * Collects the cards for the look of the box: links to the editors, the brand settings and the
 * print layouts. The links lead to pages of their own, whereas the brand fields are edited in
 * place and pushed together. The one piece of state used here is the template open in the template
 * editor, which the link to the layout editor carries along.
 */
import { html } from 'lit-html';
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import type { Karte } from './karte.ts';
import { DRUCKLAYOUTS, offeneVorlage } from './vorlageneditor.ts';

/**
 * With a template of id "a b" the link ends in ?id=a%20b; with none open the query is left out
 * entirely.
 */
const layoutEditor = () => {
  const id = offeneVorlage()?.id;
  return `/layout-editor.html${id ? `?id=${encodeURIComponent(id)}` : ''}`;
};

/**
 * In the brand card, was names top-level settings: the single entry attract covers both
 * attract.headline and attract.hint.
 */
export const GESTALTUNG: readonly Karte[] = [
  {
    titel: 'Print-Layout',
    text: 'Fotos, Texte, Bilder und QR-Code frei auf dem Blatt anordnen.',
    teile: [
      {
        // A function, so the link follows the template that is open at the time of the call.
        eigenes: () =>
          html`<div class="knoepfe">
            <a class="knopf knopf--umriss" href=${layoutEditor()}>Layout-Editor öffnen →</a>
            <a class="knopf knopf--umriss" href="/layouts.html">Layout-Bibliothek</a>
          </div>`,
      },
    ],
  },
  {
    titel: 'Gäste-Bildschirme',
    text: 'Was Gäste an der Box sehen: Startbildschirm, Auswahl, Ergebnis und Teilen.',
    teile: [
      {
        eigenes: () => html`<div class="knoepfe">
          <a class="knopf knopf--umriss" href="/willkommen-editor.html">Startbildschirm gestalten →</a>
          <a class="knopf knopf--umriss" href="/screen-editor.html">Bildschirm-Designer öffnen →</a>
        </div>`,
      },
    ],
  },
  {
    titel: 'Marke & Startbildschirm',
    teile: [
      {
        felder: [
          feld('brandName', 'Marken-Name (Whitelabel)', {
            beispiel: 'Velmaris',
            leer: 'Velmaris',
          }),
          feld('whitelabel', 'Whitelabel – Velmaris-Branding ausblenden'),
          feld('logo', 'Eigenes Logo (PNG mit Transparenz)', { kante: 800 }),
          feld('attract.headline', 'Überschrift Startbildschirm', {
            beispiel: 'leer = Marken-Name',
          }),
          feld('attract.hint', 'Aufforderungs-Text', {
            beispiel: 'BERÜHREN ZUM STARTEN',
            leer: 'BERÜHREN ZUM STARTEN',
          }),
          feld('intro', 'Begrüßungs-Animation auf der Website'),
        ],
        speichern: {
          text: 'Live pushen',
          gut: 'Branding live gepusht',
          was: ['brandName', 'whitelabel', 'intro', 'attract', 'logo'],
        },
      },
    ],
  },
  DRUCKLAYOUTS,
];
