/*
 * Opens the booth in a browser and checks what guests see and can do there: whether texts and
 * buttons fit, whether the survey keeps its rules, how settings change the menu, and where masks,
 * countdown and camera picture lie. The tests set up the booth through einstellen(), switch
 * screens by calls inside the page, touch it like a guest and then measure boxes or read texts.
 * They share one page, so settings, language, look and display size stay as the last test left
 * them. A test therefore sets what it depends on, or puts back what would disturb the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';
import { schwacheTexte } from '../../test/kontrast.ts';
import type { Modus } from '../einstellungen/gemeinsam/vorgaben.ts';
import { OPTIKEN } from '../gaeste/gemeinsam/optiken.ts';

const probe = boothprobe();

const SCHIRME = [
  'attractScreen',
  'startScreen',
  'consentScreen',
  'liveScreen',
  'videoRecScreen',
  'pausenScreen',
  'sperrScreen',
  'reviewScreen',
  'qrScreen',
  'galleryScreen',
] as const;

/**
 * Switches on as much as possible, all five modes, two questions, a signature and five actions, so
 * the screens are as full as they get. The first two tests both build on it.
 */
const umfrage = {
  survey: {
    enabled: true,
    unterschrift: true,
    consent: { enabled: true, text: '' },
    questions: [
      { label: 'Woher kennst du das Brautpaar?', type: 'choice', options: ['Familie', 'Arbeit'] },
      { label: 'Dein Wunsch', type: 'text', options: [] },
    ],
  },
  modes: { photo: true, strip: true, boomerang: true, gif: true, video: true },
  faceFinder: { enabled: true },
  aktionen: { liste: ['nochmal', 'wand', 'verwerfen', 'drucken', 'teilen'], gross: 'teilen' },
};

test('every screen fits its display, and its texts can be read, in every look', async () => {
  const { seite, fenster, einstellen, lookRegel, aufnehmen } = await probe;
  // An operator's own labels may be long.
  const schluessel = await seite
    .locator('[data-t]')
    .evaluateAll((marken) => marken.map((marke) => (marke as HTMLElement).dataset.t ?? ''));
  const lang = 'Donaudampfschifffahrtsgesellschaft feiert mit allen Gästen bis in den Morgen';
  // Each label gets the same long sentence; its first word alone is hard to break in a narrow
  // button.
  const texte = Object.fromEntries(schluessel.map((name) => [name, lang]));
  await einstellen({
    ...umfrage,
    texte,
    masken: { enabled: true },
    greenscreen: { enabled: true },
  });
  await lookRegel('Vor dem Foto');
  await aufnehmen('photo');
  await fenster.evaluate((f) => Reflect.get(f, 'startFlow')());

  for (const [width, height] of [
    [1280, 800],
    [1920, 1080],
    [1080, 1920],
    [800, 1280],
  ] as const) {
    await seite.setViewportSize({ width, height });
    for (const schirm of SCHIRME) {
      await fenster.evaluate((f, id) => {
        if (id !== 'attractScreen') f.show(id);
      }, schirm);
      const ueber = await seite.evaluate(async () => {
        // Its typefaces load once it is laid out.
        document.body.getBoundingClientRect();
        // Another typeface has other widths, so measuring before it is there would prove nothing.
        await document.fonts.ready;
        const { innerWidth: W, innerHeight: H } = window;
        const leiste = document.getElementById('boxLeiste')!.getBoundingClientRect();
        // Gives back the ids or texts of whatever doesn't fit, so an empty list is the good result
        // and a failure names its culprits.
        const pruefen = () =>
          [...document.querySelectorAll('.screen.active :is(button, h1, h2, p, label, img)')]
            .filter((e) => e.checkVisibility() && !e.closest('.schmuck'))
            .filter((e) => {
              const { left, top, right, bottom } = e.getBoundingClientRect();
              // The bar sits in the upper right corner: what begins above its lower edge and
              // reaches past its left edge lies under it. This comes first, so it counts for the
              // rows below as well.
              if (top < leiste.bottom && right > leiste.left) return true;
              // Entries of these rows may reach past the display; for them only the bar counts.
              if (e.closest('.reihe, .look-reihe')) return false;
              // One pixel is left for rounding. Inline elements report a clientWidth of 0 and
              // would all seem too wide.
              const breiter = e.scrollWidth > e.clientWidth + 1 && !!e.clientWidth;
              // A title that is squeezed shows no whole line.
              const flach =
                e.matches('h2') && bottom - top < parseFloat(getComputedStyle(e).fontSize);
              return left < 0 || top < 0 || right > W || bottom > H || breiter || flach;
            })
            .map((e) => e.id || e.textContent);
        // German comes last, so the page is left in the language whose texts the next tests
        // expect.
        return ['en', 'de'].flatMap((sprache) => {
          window.BoothSprache.setzen(sprache);
          return pruefen();
        });
      });
      assert.deepEqual(ueber, [], `${schirm} on ${width}×${height}`);
    }
  }
  // This runs at the last size from above, 800 × 1280. Colours depend on the look and not on the
  // size, so one is enough.
  for (const optik of OPTIKEN) {
    await seite.evaluate((optik) => window.VelmarisOptik.zeigen(optik), optik);
    for (const schirm of SCHIRME) {
      await fenster.evaluate((f, id) => f.show(id), schirm);
      assert.deepEqual(await schwacheTexte(seite, '.titel, .front', '.screen.active'), []);
    }
  }
});

