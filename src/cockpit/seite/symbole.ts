/*
 * Holds drawings as SVG path data and turns them into elements on demand. `kasten` and `kreis`
 * supply pieces of path that are joined with handwritten ones into a single string when the module
 * loads, so a whole symbol fits in one `d` attribute. `linienbild` wraps such a string in an
 * element, and the two lookup functions at the end differ only in the names they know. Both fall
 * back to the star. `VLSymbol` takes any string and tests for own keys, so an inherited name such
 * as "toString" gives the star as well.
 */
import { kasten, kreis } from '../../seite/gemeinsam/strich.ts';
import { ZEICHNUNGEN } from '../../seite/gemeinsam/zeichnungen.ts';

/**
 * The line symbols of the operator's frame: one path each on a grid of 24 × 24, drawn with a stroke
 * of 2 so that they hold at 20 px. Bigger and finer drawings belong to the icon kit.
 */
const PFADE = {
  uebersicht: `${kasten(3.5, 3.5, 7, 9, 1.5)}${kasten(14, 3.5, 6.5, 5, 1.5)}${kasten(14, 12.5, 6.5, 8, 1.5)}${kasten(3.5, 16.5, 7, 4, 1.5)}`,
  boxen: `${kasten(5.5, 2.5, 13, 19)}${kreis(12, 9, 3)}M9.5 17h5`,
  auftraege: `M8.5 4.75H6.25A1.75 1.75 0 0 0 4.5 6.5v13.25c0 1 .75 1.75 1.75 1.75h11.5c1 0 1.75-.75 1.75-1.75V6.5c0-1-.75-1.75-1.75-1.75H15.5${kasten(8.5, 2.75, 7, 4, 1)}M8.5 12h7M8.5 16.5H13`,
  regler: `M4 7.5h6M15.5 7.5H20${kreis(12.75, 7.5, 2.75)}M4 16.5h2.5M12 16.5h8${kreis(9.25, 16.5, 2.75)}`,
  zahnrad: `M10.2 3h3.6l.6 2.6 1.9 1.1 2.5-.8 1.8 3.1-1.9 1.9v2.2l1.9 1.9-1.8 3.1-2.5-.8-1.9 1.1-.6 2.6h-3.6l-.6-2.6-1.9-1.1-2.5.8L3.4 15l1.9-1.9v-2.2L3.4 9l1.8-3.1 2.5.8 1.9-1.1z${kreis(12, 12, 2.75)}`,
  willkommen: `${kasten(2.75, 3.75, 18.5, 13.5)}M12 7l1.1 2.3 2.4.3-1.8 1.7.5 2.5-2.2-1.2-2.2 1.2.5-2.5-1.8-1.7 2.4-.3zM8.5 21h7`,
  handy: `${kasten(6.5, 2.5, 11, 19)}M11 18h2`,
  ablauf: 'M4 4.5v10l7.5-5zM15.5 7H20M15.5 12H20M4 19.5h16',
  marke:
    'M3.5 5.25c0-1 .75-1.75 1.75-1.75h5.55c.5 0 .9.2 1.25.5l7.9 7.9a1.75 1.75 0 0 1 0 2.5l-5.55 5.55a1.75 1.75 0 0 1-2.5 0L4 12.05c-.3-.35-.5-.75-.5-1.25zM8.25 8.25h.01',
  vorlage: 'M12 3.5l9 5-9 5-9-5zM3.5 14.5l8.5 5 8.5-5',
  drucker: `M7 8V3.5h10V8M7 17H4.75C3.75 17 3 16.25 3 15.25v-5.5C3 8.75 3.75 8 4.75 8h14.5c1 0 1.75.75 1.75 1.75v5.5c0 1-.75 1.75-1.75 1.75H17${kasten(7, 13.5, 10, 7.5, 1)}`,
  funke: 'M12 3l2.3 6.7L21 12l-6.7 2.3L12 21l-2.3-6.7L3 12l6.7-2.3z',
  kamera: `M4.75 7h2.75l1.6-2.5h5.8L16.5 7h2.75C20.25 7 21 7.75 21 8.75v9.5c0 1-.75 1.75-1.75 1.75H4.75C3.75 20 3 19.25 3 18.25v-9.5C3 7.75 3.75 7 4.75 7z${kreis(12, 13.25, 3.25)}`,
  stecker: 'M9 3v5M15 3v5M6.25 8h11.5v3a5.75 5.75 0 0 1-11.5 0zM12 17v4',
  kalender: `${kasten(3.25, 5, 17.5, 15.75)}M3.25 10.5h17.5M8 3v4M16 3v4`,
  fenster: `${kasten(3, 4.25, 18, 15.5)}M3 9.5h18M6.5 7h.01`,
  papier: `${kreis(8.5, 8.5, 5.5)}M8.5 3h9.25A2.75 2.75 0 0 1 20.5 5.75V21H14V8.5M8.5 8.5h.01`,
  schluessel: `${kreis(8, 16, 4.75)}M11.5 12.5 20.5 3.5M16.5 7.5l3 3`,
  flagge: 'M5 21.5V3.5M5 4h13.75l-3 4.75 3 4.75H5',
  herunter: 'M12 3v12M6.5 9.8l5.5 5.5 5.5-5.5M4 20.5h16',
  glocke: 'M6 16.5v-6a6 6 0 0 1 12 0v6l2 1.5H4zM10 21.5h4',
  suche: `${kreis(10.5, 10.5, 7)}M15.75 15.75l4.75 4.75`,
  haken: 'M4 12.5l5.5 5.5L20.5 6.5',
  warn: 'M10.4 4.25 2.7 17.5a1.9 1.9 0 0 0 1.6 2.9h15.4a1.9 1.9 0 0 0 1.6-2.9L13.6 4.25a1.9 1.9 0 0 0-3.2 0zM12 9.5v4M12 17h.01',
  schild: 'M12 3l8 2.8V12c0 4.4-3.2 7.5-8 9-4.8-1.5-8-4.6-8-9V5.8z',
  schloss: `${kasten(4.75, 10.5, 14.5, 10.5)}M8 10.5V7a4 4 0 0 1 8 0v3.5M12 15v2`,
  wolke: 'M7 19a4.5 4.5 0 0 1-.5-8.97 6 6 0 0 1 11.4-.9A5 5 0 0 1 17 19z',
  update: 'M20.5 12a8.5 8.5 0 1 1-2.7-6.2M20.5 3.5V8H16',
  stern: 'M12 3l2.8 5.7 6.2.9-4.5 4.4 1.1 6.2-5.6-2.9-5.6 2.9 1.1-6.2L3 9.6l6.2-.9z',
  uhr: `${kreis(12, 12, 8.75)}M12 7v5.3l3.5 2`,
  mosaik: `${kasten(3.25, 3.75, 17.5, 16.5)}M3.25 9.25h17.5M3.25 14.75h17.5M10 3.75v5.5M15 9.25v5.5M8.5 14.75v5.5`,
  brief: `${kasten(2.75, 5, 18.5, 14)}M3.5 7l8.5 6.5L20.5 7`,
  fernseher: `${kasten(2.75, 7.5, 18.5, 12.75)}M8 3l4 4.5L16 3M17.25 11.75h.01M17.25 15.75h.01`,
  galerie: `${kasten(3, 4.25, 18, 15.5)}M3.5 16.75l5-4.75 4.25 3.75 3-2.5 4.75 4M15.5 8.5h.01`,
} as const;

