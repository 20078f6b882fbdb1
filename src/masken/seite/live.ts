/**
 * Costumes over the live picture. They are drawn at the display's pace; faces are found as fast as
 * the computer manages, beside the page. A slow one lets the costumes follow less often.
 */
import { bildlauf, type Lauf, leeren, stiftVon } from '../../seite/leinwand.ts';
import { zierde } from '../../seite/zierde.ts';
import { type Handpunkte, haendeZuordnen } from '../gemeinsam/haende.ts';
import type { Spur } from '../gemeinsam/spuren.ts';
import { reihenfolge, sucher } from '../gemeinsam/suche.ts';
import type { Maskenwahl } from '../gemeinsam/wahl.ts';
import { type Hintergrundsuche, hintergrundsuche } from './arbeiter.ts';
import type { Fund } from './nachrichten.ts';
import { rasterFassung } from './raster.ts';
import { gesichterIn } from './seitenmodell.ts';
import { brauchtHaende, leute, stand, vergessen, zeichnen } from './stand.ts';

export interface Liveoptionen {
  video: HTMLVideoElement;
  /** Lies exactly over the video. */
  leinwand: HTMLCanvasElement;
  wahl: () => Maskenwahl | null;
}

const HALTEN_MS = 700;
/** Whoever waits longer for an answer will not get one. */
const STILLE_MS = 2000;
const BUDGET_SEITE = 40;
const BUDGET_ARBEITER = 60;
const HAND_BREITE = 512;

let optionen: Liveoptionen | null = null;
let lauf: Lauf | undefined;
let arbeiter: Hintergrundsuche | undefined;
let gesendet = 0;
/** When the last answer came, and how long after the one before. */
let beantwortet = 0;
let abstand = 0;
let ruheBis = 0;
const suche = sucher();

/**
 * How long people stay unseen. A slow computer may look for a single head between two answers, and
 * must not lose the others until it is their turn again.
 */
const halten = (t: number): number => {
  const takt = Math.min(STILLE_MS, Math.max(abstand, t - beantwortet));
  return Math.max(HALTEN_MS, (2 + leute.liste.length) * takt);
};

// Figures of the last full second

const zaehler = { seit: 0, funde: 0, bilder: 0, ms: 0 };
const werte = { bps: 0, bpsBild: 0, msErkennung: 0 };

function messen(jetzt: number): void {
  zaehler.bilder += 1;
  const vergangen = jetzt - zaehler.seit;
  if (vergangen <= 1000) return;
  const jeSekunde = (zahl: number) => Math.round((zahl * 10_000) / vergangen) / 10;
  werte.bps = jeSekunde(zaehler.funde);
  werte.bpsBild = jeSekunde(zaehler.bilder);
  werte.msErkennung = zaehler.funde ? Math.round(zaehler.ms / zaehler.funde) : 0;
  Object.assign(zaehler, { seit: jetzt, funde: 0, bilder: 0, ms: 0 });
}

export const messwerte = () => ({
  ...werte,
  gesichter: leute.liste.length,
  haende: stand.haende.length,
  worker: arbeiter?.brauchbar() ?? false,
});

// Finding

/** Whose heads the search under way looks for, in its order. */
let gesucht: readonly Spur[] = [];

function uebernehmen(funde: readonly Fund[], haende: Handpunkte[] | null, ms: number): void {
  zaehler.funde += 1;
  zaehler.ms += ms;
  if (!optionen) return;
  const t = performance.now();
  abstand = t - beantwortet;
  beantwortet = t;
  leute.zuordnen(funde, t, halten(t));
  // The search may have ended early, but it came as far as the last head that it found.
  const letzter = Math.max(0, ...funde.map(({ kopf = 0 }) => kopf));
  leute.vermissen(gesucht.slice(0, letzter + 1), t, HALTEN_MS);
  if (haende) stand.haende = haendeZuordnen(stand.haende, haende, t);
  veraltet = true;
}

function suchen(video: HTMLVideoElement, wahl: Maskenwahl): void {
  const bild = { b: video.videoWidth, h: video.videoHeight, drehung: stand.drehung };
  if (arbeiter?.frei()) {
    gesucht = reihenfolge(leute.liste);
    gesendet += 1;
    const hand = gesendet % 2 === 0 && brauchtHaende(wahl) ? HAND_BREITE : 0;
    arbeiter.suchen(video, suche.auftrag(leute.liste, bild, BUDGET_ARBEITER), hand);
  } else if (!arbeiter?.brauchbar() && performance.now() >= ruheBis) {
    gesucht = reihenfolge(leute.liste);
    const anfang = performance.now();
    const funde = gesichterIn(video, suche.auftrag(leute.liste, bild, BUDGET_SEITE));
    const ms = performance.now() - anfang;
    // Half of the time belongs to the picture and to the guest's finger.
    ruheBis = anfang + 2 * ms;
    uebernehmen(funde, null, ms);
  }
}

// Drawing

/** What is on the surface; while nothing of it changes, there is nothing to draw. */
let gemalt: { wahl?: Maskenwahl | null; teile?: number } = {};
let veraltet = true;

function malen({ video, leinwand, wahl: waehlen }: Liveoptionen): void {
  const wahl = waehlen();
  if (!wahl || video.readyState < video.HAVE_CURRENT_DATA || !video.videoWidth) {
    if (gemalt.wahl) leeren(stiftVon(leinwand));
    gemalt = {};
    vergessen();
    return;
  }
  if (leinwand.width !== video.videoWidth || leinwand.height !== video.videoHeight) {
    leinwand.width = video.videoWidth;
    leinwand.height = video.videoHeight;
    veraltet = true;
  }
  suchen(video, wahl);
  const t = performance.now();
  if (leute.verfallen(t, halten(t))) veraltet = true;
  const haende = stand.haende.filter((h) => t - h.zuletzt < 1.5 * halten(t));
  if (haende.length < stand.haende.length) veraltet = true;
  stand.haende = haende;

  if (!veraltet && gemalt.wahl === wahl && gemalt.teile === rasterFassung()) return;
  veraltet = false;
  gemalt = { wahl, teile: rasterFassung() };
  const stift = stiftVon(leinwand);
  leeren(stift);
  zeichnen(stift, wahl);
}

/** Starts the live costumes, or changes what a running loop draws on. */
export function live(neue: Liveoptionen): void {
  optionen = neue;
  veraltet = true;
  arbeiter ??= hintergrundsuche(({ funde, haende, ms }) => uebernehmen(funde, haende, ms));
  lauf ??= bildlauf('Gesichtsfilter', (jetzt) => {
    // One picture that fails leaves the costumes out once, not for the evening.
    zierde('Gesichtsfilter', () => optionen && malen(optionen));
    messen(jetzt);
    return true;
  });
}

export function stopp(): void {
  lauf?.stop();
  lauf = undefined;
  if (optionen) leeren(stiftVon(optionen.leinwand));
  optionen = null;
  gemalt = {};
  vergessen();
}
