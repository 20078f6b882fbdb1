/*
 * Checks the two routes of the settings screen against a running box: rows go out under their ids,
 * come back changed or unchanged, and land in the settings in the form that these keep. The tests
 * cover the round trip, single conversions, refused and cut values, the limits of numeric rows and
 * what callers away from the box may change. They look at the counts in the answer and at
 * box.settings itself, since a row can be remembered without having any effect.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { unverdrahtet } from './bruecke.ts';
import { ZIELE, zeilen } from './gemeinsam/bereiche.ts';
import { einstellungAn, lesen, siehtAn } from './gemeinsam/felder.ts';
import { VERDECKT } from './gemeinsam/geheime-zeilen.ts';
import { EINSTELLUNGEN, type Schluessel } from './gemeinsam/vorgaben.ts';

const laden = async (box: Testbox, kopf?: Record<string, string>) =>
  (await box.fragen('GET', '/api/einstellungen/spec', undefined, kopf)).antwort;
/**
 * Without kopf the request counts as one made at the box; VON_AUSSEN makes it come from elsewhere.
 */
const speichern = async (box: Testbox, werte: unknown, kopf?: Record<string, string>) =>
  (await box.fragen('PUT', '/api/einstellungen/spec', { werte }, kopf)).antwort;

const PIN = 'system-diagnose.kiosk-konto.kiosk-pin';
const WORT = 'system-diagnose.fernsteuerung.api-passwort';

/** Settings that the screen can show only in part. */
const reich = {
  mosaicMode: 'photomosaic',
  mosaicTarget: `data:image/png;base64,${'A'.repeat(9000)}`,
  mosaicStrength: 0.555,
  gaststil: 'live',
  druck: { versatzH: 1.5, versatzV: -1.5, einzelAuf: '2', streifenAuf: '' },
  kamera: { quelle: 'dslr', profil: { foto: { iso: '400' }, video: {} } },
  greenscreen: { key: '#12ab34', similarity: 42.5, background: 'data:image/png;base64,AA' },
  beauty: { staerke: 0.333 },
  bildschirme: { attract: { elements: [{ type: 'logo' }] }, ergebnis: null },
  front: { elements: [{ type: 'logo' }] },
  survey: { consent: { enabled: true, text: 'Ja. '.repeat(140) } },
  wlanTeilen: { ssid: 'Feier', passwort: ' mit Rand ' },
  zweitmonitor: { inhalt: 'wechsel' },
  texte: { 'mail.betreff': 'Eure Bilder', 'eigener.text': 'bleibt' },
  fernsteuerung: { apiPasswort: 'Rose' },
  kiosk: { pin: 'a'.repeat(64), salz: 'b'.repeat(16) },
};

test('every row has a place of its own, and one with a value leads to a setting', async () => {
  const ids = zeilen().map(({ id }) => id);
  assert.equal(new Set(ids).size, ids.length);
  assert.deepEqual(unverdrahtet(zeilen()), []);
});

test('saving the screen as it was loaded leaves the settings as they were', async () => {
  // Once from the defaults and once from reich, where writing back what the screen shows could
  // lose part of a value.
  for (const settings of [{}, reich]) {
    const box = await testbox({ settings });
    const vorher = structuredClone(box.settings);
    const { werte } = await laden(box);
    // The screen sends every row that it has, in its order, and an empty text where it got nothing.
    const alles = zeilen().map(({ id, typ }) => [id, werte[id] ?? (typ === 'tx' ? '' : werte[id])]);
    const { ok, gesperrt } = await speichern(box, Object.fromEntries(alles));
    assert.deepEqual([ok, gesperrt], [true, undefined]);
    // The save fills spec with the rows it accepted, so spec alone is allowed to differ.
    const { spec: _, ...nachher } = box.settings;
    assert.deepEqual(nachher, vorher);
    const danach = (await laden(box)).werte;
    // Laying the first load over the second must change nothing: each row keeps its value, while
    // the second may hold more rows, such as the empty texts just sent.
    assert.deepEqual({ ...danach, ...werte }, danach);
  }
});

