import type { Box } from '../box.ts';
import type { EventEinstellungen } from '../einstellungen/gemeinsam/vorgaben.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { frisch } from './blattwechsel.ts';
import type { Projekt } from './projekt.ts';
import type { Projektbestand, Textwechsel } from './projektliste.ts';

const GROSSE_ZEILE = 'attract.headline';

/** The booth's own texts, and the large line of its start screen, by their place. */
const worteVon = ({ attract, texte }: EventEinstellungen): Readonly<Record<string, string>> => ({
  ...texte,
  [GROSSE_ZEILE]: attract?.headline ?? '',
});

const alsTeil = ({ [GROSSE_ZEILE]: headline = '', ...texte }: Record<string, string>) => ({
  headline,
  texte: Object.fromEntries(Object.entries(texte).filter(([, wort]) => wort)),
});

/** Keeps the words that were written for a party apart from those that the box says otherwise. */
export function wortwechsel(
  { regelwerk, settings }: Pick<Box, 'regelwerk' | 'settings'>,
  { stand, speichern }: Pick<Projektbestand, 'stand' | 'speichern'>,
) {
  const geschrieben = (worte: Readonly<Record<string, string>>) =>
    stand().geschrieben.filter((eines) => frisch(eines) && worte[eines.ort] === eines.durch);

  /** Corrected until they are right, words are still in the place of the first ones. */
  function merken(bisher: EventEinstellungen): void {
    const [vorher, neu] = [worteVon(bisher), worteVon(settings)];
    const gemerkt = geschrieben(vorher);
    const wechsel = Object.entries(neu).flatMap(([ort, durch]): Textwechsel[] => {
      const bekannt = gemerkt.find((eines) => eines.ort === ort);
      const { [ort]: alt = '' } = vorher;
      if (durch === alt) return bekannt ? [bekannt] : [];
      const eigene = bekannt?.eigene ?? alt;
      return durch && durch !== eigene ? [{ ort, eigene, durch, am: tagVon() }] : [];
    });
    if (!inhaltGleich(wechsel, stand().geschrieben)) speichern({ geschrieben: wechsel });
  }
  regelwerk.folge('texte', (_, texte) => merken({ ...settings, texte }));
  regelwerk.folge('attract', (_, attract) => merken({ ...settings, attract }));

  return {
    /**
     * A party that takes over the words of the box has them to itself: the box says again what it said
     * before. Answers the party with its words, and what the operator should know.
     */
    uebergeben(projekt: Projekt, bisher: Projekt): { projekt: Projekt; hinweis: string } {
      const gezeigt = worteVon(settings);
      const seine = worteVon(bisher.einstellungen);
      // What it took over once before stays the party's, until somebody writes anew.
      const behalten = Object.entries(bisher.stattWorte ?? {}).filter(
        ([ort, wort]) => (gezeigt[ort] ?? '') === wort,
      );
      const zurueck = Object.fromEntries(
        geschrieben(gezeigt).map(({ ort, eigene }) => [ort, eigene]),
      );
      const { headline, texte } = alsTeil({
        ...gezeigt,
        ...Object.fromEntries(behalten.map(([ort]) => [ort, seine[ort] ?? ''])),
      });
      // Where the line only names the box's own event, the party greets with its own name.
      const fremd = settings.eventName.includes(headline) && !projekt.name.includes(headline);
      const wechselt = Object.keys(zurueck).length > 0;
      if (wechselt) {
        const eigene = alsTeil({ ...gezeigt, ...zurueck });
        const teil = { texte: eigene.texte, attract: { headline: eigene.headline } };
        regelwerk.setzen(teil, { lokal: true });
      }
      const { attract = settings.attract } = projekt.einstellungen;
      return {
        projekt: {
          ...projekt,
          einstellungen: {
            ...projekt.einstellungen,
            attract: { ...attract, headline: fremd ? '' : headline },
            texte,
          },
          stattWorte: { ...Object.fromEntries(behalten), ...zurueck },
        },
        hinweis: wechselt ? 'Die Box hat ihre Texte von vorher wieder' : '',
      };
    },
  };
}
