/*
 * Drives the website editor in a real browser, from the first template to a page on the web,
 * through failures on the way, and once in the operator's account. The first two tests run a box
 * paired with a test centre whose platform can be inspected and disturbed, and compare three
 * things after each step: the sentence the page shows, the title the box serves and the title the
 * platform holds. The third replaces the box with a small server that plays the account's
 * interface. Steps within a test build on each other, so their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import express from 'express';
import type { Page } from 'playwright-core';
import { bis } from '../../test/bis.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { plattform } from '../../test/plattform/dienst.ts';
import { paar } from '../../test/zentrale/paar.ts';
import { PLATTFORM } from '../gemeinsam/konfiguration.ts';
import { vorgabe } from './gemeinsam/vorgabe.ts';

/**
 * A website with the details filled in that the first test has to supply by hand. Its title 'Alt'
 * is what box and platform must still show after a failed save.
 */
const FERTIG = {
  ...vorgabe(),
  texte: { ...vorgabe().texte, titel: 'Alt' },
  kontakt: { ...vorgabe().kontakt, email: 'post@licht.example' },
  impressum: { ...vorgabe().impressum, name: 'Licht', anschrift: 'Weg 1' },
  datenschutz: 'Wir speichern nur, was wir brauchen. '.repeat(8),
};

const knopf = (s: Page, name: string | RegExp) => s.getByRole('button', { name, exact: true });
/**
 * Waits for the message and fails by timeout, so it also serves as the point at which the next
 * comparison may start.
 */
const sagt = (s: Page, text: string | RegExp) => s.locator('#meldung').getByText(text).waitFor();

/**
 * `live` asks the box for its saved title, `dort` lists what the platform holds as [name, online,
 * title]. Reading both apart shows whether a save got only halfway.
 */
async function aufbau(settings: object) {
  const { b, z } = await paar({ settings: { boxNurFotobox: false, ...settings } });
  const p = plattform(z);
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  const live = async () => (await b.fragen('GET', '/api/webseite')).antwort.webseite?.texte.titel;
  const dort = () => [...p.seiten].map(([name, s]) => [name, s.an, s.stand?.webseite?.texte.titel]);
  await seite.goto(`${b.basis}/webseiten-editor.html`);
  return { b, dort, fehler, live, p, seite, z };
}

test('from an empty page to one on the web: written by the assistant, checked, published, moved and taken off', async () => {
  // This contact address is the only detail the business has at first; name and postal address are
  // missing, so the page check has something to complain about.
  const { b, dort, fehler, live, seite } = await aufbau({
    vermietung: { kontakt: 'ja@licht.example' },
  });
  await knopf(seite, /^Kreativ/).click();
  await knopf(seite, 'Assistent').first().click();
  await knopf(seite, 'Geburtstag').click();
  await knopf(seite, 'Drei Entwürfe zeigen').click();
  await knopf(seite, 'Herzlich übernehmen').click();
  const titel = seite.frameLocator('#vorschau').getByRole('heading', { level: 1 });
  await titel.getByText('Die Fotobox für euren Geburtstag').waitFor();

  // Goes through the check as an operator would: open it, pick the open point, then press the
  // button offered for it.
  const check = async (punkt: RegExp, tun: string) => {
    await knopf(seite, 'Seiten-Check').first().click();
    await knopf(seite, punkt).click();
    await seite.locator('#kStart').getByRole('button', { name: tun }).click();
  };
  const schreiben = async (name: string, text: string) => {
    // Text goes to whatever has the focus. Waiting for the right label keeps it out of the wrong
    // field, and proves that the check led there.
    await seite.waitForFunction(
      (n) => document.activeElement?.closest('label')?.textContent?.includes(n),
      name,
    );
    await seite.keyboard.insertText(text);
  };
  await check(/^Name deines Betriebs fehlt/, 'Zeigen');
  // The trailing space and the ampersand are deliberate input for the address suggested later,
  // which must come out as 'licht-co'.
  await schreiben('Name', 'Licht & Co ');
  await check(/^Impressum fehlt/, 'Aus Kontakt übernehmen');
  await schreiben('Anschrift', 'Weg 1');
  // Name and imprint are done by now, so the missing privacy policy is the one point left.
  await seite.getByText('Noch 1 Pflichtpunkt offen.').waitFor({ state: 'attached' });
  await check(/^Datenschutzerklärung fehlt/, 'Zeigen');
  await schreiben('Datenschutzerklärung', FERTIG.datenschutz);

  await knopf(seite, 'Im Internet').first().click();
  await seite.getByText('Erst speichern').waitFor();
  // Going online asks for saving first: so far the box has no title and the platform no page.
  assert.deepEqual([await live(), dort()], [undefined, []]);
  await knopf(seite, 'Jetzt speichern').click();
  await sagt(seite, 'Gespeichert. Die Seite zeigt es ab sofort.');
  assert.equal(await live(), 'Die Fotobox für euren *Geburtstag*');

  const adresse = seite.getByRole('textbox', { name: 'Adresse' });
  await bis(async () => (await adresse.inputValue()) === 'licht-co');
  const stand = seite.locator('#onlineStand');
  await knopf(seite, `Auf ${PLATTFORM} stellen`).click();
  await stand.getByText('/s/licht-co').waitFor();
  await knopf(seite, 'Am Handy ansehen').click();
  await seite.getByAltText(/^QR-Code: .*\/s\/licht-co$/).waitFor();
  await adresse.fill('Licht  Über ');
  // The two spaces become one hyphen, 'Ü' becomes 'ue', and the hyphen at the end stays while
  // typing goes on. As a finished address it is refused, as the next line checks.
  assert.equal(await adresse.inputValue(), 'licht-ueber-');
  await seite.getByText('Noch keine gültige Adresse.').waitFor();
  await adresse.fill('licht');
  await seite.getByText(`${PLATTFORM}/s/licht ist frei.`).waitFor();
  await knopf(seite, 'Adresse ändern').click();
  await stand.getByText('/s/licht ').waitFor();
  // One entry and not two: changing the address moved the page and left nothing under 'licht-co'.
  assert.deepEqual(dort(), [['licht', true, 'Die Fotobox für euren *Geburtstag*']]);
  await knopf(seite, 'Offline nehmen').click();
  await stand.getByText('Noch nicht veröffentlicht.').waitFor();
  // Taken off the web, the page keeps its entry on the platform and is merely marked as off.
  assert.equal(dort()[0]?.[1], false);

  await knopf(seite, 'Links und QR-Codes').first().click();
  await knopf(seite, 'Allgemeinen Link anlegen').click();
  await sagt(seite, /^Link angelegt: .*\/l\/\w{7}$/);
  assert.equal((await b.fragen('GET', '/api/links')).antwort.links.length, 1);
  assert.deepEqual(fehler, []);
});

