/**
 * Lays the frames of a capture into a print template. What is made here goes to paper: it is drawn
 * at the size of the print, after every typeface has loaded.
 */

import { TAGLINE } from '../../gemeinsam/konfiguration.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import { PRINT_FONTS } from '../../vorlagen/gemeinsam/schriften.ts';
import { fotoDerZelle, type Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { type Bildquelle, bildMasse } from '../../vorlagen/seite/elemente.ts';
import { deckend, layoutMalen } from '../../vorlagen/seite/maler.ts';
import { schriftenBereit } from '../../vorlagen/seite/schriften.ts';
import { beiwerk } from './beiwerk.ts';
import { drawLayoutQr } from './druckqr.ts';
import { antwortUndUnterschrift, gastAntwort, unterschriftLaden } from './gastdaten.ts';
import { alsAdresse, leinwand, loadImageAsync } from './leinwand.ts';
import { type Art, booth } from './stand.ts';
import { fillText } from './texte.ts';

type Stift = CanvasRenderingContext2D;

export const JPEG_GUETE = 0.92;
const [RUND_EINZELN, RUND_STREIFEN] = [32, 26];

/** What is printed on when the box has no template for a kind. */
const ersatzVorlage = (kind: Art): Vorlage => ({
  id: '',
  name: 'Velmaris',
  kind,
  bg: '#f6f1e7',
  fg: '#12100d',
  accent: '#6b6355',
  title: 'Velmaris',
  line1: '{event}',
  line2: `{date} · ${TAGLINE}`,
  overlay: null,
});

/** The template that holds for a kind in this round. */
export const tpl = ersetzbar('tpl', (art: Art): Vorlage => {
  const id = booth.rundenVorlage[art] ?? booth.SETTINGS.active?.[art];
  return booth.TEMPLATES.find((v) => v.id === id) ?? ersatzVorlage(art);
});

// Pictures that belong to the templates and the brand come back with every print; one that did
// not load is tried again.
const geladen = new Map<string, HTMLImageElement>();

async function festesBild(adresse: string): Promise<HTMLImageElement | null> {
  const schon = geladen.get(adresse);
  if (schon) return schon;
  const bild = await loadImageAsync(adresse);
  if (bild) geladen.set(adresse, bild);
  return bild;
}

const loadOverlay = async ({ overlay }: Pick<Vorlage, 'overlay'>) =>
  overlay ? festesBild(overlay) : null;

/** The brand's logo, when it belongs on prints. */
export async function druckLogo(): Promise<HTMLImageElement | null> {
  const marke = beiwerk('VlMarke')?.daten;
  return marke?.druckLogo && marke.logo ? festesBild(marke.logo) : null;
}

/**
 * Loads what the next prints are drawn with. A typeface that is first asked for while the box is
 * away stays missing for the rest of the evening.
 */
export function druckVorbereiten(): void {
  for (const vorlage of [tpl('single'), tpl('strip')]) {
    schriftenBereit(vorlage);
    loadOverlay(vorlage);
  }
}

/** A sheet that is drawn, then gets what the guest gave and the overlay, and becomes a JPEG. */
async function blatt(
  vorlage: Vorlage,
  malen: (stift: Stift, W: number, H: number) => void | Promise<void>,
  { b: W, h: H } = formatVon(vorlage),
): Promise<string> {
  const [, overlay] = await Promise.all([schriftenBereit(vorlage), loadOverlay(vorlage)]);
  const [flaeche, stift] = leinwand(W, H);
  stift.fillStyle = vorlage.bg;
  stift.fillRect(0, 0, W, H);
  await malen(stift, W, H);
  await antwortUndUnterschrift(stift, vorlage, W, H);
  if (overlay) stift.drawImage(overlay, 0, 0, W, H);
  return alsAdresse(flaeche, JPEG_GUETE);
}

const composeWithLayout = ersetzbar(
  'composeWithLayout',
  async (vorlage: Vorlage, frames: Bildquelle[], W: number, H: number): Promise<string> => {
    const zellen = vorlage.layout?.cells.length ?? 0;
    const unterschrift = await unterschriftLaden(vorlage);
    const malen = (stift: Stift) =>
      layoutMalen(stift, vorlage, W, H, {
        foto: (i) => frames[fotoDerZelle(i, zellen, frames.length)],
        text: fillText,
        gast: ({ was }) => (was === 'unterschrift' ? unterschrift : gastAntwort()),
        qr: (element) => drawLayoutQr(stift, element, W, H),
        hintergrund: true,
        laden: festesBild,
      });
    return blatt(vorlage, malen, { ...formatVon(vorlage), b: W, h: H });
  },
);

const frei = (vorlage: Vorlage): boolean => !!vorlage.layout?.cells?.length;

export const composeSingle = ersetzbar(
  'composeSingle',
  (frame: Bildquelle, vorlage: Vorlage = tpl('single')): Promise<string> => {
    const { b, h } = formatVon(vorlage);
    if (frei(vorlage)) return composeWithLayout(vorlage, [frame], b, h);
    return blatt(vorlage, (...blatt) => einzelbild(...blatt, frame, vorlage));
  },
);

export const composeStrip = ersetzbar(
  'composeStrip',
  (frames: Bildquelle[], vorlage: Vorlage = tpl('strip')): Promise<string> => {
    const { b, h } = formatVon(vorlage);
    if (frei(vorlage)) return composeWithLayout(vorlage, frames, b, h);
    return blatt(vorlage, (...blatt) => streifen(...blatt, frames, vorlage));
  },
);

// The classic sheets, for templates without a free layout

/** Height of the bar below the photo of a classic single. */
export function einzelFuss(vorlage: Vorlage): number {
  const { b, h } = formatVon(vorlage);
  return vorlage.fullBleed ? 0 : Math.round(0.092 * Math.min(b, h));
}

/** Places of a classic strip of n photos. */
export function streifenMasse(vorlage: Vorlage, n: number) {
  const { b, h } = formatVon(vorlage);
  const rand = vorlage.fullBleed ? 0 : Math.round(0.047 * Math.min(b, h));
  const fuss = vorlage.fullBleed ? 0 : Math.round(0.111 * h);
  const zelle = { b: b - 2 * rand, h: Math.floor((h - fuss - rand * (n + 1)) / n) };
  return { rand, fuss, zelle };
}

function foto(
  stift: Stift,
  bild: Bildquelle,
  [x, y, w, h]: readonly [number, number, number, number],
  radius: number,
): void {
  stift.save();
  stift.beginPath();
  if (radius) stift.roundRect(x, y, w, h, radius);
  else stift.rect(x, y, w, h);
  stift.clip();
  deckend(stift, bild, x, y, w, h);
  stift.restore();
}

/** The size of a logo that just fits a box. */
function eingepasst(logo: Bildquelle, b: number, h: number): [number, number] {
  const masse = bildMasse(logo);
  const faktor = Math.min(b / masse.b, h / masse.h);
  return [masse.b * faktor, masse.h * faktor];
}

async function einzelbild(
  stift: Stift,
  W: number,
  H: number,
  frame: Bildquelle,
  vorlage: Vorlage,
): Promise<void> {
  const B = einzelFuss(vorlage);
  stift.save();
  if (vorlage.rounded && !vorlage.fullBleed) {
    stift.beginPath();
    stift.roundRect(24, 24, W - 48, H - B - 48, RUND_EINZELN);
    stift.clip();
  }
  deckend(stift, frame, 0, 0, W, H - B);
  stift.restore();
  if (!B) return;

  stift.fillStyle = vorlage.bg;
  stift.fillRect(0, H - B, W, B);
  const [T, S] = [Math.round(0.47 * B), Math.round(0.31 * B)];
  const rand = Math.round(0.05 * Math.min(W, H));
  const mitte = H - B / 2;
  stift.textBaseline = 'middle';

  const logo = await druckLogo();
  if (logo) {
    const [b, h] = eingepasst(logo, 0.5 * W, 1.25 * T);
    stift.drawImage(logo, rand, mitte - h / 2, b, h);
  } else {
    stift.font = PRINT_FONTS.serif(T);
    stift.fillStyle = vorlage.fg;
    stift.textAlign = 'left';
    stift.fillText(fillText(vorlage.title), rand, mitte, 0.55 * W);
  }
  const zeilen = [vorlage.line1, vorlage.line2].map(fillText).filter(Boolean);
  stift.font = PRINT_FONTS.sans(S);
  stift.fillStyle = vorlage.accent;
  stift.textAlign = 'right';
  stift.fillText(zeilen.join(' ·  '), W - rand, mitte, 0.4 * W);
}

async function streifen(
  stift: Stift,
  W: number,
  H: number,
  frames: Bildquelle[],
  vorlage: Vorlage,
): Promise<void> {
  const { rand, fuss, zelle } = streifenMasse(vorlage, frames.length);
  const radius = vorlage.rounded && !vorlage.fullBleed ? RUND_STREIFEN : 0;
  frames.forEach((frame, i) => {
    foto(stift, frame, [rand, rand + i * (zelle.h + rand), zelle.b, zelle.h], radius);
  });
  if (!fuss) return;

  const [T, S, L] = [0.32, 0.15, 0.2].map((anteil) => Math.round(anteil * fuss)) as [
    number,
    number,
    number,
  ];
  const oben = H - fuss;
  const zeile = (text: string, y: number) => stift.fillText(fillText(text), W / 2, y, 0.88 * W);
  stift.textAlign = 'center';
  stift.textBaseline = 'alphabetic';

  const logo = await druckLogo();
  if (logo) {
    const [b, h] = eingepasst(logo, 0.7 * W, 1.3 * T);
    stift.drawImage(logo, (W - b) / 2, oben + 0.6 * T + 0.3 * L - h / 2, b, h);
  } else {
    stift.font = PRINT_FONTS.serif(T);
    stift.fillStyle = vorlage.fg;
    zeile(vorlage.title, oben + T + 0.3 * L);
  }
  stift.font = PRINT_FONTS.sans(S);
  stift.fillStyle = vorlage.accent;
  zeile(vorlage.line1, oben + T + 1.5 * L);
  zeile(vorlage.line2, oben + T + 2.4 * L);
}

// What comes after

/** Lays the operator's photo material over a picture; without one the picture stays the same. */
async function materialAuflegen(adresse: string): Promise<string> {
  const id = booth.SETTINGS.material?.id;
  const materialien = beiwerk('VelmarisMaterials');
  if (!id || !materialien) return adresse;
  try {
    const bild = await loadImageAsync(adresse);
    return bild ? alsAdresse(materialien.apply(bild, id), JPEG_GUETE) : adresse;
  } catch (fehler) {
    console.warn('Material übersprungen:', fehler);
    return adresse;
  }
}

/** The last step of every composed picture. */
export const finishPhoto = ersetzbar(
  'finishPhoto',
  (adresse: string): Promise<string> => materialAuflegen(adresse),
);
