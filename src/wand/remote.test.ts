/*
 * Drives the remote control page in a real browser against a test box, with a simulated booth on
 * the other end. Clicks and keys on the phone travel through the box to the booth as commands; its
 * pulses and receipts come back as the status line and short answers. The first test follows that
 * loop through a restart of the box, the second the way a phone gets its key.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { WebSocket } from 'ws';
import { bis, schranke } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import type { Nachricht } from '../kern/gemeinsam/nachrichten.ts';

const HANDY = { viewport: { width: 390, height: 844 } };

/** A booth screen that notes its commands and does what it is told. */
async function booth(b: Testbox) {
  const befehle: string[] = [];
  const ws = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=booth`);
  // Sending on a socket that is still connecting throws, so the first pulse has to wait for this.
  await new Promise((offen) => ws.once('open', offen));
  const zustand = { schirm: 'attract', pausiert: false };
  const melden = () => ws.send(JSON.stringify({ type: 'puls', kamera: true, ...zustand }));
  ws.on('message', (roh) => {
    const nachricht: Nachricht = JSON.parse(String(roh));
    if (nachricht.type !== 'befehl') return;
    const { art, befehlId, modus } = nachricht;
    befehle.push(modus ? `${art} ${modus}` : art);
    // The pattern matches both sperren and entsperren; only the exact word sperren pauses, the
    // other one resumes.
    if (/sperren/.test(art)) zustand.pausiert = art === 'sperren';
    melden();
    // Printing is the one command that is refused, which lets the test see an error text arrive on
    // the phone.
    const erfolg = art !== 'drucken';
    const hinweis = erfolg ? '' : 'Noch kein Bild da.';
    // The befehlId goes back unchanged, so that a receipt can be matched to its command.
    ws.send(JSON.stringify({ type: 'quittung', befehlId, erfolg, hinweis }));
  });
  melden();
  return { befehle, ws };
}

const lage = (seite: Page, text: string) =>
  seite.waitForFunction((t) => document.querySelector('.lage')?.textContent === t, text);
/** What the page answers to an act; it goes by itself after a moment. */
const antwort = async (seite: Page, text: string, tun: () => Promise<void>) => {
  // The wait starts before the act: begun afterwards, it could miss an answer that has already
  // gone again.
  const gesagt = seite.waitForFunction(
    (t) => document.querySelector('.antwort')?.textContent === t,
    text,
  );
  await tun();
  await gesagt;
};

test('the phone sees what the booth does and makes it do something else', async () => {
  // With photo mode switched off, the strip is what the page has preselected, hence "starten
  // strip" below.
  let b = await testbox({ settings: { modes: { photo: false } } });
  const { seite, fehler } = await neueSeite(HANDY);
  const { offen, oeffnen } = schranke();
  // Holds back the photo list until oeffnen is called, which keeps the state before the first
  // answer long enough to look at it.
  await seite.route('**/api/photos', (anfrage) => offen.then(() => anfrage.continue()));
  await seite.goto(`${b.basis}/remote.html`);
  await lage(seite, 'Kein Booth-Bildschirm offen.');
  assert.equal(await seite.innerText('figure'), '', 'nobody knows yet whether there are photos');
  oeffnen();
  await seite.waitForSelector('text=Noch keine Aufnahme an diesem Abend.');
  assert.ok(await seite.isDisabled('#ausloeser'));

  const { befehle, ws } = await booth(b);
  await lage(seite, 'Booth wartet auf Gäste');
  await seite.waitForSelector('.modi [aria-pressed="true"]:text("Streifen")');
  await antwort(seite, 'Ausgelöst.', () => seite.keyboard.press('PageDown'));
  await seite.click('text=GIF');
  // The key belongs to the button that has the focus.
  await seite.focus('text=Abbrechen');
  await seite.keyboard.press('Space');
  // A key press returns before its command has reached the booth.
  await bis(() => befehle.includes('abbrechen'));
  await antwort(seite, 'Noch kein Bild da.', () => seite.click('text=Nochmal drucken'));
  await antwort(seite, 'Ausgelöst.', () => seite.click('#ausloeser'));
  await seite.click('text=Pause');
  await seite.click('text=Weiter');
  await seite.waitForSelector('text=Pause');
  // Choosing GIF sends nothing by itself: "starten gif" comes only with the later click on the
  // trigger, after the print.
  assert.deepEqual(befehle, [
    'starten strip',
    'abbrechen',
    'drucken',
    'starten gif',
    'sperren',
    'entsperren',
  ]);

  ws.close();
  await lage(seite, 'Kein Booth-Bildschirm offen.');
  // The same port again, so the page, which is not reloaded, finds the box at its old address. The
  // old booth socket is closed, so a new booth has to report.
  b = await b.neustart(b.umgebung.port);
  await booth(b);
  await lage(seite, 'Booth wartet auf Gäste');
  assert.deepEqual(fehler, []);
});

test('a phone without the key is asked for it at once; a link brings it along', async () => {
  const b = await testbox();
  const { key } = b.zugang.license;
  // These headers go along with each request of the page; the first test sends none and meets no
  // dialog.
  const { seite, fehler } = await neueSeite({ ...HANDY, extraHTTPHeaders: VON_AUSSEN });
  await seite.goto(`${b.basis}/remote.html`);
  const absage = (text: string) =>
    seite.waitForFunction(
      (t) => document.querySelector('dialog .schlecht')?.textContent === t,
      text,
    );
  // Blank input gets a text of its own. The Cyrillic letters do not fit into an HTTP header value
  // in a browser, yet must end in the same refusal as a wrong key.
  for (const [eingabe, text] of [
    [' ', 'Bitte den Schlüssel eintippen.'],
    ['VELMARIS-FALSCH', 'Dieser Schlüssel passt nicht.'],
    ['ключ', 'Dieser Schlüssel passt nicht.'],
  ] as const) {
    await seite.fill('dialog input', eingabe);
    await seite.click('dialog .knopf');
    await absage(text);
  }
  await seite.fill('dialog input', key);
  await seite.click('dialog .knopf');
  await seite.waitForSelector('dialog', { state: 'detached' });

  // Forgets the key typed in above, so that only the link can supply it now.
  await seite.evaluate(() => localStorage.clear());
  await seite.goto(`${b.basis}/remote.html?key=${key}`);
  await seite.click('text=Mehr');
  await seite.click('text=Aussehen und Druck-Layout');
  await seite.click('text=Samt');
  await seite.waitForSelector('text=Optik Samt ist aktiv.');
  // Looked up in the box itself, so the change has really arrived there and is not just shown on
  // the phone.
  assert.equal(b.settings.optik, 'samt');
  // The key has left the address bar and is kept in the browser's storage instead.
  assert.equal(seite.url(), `${b.basis}/remote.html`);
  assert.equal(await seite.evaluate(() => localStorage.getItem('velmarisKey')), key);
  assert.deepEqual(fehler, []);
});
