/*
 * Follows the guests' survey answers through a real test box: over the interface into
 * surveys.json, out again as a table, and on to a central service that zentrale() imitates. The
 * export tests work with changing parties, since the same question id can mean something else at
 * each of them. The last test is one long story whose steps build on each other: the queue in
 * umfragen-ausstehend.json and the list of received posts carry over from one step to the next. It
 * therefore empties or trims that list at certain points, and the order of its steps matters.
 */
import assert from 'node:assert/strict';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { hostname } from 'node:os';
import { join } from 'node:path';
import { json } from 'node:stream/consumers';
import { after, test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { type Testbox, tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';

/**
 * The quotation marks in the first label check that the table doubles them.
 */
const questions = [
  { id: 'q0', label: 'Woher kennst du "die beiden"?', type: 'text', options: [] },
  { id: 'q1', label: 'Telefon', type: 'text', options: [] },
];

const gespeichert = (b: Testbox, datei: string) =>
  JSON.parse(readFileSync(b.daten.pfad('config', datei), 'utf8'));

test('answers are kept as they came, and exported under the questions of today', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'config'));
  // The file is full before the box starts: 2000 answers are as many as it keeps. They come from
  // an older time and have no questions of their own.
  const alt = Array.from({ length: 2000 }, (_, i) => ({
    id: `r_${i}`,
    consent: false,
    answers: {},
    time: `t${i}`,
    feier: 'ev:Velmaris Event',
  }));
  writeFileSync(join(ordner, 'config', 'surveys.json'), JSON.stringify(alt));
  const b = await testbox({ ordner, settings: { survey: { questions } } });
  // Consent counts only as a real true, not as the word. The third answer is a list instead of an
  // object and is kept as an empty one.
  const faelle = [
    [{ consent: true, answers: { q0: 'Vom "Chor"', q1: '+49 170 / 12', q7: 'x' } }, true],
    [{ consent: 'true', answers: { q0: '=1+1', q1: "+1+cmd|'/C calc'!A0" } }, false],
    [{ answers: ['q0'] }, false],
  ] as const;
  for (const [koerper] of faelle) {
    const { status, antwort } = await b.fragen('POST', '/api/survey', koerper, VON_AUSSEN);
    assert.deepEqual([status, antwort], [200, { ok: true }]);
  }

  const stand = gespeichert(b, 'surveys.json');
  // Three new answers come in at the front, so the three oldest, r_1997 to r_1999, fall out at the
  // end and r_1996 is the last.
  assert.deepEqual([stand.length, stand.at(-1).id], [2000, 'r_1996']);
  assert.match(stand[0].id, /^r_[0-9a-f]{8}$/);
  assert.deepEqual(
    stand.slice(0, 3).map((a: (typeof alt)[0]) => [a.answers, a.consent]),
    [{}, faelle[1][0].answers, faelle[0][0].answers].map((a, i) => [a, i === 2]),
  );
  assert.equal(Object.values(b.statistik.stats.days)[0]?.['survey-response'], 3);

  // Nothing that no form could send reaches the disk.
  const tief = JSON.parse(`${'['.repeat(2000)}${']'.repeat(2000)}`);
  // A deeply nested list, an object in the place of a text, and a text that is too long: 10,000
  // letters make 10,009 characters with the JSON around them, just over the limit of 10,000.
  for (const answers of [{ q0: tief }, { q0: { toString: 1 } }, { q0: 'x'.repeat(10_000) }]) {
    const { status } = await b.fragen('POST', '/api/survey', { consent: true, answers });
    assert.equal(status, 400);
  }
  assert.deepEqual(gespeichert(b, 'surveys.json'), stand);

  for (const pfad of ['/api/survey', '/api/survey.csv']) {
    assert.equal((await b.fragen('GET', pfad, undefined, VON_AUSSEN)).status, 401);
  }
  const csv = await fetch(`${b.basis}/api/survey.csv`);
  assert.equal(csv.headers.get('content-type'), 'text/csv; charset=utf-8');
  assert.match(
    csv.headers.get('content-disposition') ?? '',
    /^attachment; .*velmaris-umfrage\.csv/,
  );
  // A text that a table program would take for a formula gets an apostrophe in front. The
  // telephone number also starts with a plus, but holds only digits, spaces and a slash after it,
  // so it stays as it is. There is no column for q7.
  assert.deepEqual((await csv.text()).split('\n').slice(0, 4), [
    '"Zeit","Einwilligung","Woher kennst du ""die beiden""?","Telefon"',
    `"${stand[0].time}","nein","",""`,
    `"${stand[1].time}","nein","'=1+1","'+1+cmd|'/C calc'!A0"`,
    `"${stand[2].time}","ja","Vom ""Chor""","+49 170 / 12"`,
  ]);
});

