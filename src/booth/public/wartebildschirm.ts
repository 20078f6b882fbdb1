/** One large button that leads to the booth; a corner without a mark leads its operator further. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { zierde } from '../../seite/zierde.ts';
import { beiwerk } from '../seite/beiwerk.ts';
import { pinFragen } from '../seite/pinblatt.ts';

const BOOTH = '/booth.html';
const EINSTELLUNGEN = '/einstellungen.html';
const HALTEN_MS = 3000;

const feld = (name: string): HTMLElement => document.querySelector(`[data-feld="${name}"]`)!;

function fusszeile({ attract, whitelabel, brandName }: Settings): string {
  // The operator's own hint goes before everything else, also before the brand.
  if (attract?.hint) return attract.hint;
  return whitelabel ? brandName || '' : 'velmaris';
}

function fuellen(settings: Settings): void {
  const { eventName, brandName, texte, partikel } = settings;
  feld('eventname').textContent = eventName || brandName || '';
  feld('laufband').textContent = fusszeile(settings);
  for (const e of document.querySelectorAll<HTMLElement>('[data-t]')) {
    // An own text of nothing but blanks counts as none, and the page keeps the words it came with.
    const eigener = String(texte?.[e.dataset.t ?? ''] ?? '').trim();
    if (eigener) e.textContent = eigener;
  }
  if (!partikel?.enabled) return;
  zierde('Partikel', () =>
    beiwerk('VelmarisPartikel')?.start(element('animation'), partikel.stil || 'konfetti'),
  );
}

/** Without an answer somebody may have set a PIN, so the box decides. */
let pinGesetzt = true;

document.querySelector('main')!.addEventListener('click', () => location.assign(BOOTH));

const ecke = element('geheim');
let halten: ReturnType<typeof setTimeout> | undefined;
ecke.addEventListener('pointerdown', () => {
  // A second finger would otherwise leave a first timer running that no release could stop any
  // more.
  clearTimeout(halten);
  halten = setTimeout(() => {
    // Read only when the hold is over, so an answer of the box that came in meanwhile still
    // counts.
    if (pinGesetzt) pinFragen(EINSTELLUNGEN);
    else location.assign(EINSTELLUNGEN);
  }, HALTEN_MS);
});
// Whoever lets go or slides off the corner before the three seconds are over gets nowhere.
for (const art of ['pointerup', 'pointerleave', 'pointercancel']) {
  ecke.addEventListener(art, () => clearTimeout(halten));
}

/**
 * This waits after the listeners are in place, so the button and the corner work before the box
 * answers, and also when it doesn't.
 */
const settings = await holen<Settings & { kiosk?: { gesetzt?: boolean } }>('/api/settings');
if (settings) {
  pinGesetzt = settings.kiosk?.gesetzt === true;
  fuellen(settings);
}
