import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { vereint } from '../../../gemeinsam/vergleich.ts';
import { antwortfolge } from '../../../seite/antwortfolge.ts';
import { Abgelehnt, grundVon } from '../../../seite/netz.ts';
import type {
  Galerieprojekt,
  Projektaenderung,
  Projektansicht,
  Projektliste,
} from '../../gemeinsam/projekt.ts';

/** Fields as the box takes them. */
export type Aenderung = Partial<Galerieprojekt> & {
  /** From now on; 0 for no end. */
  ablaufTage?: number;
  einwilligungBestaetigt?: true;
};

/** One gallery while somebody edits it. */
export interface Kopie {
  /** What the box has, and over it what it does not have yet. */
  readonly jetzt: Projektansicht;
  /** Whether the box lacks something. */
  readonly offen: boolean;
  /** Typing and trying out wait for one another; `sofort` sends whatever waits. */
  aendern(felder: Aenderung, sofort?: boolean): void;
  /** Takes over what the box answered to another request. */
  uebernehmen(projekt: Projektansicht): void;
  /** Sends what still waits. */
  abschliessen(): void;
}

interface Hoerer {
  status(text: string, art?: 'fehler'): void;
  gespeichert(projekt: Projektansicht, felder: Aenderung): void;
  /** The box does not want these fields: its own hold again. */
  abgelehnt(felder: Aenderung): void;
}

const WARTEN_MS = 500;
const ERNEUT_MS = 5000;
/** One change waits for the other: a silent box must not hold back the next one for ever. */
const SPEICHERN_MS = 60_000;

export const fehlertext = (fehler: unknown) => grundVon(fehler).replace(/^HTTP /, 'Fehler ');

const uhrzeit = () =>
  new Date().toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

/** Reading and saving cross on a slow line: what was asked before a saved change does not undo it. */
export const neueFrage = antwortfolge();

const leer = (felder: Aenderung) => Object.keys(felder).length === 0;

/** The pictures go as a whole: with them goes what another page has added or taken out there. */
const mitAnderen = (felder: Aenderung, vorher: Projektansicht, dort: Projektansicht): Aenderung =>
  felder.fotos
    ? { ...felder, fotos: vereint(felder.fotos, vorher.fotos, dort.fotos) as string[] }
    : felder;

export function kopieVon(anfang: Projektansicht, hoerer: Hoerer): Kopie {
  let stand = anfang;
  let wartend: Aenderung = {};
  let unterwegs: Aenderung = {};
  let uhr: ReturnType<typeof setTimeout> | undefined;

  function stellen(ms: number) {
    clearTimeout(uhr);
    uhr = setTimeout(sichern, ms);
  }

  async function gelesen(): Promise<Projektansicht> {
    const { projekte } = await alsBetreiber<Projektliste>(
      '/api/galerie-projekte',
      'GET',
      undefined,
      undefined,
      { frist: SPEICHERN_MS },
    );
    return projekte.find(({ id }) => id === stand.id) ?? stand;
  }

  /** One request at a time, so that no answer undoes what was changed after it left. */
  async function sichern() {
    if (leer(wartend) || !leer(unterwegs)) return;
    [unterwegs, wartend] = [wartend, {}];
    const felder = unterwegs;
    const beantwortet = neueFrage();
    try {
      const dort = felder.fotos ? await gelesen() : stand;
      const { merkmaleGeloescht = 0, projekt } = await alsBetreiber<Projektaenderung>(
        `/api/galerie-projekte/${stand.id}`,
        'PATCH',
        mitAnderen(felder, stand, dort),
        undefined,
        { frist: SPEICHERN_MS },
      );
      beantwortet();
      wartend = mitAnderen(wartend, { ...stand, ...felder }, projekt);
      stand = projekt;
      unterwegs = {};
      const geloescht =
        merkmaleGeloescht > 0 ? ` · Gesichtsdaten von ${merkmaleGeloescht} Bildern gelöscht` : '';
      if (leer(wartend)) hoerer.status(`Gespeichert ${uhrzeit()}${geloescht}`);
      hoerer.gespeichert(projekt, felder);
      if (!leer(wartend)) stellen(0);
    } catch (fehler) {
      unterwegs = {};
      hoerer.status(fehlertext(fehler), 'fehler');
      if (fehler instanceof Abgelehnt && fehler.status < 500) {
        hoerer.abgelehnt(felder);
        if (!leer(wartend)) stellen(0);
      } else {
        wartend = { ...felder, ...wartend };
        stellen(ERNEUT_MS);
      }
    }
  }

  return {
    get offen() {
      return !leer(wartend) || !leer(unterwegs);
    },
    get jetzt() {
      return { ...stand, ...unterwegs, ...wartend };
    },
    aendern(felder, sofort = false) {
      wartend = { ...wartend, ...felder };
      hoerer.status('Wird gespeichert …');
      stellen(sofort ? 0 : WARTEN_MS);
    },
    uebernehmen(projekt) {
      if (leer(unterwegs)) wartend = mitAnderen(wartend, stand, projekt);
      stand = projekt;
    },
    abschliessen: () => stellen(0),
  };
}