// Each save uses a title of its own ('Voll', 'Weg', 'Doch' and so on), so the comparisons tell
// exactly which attempt reached the box and which the platform.
test('whatever fails, the page says what is true, and the website that was there stays', async () => {
  const { b, dort, live, p, seite, z } = await aufbau({
    webseite: FERTIG,
    vermietung: { name: 'Licht' },
  });
  // Puts the page online through the box's interface, which gives the platform the title 'Alt' to
  // start from.
  await b.fragen('POST', '/api/webseite/online', { name: 'licht', an: true });
  const schreiben = async (titel: string) => {
    await knopf(seite, 'Kopfbereich').click();
    await seite.getByRole('textbox', { name: 'Große Überschrift' }).fill(titel);
    await knopf(seite, 'Veröffentlichen').click();
  };
  // Blocked before the reload, so that the editor's query for the online state fails from the
  // start.
  await seite.route('**/api/webseite/online', (route) => route.abort());
  await seite.reload();
  await knopf(seite, 'Im Internet').first().click();
  // It is connected, and nobody is sent to look for a key.
  await seite.locator('#onlineStand').getByText('Der Stand ließ sich nicht abfragen.').waitFor();
  await seite.unroute('**/api/webseite/online');

  // The box does not take it, or cannot be reached.
  await seite.route('**/api/settings', (route) =>
    route.fulfill({ status: 507, json: { error: 'Die Festplatte ist voll' } }),
  );
  await schreiben('Voll');
  await sagt(seite, 'Nicht gespeichert: Die Festplatte ist voll');
  // The handler registered last is asked first, so this one overrides the full disk without
  // removing it.
  await seite.route('**/api/settings', (route) => route.abort());
  await schreiben('Weg');
  await sagt(seite, 'Nicht gespeichert: keine Antwort');
  // Neither failed save left a trace: box and platform both still have 'Alt'.
  assert.deepEqual([await live(), dort()], ['Alt', [['licht', true, 'Alt']]]);
  await seite.getByText(/^Entwurf gesichert \d/).waitFor();

  // It has taken it, and only its answer is lost.
  await seite.route('**/api/settings', async (route) => {
    // The request really reaches the box and is carried out; dropping the answer afterwards leaves
    // the editor to find out that the save succeeded.
    await route.fetch();
    await route.abort();
  });
  await schreiben('Doch');
  await sagt(seite, `Gespeichert und auf ${PLATTFORM} übertragen.`);
  assert.deepEqual([await live(), dort()], ['Doch', [['licht', true, 'Doch']]]);
  await seite.unroute('**/api/settings');

  // The web platform is down, gone, or slow.
  for (const [laune, grund] of [
    ['503', 'Wartung.'],
    ['nichts', `${new URL(z.basis).host} ist gerade nicht erreichbar.`],
  ] as const) {
    // The box saves in both cases while the platform keeps 'Doch', and the message has to name
    // both halves and the reason.
    z.laune = laune;
    await schreiben(`Neu ${laune}`);
    await sagt(
      seite,
      `Gespeichert. Auf ${PLATTFORM} kam es noch nicht an: ${grund} Die Box versucht es weiter.`,
    );
    assert.deepEqual([await live(), dort()], [`Neu ${laune}`, [['licht', true, 'Doch']]]);
  }
  z.laune = 'gut';
  let antworten = () => {};
  // Holds the platform's answer back until `antworten` is called, which keeps the transfer in
  // progress long enough to check its message and the disabled button.
  p.verschluckt = () =>
    new Promise((weiter) => {
      antworten = () => weiter(false);
    });
  await schreiben('Langsam');
  await sagt(seite, `Wird auf ${PLATTFORM} übertragen …`);
  assert.equal(await knopf(seite, 'Veröffentlichen').isDisabled(), true);
  // Reset before the held answer is released, so that later requests are not held as well.
  p.verschluckt = () => false;
  antworten();
  await sagt(seite, `Gespeichert und auf ${PLATTFORM} übertragen.`);
  assert.deepEqual(dort(), [['licht', true, 'Langsam']]);

  // Switched off on another device, it stays off.
  await b.fragen('POST', '/api/webseite/online', { name: 'licht', an: false });
  await schreiben('Still');
  await sagt(seite, 'Gespeichert. Die Seite zeigt es ab sofort.');
  await seite.locator('#speichern:enabled').waitFor();
  // The new title is saved on the box but not sent: the platform keeps 'Langsam' and stays off,
  // although the editor was opened while the page was online.
  assert.deepEqual([await live(), dort()], ['Still', [['licht', false, 'Langsam']]]);
});

