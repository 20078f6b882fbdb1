/*
 * Checks how posts under a hashtag are fetched, kept back and let in, without touching the real
 * network. The first three tests call the sources directly with a fake network that answers by
 * address and records what it was asked. The last three start a whole box and put the same kind of
 * fake network behind its fetches, so that looking, approving, storing and printing run through
 * the HTTP routes. Moderation, the hourly limit and the list of seen posts are then judged by what
 * those routes answer, partly across a restart.
 */
import assert from 'node:assert/strict';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { testbild } from '../../../test/bilder.ts';
import { bis } from '../../../test/bis.ts';
import { type Testbox, tempordner, testbox } from '../../../test/box.ts';
import { taktgeber } from '../../zentrale/takt.ts';
import type { Netz } from './abruf.ts';
import { beitraegeHolen, bildLaden } from './quellen.ts';

/**
 * One recorded request. The headers are copied when it is made, so a caller that changes its own
 * object afterwards can't alter the record.
 */
interface Anfrage {
  adresse: string;
  kopf: Record<string, string>;
}

/** Outside services that answer by address; what they are asked is kept. */
function netzMit(antworten: Record<string, () => Response>) {
  const gefragt: Anfrage[] = [];
  const netz: Netz = async (ziel, optionen) => {
    const adresse = String(ziel);
    gefragt.push({ adresse, kopf: { ...(optionen?.headers as Record<string, string>) } });
    // The first key that the address begins with wins, in the order in which they were written. A
    // general key such as the bare host therefore has to stand after the special ones, or it would
    // swallow them.
    const treffer = Object.keys(antworten).find((anfang) => adresse.startsWith(anfang));
    return treffer ? antworten[treffer]!() : new Response('nichts', { status: 404 });
  };
  return { netz, gefragt };
}
/**
 * Makes a new Response for each request, because the body of one can be read just once.
 */
const json = (wert: unknown) => () => Response.json(wert);
const nach = (location: string) => () => new Response(null, { status: 302, headers: { location } });

test('each source gives the same kind of posts', async () => {
  const bildUrl = 'https://bilder.example/langer-weg/zum-bild-0815.jpg';
  // Covers several rules at once: the empty display name gives way to `acct`, the tags and the
  // line break become single spaces, `&amp;` stays as it is, and the video is left out while both
  // pictures become posts of their own.
  const status = {
    id: '7',
    account: { display_name: '', acct: 'lena' },
    content: '<p>Schön <b>hier</b>\n&amp; laut</p>',
    created_at: '2026-05-02',
    media_attachments: [
      { id: 'a', type: 'image', url: bildUrl },
      { id: 'v', type: 'video', url: 'https://x.example/v.mp4' },
      { id: 'b', type: 'image', url: bildUrl },
    ],
  };
  const eigene = { image: bildUrl, user: 'Max', caption: 'Hallo', timestamp: 'heute' };
  const { netz, gefragt } = netzMit({
    'https://wirt.example/api/v1/timelines/tag/lena%26max?limit=20&only_media=true': json([status]),
    'https://graph.facebook.com/v21.0/ig_hashtag_search': json({ data: [{ id: 99 }] }),
    'https://graph.facebook.com/v21.0/99/recent_media': json({
      data: [
        { id: 1, media_type: 'VIDEO', media_url: bildUrl },
        { id: 2, media_type: 'IMAGE', media_url: bildUrl, caption: 'x'.repeat(300) },
      ],
    }),
    'https://eigene.example/?t=lena%26max': json({ items: [{ text: 'ohne Bild' }, eigene] }),
  });
  // The `#` is dropped and the `&` becomes `%26`. The fake addresses above hold the encoded form,
  // so a raw `&` would find no answer and end in a 404.
  const tag = '#lena&max';
  const von = (e: object) => beitraegeHolen(netz, { tag, ...e });

  // The scheme and the closing slash are stripped from the host, and the request goes out over
  // https all the same.
  const gefunden = await von({ instanz: 'http://wirt.example/' });
  assert.deepEqual(
    gefunden.map(({ id }) => id),
    ['mastodon:7:a', 'mastodon:7:b'],
  );
  assert.deepEqual(gefunden[0], {
    id: 'mastodon:7:a',
    autor: 'lena',
    text: 'Schön hier &amp; laut',
    bildUrl,
    zeit: '2026-05-02',
    quelle: 'Mastodon',
  });
  // `keins` collects whatever comes after the first post. It stays empty because the video is
  // dropped, and the caption of 300 characters is cut to 200.
  const [insta, ...keins] = await von({ quelle: 'instagram', token: 't', igNutzerId: 'k' });
  assert.deepEqual([insta?.id, insta?.text.length, keins.length], ['instagram:2', 200, 0]);
  // The entry without a picture is skipped but still counts as position 0, so this one is number
  // 1. Having neither id nor name, it is told apart by that position and the last 24 characters of
  // its picture address, `er-weg/zum-bild-0815.jpg`.
  assert.deepEqual(
    await von({ quelle: 'endpunkt', endpunkt: 'https://eigene.example/?t={tag}', token: 'geheim' }),
    [
      {
        id: `endpunkt:1:${bildUrl.slice(-24)}`,
        autor: 'Max',
        text: 'Hallo',
        bildUrl,
        zeit: 'heute',
        quelle: 'Endpunkt',
      },
    ],
  );
  assert.equal(gefragt.at(-1)?.kopf.Authorization, 'Bearer geheim');

  // Missing details have to be noticed before anything is sent, so the number of requests must be
  // the same after all three refusals.
  const vorher = gefragt.length;
  await assert.rejects(von({ quelle: 'instagram', token: 't' }), /Konto-Kennung/);
  await assert.rejects(von({ quelle: 'endpunkt' }), /Kein gültiger Endpunkt/);
  await assert.rejects(beitraegeHolen(netz, { tag: '#' }), /Kein Hashtag angegeben/);
  assert.equal(gefragt.length, vorher);
});

