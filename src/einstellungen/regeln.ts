/*
 * Puts together the table that maps each settings key to its rule. `regelnMit` starts with the
 * rules declared in `EINSTELLUNGEN`, lays those of `HIER` over them and adds `melden` last, so for
 * the same key the later one wins. A rule returns the cleaned value, or undefined to keep the old
 * one; an `Ablehnung` refuses the request with a status and a message for the operator.
 */
import { existsSync } from 'node:fs';
import { isAbsolute } from 'node:path';
import { finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import { FOTOS } from '../fotos/gemeinsam/einstellungen.ts';
import { lesbarkeit } from '../gaeste/gemeinsam/lesbarkeit.ts';
import { OPTIKSCHRIFTEN, type Optikschrift } from '../gaeste/gemeinsam/optiken.ts';
import {
  alsSatz,
  einsVon,
  farbe,
  felder,
  istSatz,
  jaNein,
  klemmen,
  mitFeldern,
  oderNull,
  text,
  zahlAmAnfang,
} from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { bereinigen } from '../marke/gemeinsam/regeln.ts';
import { webseiteSaeubern } from '../webseite/gemeinsam/webseite.ts';
import { MELDEN_FELDER } from '../zentrale/gemeinsam/einstellungen.ts';
import { EINSTELLUNGEN, type Regeln, type Settings } from './gemeinsam/vorgaben.ts';
import { kioskPin } from './kiosk.ts';

const SCHRIFTEN = Object.keys(OPTIKSCHRIFTEN) as Optikschrift[];

/** The operator's own look, taken only when guests can read it. */
function eigeneOptik(wert: unknown, alt?: Settings['optikEigen']) {
  if (!istSatz(wert)) return undefined;
  // The stored look fills what was not sent, so a new button colour alone is checked against the
  // ground already in use.
  const wunsch: Record<string, unknown> = { ...alt, ...wert };
  const grund = farbe(wunsch.grund)?.toUpperCase();
  const knopf = farbe(wunsch.knopf)?.toUpperCase();
  if (!grund || !knopf) throw new Ablehnung(400, 'Farben bitte als #RRGGBB angeben.');

  const { grundGut, knopfGut, abstandGut } = lesbarkeit({ grund, knopf });
  if (!grundGut) {
    throw new Ablehnung(
      400,
      'Auf dieser Grundfarbe ist weder weiße noch dunkle Schrift gut lesbar.',
    );
  }
  if (!knopfGut) {
    throw new Ablehnung(400, 'Die Knopffarbe ist zu dunkel für dunkle Schrift.');
  }
  if (!abstandGut) {
    throw new Ablehnung(400, 'Die Knopffarbe hebt sich zu wenig von der Grundfarbe ab.');
  }
  // A font that is not known doesn't refuse the look but becomes "archivo"; `versal` needs a real
  // `true`.
  const schrift = einsVon(...SCHRIFTEN)(wunsch.schrift) ?? 'archivo';
  return { grund, knopf, schrift, versal: wunsch.versal === true };
}

/** Rules that refuse a request, look at the box itself, or are too large for every page to carry. */
const HIER: Regeln = {
  marke: (wert, alt) => {
    if (!istSatz(wert)) return undefined;
    try {
      return bereinigen(wert, alt);
    } catch (fehler) {
      // The message reaches the operator as it was thrown; the wrapping adds the status 400.
      throw new Ablehnung(400, (fehler as Error).message);
    }
  },
  // An empty text clears the occasion, while an unknown one gives undefined and so changes
  // nothing.
  anlass: (wert) => (wert === '' ? '' : finde(wert)?.id),
  webseite: oderNull((wert) => (istSatz(wert) ? webseiteSaeubern(wert) : undefined)),
  nachBild: mitFeldern(FOTOS.nachBild.regel?.felder, (wert, alt, um, block) => {
    if (!istSatz(wert)) return undefined;
    if (!um.lokal) {
      throw new Ablehnung(
        403,
        'Der Programmaufruf lässt sich nur am Box-Rechner selbst einstellen.',
      );
    }
    const neu = FOTOS.nachBild.regel?.(wert, alt, um, block);
    // Empty or false when no program was sent or it is being cleared; the file is then not looked
    // for.
    const pfad = typeof wert.programm === 'string' && neu?.programm;
    if (pfad && !(isAbsolute(pfad) && existsSync(pfad))) {
      throw new Ablehnung(400, 'Das Programm wurde nicht gefunden. Bitte den vollen Pfad angeben.');
    }
    // Clearing the program also switches the call off, so one entered later doesn't start by
    // itself.
    return neu && { ...neu, enabled: neu.enabled && neu.programm !== '' };
  }),
  optikEigen: eigeneOptik,
  kiosk: mitFeldern({ enabled: jaNein, pin: text(12) }, (wert, alt, um, block) => {
    // The PIN is left out of the field rules and goes through `kioskPin`, whose result is spread
    // last and wins.
    const neu = felder<Settings['kiosk']>({ enabled: jaNein })(wert, alt, um, block);
    return neu && { ...neu, ...kioskPin(alsSatz(wert).pin) };
  }),
};

/** What every key takes. How often the central service may be asked depends on where it stands. */
export const regelnMit = (pulsUntergrenzeS: (url: string) => number): Regeln => ({
  ...(Object.fromEntries(
    Object.entries(EINSTELLUNGEN).flatMap(([name, { regel }]) => (regel ? [[name, regel]] : [])),
  ) as Regeln),
  ...HIER,
  melden: felder<Settings['melden']>({
    ...MELDEN_FELDER,
    puls: (wert, _alt, _um, { url }) => {
      const sekunden = zahlAmAnfang(wert);
      // An address with a lower limit of 10 turns "5s" into 10, and 500 ends at 120. Zero,
      // negative numbers and text without a leading number give 0 instead of the lower limit.
      return sekunden > 0 ? klemmen(sekunden, pulsUntergrenzeS(url), 120) : 0;
    },
  }),
});
