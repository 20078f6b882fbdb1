import type { Response } from 'express';
import type { Box } from '../box.ts';
import type { Feierauswahl } from './gemeinsam/antworten.ts';

/**
 * What is prepared while no party runs is for the next planned one. Whatever belongs to one party asks
 * here, and its page says for which.
 */
export function vorbereitung({
  app,
  einstellungen,
  fotos,
  zugang,
}: Pick<Box, 'app' | 'einstellungen' | 'fotos' | 'zugang'>) {
  einstellungen.naechsteFeierAus(() => fotos.kommendeFeiern()[0]);

  app.get('/api/feiern/fuer-wen', zugang.requireKey, (_, antwort: Response<Feierauswahl>) => {
    const laufende = fotos.feierJetzt();
    antwort.json({
      feiern: [fotos.feierVon(laufende), ...fotos.kommendeFeiern()],
      gemeint: fotos.fuerWen(),
      laeuft: fotos.istEvent(laufende),
    });
  });
}
