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
  'cam',
  'station',
  'vermietseite',
  'meine-buchung',
  'kunden-galerie',
];
const HOECHSTENS = 300_000;

async function gewicht(adresse: string): Promise<number> {
  const { seite } = await neueSeite();
  const antworten: Promise<number>[] = [];
  seite.on('requestfinished', (anfrage) => {
    const groesse = anfrage.sizes().then((s) => s.responseBodySize + s.responseHeadersSize);
    // What still comes while the page is closed counts for nothing.
    antworten.push(groesse.catch(() => 0));
  });
  // On a busy computer scripts and typefaces come after a pause, in which the network is idle.
  await seite.goto(adresse);
  await seite.waitForLoadState('networkidle');
  await seite.evaluate(() => document.fonts.ready);
  await seite.waitForLoadState('networkidle');
  const bytes = (await Promise.all(antworten)).reduce((summe, zahl) => summe + zahl, 0);
  await seite.context().close();
  return bytes;
}

test('a page that guests open weighs little', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false, gruss: { an: true } } });
  await Promise.all(
    SEITEN.map(async (name) => {
      // The look with the heaviest typeface
      const bytes = await gewicht(`${b.basis}/${name}.html?optik=samt`);
      assert.ok(bytes > 50_000 && bytes < HOECHSTENS, `${name}: ${bytes} bytes`);
    }),
  );
});
