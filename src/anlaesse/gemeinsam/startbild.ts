/** The start screen as its editor holds it: the settings that it is made of, in their own form. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { istSatz } from '../../gemeinsam/pruefen.ts';
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import { type Anlass, einstellungen, finde } from './anlaesse.ts';
import { ohneMitgebrachtes } from './mitgebracht.ts';

/** What travels to another box as a file, in its order there. */
const PAKET = [
  'anlass',
  'optik',
  'optikEigen',
  'gaststil',
  'willkommen',
  'attract',
  'looks',
  'motiv',
  'lockruf',
  'ergebnisAnim',
  'abschluss',
  'modes',
  'aktionen',
  'texte',
  'countdownStyle',
  'countdown',
  'countdownDesign',
  'partikel',
  'textAnim',
  'schirme',
  'modusReihenfolge',
  'wlanCode',
] as const;

export type Startbild = Required<Pick<Settings, (typeof PAKET)[number] | 'offer'>>;

export const MODI = ['photo', 'strip', 'gif', 'boomerang', 'video'] as const;
export type Modus = (typeof MODI)[number];

export const FIGUREN_HOECHSTENS = 3;
export const FILTER_HOECHSTENS = 8;
const RUFE = 3;

/** Reads the device's settings; what a box does not have yet is as on a new one. */
export function ausEinstellungen(geraet: Partial<Settings>, neu: Settings): Startbild {
  const s = { ...neu, ...geraet };
  const { looks, motiv, lockruf, attract } = s;
  return {
    ...(Object.fromEntries(
      [...PAKET, 'offer'].map((k) => [k, s[k as keyof Settings]]),
    ) as Startbild),
    gaststil: s.gaststil || 'klassisch',
    // Without a line of its own, the screen shows the name of the business, also after it has changed.
    attract: { ...attract, headline: attract.headline === s.brandName ? '' : attract.headline },
    looks: (looks ?? []).slice(0, FILTER_HOECHSTENS),
    motiv: { liste: (motiv?.liste ?? []).slice(0, FIGUREN_HOECHSTENS) },
    lockruf: { ...lockruf, texte: (lockruf?.texte ?? []).slice(0, RUFE) },
  };
}

/**
 * An occasion sets its look, scene, texts and effects, and takes along what the last one brought. The
 * large title, filters, buttons, and the operator's own calls and colours stay.
 */
export function mitAnlass(s: Startbild, a: Anlass): Startbild {
  const neu = einstellungen(a);
  const { schluss, cheese } = neu.countdownDesign;
  const bisher = finde(s.anlass);
  const eigenes = { ...s, ...(bisher && ohneMitgebrachtes(s, einstellungen(bisher))) };
  return {
    ...eigenes,
    anlass: a.id,
    optik: a.optik,
    willkommen: { ...s.willkommen, ...neu.willkommen },
    attract: { ...s.attract, ...neu.attract },
    countdownStyle: a.countdown,
    countdown: a.sekunden,
    countdownDesign: { ...eigenes.countdownDesign, schluss, cheese },
    motiv: { liste: neu.motiv.liste.slice(0, FIGUREN_HOECHSTENS) },
    ergebnisAnim: neu.ergebnisAnim,
    abschluss: neu.abschluss,
    partikel: { ...s.partikel, ...neu.partikel },
    textAnim: neu.textAnim,
  };
}

const gestutzt = (texte: readonly string[]) => texte.map((t) => t.trim()).filter(Boolean);

/** A state as "save" sends it. Screens with their large pictures travel only when they changed. */
export function koerper(s: Startbild, geladen: Startbild) {
  const { optikEigen, schirme, ...rest } = s;
  return {
    ...rest,
    ...(s.optik === 'eigen' && { optikEigen }),
    ...(schirme !== geladen.schirme && {
      schirme: {
        attract: { hintergrund: schirme.attract.hintergrund },
        start: { hintergrund: schirme.start.hintergrund },
      },
    }),
    attract: { headline: s.attract.headline.trim(), hint: s.attract.hint.trim() },
    willkommen: { ...s.willkommen, unterzeile: s.willkommen.unterzeile.trim() },
    lockruf: { ...s.lockruf, texte: gestutzt(s.lockruf.texte) },
    abschluss: { ...s.abschluss, text: s.abschluss.text.trim() },
    // The box replaces the whole set, so that an emptied text is its default again.
    texte: Object.fromEntries(
      Object.entries(s.texte).flatMap(([k, t]) => (t.trim() ? [[k, t.trim()]] : [])),
    ),
    countdownDesign: { ...s.countdownDesign, schluss: s.countdownDesign.schluss.trim() },
    wlanCode: { ...s.wlanCode, ssid: s.wlanCode.ssid.trim(), text: s.wlanCode.text.trim() },
  };
}

/** Whether the box keeps what was sent, judged by what a guest would notice. */
export function angekommen(gesendet: Partial<Startbild>, da: Partial<Startbild>): boolean {
  const kern = (s: Partial<Startbild>) => [
    s.anlass || '',
    s.optik,
    s.willkommen?.szene,
    s.looks?.length,
    s.motiv?.liste,
    s.lockruf?.enabled,
    s.aktionen?.liste,
    MODI.map((modus) => s.modes?.[modus] === true),
    s.countdownStyle,
    s.countdown,
    s.countdownDesign?.schluss,
    s.countdownDesign?.zahl,
    s.partikel?.enabled,
    s.textAnim?.enabled,
  ];
  return inhaltGleich(kern(gesendet), kern(da));
}

const PAKET_ART = 'velmaris-startbildschirm';

export function paket(settings: Partial<Settings>, zeit: Date) {
  const werte = Object.fromEntries(
    PAKET.flatMap((name) => (settings[name] === undefined ? [] : [[name, settings[name]]])),
  );
  return { art: PAKET_ART, fassung: 1, zeit: zeit.toISOString(), werte };
}

/** The settings in a package file, and nothing else that may stand there. */
export function auspacken(text: string): Record<string, unknown> {
  const inhalt: unknown = JSON.parse(text);
  if (!istSatz(inhalt) || inhalt.art !== PAKET_ART || !istSatz(inhalt.werte)) {
    throw new Error('Das ist keine Startbildschirm-Datei.');
  }
  const { werte } = inhalt;
  return Object.fromEntries(PAKET.flatMap((n) => (Object.hasOwn(werte, n) ? [[n, werte[n]]] : [])));
}
