/*
 * Drives the support desk over its HTTP routes on a test box, in two roles: requests with
 * VON_AUSSEN come from a customer, those without it from the operator. The first test follows one
 * ticket through question, answer, reply, closing and restart, so its steps build on each other.
 * The second covers refusals, length limits, the hourly share and box mode.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';

/**
 * The priority is not one the desk knows, so the ticket has to come out as 'normal'.
 */
const FRAGE = { subject: 'QR geht nicht', contact: '0171 1', message: 'Hilfe', priority: 'sofort' };

test('a customer asks and goes on asking, the operator answers', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const kunde = (methode: string, pfad: string, koerper?: object) =>
    b.fragen(methode, pfad, koerper, VON_AUSSEN);
  const { id, token } = (await kunde('POST', '/api/tickets', FRAGE)).antwort;
  const weg = `/api/tickets/${id}`;

  assert.equal((await kunde('GET', `${weg}?token=x`)).status, 403);
  assert.equal((await kunde('POST', `${weg}/reply`, { text: 'Ich' })).status, 403);
  assert.equal((await kunde('GET', '/api/tickets')).status, 401);
  // The operator needs no ticket token: even a wrong one leaves this an answer from support.
  await b.fragen('POST', `${weg}/reply`, { text: 'WLAN <b>an</b>?', token: 'x' });
  // The customer's own view must not repeat the token, and the angle brackets are gone from the
  // answer.
  const gelesen = (await kunde('GET', `${weg}?token=${token}`)).antwort;
  assert.deepEqual(
    [gelesen.token, gelesen.status, gelesen.priority],
    [undefined, 'beantwortet', 'normal'],
  );
  assert.deepEqual(
    gelesen.messages.map((m: { from: string; text: string }) => [m.from, m.text]),
    [
      ['customer', 'Hilfe'],
      ['support', 'WLAN ban/b?'],
    ],
  );
  // A reply from the customer puts an answered ticket back among the open ones.
  await kunde('POST', `${weg}/reply`, { text: 'Ja', token });
  const status = async () => (await b.fragen('GET', '/api/tickets')).antwort[0].status;
  assert.equal(await status(), 'offen');
  assert.equal((await b.fragen('POST', `${weg}/status`, { status: 'weg' })).status, 400);
  await b.fragen('POST', `${weg}/status`, { status: 'geschlossen' });
  assert.equal(await status(), 'geschlossen');

  const danach = await b.neustart();
  // Question, answer and reply were read back from the disk.
  assert.equal((await danach.fragen('GET', weg)).antwort.messages.length, 3);
});

test('tickets without content are refused, and floods too; box mode keeps the desk shut', async () => {
  const b = await testbox();
  const oeffnen = (felder = {}) =>
    b.fragen('POST', '/api/tickets', { ...FRAGE, ...felder }, VON_AUSSEN);
  // Each of these fields is empty after cleaning: only brackets, nothing at all, an object instead
  // of text.
  for (const felder of [{ subject: '<<>>' }, { contact: '' }, { message: { a: 1 } }]) {
    assert.equal((await oeffnen(felder)).status, 400);
  }
  const { id } = (await oeffnen({ subject: 'x'.repeat(200) })).antwort;
  assert.equal((await b.fragen('GET', `/api/tickets/${id}`)).antwort.subject.length, 120);
  assert.equal((await b.fragen('GET', '/api/tickets')).status, 410);
  // One ticket is already open, so these 26 pass the 20 messages an hour whether or not the
  // refused ones count.
  for (let i = 0; i < 26; i++) await oeffnen();
  assert.equal((await oeffnen()).status, 429);
  // The operator still gets through after the customer's share is used up.
  assert.equal((await b.fragen('POST', '/api/tickets', FRAGE)).status, 200);
});
