import { alsSatz } from '../../../gemeinsam/pruefen.ts';
import { vorlageNormieren } from '../../gemeinsam/normieren.ts';
import type { Layout, Vorlage } from '../../gemeinsam/vorlage.ts';
import { defaultLayout } from './teile.ts';

// The file in which a template travels from one box to another.

const MARKE = 'velmaris-vorlage';

export const vorlagendatei = (vorlage: Vorlage, erzeugt = new Date()): string =>
  JSON.stringify({ marke: MARKE, fassung: 1, erzeugt: erzeugt.toISOString(), vorlage }, null, 1);

export const dateinameVon = (name: string): string =>
  `${(name || 'vorlage')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')}.velmaris.json`;

const UNLESBAR = 'Das ist keine lesbare Vorlagendatei';
const FREMD = 'Diese Datei ist keine Velmaris-Vorlage';

function satzAus(text: string): Record<string, unknown> {
  try {
    return alsSatz(JSON.parse(text));
  } catch {
    throw new Error(UNLESBAR);
  }
}

/**
 * The template of a file as a new one of this box. A file may come from anybody, so only what the
 * box would keep enters the editor.
 */
export function vorlageAus(
  text: string,
  schriften: readonly string[],
): { tpl: Vorlage; layout: Layout } {
  const { marke, vorlage } = satzAus(text);
  const roh = alsSatz(vorlage);
  if (marke !== MARKE) throw new Error(FREMD);
  let tpl: Vorlage | null;
  try {
    tpl = vorlageNormieren({ ...roh, name: roh.name || 'Vorlage', id: '' }, schriften);
  } catch {
    tpl = null;
  }
  if (!tpl) throw new Error(FREMD);
  tpl.name += ' (geladen)';
  // An empty title is a hidden line; only the box itself puts its own name there.
  if (roh.title === '') tpl.title = '';
  return { tpl, layout: tpl.layout ?? defaultLayout(tpl) };
}
