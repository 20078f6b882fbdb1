/*
 * Plays whole runs of the shell without a desktop. huelleStarten hands starten a runtime that
 * records, and the tests then act through the listeners, menu and window rules that the shell gave
 * to it. Timers and the date are mocked, so minutes pass only by tick or weiter, while files are
 * real ones in temporary folders. Reports such as a crash travel over the one process object that
 * all shells of a run share. A test that starts a second shell therefore resets the timers first,
 * and removes the older shell's listeners where one report must not reach both.
 */
import assert from 'node:assert/strict';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterEach, mock, test } from 'node:test';
import { setImmediate as gleich } from 'node:timers/promises';
import { tempordner } from '../../../test/box.ts';
import { prozessMelden } from '../../kern/prozess.ts';
import type {
  Fenster,
  Fensterregeln,
  Fensterwunsch,
  Infobereichinhalt,
  Laufzeit,
  Rechteck,
  Updater,
} from './laufzeit.ts';
import { starten } from './start.ts';

// Read at each call of bewachen, so setting it after the imports is early enough. Without it,
// every start here would spawn a real watchdog process.
process.env.VELMARIS_OHNE_WAECHTER = '1';
const MINUTE = 60_000;

/**
 * Keeps what the shell asked for and the rules that it gave, so that a test can call a rule as the
 * runtime would. The list of addresses begins with the one of the opening; each later load adds
 * one.
 */
interface Testfenster extends Fenster {
  wunsch: Fensterwunsch;
  regeln: Fensterregeln;
  adressen: string[];
  sichtbar: boolean;
  ort: Rechteck;
  /** As a person does it, with the button of the window. */
  schliessen(): void;
}

/** A runtime that does nothing but remember, so that a test can be operator, guest and system. */
function testlaufzeit(datenordner: string, abweichend: Partial<Laufzeit> = {}) {
  // The shell's orders in the order in which they came; tests compare the whole list, so an
  // additional order fails them too.
  const getan: string[] = [];
  const fenster: Testfenster[] = [];
  const beimBeenden: (() => void)[] = [];
  let alleZu = () => {};
  const hier = {
    getan,
    fenster,
    offene: () => fenster.filter((f) => !f.weg),
    // Does nothing until the shell registers its own listener through beimZweitenStart.
    zweiterStart: (_: readonly string[]) => {},
    aussen: [] as string[],
    meldungen: [] as string[],
    bereich: null as Infobereichinhalt | null,
    sprechblasen: 0,
    /** With what the next start begins. */
    wieder: undefined as readonly string[] | undefined,
    schirme: [{ id: 1, bounds: { x: 0, y: 0, width: 1280, height: 800 } }],
    // Asks for the menu afresh, as after a real click, and fails with the entry's text when there
    // is no such entry or no symbol at all.
    klicken(text: string) {
      const punkt = hier.bereich?.menue().find((p) => p !== 'trenner' && p.text === text);
      assert.ok(punkt && punkt !== 'trenner', text);
      punkt.klick();
    },
  };
  const laufzeit: Laufzeit = {
    datenordner,
    fassung: '1.9.0',
    alleinBelegen: async () => true,
    beimZweitenStart(hoerer) {
      hier.zweiterStart = hoerer;
    },
    bereit: Promise.resolve(),
    // Listeners are collected, since more than one may register, while the one for all windows
    // closed is simply replaced.
    beimBeenden: (hoerer) => void beimBeenden.push(hoerer),
    beiAllenFensternZu(hoerer) {
      alleZu = hoerer;
    },
    beimAktivieren() {},
    // Notes the order before it calls the listeners, so what they do stands after it in the list.
    // The windows are not asked here; a test that wants to know closes them itself.
    beenden() {
      getan.push('beenden');
      for (const hoerer of beimBeenden) hoerer();
    },
    // Only a note: the process lives on, and so does the code after the call. A shell that forgot
    // to return would leave further entries in the list.
    abbrechen: (code) => void getan.push(`abbrechen ${code}`),
    neuStarten(argumente) {
      getan.push('neu starten');
      hier.wieder = argumente;
    },
    fensterOeffnen(wunsch, regeln) {
      let weg = false;
      // The flag is set before anybody is told, so offene() no longer counts this window when it
      // decides whether that was the last one.
      const zu = () => {
        weg = true;
        regeln.geschlossen();
        if (hier.offene().length === 0) alleZu();
      };
      const eins: Testfenster = {
        wunsch,
        regeln,
        adressen: [regeln.adresse],
        sichtbar: true,
        ort: { x: 0, y: 0, ...wunsch.groesse },
        // A getter, because a plain value would keep the false of the moment of opening.
        get weg() {
          return weg;
        },
        laden: (adresse) => void eins.adressen.push(adresse),
        zeigen() {
          eins.sichtbar = true;
        },
        verbergen() {
          eins.sichtbar = false;
        },
        zerstoeren: zu,
        lage: () => eins.ort,
        schliessen() {
          // The one way that asks the rule; a window without such a rule closes. zerstoeren goes
          // past it, as the contract of the runtime says.
          if (regeln.darfSchliessen?.() ?? true) zu();
        },
      };
      fenster.push(eins);
      return eins;
    },
    alleFensterZerstoeren() {
      for (const eins of hier.offene()) eins.zerstoeren();
    },
    // No test here expects a hidden page, so asking for one rejects.
    verborgenOeffnen: async () => assert.fail(),
    aussenOeffnen: (adresse) => void hier.aussen.push(adresse),
    melden: (titel) => void hier.meldungen.push(titel),
    infobereich(symbole, inhalt) {
      // Existence is enough for a usable picture. With none of the files there the answer is null,
      // and the shell has to live without a symbol.
      if (!symbole.some(({ datei }) => existsSync(datei))) return null;
      hier.bereich = inhalt;
      return {
        sprechblase: () => void hier.sprechblasen++,
        zerstoeren: () => void getan.push('symbol weg'),
      };
    },
    bildschirme: () => ({
      alle: hier.schirme,
      erster: hier.schirme[0]!,
      // Looks at the left edge only: with screens at 0 and 1280, a window at 1300 belongs to the
      // second and one at 0 to the first. It needs the screens sorted from left to right, and a
      // window that is not left of the first.
      zu: ({ x }) => hier.schirme.findLast(({ bounds }) => bounds.x <= x)!,
    }),
    beiBildschirmwechsel() {},
    autostart: { an: () => true, setzen() {}, durchAnmeldung: false },
    updater: null,
    ...abweichend,
  };
  // Returns the same object that the closures above write to, so later changes show in it.
  return Object.assign(hier, { laufzeit });
}

