import type { Response } from 'express';
import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import type { Aussehen, Welt } from '../gaeste/gemeinsam/aussehen.ts';
import { gemischt, kontrast, WEISS } from '../gemeinsam/farbe.ts';
import { farbe as farbwert } from '../gemeinsam/pruefen.ts';
import { finde } from './gemeinsam/anlaesse.ts';
import { musterBild } from './gemeinsam/muster.ts';
import { SCHRIFT_DATEI } from './gemeinsam/welt-schriften.ts';
import { fuer, palette, werte } from './gemeinsam/welten.ts';

const LESBAR = 4.5;

/**
 * A ground on which a phone's text can be read. The booth and the prints keep the world's own
 * colours: there the type is large.
 */
export function agsLesbar(grund: string, schrift: string, hellerGrund: boolean): string {
  if (!farbwert(grund) || !farbwert(schrift)) return grund;
  let farbe = grund;
  for (let i = 0; i < 20 && kontrast(farbe, schrift) < LESBAR; i++) {
    farbe = gemischt(farbe, hellerGrund ? WEISS : '#000000', 0.12);
  }
  return farbe.toUpperCase();
}

/** What the guest pages wear: the occasion's world, unless the operator chose another look. */
function weltAntwort(anlass: string, optik: string): Welt {
  const welt = fuer(anlass);
  if (!welt || finde(anlass)?.optik !== optik) return {};
  const { g, f, h, hellerGrund } = palette(welt);
  return {
    id: anlass,
    hell: hellerGrund,
    muster: musterBild(welt),
    schrift: Object.hasOwn(SCHRIFT_DATEI, welt.schrift) ? welt.schrift : '',
    werte: {
      ...werte(welt),
      '--k-violett': agsLesbar(g, h, hellerGrund),
      '--k-pink': agsLesbar(f, h, hellerGrund),
    },
  };
}

/** Two hundred phones ask at once, so the answer for an occasion and its look is kept. */
export function anlassWelt({ vorab, einstellungen }: Pick<Box, 'vorab' | 'einstellungen'>) {
  const welten = new Map<string, Welt>();
  function weltVon({ anlass, optik }: Settings): Welt {
    const schluessel = `${anlass || ''}|${optik}`;
    const welt = welten.get(schluessel) ?? weltAntwort(anlass, optik);
    welten.set(schluessel, welt);
    return welt;
  }

  vorab.get('/api/anlass-welt', (anfrage, antwort: Response<Welt>) => {
    const welt = weltVon(einstellungen.gastsicht(anfrage));
    antwort.set('Cache-Control', 'no-cache').json(welt);
  });

  // As a script, it is there before a page paints anything: a guest's first look is the right one.
  vorab.get('/aussehen.js', (anfrage, antwort) => {
    const gilt = einstellungen.gastsicht(anfrage);
    const { optik, optikEigen } = gilt;
    const aussehen: Aussehen = { optik, optikEigen, welt: weltVon(gilt) };
    antwort.type('js').set('Cache-Control', 'no-cache');
    antwort.send(`window.vlAussehen = ${JSON.stringify(aussehen)};`);
  });
}
