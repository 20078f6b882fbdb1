/**
 * A guest who walks away leaves no screen standing: the next one must neither print nor throw away a
 * stranger's photo.
 */
import { element } from '../../../seite/bau.ts';
import { aufnahmeLaeuft } from '../aufnahme.ts';
import { arbeitet } from '../dom.ts';
import { istAktiv, rundeEnde, show } from '../schirme.ts';
import { boothSprache } from '../sprache.ts';
import { booth } from '../stand.ts';
import { anStation } from '../stationen.ts';
import { stilleMs, unberuehrtMs } from './bewegung.ts';

const GEDULD_S = 90;
/** Dancers and party lights move all evening: without a touch they hold a screen for so much longer. */
const HOECHSTENS = 3;
const TAKT_MS = 1000;

/** How long a screen waits for its guest. A time of the operator holds, also a longer one. */
function geduldMs(): number {
  const { teilen, anwesenheit } = booth.SETTINGS;
  if (istAktiv('qrScreen') && Number(teilen?.bleibtSekunden) > 0) return Number.POSITIVE_INFINITY;
  const eigene = anwesenheit?.enabled ? Number(anwesenheit.zurueckS) || 0 : 0;
  return Math.max(GEDULD_S, eigene) * 1000;
}

const ohneGast = (): boolean =>
  istAktiv('attractScreen') || istAktiv('pausenScreen') || istAktiv('sperrScreen');

/** A recording, an upload, a print or a painting ends first, and its result has its time, too. */
const laeuftNoch = (): boolean => aufnahmeLaeuft() || arbeitet() || !element('kiWarten').hidden;

let seit = 0;
anStation('schirm', () => {
  seit = performance.now();
});

function pruefen(): void {
  if (ohneGast()) {
    // Who only tried the other language has left it to somebody else.
    if (unberuehrtMs() > GEDULD_S * 1000) boothSprache.zuruecksetzen();
    return;
  }
  if (laeuftNoch()) seit = performance.now();
  const hier = performance.now() - seit;
  const geduld = geduldMs();
  const wartet = Math.min(stilleMs(), hier) < geduld;
  if (wartet && Math.min(unberuehrtMs(), hier) < HOECHSTENS * geduld) return;
  if (istAktiv('qrScreen')) rundeEnde();
  else show('attractScreen');
}

export const weggangBeobachten = (): unknown => setInterval(pruefen, TAKT_MS);
