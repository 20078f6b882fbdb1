/*
 * Declares the brand's settings, each with its default and the check for new values; the `marke`
 * block gets only its type here.
 */
import { einstellung, oderNichts, spaeter } from '../../gemeinsam/einstellung.ts';
import { TAGLINE } from '../../gemeinsam/konfiguration.ts';
import { bild, dann, jaNein, oderNull, text } from '../../gemeinsam/pruefen.ts';
import type { MarkeBlock } from './regeln.ts';

const event = true;
const fern = true;

/**
 * An emptied brandName becomes 'Velmaris', which eigenerName counts as no own name.
 */
export const MARKE = {
  tagline: einstellung(TAGLINE, text(80), { event, fern }),
  brandName: einstellung(
    'Velmaris',
    dann(text(40), (name) => name || 'Velmaris'),
    { event, fern },
  ),
  whitelabel: einstellung(false, jaNein, { event }),
  logo: einstellung(oderNichts<string>(), oderNull(bild(3_000_000)), { event, fern }),
  marke: spaeter<MarkeBlock>(),
};
