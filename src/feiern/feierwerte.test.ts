/*
 * Follows a changed setting to where it lands: with the box, with the party that runs, or with the
 * next planned one. Each test sets up a box of its own, makes a party through `/api/projekte` and
 * saves from the pages or, in the last test, straight through `/api/settings/feier`. Two views
 * then tell the outcome: `b.settings` is what the box keeps for all parties,
 * `b.einstellungen.wirksam()` what is in force with the running party laid over it. The steps of a
 * test build on each other, so moving one changes the values expected further down.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';

const FEIER = 'Hochzeit Anna & Ben';
/**
 * Playwright looks for this text within the button's name, so finding the button also proves that
 * the page knows which party it would save for.
 */
const FUER_SIE = { name: `Nur für „${FEIER}“ speichern` };

/**
 * `sofort` lets the party run as soon as the request is answered, so a test can read its values or
 * its key right away. What is passed here belongs to the party; the box keeps its own values.
 */
async function mitFeier(einstellungen: object) {
  const b = await testbox({ settings: { eingerichtet: true } });
  await b.fragen('POST', '/api/projekte', { name: FEIER, start: 'sofort', einstellungen });
  return b;
}

test('an editor changes the running party alone, and only what somebody changed in it', async () => {
  const b = await mitFeier({ countdown: 5, attract: { hint: 'Küsst euch' }, texte: { a: 'eins' } });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/willkommen-editor.html`);
  await seite.getByRole('button', { name: '4 Countdown' }).click();

  // The editor shows what the box has, which may be just what the party needs.
  await seite.getByRole('button', FUER_SIE).click();
  // Nothing has been changed on the page yet, so the button asks first. The party had 5 and takes
  // over the 3 that the editor shows.
  await seite.getByRole('dialog').getByText('Für diese Feier speichern').click();
  await gesagt(seite, `Gespeichert für „${FEIER}“`);
  assert.equal(b.einstellungen.wirksam().countdown, 3);

  // Now there is a change, and the save goes through without the dialog.
  await seite.getByRole('slider').first().fill('8');
  await seite.getByRole('button', FUER_SIE).click();
  await gesagt(seite, `Gespeichert für „${FEIER}“`);
  const { countdown, attract, texte } = b.einstellungen.wirksam();
  // The hint and the text come from the start of the party and must outlast a save of the
  // countdown. Nobody passed the headline: it is the party's name.
  assert.deepEqual(
    [countdown, attract, texte],
    [8, { headline: FEIER, hint: 'Küsst euch' }, { a: 'eins' }],
  );
  // The next save for the box must not give all parties what was meant for this one.
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  // `exact` is needed because the button for the party has "speichern" in its name too, and
  // Playwright would find both.
  await seite.getByText('Gespeichert. Die Box zeigt es beim nächsten Laden.').waitFor();
  assert.equal(b.settings.countdown, 3);
  assert.deepEqual(fehler, []);
});

test('a party gets what an open page saved since it began, and each change once', async () => {
  const b = await testbox({ settings: { eingerichtet: true } });
  const { seite } = await neueSeite();
  const geben = async () => {
    await seite.getByRole('button', FUER_SIE).first().click();
    await gesagt(seite, `Gespeichert für „${FEIER}“`);
  };
  // The page is opened before the party exists, so it has to learn of it while it stands open.
  await seite.goto(`${b.basis}/willkommen-editor.html`);
  await seite.getByRole('button', { name: '4 Countdown' }).click();
  const einstellungen = { countdown: 5, texte: { a: 'eins' } };
  await b.fragen('POST', '/api/projekte', { name: FEIER, start: 'sofort', einstellungen });
  await seite.getByRole('slider').first().fill('8');
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  await seite.getByRole('button', FUER_SIE).first().click();
  await gesagt(seite, 'Für die Box und alle anderen gilt es auch noch.');
  // Saving for the box alone would leave the party at its own 5. The second button brings the 8
  // there as well, and the box keeps it.
  assert.deepEqual([b.einstellungen.wirksam().countdown, b.settings.countdown], [8, 8]);

  await seite.goto(`${b.basis}/einstellungen.html#sprache-texte.booth-texte.danke`);
  const danke = seite.getByLabel('Danke');
  await danke.fill('Danke');
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  await gesagt(seite, 'Einstellungen gespeichert');
  await geben();
  await danke.fill('Danke euch');
  await geben();
  await seite.getByLabel('Druck läuft').fill('Lacht!');
  await geben();
  // The box was given "Danke", the party later "Danke euch". If saving the other field sent the
  // earlier change along once more, "Danke" would be back here.
  assert.equal(b.einstellungen.wirksam().texte['ergebnis.danke'], 'Danke euch');

  // On the way through the wizard, the box must not get it too.
  await seite.goto(`${b.basis}/einrichten.html`);
  const weiter = seite.getByRole('button', { name: 'Weiter' });
  await weiter.click();
  await seite.getByRole('switch', { name: 'GIF' }).click();
  await geben();
  await weiter.click();
  // Waits for the next step of the wizard: had "Weiter" saved the switch for the box too, its GIF
  // mode would be off below.
  await seite.getByRole('heading', { name: 'Drucken?' }).waitFor();
  const { modes } = b.einstellungen.wirksam();
  assert.deepEqual([modes.gif, b.settings.modes.gif], [false, true]);
});