/**
 * What differs from a first start on an empty box. Passing the data folder of an earlier start
 * plays the next start of the same box; a server function that throws plays one that does not
 * load.
 */
interface Umstaende {
  settings?: object;
  argumente?: string[];
  ohneSymbol?: boolean;
  laufzeit?: Partial<Laufzeit>;
  daten?: string;
  server?(ordner: string): void;
}

/** The shell around a server that only says its port. Time stands still until the test moves it. */
async function huelleStarten(umstaende: Umstaende = {}) {
  const { settings, argumente = [], ohneSymbol, server } = umstaende;
  // One level below the temporary folder, because the shell looks beside its data folder for one
  // of the earlier name.
  const daten = umstaende.daten ?? join(tempordner(), 'velmaris');
  // Without settings no file is written, so a folder that is used again keeps those of the start
  // before.
  if (settings) {
    mkdirSync(join(daten, 'config'), { recursive: true });
    writeFileSync(join(daten, 'config', 'settings.json'), JSON.stringify(settings));
  }
  const mitgeliefert = tempordner();
  writeFileSync(join(mitgeliefert, 'package.json'), '{"version":"1.9.0"}');
  mkdirSync(join(mitgeliefert, 'public'));
  if (!ohneSymbol) writeFileSync(join(mitgeliefert, 'public', 'icon-192.png'), '');
  const hier = testlaufzeit(daten, umstaende.laufzeit);
  const geladen: string[] = [];
  // Must stand before starten, so that the shell's timers are the mocked ones. setImmediate is
  // left out on purpose: weiter needs the real one. Enabling twice throws, hence the resets
  // between two starts in one test.
  mock.timers.enable({ apis: ['setTimeout', 'setInterval', 'Date'], now: 1e12 });
  const huelle = await starten(hier.laufzeit, {
    mitgeliefert,
    argumente,
    // The hook runs before the note, so a server that throws is missing from the list. The slice
    // cuts the data folder and the five characters of "/app/", which leaves the version.
    async serverLaden(ordner) {
      server?.(ordner);
      geladen.push(ordner === mitgeliefert ? 'mitgeliefert' : ordner.slice(daten.length + 5));
      prozessMelden('velmaris-port', 4812);
    },
  });
  // Two steps, so that timers set while the first one settles are moved on as well.
  await weiter(900);
  await weiter(600);
  // The spread copies values. Arrays such as getan stay shared, but what is reassigned later
  // (wieder, sprechblasen, bereich, zweiterStart) must be read through hier. After a hidden start
  // haupt is undefined in spite of its type.
  return { ...hier, hier, daten, geladen, huelle, haupt: hier.fenster[0]! };
}

