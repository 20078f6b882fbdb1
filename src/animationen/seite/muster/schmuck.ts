/*
 * Builds a catalogue of decorations, grouped in sections, whose pieces can each be played on a
 * stage element. The lists are put together once, when the module loads, partly from globals on
 * `window`: a global that is not there by then leaves its section empty, or for slides only the
 * plain theme name. Playing looks the globals up again. Pieces that stand still or run on keep
 * their promise open, so the caller ends them by taking the stage away rather than by waiting.
 */
import { reihum } from '../../../gemeinsam/nachschlagen.ts';
import { warten } from '../../../seite/bereit.ts';
import { bildLaden } from '../../../seite/bild.ts';
import { beispielFotos } from '../../../vorlagen/seite/beispielfotos.ts';
import { PARTIKEL_STILE, type PartikelStil, PLAYLIST_THEMES } from '../../gemeinsam/kennungen.ts';
import { ueberlagern } from '../partikel.ts';

export interface Stueck {
  id: string;
  name: string;
  /** Plays once on a stage; it is over when the promise completes. */
  spielen(buehne: HTMLElement): Promise<unknown>;
}
export interface Abteilung {
  name: string;
  stuecke: Stueck[];
}

/** What stands still is shown until the page turns to something else. */
const bleibt = () => warten(3_600_000);

const fotos = beispielFotos();

const TEXTE = ['Sag Cheese!', 'Kommt näher zusammen', 'Jola & Fenn sagen Danke'];

/**
 * Matched to PLAYLIST_THEMES by position, so the order here decides which theme shows which text.
 */
const FOLIEN = [
  { title: 'Danke, dass ihr da seid', subtitle: 'Eure Bilder gibt es ab morgen in der Galerie' },
  { title: 'Mitternachtssnack', subtitle: 'Currywurst am Foodtruck, so lange der Vorrat reicht' },
  { title: 'Blumen Hartmann', subtitle: 'Die Blüten dieses Abends' },
  { title: 'Die Tanzfläche ist offen' },
  { title: 'Taxi nach Hause', subtitle: 'Einfach an der Bar Bescheid geben' },
];

const PARTIKEL_NAMEN: Record<PartikelStil, string> = {
  bokeh: 'Bokeh',
  konfetti: 'Konfetti',
  herzen: 'Herzen',
  schnee: 'Schnee',
  funken: 'Funken',
};

/** A screen as wide as the booth's, made small enough for the stage: particles go by pixels. */
function boothschirm(buehne: HTMLElement): HTMLElement {
  // A stage of 320 by 200 gets a screen of 1280 by 800 at scale 0.25. The scale does not alter
  // `clientWidth`, so ueberlagern still measures 1280 and picks the number of particles for that
  // size. The stage must already have a width, since it is divided by.
  const schirm = document.createElement('div');
  const { clientWidth: b, clientHeight: h } = buehne;
  const breite = Math.max(1280, b);
  schirm.style.cssText = `position:absolute;width:${breite}px;height:${(breite * h) / b}px;transform-origin:0 0;scale:${b / breite}`;
  buehne.append(schirm);
  return schirm;
}

/** What lies over the booth's pictures and screens. */
export const SCHMUCK: Record<string, Abteilung> = {
  texte: {
    name: 'Texte',
    stuecke: (window.VelmarisTextAnim?.list() ?? []).map(({ id, name }, i) => ({
      id,
      name,
      // The animation is not awaited; the fixed wait alone decides when the piece is over.
      async spielen(buehne) {
        window.VelmarisTextAnim?.play(buehne, { style: id, text: reihum(TEXTE, i), loop: false });
        await warten(3000);
      },
    })),
  },
  partikel: {
    name: 'Partikel',
    stuecke: PARTIKEL_STILE.map((id) => ({
      id,
      name: PARTIKEL_NAMEN[id],
      async spielen(buehne) {
        buehne.classList.remove('zaehlschirm');
        const lauf = ueberlagern(boothschirm(buehne), id);
        // Particles have no end of their own, so the stage is checked at intervals and the loop
        // stopped once it has left the document. Emptying the stage is not enough.
        while (buehne.isConnected) await warten(500);
        lauf.stop();
      },
    })),
  },
  materialien: {
    name: 'Materialien',
    stuecke: (window.VelmarisMaterials?.list() ?? []).map(({ id, name }, i) => ({
      id,
      name,
      async spielen(buehne) {
        const foto = await bildLaden(reihum(fotos, i));
        buehne.replaceChildren(window.VelmarisMaterials?.apply(foto, id) ?? '');
        await bleibt();
      },
    })),
  },
  folien: {
    name: 'Folien',
    stuecke: [
      ...PLAYLIST_THEMES.map((theme, i) => ({
        id: theme,
        name: window.VelmarisPlaylist?.themes[theme].name ?? theme,
        // `theme` comes after the spread, so it holds whatever the slide's entry contains.
        spielen(buehne: HTMLElement) {
          window.VelmarisPlaylist?.renderSlide(buehne, { ...FOLIEN[i], theme });
          return bleibt();
        },
      })),
      {
        id: 'bild',
        name: 'Bild',
        spielen(buehne) {
          const caption = 'Ein Abend, an den wir gern denken';
          window.VelmarisPlaylist?.renderSlide(buehne, { type: 'image', image: fotos[2], caption });
          return bleibt();
        },
      },
    ],
  },
};
