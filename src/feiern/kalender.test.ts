/*
 * Plays parties through from creation to end: start by hand or by day, takeover by the next one,
 * copies, print sheets, and orders from the account. Every test builds a box of its own with
 * `testbox`, sends requests with `fragen` and compares answers with what the box then holds or
 * prints. The clock is mocked for all tests together, so time passes only where a test hands a
 * moment to `automatik` or moves the clock with `setTime`. A restart gives back a new box, and the
 * test has to go on with that one.
 */
import assert from 'node:assert/strict';
import { writeFileSync } from 'node:fs';
import { mock, test } from 'node:test';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';

// The day does not change under the tests, nor does the box look into its calendar by itself.
mock.timers.enable({ apis: ['Date', 'setInterval'], now: Date.now() });

/**
 * Gives back the answer alone and drops the status, so a refused wish shows only in the missing
 * `projekt`. Tests about refusals call `fragen` themselves.
 */
const anlegen = async (box: Testbox, wunsch: object) =>
  (await box.fragen('POST', '/api/projekte', wunsch)).antwort;
/**
 * Without a query this is the value in force, the party's before the device's. With `?geraet=1` it
 * is the device's own, which a running party leaves alone.
 */
const countdown = async (box: Testbox, query = '') =>
  (await box.fragen('GET', `/api/settings${query}`)).antwort.countdown;

/** A local day as the projects write it, and an hour of it. */
const tag = (inTagen: number) => {
  // Reads the mocked clock, so a test that moves the clock with `setTime` moves these days too.
  const zeit = new Date();
  // `setDate` carries over the end of a month: the 31st plus 1 becomes the 1st of the next, and
  // negative steps go back the same way.
  zeit.setDate(zeit.getDate() + inTagen);
  const zwei = (zahl: number) => String(zahl).padStart(2, '0');
  // Put together from local parts, because `toISOString` gives the day in UTC, which near midnight
  // can be another one. Months count from 0, hence the 1.
  return `${zeit.getFullYear()}-${zwei(zeit.getMonth() + 1)}-${zwei(zeit.getDate())}`;
};
/**
 * A date with a time but no zone is read as local time, so `um(1, '12:00')` is noon tomorrow where
 * the test runs.
 */
const um = (inTagen: number, uhrzeit: string) => new Date(`${tag(inTagen)}T${uhrzeit}`);

test('a party starts, survives a restart and ends; the device keeps its own settings', async () => {
  let box = await testbox();
  // The wish is untidy on purpose: the name has outer spaces and a line break, and `printer` is a
  // setting that a party cannot bring. Below, the name comes out as `Mias Hochzeit` and the
  // printer stays null.
  const { projekt, aktiv } = await anlegen(box, {
    name: ' Mias\nHochzeit ',
    start: 'sofort',
    einstellungen: { countdown: 8, printer: 'fremd' },
  });
  assert.equal(projekt.name, 'Mias Hochzeit');
  assert.equal(aktiv, projekt.id);
  assert.deepEqual([await countdown(box), await countdown(box, '?geraet=1')], [8, 3]);

  // The party must come back as the running one from what was stored: the countdown is still 8,
  // not the device's 3.
  box = await box.neustart();
  const { antwort } = await box.fragen('GET', '/api/settings');
  assert.deepEqual(
    [antwort.countdown, antwort.eventName, antwort.printer],
    [8, 'Mias Hochzeit', null],
  );
  // A running party cannot be deleted. The same request gets 200 at the end of the test, once the
  // party has been ended.
  assert.equal((await box.fragen('DELETE', `/api/projekte/${projekt.id}`)).status, 409);

  await box.fragen('PUT', `/api/projekte/${projekt.id}`, { einstellungen: { countdown: 6 } });
  assert.equal(await countdown(box), 6);
  await box.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(await countdown(box), 3);
  // Ending turns `start` from `sofort` into `bereit`, so the party waits for a hand. Its edited
  // countdown of 6 stays with it, although the device is back at 3.
  const { antwort: danach } = await box.fragen('GET', `/api/projekte/${projekt.id}`);
  assert.deepEqual(
    [danach.start, danach.aktiv, danach.einstellungen.countdown],
    ['bereit', false, 6],
  );
  assert.equal((await box.fragen('DELETE', `/api/projekte/${projekt.id}`)).status, 200);
});

