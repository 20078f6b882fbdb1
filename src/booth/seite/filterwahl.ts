/** Colour filters and drawing styles: who chooses them, before the shot or on the result. */
import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { durchFilter } from '../../seite/malfilter.ts';
import { zierde } from '../../seite/zierde.ts';
import type { Bildquelle } from '../../vorlagen/seite/elemente.ts';
import { deckend } from '../../vorlagen/seite/maler.ts';
import { beiwerk } from './beiwerk.ts';
import { gemalt, knopf } from './dom.ts';
import { eigeneFilter, FILTERS, type Filter, filterNamens, ORIGINAL } from './filter.ts';
import { kiKnopfZeigen } from './ki.ts';
import { composeSingle, composeStrip, finishPhoto } from './komposition.ts';
import { leinwand } from './leinwand.ts';
import { cam } from './live.ts';
import { istAktiv } from './schirme.ts';
import { type Aufnahme, booth, naechstesBild } from './stand.ts';
import { anStation } from './stationen.ts';
import { L } from './texte.ts';

type Filterwahl = 'nachher' | 'vorher' | 'aus';
const WAHLEN: readonly string[] = ['nachher', 'vorher', 'aus'] satisfies Filterwahl[];

/** Who chooses the filter, and the operator's own; the event wins over the device. */
const lookRegel = ersetzbar('lookRegel', (): { wahl: Filterwahl; look: Filter } => {
  const { lookFeier, ablauf } = booth.SETTINGS;
  const wahl = [lookFeier?.wahl, ablauf?.lookWahl].find((w) => w && WAHLEN.includes(w));
  return {
    wahl: (wahl as Filterwahl | undefined) ?? 'nachher',
    look: filterNamens(lookFeier?.look || ablauf?.look) ?? ORIGINAL,
  };
});

/** The frames stay as the camera gives them, because the filter comes on the result. */
export const rohAufnahme = ersetzbar(
  'rohAufnahme',
  (): boolean =>
    lookRegel().wahl === 'nachher' && (booth.mode === 'photo' || booth.mode === 'strip'),
);

const lookNeueRunde = ersetzbar('lookNeueRunde', (): void => {
  booth.filterVomGast = false;
  booth.lastRoh = null;
  booth.lastFoto = null;
  filterKnoepfe();
});

function filterSetzen(filter: Filter): void {
  booth.filter = filter;
  cam.style.filter = filter.css;
}

/** Marks one of a row's buttons, also for those who hear the page. */
export function markieren(reihe: HTMLElement, gewaehlt: Element | null | undefined): void {
  for (const k of reihe.querySelectorAll('button')) {
    k.classList.toggle('active', k === gewaehlt);
    k.setAttribute('aria-pressed', String(k === gewaehlt));
  }
}

/** The row above the shutter. */
export const filterKnoepfe = ersetzbar('filterKnoepfe', (): void => {
  eigeneFilter(booth.SETTINGS.looks);
  const { wahl, look } = lookRegel();
  const vomGast = booth.filterVomGast ? filterNamens(booth.filter.name) : undefined;
  filterSetzen(vomGast ?? look);

  const reihe = element('filterRow');
  reihe.replaceChildren();
  reihe.hidden = wahl !== 'vorher';
  if (reihe.hidden) return;
  for (const filter of FILTERS) {
    const chip = knopf(
      'chip',
      () => {
        filterSetzen(filter);
        booth.filterVomGast = true;
        lookSetzen(null);
        markieren(reihe, chip);
      },
      L(filter.name),
    );
    chip.dataset.filter = filter.name;
    reihe.append(chip);
  }
  zeichenstilChips();
});

/** Marks the drawing style or else the colour filter that holds. */
export function filterMarkieren(): void {
  const reihe = element('filterRow');
  const merkmal = booth.lookWahl ? ['look', booth.lookWahl] : ['filter', booth.filter.name];
  const chips = [...reihe.querySelectorAll<HTMLElement>('button')];
  markieren(
    reihe,
    chips.find((c) => c.dataset[merkmal[0]!] === merkmal[1]),
  );
}