afterEach(() => {
  mock.timers.reset();
  mock.restoreAll();
  // Takes away the shell's own events only; other listeners on the process, such as the test
  // runner's, have to stay.
  for (const name of process.eventNames()) {
    if (String(name).startsWith('velmaris-')) process.removeAllListeners(name);
  }
});

/** Lets what waits for answers go on; the clock of the test stands still meanwhile. */
async function weiter(ms = 0) {
  // Timers fire within tick, but the promises and file work that they begin need real turns of the
  // event loop. Twenty turns are the allowance; a longer chain would still be under way when the
  // test looks.
  mock.timers.tick(ms);
  for (let runde = 0; runde < 20; runde++) await gleich();
}

/**
 * Lays a content package into the data folder. With aktiv the note names it for the next start; a
 * later call overwrites the note but leaves the older folder, to which the box can then fall back.
 */
function paket(daten: string, version: string, { aktiv = true, bewaehrt = false } = {}) {
  const ordner = join(daten, 'app', version);
  mkdirSync(ordner, { recursive: true });
  writeFileSync(join(ordner, 'server.js'), '');
  if (bewaehrt) writeFileSync(join(ordner, '.bewaehrt'), '');
  if (aktiv) writeFileSync(join(daten, 'app', 'aktiv.json'), JSON.stringify({ version }));
}

test('The window opens on the page that the box needs, at the port that the server really has', async () => {
  // Settings, arguments and the page expected. Undefined stands for a box without a settings file;
  // the last row shows that the repair argument wins over finished settings.
  const FAELLE: [object | undefined, string[], string][] = [
    [undefined, [], '/installer'],
    [{ eingerichtet: true }, [], '/cockpit'],
    [{ kiosk: { enabled: true } }, [], '/booth'],
    [{ eingerichtet: true }, ['--reparieren'], '/installer?reparatur=1'],
  ];
  for (const [settings, argumente, pfad] of FAELLE) {
    const { haupt } = await huelleStarten({ settings, argumente });
    assert.deepEqual(haupt.adressen, [`http://localhost:4812${pfad}`]);
    // A page that failed to load is tried again within two seconds, but the wish for repair holds
    // for the first address only.
    haupt.regeln.ladefehler?.();
    mock.timers.tick(2000);
    assert.ok(!haupt.adressen[1]!.includes('reparatur'));
    mock.timers.reset();
  }
  const { fenster } = await huelleStarten({ argumente: ['--versteckt'] });
  assert.equal(fenster.length, 0);
});

test('A crashed or hanging page comes back three times in ten minutes', async () => {
  const { haupt } = await huelleStarten({ settings: { eingerichtet: true } });
  const { regeln, adressen } = haupt;
  // An orderly end of the page's process is no crash and brings no reload. The hang that follows
  // is called off after 19 s by an answer, so 5 s later there is still just the first address.
  regeln.seiteWeg('clean-exit');
  regeln.haengt?.();
  mock.timers.tick(19_000);
  regeln.antwortet?.();
  mock.timers.tick(5000);
  assert.equal(adressen.length, 1);
  regeln.haengt?.();
  // This time nobody answers: after 21 s the page has been loaded again, which uses the first of
  // the three returns.
  mock.timers.tick(20_000);
  mock.timers.tick(1000);
  assert.equal(adressen.length, 2);
  // Three crashes add only two loads: one address at the opening plus three returns make four, and
  // the last crash gets nothing.
  for (let sturz = 0; sturz < 3; sturz++) {
    regeln.seiteWeg('crashed');
    mock.timers.tick(1000);
  }
  assert.equal(adressen.length, 4);
});

