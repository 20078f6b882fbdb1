/** The printed cards that lead guests to a page of the party: targets, sheets of paper, colours. */
import { html, type TemplateResult } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { nurImWlan } from '../../seite/netzadresse.ts';
import { qrBild } from '../../seite/qr.ts';
import type { Welt } from '../gemeinsam/aussehen.ts';
import { type Gaestewlan, wlanDavor } from './wlandavor.ts';

/**
 * One place a card can lead to. Its address is worked out from what the box tells about itself, of
 * which every part may be missing, and from the base address as the last resort.
 */
interface Ziel {
  knopf: string;
  adresse(auskunft: Partial<Boxinfo>, basis: string): string;
  titel: string;
  unter: string;
  /** Added where the link works beyond the Wi-Fi of the box. */
  ueberall?: string;
}

export const ZIELE = {
  galerie: {
    knopf: 'Galerie',
    // Empty strings count as missing as well, so the order is cloud gallery, then the box's own
    // gallery address, then the page under the base address.
    adresse: ({ cloudGalerie, urls }, basis) =>
      cloudGalerie || urls?.gallery || `${basis}/gallery.html`,
    titel: 'Alle Fotos vom Abend',
    unter: 'Ansehen, herunterladen, teilen.',
    ueberall: 'Auch morgen noch.',
  },
  mitmachen: {
    knopf: 'Foto hochladen',
    adresse: ({ urls }, basis) => urls?.cam || `${basis}/cam.html`,
    titel: 'Mach mit!',
    unter: 'Foto mit dem Handy aufnehmen und direkt an die Wand schicken.',
  },
  finder: {
    knopf: 'Foto-Finder',
    adresse: (_, basis) => `${basis}/finder.html`,
    titel: 'Finde deine Fotos',
    unter: 'Ein Selfie genügt. Dein Selfie verlässt das Gerät nicht.',
  },
  gruss: {
    knopf: 'Gruß mit Foto oder Stimme',
    adresse: (_, basis) => `${basis}/gruss.html`,
    titel: 'Ein Gruß für euch',
    unter: 'Foto, Sprachnachricht oder ein paar Zeilen. Geöffnet wird erst später.',
  },
  gaestebuch: {
    knopf: 'Gästebuch',
    adresse: ({ urls }, basis) => urls?.guestbook || `${basis}/guestbook.html`,
    titel: 'Unser Gästebuch',
    unter: 'Schreib uns ein paar Worte.',
  },
} satisfies Record<string, Ziel>;
export type Zielname = keyof typeof ZIELE;

/**
 * One way to fill a sheet. Sheet size and number of cards belong together: four A6 cards of 105 by
 * 148.5 mm fill the 210 by 297 mm of an A4 sheet.
 */
interface Format {
  knopf: string;
  /** Millimetres of the sheet. */
  blatt: readonly [breite: number, hoehe: number];
  karten: number;
  /** Type and code are measured in this many millimetres. */
  e: number;
  seite: string;
}

/**
 * Checked against Format without being widened to it, so that Formatname stays the exact union of
 * these keys and a mistyped name does not compile.
 */
export const FORMATE = {
  tisch: {
    knopf: 'Tischkarten A6, 4 je Blatt',
    blatt: [210, 297],
    karten: 4,
    e: 0.82,
    seite: 'A4 portrait',
  },
  zelt: {
    knopf: 'Zeltkarte zum Falten',
    blatt: [297, 210],
    karten: 2,
    e: 1,
    seite: 'A4 landscape',
  },
  a5: { knopf: 'Aufsteller A5', blatt: [148, 210], karten: 1, e: 1.18, seite: 'A5 portrait' },
  a4: { knopf: 'Plakat A4', blatt: [210, 297], karten: 1, e: 1.66, seite: 'A4 portrait' },
} satisfies Record<string, Format>;
export type Formatname = keyof typeof FORMATE;

export const STILE = {
  anlass: 'Farben des Anlasses',
  papier: 'Papier',
  nacht: 'Nacht',
  schlicht: 'Schlicht (spart Farbe)',
} as const;
export type Stilname = keyof typeof STILE;

/**
 * The order counts, since blatt() takes the three apart by position.
 */
