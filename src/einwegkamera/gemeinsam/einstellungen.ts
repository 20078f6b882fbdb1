/*
 * Pairs the starting values of the `einwegkamera` setting with the checks for its input: short
 * texts for the card, and a list of packages that starts empty and whose entries count only with a
 * name.
 */
import { einstellung, leer } from '../../gemeinsam/einstellung.ts';
import { anzahl, beschriftung, felder, liste, satz, text } from '../../gemeinsam/pruefen.ts';

export const EINWEGKAMERA = {
  einwegkamera: einstellung(
    {
      karte: { marke: '', titel: 'Einwegkamera', unter: 'QR scannen und losknipsen' },
      pakete: leer<{ name: string; ausloeser: number; preisCent: number }>(),
    },
    felder({
      karte: felder({ marke: text(40), titel: text(60), unter: text(80) }),
      pakete: liste(
        6,
        satz({
          name: beschriftung(40),
          ausloeser: anzahl(1, 200, 27),
          preisCent: anzahl(0, 100_000),
        }),
        ({ name }) => name !== '',
      ),
    }),
    { fern: true },
  ),
};
