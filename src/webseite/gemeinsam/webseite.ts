import { finde } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import {
  alsSatz,
  alsText,
  auslese,
  bilddatei,
  dann,
  einsVon,
  farbe,
  form,
  immerSatz,
  istSatz,
  liste,
  rClean,
  type Satz,
  satz,
  sonst,
} from '../../gemeinsam/pruefen.ts';

/**
 * The operator's own website, as far as it is made here. Business name and place stay with the
 * rental settings, packages and bookings in their stores.
 */
const WEBSEITE_LAYOUTS = ['klassisch', 'geteilt', 'galerie', 'ruhig'] as const;
const WEBSEITE_STILE = ['konfetti', 'samt', 'studio', 'nacht', 'schlicht', 'eigen'] as const;
const WEBSEITE_SCHRIFTEN = ['archivo', 'grotesk', 'fraunces', 'instrument', 'anton'] as const;
/** Sections that every website has once; their content stands in fields of the record. */
export const WEBSEITE_ABSCHNITTE = [
  'ablauf',
  'pakete',
  'galerie',
  'ueber',
  'fragen',
  'buchung',
  'kontakt',
] as const;
/** Sections that bring their own content and may come several times. */
const WEBSEITE_NEUE_TYPEN = [
  'aufmacher',
  'konfigurator',
  'anlaesse',
  'stimmen',
  'freitext',
] as const;
const ZUSAETZE_HOECHSTENS = 20;
const ZIELE = ['buchung', 'pakete', 'kontakt', 'konfigurator'] as const;

const worte = (laenge: number) => (wert: unknown) => rClean(wert, laenge);
const grossFarbe = dann(farbe, (wert) => wert.toUpperCase());
const anlass = (id: unknown) => finde(id)?.id;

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
const INHALT = {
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
      liste(12, STIMME, ({ text }) => text !== ''),
      [],
    ),
  }),
};
type Typ = keyof typeof INHALT;
type Zusatz = {
  [T in Typ]: { id: string; typ: T; an: boolean } & ReturnType<(typeof INHALT)[T]>;
}[Typ];
export type Abschnitt =
  { id: (typeof WEBSEITE_ABSCHNITTE)[number]; an: boolean; typ?: undefined } | Zusatz;

/** The sections in the order sent; a fixed one that is missing stands switched off at the end. */
export function webseiteAbschnitteSaeubern(wert: unknown): Abschnitt[] {
  const abschnitte = new Map<string, Abschnitt>();
  let zusaetze = 0;
  for (const roh of Array.isArray(wert) ? wert : []) {
    if (!istSatz(roh) || abschnitte.has(alsText(roh.id))) continue;
    const an = roh.an !== false;
    const fest = einsVon(...WEBSEITE_ABSCHNITTE)(roh.id);
    if (fest) {
      abschnitte.set(fest, { id: fest, an });
      continue;
    }
    const typ = einsVon(...WEBSEITE_NEUE_TYPEN)(roh.typ);
    const id = typ && form(new RegExp(`^${typ}-[a-z0-9]{3,12}$`))(roh.id);
    if (!id || zusaetze === ZUSAETZE_HOECHSTENS) continue;
    zusaetze++;
    abschnitte.set(id, { id, typ, an, ...INHALT[typ](roh) } as Zusatz);
  }
  for (const id of WEBSEITE_ABSCHNITTE) {
    if (!abschnitte.has(id)) abschnitte.set(id, { id, an: false });
  }
  return [...abschnitte.values()];
}

/** Every way into the settings leads through here. */
export const webseiteSaeubern = immerSatz({
  layout: sonst(einsVon(...WEBSEITE_LAYOUTS), 'klassisch'),
  stil: sonst(einsVon(...WEBSEITE_STILE), 'schlicht'),
  eigen: immerSatz({
    grund: sonst(grossFarbe, '#F6F1EA'),
    akzent: sonst(grossFarbe, '#2F5D50'),
    schrift: sonst(einsVon(...WEBSEITE_SCHRIFTEN), 'archivo'),
  }),
  abschnitte: webseiteAbschnitteSaeubern,
  texte: immerSatz({
    titel: worte(90),
    unter: worte(240),
    knopf: worte(40),
    ueberTitel: worte(90),
    ueberText: worte(1500),
    buchungTitel: worte(90),
    buchungText: worte(300),
  }),
  ablauf: sonst(liste(4, immerSatz({ t: worte(60), s: worte(200) })), []),
  fragen: sonst(
    liste(10, satz({ f: worte(160), a: worte(800) }), ({ f, a }) => f !== '' || a !== ''),
    [],
  ),
  bilder: immerSatz({
    logo: bilddatei,
    titel: bilddatei,
    ueber: bilddatei,
    galerie: sonst(
      auslese((name) => bilddatei(name) || undefined, 24),
      [],
    ),
  }),
  kontakt: immerSatz({
    telefon: worte(40),
    email: worte(120),
    whatsapp: worte(40),
    instagram: worte(60),
  }),
  impressum: immerSatz({
    name: worte(120),
    anschrift: worte(300),
    telefon: worte(40),
    email: worte(120),
    ustid: worte(40),
    verantwortlich: worte(200),
  }),
  datenschutz: worte(20_000),
  domain: (wert) => worte(120)(wert).trim().toLowerCase(),
});
export type Webseite = ReturnType<typeof webseiteSaeubern>;
