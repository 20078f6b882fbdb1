/*
 * Checks the page by drawing it whole from small data objects and searching the markup text with
 * regular expressions. The tests share markup, which calls seiteZeichnen, and paket, which fills
 * in a complete package; helpers such as vollstaendig, eigeneWerte and waLink are also called
 * directly. No state passes from one test to another, and no browser is needed.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Ablauf } from '../../../vermietung/gemeinsam/buchung.ts';
import type { Paketkarte } from '../buendel.ts';
import { figurArt, paketArt } from '../figuren.ts';
import { eigeneWerte } from '../palette.ts';
import type { Seitendaten } from '../seitendaten.ts';
import { neuerAbschnitt, vollstaendig, vorgabe } from '../vorgabe.ts';
import { seiteZeichnen } from './seite.ts';
import { datumKurz, instagram, waLink } from './zeichnung.ts';

const markup = (daten: Seitendaten) => seiteZeichnen(daten).markup;
/**
 * match gives null when nothing is found, hence the 0. The pattern needs the g flag, or the length
 * would count one match and its groups.
 */
const zaehlen = (text: string, muster: RegExp) => text.match(muster)?.length ?? 0;
const betrieb = { name: 'Nordlicht', ort: 'Kiel' };

/**
 * A test names only the fields that matter to it; mehr is spread last so that it wins. With
 * einzelCent at 0, no saving is shown unless a test asks for one.
 */
const paket = (mehr: Partial<Paketkarte> = {}): Paketkarte => ({
  id: 'p1',
  name: 'Klassik',
  price: '449 €',
  hours: 4,
  features: [],
  beliebt: false,
  preisCent: 44_900,
  einzelCent: 0,
  bausteine: [],
  optionen: [],
  bilder: [],
  titelbild: '',
  ...mehr,
});

test('a stored record is completed, however little or damaged it is', () => {
  // Values that are no record at all, and a record whose fields have the wrong types, must both
  // end as the plain default.
  for (const nichts of [undefined, null, 'x', { abschnitte: 1, texte: [], bilder: 'x' }]) {
    assert.deepEqual(vollstaendig(nichts), vorgabe());
  }
  // Every plain object inherits 'constructor', so a bare lookup by key would accept it as a
  // layout.
  const w = vollstaendig({
    layout: 'constructor',
    texte: { knopf: '', fremd: 1 },
    ablauf: [],
    fragen: Array(12).fill({ f: 'a', a: 'b' }),
    abschnitte: [
      { id: 'ueber', an: false },
      { id: 'ueber' },
      { id: 'freitext-ab', typ: 'freitext' },
      ...Array.from({ length: 25 }, (_, i) => ({ id: `freitext-a${i + 10}`, typ: 'freitext' })),
    ],
  });
  assert.deepEqual([w.layout, w.texte.knopf, 'fremd' in w.texte], ['klassisch', '', false]);
  // An empty list of steps is filled up to 3, and 12 questions are cut to 10.
  assert.deepEqual([w.ablauf.length, w.fragen.length, w.abschnitte.length], [3, 10, 27]);
  assert.deepEqual(w.abschnitte[0], { id: 'ueber', an: false });
  // With 'ueber' at index 0, finding a29 at index 20 means that the twenty extras a10 to a29 lie
  // between. The second 'ueber' and 'freitext-ab' have dropped out, and so have the extras beyond
  // twenty.
  assert.deepEqual(w.abschnitte[20]?.id, 'freitext-a29');
  // A section fresh from neuerAbschnitt must survive completion and come out switched on.
  assert.deepEqual(
    vollstaendig({ abschnitte: [neuerAbschnitt('stimmen')] }).abschnitte[0]?.an,
    true,
  );
});

