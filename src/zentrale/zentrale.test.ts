/*
 * Runs a box against a test service and checks the two exchanges between them, the report and the
 * pulse, and what the box's own interface tells the operator about them. A job given to z reaches
 * the box in the answer to one request, and its receipt goes back in a later one; with pulses that
 * takes a second call, which is why pulsAnZentrale often stands twice. The job objects belong to
 * the service, so their status shows whether the receipt arrived. z.laune holds until it is set
 * again.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { paar } from '../../test/zentrale/paar.ts';
import { partytag, tagPlus } from '../gemeinsam/tage.ts';

test('a report tells the state of the box, and brings jobs whose receipts go out at once', async () => {
  const { b, letzte, z } = await paar({ settings: { eventName: 'Sommerfest' } });
  z.beilage = { event: { id: 'e1', name: 'Hochzeit', einstellungen: { countdown: 7 } } };
  const auftrag = z.auftragGeben('ausloesen', { modus: 'strip' });
  // The first call makes both requests: the report, whose answer brings the job, and a second one
  // with the receipt. The 'foto' report falls within the same minute and sends nothing.
  await b.zentrale.meldeAnZentrale('plan');
  await b.zentrale.meldeAnZentrale('foto');
  assert.equal(z.anfragen.length, 2, 'one report a minute, and one with the receipt');
  assert.deepEqual(
    [auftrag.status, auftrag.ergebnis],
    ['erledigt', 'Auslöser an den Booth gesendet (strip)'],
  );
  assert.equal(b.einstellungen.wirksam().countdown, 7);
  const { box, event, vorlagen, zustand } = letzte('POST /api/box/melden');
  assert.deepEqual([box.typ, event.name, zustand.kameraQuelle], ['linux', 'Sommerfest', 'webcam']);
  assert.deepEqual(Object.keys(vorlagen[0]), ['id', 'name', 'kind']);
});

test('a booth that nobody watches has its warnings reported at once', async () => {
  const { b, z } = await paar();
  await b.fragen('POST', '/api/betreuer-warnung', { art: 'papier', wert: 9, text: 'Noch 9 Blatt' });
  await bis(() => z.anfragen.some(({ weg }) => weg === 'POST /api/box/melden'));
});

test('a pulse fetches jobs, and takes nothing but a real answer for one', async () => {
  const { b, letzte, z } = await paar();
  const { pulsAnZentrale } = b.zentrale;
  const auftrag = z.auftragGeben('neuladen');
  const quittiert = () => letzte('POST /api/box/puls').erledigt.length;
  await pulsAnZentrale();
  const sync = async () => (await b.fragen('GET', '/api/projekte/sync')).antwort;
  assert.equal((await sync()).online, true);
  const mitFehlern = () => 'fehler' in letzte('POST /api/box/puls');
  assert.equal(mitFehlern(), false, 'nobody agreed to that');
  await b.fragen('PUT', '/api/support/einstellung', { fehlerMelden: true });
  // The receipt is on its way when the booth lands in a hotel's Wi-Fi.
  z.laune = 'webseite';
  await pulsAnZentrale();
  // The box sent the receipt, but a web page is no confirmation: it keeps the receipt and sends it
  // again with the next pulse. The job turns from ausgeliefert to erledigt when that second one
  // gets through.
  assert.deepEqual([quittiert(), auftrag.status], [1, 'ausgeliefert']);
  z.laune = 'gut';
  await pulsAnZentrale();
  assert.deepEqual([quittiert(), auftrag.status, mitFehlern()], [1, 'erledigt', true]);

  z.laune = '429';
  await pulsAnZentrale();
  assert.equal(b.zentralstand.puls.gebremst, 60);
  const zahl = z.anfragen.length;
  await pulsAnZentrale();
  assert.equal(z.anfragen.length, zahl, 'it rests');
});

test('an answer that is too long for the central service keeps no other from it', async () => {
  const { b, z } = await paar();
  const bild = (zeichen: number) => `data:image/png;base64,${'A'.repeat(zeichen)}`;
  const folie = { type: 'image', image: bild(1_500_000) };
  await b.fragen('PUT', '/api/settings', { playlist: { enabled: true, slides: [folie] } });
  await b.fragen('PUT', '/api/settings', {
    logo: bild(240_000),
    marke: { logoHell: bild(99_000) },
  });
  for (let i = 0; i < 8; i++) {
    const werte = { title: `Feier ${i}`, logo: bild(140_000) };
    const daten = { was: 'speichern', werte };
    await b.fragen('POST', '/api/fern/auftrag', { art: 'eventseite', daten });
  }
  // Two million characters without a picture that could be left out: this job ends as fehler,
  // while neuladen, given after it, still gets its receipt through.
  b.fernauftraege.anmelden('endlos', Object, () => ({ text: 'x'.repeat(2_000_000) }));

  const lesen = ['einstellungenLesen', 'aussehenLesen', 'eventseite'].map((art) =>
    z.auftragGeben(art, { was: 'liste' }),
  );
  const auftraege = [...lesen, z.auftragGeben('endlos'), z.auftragGeben('neuladen')];
  await b.zentrale.pulsAnZentrale();
  await b.zentrale.pulsAnZentrale();
  assert.deepEqual(
    auftraege.map(({ status }) => status),
    ['erledigt', 'erledigt', 'erledigt', 'fehler', 'erledigt'],
  );
  const [einstellungen, aussehen, seiten] = lesen.map(({ ergebnis }) => JSON.parse(ergebnis));
  // Sent back without its pictures, the list would take them from the box.
  assert.deepEqual(einstellungen.einstellungen.playlist, { enabled: true });
  assert.deepEqual([aussehen.marke.logoHell, aussehen.marke.hatLogoHell], [null, true]);
  // Eight logos of 140,000 characters make 1.12 million. The answer keeps the first and has null
  // for the other seven, and the pages themselves stay in the list.
  assert.deepEqual(
    seiten.seiten.map(({ logo }: { logo: string | null }) => logo !== null),
    [true, ...Array(7).fill(false)],
  );
});

test('the operator reads why the central service refuses the box', async () => {
  const { b, z } = await paar();
  z.ablehnen = 'Dieser Schlüssel ist abgelaufen';
  await b.zentrale.pulsAnZentrale();
  const { antwort } = await b.fragen('GET', '/api/projekte/sync');
  // The service's own words reach the operator, with a full stop added. A refusal is no contact,
  // so letzterKontakt stays null.
  assert.deepEqual([antwort.online, antwort.grund], [false, 'Dieser Schlüssel ist abgelaufen.']);
  assert.equal(antwort.letzterKontakt, null);
  const startpunkt = async () => {
    const { bereitschaft } = (await b.fragen('GET', '/api/start')).antwort;
    return bereitschaft.find(({ was }: { was: string }) => was === 'Zentrale');
  };
  const { stand, text } = await startpunkt();
  assert.deepEqual([stand, text], ['achtung', 'Dieser Schlüssel ist abgelaufen.']);
  // No pulse is called for after the new key is set: the refusal is tied to the key it was given
  // for, and goes with it.
  await b.fragen('PUT', '/api/settings', { melden: { key: 'neu' } });
  assert.equal((await startpunkt()).stand, 'gut', 'that was said of another key');
});

test('an event of the account starts here, and its settings come at once', async () => {
  const { b, z } = await paar({ settings: { attract: { headline: 'Anna & Ben' } } });
  const active = { single: 'nur-auf-der-anderen-box' };
  z.events = [
    { id: 'e1', name: 'Hochzeit', einstellungen: { countdown: 8, printer: 'X' } },
    { id: 'e2', name: 'Gala', einstellungen: { countdown: 9, active } },
  ];
  const start = await b.fragen('POST', '/api/events/e1/start');
  assert.deepEqual([start.status, start.antwort], [200, { ok: true, aktiv: 'e1' }]);
  const { attract, countdown, eventName, printer } = b.einstellungen.wirksam();
  // The event's countdown is taken over, its printer X is not. The headline for Anna & Ben gives
  // way to the name of the event that starts.
  assert.deepEqual([countdown, printer], [8, null]);
  assert.deepEqual([eventName, attract.headline], ['Hochzeit', 'Hochzeit']);
  assert.equal((await b.fragen('GET', '/api/events')).antwort.hier, 'Hochzeit');
  // Within the minute that belongs to the first report.
  await b.fragen('POST', '/api/events/e2/start');
  assert.equal(b.einstellungen.wirksam().countdown, 9);
  // The event's active names something that only another box has, so this box keeps its own
  // choice.
  assert.deepEqual(b.einstellungen.wirksam().active, b.settings.active);
  z.laune = '401';
  // The caller can tell the failures apart: a key that the service rejects gives 403, an unknown
  // event 404, and a stop without a connection 502. The event list still answers then, with the
  // reason in grund.
  const { antwort, status } = await b.fragen('POST', '/api/events/e1/start');
  assert.deepEqual([status, antwort.error], [403, 'Schlüssel abgelaufen']);
  z.laune = 'gut';
  assert.equal((await b.fragen('POST', '/api/events/e9/start')).status, 404);
  z.laune = 'nichts';
  const liste = await b.fragen('GET', '/api/events');
  assert.match(liste.antwort.grund, /^Zentrale nicht erreichbar \(/);
  assert.equal((await b.fragen('POST', '/api/events/e1/stop')).status, 502);
});

test('a party that is started too late leaves the box to the guests of today', async () => {
  const { b, z } = await paar();
  const starten = async (name: string, datum: string) => {
    const auftrag = z.auftragGeben('projekt', {
      projekt: { id: name, name, datum },
      aktivieren: true,
    });
    await b.zentrale.pulsAnZentrale();
    await b.zentrale.pulsAnZentrale();
    // Cuts off the receipt up to 'Einstellungen)', so that the ending, which tells whether the
    // party was started, can be compared whole. The first pulse fetched the job, the second
    // delivered this result.
    return auftrag.ergebnis.replace(/.*Einstellungen\)/, '');
  };
  // They may celebrate under the name of the box.
  const zuSpaet = ', aber nicht gestartet: Ihr Tag ist vorbei';
  assert.equal(await starten('Hochzeit', tagPlus(partytag(), -1)), zuSpaet);
  assert.equal(await starten('Gala', partytag()), ' und aktiv');
});

test('other boxes of the account are steered through this one', async () => {
  const { b, z } = await paar();
  await b.zentrale.pulsAnZentrale();
  const { antwort } = await b.fragen('GET', '/api/fern/boxen');
  assert.deepEqual([antwort.pulsAn, antwort.boxen[0].id], [true, antwort.selbst]);
  // The box sends the job to itself by way of the service, so one box plays both sides. Its id
  // becomes part of a path and has to be encoded.
  const weg = `/api/fern/boxen/${encodeURIComponent(antwort.selbst)}/auftrag`;
  const logo = `data:image/png;base64,${'A'.repeat(2_500_000)}`;
  await b.fragen('POST', weg, { art: 'aussehen', daten: { logo } });
  await b.zentrale.pulsAnZentrale();
  await b.zentrale.pulsAnZentrale();
  const verlauf = (await b.fragen('GET', weg)).antwort.auftraege;
  assert.deepEqual([verlauf[0].status, verlauf[0].ergebnis], ['erledigt', 'Aussehen: neues Logo']);

  // 2.5 million characters come through whole: the limit at which the long answer failed above
  // does not hold for a job on its way to the box.
  assert.equal(b.settings.logo, logo);

  const neu = (await b.fragen('POST', '/api/boxes', { url: 'http://10.0.0.9:3377/' })).antwort.box;
  assert.deepEqual([neu.name, neu.url], ['Neue Box', 'http://10.0.0.9:3377']);
  b.einstellungen.eventUebernehmen({ name: 'Gala' });
  const { antwort: flotte } = await b.fragen('GET', '/api/boxes');
  assert.deepEqual([flotte[0].event, flotte.at(-1)], ['Gala', neu]);

  const fremd = await b.fragen('GET', '/api/fern/boxen/ANDERE-x/auftrag');
  assert.deepEqual([fremd.status, typeof fremd.antwort.error], [404, 'string']);
  z.laune = '503';
  assert.equal((await b.fragen('GET', '/api/fern/boxen')).status, 502);
  await b.fragen('PUT', '/api/settings', { melden: { key: '' } });
  // z.laune is still 503, so the change from 502 to 409 shows that an empty key is noticed before
  // the service is asked.
  assert.equal((await b.fragen('GET', '/api/fern/boxen')).status, 409);
});

test('the support reads how the box is, and restarts it, if the operator lets it', async () => {
  const { b } = await paar();
  for (let i = 1; i <= 7; i++) b.fehler.fehlerMerken(`Fehler ${i}`);
  const auftrag = async (art: string) => {
    const { antwort } = await b.fragen('POST', '/api/fern/auftrag', { art });
    return antwort.text ?? antwort.fehler;
  };
  const zeilen = (await auftrag('diagnose')).split('\n');
  // Positions are fixed here: a line added to the diagnosis can shift index 4 and index 11, and
  // changes the total of 16. Index 11 holds the third of the seven errors.
  assert.equal(zeilen[4], 'Druck: an, Grenze/Std 60, Doppelstreifen aus, Drucker „—"');
  assert.deepEqual([zeilen.length, zeilen[11].endsWith('Fehler 3')], [16, true]);
  assert.match(await auftrag('neustart'), /nur in der Velmaris-App/);
  await b.fragen('PUT', '/api/settings', { fernwartung: { erlaubt: false } });
  // The same job went through above; the operator's setting alone now stops it.
  assert.equal(await auftrag('diagnose'), 'Fernwartung ist an dieser Box abgeschaltet');
});