test('The cross hides the window and says so once; it ends a box without a symbol, never a kiosk', async () => {
  const settings = { eingerichtet: true };
  const { daten, haupt, getan, hier } = await huelleStarten({ settings });
  haupt.schliessen();
  assert.deepEqual([haupt.weg, haupt.sichtbar, hier.sprechblasen], [false, false, 1]);
  // Starting the program again without arguments brings the hidden window back.
  hier.zweiterStart([]);
  await weiter();
  assert.ok(haupt.sichtbar);
  haupt.schliessen();
  assert.equal(hier.sprechblasen, 1);
  mock.timers.reset();
  // Another start on the same data folder: that the hint was given outlasts the run, so the count
  // of the new runtime stays 0.
  const wieder = await huelleStarten({ daten });
  wieder.haupt.schliessen();
  assert.equal(wieder.hier.sprechblasen, 0);
  assert.deepEqual(getan, []);
  mock.timers.reset();

  // Without a symbol nothing could bring a hidden window back, so the cross ends the program.
  // There is no symbol to remove either, hence the single entry.
  const ohne = await huelleStarten({ settings, ohneSymbol: true });
  ohne.haupt.schliessen();
  assert.deepEqual(ohne.getan, ['beenden']);
  mock.timers.reset();

  const kiosk = await huelleStarten({ settings: { kiosk: { enabled: true } } });
  kiosk.haupt.schliessen();
  assert.ok(kiosk.haupt.sichtbar && !kiosk.haupt.weg);
  // The kiosk neither closed nor hid before. The menu entry sets the wish to end, and only then
  // does the same button work.
  kiosk.hier.klicken('Velmaris beenden');
  kiosk.haupt.schliessen();
  assert.ok(kiosk.haupt.weg);
});

test('Links: a kiosk stays on the box, an operator reaches the web but starts no programs', async () => {
  const { haupt: gaeste, hier } = await huelleStarten({ settings: { kiosk: { enabled: true } } });
  const kiosk = gaeste.regeln;
  // The refusals cover another port, another protocol, a host name that merely begins like the own
  // one, a file, and text that is no address.
  const FAELLE: [string, boolean][] = [
    ['http://localhost:4812/galerie', true],
    ['http://127.0.0.1:4812/', true],
    ['http://localhost:3377/', false],
    ['https://localhost:4812/', false],
    ['http://localhost.example.org:4812/', false],
    ['file:///C:/Windows', false],
    ['Unfug', false],
  ];
  for (const [adresse, darf] of FAELLE) {
    assert.equal(kiosk.darfHin(adresse), darf, adresse);
    // Holds for the box's own pages too: a kiosk gets no second window.
    assert.equal(kiosk.neuesFenster(adresse), false);
  }
  // Allowing the way to the booth page counts as being there: from now on guests stand before this
  // window.
  kiosk.darfHin('http://localhost:4812/booth');
  assert.equal(kiosk.neuesFenster('http://localhost:4812/mosaic'), false);
  // Seven cases, seven messages: the refused mosaic after the move to the booth has added none.
  assert.equal(hier.meldungen.length, FAELLE.length, 'operators are told why, guests nothing');
  assert.equal(kiosk.neuesFenster('http://localhost:4812/booth.html?vorschau=1'), false);
  assert.equal(gaeste.adressen.length, 1);
  // "Booth starten" on the operator's page, which asks for a window of its own.
  const booth = 'http://localhost:4812/booth.html';
  // The answer no means only that no window is added; the shell loads the page into the one that
  // is there.
  assert.equal(kiosk.neuesFenster(booth), false);
  assert.equal(gaeste.adressen[1], booth);
  mock.timers.reset();
  const { haupt, aussen } = await huelleStarten({ settings: { eingerichtet: true } });
  assert.equal(haupt.regeln.neuesFenster('http://localhost:4812/mosaic'), true);
  const nachAussen = ['https://example.org/', 'mailto:a@example.org', 'tel:+49301234'];
  for (const regel of ['neuesFenster', 'darfHin'] as const) {
    for (const adresse of [...nachAussen, 'file:///C:/x.exe', 'ms-settings:', 'about:blank']) {
      assert.equal(haupt.regeln[regel](adresse), false);
    }
    // Both rules refuse every one of these addresses, yet pass the first three on to the system.
    // Emptying the list lets the second rule start from nothing.
    assert.deepEqual(aussen.splice(0), nachAussen);
  }
});

