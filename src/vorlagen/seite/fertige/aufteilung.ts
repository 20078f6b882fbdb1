import { gemischt, lesbar, WEISS } from '../../../gemeinsam/farbe.ts';
import { flaeche, gastfeld, type Rechteck, textfeld, zelle } from '../../gemeinsam/bausteine.ts';
import { formatVon } from '../../gemeinsam/formate.ts';
import type { Layout, TextElement } from '../../gemeinsam/vorlage.ts';
import type { Fertige } from './tabelle.ts';

// Where photos and words stand on a ready-made layout, in print pixels. The artwork fills the edges,
// so it looks out from behind the photos and leaves the words alone.

interface Platz {
  fotos: readonly Rechteck[];
  name: Rechteck;
  tag: Rechteck;
  antwort: Rechteck;
  /** What the guest answered may need the same place, and goes first. */
  logo: Rechteck;
  unterschrift: Rechteck;
  /** Sizes of the name and of everything else. */
  groessen: readonly [name: number, rest: number];
  /** A white ground under the words, with the ink for it. */
  schild?: { kasten: Rechteck; tinte: string };
}

const KARTE: Platz = {
  fotos: [[150, 128, 1500, 796]],
  name: [420, 934, 960, 124],
  tag: [700, 1064, 400, 50],
  antwort: [380, 1064, 320, 50],
  logo: [400, 1066, 280, 74],
  unterschrift: [1110, 1046, 300, 86],
  groessen: [96, 40],
};

/** A smaller photo, so that the words stand clear of a frame that goes all the way round. */
const GERAHMT: Platz = {
  ...KARTE,
  fotos: [[210, 128, 1380, 740]],
  name: [420, 876, 960, 112],
  tag: [700, 988, 400, 46],
  antwort: [380, 988, 320, 46],
  logo: [400, 994, 280, 56],
  unterschrift: [1110, 966, 300, 76],
};

/** The white edge of an instant photo, with the words on its broad foot. */
const sofortbild = (tinte: string): Platz => ({
  fotos: [[60, 60, 1680, 996]],
  name: [504, 1062, 612, 76],
  tag: [1300, 1076, 400, 60],
  antwort: [90, 1062, 400, 44],
  logo: [1140, 1068, 158, 88],
  unterschrift: [90, 1104, 300, 60],
  groessen: [58, 36],
  schild: { kasten: [30, 1056, 1740, 114], tinte },
});

function streifen(n: number): Platz {
  const [oben, unten, abstand] = [92, 1276, 18];
  const h = (unten - oben - abstand * (n - 1)) / n;
  return {
    fotos: Array.from({ length: n }, (_, i): Rechteck => [60, oben + i * (h + abstand), 480, h]),
    name: [70, 1300, 460, 116],
    tag: [100, 1420, 400, 44],
    antwort: [100, 1464, 400, 44],
    logo: [150, 1474, 300, 62],
    unterschrift: [165, 1540, 270, 76],
    groessen: [80, 34],
  };
}

function platzVon({ kind, shots = 3, art, bg }: Fertige): Platz {
  if (kind === 'strip') return streifen(shots);
  if (art === 'polaroid') return sofortbild(bg);
  return art === 'artDeco' ? GERAHMT : KARTE;
}

export function layoutVon(eintrag: Fertige): Layout {
  const { b, h } = formatVon(eintrag);
  const platz = platzVon(eintrag);
  const anteil = ([x, y, w, hoch]: Rechteck): Rechteck => [x / b, y / h, w / b, hoch / h];
  const [gross, klein] = platz.groessen;
  const [schrift, faktor] = eintrag.schrift;
  const { schild } = platz;
  const tinte = schild?.tinte;
  const [x, y, w, hoch] = anteil(platz.logo);
  const zeilen = [eintrag.line1, eintrag.line2].filter(Boolean).join(' · ');
  const name = { size: gross * faktor, font: schrift, color: tinte ?? eintrag.fg };
  const zeile = {
    size: klein,
    font: 'sans',
    color: tinte ?? lesbar(eintrag.accent, eintrag.bg, klein),
  };
  const gast = { size: klein, font: 'hand', color: tinte ?? eintrag.fg };
  return {
    cells: platz.fotos.map((foto, i) => zelle(anteil(foto), { z: 10 + i })),
    texts: {},
    images: [],
    qr: null,
    extras: [
      ...(schild ? [flaeche(anteil(schild.kasten), WEISS)] : []),
      textfeld(eintrag.title, anteil(platz.name), name),
      textfeld(zeilen, anteil(platz.tag), { ...zeile, z: 41 }),
      gastfeld('antwort', anteil(platz.antwort), gast),
      gastfeld('unterschrift', anteil(platz.unterschrift)),
    ],
    logo: { x, y, w, h: hoch, r: 0 },
  };
}

/**
 * What a film has printed on its edge. It is a text of the print and no part of the artwork, so that
 * the brand decides whose name stands there.
 */
export function randschrift(eintrag: Fertige): TextElement[] {
  if (eintrag.art !== 'filmEdge') return [];
  const { b, h } = formatVon(eintrag);
  const m = Math.min(b, h);
  const kasten: Rechteck = [(0.07 * m) / b, (0.03 * m) / h, 0.8, (0.026 * m) / h];
  const color = gemischt(eintrag.bg, eintrag.fg, 0.35);
  const stil = { size: 0.022 * m, font: 'mono', color, bold: true, align: 'left' } as const;
  return [textfeld('VELMARIS · 24A', kasten, stil)];
}