test('a party that another one took over from is edited and ended without touching that one', async () => {
  const box = await testbox();
  const { projekt: gestern } = await anlegen(box, { name: 'Gestern', start: 'sofort' });
  // `sofort` starts this one while the other still runs, which ends the first without a request of
  // its own.
  const { projekt: heute } = await anlegen(box, { name: 'Heute', start: 'sofort' });
  const { antwort } = await box.fragen('GET', `/api/projekte/${gestern.id}`);
  // Sent back exactly as it was read, so that saving a new name does not count as choosing a
  // start.
  const { start } = antwort;
  await box.fragen('PUT', `/api/projekte/${gestern.id}`, { name: 'Gestern abend', start });
  // Names the party it means. Where that is not the running one, the box answers 409 instead of
  // ending whichever runs, as the check of `aktiv` after it shows.
  const beenden = ({ id }: { id: string }) =>
    box.fragen('POST', '/api/projekte/deaktivieren', { id });
  assert.equal((await beenden(gestern)).status, 409);
  assert.equal(box.projekte.liste().aktiv, heute.id);
  assert.equal((await beenden(heute)).status, 200);
});

test('a party that was ended today lies ready, whoever corrects its name; one only tried out keeps its day', async () => {
  const box = await testbox();
  const speichern = async (datum: string) => {
    const { projekt } = await anlegen(box, { name: 'Ana', datum, start: 'tag' });
    await box.fragen('POST', `/api/projekte/${projekt.id}/aktivieren`);
    await box.fragen('POST', '/api/projekte/deaktivieren');
    // The dialog sends what it was opened with.
    const { start } = (await box.fragen('GET', `/api/projekte/${projekt.id}`)).antwort;
    const wunsch = { name: 'Anna', datum, start };
    const { antwort } = await box.fragen('PUT', `/api/projekte/${projekt.id}`, wunsch);
    return [antwort.projekt.start, antwort.aktiv, antwort.hinweis];
  };
  // Both were started by hand and ended at once. On its own day that was the party, so it falls to
  // `bereit`; a day ahead it was a trial, and `tag` stays so that it still starts tomorrow.
  // `aktiv` is null both times: correcting the name starts nothing.
  assert.deepEqual(await speichern(tag(0)), ['bereit', null, '']);
  assert.deepEqual(await speichern(tag(1)), ['tag', null, '']);
});

test('a project of today starts by itself and ends at noon of the next day', async () => {
  const box = await testbox();
  const { projekt } = await anlegen(box, { name: 'Heute', datum: tag(0), start: 'tag' });
  const { automatik, liste } = box.projekte;
  assert.deepEqual([projekt.aktiv, projekt.selbstGestartet], [true, true]);
  // `automatik` judges the moment it is given and says what it did: an empty text for nothing,
  // else `beendet` or `gestartet`. The limit is exact: 11:59 still runs, 12:00 ends.
  assert.equal(automatik(um(1, '11:59')), '');
  assert.equal(automatik(um(1, '12:00')), 'beendet');
  assert.deepEqual([liste().aktiv, liste().liste[0]?.start], [null, 'bereit']);

  // Ended by hand, it stays ended that day, unless it is chosen anew.
  await box.fragen('PUT', `/api/projekte/${projekt.id}`, { start: 'tag' });
  await box.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(automatik(), '');
  // The party lay at `bereit` after its end, so `tag` is a new choice here and starts it at once.
  await box.fragen('PUT', `/api/projekte/${projekt.id}`, { start: 'tag' });
  assert.equal(liste().aktiv, projekt.id);

  // Edited while it runs, it was not chosen anew.
  await box.fragen('PUT', `/api/projekte/${projekt.id}`, { start: 'tag', name: 'Heute abend' });
  // The save before this repeated the `tag` that the running party already had. If that counted as
  // a new choice, `automatik` would start the party again right after this end.
  await box.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(automatik(), '');

  // Started by hand, it ends by hand; the next day's party takes its place all the same.
  await box.fragen('POST', `/api/projekte/${projekt.id}/aktivieren`);
  // Three days on, noon of the next day is long past, but that limit holds only for a party that
  // started by itself.
  assert.equal(automatik(um(3, '18:00')), '');
  const morgen = await anlegen(box, { name: 'Morgen', datum: tag(1), start: 'tag' });
  assert.equal(automatik(um(1, '05:59')), '');
  // From six in the morning of its day the planned party takes over, even from one that was
  // started by hand; a minute earlier it does not.
  assert.equal(automatik(um(1, '06:00')), 'gestartet');
  assert.equal(liste().aktiv, morgen.projekt.id);
});

