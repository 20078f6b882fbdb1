/*
 * Looks in a feed for a content version newer than the one being served, and installs it by a
 * timer or through two routes that need a key. A check yields a package, a refusal with its
 * reason, or null, and only a package goes on to the installation. The timer and the routes share
 * one state object with the last find, the last message and a flag that keeps two installations
 * apart. That flag is asked again after a check, because another caller may have begun in the
 * meantime.
 */
import { basename, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { ZENTRALE } from '../gemeinsam/konfiguration.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { textVon } from '../kern/netzantwort.ts';
import { prozessMelden } from '../kern/prozess.ts';
import type { Inhaltsantwort, Inhaltsstand } from './gemeinsam/version.ts';
import type { Inhaltspaket } from './selbst-update.ts';

type SelbstUpdate = typeof import('./selbst-update.ts');

/** A newer package that this box does not take: it crashed here, or needs a newer program. */
interface Unbrauchbar {
  version: string;
  gesperrt?: true;
  nurMitInstaller?: true;
  brauchtProgramm?: string;
}
type Fund = Inhaltspaket | Unbrauchbar;
/**
 * The key decides, not its value: inhaltPruefen writes url into the packages it returns and into
 * neither kind of refusal.
 */
const istPaket = (fund: Fund | null): fund is Inhaltspaket => fund !== null && 'url' in fund;

interface Feed {
  version?: string;
  inhalt?: Partial<Inhaltspaket>;
  platforms?: { inhalt?: Partial<Inhaltspaket> };
}

function urteil(fund: Fund | null): string {
  if (!fund) return 'Alles aktuell.';
  const { version } = fund;
  if ('gesperrt' in fund) {
    return `Fassung ${version} ist hier schon einmal abgestürzt und wird nicht wieder geholt.`;
  }
  if ('nurMitInstaller' in fund) return `Fassung ${version} braucht das große Paket.`;
  return `Fassung ${version} liegt bereit.`;
}

/** Finds, fetches and installs content packages. The shell restarts into them when the booth rests. */
export function inhalte({
  app,
  umgebung,
  daten,
  settings,
  hub,
  zugang,
  takt,
  plan,
  inhaltSchluessel,
}: Pick<
  Box,
  | 'app'
  | 'umgebung'
  | 'daten'
  | 'settings'
  | 'hub'
  | 'zugang'
  | 'takt'
  | 'plan'
  | 'inhaltSchluessel'
>) {
  const { appVersion, mitgeliefert, programmOrdner, inhaltTaktMs } = umgebung;
  const modul = join(mitgeliefert ?? programmOrdner, 'selbst-update.js');
  // import() needs a file URL, as it would take the drive letter of a Windows path for a scheme.
  const selbstUpdate = (): Promise<SelbstUpdate> => import(pathToFileURL(modul).href);
  /** The version whose pages are served now, whatever a later install has noted. */
  const inhaltFassung = mitgeliefert ? basename(programmOrdner) : appVersion;
  const inhaltStand = {
    pruefung: 0,
    verfuegbar: null as Fund | null,
    laeuft: false,
    meldung: '',
  };

  // Changes no state and throws when the feed can't be had or read, so each caller decides what a
  // failure means. An equal version gives null as well.
  async function inhaltPruefen(): Promise<Fund | null> {
    const { alsZahl, istGesperrt } = await selbstUpdate();
    const feed = settings.update.url || `${ZENTRALE}/version.json`;
    const frisch = `${feed}${feed.includes('?') ? '&' : '?'}x=${Date.now()}`;
    const antwort = await takt.fetch(frisch, { signal: AbortSignal.timeout(12_000) });
    if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
    const { inhalt, platforms, version: neueste } = JSON.parse(await textVon(antwort)) as Feed;
    // Under platforms the entry's own version wins: with 5 in the feed and 7 in the entry it is 7,
    // and without one in the entry it is 5.
    const eintrag = inhalt ?? (platforms?.inhalt && { version: neueste, ...platforms.inhalt });
    if (!eintrag?.version || alsZahl(eintrag.version) <= alsZahl(inhaltFassung)) return null;
    const { version, brauchtProgramm } = eintrag;
    if (istGesperrt(daten.ordner, version)) return { version, gesperrt: true };
    // Measured against the program, not the content, which may be ahead of it.
    if (brauchtProgramm && alsZahl(brauchtProgramm) > alsZahl(appVersion)) {
      return { version, nurMitInstaller: true, brauchtProgramm };
    }
    // A relative address counts from the feed, so a package can lie beside it; an absolute one
    // stays as it is.
    const url = eintrag.url && new URL(eintrag.url, feed).href;
    return { ...eintrag, url } as Inhaltspaket;
  }

  // Callers ask laeuft first. The flag is set before the first await, so nothing can slip in
  // between. A failure goes into meldung before it is thrown on, since the route answers with that
  // text.
  async function inhaltEinspielen(paket: Inhaltspaket) {
    inhaltStand.laeuft = true;
    try {
      const { schnellEinspielen } = await selbstUpdate();
      const melde = (schritt: string, text: string) => {
        inhaltStand.meldung = text;
        hub.broadcast({ type: 'inhalt', schritt, text });
      };
      const ergebnis = await schnellEinspielen(daten.ordner, paket, melde, {
        fetch: takt.fetch as typeof globalThis.fetch,
        schluessel: inhaltSchluessel,
        laufend: inhaltFassung,
      });
      // Only after success: a failed package stays on offer for the next attempt.
      inhaltStand.verfuegbar = null;
      prozessMelden('velmaris-inhalt-bereit', ergebnis.version);
      return ergebnis;
    } catch (fehler) {
      inhaltStand.meldung = `Fehlgeschlagen: ${(fehler as Error).message}`;
      throw fehler;
    } finally {
      inhaltStand.laeuft = false;
    }
  }

  async function inhaltTakt() {
    if (inhaltStand.laeuft) return;
    // A feed out of reach counts as nothing found, and the next round tries again. laeuft is asked
    // twice since the route may have begun an installation during the check.
    const fund = await inhaltPruefen().catch(() => null);
    // One that is installed already, too: after a fallback nothing else would take it over.
    if (!istPaket(fund) || inhaltStand.laeuft) return;
    inhaltStand.verfuegbar = fund;
    console.log(`Inhalte ${fund.version} verfügbar (Schnellweg).`);
    prozessMelden('velmaris-inhalt-verfuegbar', fund.version);
    // Only an explicit false stops here, and the find then waits for the route.
    if (settings.update.automatisch === false) return;
    try {
      await inhaltEinspielen(fund);
    } catch (fehler) {
      console.log(`Inhalte ${fund.version} nicht eingespielt: ${(fehler as Error).message}`);
    }
  }
  plan.alle(inhaltTaktMs, inhaltTakt, { erst: Math.min(120_000, inhaltTaktMs) });

  // Asks the feed only with pruefen=1. A failed check changes just the message, so the earlier
  // find and its time remain.
  app.get('/api/inhalt', zugang.requireKey, async (anfrage, antwort: Response<Inhaltsstand>) => {
    if (anfrage.query.pruefen === '1') {
      try {
        inhaltStand.verfuegbar = await inhaltPruefen();
        inhaltStand.pruefung = Date.now();
        inhaltStand.meldung = urteil(inhaltStand.verfuegbar);
      } catch (fehler) {
        inhaltStand.meldung = `Prüfung fehlgeschlagen: ${(fehler as Error).message}`;
      }
    }
    const { aktiveFassung } = await selbstUpdate();
    // In the answer laeuft is the version being served; the flag goes out as einspielen.
    const { pruefung, verfuegbar, meldung, laeuft } = inhaltStand;
    antwort.json({
      pruefung,
      verfuegbar,
      meldung,
      einspielen: laeuft,
      laeuft: inhaltFassung,
      programm: appVersion,
      nachgeladen: aktiveFassung(daten.ordner)?.version ?? null,
    });
  });

  app.post(
    '/api/inhalt/einspielen',
    zugang.requireKey,
    async (_, antwort: Response<Inhaltsantwort>) => {
      const schonDabei = () => {
        if (inhaltStand.laeuft) throw new Ablehnung(409, 'Läuft bereits.');
      };
      schonDabei();
      // A stored refusal counts as a find too and is answered below without a new check.
      let fund = inhaltStand.verfuegbar;
      try {
        fund ??= await inhaltPruefen();
      } catch (fehler) {
        inhaltStand.meldung = `Prüfung fehlgeschlagen: ${(fehler as Error).message}`;
        throw new Ablehnung(500, inhaltStand.meldung);
      }
      if (!fund) {
        antwort.json({ ok: true, nichts: true, meldung: 'Alles aktuell.' });
        return;
      }
      if (!istPaket(fund)) {
        const { version, brauchtProgramm } = fund;
        throw new Ablehnung(
          409,
          fund.gesperrt
            ? `Fassung ${version} ist auf dieser Box schon einmal abgestürzt und wurde zurückgerollt.`
            : `Diese Fassung braucht das große Paket (Programm ${brauchtProgramm} nötig, hier läuft ${appVersion}).`,
        );
      }
      schonDabei();
      const ergebnis = await inhaltEinspielen(fund).catch(() => {
        throw new Ablehnung(500, inhaltStand.meldung);
      });
      antwort.json({
        ok: true,
        ...ergebnis,
        hinweis: 'Wird beim nächsten ruhigen Moment übernommen.',
      });
    },
  );
}
