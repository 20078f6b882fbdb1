/** Moving, sizing and turning elements with the mouse, one finger or two. */
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import { element } from '../../../seite/bau.ts';
import type { Ebene } from '../../gemeinsam/vorlage.ts';
import { griffAn } from './buehne.ts';
import { applySnap, hideGuides } from './einrasten.ts';
import { editor, gewaehlt, render } from './stand.ts';
import { drehen, drehungVon, type Masse, massVon, setzen, ziehen } from './teile.ts';
import { aendern, schrittEnde } from './verlauf.ts';

/**
 * Turns pointer events into changes of the selected element. A press starts a drag, a second
 * finger replaces it with a gesture, and each movement is worked out from the values stored at the
 * start, so rounding and snapping don't add up. `finger`, `drag`, `geste` and `daneben` carry the
 * state between the events. `editor.gezogen` tells the stage which element to redraw alone, and
 * `schrittEnde` is called at both ends of a movement.
 */
interface Punkt {
  x: number;
  y: number;
}

/**
 * `von` is in pixels of the screen, `alt` in fractions of the sheet. Once `laeuft` is true it
 * stays so, even if the pointer returns to its start.
 */
let drag: { ebene: Ebene; ecke: boolean; von: Punkt; alt: Masse; laeuft: boolean } | null = null;

/** A finger that only taps moves as far as this, in pixels of the screen. */
const RUHIG = 4;

let geste: {
  ebene: Ebene;
  abstand: number;
  winkel: number;
  alt: Masse;
  drehung: number;
  size: number;
} | null = null;

/** Whether a single finger touched the table: two may turn an element from there. */
let daneben = false;

/** The pointers that are down, in the order in which they went down. */
const finger = new Map<number, Punkt>();

const flaeche = element('flaeche');

/**
 * Meant for distances, as the sheet's own position isn't subtracted. At a width of 1200 and a
 * scale of 0.5, 60 pixels are 0.1.
 */
const aufBlatt = (pixel: Punkt): Punkt => ({
  x: pixel.x / (editor.W * editor.scale),
  y: pixel.y / (editor.H * editor.scale),
});

function griff(): { abstand: number; winkel: number } {
  // Needs two pointers down. Updating a key keeps its place in the Map, so the two don't swap and
  // the angle doesn't jump by 180.
  const [a, b] = [...finger.values()] as [Punkt, Punkt];
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  // Two fingers on the same spot count as 1 apart, since the distance is divided by later.
  return { abstand: Math.hypot(dx, dy) || 1, winkel: (Math.atan2(dy, dx) * 180) / Math.PI };
}

/**
 * Works on the selected element, wherever the second finger lands. Clearing `daneben` keeps the
 * selection when the fingers lift.
 */
function gesteBeginnen(): void {
  drag = null;
  daneben = false;
  hideGuides();
  const ebene = gewaehlt();
  if (!ebene) return;
  const size = ebene.art === 'text' ? ebene.element.size : 0;
  editor.gezogen = ebene.element;
  geste = { ebene, alt: massVon(ebene), drehung: drehungVon(ebene), size, ...griff() };
  schrittEnde();
}

const EINRASTWINKEL = [-180, -90, 0, 90, 180];

/** The angle within half a turn, drawn to the upright ones. */
function gedrehtUm(drehung: number, um: number): number {
  // The remainder keeps its sign in JavaScript, hence the second one: -170 turned by -30 gives
  // -20, then 340, and in the end 160.
  const roh = ((((drehung + um + 180) % 360) + 360) % 360) - 180;
  // 87 becomes 90, while 86 stays. `??` is needed because 0 is a valid hit.
  return Math.round(EINRASTWINKEL.find((gerade) => Math.abs(roh - gerade) < 4) ?? roh);
}

function gesteFolgen({ ebene, abstand, winkel, alt, drehung, size }: NonNullable<typeof geste>) {
  const jetzt = griff();
  const faktor = klemmen(jetzt.abstand / abstand, 0.2, 6);
  drehen(ebene, gedrehtUm(drehung, jetzt.winkel - winkel));
  if (ebene.art === 'text') {
    // A text line grows by its type size, not by a box, so its place stays.
    ebene.element.size = Math.round(klemmen(size * faktor, 10, 200));
    return;
  }
  const w = klemmen(alt.w * faktor, 0.03, 1);
  // A code stays square: a width of 0.2 on 1200 by 1800 makes a height of 0.133.
  const h = ebene.art === 'qr' ? (w * editor.W) / editor.H : klemmen(alt.h * faktor, 0.03, 1);
  // Shifts by half the growth, which keeps the centre in place.
  setzen(ebene, { x: alt.x + (alt.w - w) / 2, y: alt.y + (alt.h - h) / 2, w, h });
}

function ziehenFolgen({ ebene, ecke, von, alt }: NonNullable<typeof drag>, punkt: Punkt): void {
  const { x: dx, y: dy } = aufBlatt({ x: punkt.x - von.x, y: punkt.y - von.y });
  if (ecke) {
    ziehen(ebene, alt, dx, dy);
    return;
  }
  setzen(ebene, { x: alt.x + dx, y: alt.y + dy });
  // Must follow `setzen`, as it corrects the place just written. The next movement starts from
  // `alt` again, so the element comes free once it is 0.012 or more away from the line.
  applySnap(ebene.element, alt.w, alt.h);
}

flaeche.addEventListener('pointerdown', (e) => {
  if (e.button !== 0) return;
  // A field of the side panel ends its edit before the next one begins.
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  const von = { x: e.clientX, y: e.clientY };
  finger.set(e.pointerId, von);
  if (finger.size === 2) return gesteBeginnen();
  if (finger.size > 2) return;
  const ziel = e.target as Element;
  const ebene = griffAn(ziel);
  daneben = !ebene;
  // A press beside the elements leaves the selection for now, so that a second finger can still
  // turn it; `loslassen` clears it.
  if (ebene) editor.selected = editor.gezogen = ebene.element;
  const ecke = ziel.matches('[data-ecke]');
  drag = ebene ? { ebene, ecke, von, alt: massVon(ebene), laeuft: false } : null;
  schrittEnde();
  render();
});

window.addEventListener('pointermove', (e) => {
  if (!finger.has(e.pointerId)) return;
  const punkt = { x: e.clientX, y: e.clientY };
  finger.set(e.pointerId, punkt);
  const [zug, zweiFinger] = [drag, geste];
  if (zweiFinger) aendern(() => gesteFolgen(zweiFinger), 'geste');
  else if (zug) {
    zug.laeuft ||= Math.hypot(punkt.x - zug.von.x, punkt.y - zug.von.y) >= RUHIG;
    if (zug.laeuft) aendern(() => ziehenFolgen(zug, punkt), 'zug');
  }
});

function loslassen({ pointerId }: PointerEvent): void {
  // Ignores pointers that didn't go down on the work area, since this listens on the whole window.
  if (!finger.delete(pointerId)) return;
  if (finger.size < 2) geste = null;
  if (daneben) editor.selected = null;
  daneben = false;
  drag = null;
  editor.gezogen = null;
  hideGuides();
  schrittEnde();
  render();
}
window.addEventListener('pointerup', loslassen);
// Without this a cancelled touch would stay in `finger`, and the next press would count as a
// second finger.
window.addEventListener('pointercancel', loslassen);
