import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

export const HOECHSTENS = 3;
const FENSTER_MS = 10 * 60_000;

export interface Anlauf {
  zeit: number;
  art: string;
  grund: string;
}

const datei = (datenordner: string) => join(datenordner, 'config', 'wiederanlauf.json');

function lesen(datenordner: string): Anlauf[] {
  try {
    const { anlaeufe } = JSON.parse(readFileSync(datei(datenordner), 'utf8'));
    return anlaeufe.filter((anlauf: Anlauf) => Number.isFinite(anlauf?.zeit));
  } catch {
    return [];
  }
}

/** A clock that was set back leaves restarts in the future; they must not hold the brake for days. */
const imFenster = (anlaeufe: Anlauf[], jetzt: number) =>
  anlaeufe.filter(({ zeit }) => Math.abs(jetzt - zeit) < FENSTER_MS);

/**
 * Asks whether the box may restart itself now, and counts it when it may. The count lives in a file
 * because it has to survive the restarts that it counts.
 */
export function erlauben(
  datenordner: string,
  art: string,
  grund: string,
  jetzt = Date.now(),
): { erlaubt: boolean; zahl: number; grund?: string } {
  const anlaeufe = imFenster(lesen(datenordner), jetzt);
  const zahl = anlaeufe.length;
  if (zahl >= HOECHSTENS) return { erlaubt: false, zahl };
  anlaeufe.push({ zeit: jetzt, art: String(art).slice(0, 20), grund: String(grund).slice(0, 300) });
  try {
    mkdirSync(join(datenordner, 'config'), { recursive: true });
    writeFileSync(datei(datenordner), JSON.stringify({ anlaeufe }, null, 2));
  } catch {
    // Without a counter there would be no brake.
    return { erlaubt: false, zahl, grund: 'Zähler nicht schreibbar' };
  }
  return { erlaubt: true, zahl: zahl + 1 };
}

export function stand(datenordner: string, jetzt = Date.now()) {
  const anlaeufe = lesen(datenordner);
  const zahl = imFenster(anlaeufe, jetzt).length;
  return {
    letzte: anlaeufe.slice(-5),
    imFenster: zahl,
    hoechstens: HOECHSTENS,
    gebremst: zahl >= HOECHSTENS,
  };
}
