/*
 * Checks the settings rules as plain functions, without a box or a network. `urteil` calls the
 * rule for one key against the default settings, and two tables list what should come out: `GANZ`
 * compares whole values, `FELDER` only the fields that change. The later tests cover keys that
 * build on a stored value, refuse by throwing, or depend on whether the request comes from the
 * box. All of them share `stand`, which no rule may alter.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { vorlagenRegeln } from '../vorlagen/regeln.ts';
import { DEFAULT_SETTINGS, type Settings } from './gemeinsam/vorgaben.ts';
import { regelnMit } from './regeln.ts';

/**
 * Both outside dependencies are replaced by simple ones. Addresses with "localhost" may be asked
 * each second, others every 10 seconds, so the same `puls` of 5 stays 5 for one and becomes 10 for
 * the other. Template ids exist if they are a "v" and one digit: "v1" is known, "nein" is not.
 */
const regeln = {
  ...regelnMit((url) => (url.includes('localhost') ? 1 : 10)),
  ...vorlagenRegeln((id) => /^v\d$/.test(id)),
};
/**
 * A deep copy, so that a rule changing its input would differ from `DEFAULT_SETTINGS` instead of
 * changing both.
 */
const stand: Settings = { ...structuredClone(DEFAULT_SETTINGS), vermietung: undefined };
/** What a request from the box itself makes of the default settings; KEPT for nothing. */
function urteil(schluessel: string, wert: unknown, lokal = true): unknown {
  // The cast only satisfies the compiler; any key of the tables may come in here.
  const regel = regeln[schluessel as 'druck'];
  // The trip through JSON gives the rule what a request body could really hold. A key without a
  // rule also yields undefined, which looks the same as `KEPT`.
  return regel?.(JSON.parse(JSON.stringify(wert)), stand[schluessel as 'druck'], { lokal }, stand);
}
/**
 * A rule answers undefined when the old value is to stay. That differs from null, which is stored:
 * an empty `printer` becomes null.
 */
const KEPT = undefined;
const lang = (n: number) => 'x'.repeat(n);

/** Key, sent value, stored value. */
const GANZ: [string, unknown, unknown][] = [
  ['eventName', lang(99), lang(80)],
  ['eventName', `${lang(79)}🎉`, lang(79)],
  ['eventName', '', ''],
  ['eventName', 5, KEPT],
  ['brandName', '', 'Velmaris'],
  ['printer', '', null],
  ['countdown', '5', KEPT],
  ['countdown', 11, KEPT],
  ['modes', true, KEPT],
  ['modes', [], KEPT],
  ['mosaicStrength', 1.2, KEPT],
  ['mosaicCols', 40.5, KEPT],
  ['logo', 'data:image/png;base64,AA', 'data:image/png;base64,AA'],
  ['logo', 'https://elsewhere.example/x.png', KEPT],
  ['logo', `data:image/png;base64,${lang(3_000_000)}`, KEPT],
  ['anlass', 'hochzeit', 'hochzeit'],
  ['anlass', 'constructor', KEPT],
  ['motiv', { liste: ['herz', 'toString', 'herz', 'glas'] }, { liste: ['herz', 'glas'] }],
  ['modusReihenfolge', ['gif', 'photo', 'gif', 'x'], ['gif', 'photo']],
  ['ohneBetreuer', { papierAb: 900 }, { an: false, papierAb: 500, akkuAb: 20 }],
  ['wlanCode', { an: 1, ssid: 7 }, { an: false, ssid: '7', passwort: '', art: 'WPA', text: '' }],
  ['abschluss', { text: ' <b>Danke\nsehr ' }, { art: 'figuren', text: 'b Danke sehr' }],
  ['front', { elements: [{ type: 'video' }] }, null],
  [
    'looks',
    [{ name: 'Glam', hell: 200, waerme: 'x' }, { name: 'glam' }, { name: ' ' }, null],
    [{ name: 'Glam', hell: 150, kontrast: 100, saettigung: 100, waerme: 0, sw: false }],
  ],
  [
    'texte',
    { 'mail.betreff': lang(250), 'mit blank': 'x', zahl: 3, danke: 'Tschüss' },
    { 'mail.betreff': lang(200), danke: 'Tschüss' },
  ],
];

