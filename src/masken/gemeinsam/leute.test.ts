/*
 * Tests how people and hands are followed from picture to picture, using made-up faces and
 * explicit times instead of a camera and a clock. Most tests feed `spuren` a series of sightings
 * and then look at `liste`, where the ids show who was taken for the same person. The calls within
 * a test build on each other, so their order and their times are part of the case. The rest check
 * the face grid, the search plan and the hands with numbers that can be worked out by hand.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Gesicht, gitterVon, imGitter } from './gesicht.ts';
import { aufrecht, gesichtZurHand, haendeZuordnen, handAus, neigung } from './haende.ts';
import { ankunft, nebeneinander, spuren } from './spuren.ts';
import { sucher } from './suche.ts';

/** A face that looks straight ahead. */
const gesicht = (x: number, y = 200, d = 60): Gesicht => ({
  a: { x: x - d / 2, y },
  b: { x: x + d / 2, y },
  n: { x, y: y + d * 0.7 },
  ol: { x, y: y + d * 0.95 },
  ul: { x, y: y + d },
});
/**
 * Milliseconds for which a head that is no longer reported stays in the list.
 */
const HALTEN = 700;

test('a head that is reported twice is one person, and stays the same while it moves', () => {
  const leute = spuren();
  leute.zuordnen([gesicht(100), gesicht(112), gesicht(400)], 0, HALTEN);
  assert.deepEqual(
    leute.liste.map((s) => s.id),
    [1, 2],
  );
  // The heads come in another order and have moved by 25 and 30 pixels, so the ids must follow
  // position and not the place in the array.
  leute.zuordnen([gesicht(425), gesicht(130), gesicht(138)], 50, HALTEN);
  assert.deepEqual(
    leute.liste.map((s) => s.id),
    [1, 2],
  );
  // Between rest and motion the smoothed point follows, but does not overshoot.
  const [links] = leute.liste;
  assert.ok(links!.glatt.a.x > 70 && links!.glatt.a.x < links!.roh.a.x);
});

test('who leaves is forgotten after a while, and those who came later move up', () => {
  const leute = spuren();
  leute.zuordnen([gesicht(500)], 0, HALTEN);
  leute.zuordnen([gesicht(500), gesicht(100)], 100, HALTEN);
  const platz = (x: number) => {
    const spur = leute.liste.find((s) => Math.abs(s.roh.n.x - x) < 1)!;
    return ankunft(leute.liste).get(spur.id);
  };
  assert.deepEqual([platz(500), platz(100)], [0, 1]);
  // The head at 500 was last seen at 100. After 699 ms it is still there, after 700 ms it is gone:
  // the limit itself no longer counts.
  leute.zuordnen([gesicht(100)], 799, HALTEN);
  assert.equal(leute.liste.length, 2);
  leute.zuordnen([gesicht(100)], 800, HALTEN);
  assert.equal(leute.liste.length, 1);
  assert.equal(platz(100), 0);
});

test('on a slow computer somebody who walks takes the costume along', () => {
  const leute = spuren();
  leute.zuordnen([gesicht(100), gesicht(400)], 0, HALTEN);
  // A move of 90 pixels, one and a half eye distances, is still the same person because 650 ms
  // have passed.
  leute.zuordnen([gesicht(190), gesicht(400)], 650, HALTEN);
  assert.deepEqual(
    leute.liste.map((s) => [s.id, s.roh.n.x]),
    [
      [1, 190],
      [2, 400],
    ],
  );
  // A quick one would have seen them on the way: this is somebody else.
  leute.zuordnen([gesicht(190), gesicht(290)], 700, HALTEN);
  assert.equal(leute.liste.length, 3);
});

test('in a photo nobody wears a costume twice, however far the dance has gone since the last look', () => {
  const leute = spuren();
  leute.zuordnen([gesicht(100), gesicht(400), gesicht(900)], 0, HALTEN);
  leute.aufnehmen([gesicht(250), gesicht(410)], 200, HALTEN);
  const wo = () => leute.liste.map((s) => [s.id, s.roh.n.x]);
  // Who has turned away stays where the live picture had them.
  assert.deepEqual(wo(), [
    [1, 250],
    [2, 410],
    [3, 900],
  ]);
  // One of two who stood close is not seen any more.
  leute.aufnehmen([gesicht(350)], 300, HALTEN);
  // The head at 350 is 60 pixels from person 2 and 100 from person 1, so it goes to person 2, and
  // person 1 is dropped instead of being left beside it. The last entry is cut off and not
  // checked.
  assert.deepEqual(wo().slice(0, -1), [[2, 350]]);
});

test('who was looked for in vain several times has left, who still waits for a turn has not', () => {
  const leute = spuren();
  leute.zuordnen([gesicht(100), gesicht(400)], 0, HALTEN);
  const [links] = leute.liste;
  // At 800 the holding time is already over, yet the head stays until the third miss. The other
  // head gets no sighting either, but is not reported missing and remains.
  const zahl = [400, 800, 1200].map((t) => {
    leute.vermissen([links!], t, HALTEN);
    return leute.liste.length;
  });
  assert.deepEqual(zahl, [2, 2, 1]);
  assert.equal(leute.liste[0]!.roh.n.x, 400);
});

