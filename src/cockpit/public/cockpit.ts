/*
 * Runs the start page: each new judgement of the box redraws the headline, the hints, the check,
 * the review and today's view, and may switch the tab. Refreshes only ask for new data; the
 * drawing happens in the listener registered with beiAenderung, which therefore is set up before
 * the first refresh. Once somebody has picked a tab, the content keeps changing but the tab stays.
 */
import { bau, element } from '../../seite/bau.ts';
import { nurTafel, reiterVerbinden } from '../../seite/reiterleiste.ts';
import { betreiberSchluessel } from '../../seite/schluessel.ts';
import { solangeSichtbar } from '../seite/frisch.ts';
import { aufnahmenVon, heuteVon } from '../seite/mitdenken/lage.ts';
import { beiAenderung, laden } from '../seite/mitdenken/mitdenken.ts';
import { alsBetreiber } from '../seite/schluessel.ts';
import { boxenZaehlen } from '../seite/start/boxen.ts';
import { eventCheck } from '../seite/start/check.ts';
import { heuteZeigen } from '../seite/start/heute.ts';
import { rueckblickZeigen } from '../seite/start/rueckblick.ts';
import { schnellwege } from '../seite/start/schnellwege.ts';
import { lageWorte } from '../seite/start/worte.ts';
import { zuTun } from '../seite/start/zu-tun.ts';
import { zeichen } from '../seite/symbole.ts';
import { warnbandZeigen } from '../seite/warnband.ts';
import { HuelleCockpit } from './ui/huelle.ts';
import '../../druck/public/ui/probedruck.ts';
import './ui/startklar.ts';

HuelleCockpit({ titel: 'Start', beiwerk: 'Was jetzt zählt' });

const TAKT = 15_000;
const BOXEN_TAKT = 60_000;

/**
 * Tabs and panels share one order, and the three indices below it point into both. A new tab has
 * to be added in all three places.
 */
const reiter = ['rHeute', 'rCheck', 'rRueck'].map((id) => element(id));
const tafeln = ['tafelHeute', 'tafelCheck', 'tafelRueck'].map((id) => element(id));
const [HEUTE, CHECK, RUECKBLICK] = [0, 1, 2];
/** From then on the page never changes the tab by itself. */
let selbstGewaehlt = false;

const reiterZeigen = reiterVerbinden(
  reiter,
  (n) => nurTafel(tafeln, n),
  () => {
    selbstGewaehlt = true;
  },
);
element('bereitKnopf').addEventListener('click', () => {
  reiter[CHECK]?.click();
  reiter[CHECK]?.focus();
});

element('startKnopf').prepend(zeichen('kamera'));
element('startKnopf').addEventListener('click', (e) => {
  // With one of these keys the browser opens the link in its own way.
  if (!window.VLStartklar || e.ctrlKey || e.metaKey || e.shiftKey) return;
  // Keeps the link from opening as well; the booth is opened by the start function handed over
  // below.
  e.preventDefault();
  window.VLStartklar.zeigen({ start: () => window.open('/booth.html', '_blank', 'noopener') });
});
const buchungenZeigen = schnellwege(element('schnell'));
const zuTunZeigen = zuTun();
const checkZeigen = eventCheck();

beiAenderung((e) => {
  const { titel, text } = lageWorte(e);
  element('lageTitel').textContent = titel;
  element('lageText').textContent = text;
  const tage = element('lageTage');
  // Hidden when there is no day count or it is 0, so the text set next is not seen then.
  tage.hidden = !e.tageBis;
  tage.replaceChildren(
    bau('b', {}, `${e.tageBis}`),
    bau('span', {}, e.tageBis === 1 ? 'Tag' : 'Tage'),
  );

  zuTunZeigen(e.hinweise);
  checkZeigen(e.check);
  rueckblickZeigen(element('tafelRueck'), e.rueckblick);
  heuteZeigen(element('tafelHeute'), e);
  buchungenZeigen(e.quellen.buchungen);

  // Comes after the drawing on purpose: only the choice of tab is skipped.
  if (selbstGewaehlt) return;
  // A party may be on that nobody has planned.
  const ruhig = e.rueckblick && !aufnahmenVon(heuteVon(e.quellen.stats)) ? RUECKBLICK : HEUTE;
  // In a quiet phase the review is shown if there is one and today has no shots yet. A running
  // party goes before the calendar and shows today.
  const nachKalender = { event: HEUTE, vorbereitung: CHECK, ruhe: ruhig }[e.phase];
  reiterZeigen(e.laeuft ? HEUTE : nachKalender);
});

const auffrischen = () =>
  laden(true).catch(() => {
    element('lageText').textContent =
      'Die Box antwortet gerade nicht. Die Seite versucht es weiter.';
  });

warnbandZeigen();
auffrischen();
// Half of what this page tells is the operator's alone: another device is asked for the key.
const bekannter = betreiberSchluessel();
// The first refresh is already under way with the old key, so a second one is needed only if this
// request has brought a different key. A refusal changes nothing.
alsBetreiber('/api/befehl/pruefen').then(
  () => {
    if (betreiberSchluessel() !== bekannter) auffrischen();
  },
  () => {},
);
solangeSichtbar(TAKT, auffrischen);
boxenZaehlen(element('boxenOnline'));
solangeSichtbar(BOXEN_TAKT, () => boxenZaehlen(element('boxenOnline')));
