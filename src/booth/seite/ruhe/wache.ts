/** What the booth does when its camera sees somebody come, stay away or leave. */
import { element } from '../../../seite/bau.ts';
import { ersetzbar } from '../../../seite/ersetzbar.ts';
import type { Lage } from '../../public/anwesenheit.ts';
import { beiwerk } from '../beiwerk.ts';
import { cam } from '../live.ts';
import { istAktiv, show } from '../schirme.ts';
import { booth, boxGesperrt, VORSCHAU } from '../stand.ts';
import { anStation } from '../stationen.ts';
import { imLeerlauf } from './bewegung.ts';
import { vonSelbstStarten } from './selbststart.ts';
import { setIdleAds } from './werbung.ts';

/**
 * The order matters: a pause, a lock or the preview gives 'aus' even while the start or attract
 * screen is active. Screens not named here, such as the one with the QR code, give 'aus' as well.
 */
const anwesenheitZustand = ersetzbar('anwesenheitZustand', (): Lage => {
  if (booth.PAUSIERT || boxGesperrt() || VORSCHAU) return 'aus';
  if (istAktiv('attractScreen')) return 'ruhe';
  return istAktiv('startScreen') || istAktiv('liveScreen') ? 'runde' : 'aus';
});

// The dark screen

const UHR_MS = 15_000;
let uhr: ReturnType<typeof setInterval> | undefined;

const standbyUhr = ersetzbar('standbyUhr', (): void => {
  const jetzt = new Date();
  element('standbyUhr').textContent = [jetzt.getHours(), jetzt.getMinutes()]
    .map((zahl) => String(zahl).padStart(2, '0'))
    .join(':');
});

/**
 * Picks the operator's own standby picture first, then the light logo, then the ordinary one. An
 * empty result hides the image.
 */
function standbyBild(): string {
  const { anwesenheit, marke, logo } = booth.SETTINGS;
  const eigenes = anwesenheit?.standby?.bild;
  // Browsers keep files, and the operator may have brought another under this name.
  const seit = Math.round(performance.timeOrigin);
  // The time origin stays the same until the page is loaded again, so one page load keeps one
  // address and the next asks anew.
  if (eigenes) return `/eigene-bilder/${encodeURIComponent(eigenes)}?v=${seit}`;
  return (typeof marke?.logoHell === 'string' && marke.logoHell) || logo || '';
}

const standbyZeigen = ersetzbar('standbyZeigen', (an: boolean): void => {
  const ebene = element('standbyEbene');
  const bild = element<HTMLImageElement>('standbyBild');
  const quelle = standbyBild();
  bild.hidden = !quelle;
  if (quelle) bild.src = quelle;
  ebene.classList.toggle('an', an);
  ebene.setAttribute('aria-hidden', String(!an));
  // Cleared in both directions, so that a second call with true leaves one timer running and not
  // two.
  clearInterval(uhr);
  if (an) {
    // Drawn at once, or the clock would show an old time for up to 15 seconds.
    standbyUhr();
    uhr = setInterval(() => standbyUhr(), UHR_MS);
  }
  // No idle ads while the screen is dark; afterwards they come back only if the booth is still
  // idle.
  setIdleAds(!an && imLeerlauf());
});

// People

const HINWEIS_MS = 6000;
let hinweisEnde: ReturnType<typeof setTimeout> | undefined;

/**
 * With 'hinweis' the attract screen is only marked for six seconds, and a new sighting starts that
 * time afresh. Any other setting tries to start a round, which vonSelbstStarten() may refuse.
 */
function jemandDa(): void {
  if (booth.SETTINGS.anwesenheit?.start !== 'hinweis') {
    vonSelbstStarten();
    return;
  }
  const { classList } = element('attractScreen');
  classList.add('jemand-da');
  clearTimeout(hinweisEnde);
  hinweisEnde = setTimeout(() => classList.remove('jemand-da'), HINWEIS_MS);
}

let gestartet = false;

/**
 * Runs at every change of the settings but starts the watch only once; later values reach it
 * through the einstellungen getter. When presence is switched off during standby, it wakes the
 * booth first.
 */
const anwesenheitEinrichten = ersetzbar('anwesenheitEinrichten', (): void => {
  const wache = beiwerk('VelmarisAnwesenheit');
  if (!wache) return;
  if (!booth.SETTINGS.anwesenheit?.enabled) {
    if (wache.imStandby()) wache.wecken('tipp');
    return;
  }
  if (gestartet) return;
  gestartet = true;
  wache.start({
    video: cam,
    einstellungen: () => booth.SETTINGS.anwesenheit,
    zustand: () => anwesenheitZustand(),
    an: jemandDa,
    ruhe: () => show('attractScreen'),
    standby: (an) => standbyZeigen(an),
  });
});

anStation('einstellungen', () => anwesenheitEinrichten());

// What wakes the booth

const wecken = (wodurch: 'tipp' | 'bewegung') => beiwerk('VelmarisAnwesenheit')?.wecken(wodurch);

/**
 * Never below 9: a threshold of 5 becomes 9, 20 stays 20, and a missing, zero or unreadable one
 * becomes 12.
 */
const anwesenheitWeckSchwelle = ersetzbar('anwesenheitWeckSchwelle', (): number =>
  Math.max(9, Number(booth.SETTINGS.bewegungsstart?.schwelle) || 12),
);

anStation('bewegung', (ausschlag) => {
  if (ausschlag > anwesenheitWeckSchwelle()) wecken('bewegung');
});
// The remote control has started a round.
anStation('schirm', (id) => {
  if (id !== 'attractScreen' && id !== 'pausenScreen') wecken('tipp');
});

export function wacheVerdrahten(): void {
  // In the capture phase, so that an element that stops the event further down cannot keep the
  // booth from waking.
  for (const art of ['pointerdown', 'keydown']) {
    document.addEventListener(art, () => wecken('tipp'), { capture: true });
  }
  element('standbyEbene').addEventListener('click', (e) => e.stopPropagation());
}
