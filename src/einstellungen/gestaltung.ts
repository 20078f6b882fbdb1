/*
 * Checks what the operator designs: free guest screens, playlist slides and an own look. Screens
 * and slides are repaired where possible, with defaults for unusable fields, and come back as null
 * or an empty list when nothing is left. The look is stricter: missing or unreadable colours are
 * refused with an error that tells the operator why.
 */
import { LOOK_SCHRIFTEN, type LookSchrift } from '../gaeste/gemeinsam/looks.ts';
import { kontrast, TINTE, WEISS } from '../gemeinsam/farbe.ts';
import {
  alsSatz,
  alsText,
  alsZahl,
  beschriftung,
  bild,
  einsVon,
  farbe,
  istSatz,
  klemmen,
  liste,
  satz,
  sonst,
  zahlwert,
} from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { PLAYLIST_THEMES } from './gemeinsam/kennungen.ts';
import type { Bildschirm, Folie, Settings } from './gemeinsam/vorgaben.ts';

const ANIMATIONEN = ['none', 'pulse', 'spin3d', 'float', 'glow', 'slide', 'spinfloat'] as const;
const element = satz({
  type: alsText,
  content: beschriftung(120),
  x: sonst(zahlwert(0, 1), 0.5),
  y: sonst(zahlwert(0, 1), 0.5),
  size: sonst(zahlwert(10, 300), 60),
  color: sonst(farbe, '#f6f1e7'),
  font: sonst(einsVon('display', 'ui'), 'display'),
  anim: sonst(einsVon(...ANIMATIONEN), 'none'),
  speed: sonst(zahlwert(0.25, 4), 1),
});

/** The free elements of a designed guest screen; `null` when none is left. */
function elementePruefen(wert: unknown): Bildschirm['elements'] | null {
  const elemente = liste(12, element, ({ type }) => type === 'text' || type === 'logo')(wert);
  return elemente?.length ? elemente : null;
}

/** A designed guest screen. Whatever is none stands for the built-in design, never an empty one. */
export function bildschirm(wert: unknown): Bildschirm | null {
  const elements = istSatz(wert) ? elementePruefen(wert.elements) : null;
  // Null passes straight through, so a screen without elements is never returned.
  return elements && { elements };
}

/** The slides of the advertising playlist. */
export function cleanSlides(wert: unknown): Folie[] {
  return liste(30, folie, (f) => Boolean(f.image || f.title || f.subtitle))(wert) ?? [];
}

function folie(wert: unknown, stelle: number): Folie {
  const von = alsSatz(wert);
  // The position keeps apart slides that get their id within the same millisecond.
  const id = alsText(von.id) || `sl_${stelle}_${Date.now().toString(36)}`;
  // Zero counts as missing and becomes 6; after that 1 is raised to 2 and 90 lowered to 60.
  const duration = klemmen(alsZahl(von.duration) || 6, 2, 60);
  // Any type other than `image` ends up as a text slide.
  if (von.type === 'image') {
    const image = bild(4_000_000)(von.image) ?? '';
    return { type: 'image', id, duration, image, caption: beschriftung(80)(von.caption) };
  }
  return {
    type: 'text',
    id,
    duration,
    title: beschriftung(60)(von.title),
    subtitle: beschriftung(120)(von.subtitle),
    theme: einsVon(...PLAYLIST_THEMES)(von.theme) ?? 'dark',
  };
}

export const SCHRIFTEN = Object.keys(LOOK_SCHRIFTEN) as LookSchrift[];

/** The operator's own look, taken only when guests can read it. */
export function eigenerLook(wert: unknown, alt?: Settings['optikEigen']) {
  if (!istSatz(wert)) return undefined;
  // New fields lie over the stored ones, so changing one colour is judged together with the colour
  // that stays.
  const wunsch: Record<string, unknown> = { ...alt, ...wert };
  const grund = farbe(wunsch.grund)?.toUpperCase();
  const knopf = farbe(wunsch.knopf)?.toUpperCase();
  if (!grund || !knopf) throw new Ablehnung(400, 'Farben bitte als #RRGGBB angeben.');

  const weiss = kontrast(grund, WEISS);
  const schwarz = kontrast(grund, TINTE);
  // One of the two text colours must reach 7: contrasts of 6.9 and 3 are refused, 7 and 3 pass.
  if (Math.max(weiss, schwarz) < 7) {
    throw new Ablehnung(
      400,
      'Auf dieser Grundfarbe ist weder weiße noch dunkle Schrift gut lesbar.',
    );
  }
  if (kontrast(knopf, TINTE) < 4.5) {
    throw new Ablehnung(400, 'Die Knopffarbe ist zu dunkel für dunkle Schrift.');
  }
  // Applies only where white text suits the ground at least as well as dark text; on a lighter
  // ground the button is not compared with it.
  if (weiss >= schwarz && kontrast(knopf, grund) < 4.5) {
    throw new Ablehnung(400, 'Die Knopffarbe hebt sich zu wenig von der Grundfarbe ab.');
  }
  // An unknown font does not refuse the look, unlike a bad colour; it falls back to `archivo`.
  const schrift = einsVon(...SCHRIFTEN)(wunsch.schrift) ?? 'archivo';
  return { grund, knopf, schrift, versal: wunsch.versal === true };
}
