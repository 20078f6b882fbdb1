/** What the template gallery shows: the print sheets and screens that the program brings along. */
import { ausSet, SETS } from '../../../animationen/gemeinsam/verzeichnis.ts';
import {
  ANLAESSE,
  type Anlass,
  type AnlassId,
  einstellungen,
  finde,
  type Gruppe,
  NAMEN,
} from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { TEXTE } from '../../../anlaesse/gemeinsam/anlass-texte.ts';
import { druck } from '../../../anlaesse/gemeinsam/druck-anlass.ts';
import { musterBild } from '../../../anlaesse/gemeinsam/muster.ts';
import { WELTEN } from '../../../anlaesse/gemeinsam/welt-tabelle.ts';
import { palette } from '../../../anlaesse/gemeinsam/welten.ts';
import { anlassKatalog } from '../../../vorlagen/gemeinsam/anlassdruck.ts';
import type { KatalogEintrag } from '../../../vorlagen/gemeinsam/katalog.ts';
import { neutralesPaar, type Stellung } from '../../../vorlagen/gemeinsam/neutral.ts';

const RUBRIK: Readonly<Record<Gruppe, string>> = {
  privat: 'FAMILIE',
  firma: 'FIRMEN',
  schule: 'ABSCHLUSS',
  saison: 'SAISON',
  buehne: 'PARTY',
  tradition: 'PARTY',
  motto: 'PARTY',
};

/** Occasions that people look for elsewhere than in their group. */
const EIGENE_RUBRIK: Readonly<Record<string, readonly AnlassId[]>> = {
  HOCHZEIT: ['hochzeit', 'verlobung', 'jga', 'polterabend', 'silberhochzeit', 'hennaabend'],
  GEBURTSTAG: [
    'geburtstag',
    'kindergeburtstag',
    'runder-geburtstag',
    '18-geburtstag',
    '30-geburtstag',
    '50-geburtstag',
    '60-geburtstag',
    'ueberraschungsparty',
  ],
  FAMILIE: ['einschulung'],
  PARTY: ['vereinsfest', 'sportfest'],
};

/** What is looked for under a second heading too. */
const AUCH_UNTER: Partial<Readonly<Record<AnlassId, string>>> = {
  '18-geburtstag': 'SWEET 16',
  jugendweihe: 'SWEET 16',
};

const rubrik = ({ id, gruppe }: Anlass): string =>
  Object.entries(EIGENE_RUBRIK).find(([, ids]) => ids.includes(id))?.[0] ?? RUBRIK[gruppe];

/** The event sets of the screens, and the occasion whose colours and words each wears. */
const ANLASS_DES_SETS: Readonly<Record<string, AnlassId>> = {
  HZ: 'hochzeit',
  GB: 'geburtstag',
  FE: 'firmenfeier',
  AB: 'abiball',
  WF: 'weihnachtsfeier',
  SV: 'silvester',
  KA: 'fasching',
  SF: 'sommerfest',
  KG: 'kindergeburtstag',
  PN: 'club',
};

export interface Druckentwurf {
  name: string;
  kat: string;
  auch?: string | undefined;
  stil: string;
  formate: string[];
  /** The card and the strip that are painted, and the colour behind them. */
  karte: string;
  streifen: string;
  grund: string;
}

/** Occasions with sheets of their own in the library, which has them for large paper too. */
const auchGross = (anlass: string) => anlass !== 'neutral' && druck(anlass) === anlass;
const AUCH_AM_SCHIRM = new Set<string>(Object.values(ANLASS_DES_SETS));

function druckentwurf(
  [karte, streifen]: readonly KatalogEintrag[],
  angaben: Pick<Druckentwurf, 'name' | 'kat' | 'auch' | 'stil'>,
): Druckentwurf {
  const { anlass = '', fotos = 0, id, farben } = streifen!;
  return {
    ...angaben,
    formate: [
      '10×15',
      ...(auchGross(anlass) ? ['13×18', '15×20'] : []),
      'STREIFEN',
      ...(fotos === 4 ? ['4ER'] : []),
      ...(AUCH_AM_SCHIRM.has(anlass) ? ['SCREEN'] : []),
    ],
    karte: karte!.id,
    streifen: id,
    grund: farben.accent,
  };
}

const neutral = (stellung: Stellung, name: string) =>
  druckentwurf(neutralesPaar(stellung), {
    name,
    kat: 'FIRMEN',
    stil: 'Foto, Name und Tag, sonst nichts',
  });

/** A pair of card and strip for each occasion, and two that suit all of them. */
function druckentwuerfe(): Druckentwurf[] {
  const blaetter = anlassKatalog();
  return [
    ...ANLAESSE.map((anlass) =>
      druckentwurf(
        blaetter.filter((blatt) => blatt.anlass === anlass.id),
        {
          name: anlass.name,
          kat: rubrik(anlass),
          auch: AUCH_UNTER[anlass.id],
          stil: WELTEN[anlass.id].idee.split(/[:.]/)[0]!,
        },
      ),
    ),
    neutral('papier', 'Neutral Papier'),
    neutral('graphit', 'Neutral Graphit'),
  ];
}

export const DRUCK = druckentwuerfe();

export interface Schirmentwurf {
  name: string;
  moment: string;
  anlass: string;
  art: string;
  titel: string;
  zeile: string;
  knopf: string;
}

type Bild = readonly [art: string, titel: string, zeile: string, knopf: string];

function schirme(set: string, id: AnlassId): Record<string, readonly Bild[]> {
  const { rufe, unterzeile, aufruf, text } = TEXTE[id];
  const danke = einstellungen(finde(id)!).abschluss.text;
  const drei = (typ: string) => ausSet(set, typ).slice(0, 3);
  const begruessung = [
    [rufe[0], unterzeile],
    [rufe[1], unterzeile],
    [unterzeile, text],
  ] as const;
  return {
    WILLKOMMEN: drei('warten').map(({ name }, i) => [name, ...begruessung[i]!, aufruf]),
    COUNTDOWN: drei('countdown').map(({ name }, i) => [name, String(3 - i), text, '—']),
    DANKE: (['figuren', 'stempel', 'vorhang'] as const).map((art) => [
      NAMEN.abschluss[art],
      danke,
      '',
      '—',
    ]),
  };
}

export const SCHIRME: readonly Schirmentwurf[] = SETS.flatMap(({ kuerzel, name }) =>
  Object.entries(schirme(kuerzel, ANLASS_DES_SETS[kuerzel]!)).flatMap(([moment, bilder]) =>
    bilder.map(([art, titel, zeile, knopf]) => ({
      name: `${name} · ${art}`,
      moment,
      anlass: name.toUpperCase(),
      art,
      titel,
      zeile,
      knopf,
    })),
  ),
);

/** The colours and the drawn ground of each event set, as a style for its stage. */
export const BUEHNEN: Readonly<Record<string, string>> = Object.fromEntries(
  SETS.map(({ kuerzel, name }) => {
    const welt = WELTEN[ANLASS_DES_SETS[kuerzel]!];
    const { g, f, k, h, t } = palette(welt);
    return [
      name.toUpperCase(),
      `--grund:${g};--flaeche:${f};--knopf:${k};--schrift:${h};--aufknopf:${t};--muster:${musterBild(welt)}`,
    ];
  }),
);
