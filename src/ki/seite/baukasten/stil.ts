/** A portrait style as the operator puts it together, and the order to the image service that it makes. */
import type { KiBaustein } from '../../gemeinsam/einstellungen.ts';

type Teil = readonly [fragment: string, name: string];

export const GRUPPEN = {
  motiv: {
    titel: 'Wer ist zu sehen?',
    teile: [
      ['a person', 'Person'],
      ['a couple', 'Paar'],
      ['a group of friends', 'Gruppe'],
      ['a family', 'Familie'],
      ['a person with their pet', 'Mit Haustier'],
    ],
  },
  szene: {
    titel: 'Wo spielt es?',
    teile: [
      ['in a clean photo studio', 'Studio'],
      ['on a sunny beach', 'Strand'],
      ['floating in outer space with stars', 'Weltall'],
      ['in an enchanted fairy-tale forest', 'Märchenwald'],
      ['in a big city at night with neon lights', 'Großstadt bei Nacht'],
      ['in a grand ballroom', 'Ballsaal'],
      ['on a concert stage with spotlights', 'Bühne'],
    ],
  },
  stil: {
    titel: 'Welcher Stil?',
    teile: [
      ['classical oil painting', 'Ölgemälde'],
      ['delicate watercolor painting', 'Aquarell'],
      ['comic book illustration with bold ink outlines', 'Comic'],
      ['stylized 3d character render', '3D-Figur'],
      ['pop art print with halftone dots', 'Pop-Art'],
      ['vintage 1920s photograph', 'Altes Foto'],
      ['detailed pencil sketch', 'Bleistift'],
    ],
  },
} as const satisfies Record<string, { titel: string; teile: readonly Teil[] }>;
export type Gruppe = keyof typeof GRUPPEN;

export interface Gaestefrage {
  id: string;
  frage: string;
  /** As typed: the answers with commas between them. */
  antworten: string;
}
export type Stilentwurf = Record<Gruppe, string> & { logo: boolean; fragen: Gaestefrage[] };

export const HOECHSTENS_STILE = 12;
export const HOECHSTENS_FRAGEN = 2;
export const SZENE_LAENGE = 80;
const HOECHSTENS_ANTWORTEN = 6;
const PLATZHALTER = /(\{[a-z0-9_]{1,20}\})/;

const MUSTERFRAGEN: readonly Gaestefrage[] = [
  { id: 'ort', frage: 'Wohin träumst du dich?', antworten: 'Paris, Tokio, New York, Bali' },
  { id: 'ziel', frage: 'Was darf nicht fehlen?', antworten: 'Konfetti, Feuerwerk, Blumen' },
];

/** The question that a style gets next; two questions never fill the same place. */
export const naechsteFrage = (fragen: readonly Gaestefrage[]): Gaestefrage => ({
  ...(MUSTERFRAGEN.find(({ id }) => !fragen.some((frage) => frage.id === id)) ?? MUSTERFRAGEN[1]!),
});

export const alsPlatzhalter = (getippt: string) =>
  getippt
    .toLowerCase()
    .replace(/[^a-z0-9_]/g, '')
    .slice(0, 20);

const antwortenVon = ({ antworten }: Gaestefrage): string[] =>
  antworten
    .split(',')
    .map((antwort) => antwort.trim())
    .filter(Boolean)
    .slice(0, HOECHSTENS_ANTWORTEN);

export const istEigeneSzene = (szene: string) =>
  !GRUPPEN.szene.teile.some(([fragment]) => fragment === szene);

/** The style as it was put together, or the first piece of each group for a new one. */
export function entwurfAus(gebaut?: KiBaustein): Stilentwurf {
  const ersterTeil = (gruppe: Gruppe) => gebaut?.[gruppe] || GRUPPEN[gruppe].teile[0][0];
  return {
    motiv: ersterTeil('motiv'),
    szene: ersterTeil('szene'),
    stil: ersterTeil('stil'),
    logo: gebaut?.logo ?? false,
    fragen: (gebaut?.fragen ?? []).map(({ optionen, ...frage }) => ({
      ...frage,
      antworten: optionen.join(', '),
    })),
  };
}

const alsBaustein = ({ fragen, ...rest }: Stilentwurf): KiBaustein => ({
  ...rest,
  fragen: fragen.map(({ id, frage, ...mit }) => ({
    id,
    frage: frage.trim(),
    optionen: antwortenVon({ id, frage, ...mit }),
  })),
});

const auftragVon = ({ motiv, szene, stil, logo }: Stilentwurf): string =>
  [
    `${stil} portrait of ${motiv}`,
    szene,
    'keep the faces recognizable',
    'high detail',
    logo && 'leave the lower right corner calm for a logo',
  ]
    .filter(Boolean)
    .join(', ');

/** The order in pieces; a place for a guest's answer shows the first one that can be chosen. */
export const vorschauVon = (entwurf: Stilentwurf): { text: string; platz?: string }[] =>
  auftragVon(entwurf)
    .split(PLATZHALTER)
    .map((text) => {
      if (!PLATZHALTER.test(text)) return { text };
      const frage = entwurf.fragen.find(({ id }) => `{${id}}` === text);
      return { text: (frage && antwortenVon(frage)[0]) || text, platz: text };
    });

/** The scene with a place for a guest's answer, which never falls off its end. */
export function szeneMit(szene: string, id: string): string {
  const platz = `{${id}}`;
  if (szene.includes(platz)) return szene;
  const anhang = ` in ${platz}`;
  return szene.slice(0, SZENE_LAENGE - anhang.length) + anhang;
}

/** What keeps the questions from being asked. */
export function frageMangel(fragen: readonly Gaestefrage[]): string | undefined {
  if (fragen.some((frage) => !frage.id || !frage.frage.trim() || antwortenVon(frage).length < 2)) {
    return 'Jede Gästefrage braucht Frage, Platzhalter und mindestens zwei Antworten.';
  }
  if (new Set(fragen.map(({ id }) => id)).size < fragen.length) {
    return 'Jede Gästefrage braucht ihren eigenen Platzhalter.';
  }
  return undefined;
}

export interface Stile {
  stile: readonly { name: string; prompt: string }[];
  bausteine: Readonly<Record<string, KiBaustein>>;
}

/** The lists without some styles and with a new one at the end. How a style was built goes with it. */
export function ersetzt(
  { stile, bausteine }: Stile,
  weg: readonly (string | undefined)[],
  neu?: { name: string; entwurf: Stilentwurf },
): Stile {
  const bleibende = stile.filter(({ name }) => !weg.includes(name) && name !== neu?.name);
  const alte = bleibende.flatMap(({ name }) =>
    Object.hasOwn(bausteine, name) ? [[name, bausteine[name]!] as const] : [],
  );
  if (!neu) return { stile: bleibende, bausteine: Object.fromEntries(alte) };
  const { name, entwurf } = neu;
  return {
    stile: [...bleibende, { name, prompt: auftragVon(entwurf) }],
    bausteine: Object.fromEntries([...alte, [name, alsBaustein(entwurf)]]),
  };
}

/** The name as the box will keep it, so that a style and how it was built stay together. */
export const stilname = (getippt: string) =>
  getippt.replace(/[<>]/g, ' ').replace(/\s+/g, ' ').trim();
