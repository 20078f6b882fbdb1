/** What the box says of the greetings, and what the page asks of it. */
import { senden } from '../../../seite/netz.ts';
import type { Grussart, Grusskarte, Grussliste } from '../../gemeinsam/gruss.ts';

/** The hosts' key, from their link. */
const K = new URLSearchParams(location.search).get('k') ?? '';
export const MIT_LINK = K !== '';

const mitSchluessel = (pfad: string, k: string) =>
  k ? `${pfad}?k=${encodeURIComponent(k)}` : pfad;
const mitFeier = (pfad: string, feier: string) => `${pfad}?feier=${encodeURIComponent(feier)}`;

const GEDULD_MS = 20_000;

/** Those of the hosts' own party; the operator may ask for another one. */
export function listeHolen(feier?: string): Promise<Grussliste> {
  const pfad = '/api/gruesse';
  const adresse = feier === undefined ? mitSchluessel(pfad, K) : mitFeier(pfad, feier);
  return senden(adresse, 'GET', undefined, undefined, { frist: GEDULD_MS });
}

/** A link carries no header: the operator's phone takes the key of the hosts along. */
export function zipAdresse({ gastgeberLink }: Grussliste): string {
  const eigener = gastgeberLink && new URL(gastgeberLink).searchParams.get('k');
  return mitSchluessel('/api/gruesse.zip', K || eigener || '');
}

export const gefiltert = (liste: readonly Grusskarte[], filter: Grussart | ''): Grusskarte[] =>
  liste.filter(({ art }) => !filter || art === filter);
