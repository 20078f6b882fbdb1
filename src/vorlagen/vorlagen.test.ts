/*
 * Checks how print templates are stored, chosen, deleted and carried over at the start of a box.
 * The first tests drive a whole test box through its HTTP routes or its vorlagen object. The later
 * ones call vorlagenLaden on a temporary folder through start, which lets them load several times
 * with the same settings and the same backups. Much of what they assert depends on that order,
 * since each step builds on what the one before left behind.
 */
import assert from 'node:assert/strict';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { datenordner } from '../kern/speicher.ts';
import { anlassblaetter, fingerabdruck } from './anlassblaetter.ts';
import { DEFAULT_TEMPLATES } from './fruehere.ts';
import { zelle } from './gemeinsam/bausteine.ts';
import type { KatalogEintrag } from './gemeinsam/katalog.ts';
import { vorlageNormieren } from './gemeinsam/normieren.ts';
import type { Vorlage } from './gemeinsam/vorlage.ts';
import { vorlagenLaden } from './laden.ts';

const STREIFEN = 'vl-neutral-papier-streifen';
const KARTE = 'vl-neutral-papier-karte';

test('a new box prints the neutral sheets, and templates live through a restart', async () => {
  const box = await testbox();
  const { antwort } = await box.fragen('GET', '/api/templates');
  assert.deepEqual(antwort.active, { strip: STREIFEN, single: KARTE });
  assert.deepEqual(
    antwort.templates.slice(0, 4).map((v: Vorlage) => v.id),
    [KARTE, STREIFEN, 'vl-neutral-graphit-karte', 'vl-neutral-graphit-streifen'],
  );

  const katalog = (await box.fragen('GET', '/vorlagen-anlass-druck.json')).antwort;
  // Each occasion brings two sheets, a card and a strip.
  assert.equal(katalog.vorlagen.length, 2 * katalog.anlaesse.length);

  // Six million characters of overlay: the request is accepted and the template stored, but the
  // overlay comes back as null.
  const gesendet = {
    name: 'Mein Fest',
    kind: 'strip',
    overlay: `data:image/png,${'a'.repeat(6e6)}`,
  };
  // Sent without an id, so the box has to make one up.
  const neu = await box.fragen('POST', '/api/templates', gesendet);
  assert.match(neu.antwort.template.id, /^tpl_[0-9a-f]{8}$/);
  assert.equal(neu.antwort.template.overlay, null, 'the caller sees what was dropped');
  const id = neu.antwort.template.id;
  const pfad = `/api/templates/${id}`;

  await box.fragen('POST', '/api/templates', { name: 'Noch eins', kind: 'single' });
  // This one carries its id and so replaces the stored template in its place. The list then holds
  // the renamed one before "Noch eins", and as the operator's own are answered newest first, "Noch
  // eins" leads. The delivered templates follow from the third place on.
  await box.fragen('POST', '/api/templates', { ...neu.antwort.template, name: 'Umbenannt' });
  const { templates } = (await box.fragen('GET', '/api/templates')).antwort;
  assert.deepEqual(
    templates.slice(0, 3).map((v: Vorlage) => v.name),
    ['Noch eins', 'Umbenannt', antwort.templates[0].name],
  );
  const aktiviert = await box.fragen('POST', `${pfad}/activate`);
  assert.deepEqual(aktiviert.antwort, { ok: true, active: { strip: id, single: KARTE } });
  assert.deepEqual(await box.fragen('DELETE', pfad), {
    status: 400,
    antwort: { error: 'Aktive Vorlage kann nicht gelöscht werden' },
  });

  // The choice, the time of the last edit and the template itself must come back from the disk;
  // the search by name ignores case.
  const spaeter = await box.neustart();
  assert.equal(spaeter.settings.active.strip, id);
  assert.ok(spaeter.settings.editor.zuletzt);
  assert.equal(spaeter.vorlagen.vorlageFinden('UMBENANNT')?.id, id);
  // Once another strip prints, the same deletion that was refused above goes through. After it the
  // id is unknown, so deleting or activating it answers 404.
  await spaeter.fragen('POST', `/api/templates/${STREIFEN}/activate`);
  assert.deepEqual(await spaeter.fragen('DELETE', pfad), { status: 200, antwort: { ok: true } });
  assert.equal((await spaeter.fragen('DELETE', pfad)).status, 404);
  assert.equal((await spaeter.fragen('POST', `${pfad}/activate`)).status, 404);
});

