/**
 * What a phone missed in a dead spot comes by itself once the box answers again. This stands in the
 * head of all pages for guests and walls: a file that brings it could be missed as well.
 */
import { warten } from './bereit.ts';
import { erneut } from './erneut.ts';
import { frist } from './frist.ts';

const PULS_MS = 2000;
const GEDULD_MS = 4000;

const antwortet = (adresse: string): Promise<boolean> =>
  fetch(adresse, { method: 'HEAD', cache: 'no-store', signal: frist(GEDULD_MS) }).then(
    ({ ok }) => ok,
    () => false,
  );

/** All that is missing waits for the same answer. */
let rueckkehr: Promise<void> | undefined;
async function abwarten(): Promise<void> {
  while (!(await antwortet('/api/version'))) await warten(PULS_MS);
  rueckkehr = undefined;
}

/** How long each waits before its next try. What is damaged, the box delivers in vain: less and less often. */
const pausen = new WeakMap<EventTarget, number>();

async function bisZumNaechstenVersuch(fehlendes: EventTarget): Promise<void> {
  const pause = pausen.get(fehlendes) ?? PULS_MS;
  pausen.set(fehlendes, 2 * pause);
  await warten(pause);
  rueckkehr ??= abwarten();
  await rueckkehr;
}

async function nachholen(medium: HTMLImageElement | HTMLMediaElement): Promise<void> {
  await bisZumNaechstenVersuch(medium);
  const film = medium instanceof HTMLMediaElement;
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

/** No reload takes away what somebody has begun: to write, to speak, to look at pictures. */
let begonnen = false;
for (const ereignis of ['input', 'keydown', 'pointerdown']) {
  document.addEventListener(
    ereignis,
    () => {
      begonnen = true;
    },
    true,
  );
}

// Sent off before the page's own script is there, a form would open the page anew without those words.
document.addEventListener('submit', (ereignis) => ereignis.preventDefault());

/** Without one of its scripts or stylesheets a page never begins: it does once the box delivers that. */
async function neuBeginnen(teil: HTMLScriptElement & HTMLLinkElement): Promise<void> {
  do await bisZumNaechstenVersuch(teil);
  while (!(await antwortet(teil.src || teil.href)));
  const [aufruf] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  // Once is enough, and for what the page doesn't wait for it has begun already.
  if (!begonnen && !teil.async && aufruf?.type !== 'reload') {
    begonnen = true;
    location.reload();
    return;
  }
  const neuer = document.createElement(teil.localName);
  for (const { name, value } of teil.attributes) {
    neuer.setAttribute(name, name === 'src' && teil.type === 'module' ? erneut(value) : value);
  }
  pausen.set(neuer, pausen.get(teil)!);
  teil.replaceWith(neuer);
}

document.addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLImageElement || target instanceof HTMLMediaElement) {
      void nachholen(target);
      return;
    }
    const teil = target as HTMLScriptElement & HTMLLinkElement;
    // What a page fetches later, it misses by itself.
    if (document.readyState === 'complete' && !pausen.has(teil)) return;
    if (teil.matches?.('script, link[rel="stylesheet"]')) void neuBeginnen(teil);
  },
  true,
);
for (const da of ['load', 'loadeddata']) {
  document.addEventListener(da, ({ target }) => void (target && pausen.delete(target)), true);
}
