import assert from 'node:assert/strict';
import { readFileSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { paar } from '../../test/zentrale/paar.ts';
import { taktgeber } from '../zentrale/takt.ts';

const verbunden = () => paar({ settings: { brandName: 'Fotofee' } });

const FORMULAR = { kategorie: 'drucker', text: 'Papier klemmt\nseit eben', kontakt: 'a@b.de' };
const melden = (b: Testbox, felder = {}) =>
  b.fragen('POST', '/api/support/melden', { ...FORMULAR, ...felder });
/**
 * The prefix has 23 characters, so `bild(400)` is 423 long. Below, 420,923 is refused as too large
 * while 420,823 still passes as a report.
 */
const bild = (zeichen: number) => `data:image/jpeg;base64,${'A'.repeat(zeichen)}`;

test('a report arrives with its log and picture, and its answer is read on the box', async () => {
  const { z, b } = await verbunden();
  b.sammler.erfassen({ text: 'Drucker weg' });
  const { antwort } = await melden(b, { dringend: true, protokoll: true, bild: bild(400) });
  const [ticket] = z.tickets;
  assert.deepEqual([antwort.ok, antwort.id], [true, ticket?.id]);
  // Log, box id and version differ between runs or are long, so they are taken out and the rest
  // can be compared whole.
  const { protokoll, boxId, version, ...gesendet } = ticket!.meldung;
  assert.deepEqual(gesendet, {
    subject: 'Drucker: Papier klemmt',
    name: 'Fotofee',
    contact: 'a@b.de',
    message: FORMULAR.text,
    priority: 'hoch',
    quelle: 'box',
    kategorie: 'drucker',
    key: 'PROBE',
    bild: bild(400),
  });
  assert.match(String(boxId), /^PROBE-./);
  assert.equal(JSON.parse(String(protokoll)).fehler[0].text, 'Drucker weg');

  z.ticketBeantworten(ticket!.id, 'Klappe öffnen.');
  const liste = async () => (await b.fragen('GET', '/api/support/meldungen')).antwort.meldungen;
  const [meldung] = await liste();
  assert.deepEqual(
    [meldung.status, meldung.antworten, meldung.letzteAntwort],
    ['beantwortet', 1, 'Klappe öffnen.'],
  );
  // The service now gives no answer: the report must stay in the list, with only its status
  // unknown.
  z.laune = 'nichts';
  assert.equal((await liste())[0].status, null);
});

test('what cannot be a report is refused, and what is too large is left out', async () => {
  const { z, b } = await verbunden();
  // Each case spoils one field of a form that is otherwise good, so the message names that field's
  // fault.
  const faelle: [felder: object, grund: string][] = [
    [{ text: ' ' }, 'Bitte kurz beschreiben, was passiert ist.'],
    [{ kontakt: '' }, 'Bitte eine E-Mail-Adresse für die Antwort angeben.'],
    [{ bild: 'data:image/gif;base64,AA' }, 'Das Bildschirmfoto hat ein unbekanntes Format.'],
    [{ bild: bild(420_900) }, 'Das Bildschirmfoto ist zu groß.'],
  ];
  for (const [felder, grund] of faelle) {
    assert.deepEqual(await melden(b, felder), { status: 400, antwort: { error: grund } });
  }
  assert.equal(z.tickets.length, 0);
  const aussen = await b.fragen('POST', '/api/support/melden', FORMULAR, VON_AUSSEN);
  assert.equal(aussen.status, 401);

  // Letters, because `fingerabdruck` turns digits into '#' and numbered errors would fall together
  // as one. 0 gives 'ax', 27 gives 'by', so all 60 differ.
  const buchstabe = (i: number) => String.fromCharCode(97 + (i % 26)) + 'xyz'[Math.trunc(i / 26)];
  for (let i = 0; i < 60; i++) {
    const lang = 'lang '.repeat(300);
    b.sammler.erfassen({ text: `Fehler ${buchstabe(i)} ${lang}`, stapel: lang });
  }
  // 'toString' exists on every plain object, so a careless lookup among the categories would find
  // it; it has to end as 'anderes'. The picture passes the form's check but is left out beside the
  // long log, which keeps more than 20 errors.
  await melden(b, { kategorie: 'toString', protokoll: true, bild: bild(420_800) });
  const { bild: gesendet, protokoll, kategorie } = z.tickets[0]!.meldung;
  assert.deepEqual([String(gesendet).length, kategorie], [0, 'anderes']);
  assert.ok(JSON.parse(String(protokoll)).fehler.length > 20);
});

test('without a network, reports wait on the disk and go out in order, each once', async () => {
  const { z, b } = await verbunden();
  // No answer, an error status and a web page in place of JSON: none of them is a final refusal,
  // so each report has to wait.
  for (const [laune, text] of [
    ['nichts', 'eins'],
    ['503', 'zwei'],
    ['webseite', 'drei'],
  ] as const) {
    z.laune = laune;
    assert.deepEqual((await melden(b, { text })).antwort, { ok: true, wartet: true });
  }
  // The second will be refused for good: it must not hold up the third.
  const datei = b.daten.pfad('config', 'support-ausgang.json');
  const lesen = () => JSON.parse(readFileSync(datei, 'utf8'));
  const eintraege = lesen();
  // Changed in the file only. The running box holds its queue in memory, so it takes the restart
  // below to read this.
  eintraege[1].ticket.message = '';
  writeFileSync(datei, JSON.stringify(eintraege));

  const danach = await b.neustart();
  const { wartend } = (await danach.fragen('GET', '/api/support/meldungen')).antwort;
  assert.equal(wartend.length, 3);
  z.laune = 'gut';
  // Called twice at once on purpose: the list of what arrived would show a report that went out
  // twice.
  danach.support.pulsQuittiert({});
  danach.support.pulsQuittiert({});
  await bis(() => lesen().length === 0);
  assert.deepEqual(
    z.tickets.map(({ meldung }) => meldung.message),
    ['eins', 'drei'],
  );
  // The refused report leaves the queue too, but not silently: it is noted among the errors.
  assert.equal(danach.sammler.eintraege().at(-1)?.art, 'ticket-abgelehnt');
});

test('a report at which the service fails again and again lets the others go first', async () => {
  // While this is false every request fails as `fetch` does without a network, so all three
  // reports are queued with 'Stein' in front.
  let netz = false;
  const angekommen: string[] = [];
  const client = async (_: unknown, { body }: RequestInit = {}) => {
    if (!netz) throw new TypeError('fetch failed');
    const { message } = JSON.parse(String(body));
    if (message === 'Stein') return new Response('', { status: 500 });
    angekommen.push(message);
    return Response.json({ ok: true, id: message, token: 't' });
  };
  const b = await testbox({ ersatz: { takt: taktgeber({ echt: true, client }) } });
  for (const text of ['Stein', 'eins', 'zwei']) await melden(b, { text });
  netz = true;
  const datei = b.daten.pfad('config', 'support-ausgang.json');
  const wartend = (): { ticket: { message: string } }[] => JSON.parse(readFileSync(datei, 'utf8'));
  // Each look starts another attempt. 'Stein' blocks the queue until its repeated failure sends it
  // to the end; then 'eins' and 'zwei' get through and it is left alone.
  await bis(() => {
    b.support.pulsQuittiert({});
    return wartend().length === 1;
  });
  assert.deepEqual([angekommen, wartend()[0]?.ticket.message], [['eins', 'zwei'], 'Stein']);
});

test('errors go with the pulse only as far as the operator agreed, and each count once', async () => {
  const { z, b, letzte } = await verbunden();
  b.sammler.erfassen({ text: 'Schlimm', schwere: 'kritisch' });
  b.sammler.erfassen({ text: 'Weniger' });
  // Sets the service's answer first, then sends a pulse. Gives the texts of the new errors and of
  // the detailed ones, or undefined if the pulse told nothing of errors.
  const puls = async (fehlerAngenommen: unknown = true) => {
    z.beilage = { fehlerAngenommen };
    await b.zentrale.pulsAnZentrale();
    const { fehler } = letzte('POST /api/box/puls');
    return (
      fehler &&
      [fehler.neu, fehler.details].map((liste) => liste.map(({ text }: { text: string }) => text))
    );
  };
  const einwilligen = (fehlerMelden: unknown) =>
    b.fragen('PUT', '/api/support/einstellung', { fehlerMelden });
  assert.equal(await puls(), undefined);
  assert.equal((await einwilligen('ja')).status, 400);
  await einwilligen(true);

  // The answer 'true' is a string and accepts nothing, so the next pulse has to tell the same
  // again.
  assert.deepEqual(await puls('true'), [['Schlimm', 'Weniger'], ['Schlimm']]);
  assert.deepEqual(await puls(), [['Schlimm', 'Weniger'], ['Schlimm']], 'it was not accepted');
  assert.deepEqual(await puls(), [[], []]);
  // The count goes from 1 to 2, so the error is told again, but its fingerprint was accepted
  // before and the details stay out.
  b.sammler.erfassen({ text: 'Schlimm', schwere: 'kritisch' });
  assert.deepEqual(await puls(), [['Schlimm'], []], 'its details are known by now');
});