test('a party with sheets of its own is named as what a newly chosen template waits for', async () => {
  const box = await testbox();
  // The party has a card of its own but names the same strip as the box, which gives one case with
  // a wait and one without.
  const active = { single: 'anl-hochzeit-karte', strip: STREIFEN };
  box.einstellungen.eventUebernehmen({ id: 'e1', name: 'Gala', einstellungen: { active } });
  const waehlen = async (id: string) =>
    (await box.fragen('POST', `/api/templates/${id}/activate`)).antwort;
  // The choice is stored in the settings, while the answer shows what is in force: the party's
  // card still prints, so its name comes back in erstNach.
  const { erstNach, active: druckt } = await waehlen('vl-neutral-graphit-karte');
  assert.deepEqual([erstNach, druckt.single], ['Gala', 'anl-hochzeit-karte']);
  assert.equal((await waehlen(STREIFEN)).erstNach, undefined);
});

test('refused templates change nothing', async () => {
  const box = await testbox();
  // Kept as a reference, not a copy: storing puts a new array in place of the old one, so the
  // identity check at the end proves that nothing was stored.
  const vorher = box.vorlagen.liste;
  assert.deepEqual(await box.fragen('POST', '/api/templates', { kind: 'strip' }), {
    status: 400,
    antwort: { error: 'name und kind (strip|single) sind Pflicht' },
  });
  const kaputt = { name: 'x', kind: 'strip', layout: { cells: [null] } };
  assert.equal((await box.fragen('POST', '/api/templates', kaputt)).status, 500);
  // Name and kind are complete here, so the 401 comes from the key check and not from the content.
  const fremd = { name: 'x', kind: 'strip' };
  assert.equal((await box.fragen('POST', '/api/templates', fremd, VON_AUSSEN)).status, 401);
  assert.equal(box.vorlagen.liste, vorher);
});

test('an occasion brings its sheets, unless the operator keeps his own', async () => {
  const { vorlagen, settings } = await testbox();
  vorlagen.anlassDruckSetzen('hochzeit');
  const hochzeit = { strip: 'anl-hochzeit-streifen', single: 'anl-hochzeit-karte' };
  assert.deepEqual(settings.active, hochzeit);
  // An unknown occasion yields no sheets, and spreading an empty choice over the active one leaves
  // both ids as they were.
  vorlagen.anlassDruckSetzen('gibt-es-nicht');
  assert.deepEqual(settings.active, hochzeit);
  vorlagen.anlassDruckSetzen('neutral');
  assert.deepEqual(settings.active, { strip: STREIFEN, single: KARTE });
  // From here the operator keeps his own sheets: anlassBlaetter answers empty before it looks any
  // up, so the neutral ones stay despite the occasion.
  settings.druck.zumAnlass = false;
  vorlagen.anlassDruckSetzen('hochzeit');
  assert.deepEqual(settings.active, { strip: STREIFEN, single: KARTE });
});

/** The start of a box that holds these templates. */
function start(
  gespeichert: Vorlage[],
  settings: Parameters<typeof vorlagenLaden>[0]['settings'],
  blaetter = anlassblaetter(),
) {
  const ordner = tempordner();
  const config = join(ordner, 'config');
  mkdirSync(config);
  const datei = join(config, 'templates.json');
  // Can be called again for the same folder: it overwrites the templates, but a backup from an
  // earlier call stays, and so do changes to the settings object.
  const laden = (liste: Vorlage[]) => {
    writeFileSync(datei, JSON.stringify(liste, null, 2));
    return vorlagenLaden({
      daten: datenordner(ordner),
      settings,
      blaetter,
      fruehere: DEFAULT_TEMPLATES,
    });
  };
  const sicherung = (name: string) => join(config, name);
  return { liste: laden(gespeichert), laden, sicherung };
}

const frueher = (id: string) => DEFAULT_TEMPLATES.find((v) => v.id === id)!;

