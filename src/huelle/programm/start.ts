import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { prozessHoeren, prozessMelden } from '../../kern/prozess.ts';
import { erlauben, HOECHSTENS } from '../../kern/wiederanlauf.ts';
import {
  type AktiveFassung,
  aktiveFassung,
  alsZahl,
  BEWAEHRUNG_MS,
  bewaehrtMarkieren,
  zurueckfallen,
} from '../selbst-update.ts';
import { ablage } from './ablage.ts';
import { updatesAnschliessen } from './einspielen.ts';
import { fensterZeigen, hauptfensterOeffnen } from './hauptfenster.ts';
import { fragen, type Huelle, REPARATUR } from './huelle.ts';
import { autostartSetzen, infobereichAufbauen } from './infobereich.ts';
import type { Laufzeit } from './laufzeit.ts';
import { datenUmziehen } from './umzug.ts';
import { waechterStarten, waechterToeten } from './waechter.ts';
import { zweitbild } from './zweitbild.ts';

const HAUPTFENSTER_NACH_MS = 900;
const ZWEITBILD_NACH_MS = 1500;
const BEENDEN_HOECHSTENS_MS = 8000;

export interface Startumstaende {
  /** Folder of the installed program. */
  mitgeliefert: string;
  /** Of this start, with or without the program's own script before them. */
  argumente?: readonly string[];
  /** Loads the server of a folder into this process. */
  serverLaden?(ordner: string): Promise<unknown>;
}

/** Both names: content packages of an older state know the second. */
function setzen(name: string, wert: string) {
  process.env[`VELMARIS_${name}`] = wert;
  process.env[`TAVIK_${name}`] = wert;
}

const fassungVon = (ordner: string): string =>
  JSON.parse(readFileSync(join(ordner, 'package.json'), 'utf8')).version;

/** Starts the box as a program: one server, its window, and what looks after both. */
export async function starten(
  laufzeit: Laufzeit,
  {
    mitgeliefert,
    argumente = process.argv.slice(1),
    serverLaden = (ordner) => import(pathToFileURL(join(ordner, 'server.js')).href),
  }: Startumstaende,
): Promise<Huelle | undefined> {
  const { datenordner } = laufzeit;
  setzen('EDITION', 'desktop');
  // Before the lock, which some systems keep in the data folder: only an empty one gives way.
  datenUmziehen(datenordner);
  setzen('DATA_DIR', datenordner);
  const allein = await laufzeit.alleinBelegen();
  if (!allein || argumente.includes('--beenden')) {
    laufzeit.abbrechen(0);
    return undefined;
  }

  let waechter: number | undefined;
  const huelle: Huelle = {
    laufzeit,
    ablage: ablage(datenordner),
    datenordner,
    mitgeliefert,
    port: Number(process.env.PORT) || 3377,
    hauptfenster: null,
    infobereich: null,
    beendenGewollt: false,
    einspielenLaeuft: false,
    reparaturStart: argumente.includes('--reparieren'),
    waechterBeenden() {
      waechterToeten(waechter);
      waechter = undefined;
    },
  };
  prozessHoeren('velmaris-port', (port) => {
    huelle.port = port;
  });

  /** The content package whose server runs; the note of the next start may name another by now. */
  let laeuft: AktiveFassung | null = null;

  function neuStarten(code: number) {
    laufzeit.neuStarten();
    laufzeit.abbrechen(code);
  }

  prozessHoeren('velmaris-absturz', (grund) => {
    const { erlaubt, zahl } = erlauben(datenordner, 'programm', grund);
    if (laeuft && !(laeuft.bewaehrt && erlaubt)) {
      const { version } = laeuft;
      zurueckfallen(datenordner, `Absturz nach dem Start: ${grund}`, version);
      console.error(
        `Absturz in der nachgeladenen Fassung ${version} — zurueck auf die letzte gute: ${grund}`,
      );
      huelle.waechterBeenden();
      neuStarten(1);
      return;
    }
    const folge = erlaubt
      ? `Wiederanlauf ${zahl} von ${HOECHSTENS}`
      : 'zu oft, die Box bleibt stehen';
    console.error(`Absturz: ${grund} — ${folge}`);
    if (erlaubt) neuStarten(1);
    else laufzeit.abbrechen(1);
  });
  prozessHoeren('velmaris-neustart', () => {
    console.log('Neustart auf Anforderung der Fernwartung');
    huelle.waechterBeenden();
    neuStarten(0);
  });
  let angelaufen = () => {};
  const anlauf = new Promise<void>((fertig) => {
    angelaufen = fertig;
  });
  laufzeit.beimZweitenStart((zweite) => zweiterStart(huelle, zweite, anlauf));
  laufzeit.beiAllenFensternZu(() => {
    if (process.platform === 'darwin' || huelle.einspielenLaeuft || huelle.infobereich) return;
    laufzeit.beenden();
  });
  laufzeit.beimBeenden(() => {
    huelle.beendenGewollt = true;
    huelle.waechterBeenden();
  });

  setzen('MITGELIEFERT', mitgeliefert);
  const eigene = fassungVon(mitgeliefert);
  const aktiv = aktiveFassung(datenordner);
  if (aktiv && alsZahl(aktiv.version) > alsZahl(eigene)) {
    const { version, ordner } = aktiv;
    // A package can crash while it loads, too.
    laeuft = aktiv;
    try {
      await serverLaden(ordner);
      console.log(`Inhalte ${version} aus dem Schnellweg geladen.`);
      if (!aktiv.bewaehrt) bewaehren(huelle, aktiv);
    } catch (fehler) {
      const { message } = fehler as Error;
      zurueckfallen(datenordner, message, version);
      console.error(
        `Nachgeladene Fassung ${version} startet nicht — zurück auf ${eigene}: ${message}`,
      );
      laeuft = null;
    }
  }
  if (!laeuft) await serverLaden(mitgeliefert);
  process.env.VELMARIS_INHALT_DIR = laeuft?.ordner ?? mitgeliefert;

  prozessMelden('velmaris-rechenfenster', laufzeit.verborgenOeffnen);

  await laufzeit.bereit;
  infobereichAufbauen(huelle);
  angelaufen();
  if (process.env.VELMARIS_OHNE_WAECHTER !== '1') {
    try {
      waechter = waechterStarten(join(mitgeliefert, 'huelle', 'waechter.js'), {
        port: huelle.port,
        daten: datenordner,
        exe: process.execPath,
        args: process.argv.slice(1),
        cwd: process.cwd(),
      });
    } catch (fehler) {
      console.error(`Waechter nicht gestartet: ${(fehler as Error).message}`);
    }
  }
  const { autostart } = laufzeit;
  if (!autostart.durchAnmeldung && !autostart.an()) autostartSetzen(huelle, true);
  if (argumente.includes('--versteckt') || autostart.durchAnmeldung) {
    console.log('Im Hintergrund gestartet — erreichbar über das Symbol im Infobereich.');
  } else {
    setTimeout(() => {
      // Somebody may have asked for it in the meantime.
      if (!huelle.hauptfenster) hauptfensterOeffnen(huelle);
    }, HAUPTFENSTER_NACH_MS);
  }
  zweitbildAnschliessen(huelle);
  updatesAnschliessen(huelle);
  laufzeit.beimAktivieren(() => fensterZeigen(huelle));
  return huelle;
}

