/** The way to the website's data: on the box its own routes, in the account those of the account. */
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { Abgelehnt, senden, type Umstaende } from '../../../seite/netz.ts';
import { imKonto } from '../konto.ts';

const KONTOWEGE = {
  '/api/webseite': '/api/konto/webseite',
  '/api/webseite/entwurf': '/api/konto/webseite/entwurf',
  '/api/webseite/online': '/api/konto/webseite/online',
  '/api/links': '/api/konto/webseite/links',
};

let unterwegs = false;

/** Whether the page is on its way to the sign-in page. */
export const gehtZurAnmeldung = (): boolean => unterwegs;

/** Asks the account itself. Whoever is not signed in there goes to sign in, once. */
export async function kontoAnfragen<T>(
  adresse: string,
  methode = 'GET',
  daten?: unknown,
  umstaende?: Umstaende,
): Promise<T> {
  try {
    return await senden<T>(adresse, methode, daten, undefined, umstaende);
  } catch (fehler) {
    if (fehler instanceof Abgelehnt && [401, 403].includes(fehler.status) && !unterwegs) {
      unterwegs = true;
      location.replace('/anmelden');
    }
    throw fehler;
  }
}

/** Asks for a route of the box, wherever the editor runs. What the account lacks is not found. */
export async function anfragen<T>(
  weg: string,
  methode = 'GET',
  daten?: unknown,
  umstaende?: Umstaende,
): Promise<T> {
  if (!imKonto) return alsBetreiber<T>(weg, methode, daten, undefined, umstaende);
  const kontoweg = eintrag(KONTOWEGE, weg.replace(/\?.*/, ''));
  if (!kontoweg) throw new Abgelehnt('Das gibt es nur auf der Box.', 404);
  return kontoAnfragen<T>(kontoweg, methode, daten, umstaende);
}
