/*
 * Checks how an argument text becomes a command line, and what leaves the box after an upload. The
 * photo tests start an HTTP server on a free local port, point a test box's settings at it, upload
 * through the API and compare what the server collected. The program and the calls run apart from
 * the code that sets them off, so the tests wait for a server event or a counter first.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { after, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { argumenteZerlegen, aufruf } from './nachbild.ts';

test('arguments reach the program one by one', () => {
  // Quotes group words and are dropped, backslashes stay as they are, and a bare pair of quotes
  // still counts as one empty argument.
  assert.deepEqual(argumenteZerlegen('-o "C:\\Meine Bilder" {datei} ""'), [
    '-o',
    'C:\\Meine Bilder',
    '{datei}',
    '',
  ]);
  // The blank and the `&` each bring quotes around their word, while `x.jpg` stays bare; the
  // outermost pair is the one that the interpreter takes off.
  assert.deepEqual(aufruf('C:\\Meine Skripte\\nach bild.cmd', ['a&b', 'x.jpg']), {
    befehl: 'cmd.exe',
    argumente: ['/d', '/s', '/c', '""C:\\Meine Skripte\\nach bild.cmd" "a&b" x.jpg"'],
    woertlich: true,
  });
});

test("the operator's program, webhook and cloud server get every photo", async () => {
  const anrufe: { pfad?: string; schluessel: unknown; koerper: Record<string, string> }[] = [];
  const server = createServer(async (anfrage, antwort) => {
    let text = '';
    for await (const stueck of anfrage) text += stueck;
    antwort.end();
    anrufe.push({
      pfad: anfrage.url,
      schluessel: anfrage.headers['x-velmaris-key'],
      koerper: JSON.parse(text),
    });
    server.emit('anruf');
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  await once(server, 'listening');
  const ziel = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const b = await testbox({
    settings: {
      webhook: { url: `${ziel}/haken`, enabled: true },
      cloud: { enabled: true, url: `${ziel}/wolke`, key: 'k1', secret: '' },
      nachBild: {
        enabled: true,
        programm: process.execPath,
        argumente: `-e "process.exit(process.argv[1] === '{name}' ? 3 : 4)" {name}`,
      },
    },
  });
  const image = alsDatenadresse(await testbild());
  const { name } = (await b.fragen('POST', '/api/photos', { image })).antwort.photo;
  // Webhook and cloud may call in either order, so the count decides and the paths tell them apart
  // below.
  while (anrufe.length < 2) await once(server, 'anruf');
  const haken = anrufe.find(({ pfad }) => pfad === '/haken');
  const wolke = anrufe.find(({ pfad }) => pfad === '/wolke');
  assert.deepEqual([haken?.koerper.ereignis, haken?.koerper.name], ['foto', name]);
  assert.deepEqual([wolke?.schluessel, wolke?.koerper.image], ['k1', image]);

  // The run's end sends no event, so its counter is polled; result and text are set together with
  // it.
  while (b.nachbild.nachBildStand.zahl === 0) await new Promise((w) => setTimeout(w, 10));
  const { stand } = (await b.fragen('GET', '/api/nachbild')).antwort;
  assert.equal(stand.ok, false);
  // Code 3 instead of 4 shows that `{name}` was filled in both inside the quoted script and as an
  // argument of its own.
  assert.match(stand.text, /Code 3$/);
  assert.match(b.fehler.letzterFehler, /^Das Programm nach dem Bild ist gescheitert: /);
});

test('a slow cloud server gets one photo at a time', async () => {
  const angekommen: string[] = [];
  const zugleich: number[] = [];
  let offen = 0;
  const server = createServer(async (anfrage, antwort) => {
    zugleich.push(++offen);
    let text = '';
    for await (const stueck of anfrage) text += stueck;
    angekommen.push(JSON.parse(text).name);
    // The answer is held back for 20 ms, so that a second request sent meanwhile would be counted
    // as 2.
    setTimeout(() => {
      offen--;
      antwort.end();
      server.emit('fertig');
    }, 20);
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  await once(server, 'listening');
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const b = await testbox({ settings: { cloud: { enabled: true, url, key: '', secret: '' } } });
  const image = alsDatenadresse(await testbild());
  const fotos = await Promise.all([1, 2, 3].map(() => b.fragen('POST', '/api/photos', { image })));
  while (angekommen.length < 3) await once(server, 'fertig');
  assert.deepEqual(angekommen.sort(), fotos.map(({ antwort }) => antwort.photo.name).sort());
  // Three ones: no request began before the one ahead of it was answered.
  assert.deepEqual(zugleich, [1, 1, 1]);
});