test('the survey holds back the guest without consent and remembers the answers', async () => {
  const { box, seite, fenster, finger, schirm, tippen, einstellen } = await probe;
  await einstellen(umfrage);
  await fenster.evaluate((f) => f.show('attractScreen'));
  await tippen('attractScreen');
  await seite.tap('[data-mode="photo"]');
  await schirm('consentScreen');
  await seite.selectOption('#surveyFields select', 'Arbeit');
  await tippen('consentGo');
  // Without the tick the form stays and says why.
  assert.match((await seite.textContent('#consentErr')) ?? '', /Einwilligung bestätigen/);
  await tippen('consentBox');
  const pad = (await seite.locator('#signPad').boundingBox())!;
  // Four points without a lift make one stroke; the call without a point lifts the finger.
  for (const x of [40, 80, 120, 200]) await finger({ x: pad.x + x, y: pad.y + 50 });
  await finger();
  // Counts the pixels with ink. The data holds red, green, blue and alpha in turn, so the indexes
  // 3, 7, 11 and so on are the alpha values, and untouched pixels have 0 there.
  const tinte = () =>
    seite.locator('#signPad').evaluate((brett: HTMLCanvasElement) => {
      const { data } = brett.getContext('2d')!.getImageData(0, 0, brett.width, brett.height);
      return data.filter((wert, i) => i % 4 === 3 && wert > 0).length;
    });
  const ohnePunkt = await tinte();
  // A touch without movement, far from the stroke, so that its ink can't vanish in what is already
  // drawn.
  await finger({ x: pad.x + pad.width - 25, y: pad.y + pad.height - 25 });
  await finger();
  assert.ok((await tinte()) > ohnePunkt, 'the dot on the last i');
  // Set up before the tap, so that a quick answer isn't missed.
  const angekommen = seite.waitForResponse('**/api/survey');
  await tippen('consentGo');
  await angekommen;
  const [{ answers, consent: zugestimmt }] = (await box.fragen('GET', '/api/survey')).antwort;
  // The second question was left open, and so there is no q1 among the answers.
  assert.deepEqual([answers, zugestimmt], [{ q0: 'Arbeit' }, true]);
  await schirm('liveScreen');
  const runde = () => fenster.evaluate((f) => [f.LETZTE_ANTWORTEN, !!f.LETZTE_UNTERSCHRIFT]);
  assert.deepEqual(await runde(), [{ q0: 'Arbeit' }, true]);
  // The next guest starts without them.
  await tippen('backBtn');
  // The way back has to clear the answers and the signature, or they would go with a stranger's
  // picture.
  assert.deepEqual(await runde(), [{}, false]);

  // What the guest was asked counts, also when the operator asks for more meanwhile.
  const { consent } = umfrage.survey;
  await einstellen({ survey: { consent: { enabled: false, text: '' } } });
  // The form opens while no consent is asked for; the next line switches it on behind the guest's
  // back. The tap after it has to lead on without a tick.
  await fenster.evaluate((f) => Reflect.get(f, 'startFlow')());
  await einstellen({ survey: { consent } });
  await tippen('consentGo');
  await schirm('liveScreen');

  // Nor does the next guest meet the end of a long form.
  await einstellen({ survey: { consent: { enabled: true, text: 'Einverstanden. '.repeat(200) } } });
  // Goes back to the front and starts a new round, as the next guest would.
  const bogen = async () => {
    await fenster.evaluate((f) => f.show('attractScreen'));
    await fenster.evaluate((f) => Reflect.get(f, 'startFlow')());
    return seite.locator('.bogen-inhalt');
  };
  const unten = await (await bogen()).evaluate((rolle) => {
    rolle.scrollTo(0, 500);
    return rolle.scrollTop;
  });
  // The scroll position only moves if the form is longer than its frame. Otherwise the 0 in the
  // next check would prove nothing.
  assert.ok(unten > 0);
  assert.equal(await (await bogen()).evaluate((rolle) => rolle.scrollTop), 0);
});

