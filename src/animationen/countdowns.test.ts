/*
 * Checks the countdown, waiting and confetti libraries on an empty page in a real browser. Most
 * tests open that page with a stopped clock, start something on it, move the clock by an exact
 * time and then read what happened, which is why they can demand exact milliseconds. Results live
 * in objects inside the page that callbacks keep filling, and they are fetched through handles
 * only after the clock has moved. The last test runs in real time instead, because it sets the CSS
 * animations to a moment itself.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { BrowserContextOptions, Page } from 'playwright-core';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { CHEESE_ARTEN, COUNTDOWN_STYLES } from './gemeinsam/kennungen.ts';
import type { Optionen } from './public/countdowns.ts';
import type { Wurf } from './public/konfetti.ts';

/**
 * Module scripts run in document order and before the load event, so the libraries are in place
 * once goto returns.
 */
const BIBLIOTHEKEN = ['motive', 'momente', 'countdowns', 'konfetti']
  .map((name) => `<script type="module" src="/${name}.js"></script>`)
  .join('');

/**
 * One server serves all tests of the file; the top-level await makes sure that its address is
 * known before the first of them runs.
 */
const adresse = await seitenServer((app) =>
  app.get('/leer', (_anfrage, antwort) => {
    antwort.send(`<!doctype html><body>${BIBLIOTHEKEN}`);
  }),
);

/** An empty page with the libraries, whose clock moves only when the test moves it. */
async function leereSeite(optionen: BrowserContextOptions = {}) {
  const { seite, fehler } = await neueSeite({ viewport: { width: 800, height: 500 }, ...optionen });
  // The clock has to be replaced before the page loads, so that its scripts never get hold of the
  // real timers. It still runs on during loading; pauseAt then jumps ahead to 60 seconds, a mark
  // that loading must not have passed, since the clock cannot go back.
  await seite.clock.install({ time: 0 });
  await seite.goto(`${adresse}/leer`);
  await seite.clock.pauseAt(60_000);
  return { seite, fehler };
}

/**
 * Filled by callbacks in the page while the clock runs; an `ende` of 0 means that the countdown is
 * not over yet.
 */
interface Verlauf {
  gezaehlt: number[];
  cheese: number;
  /** Milliseconds until all was over. */
  ende: number;
}

/** Plays countdowns side by side for some seconds; returns what each of them did. */
async function spielen(seite: Page, sekunden: number, liste: Optionen[]): Promise<Verlauf[]> {
  // The handle keeps the list alive in the page, where the callbacks go on writing to it. A plain
  // evaluate would copy it at once, before the first second has passed.
  const verlaeufe = await seite.evaluateHandle((liste) => {
    const anfang = performance.now();
    return liste.map((optionen) => {
      const platz = document.createElement('div');
      platz.style.cssText = 'position:relative;width:160px;height:100px;float:left';
      document.body.append(platz);
      const verlauf: Verlauf = { gezaehlt: [], cheese: 0, ende: 0 };
      const lauf = window.VelmarisCountdowns?.play(platz, {
        ...optionen,
        onTick: (n) => verlauf.gezaehlt.push(n),
        onCheese: () => {
          verlauf.cheese += 1;
        },
      });
      // All countdowns share one starting point, so their ends can be compared with each other and
      // with a fixed number.
      lauf?.then(() => {
        verlauf.ende = Math.round(performance.now() - anfang);
      });
      return verlauf;
    });
  }, liste);
  // Fires all timers and frames that fall into this span; with 0 seconds the countdowns are
  // started but time stands still.
  await seite.clock.runFor(sekunden * 1000);
  return verlaeufe.jsonValue();
}

/** Frames that the page still asks for, and what a finished countdown must not leave behind. */
async function reste(seite: Page): Promise<{ bilder: number; elemente: number }> {
  // Replaces requestAnimationFrame with a counting one. A frame that was already requested is not
  // counted, but a loop that is still alive asks again within the next 100 ms and gives itself
  // away. This works for code that looks the function up on window at each call.
  const bilder = await seite.evaluateHandle(() => {
    const zaehler = { n: 0 };
    const anfordern = window.requestAnimationFrame;
    window.requestAnimationFrame = (malen) => {
      zaehler.n += 1;
      return anfordern(malen);
    };
    return zaehler;
  });
  await seite.clock.runFor(100);
  const elemente = await seite.locator('.tkc-capflash, [data-moment-cheese] .tkc-moment').count();
  return { bilder: (await bilder.jsonValue()).n, elemente };
}

