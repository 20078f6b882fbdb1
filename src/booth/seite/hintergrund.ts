/**
 * The background behind the guests: cut out by a cloth of one colour, or by a model that finds
 * the people. What fails leaves the picture as it is; no guest loses a photo to it.
 */
import type { Modus } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { menschenmaske } from '../../masken/seite/freisteller.ts';
import type { Bilderliste } from '../../medien/gemeinsam/dateien.ts';
import { element } from '../../seite/bau.ts';
import { durchFilter } from '../../seite/malfilter.ts';
import { lesen } from '../../seite/netz.ts';
import { deckend, MITTIG } from '../../vorlagen/seite/maler.ts';
import { knopf } from './dom.ts';
import { markieren } from './filterwahl.ts';
import { leinwand, loadImageAsync } from './leinwand.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { L } from './texte.ts';

/** `_gastAus`: the guest chose the real room. */
type MitGast = typeof booth.SETTINGS.greenscreen & { _gastAus?: boolean };
type Motiv = MitGast['motive'][number];

/** What the guest has chosen for this round. */
let gastwahl: Pick<MitGast, 'background' | '_gastAus'> | undefined;

/** The operator's settings, with the guest's choice over them. */
const block = (): MitGast => ({ ...booth.SETTINGS.greenscreen, ...gastwahl });

export type Verfahren = 'modell' | 'farbe';

/** How the background of the next still is replaced, if it is. */
export function verfahren(): Verfahren | null {
  const { enabled, ki, _gastAus } = block();
  if (!enabled || _gastAus) return null;
  return ki ? 'modell' : 'farbe';
}

/** A clip is recorded before the room. */
const ALS_FILM: readonly Modus[] = ['video', 'boomerang'];
export const alsFilm = (): boolean => ALS_FILM.includes(booth.mode);

/** Pictures that the operator has brought along. */
let eigene: readonly Motiv[] = [];

export async function eigeneHintergruende(): Promise<void> {
  const { bilder } = await lesen<Bilderliste>('/api/bilder?zweck=hintergrund');
  eigene = bilder.map(({ name, datei, groesse }) => ({
    name,
    // A later picture of the same name has the same file name, and browsers keep files.
    url: `/eigene-bilder/${encodeURIComponent(datei)}?v=${groesse}`,
  }));
}

/** The motifs that guests may choose from. */
function angebot(): readonly Motiv[] {
  const { enabled, gastWahl, motive = [], nurEigene } = block();
  if (!enabled || gastWahl === false) return [];
  const mitgeliefert = ({ url }: Motiv) => url.startsWith('/hintergruende/');
  return [...eigene, ...motive.filter((motiv) => !nurEigene || !mitgeliefert(motiv))];
}

function motivReiheZeigen(): void {
  element('hgRow').hidden = alsFilm() || angebot().length === 0;
}

function motivReiheAufbauen(): void {
  motivReiheZeigen();
  const reihe = element('hgRow');
  const motive = angebot();
  reihe.replaceChildren();
  if (motive.length === 0) return;
  const auswahl = [
    { name: L('Wie im Raum'), url: null },
    ...motive.map(({ name, url }, i) => ({ name: L(name || `Motiv ${i + 1}`), url })),
  ];
  for (const { name, url } of auswahl) {
    const chip = knopf(
      'chip',
      () => {
        gastwahl = { background: url, _gastAus: url === null };
        markieren(reihe, chip);
        loadGsBg();
      },
      name,
    );
    reihe.append(chip);
    // While nobody has chosen anything, people stand on a plain ground, which is no choice here.
    const { _gastAus = false, background } = block();
    if (url ? url === background : _gastAus) markieren(reihe, chip);
  }
}

// By colour

/** The colour key and the live picture work at once, so their backdrop is loaded ahead. */
let gsBg: HTMLImageElement | null = null;
export const geladeneKulisse = () => gsBg;

async function loadGsBg(): Promise<void> {
  const adresse = block().background;
  if (!adresse) {
    gsBg = null;
    return;
  }
  const bild = await loadImageAsync(adresse);
  if (bild && block().background === adresse) gsBg = bild;
}

