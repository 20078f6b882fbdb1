import * as esbuild from 'esbuild';
import { WURZEL } from './einrichten.mjs';

/** The oldest browsers that pages are written for. */
export const BROWSER = ['chrome110', 'safari15', 'firefox115'];

/** What a module below src/ exports: the build goes by the program's own tables. */
export async function modul(datei) {
  const { outputFiles } = await esbuild.build({
    entryPoints: [`${WURZEL}src/${datei}`],
    bundle: true,
    write: false,
    format: 'esm',
    external: ['node:*'],
  });
  const code = Buffer.from(outputFiles[0].contents).toString('base64');
  return import(`data:text/javascript;base64,${code}`);
}

/** A script of src/ as text for a page's head. */
export async function eingebettet(datei) {
  const { outputFiles } = await esbuild.build({
    entryPoints: [`${WURZEL}src/${datei}`],
    bundle: true,
    write: false,
    format: 'iife',
    minify: true,
    target: BROWSER,
  });
  return outputFiles[0].text.trim();
}