test('every style counts down, ends in time and leaves nothing running', async () => {
  const { seite, fehler } = await leereSeite();
  const angebot = await seite.evaluate(() => window.VelmarisCountdowns?.list());
  assert.deepEqual(
    angebot?.map(({ id }) => id),
    COUNTDOWN_STYLES,
  );
  const verlaeufe = await spielen(
    seite,
    3,
    COUNTDOWN_STYLES.map((style) => ({ style, from: 2 })),
  );
  // Two counts of 1000 ms and 900 ms for the smile make 2900, which fits into the 3 seconds
  // played.
  for (const [i, verlauf] of verlaeufe.entries()) {
    assert.deepEqual(verlauf, { gezaehlt: [2, 1], cheese: 1, ende: 2900 }, COUNTDOWN_STYLES[i]);
  }
  assert.deepEqual(await reste(seite), { bilder: 0, elemente: 0 });
  assert.deepEqual(fehler, []);
});

test('every celebration is seen as long as it needs and leaves nothing running', async () => {
  const { seite, fehler } = await leereSeite();
  const design = { motive: ['herz', 'ballon'] };
  const verlaeufe = await spielen(
    seite,
    3,
    CHEESE_ARTEN.map((cheese) => ({ style: 'confetti', from: 1, design: { ...design, cheese } })),
  );
  // The place in CHEESE_ARTEN decides first: from index 6 on a celebration lasts 1900 ms, and only
  // before that does the name matter. A kind put in front of the seventh therefore shifts this
  // border. The longest case ends at 1000 + 1900 = 2900 ms, still within the 3 seconds played.
  const dauer = (i: number) => {
    if (i >= 6) return 1900;
    return ['feder', 'ruhig'].includes(CHEESE_ARTEN[i] ?? '') ? 900 : 1500;
  };
  assert.deepEqual(
    verlaeufe.map(({ ende }) => ende),
    CHEESE_ARTEN.map((_, i) => 1000 + dauer(i)),
  );
  // The stages stand in the document in the order in which they were started, so their kinds must
  // match the list one by one.
  assert.deepEqual(
    await seite.evaluate(() =>
      [...document.querySelectorAll<HTMLElement>('.tkc-stage')].map((b) => b.dataset.cheese),
    ),
    CHEESE_ARTEN,
  );
  assert.deepEqual(await reste(seite), { bilder: 0, elemente: 0 });
  assert.deepEqual(fehler, []);
});

test('a countdown whose drawings fail still counts and lets the round go on', async () => {
  const { seite, fehler } = await leereSeite();
  await seite.evaluate(() => {
    const kaputt = () => {
      throw new Error('no canvas today');
    };
    CanvasRenderingContext2D.prototype.clearRect = kaputt;
    // Works on a copy that takes the other functions along, so that only `jubel` throws.
    window.VelmarisMomente = Object.assign({}, window.VelmarisMomente, { jubel: kaputt });
  });
  const styles = ['confetti', 'kerzen', 'mitternacht', 'ring'];
  const verlaeufe = await spielen(
    seite,
    4,
    styles.map((style) => ({ style, design: { cheese: 'prost', motive: ['herz'] } })),
  );
  // Without `from` the count starts at 3. A celebration that fails adds no time: 3 × 1000 + 900 =
  // 3900.
  for (const [i, verlauf] of verlaeufe.entries()) {
    assert.deepEqual(verlauf, { gezaehlt: [3, 2, 1], cheese: 1, ende: 3900 }, styles[i]);
  }
  assert.equal(await seite.locator('.tkc-num.cheese').count(), styles.length);
  // The errors thrown by `kaputt` must be caught on the way and not surface in the page.
  assert.deepEqual(fehler, []);
});

test('a countdown ends at once when nobody sees it any more', async () => {
  const { seite } = await leereSeite();
  const beendet = await seite.evaluateHandle(() => {
    const halt = new AbortController();
    const stile: string[] = [];
    for (const style of ['confetti', 'kerzen', 'mitternacht']) {
      const platz = document.createElement('div');
      platz.style.cssText = 'position:relative;width:160px;height:100px';
      document.body.append(platz);
      window.VelmarisCountdowns?.play(platz, { style, signal: halt.signal }).then(() =>
        stile.push(style),
      );
    }
    // Aborts in the middle of the second count. The clock then runs only 100 ms further, while a
    // full count from 3 would take 3900 ms. An abort has to resolve the promise, since a rejected
    // one would not add its style to the list.
    setTimeout(() => halt.abort(), 1500);
    return stile;
  });
  await seite.clock.runFor(1600);
  assert.equal((await beendet.jsonValue()).length, 3);
  assert.equal((await reste(seite)).bilder, 0);
});

