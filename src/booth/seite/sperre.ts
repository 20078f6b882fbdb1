/** What a booth says whose version must no longer be used. */
import type { Boxstatus } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { holen } from '../../seite/netz.ts';
import { show } from './schirme.ts';
import { booth, boxGesperrt } from './stand.ts';
import { anStation } from './stationen.ts';
import { L } from './texte.ts';

/**
 * Fetches the box's status into the shared state and shows the lock screen if that state locks the
 * booth. The sentence is written whenever that screen shows or the language changes, so the state
 * must be set before show() for the version number to be current.
 */
function textSetzen(): void {
  const version = booth.UPDATE_STAND?.version;
  element('sperrText').textContent =
    L('Diese Box läuft mit einer Fassung, die nicht mehr verwendet werden darf.') +
    (version ? ` ${L(`Aktuell ist ${version}.`)}` : '');
}
anStation('sprache', textSetzen);
anStation('schirm', (id) => id === 'sperrScreen' && textSetzen());

export const updateStandHolen = ersetzbar('updateStandHolen', async (): Promise<void> => {
  const stand = await holen<Boxstatus>('/api/status');
  // Without an answer the state as known stays.
  if (stand) booth.UPDATE_STAND = stand.neueVersion ?? null;
  // Checked even without an answer, so a lock known earlier still brings the screen.
  if (boxGesperrt()) show('sperrScreen');
});
