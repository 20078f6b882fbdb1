import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import { vergebenerName } from '../../../gemeinsam/eventname.ts';
import { holen } from '../../../seite/netz.ts';

/** What previews are painted with: this box's newest pictures and its event. */
export interface Boxbestand {
  /** Addresses of at most four; drawn guests stand in on a new box. */
  fotos: (string | HTMLCanvasElement)[];
  /** Empty as long as nobody has named the event. */
  event: string;
  logo: string | null;
  tagline: string;
}

async function lesen(): Promise<Boxbestand> {
  const [fotos, gilt] = await Promise.all([
    holen<Foto[]>('/api/photos?feier=letzte'),
    // With the running party's name: its sheets are what prints now.
    holen<Partial<Settings>>('/api/settings?nur=eventName,logo,tagline'),
  ]);
  const { eventName, logo, tagline = '' } = gilt ?? {};
  return {
    fotos: (fotos ?? [])
      .filter(({ type }) => type === 'image')
      .slice(0, 4)
      .map(({ url }) => url),
    event: vergebenerName(eventName),
    logo: logo || null,
    tagline,
  };
}

let bestand: Promise<Boxbestand> | undefined;

/** Read once for both tabs, and again on request. */
export function boxbestand(neu = false): Promise<Boxbestand> {
  if (!bestand || neu) bestand = lesen();
  return bestand;
}
