import type { Symbolname } from '../../../cockpit/seite/symbole.ts';
import { AUFNAHME } from './aufnahme.ts';
import { EVENT } from './event.ts';
import { ALLES, type Karte, speicherknopf } from './karte.ts';

export interface Bereich {
  id: string;
  name: string;
  symbol: Symbolname;
  /** The second part of the title is emphasised. */
  titel: readonly [string, string];
  satz: string;
  /** Always in sight, above the cards. */
  oben?: () => unknown;
  karten: readonly Karte[];
}

/** The sections, in the order of the menu, each with its cards in the order of the page. */
export const BEREICHE: Readonly<Record<string, readonly Bereich[]>> = {
  Betrieb: [
    {
      id: 'event',
      name: 'Event',
      symbol: 'stern',
      titel: ['Dein ', 'Event.'],
      satz: 'Name, Aufnahme-Modi und was auf den großen Bildschirmen passiert.',
      oben: () => speicherknopf(ALLES),
      karten: EVENT,
    },
    {
      id: 'aufnahme',
      name: 'Aufnahme',
      symbol: 'kamera',
      titel: ['Die ', 'Aufnahme'],
      satz: 'Woher das Bild kommt und was mit ihm passiert, bevor der Gast es sieht.',
      karten: AUFNAHME,
    },
  ],
};

export const ALLE_BEREICHE = Object.values(BEREICHE).flat();

export const kartenVon = ({ karten }: Bereich) => karten.filter(({ da }) => da?.() ?? true);
