/*
 * Tests the filling-in of defaults on a plain object, and the rest of the self-care through a box
 * made by testbox, mostly by way of its HTTP routes. Each test first bends something the checks
 * look at, such as the live settings, a path in the data folder or a method of a neighbour, and
 * then reads what comes back. The steps inside a test build on each other, because faults,
 * settings and the stored check result stay in the same box from one request to the next.
 */
import assert from 'node:assert/strict';
import { existsSync, mkdirSync, rmdirSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { ergaenzen } from './selbstpflege.ts';

test('missing settings are filled in, each at its own place', () => {
  const s = structuredClone(DEFAULT_SETTINGS) as unknown as Record<string, never>;
  // standby points into s itself, so the assertions further down see what ergaenzen writes there.
  // The clone keeps the shared defaults out of these changes.
  const { standby } = (s as unknown as typeof DEFAULT_SETTINGS).anwesenheit;
  standby.bild = 'nacht.png';
  delete (standby as { nachMin?: number }).nachMin;
  delete s.gif;
  Object.assign(s, { tv: 7, printer: null });
  const pfade = ergaenzen(s, DEFAULT_SETTINGS);
  // Paths come in the order of the defaults, not in the order in which the fields were removed.
  assert.deepEqual(pfade.slice(0, 1), ['gif']);
  assert.ok(pfade.includes('anwesenheit.standby.nachMin') && pfade.includes('tv.takt'));
  // The 2 stands for gif and nachMin. The stored 7 is no record, so tv starts as an empty block
  // and yields one path for each of its fields. printer is null but present, so it adds nothing.
  assert.equal(pfade.length, 2 + Object.keys(DEFAULT_SETTINGS.tv).length);
  assert.deepEqual([standby.bild, standby.nachMin, s.printer], ['nacht.png', 10, null]);
  assert.deepEqual(ergaenzen(s, DEFAULT_SETTINGS), []);
});

test('the box checks itself, mends its settings and says what it cannot mend', async (t) => {
  const b = await testbox({ settings: { printer: 'Weg' } });
  delete (b.settings.ohneBetreuer as { akkuAb?: number }).akkuAb;
  const { antwort } = await b.fragen('GET', '/api/selbstpruefung');
  const texte = Object.fromEntries(
    antwort.punkte.map((p: { name: string; text: string }) => [p.name, p.text]),
  );
  assert.equal(texte.Datenordner, 'beschreibbar');
  assert.equal(texte.Einstellungen, '1 Wert(e) ergänzt');
  assert.match(texte.Drucker, /^Weg: /);
  assert.deepEqual([antwort.inOrdnung, antwort.wiederanlauf.hoechstens], [false, 3]);
  assert.match(b.fehler.letzterFehler, /^Drucker „Weg" meldet/);
  // A disk that takes nothing: the check says so, also when it had settings to save.
  mkdirSync(b.daten.pfad('.schreibprobe'));
  mkdirSync(b.daten.pfad('config', 'settings.json.tmp'));
  // A setting has to be missing again, or the check would answer before it comes to the save.
  delete (b.settings.ohneBetreuer as { akkuAb?: number }).akkuAb;
  const danach = await b.fragen('GET', '/api/selbstpruefung?jetzt=1');
  assert.match(danach.antwort.punkte[0].text, /^NICHT beschreibbar: EISDIR/);
  t.mock.method(performance, 'now', () => 0); // patience does not end, however slow the machine is
  // The folder blocks the probe for the first 200 ms. A later attempt within the same check finds
  // the path free, so the point comes out good.
  setTimeout(rmdirSync, 200, b.daten.pfad('.schreibprobe'));
  const gleich = await b.fragen('GET', '/api/selbstpruefung?jetzt=1');
  assert.equal(gleich.antwort.punkte[0].text, 'beschreibbar', 'held for a moment is no alarm');
  // The printer has been found missing by three checks by now, with the same text each time, and
  // that must leave a single line.
  const vomDrucker = b.fehler.letzteFehler.filter((zeile) => zeile.includes('Drucker „Weg"'));
  assert.equal(vomDrucker.length, 1, 'found every five minutes, it leaves room for other faults');
  // The check asks twice, before and after tidying up. Answering true both times leads it past the
  // cleaning to the final verdict.
  b.speicherplatz.voll = async () => true;
  const { punkte } = (await b.fragen('GET', '/api/selbstpruefung?jetzt=1')).antwort;
  const platz = punkte.find((p: { name: string }) => p.name === 'Speicherplatz');
  assert.match(platz.text, /^voll. Die Box/);
});

test('only old leftovers of its own go', async () => {
  const b = await testbox();
  // An hour more than the 24 after which a leftover may go.
  const alt = new Date(Date.now() - 25 * 3600_000);
  const nummer = Math.floor(Math.random() * 1e12);
  const druck = (rest: string) => join(tmpdir(), `velmaris_print_${nummer}${rest}`);
  // Each file that stays has its own reason: 2.jpg is too young, 3.jpeg does not fit the name
  // pattern, and x.json lacks the .tmp ending.
  const dateien: [pfad: string, alt: boolean, bleibt: boolean][] = [
    [druck('1.jpg'), true, false],
    [druck('2.jpg'), false, true],
    [druck('3.jpeg'), true, true],
    [b.daten.pfad('config', 'x.json.tmp'), true, false],
    [b.daten.pfad('config', 'x.json'), true, true],
  ];
  for (const [pfad, istAlt] of dateien) {
    writeFileSync(pfad, 'x');
    if (istAlt) utimesSync(pfad, alt, alt);
  }
  await b.selbstpflege.restlosAufraeumen();
  for (const [pfad, , bleibt] of dateien) assert.equal(existsSync(pfad), bleibt, pfad);
});

test('the start screen lists what the party needs', async () => {
  const b = await testbox({ settings: { printing: false, anlass: 'hochzeit' } });
  const punkte = async () =>
    Object.fromEntries(
      (await b.fragen('GET', '/api/start')).antwort.bereitschaft.map(
        (p: { was: string; stand: string; text: string }) => [p.was, p],
      ),
    );
  // Druckformat is absent while printing is off, and the exact list proves it.
  assert.deepEqual(Object.keys(await punkte()), [
    ...['Event', 'Drucken', 'Speicherplatz', 'Zentrale', 'Aktualisierung'],
  ]);
  b.settings.printing = true;
  const breit = { name: 'Breit', kind: 'strip', format: 'lesezeichen' };
  const { antwort } = await b.fragen('POST', '/api/templates', breit);
  await b.fragen('POST', `/api/templates/${antwort.template.id}/activate`);
  assert.equal(
    (await punkte()).Druckformat.text,
    '„Breit“ braucht 13×18, eingestellt ist 10×15. Der Druck würde beschnitten.',
  );
  const active = { single: 'vl-neutral-papier-karte', strip: 'vl-neutral-papier-streifen' };
  // The event brings its own active templates, which replace the wide one and so settle the paper
  // size as well.
  b.einstellungen.eventUebernehmen({ id: 'e', name: 'Anna & Ben', einstellungen: { active } });
  assert.equal((await punkte()).Druckformat.text, 'Vorlagen passen zum Papier (10×15).');
  assert.equal((await punkte()).Event.text, 'Anna & Ben — aus der Cloud geladen');
  await b.fragen('POST', '/api/projekte', { name: 'Sommerfest', start: 'sofort' });
  assert.equal((await punkte()).Event.text, 'Sommerfest — läuft');
  const blatt = (await b.fragen('GET', '/api/diagnostics')).antwort;
  assert.equal(blatt.lizenzErstellt, b.zugang.license.created);
});
