/** The first screen: the camera lies there, and the guest takes it. */
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import { element } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import type { Gaststand } from '../../gemeinsam/kamera.ts';
import { klick, tonWecken } from './klick.ts';
import { bestellen, gastMerken, grund, melden, stand, zeigt } from './stand.ts';

const FLUG_MS = 650;

/** Turns the camera towards a place on the screen, given in fractions of it. */
function neigen(x: number, y: number): void {
  // The listeners stay on for the life of the page, so movements on other screens end here.
  if (!zeigt('start')) return;
  // The middle, 0.5 and 0.5, gives 1deg and 0deg; the edges reach 6 to -4deg and -9 to 9deg.
  element('karton').style.transform = `rotateX(${6 - 10 * y}deg) rotateY(${18 * x - 9}deg)`;
}

async function nehmen(weiter: () => void): Promise<void> {
  const knopf = element<HTMLButtonElement>('nehmen');
  knopf.disabled = true;
  // Has to come before the first await, while the touch still counts; the click sounds only after
  // the answer.
  tonWecken();
  try {
    const name = element<HTMLInputElement>('name').value.trim();
    const angaben = { name, gast: stand.gast };
    const kamera = await bestellen<Gaststand>('/gast', angaben);
    stand.kamera = kamera;
    gastMerken(kamera.gast ?? '');
    klick(0.4);
    element('start').classList.add('genommen');
    await warten(FLUG_MS);
    weiter();
    element('start').classList.remove('genommen');
  } catch (fehler) {
    melden(grund(fehler), 4000);
  } finally {
    // Runs after a failure too, so the guest can try again.
    knopf.disabled = false;
  }
}

export function startAnschliessen(weiter: () => void): void {
  element('start').onsubmit = (ereignis) => {
    // Without this the browser would submit the form itself and load the page anew.
    ereignis.preventDefault();
    nehmen(weiter);
  };
  window.addEventListener('pointermove', ({ clientX, clientY }) =>
    neigen(clientX / innerWidth, clientY / innerHeight),
  );
  window.addEventListener('deviceorientation', ({ beta, gamma }) => {
    // Devices without the sensor may report null.
    if (beta === null || gamma === null) return;
    // A gamma of -30 to 30 and a beta of 20 to 80 degrees become 0 to 1; steeper angles stay at
    // the edge.
    neigen(klemmen((gamma + 30) / 60, 0, 1), klemmen((beta - 20) / 60, 0, 1));
  });
}
