import { platform, release } from 'node:os';
import type { Request, RequestHandler, Router } from 'express';
import type { Box } from '../box.ts';
import { platzFrei } from '../kern/speicherplatz.ts';
import { bereinigen, fingerabdruck } from './bereinigen.ts';
import type { Fehlerzeile } from './gemeinsam/meldung.ts';
import { type Platte, platte, textVon } from './platte.ts';

/** In rising order. */
export const SCHWEREN = ['info', 'warn', 'kritisch'] as const;
export type Schwere = (typeof SCHWEREN)[number];

/** Something that the operator did, as far as method and path tell. */
export interface Brotkrume {
  /** Time of day in UTC. */
  z: string;
  t: string;
  /** How many times in a row. */
  n: number;
}

interface Fehlerkontext {
  version: string;
  system: string;
  laufzeitMin: number;
  freiMB: number | null;
}

/** One error, however often it came. */
export interface Fehlereintrag extends Fehlerzeile {
  stapel: string;
  kontext: Fehlerkontext;
  schritte: Brotkrume[];
}

export type Fehlermeldung = Partial<
  Pick<Fehlereintrag, 'quelle' | 'art' | 'schwere' | 'behoben' | 'zeit' | 'schritte'>
> & { text: unknown; stapel?: unknown };

/** Gathers what goes wrong anywhere on the box. Never throws, whatever it is given. */
export interface Fehlersammler {
  erfassen(meldung: Fehlermeldung): Fehlereintrag | null;
  /** Remembers a step of the operator, to be told with the next errors. */
  schritt(text: string): void;
  eintraege(): Fehlereintrag[];
  readonly schritte: readonly Brotkrume[];
  kontext(): Fehlerkontext;
  /** Measures the free space of the data folder in MB. */
  platzMessen(): Promise<number | null>;
  /** Writes at once: the process may be about to end. */
  jetztSchreiben(): void;
  readonly platte: Platte;
}

const HOECHSTENS = 500;
const HOECHSTENS_BYTES = 1024 * 1024;
export const SCHRITTE = 20;
/** A new error is written soon; one that only counts on must not wear out the disk. */
const NEU_MS = 1500;
const GEZAEHLT_MS = 30_000;

/** Asked so often, or by guests, that nothing else would be left of the trail. */
const OHNE_SPUR = ['/api/support/fehler', '/api/status', '/api/version', '/api/info'];

/** The words of the box's own addresses. What else stands in an address may be somebody's name. */
function eigeneWorte(...wege: Router[]): Set<string> {
  const pfade = wege.flatMap(({ stack }) => stack.flatMap(({ route }) => route?.path ?? []));
  return new Set(pfade.flatMap((pfad) => String(pfad).split('/')));
}

const nachZeit = (a: Fehlereintrag, b: Fehlereintrag) => a.zuletzt - b.zuletzt;

/** Of a damaged file, whatever can still be read. */
function gelesen(datei: string): Map<string, Fehlereintrag> {
  const eintraege = new Map<string, Fehlereintrag>();
  for (const zeile of textVon(datei).split('\n')) {
    try {
      const eintrag: Fehlereintrag = JSON.parse(zeile);
      if (eintrag.fp && eintrag.text && eintrag.zuletzt) eintraege.set(eintrag.fp, eintrag);
    } catch {}
  }
  return eintraege;
}

