import { klemmen, zahlAmAnfang } from '../../gemeinsam/pruefen.ts';
import type { Pfad, Settings } from './vorgaben.ts';

/**
 * Where a row of the settings screen keeps its value: at a path of the settings, there in another
 * form, or among the texts under a name that has dots itself.
 */
export type Ziel = Pfad | Umweg | { tex: string };

/** A place that keeps its value in another form than the screen shows it. */
export interface Umweg {
  pfad: Pfad;
  /** What the row stands for, where the place holds more than that. */
  zeigt?: Pfad;
  /** From the screen's value to the stored one; `undefined` leaves the place alone. */
  hin(wert: unknown, alt: unknown): unknown;
  /** From the stored value to the screen's; `zuletzt` is what the screen last sent. */
  her?(wert: unknown, zuletzt: unknown): unknown;
  /** What there is to choose, as the screen calls it. */
  readonly worte?: readonly string[];
}

/** A share from 0 to 1 that the screen shows in per cent. */
export const anteil = (pfad: Pfad, ersatz: number): Umweg => ({
  pfad,
  hin: (prozent) => klemmen(Number(prozent) || 0, 0, 100) / 100,
  her: (wert) => (wert === null ? ersatz : Math.round(Number(wert) * 100)),
});

/** A choice by its words on the screen. The first one stands for everything unknown. */
export function wahl(pfad: Pfad, werte: Record<string, string>): Umweg {
  const alle = Object.entries(werte);
  const erste = alle[0];
  return {
    pfad,
    worte: Object.keys(werte),
    hin: (wort) => (alle.find((paar) => paar.includes(String(wort))) ?? erste)?.[1],
    her: (wert) => (alle.find(([, stand]) => stand === String(wert).toLowerCase()) ?? erste)?.[0],
  };
}

export const drucker = (pfad: Pfad) =>
  wahl(pfad, { 'Beide Drucker': '', Hauptdrucker: '1', 'Zweiter Drucker': '2' });

export const DREHUNG: Umweg = {
  pfad: 'vorschau.drehen',
  worte: ['0 Grad', '90 Grad', '180 Grad', '270 Grad'],
  hin: (text) => zahlAmAnfang(text) || 0,
  her: (grad) => `${Number(grad) || 0} Grad`,
};

export const RASTER: Umweg = {
  pfad: 'mosaicCols',
  worte: ['24', '32', '40', '48', '60', '80'],
  hin: (text) => zahlAmAnfang(text) || 48,
  her: (spalten) => String(spalten || 48),
};

export const EIGENES_BILD: Umweg = {
  pfad: 'druck.qrZiel',
  hin: (an) => (an ? 'bild' : 'galerie'),
  her: (ziel) => ziel !== 'galerie',
};

export const WEBCAM = 'Webcam (Standard)';
/** The screen lists cameras by name; the box only tells its own from those of the camera program. */
export const KAMERA: Umweg = {
  pfad: 'kamera.quelle',
  worte: [WEBCAM],
  hin: (name) => (name === WEBCAM || name === 'webcam' ? 'webcam' : name ? 'dslr' : undefined),
  her: (quelle, zuletzt) =>
    quelle === 'webcam' ? WEBCAM : zuletzt && zuletzt !== WEBCAM ? zuletzt : quelle,
};

export const MOSAIK: Umweg = {
  pfad: 'mosaicMode',
  hin: (an, alt) => (an ? 'photomosaic' : alt === 'photomosaic' ? 'grid' : alt),
  her: (modus) => modus === 'photomosaic',
};

/** Guests meet the notice on the form before the photo alone: switched on, it brings the form along. */
export const HINWEIS: Umweg = {
  pfad: 'survey',
  zeigt: 'survey.consent.enabled',
  hin(an, alt) {
    const survey = alt as Settings['survey'];
    return {
      ...survey,
      enabled: survey.enabled || an === true,
      consent: { ...survey.consent, enabled: an === true },
    };
  },
  her(wert) {
    const { consent, enabled } = wert as Settings['survey'];
    return enabled && consent.enabled;
  },
};

/**
 * The ground behind the guests is replaced in one way at a time, with a cloth or without: each row
 * switches its own on and off.
 */
export const freistellung = (ki: boolean): Umweg => ({
  pfad: 'greenscreen',
  zeigt: ki ? 'greenscreen.ki' : 'greenscreen.enabled',
  hin: (an, alt) => ({ ...(alt as Settings['greenscreen']), enabled: an === true, ki }),
  her(wert) {
    const greenscreen = wert as Settings['greenscreen'];
    return greenscreen.enabled && greenscreen.ki === ki;
  },
});

/** Holds a design or a picture, which no word can replace: the screen's word is only remembered. */
export const gemerkt = (pfad: Pfad): Umweg => ({
  pfad,
  hin: () => undefined,
  her: (wert, zuletzt) =>
    wert ?? (typeof zuletzt === 'string' && !zuletzt.startsWith('data:') ? zuletzt : null),
});
