/*
 * Tests the television page in three ways: its script is searched for features that old browsers
 * lack, the choice of the next photo is run directly on `folge`, and the page itself runs in a
 * browser against a test box. The browser tests move the page's clock by hand, so waits of many
 * seconds pass quickly. `fernseher` sets up clock and listeners before it opens the page.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import type { Page, Request } from 'playwright-core';
import sharp from 'sharp';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, SEITEN, uhrAnhalten } from '../../test/browser.ts';
import { folge } from './seite/tv/folge.es5.ts';

const image = alsDatenadresse(await testbild('jpeg', {}));
/**
 * Each call posts the same picture, so the tests tell photos apart only by the name the box
 * returns.
 */
const fotografieren = async (b: Testbox): Promise<string> =>
  (await b.fragen('POST', '/api/photos', { image })).antwort.photo.name;

/** What televisions learned only after those of ten years ago were sold. */
const ZU_NEU =
  /\b(fetch|Promise|Symbol|Map|Set|URL|URLSearchParams|AbortController|Reflect|Proxy)\b|\.(assign|entries|values|from|of|find|findIndex|findLast|includes|flat|flatMap|at|fill|startsWith|endsWith|padStart|replaceAll|repeat|append|prepend|remove|before|after|replaceWith|replaceChildren|closest|matches|toggleAttribute)\(/;

/** The page on a clock of its own. */
async function fernseher(b: Testbox, uhr = (seite: Page) => seite.clock.install()) {
  const { seite, fehler } = await neueSeite({ viewport: { width: 1280, height: 720 } });
  // Makes each random choice of the page come out the same in every run. Like the clock, it has to
  // be in place before the page loads.
  await seite.addInitScript('Math.random = () => 0.5;');
  await uhr(seite);
  // Listening starts before `goto`, since the page may open its socket while it is still loading.
  const leitung = seite.waitForEvent('websocket');
  const unterwegs = new Set<Request>();
  seite.on('request', (anfrage) => unterwegs.add(anfrage));
  seite.on('requestfinished', (anfrage) => unterwegs.delete(anfrage));
  seite.on('requestfailed', (anfrage) => unterwegs.delete(anfrage));
  /** Lets time pass, but never while the page waits for the box, which it would give up. */
  const vergehen = async (ms: number) => {
    // Goes in steps of at most a second, so 2500 ms become 1000, 1000 and 500. Before each step
    // the running requests have to finish; otherwise the page's own time limits could expire while
    // the box has had hardly any real time to answer.
    for (let rest = ms; rest > 0; rest -= 1000) {
      await bis(() => unterwegs.size === 0);
      await seite.clock.runFor(Math.min(rest, 1000));
    }
  };
  await seite.goto(`${b.basis}/tv`);
  return { seite, fehler, leitung: await leitung, vergehen };
}

/** Waits until the photo of this name is the one on the screen. */
const steht = (seite: Page, name: string) =>
  seite.waitForFunction(
    (n) => document.querySelector<HTMLElement>('.vorn > .foto')?.style.backgroundImage.includes(n),
    name,
  );
/**
 * Gives the ids in the order of the document. `zeigt` compares the whole list, so its signs must
 * be named in that order, and one sign too many fails as well.
 */
const sichtbar = (seite: Page) =>
  seite.evaluate(() =>
    [...document.querySelectorAll('.da')].map(({ id }) => id).filter((id) => id !== 'leercode'),
  );

test('the script gets along with the browsers of old televisions', () => {
  // The source map comment is cut out because its text is not code, yet could match the pattern.
  const skript = readFileSync(join(SEITEN, 'tv.js'), 'utf8').replace(/\/\/# .*/, '');
  // Without a match this is undefined. With one, the failure names the word found.
  assert.equal(ZU_NEU.exec(skript)?.[0], undefined);
});

test('photos that come in or go bring no other photo twice, and pass over none', () => {
  const foto = (name: string) => ({ name, url: name, type: 'image' as const, time: 0 });
  const zeigen = () => {
    // `naechstes` only proposes a photo; the test records it as shown, which the next choice
    // builds on.
    folge.zuletzt = folge.naechstes()!.foto.name;
    return folge.zuletzt;
  };
  folge.fotos = [...'edcba'].map(foto);
  // Shows e and d. Then f comes in and is shown at once, after which c carries on where d left
  // off.
  const gezeigt = [zeigen(), zeigen()];
  folge.fotos.unshift(foto('f'));
  folge.neue.push('f');
  gezeigt.push(zeigen(), zeigen());
  // Deleting e, shown long ago, must not disturb the order, so b follows. Deleting b, the photo
  // just shown, must lead on to a and not back to the start.
  for (const geloescht of 'eb') {
    folge.fotos = folge.fotos.filter(({ name }) => name !== geloescht);
    gezeigt.push(zeigen());
  }
  // After the last photo it starts over at the front of the list, which is now f.
  gezeigt.push(zeigen());
  assert.equal(gezeigt.join(''), 'edfcbaf');
});

test('a television shows the evening: new photos first, favourites more often, sponsors between', async () => {
  // With a favourites' share of 0 the order stays predictable; a pinned photo still gets its sign.
  const b = await testbox({
    settings: { eventName: 'Anna & Jonas', tv: { favoritenAnteil: 0, sponsorAlle: 3 } },
  });
  const { seite, fehler, leitung, vergehen } = await fernseher(b, uhrAnhalten);
  await seite.waitForSelector('#leertitel:text-is("Anna & Jonas")');
  // Moves the page's clock on by 250 ms at a time until the photo and exactly these signs are on
  // the screen together.
  const zeigt = (foto: string, ...zeichen: string[]) =>
    bis(async () => {
      const steht = await seite.locator(`.vorn > .foto[style*="${foto}"]`).count();
      if (steht && isDeepStrictEqual(await sichtbar(seite), zeichen)) return true;
      await vergehen(250);
      return false;
    });
  const neues = async () => {
    // The wait begins before the photo is posted, or its message could arrive unheard.
    const gehoert = leitung.waitForEvent('framereceived', ({ payload }) =>
      String(payload).includes('"type":"photo"'),
    );
    const name = await fotografieren(b);
    await gehoert;
    return name;
  };

  const erstes = await neues();
  await zeigt(erstes, 'neu', 'qr');
  const zweites = await neues();
  await zeigt(zweites, 'neu', 'qr');
  // In turn, never the same twice.
  await zeigt(erstes, 'qr');

  await b.fragen('POST', '/api/tv/sponsor', { name: 'Blumen Bohne', text: 'Alles Gute' });
  await b.fragen('PUT', '/api/tv/favorit', { name: zweites });
  await zeigt(erstes, 'ecke', 'qr');
  // The same photo stays in front while the sponsor's large picture lies over it.
  await zeigt(erstes, 'ecke', 'qr', 'gross');
  assert.equal(await seite.innerText('#gross'), 'Präsentiert von\n\nBlumen Bohne\n\nAlles Gute');
  await zeigt(zweites, 'favorit', 'ecke', 'qr');

  // Enter halts the show. After a minute the arrow key still moves on by one photo, and the pause
  // sign remains.
  await seite.keyboard.press('Enter');
  await vergehen(60_000);
  await seite.keyboard.press('ArrowRight');
  await zeigt(zweites, 'favorit', 'ecke', 'qr', 'pause');
  await seite.keyboard.press('Enter');
  await zeigt(erstes, 'ecke', 'qr');

  // Halted again, this time the photo on the screen is deleted. The page has to go on to the
  // remaining one, and the pause sign is no longer expected.
  await seite.keyboard.press('Enter');
  await b.fragen('DELETE', `/api/photos/${erstes}`);
  await zeigt(zweites, 'favorit', 'ecke', 'qr');
  assert.deepEqual(fehler, []);
});

test('a sponsor whose logo is all white gets a dark ground on the television, any other none', async () => {
  const b = await testbox();
  await fotografieren(b);
  for (const [name, farbe] of Object.entries({ Hell: '#ffffff', Dunkel: '#14141a' })) {
    const zeichen = sharp(await testbild('png', { breite: 60, hoehe: 40, farbe })).ensureAlpha();
    // Adds 40 transparent pixels on either side, making the logo 140 wide. Such margins must not
    // sway the judgement of whether it is all white.
    const logo = await zeichen.extend({ left: 40, right: 40, background: '#0000' }).toBuffer();
    await b.fragen('POST', '/api/tv/sponsor', { name, logo: alsDatenadresse(logo, 'image/png') });
  }
  const { seite, vergehen } = await fernseher(b);
  await seite.waitForSelector('#eckenlogo [alt="Hell"].weiss');
  // Long enough for the corner to change to the second sponsor.
  await vergehen(16_000);
  // The empty class attribute is the proof that this logo got no dark ground.
  await seite.waitForSelector('#eckenlogo [alt="Dunkel"][class=""]');
});

test('a television finds back to a box that was started anew, and starts anew itself only while it is there', async () => {
  let b = await testbox();
  const alt = await fotografieren(b);
  const { seite, fehler } = await fernseher(b);
  await steht(seite, alt);
  b.beenden();
  // Sets the time seven hours ahead without firing timers; the 20 seconds after it give the page
  // its chance to act. The photo still showing means that it did not reload while the box was
  // away.
  await seite.clock.setSystemTime(Date.now() + 7 * 3_600_000);
  await seite.clock.runFor(20_000);
  assert.equal(await seite.locator(`.vorn > .foto[style*="${alt}"]`).count(), 1);

  // The same port is needed because the open page keeps calling its old address.
  b = await b.neustart(b.umgebung.port);
  // Registered before the clock moves, since the reload happens during those ten seconds.
  const geladen = seite.waitForEvent('load');
  await seite.clock.runFor(10_000);
  await geladen;
  await steht(seite, alt);
  await steht(seite, await fotografieren(b));
  assert.deepEqual(fehler, []);
});
