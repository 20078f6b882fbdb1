/*
 * Composes whole sheets, with cells, text lines and artwork, in which photos stick out of a
 * pocket. The effect rests on the stacking order: pinstripes at z 1, photos above them, the pocket
 * at z 20 over the photos' lower edge. Both sheets share `tasche` and `nadelstreifen`, which work
 * in sheet units, while cells and text lines take fractions of the sheet.
 */
import { zeile, zelle } from '../bausteine.ts';
import { gemischt } from '../farben.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { aufGrund } from './toene.ts';
import { flaeche, linie, p, reihe, svg } from './zeichnen.ts';

// The photo looks out of the breast pocket of a pinstriped suit.

const nadelstreifen = (von: number, bis: number, oben: number, unten: number, abstand: number) =>
  linie(
    reihe(Math.floor((bis - von) / abstand), (i) => {
      // Stripes sit in the middle of their step: from 0 with `abstand` 45 they fall at 22.5, 67.5
      // and so on.
      const x = von + (i + 0.5) * abstand;
      return `M${p(x, oben)}V${p(unten)}`;
    }).join(''),
    '@deko',
    3,
  );

interface Tasche {
  b: number;
  h: number;
  /** Upper edge of the welt at its left and at its right end. */
  links: number;
  rechts: number;
  /**
   * Height of the welt, measured straight down and not across its slant.
   */
  dicke: number;
  abstand: number;
}

function tasche({ b, h, links, rechts, dicke, abstand }: Tasche): string {
  const [x1, x2] = [b * 0.04, b * 0.96];
  // The slanted upper edge moved down by `dy`. It starts with its own M, so edges can be joined
  // into one path or continued into a closed shape.
  const kante = (dy: number) => `M${p(x1, links + dy)}L${p(x2, rechts + dy)}`;
  const welt = `${kante(0)}v${dicke}L${p(x1, links + dicke)}z`;
  // The leading space is needed, because `linie` appends this right behind its last attribute.
  const naht = ' stroke-dasharray="15 12"';
  // Later shapes cover earlier ones. The shadow, 12 wide around `dicke + 5`, reaches slightly
  // under the welt, which is filled after it. Pocket stripes begin at the welt's lowest corner, on
  // the card at 902 + 164 = 1066.
  return (
    flaeche(`${kante(dicke)}V${h}H${p(x1)}z`, '@bg') +
    nadelstreifen(x1, x2, Math.max(links, rechts) + dicke, h, abstand) +
    // The welt casts a thin shadow on the pocket below it.
    linie(kante(dicke + 5), '@zwei', 12) +
    flaeche(welt, '@bg') +
    linie(welt, '@deko', 3) +
    linie(`M${p(x1, links + dicke)}V${h}M${p(x2, rechts + dicke)}V${h}`, '@deko', 3) +
    linie(kante(15) + kante(dicke - 15), '@accent', 3.5, naht) +
    linie(
      `M${p(x1 + 16, links + dicke + 22)}V${h}M${p(x2 - 16, rechts + dicke + 22)}V${h}`,
      '@accent',
      3.5,
      naht,
    )
  );
}

export const brusttasche: Idee = {
  farben: (welt) => {
    const { grund, knopf, schrift } = aufGrund(welt);
    return {
      ...{ bg: grund, fg: schrift, accent: knopf },
      ...{ deko: gemischt(grund, knopf, 0.24), zwei: gemischt(grund, '#000000', 0.4) },
      drei: schrift,
    };
  },
  // The title follows the welt: a rise of 56 over 1656 is about 1.9°, and 0.797 · 1200 = 956 is
  // the welt's middle, 874 + 82. Moving the pocket means changing both.
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [zelle([170 / b, 66 / h, 1460 / b, 880 / h], { r: -1.5, rahmen: '@fg', rahmenB: 18 })],
      texts: {
        title: zeile(0.5, 0.797, {
          size: 92 * schrift.groesse,
          font: schrift.name,
          bold: true,
          r: -1.9,
        }),
        line1: zeile(0.5, 0.927, { size: 42, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, nadelstreifen(0, b, 0, h, 45)) },
        {
          z: 20,
          svg: svg(b, h, tasche({ b, h, links: 902, rechts: 846, dicke: 164, abstand: 45 })),
        },
      ],
    };
  },
  // The photos take z 10 to 12, below the pocket. The last one ends at 912 + 420 = 1332, just
  // behind the welt's upper edge, which runs from 1326 to 1298.
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: [44, 478, 912].map((y, i) =>
        zelle([50 / b, y / h, 500 / b, 420 / h], { z: 10 + i, rahmen: '@fg', rahmenB: 9 }),
      ),
      texts: {
        title: zeile(0.5, 0.765, {
          size: 62 * schrift.groesse,
          font: schrift.name,
          bold: true,
          r: -3,
        }),
        line1: zeile(0.5, 0.885, { size: 34, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, nadelstreifen(0, b, 0, h, 30)) },
        {
          z: 20,
          svg: svg(b, h, tasche({ b, h, links: 1326, rechts: 1298, dicke: 130, abstand: 30 })),
        },
      ],
    };
  },
};