test('a party gets only what was changed on this page, and its own calls stay', async () => {
  const b = await testbox({
    settings: {
      eingerichtet: true,
      lockruf: { enabled: true, texte: ['Firma', 'Hallo'], pause: 9 },
    },
  });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/willkommen-editor.html#warten`);
  const einstellungen = {
    attract: { hint: 'Küsst euch' },
    lockruf: { enabled: true, texte: ['Tanzt mit'], pause: 30 },
  };
  await b.fragen('POST', '/api/projekte', { name: FEIER, start: 'sofort', einstellungen });
  await seite.reload();
  const rufe = seite.getByRole('textbox');
  // Replaces "Hallo", the second of the box's calls. "Firma" stays untouched and so must not reach
  // the party.
  await rufe.filter({ visible: true }).nth(1).fill('Kommt her');
  // Meanwhile somebody else changes the same block, for all parties.
  await b.fragen('PUT', '/api/settings', { lockruf: { pause: 20 }, attract: { hint: 'Los' } });
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  await seite.getByText(/Gespeichert. Die Box zeigt es nach/).waitFor();
  assert.deepEqual(b.settings.lockruf.texte, ['Firma', 'Kommt her']);
  await seite.getByRole('button', FUER_SIE).click();
  await gesagt(seite, `Gespeichert für „${FEIER}“`);
  const { attract, lockruf } = b.einstellungen.wirksam();
  // The changed call is put in front of the party's own one. The pause stays at the party's 30,
  // neither the 9 the box began with nor the 20 set meanwhile, and "Los" does not displace its
  // hint.
  assert.deepEqual(
    [attract.hint, lockruf],
    ['Küsst euch', { enabled: true, texte: ['Kommt her', 'Tanzt mit'], pause: 30 }],
  );
  assert.deepEqual(fehler, []);
});

test('what is made for the next planned party greets there alone, whoever celebrates meanwhile', async () => {
  const b = await mitFeier({ attract: { hint: 'Küsst euch' } });
  const { hint } = b.settings.attract;
  // A day this far ahead keeps the party planned until the test starts it by hand.
  const wunsch = { name: 'Lena & Tom', datum: '2099-06-06', start: 'tag', ausAktuell: false };
  const { id } = (await b.fragen('POST', '/api/projekte', wunsch)).antwort.projekt;
  const { seite, fehler } = await neueSeite();
  const schreiben = async (wo: string, text: string) => {
    await seite.goto(`${b.basis}/einstellungen.html#sprache-texte.booth-texte.startbildschirm`);
    // The second call goes to the same address with a `#` part, which the browser takes as a jump
    // within the page. Without the reload it would still show the state from before the first
    // party ended.
    await seite.reload();
    await seite.getByText('ls Nächstes feiert „Lena & Tom“').waitFor();
    await seite.getByLabel(wo).fill(text);
    await seite.getByRole('button', { name: 'Nur für „Lena & Tom“ speichern' }).click();
    await gesagt(seite, 'Gespeichert für „Lena & Tom“');
  };
  await schreiben('Startbildschirm', 'Lena & Tom sagen Ja');
  assert.equal(b.einstellungen.wirksam().attract.hint, 'Küsst euch');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  await schreiben('Danke', 'Danke von uns beiden');
  // No party runs now, yet the text is kept for the planned one: the box has its old hint and
  // still no texts of its own.
  assert.deepEqual([b.einstellungen.wirksam().attract.hint, b.settings.texte], [hint, {}]);
  await b.fragen('POST', `/api/projekte/${id}/aktivieren`);
  const { attract, texte } = b.einstellungen.wirksam();
  assert.deepEqual(attract, { headline: 'Lena & Tom', hint: 'Lena & Tom sagen Ja' });
  assert.equal(texte['ergebnis.danke'], 'Danke von uns beiden');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(b.einstellungen.wirksam().attract.hint, hint);
  assert.deepEqual(fehler, []);
});

