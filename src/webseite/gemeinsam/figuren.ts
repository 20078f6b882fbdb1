/*
 * Picks a line drawing by the words of a text and turns it into inline SVG. `REGELN` are tried
 * from top to bottom through `treffer`, which both `figurArt` and `paketArt` use. The resulting
 * key goes to `figur`, which looks up the path data in `FIGUR` and wraps it in an `svg` element.
 * The camera has no rule of its own: it is what remains when no word fits or a key is unknown.
 */
import { html, Markup } from '../../gemeinsam/markup.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';

/**
 * Line drawings of 120 × 80 that stand where a picture is missing. Lines take the colour of the text,
 * what is filled (`f`) takes the accent.
 */
const FIGUR = {
  kamera: `
    <path d="M46 24l5-9h18l5 9h16a8 8 0 0 1 8 8v30a8 8 0 0 1-8 8H30a8 8 0 0 1-8-8V32a8 8 0 0 1 8-8z"/>
    <circle cx="60" cy="46" r="15"/><circle class="f" cx="60" cy="46" r="7"/>
    <circle class="f" cx="87" cy="35" r="3"/>`,
  druck: `
    <path d="M38 26V12h44v14M44 54H30a6 6 0 0 1-6-6V32a6 6 0 0 1 6-6h60a6 6 0 0 1 6 6v16a6 6 0 0 1-6 6H76"/>
    <path d="M38 44h44M46 44h28v30H46z"/><path class="f" d="M51 49h18v9H51zM51 61h18v8H51z"/>
    <circle class="f" cx="86" cy="35" r="2.5"/>`,
  premium: `
    <path d="M42 28l5-8h17M82 40v24a7 7 0 0 1-7 7H25a7 7 0 0 1-7-7V35a7 7 0 0 1 7-7h36"/>
    <circle cx="50" cy="49" r="13"/><circle class="f" cx="50" cy="49" r="6"/>
    <path class="f" d="M86 7l4.6 9.9 10.9 1.3-8 7.4 2.1 10.7-9.6-5.3-9.6 5.3 2.1-10.7-8-7.4 10.9-1.3z"/>`,
  digital: `
    <rect x="34" y="8" width="36" height="64" rx="7"/><path d="M47 65h10"/>
    <path class="f" d="M40 18h24v22H40z"/><path d="M40 47h24M40 54h14"/>
    <path d="M79 30a14 14 0 0 1 0 20M87 22a25 25 0 0 1 0 36"/>`,
  zeit: `
    <path class="f" d="M60 40V18a22 22 0 0 1 19 33z"/><circle cx="60" cy="40" r="30"/>
    <path d="M60 20v20l16 9M60 10v4M60 66v4M30 40h4M86 40h4"/>`,
  deko: `
    <path d="M8 16Q60 44 112 16"/>
    <path class="f" d="M21 22l15 6-10 15zM67 30l16-3-5 17z"/><path d="M44 29l16 1-8 16zM89 25l14-6-3 17z"/>
    <path d="M30 58l4 4M56 62v6M84 57l-4 5"/>`,
  requisiten: `
    <circle cx="41" cy="28" r="15"/><circle cx="79" cy="28" r="15"/>
    <path d="M56 27q4-4 8 0M26 25l-9-5M94 25l9-5"/>
    <path class="f" d="M60 55c-5-6-14-6-19 0-4 4-9 5-14 2 3 11 24 14 33 4 9 10 30 7 33-4-5 3-10 2-14-2-5-6-14-6-19 0z"/>`,
  hintergrund: `
    <path d="M22 12h76M28 12v58M92 12v58M20 72l8-6 8 6M84 72l8-6 8 6"/>
    <path class="f" d="M36 12h48v46q-6 5-12 0t-12 0-12 0-12 0z"/>`,
  modul: `
    <path class="f" d="M23 13h22v24H23zM75 43h22v24H75z"/>
    <rect x="23" y="13" width="22" height="24" rx="3"/><rect x="49" y="13" width="22" height="24" rx="3"/>
    <rect x="75" y="13" width="22" height="24" rx="3"/><rect x="23" y="43" width="22" height="24" rx="3"/>
    <rect x="49" y="43" width="22" height="24" rx="3"/><rect x="75" y="43" width="22" height="24" rx="3"/>`,
  lieferung: `
    <path d="M27 62h-9a4 4 0 0 1-4-4V20a4 4 0 0 1 4-4h50a4 4 0 0 1 4 4v42H45M72 29h17l17 16v13a4 4 0 0 1-4 4h-4M80 62h-8"/>
    <path class="f" d="M79 35h8l10 10H79z"/><circle cx="36" cy="62" r="9"/><circle cx="89" cy="62" r="9"/>
    <path d="M24 28h20M24 36h12"/>`,
} as const;
/**
 * Taken from the keys of the table, so a new drawing is known here at once, and a rule that names
 * a missing drawing does not compile.
 */
export type Figur = keyof typeof FIGUR;

/** What the words of a text stand for; the first that fits counts. Parts of words count too. */
const REGELN: readonly (readonly [Figur, RegExp])[] = [
  ['zeit', /stunde|laufzeit|dauer|zeit|verl[aä]nger/i],
  ['druck', /druck|print|abz[uü]g|foto.?streifen/i],
  ['deko', /deko|ballon|blume|girland/i],
  ['requisiten', /requisit|accessoir|verkleid|brille|h[uü]te/i],
  ['hintergrund', /hintergrund|backdrop|fotowand|wand/i],
  ['modul', /galerie|mosaik|modul|g[aä]stebuch|online|diashow/i],
  ['lieferung', /aufbau|liefer|anfahrt|transport|km|abbau/i],
  ['premium', /premium|deluxe|vip|komplett|rundum/i],
  ['digital', /digital|handy|qr/i],
];

/**
 * Gives undefined when no rule fits, so that callers can chain their own fallback with `??`. Order
 * settles ties: "Sofortdruck, 3 Stunden" gives `zeit`, since that rule stands before `druck`. The
 * patterns carry no `g` flag, so `test` keeps no position between calls.
 */
const treffer = (text: string) => REGELN.find(([, muster]) => muster.test(text))?.[0];

/**
 * A match in the text wins over `sonst`; `sonst` wins over the camera. "Aufbau" gives `lieferung`
 * whatever the caller passes as `sonst`.
 */
export const figurArt = (text: string, sonst?: Figur): Figur => treffer(text) ?? sonst ?? 'kamera';

/** The name decides before the features do: "Premium" stays premium, even when it prints. */
export const paketArt = ({ features = [], name }: { name: string; features?: string[] }): Figur =>
  treffer(name) ?? figurArt(features.slice(0, 2).join(' '));

/**
 * Takes any string as `art`, and a key without an entry draws the camera. Only the path data from
 * `FIGUR` is wrapped as `Markup`; `klasse` goes into the template as plain text. The replacement
 * removes line breaks with their indentation and leaves the spaces inside the path data, which
 * separate numbers there. Screen readers skip the drawing because of `aria-hidden`.
 */
export const figur = (art: string, klasse = ''): Markup =>
  html`<svg class="ws-figur ${klasse}" viewBox="0 0 120 80" aria-hidden="true">${new Markup(
    (eintrag(FIGUR, art) ?? FIGUR.kamera).replace(/\n\s*/g, ''),
  )}</svg>`;
