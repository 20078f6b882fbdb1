/*
 * Turns the list of occasions into catalogue entries for print, a card and a strip for each. For
 * every occasion anlassKatalog reads a row of STILE, lets the chosen idea derive colours from the
 * occasion's entry in WELTEN, and has handschriftVon describe the lettering. layoutVon and
 * logoplatzVon then work out the places on a sheet of the given size. The tables are only read, so
 * each call builds a new list. anlassblaetter takes that list as its default, indexes it by id and
 * resolves entries into templates when asked.
 */
import { ANLAESSE, type AnlassId } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { WELTEN } from '../../anlaesse/gemeinsam/welt-tabelle.ts';
import { kontrast, lesbar } from '../../gemeinsam/farbe.ts';
import { type Handschrift, layoutVon, logoplatzVon } from './blattlayout.ts';
import { artdeco } from './ideen/artdeco.ts';
import { bauplan } from './ideen/bauplan.ts';
import { blumenwiese } from './ideen/blumenwiese.ts';
import { bogen } from './ideen/bogen.ts';
import { briefmarke } from './ideen/briefmarke.ts';
import { brusttasche } from './ideen/brusttasche.ts';
import { eintrittskarte } from './ideen/eintrittskarte.ts';
import { feuerwerk } from './ideen/feuerwerk.ts';
import { friedhof } from './ideen/friedhof.ts';
import { type Idee, KARTE, STREIFEN } from './ideen/idee.ts';
import { kiosk } from './ideen/kiosk.ts';
import { lampions } from './ideen/lampions.ts';
import { leuchtpfeil } from './ideen/leuchtpfeil.ts';
import { luftschlangen } from './ideen/luftschlangen.ts';
import { regenbogen } from './ideen/regenbogen.ts';
import { schulheft } from './ideen/schulheft.ts';
import { startnummer } from './ideen/startnummer.ts';
import { sternmuster } from './ideen/sternmuster.ts';
import { tannengruen } from './ideen/tannengruen.ts';
import type { Farben } from './ideen/toene.ts';
import { torte } from './ideen/torte.ts';
import { wellen } from './ideen/wellen.ts';
import { wiesn } from './ideen/wiesn.ts';
import type { KatalogEintrag } from './katalog.ts';
import type { DruckSchrift } from './schriften.ts';

// The print designs of the occasions: each takes an idea that suits it, sets the name in a typeface of
// its own and colours everything from the occasion's world.

/** Typefaces for names, with what makes them look equally large, and the one for the day. */
const SCHRIFTEN = {
  schreib: [1.3, 'versal'],
  retro: [1, 'rund'],
  rund: [1, 'rund'],
  plakat: [0.95, 'versal'],
  sans: [1, 'sans'],
  display: [1, 'sans'],
  mono: [0.9, 'mono'],
  hand: [1.25, 'rund'],
  deko: [1, 'versal'],
  serif: [1, 'versal'],
  antiqua: [1.15, 'versal'],
  versal: [1.1, 'versal'],
  fraktur: [1.1, 'versal'],
  gotisch: [1.05, 'gotisch'],
} as const satisfies Partial<Record<DruckSchrift, readonly [groesse: number, tag: DruckSchrift]>>;

/**
 * The colours are optional and need to name only the roles that differ: 'kommunion' sets deko and
 * zwei and keeps the rest. A typeface can be chosen only if SCHRIFTEN has a row for it, since size
 * and day typeface come from there. STILE is keyed by AnlassId, so a new occasion doesn't compile
 * until it has a style.
 */
type Stil = readonly [idee: Idee, name: keyof typeof SCHRIFTEN, farben?: Partial<Farben>];