test('A page with unsaved changes is left by who wants it twice, and holds no end of the program', async () => {
  const { haupt, hier } = await huelleStarten({ settings: { eingerichtet: true } });
  const { darfVerwerfen } = haupt.regeln;
  // The times are 0 ms, 300 ms and 3300 ms. The second wish comes too soon to be meant, the third
  // one counts and is used up, so the next call is refused again. Three refusals give two
  // messages.
  assert.equal(darfVerwerfen(), false);
  mock.timers.tick(300);
  assert.equal(darfVerwerfen(), false, 'a double click');
  mock.timers.tick(3000);
  assert.equal(darfVerwerfen(), true);
  assert.equal(darfVerwerfen(), false, 'the next page');
  assert.equal(hier.meldungen.length, 2);
  // Once the end is wanted, unsaved changes no longer hold the page, at the first asking.
  hier.klicken('Velmaris beenden');
  assert.equal(darfVerwerfen(), true);
});

test('A second start shows, repairs or ends the box', async () => {
  const { hier, fenster, getan } = await huelleStarten({
    settings: { eingerichtet: true },
    argumente: ['--versteckt'],
  });
  // No window exists yet, so the second start opens the first one, straight on the repair page.
  // The menu then loads the booth into the same window.
  hier.zweiterStart(['--reparieren']);
  await weiter();
  assert.match(fenster[0]!.adressen[0]!, /reparatur=1$/);
  hier.klicken('Fotobox öffnen');
  assert.match(fenster[0]!.adressen[1]!, /\/booth$/);
  hier.zweiterStart(['--beenden']);
  mock.timers.tick(8000);
  // The symbol goes before the order to end. As this runtime does not really end, the shell breaks
  // off by itself within eight seconds.
  assert.deepEqual(getan, ['symbol weg', 'beenden', 'abbrechen 0']);
  // Two starts that must not load a server: one that only came to end a box, and one that finds
  // the place taken. Both leave with code 0.
  for (const umstaende of [
    { argumente: ['--beenden'] },
    { laufzeit: { alleinBelegen: async () => false } },
  ]) {
    mock.timers.reset();
    const { geladen, getan: ende } = await huelleStarten(umstaende);
    assert.deepEqual([geladen, ende], [[], ['abbrechen 0']]);
  }
});

test('After a crash the box restarts, or goes back from the package that crashed', async () => {
  const daten = join(tempordner(), 'velmaris');
  paket(daten, '1.10.0', { bewaehrt: true });
  const { getan, geladen } = await huelleStarten({ daten });
  assert.deepEqual(geladen, ['1.10.0']);
  // A newer one was installed meanwhile. It never ran, so it can't be to blame.
  paket(daten, '1.11.0');
  // Empties the shared list in place, so that each call returns the orders of its own crash alone.
  const absturz = () => {
    getan.length = 0;
    prozessMelden('velmaris-absturz', 'kaputt');
    return getan.join(', ');
  };
  // The package is proven and the brake still allows restarts, so three crashes cost it nothing.
  for (let sturz = 0; sturz < 3; sturz++) assert.equal(absturz(), 'neu starten, abbrechen 1');
  assert.ok(existsSync(join(daten, 'app', '1.10.0')));
  // The fourth crash is refused by the brake. That is when the shell falls back from 1.10.0, the
  // version that ran and not the one in the note, and restarts all the same because another server
  // comes next.
  assert.equal(absturz(), 'neu starten, abbrechen 1');
  assert.ok(!existsSync(join(daten, 'app', '1.10.0')), 'set aside once the brake refuses');
  assert.ok(existsSync(join(daten, 'app', '1.11.0')));
  assert.match(readFileSync(join(daten, 'app', 'aktiv.json'), 'utf8'), /1\.11\.0/);
  // A restart that was asked for ends with code 0, a crash with 1.
  prozessMelden('velmaris-neustart');
  assert.equal(getan.at(-1), 'abbrechen 0');
});

