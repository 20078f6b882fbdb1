import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { PLATTFORM, WEBSEITE } from '../gemeinsam/konfiguration.ts';
import { BETRIEB_API, IM_KONTO, MUSTERSEITEN, WERBESEITEN } from './boxmodus-tabellen.ts';
import type { Boxmodus } from './gemeinsam/auskunft.ts';
import { prozessWirdGehoert } from './prozess.ts';

/** A page's path however it was written: lower case, with `.html`, without a slash at the end. */
function normalpfad(pfad: string): string {
  const text = pfad.split(/[?#]/)[0]!.toLowerCase().replace(/\/$/, '');
  return text === '' || text.endsWith('.html') ? text : `${text}.html`;
}

/** Needed most where there is no network: there the box opens its own. */
const HILFE = `${WEBSEITE}/hilfe.html`;
const HILFE_GILT_MS = 30_000;

const wirdGelesen = ({ method }: Request) => method === 'GET' || method === 'HEAD';

/**
 * Keeps the box to what the booth, its guests and its screens need. The pages of the rental
 * business lead into the operator's account, the sales pages to the public web site.
 */
export function boxmodus({
  weiche,
  settings,
  takt,
  zugang,
}: Pick<Box, 'weiche' | 'settings' | 'takt' | 'zugang'>) {
  const nurFotobox = () => settings.boxNurFotobox !== false;
  const werbeseiten = () => settings.werbeseitenAufBox === true;
  const konto = () =>
    URL.canParse(settings.melden.url) ? new URL(settings.melden.url).origin : WEBSEITE;

  /** Only the program's own window is a kiosk, and only where that was wanted when it opened. */
  const kiosk = settings.kiosk.enabled && prozessWirdGehoert('velmaris-neustart');
  const ausDemKiosk = (anfrage: Request) => kiosk && zugang.isLocal(anfrage);

  weiche.get('/api/box-modus', (anfrage, antwort: Response<Boxmodus>) => {
    antwort.set('Cache-Control', 'no-store');
    antwort.json({
      nurFotobox: nurFotobox(),
      imKonto: IM_KONTO,
      konto: konto(),
      kiosk: ausDemKiosk(anfrage),
    });
  });

  let hilfe: Promise<boolean> | undefined;
  let gefragt = 0;
  /** Whether the web site's help can be reached; however many ask, the box knocks once in a while. */
  function hilfeImNetz() {
    if (!hilfe || performance.now() - gefragt > HILFE_GILT_MS) {
      gefragt = performance.now();
      const signal = AbortSignal.timeout(2000);
      hilfe = takt.fetch(HILFE, { method: 'HEAD', signal }).then(
        ({ ok }) => ok,
        () => false,
      );
    }
    return hilfe;
  }

  weiche.use(async (anfrage, antwort, weiter) => {
    const ziel = wirdGelesen(anfrage) && umleitung(anfrage);
    const hier = ziel === HILFE && (ausDemKiosk(anfrage) || !(await hilfeImNetz()));
    if (ziel && !hier) antwort.redirect(302, ziel);
    else if (!nurFotobox() || !betriebAblehnen(anfrage, antwort)) weiter();
  });

  function umleitung({ originalUrl, path }: Request): string | undefined {
    const pfad = normalpfad(path);
    if (nurFotobox() && IM_KONTO.some((seite) => seite.pfad === pfad)) {
      return `/im-konto.html?seite=${encodeURIComponent(pfad)}`;
    }
    if (!werbeseiten() && (path === '/' || path === '/index.html')) {
      return '/cockpit.html';
    }
    if (Object.hasOwn(MUSTERSEITEN, path)) {
      const abfrage = originalUrl.indexOf('?');
      const seite = MUSTERSEITEN[path as keyof typeof MUSTERSEITEN];
      return seite + (abfrage < 0 ? '' : originalUrl.slice(abfrage));
    }
    const werbung = WERBESEITEN.get(pfad);
    return werbung && !werbeseiten() ? WEBSEITE + werbung : undefined;
  }

  function betriebAblehnen({ method, path }: Request, antwort: Response): boolean {
    const zeile = BETRIEB_API.find(
      ({ methode, muster }) => (methode === '*' || methode === method) && muster.test(path),
    );
    if (!zeile) return false;
    antwort
      .set('Cache-Control', 'no-store')
      .status(410)
      .json({
        error: `Das gibt es nur im Cockpit auf ${PLATTFORM}, nicht auf der Fotobox.`,
        imKonto: true,
        wo: zeile.wo,
        konto: konto(),
      });
    return true;
  }
}