test('changed rows arrive, each in the form that the settings keep', async () => {
  const box = await testbox({ settings: reich });
  // Each case is a row, the value sent for it, a reader and the expected setting. The reader is a
  // function because the setting has to be read after the save. The cases share one box and build
  // on each other: EOS R6 sets dslr, the empty choice after it leaves dslr, and then webcam
  // switches back.
  const faelle: [string, unknown, () => unknown, unknown][] = [
    ['aufnahme-ablauf.ablauf.countdown', 4.5, () => box.settings.countdown, 5],
    ['kamera.bild.vorschau-drehen', '90 Grad', () => box.settings.vorschau.drehen, 90],
    [
      'kamera.geraet.aktive-kamera',
      'Webcam (Standard)',
      () => box.settings.kamera.quelle,
      'webcam',
    ],
    ['kamera.geraet.aktive-kamera', 'EOS R6', () => box.settings.kamera.quelle, 'dslr'],
    ['kamera.geraet.aktive-kamera', '', () => box.settings.kamera.quelle, 'dslr'],
    ['kamera.geraet.aktive-kamera', 'webcam', () => box.settings.kamera.quelle, 'webcam'],
    ['mosaik-motiv.motiv.motiv-verwenden', false, () => box.settings.mosaicMode, 'grid'],
    ['mosaik-motiv.motiv.farbanpassung-pro-kachel', 70, () => box.settings.mosaicStrength, 0.7],
    ['mosaik-motiv.kacheln.raster', 'Standard', () => box.settings.mosaicCols, 48],
    [
      'effekte-freistellung.freistellung.greenscreen-farbe',
      'Blau',
      () => box.settings.greenscreen.key,
      '#0000c8',
    ],
    ['druck.zweitdrucker.einzelfotos-auf', 'Hauptdrucker', () => box.settings.druck.einzelAuf, '1'],
    [
      'sprache-texte.teilen-texte.e-mail-betreff',
      'Hier',
      () => box.settings.texte['mail.betreff'],
      'Hier',
    ],
    // One way at a time: with a cloth behind the guests, or without.
    [
      'effekte-freistellung.freistellung.ki-hintergrund',
      true,
      () => box.settings.greenscreen.enabled && box.settings.greenscreen.ki,
      true,
    ],
    [
      'effekte-freistellung.freistellung.klassischer-greenscreen',
      true,
      () => box.settings.greenscreen.enabled && box.settings.greenscreen.ki,
      false,
    ],
    // The notice stands on the form before the photo, which was off.
    [
      'bezahlung-rechte.einwilligung.hinweis-vor-der-sitzung',
      true,
      () => box.settings.survey.enabled,
      true,
    ],
    ['design-white-label.marke.eigenes-logo', true, () => box.settings.marke?.stufe, 3],
  ];
  for (const [zeile, wert, stand, soll] of faelle) {
    assert.deepEqual(await speichern(box, { [zeile]: wert }), {
      ok: true,
      gespeichert: 1,
      verworfen: 0,
      gewirkt: 1,
    });
    assert.equal(stand(), soll, zeile);
  }
  // A word cannot stand in for a design; the screen still remembers it.
  const schirm = 'editor.bildschirm-layout.bildschirm';
  const motiv = 'mosaik-motiv.motiv.motiv';
  await speichern(box, { [schirm]: 'Standard', [motiv]: 'Aus' });
  assert.deepEqual(box.settings.front, reich.front);
  assert.equal(box.settings.mosaicTarget, reich.mosaicTarget);
  // Another operator saves another row; a save without a change leaves the file alone.
  await speichern(box, { 'sprache-texte.booth-texte.danke': 'Merci' });
  assert.equal(box.settings.spec?.[schirm], 'Standard');
  const datei = () => readFileSync(box.daten.pfad('config', 'settings.json'), 'utf8');
  const vorher = datei();
  await speichern(box, {});
  // Without rows, the remembered spec is copied unchanged, so the file holds the same text as
  // before.
  assert.equal(datei(), vorher);

  // The rules hold here too: no template of that name, no countdown of that length.
  const { active, countdown: sekunden } = structuredClone(box.settings);
  const abgelehnt = {
    'design-white-label.vorlagen.aktive-vorlage': 'Aus',
    'aufnahme-ablauf.ablauf.countdown': 500,
  };
  const { gespeichert, verworfen, gewirkt } = await speichern(box, {
    ...abgelehnt,
    'druck.limits.pro-gast': 500,
    'druck.hauptdrucker.kopien-voreingestellt': 2,
  });
  assert.deepEqual([gespeichert, verworfen, gewirkt], [2, 2, 2]);
  assert.deepEqual([box.settings.active, box.settings.countdown], [active, sekunden]);
  // Limits act in two ways: 500 is cut to 99 for pro-gast, but refused outright for the countdown
  // above.
  assert.deepEqual([box.settings.druckGrenzen.proRunde, box.settings.druck.kopien], [99, 2]);

  // Of two rows for one setting, the later one decides.
  const [a, b] = ['druck.hauptdrucker.drucken-knopf-zeigen', 'ausgabe-teilen.kanaele.drucken'];
  await speichern(box, { [a]: false, [b]: true });
  assert.equal(box.settings.offer.print, true);
  await speichern(box, { [a]: true, [b]: false });
  // Row a was sent as true, yet it loads as false: what the setting holds now goes before what
  // spec remembers of the row.
  assert.equal((await laden(box)).werte[a], false);

  // Three rows are refused, not four. The countdown is text instead of a number, testaufnahme does
  // not take true, and toString is no row: a Map finds nothing under it, where a plain object
  // would give its inherited function. The literal __proto__ sets the prototype of the object and
  // is never sent as a row.
  assert.deepEqual(
    await speichern(box, {
      'aufnahme-ablauf.ablauf.countdown': '7',
      'kamera.geraet.testaufnahme': true,
      toString: 1,
      __proto__: {},
    }),
    { ok: true, gespeichert: 0, verworfen: 3, gewirkt: 0 },
  );
  // JSON can write a number that is too large for any.
  const { countdown } = box.settings;
  // The body is written by hand because JSON.stringify would turn Infinity into null; JSON.parse
  // reads 1e999 as Infinity, which must not become a countdown.
  await fetch(`${box.basis}/api/einstellungen/spec`, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/json' },
    body: '{"werte":{"aufnahme-ablauf.ablauf.countdown":1e999}}',
  });
  assert.equal(box.settings.countdown, countdown);
});

