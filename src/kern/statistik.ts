import type { Response } from 'express';
import type { Box } from '../box.ts';
import { beschriftung } from '../gemeinsam/pruefen.ts';
import { partytag } from '../gemeinsam/tage.ts';
import { ablage } from './ablage.ts';
import { Ablehnung } from './ablehnung.ts';
import type { Statistikantwort } from './gemeinsam/auskunft.ts';

type Zahlen = Record<string, number>;

/** What happened at this box, counted by kind and day: what happens before six in the morning belongs to the evening before. */
export interface Statistik {
  readonly stats: { days: Record<string, Zahlen> };
  /** Counts what happened for today's party, mostly once. The answer ends once it is on the disk. */
  recordStat(art: string, mal?: number): Promise<void>;
  /** All sheets with guests' prints that this box ever made. */
  druckeGesamt(): number;
  tagesZahlen(): { tag: string; fotos: number; gaeste: number; events: number };
  /** Tells how many photos the list shows; the photo store stands further down. */
  fotozahl(quelle: () => number): void;
}

const AUFNAHMEN = ['photo', 'strip', 'boomerang', 'gif', 'video', 'guest'];

/** What the pages themselves count has a few dozen kinds. */
const ARTEN_JE_TAG = 100;

/** Only what was counted: kinds come from outside, and "constructor" is one of them. */
const zahl = (zahlen: Zahlen | undefined, art: string) =>
  zahlen && Object.hasOwn(zahlen, art) ? (zahlen[art] ?? 0) : 0;

export function statistik({
  app,
  daten,
  plan,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'plan' | 'zugang'>): Statistik {
  const datei = daten.pfad('config', 'stats.json');
  const stats = daten.loadJson<Statistik['stats']>(datei, { days: {} });
  if (typeof stats.days !== 'object' || stats.days === null) stats.days = {};
  const { sichern } = ablage({ daten, plan }, { datei, inhalt: () => stats });
  let fotos = () => 0;

  function recordStat(art: string, mal = 1) {
    const tag = partytag();
    stats.days[tag] ??= {};
    stats.days[tag][art] = zahl(stats.days[tag], art) + mal;
    return sichern();
  }

  app.get('/api/stats', (_, antwort: Response<Statistikantwort>) => {
    const tage = Object.keys(stats.days).sort();
    const totals: Zahlen = {};
    for (const tag of tage) {
      for (const [art, n] of Object.entries(stats.days[tag] ?? {})) {
        totals[art] = zahl(totals, art) + n;
      }
    }
    const letzte = (n: number) =>
      tage.slice(-n).map((day) => Object.assign({ day }, stats.days[day], { day }));
    antwort.json({ totals, last14: letzte(14), last30: letzte(30), photosStored: fotos() });
  });

  app.post('/api/stats/event', async (anfrage, antwort) => {
    const art = beschriftung(30)(anfrage.body?.type);
    if (!/^[a-z-]+$/.test(art)) throw new Ablehnung(400, 'Ungültiger Typ');
    // Each one is a sheet less on the paper roll.
    if (art === 'print' && !zugang.istBetreiber(anfrage)) {
      throw new Ablehnung(403, 'Drucke zählt die Box selbst.');
    }
    const bekannte = Object.keys(stats.days[partytag()] ?? {});
    if (bekannte.length >= ARTEN_JE_TAG && !bekannte.includes(art)) {
      throw new Ablehnung(429, 'Heute wurden schon zu viele verschiedene Dinge gezählt.');
    }
    await recordStat(art);
    antwort.json({ ok: true });
  });

  return {
    stats,
    recordStat,
    druckeGesamt: () =>
      Object.values(stats.days).reduce((summe, zahlen) => summe + zahl(zahlen, 'print'), 0),
    tagesZahlen() {
      const tag = partytag();
      const von = (arten: string[]) =>
        arten.reduce((summe, art) => summe + zahl(stats.days[tag], art), 0);
      return { tag, fotos: von(AUFNAHMEN), gaeste: von(['guest']), events: 0 };
    },
    fotozahl(quelle) {
      fotos = quelle;
    },
  };
}