test('of two parties on one day, the second begins when the first was ended', async () => {
  const jetzt = Date.now();
  // A fixed hour makes the outcome independent of when the tests run, and puts 18:00 of the same
  // day ahead of the clock.
  mock.timers.setTime(um(0, '10:00').getTime());
  const box = await testbox();
  const { automatik, liste } = box.projekte;
  const { projekt: brunch } = await anlegen(box, { name: 'Brunch', datum: tag(0), start: 'tag' });
  const { projekt: gala, hinweis } = await anlegen(box, {
    name: 'Gala',
    datum: tag(0),
    start: 'tag',
  });
  assert.match(hinweis, /sobald du „Brunch“ beendest/);
  // Asks for the list afresh on each call, since `wartet` changes as soon as a party starts or
  // ends.
  const gelistet = async (id: string) =>
    (await box.fragen('GET', '/api/projekte')).antwort.liste.find(
      (eines: { id: string }) => eines.id === id,
    );
  assert.deepEqual(
    [(await gelistet(brunch.id)).wartet, (await gelistet(gala.id)).wartet],
    ['', hinweis],
  );
  // The second party's day has come, yet it does not push out the first: both started by their
  // day, so only an end makes room.
  assert.equal(automatik(um(0, '18:00')), '');
  assert.equal(liste().aktiv, brunch.id);
  const beenden = async () =>
    (await box.fragen('POST', '/api/projekte/deaktivieren')).antwort.aktiv;
  // The answer to ending already names the next party as `aktiv`, without a call of `automatik`.
  // The second end finds nobody waiting and gives null.
  assert.equal(await beenden(), gala.id);
  assert.equal((await gelistet(brunch.id)).wartet, '', 'it has had its start');
  assert.equal(await beenden(), null);
  // The clock is shared with the tests that follow, so it goes back to where it stood.
  mock.timers.setTime(jetzt);
});

test('the template that a project names prints, whatever it was made from', async () => {
  let box = await testbox();
  const eigene = box.settings.active.single;
  const andere = box.vorlagen.liste.find(({ kind, id }) => kind === 'single' && id !== eigene);
  // The wish gives the template's name, not its id; the checks below find its id in force.
  const a = await anlegen(box, { name: 'A', vorlage: andere?.name, start: 'sofort' });
  assert.equal(a.hinweis, '');
  const druckt = () => box.einstellungen.wirksam().active.single;
  // The sheet goes into the device's own settings as well, not only into what is in force. That is
  // why the box has to remember the earlier one for the time after the party.
  assert.deepEqual([druckt(), box.settings.active.single], [andere?.id, andere?.id]);
  // The restart in between shows that the earlier sheet is stored: the new box still returns to it
  // when the party ends.
  box = await box.neustart();
  await box.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(druckt(), eigene, 'the next party does not print on the sheet of this one');
  await box.fragen('POST', `/api/projekte/${a.projekt.id}/aktivieren`);
  const dritte = box.vorlagen.liste.findLast(({ kind }) => kind === 'single')?.id;
  await box.fragen('POST', `/api/templates/${dritte}/activate`);
  assert.equal(druckt(), dritte, 'chosen during the party, it prints at once');
  const messe = { anlass: 'messe' };
  await anlegen(box, { name: 'M', start: 'sofort', ausAktuell: false, einstellungen: messe });
  assert.equal(druckt(), 'anl-messe-karte', 'without a wish, the sheets of its occasion');
  await box.fragen('POST', `/api/templates/${dritte}/activate`);
  assert.equal(druckt(), dritte);
  // An unknown template does not refuse the party: the answer carries a hint that names what is
  // missing.
  const fehlt = await anlegen(box, { name: 'B', vorlage: 'Gibt es nicht', start: 'sofort' });
  assert.equal(fehlt.hinweis, 'Druck-Layout „Gibt es nicht“ gibt es auf dieser Box nicht');
});

