/*
 * Prints through the box's own routes, with the printers played by a plan file or by an operating
 * system that answers from a queue. Each box has settings of its own, and a test follows its
 * counters from request to request: sheets of this hour, of the party and of the round, and what
 * is left on the roll. The order of prints inside a test therefore matters, as the expected
 * numbers build on the prints before them. Some states are set straight in the box's objects, such
 * as a party that begins or a printer that is taken away.
 */
import assert from 'node:assert/strict';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import type { Betriebssystem, ProgrammOptionen } from '../kern/programm.ts';
import { druckwerte } from './drucker.ts';
import { uxfKlartext } from './klartext.ts';

const image = alsDatenadresse(await testbild());

/** A box whose printers are played by a plan; answers what they were given too. */
async function druckbox(settings: Record<string, unknown>, kaputt: string[] = []) {
  // Names listed in kaputt refuse their jobs, the others accept them, and the tries leave their
  // lines in a log beside the plan.
  const plan = join(tempordner(), 'plan.json');
  writeFileSync(plan, JSON.stringify({ kaputt }));
  const b = await testbox({ settings, env: { VELMARIS_DRUCK_PRUEFUNG: plan } });
  return {
    b,
    drucken: (koerper: object = {}) => b.fragen('POST', '/api/print', { image, ...koerper }),
    protokoll: () => readFileSync(`${plan}.log`, 'utf8').trim().split('\n'),
  };
}

test('limits hold for guests and not for test sheets', async () => {
  const { b, drucken } = await druckbox({
    printer: 'A',
    druck: { maxProStunde: 4 },
    druckGrenzen: { proRunde: 1, proEvent: 3 },
  });
  // One sheet of 4 for the hour, 1 - 1 = 0 left for the round, and 3 - 1 = 2 left for the party.
  const erster = await drucken({ runde: 'r1' });
  assert.deepEqual(erster.antwort, {
    ok: true,
    printer: 'A',
    ersatz: false,
    dieseStunde: 1,
    restRunde: 0,
    restEvent: 2,
  });
  const nochmal = await drucken({ runde: 'r1' });
  assert.deepEqual(
    [nochmal.status, nochmal.antwort],
    [429, { error: 'Für dieses Bild ist 1 Abzug vorgesehen.', grenze: 'runde', restRunde: 0 }],
  );
  // The refusal before this one was not counted. Without a round the limit for a round is not
  // checked, and 1 - 0 = 1 is told.
  assert.equal((await drucken()).antwort.restRunde, 1);
  // The text true is not the value true, so this is no test sheet. It is the third sheet counted,
  // and uses up the party's 3.
  assert.equal((await drucken({ test: 'true' })).antwort.dieseStunde, 3);
  assert.equal((await drucken()).antwort.grenze, 'event');

  // A new id gets a count of its own, for the party and its rounds, so r1 may print again. The
  // hour goes on: this is its fourth sheet, and the next is refused for the hour, which is checked
  // before the party.
  b.einstellungen.eventUebernehmen({ id: 'naechste', name: 'Nächste Feier' });
  assert.equal((await drucken({ runde: 'r1' })).antwort.restEvent, 2, 'a new event starts anew');
  const stunde = await drucken();
  assert.match(stunde.antwort.error, /^Für diese Stunde ist die Druckgrenze erreicht \(4 Blatt\)/);
  const fremd = await b.fragen('POST', '/api/print', { image, test: true }, VON_AUSSEN);
  assert.equal(fremd.status, 429, 'only the operator tests');
  // A test sheet goes past bedrucken, so it prints although the hour is full, and the number stays
  // 4.
  const probe = await drucken({ test: true });
  assert.deepEqual([probe.status, probe.antwort.dieseStunde], [200, 4]);
  assert.deepEqual((await b.fragen('GET', '/api/stats')).antwort.totals, {
    print: 4,
    testdruck: 1,
  });
});

test('every copy is a sheet, for the limits and for the roll', async () => {
  const { b, drucken } = await druckbox({
    printer: 'A',
    druck: { kopien: 2 },
    druckGrenzen: { proEvent: 5 },
  });
  await b.fragen('POST', '/api/papier', { nenn: 100 });
  // Two copies take two sheets: 5 - 2 = 3.
  assert.equal((await drucken()).antwort.restEvent, 3);
  // Already now, for the plug may be pulled.
  const zahlen = JSON.parse(readFileSync(b.daten.pfad('config', 'stats.json'), 'utf8'));
  assert.deepEqual(Object.values(zahlen.days), [{ print: 2 }]);
  await drucken({ test: true });
  const [rolle] = (await b.fragen('GET', '/api/papier')).antwort.rollen;
  assert.equal(rolle.uebrig, 96);
});

