/*
 * Draws a miniature page for a design, hidden from screen readers. The design's choices become
 * data attributes, the values of its look become inline styles, and fixed empty elements stand in
 * the rows of pictures. It keeps no state and listens to no events, so what it shows follows from
 * the two arguments alone.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { galerieoptikWerte } from '../../gemeinsam/galerieoptiken.ts';
import type { Entwurf } from '../../gemeinsam/vorlagen.ts';
import { VlMotive } from '../../public/galerie-motive.ts';

/**
 * Built once and shared by the previews: a template result is only a description, from which
 * lit-html makes new elements wherever it is rendered.
 */
const BILDER = Array.from({ length: 6 }, () => html`<i></i>`);

/** A small page that shows a design, with grey places for the pictures. */
export function probe(
  { form, kopf, layout, motiv, muster, optik, uebergang }: Omit<Entwurf, 'bewegung'>,
  { titel, oberzeile }: { titel: string; oberzeile: string },
): TemplateResult {
  // Nobody knows yet what the operator's own colours will be.
  const werte = galerieoptikWerte(optik === 'eigen' ? 'papier' : optik);
  const gerahmt = form === 'bogen' || form === 'magazin';
  // With `bogen` or `magazin` this is false before `VlMotive.kante` is asked, whatever `uebergang`
  // says.
  const kante = kopf !== 'schlicht' && !gerahmt && VlMotive.kante(uebergang);
  return html`<span class="probe" aria-hidden="true" data-form=${form} data-kopf=${kopf}
    data-muster=${muster} data-layout=${layout}
    data-versal=${werte['--g-versal'] === 'uppercase' ? '' : nothing} style=${styleMap(werte)}>
    <span class="probe-kopf">
      <i class="probe-grund"></i>
      <span class="probe-text">
        ${motiv === 'keins' ? nothing : html`<i class="probe-motiv">${unsafeHTML(VlMotive.svg(motiv, 2.4))}</i>`}
        ${form === 'plakat' ? nothing : html`<small>${oberzeile}</small>`}
        <b>${titel}</b>
        <i class="probe-knopf"></i>
      </span>
      ${kante ? html`<i class="probe-kante" style="mask-image:${kante}"></i>` : nothing}
    </span>
    <span class="probe-bilder">${BILDER}</span>
  </span>`;
}
