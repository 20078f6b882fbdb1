import {
  alsSatz,
  alsText,
  auslese,
  einsVon,
  farbe,
  felder,
  istSatz,
  jaNein,
  klemmen,
  kuerzen,
  type Satz,
  zahlAmAnfang,
} from '../gemeinsam/pruefen.ts';
import { morgenNach } from './film.ts';
import { FILMSORTEN_IDS } from './gemeinsam/filmsorten.ts';
import { GEHAEUSE_IDS } from './gemeinsam/gehaeuse.ts';
import {
  ABZUEGE_HOECHSTENS,
  AUSLOESER_HOECHSTENS,
  CLIP_SEKUNDEN,
  GAESTE_HOECHSTENS,
  type Gast,
  type Kameraangaben,
  STUFEN_HOECHSTENS,
  type Stufe,
  type Zustand,
} from './gemeinsam/kamera.ts';

/** One shot. The names are short, since a camera may hold thousands and is written as a whole. */
export interface Schuss {
  /** Its file in the photo folder. */
  d: string;
  /** The guest; empty for a shot without one. */
  g: string;
  /** When it was taken, in milliseconds. */
  t: number;
  art: 'foto' | 'video';
  s: Zustand;
  /** What the phone calls it, so that it counts once however often it is sent. */
  k?: string;
  /** Chosen from the phone's gallery. */
  q?: 'galerie';
  /** Added after the film was developed; it takes no place on the film. */
  n?: 1;
}

export interface Einwegkamera extends Kameraangaben {
  readonly id: string;
  readonly code: string;
  readonly angelegt: string;
  titelbild: string;
  entwickelt: boolean;
  entwickeltAm?: string;
  /** Missing while the camera is open. */
  geschlossenAm?: string;
  gaeste: Record<string, Gast>;
  bilder: Schuss[];
}

export const OHNE_NAMEN = 'Einwegkamera';
const BILDER_JE_FILM = 27;

const NEU: Kameraangaben = {
  name: '',
  modus: 'gast',
  ausloeser: BILDER_JE_FILM,
  anlass: '',
  gehaeuse: 'klassik',
  farbe: '',
  look: 'tageslicht',
  sucher: 'klar',
  spulen: true,
  stempel: false,
  video: { an: false, sek: 5 },
  enthuellung: 'zeit',
  enthuellenAm: null,
  freigabe: false,
  wand: true,
  abzuege: 0,
  galerieLink: '',
  nameFragen: true,
  maxGaeste: 0,
  offen: true,
  ausGalerie: false,
  nachreichenStunden: 0,
  paket: '',
  preisCent: 0,
};

/** What a stored camera leaves out: the first ones had a single film, which the operator developed. */
const FRUEHER = {
  ...NEU,
  name: OHNE_NAMEN,
  modus: 'gemeinsam',
  enthuellung: 'manuell',
  titelbild: '',
  entwickelt: false,
};

export const sauber = (wert: unknown, laenge: number) =>
  kuerzen(alsText(wert).replace(/[<>]/g, '').trim(), laenge);
const worte = (laenge: number) => (wert: unknown) => sauber(wert, laenge);

/** The whole number at the start of a value, within its range; nothing when there is none. */
const ganze = (von: number, bis: number) => (wert: unknown) => {
  const zahl = zahlAmAnfang(wert);
  return Number.isNaN(zahl) ? undefined : klemmen(zahl, von, bis);
};

function zeitpunkt(wert: unknown): string | null {
  const zeit = new Date(typeof wert === 'string' || typeof wert === 'number' ? wert : Number.NaN);
  return Number.isNaN(zeit.getTime()) ? null : zeit.toISOString();
}

function adresse(wert: unknown): string {
  const link = sauber(wert, 300);
  return /^(https?:\/\/|\/)/.test(link) ? link : '';
}