// Drawing styles

/** The drawing styles that the operator offers and this device can draw. */
function zeichenstile(): readonly { id: string; name: string }[] {
  const looks = beiwerk('VelmarisLooks');
  const { masken } = booth.SETTINGS;
  if (!looks || !masken?.enabled || !looks.verfuegbar()) return [];
  return (masken.looks ?? []).flatMap((id) => looks.LOOKS.find((l) => l.id === id) ?? []);
}

/** Chooses a drawing style and runs it over the live picture; nothing switches it off. */
export const lookSetzen = ersetzbar('lookSetzen', (look: string | null): void => {
  booth.lookWahl = look || null;
  zierde('Look', () =>
    beiwerk('VelmarisLooks')?.live(cam, element<HTMLCanvasElement>('lookLive'), booth.lookWahl),
  );
});

/** Adds the drawing styles to the filters: for the guest they are more of the same. */
export function zeichenstilChips(looks = beiwerk('VelmarisMasken') ? zeichenstile() : []): void {
  const reihe = element('filterRow');
  for (const chip of reihe.querySelectorAll('[data-look]')) chip.remove();
  if (booth.lookWahl && !looks.some((l) => l.id === booth.lookWahl)) lookSetzen(null);
  if (!reihe.hidden) {
    for (const { id, name } of looks) {
      const chip = knopf(
        'chip',
        () => {
          filterSetzen(ORIGINAL);
          lookSetzen(id);
          markieren(reihe, chip);
        },
        L(name),
      );
      chip.dataset.look = id;
      reihe.append(chip);
    }
  }
  filterMarkieren();
}

/** Draws a frame in the guest's style, unless the filter comes on the result. */
export const lookAufFoto = ersetzbar(
  'lookAufFoto',
  (bild: HTMLCanvasElement, stift: CanvasRenderingContext2D): void => {
    const looks = beiwerk('VelmarisLooks');
    if (!booth.lookWahl || !looks || rohAufnahme()) return;
    const gezeichnet = looks.anwenden(bild, booth.lookWahl);
    if (gezeichnet === bild) return;
    stift.drawImage(gezeichnet, 0, 0);
  },
);

/** A frame with a colour filter and in a drawing style; the frame itself when there is neither. */
export function lookAufBild(
  bild: HTMLCanvasElement,
  filter: Filter,
  look: string | null,
): HTMLCanvasElement {
  if (filter.css === 'none' && !look) return bild;
  const [flaeche, stift] = leinwand(bild.width, bild.height);
  durchFilter(stift, filter.css, () => stift.drawImage(bild, 0, 0));
  const gezeichnet = look ? beiwerk('VelmarisLooks')?.anwenden(flaeche, look) : undefined;
  if (gezeichnet && gezeichnet !== flaeche) stift.drawImage(gezeichnet, 0, 0);
  return flaeche;
}

// The filter on the result

/** Composes the kept frames with the filter that holds now. */
export async function rohEntwickeln(): Promise<string> {
  const roh = booth.lastRoh;
  if (!roh) throw new Error('Zu diesem Bild gibt es keine Rohbilder.');
  const { art, vorlage } = roh;
  const frames = roh.frames.map((f) => lookAufBild(f, booth.filter, booth.lookWahl));
  rohMerken(art, frames, vorlage);
  const bild =
    art === 'strip'
      ? await composeStrip(frames, vorlage)
      : await composeSingle(frames[0]!, vorlage);
  return finishPhoto(bild);
}

export interface Einzelfoto {
  foto: HTMLCanvasElement;
  /** Puts another picture in its place on the sheet. */
  ersetzen(bild: Bildquelle): Promise<string>;
}

