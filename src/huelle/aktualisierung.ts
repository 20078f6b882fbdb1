/*
 * Keeps track of whether the version feed offers something newer than the running program. A check
 * fetches the feed, lets `angebot` compare it with the running version and stores the outcome in
 * the one variable `neueVersion`, which the routes, the status entry and the returned getter all
 * read. A check that fails leaves that variable as it was, so an offer once found outlives an
 * outage of the feed. Installing happens elsewhere: the route merely sends a message to the
 * process around the box and refuses when nobody listens for it.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { ZENTRALE } from '../gemeinsam/konfiguration.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { textVon } from '../kern/netzantwort.ts';
import { prozessMelden, prozessWirdGehoert } from '../kern/prozess.ts';
import type { Umgebung } from '../kern/umgebung.ts';
import type { NeueVersion, Updateantwort, Version } from './gemeinsam/version.ts';

interface Fassungsliste {
  version?: string;
  notes?: string;
  platforms?: Record<string, { url?: string } | undefined>;
  mindestens?: string;
  sperreUnter?: string;
}

export interface Aktualisierung {
  readonly neueVersion: NeueVersion | null;
  /** Asks the version feed; answers why that was not possible, and nothing when it was. */
  updatePruefen(): Promise<string | undefined>;
}

/** Whether version a is higher than b. Only the first three parts count. */
export function neuer(a: string, b: string): boolean {
  const teile = (version: string) => {
    // A part that is not a number counts as 0, and so does a missing one: `1.2` equals `1.2.0`,
    // and `1.32-beta` reads as 1.0.0.
    const zahlen = String(version)
      .split('.')
      .map((teil) => Number(teil) || 0);
    return [zahlen[0] ?? 0, zahlen[1] ?? 0, zahlen[2] ?? 0] as const;
  };
  const [hier, dort] = [teile(a), teile(b)];
  // The first part that differs decides. For `1.32` against `1.31.99` that is 32 against 31, and
  // the 99 is never looked at.
  for (const stelle of [0, 1, 2] as const) {
    if (hier[stelle] !== dort[stelle]) return hier[stelle] > dort[stelle];
  }
  return false;
}

/** The kind of device, as the version feed and the central service call it. */
export function geraeteTyp({ edition }: Pick<Umgebung, 'edition'>): string {
  if (edition === 'cloud') return 'cloud';
  return { win32: 'windows', darwin: 'mac' }[process.platform as string] ?? 'linux';
}

function installerAdresse(url: string | undefined, feed: string): string {
  if (!url) return '';
  try {
    return new URL(url, feed).href;
  } catch {
    return url;
  }
}

/** What the feed has for this version, or nothing when it is current. */
export function angebot(
  liste: Fassungsliste,
  { laeuft, typ, feed }: { laeuft: string; typ: string; feed: string },
): NeueVersion | null {
  // Strictly below counts: running 1.30.0 with `mindestens` 1.31.0 is due, running 1.31.0 is not.
  const pflicht = Boolean(liste.mindestens && neuer(liste.mindestens, laeuft));
  const gesperrt = Boolean(liste.sperreUnter && neuer(liste.sperreUnter, laeuft));
  // A version no higher than the running one is still offered when the update is due or the
  // running version is locked. Without `version` there is no offer, whatever the limits say.
  if (!liste.version || !(neuer(liste.version, laeuft) || pflicht || gesperrt)) return null;
  // The device's own kind comes first, then Windows. With neither, `fuer` and the address are
  // empty, but the offer still stands.
  const fuer = [typ, 'windows'].find((art) => liste.platforms?.[art]?.url) ?? '';
  return {
    version: String(liste.version),
    notes: String(liste.notes ?? '').slice(0, 400),
    url: installerAdresse(liste.platforms?.[fuer]?.url, feed),
    fuer,
    pflicht,
    gesperrt,
    mindestens: String(liste.mindestens ?? ''),
  };
}

const OHNE_HUELLE =
  'Diese Fassung läuft ohne Programmhülle – bitte den Installer von der Seite laden.';

