/** In one file, so that a visitor's phone fetches it at once. */
import { istSatz } from '../../gemeinsam/pruefen.ts';
import { bau, element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { type LinkAuskunft, linkcode } from '../../vermietung/gemeinsam/link.ts';
import type { Seitendaten } from '../gemeinsam/seitendaten.ts';
import { seitentitel } from '../gemeinsam/vorgabe.ts';
import { imKonto } from '../seite/konto.ts';
import { markieren, zeichnen } from '../seite/zeichnen.ts';

const FEHLT = 'Die Seite ist gerade nicht erreichbar. Bitte später noch einmal versuchen.';
const NOCHMAL_MS = 5000;

const wurzel = element('seite');
const abfrage = new URLSearchParams(location.search);
const vorschau = abfrage.get('vorschau') === '1';

let daten: Seitendaten | undefined;

const fragment = () => location.hash.slice(1);

function rechtSeite(): Seitendaten['recht'] {
  const name = fragment();
  return name === 'impressum' || name === 'datenschutz' ? name : '';
}

/** The place that the address names comes into view; answers whether there is one. */
function zurMarke(): boolean {
  const marke = fragment();
  const ziel = marke && !rechtSeite() && document.getElementById(marke);
  if (ziel) ziel.scrollIntoView();
  return Boolean(ziel);
}

function neuZeichnen(): void {
  if (!daten) return;
  daten.recht = rechtSeite();
  const w = zeichnen(wurzel, daten);
  document.documentElement.classList.remove('ws-gleich');
  document.title = seitentitel(w, daten.betrieb ?? {}, daten.recht);
  document.querySelector<HTMLMetaElement>('meta[name="description"]')!.content = w.texte.unter;
}

async function linkHolen(): Promise<Seitendaten['link']> {
  const code = linkcode(abfrage.get('l'));
  if (vorschau || !code) return null;
  const auskunft = await holen<LinkAuskunft>(`/api/links/${code}/oeffentlich`);
  return istSatz(auskunft) && typeof auskunft.gueltig === 'boolean' ? { ...auskunft, code } : null;
}

/** Where a visitor was who looks at a legal page, and comes back to go on. */
let verlassen = { marke: '', oben: 0 };

addEventListener('hashchange', ({ oldURL }) => {
  if (daten && daten.recht !== rechtSeite()) {
    if (!daten.recht) verlassen = { marke: new URL(oldURL).hash.slice(1), oben: scrollY };
    neuZeichnen();
    const zurueck = !daten.recht && fragment() === verlassen.marke;
    if (zurueck || !zurMarke()) {
      scrollTo({ top: zurueck ? verlassen.oben : 0, behavior: 'instant' });
    }
  } else if (fragment() === 'oben') {
    scrollTo({ top: 0 });
  }
});

// The editor shows this page as its preview, and talks to it.

const melden = (nachricht: { typ: string; id?: string }) =>
  parent.postMessage(nachricht, location.origin);

function vorschauVerbinden(): void {
  addEventListener('message', ({ data, origin }) => {
    if (origin !== location.origin || !istSatz(data)) return;
    if (data.typ === 'vl-webseite' && istSatz(data.daten)) {
      const oben = scrollY;
      daten = { ...daten, ...data.daten, vorschau: true };
      neuZeichnen();
      scrollTo({ top: oben, behavior: 'instant' });
    }
    if (data.typ === 'vl-webseite-zeige') {
      const id = String(data.id);
      if (daten) daten.gewaehlt = id;
      const teil = markieren(wurzel, id);
      // `scrollIntoView` would also move the editor around this frame.
      const rand = Number.parseFloat(getComputedStyle(document.documentElement).scrollPaddingTop);
      const oben = teil && teil.getBoundingClientRect().top + scrollY - (rand || 0);
      if (oben !== undefined) scrollTo({ top: oben });
    }
  });
  wurzel.addEventListener('click', ({ target }) => {
    if (!(target instanceof Element)) return;
    const id = target.closest<HTMLElement>('[data-abschnitt]')?.dataset.abschnitt;
    if (!id || target.closest('a, button, input, textarea, label, summary, select')) return;
    if (daten) daten.gewaehlt = id;
    markieren(wurzel, id);
    melden({ typ: 'vl-webseite-klick', id });
  });
  // Whatever leads away from the page would leave the editor without its preview.
  wurzel.addEventListener(
    'click',
    (ereignis) => {
      const link = ereignis.target instanceof Element && ereignis.target.closest('a');
      if (link && !link.getAttribute('href')?.startsWith('#')) ereignis.preventDefault();
    },
    true,
  );
}

if (vorschau) vorschauVerbinden();

/** Beside the button of the booking form, which works once the data are there. */
function amFormular(text: string): void {
  const meldung = wurzel.querySelector('[data-ws="buchung"] > .ws-meldung');
  if (meldung) meldung.textContent = text;
}

async function laden(nochmal = false): Promise<void> {
  const [antwort, link] = await Promise.all([
    holen<Seitendaten>(imKonto ? '/api/konto/webseite' : '/api/webseite'),
    linkHolen(),
  ]);
  // The editor may have been quicker, and what it sent is newer.
  if (daten) return;
  if (antwort) {
    const { pakete = [], artikel = [], ablauf = null } = antwort;
    daten = { ...antwort, pakete, artikel, ablauf, vorschau, link };
    amFormular('');
    neuZeichnen();
    // Who has been reading stays at the place.
    if (!nochmal) zurMarke();
    return;
  }
  document.documentElement.classList.remove('ws-gleich');
  // What the server has drawn can be read all the same.
  if (wurzel.dataset.stand) amFormular(FEHLT);
  else wurzel.replaceChildren(bau('p', { class: 'ws-warten' }, FEHLT));
  setTimeout(laden, NOCHMAL_MS, true);
}

// Phones keep a page for days, and who comes back wants to know how the request stands now.
document.addEventListener('visibilitychange', async () => {
  if (document.hidden || !daten?.anfrageStand) return;
  const antwort = await holen<Seitendaten>('/api/webseite');
  if (!antwort?.anfrageStand) return;
  daten = { ...daten, anfrageStand: antwort.anfrageStand };
  neuZeichnen();
});

laden().finally(() => {
  if (vorschau) melden({ typ: 'vl-webseite-bereit' });
});
