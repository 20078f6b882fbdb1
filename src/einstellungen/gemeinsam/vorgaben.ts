/*
 * Joins the setting blocks of all rooms into one table and derives from it the types, the defaults
 * and the list of settings that travel with an event. The exact types of the entries feed the
 * types below, while the functions that look up a setting by name use the same object under a
 * looser type. Where two blocks share a key, the later spread wins. Both derived lists follow a
 * fixed order, and names unknown to that order go to the end.
 */
import { ANIMATIONEN } from '../../animationen/gemeinsam/einstellungen.ts';
import { ANLASS } from '../../anlaesse/gemeinsam/einstellungen.ts';
import { BOOTH } from '../../booth/gemeinsam/einstellungen.ts';
import { DRUCK } from '../../druck/gemeinsam/einstellungen.ts';
import { EINWEGKAMERA } from '../../einwegkamera/gemeinsam/einstellungen.ts';
import { FOTOS } from '../../fotos/gemeinsam/einstellungen.ts';
import { GAESTE } from '../../gaeste/gemeinsam/einstellungen.ts';
import type { Einstellung } from '../../gemeinsam/einstellung.ts';
import type { Regel } from '../../gemeinsam/pruefen.ts';
import { GESICHT } from '../../gesicht/gemeinsam/einstellungen.ts';
import { HUELLE } from '../../huelle/gemeinsam/einstellungen.ts';
import { KAMERA } from '../../kamera/gemeinsam/einstellungen.ts';
import { KERN } from '../../kern/gemeinsam/einstellungen.ts';
import { KI } from '../../ki/gemeinsam/einstellungen.ts';
import { MARKE } from '../../marke/gemeinsam/einstellungen.ts';
import { MASKEN } from '../../masken/gemeinsam/einstellungen.ts';
import { SUPPORT } from '../../support/gemeinsam/einstellungen.ts';
import { VERMIETUNG } from '../../vermietung/gemeinsam/einstellungen.ts';
import { VORLAGEN } from '../../vorlagen/gemeinsam/einstellungen.ts';
import { WAND } from '../../wand/gemeinsam/einstellungen.ts';
import { WEBSEITE } from '../../webseite/gemeinsam/einstellungen.ts';
import { ZENTRALDIENST } from '../../zentrale/gemeinsam/einstellungen.ts';
import { ALLGEMEIN } from './einstellungen.ts';
import { geordnet, IM_EVENT, IN_DER_DATEI } from './reihenfolge.ts';

export type { Modus } from '../../booth/gemeinsam/arten.ts';
export type { Bildschirm } from '../../booth/gemeinsam/bildschirm.ts';
export type { EigenerFilter, Profil } from '../../booth/gemeinsam/einstellungen.ts';
export type { Belichtung } from '../../kamera/gemeinsam/einstellungen.ts';

/** Every setting, as the room that owns it declares it. */
const TABELLE = {
  ...ALLGEMEIN,
  ...MARKE,
  ...ANLASS,
  ...BOOTH,
  ...ANIMATIONEN,
  ...MASKEN,
  ...KI,
  ...KAMERA,
  ...FOTOS,
  ...DRUCK,
  ...VORLAGEN,
  ...GAESTE,
  ...GESICHT,
  ...EINWEGKAMERA,
  ...WAND,
  ...VERMIETUNG,
  ...WEBSEITE,
  ...KERN,
  ...HUELLE,
  ...ZENTRALDIENST,
  ...SUPPORT,
};

type Tabelle = typeof TABELLE;
/**
 * Collects the keys whose default may be undefined: the others map to `never`, which drops out of
 * the union. At run time DEFAULT_SETTINGS skips undefined defaults, so Settings must have these
 * keys as optional.
 */
type Spaete = {
  [K in keyof Tabelle]: undefined extends Tabelle[K]['vorgabe'] ? K : never;
}[keyof Tabelle];
type Vorgaben = { [K in Exclude<keyof Tabelle, Spaete>]: Tabelle[K]['vorgabe'] };

export type Schluessel = keyof Tabelle;
export type Settings = Vorgaben & { [K in Spaete]?: Tabelle[K]['vorgabe'] };

/**
 * Builds the dotted paths inside a value. Lists and plain values give `never`, and a template with
 * `never` in it vanishes, so a path can name a list but not step into it.
 */
type Innen<T> = T extends readonly unknown[]
  ? never
  : T extends object
    ? {
        /**
         * A record with free string keys gives `never`; otherwise any text at all would pass as a
         * path.
         */
        [K in keyof T & string]: string extends K ? never : K | `${K}.${Innen<NonNullable<T[K]>>}`;
      }[keyof T & string]
    : never;
/** Where a setting stands, such as `countdown` or `druck.versatzH`. */
export type Pfad = {
  [K in Schluessel]: K | `${K}.${Innen<NonNullable<Settings[K]>>}`;
}[Schluessel];

/** What each key of the settings takes. */
export type Regeln = { [K in Schluessel]?: Regel<Exclude<Settings[K], undefined>> };

/**
 * The same object, not a copy. The cast lets code read flags such as `event` under any key, at the
 * price of the exact type of each default.
 */
export const EINSTELLUNGEN = TABELLE as unknown as Readonly<
  Record<Schluessel, Einstellung<unknown>>
>;
/**
 * Keeps the order of the spreads above, which decides how names missing from the fixed orders line
 * up at the end.
 */
const SCHLUESSEL = Object.keys(TABELLE) as Schluessel[];

/** The settings of a new box, in the order in which the file keeps them. */
export const DEFAULT_SETTINGS = Object.fromEntries(
  geordnet(SCHLUESSEL, IN_DER_DATEI)
    .map((name) => [name, TABELLE[name].vorgabe])
    .filter(([, vorgabe]) => vorgabe !== undefined),
) as Vorgaben;

/**
 * What belongs to the party and travels with an event. Everything else belongs to the device: a
 * new setting stays there until its room says otherwise.
 */
export const EVENT_EINSTELLUNGEN = geordnet(
  SCHLUESSEL.filter((name) => EINSTELLUNGEN[name].event),
  IM_EVENT,
);
/**
 * Allows any setting by type; which ones belong to an event is decided by the list above alone.
 */
export type EventEinstellungen = Partial<Settings>;
