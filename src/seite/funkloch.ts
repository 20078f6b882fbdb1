/**
 * What a phone missed in a dead spot comes by itself once the box answers again. This stands in the
 * head of all pages for guests and walls: a file that brings it could be missed as well.
 */
import { warten } from './bereit.ts';
import { frist } from './frist.ts';

const PULS_MS = 2000;
const GEDULD_MS = 4000;

const boxAntwortet = (): Promise<boolean> =>
  fetch('/api/version', { cache: 'no-store', signal: frist(GEDULD_MS) }).then(
    ({ ok }) => ok,
    () => false,
  );

/** All that is missing waits for the same answer. */
let rueckkehr: Promise<void> | undefined;
async function abwarten(): Promise<void> {
  while (!(await boxAntwortet())) await warten(PULS_MS);
  rueckkehr = undefined;
}

/** How long each waits before its next try. What is damaged, the box delivers in vain: less and less often. */
const pausen = new WeakMap<EventTarget, number>();

async function nachholen(medium: HTMLImageElement | HTMLVideoElement): Promise<void> {
  const pause = pausen.get(medium) ?? PULS_MS;
  pausen.set(medium, 2 * pause);
  await warten(pause);
  rueckkehr ??= abwarten();
  await rueckkehr;
  const film = medium instanceof HTMLVideoElement;
  const fehlt = film ? medium.error : medium.complete && medium.naturalWidth === 0;
  const adresse = medium.getAttribute('src');
  if (!fehlt || !adresse || !medium.isConnected) return;
  const { currentTime = 0, paused = true } = film ? medium : {};
  // Told the same address again, an iPhone shows what it has of the picture: nothing.
  medium.removeAttribute('src');
  medium.setAttribute('src', adresse);
  if (!film) return;
  medium.currentTime = currentTime;
  if (!paused) medium.play().catch(() => {});
}

/** Without one of its scripts or stylesheets a page never begins, and nobody has done anything on it. */
async function neuBeginnen(): Promise<void> {
  const [aufruf] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  // What is missing although the box answers would be missing again.
  if ((await boxAntwortet()) && aufruf?.type === 'reload') return;
  await abwarten();
  location.reload();
}

document.addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLImageElement || target instanceof HTMLVideoElement) {
      void nachholen(target);
      return;
    }
    const teil = (target as Element).matches?.('script, link[rel="stylesheet"]');
    if (teil && document.readyState !== 'complete') void neuBeginnen();
  },
  true,
);
for (const da of ['load', 'loadeddata']) {
  document.addEventListener(da, ({ target }) => void (target && pausen.delete(target)), true);
}
