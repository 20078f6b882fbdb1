/*
 * Checks the booth's two languages from both ends: in a running page, where a guest switches to
 * English and goes through a round, and in the tables, where each name or sentence of an occasion
 * must have an entry. The tests share one page and its settings, and the later ones expect it to
 * be back in German. Sentences that come out the same in both languages are collected and compared
 * with `GLEICH`, so a missing translation fails with its own text in the message.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { ANLAESSE, einstellungen } from '../anlaesse/gemeinsam/anlaesse.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { KI_VORLAGEN } from '../ki/seite/studio/kunstvorlagen.ts';
import { GRUPPEN, KOSTUEME } from '../masken/gemeinsam/kostueme.ts';
import { ZEICHENSTILE } from '../masken/gemeinsam/zeichenstile.ts';
import { anlassKatalog } from '../vorlagen/gemeinsam/anlassdruck.ts';
import { EN_TEXT } from './seite/englisch.ts';

/**
 * The texts cover three cases: one that replaces a known sentence, a blank one that must count as
 * none, and one under a key that has no English.
 */
const probe = boothprobe({
  settings: {
    willkommen: { unterzeile: 'Ein Bild für euer Gästebuch' },
    texte: { 'ergebnis.drucken': 'Aufs Papier', 'teilen.titel': '  ', 'eigen.text': 'Nur hier' },
    survey: { enabled: true, consent: { enabled: true, text: '' }, questions: [] },
  },
});

/** Words that are the same in both languages. */
const GLEICH = [
  ...['Boomerang', 'GIF', 'Original', 'Glam', 'Sepia', 'Vivid', 'Film', 'Comic', 'Level up!'],
  ...['Cool', 'Nerd', 'Clown', 'DJ', 'Dirndl', 'Rocker', 'Metal', 'Band', 'Anime'],
];

test('a guest takes a whole round in English, and the next one starts in German', async () => {
  const { seite, fenster, tippen, schirm, fehler } = await probe;
  // Whatever the page wants to say and has no English for
  await seite.evaluate(() => {
    // The page's `L` is wrapped for the whole round: a sentence that comes back unchanged while
    // English is set is noted, even if it shows for just a moment.
    const { L } = window as unknown as { L(text: string): string };
    const deutsch: string[] = [];
    const merken = (text: string) => {
      const englisch = L(text);
      if (englisch === text && window.BoothSprache.sprache === 'en') deutsch.push(text);
      return englisch;
    };
    // The list lies on the window too, so that the test can fetch it at the end of the round.
    Object.assign(window, { deutsch, L: merken });
  });
  await seite.tap('#boxSprache >> text=EN');
  assert.equal(await seite.textContent('#attractHint'), 'TOUCH TO START');
  assert.equal(await seite.textContent('#wkUnterzeile'), 'A picture for your guest book');
  assert.equal(await seite.getAttribute('html', 'lang'), 'en');
  await schirm('attractScreen');

  // Reads the same elements in English and then in German and keeps those whose text does not
  // differ. The comparison goes by position, so both readings must find the elements in the same
  // order.
  const ohneEnglisch = await seite.evaluate(() => {
    const texte = () =>
      [...document.querySelectorAll('[data-t], [data-l], [data-l-label]')].map(
        (e) => e.getAttribute('aria-label') ?? e.textContent ?? '',
      );
    const englisch = texte();
    window.BoothSprache.setzen('de');
    const deutsch = texte();
    // The round below has to go on in English.
    window.BoothSprache.setzen('en');
    return deutsch.filter((text, i) => text && text === englisch[i]);
  });
  // Words such as "Boomerang" turn up here rightly and are taken out first.
  assert.deepEqual(
    ohneEnglisch.filter((text) => !GLEICH.includes(text)),
    [],
  );

  await tippen('attractScreen');
  await seite.tap('[data-mode="photo"]');
  await schirm('consentScreen');
  assert.match((await seite.textContent('#consentText')) ?? '', /^I agree/);
  await tippen('consentBox');
  await tippen('consentGo');
  await schirm('liveScreen');
  await tippen('shutter');
  await schirm('reviewScreen');
  await tippen('printBtn');
  await gesagt(seite, 'Printing on Probe');
  // While English is on, the translation goes before the operator's own "Aufs Papier", which is
  // back once the round is over.
  assert.equal((await seite.textContent('#printBtn'))?.trim(), 'Print');
  await tippen('keepBtn');
  await schirm('qrScreen');
  await tippen('newRound');
  await schirm('attractScreen');
  const deutsch = await seite.evaluate(() => Reflect.get(window, 'deutsch') as string[]);
  assert.deepEqual(
    deutsch.filter((text) => !GLEICH.includes(text)),
    [],
  );
  // The new round alone has brought German back; nobody touched the language switch.
  assert.equal(await seite.textContent('#attractHint'), 'BERÜHREN ZUM STARTEN');
  assert.equal((await seite.textContent('#printBtn'))?.trim(), 'Aufs Papier');
  // The operator's text for this title is blank, so the built-in sentence stays.
  assert.equal(await seite.textContent('#qrScreen .titel'), 'Scan mich – dein Bild!');
  assert.equal(await fenster.evaluate(() => window.VelmarisI18n.lang), 'de');
  assert.deepEqual(fehler, []);
});

