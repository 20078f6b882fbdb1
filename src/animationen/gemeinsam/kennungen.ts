/**
 * The ids of everything that settings may choose. The page libraries that play them register
 * under exactly these ids, in this order.
 */
export const COUNTDOWN_STYLES = [
  'ring',
  'pop',
  'bar',
  'flip',
  'confetti',
  'neon',
  'film',
  'emoji',
  'bounce',
  'glitch',
  'dots',
  'heartbeat',
  'flash',
  'zoom',
  'spin3d',
  'wave',
  'pixel',
  'sparkle',
  'balloon',
  'gradient',
  'edel',
  'umriss',
  'stempel',
  'schieber',
  'puls',
  'ballonflug',
  'feuerwerk',
  'figurenkreis',
  'kerzen',
  // The core occasions' own countdowns.
  'mitternacht',
  'geschenk',
  'schneekugel',
  'masskrug',
  'kuerbislicht',
  'osterei',
  'luftschlange',
  'ringe',
  'sektturm',
] as const;
export type CountdownStil = (typeof COUNTDOWN_STYLES)[number];

export const TEXTANIM_STYLES = [
  'typewriter',
  'fade',
  'bounce',
  'slide',
  'wave',
  'glitch',
  'neon',
  'zoom',
  'flip',
  'rainbow',
  'shake',
  'pop',
  'blur',
  'rise',
  'spotlight',
  'stamp',
  'wobble',
  'split',
  'marquee',
  'sparkle',
] as const;
export type TextAnimStil = (typeof TEXTANIM_STYLES)[number];

/** The first id stands for no material. */
export const MATERIAL_IDS = [
  '',
  'polaroid',
  'filmstrip',
  'gold',
  'neonframe',
  'hearts',
  'confettiborder',
  'tape',
  'ticket',
  'roundshadow',
  'dots',
  'vignette',
  'lightleak',
  'bokeh',
  'grain',
  'snow',
  'sparkles',
  'floathearts',
  'sunburst',
  'wash',
  'dust',
] as const;
export type MaterialId = (typeof MATERIAL_IDS)[number];

export const PLAYLIST_THEMES = ['dark', 'amber', 'coral', 'festival', 'mint'] as const;
export type PlaylistThema = (typeof PLAYLIST_THEMES)[number];

export const PARTIKEL_STILE = ['bokeh', 'konfetti', 'herzen', 'schnee', 'funken'] as const;
export type PartikelStil = (typeof PARTIKEL_STILE)[number];

/** How the moment of capture is celebrated; the last nine belong to the core occasions. */
export const CHEESE_ARTEN = [
  'konfetti',
  'feder',
  'blitz',
  'herzen',
  'sterne',
  'ruhig',
  'feuerwerkhimmel',
  'konfettikanone',
  'schneegestoeber',
  'prost',
  'fledermausschwarm',
  'eierhuepfen',
  'kamelle',
  'rosenblaetter',
  'korken',
] as const;
export type CheeseArt = (typeof CHEESE_ARTEN)[number];