test('every row that something obeys passes a rule, and no number leaves its limits', async () => {
  const box = await testbox();
  for (const { id, typ } of zeilen()) {
    const ziel = ZIELE[id];
    if (ziel === undefined || (typeof ziel === 'object' && 'tex' in ziel)) continue;
    const pfad = typeof ziel === 'string' ? ziel : ziel.pfad;
    const [block, feld] = pfad.split('.') as [Schluessel, string?];
    const { art, ruht } = einstellungAn(pfad);
    if (ruht) continue;
    const geprueft = box.regelwerk.nimmt(pfad) || siehtAn(EINSTELLUNGEN[block].schirm, feld);
    assert.ok(geprueft, `${id}: no rule looks at ${pfad}`);
    if (typ !== 'num' && typ !== 'rng') continue;
    assert.ok(art?.art === 'zahl', `${id}: ${pfad} has no limits`);
    // Far beyond both ends. Whether the value is refused or cut does not matter; what then stands
    // in the settings must lie between von and bis.
    for (const unsinn of [-99_999, 99_999]) {
      await speichern(box, { [id]: unsinn });
      const da = Number(lesen(box.settings, pfad));
      assert.ok(da >= art.von && da <= art.bis, `${id}: ${da}`);
    }
  }
  const { verworfen } = await speichern(box, { 'aufnahme-ablauf.bewegung.gif-tempo': -5 });
  assert.deepEqual([verworfen, box.settings.gif.msProBild], [1, 180]);
});

test('a text that was taken away elsewhere does not come back with the next save', async () => {
  const box = await testbox();
  const betreff = 'sprache-texte.teilen-texte.e-mail-betreff';
  await speichern(box, { [betreff]: 'Alt', 'kamera.bild.iso': '800' });
  await box.fragen('PUT', '/api/settings', { texte: {}, kamera: { profil: { foto: {} } } });
  const { werte } = await laden(box);
  // The first save left both rows in spec as well. The answer must not fall back on these, or the
  // next save would write the old text into the settings again.
  assert.deepEqual([werte[betreff], werte['kamera.bild.iso']], [undefined, undefined]);
});

test('secrets go in at the box and never come out', async () => {
  const box = await testbox({ settings: reich });
  const { pin } = box.settings.kiosk;
  await speichern(box, { [PIN]: VERDECKT, [WORT]: VERDECKT });
  // The cover sent back means unchanged; taken as a value, it would replace the PIN and the
  // password.
  assert.deepEqual([box.settings.kiosk.pin, box.settings.fernsteuerung.apiPasswort], [pin, 'Rose']);
  // Secrets are counted as refused or effective, but never under gespeichert, because they don't
  // go into spec.
  assert.deepEqual(await speichern(box, { [PIN]: '12a4', [WORT]: 'Tulpen 26' }), {
    ok: true,
    gespeichert: 0,
    verworfen: 2,
    gewirkt: 0,
  });
  await speichern(box, { [PIN]: ' 4711 ', [WORT]: 'Tulpenbeet ' });
  // The old PIN value, 64 times a, would match this pattern too. Only the sign-in with 4711 below
  // shows that the new one is in force, and that its spaces were trimmed.
  assert.match(box.settings.kiosk.pin, /^[0-9a-f]{64}$/);
  assert.equal((await box.fragen('POST', '/api/kiosk/pin', { pin: '4711' })).status, 200);
  const { werte } = await laden(box);
  assert.deepEqual([werte[PIN], werte[WORT]], [VERDECKT, VERDECKT]);

  const wlan = 'ausgabe-teilen.offline.wlan-passwort';
  assert.equal(werte[wlan], ' mit Rand ');
  assert.equal((await laden(box, VON_AUSSEN)).werte[wlan], '');
  const fern = { ...VON_AUSSEN, 'X-Velmaris-Key': 'Tulpenbeet' };
  // The key is the password set above without its trailing space. It opens the route from outside,
  // yet the PIN and the Wi-Fi password stay locked there, while the countdown in the same request
  // goes through.
  const antwort = await speichern(
    box,
    { [PIN]: '4712', [wlan]: 'x', 'aufnahme-ablauf.ablauf.countdown': 9 },
    fern,
  );
  assert.deepEqual([antwort.gesperrt, antwort.gewirkt], [[PIN, wlan], 1]);
  assert.deepEqual([box.settings.wlanTeilen.passwort, box.settings.countdown], [' mit Rand ', 9]);
  assert.equal((await box.fragen('POST', '/api/kiosk/pin', { pin: '4711' })).status, 200);
  // A forgotten PIN keeps nobody out who has the key.
  await speichern(box, { [PIN]: '' }, fern);
  // Of the PIN row, only the empty text passes from outside; 4712 was locked a moment ago.
  assert.equal(box.settings.kiosk.pin, '');
});
