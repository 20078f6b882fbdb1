/*
 * Builds a sample sheet of all occasions: for each one a start screen in its world, a pattern
 * tile, the four colours and the names behind them. Colours and fonts reach the picture through
 * the same werte that the guest pages use, so the sheet shows what the table yields.
 */
import { bau } from '../../../seite/bau.ts';
import { bemessen } from '../../../seite/leinwand.ts';
import { ANLAESSE } from '../../gemeinsam/anlaesse.ts';
import { musterBild } from '../../gemeinsam/muster.ts';
import { WELTEN } from '../../gemeinsam/welt-tabelle.ts';
import { palette, werte } from '../../gemeinsam/welten.ts';
import { zeichne } from '../../seite/figuren/zeichnen.ts';
import { schlichteEbene } from '../../seite/welt-anwenden.ts';
import { stilAnlegen } from '../../seite/welt-stil.ts';

/**
 * Words end at blanks and hyphens: 'Tag der offenen Tür' gives 7, from 'offenen'. The title gets
 * the number as --laenge.
 */
const laengstesWort = (text: string) => Math.max(...text.split(/[ -]/).map((wort) => wort.length));

stilAnlegen();
for (const { id, name, unterzeile, aufruf } of ANLAESSE) {
  const welt = WELTEN[id];
  const { g, f, k, z, h, t } = palette(welt);

  const figuren = bau('canvas', { class: 'figuren' });
  const stift = bemessen(figuren, 560, 120);
  welt.figuren.forEach((figur, i) => {
    // Centres lie at 70, 210, 350 and 490, so four figures fill the 560 pixels; a fifth at 630
    // would fall outside.
    zeichne(stift, figur, 70 + 140 * i, 60, 92, k, 0, h);
  });

  const bild = bau(
    'a',
    { class: 'bild', href: `#${id}` },
    schlichteEbene(id, welt),
    bau('span', { class: 'titel', style: `--laenge:${laengstesWort(name)}` }, name),
    bau('span', { class: 'unterzeile' }, unterzeile),
    bau('span', { class: 'start', style: `--knopf-text:${t}` }, aufruf),
    figuren,
  );
  // Custom properties can be set only through setProperty, not by assigning to the style object.
  for (const [platz, wert] of Object.entries(werte(welt))) bild.style.setProperty(platz, wert);

  const kachel = bau('span', { class: 'kachel' });
  kachel.style.background = `${g} ${musterBild(welt)}`;
  const farben = [g, f, k, z].map((farbe) => bau('span', { style: `background:${farbe}` }));

  document
    .querySelector('#bogen')
    ?.append(
      bau(
        'section',
        { class: 'welt', id },
        bild,
        bau('div', { class: 'probe' }, kachel, ...farben),
        bau('p', {}, bau('b', {}, name), ` · ${welt.muster} · ${welt.zeichen} · ${welt.schrift}`),
        bau('p', {}, welt.idee),
      ),
    );
}