// biome-ignore format: reads as a table
const STILE: Readonly<Record<AnlassId, Stil>> = {
  'hochzeit':             [bogen, 'schreib', { accent: '#7C6432', deko: '#5E7A66', zwei: '#8FA58F', drei: '#C9AE74' }],
  'verlobung':            [briefmarke, 'schreib'],
  'geburtstag':           [torte, 'retro'],
  'kindergeburtstag':     [regenbogen, 'rund'],
  'runder-geburtstag':    [torte, 'plakat'],
  'taufe':                [blumenwiese, 'antiqua'],
  'jga':                  [startnummer, 'display'],
  'firmenfeier':          [brusttasche, 'sans'],
  'messe':                [bauplan, 'sans'],
  'produktvorstellung':   [bauplan, 'sans'],
  'jubilaeum':            [artdeco, 'versal'],
  'gala':                 [artdeco, 'deko'],
  'abiball':              [feuerwerk, 'plakat'],
  'einschulung':          [schulheft, 'hand'],
  'vereinsfest':          [kiosk, 'display'],
  'weihnachtsfeier':      [tannengruen, 'serif', { fg: '#7A0E1A', accent: '#B3192B' }],
  'silvester':            [feuerwerk, 'deko'],
  'fasching':             [luftschlangen, 'retro'],
  'sommerfest':           [kiosk, 'hand', { fg: '#1F5673', zwei: '#3FA7D6', drei: '#2C86B0' }],
  'halloween':            [friedhof, 'gotisch'],
  'festival':             [eintrittskarte, 'display'],
  'club':                 [leuchtpfeil, 'deko'],
  'konzert':              [eintrittskarte, 'retro'],
  'stadtfest':            [eintrittskarte, 'retro'],
  '18-geburtstag':        [torte, 'display'],
  '30-geburtstag':        [torte, 'plakat'],
  '50-geburtstag':        [artdeco, 'deko'],
  '60-geburtstag':        [torte, 'versal'],
  'ueberraschungsparty':  [torte, 'display'],
  'polterabend':          [lampions, 'hand'],
  'silberhochzeit':       [bogen, 'schreib'],
  'babyparty':            [regenbogen, 'rund'],
  'kommunion':            [blumenwiese, 'versal', { deko: '#D9B45B', zwei: '#A9C3CF' }],
  'jugendweihe':          [brusttasche, 'sans'],
  'einweihung':           [briefmarke, 'hand'],
  'abschied':             [briefmarke, 'hand'],
  'eroeffnung':           [kiosk, 'plakat'],
  'tag-der-offenen-tuer': [bauplan, 'sans'],
  'richtfest':            [bauplan, 'fraktur'],
  'betriebsausflug':      [briefmarke, 'retro'],
  'schulabschluss':       [schulheft, 'hand'],
  'uni-abschluss':        [artdeco, 'versal'],
  'sportfest':            [startnummer, 'display'],
  'weihnachtsmarkt':      [tannengruen, 'fraktur'],
  'tanz-in-den-mai':      [blumenwiese, 'schreib', { deko: '#E2688B', zwei: '#F2B5C7' }],
  'ostern':               [blumenwiese, 'hand'],
  'valentinstag':         [briefmarke, 'schreib'],
  'public-viewing':       [eintrittskarte, 'display'],
  'oktoberfest':          [wiesn, 'fraktur'],
  'schuetzenfest':        [wiesn, 'fraktur'],
  'kirmes':               [wiesn, 'plakat'],
  'weinfest':             [bogen, 'schreib'],
  'maifest':              [wiesn, 'fraktur'],
  'erntedank':            [blumenwiese, 'hand'],
  'achtziger':            [leuchtpfeil, 'deko'],
  'schlagerparty':        [leuchtpfeil, 'retro'],
  'apres-ski':            [tannengruen, 'retro'],
  'beachparty':           [wellen, 'hand'],
  'casino':               [artdeco, 'deko'],
  'neon-party':           [leuchtpfeil, 'deko'],
  'csd':                  [regenbogen, 'display'],
  'krimi-dinner':         [friedhof, 'mono'],
  'zwanziger':            [artdeco, 'deko'],
  'hollywood':            [eintrittskarte, 'plakat'],
  'zirkus':               [eintrittskarte, 'plakat'],
  'western':              [kiosk, 'plakat'],
  'mittelalter':          [bogen, 'gotisch'],
  'gaming':               [bauplan, 'mono'],
  'grillfest':            [lampions, 'hand'],
  'hennaabend':           [sternmuster, 'versal'],
  'zuckerfest':           [sternmuster, 'versal'],
  'chanukka':             [artdeco, 'versal'],
  'martinsfest':          [lampions, 'hand'],
  'adventsfeier':         [tannengruen, 'serif'],
  'feuerwehrfest':        [kiosk, 'display'],
  'kohlfahrt':            [startnummer, 'retro'],
  'neujahrsempfang':      [feuerwerk, 'versal'],
  'preisverleihung':      [artdeco, 'versal'],
  'muttertag':            [blumenwiese, 'schreib'],
  'vatertag':             [kiosk, 'plakat'],
};

