import type { Box } from '../box.ts';
import { type Ablage, ablage } from '../kern/ablage.ts';
import { FELD_HOECHSTENS } from './gemeinsam/einstellungen.ts';

/** Which field of the photo wall belongs to which photo, by file name. */
export interface Wandplaetze {
  /** The one map in memory. Whoever changes it saves it. */
  wandPlaetzeLesen(): Map<string, number>;
  sichern: Ablage['sichern'];
}

export const istFeld = (wert: unknown): wert is number =>
  Number.isInteger(wert) && (wert as number) >= 0 && (wert as number) <= FELD_HOECHSTENS;

export function wandplaetze({ daten, plan }: Pick<Box, 'daten' | 'plan'>): Wandplaetze {
  const datei = daten.pfad('config', 'wand-plaetze.json');
  let plaetze: Map<string, number> | undefined;
  const wandPlaetzeLesen = () => {
    plaetze ??= new Map(Object.entries(daten.loadJson<Record<string, number>>(datei, {}) ?? {}));
    return plaetze;
  };
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => Object.fromEntries(wandPlaetzeLesen()) },
  );
  return { wandPlaetzeLesen, sichern };
}
