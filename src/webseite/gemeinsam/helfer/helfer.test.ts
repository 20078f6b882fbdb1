/*
 * Checks the editor's assistant: the drafts, the small finders for prices, days, pictures and
 * questions, and the marks a page gets. The tests for marks start from `fertig`, a page with
 * nothing left to do, and spoil one thing at a time. The expected hints and help ids are spelled
 * out, so a changed wording or threshold in the rules shows up here.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { vorgabe } from '../vorgabe.ts';
import type { Webseite } from '../webseite.ts';
import { fragenVorschlag } from './anlaesse.ts';
import { bestesTitelbild } from './bilder.ts';
import { type Lage, pruefen } from './pruefen.ts';
import { freieTage } from './termine.ts';
import { vorschlaege } from './vorschlaege.ts';
import { kleinsterPreis, preisZahl } from './worte.ts';

/**
 * The second price has a prefix, a decimal comma and "EUR", so reading it takes more than a plain
 * number conversion. The features name print and gallery once each, which is what the sentence
 * about services looks for.
 */
const PAKETE = [
  { name: 'Digital', price: '299 €', features: ['Online-Galerie'] },
  { name: 'Print', price: 'ab 449,50 EUR', features: ['Sofortdruck vor Ort'] },
];
/**
 * Nothing entered at all; tests spread it and override only what they are about.
 */
const OHNE = { anlaesse: [], name: '', ort: '', pakete: [], fotos: 0, titelbild: '' };

test('the drafts say what the operator has entered, and nothing else', () => {
  // The unknown occasion must vanish without a trace, the asterisk in the name must not reach the
  // texts, and seven photos are enough for the gallery layout.
  const [herzlich, elegant, klar] = vorschlaege({
    ...OHNE,
    anlaesse: ['geburtstag', 'firma', 'unbekannt'],
    name: 'Nord*box',
    ort: 'Hannover',
    pakete: PAKETE,
    fotos: 7,
  });
  assert.deepEqual(
    [herzlich?.layout, herzlich?.stil, herzlich?.eigen],
    ['galerie', 'konfetti', null],
  );
  assert.deepEqual(
    [herzlich?.texte.unter, klar?.texte.unter, elegant?.texte.ueberTitel],
    [
      'Für Geburtstage und Firmenfeiern in Hannover und Umgebung. Mit Sofortdruck und Online-Galerie. Pakete ab 299 €.',
      'Nordbox: Fotobox mieten für Geburtstage und Firmenfeiern in Hannover und Umgebung. Pakete ab 299 €.',
      'Über *Nordbox*',
    ],
  );

  // Without occasions the drafts fall back to wedding, birthday and company party. The wedding
  // comes first, hence the styles `eigen` and `samt`. `ton` moves `klar` to the front and leaves
  // the other two in order.
  const leer = vorschlaege({ ...OHNE, ton: 'klar' });
  assert.deepEqual(
    leer.map(({ id, layout, stil }) => [id, layout, stil]),
    [
      ['klar', 'ruhig', 'studio'],
      ['herzlich', 'ruhig', 'eigen'],
      ['elegant', 'ruhig', 'samt'],
    ],
  );
  // Place, services and price drop out with their surrounding words, and the full stop still
  // follows the occasions directly.
  assert.equal(leer[1]?.texte.unter, 'Für Hochzeiten, Geburtstage und Firmenfeiern.');
  // A single occasion is named in the title, which needs the right form of "euer"; with several,
  // the title says "Feier".
  const titel = (anlass: string) => vorschlaege({ ...OHNE, anlaesse: [anlass] })[0]?.texte.titel;
  assert.deepEqual(
    [titel('hochzeit'), titel('abiball')],
    ['Die Fotobox für eure *Hochzeit*', 'Die Fotobox für euren *Abiball*'],
  );
});

test('prices, days, pictures and questions are found for the operator', () => {
  // A dot groups thousands, a comma starts decimals, the first number counts, and a text without a
  // number gives null.
  assert.deepEqual(
    ['299 €', 'ab 349,- EUR', '1.200 €', 'auf Anfrage', '449 € / 4 Std.'].map(preisZahl),
    [299, 349, 1200, null, 449],
  );
  assert.deepEqual(
    [kleinsterPreis(PAKETE.slice(1)), kleinsterPreis([{ price: 'auf Anfrage' }])],
    ['449,50 €', ''],
  );
  // A Saturday late in the evening, read as local time. Today is still among the four days, which
  // run from 5 to 26 June in steps of seven.
  const samstag = new Date('2027-06-05T23:30');
  const belegt = { blocked: ['2027-06-12'], booked: [], reserviert: ['2027-06-26'] };
  assert.deepEqual(freieTage(belegt, samstag, 4), {
    frei: ['2027-06-05', '2027-06-19'],
    vergeben: ['2027-06-12', '2027-06-26'],
  });
  // The first file has no measurements and the second is upright, so both are passed over. The
  // last two are equal, and the earlier one stays because only a higher value replaces it.
  const masse = { hoch: { b: 3000, h: 4000 }, a: { b: 1800, h: 1200 }, b: { b: 1800, h: 1200 } };
  assert.equal(bestesTitelbild(['fehlt', 'hoch', 'a', 'b'], masse), 'a');
  // Three general questions plus three for the occasions make six; the logo question occurs twice,
  // which leaves five. One is on the page already in lower case, so four remain.
  const fragen = fragenVorschlag(
    ['firma', 'weihnachten'],
    [{ f: 'braucht die box strom vor ort?' }],
  );
  assert.deepEqual([fragen.length, fragen.at(-1)], [4, 'Gibt es eine Rechnung für die Firma?']);
});

