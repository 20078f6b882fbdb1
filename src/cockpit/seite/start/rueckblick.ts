/*
 * Turns a finished party's figures into a card, or shows an empty notice when there is none. The
 * card is built from the top down: day and booking, the counts, a column chart if hours are known,
 * and the sentences from worte.ts. Drawing again into the same panel replaces what stood there.
 */
import { html, nothing, render } from 'lit-html';
import { datumKurz } from '../../../gemeinsam/tage.ts';
import { leer } from '../flaechen.ts';
import type { Rueckblick } from '../mitdenken/rueckblick.ts';
import { saeulen } from '../saeulen.ts';
import { zahl } from '../worte.ts';
import { rueckblickWorte } from './worte.ts';

/** From the first hour with photos to the last. */
function stundenbild(stunden: readonly number[], spitze: number) {
  const von = stunden.findIndex((n) => n > 0);
  // The end is exclusive. With photos at 18, 19 and 22, von is 18 and bis is 23; the empty hours
  // 20 and 21 stay as gaps, so the axis keeps its scale.
  const bis = stunden.reduce((ende, n, i) => (n > 0 ? i + 1 : ende), 0);
  const reihe = stunden
    .slice(von, bis)
    .map((wert, i) => ({ wert, titel: `${von + i} Uhr: ${wert}` }));
  const text = `Aufnahmen je Stunde von ${von} bis ${bis} Uhr, am meisten um ${spitze} Uhr`;
  return html`
    <div class="saeulen" role="img" aria-label=${text}>${saeulen(reihe, 6)}</div>
    <div class="achse"><span>${von} Uhr</span><span>${bis} Uhr</span></div>`;
}

function inhalt(r: Rueckblick) {
  const { buchung, stunden } = r;
  const zahlen: [name: string, wert: number][] = [
    ['Drucke', r.drucke],
    ['Gästebuch', r.gaestebuch],
    ['Boomerang & GIF', r.bewegt],
    ['KI-Porträts', r.ki],
  ];
  // The recordings are named even at 0; the other figures drop out then.
  const gezaehlt = [
    ['Aufnahmen', r.aufnahmen] as const,
    ...zahlen.filter(([, wert]) => wert !== 0),
  ];
  return html`
    <div class="karten-kopf">
      <h3>${datumKurz(r.tag)}${buchung ? ` · ${buchung.name}` : ''}</h3>
      ${buchung ? html`<a href="/auftraege.html">Auftrag →</a>` : nothing}
    </div>
    <div class="rueck-zahlen">${gezaehlt.map(
      ([name, wert]) => html`<span><b class="ziffern">${zahl(wert)}</b> ${name}</span>`,
    )}</div>
    ${stunden ? stundenbild(stunden, r.spitze) : nothing}
    <p class="leise">${rueckblickWorte(r)}</p>`;
}

export const rueckblickZeigen = (tafel: HTMLElement, r: Rueckblick | undefined): void =>
  void render(
    r
      ? inhalt(r)
      : leer(
          'Noch keine Feier vorbei',
          'Am Tag nach der ersten Feier steht hier, was sie gebracht hat.',
        ),
    tafel,
  );
