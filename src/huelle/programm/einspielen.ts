/*
 * Brings updates onto the box at a moment when it rests. Installers come through the runtime's
 * updater, while content packages are announced by a process message and need just a restart. Both
 * ways ask the server through `darfNeuStarten`, and a repeating timer asks again while the answer
 * is no; the operator's own order skips the question. `huelle.beendenGewollt` tells the ways apart
 * in time: once one of them has begun to end the program, the others stop after their question.
 */
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { EOL } from 'node:os';
import { dirname, join } from 'node:path';
import { alsSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { prozessHoeren, prozessMelden, prozessWirdGehoert } from '../../kern/prozess.ts';
import { alsZahl } from '../selbst-update.ts';
import { fragen, type Huelle } from './huelle.ts';
import type { Stufe, Updater } from './laufzeit.ts';
import { logzeile } from './logzeile.ts';

const MINUTE_MS = 60_000;
const LOG_HOECHSTENS = 512 * 1024;
const INSTALLER = /Velmaris-(\d+\.\d+\.\d+)\.exe/i;

/** Whether the box rests. When its server doesn't answer, nobody knows what goes on at the booth. */
async function darfNeuStarten(huelle: Huelle): Promise<{ ja: boolean; urteil: Satz }> {
  try {
    const urteil = alsSatz(await (await fragen(huelle, '/api/leerlauf')).json());
    // Strictly true: an answer without this field counts as no.
    return { ja: urteil.jetztInstallieren === true, urteil };
  } catch (fehler) {
    // The error text travels as `grund`, so the log line about content packages can say why
    // nothing happened.
    return { ja: false, urteil: { grund: (fehler as Error).message } };
  }
}

/** A job that is tried now and then, with one timer however often it is ordered. */
function wiederholt(aufgabe: () => unknown) {
  // The first order sets the pace, later ones change nothing. If a found installer has ordered one
  // minute, the ten minutes ordered after the download have no effect and the job still runs every
  // minute.
  let laeuft = false;
  return (taktMs: number) => {
    if (!laeuft) setInterval(aufgabe, taktMs);
    laeuft = true;
  };
}

/** Restarts into a content package: in order, and by force when that takes too long. */
function inInhalteNeuStarten(huelle: Huelle) {
  // Must come before the end: the main window refuses to close, or merely hides, as long as this
  // is false.
  huelle.beendenGewollt = true;
  huelle.waechterBeenden();
  huelle.infobereich?.zerstoeren();
  huelle.infobereich = null;
  prozessMelden('velmaris-beenden');
  // This just arranges the next start, which happens when this process exits, so it has to stand
  // before `beenden`.
  huelle.laufzeit.neuStarten(huelle.argumente);
  // Set before the orderly end, so that it is already ticking if that end gets stuck. It exits
  // without asking the windows.
  setTimeout(() => huelle.laufzeit.abbrechen(0), 3000);
  huelle.laufzeit.beenden();
}

/** The installer that an earlier run fetched, when it is newer than the running program. */
function liegtBereit(laufend: string): string | undefined {
  try {
    const { APPDATA, LOCALAPPDATA } = process.env;
    // Without LOCALAPPDATA the folder is derived as the neighbour of APPDATA: `AppData\Roaming`
    // leads to `AppData\Local`. Where neither variable is set, nothing is looked for.
    const lokal = LOCALAPPDATA || (APPDATA && join(dirname(APPDATA), 'Local'));
    if (!lokal) return undefined;
    const ordner = join(lokal, 'velmaris-updater', 'pending');
    const { fileName } = JSON.parse(readFileSync(join(ordner, 'update-info.json'), 'utf8'));
    const version = INSTALLER.exec(fileName)?.[1];
    if (!version) return undefined;
    // The same version counts as left over too, so only a strictly newer one is reported. A
    // missing or unreadable file ends in the empty catch and gives undefined.
    if (alsZahl(version) > alsZahl(laufend)) return version;
    // Left over from a failed attempt: it must never take the box back.
    rmSync(ordner, { recursive: true, force: true });
  } catch {}
  return undefined;
}

function installerUpdates(huelle: Huelle, updater: Updater) {
  const { laufzeit, datenordner } = huelle;
  // The version that waits, empty when there is none. It can be set while `geladen` is still
  // false, namely for an installer found from an earlier run.
  let bereit = '';
  /** Only the updater can start an installer, and only one that it has fetched or checked itself. */
  let geladen = false;
  let inhaltBereit = '';

  function schreib(stufe: Stufe, ...teile: unknown[]) {
    const text = teile
      .map((teil) => (typeof teil === 'string' ? teil : JSON.stringify(teil)))
      .join(' ');
    console.log(`${stufe}  ${text}`);
    logzeile(join(datenordner, 'update.log'), `${stufe}  ${text}`, LOG_HOECHSTENS, EOL);
  }

  /** One process left alive would keep the program's files locked, and the installation would fail. */
  function jetztEinspielen() {
    // The timer, the download event and the operator can all lead here; the flag lets the first
    // one through.
    if (huelle.einspielenLaeuft) return;
    huelle.einspielenLaeuft = true;
    // Else the installer would start twice, the second time without the restart after it.
    updater.nichtBeimBeenden();
    huelle.beendenGewollt = true;
    huelle.waechterBeenden();
    huelle.infobereich?.zerstoeren();
    huelle.infobereich = null;
    // Destroys the windows without asking their close rules, so an unsaved page can't hold up the
    // installation.
    laufzeit.alleFensterZerstoeren();
    huelle.hauptfenster = null;
    prozessMelden('velmaris-beenden');
    schreib('INFO ', 'Beende die App für die Installation (Schutz abgeschaltet).');
    // When the updater can't start the installer, the program must come back by itself, since its
    // windows and tray are already gone by now.
    setImmediate(() => {
      if (updater.installieren()) return;
      schreib('FEHLER', 'Der Installer startet nicht — die Box startet wieder wie bisher.');
      laufzeit.neuStarten(huelle.argumente);
      laufzeit.abbrechen(0);
    });
    // Catches the case in which the installer was started but the program doesn't end within four
    // seconds.
    setTimeout(() => {
      schreib(
        'WARN ',
        'Beenden dauert zu lange — harter Abbruch, damit der Installer die Dateien freibekommt.',
      );
      laufzeit.abbrechen(0);
    }, 4000);
  }

  async function versuchen() {
    if (!bereit) return;
    const { ja, urteil } = await darfNeuStarten(huelle);
    // Checked after the wait, because another way may have begun to end the program while the
    // server was being asked.
    if (huelle.beendenGewollt) return;
    // An installer from an earlier run is known but not yet confirmed by this run's updater. The
    // search leads to `beiGeladen`, which sets `geladen` and tries again.
    if (ja && !geladen) {
      void nachsehen();
      return;
    }
    if (ja) {
      schreib('INFO ', 'Update', bereit, 'wird jetzt eingespielt (Box ruht).');
      jetztEinspielen();
      return;
    }
    const { ruhigSek = '?', booths = '?' } = urteil;
    schreib(
      'INFO ',
      `Update ${bereit} liegt bereit, Box ist aber in Benutzung (ruhig seit ${ruhigSek} s, Bildschirme: ${booths}) — später erneut.`,
    );
  }
  const aufRuheWarten = wiederholt(versuchen);

  async function inhaltUebernehmen() {
    if (!inhaltBereit) return;
    const { ja, urteil } = await darfNeuStarten(huelle);
    if (huelle.beendenGewollt) return;
    if (!ja) {
      const grund = urteil.grund ?? '?';
      schreib(
        'INFO ',
        `Inhalte ${inhaltBereit} liegen bereit, Box ist in Benutzung (${grund}) — später erneut.`,
      );
      return;
    }
    schreib('INFO ', 'Inhalte', inhaltBereit, 'werden übernommen — Neustart ohne Installer.');
    inInhalteNeuStarten(huelle);
  }
  const inhaltTakt = wiederholt(inhaltUebernehmen);

  async function nachsehen() {
    try {
      await updater.suchen();
    } catch (fehler) {
      console.log(`Auto-Update nicht erreichbar: ${(fehler as Error).message}`);
    }
  }

  // Skips the question whether the box rests. If the download isn't there 15 seconds after the
  // search, this order lapses, and the later `beiGeladen` goes the usual way through `versuchen`.
  async function vonHand() {
    console.log('Aktualisierung von Hand angestossen.');
    if (geladen) {
      jetztEinspielen();
      return;
    }
    try {
      await updater.suchen();
      setTimeout(() => {
        if (geladen) jetztEinspielen();
      }, 15_000);
    } catch (fehler) {
      console.log(`Aktualisierung nicht moeglich: ${(fehler as Error).message}`);
    }
  }

  // Log and error listener are attached before the first search, so that its messages reach
  // `update.log`.
  updater.protokoll(schreib);
  schreib('INFO ', 'Start', laufzeit.fassung, '· Feed', updater.feedDatei);
  updater.beiFehler((fehler) => {
    schreib('FEHLER', 'Auto-Update fehlgeschlagen:', String((fehler as Error)?.stack || fehler));
  });
  updater.vonSelbst();
  // A newer package simply replaces the waiting version. It is tried at once, then every five
  // minutes.
  prozessHoeren('velmaris-inhalt-bereit', (version) => {
    inhaltBereit = version;
    void inhaltUebernehmen();
    inhaltTakt(5 * MINUTE_MS);
  });
  updater.beiGeladen((version) => {
    // The substitute text keeps `bereit` from being empty, which `versuchen` would take as nothing
    // waiting.
    bereit = version || 'neue Fassung';
    geladen = true;
    void versuchen();
    aufRuheWarten(10 * MINUTE_MS);
  });

  const wartend = liegtBereit(laufzeit.fassung);
  if (wartend) {
    schreib('INFO ', 'Bereitliegende Fassung gefunden:', wartend, `(laufend ${laufzeit.fassung})`);
    bereit = wartend;
    setTimeout(versuchen, 5000);
    aufRuheWarten(MINUTE_MS);
  }

  void nachsehen();
  setInterval(nachsehen, 6 * 60 * MINUTE_MS);
  prozessHoeren('velmaris-update-einspielen', vonHand);
  prozessHoeren('velmaris-update-pruefen', (version) => {
    console.log(`Server meldet Fassung ${version} — sofort nachsehen.`);
    void nachsehen();
  });
}

/** Without installer updates the box still takes over content packages. */
function nurInhalte(huelle: Huelle) {
  let wartend = '';
  async function uebernehmen() {
    if (!wartend) return;
    const { ja } = await darfNeuStarten(huelle);
    if (huelle.beendenGewollt) return;
    // With the variable set to 1 the package is taken over even while the box is in use.
    if (!ja && process.env.VELMARIS_SOFORT_UEBERNEHMEN !== '1') return;
    console.log(`Inhalte ${wartend} werden übernommen — Neustart ohne Installer.`);
    inInhalteNeuStarten(huelle);
  }
  const takt = wiederholt(uebernehmen);
  prozessHoeren('velmaris-inhalt-bereit', (version) => {
    wartend = version;
    void uebernehmen();
    takt(5 * MINUTE_MS);
  });
}

/** Updates wait until the party is over; only the operator's own wish skips that. */
export function updatesAnschliessen(huelle: Huelle): void {
  const { updater } = huelle.laufzeit;
  if (updater && existsSync(updater.feedDatei)) installerUpdates(huelle, updater);
  else if (updater) {
    console.log(
      'Auto-Update übersprungen: keine app-update.yml im Paket. Die Fassungsprüfung macht der Server gegen version.json.',
    );
  }
  // `installerUpdates` listens for this message itself. The check avoids a second listener, which
  // would start a second takeover of the same package.
  if (!prozessWirdGehoert('velmaris-inhalt-bereit')) nurInhalte(huelle);
}
