/*
 * Keeps every page that was once visited, for the moments in which the box does not answer. The
 * network always comes first; the server writes the version into the cache's name, so an update
 * begins with an empty one.
 */

interface Arbeiter extends EventTarget {
  skipWaiting(): Promise<void>;
  clients: { claim(): Promise<void> };
}
interface Lebensereignis extends Event {
  waitUntil(arbeit: Promise<unknown>): void;
}
interface Abruf extends Lebensereignis {
  readonly request: Request;
  respondWith(antwort: Promise<Response>): void;
}

const arbeiter = self as unknown as Arbeiter;
const CACHE = 'velmaris-__VL_FASSUNG__';
const KERN = [
  '/',
  '/index.html',
  '/ui/layout.css',
  '/booth.html',
  '/mosaic.html',
  '/cam.html',
  '/gallery.html',
  '/style.css',
  '/icon-192.png',
  '/manifest.webmanifest',
  '/booth.webmanifest',
  '/schrift/schrift.css',
  '/schrift/anton-latin.woff2',
  '/schrift/fraunces-latin.woff2',
  '/schrift/grotesk-latin.woff2',
];
/** Answers of the server itself, and files too large, too private or too often the same to keep. */
const VORBEI = ['/api', '/ws', '/photos', '/downloads', '/gesicht/', '/erneut/'];

/** A browser refuses an answer that was redirected when it opens a page offline. */
async function unumgeleitet(antwort: Response): Promise<Response> {
  if (!antwort.redirected) return antwort;
  return new Response(await antwort.blob(), { status: antwort.status, headers: antwort.headers });
}

const darfBleiben = (antwort: Response) =>
  antwort.status === 200 && !/no-store/i.test(antwort.headers.get('Cache-Control') ?? '');

/**
 * Keeps all of these addresses, or none when one of them fails. An operator's brand stands in some of
 * them, which are always asked for anew.
 */
async function alleHolen(pfade: string[]): Promise<void> {
  const cache = await caches.open(CACHE);
  const antworten = await Promise.all(pfade.map((pfad) => fetch(pfad, { cache: 'reload' })));
  if (!antworten.every(({ status }) => status === 200)) return;
  await Promise.all(
    antworten.map(async (antwort, i) => {
      if (darfBleiben(antwort)) await cache.put(pfade[i]!, await unumgeleitet(antwort));
    }),
  );
}

/** The offline page stands by itself: it has to be there even when a core page is missing. */
async function vorratAnlegen(): Promise<void> {
  await Promise.allSettled([alleHolen(['/offline.html']), alleHolen(KERN)]);
}

async function aufbewahren(anfrage: Request, antwort: Response): Promise<void> {
  const cache = await caches.open(CACHE);
  await cache.put(anfrage, await unumgeleitet(antwort));
}

async function ausDemCache(anfrage: Request): Promise<Response> {
  const bekannt = await caches.match(anfrage);
  if (bekannt) return bekannt;
  const istSeite =
    anfrage.mode === 'navigate' || (anfrage.headers.get('Accept') ?? '').includes('text/html');
  return (istSeite && (await caches.match('/offline.html'))) || Response.error();
}

arbeiter.addEventListener('install', (ereignis) => {
  (ereignis as Lebensereignis).waitUntil(vorratAnlegen());
  arbeiter.skipWaiting();
});

arbeiter.addEventListener('activate', (ereignis) => {
  async function aufraeumen() {
    const alte = (await caches.keys()).filter((name) => name !== CACHE);
    await Promise.all(alte.map((name) => caches.delete(name)));
    await arbeiter.clients.claim();
  }
  (ereignis as Lebensereignis).waitUntil(aufraeumen());
});

arbeiter.addEventListener('fetch', (e) => {
  const ereignis = e as Abruf;
  const { request } = ereignis;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== 'GET' || origin !== location.origin || request.headers.has('range'))
    return;
  if (VORBEI.some((pfad) => pathname.startsWith(pfad))) return;

  async function netzZuerst(): Promise<Response> {
    let antwort: Response;
    try {
      antwort = await fetch(request);
    } catch {
      return ausDemCache(request);
    }
    if (darfBleiben(antwort)) {
      ereignis.waitUntil(aufbewahren(request, antwort.clone()).catch(() => {}));
    }
    return antwort;
  }
  ereignis.respondWith(netzZuerst());
});
