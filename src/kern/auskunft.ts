import { networkInterfaces } from 'node:os';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { ohneGeheimnisse } from '../einstellungen/gemeinsam/geheimnisse.ts';
import {
  type Boxinfo,
  type Boxstatus,
  type Infozusatz,
  OHNE_NETZ,
  SEITEN,
  type Statuszusatz,
} from './gemeinsam/auskunft.ts';

/** Where the box can be reached. Read at each call, since the port may have moved. */
export interface Adressen {
  lanIp(): string;
  /** Base of every address that the box hands out, without a slash at the end. */
  baseUrl(): string;
}

export function adressen({ umgebung }: Pick<Box, 'umgebung'>): Adressen {
  function lanIp(): string {
    const eigene = Object.values(networkInterfaces())
      .flatMap((karte) => karte ?? [])
      .filter((a) => a.family === 'IPv4' && !a.internal)
      .map((a) => a.address);
    return (
      eigene.find((a) => a.startsWith('192.168.')) ??
      // A card that nobody gave an address, as on the cable to a printer, leads no phone to the box.
      eigene.find((a) => !a.startsWith('169.254.')) ??
      eigene[0] ??
      OHNE_NETZ
    );
  }
  return {
    lanIp,
    baseUrl: () => umgebung.publicBase || `http://${lanIp()}:${umgebung.port}`,
  };
}

/** A feature adds what it knows to the answers that many pages ask for. */
export interface Auskunft {
  /** A field of `/api/status`, read anew for each answer. */
  status<F extends keyof Statuszusatz>(feld: F, wert: () => Statuszusatz[F]): void;
  /** A field of `/api/info`. */
  info<F extends keyof Infozusatz>(feld: F, wert: () => Infozusatz[F]): void;
}

const PULS_GILT_MS = 30_000;

export function auskunft({
  app,
  umgebung,
  adressen,
  hub,
  settings,
}: Pick<Box, 'app' | 'umgebung' | 'adressen' | 'hub' | 'settings'>): Auskunft {
  const statusFelder = new Map<string, () => unknown>();
  const infoFelder = new Map<string, () => unknown>();
  const auslesen = <Zusatz>(felder: Map<string, () => unknown>) =>
    Object.fromEntries([...felder].map(([feld, wert]) => [feld, wert()])) as Zusatz;

  app.get('/api/info', (_, antwort: Response<Boxinfo>) => {
    const base = adressen.baseUrl();
    antwort.set('Access-Control-Allow-Origin', '*').json({
      ip: adressen.lanIp(),
      port: umgebung.port,
      base,
      edition: umgebung.edition,
      canPrint: umgebung.canPrint,
      publicBase: umgebung.publicBase || null,
      ...auslesen<Infozusatz>(infoFelder),
      urls: Object.fromEntries(
        Object.entries(SEITEN).map(([name, pfad]) => [name, base + pfad]),
      ) as Boxinfo['urls'],
    });
  });

  app.get('/api/status', (_, antwort: Response<Boxstatus>) => {
    const puls = hub.boothPuls;
    antwort.json({
      clients: hub.clientRoles(),
      uptime: Math.round(process.uptime()),
      ...auslesen<Statuszusatz>(statusFelder),
      booth: puls && Date.now() - puls.zeit < PULS_GILT_MS ? puls : null,
      settings: ohneGeheimnisse(settings),
    });
  });

  return {
    status: (feld, wert) => void statusFelder.set(feld, wert),
    info: (feld, wert) => void infoFelder.set(feld, wert),
  };
}
