/** Particles over the live picture. */
import { element } from '../../seite/bau.ts';
import { beiwerk } from './beiwerk.ts';
import { istAktiv } from './schirme.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

let laeuft = '';

const gewaehlt = (): string => {
  const { enabled, stil } = booth.SETTINGS.partikel ?? {};
  return enabled ? stil || 'konfetti' : '';
};

function zeigen(stil: string): void {
  laeuft = stil;
  const partikel = beiwerk('VelmarisPartikel');
  if (stil) partikel?.start(element('liveScreen'), stil);
  else partikel?.stop();
}

anStation('schirm', (id) => zeigen(id === 'liveScreen' ? gewaehlt() : ''));
anStation('einstellungen', () => {
  // They go on through the countdown, which is no screen of its own: the photo may show them.
  const hier = laeuft !== '' || istAktiv('liveScreen');
  if (hier && gewaehlt() !== laeuft) zeigen(gewaehlt());
});
