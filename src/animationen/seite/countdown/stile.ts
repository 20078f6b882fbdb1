/*
 * Holds the tables that describe the countdown styles: what each is called, how its number moves
 * at a count, and which styles bring particles or small scenes. All are keyed by or checked
 * against CountdownStil, so a misspelt style fails to compile. The types derived from the lists
 * carry that check on into the code that paints.
 */
import { COUNTDOWN_STYLES, type CountdownStil } from '../../gemeinsam/kennungen.ts';

export interface Stil {
  id: CountdownStil;
  /** As it is shown to operators. */
  name: string;
  /** One character, or empty. */
  emoji: string;
}

/** What happens to the number itself at every count; its key poses stand in the stylesheet. */
type TickAnim =
  | 'pop'
  | 'zoom'
  | 'bounce'
  | 'spin'
  | 'flip'
  | 'heart'
  | 'wave'
  | 'glitch'
  | 'edel'
  | 'stempel'
  | 'schieber';

/**
 * Every style needs an entry, or the record does not compile. The emoji may be left out.
 */
const NAMEN: Record<CountdownStil, readonly [name: string, emoji?: string]> = {
  ring: ['Ring', '⭕'],
  pop: ['Pop', '🔢'],
  bar: ['Balken', '📊'],
  flip: ['Flip-Clock', '🕑'],
  confetti: ['Konfetti', '🎉'],
  neon: ['Neon', '💡'],
  film: ['Filmrolle', '🎬'],
  emoji: ['Emoji-Regen', '😄'],
  bounce: ['Bounce', '🏀'],
  glitch: ['Glitch', '📺'],
  dots: ['Punkte-Kreis', '⚪'],
  heartbeat: ['Herzschlag', '💓'],
  flash: ['Blitz', '⚡'],
  zoom: ['Zoom', '🔍'],
  spin3d: ['3D-Dreh', '🌀'],
  wave: ['Welle', '🌊'],
  pixel: ['Pixel 8-Bit', '👾'],
  sparkle: ['Funkeln', '✨'],
  balloon: ['Ballons', '🎈'],
  gradient: ['Farbverlauf', '🌈'],
  edel: ['Edel'],
  umriss: ['Umriss'],
  stempel: ['Stempel'],
  schieber: ['Schieber'],
  puls: ['Puls'],
  ballonflug: ['Ballonflug'],
  feuerwerk: ['Feuerwerk'],
  figurenkreis: ['Figurenkreis'],
  kerzen: ['Kerzen auspusten'],
  mitternacht: ['Mitternachtsuhr'],
  geschenk: ['Geschenk auspacken'],
  schneekugel: ['Schneekugel'],
  masskrug: ['Maß einschenken'],
  kuerbislicht: ['Kürbislicht'],
  osterei: ['Osterei knacken'],
  luftschlange: ['Luftschlangen'],
  ringe: ['Ringe'],
  sektturm: ['Sektturm'],
};

/**
 * The order comes from COUNTDOWN_STYLES, not from the table of names. A missing emoji becomes an
 * empty string, so readers of `emoji` need not test for undefined.
 */
export const STYLES: readonly Stil[] = COUNTDOWN_STYLES.map((id) => {
  const [name, emoji = ''] = NAMEN[id];
  return { id, name, emoji };
});

/**
 * Styles without an entry, such as ring, film or mitternacht, yield undefined here, so a reader
 * has to cope with a number that has no movement.
 */
export const TICK_ANIM: Partial<Record<CountdownStil, TickAnim>> = {
  pop: 'pop',
  flip: 'flip',
  confetti: 'pop',
  neon: 'pop',
  emoji: 'pop',
  bounce: 'bounce',
  glitch: 'glitch',
  heartbeat: 'heart',
  flash: 'zoom',
  zoom: 'zoom',
  spin3d: 'spin',
  wave: 'wave',
  pixel: 'pop',
  sparkle: 'pop',
  balloon: 'pop',
  gradient: 'pop',
  edel: 'edel',
  umriss: 'zoom',
  stempel: 'stempel',
  schieber: 'schieber',
  puls: 'pop',
  ballonflug: 'pop',
  feuerwerk: 'zoom',
  figurenkreis: 'pop',
  kerzen: 'pop',
};

/** Styles with particles of their own. */
export const PARTICLE = [
  'confetti',
  'emoji',
  'sparkle',
  'balloon',
  'film',
  'flash',
  'neon',
] as const satisfies readonly CountdownStil[];

/** Styles that tell a small story every second, with the figures of the occasion. */
export const IDEEN = [
  'ballonflug',
  'feuerwerk',
  'figurenkreis',
  'kerzen',
] as const satisfies readonly CountdownStil[];
/**
 * Follows the list above: a name added there also demands a builder in the record of scenes in
 * ideen.ts.
 */
export type Idee = (typeof IDEEN)[number];