test('earlier templates go when nobody needs them, after a backup', () => {
  // Three cases in one list: an earlier template left as delivered and unused, one with a changed
  // accent, and one that is active. The first alone may go.
  const nacht = frueher('nacht-foto');
  const eigene = { ...frueher('party-neon'), accent: '#00ff00' };
  const active = { strip: 'sommerfest', single: KARTE };
  const alle = [nacht, eigene, frueher('sommerfest')];
  const { liste, laden, sicherung } = start(alle, { active, anlass: '' });
  assert.deepEqual(
    liste.slice(0, 2).map((v) => v.id),
    ['party-neon', 'sommerfest'],
  );
  const datei = sicherung('templates.vor-1.31.4.json');
  const gesichert: Vorlage[] = JSON.parse(readFileSync(datei, 'utf8'));
  // The backup holds the list as it was before the removal, so the dropped template is still in
  // it.
  assert.deepEqual(gesichert.slice(0, 3), alle);

  assert.ok(!laden([nacht]).some((v) => v.id === 'nacht-foto'));
  assert.deepEqual(JSON.parse(readFileSync(datei, 'utf8')), gesichert, 'it is written once');

  // A folder in the place of its temporary file: the backup cannot be written.
  rmSync(datei);
  mkdirSync(`${datei}.tmp`);
  // Without a backup nothing is removed, so the template that went before now stays.
  assert.ok(laden([nacht]).some((v) => v.id === 'nacht-foto'));
});

test('sheets that nobody touched follow a new design', () => {
  const eintrag: KatalogEintrag = {
    id: 'anl-gala-karte',
    name: 'Gala',
    kind: 'single',
    format: 'postkarte-4x6',
    farben: { bg: '#000000', fg: '#ffffff', accent: '#ffcc00' },
    title: '{event}',
    line1: '',
    line2: '',
    layout: { cells: [zelle([0, 0, 1, 1])], texts: {}, images: [], qr: null, extras: [] },
  };
  // The sheet as the old catalogue made it. The new catalogue keeps the id and changes the name,
  // and it is given the fingerprint of the old sheet, by which an untouched copy is recognised.
  const alt = anlassblaetter([eintrag]).neu('anl-gala-karte')!;
  const blaetter = anlassblaetter([{ ...eintrag, name: 'Gala in Gold' }], [fingerabdruck(alt)]);
  const settings = { active: { single: alt.id, strip: STREIFEN }, anlass: 'gala' };
  const { liste, laden, sicherung } = start([alt], settings, blaetter);
  assert.equal(liste[0]?.name, 'Gala in Gold');
  assert.ok(existsSync(sicherung('templates.vor-uxv.json')));
  // An occasion puts its sheets on the box as saved templates.
  assert.equal(laden([vorlageNormieren(alt)!])[0]?.name, 'Gala in Gold');
  // One changed property at a time is enough to make the sheet the operator's own, so the old name
  // stays.
  for (const eigenes of [{ bg: '#111111' }, { rounded: true }, { fullBleed: true }]) {
    assert.equal(laden([{ ...alt, ...eigenes }])[0]?.name, 'Gala', JSON.stringify(eigenes));
  }
  // The sheet is exchanged under its id, so the choice needs no change.
  assert.equal(settings.active.single, alt.id);
});

test('a box without occasion moves from the company sheets to the neutral ones, once', () => {
  const blaetter = anlassblaetter();
  const { single, strip } = blaetter.fuer('firmenfeier')!;
  const firma = { single: single!.id, strip: strip!.id };
  // The active pair is a copy, because firma serves below as the expected value and must not
  // change along with the settings.
  const settings = { active: { ...firma }, anlass: '', uxnNeutral: undefined };
  // The card is as delivered and moves to the neutral one; the strip has another paper colour and
  // stays.
  const { laden } = start([single!, { ...strip!, bg: '#123456' }], settings);
  assert.deepEqual(settings.active, { single: KARTE, strip: firma.strip }, 'a changed one stays');
  // Back to the company sheets, now both untouched. The second load uses the same settings and
  // folder, so the move has already happened and the choice is left alone.
  Object.assign(settings.active, firma);
  laden([single!, strip!]);
  assert.deepEqual(settings.active, firma);
});
