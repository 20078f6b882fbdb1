import { SCHIRMNAMEN } from '../booth/gemeinsam/gestaltung.ts';
import { schreiben } from '../einstellungen/bruecke.ts';
import { lesen } from '../einstellungen/gemeinsam/felder.ts';
import type { Bildschirm, EventEinstellungen } from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, alsText } from '../gemeinsam/pruefen.ts';
import { type Vorlage, ZEILEN } from '../vorlagen/gemeinsam/vorlage.ts';
import { erraten } from './gemeinsam/feier.ts';
import type { Projekt } from './projekt.ts';

/** They stand with a capital in the names of many parties. */
const ALLGEMEIN = ['familie', 'feier', 'party', 'der', 'die', 'das', 'unser', 'unsere'];

/** Where an operator writes to guests; an empty one gives the built-in words. */
export const ZURUFE: readonly [block: keyof EventEinstellungen, feld: string][] = [
  ['attract', 'headline'],
  ['attract', 'hint'],
  ['willkommen', 'unterzeile'],
  ['textAnim', 'text'],
  ['lockruf', 'texte'],
  ['countdownDesign', 'schluss'],
  ['abschluss', 'text'],
  ['ticker', 'text'],
];

/** The screens that an operator designs; `front` is the earlier place of the first one. */
export const ENTWUERFE: readonly string[] = [
  'front',
  ...SCHIRMNAMEN.map((name) => `bildschirme.${name}`),
];

/** Who is named in a text: Lena and Tom in "Hochzeit Lena & Tom". An s at the end may stand behind a name. */
const genannte = (text: string) =>
  (text.match(/\p{Lu}\p{L}{2,}/gu) ?? [])
    .map((wort) => wort.toLowerCase())
    .filter((wort) => !erraten(wort) && !ALLGEMEIN.includes(wort))
    .map((wort) => wort.replace(/s$/, ''));

/** Tells the texts that name somebody of these. */
const nennt =
  (gastgeber: readonly string[]) =>
  (text = '') =>
    genannte(text).some((wort) => gastgeber.includes(wort));

type Elemente = Bildschirm['elements'];

/** What stands on a designed screen. */
export function elementeAuf(einstellungen: object, schirm: string): Elemente {
  const elemente = lesen(einstellungen, `${schirm}.elements`);
  return Array.isArray(elemente) ? elemente : [];
}

/** What stands on all designed screens. */
export const schirmtexte = (einstellungen: object): string[] =>
  ENTWUERFE.flatMap((schirm) => elementeAuf(einstellungen, schirm)).map(({ content }) =>
    alsText(content),
  );

/** All that settings say to guests. */
const gesagtes = (einstellungen: EventEinstellungen): unknown[] => [
  ...Object.values(einstellungen.texte ?? {}),
  ...ZURUFE.flatMap((ort) => lesen(einstellungen, ort.join('.'))),
  ...schirmtexte(einstellungen),
];

const ohneSie = (elemente: Elemente, nenntSie: (text: string) => boolean) =>
  elemente.filter(({ content }) => !nenntSie(alsText(content)));

/** The elements that would also stand there for other guests than those of this party. */
export const ohneGastgeber = (elemente: Elemente, feier: string): Elemente =>
  ohneSie(elemente, nennt(genannte(feier)));

/** The words of a sheet. Those in its pictures nobody can read, but its own name often says the same. */
const worteAuf = (vorlage: Vorlage): string =>
  [
    vorlage.name,
    ...ZEILEN.map((zeile) => vorlage[zeile]),
    ...(vorlage.layout?.extras ?? []).map((teil) => (teil.art === 'text' ? teil.inhalt : '')),
  ].join('\n');

/**
 * What a party like this one starts with: sheets and texts that name its hosts stay behind, unless they are
 * the new ones too, or the house says the same to everybody. In their place stands what the house says.
 * Answers the names of those sheets too.
 */
export function fuerKopie(
  { einstellungen, name, vorlage = '' }: Pick<Projekt, 'einstellungen' | 'name'> & Partial<Projekt>,
  vorlageFinden: (wort: string) => Vorlage | undefined,
  neue = '',
  haus: EventEinstellungen = {},
) {
  const bleibende = genannte(neue);
  // An occasion brings only some of the words.
  const nenntGastgeber = nennt(genannte(name).filter((wort) => !bleibende.includes(wort)));
  const immer = new Set(gesagtes(haus));
  const nenntSie = (text?: string) => !immer.has(text) && nenntGastgeber(text);
  const behalten = new Set<string>();
  const bleibtHier = (wort: string) => {
    const blatt = wort && vorlageFinden(wort);
    if (!blatt || !nenntSie(worteAuf(blatt))) return false;
    behalten.add(blatt.name);
    return true;
  };
  const ohne = <T extends Record<string, string>>(werte: T, raus: (wert: string) => boolean) =>
    Object.fromEntries(Object.entries(werte).filter(([, wert]) => !raus(wert))) as T;

  const { active, texte } = einstellungen;
  const neu: EventEinstellungen = structuredClone(einstellungen);
  if (active) neu.active = ohne(active, bleibtHier);
  if (texte) {
    neu.texte = { ...ohne(texte, nenntSie) };
    for (const [ort, wort] of Object.entries(haus.texte ?? {})) {
      if (nenntSie(texte[ort])) neu.texte[ort] = wort;
    }
  }
  for (const [block, feld] of ZURUFE) {
    const werte = alsSatz(neu[block]);
    const wert = werte[feld];
    if (Array.isArray(wert)) werte[feld] = wert.filter((einer) => !nenntSie(alsText(einer)));
    else if (nenntSie(alsText(wert))) {
      // The large line greets with the name of the party.
      werte[feld] = feld === 'headline' ? '' : alsText(alsSatz(haus[block])[feld]);
    }
  }
  for (const schirm of ENTWUERFE) {
    const elemente = elementeAuf(neu, schirm);
    if (elemente.length > 0) schreiben(neu, `${schirm}.elements`, ohneSie(elemente, nenntSie));
  }
  return {
    einstellungen: neu,
    vorlage: bleibtHier(vorlage) ? '' : vorlage,
    blaetter: [...behalten],
  };
}
