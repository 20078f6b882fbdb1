import type { AnlassId } from './anlass-tabelle.ts';

/** Every occasion has sheets of its own; the print library offers it the designs of a related one, too. */
const AUCH_FUER: Readonly<Record<string, readonly AnlassId[]>> = {
  karneval: ['fasching'],
  messe: ['produktvorstellung', 'eroeffnung', 'tag-der-offenen-tuer'],
  abschluss: ['abiball', 'schulabschluss', 'uni-abschluss'],
  kindergeburtstag: ['einschulung', 'zirkus', 'gaming'],
  'runder-geburtstag': ['18-geburtstag', '30-geburtstag', '50-geburtstag', '60-geburtstag'],
  geburtstag: ['ueberraschungsparty'],
  jga: ['polterabend', 'hennaabend'],
  jubilaeum: ['silberhochzeit'],
  kommunion: ['jugendweihe'],
  valentinstag: ['muttertag'],
  firmenfeier: ['abschied', 'richtfest', 'betriebsausflug'],
  festival: [
    'club',
    'konzert',
    'public-viewing',
    'achtziger',
    'schlagerparty',
    'apres-ski',
    'neon-party',
    'csd',
  ],
  vereinsfest: [
    'stadtfest',
    'sportfest',
    'schuetzenfest',
    'kirmes',
    'erntedank',
    'mittelalter',
    'martinsfest',
    'feuerwehrfest',
    'kohlfahrt',
  ],
  oktoberfest: ['weinfest', 'maifest'],
  sommerfest: [
    'einweihung',
    'tanz-in-den-mai',
    'beachparty',
    'western',
    'grillfest',
    'zuckerfest',
    'vatertag',
  ],
  gala: ['casino', 'krimi-dinner', 'zwanziger', 'hollywood', 'chanukka', 'preisverleihung'],
  weihnachtsfeier: ['weihnachtsmarkt', 'adventsfeier'],
  silvester: ['neujahrsempfang'],
};

const BIBLIOTHEK = new Map<string, string>(
  Object.entries(AUCH_FUER).flatMap(([druck, ids]) => ids.map((id) => [id, druck] as const)),
);

/** The occasion of the print library whose sheets suit an occasion of the booth. */
export const druck = (id: string | null | undefined): string =>
  BIBLIOTHEK.get(id ?? '') ?? id ?? '';
