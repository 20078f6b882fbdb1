import type { Schriftenliste } from '../../medien/gemeinsam/dateien.ts';
import { geduldEndet } from '../../seite/frist.ts';
import { holen } from '../../seite/netz.ts';
import {
  DRUCK_SCHNITTE,
  eigeneDerVorlage,
  eigeneFamilie,
  PRINT_FONTS,
  type Schnitt,
  schriftenDerVorlage,
  ZIFFERN,
} from '../gemeinsam/schriften.ts';
import type { Vorlage } from '../gemeinsam/vorlage.ts';

// A canvas draws with whatever typeface has loaded by then and says nothing when one is missing.
// So every print and every preview waits here first.

export interface EigeneSchrift {
  name: string;
  datei: string;
  groesse?: number;
  art?: string;
}

/** The operator's fonts, as last read from the box. */
export const eigeneSchriften: EigeneSchrift[] = [];

const kannSchriften = (): boolean =>
  typeof document !== 'undefined' && 'fonts' in document && typeof FontFace === 'function';

/** Loads letters and figures of the descriptions; a font that is missing or damaged counts as done. */
const laden = (beschreibungen: readonly string[]): Promise<unknown> =>
  Promise.allSettled(beschreibungen.map((b) => document.fonts.load(b, 'A1')));

/** What comes later wins for its part of the letters. */
const SCHNITTE: readonly (readonly [Schnitt, FontFaceDescriptors?])[] = [
  ...DRUCK_SCHNITTE.map((schnitt) => [schnitt] as const),
  ...ZIFFERN.map(
    (schnitt) => [schnitt, { unicodeRange: 'U+30-39', sizeAdjust: schnitt.groesse }] as const,
  ),
];
const angemeldet: FontFace[] = [];

let grundschriften: Promise<unknown> | undefined;

/** Declares the typefaces of prints, and anew those whose file did not come when it was needed. */
export function druckSchriftenAnmelden(): void {
  if (!kannSchriften()) return;
  let geaendert = false;
  for (const [i, [{ familie, gewicht, stil, datei }, mehr]] of SCHNITTE.entries()) {
    const alter = angemeldet[i];
    const gilt = alter && alter.status !== 'error';
    // Behind one that is new, the others are declared once more, to stay behind it.
    if (gilt && !geaendert) continue;
    geaendert = true;
    const quelle = `url("/schrift/druck/${datei}.woff2") format("woff2")`;
    const art = { weight: String(gewicht), style: stil, ...mehr };
    const schnitt = gilt ? alter : new FontFace(familie, quelle, art);
    if (alter) document.fonts.delete(alter);
    document.fonts.add(schnitt);
    angemeldet[i] = schnitt;
  }
  // The page's own font sheet only declares these; a page that shows no text in them has not
  // loaded them when the first print is drawn.
  const { serif, sans, display } = PRINT_FONTS;
  grundschriften ??= laden([serif(40), serif(40, true), sans(40), sans(40, true), display(40)]);
}

/** What this page has or is loading. A typeface whose file did not come goes, to be asked for again. */
function familien(): Set<string> {
  for (const schnitt of [...document.fonts]) {
    if (schnitt.status === 'error') document.fonts.delete(schnitt);
  }
  return new Set([...document.fonts].map(({ family }) => eigeneFamilie(family)));
}

/** From which address this page has each of the operator's fonts. */
const herkunft = new Map<string, string>();

/** Makes the operator's fonts available under their names and returns their list. */
export async function schriftenAnmelden(): Promise<EigeneSchrift[]> {
  if (typeof document === 'undefined') return [];
  druckSchriftenAnmelden();
  const antwort = await holen<Schriftenliste>('/api/schriften');
  const liste = antwort?.schriften;
  if (!Array.isArray(liste)) return [];
  eigeneSchriften.splice(0, Infinity, ...liste);
  if (!kannSchriften()) return eigeneSchriften;
  const da = familien();
  for (const { name, datei, groesse } of liste) {
    const familie = eigeneFamilie(name);
    // One that was brought anew under its name has the same file name, and browsers keep files.
    const adresse = `/eigene-schrift/${encodeURIComponent(datei)}?v=${groesse}`;
    if (da.has(familie) && (herkunft.get(familie) ?? adresse) === adresse) continue;
    for (const alter of [...document.fonts]) {
      if (eigeneFamilie(alter.family) === familie) document.fonts.delete(alter);
    }
    da.add(familie);
    herkunft.set(familie, adresse);
    const schnitt = new FontFace(familie, `url("${adresse}")`);
    document.fonts.add(schnitt);
    schnitt.load().catch(() => {});
  }
  return eigeneSchriften;
}

let suche: Promise<unknown> | undefined;

/** Asks the box for the operator's fonts that this page does not have; one search serves all who wait. */
async function eigeneSuchen(vorlage?: Pick<Vorlage, 'layout'> | null): Promise<void> {
  const da = familien();
  if (eigeneDerVorlage(vorlage).every((familie) => da.has(familie))) return;
  suche ??= schriftenAnmelden().finally(() => {
    suche = undefined;
  });
  await suche;
}

/** A guest waits no longer than this for a typeface; the next print asks for it again. */
const GEDULD_MS = 8000;

/** Finishes when everything that the template is drawn with has loaded, or is too slow to wait for. */
export async function schriftenBereit(vorlage?: Pick<Vorlage, 'layout'> | null): Promise<void> {
  if (!kannSchriften()) return;
  druckSchriftenAnmelden();
  const alle = eigeneSuchen(vorlage).then(() =>
    Promise.all([grundschriften, laden(schriftenDerVorlage(vorlage))]),
  );
  await Promise.race([alle, geduldEndet(GEDULD_MS)]);
}

/** Finishes when every typeface that a catalogue may use has loaded. */
export async function alleSchriftenBereit(): Promise<void> {
  if (!kannSchriften()) return;
  druckSchriftenAnmelden();
  const alle = Object.values(PRINT_FONTS).flatMap((schrift) => [schrift(40), schrift(40, true)]);
  await laden([...new Set(alle)]);
}
