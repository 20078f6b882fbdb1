import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { prozessMelden } from '../../kern/prozess.ts';
import { ablage } from './ablage.ts';
import { updatesAnschliessen } from './einspielen.ts';
import { fensterZeigen, hauptfensterOeffnen } from './hauptfenster.ts';
import { type Huelle, REPARATUR } from './huelle.ts';
import { autostartSetzen, infobereichAufbauen } from './infobereich.ts';
import type { Laufzeit } from './laufzeit.ts';
import { bewachenLassen, neustartsAnschliessen } from './neustart.ts';
import { serverStarten } from './serverwahl.ts';
import { datenUmziehen } from './umzug.ts';
import { waechterToeten } from './waechter.ts';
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
    argumente,
    reparaturStart: argumente.includes('--reparieren'),
    nachgeladen: null,
    waechter: undefined,
    waechterBeenden() {
      waechterToeten(huelle.waechter);
      huelle.waechter = undefined;
    },
  };
  neustartsAnschliessen(huelle);
  bewachenLassen(huelle);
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

  // The clocks run while the server loads: nobody waits for both.
  const nach = (ms: number) =>
    laufzeit.bereit.then(() => new Promise<void>((fertig) => setTimeout(fertig, ms)));
  const fensterzeit = nach(HAUPTFENSTER_NACH_MS);
  const zweitbildzeit = nach(ZWEITBILD_NACH_MS);

  setzen('MITGELIEFERT', mitgeliefert);
  await serverStarten(huelle, serverLaden);
  prozessMelden('velmaris-rechenfenster', laufzeit.verborgenOeffnen);

  await laufzeit.bereit;
  const { autostart } = laufzeit;
  // Before the menu, whose tick tells the state.
  if (!autostart.durchAnmeldung && !autostart.an()) autostartSetzen(huelle, true);
  infobereichAufbauen(huelle);
  angelaufen();
  if (argumente.includes('--versteckt') || autostart.durchAnmeldung) {
    console.log('Im Hintergrund gestartet — erreichbar über das Symbol im Infobereich.');
  } else {
    void fensterzeit.then(() => {
      // Somebody may have asked for it in the meantime.
      if (!huelle.hauptfenster && !huelle.beendenGewollt) hauptfensterOeffnen(huelle);
    });
  }
  // After the main window, which keeps its display.
  void zweitbildzeit.then(() => zweitbildStarten(huelle));
  updatesAnschliessen(huelle);
  laufzeit.beimAktivieren(() => fensterZeigen(huelle));
  return huelle;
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

function zweitbildStarten(huelle: Huelle) {
  if (huelle.beendenGewollt) return;
  const zweites = zweitbild(huelle);
  huelle.laufzeit.beimBeenden(zweites.beenden);
  try {
    zweites.starten();
  } catch (fehler) {
    console.error(`Zweiter Bildschirm nicht gestartet: ${(fehler as Error).message}`);
  }
}
