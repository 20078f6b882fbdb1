/** What guests can wear: costumes, and crews in which everybody has a role. */

export interface Kostuem {
  /**
   * The label only; other tables refer to a costume by its key in `KOSTUEME`. The two may differ,
   * as with the key `weihnachtsmann` and the name `Nikolaus`, so a label can change without
   * touching any reference.
   */
  name: string;
  /** Drawn in this order, later ones over earlier ones. */
  teile: readonly string[];
  /** What a hand near the face holds. */
  hand?: string;
  /** The only part on the costume's button; else all of them. */
  symbol?: string;
}

/**
 * Keys, parts and hand items are plain strings to the compiler, so a misspelt one still compiles.
 * The roles in `GRUPPEN` name these keys, and a renamed costume must be renamed there too. The
 * order in `teile` matters: for `pirat` the hat is drawn first, then the eye patch, then the
 * moustache on top. A `symbol` is one of the costume's own `teile`, though not always the first:
 * `hund` shows its second part, the nose. Without one, as for `rentier`, the button shows antlers
 * and nose together. Hand items are ids of their own: `wunderkerzen` is worn, `wunderkerze` is
 * held.
 */
export const KOSTUEME: Readonly<Record<string, Kostuem>> = {
  party: { name: 'Party', teile: ['partyhut', 'sternbrille'], hand: 'luftballon' },
  krone: { name: 'Krone', teile: ['krone'] },
  gentleman: { name: 'Gentleman', teile: ['zylinder', 'zwirbelbart'], hand: 'sektglas' },
  cowboy: { name: 'Cowboy', teile: ['cowboyhut', 'pilotenbrille'] },
  weihnachtsmann: {
    name: 'Nikolaus',
    teile: ['weihnachtsmuetze', 'rauschebart'],
    symbol: 'weihnachtsmuetze',
  },
  rentier: { name: 'Rentier', teile: ['geweih', 'rotenase'] },
  hexe: { name: 'Hexe', teile: ['hexenhut'], hand: 'zauberstab' },
  blumen: { name: 'Blumen', teile: ['blumenkranz'] },
  abi: { name: 'Abschluss', teile: ['doktorhut'] },
  teufel: { name: 'Teufel', teile: ['hoerner'] },
  engel: { name: 'Engel', teile: ['heiligenschein'], hand: 'zauberstab' },
  wikinger: { name: 'Wikinger', teile: ['wikingerhelm'] },
  hase: { name: 'Hase', teile: ['hasenohren', 'schnurrhaare'], symbol: 'hasenohren' },
  katze: { name: 'Katze', teile: ['katzenohren', 'schnurrhaare'], symbol: 'katzenohren' },
  hund: { name: 'Hund', teile: ['hundeohren', 'hundenase', 'zunge'], symbol: 'hundenase' },
  pirat: { name: 'Pirat', teile: ['dreispitz', 'augenklappe', 'zwirbelbart'], symbol: 'dreispitz' },
  herzen: { name: 'Verliebt', teile: ['herzbrille'] },
  sterne: { name: 'Sterne', teile: ['sternbrille'] },
  cool: { name: 'Cool', teile: ['pilotenbrille'] },
  nerd: { name: 'Nerd', teile: ['nerdbrille'] },
  maskenball: { name: 'Maskenball', teile: ['maskenball'] },
  held: { name: 'Held', teile: ['heldenmaske'] },
  clown: { name: 'Clown', teile: ['peruecke', 'clownsnase'], symbol: 'peruecke' },
  vampir: { name: 'Vampir', teile: ['vampirzaehne', 'hoerner'], symbol: 'vampirzaehne' },
  skelett: { name: 'Skelett', teile: ['skelett'] },
  braut: { name: 'Braut', teile: ['schleier'], hand: 'rose' },
  dj: { name: 'DJ', teile: ['kopfhoerer', 'pilotenbrille'], hand: 'mikro', symbol: 'kopfhoerer' },
  schnauzer: { name: 'Schnauzer', teile: ['zwirbelbart'] },
  opa: { name: 'Alt', teile: ['falten', 'lesebrille'], symbol: 'lesebrille' },
  matrose: { name: 'Matrose', teile: ['kopftuch', 'augenklappe'], symbol: 'kopftuch' },
  koenigin: {
    name: 'Königin',
    teile: ['diadem', 'herzbrille'],
    hand: 'zauberstab',
    symbol: 'diadem',
  },
  narr: { name: 'Hofnarr', teile: ['narrenkappe', 'clownsnase'], symbol: 'narrenkappe' },
  seppl: {
    name: 'Seppl',
    teile: ['trachtenhut', 'zwirbelbart'],
    hand: 'bierkrug',
    symbol: 'trachtenhut',
  },
  dirndl: {
    name: 'Dirndl',
    teile: ['edelweisskranz', 'lebkuchenherz'],
    hand: 'bierkrug',
    symbol: 'edelweisskranz',
  },
  kueken: { name: 'Küken', teile: ['kuekenhut'] },
  ostereier: { name: 'Ostereier', teile: ['eierhaarreif'] },
  neujahr: { name: 'Neujahr', teile: ['jahresbrille'], hand: 'sektglas' },
  wunderkerze: { name: 'Wunderkerzen', teile: ['wunderkerzen'], hand: 'wunderkerze' },
  torte: { name: 'Geburtstagskind', teile: ['tortenhut'], hand: 'luftballon' },
  elf: { name: 'Wichtel', teile: ['elfenmuetze', 'rotenase'], symbol: 'elfenmuetze' },
  tannenbaum: { name: 'Tannenbaum', teile: ['christbaum'] },
  lichter: { name: 'Lichterkette', teile: ['lichterkette'], hand: 'laterne' },
  kuerbis: { name: 'Kürbis', teile: ['kuerbishut'] },
  spinne: { name: 'Spinnen', teile: ['spinnenreif'] },
  amor: { name: 'Verknallt', teile: ['herzreif', 'herzbrille'], hand: 'rose', symbol: 'herzreif' },
  rockstar: {
    name: 'Rockstar',
    teile: ['rockfrisur', 'nietenbrille'],
    hand: 'mikro',
    symbol: 'rockfrisur',
  },
  rocker: { name: 'Rocker', teile: ['stirnband', 'blitz', 'pilotenbrille'], symbol: 'stirnband' },
  metal: { name: 'Metal', teile: ['hoerner', 'nietenbrille'], symbol: 'hoerner' },
};

