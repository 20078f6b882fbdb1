/*
 * Paints the guest's picture, greeting and evening onto one canvas and hands it out as a JPEG. The
 * picture address and greeting come from the shared state, the paper colours from the wall's
 * style. All sizes are shares of the picture's width, so prints look alike at any resolution.
 */
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { einbrennen } from '../../../seite/malfilter.ts';
import { druckDatum } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { gilt, sofortbild } from './stand.ts';

interface Papier {
  papier: string;
  tinte: string;
  filter: string;
}

const KLAR: Papier = { papier: '#FFFBF2', tinte: '#1B1030', filter: 'none' };
/** The wall dresses its pictures in the same ways. */
const PAPIERE: Partial<Record<Settings['wand']['stil'], Papier>> = {
  'sofortbild-schwarz': { papier: '#17151B', tinte: '#FFFFFF', filter: 'none' },
  'sofortbild-retro': {
    papier: '#F2E7CD',
    tinte: '#3B2A17',
    filter: 'sepia(0.45) saturate(0.75)',
  },
};
/**
 * Without a wall setting, or with a style that has no entry here, the clear paper is used.
 */
export const papier = (): Papier => PAPIERE[gilt.wand?.stil ?? 'klar'] ?? KLAR;

const GRUSS_HOECHSTENS = 30;
export const GUETE = 0.9;

function alsJpeg(flaeche: HTMLCanvasElement): Promise<Blob> {
  return new Promise((fertig, scheitern) => {
    // A canvas answers with null when it cannot make the file; that becomes an error the caller
    // can show.
    const schluss = (blob: Blob | null) =>
      blob ? fertig(blob) : scheitern(new Error('Für das Bild fehlt Speicher.'));
    flaeche.toBlob(schluss, 'image/jpeg', GUETE);
  });
}

export async function bildVon(adresse: string): Promise<HTMLImageElement> {
  const bild = new Image();
  bild.src = adresse;
  // Only after decoding is the width known and the picture ready to draw.
  await bild.decode();
  return bild;
}

/** The finished print: picture, greeting, and below it which evening it was. */
export async function abzug(): Promise<Blob> {
  const { bild: adresse, gruss } = sofortbild.stand;
  const bild = await bildVon(adresse);
  // A canvas does not wait for fonts. If loading fails, the system font writes instead.
  await document.fonts.load('600 20px Archivo').catch(() => {});
  const { papier: grund, tinte, filter } = papier();
  // The width serves as height too, so the picture has to be square. At 1000 pixels the rim is 55,
  // the strip below 260, and the card 1110 by 1315.
  const seite = bild.naturalWidth;
  const rand = Math.round(0.055 * seite);
  const unten = Math.round(0.26 * seite);
  const [karte, stift] = leinwand(seite + 2 * rand, seite + rand + unten);
  stift.fillStyle = grund;
  stift.fillRect(0, 0, karte.width, karte.height);
  stift.drawImage(bild, rand, rand, seite, seite);
  einbrennen(stift, filter, rand, rand, seite, seite);

  // Text wider than the picture is squeezed to fit, not cut.
  const schreiben = (text: string, gewicht: number, px: number, y: number) => {
    stift.font = `${gewicht} ${Math.round(px * seite)}px Archivo, system-ui, sans-serif`;
    stift.fillText(text, karte.width / 2, y, seite);
  };
  stift.textAlign = 'center';
  stift.fillStyle = tinte;
  const text = gruss.trim().slice(0, GRUSS_HOECHSTENS);
  if (text) schreiben(text, 600, 0.055, seite + rand + 0.48 * unten);
  stift.globalAlpha = 0.74;
  const zeile = [gilt.eventName, druckDatum()].filter(Boolean).join('  ·  ');
  schreiben(zeile, 400, 0.024, karte.height - 0.18 * unten);
  return alsJpeg(karte);
}

export function dateiname(): string {
  // Each run of other characters becomes one hyphen: "Anna & Ben" gives "anna-ben". A name of
  // signs alone ends up empty and falls back below.
  const event = (gilt.eventName || 'sofortbild')
    .toLowerCase()
    .replace(/[^a-z0-9äöüß]+/g, '-')
    .replace(/^-|-$/g, '');
  return `${event || 'sofortbild'}-${Date.now().toString(36)}.jpg`;
}