test('everything that a party can bring along has an English name', () => {
  // Every occasion is turned into its settings, and the three sentences that a guest would read
  // are taken from them.
  const saetze = ANLAESSE.map(einstellungen).flatMap(({ abschluss, textAnim, willkommen }) => [
    abschluss.text,
    textAnim.text,
    willkommen.unterzeile,
  ]);
  const { aiArt, greenscreen } = DEFAULT_SETTINGS;
  const dinge = [KOSTUEME, GRUPPEN, ZEICHENSTILE, greenscreen.motive, aiArt.stile, KI_VORLAGEN];
  const blaetter = anlassKatalog().map(({ name }) => name);
  // `Object.values` serves lists and keyed tables alike, so both kinds can stand in `dinge`.
  const namen = dinge.flatMap((liste) => Object.values(liste).map(({ name }) => name));
  assert.deepEqual(
    [...saetze, ...namen, ...blaetter].filter(
      (text) => !Object.hasOwn(EN_TEXT, text) && !GLEICH.includes(text),
    ),
    [],
  );
});

test('texts without an entry stay as they are', async () => {
  const { seite } = await probe;
  // German on the left, the expected English on the right. Numbers and names are carried over, and
  // spaces at the ends go when a sentence is translated. " Foto 2 von " lacks its second number,
  // fits no sentence and keeps even its spaces.
  const saetze = {
    'Foto 2 von 3': 'Photo 2 of 3',
    ' Einen Moment bitte ': 'One moment please',
    'Wird gedruckt auf Drucker 1': 'Printing on Drucker 1',
    'Der Speicher der Fotobox ist voll. Bitte sagt dem Team Bescheid.':
      'The photo booth has no space left. Please tell the team.',
    'Für dieses Bild sind 2 Abzüge vorgesehen.': 'There are 2 prints for this picture.',
    ' Foto 2 von ': ' Foto 2 von ',
    constructor: 'constructor',
  };
  const uebersetzt = await seite.evaluate((deutsch) => {
    const { BoothSprache } = window;
    let wechsel = 0;
    document.addEventListener('velmaris:box-sprache', () => wechsel++);
    // Of these four calls one is a change: the second "en" is already set, and the other two are
    // no languages of the booth. The reset to German is the second change, which makes `wechsel`
    // 2.
    for (const code of ['en', 'en', 'fr', 'toString']) BoothSprache.setzen(code);
    const eigenes = document.createElement('p');
    // One marked text has no English, one has both an operator's text and an English one, and the
    // last is translated from what it says.
    eigenes.innerHTML =
      '<b data-t="eigen.text">Ur</b><b data-t="ergebnis.drucken">Ur</b><i data-l>Bild 1 von 2</i>';
    // The count is 2 for the two `data-t` elements; the `data-l` one is translated but not
    // counted.
    const anzahl = BoothSprache.anwenden(eigenes);
    // Passed on bare, so `L` has to work without its object and must not mind the index that `map`
    // adds.
    const englisch = deutsch.map(BoothSprache.L);
    // Must come after the translations above, which need English to be set.
    BoothSprache.zuruecksetzen();
    return { englisch, anzahl, eigenes: eigenes.textContent, wechsel };
  }, Object.keys(saetze));
  assert.deepEqual(uebersetzt, {
    englisch: Object.values(saetze),
    anzahl: 2,
    eigenes: 'Nur hierPrintPicture 1 of 2',
    wechsel: 2,
  });
});

test('the operator decides what the bar shows, and in which language the booth begins', async () => {
  const { box, seite, fenster, einstellen } = await probe;
  /** Settings that only the operator's settings page writes. */
  const zeilen = async (werte: object) => {
    const { status } = await box.fragen('PUT', '/api/einstellungen/spec', { werte });
    assert.equal(status, 200);
    // Awaited, so the page has the new settings before anything is checked.
    await fenster.evaluate((f) => f.loadConfig());
  };
  // The language switch first, then the full-screen button.
  const zeigt = async () => [
    await seite.isVisible('#boxSprache'),
    await seite.isVisible('#boxVollbild'),
  ];
  assert.deepEqual(await zeigt(), [true, true]);
  await einstellen({ kiosk: { enabled: true } });
  // Kiosk mode takes away the full-screen button and leaves the languages.
  assert.deepEqual(await zeigt(), [true, false]);
  await seite.tap('#boxSprache >> text=EN');
  // Nobody could switch back.
  await zeilen({ 'aufnahme-ablauf.ablauf.sprachwahl-zeigen': false });
  assert.deepEqual(await zeigt(), [false, false]);
  // Hiding the switch also ends the English that the guest had chosen.
  assert.equal(await seite.getAttribute('html', 'lang'), 'de');
  await zeilen({ 'sprache-texte.booth-texte.sprache': 'en' });
  // The language to begin with holds even while the switch is hidden.
  assert.equal(await seite.textContent('#attractHint'), 'TOUCH TO START');

  await zeilen({ 'aufnahme-ablauf.ablauf.sprachwahl-zeigen': true });
  await einstellen({ kiosk: { enabled: false } });
  assert.deepEqual(await zeigt(), [true, true]);
  // A page of its own, because the preview is chosen by the address.
  const { seite: vorschau } = await neueSeite();
  await vorschau.goto(`${box.basis}/booth.html?vorschau=1`);
  // Waits for the bar to exist, not to be seen; otherwise the check below could pass merely
  // because the page was not ready.
  await vorschau.waitForSelector('#boxLeiste', { state: 'attached' });
  assert.equal(await vorschau.isVisible('#boxLeiste'), false);
});