test('A crash at midnight brings back the window that stood there, and no page of another start', async () => {
  const settings = { kiosk: { enabled: true } };
  const absturz = () => prozessMelden('velmaris-absturz', 'kaputt');
  // The first argument stands for one that the shell does not know; it has to survive each
  // restart.
  const nachAnmeldung = await huelleStarten({ settings, argumente: ['hier.js', '--versteckt'] });
  absturz();
  assert.deepEqual(nachAnmeldung.hier.wieder, ['hier.js', '--versteckt'], 'nobody has opened it');
  nachAnmeldung.hier.klicken('Fotobox öffnen');
  absturz();
  // Showing the window drops the argument for a hidden start, and the booth page adds its own.
  assert.deepEqual(nachAnmeldung.hier.wieder, ['hier.js', '--booth']);
  mock.timers.reset();
  // Otherwise the next crash report would reach this shell as well.
  process.removeAllListeners('velmaris-absturz');

  // Without a kiosk the window is the operator's, until guests stand before it.
  const ohneKiosk = { eingerichtet: true };
  const repariert = await huelleStarten({ settings: ohneKiosk, argumente: ['--reparieren'] });
  absturz();
  // The repair was wanted once: as soon as the window has shown its page, the argument is gone.
  assert.deepEqual(repariert.hier.wieder, []);
  // Again the permission is what tells the shell where the window stands. A crash of the page then
  // leads back to the booth, though the settings name the cockpit.
  repariert.haupt.regeln.darfHin('http://localhost:4812/booth.html');
  repariert.haupt.regeln.seiteWeg('crashed');
  mock.timers.tick(1000);
  assert.match(repariert.haupt.adressen.at(-1)!, /\/booth$/);
  absturz();
  mock.timers.reset();
  process.removeAllListeners('velmaris-absturz');
  // Hands the remembered arguments to a new shell, as the runtime's restart would.
  const argumente = [...(repariert.hier.wieder ?? [])];
  const danach = await huelleStarten({ settings: ohneKiosk, argumente });
  assert.match(danach.haupt.adressen[0]!, /\/booth$/);
  // Leaving the booth takes its argument away, so the following start goes by the settings again.
  danach.hier.klicken('Cockpit öffnen');
  absturz();
  assert.deepEqual(danach.hier.wieder, []);
});

test('The shipped server crashes three times, then the box stays down', async () => {
  const { getan } = await huelleStarten();
  // No package was loaded, so there is nothing to fall back from. Each of the four crashes ends
  // the process with 1, but only the first three order a new start.
  for (let sturz = 0; sturz < 4; sturz++) prozessMelden('velmaris-absturz', 'kaputt');
  assert.equal(getan.filter((was) => was === 'neu starten').length, 3);
  assert.equal(getan.filter((was) => was === 'abbrechen 1').length, 4);
});

test('A package proves itself by running well; one that does not load gives way at once', async () => {
  const daten = join(tempordner(), 'velmaris');
  paket(daten, '1.26.0');
  // Every question to the server succeeds, which is what the package needs to prove itself.
  mock.method(globalThis, 'fetch', async () => new Response('{}'));
  await huelleStarten({ daten });
  // Changes the note while 1.26.0 is running. The mark after ten minutes must go to the package
  // that ran, not to the one that the note names.
  paket(daten, '1.27.0');
  await weiter(10 * MINUTE);
  assert.ok(existsSync(join(daten, 'app', '1.26.0', '.bewaehrt')));
  assert.ok(!existsSync(join(daten, 'app', '1.27.0', '.bewaehrt')), 'it has not run yet');
  mock.timers.reset();
  const { geladen, getan } = await huelleStarten({
    daten,
    server(ordner) {
      if (ordner.endsWith('1.27.0')) throw new Error('Syntaxfehler');
    },
  });
  // 1.27.0 threw before it was noted. This run goes on with the shipped server and without a
  // restart, while the log names 1.26.0 as the version to go back to.
  assert.deepEqual([geladen, getan], [['mitgeliefert'], []]);
  assert.match(readFileSync(join(daten, 'app', 'rueckfall.log'), 'utf8'), /1\.27\.0 -> 1\.26\.0/);
  mock.timers.reset();
  // The same version as the shipped one is no reason to load a package.
  paket(daten, '1.9.0');
  assert.deepEqual((await huelleStarten({ daten })).geladen, ['mitgeliefert']);
});

/** An updater that fetches nothing; the test says what it has. */
function testupdater(feedDatei: string) {
  // The shell replaces geladen by its listener; calling it means that a version has been fetched.
  const hier = { geladen: (_: string) => {}, gesucht: 0, installiert: 0, beimBeenden: true };
  const updater: Updater = {
    feedDatei,
    protokoll() {},
    beiFehler() {},
    beiGeladen(hoerer) {
      hier.geladen = hoerer;
    },
    vonSelbst() {},
    nichtBeimBeenden() {
      hier.beimBeenden = false;
    },
    suchen: async () => void hier.gesucht++,
    // Counts the call and answers true, so the shell believes that the installer runs.
    installieren: () => ++hier.installiert > 0,
  };
  return Object.assign(hier, { updater });
}