/**
 * Derived from the keys, so a new drawing in `PFADE` is a valid name at once and a removed one
 * fails to compile where it is still used.
 */
export type Symbolname = keyof typeof PFADE;

/**
 * `Object.keys` is typed as plain strings. The cast holds because `PFADE` is a literal with
 * exactly these keys; they come in the order in which they are written above.
 */
export const SYMBOLNAMEN = Object.keys(PFADE) as Symbolname[];

/**
 * SVG elements need this namespace. Made with plain `createElement` they would be unknown HTML
 * elements, and nothing would be drawn.
 */
const SVG = 'http://www.w3.org/2000/svg';

/** A line symbol of one path on the same grid. */
export function linienbild(pfad: string): SVGSVGElement {
  // Built anew on each call, because a DOM node can stand in only one place; a shared one would
  // move from button to button.
  const svg = document.createElementNS(SVG, 'svg');
  svg.setAttribute('viewBox', '0 0 24 24');
  // Stroke, fill and size are not set here, so they have to come from the styles for this class.
  // Without them SVG fills the path in black.
  svg.setAttribute('class', 'vl-symbol');
  // Screen readers skip the drawing, and the next attribute keeps it from becoming a tab stop in
  // old browsers.
  svg.setAttribute('aria-hidden', 'true');
  svg.setAttribute('focusable', 'false');
  const strich = document.createElementNS(SVG, 'path');
  strich.setAttribute('d', pfad);
  svg.append(strich);
  return svg;
}

/**
 * The later spread wins: where both sets have a name, the frame's own drawing is used. The plain
 * string keys let `zeichen` look up names of either set.
 */
const ALLE: Record<string, string> = { ...ZEICHNUNGEN, ...PFADE };

/**
 * A new line symbol, from the frame's drawings or else from the icon kit's. It only decorates: the
 * meaning stands in the text beside it.
 */
export const zeichen = (name: Symbolname | keyof typeof ZEICHNUNGEN): SVGSVGElement =>
  linienbild(ALLE[name] ?? PFADE.stern);

/** The same for scripts that know the frame's own names alone. */
export const VLSymbol = (name: string): SVGSVGElement =>
  linienbild(Object.hasOwn(PFADE, name) ? PFADE[name as Symbolname] : PFADE.stern);