test('a party whose own sheet was deleted since prints on one that is there', async () => {
  const box = await testbox();
  const { active } = box.settings;
  const blatt = { ...box.vorlagen.liste.find(({ id }) => id === active.single), id: '' };
  const { template } = (await box.fragen('POST', '/api/templates', blatt)).antwort;
  const einstellungen = { active: { ...active, single: template.id } };
  const { projekt } = await anlegen(box, { name: 'Anna & Jonas', einstellungen });
  // The sheet can be deleted although a party names it, so starting that party has to cope with an
  // id that leads nowhere. It then prints on the device's sheets.
  assert.equal((await box.fragen('DELETE', `/api/templates/${template.id}`)).status, 200);
  await box.fragen('POST', `/api/projekte/${projekt.id}/aktivieren`);
  assert.deepEqual(box.einstellungen.wirksam().active, active);
});

test('a sheet for a series prints it, also where a party was given it for single pictures', async () => {
  const box = await testbox();
  const { active } = box.settings;
  const reihe = box.vorlagen.liste.findLast(({ kind }) => kind === 'strip')!.id;
  // Puts the id of a strip sheet where the one for single pictures belongs. The start sorts it by
  // its kind: it lands under `strip`, and `single` stays the device's.
  const einstellungen = { active: { ...active, single: reihe } };
  await anlegen(box, { name: 'Anna & Jonas', start: 'sofort', einstellungen });
  const { single } = active;
  assert.deepEqual(box.einstellungen.wirksam().active, { single, strip: reihe });
});

test('the sheet of a party goes with it, also when the own one was deleted meanwhile', async () => {
  const box = await testbox();
  const { single } = box.settings.active;
  const blatt = { ...box.vorlagen.liste.find(({ id }) => id === single), id: '' };
  const neuesBlatt = async (name: string) => {
    const { template } = (await box.fragen('POST', '/api/templates', { ...blatt, name })).antwort;
    return template.id;
  };
  const eigene = await neuesBlatt('Eigenes');
  // Makes this sheet the box's own before the party begins, so it is the one to return to. It is
  // deleted during the party, and the box ends on the sheet it had at the very start.
  await box.fragen('POST', `/api/templates/${eigene}/activate`);
  const vorlage = await neuesBlatt('Anna & Jonas');
  await anlegen(box, { name: 'Anna & Jonas', vorlage, start: 'sofort', ausAktuell: false });
  assert.equal((await box.fragen('DELETE', `/api/templates/${eigene}`)).status, 200);
  await box.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(box.settings.active.single, single);
});

test('a party that takes over what the box shows is one of that occasion', async () => {
  const box = await testbox({ settings: { anlass: 'messe' } });
  const { projekt } = await anlegen(box, { name: 'Mia', anlass: 'hochzeit', ausAktuell: false });
  // `einfangen` copies what the box shows into the party. The occasion comes along, so `messe`
  // replaces the `hochzeit` it was made with.
  const { antwort } = await box.fragen('POST', `/api/projekte/${projekt.id}/einfangen`);
  assert.equal(antwort.projekt.anlass, 'messe');
});