/** How an occasion writes; `tagfarbe` and `tinte` are colours or roles. */
export function handschriftVon(anlass: AnlassId, tagfarbe: string, tinte: string): Handschrift {
  // The first place, the idea, is skipped, as lettering doesn't depend on it. For 'hochzeit' this
  // gives 'schreib', and the next lookup yields size 1.3 with 'versal' for the day; 'taufe' gives
  // 'antiqua', 1.15 and 'versal'.
  const [, schrift] = STILE[anlass];
  const [groesse, tag] = SCHRIFTEN[schrift];
  return { name: schrift, groesse, tag, tagfarbe, tinte };
}

/** A card and a strip for every occasion. */
export const anlassKatalog = (): KatalogEintrag[] =>
  ANLAESSE.flatMap(({ id, name: anlassName, schluss: ruf }) => {
    // The typeface is skipped here because handschriftVon looks it up by id. eigene is undefined
    // for rows with two places, and spreading undefined adds nothing.
    const [idee, , eigene] = STILE[id];
    // The later spread wins, so own colours replace derived ones: 'weihnachtsfeier' gets its own
    // fg and accent and keeps the derived bg. The idea has finished by then, so colours it
    // computed from the world don't follow an override.
    const farben = { ...idee.farben(WELTEN[id]), ...eigene };
    // On a ground of middle brightness the accent can't be made readable.
    const lesbareZeile = kontrast(lesbar(farben.accent, farben.bg, 40), farben.bg) >= 4.5;
    // The day is set in the accent only if the adjusted accent reaches a contrast of 4.5 to the
    // ground, the WCAG minimum for normal text. At 4.4 it falls back to the text colour. What is
    // passed on is the name of a role, not a colour value.
    const tagfarbe = lesbareZeile ? '@accent' : '@fg';
    // Built once for both sheets of the occasion. The ink is the foreground after overrides, as a
    // colour rather than a role, and the closing words are added here because handschriftVon
    // doesn't supply them.
    const hand = { ...handschriftVon(id, tagfarbe, farben.fg), ruf };

    // Idea, colours and lettering come from the enclosing call; the arguments add what differs
    // between card and strip. art, blattmasse and rest have to belong together, and the compiler
    // doesn't check it: 'karte' with the measures of STREIFEN would be accepted.
    const eintrag = (
      art: 'karte' | 'streifen',
      blattmasse: typeof KARTE,
      rest: Pick<KatalogEintrag, 'name' | 'kind' | 'format'>,
    ): KatalogEintrag => {
      const blatt = idee[art];
      // Counted from the photo places of the idea, so a strip's shots can't differ from the places
      // drawn on it.
      const fotos = blatt.fotos.length;
      // fuer in anlassblaetter.ts puts the same id together, for example 'anl-hochzeit-karte', so
      // a change of pattern has to be made in both places. Spreading false adds nothing, which
      // leaves a card without a shots key. Art behind is added at z 1 only if the idea has some,
      // while the front art at z 20 is part of every entry.
      return {
        id: `anl-${id}-${art}`,
        anlass: id,
        anlassName,
        fotos,
        ...rest,
        ...(art === 'streifen' && { shots: fotos }),
        farben,
        title: '{event}',
        line1: '{date}',
        line2: '',
        layout: layoutVon(blatt, blattmasse, hand),
        logo: logoplatzVon(blatt, blattmasse),
        kunst: [...(blatt.hinten ? [{ z: 1, svg: blatt.hinten }] : []), { z: 20, svg: blatt.vorn }],
      };
    };
    // flatMap dissolves the pair, so ten occasions give twenty entries, card before strip. The
    // index in anlassblaetter goes by id, not by position.
    return [
      eintrag('karte', KARTE, {
        name: `${anlassName} · Karte`,
        kind: 'single',
        format: 'postkarte-4x6',
      }),
      eintrag('streifen', STREIFEN, {
        name: `${anlassName} · Streifen`,
        kind: 'strip',
        format: 'streifen-2x6',
      }),
    ];
  });
