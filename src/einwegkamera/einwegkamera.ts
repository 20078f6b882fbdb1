import type { Box } from '../box.ts';
import { ausloesen } from './ausloesen.ts';
import { kamerabestand } from './bestand.ts';
import { kameraverwaltung } from './betreiber.ts';
import { kameraVonFern } from './fern.ts';
import { gaestekamera } from './gaeste.ts';
import { titelbilder } from './titelbild.ts';

/**
 * Guests' phones as disposable cameras. Their shots lie among the photos of the box, seen by the
 * operator alone until the film is developed.
 */
export function einwegkamera(
  box: Pick<
    Box,
    | 'app'
    | 'aufnahme'
    | 'auftraege'
    | 'bilddienst'
    | 'daten'
    | 'drucker'
    | 'fehler'
    | 'fernauftraege'
    | 'fotos'
    | 'hub'
    | 'mass'
    | 'nutzung'
    | 'plan'
    | 'sendungen'
    | 'settings'
    | 'speicherplatz'
    | 'zugang'
  >,
) {
  const bestand = kamerabestand(box);
  const titel = titelbilder(box);
  kameraverwaltung(box, bestand, titel);
  gaestekamera(box, bestand, titel);
  ausloesen(box, bestand);
  kameraVonFern(box, bestand);
}
