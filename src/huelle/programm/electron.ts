/*
 * Provides the shell's runtime on top of Electron. `electronLaufzeit` fixes name and data folder
 * first and then returns the object through which the rest of the shell reaches windows, tray,
 * displays, autostart and updater. Windows are built from a wish (how they look) and rules (what
 * they may do): Electron's events are translated into calls of those rules, and a refusal becomes
 * `preventDefault`. The updater is null in an unpackaged program, so callers have to expect that.
 */
import { existsSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import {
  app,
  BrowserWindow,
  type BrowserWindowConstructorOptions,
  dialog,
  Menu,
  nativeImage,
  screen,
  shell,
  Tray,
  type WebContents,
} from 'electron';
import electronUpdater from 'electron-updater';
import { istGesperrt } from './kiosk.ts';
import type {
  Fenster,
  Fensterregeln,
  Fensterwunsch,
  Infobereich,
  Infobereichinhalt,
  Laufzeit,
  Symbolbild,
  Updater,
} from './laufzeit.ts';

/**
 * Chromium's code for a load that was aborted, for instance because another navigation took its
 * place. It doesn't count as a failed load.
 */
const ABGEBROCHEN = -3;

/** Pages never get at the runtime or the system. */
const ABGESCHOTTET = { contextIsolation: true, nodeIntegration: false, sandbox: true } as const;

/**
 * Turns a wish into Electron's options; keys with no value stay undefined or are left out. A
 * `beiwerk` window starts hidden, and its page isn't slowed down in the background.
 */
function optionen(wunsch: Fensterwunsch): BrowserWindowConstructorOptions {
  const { groesse, mindestens, titel, hintergrund, symbol, kiosk, beiwerk } = wunsch;
  return {
    ...groesse,
    minWidth: mindestens?.width,
    minHeight: mindestens?.height,
    title: titel,
    backgroundColor: hintergrund,
    autoHideMenuBar: true,
    ...(symbol && { icon: symbol }),
    ...(kiosk && { kiosk: true, frame: false }),
    ...(beiwerk && { fullscreen: true, frame: false, show: false, skipTaskbar: true }),
    webPreferences: { ...ABGESCHOTTET, backgroundThrottling: !beiwerk },
  };
}

/** Where a page may lead. Windows that it opens look like its own, and obey the same rules. */
function wegeRegeln(inhalt: WebContents, wunsch: Fensterwunsch, regeln: Fensterregeln) {
  inhalt.setWindowOpenHandler(({ url }) =>
    regeln.neuesFenster(url)
      ? { action: 'allow', overrideBrowserWindowOptions: optionen(wunsch) }
      : { action: 'deny' },
  );
  // Calls itself for the new window, so windows opened from there are bound as well. The handlers
  // for closing, hanging and crashing in `fensterOeffnen` are not passed on.
  inhalt.on('did-create-window', (kind) => wegeRegeln(kind.webContents, wunsch, regeln));
  // Fires for links and scripts in the page, not for `loadURL`. Addresses that the program loads
  // itself are therefore not checked by `darfHin`.
  inhalt.on('will-navigate', (ereignis) => {
    if (!regeln.darfHin(ereignis.url)) ereignis.preventDefault();
  });
  // An allowed address can redirect to a forbidden one, so the target is checked too. Redirects in
  // embedded frames pass.
  inhalt.on('will-redirect', (ereignis) => {
    if (ereignis.isMainFrame && !regeln.darfHin(ereignis.url)) ereignis.preventDefault();
  });
  // The runtime has no question of its own. Unanswered, it holds the page and the end of the program.
  inhalt.on('will-prevent-unload', (ereignis) => {
    // Here `preventDefault` works the other way round: it overrules the page's objection and lets
    // it be left.
    if (regeln.darfVerwerfen()) ereignis.preventDefault();
  });
}

function fensterOeffnen(wunsch: Fensterwunsch, regeln: Fensterregeln): Fenster {
  const fenster = new BrowserWindow(optionen(wunsch));
  const { webContents: inhalt } = fenster;
  // A load that fails tells so by its event.
  const laden = (adresse: string) => void fenster.loadURL(adresse).catch(() => {});

  fenster.on('close', (ereignis) => {
    // Compared with false, because the rule is optional: without it the result is undefined and
    // the window closes.
    if (regeln.darfSchliessen?.() === false) ereignis.preventDefault();
  });
  fenster.on('closed', () => regeln.geschlossen());
  let haengt = false;
  /** Whether a page that hangs was ended, to make room for the next one. */
  let abgebrochen = false;
  // Shared by two cases: the page recovers by itself, or its hanging process was ended on purpose.
  const antwortet = () => {
    haengt = false;
    regeln.antwortet?.();
  };
  fenster.on('unresponsive', () => {
    haengt = true;
    regeln.haengt?.();
  });
  fenster.on('responsive', antwortet);
  inhalt.on('render-process-gone', (_, { reason }) => {
    // A process ended by `laden` below is no crash: the next page is already on its way, and
    // `seiteWeg` would order another reload on top. The flag is reset so that a later crash counts
    // again.
    if (abgebrochen) antwortet();
    else regeln.seiteWeg(reason);
    abgebrochen = false;
  });
  inhalt.on('did-fail-load', (_ereignis, code, _text, _adresse, hauptrahmen) => {
    // Failures in embedded frames are ignored, as the page around them still stands.
    if (hauptrahmen && code !== ABGEBROCHEN) regeln.ladefehler?.();
  });
  wegeRegeln(inhalt, wunsch, regeln);
  const { gesperrteTasten } = regeln;
  if (gesperrteTasten) {
    // Listens before the page gets the key. The Command or Windows key counts as Ctrl, and just
    // the press is blocked, not the release.
    inhalt.on('before-input-event', (ereignis, { key, alt, control, meta, shift, type }) => {
      const taste = { key, alt, strg: control || meta, umschalt: shift };
      if (type === 'keyDown' && istGesperrt(taste, gesperrteTasten)) ereignis.preventDefault();
    });
    inhalt.on('devtools-opened', () => inhalt.closeDevTools());
  }
  if (wunsch.beiwerk) {
    fenster.setMenuBarVisibility(false);
    // Waits until the page can be drawn, then shows the window without taking the focus from the
    // main window.
    fenster.once('ready-to-show', () => fenster.showInactive());
  }
  // Stands after the handlers above, so that a failure of the very first load is heard.
  laden(regeln.adresse);

  return {
    get weg() {
      return fenster.isDestroyed();
    },
    laden(adresse) {
      if (haengt) {
        // Both would share a process, and the next one would wait for ever.
        abgebrochen = true;
        inhalt.forcefullyCrashRenderer();
      }
      laden(adresse);
    },
    zeigen() {
      if (fenster.isMinimized()) fenster.restore();
      fenster.show();
      fenster.focus();
    },
    verbergen: () => fenster.hide(),
    zerstoeren: () => fenster.destroy(),
    lage: () => fenster.getBounds(),
  };
}

/**
 * Loads a page in a window that is not shown and resolves once it is loaded, so `auswerten` finds
 * a finished page. The caller owns the window and has to close it.
 */
async function verborgenOeffnen(adresse: string) {
  const fenster = new BrowserWindow({
    show: false,
    webPreferences: { ...ABGESCHOTTET, backgroundThrottling: false },
  });
  fenster.webContents.setWindowOpenHandler(() => ({ action: 'deny' }));
  try {
    await fenster.loadURL(adresse);
  } catch (fehler) {
    // On failure the caller gets no handle, so the window would stay behind unseen and keep the
    // program from noticing that its windows are closed.
    fenster.destroy();
    throw fehler;
  }
  return {
    // A window whose page has crashed still exists, but counts as no longer open.
    offen: () => !fenster.isDestroyed() && !fenster.webContents.isCrashed(),
    auswerten: (ausdruck: string) => fenster.webContents.executeJavaScript(ausdruck),
    schliessen: () => fenster.destroy(),
  };
}

function bild({ datei, kante }: Symbolbild) {
  if (!existsSync(datei)) return undefined;
  const geladen = nativeImage.createFromPath(datei);
  if (geladen.isEmpty()) return undefined;
  return kante ? geladen.resize({ width: kante, height: kante }) : geladen;
}

function infobereich(
  symbole: readonly Symbolbild[],
  { hinweis, menue, doppelklick }: Infobereichinhalt,
): Infobereich | null {
  // The order of the list is the order of preference: the first image that exists and can be read
  // wins. Without one there is no tray, and the main window then really closes instead of hiding.
  const symbol = symbole.map(bild).find((eins) => eins !== undefined);
  if (!symbol) return null;
  const tray = new Tray(symbol);
  // Builds the whole menu anew from `menue()`, which is how ticks come to match the state after a
  // click.
  const menueSetzen = () =>
    tray.setContextMenu(
      Menu.buildFromTemplate(
        menue().map((punkt) => {
          if (punkt === 'trenner') return { type: 'separator' };
          const { text, haken, klick } = punkt;
          const click = () => {
            klick();
            // The click may have ended the program or removed the tray, and a destroyed tray can't
            // take a menu.
            if (!tray.isDestroyed()) menueSetzen();
          };
          if (haken === undefined) return { label: text, click };
          return { label: text, type: 'checkbox', checked: haken, click };
        }),
      ),
    );
  tray.setToolTip(hinweis);
  menueSetzen();
  tray.on('double-click', doppelklick);
  return {
    sprechblase(title, content) {
      // Balloons exist on Windows alone; elsewhere the message is dropped.
      if (process.platform === 'win32') tray.displayBalloon({ title, content });
    },
    zerstoeren: () => tray.destroy(),
  };
}

function updater(): Updater | null {
  if (!app.isPackaged) return null;
  const { autoUpdater } = electronUpdater;
  return {
    feedDatei: join(process.resourcesPath, 'app-update.yml'),
    protokoll(schreib) {
      autoUpdater.logger = {
        info: (text) => schreib('INFO ', text),
        warn: (text) => schreib('WARN ', text),
        error: (text) => schreib('FEHLER', text),
        debug: (text) => schreib('debug', text),
      };
    },
    beiFehler: (hoerer) => void autoUpdater.on('error', hoerer),
    beiGeladen: (hoerer) =>
      void autoUpdater.on('update-downloaded', ({ version }) => hoerer(version)),
    vonSelbst() {
      autoUpdater.autoDownload = true;
      // A downloaded update is installed when the program quits, unless `nichtBeimBeenden` has
      // switched that off.
      autoUpdater.autoInstallOnAppQuit = true;
    },
    nichtBeimBeenden() {
      autoUpdater.autoInstallOnAppQuit = false;
    },
    suchen: () => autoUpdater.checkForUpdates(),
    installieren() {
      // It says that there is nothing to install, or that it can't, before it returns.
      let laeuft = true;
      const schief = () => {
        laeuft = false;
      };
      autoUpdater.once('error', schief);
      // Installs silently and starts the program again afterwards. The error listener is there
      // just for this call, and its result tells `jetztEinspielen` whether it must restart the
      // program itself.
      autoUpdater.quitAndInstall(true, true);
      autoUpdater.off('error', schief);
      return laeuft;
    },
  };
}

/** The shell's runtime on the booths. Built before the runtime is ready: it names the data folder. */
export function electronLaufzeit(): Laufzeit {
  app.setName('velmaris');
  const datenordner = join(app.getPath('appData'), 'velmaris');
  // The runtime refuses a folder that is not there.
  mkdirSync(datenordner, { recursive: true });
  app.setPath('userData', datenordner);
  // Lets pages play sound and video without a click beforehand.
  app.commandLine.appendSwitch('autoplay-policy', 'no-user-gesture-required');
  return {
    datenordner,
    fassung: app.getVersion(),
    alleinBelegen: async () => app.requestSingleInstanceLock(),
    beimZweitenStart: (hoerer) =>
      void app.on('second-instance', (_, argumente) => hoerer(argumente)),
    bereit: app.whenReady().then(() => Menu.setApplicationMenu(null)),
    // An ordinary quit raises both events, so the listener can run twice and must bear that.
    beimBeenden(hoerer) {
      app.on('before-quit', hoerer);
      app.on('will-quit', hoerer);
    },
    // With a listener on this event Electron no longer quits by itself; the listener decides.
    beiAllenFensternZu: (hoerer) => void app.on('window-all-closed', hoerer),
    beimAktivieren: (hoerer) => void app.on('activate', hoerer),
    // Asks the windows, which may refuse through `darfSchliessen`; `abbrechen` exits without
    // asking them.
    beenden: () => app.quit(),
    abbrechen: (code) => app.exit(code),
    // Merely notes the next start, which takes place when this process exits. `beenden` or
    // `abbrechen` has to follow.
    neuStarten: (args) => app.relaunch({ args: [...args] }),
    fensterOeffnen,
    alleFensterZerstoeren() {
      for (const fenster of BrowserWindow.getAllWindows()) fenster.destroy();
    },
    verborgenOeffnen,
    aussenOeffnen: (adresse) => void shell.openExternal(adresse).catch(() => {}),
    melden: (message, detail) =>
      void dialog.showMessageBox({ type: 'info', title: 'Velmaris', message, detail }),
    infobereich,
    bildschirme: () => ({
      alle: screen.getAllDisplays(),
      erster: screen.getPrimaryDisplay(),
      zu: (lage) => screen.getDisplayMatching(lage),
    }),
    beiBildschirmwechsel(hoerer) {
      screen.on('display-added', hoerer);
      screen.on('display-removed', hoerer);
      screen.on('display-metrics-changed', hoerer);
    },
    autostart: {
      // Windows compares the whole entry, its arguments included.
      an: () => app.getLoginItemSettings({ args: ['--versteckt'] }).openAtLogin,
      setzen: (openAtLogin, args) => app.setLoginItemSettings({ openAtLogin, args: [...args] }),
      get durchAnmeldung() {
        return app.getLoginItemSettings().wasOpenedAtLogin;
      },
    },
    updater: updater(),
  };
}
