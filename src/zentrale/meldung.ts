/*
 * Puts together the report on this box: identity, today's numbers, templates and state. Other
 * features register a function under a field name through `zustand`, and `inhalt` calls them anew
 * for each report, so nothing in here goes stale between two reports.
 */
import { hostname } from 'node:os';
import type { Box } from '../box.ts';
import { geraeteTyp } from '../huelle/aktualisierung.ts';
import { platzFrei } from '../kern/speicherplatz.ts';

export type Meldebedarf =
  | 'adressen'
  | 'aktualisierung'
  | 'daten'
  | 'drucker'
  | 'fehler'
  | 'hub'
  | 'leitung'
  | 'settings'
  | 'statistik'
  | 'umgebung'
  | 'vorlagen'
  | 'zentralstand';

/** What the central service is told of this box: what it did today, and how it is. */
export interface Meldung {
  inhalt(): Promise<object>;
  /** Adds what a feature knows to the state of the box. */
  zustand(feld: string, wert: () => unknown): void;
}

/**
 * Templates beyond this are dropped from the end of the list: of 45, the first 40 are reported.
 */
const VORLAGEN_HOECHSTENS = 40;

export function meldungVon({
  adressen,
  aktualisierung,
  daten,
  drucker,
  fehler,
  hub,
  leitung,
  settings,
  statistik,
  umgebung,
  vorlagen,
  zentralstand,
}: Pick<Box, Meldebedarf>): Meldung {
  // Keeps functions instead of values. A second registration under the same name replaces the
  // first.
  const zustaende = new Map<string, () => unknown>();

  // Registered fields are spread last and so win over the built-in ones of the same name, such as
  // `hashtagWarten`. They are not awaited: a promise would land in the record as it is, and a
  // function that throws makes the whole report fail.
  async function boxZustand() {
    const { da, text } = await drucker.druckerZustand();
    return {
      drucker: da,
      druckerText: text,
      platteFreiMb: await platzFrei(daten.ordner),
      kameraQuelle: settings.kamera.quelle,
      wolke: settings.melden.fotos,
      bildschirme: hub.clientRoles(),
      letzterFehler: fehler.letzterFehler,
      warteschlange: zentralstand.warteschlange.length,
      hashtagWarten: 0,
      neueVersion: aktualisierung.neueVersion?.version ?? null,
      fotosHeute: statistik.tagesZahlen().fotos,
      ...Object.fromEntries([...zustaende].map(([feld, wert]) => [feld, wert()])),
    };
  }

  // The event is left out while `eventName` is empty; otherwise it repeats today's photos and
  // guests from `nutzung`.
  async function inhalt(): Promise<object> {
    const { active, eventName } = settings;
    const nutzung = statistik.tagesZahlen();
    const { fotos, gaeste, tag } = nutzung;
    return {
      key: leitung.schluessel(),
      box: {
        name: hostname(),
        version: umgebung.appVersion,
        url: adressen.baseUrl(),
        typ: geraeteTyp(umgebung),
      },
      nutzung,
      ...(eventName && { event: { name: eventName, datum: tag, fotos, gaeste, slug: '' } }),
      vorlagen: vorlagen.liste
        .slice(0, VORLAGEN_HOECHSTENS)
        .map(({ id, kind, name }) => ({ id, name, kind })),
      aktiv: active,
      zustand: await boxZustand(),
    };
  }

  return { inhalt, zustand: (feld, wert) => void zustaende.set(feld, wert) };
}
