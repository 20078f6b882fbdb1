/*
 * Opens the booth page as a preview and checks that its screens are filled although there is
 * neither a camera stream nor a capture. An editor steers it through window messages, and what
 * they set outlasts the settings that the box sends later. The steps build on each other: texts
 * and modes sent in the middle are still checked after the box has changed its own.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

test('an editor sees every screen filled, and the box knows no booth', async () => {
  const { box, seite, fenster, schirm, fehler } = await boothprobe({
    frage: '?vorschau=1&optik=studio',
  });
  // The page is connected as `vorschau` and nothing else, so it doesn't count as a booth.
  assert.deepEqual(box.hub.clientRoles(), { vorschau: 1 });
  assert.equal(await fenster.evaluate((f) => f.stream), null);

  await fenster.evaluate((f) => f.show('reviewScreen'));
  assert.match((await seite.getAttribute('#reviewMedia', 'src')) ?? '', /^data:image\/jpeg/);
  await fenster.evaluate((f) => f.show('qrScreen'));
  assert.match((await seite.getAttribute('#dlQr', 'src')) ?? '', /gallery\.html/);
  assert.equal(await fenster.evaluate((f) => f.lastCapture), null);

  // Dispatches the event by hand because a real `postMessage` wouldn't let the test choose the
  // origin. Without one given, it is the page's own.
  const sagen = (botschaft: object, ursprung?: string) =>
    fenster.evaluate(
      (f, [data, origin]) =>
        f.dispatchEvent(new MessageEvent('message', { data, origin: origin ?? f.origin })),
      [botschaft, ursprung] as const,
    );
  // A message from a foreign origin must have no effect; the same one from the page's own origin
  // works below.
  await sagen({ typ: 'vl-abschluss', abschluss: { text: 'Bis bald' } }, 'https://fremd.invalid');
  assert.equal(await seite.locator('#dankeSchicht').count(), 0);
  await sagen({ typ: 'vl-abschluss', abschluss: { text: 'Bis bald' } });
  assert.equal(await seite.textContent('.danke-text'), 'Bis bald');

  await sagen({
    typ: 'vl-uxp',
    werte: {
      texte: { 'modus.photo.name': 'Ein Bild', 'ergebnis.nochmal': 'Noch eins' },
      modes: { photo: true, gif: false },
      aktionen: { liste: ['nochmal'], gross: 'nochmal' },
      partikel: { enabled: true, stil: 'schnee' },
    },
  });
  const partikel = seite.locator('#liveScreen #partikelCanvas');
  await fenster.evaluate((f) => f.show('liveScreen'));
  assert.equal(await partikel.count(), 1);
  await sagen({ typ: 'vl-uxp', werte: { partikel: { enabled: false } } });
  assert.equal(await partikel.count(), 0);
  // What the box sends meanwhile takes none of it away.
  await box.fragen('PUT', '/api/settings', { attract: { headline: 'Anna' }, modes: { gif: true } });
  // The new headline proves that the box's settings have reached the page; checked earlier, the
  // next lines would pass without meaning anything.
  await seite.locator('#attractTitle', { hasText: /Anna/ }).waitFor({ state: 'attached' });
  assert.match((await seite.textContent('[data-mode="photo"]')) ?? '', /^\s*Ein Bild/);
  // The editor turned gif off and the box turned it on afterwards; the editor's word holds.
  assert.equal(await seite.getAttribute('[data-mode="gif"]', 'hidden'), '');
  await fenster.evaluate((f) => f.show('reviewScreen'));
  // `innerText` follows the style sheet's capitals, hence the comparison in lower case.
  assert.equal(
    (await seite.locator('#aktionsReihe').innerText()).trim().toLowerCase(),
    'noch eins',
  );
  assert.equal(await seite.getAttribute('body', 'data-optik'), 'studio', 'not the stored look');

  const stil = () => fenster.evaluate((f) => f.SETTINGS.countdownStyle);
  const vorher = await stil();
  // The handle keeps the list in the page, so `jsonValue` later reads what was added after this
  // call. The countdown is wrapped, not replaced, and really runs.
  const gezaehlt = await fenster.evaluateHandle((f) => {
    const laeufe: string[] = [];
    const { play } = f.VelmarisCountdowns!;
    const merken: typeof play = (ort, optionen) => {
      laeufe.push(`${document.body.dataset.schirm} ${optionen?.style} ${optionen?.from}`);
      return play(ort, optionen);
    };
    f.VelmarisCountdowns = { ...f.VelmarisCountdowns!, play: merken };
    return laeufe;
  });
  await sagen({ typ: 'vl-countdown', stil: 'pop', sekunden: -2 });
  // The -2 seconds sent become a countdown from 1.
  assert.deepEqual(await gezaehlt.jsonValue(), ['countScreen pop 1']);
  await schirm('attractScreen');
  // The style was meant for that one countdown and must not stay in the settings.
  assert.equal(await stil(), vorher);
  assert.deepEqual(fehler, []);
});
