/** A changer of screens, parts that glide in, and decoration that drifts with scrolling. */
import { bewegungRuht, bildlauf } from '../../../seite/leinwand.ts';
import { beiSicht } from '../seite/sicht.ts';

document.documentElement.classList.add('js-an');

const WECHSEL_MS = 5000;
const SPAETESTENS_MS = 2500;
const KANDIDATEN = '.mk-kopf, .mk-schritt, .mk-karte, .mk-text, .schau, .vorlagenwand, .mk-frage';
const ruhe = bewegungRuht();
const sicht = 'IntersectionObserver' in window;

/**
 * Pictures and buttons belong together by their position, so a differing count, or a single
 * picture, leaves everything as it is.
 */
function wechsler(schau: HTMLElement): void {
  const bilder = schau.querySelectorAll('.schau-bild');
  const knoepfe = schau.querySelectorAll('.schau-waehler button');
  if (bilder.length < 2 || knoepfe.length !== bilder.length) return;
  let jetzt = 0;
  let uhr: ReturnType<typeof setInterval> | undefined;

  const zeige = (i: number) => {
    // Wraps around: with three pictures, the one after index 2 is 0 again.
    jetzt = i % bilder.length;
    for (const [n, bild] of bilder.entries()) bild.classList.toggle('ist-da', n === jetzt);
    for (const [n, knopf] of knoepfe.entries()) {
      knopf.classList.toggle('ist-da', n === jetzt);
      knopf.setAttribute('aria-selected', String(n === jetzt));
    }
  };
  const halten = () => clearInterval(uhr);
  const laufen = () => {
    // Several events can start the timer one after the other; without this, an older interval
    // would run on and could no longer be stopped.
    halten();
    if (!ruhe) uhr = setInterval(() => zeige(jetzt + 1), WECHSEL_MS);
  };

  for (const [n, knopf] of knoepfe.entries()) {
    knopf.addEventListener('focus', halten);
    knopf.addEventListener('click', () => {
      zeige(n);
      halten();
    });
  }
  schau.addEventListener('pointerenter', halten);
  schau.addEventListener('pointerleave', laufen);
  zeige(0);
  if (!sicht) laufen();
  else {
    // One report can hold several changes, and only the latest tells how things stand now. The
    // observer also reports soon after observe(), which gives the first start.
    new IntersectionObserver((stellen) => (stellen.at(-1)?.isIntersecting ? laufen() : halten()), {
      threshold: 0.35,
    }).observe(schau);
  }
}

function auftauchen(kandidaten: readonly HTMLElement[]): void {
  for (const [i, kandidat] of kandidaten.entries()) {
    kandidat.classList.add('auftauchen');
    // Neighbours follow at 0, 70, 140 and 210 ms; the fifth begins at 0 again, so a long list
    // doesn't wait ever longer.
    kandidat.style.transitionDelay = `${(i % 4) * 70}ms`;
  }
  beiSicht(kandidaten, 'ist-da', 0.12, 8);
  // Whatever hasn't been seen by then is shown all the same; for the others the class is already
  // there and nothing changes.
  setTimeout(() => {
    for (const kandidat of kandidaten) kandidat.classList.add('ist-da');
  }, SPAETESTENS_MS);
}

function treiben(elemente: readonly HTMLElement[]): void {
  let geplant = false;
  const rechnen = () => {
    geplant = false;
    for (const element of elemente) {
      // The place without the drift, which would else feed itself.
      const versatz = Number.parseFloat(element.style.getPropertyValue('--p')) || 0;
      const { height, top } = element.getBoundingClientRect();
      // An element whose middle is 300px below the window's middle gets 300 * 0.06 = 18px; at
      // 1200px the 72px are cut to 60.
      const mitte = top - versatz + height / 2 - window.innerHeight / 2;
      const weg = mitte * (Number(element.dataset.parallax) || 0.06);
      element.style.setProperty('--p', `${Math.min(60, Math.max(-60, weg)).toFixed(1)}px`);
    }
    return false;
  };
  const planen = () => {
    // Many events until the next calculation ask for just one. This relies on bildlauf calling
    // rechnen later: if it ran within this call, the flag would stay set and nothing would be
    // planned again.
    if (!geplant) bildlauf('parallax', rechnen);
    geplant = true;
  };
  for (const ereignis of ['scroll', 'resize']) {
    window.addEventListener(ereignis, planen, { passive: true });
  }
  planen();
}

document.querySelectorAll<HTMLElement>('.schau').forEach(wechsler);
const kandidaten = [...document.querySelectorAll<HTMLElement>(KANDIDATEN)];
// Without motion or an observer the elements never get the class they would have to be freed from.
if (kandidaten.length > 0 && !ruhe && sicht) {
  auftauchen(kandidaten);
  const treibend = [...document.querySelectorAll<HTMLElement>('[data-parallax]')];
  if (treibend.length > 0) treiben(treibend);
}
