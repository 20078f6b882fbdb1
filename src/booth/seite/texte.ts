import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { druckDatum, gefuellt } from '../../vorlagen/gemeinsam/vorlage.ts';
import { beiwerk } from './beiwerk.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

/** A fixed German sentence in the language that the guest has chosen. */
export const L = ersetzbar('L', (text: string): string => beiwerk('BoothSprache')?.L(text) ?? text);

/** An operator's own guest text, or nothing when it is missing or blank. */
export const eigenerText = (schluessel: string): string =>
  String(booth.SETTINGS.texte?.[schluessel] ?? '').trim();

/** Puts the operator's texts on everything marked `data-t`; tells how many there were. */
export const texteAnwenden = ersetzbar('texteAnwenden', (wurzel: ParentNode = document): number => {
  const sprache = beiwerk('BoothSprache');
  if (sprache) return sprache.anwenden(wurzel, booth.SETTINGS.texte ?? {});
  let anzahl = 0;
  for (const e of wurzel.querySelectorAll<HTMLElement>('[data-t]')) {
    const text = eigenerText(e.dataset.t ?? '');
    if (!text) continue;
    e.textContent = text;
    anzahl++;
  }
  return anzahl;
});

/** A fixed German sentence on the page: it follows the guest's language for as long as it shows. */
export function satz<T extends HTMLElement = HTMLSpanElement>(
  text: string,
  e: T = bau('span') as HTMLElement as T,
): T {
  e.textContent = text;
  e.dataset.l = '';
  const allein = new DocumentFragment();
  allein.append(e);
  texteAnwenden(allein);
  return e;
}

/** Fills the placeholders of a print text or of a designed screen. */
export const fillText = ersetzbar('fillText', (text?: string | null): string => {
  const { eventName, tagline, brandName } = booth.SETTINGS;
  const marke = beiwerk('VlMarke');
  const gefuellter = gefuellt(text ?? '', {
    event: eventName ?? '',
    date: druckDatum(),
    tagline: tagline ?? '',
    marke: marke?.daten?.name || brandName || '',
  });
  return marke ? marke.text(gefuellter) : gefuellter;
});

let ausblenden: ReturnType<typeof setTimeout> | undefined;

export const toastWeg = (): void => {
  element('toast').style.display = 'none';
};

/** A short notice; a new one takes the place of the last and has its full time. */
export const toast = ersetzbar('toast', (text: string, ms: number = 2600): void => {
  const zeile = element('toast');
  zeile.textContent = L(text);
  zeile.style.display = 'block';
  clearTimeout(ausblenden);
  ausblenden = setTimeout(toastWeg, ms);
});
// What was said of the last photo does not lie on the next one, nor on the questions before it.
const VOR_DEM_FOTO = ['startScreen', 'consentScreen', 'liveScreen'];
anStation('schirm', (id) => VOR_DEM_FOTO.includes(id) && toastWeg());

/** What went wrong, as a sentence for the guest. */
export const meldungVon = (fehler: unknown, sonst: string): string =>
  (fehler instanceof Error && fehler.message) || sonst;