test('an export tells the guests of several parties apart', async () => {
  const b = await testbox({ settings: { eventName: 'Firma A', survey: { questions } } });
  const antworten = (q0: string) => b.fragen('POST', '/api/survey', { answers: { q0 } });
  const letzte = async () =>
    ((await b.fragen('GET', '/api/survey.csv')).antwort as string)
      .split('\n')
      .map((zeile) => zeile.split(',').at(-1));
  await antworten('eins');
  // With a single party the table has no column for it, so the last one is the second question,
  // which nobody answered.
  assert.deepEqual(await letzte(), ['"Telefon"', '""']);
  await b.fragen('PUT', '/api/settings', { eventName: 'Firma B' });
  await antworten('zwei');
  // A second party brings the extra column, and the answer given before the change keeps the name
  // of its own party.
  assert.deepEqual(await letzte(), ['"Feier"', '"Firma B"', '"Firma A"']);
});

test('after the weekend, the answers of each party stand under its own questions', async () => {
  const b = await testbox();
  const fragen = (...labels: string[]) => ({
    questions: labels.map((label, i) => ({ id: `q${i}`, label, type: 'text', options: [] })),
  });
  // The id q0 asks for the department at the first party and for the telephone at the second. A
  // table sorted by id would mix the two.
  for (const [name, survey, answers] of [
    ['Gala', fragen('Abteilung', 'Lied'), { q0: 'Einkauf', q1: 'Waterloo' }],
    ['Messe', fragen('Telefon', 'Abteilung'), { q0: '0170', q1: 'Lager' }],
  ] as const) {
    const feier = { name, start: 'sofort', ausAktuell: false, einstellungen: { survey } };
    await b.fragen('POST', '/api/projekte', feier);
    await b.fragen('POST', '/api/survey', { answers });
  }
  // The export is made when neither party is running any more, so the questions must come from
  // what was stored with the answers.
  await b.fragen('POST', '/api/projekte/deaktivieren');
  const [kopf, ...zeilen] = (await b.fragen('GET', '/api/survey.csv')).antwort.split('\n');
  // The newest party sets the order of the columns, and the older one adds only what is missing.
  // Abteilung appears in both and gets one column, in which Lager and Einkauf stand below each
  // other.
  assert.equal(kopf, '"Zeit","Einwilligung","Telefon","Abteilung","Lied","Feier"');
  assert.deepEqual(
    zeilen.map((zeile: string) => zeile.split(',').slice(2).join()),
    ['"0170","Lager","","Messe"', '"","Einkauf","Waterloo","Gala"'],
  );
});