test('designed screens show texts as texts, and settings change the menu', async () => {
  const { seite, fenster, tippen, schirm, einstellen } = await probe;
  await einstellen({
    survey: { enabled: false },
    eventName: 'Lea & <i>Tom</i>',
    bildschirme: { attract: { elements: [{ type: 'text', content: '{event}', x: 0.5, y: 0.3 }] } },
    ticker: { enabled: true, text: 'Um acht gibt es Torte' },
    modes: { photo: true, strip: false, boomerang: false, gif: false, video: false },
  });
  await fenster.evaluate((f) => f.show('attractScreen'));
  // The placeholder is filled in, and the tags show as typed characters; read as markup, they
  // would be gone from the text.
  assert.equal(await seite.textContent('#frontCustom'), 'Lea & <i>Tom</i>');
  assert.equal(await seite.isVisible('#frontDefault'), false);
  assert.equal(await seite.textContent('#attractTicker'), 'Um acht gibt es Torte');
  // With one mode there is nothing to choose.
  await tippen('attractScreen');
  // The mode menu is skipped, and the touch leads straight to the camera.
  await schirm('liveScreen');
  await tippen('backBtn');
  // With none, a guest would stand before an empty choice. A signature is asked for by itself, too.
  await einstellen({
    modes: { photo: false },
    survey: { enabled: true, consent: { enabled: false }, questions: [], unterschrift: true },
  });
  await tippen('attractScreen');
  await schirm('consentScreen');
  // Nothing was signed, and the guest still gets on: the signature is offered, not demanded.
  await tippen('consentGo');
  await schirm('liveScreen');
  await tippen('backBtn');

  await einstellen({
    survey: { enabled: false },
    bildschirme: { attract: null },
    ticker: { enabled: false },
    profile: {
      enabled: true,
      liste: [{ name: 'Retro', modus: 'photo', vorlage: 'classic-photo', filter: 'Sepia' }],
    },
  });
  // Switched off, the ticker is taken out of the page and not just hidden.
  assert.equal(await seite.locator('#attractTicker').count(), 0);
  await tippen('attractScreen');
  await seite.tap('.mode-btn:has-text("Retro")');
  await schirm('liveScreen');
  assert.equal(await fenster.evaluate((f) => f.filter.name), 'Sepia');
  await tippen('backBtn');
  // The filter came with the profile and has to go with it, or the next guest would start in
  // sepia.
  assert.equal(await fenster.evaluate((f) => f.filter.name), 'Original');

  // A long menu hides neither the question above it nor the way back below.
  const eintrag = { name: 'Klassischer Fotostreifen', text: 'Drei Bilder für die ganze Pinnwand' };
  await einstellen({ profile: { enabled: true, liste: Array(8).fill(eintrag) } });
  await fenster.evaluate((f) => f.show('startScreen'));
  for (const [width, height] of [
    [1280, 800],
    [820, 1180],
  ] as const) {
    await seite.setViewportSize({ width, height });
    // The title must keep the height of one line and end above the first entry, and the last entry
    // must end above the way back. A menu that grows too long would squeeze the one or cover the
    // other.
    const frei = await seite.evaluate(() => {
      const kasten = (was: string) =>
        document.querySelector(`#startScreen ${was}`)!.getBoundingClientRect();
      const [titel, erster, letzter, zurueck] = [
        kasten('.titel'),
        kasten('#profilRow > :first-child'),
        kasten('#profilRow > :last-child'),
        kasten('.taste'),
      ];
      const zeile = Number.parseFloat(
        getComputedStyle(document.querySelector('#startScreen .titel')!).fontSize,
      );
      return titel.height >= zeile && titel.bottom <= erster.top && letzter.bottom <= zurueck.top;
    });
    assert.ok(frei, `${width}×${height}`);
  }
});

