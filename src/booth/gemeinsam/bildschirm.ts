import {
  alsText,
  beschriftung,
  einsVon,
  farbe,
  istSatz,
  liste,
  satz,
  sonst,
  zahlwert,
} from '../../gemeinsam/pruefen.ts';
import { ANIMATIONEN, type Animation, HOECHSTENS } from './gestaltung.ts';

/** A designed guest screen: its elements stand at fractions of the screen. */
export interface Bildschirm {
  elements: Record<string, unknown>[];
}

const animationen = Object.keys(ANIMATIONEN) as Animation[];
const element = satz({
  type: alsText,
  content: beschriftung(120),
  x: sonst(zahlwert(0, 1), 0.5),
  y: sonst(zahlwert(0, 1), 0.5),
  size: sonst(zahlwert(10, 300), 60),
  color: sonst(farbe, '#f6f1e7'),
  font: sonst(einsVon('display', 'ui'), 'display'),
  anim: sonst(einsVon(...animationen), 'none'),
  speed: sonst(zahlwert(0.25, 4), 1),
});

/** The free elements of a designed guest screen; `null` when none is left. */
function elementePruefen(wert: unknown): Bildschirm['elements'] | null {
  const elemente = liste(
    HOECHSTENS,
    element,
    ({ type }) => type === 'text' || type === 'logo',
  )(wert);
  return elemente?.length ? elemente : null;
}

/** A designed guest screen. Whatever is none stands for the built-in design, never an empty one. */
export function bildschirm(wert: unknown): Bildschirm | null {
  const elements = istSatz(wert) ? elementePruefen(wert.elements) : null;
  return elements && { elements };
}