test('people who want less motion get no celebration, and the countdown does not wait for it', async () => {
  const { seite } = await leereSeite({ reducedMotion: 'reduce' });
  const verlaeufe = await spielen(seite, 4, [
    { style: 'mitternacht', design: { cheese: 'prost' } },
    { style: 'kerzen', design: { motive: ['herz'] } },
  ]);
  // Both end after 3 × 1000 + 900 ms, as if no celebration had been asked for.
  assert.deepEqual(
    verlaeufe.map(({ ende }) => ende),
    [3900, 3900],
  );
  assert.equal(await seite.locator('[data-moment-cheese]').count(), 0);
  // Confetti thrown directly must stay away too: not even its canvas may be added to the body.
  await seite.evaluate(() => window.VelmarisConfetti?.burst());
  assert.equal(await seite.locator('body > canvas').count(), 0);
});

test('the stage takes what is well formed and keeps its own look for the rest', async () => {
  const { seite } = await leereSeite();
  // The first entry breaks the rules with an unknown style, a count of 0, a short colour and a
  // size above 1.3; the second stays just within them. Seven seconds are enough for its five
  // counts and the ending.
  const liste: Optionen[] = [
    { style: 'unbekannt', from: 0, design: { zahl: '#fff', groesse: 1.4, symbol: 'ohne' } },
    { style: 'dots', from: 5, smileText: '', design: { akzent: '#00FF7f', groesse: 1.3 } },
  ];
  const [ring, punkte] = await spielen(seite, 7, liste);
  assert.deepEqual([ring?.gezaehlt.length, punkte?.gezaehlt.length], [3, 5]);
  const buehnen = await seite.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('.tkc-stage')].map((b) => ({
      klasse: b.className,
      stil: b.getAttribute('style'),
      num: b.querySelector('.tkc-num')?.textContent,
      hint: b.querySelector('.tkc-hint')?.textContent,
    })),
  );
  // A refused value leaves no trace: the unknown style becomes the ring, the count becomes 3 and
  // no style attribute is set. Accepted values are kept as written, even the mixed case of the
  // colour. An empty smileText falls back to the standard word.
  assert.deepEqual(buehnen, [
    { klasse: 'tkc-stage tkc-ring', stil: null, num: 'Lächeln!', hint: '' },
    {
      klasse: 'tkc-stage tkc-dots',
      stil: '--cd-akzent: #00FF7f; --cd-groesse: 1.3;',
      num: '',
      hint: 'Lächeln!',
    },
  ]);
});

test('before a real photo no countdown makes the screen white', async () => {
  const { seite } = await leereSeite();
  const stile = ['flash', 'film'];
  // The order matters for the expected lists below: first the two styles with their flash, then
  // the same two with `blitz: false`.
  await spielen(seite, 0, [
    ...stile.map((style) => ({ style, from: 1 })),
    ...stile.map((style) => ({ style, from: 1, blitz: false })),
  ]);
  // A stage counts as white if no pixel of its canvas is fully transparent or if it holds a
  // .tkc-capflash. Of the four bytes of a pixel only the last, its alpha, is tested: index 6
  // passes unseen because 6 % 4 is 2, while index 7 must be above 0.
  const weisse = () =>
    seite.evaluate(() =>
      [...document.querySelectorAll<HTMLCanvasElement>('.tkc-stage > .tkc-fx')].map((flaeche) => {
        const { width, height } = flaeche;
        const { data } = flaeche.getContext('2d')!.getImageData(0, 0, width, height);
        const ueberall = data.every((wert, i) => i % 4 < 3 || wert > 0);
        return ueberall || !!flaeche.parentElement!.querySelector('.tkc-capflash');
      }),
    );
  // The steps add up: the first look comes 40 ms into the count, the second at 1040 ms, just after
  // the single count has ended.
  for (const ms of [40, 1000]) {
    await seite.clock.runFor(ms);
    assert.deepEqual(await weisse(), [true, true, false, false], `after ${ms} ms`);
  }
});

