/*
 * Starts test boxes and asks them for addresses as a browser would, comparing redirect targets and
 * statuses with the tables. Settings are changed on the running box between requests, so the order
 * of the steps matters. A stubbed client stands in for the network, and `netz` switches it off for
 * the last part.
 */
import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { type Testbox, testbox } from '../../test/box.ts';
import { WEBSEITE } from '../gemeinsam/konfiguration.ts';
import { taktgeber } from '../zentrale/takt.ts';
import { WERBESEITEN } from './boxmodus-tabellen.ts';
import { prozessHoeren } from './prozess.ts';

test('pages of the business lead into the account, sales pages to the web site', async () => {
  // 50 sales pages, 12 concept pages and 24 replaced ones. A path listed twice would share one Map
  // key and lower the count.
  assert.equal(WERBESEITEN.size, 86);
  let netz = true;
  const client = async () => {
    if (!netz) throw new TypeError('fetch failed');
    return new Response();
  };
  const b = await testbox({ ersatz: { takt: taktgeber({ client }) } });
  /** Where an address leads, or its status. */
  const ziel = async (pfad: string, method = 'GET') => {
    const antwort = await fetch(b.basis + pfad, { method, redirect: 'manual' });
    await antwort.arrayBuffer();
    return antwort.headers.get('Location') ?? antwort.status;
  };
  const konto = '/im-konto.html?seite=%2Fzentrale.html';
  const faelle: [string, unknown][] = [
    ['/ZENTRALE/', konto],
    ['/zentrale.html?a=1', konto],
    ['/', '/cockpit.html'],
    ['/fernbedienung.html?key=a%20b', '/remote.html?key=a%20b'],
    ['/preise', `${WEBSEITE}/preise.html`],
    ['/hilfe', `${WEBSEITE}/hilfe.html`],
    ['/modul.html', `${WEBSEITE}/module.html`],
    ['/landing.html', `${WEBSEITE}/`],
    ['/offline.html', 200],
    ['/__proto__', 404],
  ];
  for (const [pfad, erwartet] of faelle) assert.equal(await ziel(pfad), erwartet, pfad);
  assert.equal(await ziel('/', 'HEAD'), '/cockpit.html');
  // Redirects answer GET and HEAD alone, so a POST falls through to the 404.
  assert.equal(await ziel('/zentrale.html', 'POST'), 404);

  const gesperrt = await b.fragen('PUT', '/api/bookings/b1/status', {});
  assert.deepEqual([gesperrt.status, gesperrt.antwort.wo], [410, 'Cockpit → Vermietung']);
  assert.equal((await b.fragen('GET', '/api/webseite/entwurf')).status, 410);
  // The table blocks only GET on this path; reporting a new ticket must still get through.
  assert.notEqual((await b.fragen('POST', '/api/tickets', {})).status, 410);

  // Both settings are read anew on each request, so no restart is needed here.
  b.settings.boxNurFotobox = false;
  assert.notEqual(await ziel('/zentrale.html'), konto);
  assert.notEqual((await b.fragen('GET', '/api/inquiries')).status, 410);
  assert.equal(await ziel('/preise.html'), `${WEBSEITE}/preise.html`);
  const { antwort } = await b.fragen('GET', '/api/box-modus');
  assert.deepEqual([antwort.nurFotobox, antwort.imKonto.length], [false, 8]);
  b.settings.werbeseitenAufBox = true;
  assert.notEqual(await ziel('/'), '/cockpit.html');

  const kiosk = { ersatz: { takt: taktgeber({ client }) }, settings: { kiosk: { enabled: true } } };
  const hilfeAuf = async ({ basis }: Testbox) =>
    (await fetch(`${basis}/hilfe.html`, { redirect: 'manual' })).status;
  assert.equal(await hilfeAuf(await testbox(kiosk)), 302, 'a browser is no kiosk');
  // Whether the box is a kiosk is settled once at its start, so the listener must exist before the
  // next `testbox` call.
  after(prozessHoeren('velmaris-neustart', () => {}));
  assert.equal(await hilfeAuf(await testbox(kiosk)), 200, 'no kiosk leads to the web');

  netz = false;
  // The answer about the web site is kept for 30 seconds; a restarted box begins without it.
  const ohneNetz = await b.neustart();
  const hilfe = await fetch(`${ohneNetz.basis}/hilfe.html`);
  assert.match(await hilfe.text(), /<title>Hilfe/);
});
