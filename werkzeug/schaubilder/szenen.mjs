// The pictures of the public pages: who is on them, and where.
import { gruppe } from './gaeste.mjs';

/**
 * All scenes are drawn in these units; the pictures get their real size when sharp scales them.
 */
const [B, H] = [1600, 1066];

/** Always the same numbers, so that a picture made anew is the same picture. */
function zufall(s) {
  // The state s lives on between calls, and results run from 0 to just below 1. Seed 7 first gives
  // 1282168116, that is 0.597, so the first piece of konfetti(7) lies at x 955.
  return () => {
    s = (s * 1103515245 + 12345) % 2147483648;
    return s / 2147483648;
  };
}
/**
 * Each call starts a generator of its own, so more lights in a scene leave its confetti where it
 * was. Within one call the order of the r() calls counts: one more or fewer shifts all later
 * items.
 */
const viele = (zahl, samen, machen) => {
  const r = zufall(samen);
  return Array.from({ length: zahl }, () => machen(r)).join('');
};
const flaeche = (farbe) => `<rect width="${B}" height="${H}" fill="${farbe}"/>`;

/**
 * The centres stay in the upper four fifths of the picture. Radii run from 14 to 60 and opacity
 * from 0.10 to 0.45, so overlapping lights shine through one another.
 */
const lichter = (farben, samen, zahl = 46) =>
  viele(zahl, samen, (r) => {
    const farbe = farben[Math.floor(r() * farben.length)];
    return `<circle cx="${(r() * B).toFixed(0)}" cy="${(r() * H * 0.8).toFixed(0)}" r="${(14 + r() * 46).toFixed(0)}" fill="${farbe}" opacity="${(0.1 + r() * 0.35).toFixed(2)}"/>`;
  });
const konfetti = (samen, zahl = 70, farben = ['#ffc857', '#ff5d8f', '#38b6a5', '#ffffff']) =>
  viele(zahl, samen, (r) => {
    // Position and angle are rounded to text once, because x and y are needed twice: for the
    // corner of the piece and as the point around which it turns.
    const [x, y, w] = [r() * B, r() * H, r() * 360].map((n) => n.toFixed(0));
    return `<rect x="${x}" y="${y}" width="22" height="11" rx="3" fill="${farben[Math.floor(r() * farben.length)]}" transform="rotate(${w} ${x} ${y})"/>`;
  });
/**
 * T mirrors the control point of the first curve, so the cord sags in the left half and rises in
 * the right one.
 */
const girlande = (y, farben) =>
  `<path d="M-20 ${y}Q400 ${y + 170} 800 ${y + 30}T1620 ${y}" fill="none" stroke="#2a1c1a" stroke-width="6"/>` +
  Array.from({ length: 15 }, (_, i) => {
    const x = 40 + i * 110;
    const t = x / 800;
    // Roughly how far the cord hangs below y at this x, with one formula for each half; both give
    // 30 at the middle, t = 1. For i = 3, x is 370 and t 0.4625, which gives 81. In the right half
    // the value can fall below 0, and the pennant then starts above y.
    const tief = t < 1 ? 150 * t * (2 - 1.8 * t) : -60 * (t - 1) * (2 - t) * 2 + 30 * (2 - t);
    return `<path d="M${x - 38} ${(y + tief).toFixed(0)}h76l-38 86z" fill="${farben[i % farben.length]}"/>`;
  }).join('');
/**
 * x and y are the middle of the balloon. The string comes first, so that balloon and knot cover
 * its upper end.
 */
const ballons = (liste) =>
  liste
    .map(
      ([x, y, farbe]) =>
        `<path d="M${x} ${y + 96}q14 90-8 190" fill="none" stroke="#0003" stroke-width="5"/><ellipse cx="${x}" cy="${y}" rx="78" ry="96" fill="${farbe}"/><path d="M${x - 12} ${y + 112}h24l-12-22z" fill="${farbe}"/><ellipse cx="${x - 26}" cy="${y - 34}" rx="16" ry="26" fill="#fff5"/>`,
    )
    .join('');
/**
 * Sixteen folds, 50 wide and 100 apart, fill the width of 1600. The 1066 and 533 in the path are H
 * and its half written out, so they have to change along with H.
 */
const vorhang = (hell, dunkel) =>
  flaeche(hell) +
  Array.from(
    { length: 16 },
    (_, i) => `<path d="M${i * 100} 0h50q14 533 0 1066h-50q14-533 0-1066z" fill="${dunkel}"/>`,
  ).join('');
/**
 * Rays start every 22.5 degrees and are 0.2 radians wide, about 11.5 degrees, so ray and ground
 * take turns in nearly equal parts. At a length of 1500 they pass the corners, which lie about
 * 1012 away at most.
 */
