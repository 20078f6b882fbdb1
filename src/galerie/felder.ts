/*
 * Decides what a gallery project may contain: it makes new ones, applies requested changes and
 * completes stored ones. A change runs through a table with one rule per field; each rule returns
 * the part of the project to replace, an empty part to leave things as they are, or throws a
 * refusal. Each result is laid over a copy, so the project handed in stays untouched and a refusal
 * halfway leaves nothing behind. Saving is up to the caller.
 */
import { randomBytes } from 'node:crypto';
import {
  alsZahl,
  einsVon,
  farbe,
  istSatz,
  kuerzen,
  letzterTeil,
  type Satz,
} from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { GALERIEOPTIKEN, SCHRIFTEN } from './gemeinsam/galerieoptiken.ts';
import {
  ABSTAENDE,
  ANLAESSE,
  BEWEGUNGEN,
  EFFEKTE,
  FORMEN,
  GENAUIGKEITEN,
  KOPFARTEN,
  LAYOUT_STANDARD,
  LAYOUTS,
  MOTIVE,
  MUSTER,
  STIL_STANDARD,
  type Stil,
  UEBERGAENGE,
} from './gemeinsam/gestalt.ts';
import type { Galerieprojekt } from './gemeinsam/projekt.ts';

const TITEL = 'Unsere Bilder';
const FOTOS_HOECHSTENS = 5000;
const TAGE_HOECHSTENS = 3650;
const TAG_MS = 24 * 60 * 60_000;

/**
 * The defaults for layout and style are copied, so that no two projects share one object.
 */
export function neuesProjekt(): Galerieprojekt {
  const jetzt = new Date().toISOString();
  return {
    id: randomBytes(6).toString('hex'),
    token: neuesToken(),
    titel: TITEL,
    untertitel: '',
    anlass: '',
    vorlage: '',
    optik: 'konfetti',
    optikEigen: null,
    layout: { ...LAYOUT_STANDARD },
    kopf: { art: 'bild', bild: '', bewusst: false },
    bewegung: 'einblenden',
    stil: { ...STIL_STANDARD },
    oberzeile: '',
    modus: 'alle',
    genauigkeit: 'ausgewogen',
    fotos: [],
    aktiv: true,
    ablauf: '',
    rechte: { laden: true, zip: true },
    zugangscode: '',
    zugangStand: '',
    erstellt: jetzt,
    geaendert: jetzt,
    aufrufe: 0,
    suchen: 0,
  };
}

/**
 * Twelve random bytes become 16 characters that can stand in an address without escaping.
 */
export const neuesToken = () => randomBytes(12).toString('base64url');

/**
 * Accepts the table's own keys, so an inherited name such as 'toString' does not pass as a choice.
 */
const schluessel = <T extends object>(tabelle: T) =>
  einsVon(...(Object.keys(tabelle) as (keyof T & string)[]));

const layoutart = schluessel(LAYOUTS);
const abstand = schluessel(ABSTAENDE);
const kopfart = einsVon(...KOPFARTEN);
const schrift = schluessel(SCHRIFTEN);

/**
 * Refuses undefined alone. An empty text passes, which the occasion needs, since '' means none
 * there.
 */
function oder<T>(wert: T | undefined, text: string): T {
  if (wert === undefined) throw new Ablehnung(400, text);
  return wert;
}

const STIL = {
  form: [schluessel(FORMEN), 'Unbekannte Form.'],
  muster: [schluessel(MUSTER), 'Unbekanntes Muster.'],
  uebergang: [schluessel(UEBERGAENGE), 'Unbekannter Übergang.'],
  motiv: [schluessel(MOTIVE), 'Unbekanntes Motiv.'],
  effekt: [schluessel(EFFEKTE), 'Unbekannte Animation.'],
} as const;

interface Umstaende {
  alt: Galerieprojekt;
  koerper: Satz;
  gibtEs: (name: string) => boolean;
}
type Regel<T> = (wert: T, um: Umstaende) => Partial<Galerieprojekt>;

