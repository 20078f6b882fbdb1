import { qrBild } from '../../../../seite/qr.ts';
import { skriptLaden } from '../../../../seite/skript.ts';
import { imKonto } from '../../konto.ts';

declare global {
  interface Window {
    /** Draws codes in the account, where no box does. */
    VLQR?: { svg(text: string): string };
  }
}

/** The account's own drawing of codes; without it, the box draws them. */
export async function qrVorbereiten(): Promise<void> {
  if (imKonto && !window.VLQR) await skriptLaden('/ui/qr.js').catch(() => {});
}

export function qrQuelle(text: string): string {
  const svg = imKonto && window.VLQR?.svg(text);
  return svg ? `data:image/svg+xml,${encodeURIComponent(svg)}` : qrBild(text, 264);
}