/** Marks a content package as good once its server still answers after the proving time. */
function bewaehren(huelle: Huelle, fassung: AktiveFassung) {
  const { datenordner } = huelle;
  const ms = Number(process.env.VELMARIS_BEWAEHRUNG_MS) || BEWAEHRUNG_MS;
  setTimeout(async () => {
    try {
      await fragen(huelle, '/api/version');
      if (!bewaehrtMarkieren(datenordner, fassung.version)) return;
      fassung.bewaehrt = true;
      console.log(`Inhalte ${fassung.version} haben sich bewaehrt.`);
    } catch {}
  }, ms).unref();
}

/** Somebody started the program once more: show it, repair it, or end it. */
async function zweiterStart(huelle: Huelle, argumente: readonly string[], anlauf: Promise<void>) {
  const { laufzeit } = huelle;
  if (argumente.includes('--beenden')) {
    huelle.beendenGewollt = true;
    huelle.waechterBeenden();
    huelle.infobereich?.zerstoeren();
    huelle.infobereich = null;
    setTimeout(() => laufzeit.abbrechen(0), BEENDEN_HOECHSTENS_MS);
    laufzeit.beenden();
    return;
  }
  const reparieren = argumente.includes('--reparieren');
  if (reparieren && !huelle.hauptfenster) huelle.reparaturStart = true;
  await anlauf;
  fensterZeigen(huelle, reparieren ? REPARATUR : undefined);
}

function zweitbildAnschliessen(huelle: Huelle) {
  const schief = (fehler: unknown) =>
    console.error(`Zweiter Bildschirm nicht gestartet: ${(fehler as Error).message}`);
  try {
    const zweites = zweitbild(huelle);
    const uhr = setTimeout(() => {
      try {
        zweites.starten();
      } catch (fehler) {
        schief(fehler);
      }
    }, ZWEITBILD_NACH_MS);
    huelle.laufzeit.beimBeenden(() => {
      clearTimeout(uhr);
      zweites.beenden();
    });
  } catch (fehler) {
    schief(fehler);
  }
}
