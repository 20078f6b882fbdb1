/*
 * Turns an unknown value into a complete website record by giving each field a reader of its own.
 * Readers for single values are combined into records and lists, and unusable choices and colours
 * fall back to a set value instead of failing the whole. The type `Webseite` comes from the same
 * definition, so a field added to the reader shows up in the type too.
 */
import { finde } from '../../anlaesse/gemeinsam/anlaesse.ts';
import {
  auslese,
  bilddatei,
  dann,
  einsVon,
  farbe,
  immerSatz,
  liste,
  satz,
  sonst,
} from '../../gemeinsam/pruefen.ts';
import { abschnittsleser, bildtexte, worte } from './abschnitte.ts';
import { LAYOUTS, SCHRIFTEN, STILE, type Titelschrift } from './tabellen.ts';

const WEBSEITE_LAYOUTS = LAYOUTS.map(({ id }) => id);
const WEBSEITE_STILE = STILE.map(({ id }) => id);
/**
 * `Object.keys` returns plain strings; the cast gives back the narrower key type that `einsVon`
 * needs for the result.
 */
const WEBSEITE_SCHRIFTEN = Object.keys(SCHRIFTEN) as Titelschrift[];

/**
 * One spelling for each colour: `#abcdef` is stored as `#ABCDEF`.
 */
const grossFarbe = dann(farbe, (wert) => wert.toUpperCase());

/**
 * Returns the id from the table of occasions, or undefined for an unknown one, which drops it. The
 * reader in `vorgabe.ts` has no such table and lets unknown ids through.
 */
export const { lesen: webseiteAbschnitteSaeubern } = abschnittsleser((id) => finde(id)?.id);

/**
 * The operator's own website, as far as it is made here. Business name and place stay with the
 * rental settings, packages and bookings in their stores. Every way into the settings leads through
 * here.
 */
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
  bildtexte,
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
