/*
 * Plays a web host's sign-in and its store of releases, all in memory. `/umleitung` keeps a
 * sign-in request and answers with the address of a page where a member is picked. That choice
 * yields a code, `/token` trades the code for an access token, and the token opens `/mitglied` and
 * `/inhalte`. Requests and codes stay inside the closure, while `wirt` hands releases and tokens
 * to the caller, who can read or change them.
 */
import { createHash, randomBytes } from 'node:crypto';
import express, { type Request } from 'express';
import { VERWALTUNG } from '../../src/gemeinsam/konfiguration.ts';
import type { Satz } from '../../src/gemeinsam/pruefen.ts';
import { seite, text } from './seite.ts';

export interface Webwirt {
  /** Records of the collection `Releases`, in the order in which they were last changed. */
  ausgaben: Satz[];
  /** Every access token that it gave out, with the member's address; a visitor's has none. */
  readonly marken: Map<string, string>;
}

/**
 * What a sign-in request must remember until its code is traded in: the address to return to, the
 * hash that the verifier has to match, and the `state` that goes back unchanged.
 */
interface Ruecksprung {
  redirectUri: string;
  codeChallenge: string;
  state: string;
}

const kennung = () => randomBytes(12).toString('hex');

/** The web host of the public site: signs members in by a code, and keeps the releases. */
export function webwirt(basis: string): { wege: express.Router; wirt: Webwirt } {
  const wirt: Webwirt = {
    ausgaben: [
      { version: '1.3.2', released: '2026-11-02' },
      {
        version: '1.4.0',
        released: '2026-12-14',
        notes: 'Schnellerer Druck.\nNeue Weihnachtsvorlagen.',
        current: true,
      },
    ],
    marken: new Map(),
  };
  const anmeldungen = new Map<string, Ruecksprung>();
  const codes = new Map<string, Ruecksprung & { email: string }>();
  const wege = express.Router();
  wege.use(express.json(), express.urlencoded());

  // A visitor's token is stored with an empty address. That keeps it apart from an unknown token,
  // for which the map gives `undefined`.
  const marke = (email = '') => {
    const neu = kennung();
    wirt.marken.set(neu, email);
    return { access_token: neu, expires_in: 14_400 };
  };
  // The whole header is the key, so the token is sent bare, without `Bearer` before it.
  const mitglied = ({ headers }: Request) => wirt.marken.get(headers.authorization ?? '');

  wege.post('/token', (anfrage, antwort) => {
    const { clientId, code, codeVerifier, grantType, redirectUri } = anfrage.body;
    if (clientId !== VERWALTUNG.clientId) return void antwort.sendStatus(401);
    if (grantType === 'anonymous') return void antwort.json(marke());
    const ausgegeben = codes.get(code);
    // Deleted before the checks, so a code works once, even when the attempt fails.
    codes.delete(code);
    const summe = createHash('sha256').update(String(codeVerifier)).digest('base64url');
    // The SHA-256 of the verifier in base64url must equal the challenge from the start. An unknown
    // code has no challenge, so it fails at the first comparison and `redirectUri` is never read
    // from `undefined`.
    if (ausgegeben?.codeChallenge !== summe || ausgegeben.redirectUri !== redirectUri) {
      return void antwort.status(400).json({ error: 'invalid_grant' });
    }
    antwort.json(marke(ausgegeben.email));
  });

  wege.post('/umleitung', (anfrage, antwort) => {
    // Only unknown tokens are refused; a visitor's empty address passes, since signing in begins
    // as a visitor.
    if (mitglied(anfrage) === undefined) return void antwort.sendStatus(401);
    const { auth, callbacks } = anfrage.body;
    // Without `auth` there is nobody to sign in, and the answer leads straight to the address that
    // the caller named.
    if (!auth) {
      antwort.json({ redirectSession: { fullUrl: callbacks.postFlowUrl } });
      return;
    }
    const { authRequest } = auth;
    const erlaubt = authRequest.redirectUri === `${basis}/verwaltung.html`;
    if (!erlaubt || authRequest.codeChallengeMethod !== 'S256') return void antwort.sendStatus(400);
    const id = kennung();
    anmeldungen.set(id, authRequest);
    // The path assumes that the router is mounted at `/wirt`.
    antwort.json({ redirectSession: { fullUrl: `${basis}/wirt/anmelden/${id}` } });
  });

  // The forms have no `action`, so they post to this same address. The id is checked only there.
  wege.get('/anmelden/:id', (_, antwort) => {
    const konten = [...VERWALTUNG.zutritt, 'gast@example.de'];
    antwort.send(
      seite(
        `<h1>Which member?</h1>${konten
          .map(
            (k) =>
              `<form method="post"><button name="email" value="${text(k)}">${text(k)}</button></form>`,
          )
          .join('')}`,
      ),
    );
  });
  wege.post('/anmelden/:id', (anfrage, antwort) => {
    const anmeldung = anmeldungen.get(anfrage.params.id);
    if (!anmeldung) return void antwort.sendStatus(404);
    const code = kennung();
    codes.set(code, { ...anmeldung, email: anfrage.body.email });
    const zurueck = new URLSearchParams({ code, state: anmeldung.state });
    // Code and `state` stand behind `#`, which browsers don't send to the server; the page's
    // script has to read them.
    antwort.redirect(303, `${anmeldung.redirectUri}#${zurueck}`);
  });

  wege.get('/mitglied', (anfrage, antwort) => {
    const email = mitglied(anfrage);
    // Here the empty address is refused too: a visitor is no member.
    if (!email) return void antwort.sendStatus(403);
    // Members write their address as they like.
    antwort.json({ member: { loginEmail: email.toUpperCase(), profile: { nickname: 'Kim' } } });
  });
  wege.post('/inhalte', (anfrage, antwort) => {
    if (!VERWALTUNG.zutritt.includes(mitglied(anfrage) ?? '')) return void antwort.sendStatus(403);
    const { dataCollectionId, query } = anfrage.body;
    const [ordnung] = query.sort;
    if (dataCollectionId !== 'Releases' || ordnung.fieldName !== '_updatedDate') {
      return void antwort.sendStatus(400);
    }
    // The list runs from the oldest change to the newest, so DESC is its reverse, taken as a copy.
    const reihe = ordnung.order === 'DESC' ? wirt.ausgaben.toReversed() : wirt.ausgaben;
    antwort.json({ dataItems: reihe.map((data) => ({ data })) });
  });
  return { wege, wirt };
}
