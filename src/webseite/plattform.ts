import { readFile, stat } from 'node:fs/promises';
import { hostname } from 'node:os';
import { extname } from 'node:path';
import type { Box } from '../box.ts';
import { alsText, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import type { Namensauskunft } from './gemeinsam/online.ts';
import type { Onlinebild } from './onlinestand.ts';

/** The web platform that shows operators' websites to the public. */
export interface Plattform {
  /** As operators know it. */
  name(): string;
  /** Rejects with an `Absage` when it refuses, and with any other error when it cannot be reached. */
  fragen(schritt: Satz): Promise<Satz>;
  pruefen(name: string): Promise<Namensauskunft>;
  /** Brings one picture there, unless it is there as it is; nothing for one that is gone. */
  bildAbgeben(datei: string, dort?: Onlinebild): Promise<Onlinebild | undefined>;
}

const TYPEN: Record<string, string> = { '.png': 'image/png', '.webp': 'image/webp' };

export function plattform({
  daten,
  leitung,
  zentralstand,
}: Pick<Box, 'daten' | 'leitung' | 'zentralstand'>): Plattform {
  async function fragen(schritt: Satz): Promise<Satz> {
    const koerper = { key: leitung.schluessel(), box: { name: hostname() }, ...schritt };
    const ziel = `${zentralstand.zentraleBasis()}/api/box/webseite`;
    const antwort = await leitung.fragen(ziel, { koerper });
    if (!istSatz(antwort)) throw new Error('Unlesbare Antwort der Plattform');
    return antwort;
  }

  return {
    name: () =>
      zentralstand
        .zentraleBasis()
        .replace(/^https?:\/\/(www\.)?/i, '')
        .replace(/\/+$/, ''),
    fragen,
    async pruefen(name) {
      const { adresse, frei, grund } = await fragen({ schritt: 'pruefen', name });
      return { name, frei: frei === true, adresse: alsText(adresse), grund: alsText(grund) };
    },
    async bildAbgeben(datei, dort) {
      const weg = daten.pfad('bilder', datei);
      const da = await stat(weg).catch(() => undefined);
      if (!da?.isFile()) return undefined;
      const { mtimeMs: zeit, size: groesse } = da;
      if (dort?.groesse === groesse && dort.zeit === zeit) return dort;

      const mime = TYPEN[extname(datei).toLowerCase()] ?? 'image/jpeg';
      const { uploadUrl } = await fragen({
        schritt: 'bild',
        datei,
        mimeType: mime,
        sizeInBytes: groesse,
      });
      const bild = { name: `webseite-${datei}`, mime, groesse, inhalt: () => readFile(weg) };
      const url = await leitung.ablegen(uploadUrl, bild).catch((grund) => {
        // The storage is another server; what it says means nothing to the operator.
        throw new Error(`Bild ${datei}: ${grund.message}`);
      });
      return { url, groesse, zeit };
    },
  };
}