/** Key, sent block, the fields that change; all others stay. */
const FELDER: [string, unknown, Record<string, unknown>][] = [
  [
    'druck',
    { versatzH: 3.3, versatzV: -25, maxProStunde: 2500 },
    { versatzH: 3.5, versatzV: -20, maxProStunde: 2000 },
  ],
  ['druck', { versatzH: '3', kopien: 7, einzelAuf: '2' }, { einzelAuf: '2' }],
  ['lockruf', { pause: null, texte: [' Los ', '', 4] }, { pause: 6, texte: ['Los', '4'] }],
  ['lockruf', { pause: '30' }, { pause: 30 }],
  [
    'auswahl',
    { vorlagen: ['v1', 'nein', 'v2'], sekunden: '99 s' },
    { vorlagen: ['v1', 'v2'], sekunden: 60 },
  ],
  ['active', { single: 'v1', strip: 'toString' }, { single: 'v1' }],
  ['kamera', { url: 'http://localhost:5513/' }, { url: 'http://localhost:5513' }],
  ['kamera', { url: 'localhost:5513', quelle: 'dslr' }, { quelle: 'dslr' }],
  [
    'kamera',
    { profil: { foto: { iso: '400', blende: 8, modell: 'x' } } },
    { profil: { foto: { iso: '400' }, video: {} } },
  ],
  ['https', { port: 80 }, {}],
  ['https', { port: '4443 ' }, { port: 4443 }],
  ['melden', { url: ' ', puls: 5 }, { puls: 10 }],
  ['melden', { url: 'http://localhost:9', puls: '5s' }, { url: 'http://localhost:9', puls: 5 }],
  ['melden', { url: 'ftp://x', puls: 'aus' }, { puls: 0 }],
  [
    'hashtag',
    { tag: '##wir', intervallSek: 10, endpunkt: 'http://x' },
    { tag: '#wir', intervallSek: 60 },
  ],
  ['aktionen', { liste: ['kaufen'] }, { liste: ['teilen'] }],
  ['faceFinder', { aufbewahrungTage: -3 }, {}],
  ['faceFinder', { aufbewahrungTage: '14' }, { aufbewahrungTage: 14 }],
  ['videoRahmen', { musik: 'fremd.mp3', sek: '3', stil: '' }, { sek: 3, stil: null }],
  ['textAnim', { style: '__proto__' }, {}],
  ['greenscreen', { similarity: 3, key: '#ABCDEF' }, { similarity: 5, key: '#ABCDEF' }],
  [
    'druckGrenzen',
    { proRunde: 120, beiGrenze: 'verstecken' },
    { proRunde: 99, beiGrenze: 'verstecken' },
  ],
  [
    'masken',
    {
      auswahl: ['Hase', 'hase'],
      eigene: [{ id: 'a', datei: '..\\x/bart.png', platz: 'knie' }, { id: 'b' }],
    },
    {
      auswahl: ['hase'],
      eigene: [{ id: 'a', name: 'Eigenes Bild', datei: 'bart.png', platz: 'kopf' }],
    },
  ],
  [
    'survey',
    {
      questions: [
        {},
        { label: 'Wie war es?', options: [0, 'gut'] },
        { label: 'Und sonst?', type: 'choice' },
      ],
    },
    {
      questions: [
        { id: 'q0', label: 'Wie war es?', type: 'text', options: ['0', 'gut'] },
        { id: 'q1', label: 'Und sonst?', type: 'choice', options: [] },
      ],
    },
  ],
  [
    'bildschirme',
    {
      ergebnis: null,
      teilen: { elements: [{ type: 'text', content: 'Hallo', x: null, size: 9 }] },
      fremd: {},
    },
    {
      teilen: {
        elements: [
          {
            type: 'text',
            content: 'Hallo',
            x: 0,
            y: 0.5,
            size: 10,
            color: '#f6f1e7',
            font: 'display',
            anim: 'none',
            speed: 1,
          },
        ],
      },
    },
  ],
  [
    'anwesenheit',
    { verzoegerungS: 0.25, standby: { nachMin: 0.5, nacht: { von: '7:00', bis: '07:30' } } },
    {
      verzoegerungS: 0.5,
      standby: {
        ...DEFAULT_SETTINGS.anwesenheit.standby,
        nachMin: 1,
        nacht: { enabled: false, von: '22:00', bis: '07:30' },
      },
    },
  ],
];

test('every key takes what fits, cuts what is too much and leaves the rest', () => {
  // Text is cut without splitting a character: 79 letters and an emoji make 81 UTF-16 units, a cut
  // at 80 would leave half the emoji, so 79 remain. Names such as "constructor" and "toString" are
  // in the tables because a plain lookup on an object would find them although they are no valid
  // choice.
  for (const [schluessel, wert, soll] of GANZ) {
    assert.deepEqual(
      urteil(schluessel, wert),
      soll,
      `${schluessel} ${JSON.stringify(wert)}`.slice(0, 200),
    );
  }
  // Here the expected fields are laid over the old block. That shows two things at once: numbers
  // are brought into range and step, as with 3.3 becoming 3.5 and -25 becoming -20, and fields
  // that don't fit, such as the text "3" for `versatzH`, leave the old value alone.
  for (const [schluessel, wert, soll] of FELDER) {
    const alt = stand[schluessel as 'druck'];
    assert.deepEqual(
      urteil(schluessel, wert),
      { ...alt, ...soll },
      JSON.stringify([schluessel, wert]),
    );
  }
  // Has to stand after both loops, when each row has had its chance to alter the shared settings.
  assert.deepEqual(
    stand,
    { ...DEFAULT_SETTINGS, vermietung: undefined },
    'a rule changed what it was given',
  );
});

