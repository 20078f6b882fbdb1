/*
 * Composes sheets in the booth page from plain coloured canvases and checks the result by its
 * pixels: cropping, layout cells, texts, logo, signature, and the code on the print. Sheets come
 * from `composeSingle` or `composeStrip`; tests of the print then put the sheet into
 * `lastCapture`, from which `druckBild` makes the paper version. `farbenAn` does the composing and
 * reading for the tests that just ask which colour lies where. All tests share one page, so print
 * settings and brand data set by one are still there for the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';
import type { Vorlage } from '../vorlagen/gemeinsam/vorlage.ts';

const probe = boothprobe({ frage: '?vorschau=1' });

/**
 * The plainest classic strip: white paper, no texts, no layout. Tests spread it and change just
 * what they are about.
 */
const VORLAGE: Vorlage = {
  id: 'v',
  name: 'Probe',
  kind: 'strip',
  bg: '#ffffff',
  fg: '#000000',
  accent: '#000000',
  title: '',
  line1: '',
  line2: '',
};

test('an upright picture keeps its heads on a wide sheet', async () => {
  const { fenster } = await probe;
  const oben = await fenster.evaluate(async (f, vorlage) => {
    const flaeche = Object.assign(document.createElement('canvas'), { width: 360, height: 640 });
    const stift = flaeche.getContext('2d')!;
    stift.fillStyle = '#ff0000';
    // A band from row 128 to row 224, where a face would be. On a sheet of 1800×1200 the picture
    // is enlarged five times and 240 of its 640 rows fit. Cut from the middle, these would begin
    // at row 200 and keep just 24 of the band's 96 rows.
    stift.fillRect(0, 640 * 0.2, 360, 640 * 0.15);
    const bild = new Image();
    bild.src = await f.composeSingle(flaeche, { ...vorlage, kind: 'single', fullBleed: true });
    await bild.decode();
    const probe = document.createElement('canvas').getContext('2d')!;
    probe.drawImage(bild, 0, 0, 1, 100);
    const { data } = probe.getImageData(0, 0, 1, 100);
    return data.filter((rot, i) => i % 4 === 0 && rot > 200).length;
  }, VORLAGE);
  // The whole face, which is a seventh of the picture and a good third of the sheet.
  assert.ok(oben > 30, `${oben} rows of a hundred`);
});

test('the middle of an upright background is the middle of a wide sheet', async () => {
  const { fenster } = await probe;
  const rot = await fenster.evaluate(async (f, vorlage) => {
    const strand = Object.assign(document.createElement('canvas'), { width: 360, height: 640 });
    const stift = strand.getContext('2d')!;
    stift.fillStyle = '#ff0000';
    // A band from row 288 to row 352, so its centre is row 320, the middle of the 640.
    stift.fillRect(0, 640 * 0.45, 360, 640 * 0.1);
    // One small cell in the corner leaves the rest of the sheet to the background.
    const layout = { cells: [{ x: 0, y: 0, w: 0.1, h: 0.1 }], texts: {} } as Vorlage['layout'];
    const bgImage = strand.toDataURL();
    const bild = new Image();
    bild.src = await f.composeSingle(strand, { ...vorlage, kind: 'single', layout, bgImage });
    await bild.decode();
    stift.drawImage(bild, 0, 0, 3, 3);
    return stift.getImageData(1, 1, 1, 1).data[0]! > 200;
  }, VORLAGE);
  assert.ok(rot);
});