/**
 * A value of the wrong type is passed over without a refusal, and the field keeps what it had.
 */
const text =
  (regel: Regel<string>): Regel<unknown> =>
  (wert, um) =>
    typeof wert === 'string' ? regel(wert, um) : {};

const satz =
  (regel: Regel<Satz>): Regel<unknown> =>
  (wert, um) =>
    istSatz(wert) ? regel(wert, um) : {};

/**
 * Takes real booleans only: 'false' or 0 leave the former value in place.
 */
const wahr = (wert: unknown, sonst: boolean) => (typeof wert === 'boolean' ? wert : sonst);

/** What a request can change, in the order in which it is judged. */
const FELDER: Record<string, Regel<unknown>> = {
  titel: text((wert) => ({ titel: kuerzen(wert.trim(), 80) || TITEL })),
  untertitel: text((wert) => ({ untertitel: kuerzen(wert.trim(), 160) })),
  optik: text((wert) => ({
    optik: oder(schluessel(GALERIEOPTIKEN)(wert), 'Diese Optik gibt es nicht.'),
  })),
  // Null, or a missing or invalid colour, removes the operator's own look altogether; an unknown
  // font merely falls back to 'archivo'.
  optikEigen(wert) {
    if (!istSatz(wert)) return { optikEigen: null };
    const [grund, knopf] = [farbe(wert.grund), farbe(wert.knopf)];
    if (!grund || !knopf) return { optikEigen: null };
    const eigene = { schrift: schrift(wert.schrift) ?? 'archivo', versal: wert.versal === true };
    return { optikEigen: { grund, knopf, ...eigene } };
  },
  anlass: text((wert) => ({
    anlass: oder(einsVon('', ...ANLAESSE)(wert), 'Diesen Anlass gibt es nicht.'),
  })),
  stil: satz((wert, { alt }) => {
    // Collects just the known names that the request contains: with { form: 'bogen' }, pattern,
    // transition, motif and effect stay as they were.
    const neu: Partial<Record<keyof Stil, string>> = {};
    for (const name of Object.keys(STIL) as (keyof Stil)[]) {
      const [pruefung, einwand] = STIL[name];
      if (Object.hasOwn(wert, name)) neu[name] = oder<string>(pruefung(wert[name]), einwand);
    }
    return { stil: { ...STIL_STANDARD, ...alt.stil, ...(neu as Partial<Stil>) } };
  }),
  oberzeile: text((wert) => ({ oberzeile: kuerzen(wert.trim(), 60) })),
  vorlage: text((wert) => ({ vorlage: wert.replace(/[^a-z0-9-]/g, '').slice(0, 40) })),
  bewegung: text((wert) => ({
    bewegung: oder(schluessel(BEWEGUNGEN)(wert), 'Unbekannte Bewegung.'),
  })),
  kopf: satz((wert, { alt: { kopf }, gibtEs }) => {
    // Without a new picture the former one is looked up again too, so one that no longer exists is
    // cleared at the next change of the header.
    const bild = typeof wert.bild === 'string' ? letzterTeil(wert.bild) : kopf.bild;
    return {
      kopf: {
        art: kopfart(wert.art) ?? kopf.art,
        bild: gibtEs(bild) ? bild : '',
        bewusst: wahr(wert.bewusst, kopf.bewusst),
      },
    };
  }),
  layout: satz((wert, { alt: { layout } }) => ({
    layout: {
      art: layoutart(wert.art) ?? layout.art,
      abstand: abstand(wert.abstand) ?? layout.abstand,
      rund: wahr(wert.rund, layout.rund),
      datum: wahr(wert.datum, layout.datum),
    },
  })),
  fotos(wert, { gibtEs }) {
    if (!Array.isArray(wert)) return {};
    const namen = wert.map((name) => (typeof name === 'string' ? letzterTeil(name) : ''));
    // Duplicates and unknown names go before the cut, so they do not use up any of the 5000
    // places.
    return { fotos: [...new Set(namen)].filter(gibtEs).slice(0, FOTOS_HOECHSTENS) };
  },
  modus(wert, { alt, koerper }) {
    const modus = oder(einsVon('alle', 'gesicht')(wert), 'Unbekannte Art.');
    // Consent is asked for on the step from 'alle' to 'gesicht'. A gallery already in that mode
    // passes, but one that was switched back in between has to confirm again.
    if (modus === 'alle' || alt.modus === 'gesicht') return { modus };
    // Read from the same request and not stored itself; what remains is the time noted below.
    if (koerper.einwilligungBestaetigt !== true) {
      throw new Ablehnung(
        400,
        'Bitte bestätigen, dass die Gäste über die Gesichtssuche informiert sind und eingewilligt haben.',
      );
    }
    return { modus, einwilligung: { zeit: new Date().toISOString() } };
  },
  ablaufTage(wert) {
    const tage = Math.min(alsZahl(wert), TAGE_HOECHSTENS);
    // Written this way round so that NaN, too, ends up here with zero and negative numbers: the
    // link then has no end.
    if (!(tage > 0)) return { ablauf: '' };
    // A new term also switches the gallery on. The rule for 'aktiv' comes later in the table, so
    // an explicit false in the same request still wins.
    return { ablauf: new Date(Date.now() + tage * TAG_MS).toISOString(), aktiv: true };
  },
  aktiv: (wert) => (typeof wert === 'boolean' ? { aktiv: wert } : {}),
  zugangscode: text((wert, { alt }) => {
    const zugangscode = alsCode(wert);
    // An empty code passes and removes the protection. 'ab 12' arrives here as 'AB12' and fits.
    if (zugangscode && !/^[A-Z0-9]{4,12}$/.test(zugangscode)) {
      throw new Ablehnung(400, 'Der Zugangscode braucht 4 bis 12 Ziffern oder Buchstaben.');
    }
    // Sending the same code again must not renew the mark below, which changes with each real
    // change, also when the code is removed.
    if (zugangscode === alt.zugangscode) return {};
    return { zugangscode, zugangStand: randomBytes(4).toString('hex') };
  }),
  genauigkeit: (wert) => ({
    genauigkeit: oder(einsVon(...GENAUIGKEITEN)(wert), 'Unbekannte Genauigkeit.'),
  }),
  rechte: satz(({ laden, zip }) => ({ rechte: { laden: laden !== false, zip: zip !== false } })),
};

