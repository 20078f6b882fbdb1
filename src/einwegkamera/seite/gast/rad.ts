/** The wheel under the thumb: after each shot the film is wound on, notch by notch. */
import { element } from '../../../seite/bau.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { klick } from './klick.ts';
import { auffrischen, stand } from './stand.ts';

const RASTE_PX = 14;
const RASTEN = 9;
const RIPPE_PX = 10;
const TIPPEN_PX = 20;
const SELBST_MS = 55;

/**
 * Pixels wound since the last full turn of 9 × 14 = 126; beyond that the film is ready and this
 * starts again at 0.
 */
let weg = 0;

function drehen(px: number): void {
  if (!stand.spulen) return;
  const vorher = Math.floor(weg / RASTE_PX);
  weg += px;
  element('rippen').style.transform = `translateY(${weg % RIPPE_PX}px)`;
  const raste = Math.floor(weg / RASTE_PX);
  // One click per call, however many notches it crosses: from 10 to 30 px the notch goes from 0 to
  // 2 and clicks once.
  if (raste > vorher) klick(0.25);
  if (raste < RASTEN) return;
  weg = 0;
  // Cleared before auffrischen, whose listeners read the state.
  stand.spulen = false;
  auffrischen();
  neuStarten(element('zaehler'), 'rollt');
}

export function radAnschliessen(): void {
  const rad = element<HTMLButtonElement>('rad');
  let y = 0;
  rad.onpointerdown = ({ clientY, pointerId }) => {
    if (rad.disabled) return;
    y = clientY;
    rad.setPointerCapture(pointerId);
  };
  rad.onpointermove = ({ clientY, pointerId }) => {
    if (!rad.hasPointerCapture(pointerId)) return;
    // The absolute distance counts, so the wheel winds whether the thumb goes up or down.
    drehen(Math.abs(clientY - y));
    y = clientY;
  };
  rad.onclick = () => {
    // A click also follows a drag; past 20 px the guest is winding by hand.
    if (!stand.spulen || weg > TIPPEN_PX) return;
    let schritte = 0;
    const uhr = setInterval(() => {
      drehen(RASTE_PX);
      if (++schritte >= RASTEN || !stand.spulen) clearInterval(uhr);
    }, SELBST_MS);
  };
}
