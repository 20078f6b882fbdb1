// Which typeface files the pages are served under which address below /schrift/.
import { modul } from './modul.mjs';

const welten = await modul('anlaesse/gemeinsam/welt-schriften.ts');
const { DRUCK_SCHNITTE, ZIFFERN } = await modul('vorlagen/gemeinsam/schriften.ts');

const fest = (paket, schnitt) => `@fontsource/${paket}/files/${paket}-${schnitt}.woff2`;
const variabel = (paket, schnitt) =>
  `@fontsource-variable/${paket}/files/${paket}-${schnitt}.woff2`;

const SEITEN = {
  'archivo-latin': variabel('archivo', 'latin-wdth-normal'),
  // Without the width axis, for pages that strangers open on the road
  'archivo-latin-schlank': variabel('archivo', 'latin-wght-normal'),
  'fraunces-latin-schlank': variabel('fraunces', 'latin-wght-normal'),
  'archivo-latin-ext': variabel('archivo', 'latin-ext-wdth-normal'),
  'anton-latin': fest('anton', 'latin-400-normal'),
  'fraunces-latin': variabel('fraunces', 'latin-opsz-normal'),
  'fraunces-latin-kursiv': variabel('fraunces', 'latin-opsz-italic'),
  'grotesk-latin': variabel('space-grotesk', 'latin-wght-normal'),
  'instrument-latin': fest('instrument-serif', 'latin-400-normal'),
  'instrument-latin-kursiv': fest('instrument-serif', 'latin-400-italic'),
  'mono-latin': fest('ibm-plex-mono', 'latin-500-normal'),
};

/** The package of a typeface is called like its family. */
const paketVon = (familie) => familie.toLowerCase().replaceAll(' ', '-');

/** Pairs of address below /schrift/ and path below node_modules. */
export const SCHRIFTEN = [
  ...Object.entries(SEITEN).map(([name, quelle]) => [`${name}.woff2`, quelle]),
  ...Object.entries(welten.SCHRIFT_DATEI).map(([id, familie]) => [
    `welten/${id}.woff2`,
    fest(paketVon(familie), `latin-${welten.SCHRIFTEN[id][1]}-normal`),
  ]),
  ...[...DRUCK_SCHNITTE, ...ZIFFERN].map(({ datei }) => [
    `druck/${datei}.woff2`,
    `@fontsource/${datei.replace(/-latin-.*/, '')}/files/${datei}.woff2`,
  ]),
];