test('names and dates can be read: figures are as tall as letters, and no code covers them', async () => {
  const { fenster } = await probe;
  const werte = await fenster.evaluate(async (f, vorlage) => {
    const foto = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
    const [w, h] = [0.3, 0.08];
    // The date stands near the lower right corner, from 0.67 to 0.97 across, and starts below the
    // photo, which ends at 0.8.
    const datum = { x: 0.67, y: 0.87, w, h, z: 1, r: 0, art: 'text', inhalt: '31.12.', size: 100 };
    const text = { ...datum, font: 'versal', color: '#ff0000', bold: false, align: 'right' };
    const zelle = { x: 0, y: 0, w: 1, h: 0.8, z: 0, r: 0 };
    const layout = { cells: [zelle], texts: {}, extras: [text] } as unknown as Vorlage['layout'];
    const zeile = { x: 0.5, y: 0.9, size: 110, color: '#ff0000' };
    const namen = { ...layout!, texts: { title: zeile }, extras: [] };
    // Three ways for text to reach a sheet: as a free element, as a title placed by the layout,
    // and as the line of a classic strip. In each case the text is red, so it can be counted.
    const blaetter: Vorlage[] = [
      { ...vorlage, kind: 'single', layout },
      { ...vorlage, kind: 'single', layout: namen, title: 'Zoë & Jürgen Müller-Lüdenscheidt' },
      { ...vorlage, accent: '#ff0000', line2: 'Anna und Jonas tanzen bis zum Morgen · 31.12.' },
    ];
    const rote = async (adresse: string) => {
      const bild = new Image();
      bild.src = adresse;
      await bild.decode();
      const stift = new OffscreenCanvas(bild.width, bild.height).getContext('2d')!;
      stift.drawImage(bild, 0, 0);
      const { data } = stift.getImageData(0, 0, bild.width, bild.height);
      // Counts pixels with clearly more red than green. White paper, grey edges and a black code
      // have about equal values and drop out, so the text is what remains.
      return data.filter((rot, i) => i % 4 === 0 && rot - data[i + 1]! > 60).length;
    };
    // Puts the code on the print in any case; otherwise there would be nothing that could cover
    // the text.
    f.SETTINGS.druck.qrImmer = true;
    const sichtbar: number[] = [];
    for (const blatt of blaetter) {
      const isStrip = blatt.kind === 'strip';
      const dataUrl = await (isStrip
        ? f.composeStrip([foto], blatt)
        : f.composeSingle(foto, blatt));
      // `druckBild` takes no sheet as an argument but works from the last capture, so this has to
      // be set before the call.
      f.lastCapture = { dataUrl, type: 'image', isStrip, vorlage: blatt };
      // The red left on the print as a share of the red on the sheet. Text under the code would
      // pull it below the limit of 0.96.
      sichtbar.push((await rote(await f.druckBild())) / (await rote(dataUrl)));
    }
    const stift = foto.getContext('2d')!;
    stift.font = '600 100px "Cormorant Garamond"';
    // Compares how far a 1 and an H rise above the baseline. Old-style figures are about as low as
    // small letters and would fall well short of 0.9.
    const [eins, gross] = ['1', 'H'].map((z) => stift.measureText(z).actualBoundingBoxAscent);
    return { ziffer: eins! / gross!, sichtbar };
  }, VORLAGE);
  assert.ok(werte.ziffer > 0.9, String(werte.ziffer));
  assert.ok(
    werte.sichtbar.every((anteil) => anteil > 0.96),
    String(werte.sichtbar),
  );
});

test('phones read the code in the corner of a strip, too: it is as large as on a card', async () => {
  const { fenster } = await probe;
  const breiten = await fenster.evaluate(async (f, vorlage) => {
    const foto = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
    // Where a guest's answer would stand, there is none.
    const antwort = { art: 'gast', was: 'antwort', x: 0, y: 0.9, w: 1, h: 0.1, size: 30 };
    // The photo fills the upper half only, so nothing of it gets into the lower half that is
    // measured.
    const layout = { cells: [{ x: 0, y: 0, w: 1, h: 0.5 }], texts: {}, extras: [antwort] };
    f.SETTINGS.druck.qrImmer = true;
    const schwarze = async (kind: Vorlage['kind']) => {
      const blatt = { ...vorlage, kind, layout } as unknown as Vorlage;
      const isStrip = kind === 'strip';
      const dataUrl = await (isStrip
        ? f.composeStrip([foto], blatt)
        : f.composeSingle(foto, blatt));
      f.lastCapture = { dataUrl, type: 'image', isStrip, vorlage: blatt };
      const bild = new Image();
      bild.src = await f.druckBild();
      await bild.decode();
      const stift = new OffscreenCanvas(bild.width, bild.height).getContext('2d')!;
      stift.drawImage(bild, 0, 0);
      const { data } = stift.getImageData(0, bild.height / 2, bild.width, bild.height / 2);
      // Positions of the red bytes that are dark, one per pixel.
      const spalten = [...data.keys()].filter((i) => i % 4 === 0 && data[i]! < 60);
      // Turns a byte position into a column: with a width of 600, byte 2404 belongs to pixel 601,
      // which is column 1 of the second row.
      const orte = spalten.map((i) => (i / 4) % bild.width);
      // The distance from the leftmost to the rightmost dark column. The second `reduce` has no
      // start value and throws on an empty list, so a missing code fails the test.
      return orte.reduce((a, b) => Math.max(a, b), 0) - orte.reduce((a, b) => Math.min(a, b));
    };
    // One after the other, because both runs go through the same `lastCapture`.
    return [await schwarze('strip'), await schwarze('single')];
  }, VORLAGE);
  assert.ok(breiten[0]! > 140, String(breiten));
  assert.equal(breiten[0], breiten[1]);
});

