/*
 * Follows booking links from the cleaning of their input through opening, counting and discounts
 * to their end. A link is found by its own code, while a discount may also be found by a code that
 * the customer types, so the two can belong to different links. The long test builds on itself:
 * later counts and states depend on the calls before them.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../../test/box.ts';
import { tagPlus, tagVon } from '../../gemeinsam/tage.ts';
import { linkZustand } from '../gemeinsam/link.ts';
import { kurzHash } from './links.ts';
import { linkSaeubern } from './saeubern.ts';

/**
 * Without this, fetch would follow the redirect, and its status and target couldn't be checked.
 */
const ohneFolge = { redirect: 'manual' } as const;

test('a link keeps only what it may hold', () => {
  // 'toString' exists on every plain object, so a careless lookup would accept it as an occasion.
  // 31 February becomes empty, while the valid end date stays.
  const link = linkSaeubern({
    name: ' <Messe> ',
    art: 'geschenkt',
    anlass: 'toString',
    datum: '2027-02-31',
    bis: '2027-02-28',
    optionen: { opt_abcd: 'w_abcd', opt_x: ['w_abcd'], opt_efgh: ['w_efgh', 'böse', 7] },
    rabatt: { art: 'prozent', wert: '95', code: ' messe-10! ' },
  });
  assert.deepEqual(
    [link.name, link.art, link.anlass, link.datum, link.bis],
    ['Messe', 'allgemein', '', '', '2027-02-28'],
  );
  // A single choice becomes a list, and ids of the wrong form are dropped, be it the option or a
  // choice within it.
  assert.deepEqual(link.optionen, { opt_abcd: ['w_abcd'], opt_efgh: ['w_efgh'] });
  // 95 % is cut to 90, and the code is trimmed, put in capitals and freed of its exclamation mark.
  assert.deepEqual(link.rabatt, { art: 'prozent', wert: 90, code: 'MESSE-10' });
  for (const rabatt of [{ art: 'prozent', wert: '0' }, { art: 'gratis', wert: 5 }, 'alles']) {
    assert.equal(linkSaeubern({ rabatt }).rabatt, null);
  }
  // A link is still valid on its last day.
  assert.equal(linkZustand(link, '2027-02-28'), 'gueltig');
  assert.equal(linkZustand(link, '2027-03-01'), 'abgelaufen');
});

test('a link leads to the page, counts, and gives its discount until it ends', async () => {
  const b = await testbox();
  const speichern = async (werte: object) => (await b.fragen('POST', '/api/links', werte)).antwort;
  const messe = (
    await speichern({ name: 'Messe', rabatt: { art: 'prozent', wert: 10, code: 'MESSE10' } })
  ).link;
  const { link: offen } = await speichern({ name: 'Flyer' });
  assert.match(messe.code, /^[a-hjkmnp-z2-9]{7}$/);

  const gross = messe.code.toUpperCase();
  // Capitals and a hyphen must not matter when a code is typed by hand. This is also the one
  // opening that is counted below; asking for the public details adds none.
  const antwort = await fetch(`${b.basis}/l/${gross.slice(0, 3)}-${gross.slice(3)}`, ohneFolge);
  assert.equal(antwort.status, 302);
  assert.match(antwort.headers.get('location') ?? '', new RegExp(`\\.html\\?l=${messe.code}$`));
  const auskunft = async (code: string) =>
    (await b.fragen('GET', `/api/links/${code}/oeffentlich`, undefined, VON_AUSSEN)).antwort;
  const gesehen = await auskunft(gross);
  assert.deepEqual([gesehen.gueltig, gesehen.rabatt.wert], [true, 10]);
  assert.ok(!('name' in gesehen || 'geoeffnet' in gesehen));
  assert.deepEqual(await auskunft('abc'), { gueltig: false, zustand: 'unbekannt' });

  const finden = (code: string, getippt = '') => {
    const { link, rabatt } = b.links.linkRabattFinden(code, getippt);
    return [link?.code, rabatt?.link, rabatt?.wert];
  };
  assert.deepEqual(finden(messe.code), [messe.code, messe.code, 10]);
  // The customer came by the flyer but typed the fair's code: the link stays the flyer, and the
  // discount belongs to the fair.
  assert.deepEqual(finden(offen.code, ' messe10 '), [offen.code, messe.code, 10]);
  b.links.linkZaehlen(messe.code, 'angefragt');
  const geteilt = { [kurzHash(`L:${messe.code}`)]: 5, [kurzHash(`L:${offen.code}`)]: 'viele' };
  // The online numbers are totals, not additions: 5 is taken once, while the same 5 again, a lower
  // 3 and a text change nothing. The result is how many links changed.
  assert.deepEqual(
    [geteilt, geteilt, { [kurzHash(`L:${messe.code}`)]: 3 }].map(b.links.linkAufrufeUebernehmen),
    [1, 0, 0],
  );

  const doppelt = { rabatt: { art: 'betrag', wert: 500, code: 'messe10' } };
  assert.equal((await b.fragen('POST', '/api/links', doppelt)).status, 409);
  // The same code on the same link is no clash, and what it counted stays.
  const aus = (await speichern({ ...messe, aus: true })).link;
  assert.deepEqual(
    [aus.zustand, aus.geoeffnet, aus.angefragt, aus.geoeffnetOnline],
    ['aus', 1, 1, 5],
  );
  // A link that is switched off gives neither itself nor its discount, even if the code is typed.
  assert.deepEqual(finden(messe.code, 'MESSE10'), [undefined, undefined, undefined]);

  const neu = await b.neustart();
  await neu.fragen('POST', '/api/links', { ...messe, bis: tagPlus(tagVon(), -1) });
  const { links } = (await neu.fragen('GET', '/api/links')).antwort;
  assert.deepEqual(
    links.map((l: { name: string; zustand: string }) => [l.name, l.zustand]),
    [
      ['Flyer', 'gueltig'],
      ['Messe', 'abgelaufen'],
    ],
  );
  assert.equal((await neu.fragen('DELETE', '/api/links/fehlt')).status, 404);
  await neu.fragen('DELETE', `/api/links/${messe.code}`);
  // Saving a link whose code has been deleted doesn't bring it back.
  assert.equal((await neu.fragen('POST', '/api/links', messe)).status, 404);
});

test('two hundred links are enough, and all of them can still change', async () => {
  const b = await testbox();
  const anlegen = () => b.fragen('POST', '/api/links', { name: 'x' });
  const erster = (await anlegen()).antwort.link;
  const weitere = await Promise.all(Array.from({ length: 200 }, anlegen));
  // The first link and 200 more make 201, one above the limit. Sorted, the answers end in exactly
  // one 400.
  assert.deepEqual(
    weitere
      .map(({ status }) => status)
      .sort()
      .slice(-2),
    [200, 400],
  );
  assert.equal((await b.fragen('POST', '/api/links', { ...erster, name: 'y' })).status, 200);
});
