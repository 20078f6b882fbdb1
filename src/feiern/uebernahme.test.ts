/*
 * Checks which sheets, words and designed screens a party takes with it from the box, and what the
 * box returns to afterwards. The tests talk to a test box over its HTTP interface and mostly go
 * the same way: change something on the box, create a party, let it take over through einfangen,
 * then switch with aktivieren and compare the settings in force. Each test makes its own box, but
 * the mocked clock belongs to the whole file and is not set back in between.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { type Testbox, testbox } from '../../test/box.ts';
import { einstellungen as desAnlasses, finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import { lesen } from '../einstellungen/gemeinsam/felder.ts';
import { elementeAuf, ZURUFE } from './kopie.ts';

// Date alone is mocked, so real timers keep running. The clock starts at the present and then
// stands still until a test moves it with setTime.
mock.timers.enable({ apis: ['Date'], now: Date.now() });

/**
 * wunsch is spread last and can override the defaults. Tests that want a party created without
 * ausAktuell: false post it directly.
 */
async function anlegen(b: Testbox, name: string, wunsch: object = {}) {
  const ganz = { name, ausAktuell: false, ...wunsch };
  return (await b.fragen('POST', '/api/projekte', ganz)).antwort.projekt;
}
const aendern = async (b: Testbox, id: string, wunsch: object) =>
  (await b.fragen('PUT', `/api/projekte/${id}`, wunsch)).antwort;
/**
 * Gives the note of the answer. The tests compare it, since an empty one goes with a box that has
 * kept its words.
 */
const uebernehmen = async (b: Testbox, { id }: { id: string }) =>
  (await b.fragen('POST', `/api/projekte/${id}/einfangen`)).antwort.hinweis;
/**
 * The settings in force, with those of the running party in them. b.settings is read directly
 * where the box itself is meant.
 */
const jetzt = ({ einstellungen }: Testbox) => einstellungen.wirksam();

/**
 * Copies an existing sheet of kind single. The id is emptied on the way in, and the one to use
 * comes from the answer.
 */
async function neuesBlatt(b: Testbox, name: string): Promise<string> {
  const vorbild = b.vorlagen.liste.find(({ kind }) => kind === 'single');
  const { antwort } = await b.fragen('POST', '/api/templates', { ...vorbild, id: '', name });
  return antwort.template.id;
}
const drucken = (b: Testbox, id: string) => b.fragen('POST', `/api/templates/${id}/activate`);

test('a party with another occasion prints on its sheets, and on those of the operator as before', async () => {
  const b = await testbox({ settings: { anlass: 'hochzeit' } });
  const haus = await neuesBlatt(b, 'Haus');
  const hochzeit = b.vorlagen.anlassBlaetter('hochzeit');
  // Each case holds the sheets of the first party, the sheet wished for, and the pair expected
  // after the change of occasion. In the second case single is the operator's own sheet and stays,
  // while the strip belonged to the wedding and becomes that of the company party. In the fourth
  // the same sheet arrives by way of vorlage, with the same result.
  const faelle = [
    [hochzeit, '', ['anl-firmenfeier-karte', 'anl-firmenfeier-streifen']],
    [{ ...hochzeit, single: haus }, '', [haus, 'anl-firmenfeier-streifen']],
    [hochzeit, 'Hochzeit · Karte', ['anl-firmenfeier-karte', 'anl-firmenfeier-streifen']],
    [hochzeit, haus, [haus, 'anl-firmenfeier-streifen']],
  ] as const;
  for (const [active, vorlage, soll] of faelle) {
    const einstellungen = { anlass: 'hochzeit', active };
    const { id } = await anlegen(b, 'Lena & Tom', { anlass: 'hochzeit', vorlage, einstellungen });
    // The change is made on a copy, so this also covers what duplizieren hands on.
    const kopie = (await b.fragen('POST', `/api/projekte/${id}/duplizieren`, {})).antwort.projekt;
    const anlass = 'firmenfeier';
    await aendern(b, kopie.id, { anlass, einstellungen: { anlass }, start: 'sofort' });
    const { single, strip } = jetzt(b).active;
    // The message names the wish, or the printed sheet if there was none, so that a failing case
    // can be told from the others.
    assert.deepEqual([single, strip], soll, vorlage || single);
  }
});

