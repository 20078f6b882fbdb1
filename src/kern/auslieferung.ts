import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import express, { type RequestHandler, type Response } from 'express';
import type { Box } from '../box.ts';
import { ZENTRALE } from '../gemeinsam/konfiguration.ts';
import { dateiIn } from './dateiname.ts';
import { seitenspeicher } from './seitenspeicher.ts';

/** Pages and files of the program. What guests and operators add is served by its own feature. */
export interface Auslieferung {
  /** Version text of the service worker: it changes with the program and with its contents. */
  readonly SW_FASSUNG: string;
  /** Path of a page file: in the program's folder, else in the shipped one; `null` for neither. */
  seite(name: string): string | null;
}

const TAG = 24 * 60 * 60_000;
const MEDIEN = /\.(png|jpe?g|webp|gif|svg|woff2?|mp4|webm)$/i;

/** No page lies there, and looking for one on the disk would slow down every answer. */
const OHNE_SEITEN = /^\/(api|photos|photos-klein)\//;

/** Before scripts, a number may stand: a browser that missed one asks for it at no address twice. */
const DAVOR = /^(?:\/erneut\/\d+(?=\/.+\.m?js$))?/;

/** Parts that pages share; the name changes with what is in them. */
const TEILE = /[/\\]teile[/\\][^/\\]+-[A-Z0-9]{8}\.js$/;

/**
 * Parts never change under their name, media rarely. A new page or model must show at once: the
 * browser asks each time, and gets it only when an update has changed it.
 */
function CACHE_STATISCH(antwort: Response, pfad: string): void {
  if (TEILE.test(pfad)) antwort.set('Cache-Control', 'public, max-age=31536000, immutable');
  else if (MEDIEN.test(pfad)) antwort.set('Cache-Control', 'public, max-age=3600');
}

/**
 * For whatever guests or operators brought: opened by its address, a drawing with a script in it would
 * act as the box's own page. The first rule keeps its scripts from running, the sandbox its forms and
 * windows. That lets two things pass for the sake of clips: the player that Safari puts around them is a
 * script too, and Chrome fetches a clip only for a page of the same origin.
 */
export function nurAnsehen(antwort: Response): void {
  antwort.set(
    'Content-Security-Policy',
    "script-src 'none'; sandbox allow-scripts allow-same-origin",
  );
  antwort.set('X-Content-Type-Options', 'nosniff');
}

/** Files that guests or operators added: a name that names no file goes on to the next route. */
export const medienordner = (ordner: string, tage: number) =>
  express.static(ordner, {
    maxAge: tage * TAG,
    index: false,
    redirect: false,
    setHeaders: nurAnsehen,
  });

export function auslieferung({
  umgebung,
  vorab,
  statisch,
  medien,
  daten,
  zugang,
}: Pick<Box, 'umgebung' | 'vorab' | 'statisch' | 'medien' | 'daten' | 'zugang'>): Auslieferung {
  const { programmOrdner, mitgeliefert, appVersion, inhaltVersion } = umgebung;
  const ordner = [programmOrdner, ...(mitgeliefert ? [mitgeliefert] : [])].map((o) =>
    join(o, 'public'),
  );
  if (mitgeliefert) console.log(`Inhalte: ${programmOrdner}  (Rückfall: ${mitgeliefert})`);

  const zusatz = inhaltVersion && inhaltVersion !== appVersion ? `-i${inhaltVersion}` : '';
  const SW_FASSUNG = (appVersion + zusatz).replace(/[^A-Za-z0-9.-]/g, '');

  const seite = (name: string) =>
    ordner.map((o) => join(o, name)).find((pfad) => existsSync(pfad)) ?? null;

  /** Sends a page, or leaves the request to the next route when there is none. */
  const seiteSenden =
    (name: string): RequestHandler =>
    (_, antwort, weiter) => {
      const pfad = seite(name);
      // The program may be installed below a folder such as ~/.local.
      if (pfad) antwort.sendFile(pfad, { maxAge: 0, dotfiles: 'allow' });
      else weiter();
    };

  // Folders of the same names exist; the static delivery would lead these addresses into them.
  for (const name of ['anmelden', 'module', 'anlaesse', 'vorlagen']) {
    vorab.get(`/${name}`, (anfrage, antwort, weiter) => {
      if (anfrage.path.endsWith('/')) weiter();
      else seiteSenden(`${name}.html`)(anfrage, antwort, weiter);
    });
  }

  // With its ending the address names the operator's own help page.
  statisch.get('/hilfe', seiteSenden('hilfe/index.html'));

  const entwuerfe = join(programmOrdner, 'entwurf', 'design_handoff_velmaris', 'design');
  vorab.get('/_vorlage/:datei', (anfrage, antwort) => {
    const name = anfrage.params.datei.replace(/[/\\]/g, '');
    const pfad = name.endsWith('.dc.html') ? dateiIn(entwuerfe, name) : null;
    if (!zugang.isLocal(anfrage) || !pfad || !existsSync(pfad)) {
      antwort.status(404).end();
      return;
    }
    antwort.type('html').sendFile(name, { root: entwuerfe });
  });

  vorab.get('/sw.js', (_, antwort, weiter) => {
    const pfad = seite('sw.js');
    if (!pfad) return weiter();
    const skript = readFileSync(pfad, 'utf8').replaceAll('__VL_FASSUNG__', SW_FASSUNG);
    antwort.type('js').set('Cache-Control', 'no-cache').send(skript);
  });

  vorab.get('/favicon.ico', (_, antwort) => antwort.redirect(301, '/favicon.svg'));

  vorab.get('/version.json', (_, antwort) => {
    antwort.status(404).json({
      error: 'Die Fassungsliste steht in der Zentrale, nicht auf der Box.',
      zentrale: `${ZENTRALE}/version.json`,
      laeuft: appVersion,
    });
  });

  const ausSpeicher = seitenspeicher(ordner, CACHE_STATISCH);
  statisch.use(DAVOR, (anfrage, antwort, weiter) => {
    if (OHNE_SEITEN.test(anfrage.path)) weiter();
    else ausSpeicher(anfrage, antwort, weiter);
  });
  for (const o of ordner) {
    const seiten = express.static(o, { extensions: ['html'], setHeaders: CACHE_STATISCH });
    statisch.use(DAVOR, (anfrage, antwort, weiter) => {
      if (OHNE_SEITEN.test(anfrage.path)) weiter();
      else seiten(anfrage, antwort, weiter);
    });
  }

  /** A page of its own for the slug, else the template page, which reads the slug itself. */
  const eigeneOderSchablone = (bereich: string, schablone: string): RequestHandler => {
    return (anfrage, antwort, weiter) => {
      const [, slug] = /^([a-z0-9-]+)(\.html)?$/.exec(String(anfrage.params.slug)) ?? [];
      if (!slug) return weiter();
      const eigene = `${bereich}/${slug}.html`;
      seiteSenden(seite(eigene) ? eigene : schablone)(anfrage, antwort, weiter);
    };
  };
  statisch.get('/module/:slug', eigeneOderSchablone('module', 'modul.html'));
  statisch.get('/anlaesse/:slug', eigeneOderSchablone('anlaesse', 'anlass.html'));

  medien.use('/downloads', medienordner(daten.pfad('downloads'), 0));

  return { SW_FASSUNG, seite };
}
