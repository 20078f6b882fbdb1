/** Fills a page that serves many addresses with what the last part of its own one names. */
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import type { Markup } from '../../gemeinsam/markup.ts';
import { bau, element } from '../../seite/bau.ts';
import { einrichten } from './schale/bausteine.ts';

export interface Ansicht {
  titel: string;
  /** Description of the page; without one, the address names nothing. */
  lead?: string;
  inhalt: Markup;
}

export function schabloneFuellen(ansicht: (slug: string) => Ansicht): string {
  const [bereich = '', slug = ''] = location.pathname.split('/').filter(Boolean);
  const name = slug.toLowerCase().replace(/\.html$/, '');
  const { titel, lead, inhalt } = ansicht(name);
  document.title = titel;
  document.querySelector('link[rel="canonical"]')?.remove();
  if (lead) {
    document.querySelector('meta[name="description"]')?.setAttribute('content', lead);
    document.head.append(bau('link', { rel: 'canonical', href: `${WEBSEITE}/${bereich}/${name}` }));
  }
  element('seite').innerHTML = inhalt.text;
  einrichten();
  return name;
}