test('a new website stands without anything filled in, and never shows what is not there', () => {
  const seite = markup({ betrieb });
  assert.match(seite, /<h1>Fotobox mieten in Kiel<\/h1>/);
  // The ids show what was drawn and in which order: from the defaults alone, only these two
  // sections have something to say.
  const gezeichnet = [...seite.matchAll(/<section id="(\w+)"/g)].map(([, id]) => id);
  assert.deepEqual(gezeichnet, ['ablauf', 'buchung']);
  // The words may stand only where there is a package to choose.
  const versprochen = [seite, markup({ betrieb, pakete: [paket()] })];
  assert.deepEqual(
    versprochen.map((s) => /Paket wählen/.test(s)),
    [false, true],
  );
  // In the preview, empty sections show a hint instead of vanishing; the public page must hold
  // neither hints nor empty pictures.
  assert.equal(zaehlen(markup({ betrieb, vorschau: true }), /ws-leer/g), 4);
  assert.equal(zaehlen(seite, /ws-leer|<img/g), 0);
});

test('menu and buttons lead only to what is there', () => {
  // The button of this banner aims at the packages, which the first case below does not have, so
  // it must not lead there then.
  const banner = { ...neuerAbschnitt('aufmacher'), titel: 'Los', knopf: 'Pakete', ziel: 'pakete' };
  const webseite = { abschnitte: [...vorgabe().abschnitte, banner] };
  // Collects the anchors that links on the page point to although no element there carries that
  // id.
  const zielloseLinks = (daten: Seitendaten) => {
    const seite = markup({ betrieb, webseite, ...daten });
    const ziele = [...seite.matchAll(/href="#(\w+)"/g)].map(([, id]) => id);
    return new Set(ziele.filter((id) => !seite.includes(`id="${id}"`)));
  };
  // Imprint and privacy text are drawn as pages of their own, so their links are the ones that may
  // lack a target here.
  const unterseiten = new Set(['impressum', 'datenschutz']);
  assert.deepEqual(zielloseLinks({}), unterseiten);
  assert.deepEqual(zielloseLinks({ pakete: [paket()] }), unterseiten);
  assert.match(
    markup({ betrieb, webseite, pakete: [paket()] }),
    /<nav aria-label="Seite">\s*<a href="#pakete">/,
  );
});

test('only the box itself books at once; its copy on the web platform takes requests', () => {
  // Both texts speak of a request without obligation, which is wrong as soon as the button books
  // at once; the checks below follow what becomes of them.
  const texte = {
    unter: 'Datum prüfen, Paket wählen, unverbindlich anfragen.',
    buchungText: 'Unverbindlich anfragen. Wir melden uns mit allen Details.',
  };
  const daten = (prozess: Ablauf) => ({
    webseite: { texte },
    pakete: [paket()],
    ablauf: { prozess },
  });
  // The request address is all that sets the copy on the platform apart; the other data stay the
  // same.
  const dort = (prozess: Ablauf) => markup({ ...daten(prozess), anfrageUrl: '/s/nord/anfrage' });
  assert.match(markup(daten('sofort')), /Verbindlich buchen/);
  assert.doesNotMatch(markup(daten('sofort')), /unverbindlich/i);
  // In the first text "unverbindlich anfragen" has turned into "buchen"; the second has lost its
  // first sentence and begins with what follows. The s flag lets the dot run across line breaks.
  assert.match(markup(daten('sofort')), /Paket wählen, buchen\..*>Wir melden uns mit allen/s);
  // Who owes a deposit must not wait for somebody who waits for the money.
  assert.doesNotMatch(markup(daten('anzahlung')), /Wir melden uns mit allen/);
  // On the platform, 'sofort' and 'anzahlung' both come down to a plain request, while 'angebot'
  // keeps its own button.
  assert.match(dort('sofort'), /<button.*>Unverbindlich anfragen</);
  assert.match(dort('anzahlung'), /<button.*>Unverbindlich anfragen</);
  assert.match(dort('angebot'), /<button.*>Angebot anfordern</);
});

test('the lowest price that a draft names follows the packages', () => {
  const webseite = { texte: { unter: 'Für Ihre Feier. Pakete ab 1.299 €. Mit Druck.' } };
  // Reads the text from the completed record that comes back, not from the markup.
  const unter = (pakete: Seitendaten['pakete']) =>
    seiteZeichnen({ webseite, pakete }).w.texte.unter;
  // 39950 cents is the lowest real price. The package with 0 has none and must not count, or the
  // text would promise packages from 0 €.
  assert.equal(
    unter([paket({ preisCent: 44900 }), paket({ preisCent: 39950 }), paket({ preisCent: 0 })]),
    'Für Ihre Feier. Pakete ab 399,50 €. Mit Druck.',
  );
  // Without packages the whole sentence goes, not just its number.
  assert.equal(unter([]), 'Für Ihre Feier. Mit Druck.');
});

