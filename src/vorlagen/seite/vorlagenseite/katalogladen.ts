import { senden } from '../../../seite/netz.ts';
import type { KatalogEintrag } from '../../gemeinsam/katalog.ts';

interface Benannt {
  id: string;
  name: string;
}

export interface Katalog {
  vorlagen: KatalogEintrag[];
  anlaesse: Benannt[];
  stile: Benannt[];
}

const lesen = (adresse: string) => senden<Partial<Katalog>>(adresse, 'GET');

async function laden(): Promise<Katalog> {
  const [bibliothek, blaetter] = await Promise.all([
    lesen('/vorlagen-bibliothek.json'),
    // The sheets of the occasions are an extra: without them the library is smaller.
    lesen('/vorlagen-anlass-druck.json').catch((): Partial<Katalog> => ({})),
  ]);
  const { vorlagen = [], anlaesse = [], stile = [] } = bibliothek;
  const bekannt = new Set(anlaesse.map(({ id }) => id));
  const weitere = (blaetter.anlaesse ?? []).filter(({ id }) => !bekannt.has(id));
  return {
    vorlagen: [...(blaetter.vorlagen ?? []), ...vorlagen],
    anlaesse: [...anlaesse, ...weitere],
    stile,
  };
}

let katalog: Promise<Katalog> | undefined;

/** The designs that come with the box, read once in the life of the page. */
export function katalogLaden(): Promise<Katalog> {
  katalog ??= laden();
  return katalog;
}