/**
 * In the same order as the colours inside `farbenAn`, so a list of names can be compared with the
 * order of the frames.
 */
const FARBEN = ['rot', 'gruen', 'blau', 'gelb'];

/** Composes frames of one colour each and says what lies at the given points. */
async function farbenAn(
  vorlage: Partial<Vorlage>,
  anzahl: number,
  punkte: [number, number][],
): Promise<{ masse: string; farben: string[] }> {
  const { fenster } = await probe;
  return fenster.evaluate(
    async (f, { vorlage, anzahl, punkte }) => {
      // Written out here because the function runs in the page and cannot see the constants of
      // this module. Four colours mean four frames at most.
      const werte = { rot: '#ff0000', gruen: '#00ff00', blau: '#0000ff', gelb: '#ffff00' };
      const frames = Object.values(werte)
        .slice(0, anzahl)
        .map((farbe) => {
          const flaeche = document.createElement('canvas');
          flaeche.width = 640;
          flaeche.height = 360;
          const stift = flaeche.getContext('2d')!;
          stift.fillStyle = farbe;
          stift.fillRect(0, 0, 640, 360);
          return flaeche;
        });
      const bild = new Image();
      bild.src =
        vorlage.kind === 'strip'
          ? await f.composeStrip(frames, vorlage)
          : await f.composeSingle(frames[0]!, vorlage);
      await bild.decode();
      const flaeche = document.createElement('canvas');
      flaeche.width = bild.width;
      flaeche.height = bild.height;
      const stift = flaeche.getContext('2d')!;
      stift.drawImage(bild, 0, 0);
      // White is for reading the paper and is never the colour of a frame.
      const namen = { ...werte, weiss: '#ffffff' };
      const farben = punkte.map(([x, y]) => {
        const hier = stift.getImageData(x, y, 1, 1).data;
        // JPEG changes a colour a little.
        const name = Object.entries(namen).find(([, farbe]) =>
          [1, 3, 5].every(
            (i, k) => Math.abs(Number.parseInt(farbe.slice(i, i + 2), 16) - hier[k]!) < 12,
          ),
        );
        // A colour without a name comes back as its four numbers, so a failed comparison shows
        // what was really there.
        return name?.[0] ?? [...hier].join(' ');
      });
      return { masse: `${bild.width}×${bild.height}`, farben };
    },
    { vorlage: { ...VORLAGE, ...vorlage } as Vorlage, anzahl, punkte },
  );
}

test('the classic sheets are exact to the pixel', async () => {
  // Three photos of 544 × 496 at 28, 552 and 1076; just inside and outside their edges.
  const streifen = await farbenAn({}, 3, [
    [31, 31],
    [568, 520],
    [22, 300],
    [300, 538],
    [300, 556],
    [300, 1044],
    [300, 1080],
    [300, 1568],
    [300, 1580],
  ]);
  assert.deepEqual(streifen, {
    masse: '600×1800',
    farben: ['rot', 'rot', 'weiss', 'weiss', 'gruen', 'gruen', 'blau', 'blau', 'weiss'],
  });
  // The photo ends above a bar of 110.
  const einzeln = await farbenAn({ kind: 'single' }, 1, [
    [4, 4],
    [1795, 1084],
    [900, 1096],
  ]);
  assert.deepEqual(einzeln, { masse: '1800×1200', farben: ['rot', 'rot', 'weiss'] });
  // Without a bar the photo reaches the far corner, here four pixels from both edges.
  const ganz = await farbenAn({ kind: 'single', format: 'magnet', fullBleed: true }, 1, [
    [746, 1046],
  ]);
  assert.deepEqual(ganz, { masse: '750×1050', farben: ['rot'] });
});

test('a free layout repeats the series, or fills up with the last photo', async () => {
  const zellen = (anzahl: number) =>
    Array.from({ length: anzahl }, (_, i) => ({ x: i / anzahl, y: 0, w: 1 / anzahl, h: 0.5 }));
  const reihe = async (anzahl: number, fotos: number) => {
    const layout = { cells: zellen(anzahl), texts: {}, images: [], qr: null, extras: [] };
    // The centre of each cell on a strip of 600×1800. Row 450 is the middle of cells that take up
    // the upper half.
    const punkte = zellen(anzahl).map(({ x, w }): [number, number] => [(x + w / 2) * 600, 450]);
    return (await farbenAn({ layout }, fotos, punkte)).farben;
  };
  // Eight is twice four, so the series comes out even and starts again.
  assert.deepEqual(await reihe(8, 4), [...FARBEN, ...FARBEN]);
  // Three photos do not go evenly into five cells, so the two cells left over take the last one.
  assert.deepEqual(await reihe(5, 3), ['rot', 'gruen', 'blau', 'blau', 'blau']);
});

