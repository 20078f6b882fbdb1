/** A version that must no longer be used takes no new guests. */
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { holen } from '../../seite/netz.ts';
import { show } from './schirme.ts';
import { booth, type NeueVersion } from './stand.ts';
import { L } from './texte.ts';

export const boxGesperrt = (): boolean => booth.UPDATE_STAND?.gesperrt === true;

export function sperrTextSetzen(): void {
  const version = booth.UPDATE_STAND?.version;
  element('sperrText').textContent =
    L('Diese Box läuft mit einer Fassung, die nicht mehr verwendet werden darf.') +
    (version ? ` ${L(`Aktuell ist ${version}.`)}` : '');
}

export function sperreZeigen(): void {
  sperrTextSetzen();
  show('sperrScreen');
}

export const updateStandHolen = ersetzbar('updateStandHolen', async (): Promise<void> => {
  const stand = await holen<{ neueVersion?: NeueVersion | null }>('/api/status');
  // Without an answer the state as known stays.
  if (stand) booth.UPDATE_STAND = stand.neueVersion ?? null;
  if (boxGesperrt()) sperreZeigen();
});
