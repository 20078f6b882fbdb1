/** The operator's way past the guests: the gear or a hidden corner, and his PIN. */
import { DEFAULT_SETTINGS } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau } from '../../seite/bau.ts';
import { senden } from '../../seite/netz.ts';
import { gastFertig } from './aufnahme.ts';
import { blattOeffnen } from './blatt.ts';
import { knopf } from './dom.ts';
import { pinFragen } from './pinblatt.ts';
import { istAktiv } from './schirme.ts';
import { booth, VORSCHAU } from './stand.ts';
import { anStation } from './stationen.ts';

const COCKPIT = 'cockpit.html';

/** Before the box has answered somebody may have set one, so the box decides. */
const pinGesetzt = (): boolean =>
  booth.SETTINGS === DEFAULT_SETTINGS ||
  (booth.SETTINGS.kiosk as { gesetzt?: boolean } | undefined)?.gesetzt === true;

/**
 * With a PIN, `pinFragen` receives both the destination and `gastFertig`. Without one, the page
 * changes only after `gastFertig` has resolved; if that rejects, the booth stays where it is.
 */
export function zumMenue(): void {
  if (pinGesetzt()) pinFragen(COCKPIT, gastFertig);
  else gastFertig().then(() => location.assign(COCKPIT));
}

// The corner

const HALTEN_MS = 3000;
/**
 * Five presses count when the first is at most 3000 ms older than the fifth. Presses at 0, 700,
 * 1400, 2100 and 2800 ms open the menu; were the last at 3100, the first would drop out and four
 * remain.
 */
const TIPPS = 5;
const TIPPS_IN_MS = 3000;

/**
 * `pathLength="1"` lets a dash run from 0 to 1 whatever the radius, and the rotation puts its
 * start at the top.
 */
const RING =
  '<svg viewBox="0 0 84 84"><circle cx="42" cy="42" r="36" pathLength="1" transform="rotate(-90 42 42)"/></svg>';

/**
 * Undefined as long as the gear is the way in; the hint relies on that.
 */
let ecke: HTMLElement | undefined;

function eckeBauen(): HTMLElement {
  const flaeche = bau('div');
  flaeche.id = 'vlpEcke';
  flaeche.setAttribute('aria-hidden', 'true');
  flaeche.innerHTML = RING;

  let tipps: number[] = [];
  let halten: ReturnType<typeof setTimeout> | undefined;
  const loslassen = () => {
    clearTimeout(halten);
    flaeche.classList.remove('haelt');
  };
  // Both ways in end here. Forgetting the presses and stopping the timer first keeps one gesture
  // from opening the menu twice.
  const hinein = () => {
    tipps = [];
    loslassen();
    zumMenue();
  };
  flaeche.addEventListener('pointerdown', (e) => {
    // A finger that slides out of the corner has left it.
    if (flaeche.hasPointerCapture(e.pointerId)) flaeche.releasePointerCapture(e.pointerId);
    const jetzt = performance.now();
    tipps = [...tipps.filter((t) => jetzt - t <= TIPPS_IN_MS), jetzt];
    if (tipps.length >= TIPPS) return hinein();
    // A second finger may press while the first still holds. Its timer must be cleared before
    // `halten` is overwritten, or nothing could stop it any more.
    loslassen();
    flaeche.classList.add('haelt');
    halten = setTimeout(hinein, HALTEN_MS);
  });
  // A touch is captured by the element it began on, so `pointerleave` comes for a sliding finger
  // only because the press gave up that capture.
  for (const art of ['pointerup', 'pointercancel', 'pointerleave']) {
    flaeche.addEventListener(art, loslassen);
  }
  for (const art of ['pointerdown', 'pointerup', 'click']) {
    flaeche.addEventListener(art, (e) => e.stopPropagation());
  }
  document.body.append(flaeche);
  return flaeche;
}

// The hint

const BILD =
  '<svg viewBox="0 0 160 100" aria-hidden="true"><path d="M3 43V13A10 10 0 0 1 13 3h30v40z"/><circle cx="23" cy="23" r="8"/><rect x="3" y="3" width="154" height="94" rx="10"/></svg>';

/** Once in the life of a page; what is not acknowledged comes back with the next. */
let hinweisGezeigt = false;

/** Explains the corner while nobody is in a round. */
function hinweisAnbieten(): void {
  if (!ecke || hinweisGezeigt || booth.SETTINGS.betreiberHinweis === true) return;
  // Tested before `hinweisGezeigt` is set, so a hint that finds another screen or an open sheet
  // gets its chance at the next change of screen.
  if (!istAktiv('attractScreen') || document.querySelector('.blatt[open]')) return;
  hinweisGezeigt = true;
  const bild = bau('div', { class: 'ecken-bild' });
  bild.innerHTML = BILD;
  const verstanden = () => {
    blatt.close();
    // Only this button stores the answer; Escape or a press beside the card just closes. If the
    // request fails, the setting stays unset and the hint returns with the next page.
    senden('/api/settings', 'PUT', { betreiberHinweis: true }).catch(() => {});
  };
  const blatt = blattOeffnen(
    'hinweis-blatt',
    'So kommst du ins Menü',
    bild,
    bau(
      'p',
      {},
      'Das Zahnrad ist ausgeblendet. Halte die ',
      bau('b', {}, 'Ecke oben links 3 Sekunden'),
      ' gedrückt oder tippe dort fünfmal schnell.',
      pinGesetzt()
        ? ' Danach fragt die Box nach der PIN.'
        : ' Tipp: Setze unter System eine Kiosk-PIN, dann kommen Gäste nicht hinein.',
    ),
    bau('div', { class: 'tasten' }, knopf('taste gross', verstanden, 'Verstanden')),
  );
}

/** Gear or corner, as the settings want it. */
export function zugangAnwenden(): void {
  const { betreiberZugang, ohneBetreuer } = booth.SETTINGS;
  const geste = betreiberZugang === 'geste' || ohneBetreuer?.an === true;
  document.body.classList.toggle('vlp-geste', geste);
  if (geste && !VORSCHAU) {
    // May run again with every change of settings: an existing corner is kept, together with the
    // presses it has counted. It has to exist before the hint is offered.
    ecke ??= eckeBauen();
    hinweisAnbieten();
  } else {
    ecke?.remove();
    ecke = undefined;
  }
}

export function zugangVerdrahten(): void {
  document.getElementById('zahnrad')?.addEventListener('click', (e) => {
    e.preventDefault();
    zumMenue();
  });
  anStation('schirm', hinweisAnbieten);
}
