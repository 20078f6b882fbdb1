import { html } from '../../gemeinsam/markup.ts';

/** A strip of photos that hangs out of the printer's slot; /dunkelkammer.js lets it slide out. */
export const druckszene = html`<div class="szene"><div class="szene__schlitz"></div><div class="streifchen">${[
  'tanz',
  'props-glas',
  'unicorn',
].map(
  (name) =>
    html`<img src="/assets/web/foto-${name}-720.jpg" alt="" width="720" height="480" loading="lazy">`,
)}<p>Lena &amp; Tom</p></div></div>`;