test('a sheet that a party took over from the box is its own, and the box prints on as before', async () => {
  const box = await testbox();
  const { active: anfangs } = box.settings;
  const vorbild = { ...box.vorlagen.liste.find(({ id }) => id === anfangs.single), id: '' };
  // Makes a sheet and chooses it on the box at once, as an operator does who designs for a coming
  // party. `uebernehmen` then hands it to that party.
  const blatt = async (name: string) => {
    const { template } = (await box.fragen('POST', '/api/templates', { ...vorbild, name })).antwort;
    await box.fragen('POST', `/api/templates/${template.id}/activate`);
    return template.id;
  };
  const uebernehmen = async ({ id }: { id: string }) =>
    (await box.fragen('POST', `/api/projekte/${id}/einfangen`)).antwort.hinweis;
  const druckt = () => box.einstellungen.wirksam().active.single;
  const { projekt: samstag } = await anlegen(box, { name: 'Samstag', ausAktuell: false });

  const namen = await blatt('Anna & Jonas');
  // Once the party owns the sheet, the box goes back to the one before and says so. The hint stays
  // empty when there is nothing to give back, as in the second takeover below.
  assert.equal(await uebernehmen(samstag), `Die Box druckt wieder auf „${vorbild.name}“`);
  assert.deepEqual(box.settings.active, anfangs);
  // Taken over once more for a setting that came later, the party keeps its sheet.
  await box.fragen('PUT', '/api/settings', { countdown: 7 });
  assert.equal(await uebernehmen(samstag), '');

  // While another party runs, the sheet for the next one goes through its prints.
  const { projekt: freitag } = await anlegen(box, {
    ...{ name: 'Freitag', start: 'sofort', ausAktuell: false },
  });
  const { projekt: sonntag } = await anlegen(box, { name: 'Sonntag', ausAktuell: false });
  const taufe = await blatt('Taufe');
  assert.equal(druckt(), taufe);
  // Sonntag takes the sheet while Freitag runs, so the prints of Freitag return to the first sheet
  // at once.
  await uebernehmen(sonntag);
  assert.equal(druckt(), anfangs.single);
  // What was chosen for its guests stays with the party that runs, and leaves the box with it.
  const gaeste = await blatt('Firma');
  await uebernehmen(freitag);
  assert.equal(druckt(), gaeste);
  // Starts with null because Freitag still runs. Going through all three and back to null shows
  // that no party leaves its sheet behind for the next or for the box.
  for (const [feier, soll] of [
    [null, anfangs.single],
    [samstag, namen],
    [sonntag, taufe],
    [freitag, gaeste],
    [null, anfangs.single],
  ] as const) {
    box.projekte.aktivieren(feier?.id ?? null);
    assert.equal(druckt(), soll, feier?.name);
  }

  // The one on which the box has printed for weeks was not made for this party.
  const heute = Date.now();
  // The sheet is made and chosen with the clock two weeks back, so it counts as the one in
  // everyday use. The takeover then leaves it on the box and gives no hint.
  mock.timers.setTime(um(-14, '12:00').getTime());
  const haus = await blatt('Haus');
  mock.timers.setTime(heute);
  assert.equal(await uebernehmen(samstag), '');
  assert.equal(box.settings.active.single, haus);
});

test('the copy of a party goes without the sheet and the words that name its hosts', async () => {
  const box = await testbox();
  const { single, strip } = box.settings.active;
  const vorbild = { ...box.vorlagen.liste.find(({ id }) => id === single), id: '' };
  const blatt = async (wunsch: object) =>
    (await box.fragen('POST', '/api/templates', { ...vorbild, ...wunsch })).antwort.template.id;
  const kopieren = async (name: string, blattId: string) => {
    // Mixes words that name the hosts with words that do not, in single texts, a list and a table.
    // `Toms Bilder` has the name with an ending, and the sheet has it in capitals; both must be
    // recognised.
    const einstellungen = {
      active: { single: blattId, strip },
      attract: { headline: 'Lena und Tom', hint: 'Los' },
      willkommen: { unterzeile: 'Tom sagt Ja', tempo: 2 },
      lockruf: { texte: ['Lena wartet', 'Toms Bilder', 'Kommt her'] },
      texte: { 'start.a': 'Willkommen bei Lena', 'start.b': 'Eure Hochzeit' },
    };
    const { projekt } = await anlegen(box, { name, einstellungen, ausAktuell: false });
    const { antwort } = await box.fragen('POST', `/api/projekte/${projekt.id}/duplizieren`, {});
    const kopie = (await box.fragen('GET', `/api/projekte/${antwort.projekt.id}`)).antwort;
    return [kopie.einstellungen, antwort.hinweis];
  };
  const gold = await blatt({ name: 'Gold', line1: 'LENA & TOM' });
  // A single text is emptied, while entries of the list and the table are dropped whole. The sheet
  // for single pictures goes too, and the hint says why; `strip`, `hint` and `tempo` stay
  // untouched.
  assert.deepEqual(await kopieren('Hochzeit Lena & Tom', gold), [
    {
      active: { strip },
      attract: { headline: '', hint: 'Los' },
      willkommen: { unterzeile: '', tempo: 2 },
      lockruf: { texte: ['Kommt her'] },
      texte: { 'start.b': 'Eure Hochzeit' },
    },
    'Ohne „Gold“: Das Blatt nennt die alten Gastgeber',
  ]);
  // Those who celebrate once more have the same names.
  const jaehrlich = { name: 'Lena & Tom', vorlage: 'Gold', ausAktuell: false };
  const { projekt: erstes } = await anlegen(box, jaehrlich);
  const zweites = { name: 'Lena & Tom 2028' };
  // The copy gets its new name with the request. As that still contains the hosts, their sheet may
  // stay and no hint is needed.
  const { antwort } = await box.fragen('POST', `/api/projekte/${erstes.id}/duplizieren`, zweites);
  assert.deepEqual([antwort.projekt.vorlage, antwort.hinweis], ['Gold', '']);

  // Its `attract` has no headline and the other blocks are absent, so clearing out the names must
  // not stumble over missing fields.
  const { projekt: knapp } = await anlegen(box, {
    ...{ name: 'Mia', einstellungen: { attract: { hint: 'Los' } }, ausAktuell: false },
  });
  const { status } = await box.fragen('POST', `/api/projekte/${knapp.id}/duplizieren`, {});
  assert.equal(status, 200);
  const schlicht = await blatt({ name: 'Hochzeit schlicht', line1: 'Unsere Hochzeit' });
  // Party and sheet share only the word `Hochzeit`, which names nobody, so the copy keeps the
  // sheet.
  const [{ active }, hinweis] = await kopieren('Hochzeit Familie Groß', schlicht);
  assert.deepEqual([active.single, hinweis], [schlicht, '']);
});

