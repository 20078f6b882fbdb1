import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { lesen } from '../../seite/netz.ts';

/** Guests' phones land at the instant camera, or else at the page for joining. */
export const ZUM_MITMACHEN = ['cam', 'join'] as const;

/** Each page with the offer to guests that it belongs to. */
const ANGEBOT = { cam: 'guestUpload', join: 'guestUpload', gallery: 'gallery' } as const;

/** A box often joins the guests' Wi-Fi after its start, and codes must lead to where it is then. */
const NACHSEHEN_MS = 60_000;

/**
 * Shows the code of the first of these pages that the box has, and tells whenever a new one stands
 * there, or none because the operator doesn't offer that page. Answers how to read it at once.
 */
export function qrCode(
  bild: HTMLImageElement,
  groesse: number,
  seiten: readonly (keyof typeof ANGEBOT)[],
  zeigen: (da: boolean) => void,
): () => Promise<void> {
  async function qrLesen() {
    const [{ urls }, { offer }] = await Promise.all([
      lesen<Boxinfo>('/api/info'),
      lesen<Partial<Settings>>('/api/settings?nur=offer'),
    ]);
    const seite = seiten.find((eine) => urls[eine]);
    if (!seite) return;
    if (offer?.[ANGEBOT[seite]] === false) {
      bild.removeAttribute('src');
      return zeigen(false);
    }
    const adresse = `/api/qr?size=${groesse}&data=${encodeURIComponent(urls[seite])}`;
    if (bild.getAttribute('src') === adresse) return;
    bild.onload = () => zeigen(true);
    bild.src = adresse;
  }
  setInterval(() => qrLesen().catch(() => {}), NACHSEHEN_MS);
  return qrLesen;
}