/** Stands in for the central service: notes what arrives and answers with the wanted status. */
async function zentrale() {
  const z = {
    url: '',
    status: 200,
    typ: 'application/json',
    /** It chokes on an answer with this word. */
    stolpertUeber: '',
    /** Milliseconds until it answers. */
    dauer: 0,
    // biome-ignore lint/suspicious/noExplicitAny: the tests look into what arrives
    post: [] as any[],
    zugleich: 0,
    hoechstensZugleich: 0,
  };
  const server = createServer(async (anfrage, antwort) => {
    // The box reports other things there too.
    if (anfrage.url !== '/api/survey') return antwort.end('{}');
    // Counted on arrival and taken back after the delay, so the highest value shows whether the
    // box ever sent two answers at once.
    z.hoechstensZugleich = Math.max(z.hoechstensZugleich, ++z.zugleich);
    z.post.push({ pfad: anfrage.url, ...((await json(anfrage)) as object) });
    const stolpert = z.stolpertUeber && JSON.stringify(z.post.at(-1)).includes(z.stolpertUeber);
    // Status and type are fixed before the delay, so a later change of z does not touch an answer
    // that is already under way.
    const { status, typ } = stolpert ? { ...z, status: 422 } : z;
    await new Promise((weiter) => setTimeout(weiter, z.dauer));
    z.zugleich--;
    antwort.writeHead(status, { 'Content-Type': typ }).end('{}');
  });
  await new Promise<void>((bereit) => server.listen(0, '127.0.0.1', bereit));
  // Connections that are kept alive would otherwise hold the server open after the tests.
  after(() => server.close().closeAllConnections());
  z.url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/api/box/melden`;
  return z;
}

test('answers given with consent reach the central service once, also after a failure', async (t) => {
  const z = await zentrale();
  const melden = { enabled: true, url: z.url, key: 'K1', puls: 0 };
  let b = await testbox({ settings: { eventName: 'Sommerfest', melden, survey: { questions } } });
  // No question has the id fremd. It has to arrive nevertheless, under its own id and as text.
  const antworten = (q0: string, consent = true) =>
    b.fragen('POST', '/api/survey', { consent, answers: { q0, fremd: 7 } });
  const wartend = (): string[] =>
    gespeichert(b, 'umfragen-ausstehend.json').map((s: { answers: object }) =>
      Object.values(s.answers).at(0),
    );
  // Empties the list while reading it, so the next check sees only what came after this one.
  const angekommen = () => z.post.splice(0).map((s) => Object.values(s.answers).at(0));

  const gemeldet = t.mock.method(console, 'log', () => {});
  // The box reports a failed attempt only in its log, so the test waits for the line with the
  // expected reason.
  const gescheitert = (grund: string) =>
    bis(() =>
      gemeldet.mock.calls.some(
        ({ arguments: [was, warum] }) => was === 'Umfrage an Zentrale spaeter:' && warum === grund,
      ),
    );

  // Neither a failure nor the login page of a foreign Wi-Fi counts as a receipt.
  z.status = 500;
  await antworten('eins');
  await gescheitert('HTTP 500');
  // The time differs with each run. It is taken out here and compared with the stored answer
  // below.
  const { time, ...eins } = z.post[0];
  assert.deepEqual(eins, {
    pfad: '/api/survey',
    key: 'K1',
    box: { name: hostname() },
    consent: true,
    answers: { [questions[0]!.label]: 'eins', fremd: '7' },
    projekt: 'Sommerfest',
  });
  assert.equal(time, gespeichert(b, 'surveys.json')[0].time);
  // Without consent the answer stays in the box: it appears neither among the waiting nor among
  // the received ones.
  await antworten('ohne', false);
  Object.assign(z, { status: 200, typ: 'text/html' });
  await antworten('zwei');
  await gescheitert('Prüfseite statt JSON');
  // The second attempt began with the first answer again and stopped at its failure, so zwei was
  // not even tried.
  assert.deepEqual(angekommen(), ['eins', 'eins']);
  assert.deepEqual(wartend(), ['eins', 'zwei']);

  // The box starts anew, and tries again by itself.
  t.mock.timers.enable({ apis: ['setInterval'] });
  b = await b.neustart();
  Object.assign(z, { typ: 'application/json', dauer: 20 });
  t.mock.timers.tick(10 * 60_000);
  t.mock.timers.reset();
  await bis(() => z.post.length > 0);
  // Two guests answer at the same moment while the service takes 20 milliseconds for each, which
  // is when two transfers could overlap.
  await Promise.all([antworten('drei'), antworten('vier')]);
  await bis(() => wartend().length === 0);
  // The older answers go first, in the order in which they were given. Which of the two
  // simultaneous ones follows is left open.
  assert.deepEqual(angekommen().slice(0, 2), ['eins', 'zwei']);
  assert.equal(z.hoechstensZugleich, 1);

  // What the service refuses for good does not stand in the way of the next. An event brings its
  // own questions, and the service knows it by its own id.
  const survey = { questions: [{ ...questions[0], label: 'Welche Abteilung?' }] };
  const projekt = { id: 'z9', name: 'Gala', einstellungen: { survey } };
  b.projekte.einspielen({ projekt, aktivieren: true });
  // A 403 is final: the answer leaves the queue after a single attempt, although it was not
  // accepted.
  z.status = 403;
  await antworten('fuenf');
  await bis(() => z.post.length === 1 && wartend().length === 0);
  const { answers, projekt: feier } = z.post[0];
  assert.deepEqual([answers, feier], [{ 'Welche Abteilung?': 'fuenf', fremd: '7' }, 'z9']);

  // Nor does one that it cannot read, though it may be able to tomorrow.
  Object.assign(z, { status: 200, stolpertUeber: 'krumm' });
  for (const eine of ['krumm', 'gerade', 'danach']) {
    await antworten(eine);
    await gescheitert('HTTP 422');
    // The calls are forgotten after each round, otherwise the next wait would be content with the
    // old message.
    gemeldet.mock.resetCalls();
  }
  // gerade has got through, and danach now stands before krumm although it was given later. The
  // unreadable answer is kept, but moves behind the others.
  assert.deepEqual(wartend(), ['danach', 'krumm']);
  z.stolpertUeber = '';
  await antworten('zuletzt');
  await bis(() => wartend().length === 0);
  // Leaves only fuenf from the steps before, so the last assertion would show anything that is
  // sent from here on.
  z.post.splice(1);

  b.settings.survey.anZentrale = false;
  await antworten('sechs');
  b.settings.survey.anZentrale = true;
  b.settings.melden.enabled = false;
  await antworten('sieben');
  // Either switch is enough to keep an answer from the service, and it is not put into the queue
  // for later either.
  assert.deepEqual([wartend(), angekommen()], [[], ['fuenf']]);
});
