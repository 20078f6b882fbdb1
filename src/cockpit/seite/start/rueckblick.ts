import { datumKurz } from '../../../gemeinsam/tage.ts';
import { bau } from '../../../seite/bau.ts';
import { leer } from '../../public/ui/konsole.ts';
import { zeigen } from '../frisch.ts';
import type { Rueckblick } from '../mitdenken/rueckblick.ts';
import { saeulen } from '../saeulen.ts';
import { zahl } from '../worte.ts';
import { rueckblickWorte } from './worte.ts';

/** From the first hour with photos to the last. */
function stundenbild(stunden: readonly number[], spitze: number) {
  const von = stunden.findIndex((n) => n > 0);
  const bis = stunden.findLastIndex((n) => n > 0) + 1;
  const reihe = stunden
    .slice(von, bis)
    .map((wert, i) => ({ wert, titel: `${von + i} Uhr: ${wert}` }));
  return [
    bau(
      'div',
      {
        class: 'saeulen',
        role: 'img',
        'aria-label': `Aufnahmen je Stunde von ${von} bis ${bis} Uhr, am meisten um ${spitze} Uhr`,
      },
      ...saeulen(reihe, 6),
    ),
    bau('div', { class: 'achse' }, bau('span', {}, `${von} Uhr`), bau('span', {}, `${bis} Uhr`)),
  ];
}

function inhalt(r: Rueckblick): Node[] {
  const { buchung, stunden } = r;
  const zahlen: [name: string, wert: number][] = [
    ['Drucke', r.drucke],
    ['Gästebuch', r.gaestebuch],
    ['Boomerang & GIF', r.bewegt],
    ['KI-Porträts', r.ki],
  ];
  return [
    bau(
      'div',
      { class: 'karten-kopf' },
      bau('h3', {}, `${datumKurz(r.tag)}${buchung ? ` · ${buchung.name}` : ''}`),
      buchung ? bau('a', { href: '/auftraege.html' }, 'Auftrag →') : null,
    ),
    bau(
      'div',
      { class: 'rueck-zahlen' },
      ...[['Aufnahmen', r.aufnahmen] as const, ...zahlen.filter(([, wert]) => wert !== 0)].map(
        ([name, wert]) => bau('span', {}, bau('b', { class: 'ziffern' }, zahl(wert)), ` ${name}`),
      ),
    ),
    ...(stunden ? stundenbild(stunden, r.spitze) : []),
    bau('p', { class: 'leise' }, rueckblickWorte(r)),
  ];
}

export function rueckblickZeigen(tafel: HTMLElement, r: Rueckblick | undefined): void {
  zeigen(tafel, r ?? null, () =>
    r
      ? inhalt(r)
      : [
          leer(
            'Noch keine Feier vorbei',
            'Am Tag nach der ersten Feier steht hier, was sie gebracht hat.',
          ),
        ],
  );
}
