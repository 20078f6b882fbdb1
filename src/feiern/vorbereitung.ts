import type { Response } from 'express';
import type { Box } from '../box.ts';
import { partytag } from '../gemeinsam/tage.ts';
import type { Feierauswahl } from './gemeinsam/antworten.ts';

/** For whom people prepare something. */
export interface Vorbereitung {
  fuerWen(): Feierauswahl;
}

/** So many photos are taken to try the booth out; at a party there are more. */
const PROBEFOTOS = 10;

/**
 * What is prepared while no party runs is for the next planned one. Whatever belongs to one party asks
 * here, and its page says for which.
 */
export function vorbereitung({
  app,
  fotos,
  zugang,
}: Pick<Box, 'app' | 'fotos' | 'zugang'>): Vorbereitung {
  /** Without a project, a party runs once its guests take photos. */
  function wirdFotografiert(): boolean {
    const heute = partytag();
    const ihres = fotos.fotoFeierFilter();
    const heutige = fotos.fotoIndexLesen().filter((f) => partytag(f.time) === heute && ihres(f));
    return heutige.length > PROBEFOTOS;
  }

  function fuerWen(): Feierauswahl {
    const laufende = fotos.feierVon(fotos.feierJetzt());
    const letzte = fotos.feierVon(fotos.letzteFeier());
    const laeuft = fotos.istEvent(laufende.id);
    // Ended by hand during its night, it is still nobody else's.
    const vonHeute = letzte.datum === partytag();
    const jetzt = !laeuft && vonHeute ? letzte : laufende;
    const kommende = fotos.kommendeFeiern().filter(({ id }) => id !== jetzt.id);
    const naechste = laeuft || vonHeute || wirdFotografiert() ? jetzt : (kommende[0] ?? jetzt);
    return { feiern: [jetzt, ...kommende], gemeint: naechste.id, laeuft };
  }

  app.get('/api/feiern/fuer-wen', zugang.requireKey, (_, antwort: Response<Feierauswahl>) => {
    antwort.json(fuerWen());
  });

  return { fuerWen };
}
