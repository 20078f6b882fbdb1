/*
 * Draws the sign that frames a world's screen and returns it as one SVG string. `zeichenSvg` picks
 * the drawing by the world's sign name, hands it the world's palette and wraps the result in a
 * scaled canvas. Each drawing joins strings from the shape helpers, and since SVG paints in
 * document order, a later string covers an earlier one. Parts that move go through `bewegt`, which
 * sets only class, pivot and delay; the motion itself comes from the stylesheet. Nothing is kept
 * between calls except the pennant line, worked out once on loading.
 */
import { kontrast, WEISS } from '../../gemeinsam/farbe.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import type { Welt } from './welt-tabelle.ts';
import { type Palette, palette, schriftAuf } from './welten.ts';
import {
  blass,
  durchhang,
  FLAMME,
  flaeche,
  gelegt,
  gespiegelt,
  herz,
  kreis,
  linienzug,
  type Punkt,
  REGENBOGEN,
  rechteck,
  reihe,
  ring,
  rundum,
  stern,
  sternform,
  strich,
  WEINBLATT,
} from './zeichnen.ts';

/**
 * Each name becomes the end of a class, such as vl-welt-schwingen, so a new or renamed motion
 * needs its counterpart in the stylesheet.
 */
type Bewegung =
  | 'schwingen'
  | 'blinken'
  | 'ziehen'
  | 'drehen'
  | 'drehen-langsam'
  | 'schwenken'
  | 'hopsen'
  | 'flackern'
  | 'gondel';

/**
 * A part that moves about its pivot; the world's stylesheet says how. `verzug` lets neighbours
 * move out of step, `mehr` changes the movement itself.
 */
const bewegt = (
  art: Bewegung,
  [x, y]: Punkt,
  inhalt: string,
  { verzug = 0, mehr = '' }: { verzug?: number; mehr?: string } = {},
) =>
  `<g class="vl-welt-${art}" style="transform-origin:${x}px ${y}px${
    verzug ? `;animation-delay:${-Math.round(verzug * 100) / 100}s` : ''
  }${mehr && `;${mehr}`}">${inhalt}</g>`;

const PAPIER = '#F4F1EA';

/** Twenty-two pennants under a line across the top: where each hangs, and its outline. */
const LEINE = durchhang(-40, 1640, 40, 90, 22);
/**
 * Dropping the first point shifts the index by one: the point at hand is the right end of a span,
 * and `LEINE[i]` is its left end.
 */
const WIMPEL = LEINE.slice(1).map(([x1, y1], i) => {
  const [x0, y0] = LEINE[i]!;
  const haken: Punkt = [(x0 + x1) / 2, (y0 + y1) / 2];
  // Four units off each end leave a gap of eight between neighbours. The tip hangs 82 below the
  // middle of the span, which is also the pivot for swinging.
  const ecken: Punkt[] = [
    [x0 + 4, y0],
    [x1 - 4, y1],
    [haken[0], haken[1] + 82],
  ];
  return { haken, umriss: `${linienzug(ecken)}Z` };
});
const leine = (farbe: string) => strich(linienzug(LEINE), farbe, 3);

/** What shows on white: some worlds have a white button colour, and the ground has to step in. */
const aufWeiss = (farbe: string, grund: string) => (kontrast(farbe, WEISS) < 1.5 ? grund : farbe);

/** A wave band of 300 a wave, filled down to the bottom edge. */
const welle = (y: number, hub: number, farbe: string) =>
  flaeche(`M-60 ${y}q75 ${-hub} 150 0${reihe(15, () => 't150 0')}V960H-60Z`, farbe);

/**
 * The plant grows upwards from an origin at its foot, so scaling leaves it standing where it is.
 * The trunk starts 10 below the foot to sink into the dune and rises 240 above it; at size 0.56
 * that is about 134.
 */
const kaktus = (x: number, fuss: number, groesse: number, farbe: string) =>
  gelegt(
    x,
    fuss,
    0,
    groesse,
    strich('M0 10V-240', farbe, 44) +
      strich('M0-70H-50Q-78-70-78-98V-150', farbe, 32) +
      strich('M0-110H46Q72-110 72-136V-176', farbe, 32),
  );

/**
 * A quarter fan around the point 46, 46, which is the corner of the inner frame in `artdeco`; both
 * have to move together. Seven rays run from the smallest arc to the largest.
 */
