/*
 * Serves the jobs that are registered under the name 'einweg', so that cameras can be read and
 * changed from outside the box. A job that changes something first finds its camera by id through
 * gemeinte, then drops or limits what the request holds, hands the rest to bestand and answers
 * with a German sentence for the operator. Reading goes over all cameras instead and builds one
 * answer, in which the small previews share a single allowance of characters. A refused job throws
 * an Ablehnung with a status and a text.
 */
import type { Box } from '../box.ts';
import { hatVorschau } from '../fotos/foto.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, klemmen, type Satz, zahlAmAnfang } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import { kameraansicht } from './ansicht.ts';
import type { Kamerabestand } from './bestand.ts';
import { schussVon, zustand } from './betreiber.ts';
import { AUSLOESER_HOECHSTENS, GAESTE_HOECHSTENS } from './gemeinsam/kamera.ts';
import type { Einwegkamera, Schuss } from './regeln.ts';

/** The central service keeps no longer receipts. */
const VORSCHAU_ZEICHEN = 240_000;
const VORSCHAU_BREITE = 160;
/**
 * Limits the shots that one reading lists per camera, whether they carry a preview or not.
 */
const JE_KAMERA = 48;
const AENDERUNGEN_HOECHSTENS = 200;

/**
 * Fields outside this list are dropped without an error. The numbers of films and shots are
 * missing here because they go through mehr, which can add but not take away.
 */
const SETZBAR = [
  'enthuellung',
  'enthuellenAm',
  'freigabe',
  'look',
  'nachreichenStunden',
  'offen',
  'wand',
  'ausGalerie',
];

const bilder = (zahl: number) => (zahl === 1 ? '1 Bild' : `${zahl} Bilder`);

/** What waits for the operator comes first, and the newest before the others. */
function wichtigste({ bilder }: Einwegkamera): Schuss[] {
  // Copied first, since reverse works in place and would turn the camera's own list around. Newest
  // means last in that list. With 50 shots waiting, the cut to 48 leaves no room for others.
  const neueste = [...bilder].reverse();
  const wartet = ({ s }: Schuss) => s === 'warten';
  return [...neueste.filter(wartet), ...neueste.filter((s) => !wartet(s))].slice(0, JE_KAMERA);
}

