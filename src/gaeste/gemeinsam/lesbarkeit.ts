import { kontrast, TINTE, WEISS } from '../../gemeinsam/farbe.ts';

/**
 * Whether guests can read an own look: any text on its ground from two metres, dark text on its
 * button, and the button itself on a dark ground.
 */
export function lesbarkeit({ grund, knopf }: { grund: string; knopf: string }) {
  const weiss = kontrast(grund, WEISS);
  const schwarz = kontrast(grund, TINTE);
  const hellerText = weiss >= schwarz;
  const aufGrund = Math.max(weiss, schwarz);
  const aufKnopf = kontrast(knopf, TINTE);
  const abstand = kontrast(knopf, grund);
  const grundGut = aufGrund >= 7;
  const knopfGut = aufKnopf >= 4.5;
  const abstandGut = !hellerText || abstand >= 4.5;
  return { hellerText, aufGrund, aufKnopf, abstand, grundGut, knopfGut, abstandGut };
}
