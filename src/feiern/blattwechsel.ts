import type { Box } from '../box.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import type { Vorlage } from '../vorlagen/gemeinsam/vorlage.ts';
import { artVon, geaendertesProjekt, type Projekt } from './projekt.ts';
import type { Blattart, Blattwechsel, Projektbestand } from './projektliste.ts';

const ARTEN = ['single', 'strip'] as const;
const FRISCH_TAGE = 7;
/** What was chosen or written longer ago is the box's own, and not made for a party to come. */
export const frisch = ({ am }: { am: string }) => am >= tagPlus(tagVon(), -FRISCH_TAGE);

const ohne = <T extends { art: Blattart }>(alle: readonly T[], art: Blattart) =>
  alle.filter((eines) => eines.art !== art);

/** Keeps the sheets of parties apart from those on which the box prints otherwise. */
export function blattwechsel(
  {
    einstellungen,
    regelwerk,
    settings,
    vorlagen,
  }: Pick<Box, 'einstellungen' | 'regelwerk' | 'settings' | 'vorlagen'>,
  { stand, speichern, aktives, ablegen }: Projektbestand,
  uebernehmen: (projekt: Projekt) => void,
) {
  const vorlageVon = (id = '') => vorlagen.liste.find((vorlage) => vorlage.id === id);

  const geraetDruckt = (art: Blattart, id: string) =>
    einstellungen.aendern(() => {
      settings.active = { ...settings.active, [art]: id };
    });

  function merken(art: Blattart, eigene: string, durch: string): void {
    // Made live once more, it is still in the place of the same one.
    if (eigene === durch) return;
    const { gewaehlt } = stand();
    const zurueck = gewaehlt.some(
      (wahl) => wahl.art === art && wahl.eigene === durch && wahl.durch === eigene,
    );
    const neu = zurueck ? [] : [{ art, eigene, durch, am: tagVon() }];
    speichern({ gewaehlt: [...ohne(gewaehlt, art), ...neu] });
  }

  regelwerk.folge('active', (neu, bisher) => {
    for (const art of ARTEN) merken(art, bisher[art], neu[art]);
  });

  // A template that is chosen during a party is meant for the prints of that party.
  vorlagen.beiWahl((art, id, bisher) => {
    const projekt = aktives();
    if (projekt?.id !== einstellungen.eventKennung) return merken(art, bisher, id);

    const { abgeloest } = stand();
    const eigene = abgeloest.find((eines) => eines.art === art)?.eigene ?? bisher;
    speichern({ abgeloest: [...ohne(abgeloest, art), { art, eigene, durch: id }] });
    const wunsch = vorlagen.vorlageFinden(projekt.vorlage);
    if (wunsch?.id === id) return;

    const vorher = einstellungen.eventEinstellungen?.active;
    merken(art, vorher?.[art] ?? bisher, id);
    const active = { ...settings.active, ...vorher, [art]: id };
    uebernehmen(ablegen(geaendertesProjekt(projekt, { einstellungen: { active } }, vorlagen)));
  });

  /** On which sheet the box prints when no party runs. */
  const derBox = (art: Blattart) =>
    stand().abgeloest.find((eines) => eines.art === art)?.eigene ?? settings.active[art];

  function blattVon({ einstellungen, vorlage }: Projekt, art: Blattart): string | undefined {
    const wunsch = vorlagen.vorlageFinden(vorlage);
    const id = wunsch && artVon(wunsch) === art ? wunsch.id : einstellungen.active?.[art];
    return vorlageVon(id)?.id;
  }

  /** Which sheet becomes the party's and which one stays the box's, when the box shows this one. */
  function trennen(art: Blattart, gezeigt: string, bisher: Projekt): Blattwechsel {
    const laufende = aktives();
    const wahl = stand().gewaehlt.find(
      (eine) => eine.art === art && eine.durch === gezeigt && frisch(eine),
    );
    if (wahl && vorlageVon(wahl.eigene)) return wahl;
    // Guests print on its sheet already, or it took over once before.
    const laeuft = laufende?.id === bisher.id;
    const getrennt = !wahl && (laeuft || bisher.stattdessen?.[art] === derBox(art));
    const eigenes = getrennt && blattVon(bisher, art);
    // That of another party which runs is none for this one.
    const fremd = !laeuft && laufende && blattVon(laufende, art) === gezeigt;
    return { art, eigene: gezeigt, durch: eigenes || (fremd ? derBox(art) : gezeigt) };
  }

  return {
    blaetterVon: (projekt: Projekt) => ARTEN.flatMap((art) => blattVon(projekt, art) ?? []),
    /** A party with a sheet that was made for it. What the box prints on stays as it is. */
    mitBlatt(projekt: Projekt, blatt: Vorlage): Projekt {
      const art = artVon(blatt);
      const blaetter = ARTEN.map((eine) => [
        eine,
        eine === art ? blatt.id : blattVon(projekt, eine),
      ]);
      const active = Object.fromEntries(blaetter.filter(([, id]) => id));
      return {
        ...geaendertesProjekt(projekt, { einstellungen: { active } }, vorlagen),
        stattdessen: { single: '', strip: '', ...projekt.stattdessen, [art]: derBox(art) },
      };
    },
    /** The next party does not print on the sheets that the last one brought, with its names. */
    zurueckgeben(): void {
      for (const { art, durch, eigene } of stand().abgeloest) {
        // The device's own may have been deleted meanwhile, when it did not print.
        const zurueck =
          vorlageVon(eigene)?.id ?? vorlagen.anlassBlaetter(settings.anlass || 'neutral')[art];
        if (settings.active[art] === durch && zurueck) geraetDruckt(art, zurueck);
      }
      speichern({ abgeloest: [] });
    },
    /**
     * A party that takes over what the box shows has its sheets to itself: the box prints again on those
     * that it had before. Answers the party with its sheets, and what the operator should know.
     */
    uebergeben(projekt: Projekt, bisher: Projekt): { projekt: Projekt; hinweis: string } {
      const laeuft = projekt.id === stand().aktiv;
      const gezeigt = (laeuft ? settings : einstellungen.wirksam()).active;
      const wechsel = ARTEN.map((art) => trennen(art, gezeigt[art], bisher));
      const active = { ...gezeigt };
      for (const { art, durch } of wechsel) active[art] = durch;

      const zurueck = wechsel.filter(({ art, eigene }) => eigene !== gezeigt[art]);
      for (const { art, eigene } of zurueck) {
        if (!laeuft) vorlagen.vorlageAktivieren(eigene);
        // A sheet of the running party leaves the device with it.
        else if (!stand().abgeloest.some((eines) => eines.art === art)) geraetDruckt(art, eigene);
      }
      const andere = stand().gewaehlt.filter(
        ({ art }) => !zurueck.some((eines) => eines.art === art),
      );
      speichern({ gewaehlt: andere });

      const wunsch = vorlagen.vorlageFinden(projekt.vorlage);
      const namen = zurueck.map(({ eigene }) => `„${vorlageVon(eigene)?.name}“`);
      return {
        projekt: {
          ...projekt,
          vorlage: wunsch ? active[artVon(wunsch)] : projekt.vorlage,
          einstellungen: { ...projekt.einstellungen, active },
          stattdessen: { single: derBox('single'), strip: derBox('strip') },
        },
        hinweis: namen.length > 0 ? `Die Box druckt wieder auf ${namen.join(' und ')}` : '',
      };
    },
  };
}
