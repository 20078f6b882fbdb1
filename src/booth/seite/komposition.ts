/**
 * Lays the frames of a capture into a print template. What is made here goes to paper: it is drawn
 * at the size of the print, after every typeface has loaded.
 */
import { istHellerGrund } from '../../gemeinsam/farbe.ts';
import { WEBADRESSE } from '../../marke/gemeinsam/regeln.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import { fotoDerZelle, type Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import type { Bildquelle } from '../../vorlagen/seite/elemente.ts';
import {
  einzelbildMalen,
  type Klassikzutaten,
  streifenMalen,
} from '../../vorlagen/seite/klassisch.ts';
import { layoutMalen } from '../../vorlagen/seite/maler.ts';
import { schriftenBereit } from '../../vorlagen/seite/schriften.ts';
import { beiwerk } from './beiwerk.ts';
import { drawLayoutQr } from './druckqr.ts';
import { antwortUndUnterschrift, gastAntwort, unterschriftLaden } from './gastdaten.ts';
import { alsAdresse, leinwand, loadImageAsync } from './leinwand.ts';
import { type Art, booth } from './stand.ts';
import { fillText } from './texte.ts';

type Stift = CanvasRenderingContext2D;

export const JPEG_GUETE = 0.92;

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
  line2: `{date} · ${WEBADRESSE}`,
  overlay: null,
});

/** The template that holds for a kind in this round. */
export const tpl = ersetzbar('tpl', (art: Art): Vorlage => {
  const id = booth.rundenVorlage[art] ?? booth.SETTINGS.active?.[art];
  return booth.TEMPLATES.find((v) => v.id === id) ?? ersatzVorlage(art);
});

const STRIP_SHOTS = 3;

/** How many shots the strip template takes. */
export const streifenAufnahmen = ({ layout, shots }: Vorlage = tpl('strip')): number =>
  layout?.cells?.length || shots || STRIP_SHOTS;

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

/** The brand's logo, when it belongs on prints; on dark paper the one for dark surfaces. */
async function druckLogo(dunkel: boolean): Promise<HTMLImageElement | null> {
  const marke = beiwerk('VlMarke')?.daten;
  const quelle = (dunkel && marke?.logoHell) || marke?.logo;
  return marke?.druckLogo && quelle ? festesBild(quelle) : null;
}

/** Loads what the next prints are drawn with, so that no guest waits for it. */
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
        // What the guest wrote may need the same place, and goes first.
        logo: async (dunkel) => (gastAntwort() ? null : druckLogo(dunkel)),
        hintergrund: true,
        laden: festesBild,
      });
    return blatt(vorlage, malen, { ...formatVon(vorlage), b: W, h: H });
  },
);

const klassikzutaten = async ({ bg }: Vorlage): Promise<Klassikzutaten> => ({
  text: fillText,
  logo: await druckLogo(!istHellerGrund(bg)),
});

const frei = (vorlage: Vorlage): boolean => !!vorlage.layout?.cells?.length;

export const composeSingle = ersetzbar(
  'composeSingle',
  (frame: Bildquelle, vorlage: Vorlage = tpl('single')): Promise<string> => {
    const { b, h } = formatVon(vorlage);
    if (frei(vorlage)) return composeWithLayout(vorlage, [frame], b, h);
    return blatt(vorlage, async (stift) =>
      einzelbildMalen(stift, vorlage, frame, await klassikzutaten(vorlage)),
    );
  },
);

export const composeStrip = ersetzbar(
  'composeStrip',
  (frames: Bildquelle[], vorlage: Vorlage = tpl('strip')): Promise<string> => {
    const { b, h } = formatVon(vorlage);
    if (frei(vorlage)) return composeWithLayout(vorlage, frames, b, h);
    return blatt(vorlage, async (stift) =>
      streifenMalen(stift, vorlage, frames, await klassikzutaten(vorlage)),
    );
  },
);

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
