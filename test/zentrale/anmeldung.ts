/*
 * Gives an Express app a sign-in, a sign-out, fixed answers for the account's pages and a page
 * that makes chosen answers fail. The handlers read the returned object at each request, so
 * whoever holds it can change `person` or `launen` between two requests. The form parser and the
 * moods are registered first and act only on routes that follow them. `seitenHier` stands apart:
 * it serves built pages with the addresses in them rewritten.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import express, { type Express, type RequestHandler } from 'express';
import { PLATTFORM, VERWALTUNG } from '../../src/gemeinsam/konfiguration.ts';
import { LAUNEN, type Laune } from './dienst.ts';
import { auswahl, seite, text } from './seite.ts';

export interface Person {
  name: string;
  email: string;
  betreiber: boolean;
}

export interface Anmeldung {
  /** Who is signed in, in every browser at once. */
  person: Person | null;
  /** How single addresses answer, such as `/api/boxes`; all others answer as they should. */
  readonly launen: Map<string, Laune>;
}

/** What the sign-in page takes, whatever the address. */
export const PASSWORT = 'probe';

/**
 * The addresses that `/stellen` offers, with their labels there. `launen` itself takes any path.
 */
const LISTEN = {
  '/api/konto': 'account',
  '/version.json': 'versions',
  '/api/boxes': 'boxes',
  '/api/bookings': 'bookings',
  '/api/inquiries': 'inquiries',
  '/api/stats': 'sessions',
};

const formular = (meldung = '') =>
  seite(
    `<h1>Anmelden</h1><p>Konten der Gegenstelle nehmen jede Adresse und das Passwort „${PASSWORT}“.</p>
<form method="post"><input name="email" type="email" aria-label="E-Mail" required autocomplete="username"><input name="passwort" type="password" aria-label="Passwort" required autocomplete="current-password"><button>Anmelden</button></form><p role="status">${meldung}</p>`,
    'Anmelden',
  );

/** The account's sign-in and sign-out, and a page that lets single answers fail. */
export function anmeldung(app: Express): Anmeldung {
  // Someone is signed in from the start, so `/api/konto` names an account before any form is sent.
  const a: Anmeldung = {
    person: { name: 'Fotobox Probe', email: 'probe@fotobox.example', betreiber: true },
    launen: new Map(),
  };
  app.use(express.urlencoded());
  app.use((anfrage, antwort, weiter) => {
    // Compares the whole path without the query: a mood for `/api/boxes` also meets
    // `/api/boxes?x=1`, but not `/api/boxes/7`.
    const laune: RequestHandler = LAUNEN[a.launen.get(anfrage.path) ?? 'gut'];
    laune(anfrage, antwort, weiter);
  });

  app.get('/anmelden', (_, antwort) => void antwort.send(formular()));
  app.post('/anmelden', (anfrage, antwort) => {
    const { email, passwort } = anfrage.body;
    if (passwort !== PASSWORT) {
      antwort.status(401).send(formular('E-Mail und Passwort passen nicht zusammen.'));
      return;
    }
    a.person = { name: String(email).split('@')[0]!, email, betreiber: true };
    antwort.redirect(303, '/konto.html');
  });
  app.post('/api/auth/logout', (anfrage, antwort) => {
    a.person = null;
    const { returnToUrl: ziel } = anfrage.query;
    // '/konto.html' is followed. '//example.org', which a browser reads as another host, leads to
    // '/', and so does a missing parameter or one given twice, which is no string.
    antwort.redirect(303, typeof ziel === 'string' && /^\/(?!\/)/.test(ziel) ? ziel : '/');
  });

  app.get('/api/konto', (_, antwort) => {
    antwort.json(a.person ? { angemeldet: true, ...a.person } : { angemeldet: false });
  });
  app.get('/version.json', (_, antwort) => {
    const windows = { url: '/download.html?system=windows', size: '182 MB' };
    antwort.json({ version: '1.4.0', platforms: { windows } });
  });
  app.get('/api/bookings', (_, antwort) => {
    antwort.json([{ status: 'angefragt' }, { status: 'bestaetigt' }, {}]);
  });
  app.get('/api/inquiries', (_, antwort) => void antwort.json({ items: [{}, {}] }));
  app.get('/api/stats', (_, antwort) => void antwort.json([{ anzahl: 214 }, { anzahl: 98 }, {}]));

  app.get('/stellen', (_, antwort) => {
    const zeilen = Object.entries(LISTEN).map(
      ([pfad, was]) =>
        `<form method="post"><input type="hidden" name="pfad" value="${text(pfad)}"><label>${was} ${auswahl('laune', LAUNEN, a.launen.get(pfad) ?? 'gut')}</label><button>Change</button></form>`,
    );
    antwort.send(seite(`<h1>How the account answers</h1>${zeilen.join('')}`));
  });
  app.post('/stellen', (anfrage, antwort) => {
    const { laune, pfad } = anfrage.body;
    // Unknown values are dropped without an error. `hasOwn` also keeps out inherited names such as
    // 'constructor', which a plain lookup would find.
    if (Object.hasOwn(LISTEN, pfad) && Object.hasOwn(LAUNEN, laune)) a.launen.set(pfad, laune);
    antwort.redirect(303, '/stellen');
  });
  return a;
}

const EIGENE_SEITEN = ['anmelden', 'verwaltung'];

/** Pages that name the publisher's hosts find this account in their place. */
export function seitenHier(app: Express, basis: string): void {
  // Only scheme, host and port are replaced, so an address of the publisher keeps its path and
  // continues below `/wirt`.
  const wirt = new URL(VERWALTUNG.token).origin;
  for (const name of EIGENE_SEITEN) {
    app.get(`/${name}.html`, (_, antwort) => {
      // Read at each request, so a new build shows without a restart.
      const quelle = readFileSync(resolve(`dist/public/${name}.html`), 'utf8');
      antwort.send(
        quelle
          .replaceAll(wirt, `${basis}/wirt`)
          .replace(`data-plattform="${PLATTFORM}"`, `data-plattform="${new URL(basis).hostname}"`),
      );
    });
  }
}
