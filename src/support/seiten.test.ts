import assert from 'node:assert/strict';
import { test } from 'node:test';
import express from 'express';
import { neueSeite, seitenServer } from '../../test/browser.ts';

test('a page tells each of its errors once, and nothing that is none', async () => {
  const berichte: { art: string; text: string; ort: string; seite: string; schritte: string[] }[] =
    [];
  const basis = await seitenServer((app) => {
    app.post('/api/support/fehler', express.json(), (anfrage, antwort) => {
      berichte.push(anfrage.body);
      antwort.json({ ok: true });
    });
    app.get('/seite:nummer', (_, antwort) => {
      antwort.send('<!doctype html><script src="/ui/fehlerfang.js"></script>');
    });
  });
  const { seite } = await neueSeite();
  for (let i = 1; i <= 12; i++) await seite.goto(`${basis}/seite${i}?key=geheim#oben`);
  await seite.evaluate(async () => {
    const bild = new Image();
    const gescheitert = new Promise((weiter) => bild.addEventListener('error', weiter));
    bild.src = '/gibt-es-nicht.png';
    document.body.append(bild);
    await gescheitert;
    Promise.reject(new DOMException('Seite gewechselt', 'AbortError'));
    Promise.reject(undefined);
    for (let i = 0; i < 50; i++) setTimeout(() => Reflect.get(window, 'fehlt')());
    await new Promise((weiter) => setTimeout(weiter, 50));
    const { VLFehlerfang } = window as unknown as {
      VLFehlerfang: { senden(...w: string[]): void };
    };
    for (let i = 0; i < 30; i++) VLFehlerfang.senden('skript', `Nummer ${i}`);
  });
  await seite.goto(`${basis}/seite13`);
  while (berichte.length < 20) await new Promise((weiter) => setTimeout(weiter, 20));
  const versprechen = berichte.filter(({ art }) => art === 'versprechen');
  assert.deepEqual(
    versprechen.map(({ text }) => text),
    ['Promise abgewiesen'],
  );
  const skript = berichte.find(({ text }) => /is not a function/.test(text));
  assert.equal(skript?.seite, '/seite12');
  assert.deepEqual([skript?.schritte.length, skript?.schritte[0]], [10, 'Seite /seite3']);
  assert.equal(new Set(berichte.map(({ text }) => text)).size, 20);
});