test('the rental page keeps what was not sent', () => {
  // Starts with no stored page. The 0 days give way to 7, "4900 Cent" is read as 4900, and the
  // extra without a name is dropped.
  const eins = regeln.vermietung?.(
    {
      name: 'Nordlicht',
      angebotTage: 0,
      zahlungsText: '<b>Bar</b>',
      extras: [{ name: 'Requisiten', preisCent: '4900 Cent' }, { name: '' }],
    },
    undefined,
    { lokal: true },
    stand,
  );
  assert.equal(eins?.angebotTage, 7);
  // Only the angle brackets go; the letters of the tags stay as text.
  assert.equal(eins?.zahlungsText, 'bBar/b');
  assert.deepEqual(eins?.extras, [{ name: 'Requisiten', preisCent: 4900, text: '' }]);
  // The first result now serves as the old value. `sichtbar` is merged field by field, so
  // switching off `hero` leaves the other two on.
  const zwei = regeln.vermietung?.(
    { ort: 'Kiel', sichtbar: { hero: false } },
    eins,
    { lokal: true },
    stand,
  );
  assert.deepEqual(zwei, {
    ...eins,
    ort: 'Kiel',
    sichtbar: { hero: false, pakete: true, anfrage: true },
  });
});

test('a look of one’s own has to be readable', () => {
  const optik = (grund: string, knopf: string) => urteil('optikEigen', { grund, knopf });
  // Lower-case colours are accepted but stored in capitals, while the fields not sent come from
  // the old look.
  assert.deepEqual(optik('#ffffff', '#ffffff'), {
    ...stand.optikEigen,
    grund: '#FFFFFF',
    knopf: '#FFFFFF',
  });
  // Unlike most keys, this one throws instead of quietly keeping the old value. The three cases
  // reach different checks: not a colour at all, a ground that suits neither light nor dark text,
  // and a button too dark.
  assert.throws(() => optik('rot', '#FFFFFF'), /Farben bitte als #RRGGBB/);
  assert.throws(() => optik('#808080', '#FFFFFF'), /weder weiße noch dunkle/);
  assert.throws(() => optik('#1A1A1E', '#333333'), /zu dunkel/);
});

test('values for the booth’s own computer are not taken from elsewhere', () => {
  // Even an empty block is refused from another device, so the origin is checked before the
  // content.
  assert.throws(() => urteil('nachBild', {}, false), { status: 403 });
  // A relative path is refused.
  assert.throws(() => urteil('nachBild', { programm: 'bin/ls' }), { status: 400 });
  // The running Node program serves as a path that is absolute and exists on whatever machine the
  // tests run.
  const programm = process.execPath;
  // Switching on without a program has no effect, since the flag holds only together with one.
  assert.deepEqual(urteil('nachBild', { enabled: true }), stand.nachBild);
  assert.deepEqual(urteil('nachBild', { programm, enabled: true }), {
    ...stand.nachBild,
    programm,
    enabled: true,
  });
  const eingerichtet = { enabled: true, programm, argumente: '' };
  assert.deepEqual(
    regeln.nachBild?.({ programm: '' }, eingerichtet, { lokal: true }, stand),
    { enabled: false, programm: '', argumente: '' },
    'a program chosen later must not start by itself',
  );
  // Contrast to `nachBild`: from elsewhere the `update` block is silently kept rather than
  // refused, so a page that sends all settings back still gets through.
  assert.deepEqual(urteil('update', { pruefen: false, url: 'https://x' }, false), stand.update);
  assert.deepEqual(urteil('update', { pruefen: false }), { ...stand.update, pruefen: false });
});

test('a playlist keeps only slides that show something', () => {
  const slides = [
    { type: 'text', subtitle: 'Nur klein', duration: 0 },
    { type: 'image', image: 'https://x/y.png' },
    { title: 'Lang', duration: 100, theme: 'constructor', id: 'a' },
    {},
  ];
  // Of the four slides two remain: the one with an image from a foreign address and the empty one
  // are dropped. A subtitle alone is enough to stay.
  const [a, b, ...mehr] = (urteil('playlist', { slides }) as Settings['playlist']).slides;
  // A duration of 0 becomes 6 and one of 100 becomes 60. An unknown theme falls back to "dark", an
  // absent type to "text".
  assert.equal(a?.duration, 6);
  assert.deepEqual(b, {
    type: 'text',
    id: 'a',
    duration: 60,
    title: 'Lang',
    subtitle: '',
    theme: 'dark',
  });
  assert.deepEqual(mehr, []);
});
