// Draws guests: the people on the pictures of the public pages, and before the camera of the booth that
// these pages show. Everybody is a handful of words out of the tables below.

const HAUT = {
  hell: ['#f6cdb0', '#e9b595'],
  warm: ['#e3a57e', '#cf8d66'],
  braun: ['#a86c48', '#8f5837'],
  dunkel: ['#6f4630', '#5a3624'],
};
const MUND = '#9b2f3c';
const TINTE = '#2a1c1a';

/**
 * Text in mehr goes into the tag as it stands, so a caller writes whole attributes, as brille does
 * with stroke and stroke-width. The three helpers return plain strings that are joined later, and
 * whatever stands later in the joined text covers what came before.
 */
const f = (d, farbe, mehr = '') => `<path d="${d}" fill="${farbe}" ${mehr}/>`;
const l = (d, farbe, breite, mehr = '') =>
  `<path d="${d}" fill="none" stroke="${farbe}" stroke-width="${breite}" stroke-linecap="round" stroke-linejoin="round" ${mehr}/>`;
const k = (x, y, r, farbe, mehr = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${farbe}" ${mehr}/>`;

/** Behind the head and before the face. The head is an oval of 116 by 140 around 0 0. */
const HAARE = {
  // Hair comes as a pair, back and front, which gast() puts near opposite ends of its drawing
  // order. An empty string means that nothing shows behind the head.
  kurz: (c) => [
    '',
    f('M-60-8C-66-70-30-92 4-90 44-88 66-62 60-6 54-34 42-46 20-48-10-50-44-44-60-8z', c),
  ],
  // The flat lists hold x and y in turn. reduce skips odd indexes and reads a pair at even ones,
  // so index 2 of the first list gives a circle of radius 30 at -66 10.
  locken: (c) => [
    [-62, -30, -66, 10, 62, -28, 66, 12].reduce(
      (t, _, i, a) => (i % 2 ? t : t + k(a[i], a[i + 1], 30, c)),
      '',
    ),
    [-44, -58, -14, -74, 20, -74, 48, -56].reduce(
      (t, _, i, a) => (i % 2 ? t : t + k(a[i], a[i + 1], 28, c)),
      '',
    ),
  ],
  // The back shape hangs down to about y 130 and is drawn before neck and body, so the clothes lie
  // over the strands.
  lang: (c) => [
    f('M-72 130C-86 40-84-90 0-92 84-90 86 40 72 130 40 150-40 150-72 130z', c),
    f('M-60 4C-58-40-36-62-6-66 8-46 40-40 60-10 64-60 36-92 0-92-38-92-66-62-60 4z', c),
  ],
  dutt: (c) => [
    k(0, -104, 30, c),
    f('M-60-2C-62-62-34-88 0-88S62-62 60-2C50-36 30-56 0-56S-50-36-60-2z', c),
  ],
  bob: (c) => [
    f('M-74 44C-82-60-50-94 0-94S82-60 74 44C60 62 50 40 52 0L-52 0C-50 40-60 62-74 44z', c),
    f('M-60 2C-62-44-40-70 16-72 44-66 58-44 60 2 40-30 14-44-12-46-34-44-52-28-60 2z', c),
  ],
  // Here the front shape runs along the jaw from y 12 to 76 instead of over the top of the head,
  // so farbe colours a beard, and the eyebrows as with other hair.
  glatze: (c) => [
    '',
    f('M-58 12C-62 60-34 76 0 76S62 60 58 12C50 40 30 44 0 40-30 44-50 40-58 12z', c),
  ],
};

/**
 * Finished strings, made once when the module loads, that take no colour from the guest. The eyes
 * sit around x -22 and 22, which is why both pairs of glasses are centred close by, at 26 and 27.
 */
const AUGEN = {
  offen: k(-22, -2, 6, TINTE) + k(22, -2, 6, TINTE) + k(-20, -4, 2, '#fff') + k(24, -4, 2, '#fff'),
  lacht: l('M-32 0q10-12 20 0M12 0q10-12 20 0', TINTE, 5),
  zwinkert: k(-22, -2, 6, TINTE) + l('M12 0q10-10 20 0', TINTE, 5),
};
const MUENDER = {
  lacht:
    f('M-24 28Q0 36 24 28 20 56 0 56T-24 28z', MUND) +
    f('M-19 31Q0 37 19 31L17 38Q0 43-17 38z', '#fff'),
  laechelt: l('M-18 34q18 14 36 0', MUND, 6),
  kuss: f('M-9 34q9-8 18 0-2 12-9 12t-9-12z', MUND),
  ruft: f('M-14 40a14 16 0 1 0 28 0 14 16 0 1 0-28 0z', MUND),
};
/**
 * gast() hands dingfarbe to whichever entry it calls, but brille, blumen, horn, muetze and
 * doktorhut take no parameter and keep their fixed colours.
 */
const DINGE = {
  hut: (c) =>
    f('M-40-66 4-168 40-62Q0-48-40-66z', c) +
    k(4, -168, 12, '#fff') +
    l('M-24-92 28-88M-12-118 18-114', '#ffffffb0', 8),
  brille: () =>
    l('M-46-2h-12M46-2h12M-6-4q6-5 12 0', TINTE, 6) +
    k(-26, -2, 20, '#ffffff30', `stroke="${TINTE}" stroke-width="6"`) +
    k(26, -2, 20, '#ffffff30', `stroke="${TINTE}" stroke-width="6"`),
  // One heart for each centre x, starting and ending in its lower tip at y 20. For 27 the control
  // points reach from -13 to 67, so the two hearts meet around the nose.
  herzbrille: (c) =>
    [-27, 27]
      .map((x) =>
        f(`M${x} 20C${x - 40}-6 ${x - 20}-32 ${x}-14 ${x + 20}-32 ${x + 40}-6 ${x} 20z`, c),
      )
      .join('') + l('M-8-8h16', c, 6),
  krone: (c) =>
    f('M-50-60-56-116-26-90 0-126 26-90 56-116 50-60Q0-44-50-60z', c) + k(0, -74, 7, '#fff'),
  blumen: () =>
    [
      [-52, -50, '#ff5d8f'],
      [-30, -70, '#fff'],
      [-4, -78, '#ffc857'],
      [24, -72, '#ff8fa9'],
      [48, -52, '#fff'],
    ]
      .map(([x, y, c]) => k(x, y, 17, c) + k(x, y, 6, '#c98a00'))
      .join(''),
  horn: () =>
    f('M-14-76 6-172 24-72Q4-64-14-76z', '#ffc857') +
    l('M-10-94 18-98M-6-116 14-120M0-138 10-142', '#c98a00', 5),
  bart: (c) =>
    f('M0 20C-16 10-30 20-44 14-38 34-14 36 0 28 14 36 38 34 44 14 30 20 16 10 0 20z', c),
  muetze: () =>
    f(
      'M-62-36C-60-96-20-112 20-100 60-92 84-60 92-22 76-36 66-40 60-36 30-54-30-54-62-36z',
      '#b3203f',
    ) +
    f('M-68-28Q0-64 68-28L64-50Q0-86-64-50z', '#fff') +
    k(94, -14, 16, '#fff'),
  doktorhut: () =>
    f('M-48-58Q0-74 48-58L46-84Q0-98-46-84z', '#24242d') +
    f('M0-128-92-92 0-62 92-92z', '#14141a') +
    l('M0-94 70-78v36', '#ffc857', 5) +
    k(70, -40, 7, '#ffc857'),
};

/** What somebody holds up with the left arm: to the left of the head. */
const HAENDE = {
  // The hand comes last so that it closes over the stem. Its centre, -109 60, lies almost on the
  // end of the sleeve that gast() draws to -110 62; a new thing to hold needs its hand near there
  // too.
  glas: (haut) =>
    f('M-126-24l34 0-6 44q-11 12-22 0z', '#fff9', 'stroke="#fff" stroke-width="4"') +
    f('M-123-6h27l-4 24q-9 9-18 0z', '#ffc857') +
    l('M-109 26v34', '#fff', 5) +
    k(-109, 60, 20, haut),
  frieden: (haut) => l('M-118 20-130-28M-100 20-94-30', haut, 15) + k(-108, 40, 24, haut),
  // Twelve steps divided by 1.91 make about 2π, a full turn of rays. Step 3 has a cosine near 0
  // and a sine near 1, which gives l0 40: straight down, as y grows downwards in SVG.
  wunderkerze: (haut) =>
    l('M-108 40-118-50', '#8a8a94', 5) +
    Array.from({ length: 12 }, (_, i) =>
      l(
        `M-118-56l${(Math.cos(i / 1.91) * 40).toFixed(0)} ${(Math.sin(i / 1.91) * 40).toFixed(0)}`,
        '#ffe9a8',
        4,
      ),
    ).join('') +
    k(-118, -56, 10, '#fff') +
    k(-108, 44, 20, haut),
  winkt: (haut) =>
    l('M-124 24-140-16M-112 16-116-30M-98 20-90-22', haut, 12) + k(-110, 36, 25, haut),
};

/**
 * One guest. Words name skin, hair and its colour, eyes, mouth, clothes, a thing on the head or face
 * with its colour, and what is held up.
 */
export function gast({
  haut = 'hell',
  haar = 'kurz',
  farbe = '#3b2620',
  augen = 'lacht',
  mund = 'lacht',
  kleid = '#6c5ce7',
  muster,
  ding,
  dingfarbe = '#ff5d8f',
  hand,
}) {
  // The words are keys of the tables above, so a new look needs an entry there first; a skin that
  // HAUT does not have throws here.
  const [h, schatten] = HAUT[haut];
  const [hinten, vorn] = HAARE[haar](farbe);
  const arm = hand ? l('M-84 190C-150 180-134 110-110 62', kleid, 44) + HAENDE[hand](h) : '';
  const hals = f('M-24 50h48v96h-48z', schatten);
  // The body runs on to y 900 so that its end stays below the picture: even the smallest guests of
  // the scenes, at size 1.05 and y 380, reach 1325 where the picture ends at 1066. In a suit the
  // tie takes dingfarbe, so it shares its colour with a hat or heart glasses.
  const koerper =
    f(
      'M-132 420C-140 190-96 128-30 108 0 134 0 134 30 108 96 128 140 190 132 420L150 900h-300z',
      kleid,
    ) +
    (muster === 'anzug'
      ? f('M-30 108 0 200 30 108 0 132z', '#fff') +
        f('M-7 138h14l4 40-11 18-11-18z', dingfarbe) +
        l('M-30 108-14 190 0 240M30 108 14 190 0 240', '#0003', 6)
      : '') +
    (muster === 'punkte'
      ? [
          [-70, 190],
          [-30, 230],
          [20, 190],
          [70, 220],
          [-60, 280],
          [0, 290],
          [60, 300],
        ]
          .map(([x, y]) => k(x, y, 9, '#fff9'))
          .join('')
      : '') +
    (muster === 'streifen'
      ? l('M-100 204h200M-114 244h228M-122 284h244M-126 324h252M-128 364h256', '#fff8', 12)
      : '');
  // The ears come first, so that the oval of the head covers their inner halves.
  const gesicht =
    k(-59, 8, 13, h) +
    k(59, 8, 13, h) +
    f('M-58-10C-58-60-34-74 0-74S58-60 58-10C58 44 32 76 0 76S-58 44-58-10z', h) +
    k(-36, 20, 11, '#ff5d8f40') +
    k(36, 20, 11, '#ff5d8f40') +
    l('M-32-22q10-7 20-2M12-24q10-5 20 2', farbe, 5) +
    l('M0 0q7 14-3 17', schatten, 5);
  const traegt = ding ? DINGE[ding](dingfarbe) : '';
  // This order is the depth of the drawing. With vorn before gesicht, a fringe would vanish behind
  // the forehead. The origin stays in the middle of the head, and gruppe() scales and leans the
  // guest around it.
  return hinten + hals + koerper + arm + gesicht + AUGEN[augen] + MUENDER[mund] + vorn + traegt;
}

/** Guests as they crowd before a camera: each with place, size and lean. */
export const gruppe = (leute) =>
  leute
    .map(
      ([x, y, groesse, neigung, wer]) =>
        `<g transform="translate(${x} ${y}) scale(${groesse}) rotate(${neigung})">${gast(wer)}</g>`,
    )
    .join('');
