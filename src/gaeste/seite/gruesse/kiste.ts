/** What the box says of the greetings, and what the page asks of it. */
import { senden } from '../../../seite/netz.ts';
import { mitSchluessel } from '../../../seite/schluessel.ts';
import type { Grussart, Grusskarte, Grussliste } from '../../gemeinsam/gruss.ts';

/** The hosts' key, from their link. */
const K = new URLSearchParams(location.search).get('k') ?? '';
export const MIT_LINK = K !== '';

/** Those of the hosts' own party; the operator may ask for another one. */
function adresse(pfad: string, feier?: string): string {
  if (MIT_LINK && feier === undefined) return `${pfad}?k=${encodeURIComponent(K)}`;
  return feier === undefined ? pfad : `${pfad}?feier=${encodeURIComponent(feier)}`;
}

const GEDULD_MS = 20_000;

export async function listeHolen(feier?: string): Promise<Grussliste> {
  const weg = adresse('/api/gruesse', feier);
  const kiste = await senden<Grussliste>(weg, 'GET', undefined, undefined, { frist: GEDULD_MS });
  const liste = kiste.liste.map((gruss) => ({
    ...gruss,
    url: gruss.url && mitSchluessel(gruss.url),
  }));
  return { ...kiste, liste };
}

/** A link carries no header: the operator's phone shows its key in the address. */
export const zipAdresse = ({ feier, gastgeberLink }: Grussliste): string =>
  mitSchluessel(adresse('/api/gruesse.zip', gastgeberLink && feier));

export const gefiltert = (liste: readonly Grusskarte[], filter: Grussart | ''): Grusskarte[] =>
  liste.filter(({ art }) => !filter || art === filter);