test('a party takes rows and parts of the settings as the box would, and only while it runs', async () => {
  const b = await mitFeier({ texte: { a: 'eins', b: 'zwei' } });
  const feier = b.einstellungen.eventKennung;
  // `teil` comes last, so a call can put another key in place of the running party's.
  const senden = async (teil: object) =>
    (await b.fragen('PUT', '/api/settings/feier', { feier, ...teil })).status;

  const zeilen = {
    'sprache-texte.booth-texte.startbildschirm': 'Nur heute',
    'sprache-texte.booth-texte.danke': 'Danke euch',
  };
  // Rows go by their place in the settings, `werte` by the shape of the settings themselves.
  // `null` takes a text away: of `a` and `b`, only `b` is left.
  assert.equal(await senden({ zeilen, werte: { texte: { a: null } } }), 200);
  const { attract, texte } = b.einstellungen.wirksam();
  assert.equal(attract.hint, 'Nur heute');
  assert.deepEqual(texte, { b: 'zwei', 'ergebnis.danke': 'Danke euch' });
  assert.equal(b.settings.attract.hint, 'BERÜHREN ZUM STARTEN');

  // The second body pairs a valid hint with a countdown out of range. The hint must still be "Nur
  // heute" afterwards, so a body is refused as a whole.
  const unpassend = [
    { werte: { drucker: 'x', netz: {} } },
    { werte: { attract: { hint: 'x' }, countdown: 99 } },
    { zeilen: { 'aufnahme-ablauf.bewegung.gif-tempo': -5 } },
  ];
  for (const teil of unpassend) assert.equal(await senden(teil), 400);
  assert.equal(b.einstellungen.wirksam().attract.hint, 'Nur heute');

  // Of the occasion before, nothing stays that the box happens to have like the new one.
  const bisher = { anlass: 'hochzeit', partikel: { enabled: true, stil: 'herzen' } };
  assert.equal(await senden({ werte: bisher }), 200);
  // This body names neither particles nor calls. The new occasion itself has to switch the hearts
  // off and bring its own calls.
  assert.equal(await senden({ werte: { anlass: 'halloween', countdown: 7 } }), 200);
  const { lockruf, partikel, countdown } = b.einstellungen.wirksam();
  assert.deepEqual([partikel.enabled, countdown], [false, 7]);
  assert.match(String(lockruf.texte), /Komm näher/);

  assert.equal(await senden({ feier: 'pr_andere', werte: { countdown: 4 } }), 409);
  await b.fragen('POST', '/api/projekte/deaktivieren', {});
  // The key is the right one, but its party has ended: a late save is refused just like one for a
  // stranger's key.
  assert.equal(await senden({ werte: { countdown: 4 } }), 409);

  // What the operator's account has prepared, it would bring again with its next answer.
  b.einstellungen.eventUebernehmen({ id: 'ev_1', name: 'Gala', einstellungen: { countdown: 5 } });
  // Asks directly, since `senden` hands back the status alone and the message counts here. The key
  // is that of the running event, so the refusal comes from where the event was made.
  const { status, antwort } = await b.fragen('PUT', '/api/settings/feier', {
    feier: 'ev_1',
    werte: { countdown: 4 },
  });
  assert.deepEqual(
    [status, antwort.error],
    [409, '„Gala“ kommt aus deinem Konto. Ändere sie dort.'],
  );
});