test('no text of operators or customers becomes markup', () => {
  // The string would end an attribute and its tag if it went in unescaped, and an img element
  // would then appear in the markup. The quote and the ampersand at its end need escaping too.
  const boese = `"><img src=x onerror=alert(1)>'&`;
  const alles = {
    betrieb: { name: boese, ort: boese },
    webseite: {
      texte: { titel: `*${boese}*`, unter: boese, ueberText: boese, buchungTitel: boese },
      kontakt: { telefon: boese, email: boese, whatsapp: boese, instagram: boese },
      fragen: [{ f: boese, a: boese }],
      ablauf: [{ t: boese, s: boese }],
      datenschutz: boese,
    },
    pakete: [paket({ id: boese, name: boese, price: boese, features: [boese] })],
  };
  const stand = { status: boese, paket: boese, vorname: boese, galerie: `https://${boese}` };
  // Three pages are drawn from the same strings: the website, the privacy text and the status of a
  // request.
  for (const daten of [
    alles,
    { ...alles, recht: 'datenschutz' as const },
    { ...alles, anfrageStand: stand, seitenUrl: `https://a.de/${boese}` },
  ]) {
    assert.doesNotMatch(markup(daten), /<img src=x/);
  }
});

test('a picture comes from the box, or from the addresses that the platform gives', () => {
  // '../x/a b.jpg' and '..' are not plain file names and must give no picture, which leaves three
  // of the five entries.
  const webseite = {
    bilder: { titel: '../x/a b.jpg', galerie: ['1.jpg', '..', '2.jpg', '3.jpg'] },
  };
  const quellen = (daten: Seitendaten) =>
    [...markup(daten).matchAll(/<img src="([^"]+)"/g)].map(([, adresse]) => adresse);
  assert.deepEqual(
    quellen({ webseite }),
    ['1', '2', '3'].map((n) => `/eigene-bilder/${n}.jpg`),
  );
  // Once addresses are given, they alone count: 2.jpg falls out because its address is not https,
  // and 3.jpg because it has none.
  const bildAdressen = { '1.jpg': 'https://b.de/1', '2.jpg': 'http://b.de/2' };
  assert.deepEqual(quellen({ webseite, bildAdressen }), ['https://b.de/1']);
});

test('a page that opens with its pictures goes on with those not seen yet', () => {
  const galerie = ['1', '2', '3', '4', '5', '6'];
  // Joins the first character of each file name in drawing order, so that one short string shows
  // the whole sequence.
  const bilder = (titel: string) => {
    const seite = markup({ webseite: { layout: 'galerie', bilder: { titel, galerie } } });
    return [...seite.matchAll(/eigene-bilder\/(\w)/g)].map(([, name]) => name).join('');
  };
  // The opening shows five pictures, t and 1 to 4; the gallery then starts at 5 and 6 and wraps
  // round to 1 to 4. With 3 as the title picture, the opening is 3, 1, 2, 4, 5 and the gallery
  // runs 6, 1, 2, 3, 4, 5.
  assert.equal(bilder('t'), 't1234561234');
  assert.equal(bilder('3'), '31245612345');
});