const strahlen = (farbe) =>
  Array.from(
    { length: 16 },
    (_, i) =>
      `<path d="M800 620 ${(800 + Math.cos((i * Math.PI) / 8) * 1500).toFixed(0)} ${(620 + Math.sin((i * Math.PI) / 8) * 1500).toFixed(0)} ${(800 + Math.cos((i * Math.PI) / 8 + 0.2) * 1500).toFixed(0)} ${(620 + Math.sin((i * Math.PI) / 8 + 0.2) * 1500).toFixed(0)}z" fill="${farbe}"/>`,
  ).join('');

/**
 * The guests are starting points that scenes spread and then override, so the later fields win.
 * What is left out here, such as the skin, falls back to the defaults of gast().
 */
const MIA = { haar: 'lang', farbe: '#c9843a', kleid: '#ff5d8f', muster: 'punkte' };
const SAM = { haut: 'dunkel', haar: 'locken', farbe: '#1c1210', kleid: '#ffc857' };
/**
 * dingfarbe is the colour of the tie here. A scene that gives this guest a coloured thing to wear
 * changes the tie with it.
 */
const LEO = {
  haut: 'warm',
  haar: 'kurz',
  farbe: '#2b1a14',
  kleid: '#14141a',
  muster: 'anzug',
  dingfarbe: '#b3203f',
};
const INA = { haar: 'dutt', farbe: '#7a4a2a', kleid: '#ffffff' };
const ZOE = { haut: 'braun', haar: 'bob', farbe: '#1c1210', kleid: '#38b6a5' };
/**
 * With glatze, farbe colours the beard. One scene sets muster to undefined to take the stripes
 * away, which works because gast() has no default for it.
 */
const JAN = { haar: 'glatze', farbe: '#8a5a3a', kleid: '#b3203f', muster: 'streifen' };
const LIV = { haut: 'warm', haar: 'lang', farbe: '#ddb36a', kleid: '#24242d' };

