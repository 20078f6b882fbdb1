/** Brings the whole page into line with the settings, as often as they change. */
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { beiwerk } from './beiwerk.ts';
import { booth } from './stand.ts';
import { passieren } from './stationen.ts';
import { texteAnwenden } from './texte.ts';

export const applySettings = ersetzbar('applySettings', (): void => {
  // First: some features write their own words over these.
  texteAnwenden();
  if (booth.SETTINGS.texte) beiwerk('VelmarisI18n')?.setEigene(booth.SETTINGS.texte);
  passieren('einstellungen', booth.SETTINGS);
});