test('who corrects the name of a party keeps its sheets', async () => {
  const b = await testbox();
  const active = b.vorlagen.anlassBlaetter('hochzeit');
  // The box has to be set to the wedding before the party is created, because the party is to get
  // occasion and sheets from it.
  await b.fragen('PUT', '/api/settings', { anlass: 'hochzeit', active });
  const { id } = (await b.fragen('POST', '/api/projekte', { name: 'Lena & Tom' })).antwort.projekt;
  await drucken(b, await neuesBlatt(b, 'Haus'));
  // The dialog names the occasion that the party had from the box.
  await aendern(b, id, { name: 'Lena & Tim', anlass: 'hochzeit', start: 'sofort' });
  // The box has had another sheet since. If the new name had cost the party its own, that one
  // would turn up here.
  assert.equal(jetzt(b).active.single, active.single);
});

test('a sheet made live twice leaves the box with its party, also while another one runs', async () => {
  const b = await testbox();
  const anfangs = jetzt(b).active.single;
  const samstag = await anlegen(b, 'Samstag');
  const sonntag = await anlegen(b, 'Sonntag');
  const fuerSamstag = await neuesBlatt(b, 'Anna & Jonas');
  // The second activation is the point: if it took the sheet itself for the one before, the box
  // would return to that and not to anfangs.
  for (const _ of [1, 2]) await drucken(b, fuerSamstag);
  await uebernehmen(b, samstag);
  assert.equal(jetzt(b).active.single, anfangs);

  // Friday runs from here on, so the next takeover happens while the box shows another party.
  const freitag = await anlegen(b, 'Freitag', { start: 'sofort' });
  const fuerSonntag = await neuesBlatt(b, 'Taufe');
  for (const _ of [1, 2]) await drucken(b, fuerSonntag);
  await uebernehmen(b, sonntag);
  assert.equal(jetzt(b).active.single, anfangs);
  // What the guests of Friday print on is no sheet for the others.
  const werte = { active: { single: await neuesBlatt(b, 'Firma') } };
  // Goes into the running party and not into the box. Saturday takes over right afterwards and
  // must not pick this sheet up, which the loop at the end proves.
  await b.fragen('PUT', '/api/settings/feier', { feier: freitag.id, werte });
  await uebernehmen(b, samstag);
  // null ends the running party, so that the following activations concern the box itself.
  b.projekte.aktivieren(null);

  // Only tried out and taken back, it is nobody's.
  await drucken(b, fuerSonntag);
  // Going back to the first sheet by hand leaves nothing for Monday to take along.
  await drucken(b, anfangs);
  await uebernehmen(b, await anlegen(b, 'Montag'));
  assert.equal(jetzt(b).active.single, anfangs);

  // Each party still has its own sheet, although Saturday took over a second time and Monday came
  // after both.
  for (const [feier, blatt] of [
    [samstag, fuerSamstag],
    [sonntag, fuerSonntag],
  ]) {
    b.projekte.aktivieren(feier.id);
    assert.equal(jetzt(b).active.single, blatt, feier.name);
  }
});

test('of the sheets of a party, the one that was chosen last prints', async () => {
  const b = await testbox();
  // The awaits run one after the other, so the sheets are created in the order of the list.
  const [mitgebracht, gewaehlt, derBox] = [
    await neuesBlatt(b, 'Mitgebracht'),
    await neuesBlatt(b, 'Gewählt'),
    await neuesBlatt(b, 'Haus'),
  ];
  // The sheet is asked for by its name here, not by its id.
  const feier = await anlegen(b, 'Gala', { vorlage: 'Mitgebracht', start: 'sofort' });
  assert.equal(jetzt(b).active.single, mitgebracht);
  const werte = { active: { single: gewaehlt } };
  // A choice made while the party runs replaces the one it was created with.
  await b.fragen('PUT', '/api/settings/feier', { feier: feier.id, werte });
  assert.equal(jetzt(b).active.single, gewaehlt);

  // The party has to be stopped first, so that the next sheet is chosen on the box. The takeover
  // then brings it in as the latest choice, ahead of both earlier ones.
  await b.fragen('POST', '/api/projekte/deaktivieren');
  await drucken(b, derBox);
  await uebernehmen(b, feier);
  b.projekte.aktivieren(feier.id);
  assert.equal(jetzt(b).active.single, derBox);
});

