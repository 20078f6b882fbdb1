import { existsSync } from 'node:fs';
import { hostname } from 'node:os';
import type { Box } from '../box.ts';
import { veraltet } from '../einstellungen/laden.ts';
import { BILD_WIRTE, ZENTRALE } from '../gemeinsam/konfiguration.ts';

/** The cloud gallery of the running event; empty until the first upload after a start. */
export interface Wolke {
  event: string;
  token: string;
  galerieUrl: string;
  qrGesendet: boolean;
}

/** A photo that still has to reach the cloud gallery. */
export interface Wartender {
  name: string;
  mime: string;
  zeit: string;
  /** The party whose gallery it belongs to; older entries lack it. */
  event?: string;
}

/** What the link to the central service remembers between two calls. */
export interface Zentralstand {
  wolke: Wolke;
  /** Oldest first. Replaced as a whole, never changed inside. */
  warteschlange: readonly Wartender[];
  readonly puls: {
    laeuft: boolean;
    ruhtBis: number;
    gebremst: number;
    /** When the central service last accepted a pulse; 0 before the first. */
    zeit: number;
    /** Why it refused the last one; empty when it did not. */
    grund: string;
  };
  /** The address below which the central service answers. */
  zentraleBasis(): string;
  fernwartungErlaubt(): boolean;
  /** This box's id in the fleet list. */
  fernBoxId(): string;
  webseiteBildFehlt(name: string, adresse: unknown): boolean;
  webseiteBilderFehlend(bilder: unknown): [name: string, adresse: string][];
}

const BILDNAME = /^webseite-[\w.-]{1,110}\.(jpg|png|webp)$/;

export function zentralstand({
  daten,
  settings,
  auskunft,
  sobaldOffen,
}: Pick<Box, 'daten' | 'settings' | 'auskunft' | 'sobaldOffen'>): Zentralstand {
  const WARTE_DATEI = daten.pfad('config', 'wolke-warteschlange.json');
  const gelesen = daten.loadJson<unknown>(WARTE_DATEI, []);
  const liste: (Wartender & { gesichter?: unknown })[] = (
    Array.isArray(gelesen) ? gelesen : []
  ).filter((eintrag) => eintrag?.name);
  // Older versions kept face features with the queue; they never leave the box with an upload.
  const altbestand = liste.some((eintrag) => 'gesichter' in eintrag);

  const stand: Zentralstand = {
    wolke: { event: '', token: '', galerieUrl: '', qrGesendet: false },
    warteschlange: liste.map(({ gesichter: _, ...eintrag }) => eintrag),
    puls: { laeuft: false, ruhtBis: 0, gebremst: 0, zeit: 0, grund: '' },
    zentraleBasis() {
      const url = settings.melden.url.trim();
      const gilt = /^https?:\/\//i.test(url) && !veraltet(url);
      return (gilt ? url : ZENTRALE).replace(/\/api\/box\/melden\/?$/, '');
    },
    fernwartungErlaubt: () => settings.fernwartung?.erlaubt !== false,
    fernBoxId() {
      const rechner = hostname().slice(0, 80).replace(/[<>]/g, '') || 'Box';
      const schluessel = String(settings.melden.key ?? '')
        .trim()
        .toUpperCase();
      return `${schluessel}-${rechner}`.slice(0, 120);
    },
    webseiteBildFehlt(name, adresse) {
      if (!BILDNAME.test(name) || typeof adresse !== 'string' || !URL.canParse(adresse)) {
        return false;
      }
      const { protocol, host, pathname } = new URL(adresse);
      return (
        protocol === 'https:' &&
        BILD_WIRTE.includes(host) &&
        pathname.length > 1 &&
        !existsSync(daten.pfad('bilder', name))
      );
    },
    webseiteBilderFehlend(bilder) {
      if (typeof bilder !== 'object' || bilder === null) return [];
      return Object.entries(bilder)
        .slice(0, 200)
        .filter(([name, adresse]) => stand.webseiteBildFehlt(name, adresse));
    },
  };
  if (altbestand) {
    sobaldOffen(() => {
      daten.saveJson(WARTE_DATEI, stand.warteschlange);
      console.log('Warteschlange: Gesichtsmerkmale aus Altbestand entfernt.');
    });
  }
  auskunft.status('warteschlange', () => stand.warteschlange.length);
  return stand;
}