// There is no time limit in here: if the markup were searched from each of the four million
// brackets anew, the test would simply hang. The text is cut to 5000 characters first, and a tag
// ends at the next bracket.
test('a hostile post of megabytes holds up nobody', async () => {
  const status = {
    ...{ id: '7', account: { acct: 'lena' }, content: `Hallo ${'<'.repeat(4_000_000)}` },
    media_attachments: [{ id: 'a', type: 'image', url: 'https://bilder.example/a.jpg' }],
  };
  const { netz } = netzMit({ 'https://wirt.example/': json([status]) });
  const [beitrag] = await beitraegeHolen(netz, { tag: 'x', instanz: 'wirt.example' });
  assert.match(beitrag?.text ?? '', /^Hallo/);
});

// The chain leads from `eins` to `zwei` on the same host, then to a foreign host and back. The
// token may go along on the first two steps; once dropped it stays away, even when the last step
// returns to the host it was meant for.
test('the access token stays with its host, and nothing leaves the secure road', async () => {
  const { netz, gefragt } = netzMit({
    'https://a.example/eins': nach('/zwei'),
    'https://a.example/zwei': nach('https://fremd.example/'),
    'https://fremd.example/': nach('https://a.example/drei'),
    'https://a.example/drei': json([]),
    'https://a.example/offen': nach('http://a.example/drei'),
    'https://a.example/kreis': nach('/kreis'),
    'https://a.example/tot': () => {
      throw new TypeError('fetch failed');
    },
    'https://a.example/text': () => new Response('x', { headers: { 'content-type': 'text/html' } }),
    'https://a.example/gross': () =>
      new Response('x'.repeat(11), { headers: { 'content-type': 'image/png' } }),
  });
  const e = { quelle: 'endpunkt', tag: 'x', token: 'geheim' };
  await beitraegeHolen(netz, { ...e, endpunkt: 'https://a.example/eins' });
  assert.deepEqual(
    gefragt.map(({ kopf }) => kopf.Authorization),
    ['Bearer geheim', 'Bearer geheim', undefined, undefined],
  );
  // Each address fails for a reason of its own, with a limit of 10 bytes: `gross` sends 11, `weg`
  // matches no key and gets the 404, and `tot` breaks off as fetch does without a connection. The
  // operator should read the host there, not `fetch failed`.
  const faelle = [
    ['https://a.example/offen', /Nur sichere Adressen/],
    ['https://a.example/kreis', /Zu viele Umleitungen/],
    ['https://a.example/text', /^Error: Kein Bild: text\/html$/],
    ['https://a.example/gross', /Mehr, als/],
    ['https://a.example/weg', /Bild HTTP 404/],
    ['https://a.example/tot', /Keine Verbindung zu a\.example/],
    ['file:///etc/passwd', /Nur sichere Adressen/],
    ['https://', /Keine gültige Adresse/],
  ] as const;
  for (const [adresse, grund] of faelle) await assert.rejects(bildLaden(netz, adresse, 10), grund);
});

const bild = await testbild('jpeg', {});

/** A box whose source has so many posts; the picture of one is none. */
async function boxMit(anzahl: number, hashtag: object, mehr: object = {}, env = {}) {
  // The ids start at 0, which also shows that an id of 0 counts as given and isn't replaced by a
  // name or position.
  const beitraege = Array.from({ length: anzahl }, (_, id) => ({
    id,
    bild: `https://quelle.example/${id}.jpg`,
  }));
  // Picture 1 calls itself a JPEG but holds SVG, so it passes the check of the header and fails at
  // its bytes. Its key has to stand before the bare host, which would otherwise answer with the
  // good picture.
  const { netz } = netzMit({
    'https://quelle.example/liste': json(beitraege),
    'https://quelle.example/1.jpg': () =>
      new Response('<svg/>', { headers: { 'content-type': 'image/jpeg' } }),
    'https://quelle.example/': () =>
      new Response(new Uint8Array(bild), { headers: { 'content-type': 'image/jpeg' } }),
  });
  // The values of a test are spread last and win over these defaults. `mehr` is merged at the top
  // level, so a `hashtag` in it would replace the whole block.
  return testbox({
    settings: {
      hashtag: {
        enabled: true,
        quelle: 'endpunkt',
        endpunkt: 'https://quelle.example/liste',
        tag: 'fest',
        ...hashtag,
      },
      ...mehr,
    },
    env,
    ersatz: { takt: taktgeber({ client: netz as typeof fetch }) },
  });
}
/**
 * The route answers after the look has ended, so the count in the answer already holds what that
 * look brought in.
 */
