/*
 * Starts the landing page: height reports to a surrounding frame, the opening, confetti at the
 * badge and the tilting cards. The opening must be started before the confetti timer is set,
 * because its answer picks the delay.
 */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { bewegungRuht } from '../../seite/leinwand.ts';
import { holen } from '../../seite/netz.ts';
import { vorlagenschau } from '../demo/seite/vorlagenschau.ts';
import { zugangsanfrage } from '../demo/seite/zugangsanfrage.ts';

const VORSPANN_MS = 2500;

/** Ends the opening, which its own styles play; answers whether it plays at all. */
function vorspann(): boolean {
  const intro = element('intro');
  if (!document.body.classList.contains('intro-on')) return false;
  const ende = () => {
    intro.remove();
    document.body.classList.remove('intro-on');
  };
  // Ends the opening after 2500 ms at the latest; the setting may end it sooner. A second run of
  // ende changes nothing, since node and class are already gone.
  setTimeout(ende, VORSPANN_MS);
  holen<Partial<Settings>>('/api/settings').then((einstellungen) => {
    if (einstellungen?.intro === false) ende();
  });
  return true;
}

/** The cards of the opening turn a little towards the pointer. */
function neigen(): void {
  const buehne = element('stage3d');
  document.addEventListener('mousemove', ({ clientX, clientY }) => {
    const breite = document.body.clientWidth;
    const x = (clientX - breite / 2) / breite;
    const y = (clientY - window.innerHeight / 2) / window.innerHeight;
    // At the centre x and y are 0, giving 8 and -18 degrees; at the right edge x is 0.5, giving
    // -5.
    buehne.style.transform = `rotateX(${8 - 18 * y}deg) rotateY(${-18 + 26 * x}deg)`;
  });
}

/** A frame around the page grows with it. */
function hoeheMelden(): void {
  const melden = () => parent.postMessage({ velmarisHeight: document.body.scrollHeight }, '*');
  window.addEventListener('load', melden);
  window.addEventListener('resize', melden);
  new ResizeObserver(melden).observe(document.body);
}

zugangsanfrage();
hoeheMelden();
const laeuft = vorspann();
// 2600 ms lands just after the opening's 2500.
setTimeout(
  () => window.VelmarisConfetti?.fromEl(element('badge'), { count: 70 }),
  laeuft ? 2600 : 400,
);
if (!bewegungRuht()) neigen();
vorlagenschau();
