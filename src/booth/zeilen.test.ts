/*
 * Writes rows of the settings screen through their own route and checks what the booth page then
 * does: which backgrounds it offers, which texts it shows and when a picture may be retaken. The
 * rows stay in force, so later steps run with the earlier values.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';
import { gesagt } from '../../test/browser.ts';

test('the booth does what the rows of the settings screen say', async () => {
  const eigenes = { name: 'Scheune', url: '/medien/scheune.jpg' };
  const { box, seite, fenster, aufnehmen, einstellen, schirm, tippen } = await boothprobe();
  const { motive } = box.settings.greenscreen;
  await einstellen({ greenscreen: { enabled: true, motive: [...motive, eigenes] } });
  let stand = 0;
  // The counter gives the party a new name each time, so the second write is a real change that
  // reaches the page after the rows.
  const zeilen = async (werte: object) => {
    await box.fragen('PUT', '/api/einstellungen/spec', { werte });
    await einstellen({ eventName: `Feier ${++stand}` });
  };
  const hintergruende = () => seite.locator('#hgRow button').allTextContents();
  const wahl = 'effekte-freistellung.hintergruende';
  // The two on top are the operator's own picture and `Wie im Raum`, which uses no motif.
  assert.equal((await hintergruende()).length, motive.length + 2);
  await zeilen({ [`${wahl}.nur-eigene-bilder-anbieten`]: true });
  assert.deepEqual(await hintergruende(), ['Wie im Raum', 'Scheune']);
  await zeilen({ [`${wahl}.gast-darf-hintergrund-waehlen`]: false });
  assert.deepEqual(await hintergruende(), []);

  await zeilen({
    'aufnahme-ablauf.ablauf.bilder-pro-sitzung': 2,
    'sprache-texte.booth-texte.auswahl-der-aufnahmeart': 'Was möchtet ihr?',
    'sprache-texte.booth-texte.druck-laeuft': 'Gleich in der Hand',
    'sprache-texte.booth-texte.danke': 'Merci',
  });
  assert.equal(await seite.textContent('#startScreen .titel'), 'Was möchtet ihr?');
  await aufnehmen('photo');
  // With two pictures per session, the first can be retaken and the second can't.
  assert.equal(await seite.isVisible('#retakeBtn'), true);
  await aufnehmen('photo');
  assert.equal(await seite.isVisible('#retakeBtn'), false);
  await tippen('printBtn');
  await gesagt(seite, 'Gleich in der Hand');
  await tippen('keepBtn');
  await schirm('qrScreen');
  await tippen('newRound');
  await seite.waitForSelector('.danke-text:text-is("Merci")', { state: 'attached' });

  await aufnehmen('photo');
  // The new round has started the count afresh.
  assert.equal(await seite.isVisible('#retakeBtn'), true);
  await fenster.evaluate((f) => f.show('attractScreen'));
  await zeilen({ 'ausgabe-teilen.nach-der-aufnahme.loeschen-wiederholen': false });
  await aufnehmen('photo');
  // With its row off, the button is missing although a second picture would be allowed.
  assert.equal(await seite.isVisible('#retakeBtn'), false);
});
