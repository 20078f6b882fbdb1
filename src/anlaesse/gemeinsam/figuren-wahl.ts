import { type FigurId, istFigur, SYMBOLE, type SymbolId } from './figuren-kennungen.ts';

type Drei = readonly [FigurId, FigurId, FigurId];

/**
 * Which figures suit an occasion, by fragments of its id. The first match wins, so the order
 * matters: "kindergeburtstag" is for children before it is a birthday, and "kommunion" must not
 * be taken for a "uni".
 */
const REGELN: readonly (readonly [fragmente: readonly string[], figuren: Drei])[] = [
  [
    ['hochzeit', 'verlobung', 'polter', 'valentin', 'silber'],
    ['herz', 'ringe', 'glas'],
  ],
  [
    ['kinder', 'einschulung'],
    ['ballon', 'stern', 'geschenk'],
  ],
  [
    ['geburtstag', 'ueberraschung', 'jubilaeum'],
    ['ballon', 'geschenk', 'stern'],
  ],
  [
    ['baby', 'taufe', 'kommunion', 'konfirmation'],
    ['stern', 'herz', 'blume'],
  ],
  [['weihnacht'], ['flocke', 'tanne', 'stern']],
  [['silvester'], ['stern', 'glas', 'krone']],
  [
    ['halloween', 'krimi'],
    ['fledermaus', 'kuerbis', 'stern'],
  ],
  [
    [
      'oktoberfest',
      'wiesn',
      'schuetzen',
      'kirmes',
      'maifest',
      'erntedank',
      'apres',
      'huette',
      'richtfest',
    ],
    ['krug', 'blume', 'herz'],
  ],
  [['weinfest'], ['glas', 'blume', 'sonne']],
  [
    ['abi', 'schul', 'uni', 'jugendweihe', 'abschluss'],
    ['hut', 'stern', 'ballon'],
  ],
  [
    ['festival', 'club', 'konzert', 'schlager', 'achtziger', 'neon', 'csd'],
    ['note', 'stern', 'herz'],
  ],
  [
    ['sommer', 'beach', 'mai', 'ostern', 'stadtfest'],
    ['sonne', 'blume', 'ballon'],
  ],
  [
    ['gala', 'casino', 'produkt', 'eroeffnung'],
    ['krone', 'stern', 'glas'],
  ],
  [
    ['fasching', 'karneval'],
    ['ballon', 'krone', 'stern'],
  ],
];

const JE_GRUPPE = new Map<string, Drei>([
  ['privat', ['ballon', 'herz', 'stern']],
  ['firma', ['stern', 'krone', 'glas']],
  ['schule', ['hut', 'stern', 'ballon']],
  ['saison', ['stern', 'blume', 'sonne']],
  ['buehne', ['note', 'stern', 'herz']],
  ['tradition', ['krug', 'blume', 'herz']],
  ['motto', ['stern', 'note', 'krone']],
]);

const SONST: Drei = ['stern', 'ballon', 'herz'];

/** Three figures for an occasion whose world names none; the caller may change the list. */
export function fuerAnlass(id?: string | null, gruppe?: string | null): FigurId[] {
  const text = String(id ?? '');
  const regel = REGELN.find(([fragmente]) => fragmente.some((f) => text.includes(f)));
  return [...(regel?.[1] ?? JE_GRUPPE.get(gruppe ?? '') ?? SONST)];
}

const hatMaler = (id: unknown): id is FigurId | SymbolId =>
  istFigur(id) || SYMBOLE.some((symbol) => symbol === id);

/** The figures that a motion shows: at most four that exist, else stars. */
export function fuerBewegung(motive?: readonly unknown[] | null): (FigurId | SymbolId)[] {
  const bekannt = Array.isArray(motive) ? motive.filter(hatMaler).slice(0, 4) : [];
  return bekannt.length ? bekannt : ['stern'];
}
