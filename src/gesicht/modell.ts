import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import type { Box } from '../box.ts';
import type { Galerieprojekt } from '../galerie/gemeinsam/projekt.ts';
import { MODELL_DATEI, MODELL_KOPF } from './gemeinsam/modell.ts';
import { MODELLORDNER, ORIGINALE } from './gemeinsam/originale.ts';

export type Genauigkeit = Galerieprojekt['genauigkeit'];

/** The network that describes faces on this box and on its guests' phones. */
export interface Gesichtsmodell {
  readonly modell: string;
  /** From this distance on, two faces are two people. */
  readonly grenzen: Readonly<Record<Genauigkeit, number>>;
}

const GRENZEN_ORIGINAL = { streng: 0.58, ausgewogen: 0.637, grosszuegig: 0.7 };
/**
 * The network that comes with the program tells faces apart less well. Nobody may see a stranger's
 * pictures, so it has to be surer, and misses some of the guest's own.
 */
const MITGELIEFERT: Gesichtsmodell = {
  modell: 'mitgeliefert-1',
  grenzen: { streng: 0.38, ausgewogen: 0.43, grosszuegig: 0.48 },
};

export function gesichtsmodell({ daten, vorab }: Pick<Box, 'daten' | 'vorab'>): Gesichtsmodell {
  const original = ORIGINALE.find(({ datei, sha256 }) => {
    const pfad = daten.pfad(MODELLORDNER, datei);
    if (!existsSync(pfad)) return false;
    const echt = createHash('sha256').update(readFileSync(pfad)).digest('hex') === sha256;
    if (!echt) console.error(`Gesichtsmodell: ${pfad} ist beschädigt und wird nicht benutzt.`);
    return echt;
  });
  const laufendes = original
    ? { modell: original.modell, grenzen: GRENZEN_ORIGINAL }
    : MITGELIEFERT;
  console.log(`Gesichtsmodell: ${laufendes.modell}`);

  vorab.get(`/gesicht/modelle/${MODELL_DATEI}`, (_, antwort, weiter) => {
    antwort.set(MODELL_KOPF, laufendes.modell);
    if (!original) return weiter();
    antwort.sendFile(original.datei, { root: daten.pfad(MODELLORDNER), maxAge: 0 });
  });
  return laufendes;
}