/** Each: ground, guests from the back to the front, what flies before them. */
export const FOTOS = {
  'booth-kiosk': [
    flaeche('#6c5ce7') + strahlen('#7d6ff0'),
    [
      [360, 400, 1.2, -5, { ...MIA, ding: 'herzbrille', dingfarbe: '#b3203f', hand: 'frieden' }],
      [1240, 400, 1.2, 5, { ...SAM, mund: 'ruft', ding: 'hut', dingfarbe: '#38b6a5' }],
      [800, 520, 1.45, 0, { ...LEO, augen: 'zwinkert' }],
    ],
    konfetti(7),
  ],
  models: [
    vorhang('#24242d', '#1b1b22') + lichter(['#ffc857', '#ffffff'], 3, 26),
    [
      [420, 430, 1.25, -4, { ...LEO, ding: 'brille', mund: 'laechelt', augen: 'offen' }],
      [1180, 430, 1.25, 4, { ...ZOE, kleid: '#f6f1e7', mund: 'laechelt', augen: 'offen' }],
      [800, 500, 1.4, 0, { ...LIV, kleid: '#6c5ce7', augen: 'offen', hand: 'glas' }],
    ],
    '',
  ],
  partydeko: [
    flaeche('#1f5c50') +
      lichter(['#ffc857', '#ff5d8f', '#ffffff'], 11) +
      girlande(60, ['#b3203f', '#f6f1e7', '#ffc857']),
    [
      [400, 480, 1.2, -5, { ...JAN, ding: 'muetze' }],
      [1200, 480, 1.2, 4, { ...SAM, kleid: '#b3203f', ding: 'muetze' }],
      [
        800,
        540,
        1.35,
        0,
        { ...INA, kleid: '#f6f1e7', mund: 'lacht', hand: 'glas', ding: 'brille' },
      ],
    ],
    konfetti(5, 50, ['#ffffff', '#ffffffa0']),
  ],
  'props-glas': [
    flaeche('#ff8fa9') + strahlen('#ff9fb6'),
    [
      [
        520,
        470,
        1.4,
        -6,
        { ...ZOE, ding: 'krone', dingfarbe: '#ffc857', mund: 'kuss', hand: 'glas' },
      ],
      [
        1090,
        480,
        1.45,
        5,
        { ...JAN, kleid: '#14141a', muster: undefined, ding: 'herzbrille', dingfarbe: '#6c5ce7' },
      ],
    ],
    konfetti(21, 50),
  ],
  tanz: [
    flaeche('#14141a') + lichter(['#38b6a5', '#6c5ce7', '#ff5d8f'], 17, 60),
    [
      [300, 380, 1.05, -8, { ...LIV, ding: 'doktorhut', hand: 'winkt' }],
      [1300, 380, 1.05, 8, { ...SAM, kleid: '#24242d', ding: 'doktorhut' }],
      [
        660,
        480,
        1.25,
        -3,
        { ...MIA, muster: undefined, kleid: '#24242d', ding: 'doktorhut', hand: 'frieden' },
      ],
      [1020, 520, 1.3, 4, { ...LEO, mund: 'ruft', ding: 'doktorhut' }],
    ],
    konfetti(9),
  ],
  fingerrahmen: [
    flaeche('#101a24') + lichter(['#ffc857', '#ffe9a8'], 29, 54),
    [
      [430, 450, 1.3, -5, { ...ZOE, kleid: '#c98a00', hand: 'wunderkerze' }],
      [1130, 470, 1.35, 5, { ...LEO, ding: 'brille', hand: 'glas' }],
    ],
    konfetti(31, 90, ['#ffc857', '#ffe9a8', '#ffffff']),
  ],
  'rahmen-pink': [
    flaeche('#f3ece0') + girlande(40, ['#ff8fa9', '#ffffff', '#8e2b26']),
    [
      [560, 490, 1.45, -3, { ...INA, ding: 'blumen', hand: 'glas' }],
      [1060, 480, 1.45, 4, { ...LEO, dingfarbe: '#8e2b26' }],
    ],
    konfetti(13, 46, ['#ff8fa9', '#8e2b26', '#ffc857']),
  ],
  unicorn: [
    flaeche('#8fd3ff') +
      ballons([
        [160, 240, '#ff5d8f'],
        [340, 150, '#ffc857'],
        [1290, 170, '#6c5ce7'],
        [1460, 300, '#38b6a5'],
      ]),
    [
      [470, 500, 1.3, -5, { ...ZOE, kleid: '#ff5d8f', ding: 'horn', hand: 'winkt' }],
      [1140, 500, 1.3, 5, { ...SAM, ding: 'hut', dingfarbe: '#6c5ce7' }],
      [800, 580, 1.35, 0, { ...MIA, kleid: '#6c5ce7', ding: 'horn' }],
    ],
    konfetti(3),
  ],
  garland: [
    vorhang('#f6e3d3', '#f0d6c2') + girlande(50, ['#ffffff', '#ff8fa9', '#38b6a5']),
    [
      [400, 470, 1.2, -4, { ...MIA, ding: 'blumen' }],
      [800, 520, 1.35, 0, { ...INA, ding: 'blumen', hand: 'winkt' }],
      [1210, 470, 1.2, 4, { ...ZOE, ding: 'blumen' }],
    ],
    '',
  ],
  sofortbilder: [
    flaeche('#ffc857') + strahlen('#ffd377'),
    [
      [480, 480, 1.35, -5, { ...JAN, ding: 'muetze', hand: 'frieden' }],
      [1110, 480, 1.35, 5, { ...LIV, kleid: '#b3203f', augen: 'zwinkert' }],
    ],
    konfetti(15, 40, ['#ffffff', '#ff5d8f', '#6c5ce7']),
  ],
};

/** Guests stand closer than they are drawn. */
const NAEHER = 'translate(800 1086) scale(1.24) translate(-800 -1066)';

/** A picture as SVG; at a time from 0 to 1 its guests sway, and what flies has fallen a little. */
export function szene(name, zeit = 0) {
  const [grund, leute, regen] = FOTOS[name];
  // Builds new entries and leaves FOTOS untouched, since the same scene is drawn again for other
  // moments.
  const bewegt = leute.map(([x, y, groesse, neigung, wer], n) => {
    // Each guest runs 0.3 of a cycle ahead of the one before, so they do not sway in step. A whole
    // cycle fits between 0 and 1, which lets clips repeat without a jump.
    const w = Math.sin(2 * Math.PI * (zeit + n * 0.3));
    // At time 0 the guests stand exactly as written; without this case the second would already be
    // shifted by w = 0.95. For the first guest at 0.25, w is 1: 12 to the right, 18 up and 4
    // degrees more lean. Math.abs makes guests rise on both sides of the sway.
    return zeit ? [x + w * 12, y - Math.abs(w) * 18, groesse, neigung + w * 4, wer] : leute[n];
  });
  const fall = Math.round(zeit * H);
  // Two copies, one picture height apart, keep the view filled while they fall. At 0.25 they stand
  // at 267 and -799. At 1 the upper one has arrived at 0, where the lower one began, so the end
  // matches the start.
  const faellt = [fall, fall - H]
    .map((y) => `<g transform="translate(0 ${y})">${regen}</g>`)
    .join('');
  // Confetti comes before the guests in the text and so lies behind them. NAEHER enlarges the
  // group by 1.24 around the middle of the lower edge and moves it down by 20, while the ground
  // keeps its size.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${B} ${H}">${grund}${faellt}<g transform="${NAEHER}">${gruppe(bewegt)}</g></svg>`;
}