/** A page on which nothing is left to do. */
function fertig(): Lage & { w: Webseite } {
  const w = vorgabe();
  // The lengths of 150 here and 200 for the privacy text sit exactly on the limits, which count as
  // enough.
  Object.assign(w.texte, {
    titel: 'Die Fotobox für eure *Feier*',
    unter: 'Für Hochzeiten in Hannover und Umgebung',
    ueberText: 'x'.repeat(150),
  });
  Object.assign(w.kontakt, { telefon: '0511 1', email: 'a@b.de' });
  // The imprint gets no e-mail address of its own; the one under `kontakt` satisfies the rule.
  Object.assign(w.impressum, { name: 'Nord', anschrift: 'Weg 1' });
  w.datenschutz = 'x'.repeat(200);
  w.ablauf = [{ t: 'Feiern', s: 'Spaß haben.' }];
  w.fragen = ['1', '2', '3'].map((f) => ({ f, a: 'Ja' }));
  w.bilder = { ...w.bilder, titel: 't', galerie: ['a', 'b', 'c', 'd', 'e', 'f'] };
  return {
    w,
    betrieb: { name: 'Nord' },
    pakete: PAKETE,
    online: { an: true, adresse: 'https://x/s/nord' },
    bildInfo: { t: { b: 2000, h: 1000 }, a: { b: 2400, h: 1200 } },
  };
}

test('a finished page has full marks, and each flaw is named with its way out', () => {
  const { punkte, ...ergebnis } = pruefen(fertig());
  assert.deepEqual(ergebnis, { score: 100, pflichtOffen: 0, stufe: 'stark' });
  // Five mandatory points and eleven of the thirteen others; the rules for small photos and for
  // button contrast have nothing to report here.
  assert.equal(punkte.length, 16);

  // Each change must open exactly one point. Taking the page offline, for example, also silences
  // `ablaufOnline`, so that only `online` stays open.
  const maengel: [aendern: (l: Lage) => void, id: string, hinweis: RegExp, hilfe: string][] = [
    [
      ({ w }) => (w.impressum.anschrift = ''),
      'impressum',
      /^Es fehlt: Anschrift\.$/,
      'impressumUebernehmen',
    ],
    [({ w }) => (w.datenschutz = 'kurz'), 'datenschutz', /^Sehr kurz/, ''],
    [({ w }) => (w.bilder.titel = ''), 'titelbild', /aus deiner Galerie/i, 'titelbildWaehlen'],
    [
      (l) => (l.bildInfo = { ...l.bildInfo, t: { b: 1000, h: 2000 } }),
      'titelbildGuete',
      /Querformat besser\.$/,
      'titelbildWaehlen',
    ],
    [(l) => (l.bildInfo = { t: { b: 1200, h: 800 } }), 'titelbildGuete', /^Nur 1200 Pixel/, ''],
    [({ w }) => w.bilder.galerie.splice(2), 'galerie', /, noch 4\.$/, ''],
    [(l) => (l.bildInfo = { a: { b: 900, h: 600 } }), 'galerieGuete', /^Unter 1000/, ''],
    [({ w }) => (w.texte.titel = '**'), 'ueberschrift', /^Noch die Vorgabe/, 'assistent'],
    [(l) => (l.pakete = [{ name: 'A', price: '' }]), 'preise', /^Ohne Preis: A\./, ''],
    [({ w }) => (w.fragen = [{ f: '1', a: '' }]), 'fragen', /^1 Frage wartet/, 'fragenVorschlagen'],
    [
      (l) => (Object.assign(l, { kontrast: 2.46 }).w.stil = 'eigen'),
      'lesbar',
      / 2,5 zu 1; ab 3/,
      '',
    ],
    [
      ({ w }) => (w.ablauf = vorgabe().ablauf),
      'ablaufOnline',
      /erst mit deiner Antwort/,
      'ablaufAnpassen',
    ],
    [(l) => (l.online = { an: false, adresse: '' }), 'online', /WLAN/, ''],
  ];
  for (const [aendern, id, hinweis, hilfe] of maengel) {
    // Built anew for each flaw, since the changes are made in place.
    const lage = fertig();
    aendern(lage);
    const offen = pruefen(lage).punkte.filter(({ ok }) => !ok);
    assert.deepEqual(
      offen.map((punkt) => [punkt.id, punkt.hilfe]),
      [[id, hilfe]],
    );
    assert.match(offen[0]!.hinweis, hinweis);
  }
});

test('however good it looks, a page without an imprint is not done', () => {
  const lage = fertig();
  lage.w.impressum = vorgabe().impressum;
  // The imprint weighs 10 of 95, so 85 / 95 would round to 89; the open duty caps it at 59, one
  // below the lowest named level.
  const { pflichtOffen, score, stufe } = pruefen(lage);
  assert.deepEqual([pflichtOffen, score, stufe], [1, 59, 'im Aufbau']);
});