test('guests find every costume around the shutter, on its right as on its left', async () => {
  const { seite, fenster, einstellen, lookRegel } = await probe;
  await einstellen({
    anlass: 'hochzeit',
    masken: { enabled: true },
    greenscreen: { enabled: false },
  });
  await lookRegel('Nach dem Foto');
  for (const [width, height] of [
    [1280, 800],
    [1080, 1920],
  ] as const) {
    await seite.setViewportSize({ width, height });
    await fenster.evaluate((f) => f.show('liveScreen'));
    await seite.waitForSelector('#maskenRow canvas');
    // A screen that has only just come takes no touches yet.
    await seite.waitForFunction(() => document.elementFromPoint(9, 9)?.closest('#liveScreen'));
    // For each button this gives its side, or false if something covers it. The side goes by the
    // left edge: on a display of 1280 the right half begins at 640.
    const seiten = await seite.evaluate(() => {
      const chips = [...document.querySelectorAll('#maskenRow button')];
      return chips.map((chip) => {
        const { left, top, right, bottom } = chip.getBoundingClientRect();
        const ecken = [
          [left + 9, top + 9],
          [right - 9, bottom - 9],
        ] as const;
        // At two opposite corners, 9 pixels inside, the topmost element has to belong to the
        // button itself.
        const frei = ecken.every(
          ([x, y]) => document.elementFromPoint(x, y)?.closest('button') === chip,
        );
        return frei && (left < innerWidth / 2 ? 'links' : 'rechts');
      });
    });
    // The count guards against an empty row, in which nothing could be covered.
    assert.ok(seiten.length > 10 && !seiten.includes(false), seiten.join());
    assert.ok(seiten.filter((s) => s === 'rechts').length >= 4, seiten.join());
  }

  // Beside the backdrops the list scrolls, and none gets below the gear, which is the operator's.
  await einstellen({ greenscreen: { enabled: true } });
  await seite.setViewportSize({ width: 1024, height: 768 });
  const verdeckt = await seite.evaluate(() => {
    const reihe = document.querySelector('#maskenRow')!;
    const { left, top, width } = document.querySelector('#zahnrad')!.getBoundingClientRect();
    // Asks for the whole stack of elements at the middle of the gear and not only for the topmost,
    // since a button below it would be hidden by the gear. The width serves for both directions.
    const unterm = () =>
      document
        .elementsFromPoint(left + width / 2, top + width / 2)
        .flatMap((e) => e.closest('#maskenRow button')?.textContent ?? []);
    const weit = reihe.scrollHeight - reihe.clientHeight;
    // A list that hardly scrolls would pass without having been tried, so that is reported as a
    // finding too.
    const gefunden = weit > 99 ? [] : ['does not scroll'];
    // Tries the list in steps of 20 pixels down to its end. The browser stops the position there,
    // and the one pixel in the check allows for fractions.
    for (reihe.scrollTop = 0; ; reihe.scrollTop += 20) {
      gefunden.push(...unterm());
      if (reihe.scrollTop >= weit - 1) return gefunden;
    }
  });
  assert.deepEqual(verdeckt, []);
  // The next tests should find the camera screen without the backdrops.
  await einstellen({ greenscreen: { enabled: false } });
});

