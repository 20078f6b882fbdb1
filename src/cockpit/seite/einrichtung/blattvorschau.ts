/** Print templates as they will come out of the printer. */
import { html } from 'lit-html';
import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import { druckDatum, gefuellt, type Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { beispielBilder } from '../../../vorlagen/seite/beispielfotos.ts';
import { druckvorschau } from '../../../vorlagen/seite/druckvorschau.ts';
import { einpassen, vorschaustapel } from '../../../vorlagen/seite/vorschaustapel.ts';

/**
 * Width and height in CSS pixels of the box that a template is fitted into on its card.
 */
const KARTE = [132, 150] as const;
const FOTOS = beispielBilder(720, 480);

/** What stands on the sheets: the party's name and its day. */
const beschriftung =
  (event = '', tag?: string) =>
  (text = '') =>
    gefuellt(text, { event: event || 'Euer Event', date: druckDatum(tag) });
/**
 * Shared by all drawings here: the large preview replaces it before painting, and a card painted
 * after that takes the same name and day.
 */
let text = beschriftung();

/**
 * The size in the page is set only once the drawing has succeeded; a failure leaves the old one
 * and reaches the caller.
 */
async function malen(blatt: HTMLCanvasElement, vorlage: Vorlage, breite: number, hoehe: number) {
  const { b, h, massstab } = einpassen(formatVon(vorlage), breite, hoehe);
  await druckvorschau(blatt, vorlage, { fotos: FOTOS, text }, massstab);
  blatt.style.width = `${b}px`;
  blatt.style.height = `${h}px`;
}

const bild = vorschaustapel((blatt, vorlage: Vorlage) => malen(blatt, vorlage, ...KARTE));

export const vorlagenkarte = (vorlage: Vorlage, gewaehlt: boolean, waehlen: () => void) =>
  html`<button type="button" class="vorlage" aria-label="Vorlage ${vorlage.name} wählen"
    aria-pressed=${gewaehlt ? 'true' : 'false'} @click=${waehlen}>
    ${bild(vorlage.id, vorlage, einpassen(formatVon(vorlage), ...KARTE))}<span>${vorlage.name}</span>
  </button>`;

interface Blatt {
  vorlage: Vorlage;
  name: string;
  tag?: string;
}

/** Keeps a canvas at what was last asked for, however quickly somebody types. */
export function blattvorschau(canvas: HTMLCanvasElement, platz: () => [number, number]) {
  // One waiting sheet, not a queue: of three calls during a painting, only the last is painted
  // next.
  let naechstes: Blatt | undefined;
  let malt = false;
  return async (blatt: Blatt): Promise<void> => {
    naechstes = blatt;
    // The running loop picks the sheet up. This caller's promise resolves at once, before its
    // sheet is painted.
    if (malt) return;
    malt = true;
    while (naechstes) {
      const { vorlage, name, tag } = naechstes;
      // Emptied before the await, so that a sheet asked for during the painting is still there at
      // the next test.
      naechstes = undefined;
      text = beschriftung(name, tag);
      // A rejection that got out of the loop would leave `malt` true, and later calls would paint
      // nothing.
      await malen(canvas, vorlage, ...platz()).catch(console.error);
    }
    malt = false;
  };
}
