/** The little film of the evening: a title, the album's pictures one after the other, a farewell. */
import { mittag, partytag } from '../../gemeinsam/tage.ts';
import { jemandFehlt, type Kopf } from '../../gesicht/gemeinsam/ausschnitt.ts';
import { fuellen } from '../../gesicht/seite/fuellen.ts';
import { bewegungRuht, bildlauf, type Lauf, stiftVon } from '../../seite/leinwand.ts';
import { i18n } from '../public/sprache.ts';
import { auchEnglisch } from './uebersetzen.ts';
import { GRUND, umgebung } from './umgebung.ts';

export interface Szene {
  bild: HTMLImageElement;
  koepfe: readonly Kopf[];
  /** What surrounds a picture that does not fill the film. */
  umgebung?: HTMLCanvasElement;
}

export interface Film {
  szenen: readonly Szene[];
  eventname: string;
  /** How many pictures the whole album holds. */
  bilder: string;
  marke: string;
  /** Colour of what shines, readable on the film's dark ground. */
  akzent: string;
}

export const [BREITE, HOEHE] = [720, 1280];
const SZENEN_HOECHSTENS = 11;
const [ANFANG, JE_BILD, BLENDE, ENDE] = [2000, 1500, 450, 2200];

/** How a picture that fills the film moves: closer, and to one side. */
const [WEIT, NAH, SEITLICH] = [1.04, 1.12, 24];
const AM_NAECHSTEN = NAH + SEITLICH / BREITE;

/** A narrower picture is a strip: the people on it are too small for the box to find their heads. */
const STREIFEN = 0.5;

const GROSS_DATUM = { day: 'numeric', month: 'long', year: 'numeric' } as const;

export const laenge = ({ szenen }: Film): number => ANFANG + JE_BILD * szenen.length + ENDE;

/** A few of many, spread evenly from the first to the last. */
export function auswahl<T>(alle: readonly T[]): T[] {
  if (alle.length <= SZENEN_HOECHSTENS) return [...alle];
  const schritte = SZENEN_HOECHSTENS - 1;
  return Array.from(
    { length: SZENEN_HOECHSTENS },
    (_, k) => alle[Math.round((k * (alle.length - 1)) / schritte)]!,
  );
}

type Stift = CanvasRenderingContext2D;

function zeile(stift: Stift, text: string, y: number, px: number, farbe: string, deckung: number) {
  stift.globalAlpha = deckung;
  stift.fillStyle = farbe;
  stift.textAlign = 'center';
  stift.font = `800 ${px}px system-ui, sans-serif`;
  stift.fillText(text, BREITE / 2, y, BREITE - 80);
}

/** Prepares a picture for the upright film, which it fills unless that would cut somebody off. */
export function szene(bild: HTMLImageElement, koepfe: readonly Kopf[]): Szene {
  const [rahmen, form] = [BREITE / HOEHE, bild.naturalWidth / bild.naturalHeight];
  const fuellt = form > STREIFEN && !jemandFehlt(koepfe, form, rahmen, AM_NAECHSTEN);
  if (fuellt) return { bild, koepfe };
  const malen = (stift: Stift, b: number, h: number) =>
    fuellen(stift, bild, koepfe, { x: 0, y: 0, b, h });
  return { bild, koepfe, umgebung: umgebung(rahmen, malen) };
}

function bildMalen(stift: Stift, { bild, koepfe, umgebung }: Szene, i: number, ms: number): void {
  const t = ms / (JE_BILD + BLENDE);
  const { naturalHeight: h, naturalWidth: b } = bild;
  const seitlich = SEITLICH * (t - 0.5) * (i % 2 === 0 ? -1 : 1);
  stift.globalAlpha = Math.min(1, ms / BLENDE);
  if (umgebung) {
    stift.drawImage(umgebung, 0, 0, BREITE, HOEHE);
    const mass = Math.min(BREITE / b, HOEHE / h) * (0.95 + 0.05 * t);
    stift.drawImage(bild, (BREITE - b * mass) / 2, (HOEHE - h * mass) / 2, b * mass, h * mass);
    return;
  }
  const mass = WEIT + (NAH - WEIT) * t;
  fuellen(stift, bild, koepfe, {
    x: (BREITE * (1 - mass)) / 2 + seitlich,
    y: (HOEHE * (1 - mass)) / 2 - 18 * (t - 0.5),
    b: BREITE * mass,
    h: HOEHE * mass,
  });
}

/** The film's picture at a time from its start. */
export function malen(stift: Stift, film: Film, ms: number): void {
  const { akzent, bilder, eventname, marke, szenen } = film;
  stift.globalAlpha = 1;
  stift.fillStyle = GRUND;
  stift.fillRect(0, 0, BREITE, HOEHE);

  if (ms < ANFANG + BLENDE) {
    const a = ms < ANFANG ? Math.min(1, ms / 500) : 1 - (ms - ANFANG) / BLENDE;
    zeile(stift, auchEnglisch('Mein Abend'), 620, 104, '#fff', a);
    zeile(stift, eventname, 700, 44, akzent, 0.85 * a);
    zeile(
      stift,
      mittag(partytag()).toLocaleDateString(i18n.lang, GROSS_DATUM),
      756,
      30,
      '#fff',
      0.6 * a,
    );
  }

  for (const [i, bild] of szenen.entries()) {
    const seit = ms - ANFANG - JE_BILD * i;
    if (seit >= 0 && seit < JE_BILD + BLENDE) bildMalen(stift, bild, i, seit);
  }

  const seitEnde = ms - ANFANG - JE_BILD * szenen.length;
  if (seitEnde >= 0) {
    const b = Math.min(1, seitEnde / 500);
    stift.globalAlpha = 0.75 * b;
    stift.fillStyle = GRUND;
    stift.fillRect(0, 0, BREITE, HOEHE);
    zeile(stift, bilder, 630, 92, akzent, b);
    zeile(stift, auchEnglisch('Danke für den Abend'), 700, 46, '#fff', b);
    zeile(stift, marke, 1190, 30, '#fff', 0.7 * b);
  }

  stift.globalAlpha = 0.9;
  stift.strokeStyle = akzent;
  stift.lineWidth = 10;
  stift.strokeRect(5, 5, BREITE - 10, HOEHE - 10);
}

/** Whoever wants less motion sees each part as one still picture, without the one before it. */
const standbild = (ms: number): number =>
  ms < ANFANG ? ANFANG / 2 : ANFANG + (Math.floor((ms - ANFANG) / JE_BILD) + 0.5) * JE_BILD;

/** Plays from the start and says how far it is, from 0 to 1. */
export function abspielen(
  leinwand: HTMLCanvasElement,
  film: Film,
  beiStand: (anteil: number) => void,
): Lauf {
  const stift = stiftVon(leinwand);
  const [ganz, still] = [laenge(film), bewegungRuht()];
  let beginn: number | undefined;
  return bildlauf('Rückblick', (jetzt) => {
    beginn ??= jetzt;
    const ms = Math.min(ganz, jetzt - beginn);
    malen(stift, film, still ? Math.min(ganz, standbild(ms)) : ms);
    beiStand(ms / ganz);
    return ms < ganz;
  });
}
