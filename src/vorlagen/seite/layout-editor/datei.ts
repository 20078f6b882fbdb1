import { alsSatz } from '../../../gemeinsam/pruefen.ts';
import { schriftenFehlen, vorlageNormieren } from '../../gemeinsam/normieren.ts';
import type { Layout, Vorlage } from '../../gemeinsam/vorlage.ts';
import { defaultLayout } from './teile.ts';

// The file in which a template travels from one box to another.

const MARKE = 'velmaris-vorlage';

/**
 * The template with what the box would keep of it, so that a file comes back as it went out and
 * brings nothing else along. Null when it is none.
 */
function normiert(wert: unknown, schriften: readonly string[]): Vorlage | null {
  const roh = alsSatz(wert);
  const vorlage = vorlageNormieren({ ...roh, name: roh.name || 'Vorlage' }, schriften);
  // An empty title is a hidden line; only the box itself puts its own name there.
  return vorlage && roh.title === '' ? { ...vorlage, title: '' } : vorlage;
}

export const vorlagendatei = (tpl: Vorlage, schriften: readonly string[]): string => {
  const [erzeugt, vorlage] = [new Date().toISOString(), normiert(tpl, schriften)];
  return JSON.stringify({ marke: MARKE, fassung: 1, erzeugt, vorlage }, null, 1);
};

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

/** The template of a file, as a new one of this box, and what the box lacks for it. */
export function vorlageAus(
  text: string,
  schriften: readonly string[],
): { stand: { tpl: Vorlage; layout: Layout }; fehlt: string } {
  const { marke, vorlage } = satzAus(text);
  if (marke !== MARKE) throw new Error(FREMD);
  let tpl: Vorlage | null = null;
  try {
    tpl = normiert({ ...alsSatz(vorlage), id: '' }, schriften);
  } catch {}
  if (!tpl) throw new Error(FREMD);
  const { layout, ...rest } = tpl;
  return {
    stand: {
      tpl: { ...rest, name: `${tpl.name} (geladen)` },
      layout: layout ?? defaultLayout(tpl),
    },
    fehlt: schriftenFehlen(vorlage, schriften),
  };
}