test('a large group fills the places, and nobody pushes another out', () => {
  const leute = spuren();
  leute.zuordnen(
    Array.from({ length: 11 }, (_, i) => gesicht(100 + i * 120)),
    0,
    HALTEN,
  );
  assert.equal(leute.liste.length, 8);
  // The eighth head is at 100 + 7 · 120 = 940, so the later three found no place.
  assert.equal(leute.liste.at(-1)!.roh.n.x, 940);
});

test('people stand in the same order however the camera hangs', () => {
  const leute = spuren();
  const quer = [gesicht(300), gesicht(100), gesicht(500)];
  leute.zuordnen(quer, 0, HALTEN);
  const hochkant = spuren();
  // A quarter turn: people who stood side by side now differ in y, and sorting by x alone could
  // not tell them apart.
  const gedreht = (g: Gesicht) =>
    Object.fromEntries(
      Object.entries(g).map(([name, { x, y }]) => [name, { x: -y, y: x }]),
    ) as Gesicht;
  hochkant.zuordnen(quer.map(gedreht), 0, HALTEN);
  const ids = (wer: typeof leute) => nebeneinander(wer.liste).map((s) => s.id);
  assert.deepEqual(ids(leute), [2, 1, 3]);
  assert.deepEqual(ids(hochkant), [2, 1, 3]);
});

test('the grid leans with the head', () => {
  const w = Math.PI / 6;
  const drehen = ({ x, y }: { x: number; y: number }) => ({
    x: x * Math.cos(w) - y * Math.sin(w),
    y: x * Math.sin(w) + y * Math.cos(w),
  });
  const gerade = gesicht(0, 0, 100);
  const schief = Object.fromEntries(
    Object.entries(gerade).map(([name, p]) => [name, drehen(p)]),
  ) as Gesicht;
  // Before the turn, the point lies straight below the eye at 50 and level with the nose at 70,
  // which is 100, 150 in the grid. Turning face and point together must not change that.
  const { x, y } = imGitter(gitterVon(schief), drehen({ x: 50, y: 70 }));
  assert.deepEqual([Math.round(x), Math.round(y)], [100, 150]);
});

test('the longest missed head is searched first, a new one in every third picture', () => {
  const leute = spuren();
  leute.zuordnen([gesicht(100), gesicht(600)], 0, 9999);
  // The head at 600 is missing from here on; the long holding time keeps it in the list to be
  // searched for.
  leute.zuordnen([gesicht(100)], 50, 9999);
  const suche = sucher();
  const bild = { b: 1920, h: 1080 };
  const auftraege = Array.from({ length: 7 }, () => suche.auftrag(leute.liste, bild, 60));
  // A square of 372 pixels centred on 600, 221, which is halfway between the missed head's eyes
  // and nose. The whole picture is searched first, then a left and a right part that overlap by
  // 384 pixels.
  assert.deepEqual(auftraege[0]!.koepfe[0]!.map(Math.round), [414, 35, 372]);
  assert.deepEqual(
    auftraege.map(({ suche }) => suche),
    [
      [0, 0, 1920, 1080, 960],
      null,
      null,
      [0, 0, 1152, 1080, 576],
      null,
      null,
      [768, 0, 1152, 1080, 576],
    ],
  );
});

test('a hand holds its item upright, and only near a face', () => {
  const quer = handAus([100, 300, 150, 290, 160, 300, 150, 310], 0)!;
  assert.equal(neigung(quer), Math.PI / 2);
  assert.equal(aufrecht(quer), 0.61);
  // Before a camera on its side, this hand points up or down.
  assert.equal(aufrecht(quer, 270) + (3 * Math.PI) / 2, 0);
  // Turned by 90 degrees the hand points straight down, an angle of π, which is limited to 0.61
  // before the turn is taken off again.
  assert.equal(aufrecht(quer, 90) + Math.PI / 2, 0.61);
  // Wrist and middle finger are 3 pixels apart, too short to give a reliable direction.
  assert.equal(handAus([100, 300, 102, 300, 103, 300, 102, 300], 0), null);
  // The hand's centre is 140, 300: about 1.9 eye distances from the face at 200, but 12.8 from the
  // one at 900, beyond the limit of 9.
  assert.equal(gesichtZurHand(quer, [gesicht(900), gesicht(200)]), 1);
  assert.equal(gesichtZurHand(quer, [gesicht(900)]), -1);
  assert.equal(gesichtZurHand(quer, []), -1);
  // One that is hidden for a moment stays; for longer, it goes.
  assert.equal(haendeZuordnen([quer], [], 499).length, 1);
  assert.equal(haendeZuordnen([quer], [], 500).length, 0);
});