test('a package says what it holds, what it saves and what can be chosen', () => {
  const bilder = Array.from({ length: 8 }, (_, i) => `${i + 1}.jpg`);
  const seite = markup({
    pakete: [
      paket({ price: '4 Std. 449 €', einzelCent: 50_000, bilder, titelbild: '7.jpg' }),
      paket({
        id: 'p2',
        name: 'Groß',
        hours: 1,
        optionen: [
          { id: 'o', titel: 'Laufzeit', text: '', pflicht: false, mehrfach: false, wahl: [] },
        ],
      }),
    ],
  });
  assert.match(seite, /<s>einzeln 500 €<\/s> · Sie sparen 51 €/);
  assert.match(seite, /7\.jpg" alt="Klassik" data-paket-hauptbild/);
  // The row stops after six small pictures. The leading one is the seventh and not among them, so
  // no button is marked as pressed.
  assert.deepEqual(
    [zaehlen(seite, /data-paket-bild=/g), zaehlen(seite, /aria-pressed="true"/g)],
    [6, 0],
  );
  // The second package keeps the default price "449 €", which names no duration, so its hours
  // follow, in the singular for 1.
  assert.match(seite, /für 1 Stunde</);
  assert.doesNotMatch(seite, /für 4 Stunden/, 'the price says so already');
  assert.match(seite, /Wählbar: Laufzeit/);
  // One option is enough for this wording, even if it has no choices yet.
  assert.match(seite, />Groß zusammenstellen</);
});

test('an extra section shows only what still exists, and the first of a type can be jumped to', () => {
  const zusatz = (id: string, typ: string, mehr: object) => ({ id, typ, ...mehr });
  const seite = markup({
    anlassInfo: { hochzeit: { name: 'Hochzeit', unterzeile: '', gruppe: 'privat' } },
    pakete: [paket()],
    webseite: {
      kontakt: { telefon: '0431 1234' },
      abschnitte: [
        zusatz('konfigurator-abc', 'konfigurator', { paket: 'weg' }),
        zusatz('anlaesse-abc', 'anlaesse', { liste: ['weg'] }),
        zusatz('anlaesse-abd', 'anlaesse', { liste: ['weg', 'hochzeit'] }),
        zusatz('aufmacher-abc', 'aufmacher', { titel: 'Eins', knopf: 'Los', ziel: 'kontakt' }),
        zusatz('aufmacher-abd', 'aufmacher', { titel: 'Zwei' }),
        zusatz('stimmen-abc', 'stimmen', { liste: [{ name: 'Ida', text: ' ' }] }),
        { id: 'kontakt' },
      ],
    },
  });
  const gezeichnet = [...seite.matchAll(/<section id="([\w-]+)"/g)].map(([, id]) => id);
  // Three sections are gone: the configurator for an unknown package, the list without a known
  // occasion, and the voices whose only text is blank. The second list stays for the sake of its
  // one known occasion.
  assert.deepEqual(gezeichnet, ['anlaesse-abd', 'aufmacher-abc', 'aufmacher-abd', 'kontakt']);
  // An id may occur only once on a page, so the second banner gets no anchor of its type.
  assert.equal(zaehlen(seite, /<a id="aufmacher"/g), 1);
  // No booking section is drawn here, so the request button of the occasion leads to the contact
  // section.
  assert.match(seite, /href="#kontakt" data-anlass="Hochzeit"/);
});

test('a share link says what it has chosen, and the page stays usable without it', () => {
  const link = {
    code: 'abcd',
    art: 'paket',
    anlass: '',
    optionen: {},
    datum: '2026-09-05',
  } as const;
  // Gives the text of the note, or undefined where none is drawn. The s flag is needed because the
  // markup breaks the line before the span.
  const hinweis = (mehr: object) =>
    /class="ws-hinweis">.*?<span>(.*?)<\/span>/s.exec(
      markup({ pakete: [paket()], link: { ...link, ...mehr } as Seitendaten['link'] }),
    )?.[1];
  const rabatt = { art: 'prozent', wert: 10, code: 'MESSE' };
  // The parts keep a fixed order, whatever the order of the fields in the link: package, date,
  // discount, end date.
  assert.equal(
    hinweis({ gueltig: true, paket: 'p1', rabatt, bis: '2026-12-31' }),
    'Paket Klassik ist vorgewählt · Datum Samstag, 5. September 2026 · 10 % Rabatt (Code MESSE) ist eingetragen · gültig bis Donnerstag, 31. Dezember 2026',
  );
  assert.match(
    hinweis({ gueltig: false, zustand: 'abgelaufen' }) ?? '',
    /^Dieser Link ist abgelaufen\./,
  );
  assert.equal(hinweis({ gueltig: true, datum: '', paket: 'weg', bis: '2026-12-31' }), undefined);
});

test('a customer sees where the request stands, and the way back to the website', () => {
  const stand = (status: string) =>
    markup({ anfrageStand: { status }, seitenUrl: 'https://a.de/s/nord', betrieb });
  // Pairs the class of each station with its name; a station that still lies ahead has no class
  // and gives undefined.
  const stationen = (seite: string) =>
    [...seite.matchAll(/<li(?: class="(\w+)")?[^>]*>([^<]+)/g)].map(([, art, name]) => [art, name]);
  assert.deepEqual(stationen(stand('storniert')), [
    ['erreicht', 'Anfrage gesendet'],
    ['ende', 'Storniert'],
  ]);
  // With seitenUrl set, the button must lead to the booking section of the website, since the
  // status page has none.
  assert.match(stand('storniert'), /href="https:\/\/a\.de\/s\/nord#buchung">Anderen Tag/);
  assert.deepEqual(
    stationen(stand('bestätigt')).map(([art]) => art),
    ['erreicht', 'erreicht', 'jetzt', undefined],
  );
  // 'neu' is not among the stations, and the first one then counts as the current one.
  assert.equal(stationen(stand('neu'))[0]?.[0], 'jetzt');
  // The page thanks the customer though the status is still 'bestätigt', because the day of the
  // party has passed.
  const danach = markup({ anfrageStand: { status: 'bestätigt', datum: '2026-05-02' } });
  assert.match(danach, /Danke, dass wir dabei sein durften/);
});

test('the imprint says when something is missing by law', () => {
  const impressum = { name: 'Nordlicht', anschrift: 'Weg 1\n24103 Kiel' };
  // Name and address are given, so only the e-mail is open; the one from the contact details is
  // enough to complete the imprint.
  const seite = (kontakt: object) =>
    markup({ recht: 'impressum', webseite: { impressum, kontakt } });
  assert.match(seite({}), /noch nicht vollständig/);
  assert.doesNotMatch(seite({ email: 'a@b.de' }), /noch nicht vollständig/);
});

test('own colours stay readable on every ground', () => {
  const farben = (grund: string, akzent: string) => eigeneWerte({ grund, akzent, schrift: 'x' });
  // Yellow hardly stands out from white, so the button needs a border in the text colour.
  const gelb = farben('#ffffff', '#FFD400');
  assert.equal(gelb.werte['--w-knopf-rand'], gelb.werte['--w-text']);
  for (const grund of [
    '#FFFFFF',
    '#000000',
    '#808080',
    '#A0A0A0',
    '#F6F1EA',
    '#14281F',
    '#FF0000',
  ]) {
    // Some accents equal a ground, such as black on black or red on red, where the accent itself
    // would vanish.
    for (const akzent of ['#FFD400', '#000000', '#777777', '#FFFFFF', '#2F5D50', '#FF0000']) {
      const { text, knopf, marke } = farben(grund, akzent).pruefung;
      // The weakest of the three values decides, for each of the 42 pairs; the message names the
      // pair that failed.
      assert.ok(Math.min(text, knopf, marke) >= 3.9, `${akzent} on ${grund}`);
    }
  }
  // Neither a colour word nor an empty string is taken as a colour; each is replaced by its
  // default.
  assert.deepEqual(farben('rot', ''), farben('#F6F1EA', '#2F5D50'));
});

test('numbers, days and words are read as people write them', () => {
  // A leading 0, 00 or +49 and a bracketed zero must all lead to the same number, with the country
  // code and without the zero.
  for (const nummer of ['0170 123', '0049 170 123', '+49 (0)170 123', '49170123']) {
    assert.equal(waLink(nummer), 'https://wa.me/49170123');
  }
  for (const konto of ['nordlicht', ' @nordlicht', 'https://www.instagram.com/nordlicht/?hl=de']) {
    assert.deepEqual(instagram(konto), {
      text: '@nordlicht',
      link: 'https://www.instagram.com/nordlicht',
    });
  }
  assert.equal(datumKurz('2026-09-05'), 'Sa 5. Sep.');
  assert.equal(figurArt('Hochzeit'), 'zeit');
  assert.equal(figurArt('Sektbar', 'deko'), 'deko');
  // The name goes before the features: 'Premium' decides at once, while 'Gold' says nothing and
  // leaves it to the prints.
  assert.equal(paketArt({ name: 'Premium', features: ['400 Drucke'] }), 'premium');
  assert.equal(paketArt({ name: 'Gold', features: ['400 Drucke'] }), 'druck');
});