const nachsehen = async (b: Testbox) => (await b.fragen('POST', '/api/hashtag/pruefen')).antwort;

test('posts wait for the operator, a few in each hour, and come in once', async (t) => {
  // With three an hour the first look loads 0, fails at 1, and loads 2 and 3. A failed picture
  // takes none of the three places, but counts as seen. The second look finds the hour full and
  // adds nothing.
  let b = await boxMit(9, { maxProStunde: 3 });
  assert.deepEqual(await nachsehen(b), { ok: true, fehler: '', warten: 3 });
  assert.equal((await nachsehen(b)).warten, 3);
  b = await b.neustart();
  // A new start opens a new hour. What could not be loaded is not tried again.
  assert.equal((await nachsehen(b)).warten, 6);

  const { warten } = (await b.fragen('GET', '/api/hashtag')).antwort;
  // An id reads `endpunkt:<id>:<end of the address>`. The end holds a colon too, but the second
  // part is still the number of the post.
  const ids = warten.map(({ id }: { id: string }) => id.split(':')[1]);
  assert.deepEqual(ids, ['0', '2', '3', '4', '5', '6']);
  const [{ id }, zweiter] = warten;
  const gezeigt = await fetch(`${b.basis}/api/hashtag/bild?${new URLSearchParams({ id })}`);
  assert.equal(gezeigt.headers.get('content-type'), 'image/jpeg');
  assert.deepEqual(Buffer.from(await gezeigt.arrayBuffer()), bild);

  // Both requests find the post still waiting and share one approval, so they get the same name
  // and the gallery holds one photo, not two.
  const zweimal = await Promise.all(
    [1, 2].map(() => b.fragen('POST', '/api/hashtag/freigeben', { id })),
  );
  assert.deepEqual(zweimal[0], zweimal[1]);
  const fotos = (await b.fragen('GET', '/api/photos')).antwort;
  assert.deepEqual(
    fotos.map(({ name }: { name: string }) => name),
    [zweimal[0]?.antwort.name],
  );
  const weg = await b.fragen('POST', '/api/hashtag/freigeben', { id });
  assert.deepEqual(weg, { status: 404, antwort: { ok: false, error: 'Nicht in der Liste' } });
  // Discarding a post that is already gone is no error; it just reports that nothing was removed.
  for (const entfernt of [1, 0]) {
    const { antwort } = await b.fragen('POST', '/api/hashtag/verwerfen', { id: zweiter.id });
    assert.deepEqual(antwort, { ok: true, entfernt });
  }
  assert.equal((await b.fragen('GET', '/api/hashtag/bild')).status, 404);

  // An hour lasts no longer when the network that brings the posts has set the clock back.
  const inEinerStunde = performance.now() + 3_600_001;
  // Both clocks are changed to show which one counts: the steady one is more than an hour ahead
  // while the date falls back to 1970. Of the six waiting posts one was approved and one
  // discarded, which leaves four, and the unseen posts 7 and 8 make six again.
  t.mock.method(performance, 'now', () => inEinerStunde);
  t.mock.method(Date, 'now', () => 0);
  assert.equal((await nachsehen(b)).warten, 6);
});

test('without moderation a post is in the gallery at once, and printed also in a busy hour', async () => {
  const plan = join(tempordner(), 'plan.json');
  writeFileSync(plan, JSON.stringify({ drucker: ['DNP'] }));
  // Four posts give three photos, as picture 1 can't be read. The print limit of one an hour is
  // there to be passed over: all three must come out.
  const b = await boxMit(
    4,
    { moderation: false, autoDruck: true },
    { printer: 'DNP', druck: { limitAktiv: true, maxProStunde: 1 } },
    { VELMARIS_DRUCK_PRUEFUNG: plan },
  );
  assert.equal((await nachsehen(b)).warten, 0);
  assert.equal((await b.fragen('GET', '/api/photos')).antwort.length, 3);
  // Approval doesn't wait for the print, so the log has to be polled. A line has 7 characters: two
  // make 14 and three make 21, so more than 18 means the third has arrived.
  await bis(() => existsSync(`${plan}.log`) && readFileSync(`${plan}.log`, 'utf8').length > 18);
  assert.match(readFileSync(`${plan}.log`, 'utf8'), /^(DNP OK\n){3}$/);
});

test('the operator reads why a source gave nothing', async () => {
  // This address matches no key, so the fake network answers 404 with `nichts`, and both end up in
  // the sentence for the operator.
  const b = await boxMit(1, { endpunkt: 'https://anderswo.example/' });
  const erwartet = { ok: false, fehler: 'HTTP 404 nichts', warten: 0 };
  assert.deepEqual(await nachsehen(b), erwartet);
  // The reason is kept after the look, so a page opened later can still show it.
  assert.equal((await b.fragen('GET', '/api/hashtag')).antwort.fehler, erwartet.fehler);
});
