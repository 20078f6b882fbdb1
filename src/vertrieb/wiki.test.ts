/*
 * Checks the help wiki from its sources to the finished page. The first tests work on the articles
 * as data: quoted names are looked up in the pages and scripts they speak of, links and icons in
 * their targets, and the search runs directly on folded texts. The last two open the wiki in a
 * browser, to use it and to measure every article at phone width. Most checks filter for what is
 * wrong and expect nothing left, so a failure lists the culprits.
 */
import assert from 'node:assert/strict';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite, SEITEN, seitenServer } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';
import { VLMenue } from '../cockpit/seite/menue.ts';
import { WEBSEITE } from '../gemeinsam/konfiguration.ts';
import { ikonAdresse } from './wiki/gemeinsam/ikon.ts';
import { norm, treffer } from './wiki/gemeinsam/suche.ts';
import { vlWikiBox } from './wiki/wiki.ts';

const { regale, artikel } = vlWikiBox;
/**
 * Gives the first group of every match; the pattern needs the `g` flag, or `matchAll` throws.
 */
const alle = (text: string, muster: RegExp) => [...text.matchAll(muster)].map((fund) => fund[1]!);

/** A page with all scripts that it loads, as one text. */
function geladen(datei: string, schon = new Set<string>()): string {
  // The shared set ends circular imports and keeps each script from being read twice; a file that
  // does not exist counts as empty.
  if (schon.has(datei) || !existsSync(datei)) return '';
  schon.add(datei);
  const text = readFileSync(datei, 'utf8');
  // Quotes follow `from` and `import` without a space, as in minified scripts. A leading slash
  // means the root of the pages, all else is relative to the importing file.
  const skripte = alle(text, /(?:src="|from"|import"|import\(")([^"]+\.js)"/g).map((s) =>
    s.startsWith('/') ? SEITEN + s : resolve(dirname(datei), s),
  );
  return [text, ...skripte.map((skript) => geladen(skript, schon))].join('\n');
}

/**
 * Scripts may hold letters as escapes: `\xFC` has to become "ü" before a name can be found in
 * them.
 */
const klartext = (quelle: string) =>
  quelle
    .replace(/\\x(..)|\\u(....)/g, (_, x, u) => String.fromCharCode(Number.parseInt(x ?? u, 16)))
    .replaceAll('&amp;', '&');

test('every name that an article quotes stands on the page where the reader will look for it', () => {
  const ordner = 'src/vertrieb/wiki';
  // The sources are read, not the finished HTML, because `satz` drops the page from `{page: name}`
  // and keeps only the name.
  const quellen = readdirSync(ordner, { recursive: true, encoding: 'utf8' })
    .filter((datei) => /^(system|praxis|marketing)\/.*\.ts$/.test(datei))
    .map((datei) => readFileSync(`${ordner}/${datei}`, 'utf8'));
  const namen = quellen.flatMap((text) => [...text.matchAll(/\{([a-z-]+): ([^}\n]+)\}/g)]);
  const schritte = alle(artikel.map((a) => a.html).join(), /wg-chip[^>]*>([^<]+)/g);
  const seiten = new Map<string, string>();
  const steht = (seite: string, name: string) => {
    // A name with an arrow is a way through the menu: the group must hold that item, and the item
    // must lead to the very page named before the colon.
    const [gruppe, punkt] = name.split(' → ');
    if (punkt) {
      const punkte = VLMenue.box.find((g) => g.name === gruppe)?.punkte;
      return punkte?.some((p) => p.name === punkt && p.pfad === `/${seite}.html`);
    }
    if (!seiten.has(seite)) seiten.set(seite, klartext(geladen(`${SEITEN}/${seite}.html`)));
    const genau = name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    // The name must fill a whole string or element: "Rolle" is not found in ">Rolle einlegen<".
    // `}` and `$` allow for a placeholder of a template literal beside it.
    return new RegExp(`["'\`>}]\\s*${genau}\\s*["'\`<$]`).test(seiten.get(seite)!);
  };
  assert.ok(namen.length > 100);
  assert.deepEqual(
    namen.filter(([, seite, name]) => !steht(seite!, name!)).map(([fund]) => fund),
    [],
  );
  assert.deepEqual(
    schritte.filter((schritt) => !steht('willkommen-editor', schritt)),
    [],
  );
});

test('links, icons and sections of all articles lead somewhere', () => {
  const html = artikel.map((a) => a.html).join('\n');
  const ids = artikel.map((a) => a.id);
  const abschnitte = alle(html, /<section[^>]* id="([^"]+)"/g);
  assert.equal(new Set(ids).size, ids.length);
  // What stays in the list is wrong: a hash that is no article's id, an address outside the web
  // site, or one with characters such as capitals, digits or `?`.
  assert.deepEqual(
    alle(html, /<a href="([^"]+)"/g).filter((ziel) =>
      ziel.startsWith('#')
        ? !ids.includes(ziel.slice(1))
        : !ziel.startsWith(`${WEBSEITE}/`) || /[^a-z./:-]/.test(ziel),
    ),
    [],
  );
  // The hash of the address picks the article, so a section with the same id would make the target
  // ambiguous.
  assert.deepEqual(
    abschnitte.filter((id) => ids.includes(id)),
    [],
  );
  // Ids need to be unique only within one article, since each of them has a section called
  // `beispiel`.
  for (const a of artikel) {
    const eigene = alle(a.html, /<section[^>]* id="([^"]+)"/g);
    assert.equal(new Set(eigene).size, eigene.length, a.id);
  }
  const bilder = [...regale, ...artikel].map(({ ikon }) => ikonAdresse(ikon));
  for (const bild of new Set([...bilder, ...alle(html, /<use href="([^"]+)"/g)])) {
    const [datei, id] = bild.split('#');
    assert.ok(readFileSync(SEITEN + datei, 'utf8').includes(`<symbol id="${id}"`), bild);
  }
});

