/** The operator's slides, over the start screen while nobody is there. */
import { element } from '../../../seite/bau.ts';
import { ersetzbar } from '../../../seite/ersetzbar.ts';
import { beiwerk } from '../beiwerk.ts';
import { istAktiv } from '../schirme.ts';
import { booth } from '../stand.ts';
import { anStation } from '../stationen.ts';
import { imLeerlauf } from './bewegung.ts';

let lauf: { stop(): void } | undefined;

export const setIdleAds = ersetzbar('setIdleAds', (an: boolean): void => {
  const { enabled, slides } = booth.SETTINGS.playlist ?? {};
  const dunkel = element('standbyEbene').classList.contains('an');
  // On every other screen somebody may just hold still: for the photo, or with a phone at the code.
  const will = an && enabled && slides?.length > 0 && !dunkel && istAktiv('attractScreen');
  const ebene = element('adOverlay');
  if (will && !lauf) {
    lauf = beiwerk('VelmarisPlaylist')?.play(ebene, slides);
    ebene.classList.toggle('an', !!lauf);
  } else if (!will && lauf) {
    lauf.stop();
    lauf = undefined;
    ebene.classList.remove('an');
    ebene.replaceChildren();
  }
});

anStation('leerlauf', (leer) => setIdleAds(leer));
for (const station of ['einstellungen', 'schirm'] as const) {
  anStation(station, () => setIdleAds(imLeerlauf()));
}
