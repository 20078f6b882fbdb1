/**
 * Tells from the camera's picture whether somebody stands in front of the booth. It counts faces and
 * keeps nothing: each picture is forgotten once its faces are counted.
 */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { beiwerk } from '../seite/beiwerk.ts';

/** What the booth is doing: waiting for guests, in a round, or anything else. */
export type Lage = 'ruhe' | 'runde' | 'aus';

type Vorgaben = Settings['anwesenheit'];

interface Optionen {
  video: HTMLVideoElement;
  einstellungen(): Vorgaben;
  zustand(): Lage;
  /** Guests have come, and stay. */
  an(personen: number): void;
  /** The guests of a round have gone. */
  ruhe(): void;
  standby(an: boolean): void;
}

/** How far apart the eyes are at least, as a share of the picture, and how wide a picture that takes. */
const ABSTAENDE: Record<string, { augen: number; breite: number }> = {
  nah: { augen: 0.09, breite: 480 },
  mittel: { augen: 0.05, breite: 640 },
  weit: { augen: 0.028, breite: 960 },
};
/** Looks in a row that must find somebody. */
const TREFFER: Record<string, number> = { hoch: 1, mittel: 2, niedrig: 4 };
const TAKT_MS = { aus: 1000, runde: 1000, ruhe: 500, standby: 2000 };
/** A touch at night keeps the booth awake for this long. */
const WACH_MS = 120_000;

const stufe = <T>(tabelle: Record<string, T>, name: string): T =>
  Object.hasOwn(tabelle, name) ? tabelle[name]! : tabelle.mittel!;

const zwischen = (wert: number, sonst: number, von: number, bis: number): number =>
  Math.min(bis, Math.max(von, Number(wert) || sonst));

function minuten(uhrzeit: string): number {
  const [stunden, rest] = uhrzeit.split(':').map(Number);
  return (stunden || 0) * 60 + (rest || 0);
}

/** Whether the night window is open; it may run over midnight. */
function istNacht({ nacht }: Vorgaben['standby']): boolean {
  if (!nacht?.enabled || !nacht.von || !nacht.bis) return false;
  const uhr = new Date();
  const jetzt = uhr.getHours() * 60 + uhr.getMinutes();
  const [von, bis] = [minuten(nacht.von), minuten(nacht.bis)];
  return von <= bis ? jetzt >= von && jetzt < bis : jetzt >= von || jetzt < bis;
}

let optionen: Optionen | undefined;
let uhr: ReturnType<typeof setTimeout> | undefined;
let imStandby = false;
let lage: Lage = 'aus';
/** Looks in a row that found somebody, and times on the page's own clock; 0 for never. */
let treffer = 0;
let seit = 0;
let gesehen = 0;
let geruht = 0;
let rundeSeit = 0;
let wachBis = 0;
const messung = { abfragen: 0, msErkennung: 0, personen: 0 };

function standbySetzen(an: boolean): void {
  if (imStandby === an) return;
  imStandby = an;
  optionen?.standby(an);
}

function vergessen(): void {
  treffer = 0;
  seit = 0;
}

/** How many faces are near enough; nothing when nobody can tell. */
async function naheGesichter({ abstand }: Vorgaben): Promise<number | null> {
  const masken = beiwerk('VelmarisMasken');
  if (!masken?.bereit()) {
    masken?.laden().catch(() => {});
    return null;
  }
  const video = optionen?.video;
  if (!video?.videoWidth || video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return null;
  const { augen, breite } = stufe(ABSTAENDE, abstand);
  const beginn = performance.now();
  const gesichter = await masken.zaehlen(video, breite);
  if (!gesichter) return null;
  messung.abfragen += 1;
  messung.msErkennung = Math.round(performance.now() - beginn);
  messung.personen = gesichter.filter((weite) => weite >= augen).length;
  return messung.personen;
}

async function pruefen(): Promise<void> {
  if (!optionen) return;
  const s = optionen.einstellungen();
  const vorher = lage;
  lage = optionen.zustand();
  if (lage === 'runde' && vorher !== 'runde') rundeSeit = performance.now();
  if (!s?.enabled || lage === 'aus') {
    vergessen();
    if (!s?.enabled) standbySetzen(false);
    return;
  }
  const nacht = s.standby.enabled && istNacht(s.standby);
  if (nacht && lage === 'ruhe' && performance.now() >= wachBis) standbySetzen(true);

  const personen = await naheGesichter(s).catch(() => null);
  if (personen === null) return;
  const jetzt = performance.now();
  if (personen > 0) {
    gesehen = jetzt;
    treffer += 1;
    seit ||= jetzt;
  } else vergessen();

  if (lage === 'runde') {
    geruht = jetzt;
    const allein = jetzt - Math.max(gesehen, rundeSeit);
    if (personen > 0 || allein < zwischen(s.zurueckS, 20, 5, 300) * 1000) return;
    gesehen = 0;
    return optionen.ruhe();
  }
  const da = personen > 0 && treffer >= stufe(TREFFER, s.empfindlichkeit);
  if (imStandby) {
    if (!da || nacht) return;
    geruht = jetzt;
    return standbySetzen(false);
  }
  if (da && jetzt - seit >= zwischen(s.verzoegerungS, 1.5, 0.5, 10) * 1000) {
    vergessen();
    geruht = jetzt;
    return optionen.an(personen);
  }
  const leer = jetzt - Math.max(gesehen, geruht);
  if (
    personen === 0 &&
    s.standby.enabled &&
    leer >= zwischen(s.standby.nachMin, 10, 1, 240) * 60_000
  ) {
    standbySetzen(true);
  }
}

/** Looks again and again; one look never begins before the last has ended. */
async function schleife(fuer: Optionen): Promise<void> {
  await pruefen().catch((fehler) => console.warn('Anwesenheit:', fehler));
  if (optionen !== fuer) return;
  const takt =
    !fuer.einstellungen()?.enabled || lage === 'aus' ? 'aus' : imStandby ? 'standby' : lage;
  uhr = setTimeout(() => schleife(fuer), TAKT_MS[takt]);
}

export const anwesenheit = {
  start(neue: Optionen): void {
    clearTimeout(uhr);
    optionen = neue;
    geruht = performance.now();
    beiwerk('VelmarisMasken')
      ?.laden()
      .catch(() => {});
    schleife(neue);
  },
  /** The page has seen a touch, a key, or a coarse movement. */
  wecken(wodurch: 'tipp' | 'bewegung'): void {
    const tipp = wodurch === 'tipp';
    // People who walk past do not keep the booth awake.
    if (tipp || imStandby) geruht = performance.now();
    // Whoever touches the screen is there, also where the camera finds no face.
    if (tipp) gesehen = geruht;
    if (!imStandby) return;
    const standby = optionen?.einstellungen()?.standby;
    if (!tipp && standby?.enabled && istNacht(standby)) return;
    if (tipp) wachBis = performance.now() + WACH_MS;
    standbySetzen(false);
  },
  imStandby: (): boolean => imStandby,
  messwerte: () => ({ ...messung, standby: imStandby }),
  _pruefen: pruefen,
};
export type Anwesenheit = typeof anwesenheit;

declare global {
  interface Window {
    VelmarisAnwesenheit?: Anwesenheit;
  }
}
window.VelmarisAnwesenheit = anwesenheit;
