/** Particles over the live picture. */
import { element } from '../../seite/bau.ts';
import { beiwerk } from './beiwerk.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

anStation('schirm', (id) => {
  const { enabled, stil } = booth.SETTINGS.partikel ?? {};
  const partikel = beiwerk('VelmarisPartikel');
  if (enabled && id === 'liveScreen') partikel?.start(element('liveScreen'), stil || 'konfetti');
  else partikel?.stop();
});
anStation('einstellungen', ({ partikel }) => {
  if (!partikel?.enabled) beiwerk('VelmarisPartikel')?.stop();
});