/** The operator manages the cameras from the account, as on the box itself. */
export function kameraVonFern(
  { bilddienst, daten, fernauftraege }: Pick<Box, 'bilddienst' | 'daten' | 'fernauftraege'>,
  bestand: Kamerabestand,
) {
  // The comparison is strict, so an id that is absent or of another type ends in the 404 as well.
  function gemeinte({ id }: Satz): Einwegkamera {
    const kamera = bestand.alle().find((k) => k.id === id);
    if (!kamera) throw new Ablehnung(404, 'Diese Kamera gibt es auf der Box nicht mehr');
    return kamera;
  }

  // Gives the empty text when there is no image service, no preview for this file or a failure
  // while shrinking, so one bad picture does not spoil the whole reading.
  async function vorschau({ d }: Schuss): Promise<string> {
    if (!bilddienst || !hatVorschau(d)) return '';
    try {
      const bild = await bilddienst.verkleinern(daten.pfad('photos', d), VORSCHAU_BREITE);
      return `data:image/jpeg;base64,${bild.toString('base64')}`;
    } catch {
      return '';
    }
  }

  async function lesen() {
    // Shared by all cameras and counted in characters of the finished data address, not in bytes.
    // With 10,000 left, a preview of 12,000 brings it to -2,000: that one is dropped, and so is
    // each later one. The shots must be awaited one by one, or several would spend the same
    // remainder.
    let rest = VORSCHAU_ZEICHEN;
    async function mitVorschau(schuss: Schuss) {
      const bild = rest > 0 ? await vorschau(schuss) : '';
      rest -= bild.length;
      return rest >= 0 ? bild : '';
    }
    const kameras = [];
    for (const kamera of bestand.alle()) {
      // The guests are taken out of the view because their keys are the film ids; only a guest's
      // name goes into the answer, next to each shot.
      const { gaeste, preisCent: _, ...ansicht } = kameraansicht(kamera);
      const aufnahmen = [];
      for (const schuss of wichtigste(kamera)) {
        aufnahmen.push({
          datei: schuss.d,
          status: schuss.s,
          zeit: schuss.t,
          art: schuss.art,
          nach: Boolean(schuss.n),
          galerie: schuss.q === 'galerie',
          gast: eintrag(gaeste, schuss.g)?.name ?? '',
          vorschau: await mitVorschau(schuss),
        });
      }
      kameras.push({ ...ansicht, bilder: aufnahmen });
    }
    return { kameras };
  }

  async function mehr(angaben: Satz) {
    const kamera = gemeinte(angaben);
    // What yields no number counts as 0, and the lower bound of 0 keeps a negative number from
    // taking films or shots away.
    const dazu = (wert: unknown, hoechstens: number) =>
      klemmen(zahlAmAnfang(wert) || 0, 0, hoechstens);
    const [gaeste, aufnahmen] = [dazu(angaben.gaeste, 500), dazu(angaben.bilder, 100)];
    if (!gaeste && !aufnahmen) throw new Ablehnung(400, 'Nichts dazugebucht');
    // A maxGaeste of 0 stands for no limit. Adding 20 to it would turn an unlimited camera into
    // one with 20 films, so the field is then left out of the change.
    const begrenzt = kamera.maxGaeste > 0;
    await bestand.einstellen(kamera, {
      ...(begrenzt && { maxGaeste: Math.min(GAESTE_HOECHSTENS, kamera.maxGaeste + gaeste) }),
      ausloeser: Math.min(AUSLOESER_HOECHSTENS[kamera.modus], kamera.ausloeser + aufnahmen),
    });
    // Put together after the change and from the camera, not from the request. A part that was not
    // booked is 0 here and falls out through the filter.
    const jetzt = [
      gaeste && (begrenzt ? `${kamera.maxGaeste} Filme` : 'Filme waren schon unbegrenzt'),
      aufnahmen && `${kamera.ausloeser} Bilder je Film`,
    ];
    return `„${kamera.name}“: jetzt ${jetzt.filter(Boolean).join(', ')}`;
  }

  fernauftraege.anmelden(
    'einweg',
    alsSatz,
    nachWas(
      {
        lesen,
        async setzen(angaben) {
          const kamera = gemeinte(angaben);
          const werte = Object.entries(alsSatz(angaben.werte)).filter(([feld]) =>
            SETZBAR.includes(feld),
          );
          if (werte.length === 0) throw new Ablehnung(400, 'Nichts zu ändern');
          await bestand.einstellen(kamera, Object.fromEntries(werte));
          return `„${kamera.name}“: Einstellungen übernommen`;
        },
        async bilder(angaben) {
          const kamera = gemeinte(angaben);
          const wuensche = Array.isArray(angaben.aenderungen) ? angaben.aenderungen : [];
          // Cut before checking, so invalid wishes use up the 200 too. A wish with an unknown file
          // or status is skipped, and the others still count. In the Map, a later wish for the
          // same shot object replaces the earlier one.
          const gueltige = wuensche.slice(0, AENDERUNGEN_HOECHSTENS).flatMap((wunsch) => {
            const { datei, status } = alsSatz(wunsch);
            const [schuss, neuer] = [schussVon(kamera, datei), zustand(status)];
            return schuss && neuer ? [[schuss, neuer] as const] : [];
          });
          const zahl = await bestand.zustaendeSetzen(kamera, new Map(gueltige));
          return zahl === 0 ? 'Nichts geändert' : `${bilder(zahl)} geändert`;
        },
        alleFreigeben: async (angaben) =>
          `${bilder(await bestand.freigeben(gemeinte(angaben)))} freigegeben`,
        async entwickeln(angaben) {
          const kamera = gemeinte(angaben);
          const zahl = await bestand.entwickeln(kamera);
          return `„${kamera.name}“ ist entwickelt: ${bilder(zahl)} sichtbar`;
        },
        mehr,
      },
      'Unbekannter Einwegkamera-Auftrag',
    ),
  );
}
