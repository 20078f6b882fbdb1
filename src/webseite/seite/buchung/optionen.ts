import { html } from '../../../gemeinsam/markup.ts';
import type { Paketkarte } from '../../gemeinsam/buendel.ts';
import { optionenHtml } from '../../gemeinsam/zeichnen/optionen.ts';
import type { Besuch } from './besuch.ts';

const felder = (kasten: HTMLElement) =>
  kasten.querySelectorAll<HTMLInputElement>('input[data-option]');

/** Shows what can be chosen of a package, and what of it is chosen. */
export function optionenZeigen(
  { wahlVon, z }: Besuch,
  kasten: HTMLElement,
  { gruppe, leer = '', paket }: { paket?: Paketkarte; gruppe: string; leer?: string },
): void {
  const wahl = paket ? wahlVon(paket) : {};
  // The fields of the same package stay: the focus too, and nothing flickers.
  if (kasten.dataset.paket === (paket?.id ?? '')) {
    for (const feld of felder(kasten)) {
      feld.checked = wahl[feld.dataset.option!]?.includes(feld.value) ?? false;
    }
    return;
  }
  kasten.dataset.paket = paket?.id ?? '';
  const { text } = paket?.optionen.length
    ? optionenHtml(paket, wahl, gruppe, z.bild)
    : html`${paket && leer && html`<p>${leer}</p>`}`;
  kasten.innerHTML = text;
}

/** Takes over what is chosen in `kasten`. */
export function optionenBinden(
  { paketVon, wahlVon, waehlen }: Besuch,
  kasten: HTMLElement,
  geaendert = () => {},
): void {
  const gezeigtes = () => paketVon(kasten.dataset.paket ?? '');

  kasten.addEventListener('change', ({ target }) => {
    const paket = gezeigtes();
    const option = target instanceof HTMLInputElement && target.dataset.option;
    if (!paket || !option) return;
    const gewaehlt = [...felder(kasten)].filter((f) => f.dataset.option === option && f.checked);
    waehlen(
      paket,
      option,
      gewaehlt.map(({ value }) => value),
    );
    geaendert();
  });

  /** Browsers keep a radio button on; what nobody has to choose goes off again at a second touch. */
  function zuruecknehmen(ereignis: Event): void {
    const { target } = ereignis;
    const paket = gezeigtes();
    if (!paket || !(target instanceof HTMLInputElement) || target.type !== 'radio') return;
    const option = paket.optionen.find(({ id }) => id === target.dataset.option);
    if (!option || option.pflicht || !wahlVon(paket)[option.id]?.includes(target.value)) return;
    // The key would switch it on again.
    if (ereignis.type === 'keyup') ereignis.preventDefault();
    target.checked = false;
    target.dispatchEvent(new Event('change', { bubbles: true }));
  }
  kasten.addEventListener('click', zuruecknehmen);
  kasten.addEventListener('keyup', (taste) => {
    if (taste.key === ' ') zuruecknehmen(taste);
  });
}
