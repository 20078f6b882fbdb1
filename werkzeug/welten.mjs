// Lets the parts of operator and guest pages stand on one page, as editors show them: each of the
// two stylesheets keeps to its own world, although both know a `.knopf` and a `.karte`.
import { readFileSync } from 'node:fs';
import { auchFuerAeltere } from './aeltere.mjs';

/**
 * What the rules of a sheet are held to; it weighs nothing, so no rule wins or loses by it.
 * @type {[wo: RegExp, grenze: string][]}
 */
const GRENZEN = [
  [/[/\\]cockpit[/\\]seite[/\\]/, ':where(:not(.welt-c, .welt-c *))'],
  [/[/\\]gaeste[/\\]public[/\\]style\.css$/, ':where(.welt-c, .welt-c *)'],
];

const KEYFRAME = /^(from|to|[\d.]+%)$/;

/** Splits a list of selectors, but not the lists inside their brackets. */
function auswahlen(liste) {
  const teile = [''];
  let tiefe = 0;
  for (const zeichen of liste) {
    if (zeichen === '(') tiefe += 1;
    if (zeichen === ')') tiefe -= 1;
    if (zeichen === ',' && tiefe === 0) teile.push('');
    else teile[teile.length - 1] += zeichen;
  }
  return teile.map((teil) => teil.trim());
}

export function begrenzen(css, grenze) {
  const mitGrenze = (auswahl) =>
    KEYFRAME.test(auswahl) ? auswahl : auswahl.replace(/(::.*)?$/s, (ende) => grenze + ende);
  return css.replace(/\/\*.*?\*\//gs, '').replace(/(^|[{};])([^{};@]+)\{/g, (_, davor, liste) => {
    return `${davor}\n${auswahlen(liste).map(mitGrenze).join(', ')} {`;
  });
}

/** How esbuild reads a sheet. One that is imported as text brings its own names and stays as it is. */
export const blaetter = {
  name: 'blaetter',
  setup(bau) {
    bau.onLoad({ filter: /\.css$/ }, ({ path, with: merkmale }) => {
      if (merkmale?.type === 'text') return null;
      const css = readFileSync(path, 'utf8');
      const grenze = GRENZEN.find(([wo]) => wo.test(path))?.[1];
      const contents = auchFuerAeltere(grenze ? begrenzen(css, grenze) : css);
      return { contents, loader: 'css' };
    });
  },
};