export function fehlersammler({
  app,
  daten,
  plan,
  umgebung,
  vorab,
  fehlerzeuge,
}: Pick<Box, 'app' | 'daten' | 'plan' | 'umgebung' | 'vorab' | 'fehlerzeuge'>): Fehlersammler {
  const datei = daten.pfad('config', 'fehler.jsonl');
  const seit = performance.now();
  const schritte: Brotkrume[] = [];
  const scheibe = platte();
  let eintraege = gelesen(datei);
  let freiMB: number | null = null;
  /** When the next write is due; nothing while all is written. */
  let faellig: number | undefined;

  const kontext = (): Fehlerkontext => ({
    version: umgebung.appVersion,
    system: `${platform()} ${release()}`,
    laufzeitMin: Math.round((performance.now() - seit) / 60_000),
    freiMB,
  });

  /** The file's content. What no longer fits goes, the oldest first, from memory too. */
  function gekuerzt(): string {
    const alle = [...eintraege.values()].sort(nachZeit).slice(-HOECHSTENS);
    let zeilen = alle.map((eintrag) => `${JSON.stringify(eintrag)}\n`);
    const bytes = () => zeilen.reduce((summe, zeile) => summe + Buffer.byteLength(zeile), 0);
    while (zeilen.length > 1 && bytes() > HOECHSTENS_BYTES) {
      zeilen = zeilen.slice(Math.ceil(zeilen.length / 10));
    }
    eintraege = new Map(alle.slice(alle.length - zeilen.length).map((e) => [e.fp, e]));
    return zeilen.join('');
  }

  function planen(nachMs: number) {
    const wann = performance.now() + nachMs;
    if (faellig !== undefined && faellig <= wann) return;
    faellig = wann;
    plan.nach(nachMs, async () => {
      if (faellig !== wann) return;
      faellig = undefined;
      // On a full disk it waits until there is room again.
      if (!(await scheibe.sicherSchreiben(datei, gekuerzt()))) planen(GEZAEHLT_MS);
    });
  }

  function jetztSchreiben() {
    if (scheibe.sofortSchreiben(datei, gekuerzt())) faellig = undefined;
  }
  plan.beimEnde(() => {
    if (faellig !== undefined) jetztSchreiben();
  });

  function aeltestenVergessen() {
    const aeltester = [...eintraege.values()].reduce((a, b) => (b.zuletzt < a.zuletzt ? b : a));
    eintraege.delete(aeltester.fp);
  }

  function eintragen(m: Fehlermeldung): Fehlereintrag {
    const quelle = String(m.quelle || 'box').slice(0, 20);
    const art = String(m.art || 'fehler').slice(0, 30);
    const text = bereinigen(m.text || 'Unbekannter Fehler', 400);
    const stapel = m.stapel ? bereinigen(m.stapel, 1500) : '';
    const schwere = SCHWEREN.find((s) => s === m.schwere) ?? 'warn';
    const fp = fingerabdruck(quelle, art, text, stapel);
    const zeit = Number(m.zeit) || Date.now();
    const jetzt = {
      behoben: m.behoben ?? '',
      kontext: kontext(),
      schritte: (m.schritte ?? schritte).slice(-SCHRITTE).map((s) => ({ ...s })),
    };

    const da = eintraege.get(fp);
    if (da) {
      const hoechste = SCHWEREN[Math.max(SCHWEREN.indexOf(da.schwere), SCHWEREN.indexOf(schwere))]!;
      planen(GEZAEHLT_MS);
      return Object.assign(da, jetzt, {
        zahl: da.zahl + 1,
        zuletzt: Math.max(da.zuletzt, zeit),
        schwere: hoechste,
      });
    }
    const neu = { fp, quelle, art, schwere, text, stapel, zahl: 1, zeit, zuletzt: zeit, ...jetzt };
    eintraege.set(fp, neu);
    if (eintraege.size > HOECHSTENS) aeltestenVergessen();
    planen(NEU_MS);
    return neu;
  }

  const sammler: Fehlersammler = {
    erfassen(meldung) {
      try {
        return eintragen(meldung);
      } catch {
        return null;
      }
    },
    schritt(text) {
      const t = bereinigen(text, 80);
      const letzter = schritte.at(-1);
      if (letzter?.t === t) letzter.n++;
      else schritte.push({ z: new Date().toISOString().slice(11, 19), t, n: 1 });
      if (schritte.length > SCHRITTE) schritte.shift();
    },
    eintraege: () => [...eintraege.values()],
    schritte,
    kontext,
    async platzMessen() {
      freiMB = await platzFrei(daten.ordner);
      return freiMB;
    },
    jetztSchreiben,
    platte: scheibe,
  };

  /** Known once all rooms have named their addresses, which is before the first request. */
  let eigene: Set<string> | undefined;
  const ohneKennungen = (pfad: string) =>
    pfad.replace(/\/([\w-]{6,})/g, (teil, wort) => {
      eigene ??= eigeneWorte(app, vorab);
      return eigene.has(wort) ? teil : '/:id';
    });

  const istSchritt = ({ method, path }: Request) =>
    method !== 'GET' &&
    path.startsWith('/api/') &&
    !OHNE_SPUR.some((anfang) => path.startsWith(anfang));
  const brotkrumen: RequestHandler = (anfrage, _, weiter) => {
    if (istSchritt(anfrage)) sammler.schritt(`${anfrage.method} ${ohneKennungen(anfrage.path)}`);
    weiter();
  };
  vorab.use(brotkrumen);

  fehlerzeuge((fehler, methode, pfad) => {
    const text = `${methode} ${ohneKennungen(pfad)}: ${fehler.message}`;
    sammler.erfassen({ quelle: 'server', art: 'route', text, stapel: fehler.stack });
  });
  sammler.platzMessen();

  return sammler;
}