test('the words that a party took over are its own, and the box says again what it said before', async () => {
  const b = await testbox({
    settings: { eventName: 'Fotobox Müller', texte: { 'a.knopf': 'Eure Bilder' } },
  });
  // Headline, one text that the box had from the beginning and one that it did not have. The third
  // is undefined as long as nobody has set it.
  const sagt = () => {
    const { attract, texte } = jetzt(b);
    return [attract.headline, texte['a.knopf'], texte['b.danke']];
  };
  const schreiben = (headline: string, texte: object) =>
    b.fragen('PUT', '/api/settings', { attract: { headline }, texte });
  const feier = await anlegen(b, 'Hochzeit von Janik');
  await schreiben('Janick', { 'a.knopf': 'Bilder von Janick', 'b.danke': 'Danke' });
  // The misspelt words stand for a day before they are corrected. They must still count as words
  // for this party, or the box would return to "Janick" and not to what it said before.
  mock.timers.setTime(Date.now() + 24 * 60 * 60_000);
  await schreiben('Janik', { 'a.knopf': 'Bilder von Janik', 'b.danke': 'Danke' });
  assert.equal(await uebernehmen(b, feier), 'Die Box zeigt wieder ihre Texte von vorher');
  // All three go back to the state before the first change: no headline, the old label, and no
  // thanks.
  assert.deepEqual(sagt(), ['', 'Eure Bilder', undefined]);
  // Taken over once more for a setting that came later, the party keeps its words.
  await b.fragen('PUT', '/api/settings', { countdown: 7 });
  assert.equal(await uebernehmen(b, feier), '');

  // While one runs, the box holds the words of the next; its own are none of theirs.
  b.projekte.aktivieren(feier.id);
  // One call names Janik and the other does not. Further down, only the second one shows for the
  // next party.
  const werte = { lockruf: { texte: ['Janik wartet', 'Kommt her'] } };
  await b.fragen('PUT', '/api/settings/feier', { feier: feier.id, werte });
  assert.deepEqual(sagt(), ['Janik', 'Bilder von Janik', 'Danke']);
  const naechste = await anlegen(b, 'Lena & Tim');
  // The headline is left empty, so that the next party has to show its own name.
  await schreiben('', { 'a.knopf': 'Bilder von Lena' });
  await uebernehmen(b, naechste);
  b.projekte.aktivieren(naechste.id);
  // "Danke" was written for Janik and does not appear here, although the box got it while nobody
  // else had a party.
  assert.deepEqual(sagt(), ['Lena & Tim', 'Bilder von Lena', undefined]);
  assert.deepEqual(jetzt(b).lockruf.texte, ['Kommt her']);
  b.projekte.aktivieren(null);
  assert.deepEqual(sagt(), ['', 'Eure Bilder', undefined]);

  // What the box has said for weeks stays with it, and a party can have it in place of its own.
  await schreiben('Lacht mal', { 'a.knopf': 'Holt sie euch' });
  // Two weeks turn words for one evening into words of the house: the takeover gives no note.
  mock.timers.setTime(Date.now() + 14 * 24 * 60 * 60_000);
  assert.equal(await uebernehmen(b, feier), '');
  b.projekte.aktivieren(feier.id);
  // The party shows the newer headline and label of the box. The box had no thanks of its own by
  // then, so the party's "Danke" remains.
  assert.deepEqual(sagt(), ['Lacht mal', 'Holt sie euch', 'Danke']);
});

test('wherever the box greets the guests of one party, those of the next read what it said before', async () => {
  const b = await testbox();
  // Sets up an occasion first, so that the box has words of its own to return to.
  await b.fragen('PUT', '/api/settings', desAnlasses(finde('taufe')!));
  // Reads each place in ZURUFE by its path, with the parts joined by dots.
  const gesagt = (werte: object) => ZURUFE.map((ort) => lesen(werte, ort.join('.')));
  const vorher = gesagt(b.settings);
  // A place that holds a list gets a list again and the others get plain text, so the type of the
  // setting is kept.
  const fuerIda = vorher.map((wort) => (Array.isArray(wort) ? ['Auf Ida!'] : 'Für Ida'));
  for (const [i, [block, feld]] of ZURUFE.entries()) {
    await b.fragen('PUT', '/api/settings', { [block]: { [feld]: fuerIda[i] } });
  }
  const feier = await anlegen(b, 'Taufe von Ida');
  await uebernehmen(b, feier);
  // No party runs yet, so the box itself is compared here. Two lines down it is the settings in
  // force, with the party started.
  assert.deepEqual(gesagt(b.settings), vorher);
  b.projekte.aktivieren(feier.id);
  assert.deepEqual(gesagt(jetzt(b)), fuerIda);
});

