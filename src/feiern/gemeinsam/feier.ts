/** What an operator says about one party, and the settings that follow from it. */
import type {
  Anlass,
  einstellungen,
  finde,
  GRUPPEN,
  NAMEN,
} from '../../anlaesse/gemeinsam/anlaesse.ts';
import type { Optik } from '../../anlaesse/gemeinsam/anlass-tabelle.ts';
import { ohneMitgebrachtes } from '../../anlaesse/gemeinsam/mitgebracht.ts';
import { FARBFILTER_NAMEN, MODUS_NAMEN } from '../../booth/gemeinsam/arten.ts';
import type { EventEinstellungen, Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { type EigeneOptik, eigeneWerte, OPTIKNAMEN } from '../../gaeste/gemeinsam/optiken.ts';
import { WEISS } from '../../gemeinsam/farbe.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { tagVon } from '../../gemeinsam/tage.ts';

/** The occasions as their own script publishes them; a page may have to do without. */
export interface Anlasstafel {
  liste: readonly Anlass[];
  gruppen: typeof GRUPPEN;
  namen: typeof NAMEN;
  finde: typeof finde;
  einstellungen: typeof einstellungen;
}

export const OPTIK: Readonly<
  Record<Optik, { name: string; von: string; bis: string; text: string }>
> = {
  konfetti: { name: OPTIKNAMEN.konfetti, von: '#ff5d73', bis: '#ffb23f', text: '#fff' },
  samt: { name: OPTIKNAMEN.samt, von: '#3a2940', bis: '#8a4763', text: '#fff' },
  studio: { name: OPTIKNAMEN.studio, von: '#ece8df', bis: '#cfc9bc', text: '#1c1b22' },
  nacht: { name: OPTIKNAMEN.nacht, von: '#0d1024', bis: '#2c3270', text: '#fff' },
  schlicht: { name: OPTIKNAMEN.schlicht, von: '#ffffff', bis: '#e9e7e2', text: '#1c1b22' },
};

/** The filters that an operator can fix for the whole party. */
export const LOOKS = FARBFILTER_NAMEN.filter((name) => name !== 'Original');

export const ARTEN = [
  ['photo', MODUS_NAMEN.photo, 'foto'],
  ['strip', MODUS_NAMEN.strip, 'streifen'],
  ['gif', MODUS_NAMEN.gif, 'gif'],
  ['boomerang', MODUS_NAMEN.boomerang, 'bumerang'],
  ['video', MODUS_NAMEN.video, 'video'],
] as const;
export type Aufnahmeart = (typeof ARTEN)[number][0];

/** Occasions that have their tile at the top. */
const OBEN = ['hochzeit', 'geburtstag', 'firmenfeier', 'abiball', 'weihnachtsfeier'];

/** What a tile has room for. */
const KURZ: Readonly<Record<string, string>> = { jga: 'JGA', weihnachtsfeier: 'Weihnachten' };

export const kurzname = ({ id, name }: Pick<Anlass, 'id' | 'name'>) => eintrag(KURZ, id) ?? name;

/** Parts of a name that give the occasion away; the first that occurs wins. */
const WORTE = [
  ['hochzeit', 'hochzeit'],
  ['trauung', 'hochzeit'],
  ['geburtstag', 'geburtstag'],
  ['sommerfest', 'sommerfest'],
  ['weihnacht', 'weihnachtsfeier'],
  ['jubil', 'jubilaeum'],
  ['firm', 'firmenfeier'],
  ['abi', 'abiball'],
  ['taufe', 'taufe'],
  ['silvester', 'silvester'],
  ['messe', 'messe'],
  ['fasching', 'fasching'],
  ['karneval', 'fasching'],
  ['halloween', 'halloween'],
  ['verlobung', 'verlobung'],
  ['jga', 'jga'],
  ['gala', 'gala'],
] as const;

/** `tag`: by itself on its day; `sofort`: as soon as it is saved; `bereit`: by hand. */
export type Start = 'tag' | 'sofort' | 'bereit';

/** At the box itself, or in the operator's web account. */
export type Ort = 'box' | 'konto';

export interface Projekt {
  id: string;
  name: string;
  datum?: string;
  anlass?: string;
  start?: Start;
  einstellungen?: EventEinstellungen;
  /** The booking that it came from. */
  buchung?: { kunde?: string; paket?: string };
  /** `false` while a booking's party has not been looked at. */
  eingerichtet?: boolean;
}

/** The party as its dialog holds it. */
export interface Entwurf {
  name: string;
  datum: string;
  anlass: string;
  /** The occasion that its settings were made for; null for a new party. */
  anlassVorher: string | null;
  /** Chosen by hand: the name no longer decides. */
  anlassGewaehlt: boolean;
  /** Taken from the name. */
  erraten: boolean;
  /** Empty: the look of the occasion, else that of the box. */
  optik: string;
  /** What the party has until now. */
  optikVorher: string;
  modes: Record<Aufnahmeart, boolean>;
  filter: 'gast' | 'fest' | 'aus';
  look: string;
  /** Prints for each round; 0 for no limit. */
  abzuege: number;
  start: Start;
  /** In the dialog itself. */
  startGewaehlt: boolean;
  /** Day and start that the party has until now; nothing for a new one. */
  bisher?: { datum: string; start: Start };
}

/** The occasion that a party's name speaks of, or nothing. */
export function erraten(name: string): string {
  const klein = name.toLowerCase();
  return WORTE.find(([wort]) => klein.includes(wort))?.[1] ?? '';
}

type Filter = Pick<Entwurf, 'filter' | 'look'>;

function filterVon(lookFeier: EventEinstellungen['lookFeier']): Filter {
  if (lookFeier?.wahl !== 'aus') return { filter: 'gast', look: 'Glam' };
  const { look } = lookFeier;
  return look && look !== 'Original' ? { filter: 'fest', look } : { filter: 'aus', look: 'Glam' };
}

/** A new party with what the box would do anyway, or one that there is already. */
export function entwurfVon(projekt?: Projekt, geraet: EventEinstellungen = {}): Entwurf {
  const werte = projekt?.einstellungen ?? {};
  const anlass = projekt?.anlass || werte.anlass || '';
  const { name = '', buchung } = projekt ?? {};
  const geraten = buchung && !anlass ? erraten(`${name} ${buchung.paket ?? ''}`) : '';
  return {
    name,
    datum: projekt?.datum ?? '',
    anlass: anlass || geraten,
    anlassVorher: projekt ? anlass : null,
    anlassGewaehlt: anlass !== '',
    erraten: geraten !== '',
    optik: werte.optik ?? '',
    optikVorher: werte.optik ?? '',
    modes: {
      ...{ photo: true, strip: true, boomerang: false, gif: false, video: false },
      ...geraet.modes,
      ...werte.modes,
    },
    ...filterVon(werte.lookFeier),
    abzuege: werte.druckGrenzen?.proRunde ?? geraet.druckGrenzen?.proRunde ?? 0,
    start: 'bereit',
    startGewaehlt: false,
    ...(projekt?.start && { bisher: { datum: projekt.datum ?? '', start: projekt.start } }),
  };
}

/** A copy or a postponed party gets its day only now. What lies ready for a day to come is meant to wait. */
const neuAngesetzt = (datum: string, bisher: { datum: string; start: Start }, heute: string) =>
  datum >= heute && datum !== bisher.datum && !(bisher.start === 'bereit' && bisher.datum > heute);

/** When the party starts, as long as nobody chose otherwise. */
export function startVon(z: Entwurf, ort: Ort, heute = tagVon()): Start {
  if (z.startGewaehlt) return z.start;
  if (z.bisher) return neuAngesetzt(z.datum, z.bisher, heute) ? 'tag' : z.bisher.start;
  if (z.datum > heute) return 'tag';
  // From the account it must never switch a box that may be serving another party.
  if (ort === 'konto') return z.datum === heute ? 'tag' : 'bereit';
  return 'sofort';
}

/** The look that guests will see: chosen, else the occasion's, else the box's own. */
export function geltendeOptik(
  { optik }: Pick<Entwurf, 'optik'>,
  anlass: Pick<Anlass, 'optik'> | null,
  geraet: EventEinstellungen,
): string {
  return optik || anlass?.optik || geraet.optik || 'konfetti';
}

/** The colours of a look; the operator's own one brings them along. */
export function optikWerte(id: string, eigen?: EigeneOptik) {
  const werte = id === 'eigen' && eigeneWerte(eigen)?.werte;
  if (!werte) return eintrag(OPTIK, id) ?? OPTIK.konfetti;
  const { '--k-violett': von, '--k-pink': bis, '--vl-on-dark': text = WEISS } = werte;
  return { von, bis, text };
}

/**
 * The settings that the party carries. `alt` is what held until now: the device's settings below
 * those of the party.
 */
export function bauen(
  z: Entwurf,
  tafel: Anlasstafel | null,
  alt: EventEinstellungen,
): EventEinstellungen {
  const anlass = tafel?.finde(z.anlass) ?? null;
  // Applied once: what was fine-tuned since then survives a new date.
  const neuerAnlass = anlass && anlass.id !== z.anlassVorher;
  const entfernt = z.anlassVorher && !z.anlass;
  const bisher = entfernt ? tafel?.finde(z.anlassVorher ?? '') : null;
  const optik = z.optik || anlass?.optik;
  const { photo, strip, boomerang, gif, video } = z.modes;
  return {
    ...(neuerAnlass && (tafel?.einstellungen(anlass) as EventEinstellungen)),
    ...(entfernt && { anlass: '' }),
    ...(bisher && tafel && ohneMitgebrachtes(alt, tafel.einstellungen(bisher) as Settings)),
    // Nothing gives the party the look of the box again.
    ...((optik || z.optikVorher) && { optik: optik || null }),
    modes: { photo, strip, boomerang, gif, video },
    lookFeier: {
      wahl: z.filter === 'gast' ? 'nachher' : 'aus',
      look: z.filter === 'fest' ? z.look : 'Original',
    },
    druckGrenzen: {
      proRunde: z.abzuege,
      proEvent: alt.druckGrenzen?.proEvent ?? 0,
      beiGrenze: alt.druckGrenzen?.beiGrenze ?? 'hinweis',
    },
  } as EventEinstellungen;
}

/** The tiles at the top; a chosen occasion without one takes the place of the last. */
export function obere(tafel: Anlasstafel, gewaehlt: string): Anlass[] {
  const feste = OBEN.flatMap((id) => tafel.finde(id) ?? []);
  const anderer = OBEN.includes(gewaehlt) ? null : tafel.finde(gewaehlt);
  return anderer ? [...feste.slice(0, -1), anderer] : feste;
}

/** The occasions that somebody looks for; a word searches all groups. */
export function passende(tafel: Anlasstafel, suche: string, gruppe: string): Anlass[] {
  const wort = suche.trim().toLowerCase();
  return tafel.liste.filter((anlass) =>
    wort ? anlass.name.toLowerCase().includes(wort) : !gruppe || anlass.gruppe === gruppe,
  );
}

/** Starts by itself, today or later. */
export const geplant = (
  { start, datum = '' }: Pick<Projekt, 'start' | 'datum'>,
  heute = tagVon(),
) => start === 'tag' && datum >= heute;

type Gelistet = Pick<Projekt, 'id' | 'datum'> & { geaendert?: string };

/** The running party, then what is to come, the next one first, then all others, the newest first. */
export function geordnet<T extends Gelistet>(
  projekte: readonly T[],
  aktiv?: string | null,
  heute = tagVon(),
): T[] {
  const datum = (p: T) => p.datum ?? '';
  const rang = (p: T) => (p.id === aktiv ? 0 : datum(p) >= heute ? 1 : 2);
  const vergangen = (p: T) => datum(p) || p.geaendert || '';
  return [...projekte].sort((a, b) => {
    const [ra, rb] = [rang(a), rang(b)];
    if (ra !== rb) return ra - rb;
    const [frueher, spaeter] = ra === 1 ? [datum(a), datum(b)] : [vergangen(b), vergangen(a)];
    return frueher < spaeter ? -1 : Number(frueher > spaeter);
  });
}
