/** What an occasion offers while the operator has chosen nothing, in the order of the buttons. */
import type { AnlassId } from '../../anlaesse/gemeinsam/anlass-tabelle.ts';

/** Occasion → costumes, crews. */
const TABELLE: Readonly<Record<AnlassId, readonly [kostueme: string, gruppen: string]>> = {
  hochzeit: [
    'herzen blumen gentleman braut engel krone amor',
    'hochzeit liebespaar koenigshof partycrew',
  ],
  verlobung: ['herzen amor blumen gentleman krone engel', 'liebespaar hochzeit himmelhoelle'],
  geburtstag: [
    'torte party krone sterne gentleman cool clown',
    'geburtstagsrunde partycrew koenigshof band',
  ],
  kindergeburtstag: [
    'torte hund katze hase party krone held pirat clown',
    'geburtstagsrunde tiere piraten koenigshof',
  ],
  'runder-geburtstag': [
    'torte party krone opa gentleman sterne schnauzer',
    'geburtstagsrunde partycrew koenigshof',
  ],
  taufe: ['engel blumen hase krone kueken', 'tiere himmelhoelle osternest'],
  jga: [
    'braut herzen cowboy teufel cool party schnauzer amor',
    'himmelhoelle wildwest partycrew rockband',
  ],
  firmenfeier: ['party gentleman nerd cool krone schnauzer', 'partycrew band koenigshof'],
  messe: ['cool nerd gentleman sterne', 'band partycrew'],
  produktvorstellung: ['cool sterne gentleman nerd', 'band partycrew'],
  jubilaeum: ['gentleman krone party opa sterne', 'koenigshof partycrew'],
  gala: ['maskenball gentleman krone koenigin sterne', 'koenigshof hochzeit'],
  abiball: ['abi nerd gentleman krone cool party', 'abschluss partycrew rockband'],
  einschulung: ['abi nerd held hase hund katze', 'abschluss tiere'],
  vereinsfest: ['wikinger cowboy party krone schnauzer seppl', 'wikinger wildwest partycrew wiesn'],
  weihnachtsfeier: [
    'weihnachtsmann elf rentier tannenbaum lichter engel',
    'wichtel weihnachten himmelhoelle',
  ],
  silvester: [
    'neujahr wunderkerze party sterne gentleman maskenball',
    'countdown partycrew koenigshof',
  ],
  fasching: [
    'pirat clown narr cowboy wikinger held maskenball hexe teufel',
    'piraten koenigshof wildwest grusel rockband',
  ],
  sommerfest: ['blumen cool cowboy party hase', 'wildwest tiere partycrew'],
  halloween: [
    'kuerbis spinne hexe teufel vampir skelett katze',
    'kuerbisbande grusel himmelhoelle',
  ],
  festival: ['blumen cool rockstar dj cowboy sterne wikinger', 'rockband band wildwest wikinger'],
  club: ['dj cool sterne teufel herzen rocker', 'band rockband himmelhoelle'],
  konzert: ['rockstar rocker metal dj cool sterne', 'rockband band'],
  stadtfest: ['wikinger cowboy party krone cool seppl', 'wikinger wildwest partycrew wiesn'],
  '18-geburtstag': ['torte party krone cool sterne dj', 'geburtstagsrunde partycrew rockband'],
  '30-geburtstag': ['torte party krone opa cool sterne', 'geburtstagsrunde partycrew band'],
  '50-geburtstag': [
    'torte krone opa gentleman party sterne',
    'geburtstagsrunde koenigshof partycrew',
  ],
  '60-geburtstag': [
    'torte krone opa gentleman blumen sterne',
    'geburtstagsrunde koenigshof partycrew',
  ],
  ueberraschungsparty: ['party sterne krone clown torte', 'geburtstagsrunde partycrew'],
  polterabend: ['braut gentleman herzen party schnauzer', 'hochzeit partycrew himmelhoelle'],
  silberhochzeit: ['krone koenigin herzen gentleman opa blumen', 'hochzeit koenigshof liebespaar'],
  babyparty: ['kueken hase engel blumen katze', 'tiere osternest'],
  kommunion: ['engel blumen krone', 'himmelhoelle tiere'],
  jugendweihe: ['cool krone sterne gentleman party', 'partycrew band'],
  einweihung: ['party cool krone gentleman', 'partycrew band'],
  abschied: ['opa gentleman krone party herzen', 'partycrew koenigshof'],
  eroeffnung: ['party sterne gentleman krone cool', 'partycrew band'],
  'tag-der-offenen-tuer': ['cool nerd party held', 'partycrew tiere'],
  richtfest: ['party gentleman schnauzer krone', 'partycrew wildwest'],
  betriebsausflug: ['cool cowboy party wikinger pirat', 'piraten wikinger wildwest partycrew'],
  schulabschluss: ['abi nerd cool party krone', 'abschluss partycrew rockband'],
  'uni-abschluss': ['abi nerd gentleman krone cool', 'abschluss partycrew'],
  sportfest: ['held krone cool wikinger sterne', 'wikinger partycrew koenigshof'],
  weihnachtsmarkt: ['weihnachtsmann elf rentier lichter tannenbaum', 'wichtel weihnachten'],
  'tanz-in-den-mai': ['blumen dirndl seppl herzen cool', 'wiesn liebespaar partycrew'],
  ostern: ['hase kueken ostereier blumen', 'osternest tiere'],
  valentinstag: ['amor herzen engel teufel blumen', 'liebespaar himmelhoelle hochzeit'],
  'public-viewing': ['held cool wikinger krone party', 'partycrew wikinger'],
  oktoberfest: ['seppl dirndl schnauzer blumen', 'wiesn partycrew'],
  schuetzenfest: ['krone koenigin seppl dirndl gentleman', 'koenigshof wiesn'],
  kirmes: ['clown party seppl dirndl herzen', 'wiesn partycrew piraten'],
  weinfest: ['blumen dirndl seppl krone gentleman', 'wiesn koenigshof'],
  maifest: ['dirndl seppl blumen party', 'wiesn liebespaar'],
  erntedank: ['blumen seppl dirndl kuerbis krone', 'wiesn tiere kuerbisbande'],
  achtziger: ['cool rocker sterne dj party', 'rockband band partycrew'],
  schlagerparty: ['herzen sterne party blumen cool', 'partycrew liebespaar band'],
  'apres-ski': ['seppl dirndl cool wikinger party', 'wiesn wikinger partycrew'],
  beachparty: ['blumen cool party pirat', 'piraten partycrew'],
  casino: ['gentleman maskenball krone koenigin cool', 'koenigshof partycrew'],
  'neon-party': ['cool sterne dj teufel herzen', 'band rockband himmelhoelle'],
  csd: ['herzen sterne krone engel teufel party', 'partycrew himmelhoelle koenigshof'],
  'krimi-dinner': ['gentleman maskenball nerd schnauzer krone', 'koenigshof wildwest'],
  zwanziger: ['gentleman maskenball schnauzer koenigin sterne', 'koenigshof partycrew'],
  hollywood: ['sterne cool gentleman koenigin krone', 'koenigshof band partycrew'],
  zirkus: ['clown narr gentleman schnauzer sterne', 'koenigshof tiere partycrew'],
  western: ['cowboy schnauzer blumen cool', 'wildwest'],
  mittelalter: ['krone koenigin narr wikinger hexe', 'koenigshof wikinger'],
  gaming: ['held nerd cool sterne teufel', 'band himmelhoelle partycrew'],
  grillfest: ['cool cowboy schnauzer blumen party', 'wildwest partycrew tiere'],
  hennaabend: ['blumen herzen sterne krone', 'partycrew liebespaar'],
  zuckerfest: ['sterne blumen herzen krone', 'partycrew tiere'],
  chanukka: ['sterne lichter blumen krone', 'partycrew'],
  martinsfest: ['lichter sterne engel krone', 'tiere himmelhoelle'],
  adventsfeier: ['weihnachtsmann elf engel tannenbaum lichter rentier', 'wichtel weihnachten'],
  feuerwehrfest: ['held cool krone schnauzer party', 'partycrew wildwest wikinger'],
  kohlfahrt: ['seppl krone cool party wikinger', 'wiesn wikinger partycrew'],
  neujahrsempfang: ['neujahr wunderkerze gentleman sterne krone', 'countdown koenigshof partycrew'],
  preisverleihung: ['krone sterne gentleman koenigin cool', 'koenigshof band partycrew'],
  muttertag: ['herzen blumen krone koenigin engel', 'liebespaar koenigshof'],
  vatertag: ['cool schnauzer krone cowboy seppl', 'wildwest wiesn rockband'],
};

