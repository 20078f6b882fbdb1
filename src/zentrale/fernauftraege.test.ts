/*
 * Puts the box's remote jobs through their paces in two ways. The first test hands over jobs with
 * ids directly and restarts the box in between, to show that receipts outlive the process and
 * nothing runs twice. The second posts a table of jobs without ids to the HTTP route and compares
 * the sentences that come back. Its rows share one box and run in order, so some build on what
 * earlier ones left behind.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { type Testbox, testbox } from '../../test/box.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';

test('a job runs once, even when the box dies over it', async () => {
  const laeufe: string[] = [];
  // Jobs are registered in memory, so the restarted box needs them again. Both boxes write into
  // the same list of runs, which makes a repeated run visible.
  const anmelden = (b: Testbox) => {
    b.fernauftraege.anmelden('gut', alsSatz, () => {
      laeufe.push('gut');
      return 'fertig';
    });
    b.fernauftraege.anmelden('stecker', alsSatz, () => {
      // What the file holds at the moment the job starts is kept as its entry in the list, to be
      // checked further down.
      laeufe.push(readFileSync(b.daten.pfad('config', 'fernauftraege.json'), 'utf8'));
      return new Promise<string>(() => {});
    });
    b.fernauftraege.anmelden('lesen', alsSatz, () => {
      laeufe.push('lesen');
      return { wert: 1 };
    });
  };
  const b = await testbox();
  anmelden(b);
  const gut = { id: 'a1', art: 'gut' };
  // Both calls arrive before the first has finished. The second finds the promise already stored
  // under the id and gets the same receipt, so the job runs once.
  const erste = await Promise.all([gut, gut].map(b.fernauftraege.auftragAbarbeiten));
  assert.deepEqual(erste, [erste[0], { id: 'a1', ok: true, text: 'fertig' }]);
  await b.fernauftraege.auftragAbarbeiten({ id: 'a3', art: 'lesen' });
  // Not awaited, because this job never settles; it stands for one during which the box goes down.
  b.fernauftraege.auftragAbarbeiten({ id: 'a2', art: 'stecker' });
  // The three runs are the plain job, the reading one and the hanging one, whose entry is the
  // file's content.
  while (laeufe.length < 3) await new Promise((weiter) => setTimeout(weiter, 5));
  assert.match(laeufe[2]!, /"a2"/, 'it is written down before it begins');

  const danach = await b.neustart();
  anmelden(danach);
  const { auftragAbarbeiten } = danach.fernauftraege;
  assert.deepEqual(await auftragAbarbeiten(gut), erste[0]);
  // The hanging job left the receipt on disk that was written before it began, so it is answered
  // as interrupted and not started again.
  const { ok, text } = await auftragAbarbeiten({ id: 'a2', art: 'stecker' });
  assert.ok(!ok && text.includes('neu gestartet'));
  assert.equal(laeufe.length, 3);
  // What was only read is dropped from both lists after the run, so the same id runs afresh. The
  // time of reading comes first in the text.
  const gelesen = await auftragAbarbeiten({ id: 'a3', art: 'lesen' });
  assert.deepEqual(Object.keys(JSON.parse(gelesen.text)), ['gelesen', 'wert']);
});

test('every job says what it did, or why it did nothing', async () => {
  const b = await testbox({ settings: { anlass: 'hochzeit' } });
  // No booth screen is connected to the test box, so locking it adds this ending.
  const verbunden = ' – gilt, sobald der Booth-Bildschirm verbunden ist';
  const neu = { name: 'Abend', kind: 'single', line1: 'Hallo' };
  // Order matters here: the wall is set to 12 before it is read, and the template is pushed before
  // it is activated by name, which is found despite spaces and small letters.
  const faelle: [art: string, daten: object | undefined, text: string | RegExp][] = [
    ['constructor', undefined, 'Unbekannter Auftrag: constructor'],
    ['ausloesen', { modus: 'gif' }, 'Auslöser an den Booth gesendet'],
    ['sperren', undefined, `Box für Gäste gesperrt${verbunden}`],
    ['event', { eventName: 'x'.repeat(100) }, `Event heißt jetzt „${'x'.repeat(80)}"`],
    ['event', undefined, 'Eventname geleert'],
    ['mosaik', { mosaicMode: 'quer' }, 'Wand-Modus: grid'],
    ['mosaikWerk', undefined, 'Unbekannte Aktion für das Mosaik'],
    ['mosaikWerk', { was: 'luecken', an: true }, 'Mosaik: Lücken werden gefüllt'],
    ['mosaikWerk', { was: 'stand' }, /"lueckenJetzt":true,"einst":\{"prognose":true/],
    ['tv', { was: 'einstellen', takt: 12 }, 'Live-Wand eingestellt'],
    ['tv', undefined, /^\{"gelesen":"20.*"takt":12/],
    ['vorlage', { vorlage: 'gibts nicht' }, 'Vorlage „gibts nicht" gibt es auf dieser Box nicht'],
    ['vorlagePush', { tpl: neu }, 'Vorlage „Abend" übernommen'],
    ['vorlagePush', { tpl: neu, aktivieren: true }, 'Vorlage „Abend" übernommen und aktiviert'],
    [
      'vorlagePush',
      { tpl: { ...neu, layout: { texts: { title: { x: 0.5, y: 0.9, font: 'eigen:Haus' } } } } },
      'Vorlage „Abend" übernommen · Auf dieser Box fehlt die Schrift „Haus". Erst hochladen, dann die Vorlage noch einmal.',
    ],
    ['vorlage', { vorlage: ' abend ' }, 'Vorlage „Abend" ist aktiv'],
    ['projekt', { projekt: { id: 'p1' } }, 'Projekt ohne Namen'],
    ['aussehen', { optik: 'bunt', brandName: 'X' }, 'Unbekannte Optik: bunt'],
    ['aussehen', { logo: 'https://x' }, 'Logo muss ein Bild unter 3 MB sein'],
    ['aussehen', { nichts: 1 }, 'Nichts zum Ändern angegeben'],
    [
      'aussehen',
      { optik: 'nacht', brandName: '', logo: null, marke: { stufe: 3 } },
      'Aussehen: Optik nacht, Name „Velmaris", Logo entfernt, Marke (Stufe 3)',
    ],
  ];
  for (const [art, daten, text] of faelle) {
    const { antwort, status } = await b.fragen('POST', '/api/fern/auftrag', { art, daten });
    // The route answers a refusal with 400 whatever code the job threw, and puts the sentence
    // under another name than a success.
    assert.equal(status, antwort.ok ? 200 : 400);
    const gesagt = antwort.text ?? antwort.fehler;
    if (typeof text === 'string') assert.equal(gesagt, text);
    else assert.match(gesagt, text);
  }
  assert.equal(b.hub.boothPausiert, true);
  assert.equal(b.settings.whitelabel, true);
  // Three rows pushed a template of this name, and it must have been replaced, not added again.
  assert.equal(b.vorlagen.liste.filter(({ name }) => name === 'Abend').length, 1);
});
