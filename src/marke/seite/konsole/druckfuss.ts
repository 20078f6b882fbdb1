/*
 * Paints a sample photo strip on a canvas to show what a brand makes of its texts and logo. Logo
 * and fonts are loaded first, then the fixed template is drawn with its texts filled in and
 * cleaned for the brand.
 */
import { leinwand } from '../../../seite/leinwand.ts';
import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import { druckDatum, gefuellt, type Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { streifenMalen, streifenMasse } from '../../../vorlagen/seite/klassisch.ts';
import { bildLaden } from '../../../vorlagen/seite/maler.ts';
import { schriftenBereit } from '../../../vorlagen/seite/schriften.ts';
import { type Marke, textSaeubern, WEBADRESSE } from '../../gemeinsam/regeln.ts';

/**
 * Title and second line name the product, so the effect of `textSaeubern` shows on them.
 */
const BLATT: Vorlage = {
  id: '',
  name: '',
  kind: 'strip',
  bg: '#ffffff',
  fg: '#17171c',
  accent: '#9a6a10',
  title: 'Velmaris',
  line1: '{event}',
  line2: `{date} · ${WEBADRESSE}`,
  overlay: null,
};
const FOTOS = 3;

/**
 * Takes its size from the strip's own cell, so it fits without cropping.
 */
function platzhalter(): HTMLCanvasElement {
  const { b, h } = streifenMasse(BLATT, FOTOS).zelle;
  const [foto, stift] = leinwand(b, h);
  const verlauf = stift.createLinearGradient(0, 0, b, 0);
  verlauf.addColorStop(0, '#d9d4cc');
  verlauf.addColorStop(1, '#bfb7ab');
  stift.fillStyle = verlauf;
  stift.fillRect(0, 0, b, h);
  return foto;
}

/** A strip as the booth prints it at the brand's level, with grey fields for the photos. */
export async function druckfuss(marke: Marke, event: string): Promise<HTMLCanvasElement> {
  // Without the switch or without a logo this is null, and only the fonts are waited for.
  const [logo] = await Promise.all([
    marke.druckLogo && marke.logo ? bildLaden(marke.logo) : null,
    schriftenBereit(BLATT),
  ]);
  const { b, h } = formatVon(BLATT);
  const [blatt, stift] = leinwand(b, h);
  blatt.role = 'img';
  blatt.ariaLabel = 'Fotostreifen mit Fußzeile';
  stift.fillStyle = BLATT.bg;
  stift.fillRect(0, 0, b, h);
  // All three fields share one canvas.
  streifenMalen(stift, BLATT, Array(FOTOS).fill(platzhalter()), {
    // Filled before it is cleaned, so the product's name inside an event's name is covered too.
    text: (roh = '') => textSaeubern(gefuellt(roh, { event, date: druckDatum() }), marke),
    logo,
  });
  return blatt;
}