test('a running party takes over what is set at the box itself, and its guests see it at once', async () => {
  const box = await testbox();
  const { projekt } = await anlegen(box, { name: 'Mia', start: 'sofort' });
  await box.fragen('PUT', '/api/settings', { countdown: 9 });
  // The party took over the countdown of 3 when it was made, and that covers the device's new 9
  // until `einfangen` fetches it.
  assert.equal(await countdown(box), 3);
  await box.fragen('POST', `/api/projekte/${projekt.id}/einfangen`);
  assert.equal(await countdown(box), 9);
  assert.equal(box.einstellungen.wirksam().eventName, 'Mia');
});

test('the last pictures stay with the party at which they were taken', async () => {
  const box = await testbox({ settings: { eventName: 'Samstag' } });
  // Puts the file straight into the folder, so the box does not know of it until it next reads the
  // index.
  const foto = (name: string) => writeFileSync(box.daten.pfad('photos', name), 'x');
  const feierVon = (name: string) => box.fotos.fotoFeierLesen().get(name);
  foto('a.jpg');
  box.fotos.fotoIndexLesen();
  foto('b.jpg');
  // Before the new name holds, the box has to assign the pictures that it has not seen yet.
  // Otherwise `b.jpg` would go to Sonntag. The start and the end of a project below need the same
  // order.
  await box.fragen('PUT', '/api/settings', { eventName: 'Sonntag' });
  assert.equal(feierVon('b.jpg'), 'ev:Samstag');
  foto('c.jpg');
  const { projekt } = await anlegen(box, { name: 'Montag', start: 'sofort' });
  assert.equal(feierVon('c.jpg'), 'ev:Sonntag');
  foto('d.jpg');
  await box.fragen('POST', '/api/projekte/deaktivieren');
  // A project's pictures are kept under its id; without a project, the key is `ev:` and the
  // event's name.
  assert.equal(feierVon('d.jpg'), projekt.id);
});

test('a party that is named on the box does not greet with the last couple', async () => {
  const box = await testbox({ settings: { eventName: 'Hochzeit Anna & Jonas' } });
  // The order matters: the headline has to stand before the name changes, because it is compared
  // with the name that is being replaced.
  const gruss = async (headline: string, eventName: string) => {
    await box.fragen('PUT', '/api/settings', { attract: { headline } });
    await box.fragen('PUT', '/api/settings', { eventName });
    return box.settings.attract.headline;
  };
  // `Anna & Jonas` is part of the old event name, so the new name takes its place. `Zeigt euch`
  // has nothing to do with `Otto wird 60` and stays.
  assert.equal(await gruss('Anna & Jonas', 'Otto wird 60'), 'Otto wird 60');
  assert.equal(await gruss('Zeigt euch', 'Sommerfest'), 'Zeigt euch');
});