test("the device's limits can be put aside, a party keeps its own", async () => {
  const { b, drucken } = await druckbox({
    printer: 'A',
    druck: { maxProStunde: 1 },
    druckGrenzen: { proEvent: 1 },
  });
  const drucklimit = (an: boolean) =>
    b.fragen('PUT', '/api/einstellungen/spec', { werte: { 'druck.limits.drucklimit': an } });
  assert.deepEqual([(await drucken()).status, (await drucken()).status], [200, 429]);
  await drucklimit(false);
  assert.deepEqual([(await drucken()).status, b.settings.druckGrenzen.proEvent], [200, 1]);
  const druckGrenzen = { proRunde: 0, proEvent: 1, beiGrenze: 'hinweis' };
  // The hour stays unlimited, as the switch is still off, but the party's own proEvent of 1 holds.
  // Its proRunde of 0 means no limit.
  b.einstellungen.eventUebernehmen({ id: 'gala', einstellungen: { druckGrenzen } });
  assert.deepEqual([(await drucken()).status, (await drucken()).antwort.grenze], [200, 'event']);
  b.einstellungen.eventUebernehmen(null);
  await drucklimit(true);
  // Sheets were counted while the switch was off too. The hour stands at 3, over its limit of 1,
  // so the very first print is refused.
  assert.equal((await drucken()).status, 429);
});

test('booth and phones print on the same hour of paper, also from a film', async () => {
  const { b, drucken } = await druckbox({ printer: 'A', druck: { maxProStunde: 6 } });
  const handy = (pfad: string, koerper: object) =>
    b.fragen('POST', pfad, koerper, { 'X-Forwarded-For': '192.168.4.1' });
  const { antwort } = await b.fragen('POST', '/api/einwegkameras', {
    ...{ name: 'Film', enthuellung: 'sofort', abzuege: 2 },
  });
  const film = `/api/einwegkamera/${antwort.set.code}`;
  const { gast } = (await handy(`${film}/gast`, {})).antwort;
  assert.equal((await handy(`${film}/foto?gast=${gast}`, { image })).status, 200);
  const datei = (await b.fragen('GET', `${film}?gast=${gast}`)).antwort.bilder[0].name;
  const abziehen = () => handy(`${film}/abzug`, { gast, datei });

  assert.equal((await abziehen()).status, 200);
  assert.equal((await drucken()).antwort.dieseStunde, 2);
  // Two sheets of 6 are gone, so 4 of these 9 may come through. If sheets were counted after
  // printing, more of them could slip past the check.
  const zugleich = Array.from({ length: 9 }, () => handy('/api/print', { image }));
  const gedruckt = (await Promise.all(zugleich)).filter(({ status }) => status === 200);
  assert.equal(gedruckt.length, 4, 'they count before they are printed');
  assert.deepEqual([(await drucken()).status, (await abziehen()).status], [429, 429]);
  assert.equal(b.fehler.letzteFehler.length, 1, 'the operator is told once');
});

test('each party has its own prints, also under a new name of the box', async () => {
  const { b, drucken } = await druckbox({
    eventName: 'Sommerfest',
    printer: 'A',
    druckGrenzen: { proEvent: 3 },
  });
  const rest = async () => (await drucken()).antwort.restEvent;
  assert.equal(await rest(), 2);
  // A new name gives the box another party, whose count begins afresh: 3 - 1 = 2. Coming back to
  // it or to the gala later finds the old count, and the second sheet leaves 1.
  await b.fragen('PUT', '/api/settings', { eventName: 'Anna & Jonas' });
  assert.equal(await rest(), 2);
  b.einstellungen.eventUebernehmen({ id: 'gala', name: 'Gala' });
  assert.equal(await rest(), 2);
  b.einstellungen.eventUebernehmen(null);
  assert.equal(await rest(), 1);
  b.einstellungen.eventUebernehmen({ id: 'gala', name: 'Gala' });
  assert.equal(await rest(), 1, 'ended by mistake');
});

