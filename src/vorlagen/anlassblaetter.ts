import { createHash } from 'node:crypto';
import { anlassKatalog } from './gemeinsam/anlassdruck.ts';
import { blattAufloesen, type KatalogEintrag } from './gemeinsam/katalog.ts';
import { neutralesPaar } from './gemeinsam/neutral.ts';
import type { Vorlage } from './gemeinsam/vorlage.ts';

export interface Paar {
  single: Vorlage | null;
  strip: Vorlage | null;
}

/** The sheets that come with the program. */
export interface Anlassblaetter {
  readonly katalog: readonly KatalogEintrag[];
  /** What a new box holds: the neutral sheets, then those of the most frequent occasions. */
  werk(): Vorlage[];
  /** Card and strip of an occasion; null when it has neither. */
  fuer(anlass: string): Paar | null;
  /** Whether a stored sheet is still exactly as it was first delivered. */
  unveraendert(vorlage: Vorlage): boolean;
  /** The sheet of this id as it is delivered now. */
  neu(id: string): Vorlage | null;
}

/**
 * Fingerprints of sheets as they were delivered before. When one is designed anew, its old fingerprint
 * goes in here: boxes on which nobody touched it then get the new design.
 */
const ERSTFASSUNGEN: readonly string[] = [];

const WERKSANLAESSE = [
  'firmenfeier',
  'hochzeit',
  'geburtstag',
  'sommerfest',
  'gala',
  'weihnachtsfeier',
  'silvester',
  'oktoberfest',
  'halloween',
  'messe',
];

/** The same whether a sheet lies there as delivered or as an occasion has put it on the box. */
export function fingerabdruck(blatt: Vorlage): string {
  const { id, name, format, shots, bg, fg, accent, title, line1, line2, layout } = blatt;
  const { overlay = null, bgImage = null, rounded = false, fullBleed = false } = blatt;
  const texte = [id, name, format, shots, bg, fg, accent, title, line1, line2];
  return createHash('sha1')
    .update(JSON.stringify([...texte, layout, overlay, bgImage, rounded, fullBleed]))
    .digest('hex')
    .slice(0, 16);
}

export function anlassblaetter(
  katalog: readonly KatalogEintrag[] = anlassKatalog(),
  erstfassungen = ERSTFASSUNGEN,
): Anlassblaetter {
  const eintraege = new Map(katalog.map((eintrag) => [eintrag.id, eintrag]));
  const neu = (id: string) => {
    const eintrag = eintraege.get(id);
    return eintrag ? blattAufloesen(eintrag) : null;
  };

  function fuer(anlass: string): Paar | null {
    if (!anlass || anlass === 'neutral' || anlass === 'neutral-graphit') {
      const stellung = anlass === 'neutral-graphit' ? 'graphit' : 'papier';
      const [single = null, strip = null] = neutralesPaar(stellung).map(blattAufloesen);
      return { single, strip };
    }
    const paar = { single: neu(`anl-${anlass}-karte`), strip: neu(`anl-${anlass}-streifen`) };
    return paar.single || paar.strip ? paar : null;
  }

  return {
    katalog,
    werk: () =>
      ['neutral', 'neutral-graphit', ...WERKSANLAESSE].flatMap((anlass) => {
        const { single, strip } = fuer(anlass) ?? {};
        return [single, strip].filter((blatt) => blatt != null);
      }),
    fuer,
    unveraendert: (vorlage) => erstfassungen.includes(fingerabdruck(vorlage)),
    neu,
  };
}
