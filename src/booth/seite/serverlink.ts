/** The live link to the box: settings and templates, the pulse, and remote commands. */
import type { Feierstand } from '../../einstellungen/gemeinsam/antworten.ts';
import type { Modus, Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { DEFAULT_SETTINGS } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { NeueVersion } from '../../huelle/gemeinsam/version.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import {
  anhoeren,
  type Befehl,
  type Boothnachricht,
  type ModusFern,
  type Nachricht,
  type Ohren,
} from '../../kern/gemeinsam/nachrichten.ts';
import { element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { lesen } from '../../seite/netz.ts';
import type { Vorlagenbestand } from '../../vorlagen/gemeinsam/antworten.ts';
import { druckDatum } from '../../vorlagen/gemeinsam/vorlage.ts';
import { schriftenAnmelden } from '../../vorlagen/seite/schriften.ts';
import { aufnahmeLaeuft, gastFertig, kameraBereit, stopVideoRecording } from './aufnahme.ts';
import { beiwerk } from './beiwerk.ts';
import { druckFrei, druckStarten, laufenderDruck } from './drucken.ts';
import { applySettings } from './einstellungen.ts';
import { lookReiheBauen } from './filterwahl.ts';
import { eigeneHintergruende } from './hintergrund.ts';
import { druckVorbereiten } from './komposition.ts';
import { dslrAn } from './live.ts';
import { aktiverSchirm, istAktiv, show } from './schirme.ts';
import { booth, boxGesperrt, VORSCHAU } from './stand.ts';
import { passieren } from './stationen.ts';

const WIEDER_MS = 2500;
/** Nothing else would bring what a reading has missed: the next change may be a party away. */
const NACHLESEN_MS = 10_000;
const PULS_MS = 1000;
/** A box often joins the guests' Wi-Fi after its start, and codes must lead to where it is then. */
const INFO_MS = 60_000;
const TAG_MS = 60_000;
/** An unchanged booth says so this often. */
const PULS_RUHE_MS = 10_000;
const RUNDE_BLEIBT_MS = 120_000;
/** Between the live picture and the shutter of a remote start, so that the guests look up. */
const AUSLOESEN_NACH_MS = 800;
/** The box waits four seconds for a receipt; most printers have refused by then. */
const DRUCK_ABWARTEN_MS = 3000;

// Settings, templates, addresses

/** Blocks that an answer lacks are those of a new box. */
const einstellungenSetzen = (settings: Partial<Settings>): void => {
  booth.SETTINGS = { ...DEFAULT_SETTINGS, ...settings };
};

let laden: Promise<void> = Promise.resolve();
/** Key of the party that shows; two may have the same name. */
let feier: string | undefined;

let nachlesen: ReturnType<typeof setTimeout> | undefined;
function spaeterNachlesen(): void {
  clearTimeout(nachlesen);
  nachlesen = setTimeout(() => loadConfig(), NACHLESEN_MS);
}

/** Reads everything the box has set. One reading follows the other, so the newest holds. */
export const loadConfig = ersetzbar('loadConfig', (): Promise<void> => {
  laden = laden.then(async () => {
    const bisher = feier;
    try {
      const { _feier, ...gelesen } = await lesen<Partial<Settings> & { _feier?: Feierstand }>(
        '/api/settings',
      );
      einstellungenSetzen(gelesen);
      feier = _feier?.id;
    } catch {
      // The page keeps what it has.
      spaeterNachlesen();
      return bereit();
    }
    try {
      booth.TEMPLATES = (await lesen<Vorlagenbestand>('/api/templates')).templates;
      await schriftenAnmelden();
      await eigeneHintergruende();
    } catch (fehler) {
      console.warn('Vorlagen oder Hintergründe nicht gelesen:', fehler);
      spaeterNachlesen();
    }
    // The brand can be that of one party, and keeps its name and logo on screens and prints.
    await beiwerk('VlMarke')?.neu();
    applySettings();
    if (bisher !== undefined && bisher !== feier) feierVorbei();
    bereit();
    druckVorbereiten();
  });
  return laden;
});

/** What shows belongs to the guests of the party that is over. */
function feierVorbei(): void {
  // Made anew with another filter, the sheet would carry the next party's name.
  booth.lastRoh = null;
  booth.lastFoto = null;
  lookReiheBauen();
  passieren('fotoWeg');
  const schirm = aktiverSchirm();
  if (schirm === 'gallery') show('attractScreen');
  else if (!['attract', 'pausen', 'sperr'].includes(schirm)) liegenlassen(schirm);
}

/** Somebody may still scan the code. A round in which nothing happens any more was left behind. */
function liegenlassen(schirm: string): void {
  const { lastCapture, RUNDE } = booth;
  setTimeout(() => {
    if (booth.RUNDE !== RUNDE) return;
    const jetzt = aktiverSchirm();
    const ruht = jetzt === schirm && booth.lastCapture === lastCapture && !aufnahmeLaeuft();
    if (ruht) show('attractScreen');
    else liegenlassen(jetzt);
  }, RUNDE_BLEIBT_MS);
}

/** The rest screen shows once it can show the right name. */
const bereit = (): void => document.body.classList.add('bereit');

async function infoHolen(): Promise<void> {
  try {
    const { base, edition } = await lesen<Boxinfo>('/api/info');
    if (base) booth.BASE = base;
    booth.CLOUD = edition === 'cloud';
  } catch (fehler) {
    console.warn('Box-Info nicht lesbar:', fehler);
  }
}

let tag = druckDatum();

/** Screens name the day, and a booth is often set up the evening before. */
function tagFolgen(): void {
  if (tag === druckDatum()) return;
  tag = druckDatum();
  applySettings();
}

// The socket

const connectWs = ersetzbar('connectWs', (): void => {
  const schema = location.protocol === 'https:' ? 'wss' : 'ws';
  const rolle = VORSCHAU ? 'vorschau' : 'booth';
  const ws = new WebSocket(`${schema}://${location.host}/ws?role=${rolle}`);
  if (!VORSCHAU) booth.boothWs = ws;
  ws.onopen = () => {
    pulsSenden(true);
    infoHolen();
  };
  ws.onmessage = ({ data }) => {
    try {
      anhoeren(VORSCHAU ? OHREN : { ...OHREN, ...BOOTHOHREN }, JSON.parse(data));
    } catch (fehler) {
      console.warn('Nachricht der Box:', fehler);
    }
  };
  ws.onclose = () => setTimeout(() => connectWs(), WIEDER_MS);
});

function senden(nachricht: Boothnachricht): void {
  if (booth.boothWs?.readyState !== WebSocket.OPEN) return;
  try {
    booth.boothWs.send(JSON.stringify(nachricht));
  } catch {
    // The next pulse after reconnecting tells the state.
  }
}

const OHREN: Ohren = {
  hello({ pausiert }) {
    pauseSetzen(pausiert);
    loadConfig();
  },
  settings: () => loadConfig(),
  templates: () => loadConfig(),
  schriften: () => schriftenAnmelden(),
  bilder: () => loadConfig(),
  remove: () => passieren('fotoWeg'),
  update: ({ neueVersion }) => versionSetzen(neueVersion),
};
/** What a preview inside an operator page doesn't follow. */
const BOOTHOHREN: Ohren = { befehl: befehlAusfuehren, control: steuern };

function versionSetzen(neueVersion: NeueVersion | null): void {
  booth.UPDATE_STAND = neueVersion;
  if (boxGesperrt()) {
    if (istAktiv('attractScreen')) show('sperrScreen');
  } else if (istAktiv('sperrScreen')) show('attractScreen');
}

// The pulse

const pulsZuletzt = { schirm: '', zeit: 0 };

function pulsSenden(immer = false): void {
  const schirm = aktiverSchirm();
  const zeit = performance.now();
  if (!immer && schirm === pulsZuletzt.schirm && zeit - pulsZuletzt.zeit < PULS_RUHE_MS) return;
  Object.assign(pulsZuletzt, { schirm, zeit });
  senden({
    type: 'puls',
    schirm,
    modus: booth.mode,
    kamera: booth.stream !== null || dslrAn(),
    pausiert: booth.PAUSIERT,
    letztes: booth.lastCapture !== null,
  });
}

// Remote commands

function pauseSetzen(an: boolean): void {
  booth.PAUSIERT = an;
  // A round that runs goes on; its end leads to the pause.
  if (an && ['attract', 'start', 'gallery'].includes(aktiverSchirm())) show('pausenScreen');
  if (!an && istAktiv('pausenScreen')) show('attractScreen');
  pulsSenden(true);
}

const AUSLOESBAR = ['attract', 'start', 'live', 'review', 'qr', 'gallery'];
let startSteht = false;

const gleichAusloesen = (modus: Modus): void => {
  // Whoever has the code has finished: answers, signature and print limit are not the next guest's.
  if (istAktiv('qrScreen')) show('attractScreen');
  booth.mode = modus;
  startSteht = true;
  show('liveScreen');
  setTimeout(() => {
    startSteht = false;
    if (istAktiv('liveScreen')) element('shutter').click();
  }, AUSLOESEN_NACH_MS);
};

const beschaeftigt = (): boolean =>
  startSteht || aufnahmeLaeuft() || !AUSLOESBAR.includes(aktiverSchirm());

type Ergebnis = readonly [erfolg: boolean, hinweis: string];

const TATEN: Record<Befehl, (modus: ModusFern | null) => Ergebnis | Promise<Ergebnis>> = {
  starten(modus) {
    const gewuenscht = modus ?? booth.mode;
    if (booth.PAUSIERT) return [false, 'Die Box ist pausiert.'];
    if (boxGesperrt()) return [false, 'Die Box ist für Gäste gesperrt.'];
    if (beschaeftigt()) return [false, 'Gerade läuft eine Aufnahme.'];
    if (!kameraBereit(gewuenscht)) return [false, 'Keine Kamera bereit.'];
    if (booth.SETTINGS.modes?.[gewuenscht] === false) {
      return [false, 'Diese Aufnahmeart ist abgeschaltet.'];
    }
    gleichAusloesen(gewuenscht);
    return [true, 'Countdown läuft.'];
  },
  abbrechen() {
    switch (aktiverSchirm()) {
      case 'videoRec':
        stopVideoRecording();
        return [true, 'Video beendet.'];
      case 'count':
        return [false, 'Der Countdown läuft schon, gleich ist das Bild fertig.'];
      case 'attract':
      case 'pausen':
        return [true, 'Nichts zu beenden.'];
    }
    show('attractScreen');
    return [true, 'Zurück zum Start.'];
  },
  sperren() {
    pauseSetzen(true);
    return [true, 'Pause.'];
  },
  entsperren() {
    pauseSetzen(false);
    return [true, "Weiter geht's."];
  },
  heim() {
    if (['count', 'videoRec', 'wahl'].includes(aktiverSchirm())) {
      return [false, 'Gerade läuft eine Aufnahme.'];
    }
    show('attractScreen');
    return [true, 'Zurück zum Start.'];
  },
  async drucken() {
    if (booth.lastCapture?.type !== 'image') {
      return [false, 'Es gibt gerade kein Bild zum Drucken.'];
    }
    if (!booth.SETTINGS.printer) return [false, 'Kein Drucker eingestellt.'];
    if (laufenderDruck()) return [false, 'Es wird gerade gedruckt.'];
    if (!druckFrei()) return [false, 'Drucken ist für diese Aufnahme nicht mehr frei.'];
    druckStarten();
    const fehler = await Promise.race([laufenderDruck(), warten(DRUCK_ABWARTEN_MS)]);
    return fehler ? [false, fehler] : [true, 'Wird gedruckt.'];
  },
  neuLaden() {
    setTimeout(() => gastFertig().then(() => location.reload()), 300);
    return [true, 'Booth lädt neu.'];
  },
};

async function befehlAusfuehren({ art, befehlId, modus }: Nachricht<'befehl'>): Promise<void> {
  const [erfolg, hinweis] = await TATEN[art](modus);
  senden({ type: 'quittung', befehlId, erfolg, hinweis });
  pulsSenden(true);
}

/** Guests who are just being photographed get their picture first, and it is kept. */
async function heimholen(): Promise<void> {
  if (aufnahmeLaeuft()) await gastFertig();
  show('attractScreen');
}

/** What is sent to all screens of the box. */
function steuern({ target, action, url, mode }: Nachricht<'control'>): void {
  if (target !== 'all' && target !== 'booth') return;
  if (action === 'reload') gastFertig().then(() => location.reload());
  else if (action === 'home') heimholen();
  else if (action === 'goto' && url) gastFertig().then(() => location.assign(url));
  else if (action === 'trigger' && mode && booth.stream && !beschaeftigt()) {
    gleichAusloesen(mode);
  }
}

export function linkStarten(): void {
  loadConfig();
  connectWs();
  setInterval(pulsSenden, PULS_MS);
  setInterval(infoHolen, INFO_MS);
  setInterval(tagFolgen, TAG_MS);
}
