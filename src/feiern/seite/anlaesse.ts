/** The occasions on a page that may not have them yet. */
import type { Anlass } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { bau } from '../../seite/bau.ts';
import { bemessen } from '../../seite/leinwand.ts';
import { zierde } from '../../seite/zierde.ts';
import type { Anlasstafel } from '../gemeinsam/feier.ts';
import { symbol } from './symbole.ts';

/** In this order: each looks for the one before. */
const SKRIPTE = [
  ['VelmarisMotive', () => import('../../anlaesse/public/motive.ts')],
  ['VL_WELTEN', () => import('../../anlaesse/public/anlass-welten.ts')],
  ['VL_ANLAESSE', () => import('../../anlaesse/public/anlaesse.ts')],
] as const;

/** The table of occasions, or null where the page cannot have it. */
export async function anlaesseLaden(): Promise<Anlasstafel | null> {
  for (const [name, laden] of SKRIPTE) {
    if (!window[name]) await laden().catch(() => {});
  }
  return window.VL_ANLAESSE ?? null;
}

/** How much of the tile its figure fills. */
const FUELLE = 0.62;

function figurVon({ id }: Anlass, groesse: number): HTMLCanvasElement | undefined {
  const [welten, motive] = [window.VL_WELTEN, window.VelmarisMotive];
  const welt = welten?.fuer(id);
  const figur = welt?.figuren[0];
  if (!welten || !motive || !welt || !figur || !motive.liste.includes(figur)) return undefined;
  const { g, k, h } = welten.palette(welt);
  const bild = bau('canvas', { 'aria-hidden': 'true' });
  Object.assign(bild.style, { width: `${groesse}px`, height: `${groesse}px`, background: g });
  const mitte = groesse / 2;
  motive.zeichne(bemessen(bild, groesse, groesse), figur, mitte, mitte, groesse * FUELLE, k, 0, h);
  return bild;
}

const gezeichnet = new Map<string, Element>();

/** The occasion's own figure on its ground, else the symbol of its group. Drawn once for each size. */
export function anlassZeichen(anlass: Anlass, groesse: number): Element {
  const schluessel = `${anlass.id} ${groesse}`;
  const zeichen =
    gezeichnet.get(schluessel) ??
    zierde(`sign of ${anlass.id}`, () => figurVon(anlass, groesse)) ??
    symbol(anlass.gruppe, Math.min(24, groesse));
  gezeichnet.set(schluessel, zeichen);
  return zeichen;
}
