/*
 * Gathers the cards of the output section, of which only the one for the photo finder is described
 * here.
 */
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { HASHTAG } from '../../../wand/seite/hashtag.ts';
import { CLOUD } from './cloud.ts';
import { DRUCKEN, NACH_BILD } from './drucken.ts';
import { GROSSE_SCHIRME } from './grosse-schirme.ts';
import { ALLES, type Karte } from './karte.ts';

const FOTO_FINDER: Karte = {
  titel: 'Selfie-Foto-Finder',
  teile: [
    {
      felder: [
        feld('faceFinder.enabled', 'Foto-Finder aktivieren'),
        feld('faceFinder.showHint', 'Hinweis/Button auf den Event-Seiten anzeigen'),
        feld('faceFinder.consentText', 'Eigener Einwilligungstext (optional)', { zeilen: 3 }),
      ],
      speichern: ALLES,
    },
  ],
};

/**
 * The order of this array is the order on the page, so moving an entry moves its card and nothing
 * else.
 */
export const AUSGABE: readonly Karte[] = [
  GROSSE_SCHIRME,
  FOTO_FINDER,
  DRUCKEN,
  NACH_BILD,
  HASHTAG,
  CLOUD,
];
