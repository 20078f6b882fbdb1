import { readFile } from 'node:fs/promises';
import { hostname } from 'node:os';
import { basename } from 'node:path';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { programm } from '../kern/programm.ts';
import type { NeuesFoto } from './aufnahme.ts';
import { anEigenenServer } from './eigener-server.ts';

/** How the operator's program fared last. */
export interface Programmstand {
  /** When the last run ended; 0 before the first. */
  zeit: number;
  ok: boolean | null;
  text: string;
  /** Finished runs since the start. */
  zahl: number;
}

/** The operator's own equipment joins in: a program on this computer and an address to call. */
export interface Nachbild {
  readonly nachBildStand: Programmstand;
  /** Tells the operator's address of an event; for "foto" the program runs too. */
  webhookRufen(ereignis: 'foto' | 'warnung', name: string): void;
}

const PROGRAMM_MS = 30_000;
const WEBHOOK_MS = 4000;

/** Splits an argument text at blanks; what stands in double quotes stays together. */
export const argumenteZerlegen = (text: string): string[] =>
  [...text.matchAll(/"([^"]*)"|(\S+)/g)].map(([, inQuotes, allein]) => inQuotes ?? allein ?? '');

/** A word as the command interpreter reads it: blanks and its own signs only mean themselves. */
const wort = (teil: string) =>
  /^[\w.:/\\-]+$/.test(teil) ? teil : `"${teil.replaceAll('"', '')}"`;

/**
 * How to start a program. Batch files need the command interpreter, which takes one outer pair of
 * quotes off its line and leaves the rest as it stands.
 */
export function aufruf(programmPfad: string, argumente: readonly string[]) {
  if (!/\.(bat|cmd)$/i.test(programmPfad)) {
    return { befehl: programmPfad, argumente, woertlich: false };
  }
  const zeile = [programmPfad, ...argumente].map(wort).join(' ');
  return { befehl: 'cmd.exe', argumente: ['/d', '/s', '/c', `"${zeile}"`], woertlich: true };
}

export function nachbild({
  app,
  aufnahme,
  daten,
  fehler,
  settings,
  takt,
  zugang,
}: Pick<Box, 'app' | 'aufnahme' | 'daten' | 'fehler' | 'settings' | 'takt' | 'zugang'>): Nachbild {
  const nachBildStand: Programmstand = { zeit: 0, ok: null, text: '', zahl: 0 };

  async function programmRufen(name: string) {
    const { argumente, enabled, programm: pfad } = settings.nachBild;
    if (!enabled || !pfad) return;
    const datei = daten.pfad('photos', name);
    const teile = argumenteZerlegen(argumente).map((teil) =>
      teil.replaceAll('{datei}', () => datei).replaceAll('{name}', () => name),
    );
    const { befehl, argumente: werte, woertlich } = aufruf(pfad, teile);
    let text = '';
    try {
      const { code, fehler: meldung } = await programm(befehl, werte, {
        zeitlimitMs: PROGRAMM_MS,
        woertlich,
      });
      if (code !== 0) text = meldung.trim() || `${basename(pfad)} endete mit Code ${code}`;
    } catch (grund) {
      text = (grund as Error).message;
    }
    text = text.slice(0, 160);
    const zahl = nachBildStand.zahl + 1;
    Object.assign(nachBildStand, { zeit: Date.now(), ok: !text, text, zahl });
    if (text) fehler.fehlerMerken(`Das Programm nach dem Bild ist gescheitert: ${text}`, text);
  }

  async function anrufen(nachricht: object) {
    const { enabled, url = '' } = settings.webhook ?? { enabled: false };
    if (enabled === false || !/^https?:\/\//.test(url)) return;
    try {
      const antwort = await takt.fetch(url, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(nachricht),
        signal: AbortSignal.timeout(WEBHOOK_MS),
      });
      await antwort.body?.cancel();
    } catch (grund) {
      console.log('Webhook nicht erreichbar:', (grund as Error).message.slice(0, 80));
    }
  }

  function webhookRufen(ereignis: 'foto' | 'warnung', name: string) {
    if (ereignis === 'foto') programmRufen(name);
    anrufen({ ereignis, name, zeit: new Date().toISOString() });
  }
  aufnahme.anStation('nachbild', ({ name }) => webhookRufen('foto', name));

  app.get('/api/nachbild', zugang.requireKey, (_, antwort) => {
    antwort.json({ ...settings.nachBild, stand: nachBildStand });
  });

  return { nachBildStand, webhookRufen };
}

/** Hands every photo to the operator's own cloud server as well. */
export function weiterleitung({
  aufnahme,
  settings,
  takt,
}: Pick<Box, 'aufnahme' | 'settings' | 'takt'>) {
  async function weiterleiten({ datei, name, typ }: NeuesFoto, event: string) {
    try {
      await anEigenenServer({ settings, takt }, async () => ({
        name,
        image: `data:${typ};base64,${await readFile(datei, 'base64')}`,
        event,
        device: hostname(),
      }));
    } catch (grund) {
      console.log('Cloud-Upload fehlgeschlagen:', (grund as Error).message);
    }
  }

  /** One after the other: while that server is slow, only names pile up here and not pictures. */
  const anstellen = nacheinander();
  aufnahme.anStation('weiterleitung', (neu) => {
    const { eventName } = settings;
    anstellen(() => weiterleiten(neu, eventName));
  });
}
