import { existsSync, mkdirSync, readlinkSync, rmSync, writeFileSync } from 'node:fs';
import { hostname } from 'node:os';
import { dirname, join } from 'node:path';
import { alsSatz } from '../../gemeinsam/pruefen.ts';
import { istGesperrt } from './kiosk.ts';
import type { Fenster, Fensterregeln, Fensterwunsch, Rechteck, Tastengruppe } from './laufzeit.ts';
import { type Leitung, leitung } from './leitung.ts';

const PULS_MS = 2000;
/** So many unanswered pulses make a page that hangs. */
const STILLE_PULSE = 3;

export interface Browserort {
  browser: string;
  /** Folder for the browser's own files. */
  profil: string;
}

/** Camera and microphone need no question: the page is the box's own. */
const GRUNDARGUMENTE = [
  '--no-first-run',
  '--no-default-browser-check',
  '--hide-crash-restore-bubble',
  '--disable-background-networking',
  '--use-fake-ui-for-media-stream',
  '--autoplay-policy=no-user-gesture-required',
  // A guest's two fingers would leave the booth magnified for everybody after them.
  '--disable-pinch',
  ...(process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : []),
];

/** Settings that no argument reaches. A profile that is in use keeps its own. */
const VORGABEN = {
  translate: { enabled: false },
  // What one person types at the booth is offered to nobody after them, the PIN least of all.
  credentials_enable_service: false,
  autofill: { profile_enabled: false, credit_card_enabled: false },
  // From a kiosk nobody gets to the folder for downloads, but to the USB stick.
  download: { prompt_for_download: true },
};

function profilAnlegen(profil: string) {
  const datei = join(profil, 'Default', 'Preferences');
  if (existsSync(datei)) return;
  try {
    mkdirSync(dirname(datei), { recursive: true });
    writeFileSync(datei, JSON.stringify(VORGABEN));
  } catch {
    // On a full disk the window opens all the same. The next start tries again.
    rmSync(datei, { force: true });
  }
}

/**
 * A browser that did not end in order leaves its lock, with the computer's name in it. When the data
 * folder has moved, or the computer was renamed, no browser would ever open that profile again.
 */
function fremdeSperreLoesen(profil: string) {
  const sperre = join(profil, 'SingletonLock');
  try {
    if (!readlinkSync(sperre).startsWith(`${hostname()}-`)) rmSync(sperre);
  } catch {}
}

/** Runs in the page before its own scripts, which therefore never hear of a blocked key. */
function tastensperre(gruppen: readonly Tastengruppe[]): string {
  return `{
    const istGesperrt = ${istGesperrt};
    const gruppen = ${JSON.stringify(gruppen)};
    addEventListener('keydown', (e) => {
      const taste = { key: e.key, alt: e.altKey, strg: e.ctrlKey || e.metaKey, umschalt: e.shiftKey };
      if (!istGesperrt(taste, gruppen)) return;
      e.preventDefault();
      e.stopImmediatePropagation();
    }, true);
  }`;
}

function argumente({ groesse, kiosk, beiwerk }: Fensterwunsch, gesperrt: boolean) {
  return [
    `--window-size=${groesse.width},${groesse.height}`,
    `--window-position=${groesse.x ?? 0},${groesse.y ?? 0}`,
    ...(kiosk ? ['--kiosk'] : []),
    ...(beiwerk ? ['--start-fullscreen', '--disable-renderer-backgrounding'] : []),
    ...(gesperrt ? ['--block-new-web-contents'] : []),
  ];
}

export interface ChromiumFenster extends Fenster {
  /** Says something to whoever works in it. */
  melden(text: string): void;
}

/**
 * An app window of the machine's own Chromium. The browser can't be kept from closing it, so a window
 * that may not close comes back at once.
 */