test('designed screens name the hosts of their own party alone', async () => {
  const b = await testbox({ settings: { eventName: 'Lena & Tom' } });
  // Builds a screen with one text element for each argument.
  const schirm = (...texte: string[]) => ({
    elements: texte.map((content) => ({ type: 'text', content })),
  });
  // One text suits any party and one names the couple. The screen for sharing holds nothing but a
  // name, so it ends up empty without it.
  const attract = schirm('Fotobox Müller', 'Lena & Tom sagen Ja');
  const bildschirme = { attract, teilen: schirm('Danke, Lena!') };
  await b.fragen('PUT', '/api/settings', { bildschirme, front: attract });
  // The texts of a screen are joined into one string, and a screen that is missing gives an empty
  // one. The expectation can thus stay a plain list of three.
  const gezeigt = () => {
    const { bildschirme, front } = jetzt(b);
    return [front, bildschirme.attract, bildschirme.teilen].map((einer) =>
      (einer?.elements ?? []).map(({ content }) => content).join(),
    );
  };
  const ganz = gezeigt();
  const ohneNamen = ['Fotobox Müller', 'Fotobox Müller', ''];
  // Posted without ausAktuell: false, so this party has the screens from its creation. spaeter
  // gets them through the takeover instead.
  const ihre = (await b.fragen('POST', '/api/projekte', { name: 'Lena & Tom' })).antwort.projekt;
  const spaeter = await anlegen(b, 'Hochzeit von Lena');
  // Twice, because a repeated takeover must neither bring the names back to the box nor lose them
  // for the party.
  for (const _ of [1, 2]) {
    await uebernehmen(b, spaeter);
    assert.deepEqual(gezeigt(), ohneNamen);
  }
  const kopie = (await b.fragen('POST', `/api/projekte/${ihre.id}/duplizieren`, {})).antwort;
  // The original and the later party show the couple. The copy is meant for others and gets the
  // screens without the names.
  for (const [{ id }, soll] of [
    [ihre, ganz],
    [spaeter, ganz],
    [kopie.projekt, ohneNamen],
  ]) {
    b.projekte.aktivieren(id);
    assert.deepEqual(gezeigt(), soll);
  }
});

test('what an operator has set up for all parties stays on his box, whoever takes it over', async () => {
  const b = await testbox();
  const haus = await neuesBlatt(b, 'Fotobox Leipzig');
  await drucken(b, haus);
  const elements = [{ type: 'text', content: 'Fotobox Leipzig' }];
  const werte = {
    texte: { 'b.danke': 'Bis bald' },
    willkommen: { unterzeile: 'Kommt näher' },
    bildschirme: { attract: { elements } },
  };
  await b.fragen('PUT', '/api/settings', werte);
  // One value from each kind of setting: sheet, text, line of welcome and designed screen.
  const zeigt = () => {
    const { active, bildschirme, texte, willkommen } = jetzt(b);
    const schirm = elementeAuf({ bildschirme }, 'bildschirme.attract');
    return [active.single, texte['b.danke'], willkommen.unterzeile, schirm];
  };
  const eingerichtet = zeigt();
  // Both names contain "Leipzig", like the words of the house, so the shared word alone must not
  // make these words the party's.
  const feiern = [await anlegen(b, 'Abiball Leipzig'), await anlegen(b, 'Leipzig feiert')];
  // boxBehaelt says outright that the box keeps its settings. The second party takes over without
  // it, two weeks later.
  await b.fragen('POST', `/api/projekte/${feiern[0].id}/einfangen`, { boxBehaelt: true });
  // Weeks later nobody has to say so.
  mock.timers.setTime(Date.now() + 14 * 24 * 60 * 60_000);
  assert.equal(await uebernehmen(b, feiern[1]), '');
  // The copy of a party with words of its own says again what the house does.
  const fuerSie = {
    texte: { 'b.danke': 'Danke, Leipzig' },
    willkommen: { unterzeile: 'Leipzig!' },
  };
  const { einstellungen } = (await b.fragen('GET', `/api/projekte/${feiern[0].id}`)).antwort;
  // Its own words are spread over the settings of the first party, so everything else is the same
  // as there.
  const ihre = await anlegen(b, 'Abi Leipzig', { einstellungen: { ...einstellungen, ...fuerSie } });
  const name = 'Gala der Wirtschaft';
  const { antwort } = await b.fragen('POST', `/api/projekte/${ihre.id}/duplizieren`, { name });
  // The entry with id null stands for the box without a party, so the house is checked along with
  // the three parties.
  for (const { id } of [...feiern, antwort.projekt, { id: null }]) {
    b.projekte.aktivieren(id);
    assert.deepEqual(zeigt(), eingerichtet);
  }
});
