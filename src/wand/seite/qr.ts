import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { lesen } from '../../seite/netz.ts';
import { bildLaden } from './bild.ts';

/** Guests' phones land at the instant camera, or else at the page for joining. */
export const ZUM_MITMACHEN = ['cam', 'join'] as const;

/** A box often joins the guests' Wi-Fi after its start, and codes must lead to where it is then. */
const NACHSEHEN_MS = 60_000;

/**
 * Shows the code of the first of these pages that the box has, and tells whenever a new one stands
 * there. Answers how to read it at once.
 */
export function qrCode(
  bild: HTMLImageElement,
  groesse: number,
  seiten: readonly (keyof Boxinfo['urls'])[],
  gezeigt: () => void,
): () => Promise<void> {
  async function qrLesen() {
    const { urls } = await lesen<Boxinfo>('/api/info');
    const ziel = seiten.map((seite) => urls[seite]).find(Boolean);
    const adresse = `/api/qr?size=${groesse}&data=${encodeURIComponent(ziel ?? '')}`;
    if (!ziel || bild.getAttribute('src') === adresse) return;
    // A code that did not come is asked for anew when the page looks again.
    bildLaden(bild, adresse).then(gezeigt, () => bild.removeAttribute('src'));
  }
  setInterval(() => qrLesen().catch(() => {}), NACHSEHEN_MS);
  return qrLesen;
}