test('the search forgives umlauts, case and one wrong letter, and asks for every word', () => {
  const durchsuchbar = artikel.map((a) => ({
    id: a.id,
    _t: norm(a.titel),
    _x: `${norm(a.kurz)} ${norm(a.text)}`,
  }));
  const finden = (suche: string) => treffer(durchsuchbar, suche).map(({ id }) => id);
  assert.deepEqual(finden('Papierstau'), ['stoerung-am-abend', 'drucker']);
  // "Papirstau" lacks a letter and "Papeirstau" has two swapped; both miss in the exact pass and
  // are found by the second. The last pair folds to no words at all, which matches every article.
  for (const [getippt, gemeint] of [
    ['PAPIERSTAU', 'Papierstau'],
    ['Papirstau', 'Papierstau'],
    ['Papeirstau', 'Papierstau'],
    ['gruesse', 'Grüße'],
    ['stau papier', 'Papierstau'],
    [' –  ! ', ''],
  ] as const) {
    assert.deepEqual(finden(getippt), finden(gemeint), getippt);
  }
  assert.equal(finden('').length, artikel.length);
  // If folding dropped the euro sign, the search would be empty and find everything; hence the
  // upper bound.
  assert.ok(finden('€').length > 0 && finden('€').length < artikel.length);
  assert.deepEqual(finden('Papierstau Quittenmus'), []);
});

test('whoever searches is helped, finds back, and takes a sample text along', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite({
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  const fremde: string[] = [];
  // Notes every request that leaves the box; the list must still be empty at the end.
  seite.on('request', (r) => void (r.url().startsWith(b.basis) || fremde.push(r.url())));
  await seite.goto(`${b.basis}/wiki.html`);
  await seite.getByText(`${artikel.length} Artikel in drei Regalen.`).waitFor();
  const suche = seite.getByLabel('Im Wiki suchen');
  const eintraege = seite.locator('#wbListe a');
  const ueberschrift = (name: string) => seite.getByRole('heading', { level: 1, name }).waitFor();

  await suche.fill('Papierstau');
  // Enter opens the first hit, which is why the order of the two results matters in the test
  // before.
  await suche.press('Enter');
  await ueberschrift('Wenn am Abend etwas hakt');
  assert.match(await seite.locator('.wiki-kern').innerText(), /Papierstau\? Drucker ausschalten/);
  assert.equal(await eintraege.count(), 2);
  assert.match(await seite.locator('#wbListe [aria-current]').innerText(), /^Wenn am Abend/);
  await eintraege.nth(1).click();
  await ueberschrift('Drucker und Papier');
  await seite.goBack();
  await ueberschrift('Wenn am Abend etwas hakt');

  await suche.fill('Quittenmus');
  await seite.getByText('Nichts gefunden. Versuch ein anderes Wort.').waitFor();
  // With no hit, Enter must leave the open article alone; Escape then brings back the full list.
  await suche.press('Enter');
  await suche.press('Escape');
  assert.equal(await eintraege.count(), artikel.length);
  assert.equal(new URL(seite.url()).hash, '#stoerung-am-abend');

  await seite.locator('a[href="#bewertungen"]').first().click();
  await seite.clock.install();
  // The clock stands still from here, so the label "Kopiert" cannot change back before it is seen.
  // `resume` lets time run on until the button has its old name again.
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  await seite.getByRole('button', { name: 'Kopieren' }).click();
  await seite.getByRole('button', { name: 'Kopiert' }).waitFor();
  const kopiert = await seite.evaluate(() => navigator.clipboard.readText());
  assert.match(kopiert, /^Hallo \[Name\],\n\neure Bilder/);
  await seite.clock.resume();
  await seite.getByRole('button', { name: 'Kopieren' }).waitFor();

  // Ids are matched by case: `#Drucker` is not `drucker`, so the start page of the wiki appears.
  await seite.goto(`${b.basis}/wiki.html#Drucker`);
  await ueberschrift('Wissen für Fotobox-Vermieter');
  assert.deepEqual(fremde, []);
  assert.deepEqual(fehler, []);

  // Breaking the script comes last, after the errors were compared, because the failed load may
  // add some of its own.
  await seite.route('**/vl/wiki-box.js', (r) => r.abort());
  await seite.reload();
  await seite.getByText('Die Artikel konnten nicht geladen werden.').waitFor();
});

test('every article is read on a phone, with nothing pale or beyond the edge', async () => {
  const { seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
  await seite.goto(`${await seitenServer()}/wiki.html`);
  const schlecht: Record<string, unknown> = {};
  for (const { id, titel } of artikel) {
    // Changing only the hash switches the article without loading the page again. The wait for the
    // exact title keeps the measuring from hitting the previous one.
    await seite.evaluate((ziel) => location.assign(`#${ziel}`), id);
    await seite.getByRole('heading', { level: 1, name: titel, exact: true }).waitFor();
    const blass = await schwacheTexte(seite, '.weit', '#wbInhalt');
    const breit = await seite.evaluate(() => document.documentElement.scrollWidth > innerWidth);
    if (blass.length > 0 || breit) schlecht[id] = { blass, breit };
  }
  assert.deepEqual(schlecht, {});
});
