import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import {
  alsSatz,
  alsText,
  bilddatei,
  einsVon,
  form,
  immerSatz,
  istSatz,
  liste,
  rClean,
  type Satz,
  satz,
  sonst,
} from '../../gemeinsam/pruefen.ts';
import { ABSCHNITTE, type Festabschnitt, NEU, type Zusatztyp } from './tabellen.ts';

/** More extra sections are not kept. */
export const ZUSAETZE_HOECHSTENS = 20;
const ZIELE = ['buchung', 'pakete', 'kontakt', 'konfigurator'] as const;

export const worte = (laenge: number) => (wert: unknown) => rClean(wert, laenge);

const BILDTEXTE_HOECHSTENS = 200;

/** By the name of a picture what is to be seen on it, for those who don't see it. */
export const bildtexte = (wert: unknown): Record<string, string> =>
  Object.fromEntries(
    Object.entries(alsSatz(wert))
      .slice(-BILDTEXTE_HOECHSTENS)
      .map(([datei, text]) => [bilddatei(datei), worte(160)(text)])
      .filter(([datei, text]) => datei && text),
  );

const KOPF = { titel: worte(90), text: worte(1500) };
const BILD_UND_KNOPF = {
  ...KOPF,
  bild: bilddatei,
  knopf: worte(40),
  ziel: sonst(einsVon(...ZIELE), 'buchung'),
  seite: sonst(einsVon('links', 'rechts'), 'rechts'),
};
const STIMME = satz({ name: worte(60), text: worte(600), anlass: worte(60) });

/** What each kind of extra section holds besides `id`, `typ` and `an`. */
const inhalt = (anlass: (id: unknown) => string | undefined, leereStimmen: boolean) => ({
  aufmacher: immerSatz(BILD_UND_KNOPF),
  freitext: immerSatz(BILD_UND_KNOPF),
  konfigurator: immerSatz({ ...KOPF, paket: worte(30) }),
  anlaesse: (wert: Satz) => {
    const ids = liste(12, anlass)(wert.liste) ?? [];
    const bilder = alsSatz(wert.bilder);
    return {
      titel: KOPF.titel(wert.titel),
      text: KOPF.text(wert.text),
      liste: ids,
      bilder: Object.fromEntries(
        ids.map((id) => [id, bilddatei(eintrag(bilder, id))]).filter(([, datei]) => datei),
      ) as Record<string, string>,
    };
  },
  stimmen: immerSatz({
    ...KOPF,
    liste: sonst(
      liste(12, STIMME, ({ text }) => leereStimmen || text !== ''),
      [],
    ),
  }),
});
type Inhalt = ReturnType<typeof inhalt>;

export type Zusatz<T extends Zusatztyp = Zusatztyp> = {
  [Typ in T]: { id: string; typ: Typ; an: boolean } & ReturnType<Inhalt[Typ]>;
}[T];
export type Abschnitt = { id: Festabschnitt; an: boolean; typ?: undefined } | Zusatz;

const festeId = einsVon(...ABSCHNITTE.map(({ id }) => id));
const zusatztyp = einsVon(...NEU.map(({ typ }) => typ));

/**
 * Reads a list of sections in the order sent; a fixed one that is missing stands switched off at the
 * end. Which occasions exist knows whoever has their table. In the editor a voice may still be empty.
 */
export function abschnittsleser(
  anlass: (id: unknown) => string | undefined,
  { leereStimmen = false } = {},
) {
  const felder = inhalt(anlass, leereStimmen);
  const zusatz = (id: string, typ: Zusatztyp, an: boolean, roh: Satz) =>
    ({ id, typ, an, ...(eintrag(felder, typ) ?? immerSatz(KOPF))(roh) }) as Zusatz;

  function lesen(wert: unknown): Abschnitt[] {
    const abschnitte = new Map<string, Abschnitt>();
    let zusaetze = 0;
    for (const roh of Array.isArray(wert) ? wert : []) {
      if (!istSatz(roh) || abschnitte.has(alsText(roh.id))) continue;
      const an = roh.an !== false;
      const fest = festeId(roh.id);
      if (fest) {
        abschnitte.set(fest, { id: fest, an });
        continue;
      }
      const typ = zusatztyp(roh.typ);
      const id = typ && form(new RegExp(`^${typ}-[a-z0-9]{3,12}$`))(roh.id);
      if (!id || zusaetze === ZUSAETZE_HOECHSTENS) continue;
      zusaetze++;
      abschnitte.set(id, zusatz(id, typ, an, roh));
    }
    for (const { id } of ABSCHNITTE) {
      if (!abschnitte.has(id)) abschnitte.set(id, { id, an: false });
    }
    return [...abschnitte.values()];
  }
  return { lesen, zusatz };
}
