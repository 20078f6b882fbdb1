/*
 * Drives the line guard with plain objects and event emitters, so it needs no network. Each new
 * line is announced to `anbinden` through the server's `connection` event, requests go through
 * `davor`, and emitting `close` on an answer ends its request. The guard tells lines apart by
 * object identity, so requests of one line must share the same socket object.
 */
import assert from 'node:assert/strict';
import { EventEmitter } from 'node:events';
import { test } from 'node:test';
import { leitungswache } from './leitungswache.ts';

test('who asks for more on a line than any browser does is hung up on, and nobody else', () => {
  const wache = leitungswache();
  const server = new EventEmitter();
  wache.anbinden(server as never);
  const anrufen = (remoteAddress: string) => {
    const leitung = {
      ...{ remoteAddress, destroyed: false },
      destroy: () => {
        leitung.destroyed = true;
      },
      prependOnceListener() {},
      once() {},
    };
    server.emit('connection', leitung);
    return leitung;
  };
  let eingetreten = 0;
  const fragen = (socket: object) => {
    const antwort = new EventEmitter();
    wache.davor({ socket } as never, antwort as never, () => void eingetreten++);
    return antwort;
  };

  const gast = anrufen('192.168.4.21');
  for (let i = 0; i < 10; i++) fragen(gast).emit('close');
  assert.deepEqual([gast.destroyed, eingetreten], [false, 10]);

  const altes = anrufen('192.168.4.22');
  eingetreten = 0;
  const antworten = Array.from({ length: 6 }, () => fragen(altes));
  assert.deepEqual([altes.destroyed, eingetreten], [false, 1]);
  // Closing must follow the order of asking: an answer gets its `close` listener only once its
  // request has entered.
  for (const antwort of antworten) antwort.emit('close');
  assert.equal(eingetreten, 6, 'an old phone gets all its pictures');

  for (const adresse of ['192.168.4.20', '127.0.0.1']) {
    const flut = anrufen(adresse);
    eingetreten = 0;
    // The first enters, 30 wait, the 32nd makes the box hang up, and the other 68 return at once
    // because the line is destroyed.
    for (let i = 0; i < 100; i++) fragen(flut);
    assert.deepEqual([flut.destroyed, eingetreten], [true, 1]);
  }
  const danach = ['192.168.4.20', '192.168.4.21', '127.0.0.1'].map(anrufen);
  assert.deepEqual(
    danach.map(({ destroyed }) => destroyed),
    [true, false, false],
  );
});
