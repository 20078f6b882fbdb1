// Which typeface files the pages are served under which address below /schrift/.
const fest = (paket, schnitt) => `@fontsource/${paket}/files/${paket}-${schnitt}.woff2`;
const variabel = (paket, schnitt) =>
  `@fontsource-variable/${paket}/files/${paket}-${schnitt}.woff2`;

const SEITEN = {
  'archivo-latin': variabel('archivo', 'latin-wdth-normal'),
  'archivo-latin-ext': variabel('archivo', 'latin-ext-wdth-normal'),
  'anton-latin': fest('anton', 'latin-400-normal'),
  'fraunces-latin': variabel('fraunces', 'latin-opsz-normal'),
  'fraunces-latin-kursiv': variabel('fraunces', 'latin-opsz-italic'),
  'grotesk-latin': variabel('space-grotesk', 'latin-wght-normal'),
  'instrument-latin': fest('instrument-serif', 'latin-400-normal'),
  'mono-latin': fest('ibm-plex-mono', 'latin-500-normal'),
};

const WELTEN = {
  fraktur: ['unifrakturmaguntia', 400],
  western: ['rye', 400],
  neonroehre: ['monoton', 400],
  pixel: ['press-start-2p', 400],
  strand: ['pacifico', 400],
  zwanziger: ['limelight', 400],
  schreibmaschine: ['special-elite', 400],
  handschrift: ['caveat', 600],
  antiqua: ['cinzel', 600],
  schreibschrift: ['great-vibes', 400],
  stadion: ['bungee', 400],
  rund: ['fredoka', 600],
  plakat: ['abril-fatface', 400],
  grusel: ['creepster', 400],
  schlager: ['shrikhand', 400],
  kreide: ['amatic-sc', 700],
  ritter: ['pirata-one', 400],
  retro: ['righteous', 400],
  salon: ['yeseva-one', 400],
};

const DRUCK = [
  'pinyon-script-latin-400-normal',
  'caveat-latin-500-normal',
  'caveat-latin-700-normal',
  'cormorant-garamond-latin-500-italic',
  'cormorant-garamond-latin-700-italic',
  'cormorant-garamond-latin-600-normal',
  'cormorant-garamond-latin-700-normal',
  'fredoka-latin-600-normal',
  'fredoka-latin-700-normal',
  'shrikhand-latin-400-normal',
  'unifrakturmaguntia-latin-400-normal',
  'pirata-one-latin-400-normal',
  'poiret-one-latin-400-normal',
  'abril-fatface-latin-400-normal',
];

/** Pairs of address below /schrift/ and path below node_modules. */
export const SCHRIFTEN = [
  ...Object.entries(SEITEN).map(([name, quelle]) => [`${name}.woff2`, quelle]),
  ...Object.entries(WELTEN).map(([name, [paket, gewicht]]) => [
    `welten/${name}.woff2`,
    fest(paket, `latin-${gewicht}-normal`),
  ]),
  ...DRUCK.map((stamm) => [
    `druck/${stamm}.woff2`,
    `@fontsource/${stamm.replace(/-latin-.*/, '')}/files/${stamm}.woff2`,
  ]),
];