/**
 * A crew refers to costumes by key and holds no costume data itself. `chef` can only be `true` or
 * absent, so a crew without a single leader leaves it out instead of writing `false`. Where it is
 * set, position 0 of `rollen` is the unique role, and reordering the list changes who leads.
 */
export interface Gruppe {
  /**
   * The label only, as with costumes; the crew is identified by its key in `GRUPPEN`.
   */
  name: string;
  /** Costumes in the order in which people get them. */
  rollen: readonly string[];
  /** There is only one of the first role. */
  chef?: true;
}

/**
 * A role may stand twice in a list, and that is no mistake: in `abschluss` the first two people
 * both get `abi`, the third `nerd` and the fourth `cool`. Removing such duplicates would change
 * who wears what. Where `chef` is set, the first role does not come up again later in the list; in
 * `piraten` there is one `pirat`, which leaves `matrose` for everybody after. Whether a role is
 * unique belongs to the crew and not to the costume: `krone` leads `koenigshof` but is an ordinary
 * role in `partycrew`. The key `wikinger` exists here and in `KOSTUEME`, so an id alone does not
 * tell which of the two is meant.
 */
export const GRUPPEN: Readonly<Record<string, Gruppe>> = {
  piraten: { name: 'Piraten-Crew', rollen: ['pirat', 'matrose'], chef: true },
  koenigshof: { name: 'Königshof', rollen: ['krone', 'koenigin', 'narr', 'gentleman'], chef: true },
  weihnachten: {
    name: 'Weihnachts-Team',
    rollen: ['weihnachtsmann', 'rentier', 'engel'],
    chef: true,
  },
  grusel: { name: 'Gruselbande', rollen: ['vampir', 'hexe', 'skelett', 'teufel'] },
  hochzeit: {
    name: 'Hochzeitsgesellschaft',
    rollen: ['braut', 'gentleman', 'blumen', 'herzen'],
    chef: true,
  },
  tiere: { name: 'Tierbande', rollen: ['hund', 'katze', 'hase'] },
  band: { name: 'Band', rollen: ['dj', 'cool', 'sterne', 'schnauzer'] },
  partycrew: { name: 'Partycrew', rollen: ['party', 'krone', 'sterne', 'cool'] },
  himmelhoelle: { name: 'Engel & Teufel', rollen: ['engel', 'teufel'] },
  wildwest: { name: 'Wilder Westen', rollen: ['cowboy', 'schnauzer', 'cowboy', 'blumen'] },
  abschluss: { name: 'Abschlussklasse', rollen: ['abi', 'abi', 'nerd', 'cool'] },
  wiesn: { name: 'Wiesn-Runde', rollen: ['seppl', 'dirndl'] },
  osternest: { name: 'Osternest', rollen: ['hase', 'kueken', 'ostereier'] },
  countdown: { name: 'Countdown-Crew', rollen: ['neujahr', 'wunderkerze', 'party'] },
  geburtstagsrunde: {
    name: 'Geburtstagsrunde',
    rollen: ['torte', 'party', 'sterne', 'krone'],
    chef: true,
  },
  wichtel: {
    name: 'Wichtelwerkstatt',
    rollen: ['weihnachtsmann', 'elf', 'tannenbaum', 'lichter'],
    chef: true,
  },
  kuerbisbande: { name: 'Kürbisbande', rollen: ['kuerbis', 'spinne', 'hexe', 'vampir'] },
  liebespaar: { name: 'Liebespaar', rollen: ['amor', 'herzen'] },
  rockband: { name: 'Rockband', rollen: ['rockstar', 'rocker', 'metal', 'rocker'], chef: true },
  wikinger: { name: 'Wikinger-Sippe', rollen: ['wikinger', 'blumen', 'wikinger', 'opa'] },
};

/**
 * The upper left corner, then width and height, with y growing downwards from the line of the
 * eyes. The boxes in `PLAETZE` are centred on the face, so x is minus half the width; whoever
 * widens one must move x as well. The box of `kopf` reaches from -560 to -200 and so ends above
 * the eyes. The eyes are 200 units apart: at an eye distance of 60 pixels a unit across is 0.3
 * pixels, and that box is 156 pixels wide.
 */
export type Kasten = readonly [x: number, y: number, b: number, h: number];

/** Where a picture of the operator's own goes, in units of the face's grid. */
export const PLAETZE: Readonly<Record<string, { name: string; box: Kasten }>> = {
  kopf: { name: 'Auf den Kopf', box: [-260, -560, 520, 360] },
  augen: { name: 'Vor die Augen', box: [-240, -110, 480, 220] },
  nase: { name: 'Auf die Nase', box: [-70, 70, 140, 130] },
  mund: { name: 'Vor den Mund', box: [-180, 130, 360, 150] },
  gesicht: { name: 'Übers Gesicht', box: [-250, -230, 500, 620] },
  rahmen: { name: 'Um den Kopf', box: [-360, -480, 720, 900] },
};
