import type { Response } from 'express';
import { einstellungen as desAnlasses, finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import type { Box } from '../box.ts';
import { ANNEHMEN, nachSettings, schreiben } from '../einstellungen/bruecke.ts';
import type { Feierantwort } from '../einstellungen/gemeinsam/antworten.ts';
import { zeilen } from '../einstellungen/gemeinsam/bereiche.ts';
import { EVENT_EINSTELLUNGEN, type Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { vereint } from '../gemeinsam/vergleich.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';

const TYPEN = Object.fromEntries(zeilen().map(({ id, typ }) => [id, typ]));

/** The parts of the settings that rows of the settings screen stand for. */
function ausZeilen(werte: Satz, geltend: Settings): Satz {
  const stand = { ...geltend };
  const teil: Satz = {};
  for (const [zeile, wert] of Object.entries(werte)) {
    const typ = eintrag(TYPEN, zeile);
    const sauber = typ && ANNEHMEN[typ](wert);
    if (sauber === undefined) continue;
    nachSettings(zeile, sauber, stand, (pfad, neu) => {
      schreiben(stand, pfad, neu);
      schreiben(teil, pfad, neu);
      return true;
    });
  }
  return teil;
}

/** Another occasion brings all of its own: an editor names only what differs from the box. */
function mitAnlass({ anlass }: Satz, geltend: Settings): Satz {
  const neu = anlass === geltend.anlass ? null : finde(anlass);
  return neu ? desAnlasses(neu) : {};
}

/** Whether a number that was sent is none that the setting can be: the old one stayed. */
const uebergangen = (gesendet: unknown, neu: unknown, alt: unknown): boolean =>
  istSatz(gesendet)
    ? Object.entries(gesendet).some(([feld, wert]) =>
        uebergangen(wert, alsSatz(neu)[feld], alsSatz(alt)[feld]),
      )
    : typeof gesendet === 'number' && neu === alt && neu !== gesendet;

/** Of a list that was changed, the party gets what is new in it, and loses what was taken out. */
const eingefuegt = (neu: unknown, vorher: unknown, derFeier: unknown): unknown =>
  typeof neu === 'object' && typeof vorher === 'object' ? vereint(neu, vorher, derFeier) : neu;

/** A block of the party with the fields that were changed in it. */
function geaenderterBlock(neu: unknown, vorher: unknown, derFeier: unknown): unknown {
  if (!istSatz(neu) || !istSatz(derFeier)) return eingefuegt(neu, vorher, derFeier);
  const felder = Object.entries(neu).map(([feld, wert]) => [
    feld,
    eingefuegt(wert, alsSatz(vorher)[feld], derFeier[feld]),
  ]);
  return { ...derFeier, ...Object.fromEntries(felder) };
}

/** What an editor changes for one party alone: the device keeps its own settings. */
export function feierwerte({
  app,
  einstellungen,
  fotos,
  projekte,
  regelwerk,
  zugang,
}: Pick<Box, 'app' | 'einstellungen' | 'fotos' | 'projekte' | 'regelwerk' | 'zugang'>): void {
  /** What holds there. The large line that a party owes to its name alone is none of its own. */
  function geltende(feier: string): Settings {
    const werte = projekte.einstellungenVon(feier);
    const { attract } = werte;
    const headline = attract.headline === werte.eventName ? '' : attract.headline;
    return { ...werte, attract: { ...attract, headline } };
  }

  app.put(
    '/api/settings/feier',
    zugang.requireKey,
    grossesJson,
    (anfrage, antwort: Response<Feierantwort>) => {
      const { feier, vorher, werte, zeilen } = alsSatz(anfrage.body);
      const { eventKennung, eventName } = einstellungen;
      const laeuft = eventKennung !== '' && feier === eventKennung;
      const id = alsText(feier);
      // A page may still show the last party while the next one runs.
      if (!laeuft && !fotos.kommtNoch(id)) {
        throw new Ablehnung(409, 'Diese Feier läuft nicht mehr. Lade die Seite neu.');
      }
      if (laeuft && projekte.liste().aktiv !== eventKennung) {
        throw new Ablehnung(409, `„${eventName}“ kommt aus deinem Konto. Ändere sie dort.`);
      }

      const geltend = geltende(id);
      const teile = [
        [mitAnlass(alsSatz(werte), geltend)],
        [ausZeilen(alsSatz(zeilen), geltend)],
        [alsSatz(werte), alsSatz(vorher)],
      ] as const;
      const gesendet: Satz = {};
      for (const [teil, davor = {}] of teile) {
        for (const block of EVENT_EINSTELLUNGEN.filter((name) => Object.hasOwn(teil, name))) {
          const bisher = gesendet[block] ?? geltend[block];
          gesendet[block] = geaenderterBlock(teil[block], davor[block], bisher);
        }
      }
      const um = { lokal: zugang.isLocal(anfrage) };
      const genommen = regelwerk.beurteilen(gesendet, geltend, um);
      if (Object.keys(genommen).length === 0) {
        throw new Ablehnung(400, 'Das gehört zur Box und gilt für alle Feiern.');
      }
      if (uebergangen(gesendet, { ...geltend, ...genommen }, geltend)) {
        throw new Ablehnung(400, 'Eine Zahl passt nicht. Die Feier bleibt, wie sie war.');
      }
      antwort.json({ ok: true, name: projekte.feierAendern(genommen, id) });
    },
  );
}