/** A code as it counts, however it was typed. */
export const alsCode = (wert: string) => wert.replace(/\s/g, '').toUpperCase();

/** The project with what a request changes; one that breaks a rule is refused whole. */
export function uebernehmen(
  projekt: Galerieprojekt,
  koerper: Satz,
  gibtEs: (name: string) => boolean,
): Galerieprojekt {
  let neu = projekt;
  for (const [name, regel] of Object.entries(FELDER)) {
    // Goes by the table and not by the request, so names without a rule, such as id or token,
    // cannot be changed from outside.
    if (!Object.hasOwn(koerper, name)) continue;
    // Each rule sees the results of the ones before it as the old state, so the order of the table
    // matters.
    neu = { ...neu, ...regel(koerper[name], { alt: neu, koerper, gibtEs }) };
  }
  return { ...neu, geaendert: new Date().toISOString() };
}

/** A stored project, also one from before it had all its fields. */
export function ausAblage(gelesen: Partial<Galerieprojekt>): Galerieprojekt {
  // Fills the gaps with a new project's values. The nested records are merged one by one, since a
  // stored layout with only its 'art' would otherwise replace the whole default and lose the
  // spacing.
  const neu = neuesProjekt();
  return {
    ...neu,
    ...gelesen,
    layout: { ...neu.layout, ...gelesen.layout },
    kopf: { ...neu.kopf, ...gelesen.kopf },
    stil: { ...neu.stil, ...gelesen.stil },
    rechte: { ...neu.rechte, ...gelesen.rechte },
    fotos: Array.isArray(gelesen.fotos) ? gelesen.fotos : [],
  };
}
