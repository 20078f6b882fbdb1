import assert from 'node:assert/strict';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { einstellungen, finde } from '../src/anlaesse/gemeinsam/anlaesse.ts';
import { boothprobe } from './booth.ts';
import { tempordner, VON_AUSSEN } from './box.ts';
import { gesagt, neueSeite } from './browser.ts';
import { zipLesen } from './zip.ts';

test('an evening: prepared, celebrated, taken home, and nothing of it at the next party', async () => {
  const plan = join(tempordner(), 'plan.json');
  writeFileSync(plan, JSON.stringify({ kaputt: ['Erster'] }));
  const { box, seite, fehler, schirm, tippen } = await boothprobe({
    settings: { printer: 'Erster', printer2: 'Zweiter' },
    env: { VELMARIS_DRUCK_PRUEFUNG: plan },
  });
  const feiern = async (name: string, anlass: string) => {
    const { antwort } = await box.fragen('POST', '/api/projekte', {
      name,
      start: 'sofort',
      einstellungen: { ...einstellungen(finde(anlass)!), countdown: 1 },
    });
    await seite.waitForSelector(`body[data-welt="${anlass}"]`);
    return antwort.projekt.id;
  };

  const cockpit = await neueSeite();
  await cockpit.seite.goto(box.basis);
  await cockpit.seite.getByText('weitere zeigen').click();
  await cockpit.seite.getByPlaceholder('PIN').fill('2468');
  await cockpit.seite.getByText('Setzen', { exact: true }).click();
  await cockpit.seite.getByText('Kiosk-PIN fehlt').waitFor({ state: 'detached' });
  await cockpit.seite.close();
  const hochzeit = await feiern('Anna & Ben', 'hochzeit');

  await tippen('touchHint');
  await seite.tap('[data-mode="photo"]');
  await tippen('shutter');
  await schirm('reviewScreen');
  await tippen('printBtn');
  await gesagt(seite, 'Wird gedruckt auf Zweiter');
  assert.equal(readFileSync(`${plan}.log`, 'utf8'), 'Erster FEHLER\nZweiter OK\n');
  await tippen('keepBtn');
  await schirm('qrScreen');

  const code = new URL((await seite.getAttribute('#dlQr', 'src')) ?? '', box.basis);
  const { pathname, search } = new URL(code.searchParams.get('data') ?? '');
  const handy = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await handy.seite.goto(box.basis + pathname + search);
  await handy.seite.waitForFunction(() =>
    [...document.images].some((bild) => bild.src.includes('/photos/') && bild.naturalWidth > 0),
  );

  // Whoever still scans the code of the last party is not sent away.
  await feiern('Messe Halle 3', 'messe');
  await tippen('newRound');
  await schirm('attractScreen');
  await tippen('galleryChip');
  await seite.getByText('Noch keine Bilder').waitFor();

  const stick = await fetch(`${box.basis}/api/usb-paket.zip?feier=${hochzeit}`);
  const dateien = [...zipLesen(Buffer.from(await stick.arrayBuffer())).keys()];
  assert.equal(dateien.filter((name) => name.startsWith('fotos/')).length, 1);
  assert.deepEqual([...fehler, ...cockpit.fehler, ...handy.fehler], []);
});
