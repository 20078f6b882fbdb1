import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { lesen } from '../../seite/netz.ts';
import { bildLaden } from './bild.ts';

/** Guests' phones land at the instant camera, or else at the page for joining. */
export const ZUM_MITMACHEN = ['cam', 'join'] as const;

/**
 * Shows the code of the first of these pages that the box has, and tells once it stands there. The box
 * may have changed its address since the last time.
 */
export async function qrLesen(
  bild: HTMLImageElement,
  groesse: number,
  seiten: readonly (keyof Boxinfo['urls'])[],
  gezeigt: () => void,
): Promise<void> {
  const { urls } = await lesen<Boxinfo>('/api/info');
  const ziel = seiten.map((seite) => urls[seite]).find(Boolean);
  const adresse = `/api/qr?size=${groesse}&data=${encodeURIComponent(ziel ?? '')}`;
  if (!ziel || bild.getAttribute('src') === adresse) return;
  bildLaden(bild, adresse).then(gezeigt, () => {});
}
