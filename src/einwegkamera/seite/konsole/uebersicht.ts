/** The figures above the cameras, and the list beside them. */
import { html, nothing } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import { gehaeuse } from '../../gemeinsam/gehaeuse.ts';
import type { Kameraangaben, Kameraansicht } from '../../gemeinsam/kamera.ts';

/**
 * Zero and negative amounts give an empty string, which zahlenreihe takes as the sign to leave the
 * money out. 1250 cents become "12,50 €".
 */
export const euro = (cent: number) =>
  cent > 0 ? (cent / 100).toLocaleString('de-DE', { style: 'currency', currency: 'EUR' }) : '';

type Stand = readonly [art: 'aus' | 'fertig' | 'warn' | 'gut', text: string];

/** The first that holds. */
function standVon({ enthuellung, istEntwickelt, offen, voll }: Kameraansicht): Stand {
  // The order decides: a closed camera says so even when it is also developed or full.
  if (!offen) return ['aus', 'Geschlossen'];
  // With `sofort` a developed camera passes this line, so it reads "Im Labor" when it is full and
  // "Live, sofort" otherwise.
  if (istEntwickelt && enthuellung !== 'sofort') return ['fertig', 'Entwickelt'];
  if (voll) return ['warn', 'Im Labor'];
  return ['gut', enthuellung === 'sofort' ? 'Live, sofort' : 'Live'];
}

export const standschild = (kamera: Kameraansicht) =>
  html`<span class="ewk-stand">${zustand(...standVon(kamera))}</span>`;

/** A housing in small: its body, with the band at its foot. */
export function muster({ farbe, gehaeuse: id }: Pick<Kameraangaben, 'farbe' | 'gehaeuse'>) {
  // The property is renamed to `id`, or it would hide the imported function that is called here.
  const { band, grund } = gehaeuse(id, farbe);
  return html`<i class="ewk-muster" style=${styleMap({ '--grund': grund, '--band': band })}></i>`;
}

const gaeste = (n: number) => `${zahl(n)} ${n === 1 ? 'Gast' : 'Gäste'}`;
const bilder = (n: number) => `${zahl(n)} ${n === 1 ? 'Bild' : 'Bilder'}`;

export function zahlenreihe(kameras: readonly Kameraansicht[]) {
  if (kameras.length === 0) return nothing;
  const summe = (wert: (kamera: Kameraansicht) => number) =>
    kameras.reduce((bisher, kamera) => bisher + wert(kamera), 0);
  const gast = summe(({ gaesteZahl }) => gaesteZahl);
  const wartend = summe(({ wartend }) => wartend);
  const umsatz = euro(summe(({ preisCent }) => preisCent));
  // The first figure counts the stand `gut`, so a camera that is open but full is not live here.
  // The last two figures appear only when they are above zero.
  const reihe = [
    [zahl(summe((kamera) => Number(standVon(kamera)[0] === 'gut'))), 'live'],
    [zahl(gast), gast === 1 ? 'Gast' : 'Gäste'],
    [zahl(summe((kamera) => kamera.zahl)), 'Aufnahmen'],
    ...(wartend > 0 ? [[zahl(wartend), 'warten auf Freigabe']] : []),
    ...(umsatz ? [[umsatz, 'laut Gäste-Stufen']] : []),
  ];
  return reihe.map(
    ([wert, name]) => html`<div><dd class="ziffern">${wert}</dd><dt>${name}</dt></div>`,
  );
}

export function kameraliste(
  kameras: readonly Kameraansicht[],
  suche: string,
  gewaehlt: string | undefined,
  waehlen: (kamera: Kameraansicht) => void,
) {
  // An empty search becomes an empty string, which each text includes, so the whole list passes.
  const gesucht = suche.trim().toLowerCase();
  // Name and code are joined by a space, so one search may run from the end of the name into the
  // code.
  const passende = kameras.filter(({ code, name }) =>
    `${name} ${code}`.toLowerCase().includes(gesucht),
  );
  if (passende.length === 0) {
    // The sentence is for a search without a hit; without cameras the list stays empty.
    return kameras.length > 0 ? html`<p class="leise">Keine Kamera passt zur Suche.</p>` : nothing;
  }
  return passende.map(
    (kamera) => html`<button type="button" aria-current=${kamera.id === gewaehlt ? 'true' : nothing}
      @click=${() => waehlen(kamera)}>
      ${muster(kamera)}
      <b>${kamera.name}</b>
      <span><small>${gaeste(kamera.gaesteZahl)} · ${bilder(kamera.zahl)}</small>${standschild(kamera)}</span>
    </button>`,
  );
}