export function chromiumFenster(
  { browser, profil }: Browserort,
  wunsch: Fensterwunsch,
  regeln: Fensterregeln,
): ChromiumFenster {
  let { adresse } = regeln;
  let lage: Rechteck = { x: 0, y: 0, ...wunsch.groesse };
  let zustand: 'offen' | 'verborgen' | 'weg' = 'offen';
  let lauf: Leitung | undefined;
  /** What the browser opens by itself at its start. */
  let zuerst = '';
  /** The page of the window itself, as the browser names it. */
  let seite: { sitzung: string; ziel: string } | undefined;
  /** The main frame of each page, by its session. */
  const rahmen = new Map<string, string>();
  let dialog = false;
  /** Whether a page that hangs is being ended, to make room for the next one. */
  let abgebrochen = false;
  /** Whether the window that a page has just asked for may open. */
  let fensterErlaubt = false;

  const still = () => {};
  const sagen = (methode: string, werte?: Record<string, unknown>, sitzung = seite?.sitzung) =>
    lauf?.sagen(methode, werte, sitzung) ?? Promise.reject(new Error('kein Fenster'));

  // Tests take the browser without windows. It knows no app windows, only pages.
  const alsFenster = browser.includes('headless') ? '' : '--app=';

  function starten() {
    seite = undefined;
    zuerst = adresse;
    profilAnlegen(profil);
    fremdeSperreLoesen(profil);
    const gesperrt = Boolean(regeln.gesperrteTasten || wunsch.beiwerk);
    const dieser = leitung(
      browser,
      [
        `--user-data-dir=${profil}`,
        ...GRUNDARGUMENTE,
        ...argumente(wunsch, gesperrt),
        alsFenster + adresse,
      ],
      (ereignis, werte, sitzung) => {
        if (lauf === dieser) EREIGNISSE[ereignis]?.(werte, sitzung);
      },
    );
    lauf = dieser;
    dieser.prozess.on('exit', (code) => {
      if (lauf === dieser) fensterIstZu(code !== 0);
    });
    // On a full disk a browser clears away what pages keep, and with it pictures that wait for room.
    dieser.sagen('Browser.grantPermissions', { permissions: ['durableStorage'] }).catch(still);
    dieser
      .sagen('Target.setAutoAttach', {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        filter: [{ type: 'page' }],
      })
      .catch(still);
  }

  function fensterIstZu(abgestuerzt: boolean) {
    lauf?.trennen();
    lauf = undefined;
    if (zustand !== 'offen') return;
    if (!seite) {
      console.error(`Fenster öffnet sich nicht: ${browser}`);
      regeln.ladefehler?.();
    } else if (abgestuerzt) regeln.seiteWeg('killed');
    else if (regeln.darfSchliessen?.() ?? true) endgueltigZu();
    else if (zustand === 'offen') starten();
  }

  function endgueltigZu() {
    if (zustand === 'weg') return;
    zustand = 'weg';
    clearInterval(puls);
    regeln.geschlossen();
  }

  // biome-ignore lint/suspicious/noExplicitAny: what the browser tells has a shape for each event
  const EREIGNISSE: Record<string, (werte: any, sitzung: string | undefined) => void> = {
    async 'Target.attachedToTarget'({ sessionId, targetInfo }) {
      const { targetId, openerId } = targetInfo;
      const eigene = !seite;
      const ziel = adresse;
      if (eigene) seite = { sitzung: sessionId, ziel: targetId };
      else if (openerId && !fensterErlaubt) {
        sagen('Target.closeTarget', { targetId }, '').catch(still);
        // The page that asked for it stands still until the new one runs.
        sagen('Runtime.runIfWaitingForDebugger', {}, sessionId).catch(still);
        return;
      }
      rahmen.set(sessionId, targetId);
      const hier = (methode: string, werte?: object) =>
        sagen(methode, werte as Record<string, unknown>, sessionId).catch(still);
      // Nothing waits for an answer before the last line: some pages give none until they run.
      hier('Page.enable');
      hier('Inspector.enable');
      hier('Fetch.enable', { patterns: [{ resourceType: 'Document' }] });
      if (eigene && regeln.gesperrteTasten) {
        const source = tastensperre(regeln.gesperrteTasten);
        hier('Page.addScriptToEvaluateOnNewDocument', { source });
        // The first page is loading already.
        hier('Runtime.evaluate', { expression: source });
      }
      await hier('Runtime.runIfWaitingForDebugger');
      if (!eigene) return;
      if (ziel !== zuerst) await hier('Page.navigate', { url: ziel });
      const baum = alsSatz(alsSatz(await hier('Page.getFrameTree')).frameTree);
      if (alsSatz(baum.frame).unreachableUrl) regeln.ladefehler?.();
    },
    'Target.detachedFromTarget'({ sessionId }) {
      rahmen.delete(sessionId);
      if (sessionId === seite?.sitzung) fensterIstZu(false);
    },
    /** Also told where the browser opens no window at all. */
    'Page.windowOpen'({ url }) {
      fensterErlaubt = regeln.neuesFenster(url);
    },
    /** A page, or a frame in it, asks for another document. */
    'Fetch.requestPaused'({ requestId, frameId, request }, sitzung = '') {
      const darf = frameId !== rahmen.get(sitzung) || regeln.darfHin(request.url);
      const antwort = darf
        ? sagen('Fetch.continueRequest', { requestId }, sitzung)
        : sagen('Fetch.failRequest', { requestId, errorReason: 'Aborted' }, sitzung);
      antwort.catch(still);
    },
    'Page.frameNavigated'({ frame }, sitzung) {
      if (sitzung !== seite?.sitzung || frame.parentId) return;
      if (frame.unreachableUrl) regeln.ladefehler?.();
      else if (frame.url.startsWith('http')) {
        adresse = frame.url;
        // The one that a service worker brought was never asked for.
        regeln.darfHin(adresse);
      }
    },
    'Inspector.targetCrashed'(_, sitzung) {
      if (sitzung !== seite?.sitzung) return;
      if (!abgebrochen) {
        regeln.seiteWeg('crashed');
        return;
      }
      abgebrochen = false;
      unbeantwortet = 0;
      regeln.antwortet?.();
      sagen('Page.navigate', { url: adresse }).catch(still);
    },
    // A page that waits for an answer does not hang.
    'Page.javascriptDialogOpening'({ type, hasBrowserHandler }, sitzung) {
      dialog = true;
      if (type !== 'beforeunload' || hasBrowserHandler) return;
      const accept = regeln.darfVerwerfen();
      sagen('Page.handleJavaScriptDialog', { accept }, sitzung).catch(still);
    },
    'Page.javascriptDialogClosed'() {
      dialog = false;
    },
  };

  let unbeantwortet = 0;
  const puls = setInterval(() => {
    if (!seite || !lauf) return;
    sagen('Browser.getWindowForTarget', { targetId: seite.ziel }, '')
      .then(({ bounds }) => {
        lage = { ...lage, ...(bounds as Partial<Rechteck>) };
      })
      .catch(still);
    if (dialog) return;
    if (++unbeantwortet === STILLE_PULSE) regeln.haengt?.();
    sagen('Runtime.evaluate', { expression: '1' })
      .then(() => {
        if (unbeantwortet >= STILLE_PULSE) regeln.antwortet?.();
        unbeantwortet = 0;
      })
      .catch(still);
  }, PULS_MS);

  async function fensterStellen(windowState: 'normal' | 'minimized') {
    const { windowId } = await sagen('Browser.getWindowForTarget', { targetId: seite?.ziel }, '');
    await sagen('Browser.setWindowBounds', { windowId, bounds: { windowState } }, '');
  }

  starten();
  return {
    get weg() {
      return zustand === 'weg';
    },
    laden(neu) {
      adresse = neu;
      if (!lauf && zustand === 'offen') starten();
      else if (seite && unbeantwortet >= STILLE_PULSE) {
        // Both would share a process, and the next one would wait for ever.
        abgebrochen = true;
        sagen('Page.crash').catch(still);
      } else if (seite) sagen('Page.navigate', { url: neu }).catch(still);
    },
    zeigen() {
      zustand = 'offen';
      if (!lauf) starten();
      else {
        if (!wunsch.kiosk) fensterStellen('normal').catch(still);
        sagen('Page.bringToFront').catch(still);
      }
    },
    verbergen() {
      zustand = 'verborgen';
      if (lauf) fensterStellen('minimized').catch(still);
    },
    zerstoeren() {
      const browser = lauf;
      lauf = undefined;
      browser?.trennen();
      endgueltigZu();
    },
    lage: () => lage,
    melden(text) {
      if (wunsch.beiwerk) return;
      // Not before the page has done what it is at: it waits for the answer.
      const expression = `setTimeout(() => alert(${JSON.stringify(text)}))`;
      sagen('Runtime.evaluate', { expression }).catch(still);
    },
  };
}