test('projects from the account are kept up to date and answered for', async () => {
  const box = await testbox({ settings: { melden: { enabled: true } } });
  const { einspielen, liste, meldung } = box.projekte;
  // `kiosk` is not a setting that a party can bring, so the answer counts 1 setting although two
  // were sent.
  const projekt = {
    id: 'z1',
    name: 'Gala',
    datum: '2099-05-01',
    start: 'tag',
    stand: 'abc',
    einstellungen: { countdown: 4, kiosk: {} },
  };
  assert.equal(
    einspielen({ projekt }),
    'Projekt „Gala“ übernommen (1 Einstellungen), startet am 01.05.2099 von selbst',
  );
  const [eins] = liste().liste;
  // The same account id updates the project instead of adding a second one. The start `x` is none
  // that exists, so `tag` stays.
  assert.match(
    einspielen({
      projekt: { ...projekt, start: 'x', stand: 'def', einstellungen: { optik: 'samt' } },
      aktivieren: true,
    }),
    / und aktiv$/,
  );
  assert.deepEqual(
    [liste().liste.length, liste().liste[0]?.id, liste().liste[0]?.start],
    [1, eins?.id, 'tag'],
  );
  assert.deepEqual(
    meldung().map(({ empfangen: _, ...m }) => m),
    [{ id: 'z1', stand: 'def', aktiv: true }],
  );
  // An id that belongs to no project passes through unchanged, while null gives the running party.
  assert.equal(box.projekte.mitZentrale('anderes'), 'anderes');
  assert.equal((box.projekte.mitZentrale(null) as { name: string }).name, 'Gala');
  for (const [auftrag, text] of [
    [null, /Projekt fehlt/],
    [{ projekt: {} }, /ohne Kennung/],
    [{ projekt: { id: 1 } }, /ohne Namen/],
  ] as const) {
    assert.throws(() => einspielen(auftrag), text);
  }
  const { antwort } = await box.fragen('GET', '/api/projekte/sync');
  // Without a product key the box is offline and has had no contact, but it still lists the
  // project that was handed over directly.
  assert.deepEqual(
    [antwort.online, antwort.grund, antwort.letzterKontakt, antwort.projekte.length],
    [false, 'Kein Produktschlüssel hinterlegt.', null, 1],
  );
});

test('a party that the account corrects while it runs ends by itself all the same', async () => {
  const { automatik, einspielen } = (await testbox()).projekte;
  const projekt = { id: 'z1', name: 'Gala', datum: tag(0), start: 'tag' };
  assert.match(einspielen({ projekt }), /weil die Feier heute ist$/);
  // The correction arrives while the party runs. It must not turn into a start by hand, since the
  // party would then miss its end at noon.
  assert.match(einspielen({ projekt: { ...projekt, name: 'Galaabend' } }), / und aktiv$/);
  assert.equal(automatik(um(1, '12:00')), 'beendet');
});

test('two hundred projects are enough, and nobody else makes one', async () => {
  const box = await testbox();
  assert.equal((await box.fragen('POST', '/api/projekte', { name: 'x' }, VON_AUSSEN)).status, 401);
  assert.equal((await box.fragen('POST', '/api/projekte', { name: ' ' })).status, 400);
  // `__proto__` exists on every plain object, so a careless lookup by id would find something here
  // instead of answering 404.
  assert.equal((await box.fragen('GET', '/api/projekte/__proto__')).status, 404);
  const { projekt } = await anlegen(box, { name: 'n'.repeat(76), ausAktuell: false });
  const kopieren = () => box.fragen('POST', `/api/projekte/${projekt.id}/duplizieren`, {});
  // Names end at 80 characters: 76 leave room for only four of the addition, ` (Ko`.
  assert.equal((await kopieren()).antwort.projekt.name, `${'n'.repeat(76)} (Ko`);
  const [vorbild] = box.projekte.liste().liste;
  // Index 0 keeps the id of the real project and the others become `pr_1` to `pr_199`, so the list
  // is exactly full with no id twice.
  const liste = Array.from({ length: 200 }, (_, i) => ({
    ...vorbild,
    id: i ? `pr_${i}` : projekt.id,
  }));
  // Written behind the back of the running box, so only the restart reads it. `aktiv` names a
  // project that is not in the list, and the box then starts with none running.
  writeFileSync(box.daten.pfad('config', 'projekte.json'), JSON.stringify({ aktiv: 'weg', liste }));
  const voll = await box.neustart();
  assert.equal((await voll.fragen('GET', '/api/projekte')).antwort.aktiv, null);
  assert.deepEqual(await voll.fragen('POST', '/api/projekte', { name: 'x' }), {
    status: 409,
    antwort: { error: 'Höchstens 200 Projekte' },
  });
});