/** The idle verdict of the box. */
function ruhe() {
  // Tests change the returned object. It is turned into a response at each question, so a change
  // shows in the next answer.
  const urteil = { jetztInstallieren: false, ruhigSek: 12, booths: 1 };
  mock.method(globalThis, 'fetch', async () => Response.json(urteil));
  return urteil;
}

test('An installer waits until the party is over, unless the operator wants it now', async () => {
  const feed = join(tempordner(), 'app-update.yml');
  // An empty file will do: its presence is what makes updates possible.
  writeFileSync(feed, '');
  for (const vonHand of [false, true]) {
    const urteil = ruhe();
    const u = testupdater(feed);
    const { daten, getan, offene } = await huelleStarten({
      settings: {},
      laufzeit: { updater: u.updater },
    });
    // Above the log's limit. The pattern below is tied to the start of the file, so it fits only
    // if the old content was cut off.
    writeFileSync(join(daten, 'update.log'), 'x'.repeat(600 * 1024));
    // The same version is reported three times, yet below it is installed once.
    for (let meldung = 0; meldung < 3; meldung++) u.geladen('1.26.0');
    await weiter();
    const log = readFileSync(join(daten, 'update.log'), 'utf8');
    assert.match(log, /^\S+Z {2}INFO {3}Update 1\.26\.0 .* \(ruhig seit 12 s, Bildschirme: 1\)/);
    await weiter(10 * MINUTE);
    assert.equal(u.installiert, 0);
    // The verdict still says no here: the operator's word is enough, without waiting for the next
    // question.
    if (vonHand) prozessMelden('velmaris-update-einspielen');
    else {
      urteil.jetztInstallieren = true;
      await weiter(10 * MINUTE);
    }
    await weiter();
    // Installing at the end is switched off, the windows are gone, and no order to end appears in
    // the list: that is the installer's part. Four seconds later the shell breaks off if it is
    // still there.
    assert.deepEqual([u.installiert, u.beimBeenden, offene().length], [1, false, 0]);
    assert.deepEqual(getan, ['symbol weg']);
    mock.timers.tick(4000);
    assert.deepEqual(getan, ['symbol weg', 'abbrechen 0']);
    mock.timers.reset();
    mock.restoreAll();
    // The second round sends this event, and the first round's shell must not hear it.
    process.removeAllListeners('velmaris-update-einspielen');
  }
});

test('A waiting installer counts only when it is newer, and runs only once it is checked', async () => {
  const feed = join(tempordner(), 'app-update.yml');
  writeFileSync(feed, '');
  process.env.LOCALAPPDATA = tempordner();
  const ordner = join(process.env.LOCALAPPDATA, 'velmaris-updater', 'pending');
  // The box runs 1.9.0: 1.8.0 is older, so its folder is cleared away, while 1.26.0 stays and
  // causes one more search.
  for (const [version, bleibt] of [
    ['1.8.0', false],
    ['1.26.0', true],
  ] as const) {
    ruhe().jetztInstallieren = true;
    mkdirSync(ordner, { recursive: true });
    const info = JSON.stringify({ fileName: `velmaris-${version}.exe` });
    writeFileSync(join(ordner, 'update-info.json'), info);
    const u = testupdater(feed);
    await huelleStarten({ laufzeit: { updater: u.updater } });
    await weiter(5000);
    assert.equal(existsSync(ordner), bleibt);
    // Without a network the updater has checked nothing. Ending the box then would leave it ended.
    assert.deepEqual([u.installiert, u.gesucht], [0, bleibt ? 2 : 1]);
    if (bleibt) {
      // Now the updater vouches for the file, and since the verdict is already yes, installing
      // follows at once.
      u.geladen(version);
      await weiter();
      assert.equal(u.installiert, 1);
    }
    mock.timers.reset();
    mock.restoreAll();
  }
});

test('New pages are taken over by a restart when the box rests', async () => {
  const urteil = ruhe();
  const { getan, hier } = await huelleStarten();
  prozessMelden('velmaris-inhalt-bereit', '1.31.0');
  await weiter(5 * MINUTE);
  assert.deepEqual(getan, []);
  urteil.jetztInstallieren = true;
  await weiter(5 * MINUTE);
  // The new start is ordered before the end, since afterwards nobody could order it.
  assert.deepEqual(getan.slice(0, 3), ['symbol weg', 'neu starten', 'beenden']);
  hier.offene()[0]?.schliessen();
  assert.equal(hier.offene().length, 0, 'no window stops it');
});