type Farben = readonly [grund: string, text: string, akzent: string];
const FARBEN: Record<Exclude<Stilname, 'anlass'>, Farben> = {
  papier: ['#F6F1E7', '#17171C', '#E2475C'],
  nacht: ['#141218', '#F6F1E7', '#FFC83D'],
  schlicht: ['#FFFFFF', '#111111', '#111111'],
};

/**
 * Fixed styles come from the table. The style of the occasion takes its colours from the party's
 * look, and falls back to paper when that look brings no values.
 */
function farben(stil: Stilname, { hell, werte }: Welt): Farben {
  if (stil !== 'anlass') return FARBEN[stil];
  if (!werte) return FARBEN.papier;
  const wert = (name: string, sonst: string) => werte[name] || sonst;
  // A light look is printed on plain white with dark ink, whatever its own ground is; a dark one
  // keeps its ground and its light text. The accent is found the same way for both.
  return [
    hell ? '#FFFFFF' : wert('--k-violett', '#2a1d3d'),
    hell ? wert('--k-tinte', '#17171C') : wert('--vl-on-dark', '#fff'),
    wert('--k-pink', '#E2475C'),
  ];
}

/**
 * For reading only: it drops the scheme and one slash at the end, while the QR code keeps the full
 * address.
 */
export const kurzlink = (adresse: string): string =>
  adresse.replace(/^https?:\/\//, '').replace(/\/$/, '');

/** What stands below the heading, unless the operator words it. */
export function unterzeile(
  { ueberall = '', unter }: Ziel,
  adresse: string,
  wlan: Gaestewlan,
): string {
  // A Wi-Fi that has to be joined first comes before everything else: its name leads, the usual
  // line follows after a line break, and the promise that the link works elsewhere is left out.
  const davor = wlanDavor(adresse, wlan);
  if (davor) return `Zuerst ins WLAN „${davor}“, dann scannen.\n${unter}`;
  // Trimming takes away the space that would remain when the target has no such promise.
  return nurImWlan(adresse) ? unter : `${unter} ${ueberall}`.trim();
}

export interface Karte {
  adresse: string;
  event: string;
  titel: string;
  unter: string;
}

const HANDY = html`<svg viewBox="0 0 24 24" aria-hidden="true"><rect x="6" y="2.5" width="12" height="19" rx="2.5"/><path d="M10.5 18.5h3"/></svg>`;

const karte = ({ adresse, event, titel, unter }: Karte): TemplateResult => html`
  <article class="qrkarte">
    <p class="event">${event}</p>
    <h2>${titel}</h2>
    <p class="unter">${unter}</p>
    <div class="code"><img alt="QR-Code" src=${qrBild(adresse, 900, '111111')}></div>
    <p class="ohneapp">${HANDY}Keine App nötig</p>
    <p class="link">${kurzlink(adresse)}</p>
    <p class="rat">Kamera aufs Handy halten, QR antippen</p>
  </article>`;

/** One sheet of paper in its true size. */
export function blatt(f: Formatname, stil: Stilname, welt: Welt, was: Karte): TemplateResult {
  const { blatt: masse, e, karten } = FORMATE[f];
  const [grund, text, akzent] = farben(stil, welt);
  // Only the style of the occasion takes over the party's heading font, weight and capitals. In
  // the other styles these stay null, and styleMap leaves out null entries, so the stylesheet
  // decides.
  const eigenes = (stil === 'anlass' && welt.werte) || {};
  const aussehen = {
    width: `${masse[0]}mm`,
    height: `${masse[1]}mm`,
    '--e': `${e}mm`,
    '--grund': grund,
    '--text': text,
    '--akzent': akzent,
    '--titelschrift': eigenes['--vl-font-display'] ?? null,
    '--titelgewicht': eigenes['--k-gewicht'] ?? null,
    '--titelversal': eigenes['--k-versal'] ?? null,
  };
  // Each place on the sheet gets the same card, so a table sheet repeats it four times and a
  // poster shows it once.
  return html`<div class="blatt blatt--${f}" style=${styleMap(aussehen)}>
    ${Array.from({ length: karten }, () => karte(was))}
  </div>`;
}