/**
 * Turns one column of the table into a lookup from occasion to a list of names, in the order
 * written. The names are split at single spaces, so a doubled or trailing space would add an empty
 * name. For 'western', column 0 gives four costumes and column 1 the single entry 'wildwest'. The
 * table's type demands a row for each occasion and refuses unknown ones, but the names inside are
 * plain strings that the compiler does not check. The result accepts any string as key, and an id
 * without a row gives undefined.
 */
const spalte = (nr: 0 | 1): Readonly<Record<string, readonly string[]>> =>
  Object.fromEntries(Object.entries(TABELLE).map(([id, zeile]) => [id, zeile[nr].split(' ')]));

/**
 * The costumes by occasion: 'ostern' gives hase, kueken, ostereier and blumen, in that order. Both
 * lookups are built once when the module loads, and whoever imports them shares the same arrays.
 * They are read-only by type alone, so copy a list before sorting or extending it. Moving a name
 * within a row of the table moves it in the list as well.
 */
export const ANLASS = spalte(0);
/**
 * The crews by occasion, from one name, as for 'chanukka', up to five for 'fasching'. They are
 * independent of the costumes: the two lists of an occasion differ in length, and equal positions
 * mean nothing. Some names occur in both columns, such as 'wikinger' in the row of 'vereinsfest',
 * and 'hochzeit' is an occasion as well as a crew. A name therefore has to be looked up among the
 * kind it came from.
 */
export const ANLASS_GRUPPEN = spalte(1);

/** For a party without an occasion. */
export const STANDARD: readonly string[] =
  'party krone cool herzen gentleman hund katze blumen'.split(' ');
/**
 * The crews that go with the general costumes above, kept apart in the same way as the two
 * lookups. Neither lookup falls back to these lists by itself: a missing occasion gives undefined
 * there, and the calling code has to choose the default. The order counts here too, with
 * 'partycrew' first.
 */
export const STANDARD_GRUPPEN: readonly string[] = ['partycrew', 'piraten', 'tiere'];
