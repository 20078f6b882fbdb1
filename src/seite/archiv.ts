import type { Fehlerantwort } from '../kern/gemeinsam/auskunft.ts';
import { bau } from './bau.ts';
import { Abgelehnt, grundVon } from './netz.ts';
import { mitSchluessel } from './schluessel.ts';

const speichern = (adresse: string) =>
  bau('a', { href: mitSchluessel(adresse), download: '' }).click();

interface Archivteile extends Fehlerantwort {
  teile?: string[];
}

/**
 * Lets the browser keep an archive of the box, or all parts of one that is too large for a single file.
 * A refusal is thrown as the box's own sentence, where a link would open a page of code.
 */
export async function archivLaden(adresse: string): Promise<void> {
  const probe = new AbortController();
  const antwort = await fetch(mitSchluessel(adresse), { signal: probe.signal });
  const istSeite = antwort.headers.get('content-type')?.startsWith('text/html');
  if (antwort.ok && !istSeite) {
    // The browser's own download takes no memory of the page.
    probe.abort();
    speichern(adresse);
    return;
  }
  const { error = 'Die Box antwortet gerade nicht.', teile = [] } = await antwort
    .json<Archivteile>()
    .catch((): Archivteile => ({}));
  if (teile.length === 0) throw new Abgelehnt(error, antwort.status);
  teile.forEach(speichern);
}

/** What a guest's link to an archive does when it is tapped: where there is none, it says why. */
export function archivHolen(klick: MouseEvent): void {
  klick.preventDefault();
  const { href } = klick.currentTarget as HTMLAnchorElement;
  archivLaden(href).catch((fehler) => alert(`Nicht geladen: ${grundVon(fehler)}`));
}
