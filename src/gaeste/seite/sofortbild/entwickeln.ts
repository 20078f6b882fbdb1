/** The print comes out of the slot and develops, faster when it is rubbed or shaken. */
import { element } from '../../../seite/bau.ts';
import { bildlauf, type Lauf } from '../../../seite/leinwand.ts';
import { neuStarten, zierde } from '../../../seite/zierde.ts';
import { papier } from './abzug.ts';
import { motorgeraeusch } from './motor.ts';
import { sofortbild, zeige } from './stand.ts';

const DAUER_MS = 9000;
/** A phone that slept goes on where it was. */
const BILD_HOECHSTENS_MS = 100;
/**
 * Rubbing along about 2860 pixels, or 29 jerks, would do the whole development without any
 * waiting.
 */
const JE_PIXEL = 0.00035;
const JE_RUCK = 0.035;
const RUCK_AB = 11;
const RUCK_PAUSE_MS = 70;

/** How far it is, from 0 to 1. */
let k = 0;
/**
 * True while nothing develops, so rubbing and shaking have no effect before the first picture.
 */
let fertig = true;
let lauf: Lauf | undefined;

function malen(): void {
  // Eases in and out: a quarter of the way counts as about 0.16, half as 0.5.
  const e = k * k * (3 - 2 * k);
  const { style } = element('bild');
  const { filter } = papier();
  // At the end only the paper's own filter remains, the one that abzug() burns into the print.
  style.filter =
    e < 1
      ? `brightness(${0.35 + 0.65 * e}) saturate(${e}) contrast(${1.35 - 0.35 * e}) sepia(${
          (1 - e) * 0.5
        }) blur(${(1 - e) * 2.2}px) ${filter === 'none' ? '' : filter}`
      : filter;
  // The milky layer is gone at about 0.87 of the eased way, before the colours are complete.
  element('milch').style.opacity = String(1 - Math.min(1, 1.15 * e));
}

function entwickelt(): void {
  k = 1;
  fertig = true;
  malen();
  // Shown again, it does not come out of the slot once more.
  element('abzug').classList.remove('kommt');
  element('reiben').classList.add('weg');
  element('taten').hidden = false;
}

/**
 * Time, rubbing and shaking all add up here. It only moves the value; the next frame draws it and
 * notices the end.
 */
function helfen(um: number): void {
  if (!fertig) k = Math.min(1, k + um);
}

export function aufhoeren(): void {
  lauf?.stop();
  fertig = true;
}

function bildEinsetzen(): void {
  const { bild, gruss } = sofortbild.stand;
  element<HTMLImageElement>('bild').src = bild;
  element<HTMLInputElement>('gruss').value = gruss;
}

/** Shows a new picture and lets it develop. */
export function auswerfen(bild: string): void {
  // The old run must stop first, or two loops would push the same progress.
  aufhoeren();
  // Stored before it is put in, because bildEinsetzen() reads the state. Greeting and chosen field
  // of the last picture are cleared.
  sofortbild.aendern({ bild, gruss: '', platz: null });
  bildEinsetzen();
  element('taten').hidden = true;
  element('reiben').classList.remove('weg');
  k = 0;
  fertig = false;
  malen();
  zeige('developStage');
  neuStarten(element('abzug'), 'kommt');
  let zuletzt: number | undefined;
  lauf = bildlauf('Entwickeln', (jetzt) => {
    // The first frame adds nothing, having no predecessor. A gap of five seconds counts as 100 ms,
    // about 0.011 of the way.
    helfen(Math.min(BILD_HOECHSTENS_MS, jetzt - (zuletzt ?? jetzt)) / DAUER_MS);
    zuletzt = jetzt;
    malen();
    if (k < 1) return true;
    entwickelt();
    navigator.vibrate?.(25);
    return false;
  });
  zierde('Motor', motorgeraeusch);
}

/** The same picture again, as it was left. */
export function zurueckZumAbzug(): void {
  bildEinsetzen();
  entwickelt();
  zeige('developStage');
}

// Helping

interface Bewegungserlaubnis {
  requestPermission?(): Promise<unknown>;
}
/**
 * One question per page is enough, whatever the answer. It is asked from a touch, since browsers
 * that want permission want a gesture too.
 */
let gefragt = false;
function umBewegungBitten(): void {
  if (gefragt) return;
  gefragt = true;
  zierde('Schütteln', () =>
    (window.DeviceMotionEvent as unknown as Bewegungserlaubnis | undefined)?.requestPermission?.(),
  );
}

export function helferAnschliessen(): void {
  const feld = element('bildfeld');
  let finger: { x: number; y: number } | null = null;
  feld.onpointerdown = ({ pointerId, x, y }) => {
    if (fertig) return;
    // Keeps the strokes coming when the finger slides off the picture.
    feld.setPointerCapture(pointerId);
    finger = { x, y };
    umBewegungBitten();
  };
  feld.onpointermove = ({ x, y }) => {
    if (!finger) return;
    // Each move counts from the last point, so rubbing back and forth adds up: 200 pixels give
    // 0.07.
    helfen(Math.hypot(x - finger.x, y - finger.y) * JE_PIXEL);
    finger = { x, y };
  };
  feld.onpointerup = feld.onpointercancel = () => {
    finger = null;
  };

  let letzterRuck = 0;
  window.addEventListener('devicemotion', ({ acceleration }) => {
    // Some devices send the event without values.
    if (typeof acceleration?.x !== 'number') return;
    const staerke = Math.hypot(acceleration.x, acceleration.y ?? 0, acceleration.z ?? 0);
    const jetzt = performance.now();
    // One shake sends many events; the pause lets at most about 14 a second count.
    if (staerke <= RUCK_AB || jetzt - letzterRuck < RUCK_PAUSE_MS) return;
    letzterRuck = jetzt;
    helfen(JE_RUCK);
  });
  // Only secure pages feel the phone move.
  element('schuetteln').hidden = !window.isSecureContext;
}
