/** The layouts of the photo wall: all photos as tiles, or in the shape of the logo, or as a motif. */
import { bau, element } from '../../../seite/bau.ts';
import { kachelplan, type Rechteck } from '../../gemeinsam/kachelplan.ts';
import type { Foto } from '../fotos.ts';
import { laufbandZeigen } from '../laufband.ts';
import { PMosaic } from '../mosaik/mosaik.ts';
import { type Kachel, kachelwand } from './kacheln.ts';
import { LOGO_SPALTEN, LOGO_ZEILEN, logoSlots } from './logoform.ts';
import { aufDerWand, bestand, istAbzug, laufbandText, stil, wand, zeigt } from './stand.ts';

/** A print is that much higher than wide. */
const ABZUG = 1.12;
/** Its corners stand out a little on both sides, as it is tilted. */
const ABZUG_RAND = 8;
const LOGO_LUECKE = 6;
const QR_LUFT = 12;
const BLAETTERN_MS = 12_000;

const flaeche = element('kacheln');
const kacheln = kachelwand(flaeche);

export const istMosaik = (): boolean => wand.s.mosaicMode === 'photomosaic';

/** The code to join as the tiles see it, with air around it. */
function qrZone(rand: number): Rechteck | null {
  const qr = element('qr');
  if (qr.hidden) return null;
  const [hier, dort] = [flaeche.getBoundingClientRect(), qr.getBoundingClientRect()];
  return {
    x: dort.x - hier.x - QR_LUFT - rand,
    y: dort.y - hier.y - QR_LUFT,
    b: dort.width + 2 * QR_LUFT,
    h: dort.height + 2 * QR_LUFT,
  };
}

function raster(fotos: readonly Foto[]): readonly Kachel[] {
  const rand = istAbzug() ? ABZUG_RAND : 0;
  const { b, h, plaetze, seiten } = kachelplan({
    anzahl: fotos.length,
    breite: flaeche.clientWidth - 2 * rand,
    hoehe: flaeche.clientHeight,
    verhaeltnis: istAbzug() ? ABZUG : 1,
    frei: qrZone(rand),
  });
  flaeche.classList.toggle('laufend', seiten > 1);
  flaeche.style.setProperty('--seiten', String(seiten));
  return plaetze.map(([x, y], i) => ({ foto: fotos[i]!, x: x + rand, y, b, h }));
}

/** The newest photo of each place; the places fill oldest first, round after round. */
function logoform(fotos: readonly Foto[], slots: readonly number[]): readonly Kachel[] {
  const { clientHeight, clientWidth } = flaeche;
  const takt = Math.min(
    (clientWidth + LOGO_LUECKE) / LOGO_SPALTEN,
    (clientHeight + LOGO_LUECKE) / LOGO_ZEILEN,
  );
  const links = (clientWidth + LOGO_LUECKE - takt * LOGO_SPALTEN) / 2;
  const oben = (clientHeight + LOGO_LUECKE - takt * LOGO_ZEILEN) / 2;
  const stelle = (slot: number) => ({
    x: links + (slot % LOGO_SPALTEN) * takt,
    y: oben + Math.floor(slot / LOGO_SPALTEN) * takt,
    b: takt - LOGO_LUECKE,
    h: takt - LOGO_LUECKE,
  });
  leereSlotsZeigen(slots.map(stelle));
  flaeche.classList.remove('laufend');
  return fotos.slice(0, slots.length).map((foto, i) => {
    const k = fotos.length - 1 - i;
    return { foto, ...stelle(slots[k % slots.length]!) };
  });
}

/** With the first photos already, the logo can be made out. */
function leereSlotsZeigen(stellen: readonly Rechteck[]) {
  element('slots').replaceChildren(
    ...stellen.map(({ b, h, x, y }) =>
      bau('i', { style: `left:${x}px;top:${y}px;width:${b}px;height:${h}px` }),
    ),
  );
}

export function zahlZeigen(): void {
  const n = bestand.fotos.length;
  element('zahl').textContent = n === 1 ? '1 Aufnahme' : `${n.toLocaleString('de-DE')} Aufnahmen`;
  element('leer').hidden = n > 0 || istMosaik();
}

const seitennummer = () => Math.round(flaeche.scrollTop / (flaeche.clientHeight || 1));

/** Lays all photos anew; the one named has just arrived. */
export async function zeichnen(frisch?: string): Promise<void> {
  const { logo, mosaicMode = 'grid' } = wand.s;
  zahlZeigen();
  const slots = mosaicMode === 'logo' ? await logoSlots(logo) : [];
  // Meanwhile the operator may have chosen something else, which draws the wall itself.
  if (mosaicMode !== (wand.s.mosaicMode ?? 'grid')) return;

  const schwebend = element<HTMLImageElement>('logo');
  schwebend.hidden = !(mosaicMode === 'overlay' && logo && zeigt('logo'));
  if (!schwebend.hidden && schwebend.getAttribute('src') !== logo) schwebend.src = logo ?? '';

  flaeche.hidden = istMosaik();
  PMosaic.show(istMosaik());
  leereSlotsZeigen([]);
  if (istMosaik()) {
    kacheln.legen([]);
    await PMosaic.build();
    return;
  }
  const fotos = aufDerWand();
  if (slots.length > 0) kacheln.legen(logoform(fotos, slots), istAbzug() ? frisch : undefined);
  else kacheln.legen(raster(fotos), frisch);
  // The newest stand on the first page. Another size of the wall must not cut a page in two.
  flaeche.scrollTo({ top: frisch ? 0 : seitennummer() * flaeche.clientHeight });
}

/** How far the pages have come. New photos show the first one in between, and keep none of the others away. */
let seite = 0;

/** More photos than fit on the wall pass by, page after page; nobody stands there to scroll. */
function blaettern() {
  if (flaeche.hidden || !flaeche.classList.contains('laufend')) return;
  const { clientHeight, scrollHeight } = flaeche;
  seite = (seite + 1) % Math.round(scrollHeight / clientHeight);
  flaeche.scrollTo({ top: seite * clientHeight, behavior: 'smooth' });
}
setInterval(blaettern, BLAETTERN_MS);

const standardname = [...element('name').childNodes];

function nameZeigen() {
  const eigener = wand.s.wand?.ueberschrift?.trim();
  const { brandName } = wand.s;
  const name = eigener || (brandName !== 'Velmaris' && brandName && bau('b', {}, brandName));
  element('name').replaceChildren(...(name ? [name] : standardname));
}

/** Puts the settings that this wall has at the moment onto the page, and draws it. */
export async function anwenden(): Promise<void> {
  nameZeigen();
  laufbandZeigen(laufbandText());
  document.body.classList.toggle('mit-laufband', Boolean(laufbandText()));
  element('kopf').classList.toggle('ohne-namen', !zeigt('marke'));
  element('qr').hidden = !zeigt('qr') || !element('qr').hasAttribute('data-da');
  document.body.classList.toggle('ohne-gross', !zeigt('gross'));
  document.body.dataset.stil = stil();
  await zeichnen();
}