test('the logo stands in its place, on dark paper in its light version', async () => {
  const { fenster } = await probe;
  await fenster.evaluate(async (f) => {
    const bild = (farbe: string) =>
      `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"><rect width="90" height="90" fill="${farbe}"/></svg>`;
    // The brand has to be loaded first, since its data object is changed in place below.
    await f.VlMarke.bereit;
    // Blue and yellow tell the normal logo from the light one.
    const marke = { druckLogo: true, logo: bild('blue'), logoHell: bild('yellow') };
    Object.assign(f.VlMarke.daten!, marke);
  });
  const layout = {
    ...{ cells: [{ x: 0, y: 0, w: 1, h: 0.5 }], texts: {}, images: [], qr: null, extras: [] },
    logo: { x: 0.1, y: 0.8, w: 0.8, h: 0.1 },
  };
  // As high as its place, and in the middle of it
  const punkte: [number, number][] = [
    [300, 1530],
    [150, 1530],
  ];
  // The place covers columns 60 to 540 and rows 1440 to 1620. A square logo as high as that is 180
  // wide and lies between 210 and 390, so column 150 is in the place but beside the logo.
  assert.deepEqual((await farbenAn({ layout }, 1, punkte)).farben, ['blau', 'weiss']);
  const dunkel = await farbenAn({ layout, bg: '#000000' }, 1, punkte.slice(0, 1));
  assert.deepEqual(dunkel.farben, ['gelb']);
  // A strip without a layout has no place for a logo; it goes below the photos, which end at 1572.
  const klassisch = await farbenAn({ kind: 'strip', bg: '#000000' }, 1, [[300, 1650]]);
  assert.deepEqual(klassisch.farben, ['gelb']);
});

test('a guest signs a dark sheet in the colour of its texts', async () => {
  const { fenster } = await probe;
  await fenster.evaluate((f) => {
    const brett = document.createElement('canvas');
    // Fills the whole board, 300×150 by default, with black. All of it counts as ink, so the point
    // looked at below cannot fall between two strokes.
    brett.getContext('2d')!.fillRect(0, 0, 300, 150);
    f.LETZTE_UNTERSCHRIFT = brett.toDataURL();
  });
  const layout = {
    cells: [{ x: 0, y: 0, w: 0.1, h: 0.1 }],
    texts: {},
    images: [],
    qr: null,
    extras: [{ art: 'gast', was: 'unterschrift', x: 0.5, y: 0.5, w: 0.4, h: 0.4 }],
  } as unknown as Vorlage['layout'];
  // The place runs from 300 to 540 and from 900 to 1620, and this point is its centre. Black ink
  // would be lost on black paper, so it must come out in the yellow of the texts.
  const { farben } = await farbenAn({ bg: '#000000', fg: '#ffff00', layout }, 1, [[420, 1260]]);
  assert.deepEqual(farben, ['gelb']);
});

test('only a picture made for the narrow strip is doubled on paper', async () => {
  const { fenster } = await probe;
  const masse = await fenster.evaluate(async (f, grund) => {
    // Turns doubling on for both formats, so that the difference below comes from the format
    // alone.
    f.SETTINGS = { ...f.SETTINGS, druck: { ...f.SETTINGS.druck, streifenDoppelt: true } };
    const ergebnis: string[] = [];
    for (const format of ['streifen-2x6', 'lesezeichen'] as const) {
      const vorlage = { ...grund, format };
      const frame = document.createElement('canvas');
      const dataUrl = await f.composeStrip([frame], vorlage);
      f.lastCapture = { dataUrl, type: 'image', isStrip: true, vorlage };
      const bild = new Image();
      bild.src = await f.druckBild();
      await bild.decode();
      ergebnis.push(`${bild.width}×${bild.height}`);
    }
    return ergebnis;
  }, VORLAGE);
  // The narrow strip of 600×1800 stands twice side by side; the bookmark keeps its single width
  // although it is a strip, too.
  assert.deepEqual(masse, ['1200×1800', '600×2100']);
});
