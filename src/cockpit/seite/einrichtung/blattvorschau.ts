/** Print templates as they will come out of the printer. */
import { html } from 'lit-html';
import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import type { Layout, Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { beispielBilder } from '../../../vorlagen/seite/beispielfotos.ts';
import { beispiel, zeichnen } from '../../../vorlagen/seite/maler.ts';
import { schriftenBereit } from '../../../vorlagen/seite/schriften.ts';
import { einpassen, vorschaustapel } from '../../../vorlagen/seite/vorschaustapel.ts';

const KARTE = [132, 150] as const;
const FOTOS = beispielBilder(720, 480);

/** Older templates say nothing of places: one large picture, with the name and the day below it. */
function mitLayout(vorlage: Vorlage): Vorlage {
  if (vorlage.layout?.cells.length) return vorlage;
  const { b } = formatVon(vorlage);
  const layout: Layout = {
    cells: [{ x: 0.08, y: 0.08, w: 0.84, h: 0.62 }],
    texts: {
      title: { x: 0.5, y: 0.78, size: 0.09 * b },
      line1: { x: 0.5, y: 0.86, size: 0.045 * b },
    },
    images: [],
    qr: null,
    extras: [],
  };
  return { ...vorlage, title: '{event}', line1: '{date}', layout };
}

async function malen(blatt: HTMLCanvasElement, vorlage: Vorlage, breite: number, hoehe: number) {
  const ganz = mitLayout(vorlage);
  const { b, h, massstab } = einpassen(formatVon(ganz), breite, hoehe);
  await schriftenBereit(ganz);
  await zeichnen(blatt, ganz, FOTOS, massstab);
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
  tag: Date;
}

/** Keeps a canvas at what was last asked for, however quickly somebody types. */
export function blattvorschau(canvas: HTMLCanvasElement, platz: () => [number, number]) {
  let naechstes: Blatt | undefined;
  let malt = false;
  return async (blatt: Blatt): Promise<void> => {
    naechstes = blatt;
    if (malt) return;
    malt = true;
    while (naechstes) {
      const { vorlage, name, tag } = naechstes;
      naechstes = undefined;
      beispiel(name, tag);
      await malen(canvas, vorlage, ...platz()).catch(console.error);
    }
    malt = false;
  };
}
