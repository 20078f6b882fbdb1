/**
 * The occasions' own moments: a countdown and a celebration for each of nine. The countdown
 * library plays them on its stage when the page carries this script.
 */
import { NAMEN } from '../../anlaesse/gemeinsam/anlass-namen.ts';
import { hat } from '../../gemeinsam/nachschlagen.ts';
import { bewegungRuht, bildlauf, type Lauf, leeren } from '../../seite/leinwand.ts';
import { BILDER } from '../seite/momente/countdowns.ts';
import { zeichenzeug } from '../seite/momente/grund.ts';
import { BAUER, naechstesBild } from '../seite/momente/jubel.ts';
import { type Sekundenlauf, sekundenbild } from '../seite/sekundenbild.ts';

export type MomentCountdown = keyof typeof BILDER;
export type MomentCheese = keyof typeof BAUER;

/** What operators read for the moments that stand in a table. */
const namenVon = <K extends string>(
  tabelle: Record<K, unknown>,
  namen: NoInfer<Record<K, string>>,
) =>
  Object.fromEntries((Object.keys(tabelle) as K[]).map((id) => [id, namen[id]])) as Record<
    K,
    string
  >;
const namenCountdown = namenVon(BILDER, NAMEN.countdown);
const namenCheese = namenVon(BAUER, NAMEN.cheese);

/** Starts an occasion's countdown behind the number; nothing for an id that is none of them. */
function countdown(stil: string, buehne: HTMLElement, von: number): Sekundenlauf | undefined {
  if (!hat(BILDER, stil)) return undefined;
  const zeug = zeichenzeug(buehne, 1);
  const lauf = sekundenbild(`countdown ${stil}`, zeug, von, 600, BILDER[stil](zeug, von));
  buehne.dataset.moment = stil;
  return lauf;
}

/** Starts an occasion's celebration in front of everything; nothing when motion is unwanted. */
function jubel(art: string, buehne: HTMLElement): (Lauf & { zahl: number }) | undefined {
  if (!hat(BAUER, art) || bewegungRuht()) return undefined;
  const zeug = zeichenzeug(buehne, 5);
  let teile = BAUER[art](zeug);
  const zahl = teile.length;
  const lauf = bildlauf(art, (jetzt) => {
    leeren(zeug.stift);
    teile = naechstesBild(zeug, teile, jetzt);
    return teile.length > 0;
  });
  buehne.dataset.momentCheese = art;
  return {
    zahl,
    stop() {
      lauf.stop();
      zeug.leinwand.remove();
    },
  };
}

const momente = {
  countdowns: Object.keys(BILDER) as MomentCountdown[],
  cheese: Object.keys(BAUER) as MomentCheese[],
  namenCountdown,
  namenCheese,
  countdown,
  jubel,
};
export type Momente = typeof momente;

declare global {
  interface Window {
    VelmarisMomente?: Momente;
  }
}
window.VelmarisMomente = momente;