const faecher = (farbe: string) =>
  strich(
    reihe(5, (i) => {
      // The radii are 200, 168, 136, 104 and 72; the last is also where the rays begin.
      const r = 200 - 32 * i;
      return `M${46 + r} 46A${r} ${r} 0 0 1 46 ${46 + r}`;
    }) +
      reihe(7, (i) =>
        linienzug([rundum(46, 46, 72, 90 + 15 * i), rundum(46, 46, 200, 90 + 15 * i)]),
      ),
    farbe,
  );

/**
 * The branch for the left side only; `tannenzweige` mirrors it for the right.
 */
const tannenzweig = (nadeln: string, kugel: string, zweite: string) => {
  // Points along the branch, from which needles and baubles hang. They follow a parabola with its
  // top at index 3, at 122, 30, and fall to about 97 at index 13. The branch itself is a separate
  // curve, so a change to one needs the other adjusted.
  const ast = Array.from(
    { length: 14 },
    (_, i): Punkt => [20 + 34 * i, 30 + 0.42 * (i - 3) ** 2 * 1.6],
  );
  // Index of the branch point, length of the thread, radius and colour of each bauble.
  const kugeln = [
    [3, 70, 24, kugel],
    [7, 90, 30, zweite],
    [11, 64, 22, kugel],
  ] as const;
  // Branch first, then needles, then baubles, so that these hang in front. Each point carries nine
  // needles, spread from 20 to 160 degrees; towards the tip they shorten from 62 to about 44 and
  // tilt further. `slice(1)` cuts the M off a one-point path, so that its coordinates can follow
  // the L.
  return (
    strich(`M-20 58Q180-10 470 112`, '#3B2614', 9) +
    ast
      .map(([x, y], i) =>
        gelegt(
          x,
          y,
          8 + 2.4 * i,
          1,
          strich(
            reihe(
              9,
              (j) => `M0 0L${linienzug([rundum(14, 0, 62 - 1.4 * i, 20 + 17.5 * j)]).slice(1)}`,
            ),
            nadeln,
            5,
          ),
        ),
      )
      .join('') +
    kugeln
      .map(([i, faden, r, farbe]) => {
        // The radius is added to the thread, so the thread ends at the top of the bauble. For the
        // first one, at 122, 30 with thread 70 and radius 24, the centre is at height 124 and the
        // highlight sits up and left of it, at about 114, 116.
        const [x, y] = ast[i]!;
        return (
          strich(`M${x} ${y}v${faden}`, nadeln, 2) +
          kreis(x, y + faden + r, r, farbe) +
          blass(0.35, kreis(x - r * 0.35, y + faden + r * 0.65, r * 0.28, WEISS))
        );
      })
      .join('')
  );
};

/** Eight lamps in a head; the rim keeps them visible where lamp and head have the same colour. */
const flutlicht = (kopf: string, lampe: string, rand: string) =>
  `<rect x="-85" y="-48" width="170" height="96" rx="10" fill="${kopf}"/>` +
  reihe(8, (i) => {
    // Two rows of four, centred on the origin like the head: x is -57, -19, 19 or 57, and y is -21
    // for the first four lamps and 21 for the rest.
    const [x, y] = [38 * (i % 4) - 57, i < 4 ? -21 : 21];
    return kreis(x, y, 14, rand) + kreis(x, y, 9, lampe);
  });

/**
 * A round ornament of four rings, sixteen petals and sixteen dots. Every distance is a share of
 * `r`, but the lines stay 3 wide at any size.
 */
const hennarosette = (x: number, y: number, r: number, farbe: string) => {
  // Takes the distance as a share of the radius and gives the point as text ready for a path.
  const punkt = (abstand: number, grad: number) => rundum(x, y, r * abstand, grad).join(' ');
  const blaetter = reihe(16, (i) => {
    const w = 22.5 * i;
    // A petal runs from the ring at 0.3 out to a tip at 0.74 and back. The control points lie 13
    // degrees to either side; a quadratic curve goes only about half as far, so neighbours 22.5
    // degrees apart do not touch.
    return `M${punkt(0.3, w)}Q${punkt(0.58, w - 13)} ${punkt(0.74, w)}Q${punkt(0.58, w + 13)} ${punkt(0.3, w)}Z`;
  });
  // The petals lie between the rings at 0.3 and 0.78, the dots midway between the outer two.
  return (
    [0.22, 0.3, 0.78, 1].map((teil) => ring(x, y, r * teil, farbe, 3)).join('') +
    strich(blaetter, farbe, 3) +
    reihe(16, (i) => kreis(...rundum(x, y, r * 0.89, 22.5 * i), r * 0.022, farbe))
  );
};

/**
 * The border signs, on a surface of 1600 × 900 that covers the screen. They keep to its edges:
 * the title and the start button stand in the middle.
 */
