/*
 * Tests the tab bar of /ui/reiter.js in a real browser. The route /probe wraps whatever inhalt
 * holds at the moment of the request in a fixed frame, so each test sets inhalt before it opens
 * the page. As the tests share this variable and one server, they have to run one after another.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';

let inhalt = '';
const server = seitenServer((app) => {
  app.get('/probe', (_, r) => {
    r.send(`<!doctype html><link rel="stylesheet" href="/ui/layout.css"><body>
      <main class="arbeitsbereich"><div class="innen">${inhalt}</div></main>
      <script type="module" src="/ui/reiter.js"></script>`);
  });
});

/**
 * The paragraph carries the first word of the title as its id, so an address such as #C points
 * into the section and not at its heading.
 */
const abschnitt = (titel: string, rest = '') =>
  `<div class="k-abschnitt"><h2>${titel}</h2></div><p id="${titel.split(' ')[0]}">${titel}</p>${rest}`;
const LANG = '<div style="height:3000px"></div>';

test('which pages get tabs, and how they are named', async () => {
  const { seite } = await neueSeite();
  // The first two cases differ only in page height, which decides for exactly two sections. Names
  // are cut to 28 characters, a blank heading becomes "Abschnitt", and the save bar without a
  // heading gets no tab.
  const faelle: [was: string, inhalt: string, namen: string[]][] = [
    ['two sections that fit the window', abschnitt('A') + abschnitt('B'), []],
    ['two sections on a long page', abschnitt('A') + abschnitt('B', LANG), ['A', 'B']],
    ['three short sections', ['A', 'B', 'C'].map((t) => abschnitt(t)).join(''), ['A', 'B', 'C']],
    [
      'two sections in a container that asks for tabs',
      `<div data-reiter-zeilen>${abschnitt('A') + abschnitt('B')}</div>`,
      ['A', 'B'],
    ],
    [
      'children with headings, a save bar, a long name and an empty one',
      `<div data-reiter-kinder><section><h3>Ein ausgesprochen langer Abschnittsname</h3></section>
        <div>Sichern</div><section><h3> </h3></section></div>`,
      ['Ein ausgesprochen langer Abs', 'Abschnitt'],
    ],
    [
      'cards before the first heading row',
      `<header>Kopf</header><div><h3>Vorweg</h3></div>${abschnitt('A') + abschnitt('B')}`,
      ['Vorweg', 'A', 'B'],
    ],
  ];
  for (const [was, html, namen] of faelle) {
    inhalt = html;
    await seite.goto(`${await server}/probe`);
    assert.deepEqual(await seite.getByRole('tab').allTextContents(), namen, was);
  }
});

test('a page that fills late gets its tabs late', async () => {
  const { seite } = await neueSeite();
  // Filling after 200 ms comes too late for the first look at the page height but before the
  // second one at 1200 ms.
  const fuellen = `document.querySelector('.innen').insertAdjacentHTML('beforeend', '${LANG}')`;
  inhalt = `${abschnitt('A') + abschnitt('B')}<script>setTimeout(() => ${fuellen}, 200)</script>`;
  await seite.goto(`${await server}/probe`);
  await seite.getByRole('tab', { name: 'B' }).waitFor();
});

test('on a phone the selected tab of a long bar is in sight', async () => {
  const { seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
  inhalt = ['Startbild', 'Ablauf', 'Gestaltung', 'Drucker', 'Teilen']
    .map((t) => abschnitt(t))
    .join('');
  // The last tab and then the first make the bar scroll both ways. The second address differs only
  // behind "#", so the page is not loaded again and the hashchange listener has to do the work.
  for (const titel of ['Teilen', 'Startbild']) {
    await seite.goto(`${await server}/probe#${titel}`);
    // Waits until the whole tab lies within the 390 pixels of the window, as the bar may still be
    // moving.
    await seite.waitForFunction((titel) => {
      const tabs = [...document.querySelectorAll('[role="tab"]')];
      const kasten = tabs.find((tab) => tab.textContent === titel)?.getBoundingClientRect();
      return kasten && kasten.left >= 0 && kasten.right <= 390;
    }, titel);
  }
});

test('the address opens the tab that holds its target, a chosen tab is remembered', async () => {
  const { seite } = await neueSeite();
  inhalt = ['A', 'B', 'C'].map((t) => abschnitt(t)).join('');
  const offen = () => seite.locator('[role="tab"][aria-selected="true"]').textContent();
  await seite.goto(`${await server}/probe#C`);
  assert.equal(await offen(), 'C');
  // Changing the hash inside the page selects B and also remembers it, which the next step relies
  // on.
  await seite.evaluate(() => {
    location.hash = 'B';
  });
  await seite.waitForFunction(() => !document.getElementById('B')?.hidden);
  // This address has no hash, so the remembered index 1 decides and opens B.
  await seite.goto(`${await server}/probe?neu`);
  assert.equal(await offen(), 'B');
  // Three sections have the indices 0 to 2, so a remembered 7 fits none and the first tab opens.
  await seite.evaluate(() => sessionStorage.setItem('vl-reiter:/probe:seite', '7'));
  await seite.reload();
  assert.equal(await offen(), 'A');
});