test('before and during the countdown, guests before an upright screen see whom the photo will show', async () => {
  const { seite, fenster, tippen, schirm } = await probe;
  await seite.setViewportSize({ width: 800, height: 1280 });
  const imBild = async (modus: Modus) => {
    await fenster.evaluate((f, modus) => {
      f.mode = modus;
      f.show('liveScreen');
    }, modus);
    return seite.isVisible('#bildfeld');
  };
  // The order counts: photo comes last, so the countdown below runs in the mode that shows the
  // frame.
  assert.deepEqual([await imBild('boomerang'), await imBild('photo')], [false, true]);
  const feld = await seite.locator('#bildfeld').boundingBox();
  await tippen('shutter');
  const zahl = await (await seite.waitForSelector('.tkc-num:text("1")')).boundingBox();
  // The frame must not jump once the countdown runs, as guests have lined up by it.
  assert.deepEqual(await seite.locator('#bildfeld').boundingBox(), feld);
  assert.ok(zahl!.y >= feld!.y + feld!.height, 'the number covers no face');
  await schirm('reviewScreen');
  assert.equal(await seite.isVisible('#bildfeld'), false);
});

test("guests see all of the camera's picture, and read the question to its end", async () => {
  const { seite, fenster, einstellen } = await probe;
  await seite.setViewportSize({ width: 1024, height: 768 });
  await fenster.evaluate((f) => f.show('liveScreen'));
  // The camera's picture is a wide one.
  const { x, y, width, height } = (await seite.locator('#bildfeld').boundingBox())!;
  // A picture of 16 to 9 over the full 1024 pixels is 576 high, so these limits leave room for a
  // narrow margin but for no cropping.
  assert.ok(x < 40 && width > 940 && y >= 0 && height < 600, [x, y, width, height].join());
  // On its side it sees them from head to foot.
  await einstellen({ vorschau: { drehen: 90 } });
  const stehend = (await seite.locator('#bildfeld').boundingBox())!;
  // Turned upright, the picture fills the height of 768, which makes it 768 × 9 / 16 = 432 wide.
  assert.ok(Math.abs(stehend.width - (768 * 9) / 16) < 9, String(stehend.width));
  await einstellen({ vorschau: { drehen: 0 } });

  const frage = 'Was möchtet ihr auf Omas Geburtstag zuerst machen?';
  await einstellen({ anlass: 'geburtstag', texte: { 'modus.titel': frage } });
  await fenster.evaluate((f) => f.show('startScreen'));
  const titel = seite.locator('#startScreen .titel');
  // Measures how much of the title is cut off, in units of its type size. With type of 50 pixels,
  // 20 hidden ones give 0.4, while a whole lost line gives about 1 or more.
  const verborgen = () =>
    titel.evaluate(
      (e) => (e.scrollHeight - e.clientHeight) / Number.parseFloat(getComputedStyle(e).fontSize),
    );
  assert.ok((await verborgen()) < 0.4, frage);
  // The other language brings another length, so the title has to fit a second time.
  await seite.tap('[data-sprache=en]');
  assert.match((await titel.textContent())!, /What would you like/);
  assert.ok((await verborgen()) < 0.4, 'in English');
  await seite.tap('[data-sprache=de]');
});