export function aktualisierung({
  app,
  umgebung,
  adressen,
  settings,
  hub,
  zugang,
  auskunft,
  takt,
  plan,
  sobaldOffen,
}: Pick<
  Box,
  | 'app'
  | 'umgebung'
  | 'adressen'
  | 'settings'
  | 'hub'
  | 'zugang'
  | 'auskunft'
  | 'takt'
  | 'plan'
  | 'sobaldOffen'
>): Aktualisierung {
  // Null means both that no check has succeeded yet and that the last one found nothing newer.
  let neueVersion: NeueVersion | null = null;

  async function updatePruefen(): Promise<string | undefined> {
    if (settings.update.pruefen === false) return 'die Suche nach Updates ist ausgeschaltet.';
    const { url } = settings.update;
    const feed = /^https?:\/\//i.test(url) ? url : `${ZENTRALE}/version.json`;
    try {
      const antwort = await takt.fetch(feed, {
        headers: { 'Cache-Control': 'no-cache' },
        signal: AbortSignal.timeout(15_000),
      });
      if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
      const liste = JSON.parse(await textVon(antwort)) as Fassungsliste;
      // Assigned once the answer has been read and parsed, so a bad status, a timeout or broken
      // JSON cannot wipe an earlier offer. A good answer without anything newer does reset it to
      // null.
      neueVersion = angebot(liste, {
        laeuft: umgebung.appVersion,
        typ: geraeteTyp(umgebung),
        feed,
      });
      if (neueVersion) {
        const { version, pflicht, gesperrt } = neueVersion;
        const dringend = pflicht ? ' — Pflicht-Update' : '';
        const zusatz = gesperrt ? ' — GESPERRT, Aktualisierung nötig' : dringend;
        console.log(`Neue Velmaris-Fassung verfügbar: ${version}${zusatz}`);
        prozessMelden('velmaris-update-pruefen', version);
      }
      // Sent for null too, so that pages hear when an offer has gone.
      hub.broadcast({ type: 'update', neueVersion });
      return undefined;
    } catch (fehler) {
      console.log(`Update-Prüfung nicht möglich: ${(fehler as Error).message}`);
      return 'der Update-Dienst ist gerade nicht erreichbar.';
    }
  }

  app.get('/api/version', (_, antwort: Response<Version>) => {
    const { appVersion, edition } = umgebung;
    const downloads = `${adressen.baseUrl()}/downloads/`;
    antwort.set('Access-Control-Allow-Origin', '*').json({
      version: appVersion,
      edition,
      downloads: {
        windows: `${downloads}Velmaris-${appVersion}.exe`,
        mac: `${downloads}Velmaris-${appVersion}.dmg`,
      },
      feed: downloads,
    });
  });

  app.post(
    '/api/update/pruefen',
    zugang.requireKey,
    async (_, antwort: Response<Updateantwort>) => {
      // A failed check still answers `ok: true`. The failure shows in `grund`, and `neueVersion`
      // may then stem from an earlier check.
      const grund = await updatePruefen();
      antwort.json({ ok: true, neueVersion, grund });
    },
  );

  app.post('/api/update/einspielen', zugang.requireKey, (_, antwort) => {
    if (!prozessWirdGehoert('velmaris-update-einspielen')) {
      throw new Ablehnung(409, OHNE_HUELLE, { ok: false });
    }
    antwort.json({ ok: true, text: 'Wird eingespielt, die Box startet neu.' });
    // The delay gives the answer time to reach the page before the restart it announces.
    plan.nach(300, () => prozessMelden('velmaris-update-einspielen'));
  });

  sobaldOffen(() => plan.alle(30 * 60_000, updatePruefen, { erst: 12_000 }));
  auskunft.status('neueVersion', () => neueVersion);
  return {
    // A getter, because a plain property would keep the null from the moment this object was
    // built.
    get neueVersion() {
      return neueVersion;
    },
    updatePruefen,
  };
}
