// Builds dist/: the server as one file, every page with its scripts, the typefaces.
//
//   src/<room>/public/** is served under the path below public/. A .ts file there becomes a
//   module of the same address ending in .js; modules that pages share end up in /teile/.
//   x.seiten.ts is no script but writes pages: it exports their sources by address.
//   x.klassisch.ts becomes /x.js too, as a classic script that stands alone; so does x.es5.ts, for
//   browsers of televisions: the build refuses words that these don't know.
import { copyFileSync, cpSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import * as esbuild from 'esbuild';
import { bilderMachen } from './bilder.mjs';
import { dateienUnter } from './dateien.mjs';
import { WURZEL } from './einrichten.mjs';
import { modelleMachen } from './modelle/modelle.mjs';
import { BROWSER, modul } from './modul.mjs';
import { SCHRIFTEN } from './schriften.mjs';
import { seiteSchreiben } from './seiten.mjs';
import { blaetter } from './welten.mjs';
import { worteintrag } from './worte.mjs';

const DIST = `${WURZEL}dist/`;

/** @type {esbuild.BuildOptions} */
const gemeinsam = {
  absWorkingDir: WURZEL,
  bundle: true,
  format: 'esm',
  sourcemap: 'linked',
  logLevel: 'warning',
};

/** CommonJS packages inside the bundle ask for `require`, which an ES module lacks. */
const REQUIRE =
  "import { createRequire as __cr } from 'node:module'; const require = __cr(import.meta.url);";

/** @type {esbuild.BuildOptions} */
export const serverOptionen = {
  ...gemeinsam,
  platform: 'node',
  target: 'node20',
  external: ['sharp', 'electron', 'playwright-core'],
  banner: { js: REQUIRE },
};

const KLASSISCH = /\.(klassisch|es5)\.ts$/;
const SEITEN = /\.seiten\.ts$/;

/** The address of what a file below some public/ folder becomes. */
const adresse = (datei) =>
  datei
    .replace(/^.*?\/public\//, '')
    .replace(KLASSISCH, '.js')
    .replace(/\.ts$/, '.js');

/** The same without its ending, as esbuild wants it. */
const ausgang = (datei) => adresse(datei).replace(/\.(js|css)$/, '');

export async function bauen({ minify = true } = {}) {
  const alle = dateienUnter('src', (pfad) => pfad.includes('/public/'));
  const dateien = alle.filter((d) => !SEITEN.test(d));
  const skripte = dateien.filter((d) => d.endsWith('.ts') && !/\.(test|d)\.ts$/.test(d));
  const adressen = new Map();
  for (const datei of dateien) {
    const a = adresse(datei);
    if (adressen.has(a)) throw new Error(`Two files for /${a}: ${adressen.get(a)} and ${datei}`);
    adressen.set(a, datei);
  }
  /** Page sources by their address: as files, and written by programs. */
  const seiten = new Map(
    dateien
      .filter((d) => d.endsWith('.html'))
      .map((d) => [adresse(d), readFileSync(`${WURZEL}${d}`, 'utf8')]),
  );
  for (const datei of alle.filter((d) => SEITEN.test(d))) {
    const { default: quellen } = await modul(datei.replace(/^src\//, ''));
    for (const [a, quelle] of Object.entries(quellen)) {
      if (adressen.has(a)) throw new Error(`Two files for /${a}: ${adressen.get(a)} and ${datei}`);
      adressen.set(a, datei);
      seiten.set(a, quelle);
    }
  }

  // Before the last build is gone: a key that nobody knows ends this one.
  const mitWorten = await worteintrag();
  for (const [a, quelle] of seiten) seiten.set(a, mitWorten(quelle, a));

  rmSync(`${DIST}public`, { recursive: true, force: true });
  mkdirSync(`${DIST}public`, { recursive: true });

  const seite = { ...gemeinsam, target: BROWSER, minify };
  await Promise.all([
    esbuild.build({
      ...serverOptionen,
      // What replaces a broken content package must not be part of one, so it is a file of its own.
      entryPoints: {
        server: 'src/server.ts',
        kopfsucher: 'src/gesicht/kopfsucher.ts',
        'selbst-update': 'src/huelle/selbst-update.ts',
        'huelle/programm': 'src/huelle/programm/installiert.ts',
        'huelle/fenster': 'src/huelle/programm/hier.ts',
        'huelle/waechter': 'src/huelle/programm/waechterprogramm.ts',
      },
      outdir: 'dist',
    }),
    esbuild.build({
      ...seite,
      entryPoints: skripte
        .filter((d) => !KLASSISCH.test(d))
        .map((d) => ({ in: d, out: ausgang(d) })),
      outdir: 'dist/public',
      splitting: true,
      chunkNames: 'teile/[name]-[hash]',
    }),
    esbuild.build({
      ...seite,
      // Stylesheets may import others, which are written into them; addresses stay as they are.
      entryPoints: dateien
        .filter((d) => d.endsWith('.css'))
        .map((d) => ({ in: d, out: ausgang(d) })),
      outdir: 'dist/public',
      plugins: [blaetter],
      external: ['*.woff2', '*.svg', '*.png', '*.jpg', '*.webp'],
    }),
    ...skripte
      .filter((d) => KLASSISCH.test(d))
      .map((d) =>
        esbuild.build({
          ...seite,
          ...(d.endsWith('.es5.ts') && { target: 'es5' }),
          format: 'iife',
          entryPoints: [{ in: d, out: ausgang(d) }],
          outdir: 'dist/public',
        }),
      ),
  ]);

  for (const datei of dateien) {
    if (/\.(ts|css|md|html)$/.test(datei)) continue;
    const ziel = `${DIST}public/${adresse(datei)}`;
    mkdirSync(dirname(ziel), { recursive: true });
    cpSync(`${WURZEL}${datei}`, ziel);
  }
  for (const [a, quelle] of seiten) {
    const ziel = `${DIST}public/${a}`;
    mkdirSync(dirname(ziel), { recursive: true });
    writeFileSync(
      ziel,
      seiteSchreiben(quelle, a, (andere) => adressen.has(andere)),
    );
  }
  await bilderMachen(`${DIST}public`);
  // The catalogue's artwork is drawn by the same painters as on the pages.
  const { bibliothek } = await modul('vorlagen/seite/bibliothek/bibliothek.ts');
  writeFileSync(`${DIST}public/vorlagen-bibliothek.json`, JSON.stringify(bibliothek()));
  const { WIKIDATEIEN } = await modul('vertrieb/wiki/wiki.ts');
  for (const [a, inhalt] of Object.entries(WIKIDATEIEN))
    writeFileSync(`${DIST}public/${a}`, inhalt);
  for (const [name, quelle] of SCHRIFTEN) {
    const ziel = `${DIST}public/schrift/${name}`;
    mkdirSync(dirname(ziel), { recursive: true });
    copyFileSync(`${WURZEL}node_modules/${quelle}`, ziel);
  }
  modelleMachen(`${WURZEL}node_modules`, `${DIST}public`);
  const { name, version } = JSON.parse(readFileSync(`${WURZEL}package.json`, 'utf8'));
  writeFileSync(
    `${DIST}package.json`,
    `${JSON.stringify({ name, version, type: 'module' }, null, 2)}\n`,
  );
}

/** Bundles tests or measurements below `von`; they run as plain JavaScript below `nach`. */
export async function skripteBauen(auswahl, von, nach) {
  rmSync(`${WURZEL}${nach}`, { recursive: true, force: true });
  await esbuild.build({
    ...serverOptionen,
    packages: 'external',
    banner: {},
    entryPoints: auswahl,
    outbase: von,
    outdir: nach,
    outExtension: { '.js': '.mjs' },
    splitting: true,
    chunkNames: 'teile/[name]-[hash]',
  });
}

if (process.argv[1] && import.meta.url === pathToFileURL(resolve(process.argv[1])).href) {
  const beginn = performance.now();
  await bauen();
  console.log(`Built dist/ in ${Math.round(performance.now() - beginn)} ms.`);
}
