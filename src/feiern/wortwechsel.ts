import { einstellungen as desAnlasses, finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import type { Box } from '../box.ts';
import { schreiben } from '../einstellungen/bruecke.ts';
import { lesen } from '../einstellungen/gemeinsam/felder.ts';
import type { EventEinstellungen, Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { frisch } from './blattwechsel.ts';
import { ZURUFE } from './kopie.ts';
import type { Projekt } from './projekt.ts';
import type { Projektbestand, Textwechsel, Wort } from './projektliste.ts';

const GROSSE_ZEILE = 'attract.headline';
const ORTE = ZURUFE.map((ort) => ort.join('.'));

type Worte = Readonly<Record<string, Wort>>;

/** All that is written to guests, by its place: the booth's own texts, and those of other settings. */
const worteVon = (werte: object): Worte => ({
  ...(lesen(werte, 'texte') as Worte | undefined),
  ...Object.fromEntries(ORTE.map((ort) => [ort, (lesen(werte, ort) ?? '') as Wort])),
});

/** Settings with these words in their places. */
function mitWorten(werte: EventEinstellungen, worte: Worte): EventEinstellungen {
  const texte = Object.entries({ ...werte.texte, ...worte }).filter(
    ([ort, wort]) => wort && !ORTE.includes(ort),
  );
  const neu: EventEinstellungen = {
    ...werte,
    texte: Object.fromEntries(texte) as Settings['texte'],
  };
  for (const ort of ORTE) if (Object.hasOwn(worte, ort)) schreiben(neu, ort, worte[ort]);
  return neu;
}

/** Keeps the words that were written for a party apart from those that the box says otherwise. */
export function wortwechsel(
  { regelwerk, settings }: Pick<Box, 'regelwerk' | 'settings'>,
  { stand, speichern }: Pick<Projektbestand, 'stand' | 'speichern'>,
) {
  /** What was written and still stands there; an occasion's own words name nobody. */
  function geschrieben(worte: Worte): readonly Textwechsel[] {
    const anlass = finde(settings.anlass);
    const mitgebracht = worteVon(anlass ? desAnlasses(anlass) : {});
    return stand().geschrieben.filter(
      (eines) =>
        frisch(eines) &&
        inhaltGleich(worte[eines.ort], eines.durch) &&
        !inhaltGleich(mitgebracht[eines.ort], eines.durch),
    );
  }

  /** Corrected until they are right, words are still in the place of the first ones. */
  function merken(bisher: object): void {
    const [vorher, neu] = [worteVon(bisher), worteVon(settings)];
    const gemerkt = geschrieben(vorher);
    const wechsel = Object.entries(neu).flatMap(([ort, durch]): Textwechsel[] => {
      const bekannt = gemerkt.find((eines) => eines.ort === ort);
      const { [ort]: alt = '' } = vorher;
      if (inhaltGleich(durch, alt)) return bekannt ? [bekannt] : [];
      const eigene = bekannt?.eigene ?? alt;
      const anderes = durch.length > 0 && !inhaltGleich(durch, eigene);
      return anderes ? [{ ort, eigene, durch, am: tagVon() }] : [];
    });
    if (!inhaltGleich(wechsel, stand().geschrieben)) speichern({ geschrieben: wechsel });
  }
  for (const block of new Set(['texte', ...ZURUFE.map(([block]) => block)] as const)) {
    regelwerk.folge(block, (_, bisher) => merken({ ...settings, [block]: bisher }));
  }

  return {
    /**
     * A party that takes over the words of the box has them to itself: the box says again what it said
     * before. Answers the party with its words, and what the operator should know.
     */
    uebergeben(projekt: Projekt, bisher: Projekt): { projekt: Projekt; hinweis: string } {
      const gezeigt = worteVon(settings);
      const seine = worteVon(bisher.einstellungen);
      // What it took over once before stays the party's, until somebody writes anew.
      const behalten = Object.entries(bisher.stattWorte ?? {}).filter(([ort, wort]) =>
        inhaltGleich(gezeigt[ort] ?? '', wort),
      );
      const neue = geschrieben(gezeigt);
      const worte: Record<string, Wort> = {
        ...settings.texte,
        [GROSSE_ZEILE]: settings.attract.headline,
        ...Object.fromEntries(neue.map(({ ort, durch }) => [ort, durch])),
        ...Object.fromEntries(behalten.map(([ort]) => [ort, seine[ort] ?? ''])),
      };
      // Where the line only names the box's own event, the party greets with its own name.
      const zeile = String(worte[GROSSE_ZEILE]);
      if (settings.eventName.includes(zeile) && !projekt.name.includes(zeile)) {
        worte[GROSSE_ZEILE] = '';
      }

      const zurueck = Object.fromEntries(neue.map(({ ort, eigene }) => [ort, eigene]));
      if (neue.length > 0) {
        regelwerk.setzen(mitWorten({ texte: settings.texte }, zurueck), { lokal: true });
      }
      return {
        projekt: {
          ...projekt,
          einstellungen: mitWorten({ ...projekt.einstellungen, texte: {} }, worte),
          stattWorte: { ...Object.fromEntries(behalten), ...zurueck },
        },
        hinweis: neue.length > 0 ? 'Die Box zeigt wieder ihre Texte von vorher' : '',
      };
    },
  };
}