test('a printer that fails hands its jobs on', async () => {
  const { b, drucken, protokoll } = await druckbox(
    { printer: 'A', printer2: 'B', druck: { abwechselnd: true, streifenAuf: '2' } },
    ['A'],
  );
  const namen = [];
  // On odd turns A is tried first and fails, which gives B!; on even turns B comes first. The
  // strip goes to the printer chosen for it and takes no turn, so the fourth job is the third turn
  // and meets A again.
  for (const art of ['', '', 'strip', '']) {
    const { antwort } = await drucken({ art });
    namen.push(`${antwort.printer}${antwort.ersatz ? '!' : ''}`);
  }
  assert.deepEqual(namen, ['B!', 'B', 'B', 'B!'], 'a chosen printer does not turn the order');
  assert.equal((await drucken({ printer: 'C'.repeat(999) })).antwort.printer, 'C'.repeat(120));
  const gast = await b.fragen('POST', '/api/print', { image, printer: 'Büro' }, VON_AUSSEN);
  assert.equal(gast.antwort.printer, 'B', 'guests reach the printers that are set');
  assert.deepEqual(protokoll().slice(0, 3), ['A FEHLER', 'B OK', 'B OK']);
  assert.equal(b.auftraege.druckerAusfall.ersetztDurch, 'B');

  // Set by hand to the state in which the last printer failed with nobody to follow. Now a success
  // of B ends the failure, which it would not do while B is noted as the one that stepped in.
  b.auftraege.druckerAusfall.ersetztDurch = '';
  assert.match(b.stoerungen.stoerungen()[0]?.text ?? '', /„A" druckt nicht, und „B" auch nicht/);
  await drucken({ printer: 'B' });
  const gemeldet = b.stoerungen.stoerungen().some(({ art }) => art === 'drucker');
  assert.equal(gemeldet, false, 'nobody is sent to a printer that prints again');
  b.settings.printer2 = null;
  const { status, antwort } = await drucken();
  assert.equal(status, 500);
  assert.equal(antwort.error, 'Druck fehlgeschlagen: Drucker antwortet nicht.');
  assert.match(antwort.tun, /^Strom und USB-Kabel prüfen/);
  // Four jobs of the loop, the long name, the guest's and the one for B make 7; the failed one is
  // not among them.
  assert.equal((await b.fragen('GET', '/api/stats')).antwort.totals.print, 7);
});

test('a sheet that nothing came out on is not used up', async (t) => {
  const { b, drucken } = await druckbox({ printer: 'A', druck: { maxProStunde: 1 } }, ['A']);
  assert.equal((await drucken()).status, 500);
  b.settings.printer = 'B';
  const { TMPDIR = '/tmp' } = process.env;
  t.after(() => Object.assign(process.env, { TMPDIR }));
  // druckdatei asks for the temp folder at each print, so it now fails before a printer is
  // reached. That too must give the sheet back, or the next print would be over the limit of 1.
  process.env.TMPDIR = '/gibt-es-nicht';
  assert.equal((await drucken()).status, 507);
  process.env.TMPDIR = TMPDIR;

  const { bedrucken } = b.auftraege.blaetter;
  let stauen = (_: Error) => {};
  const stau = new Promise<void>((_, kaputt) => {
    stauen = kaputt;
  });
  // This print takes its sheet from the present hour and then hangs. The catch is attached at
  // once, so that the later rejection does not go unhandled.
  const haengt = bedrucken(() => stau).catch(() => {});
  const spaeter = performance.now() + 3_700_000;
  t.mock.method(performance, 'now', () => spaeter);
  assert.equal((await drucken()).status, 200);
  stauen(new Error('Papierstau'));
  await haengt;
  assert.equal((await drucken()).status, 429, 'it comes back to the hour from which it was taken');
});

test('what cannot be printed is refused in plain words', async () => {
  const { b, drucken } = await druckbox({});
  assert.equal((await drucken()).antwort.error, 'Kein Drucker gewählt');
  b.settings.printer = 'A';
  const vorher = (await drucken()).antwort.dieseStunde;
  for (const falsch of [
    'data:image/gif;base64,R0lG',
    'data:image/png;base64,',
    'data:image/png;base64,?',
    7,
  ]) {
    assert.equal((await drucken({ image: falsch })).antwort.error, 'Ungültige Bilddaten');
  }
  assert.equal((await drucken()).antwort.dieseStunde, vorher + 1, 'no paper, no sheet');
  b.settings.printing = false;
  assert.equal((await drucken()).antwort.error, 'Drucken ist ausgeschaltet');
  const cloud = await testbox({ env: { VELMARIS_EDITION: 'cloud' } });
  assert.equal((await cloud.fragen('POST', '/api/print', { image })).status, 400);
  assert.deepEqual((await cloud.fragen('GET', '/api/printers')).antwort, {
    printers: [],
    selected: null,
    edition: 'cloud',
  });
});

