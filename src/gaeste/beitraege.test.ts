/*
 * Fills a store of 30 to the brim and checks who has to make room, once for each order of the
 * list. A pass of the loop is one story, so each write depends on those before it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { beitraege } from './beitraege.ts';

test('a flood takes the place of its own notes, and the oldest make room for all others', async () => {
  const b = await testbox();
  for (const neuestes of ['vorn', 'hinten'] as const) {
    const datei = b.daten.pfad('config', `${neuestes}.json`);
    b.daten.saveJson(datei, [{ text: 'alt' }]);
    const buch = beitraege<{ text: string; time: string }>(b, { datei, hoechstens: 30, neuestes });
    const schreiben = (text: string, name: string, booth = false) =>
      buch.aufnehmen({ text, time: '' }, { name, booth, koepfe: 1, gruppe: '' });
    const texte = () => {
      const alle = buch.alle().map(({ text }) => text);
      return neuestes === 'vorn' ? alle.reverse() : alle;
    };
    for (let i = 0; i < 20; i++) await schreiben(`booth ${i}`, 'box', true);
    for (let i = 0; i < 9; i++) await schreiben(`flut ${i}`, '192.168.4.20');
    // The store holds 1 + 20 + 9 = 30. The flood is above its share of 3, and its newest note is
    // the one just sent, so that one is turned away.
    await assert.rejects(schreiben('flut 9', '192.168.4.20'), /mehr haben keinen Platz/);
    for (let i = 0; i < 6; i++) await schreiben(`gast ${i}`, `192.168.4.${i}`);
    const erwartet = ['alt', 'flut 2', 'gast 5'];
    assert.deepEqual([texte()[0], texte()[23], texte()[29]], erwartet);
    // The six guests pushed out flut 8 down to flut 3. With 3 left the phone is no longer above
    // its share, so alt goes as the oldest.
    await schreiben('gast 6', '192.168.4.6');
    assert.deepEqual([texte()[0], texte()[29]], ['booth 0', 'gast 6']);
  }
});
