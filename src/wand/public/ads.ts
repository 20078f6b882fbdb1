/** A screen of its own for the operator's slides. */
import '../../animationen/public/playlist.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { umziehen } from '../../gaeste/seite/optik.ts';
import { element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import { leitung } from '../seite/leitung.ts';
import { dauerschirm } from '../seite/schirm.ts';
import { titelEinpassen } from '../seite/titel.ts';

let spieler: { stop(): void } | undefined;
let laufend = '';

function anwenden({ playlist }: Pick<Settings, 'playlist'>) {
  const folien = playlist?.enabled ? playlist.slides : [];
  const neu = JSON.stringify(folien);
  // A change elsewhere is no reason to begin again with the first slide.
  if (neu === laufend) return;
  laufend = neu;
  spieler?.stop();
  element('leer').hidden = folien.length > 0;
  // Without slides it empties the screen.
  spieler = window.VelmarisPlaylist?.play(element('folien'), folien);
}

leitung({
  rolle: 'ads',
  async lesen() {
    umziehen();
    anwenden(await lesen<Pick<Settings, 'playlist'>>('/api/settings?nur=playlist'));
  },
});
document.addEventListener('click', () => {
  document.documentElement.requestFullscreen?.().catch(() => {});
});
titelEinpassen(document.querySelector<HTMLElement>('#leer > h1')!);
dauerschirm();
