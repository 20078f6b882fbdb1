/*
 * Paints a sample sheet of the `vl` look: one card per colour name with its swatch and computed
 * value, chips that toggle when clicked, and three figures handed to `window.vl.zaehle`.
 */
import { bau, element } from '../../../seite/bau.ts';
import type {} from './vl.klassisch.ts';

const FARBEN = 'ink ink-soft amber amber-ink paper white deep ok warn link'.split(' ');

const werte = getComputedStyle(document.documentElement);
element('farbfelder').append(
  ...FARBEN.map((name) => {
    // The computed value of a custom property may keep the blanks after its colon, hence `trim`.
    const wert = werte.getPropertyValue(`--vl-${name}`).trim();
    const flaeche = bau('div', { class: 'vl-farbe' });
    flaeche.style.background = wert;
    return bau(
      'div',
      { class: 'vl-karte vl-karte--farbe' },
      flaeche,
      bau(
        'div',
        { class: 'vl-farbe__fuss' },
        bau('span', { class: 'vl-badge' }, name),
        bau('p', { class: 'vl-wert' }, wert),
      ),
    );
  }),
);

for (const chip of element('chips').querySelectorAll('button')) {
  chip.addEventListener('click', () => {
    // A chip without the attribute counts as not pressed, so its first click presses it.
    chip.setAttribute('aria-pressed', String(chip.getAttribute('aria-pressed') !== 'true'));
  });
}

// `window.vl` comes from another script, which must have run by the time of `load`.
window.addEventListener('load', () => {
  window.vl.zaehle(element('stat1'), 412);
  window.vl.zaehle(element('stat2'), 240);
  window.vl.zaehle(element('stat3'), 14);
});
