/**
 * The line symbols of the operator's frame: one path each on a grid of 24 × 24, drawn with a stroke
 * of 2 so that they hold at 20 px. Bigger and finer drawings belong to the icon kit.
 */
const PFADE = {
  uebersicht: 'M4 4h6v8H4zM14 4h6v4.5h-6zM14 12.5h6V20h-6zM4 16h6v4H4z',
  boxen: 'M5.5 3h13v18h-13zM9 8.5a3 3 0 1 0 6 0 3 3 0 1 0-6 0M9 16h6',
  auftraege:
    'M8.5 5h-3a1 1 0 0 0-1 1v14a1 1 0 0 0 1 1h13a1 1 0 0 0 1-1V6a1 1 0 0 0-1-1h-3M8.5 3h7v4h-7zM8.5 12h7M8.5 16.5H13',
  regler:
    'M4 7.5h6M15 7.5h5M10 7.5a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0M4 16.5h2M11 16.5h9M6 16.5a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0',
  zahnrad:
    'M10.2 3h3.6l.6 2.6 1.9 1.1 2.5-.8 1.8 3.1-1.9 1.9v2.2l1.9 1.9-1.8 3.1-2.5-.8-1.9 1.1-.6 2.6h-3.6l-.6-2.6-1.9-1.1-2.5.8L3.4 15l1.9-1.9v-2.2L3.4 9l1.8-3.1 2.5.8 1.9-1.1zM9.25 12a2.75 2.75 0 1 0 5.5 0 2.75 2.75 0 1 0-5.5 0',
  willkommen:
    'M3 4h18v13H3zM12 7l1.1 2.3 2.4.3-1.8 1.7.5 2.5-2.2-1.2-2.2 1.2.5-2.5-1.8-1.7 2.4-.3zM8 21h8',
  handy: 'M7.5 2.5h9a1 1 0 0 1 1 1v17a1 1 0 0 1-1 1h-9a1 1 0 0 1-1-1v-17a1 1 0 0 1 1-1zM10.5 18h3',
  ablauf: 'M4 4.5l7.5 5L4 14.5zM15 7h5M15 12h5M4 19h16',
  marke: 'M3.5 3.5h8l9 9-8 8-9-9zM8 8h.01',
  vorlage: 'M12 3.5l9 5-9 5-9-5zM3.5 14.5l8.5 5 8.5-5',
  drucker: 'M7 8V3h10v5M7 17H3V8h18v9h-4M7 14h10v7H7z',
  funke: 'M12 3l2.3 6.7L21 12l-6.7 2.3L12 21l-2.3-6.7L3 12l6.7-2.3z',
  kamera: 'M3 7h4.8l1.7-2.8h5L16.2 7H21v13H3zM8.5 13.3a3.5 3.5 0 1 0 7 0 3.5 3.5 0 1 0-7 0',
  stecker: 'M9 3v5M15 3v5M6 8h12v3a6 6 0 0 1-12 0zM12 17v4',
  kalender: 'M3.5 5.5h17v15h-17zM3.5 10.5h17M8 3v4M16 3v4',
  fenster: 'M3 4.5h18v15H3zM3 9.5h18M6.5 7h.01',
  papier:
    'M3 8.5a5.5 5.5 0 1 0 11 0 5.5 5.5 0 1 0-11 0M8.5 3h9a3 3 0 0 1 3 3v15H14V8.5M8.5 8.5h.01',
  schluessel:
    'M3.5 15.5a4.75 4.75 0 1 0 9.5 0 4.75 4.75 0 1 0-9.5 0M11.6 12.2 20.5 3.5M16.5 7.5l3 3',
  flagge: 'M5 21.5V3.5h14l-3 5 3 5H5',
  herunter: 'M12 3v12M6.5 9.8l5.5 5.5 5.5-5.5M4 20.5h16',
  glocke: 'M6 16.5v-6a6 6 0 0 1 12 0v6l2 1.5H4zM10 21.5h4',
  suche: 'M3.5 10.5a7 7 0 1 0 14 0 7 7 0 1 0-14 0M15.6 15.6l5 5',
  haken: 'M4 12.5l5.5 5.5L20.5 6.5',
  warn: 'M12 3.5l9.5 17h-19zM12 10v4.5M12 17.5h.01',
  schild: 'M12 3l8 2.8V12c0 4.4-3.2 7.5-8 9-4.8-1.5-8-4.6-8-9V5.8z',
  schloss: 'M5 10.5h14V21H5zM8 10.5V7a4 4 0 0 1 8 0v3.5M12 15v2',
  wolke: 'M7 19a4.5 4.5 0 0 1-.5-8.97 6 6 0 0 1 11.4-.9A5 5 0 0 1 17 19z',
  update: 'M20.5 12a8.5 8.5 0 1 1-2.7-6.2M20.5 3.5V8H16',
  stern: 'M12 3l2.8 5.7 6.2.9-4.5 4.4 1.1 6.2-5.6-2.9-5.6 2.9 1.1-6.2L3 9.6l6.2-.9z',
  uhr: 'M3.5 12a8.5 8.5 0 1 0 17 0 8.5 8.5 0 1 0-17 0M12 7v5.3l3.5 2',
  mosaik: 'M3.5 4h17v16h-17zM3.5 9.3h17M3.5 14.7h17M10 4v5.3M15 9.3v5.4M8.5 14.7V20',
  brief: 'M3 5.5h18v13H3zM3.5 6.5l8.5 7 8.5-7',
  fernseher: 'M3 7.5h18v12H3zM8 3l4 4.5L16 3M17 11.5v.01M17 15.5v.01',
  galerie: 'M3.5 4.5h17v15h-17zM3.5 16.5l5.2-4.8 4 3.6 2.8-2.3 5 4M15.5 8.7h.01',
} as const;

export type Symbolname = keyof typeof PFADE;

export const SYMBOLNAMEN = Object.keys(PFADE) as Symbolname[];

const SVG = 'http://www.w3.org/2000/svg';

/** A new line symbol. It only decorates: the meaning stands in the text beside it. */
export function VLSymbol(name: string): SVGSVGElement {
  const svg = document.createElementNS(SVG, 'svg');
  svg.setAttribute('viewBox', '0 0 24 24');
  svg.setAttribute('class', 'vl-symbol');
  svg.setAttribute('aria-hidden', 'true');
  svg.setAttribute('focusable', 'false');
  const pfad = document.createElementNS(SVG, 'path');
  pfad.setAttribute('d', Object.hasOwn(PFADE, name) ? PFADE[name as Symbolname] : PFADE.stern);
  svg.append(pfad);
  return svg;
}
