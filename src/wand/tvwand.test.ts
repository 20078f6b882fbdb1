import assert from 'node:assert/strict';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { testbox } from '../../test/box.ts';

test('televisions hear of new settings once these are saved', async () => {
  const box = await testbox();
  const socket = new WebSocket(`${box.basis.replace('http', 'ws')}/ws?role=tv`);
  const nachrichten: { type: string; einst?: { takt: number } }[] = [];
  await new Promise((offen) => socket.once('message', offen));
  socket.on('message', (roh) => nachrichten.push(JSON.parse(String(roh))));
  const { antwort } = await box.fragen('PUT', '/api/settings', {
    tv: { takt: 2, favoritenAnteil: '50', stil: 'toString' },
    mosaik: { gluecksfelder: [3, 20_000, -1, 3, 3.5, 0], lueckenJetzt: 5, glueckText: 'Juhu' },
  });
  assert.deepEqual(antwort.settings.tv, {
    ...box.settings.tv,
    takt: 3,
    favoritenAnteil: 30,
    stil: 'kino',
  });
  assert.deepEqual(antwort.settings.mosaik.gluecksfelder, [3, 0]);
  assert.deepEqual(
    [antwort.settings.mosaik.lueckenJetzt, antwort.settings.mosaik.glueckText],
    [0, 'Juhu'],
  );
  while (nachrichten.length < 2) await new Promise((weiter) => socket.once('message', weiter));
  assert.deepEqual(
    nachrichten.map(({ type }) => type),
    ['settings', 'tv'],
  );
  assert.equal(nachrichten[1]?.einst?.takt, 3);
  socket.close();
});