const hexRgb = (farbe: string) => ({
  r: Number.parseInt(farbe.slice(1, 3), 16),
  g: Number.parseInt(farbe.slice(3, 5), 16),
  b: Number.parseInt(farbe.slice(5, 7), 16),
});

/** The largest distance of two colours, nearly. */
const WEITESTE = 441;

/** Makes the picture transparent where it has the key colour. */
export function ohneTuch(bild: HTMLCanvasElement): HTMLCanvasElement {
  const { key = '#00c800', similarity = 42 } = block();
  const { r, g, b } = hexRgb(key);
  const schwelle = ((similarity / 100) * WEITESTE) ** 2;
  const { width, height } = bild;
  const stift = bild.getContext('2d')!;
  const pixel = stift.getImageData(0, 0, width, height);
  const { data } = pixel;
  for (let i = 0; i < data.length; i += 4) {
    const [dr, dg, db] = [data[i]! - r, data[i + 1]! - g, data[i + 2]! - b];
    if (dr * dr + dg * dg + db * db < schwelle) data[i + 3] = 0;
  }
  stift.putImageData(pixel, 0, 0);
  return bild;
}

export const applyChroma = (bild: HTMLCanvasElement): HTMLCanvasElement =>
  davor(ohneTuch(bild), gsBg, 'farbe');

const OHNE_KULISSE = { farbe: '#ffffff', modell: '#12100d' };

export function kulisse(
  width: number,
  height: number,
  bild: HTMLImageElement | null,
  art: Verfahren,
): HTMLCanvasElement {
  const [flaeche, stift] = leinwand(width, height);
  stift.fillStyle = OHNE_KULISSE[art];
  stift.fillRect(0, 0, width, height);
  if (bild) deckend(stift, bild, 0, 0, width, height, MITTIG);
  return flaeche;
}

function davor(
  menschen: HTMLCanvasElement,
  bild: HTMLImageElement | null,
  art: Verfahren,
): HTMLCanvasElement {
  const flaeche = kulisse(menschen.width, menschen.height, bild, art);
  flaeche.getContext('2d')!.drawImage(menschen, 0, 0);
  return flaeche;
}

// By a model

/** The people alone, everything else transparent. */
export async function freistellen(bild: HTMLCanvasElement): Promise<HTMLCanvasElement> {
  const maske = await menschenmaske(bild);
  const { width, height } = bild;
  const [flaeche, stift] = leinwand(width, height);
  // A hard edge looks cut out, a soft one natural.
  const weich = Math.max(1, Math.round(Math.min(width, height) / 260));
  durchFilter(stift, `blur(${(weich * (block().glaettung ?? 50)) / 50}px)`, () =>
    stift.drawImage(maske, 0, 0, width, height),
  );
  stift.globalCompositeOperation = 'source-in';
  stift.drawImage(bild, 0, 0);
  stift.globalCompositeOperation = 'source-over';
  return flaeche;
}

export async function kiHintergrund(bild: HTMLCanvasElement): Promise<HTMLCanvasElement> {
  try {
    const menschen = await freistellen(bild);
    const adresse = block().background;
    return davor(menschen, adresse ? await loadImageAsync(adresse) : null, 'modell');
  } catch (fehler) {
    console.warn('Freistellen übersprungen:', (fehler as Error)?.message ?? fehler);
    return bild;
  }
}

// The settings come again whenever the page has reached the box anew: the guest stays on the beach.
anStation('einstellungen', () => {
  const nochDa = angebot().some(({ url }) => gastwahl?._gastAus || url === gastwahl?.background);
  if (!nochDa) gastwahl = undefined;
  motivReiheAufbauen();
  loadGsBg();
});
// The next guest does not.
anStation('runde', () => {
  if (!gastwahl) return;
  gastwahl = undefined;
  motivReiheAufbauen();
  loadGsBg();
});
anStation('sprache', motivReiheAufbauen);
anStation('schirm', (id) => id === 'liveScreen' && motivReiheZeigen());