/** The photo of a single without its sheet. */
export function einzelfoto(): Einzelfoto | undefined {
  const { lastRoh, lastCapture, lastFoto, filter, lookWahl } = booth;
  const roh = lastRoh?.art === 'single' ? lastRoh.frames[0] : undefined;
  const foto = roh ? lookAufBild(roh, filter, lookWahl) : lastFoto;
  const vorlage = (roh ? lastRoh : lastCapture)?.vorlage;
  if (!foto) return undefined;
  return { foto, ersetzen: async (bild) => finishPhoto(await composeSingle(bild, vorlage)) };
}

/** Hands the frames to whoever keeps them for a later print. */
export function rohMerken(...was: Parameters<Window['vlRohMerken']>): void {
  zierde('Rohbilder', () => window.vlRohMerken?.(...was));
}

const VORSCHAU_PX = 192;

export function lookReiheBauen(): void {
  const reihe = element('lookReihe');
  const erstes = booth.lastRoh?.frames[0];
  const an = !!erstes && booth.lastCapture?.type === 'image' && lookRegel().wahl === 'nachher';
  element('reviewScreen').classList.toggle('mit-looks', an);
  reihe.hidden = !an;
  reihe.replaceChildren();
  if (!an) return;

  const [klein, stift] = leinwand(VORSCHAU_PX, VORSCHAU_PX);
  deckend(stift, erstes, 0, 0, VORSCHAU_PX, VORSCHAU_PX);
  const eintraege = [
    ...FILTERS.map((filter) => ({ filter, look: null, name: L(filter.name) })),
    ...zeichenstile().map(({ id, name }) => ({ filter: ORIGINAL, look: id, name: L(name) })),
  ];
  let gewaehlt: HTMLElement | undefined;
  for (const eintrag of eintraege) {
    const daumen = bau('img');
    daumen.alt = '';
    zierde('Look-Vorschau', () => {
      daumen.src = lookAufBild(klein, eintrag.filter, eintrag.look).toDataURL('image/jpeg', 0.82);
    });
    const k = knopf('look', () => lookWaehlen(eintrag, k), daumen, bau('span', {}, eintrag.name));
    reihe.append(k);
    const gilt = booth.lookWahl
      ? eintrag.look === booth.lookWahl
      : !eintrag.look && eintrag.filter === booth.filter;
    if (gilt) gewaehlt = k;
  }
  markieren(reihe, gewaehlt);
}

let wechsel: Promise<void> | null = null;

/** Finishes when the picture on the screen is the one that the guest has asked for. */
export const bildBereit = (): Promise<void> => wechsel ?? Promise.resolve();

async function lookWaehlen(
  { filter, look }: { filter: Filter; look: string | null },
  k: HTMLElement,
): Promise<void> {
  if (wechsel || !booth.lastRoh || !booth.lastCapture) return;
  markieren(element('lookReihe'), k);
  filterSetzen(filter);
  booth.filterVomGast = true;
  lookSetzen(look);
  wechsel = neuEntwickeln(booth.lastCapture);
  await wechsel;
  wechsel = null;
}

async function neuEntwickeln(aufnahme: Aufnahme): Promise<void> {
  const bild = element<HTMLImageElement>('reviewMedia');
  bild.classList.add('wechselt');
  await gemalt();
  try {
    naechstesBild();
    const dataUrl = await rohEntwickeln();
    if (booth.lastCapture !== aufnahme) return;
    aufnahme.dataUrl = dataUrl;
    // A sheet that came out as it was has kept its code, and its frames go by that.
    if (window.vlRoh && aufnahme.code) window.vlRoh.code = aufnahme.code;
    bild.src = dataUrl;
    booth.kiOriginal = null;
    kiKnopfZeigen();
  } catch (fehler) {
    console.error('Look:', fehler);
  } finally {
    bild.classList.remove('wechselt');
  }
}

anStation('einstellungen', () => filterKnoepfe());
anStation('runde', () => lookNeueRunde());
anStation('sprache', () => {
  filterKnoepfe();
  if (istAktiv('reviewScreen')) lookReiheBauen();
});
