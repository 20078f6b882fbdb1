/** The services of the web host that the back office asks: sign-in, member, releases. */
import type { VERWALTUNG } from '../../gemeinsam/konfiguration.ts';

export type Webwirt = typeof VERWALTUNG;

/**
 * Every field is optional, so a reader has to cope with an entry that has none of them.
 */
export interface Ausgabe {
  version?: string;
  released?: string;
  notes?: string;
  /** The one that the download centre delivers. */
  current?: boolean;
}
interface Zugang {
  access_token: string;
  expires_in?: number;
}
interface Mitglied {
  loginEmail?: string;
  profile?: { nickname?: string };
}

/**
 * Two hex digits for each random byte, with a leading zero where needed: 48 bytes give 96
 * characters.
 */
const hex = (bytes: number) =>
  Array.from(crypto.getRandomValues(new Uint8Array(bytes)), (b) =>
    b.toString(16).padStart(2, '0'),
  ).join('');

/**
 * SHA-256 in the URL form of Base64, without padding. The 32 bytes give 44 characters, the last of
 * them "=", so 43 remain.
 */
async function pruefsumme(text: string): Promise<string> {
  const bytes = new Uint8Array(
    await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text)),
  );
  return btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '');
}

/** What a sign-in is recognised by when it comes back: the verifier, and the state. */
export const neueAnmeldung = () => ({ v: hex(48), s: hex(16) });
export type Anmeldung = ReturnType<typeof neueAnmeldung>;

/**
 * Binds the calls to one set of addresses. Nothing is remembered between calls: tokens and the
 * verifier are the caller's to keep.
 */
export function webwirt(adressen: Webwirt) {
  const { clientId } = adressen;
  /** The web host finds its way back to this address alone. */
  const redirectUri = location.origin + location.pathname;

  // A body makes the request a POST, its absence a GET. The token goes into the header as it is,
  // without a scheme in front. A status outside 200 to 299 throws, so callers only see answers
  // that succeeded; the type `T` is not checked at run time.
  async function fragen<T>(adresse: string, koerper?: object, token?: string): Promise<T> {
    const antwort = await fetch(adresse, {
      method: koerper ? 'POST' : 'GET',
      headers: {
        Accept: 'application/json',
        ...(koerper && { 'Content-Type': 'application/json' }),
        ...(token && { Authorization: token }),
      },
      body: koerper && JSON.stringify(koerper),
    });
    if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
    return antwort.json();
  }

  async function umleitung(koerper: object): Promise<string | undefined> {
    // The redirect is asked for with a visitor's token, which is fetched anew each time, as nobody
    // is signed in yet or needs to be.
    const besucher = await fragen<Zugang>(adressen.token, { clientId, grantType: 'anonymous' });
    const antwort = await fragen<{ redirectSession?: { fullUrl?: string } }>(
      adressen.umleitung,
      koerper,
      besucher.access_token,
    );
    return antwort.redirectSession?.fullUrl;
  }

  return {
    async anmeldeseite({ s, v }: Anmeldung): Promise<string> {
      const authRequest = {
        redirectUri,
        clientId,
        codeChallenge: await pruefsumme(v),
        codeChallengeMethod: 'S256',
        responseMode: 'fragment',
        responseType: 'code',
        scope: 'offline_access',
        state: s,
      };
      const adresse = await umleitung({ auth: { authRequest } });
      if (!adresse) throw new Error('The web host names no sign-in page');
      return adresse;
    },

    // Unlike the sign-in page, a missing address is no error here; the caller gets undefined.
    abmeldeseite: () =>
      umleitung({
        logout: { clientId },
        callbacks: { postFlowUrl: `${location.origin}/index.html` },
      }),

    // The second half of the sign-in: `codeVerifier` must be the `v` whose hash went out with the
    // request, and the redirect address has to be the same one.
    async einloesen(code: string, codeVerifier: string): Promise<Zugang> {
      const zugang = await fragen<Partial<Zugang>>(adressen.token, {
        clientId,
        grantType: 'authorization_code',
        redirectUri,
        code,
        codeVerifier,
      });
      const { access_token } = zugang;
      if (!access_token) throw new Error('The web host gave no token');
      return { ...zugang, access_token };
    },

    async mitglied(token: string): Promise<{ email: string; name: string }> {
      const { member } = await fragen<{ member?: Mitglied }>(adressen.mitglied, undefined, token);
      // Lower case makes addresses comparable. An answer without a member gives two empty strings
      // instead of an error, and an empty nickname falls back to the address.
      const email = (member?.loginEmail ?? '').toLowerCase();
      return { email, name: member?.profile?.nickname || email };
    },

    /** Newest first. */
    async ausgaben(token: string): Promise<Ausgabe[]> {
      const sort = [{ fieldName: '_updatedDate', order: 'DESC' }];
      const { dataItems = [] } = await fragen<{ dataItems?: { data?: Ausgabe }[] }>(
        adressen.inhalte,
        { dataCollectionId: 'Releases', query: { sort } },
        token,
      );
      // An item without data becomes an empty entry, so the list keeps its length and order.
      return dataItems.map(({ data }) => data ?? {});
    },
  };
}
