import { nachKennung } from '../../../cockpit/seite/schluessel.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import { vergebenerName } from '../../../gemeinsam/eventname.ts';
import { holen } from '../../../seite/netz.ts';
import { rohFotos } from '../rohfotos.ts';

const MUSTER = 4;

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
  await nachKennung();
  const [roh, fotos, gilt] = await Promise.all([
    // On a finished card there is the sheet already, with the names of its party.
    rohFotos(MUSTER),
    holen<Foto[]>('/api/photos?feier=letzte'),
    // With the running party's name: its sheets are what prints now.
    holen<Partial<Settings>>('/api/settings?nur=eventName,logo,tagline'),
  ]);
  const { eventName, logo, tagline = '' } = gilt ?? {};
  const fertige = (fotos ?? []).filter(({ type }) => type === 'image').slice(0, MUSTER);
  return {
    fotos: roh.length > 0 ? roh : fertige.map(({ url }) => url),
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
