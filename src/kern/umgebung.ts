import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { RAHMEN_URSPRUENGE } from '../gemeinsam/konfiguration.ts';

/** What is fixed while the server starts. Only the port changes: to the one really bound. */
export interface Umgebung {
  port: number;
  readonly portWunsch: number;
  /** Public base address behind a tunnel or proxy; empty when there is none. */
  readonly publicBase: string;
  readonly edition: 'desktop' | 'cloud';
  /** Printing and hardware exist only where the booth itself runs. */
  readonly canPrint: boolean;
  /** Version of the installed program, never that of a content package. */
  readonly appVersion: string;
  /** Version of the pages that are served; differs from `appVersion` under a content package. */
  readonly inhaltVersion: string;
  readonly datenOrdner: string;
  readonly programmOrdner: string;
  /** The shipped program's folder, when the server runs from a content package. */
  readonly mitgeliefert: string | null;
  /** Whether the desktop shell started this server. Every shell, however old, names its folder. */
  readonly inHuelle: boolean;
  readonly frameAncestors: string;
  readonly inhaltTaktMs: number;
  /** Path of a plan that stands in for the printers; empty on a real box. */
  readonly druckPruefung: string;
  /** Whether the real central service may be asked: by booths, not by a server that runs alone. */
  readonly zentrale: boolean;
  /** Somebody has switched it off, also for problem reports. */
  readonly zentraleAus: boolean;
  /** `chromium` lets a server without the desktop shell describe faces in the machine's own browser. */
  readonly gesichtsrechner: string;
}

function fassung(ordner: string): string {
  try {
    return String(JSON.parse(readFileSync(join(ordner, 'package.json'), 'utf8')).version ?? '');
  } catch {
    return '';
  }
}

export function umgebung(
  programmOrdner: string,
  env: Record<string, string | undefined> = process.env,
): Umgebung {
  const wert = (name: string) => env[`VELMARIS_${name}`] || env[`TAVIK_${name}`] || '';
  const mitgeliefert = wert('MITGELIEFERT');
  const port = Number(env.PORT) || 3377;
  const edition = wert('EDITION').toLowerCase() === 'cloud' ? 'cloud' : 'desktop';
  const ursprung = ["'self'", 'http://localhost:*', 'http://127.0.0.1:*', ...RAHMEN_URSPRUENGE];
  return {
    port,
    portWunsch: port,
    publicBase: (env.VELMARIS_BASE_URL ?? '').replace(/\/$/, ''),
    edition,
    canPrint: edition === 'desktop',
    appVersion: fassung(mitgeliefert || programmOrdner) || '0.0.0',
    inhaltVersion: fassung(programmOrdner),
    datenOrdner: wert('DATA_DIR') || programmOrdner,
    programmOrdner,
    mitgeliefert: mitgeliefert && mitgeliefert !== programmOrdner ? mitgeliefert : null,
    inHuelle: mitgeliefert !== '',
    frameAncestors: env.VELMARIS_FRAME_ANCESTORS || ursprung.join(' '),
    inhaltTaktMs: Number(env.VELMARIS_INHALT_TAKT_MS) || 20 * 60_000,
    druckPruefung: env.VELMARIS_DRUCK_PRUEFUNG ?? '',
    zentrale: (env.VELMARIS_ZENTRALE || (mitgeliefert ? 'an' : 'aus')) === 'an',
    zentraleAus: env.VELMARIS_ZENTRALE === 'aus',
    gesichtsrechner: env.VL_GESICHT_RECHNER ?? '',
  };
}
