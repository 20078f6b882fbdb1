import type { Box } from '../box.ts';
import { schreiben } from '../einstellungen/bruecke.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { ENTWUERFE, elementeAuf, ohneGastgeber } from './kopie.ts';
import type { Projekt } from './projekt.ts';

/**
 * A party that takes over the designed screens of the box has to itself what names its hosts there; the rest
 * may be the look of the house, and stays. Answers the party with its screens, and what the operator should
 * know.
 */
export function schirmeUebergeben(
  { regelwerk, settings }: Pick<Box, 'regelwerk' | 'settings'>,
  projekt: Projekt,
  bisher: Projekt,
): { projekt: Projekt; hinweis: string } {
  const einstellungen = { ...projekt.einstellungen };
  const box = {};
  for (const schirm of ENTWUERFE) {
    const ort = `${schirm}.elements`;
    const gezeigt = elementeAuf(settings, schirm);
    const seine = elementeAuf(bisher.einstellungen, schirm);
    const uebrige = ohneGastgeber(gezeigt, projekt.name);
    if (uebrige.length < gezeigt.length) {
      schreiben(einstellungen, ort, gezeigt);
      schreiben(box, ort, uebrige);
    } else if (
      seine.length > gezeigt.length &&
      inhaltGleich(ohneGastgeber(seine, projekt.name), gezeigt)
    ) {
      // It took over once before: the box shows only the rest of its own.
      schreiben(einstellungen, ort, seine);
    }
  }
  const nannteSie = Object.keys(box).length > 0;
  if (nannteSie) regelwerk.setzen(box, { lokal: true });
  return {
    projekt: { ...projekt, einstellungen },
    hinweis: nannteSie ? `Die Bildschirme der Box nennen „${projekt.name}“ nicht mehr` : '',
  };
}