export const KENNZEICHEN = {
  // Colours repeat every four pennants and delays every five, so a pair recurs only after twenty.
  // `bewegt` writes the delay as a negative one, which starts the motion partway through instead
  // of holding it back.
  wimpel: ({ k, h, z, f }) =>
    leine(h) +
    WIMPEL.map(({ haken, umriss }, i) =>
      bewegt('schwingen', haken, flaeche(umriss, [k, h, z, f][i % 4]!), { verzug: 0.4 * (i % 5) }),
    ).join(''),
  // The pattern paints only the diamonds and leaves the rest clear, hence the white layer beneath.
  // The half diamonds at the sides of a tile join those of the next tile into a staggered row. The
  // pattern's id counts for the whole page and must stay unique there.
  rautenwimpel: ({ h, g }) =>
    `<pattern id="vl-rauten" width="24" height="36" patternUnits="userSpaceOnUse">${flaeche('M12 0l12 9l-12 9l-12-9ZM0 18l12 9l-12 9ZM24 18v18l-12-9Z', g)}</pattern>` +
    // The diamonds have the ground's colour, so only its seam gives a pennant its shape.
    WIMPEL.map(
      ({ umriss }) =>
        flaeche(umriss, WEISS) + flaeche(umriss, 'url(#vl-rauten)') + strich(umriss, WEISS, 4),
    ).join('') +
    leine(h),
  // Two chains that overlap a little in the middle, between 780 and 820.
  lichterkette: ({ h, k }) =>
    [
      [-40, 820],
      [780, 1640],
    ]
      .map(([von, bis], kette) => {
        // The first and last points only hold the wire and get no lamp. The delay counts from the
        // original point, plus one for the second chain, so neighbouring lamps blink 0.6 seconds
        // apart in a cycle of four.
        const punkte = durchhang(von!, bis!, 10, 110, 12);
        return (
          blass(0.7, strich(linienzug(punkte), h)) +
          punkte
            .slice(1, -1)
            .map(
              ([x, y], i) =>
                blass(0.8, rechteck(x - 3.5, y, 7, 9, h)) +
                bewegt(
                  'blinken',
                  [x, y + 16],
                  blass(0.25, kreis(x, y + 16, 22, k)) + kreis(x, y + 16, 9, k),
                  { verzug: 0.6 * ((i + 1 + kette) % 4) },
                ),
            )
            .join('')
        );
      })
      .join(''),
  // The stripes travel seven of their own widths, so that the loop has no seam.
  absperrband: ({ k }) =>
    [
      [70, -7],
      [850, 6],
    ]
      .map(([y, drehung]) =>
        gelegt(
          800,
          y!,
          drehung!,
          1,
          rechteck(-1000, -34, 2000, 68, PAPIER) +
            bewegt(
              'ziehen',
              [0, 0],
              flaeche(
                reihe(31, (i) => `M${90 * i - 1060} 34l34-68h45l-34 68Z`),
                k,
              ),
              {
                mehr: '--weg:-630px',
              },
            ),
        ),
      )
      .join(''),
  // The discs go from radius 430 down to 80, each covering the middle of the one before, so their
  // order makes the rings. The arrow sways about its tip in the centre.
  zielscheibe: ({ k, h, z }) =>
    blass(
      0.55,
      reihe(6, (i) => kreis(1470, 790, 430 - 70 * i, i % 2 ? h : k)),
    ) +
    bewegt(
      'schwingen',
      [1470, 790],
      strich('M1470 790L1180 560', h, 9) +
        strich(
          'M1214 587l-8-38M1194 571l-8-38M1234 603l-8-38M1214 587l-38 4M1194 571l-38 4M1234 603l-38 4',
          z,
          7,
        ),
    ),
  // The snow caps repeat the coordinates of three peaks in the ridge, so a moved peak needs its
  // cap moved too. The cabin's pivot must lie on the rope: from -40, -30 to 1640, 290 it passes x
  // 520 at about 77.
  berge: ({ f, g, h, k }) =>
    flaeche(
      'M-20 900V740L190 560L330 690L520 610L690 760L900 700L1060 770L1270 520L1440 690L1620 600V900Z',
      f,
    ) +
    flaeche('M190 560L252 618L228 608L208 628L186 606L164 618L138 604Z', WEISS) +
    flaeche('M520 610L568 652L546 646L526 664L502 642L482 652L450 639Z', WEISS) +
    flaeche('M1270 520L1344 594L1316 584L1290 612L1264 582L1238 600L1210 591Z', WEISS) +
    blass(0.85, flaeche('M-20 900V830Q260 760 560 820T1100 830T1620 800V900Z', g)) +
    blass(0.6, strich('M-40-30L1640 290', h, 4)) +
    bewegt(
      'gondel',
      [520, 77],
      strich('M520 77V115', h, 5) +
        `<rect x="472" y="115" width="96" height="70" rx="16" fill="${k}"/>` +
        blass(0.8, `<rect x="484" y="127" width="72" height="28" rx="6" fill="${WEISS}"/>`),
    ),
  // Sixteen half waves of 150 stretch from -60 to 2340, which leaves 740 units beyond the right
  // edge for a drift to the left. The lower a band lies, the shorter its duration, so the front
  // one moves fastest.
  wellen: ({ z, f, k }) =>
    kreis(1380, 170, 90, k) +
    (
      [
        [760, 34, 0.55, z, 14],
        [810, 40, 0.8, f, 10],
        [860, 30, 0.35, WEISS, 7],
      ] as const
    )
      .map(([y, hub, deckkraft, farbe, dauer]) =>
        blass(
          deckkraft,
          bewegt('ziehen', [0, 0], welle(y, hub, farbe), { mehr: `animation-duration:${dauer}s` }),
        ),
      )
      .join(''),
  // The line width equals the step between radii, so the bands meet without gaps. The centre lies
  // below the picture, and the outer edge, at radius 700, peaks at height 530.
  regenbogen: () =>
    blass(0.7, REGENBOGEN.map((farbe, i) => ring(800, 1230, 677 - 46 * i, farbe, 46)).join('')),
  vorhangkante: ({ k, h, z }) =>
    rechteck(0, 0, 1600, 60, k) +
    reihe(16, (i) => {
      // Sixteen scallops of 100 fill the width. They start at 58, under a band that ends at 60, so
      // no seam shows.
      const x = 100 * i;
      return (
        flaeche(`M${x} 58h100q-4 62-50 62t-50-62Z`, i % 2 ? h : k) +
        bewegt(
          'schwingen',
          [x + 50, 118],
          strich(`M${x + 50} 118v26`, z, 4) + kreis(x + 50, 152, 9, z),
          {
            verzug: 0.3 * (i % 6),
          },
        )
      );
    }),
  // The fan is flipped for the lower corner, then both are mirrored at the middle. The point 46,
  // 46 lands on 854 and 1554, the far sides of the inner frame.
  artdeco: ({ k }) =>
    `<rect x="30" y="30" width="1540" height="840" fill="none" stroke="${k}" stroke-width="3"/>` +
    `<rect x="46" y="46" width="1508" height="808" fill="none" stroke="${k}" stroke-width="1.2"/>` +
    gespiegelt(800, `${faecher(k)}<g transform="translate(0 900) scale(1 -1)">${faecher(k)}</g>`),
  // The wreath is drawn in two halves: its back arc before the pole, its front arc after pole and
  // ribbons. Merging the two would put it wholly before or wholly behind the pole.
  maibaum: ({ g, k, h, z, f }) =>
    strich('M150 96L58 220a92 30 0 0 1 184 0Z', z, 5) +
    strich('M58 220a92 30 0 0 1 184 0', z, 22) +
    rechteck(132, 0, 36, 900, WEISS) +
    flaeche(
      reihe(13, (i) => `M136 ${70 * i + 20}l28-20v30l-28 20Z`),
      aufWeiss(k, g),
    ) +
    reihe(6, (i) => {
      // The ribbons hang from 78 to 223, inside the wreath's span of 58 to 242, and their tops are
      // covered by its front arc.
      const x = 78 + 29 * i;
      return bewegt(
        'schwingen',
        [x, 240],
        strich(
          `M${x} 240q${i % 2 ? 16 : -16} 55 0 110t0 ${90 + 18 * (i % 3)}`,
          [k, h, z, f, k, h][i]!,
          9,
        ),
        { verzug: 0.3 * i },
      );
    }) +
    strich('M58 220a92 30 0 0 0 184 0', z, 22),
  // The leaf greens are fixed; only the berries take a colour from the world.
  girlande: ({ k }) => {
    const punkte = durchhang(-20, 1620, -10, 140, 40);
    const blaetter = punkte.map(([x, y], i) => {
      const farbe = i % 3 ? '#7FA37A' : '#5E8A5A';
      return gelegt(x, y, i % 2 ? 35 : -35, 1, `<ellipse rx="30" ry="13" fill="${farbe}"/>`);
    });
    // Every fifth point gets a berry. They are joined after all the leaves, so that no later leaf
    // covers one.
    const kugeln = punkte.map(([x, y], i) => (i % 5 ? '' : kreis(x, y + 14, 11, k)));
    return [...blaetter, ...kugeln].join('');
  },
  tafel: ({ k }) =>
    `<rect x="28" y="28" width="1544" height="844" fill="none" stroke="#8A5A2B" stroke-width="56"/>` +
    `<rect x="56" y="56" width="1488" height="788" fill="none" stroke="#5E3A17" stroke-width="4"/>` +
    blass(
      0.75,
      strich('M110 190L140 110L170 190M121 162H159', WEISS, 7) +
        strich('M206 112V190M206 112q42 0 42 19t-42 19q48 0 48 20t-48 20', WEISS, 7) +
        strich('M334 124q-46-26-46 27t46 27', WEISS, 7) +
        strich('M1240 770q22-34 44 0t44 0t44 0t44 0t44 0', WEISS, 7) +
        strich(`${sternform(1440, 150, 46)}`, WEISS, 7),
    ) +
    `<rect x="230" y="846" width="92" height="16" rx="8" fill="${WEISS}"/>` +
    `<rect x="1180" y="824" width="130" height="40" rx="8" fill="${k}"/>`,
  // The scan lines are one vertical stroke as wide as the picture: dashes of 2 with gaps of 4
  // become 150 dark rows from a single element. The gradient's id has to be unique on the page.
  scanlines: ({ k }) =>
    `<radialGradient id="vl-vignette"><stop offset=".6" stop-opacity="0"/><stop offset="1" stop-opacity=".55"/></radialGradient>` +
    `<path d="M800 0V900" stroke="#000" stroke-width="1600" stroke-dasharray="2 4" opacity=".22"/>` +
    `<rect width="1600" height="900" fill="url(#vl-vignette)"/>` +
    strich('M120 140V40H220M1380 40H1480V140M1480 760V860H1380M220 860H120V760', k, 10),
  // Wedges of 7.5 degrees every 15 leave gaps as wide as the rays. The farthest corner is about
  // 928 from the pivot, so at a length of 1400 the outer ends stay out of sight through the whole
  // turn.
  strahlen: ({ h }) =>
    bewegt(
      'drehen',
      [800, 430],
      blass(
        0.09,
        flaeche(
          reihe(
            24,
            (i) =>
              `${linienzug([[800, 430], rundum(800, 430, 1400, 15 * i), rundum(800, 430, 1400, 15 * i + 7.5)])}Z`,
          ),
          h,
        ),
      ),
    ),
  // Left edge, top, colour and digit of each block. The blocks are 260 wide and touch at 670 and
  // 930; each reaches down to 900, so the top alone sets its height. The digit's colour is chosen
  // for its block.
  podest: ({ k, z, f }) =>
    (
      [
        [670, 700, k, '1'],
        [410, 748, z, '2'],
        [930, 780, f, '3'],
      ] as const
    )
      .map(
        ([x, y, farbe, ziffer]) =>
          rechteck(x, y, 260, 900 - y, farbe) +
          `<text x="${x + 130}" y="${y + 88}" text-anchor="middle" font-family="Archivo, sans-serif" font-weight="900" font-size="90" fill="${schriftAuf(farbe)}">${ziffer}</text>`,
      )
      .join('') +
    stern(150, 150, 70, k) +
    stern(1450, 150, 70, k),
  // The crescent is the area between two arcs of radius 95 and 78 that share their end points.
  nachthimmel: ({ k, h }) =>
    flaeche('M1402 70A95 95 0 1 0 1470 216A78 78 0 0 1 1402 70Z', k) +
    (
      [
        [110, 120, 18],
        [265, 60, 9],
        [330, 210, 12],
        [540, 90, 15],
        [760, 46, 7.5],
        [960, 110, 10.5],
        [1150, 64, 16.5],
        [1230, 230, 9],
        [130, 360, 13.5],
      ] as const
    )
      .map(([x, y, r], i) => bewegt('blinken', [x, y], stern(x, y, r, h), { verzug: 0.5 * i }))
      .join(''),
  // Lace in ink would be mourning, so on a light ground it takes the button colour.
  spitzenrand: ({ g, h, k, hellerGrund }) => {
    const spitze = hellerGrund ? k : h;
    return [0, 900]
      .map((rand) => {
        // The centres lie on the edge itself, so half of each circle shows; at 46 against a
        // spacing of 80 they overlap into a closed border.
        const bogen = reihe(21, (i) => kreis(80 * i, rand, 46, spitze));
        // The absolute value puts the holes 20 inside either edge: at 20 for the top and at 880
        // for the bottom.
        return blass(0.9, bogen) + reihe(21, (i) => kreis(80 * i, Math.abs(rand - 20), 8, g));
      })
      .join('');
  },
  // Both beams turn about a point 20 below the picture. The stage floor comes last and covers
  // their narrow ends.
  scheinwerfer: ({ k, z }) =>
    blass(
      0.22,
      bewegt('schwenken', [300, 920], flaeche('M290 920L120-60H480L310 920Z', k)) +
        bewegt('schwenken', [1300, 920], flaeche('M1290 920L1120-60H1480L1310 920Z', k), {
          verzug: 3,
        }),
    ) +
    rechteck(0, 840, 1600, 60, z) +
    rechteck(0, 836, 1600, 6, k),
  zinnen: ({ f, h, k, z }) => {
    // `richtung` flips each horizontal step, so both banners fly towards the middle. The notch at
    // the free end cuts 34 back into the 120 of cloth.
    const banner = (mast: number, richtung: 1 | -1, farbe: string, verzug: number) =>
      strich(`M${mast} 800V540`, h, 8) +
      kreis(mast, 534, 9, h) +
      bewegt(
        'schwingen',
        [mast, 552],
        flaeche(
          `M${mast} 552h${120 * richtung}l${-34 * richtung} 42l${34 * richtung} 42H${mast}Z`,
          farbe,
        ),
        { verzug },
      );
    // The battlements end at 802 and the wall starts at 800, which closes the seam between them.
    return (
      rechteck(0, 800, 1600, 100, f) +
      reihe(20, (i) => rechteck(80 * i + 20, 770, 40, 32, f)) +
      banner(110, 1, k, 0) +
      banner(1490, -1, z, 0.7)
    );
  },
  // Ribbons come before the wreath, which then hides their upper ends. Its leaves alternate
  // between radius 68 and 52, just outside and just inside the ring of 60.
  fachwerk: ({ h, z, k }) =>
    strich(
      `M-20 711H1620M-20 879H1620${reihe(7, (i) => `M${20 + 260 * i} 711V879`)}${reihe(6, (i) => `M${50 + 260 * i} 868L${150 + 260 * i} 722L${250 + 260 * i} 868`)}`,
      '#4A2C14',
      22,
    ) +
    strich('M1430-10V88', h, 5) +
    reihe(4, (i) => {
      const x = 1391 + 26 * i;
      return bewegt(
        'schwingen',
        [x, 262],
        strich(`M${x} 262q${i % 2 ? 14 : -14} 40 0 80t0 ${i % 3 ? 84 : 56}`, [k, h, z, k][i]!, 9),
        { verzug: 0.4 * i },
      );
    }) +
    ring(1430, 208, 60, z, 9) +
    reihe(24, (i) =>
      gelegt(
        ...rundum(1430, 208, i % 2 ? 68 : 52, 15 * i),
        15 * i + (i % 2 ? -32 : 32),
        1,
        `<ellipse rx="17" ry="6.5" fill="${z}"/>`,
      ),
    ) +
    flaeche('M1400 140L1390 102L1414 118L1430 90L1446 118L1470 102L1460 140Z', z) +
    [1390, 1430, 1470].map((x) => kreis(x, x === 1430 ? 88 : 100, 6, z)).join(''),
  lampions: ({ h, k, z, f, t }) => {
    // These ends and this sag are used again in the formula for the hooks below; change them in
    // both places.
    const draht = durchhang(-40, 1640, -4, 20, 24);
    return (
      blass(0.6, strich(linienzug(draht), h)) +
      [140, 380, 620, 980, 1220, 1460]
        .map((x, i) => {
          const u = (x + 40) / 1680;
          // Height of the wire at `x`, as a parabola that sags 20 at the middle. For x 380, `u` is
          // 0.25 and the hook is at 11.
          const haken = -4 + 20 * 4 * u * (1 - u);
          // The small ones hang above the title.
          const r = [62, 74, 50, 50, 74, 62][i]!;
          // Below the hook come 26 of cord and then the radius, so the lantern at x 380, with
          // radius 74, has its centre at 111.
          const y = haken + 26 + r;
          return bewegt(
            'schwingen',
            [x, Math.round(haken)],
            strich(`M${x} ${Math.round(haken)}v26`, h) +
              kreis(x, y, r, [k, z, f, h][i % 4]!) +
              blass(
                0.25,
                [0.35, 0.75]
                  .map(
                    (teil) =>
                      `<ellipse cx="${x}" cy="${Math.round(y)}" rx="${Math.round(r * teil)}" ry="${r}" fill="none" stroke="${t}" stroke-width="3"/>`,
                  )
                  .join(''),
              ) +
              rechteck(x - r * 0.36, y - r - 4, r * 0.72, 11, t) +
              rechteck(x - r * 0.36, y + r - 7, r * 0.72, 11, t),
            { verzug: 0.5 * i },
          );
        })
        .join('')
    );
  },
  tannenzweige: ({ z, k, h }) => gespiegelt(800, tannenzweig(z, k, h)),
  // The stem's eight waves of 230 run from -45 to 1795, past both edges. Each bunch has rows of
  // four, three, two and one grapes; every row moves in by 16 and down by 27, which ends in a
  // single grape below the middle.
  ranke: ({ z, k }) =>
    strich(`M-45 42q115-44 230 0${reihe(7, () => 't230 0')}`, z, 8) +
    [300, 760, 1220]
      .map(
        (x) =>
          strich(`M${x} 62v42M${x - 70} 56q-22 4-30 24M${x + 64} 57q46 0 42 32t-28 16t6-20`, z, 5) +
          gelegt(x - 104, 104, 200, 42, flaeche(WEINBLATT, z)) +
          reihe(4, (zeile) =>
            reihe(4 - zeile, (i) => kreis(x - 48 + 32 * i + 16 * zeile, 116 + 27 * zeile, 16, k)),
          ),
      )
      .join(''),
  luftschlangen: ({ k, z, h, f }) =>
    reihe(9, (i) => {
      const x = 80 + 180 * i;
      // Above the title they are short.
      const boegen = 3 + ((i * 5) % 4) + (i > 1 && i < 7 ? -2 : 1);
      // One bend plus `boegen` more, each 44 long, starting at -10. The streamer at x 800 gets one
      // more and ends at 78; the one at x 1340 gets seven and ends at 342.
      return bewegt(
        'schwingen',
        [x, 0],
        strich(`M${x} -10q34 22 0 44${reihe(boegen, () => 't0 44')}`, [k, z, h, f][i % 4]!, 12),
        { verzug: 0.35 * i },
      );
    }),
  herzketten: ({ h, k, z }) =>
    [120, 330, 1270, 1480]
      .map((x, i) => {
        // Hearts start at 60 and follow every 90 while they fit the thread: five on 420, the last
        // right at its end, and six on 540, the last at 510.
        const laenge = i % 2 ? 540 : 420;
        return bewegt(
          'schwingen',
          [x, 0],
          blass(0.7, strich(`M${x} 0V${laenge}`, h)) +
            reihe(Math.floor((laenge - 60) / 90) + 1, (j) =>
              herz(x, 60 + 90 * j, 26, j % 2 ? z : k),
            ),
          { verzug: 0.6 * i },
        );
      })
      .join(''),
  equalizer: ({ k, z }) =>
    blass(
      0.75,
      reihe(40, (i) => {
        // The remainder scatters the heights between 30 and 140 without chance, so every call
        // draws the same bars: 30, 74, 118, 41 and so on, repeating after eleven.
        const hoehe = 30 + 11 * ((37 * i) % 11);
        return bewegt(
          'hopsen',
          [40 * i + 20, 900],
          rechteck(40 * i + 6, 900 - hoehe, 28, hoehe, i % 3 ? k : z),
          {
            verzug: 0.13 * (i % 7),
          },
        );
      }),
    ),
  // Only the left mast is drawn, its head tilted by 8 degrees; mirroring supplies the right one.
  // The lamp rims take the ground's colour.
  spielfeld: ({ g, h, k }) =>
    blass(
      0.7,
      strich('M-60 900L260 690H1340L1660 900M800 690V900M-20 876H1620', WEISS, 6) +
        `<ellipse cx="800" cy="780" rx="170" ry="42" fill="none" stroke="${WEISS}" stroke-width="6"/>` +
        strich('M170 750H350L290 836H40M1430 750H1250L1310 836H1560', WEISS, 6),
    ) + gespiegelt(800, strich('M190 700V140', h, 10) + gelegt(190, 98, -8, 1, flutlicht(h, k, g))),
  // The legs stay outside the turning group, and the hub is painted last, over the spokes. Twelve
  // spokes and twelve lamps share the same steps of 30 degrees.
  riesenrad: ({ h, k }) =>
    strich('M1470 640L1350 920M1470 640L1590 920', h, 12) +
    bewegt(
      'drehen-langsam',
      [1470, 640],
      ring(1470, 640, 300, h, 8) +
        ring(1470, 640, 210, h, 4) +
        strich(
          reihe(12, (i) => linienzug([[1470, 640], rundum(1470, 640, 300, 30 * i)])),
          h,
          4,
        ) +
        reihe(12, (i) => kreis(...rundum(1470, 640, 300, 30 * i), 10, k)),
    ) +
    kreis(1470, 640, 26, k),
  wueste: ({ k, f, z }) =>
    blass(0.9, kreis(190, 170, 92, k)) +
    flaeche('M-20 900V800Q240 720 520 790T1080 800T1620 750V900Z', f) +
    kaktus(1440, 820, 1, z) +
    kaktus(1270, 850, 0.56, z),
  flammenrand: ({ k, z }) =>
    reihe(16, (i) => {
      const x = 110 * i - 40;
      // The sizes cycle through 70, 106, 94 and 82. The origin is raised by the same amount, so
      // that a larger flame grows upwards from below the edge.
      const groesse = 70 + 12 * ((i * 3) % 4);
      return bewegt(
        'flackern',
        [x, 900],
        gelegt(x, 908 - groesse, 0, groesse, flaeche(FLAMME, i % 2 ? z : k)),
        { verzug: 0.17 * (i % 5) },
      );
    }),
  // The centres sit in the corners, so a quarter of each rosette shows. The large ones face each
  // other diagonally, as do the small ones.
  henna: ({ k }) =>
    blass(
      0.8,
      hennarosette(0, 0, 330, k) +
        hennarosette(1600, 900, 330, k) +
        hennarosette(1600, 0, 200, k) +
        hennarosette(0, 900, 200, k),
    ),
  // Labels are centred on what they measure or name: 330 is the middle of the line from 110 to
  // 550, and 1405 that of the sheet.
  blaupause: ({ h }) =>
    blass(
      0.75,
      strich(
        'M110 820H550M110 800V840M550 800V840M124 812L110 820L124 828M536 812L550 820L536 828',
        h,
        3,
      ) +
        strich('M1330 90H1480V240H1330ZM1330 240L1480 90', h, 3) +
        ring(210, 170, 70, h, 3) +
        strich('M110 170H310M210 70V270', h, 1.6),
    ) +
    `<g opacity=".8" fill="${h}" font-family="'IBM Plex Mono', monospace" font-size="22"><text x="330" y="804" text-anchor="middle">4.400</text><text x="1405" y="272" text-anchor="middle">A1</text></g>`,
  kreidestriche: ({ k }) =>
    blass(
      0.8,
      strich(
        'M150 710L144 830M188 706L184 832M226 710L224 828M264 704L266 830M126 800L292 738',
        WEISS,
        11,
      ),
    ) + stern(1470, 140, 46, k),
  // Folder and photo are each drawn around an origin of their own, so that each tilts about
  // itself, by -6 and 12 degrees.
  akte: ({ k }) =>
    gelegt(
      200,
      770,
      -6,
      1,
      `<path d="M-190-120h120l24 26h236v230h-380Z" fill="#E9DCC0"/>` +
        rechteck(-150, -60, 200, 26, k) +
        blass(
          0.6,
          reihe(3, (i) => rechteck(-150, -10 + 28 * i, 300 - 60 * i, 8, '#5B4A30')),
        ),
    ) +
    gelegt(
      1450,
      160,
      12,
      1,
      rechteck(-80, -95, 160, 190, PAPIER) +
        rechteck(-66, -81, 132, 132, '#2B2B2B') +
        flaeche('M-46 51q0-54 46-54t46 54Z', '#555') +
        kreis(0, -26, 27, '#555') +
        kreis(0, -95, 12, k),
    ),
} satisfies Record<string, (farben: Palette) => string>;

/** A world's border sign as SVG that covers its box; empty without a known sign. */
export function zeichenSvg(welt: Pick<Welt, 'farben' | 'zeichen'>): string {
  // The name comes from the world's data and may have no drawing here; callers then get an empty
  // string, not an empty picture.
  const zeichnen = eintrag<(farben: Palette) => string>(KENNZEICHEN, welt.zeichen);
  if (!zeichnen) return '';
  // With "slice" the drawing grows until it covers the box, and the overflow is cut evenly on both
  // sides. A box of 4 to 3 shows only x 200 to 1400, so signs near the left and right edges are
  // lost first.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1600 900" preserveAspectRatio="xMidYMid slice" width="100%" height="100%">${zeichnen(palette(welt))}</svg>`;
}