test('names reach the printer script as values, never as its text', async () => {
  const laeufe: { text: string; werte: Record<string, string> }[] = [];
  const antworten = [{ code: 0, ausgabe: 'DNP\r\nCanon \r\n\r\n', fehler: '' }];
  const system: Betriebssystem = {
    name: 'win32',
    async skript(text: string, { werte = {} }: ProgrammOptionen = {}) {
      laeufe.push({ text, werte });
      return antworten.shift() ?? { code: 0, ausgabe: '', fehler: '' };
    },
  };
  const b = await testbox({ ersatz: { system }, settings: { printer: 'DNP' } });
  assert.deepEqual((await b.fragen('GET', '/api/printers')).antwort, {
    printers: ['DNP', 'Canon'],
    selected: 'DNP',
  });
  // PowerShell reads a curly quote as a quote too, so pasted into the script this name would end
  // its string there. It has to arrive unchanged in VL_DRUCKER.
  const boese = "x’; Remove-Item C:\\ -Recurse; '";
  await b.fragen('POST', '/api/print', { image, printer: boese });
  const druck = laeufe.at(-1);
  assert.equal(druck?.werte.VL_DRUCKER, boese);
  assert.ok(!druck?.text.includes('Remove-Item'));

  // A busy printer is still there, while PaperOut outweighs Printing, and comes before Error in
  // what is told. An empty answer counts as not there.
  for (const [ausgabe, da, text] of [
    ['Normal\r\n', true, /^Normal$/],
    ['Printing, Busy', true, /^Drucker ist beschäftigt\./],
    ['Printing, PaperOut', false, /^Papier ist leer\./],
    ['PaperOut, Error', false, /^Papier ist leer\. Neue Rolle/],
    ['', false, /^unbekannt$/],
  ] as const) {
    antworten.push({ code: 0, ausgabe, fehler: '' });
    const zustand = await b.drucker.druckerZustand();
    assert.equal(zustand.da, da);
    assert.match(zustand.text, text);
  }
  antworten.push({ code: 1, ausgabe: '', fehler: 'Zugriff verweigert' });
  assert.match((await b.drucker.druckerZustand()).text, /^Drucker nicht gefunden\./);
  antworten.push({ code: 1, ausgabe: '', fehler: 'Zugriff verweigert' });
  assert.deepEqual((await b.fragen('GET', '/api/printers')).antwort, {
    printers: [],
    error: 'Druckerabfrage fehlgeschlagen',
  });
});

test('print settings are kept within what a printer can do', () => {
  const werte = (druck: object) => Object.values(druckwerte(druck));
  assert.deepEqual(werte({}), ['1', '100', '0.00', '0.00']);
  // 25 copies are held at 10 and a scale of 30 at 50. 2 / 25.4 * 100 gives 7.87; -393.70 is the
  // same sum for -100, so -400 was held there.
  assert.deepEqual(werte({ kopien: 25, skalierung: 30, versatzH: 2, versatzV: -400 }), [
    '10',
    '50',
    '7.87',
    '-393.70',
  ]);
  assert.equal(uxfKlartext('').text, 'Druck ging nicht.');
});

test('rolls count what is printed, also after they were set aside', async () => {
  const { b, drucken } = await druckbox({ printer: 'A', druck: { maxProStunde: 0 } });
  const einlegen = (nenn: unknown) => b.fragen('POST', '/api/papier', { nenn, tests: 2 });
  const rollen = async () =>
    (await b.fragen('GET', '/api/papier')).antwort.rollen.map(
      (r: { aktiv: boolean; automatisch: number; uebrig: number }) => [
        r.aktiv,
        r.automatisch,
        r.uebrig,
      ],
    );
  assert.equal((await einlegen(0)).antwort.error, 'Nennmenge fehlt');
  await einlegen(400);
  for (let i = 0; i < 3; i++) await drucken();
  for (let i = 0; i < 3; i++) await drucken({ test: true });
  // 400 less the 2 tests planned at loading, 3 prints and the 1 test beyond the plan.
  assert.deepEqual(await rollen(), [[true, 3, 394]], 'three test sheets, two of them planned');

  const zweite = (await einlegen(9000)).antwort.rollen[1];
  assert.equal(zweite.nenn, 5000);
  await drucken();
  assert.deepEqual(await rollen(), [
    [false, 3, 394],
    [true, 1, 4997],
  ]);
  // Marking the second roll empty makes the first one active again, so the next print goes there:
  // 394 - 1 = 393. The negative nachtragen changes nothing.
  await b.fragen('POST', `/api/papier/${zweite.id}`, { leer: true, nachtragen: -5 });
  await drucken();
  assert.deepEqual(await rollen(), [
    [true, 4, 393],
    [false, 1, 4997],
  ]);
  const ausgesperrt = await b.fragen('DELETE', `/api/papier/${zweite.id}`, undefined, VON_AUSSEN);
  assert.equal(ausgesperrt.status, 401);
  assert.equal((await b.fragen('DELETE', `/api/papier/${zweite.id}`)).antwort.rollen.length, 1);
  assert.equal((await b.fragen('POST', '/api/papier/nichts', {})).status, 404);
});
