import type { Schriftenliste } from '../../medien/gemeinsam/dateien.ts';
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

let grundschriften: Promise<unknown> | undefined;

export function druckSchriftenAnmelden(): void {
  if (grundschriften || !kannSchriften()) return;
  const anmelden = ({ familie, gewicht, stil, datei }: Schnitt, mehr?: object) => {
    const quelle = `url("/schrift/druck/${datei}.woff2") format("woff2")`;
    const art = { weight: String(gewicht), style: stil, ...mehr };
    document.fonts.add(new FontFace(familie, quelle, art));
  };
  for (const schnitt of DRUCK_SCHNITTE) anmelden(schnitt);
  // What comes later wins for its part of the letters.
  for (const schnitt of ZIFFERN) {
    anmelden(schnitt, { unicodeRange: 'U+30-39', sizeAdjust: schnitt.groesse });
  }
  // The page's own font sheet only declares these; a page that shows no text in them has not
  // loaded them when the first print is drawn.
  const { serif, sans, display } = PRINT_FONTS;
  grundschriften = laden([serif(40), serif(40, true), sans(40), sans(40, true), display(40)]);
}

/** Makes the operator's fonts available under their names and returns their list. */
export async function schriftenAnmelden(): Promise<EigeneSchrift[]> {
  if (typeof document === 'undefined') return [];
  druckSchriftenAnmelden();
  const antwort = await holen<Schriftenliste>('/api/schriften');
  const liste = antwort?.schriften;
  if (!Array.isArray(liste)) return [];
  eigeneSchriften.splice(0, Infinity, ...liste);
  if (!kannSchriften()) return eigeneSchriften;
  const da = new Set([...document.fonts].map((f) => eigeneFamilie(f.family)));
  for (const { name, datei } of liste) {
    const familie = eigeneFamilie(name);
    if (da.has(familie)) continue;
    da.add(familie);
    const schnitt = new FontFace(familie, `url("/eigene-schrift/${encodeURIComponent(datei)}")`);
    document.fonts.add(schnitt);
    schnitt.load().catch(() => {});
  }
  return eigeneSchriften;
}

/** Each is asked for once: a template may name one that the operator has removed. */
const gesuchte = new Map<string, Promise<unknown>>();

/** Finishes when the box was asked for the operator's fonts that this page does not have yet. */
function eigeneSuchen(vorlage?: Pick<Vorlage, 'layout'> | null): Promise<unknown> {
  const da = new Set([...document.fonts].map(({ family }) => eigeneFamilie(family)));
  const fehlende = eigeneDerVorlage(vorlage).filter((familie) => !da.has(familie));
  const neue = fehlende.filter((familie) => !gesuchte.has(familie));
  if (neue.length > 0) {
    const suche = schriftenAnmelden();
    for (const familie of neue) gesuchte.set(familie, suche);
  }
  return Promise.all(fehlende.map((familie) => gesuchte.get(familie)));
}

/** Finishes when everything that the template is drawn with has loaded. */
export async function schriftenBereit(vorlage?: Pick<Vorlage, 'layout'> | null): Promise<void> {
  if (!kannSchriften()) return;
  druckSchriftenAnmelden();
  await eigeneSuchen(vorlage);
  await Promise.all([grundschriften, laden(schriftenDerVorlage(vorlage))]);
}

/** Finishes when every typeface that a catalogue may use has loaded. */
export async function alleSchriftenBereit(): Promise<void> {
  if (!kannSchriften()) return;
  druckSchriftenAnmelden();
  const alle = Object.values(PRINT_FONTS).flatMap((schrift) => [schrift(40), schrift(40, true)]);
  await laden([...new Set(alle)]);
}
