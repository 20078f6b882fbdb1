/**
 * What a touch presses. The browser makes a click of one short touch alone, and gives it to whatever
 * lies under the finger when it goes up. A booth is touched by flat hands, by two people at once, and
 * while a layer goes away: here each finger presses what it went down on, and nothing else.
 */

/** Pressed here, however many fingers there are. Fields and lists open by the browser's own click. */
const TASTE = 'button, a[href], [role="button"], label:has([type="checkbox"])';
/** A finger rolls, and a button gives way under it: so much of the way to its edge still counts. */
const NACHSICHT = 0.8;

type Ziel = Element | null;

const darunter = (e: EventTarget | null): Ziel =>
  e instanceof Element
    ? (e.closest(TASTE) ?? e.closest('label') ?? e.closest('input, select, textarea'))
    : null;

/** Whether it still is what a finger at this point touches. */
function liegtUnter(ziel: Element, { clientX, clientY }: PointerEvent): boolean {
  const { x, y, width, height } = ziel.getBoundingClientRect();
  const [mx, my] = [x + width / 2, y + height / 2];
  const dort = [mx + NACHSICHT * (clientX - mx), my + NACHSICHT * (clientY - my)] as const;
  return darunter(document.elementFromPoint(...dort)) === ziel;
}

const gesperrt = (ziel: Element): boolean => ziel.matches(':disabled, :disabled *');

/** What each finger on the screen went down on. */
const finger = new Map<number, Ziel>();
/**
 * What the touch that ended last went down on; none after a mouse. The next finger may be down already
 * when the browser's click of the last one comes.
 */
let zuletzt: { ziel: Ziel } | undefined;

function druecken(ziel: Element, { clientX, clientY, pointerId, pointerType }: PointerEvent): void {
  const mass = { clientX, clientY, pointerId, pointerType };
  ziel.dispatchEvent(
    new PointerEvent('click', {
      ...mass,
      bubbles: true,
      cancelable: true,
      composed: true,
      detail: 1,
    }),
  );
}

function aufgesetzt(e: PointerEvent): void {
  if (e.pointerType !== 'touch') {
    zuletzt = undefined;
    return;
  }
  const ziel = darunter(e.target);
  finger.set(e.pointerId, ziel && !gesperrt(ziel) ? ziel : null);
}

function abgehoben(e: PointerEvent): void {
  const ziel = finger.get(e.pointerId);
  if (ziel === undefined) return;
  finger.delete(e.pointerId);
  zuletzt = undefined;
  if (ziel?.matches(TASTE) && !gesperrt(ziel) && liegtUnter(ziel, e)) {
    // A flat hand presses once.
    for (const [id, auch] of finger) if (auch === ziel) finger.set(id, null);
    druecken(ziel, e);
  }
  zuletzt = { ziel };
}

/** The browser's own click of a touch is either done already or meant for something else. */
function geklickt(e: MouseEvent): void {
  if (!e.isTrusted || !zuletzt || e.detail === 0) return;
  const ziel = darunter(e.target);
  if (ziel === zuletzt.ziel && !ziel?.matches(TASTE)) return;
  e.preventDefault();
  e.stopImmediatePropagation();
}

export function fingerHueten(): void {
  const frueh = { capture: true };
  window.addEventListener('pointerdown', aufgesetzt, frueh);
  window.addEventListener('pointerup', abgehoben, frueh);
  window.addEventListener('pointercancel', ({ pointerId }) => finger.delete(pointerId), frueh);
  window.addEventListener('click', geklickt, frueh);
}
