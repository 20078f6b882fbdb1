/** The box's own window that nobody sees: it describes the faces of the pictures that the server names. */
import { bildLaden } from '../../seite/bild.ts';
import type { Merkmal } from '../gemeinsam/merkmal.ts';
import { VlGesichtSF } from './gesicht-sface.ts';

export interface Rechnung {
  modell: string;
  /** Faces by picture name; `null` for a picture that could not be read. */
  gesichter: Record<string, Merkmal[] | null>;
}

async function vlRechne(namen: readonly string[], schluessel: string): Promise<Rechnung> {
  const modell = await VlGesichtSF.fassung();
  const gesichter: Rechnung['gesichter'] = {};
  for (const name of namen) {
    const adresse = `/api/gesicht-rechner/bild/${encodeURIComponent(name)}?k=${encodeURIComponent(schluessel)}`;
    try {
      gesichter[name] = await VlGesichtSF.merkmale(await bildLaden(adresse), { alle: true });
    } catch (fehler) {
      console.warn(name, fehler);
      gesichter[name] = null;
    }
  }
  return { modell, gesichter };
}

declare global {
  interface Window {
    vlRechne: typeof vlRechne;
  }
}
window.vlRechne = vlRechne;
