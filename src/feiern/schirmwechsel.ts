import type { Box } from '../box.ts';
import { schreiben } from '../einstellungen/bruecke.ts';
import { alsText } from '../gemeinsam/pruefen.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { frisch } from './blattwechsel.ts';
import { ENTWUERFE, elementeAuf, ohneGastgeber, schirmtexte } from './kopie.ts';
import type { Projekt } from './projekt.ts';
import type { Projektbestand } from './projektliste.ts';

/** Keeps what designed screens say of the hosts of one party apart from the look of the house. */
export function schirmwechsel(
  { regelwerk, settings }: Pick<Box, 'regelwerk' | 'settings'>,
  { stand, speichern }: Pick<Projektbestand, 'stand' | 'speichern'>,
) {
  function merken(bisher: object): void {
    const [vorher, texte] = [schirmtexte(bisher), schirmtexte(settings)];
    const bekannte = stand().gestaltet.filter(
      (eines) => frisch(eines) && texte.includes(eines.text),
    );
    const neue = new Set(texte.filter((text) => !vorher.includes(text)));
    const gestaltet = [...bekannte, ...[...neue].map((text) => ({ text, am: tagVon() }))];
    if (!inhaltGleich(gestaltet, stand().gestaltet)) speichern({ gestaltet });
  }
  for (const block of ['front', 'bildschirme'] as const) {
    regelwerk.folge(block, (_, bisher) => merken({ ...settings, [block]: bisher }));
  }

  return {
    /**
     * A party that takes over the designed screens of the box has to itself what was written there for its
     * hosts. What stood there before is the house's, even if it has a word in common with their name.
     * Answers the party with its screens, and what the operator should know.
     */
    uebergeben(projekt: Projekt, bisher: Projekt): { projekt: Projekt; hinweis: string } {
      const einstellungen = { ...projekt.einstellungen };
      const box = {};
      const neue = stand().gestaltet.filter(frisch);
      for (const schirm of ENTWUERFE) {
        const ort = `${schirm}.elements`;
        const gezeigt = elementeAuf(settings, schirm);
        const seine = elementeAuf(bisher.einstellungen, schirm);
        const fremde = ohneGastgeber(gezeigt, projekt.name);
        const uebrige = gezeigt.filter(
          (eines) =>
            fremde.includes(eines) || !neue.some(({ text }) => text === alsText(eines.content)),
        );
        if (uebrige.length < gezeigt.length) {
          schreiben(einstellungen, ort, gezeigt);
          schreiben(box, ort, uebrige);
        } else if (
          seine.length > gezeigt.length &&
          inhaltGleich(ohneGastgeber(seine, projekt.name), fremde)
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
    },
  };
}
