/*
 * Runs the public page in a real browser against a test box, in three situations: a normal visit,
 * a box whose data can't be fetched, and the preview inside the editor's frame. The first two rest
 * on the server having drawn the page already, which the page script then takes over. The third
 * plays the editor and talks to the page by messages. Each test ends by checking that the browser
 * met no errors.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { vollstaendig } from './gemeinsam/vorgabe.ts';

/**
 * The stars and the `&` are there on purpose: the heading turns `*Kiel*` into `<em>`, the page
 * title drops the stars, and both must escape the `&`.
 */
const WEBSEITE = vollstaendig({
  texte: { titel: 'Fotobox für *Kiel* & Umland', unter: 'Wir bauen auf.', ueberText: 'Hallo.' },
  impressum: { name: 'Nordlicht GbR' },
});

const nordlicht = () =>
  testbox({
    settings: {
      boxNurFotobox: false,
      vermietung: { name: 'Nordlicht', ort: 'Kiel' },
      webseite: WEBSEITE,
    },
  });

test('the website stands in the first answer, and the page script leaves it as it is', async () => {
  const b = await nordlicht();
  const { antwort } = await b.fragen('GET', '/seite.html', undefined, VON_AUSSEN);
  assert.match(antwort, /<title>Fotobox für Kiel &amp; Umland · Nordlicht<\/title>/);
  assert.match(antwort, /<meta name="description" content="Wir bauen auf\.">/);
  assert.match(antwort, /<h1>Fotobox für <em>Kiel<\/em> &amp; Umland<\/h1>/);
  // The preview comes without a drawn page, because its content is sent by the editor.
  const vorschau = await b.fragen('GET', '/seite.html?vorschau=1');
  assert.doesNotMatch(vorschau.antwort, /<h1>/);

  const { seite, fehler } = await neueSeite();
  // The mark sits on the heading element itself, not in its HTML. If the page script put a new
  // heading in its place, the mark would be gone, even with the same text.
  await seite.addInitScript(() => {
    document.addEventListener('DOMContentLoaded', () => {
      Object.assign(document.querySelector('h1')!, { vomServer: true });
    });
  });
  await seite.goto(`${b.basis}/seite.html`);
  // `data-stand` marks what the server has drawn; once it is gone, the page script has taken over.
  await seite.locator('#seite:not([data-stand])').waitFor();
  assert.equal(await seite.evaluate(() => 'vomServer' in document.querySelector('h1')!), true);

  await seite.getByRole('link', { name: 'Impressum' }).click();
  await seite.getByText('Nordlicht GbR').waitFor();
  assert.equal(await seite.title(), 'Impressum · Nordlicht');
  // This link starts on the legal page, so the whole page has to be drawn again before its section
  // can come into view. A position above 0 shows that it was scrolled to.
  await seite.getByRole('link', { name: 'Über uns' }).click();
  await seite.getByText('Hallo.').waitFor();
  await seite.waitForFunction(() => scrollY > 0);
  assert.deepEqual(fehler, []);
});

test('a box that does not answer takes no page away, and the form works as soon as it does', async () => {
  const b = await nordlicht();
  const { seite, fehler } = await neueSeite();
  // Only the data request fails; the page and its scripts still load.
  await seite.route('**/api/webseite', (weg) => weg.abort());
  await seite.goto(`${b.basis}/seite.html`);
  await seite.getByText('Die Seite ist gerade nicht erreichbar.').waitFor();
  await seite.getByRole('heading', { level: 1, name: 'Fotobox für Kiel & Umland' }).waitFor();
  // Typed before the data are there, so that the check below shows that drawing with the data
  // keeps it.
  await seite.getByLabel('Ihr Name').fill('Ada');
  await seite.unroute('**/api/webseite');
  // The page tries again 5000 ms after a failure, so the button may take some seconds to work.
  await seite.getByRole('button', { name: 'Unverbindlich anfragen', disabled: false }).waitFor();
  assert.equal(await seite.getByLabel('Ihr Name').inputValue(), 'Ada');
  assert.equal(await seite.getByText('Die Seite ist gerade nicht erreichbar.').count(), 0);
  assert.deepEqual(fehler, []);
});

test('the preview shows what the editor sends, keeps its place and leads nowhere else', async () => {
  const b = await nordlicht();
  const { seite, fehler } = await neueSeite();
  // The page accepts messages from its own origin only. Opening any address of the box first gives
  // the outer page that origin, and `setContent` keeps it.
  await seite.goto(`${b.basis}/version.json`);
  await seite.setContent('<iframe style="width:1280px;height:700px"></iframe>');
  // The listener is in place before the frame gets its address; otherwise the first message could
  // be missed.
  await seite.evaluate(() => {
    const gehoert: unknown[] = [];
    Object.assign(window, { gehoert });
    addEventListener('message', ({ data }) => gehoert.push(data));
    document.querySelector('iframe')!.src = '/seite.html?vorschau=1';
  });
  const senden = (nachricht: object) =>
    seite.evaluate(
      (n) => document.querySelector('iframe')!.contentWindow!.postMessage(n, location.origin),
      nachricht,
    );
  // Waits for at least that many messages, but returns all that have arrived, so a surplus one
  // makes the comparison fail.
  const gehoert = async (anzahl: number) => {
    const alle = await seite.waitForFunction((n) => {
      const { gehoert } = window as unknown as { gehoert: unknown[] };
      return gehoert.length >= n ? gehoert : undefined;
    }, anzahl);
    return (await alle.jsonValue()) ?? [];
  };
  assert.deepEqual(await gehoert(1), [{ typ: 'vl-webseite-bereit' }]);

  const rahmen = seite.frameLocator('iframe');
  // Sent before the new content on purpose: the choice has to outlast the drawing that follows,
  // which the wait for `#kontakt.ws-gewaehlt` checks.
  await senden({ typ: 'vl-webseite-zeige', id: 'kontakt' });
  const texte = { ...WEBSEITE.texte, titel: 'Neu' };
  const kontakt = { ...WEBSEITE.kontakt, telefon: '0431 1', instagram: 'nordlicht' };
  await senden({ typ: 'vl-webseite', daten: { webseite: { ...WEBSEITE, texte, kontakt } } });
  await rahmen.getByRole('heading', { level: 1, name: 'Neu' }).waitFor();
  await rahmen.locator('#kontakt.ws-gewaehlt').waitFor();
  await rahmen.getByText('Noch keine Bilder in der Galerie.').waitFor();

  // A click on a link must neither leave the page nor report a section. The heading is clicked
  // afterwards, so its message would come third if the link had sent one.
  await rahmen.getByRole('link', { name: '@nordlicht' }).click();
  await rahmen.getByRole('heading', { level: 1 }).click();
  assert.deepEqual((await gehoert(2)).slice(1), [{ typ: 'vl-webseite-klick', id: 'aufmacher' }]);
  assert.equal(seite.context().pages().length, 1);
  assert.deepEqual(fehler, []);
});