test('in the account, the box has the last word on what is published', async () => {
  const gesendet: object[] = [];
  // What the server answers about the order; each round of the loop below swaps it.
  let zustand = {};
  const basis = await seitenServer((app) => {
    app.get('/api/konto/webseite', (_, antwort) => {
      antwort.json({ webseite: FERTIG, betrieb: { name: 'Licht', ort: '' }, pakete: [] });
    });
    app.post('/api/konto/webseite', express.json(), ({ body }, antwort) => {
      gesendet.push(body);
      antwort.json({ auftrag: 'a1' });
    });
    app.get('/api/konto/webseite/entwurf', (_, antwort) => void antwort.json({ entwurf: null }));
    app.put('/api/konto/webseite/entwurf', (_, antwort) => void antwort.json({ entwurf: {} }));
    app.get('/api/konto/webseite/auftrag', (_, antwort) => void antwort.json(zustand));
  });
  const { seite } = await neueSeite();
  // Installed before the page loads, so that its timers run on the test's clock and two minutes of
  // waiting pass at once.
  await seite.clock.install();
  // The `ort` parameter makes `imKonto` true although the host is not the platform's.
  await seite.goto(`${basis}/webseiten-editor.html?ort=cockpit`);
  await knopf(seite, 'Kopfbereich').click();
  await seite.locator('#fTitel input').fill('Neu');
  for (const [neu, satz] of [
    [{ zustand: 'fehler', ergebnis: 'Zu alt' }, 'Deine Box hat abgelehnt: Zu alt'],
    [{ zustand: 'erledigt' }, 'Deine Box hat übernommen. Die Seite zeigt jetzt den neuen Stand.'],
    [{}, 'Deine Box hat sich noch nicht gemeldet.'],
  ] as const) {
    zustand = neu;
    await knopf(seite, 'Veröffentlichen').click();
    await sagt(seite, 'An deine Box geschickt.');
    for (let n = 0; n < 20; n++) {
      // Set up before the clock moves; otherwise the answer could arrive before anyone listens for
      // it.
      const antwort = seite.waitForResponse('**/auftrag?id=a1');
      await seite.clock.runFor(6000);
      await antwort;
      // A final state is reported after one query. For the empty one all 20 rounds run, 20 * 6 s =
      // 120 s, until the page gives up waiting.
      if ('zustand' in neu) break;
    }
    await sagt(seite, satz);
  }
  assert.equal(gesendet.length, 3);
  // Until the box has it, the account goes on answering the state before.
  assert.equal(await seite.locator('#fTitel input').inputValue(), 'Neu');
});
