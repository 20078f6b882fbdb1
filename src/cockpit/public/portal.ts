/*
 * Builds a page of links from FADEN and WELTEN, as a numbered path and as one card per world, and
 * puts the two behind tabs. Once the links stand in the page, pruefen requests their targets,
 * marks the links that lead nowhere and writes the result below.
 */
import { bau, element } from '../../seite/bau.ts';
import { nurTafel, reiterVerbinden } from '../../seite/reiterleiste.ts';
import { FADEN, WELTEN } from '../seite/seitenkarte.ts';
import { HuelleCockpit } from './ui/huelle.ts';

HuelleCockpit({ titel: 'Portal', beiwerk: 'Alle Oberflächen' });

/**
 * Targets that begin with "http" open in a new window when they stand in the path, and the check
 * leaves them out.
 */
const draussen = (ziel: string) => ziel.startsWith('http');
const seiten = WELTEN.flatMap((welt) => welt.seiten);

document
  .querySelector('.faden')
  ?.append(
    ...FADEN.map(([titel, ziel, marke, zeile], i) =>
      bau(
        'li',
        {},
        bau(
          'a',
          { href: ziel, ...(draussen(ziel) && { target: '_blank', rel: 'noopener' }) },
          bau('span', { class: 'nummer' }, String(i + 1).padStart(2, '0')),
          bau('b', {}, titel),
          bau('span', {}, zeile),
          bau('small', { 'data-marke': marke }, marke),
        ),
      ),
    ),
  );

element('welten').append(
  ...WELTEN.map((welt) =>
    bau(
      'section',
      { class: 'karte' },
      bau('h2', {}, welt.name),
      bau('p', {}, `${welt.unterzeile} · ${welt.seiten.length} Seiten`),
      bau(
        'ul',
        {},
        ...welt.seiten.map(([titel, ziel, zeile]) =>
          bau('li', {}, bau('a', { href: ziel }, bau('b', {}, titel), bau('span', {}, zeile))),
        ),
      ),
    ),
  ),
);

/**
 * Both lists keep the same order, because the index of the chosen tab picks the panel.
 */
const reiter = [element('reiterFaden'), element('reiterWelten')];
const tafeln = [element('faden'), element('welten')];
reiter[0]?.append(`Der rote Faden · ${FADEN.length}`);
reiter[1]?.append(`Alle Seiten · ${seiten.length}`);
// The call with 0 opens the first tab right away.
reiterVerbinden(reiter, (n) => nurTafel(tafeln, n))(0);

/** A map that leads nowhere is worse than none: every target is knocked on once. */
async function pruefen() {
  const ziele = [...FADEN, ...seiten].map(([, ziel]) => ziel).filter((ziel) => !draussen(ziel));
  // The set drops targets named in both lists, so the count in the summary is one of distinct
  // addresses.
  const geprueft = await Promise.all(
    [...new Set(ziele)].map(async (ziel) => {
      // A failed request becomes null instead of rejecting, which would end the whole check. Null
      // and an error status such as 404 both count as dead.
      const antwort = await fetch(ziel, { method: 'HEAD' }).catch(() => null);
      return { ziel, tot: !antwort?.ok };
    }),
  );
  const tote = geprueft.filter((g) => g.tot).map((g) => g.ziel);
  for (const link of document.querySelectorAll<HTMLAnchorElement>('.arbeitsbereich a')) {
    // Compares the attribute as written, since link.href would give the absolute address and match
    // no relative target.
    if (!tote.includes(link.getAttribute('href') ?? '')) continue;
    link.classList.add('tot');
    link.title = 'Diese Seite antwortet nicht';
  }
  const zeile = element('pruefung');
  zeile.classList.toggle('warnt', tote.length > 0);
  zeile.textContent =
    tote.length === 0
      ? `${geprueft.length} Ziele geprüft, alle erreichbar.`
      : `${tote.length} von ${geprueft.length} Zielen nicht erreichbar: ${tote.join(', ')}`;
}
pruefen();