test('the dots light up by shares of the count', async () => {
  const { seite } = await leereSeite();
  const hell = await seite.evaluateHandle(() => {
    const zahlen: number[] = [];
    window.VelmarisCountdowns?.play(document.body, {
      style: 'dots',
      from: 5,
      onTick: () => zahlen.push(document.querySelectorAll('.tkc-dot.on').length),
    });
    return zahlen;
  });
  await seite.clock.runFor(5000);
  // Of twelve dots, each count adds a fifth, rounded: 2.4, 4.8, 7.2, 9.6 and 12 become 2, 5, 7, 10
  // and 12. They are already lit when onTick is called.
  assert.deepEqual(await hell.jsonValue(), [2, 5, 7, 10, 12]);
});

test('the wait changes its lines, and calls back once it has faded out', async () => {
  const { seite } = await leereSeite();
  const zeilen = () => seite.locator('.tkc-wait .msg, .tkc-wait .sub').allTextContents();
  const warten = await seite.evaluateHandle(() => {
    const anzeige = window.VelmarisCountdowns?.wait(document.body, { sub: 'Gleich' });
    if (!anzeige) throw new Error('no library');
    return { ...anzeige, fertig: 0 };
  });
  assert.deepEqual(await zeilen(), ['Dein Foto wird fertig gemacht', 'Gleich']);
  // An empty message is taken as it is and does not bring back the standard line; the second line
  // stays untouched.
  await warten.evaluate((w) => {
    w.setMessage('');
    w.done(() => {
      w.fertig += 1;
    });
  });
  assert.deepEqual(await zeilen(), ['', 'Gleich']);
  // With the clock stopped these two steps pin the callback down to between 330 and 350 ms after
  // `done`, and to a single call.
  await seite.clock.runFor(330);
  assert.equal(await warten.evaluate((w) => w.fertig), 0);
  await seite.clock.runFor(20);
  assert.equal(await warten.evaluate((w) => w.fertig), 1);
});

test('a fountain of paper falls and is gone', async () => {
  const { seite } = await leereSeite();
  // A cleared canvas holds nothing but zeros, so one value above 0 means that paper is in sight.
  // The locator accepts just one match, so both throws have to share a canvas, and it must still
  // be there when the paper is gone.
  const bunt = () =>
    seite.locator('body > canvas').evaluate((leinwand: HTMLCanvasElement) => {
      const stift = leinwand.getContext('2d');
      const { data } = stift?.getImageData(0, 0, leinwand.width, leinwand.height) ?? { data: [] };
      return data.some((wert) => wert > 0);
    });
  const amRand: Wurf = { x: 0 };
  await seite.evaluate((wurf) => {
    window.VelmarisConfetti?.burst();
    window.VelmarisConfetti?.fromEl(null, wurf);
  }, amRand);
  await seite.clock.runFor(300);
  assert.equal(await bunt(), true);
  await seite.clock.runFor(2500);
  assert.equal(await bunt(), false);
  assert.deepEqual(await reste(seite), { bilder: 0, elemente: 0 });
});

// Runs without the stopped clock, which does not control CSS animations.
test('ring and bar run out over the whole count', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${adresse}/leer`);
  const anteile = await seite.evaluate(async () => {
    const [ring, balken] = ['ring', 'bar'].map((style) => {
      const platz = document.body.appendChild(document.createElement('div'));
      platz.style.cssText = 'position:relative;width:400px;height:300px';
      window.VelmarisCountdowns?.play(platz, { style, from: 10 });
      return platz;
    });
    // Puts every animation at 2.5 of 10 seconds, so a quarter should be gone: the ring's offset
    // divided by its dash length, and for the bar 1 − 300 / 400. The 400 has to match the width of
    // the box above.
    for (const lauf of document.getAnimations()) lauf.currentTime = 2500;
    const kreis = getComputedStyle(ring?.querySelector('.fg') as Element);
    return [
      Number.parseFloat(kreis.strokeDashoffset) / Number.parseFloat(kreis.strokeDasharray),
      1 -
        Number.parseFloat(getComputedStyle(balken?.querySelector('.tkc-fill') as Element).width) /
          400,
    ];
  });
  // The animations keep running while the values are read, hence a range around 0.25 and not the
  // exact number.
  for (const leer of anteile)
    assert.ok(leer > 0.2 && leer < 0.3, `${leer} is gone after 2.5 s of 10`);
});
