import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

const SEITEN = [
  'gruss',
  'gruesse',
  'guestbook',
  'join',
  'voicebook',
  'share',
  'gallery',
  'mein-abend',
];
const HOECHSTENS = 300_000;

test('a page that guests open weighs little', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  for (const name of SEITEN) {
    const { seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
    const antworten: Promise<number>[] = [];
    seite.on('requestfinished', (anfrage) => {
      antworten.push(anfrage.sizes().then((s) => s.responseBodySize + s.responseHeadersSize));
    });
    // The look with the heaviest typeface
    await seite.goto(`${b.basis}/${name}.html?optik=samt`, { waitUntil: 'networkidle' });
    const bytes = (await Promise.all(antworten)).reduce((summe, zahl) => summe + zahl, 0);
    assert.ok(bytes > 50_000 && bytes < HOECHSTENS, `${name}: ${bytes} bytes`);
    await seite.context().close();
  }
});
