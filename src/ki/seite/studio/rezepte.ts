/** Ready mixtures of skin, drawing style and costume, and the occasions that they suit. */
import { type AnlassId, finde, type Gruppe } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import type { Zeichenstil } from '../../../masken/gemeinsam/zeichenstile.ts';
import { type Bearbeitung, LEER } from './studio.ts';

/**
 * One mixture that can be laid on a photo with a single step.
 */
export interface Rezept {
  /**
   * Must be unique: the panel in vorlagen.ts uses it as the key of the tile and of the tile's
   * picture.
   */
  id: string;
  name: string;
  /**
   * A complete state, not a partial one. Laid on the photo it replaces every part, so a costume or
   * painted picture that was there before goes away.
   */
  auflage: Bearbeitung;
  /** Occasions and groups of them; none for every occasion. */
  fuer: readonly (AnlassId | Gruppe)[];
}

/**
 * What a recipe may name; the rest stays as in LEER. Name either kostuem or gruppe, since a group
 * and a single costume do not lie on a photo together.
 */
interface Zutaten {
  haut?: number;
  look?: Zeichenstil;
  kostuem?: string;
  gruppe?: string;
}

/**
 * Fills the gaps from LEER, so { haut: 45 } becomes haut 45 with look, kostuem, gruppe and kunst
 * at null. These nulls matter: liegtAuf compares with ===, and a missing part would not equal
 * null.
 */
const rezept = (id: string, name: string, zutaten: Zutaten, ...fuer: Rezept['fuer']): Rezept => ({
  id,
  name,
  auflage: { ...LEER, ...zutaten },
  fuer,
});

// biome-ignore format: reads as a table
export const REZEPTE: readonly Rezept[] = [
  rezept('frisch', 'Nur frisch', { haut: 45 }),
  rezept('standesamt', 'Standesamt 1925', { haut: 30, look: 'altfoto', kostuem: 'gentleman' },
    'hochzeit', 'verlobung', 'jubilaeum', 'gala', 'runder-geburtstag', 'tradition'),
  rezept('schleier', 'Unterm Schleier', { haut: 55, kostuem: 'braut' }, 'hochzeit', 'jga', 'verlobung'),
  rezept('verliebt', 'Frisch verliebt', { haut: 40, kostuem: 'herzen' }, 'hochzeit', 'verlobung', 'jga', 'club'),
  rezept('hofstaat', 'Hofstaat', { haut: 40, kostuem: 'krone' },
    'geburtstag', 'runder-geburtstag', 'abiball', 'jubilaeum', 'kindergeburtstag', 'privat'),
  rezept('bleistift', 'Bleistift-Porträt', { look: 'skizze' }, 'gala', 'jubilaeum', 'messe', 'firma', 'taufe'),
  rezept('zeitung', 'Comicheft', { look: 'comic', kostuem: 'held' },
    'kindergeburtstag', 'fasching', 'einschulung', 'schule', 'motto'),
  rezept('siebdruck', 'Siebdruck', { look: 'popart', kostuem: 'cool' },
    'club', 'festival', 'geburtstag', 'firmenfeier', 'buehne', 'motto'),
  rezept('nachtschicht', 'Nachtschicht', { look: 'neon', kostuem: 'dj' },
    'club', 'konzert', 'festival', 'silvester', 'buehne'),
  rezept('gruselkabinett', 'Gruselkabinett', { look: 'altfoto', gruppe: 'grusel' }, 'halloween'),
  rezept('bescherung', 'Bescherung', { haut: 30, gruppe: 'weihnachten' }, 'weihnachtsfeier', 'saison'),
  rezept('klabautermann', 'Klabautermann', { look: 'comic', gruppe: 'piraten' },
    'fasching', 'kindergeburtstag', 'motto'),
  rezept('polterabend', 'Ganze Gesellschaft', { haut: 40, gruppe: 'hochzeit' }, 'hochzeit', 'verlobung'),
  rezept('saloon', 'Saloon 1880', { look: 'altfoto', gruppe: 'wildwest' },
    'jga', 'vereinsfest', 'sommerfest', 'festival', 'stadtfest'),
  rezept('thronsaal', 'Thronsaal', { haut: 35, gruppe: 'koenigshof' },
    'jubilaeum', 'gala', 'geburtstag', 'runder-geburtstag', 'firmenfeier'),
  rezept('stammtisch', 'Stammtisch', { look: 'altfoto', kostuem: 'schnauzer' },
    'tradition', 'vereinsfest', 'stadtfest', 'runder-geburtstag'),
  rezept('nordmann', 'Nordmann', { kostuem: 'wikinger' }, 'vereinsfest', 'stadtfest', 'fasching', 'tradition'),
  rezept('abschluss', 'Mit Hut bestanden', { haut: 35, kostuem: 'abi' }, 'abiball', 'einschulung', 'schule'),
  rezept('kuenstler', 'Galerieblatt', { look: 'skizze', kostuem: 'maskenball' }, 'gala', 'silvester', 'motto'),
];

/**
 * Shorter lists are filled up to this number with recipes made for other occasions.
 */
const MINDESTENS = 6;
/**
 * The upper limit cuts the end of the list, so among many matches those further up in REZEPTE win.
 */
const HOECHSTENS = 8;

/** What suits the occasion, filled up with others so that there is always a choice. */
export function rezepteFuer(anlass: string): readonly Rezept[] {
  // An occasion that is not found has no group. Then recipes match by the id itself or by an empty
  // fuer.
  const gruppe = finde(anlass)?.gruppe;
  const passende = REZEPTE.filter(
    ({ fuer }) => fuer.length === 0 || fuer.some((id) => id === anlass || id === gruppe),
  );
  // Both lists keep the order of REZEPTE, and no recipe can appear twice.
  const andere = REZEPTE.filter((rezept) => !passende.includes(rezept));
  // An occasion that no recipe names gets only 'frisch', so five are missing and the next five of
  // the table follow. With ten matches the difference is -4; Math.max turns it into 0, because
  // slice(0, -4) would add nearly all the others.
  const fehlend = Math.max(0, MINDESTENS - passende.length);
  return [...passende, ...andere.slice(0, fehlend)].slice(0, HOECHSTENS);
}

/**
 * Every part must be equal, so skin at 46 no longer counts as a recipe with 45. As recipes carry
 * kunst null, none is marked while a painted picture lies on the photo. The keys come from LEER,
 * so a part added there is compared too.
 */
export const liegtAuf = ({ auflage }: Rezept, amFoto: Readonly<Bearbeitung>): boolean =>
  (Object.keys(LEER) as (keyof Bearbeitung)[]).every((teil) => auflage[teil] === amFoto[teil]);