test('The second monitor shows its page when there is one, and never lies over the booth', async () => {
  const settings = { kiosk: { enabled: true }, zweitmonitor: { aktiv: true } };
  const { daten, hier, haupt } = await huelleStarten({ settings });
  const zweite = () => hier.offene().filter((f) => f.wunsch.beiwerk);
  mock.timers.tick(3000);
  assert.equal(zweite().length, 0);
  // The runtime ignores the listener for screen changes, so the shell has to find the new screen
  // by looking regularly.
  hier.schirme.push({ id: 2, bounds: { x: 1280, y: 0, width: 1920, height: 1080 } });
  mock.timers.tick(3000);
  const [fenster] = zweite();
  assert.equal(fenster?.wunsch.groesse.x, 1280);
  assert.deepEqual(fenster?.adressen, ['http://localhost:4812/zweitbild']);
  fenster?.regeln.seiteWeg('crashed');
  mock.timers.tick(1500);
  assert.equal(fenster?.adressen.length, 2);
  // 48123 begins with 4812: comparing addresses as text would let it pass.
  assert.equal(fenster?.regeln.darfHin('http://localhost:48123/'), false);
  // The main window now stands on the second screen, so its companion has to give way to the
  // first, at x 0.
  haupt.ort = { ...haupt.ort, x: 1300 };
  mock.timers.tick(3000);
  assert.deepEqual(
    zweite().map((f) => f.wunsch.groesse.x),
    [0],
  );
  // The settings are read again while the box runs; switching the page off closes its window
  // without a restart.
  writeFileSync(join(daten, 'config', 'settings.json'), '{"zweitmonitor":{"aktiv":false}}');
  mock.timers.tick(3000);
  assert.equal(zweite().length, 0);
});

test('Data of the earlier name move once; a copy that broke off is finished, and replaces nothing', async () => {
  const eltern = tempordner();
  const [alt, neu] = [join(eltern, 'tavik'), join(eltern, 'velmaris')];
  mkdirSync(join(alt, 'config'), { recursive: true });
  mkdirSync(join(alt, 'photos', 'kaputt'), { recursive: true });
  writeFileSync(join(alt, 'config', 'settings.json'), '{"eingerichtet":true}');
  for (const name of ['a.jpg', 'b.jpg']) writeFileSync(join(alt, 'photos', name), 'alt');
  // Something stands in the new folder already, and one old folder can't be read as a file.
  mkdirSync(join(neu, 'photos'), { recursive: true });
  writeFileSync(join(neu, 'photos', 'a.jpg'), 'neu');
  // A file where the old data have a folder: this makes the first copy break off.
  writeFileSync(join(neu, 'photos', 'kaputt'), '');
  const { haupt } = await huelleStarten({ daten: neu });
  assert.match(haupt.adressen[0]!, /\/cockpit$/, 'the settings came first');
  mock.timers.reset();
  // Between the two starts the box has gone on working, and the obstacle is gone. The second start
  // must finish the copy without losing this new picture or replacing a.jpg.
  writeFileSync(join(neu, 'photos', 'neu.jpg'), '');
  rmSync(join(neu, 'photos', 'kaputt'));
  await huelleStarten({ daten: neu });
  assert.deepEqual(readdirSync(join(neu, 'photos')).sort(), [
    'a.jpg',
    'b.jpg',
    'kaputt',
    'neu.jpg',
  ]);
  assert.equal(readFileSync(join(neu, 'photos', 'a.jpg'), 'utf8'), 'neu');
  // No intermediate name of the move may be left, and after a copy the old folder stays.
  assert.ok(!readdirSync(neu).some((name) => name.includes('umzug')));
  assert.ok(existsSync(alt));
  mock.timers.reset();

  const frisch = tempordner();
  mkdirSync(join(frisch, 'tavik', 'config'), { recursive: true });
  writeFileSync(join(frisch, 'tavik', 'config', 'settings.json'), '{"eingerichtet":true}');
  await huelleStarten({ daten: join(frisch, 'velmaris') });
  // With no new folder in the way, the old one is moved whole and nothing remains under its former
  // name.
  assert.deepEqual(readdirSync(frisch), ['velmaris']);
});