const einzeln = felder<Kameraangaben>(
  {
    name: worte(60),
    modus: einsVon('gast', 'gemeinsam'),
    ausloeser: ganze(1, AUSLOESER_HOECHSTENS.gemeinsam),
    anlass: worte(40),
    gehaeuse: einsVon(...GEHAEUSE_IDS),
    farbe: (wert) => (wert === '' ? '' : farbe(wert)),
    look: einsVon(...FILMSORTEN_IDS),
    sucher: einsVon('klar', 'echt'),
    spulen: jaNein,
    stempel: jaNein,
    video: (wert) =>
      istSatz(wert)
        ? { an: Boolean(wert.an), sek: einsVon(...CLIP_SEKUNDEN)(wert.sek) ?? 5 }
        : undefined,
    enthuellung: einsVon('sofort', 'zeit', 'manuell'),
    enthuellenAm: zeitpunkt,
    freigabe: jaNein,
    wand: jaNein,
    abzuege: ganze(0, ABZUEGE_HOECHSTENS),
    galerieLink: adresse,
    nameFragen: jaNein,
    maxGaeste: ganze(0, GAESTE_HOECHSTENS),
    offen: jaNein,
    ausGalerie: jaNein,
    nachreichenStunden: ganze(0, 14 * 24),
    paket: worte(40),
    preisCent: ganze(0, 100_000),
  },
  NEU,
);

/** What a camera is set to after a change; without one before, a new camera. */
export function angabenNach<K extends Kameraangaben>(aenderung: unknown, vorher?: K): K {
  const neu = einzeln(alsSatz(aenderung), vorher, { lokal: true }, undefined) as K;
  neu.ausloeser = klemmen(neu.ausloeser, 1, AUSLOESER_HOECHSTENS[neu.modus]);
  return neu;
}

/** A shot from the time when a film was a list of file names. */
const ausDateinamen = (d: string): Schuss => ({
  d,
  g: '',
  t: Number(/_(\d{13})(?=_)/.exec(d)?.[1] ?? 0),
  art: /\.(webm|mp4)$/i.test(d) ? 'video' : 'foto',
  s: 'ok',
});

const schussAus = (wert: unknown) =>
  typeof wert === 'string'
    ? ausDateinamen(wert)
    : istSatz(wert)
      ? (wert as Satz & Schuss)
      : undefined;

/**
 * Cameras used to belong to a party, and had an hour that nobody chose: it came with the camera, and
 * moved when somebody took a film.
 */
function gewaehlteStunde({ angelegt, enthuellenAm, gaeste }: Einwegkamera): string | null {
  const zeiten = [Date.parse(angelegt), ...Object.values(gaeste).map(({ seit }) => seit)];
  const kamVonSelbst = zeiten.some((t) => morgenNach(t) === Date.parse(enthuellenAm ?? ''));
  return kamVonSelbst ? null : enthuellenAm;
}

/** A camera as an earlier version may have stored it. */
export function kameraAus(wert: unknown): Einwegkamera | undefined {
  if (!istSatz(wert) || typeof wert.code !== 'string') return undefined;
  const { bilder, feier, fertigBis: _, gaeste, video, zeitGemeldet: __, ...angaben } = wert;
  const kamera: Einwegkamera = {
    ...FRUEHER,
    ...(angaben as Satz & Einwegkamera),
    video: istSatz(video) ? (video as Kameraangaben['video']) : NEU.video,
    gaeste: istSatz(gaeste) ? (gaeste as Einwegkamera['gaeste']) : {},
    bilder: auslese(schussAus)(bilder) ?? [],
  };
  if (feier !== undefined) kamera.enthuellenAm = gewaehlteStunde(kamera);
  return kamera;
}

function stufeAus(wert: unknown): Stufe {
  const { bilder, gaeste, name, preisCent, video } = alsSatz(wert);
  return {
    name: sauber(name, 40),
    gaeste: ganze(0, GAESTE_HOECHSTENS)(gaeste) ?? 0,
    bilder: ganze(1, AUSLOESER_HOECHSTENS.gast)(bilder) ?? BILDER_JE_FILM,
    video: video === true,
    preisCent: ganze(0, 1_000_000)(preisCent) ?? 0,
  };
}

export const stufenAus = (wert: unknown): Stufe[] =>
  (Array.isArray(wert) ? wert : [])
    .slice(0, STUFEN_HOECHSTENS)
    .map(stufeAus)
    .filter(({ name }) => name !== '');
