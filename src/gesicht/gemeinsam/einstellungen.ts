/*
 * Defines the face finder's setting: its defaults and the check for each field.
 */
import { einstellung } from '../../gemeinsam/einstellung.ts';
import { alsZahl, felder, mitArt, schalter, text, zahlwert } from '../../gemeinsam/pruefen.ts';

const tage = zahlwert(1, 365, 1);

/**
 * aufbewahrungTage reaches the range check of 1 to 365 only above 0; anything else gives
 * undefined.
 */
export const GESICHT = {
  faceFinder: einstellung(
    { enabled: false, showHint: true, consent: true, consentText: '', aufbewahrungTage: 30 },
    felder({
      ...schalter('enabled', 'showHint', 'consent'),
      consentText: text(600),
      aufbewahrungTage: mitArt(tage.art, (wert: unknown) =>
        alsZahl(wert) > 0 ? tage(wert) : undefined,
      ),
    }),
    { event: true, fern: true },
  ),
};
