/** How the poster page moves. */
import { zaehle } from '../../seite/schale/bausteine.ts';
import {
  AUSLAUFEND,
  einziehen,
  hereinkommen,
  nachDemBereiten,
  PENDELND,
  SPAETESTENS_MS,
  ueberLinie,
} from './bewegung.ts';

const alle = <T extends Element = HTMLElement>(auswahl: string) =>
  document.querySelectorAll<T>(auswahl);

/** Lines that rise out of their own box, one after the other. */
const aufsteigen = (zeilen: Iterable<Element>, sekunden: number, nach: number): Animation[] =>
  [...zeilen].map((zeile, i) =>
    zeile.animate([{ offset: 0, translate: '0 112%' }], {
      duration: sekunden * 1000,
      delay: (nach + 0.12 * i) * 1000,
      easing: AUSLAUFEND,
      fill: 'backwards',
    }),
  );

/**
 * Coming in and drifting both move `translate`, while the pointer sets `transform`; CSS applies
 * the two one after the other, so neither overwrites the other.
 */
function flug(): void {
  const drucke = alle('.fl');
  const treiben = [...drucke].map((druck, i) => {
    einziehen(druck, { tiefer: 40, groesse: 0.85, sekunden: 1.1, nach: 1.3 + 0.15 * i });
    // Added to the movement of coming in instead of replacing it. The third print drifts 26px in
    // 3.6 seconds, further and slower than those before it.
    return druck.animate([{ translate: '0 0' }, { translate: `0 ${14 + 6 * i}px` }], {
      duration: (2.6 + 0.5 * i) * 1000,
      composite: 'add',
      direction: 'alternate',
      easing: PENDELND,
      iterations: Number.POSITIVE_INFINITY,
    });
  });
  window.addEventListener('pointermove', ({ clientX, clientY }) => {
    const dx = clientX / window.innerWidth - 0.5;
    const dy = clientY / window.innerHeight - 0.5;
    // The third print follows in both directions, so it stops drifting by itself.
    treiben[2]?.cancel();
    // Measured from the window's middle, where all shifts are 0. At the right edge dx is 0.5,
    // which moves the first print 13px along and the second 9px against the pointer.
    for (const [i, [x, y]] of [
      [26 * dx, 0],
      [-18 * dx, 0],
      [14 * dx, 10 * dy],
    ].entries()) {
      const druck = drucke[i];
      if (druck) druck.style.transform = `translate(${x}px, ${y}px)`;
    }
  });
}

function zahlen(): void {
  ueberLinie(alle('.nums b[data-count]'), 90, (erreicht) => {
    for (const zahl of erreicht as HTMLElement[]) {
      const { count, prefix, suffix = '' } = zahl.dataset;
      const text = (n: number) => `${prefix ? '<' : ''}${Math.round(n)}${suffix}`;
      zaehle(zahl, Number(count), text, 1400);
    }
  });
}

/** The last lines wait from the moment they come into view until they are well in it. */
function poster(): void {
  // Shared by the two watchers and the timer. Emptying it while playing means that whoever comes
  // first starts the lines, and a later call finds none.
  const wartende: Animation[] = [];
  const los = () => {
    for (const zeile of wartende.splice(0)) zeile.play();
  };
  ueberLinie(alle('.poster'), 100, () => {
    wartende.push(...aufsteigen(alle('.poster .ln > i'), 1, 0));
    // Held at their start, the lines stay 112 percent lower, as their fill also covers the time
    // before they run.
    for (const zeile of wartende) zeile.pause();
    setTimeout(los, SPAETESTENS_MS);
  });
  // Put off by a timer, since after a jump this watcher may report before the one that fills the
  // list.
  ueberLinie(alle('.poster'), 70, () => nachDemBereiten(los));
}

/**
 * The opening runs by fixed delays: tags at 0.85 seconds, headline from 0.9, prints from 1.3, the
 * text below from 1.5. What follows further down waits for scrolling.
 */
export function plakatbewegung(): void {
  aufsteigen(alle('.hero h1 .ln > i'), 1.05, 0.9);
  for (const tag of alle('.hero .tag')) einziehen(tag, { tiefer: 18, sekunden: 0.7, nach: 0.85 });
  for (const [i, teil] of alle('.hero .sub .rv').entries()) {
    einziehen(teil, { tiefer: 26, sekunden: 0.8, nach: 1.5 + 0.12 * i });
  }
  flug();
  hereinkommen(alle('section .rv, .nums > div, .vl-zeilen > div'), 88, 0.09, {
    tiefer: 34,
    sekunden: 0.75,
  });
  poster();
  zahlen();
}
