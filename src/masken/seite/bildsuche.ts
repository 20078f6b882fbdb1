/** Finds people in still pictures beside the page, which goes on answering. */
import { warten } from '../../seite/bereit.ts';
import { type Bild, masse } from '../../seite/bild.ts';
import { haendeAus } from '../gemeinsam/haende.ts';
import type { Suchauftrag } from '../gemeinsam/suche.ts';
import { hintergrundsuche } from './arbeiter.ts';
import { type Personen, personensuche } from './foto.ts';
import type { VonArbeiter } from './nachrichten.ts';

type Funde = Extract<VonArbeiter, { typ: 'funde' }>;

const HAND_BREITE = 1024;
/** The hands' model is loaded when it is first asked for. */
const HANDGEDULD = { versuche: 20, pauseMs: 250 };
/** Whoever has not answered by then has crashed, and nobody was found. */
const STILLE_MS = 60_000;
const NICHTS: Funde = { typ: 'funde', funde: [], ms: 0, haende: null };
const KEINE_SUCHE: Suchauftrag = { koepfe: [], suche: null, budget: 0 };

export interface Bildsuche {
  /** Whether people can be found here at all. */
  geht: Promise<boolean>;
  personenIn(quelle: Bild): Promise<Personen>;
  /** The same people with their hands. */
  mitHaenden(personen: Personen, quelle: Bild): Promise<Personen>;
}

/** One search at a time: whoever asks waits for the answer before the next. */
export function bildsuche(): Bildsuche {
  let fertig: (funde: Funde) => void = () => {};
  let melden: (geladen: boolean) => void = () => {};
  let ohneHaende = false;
  const geht = new Promise<boolean>((antwort) => {
    melden = antwort;
  });
  const arbeiter = hintergrundsuche(
    (funde) => fertig(funde),
    (geht) => {
      melden(geht);
      if (!geht) fertig(NICHTS);
    },
  );
  const suchen = (quelle: Bild, auftrag: Suchauftrag, hand = 0) =>
    new Promise<Funde>((antwort) => {
      if (!arbeiter.brauchbar()) return antwort(NICHTS);
      fertig = antwort;
      arbeiter.suchen(quelle, auftrag, hand);
      setTimeout(antwort, STILLE_MS, NICHTS);
    });
  return {
    geht,
    async personenIn(quelle) {
      const suche = personensuche(quelle);
      for (let schritt = suche.next(); ; ) {
        if (schritt.done) return { liste: schritt.value };
        schritt = suche.next((await suchen(quelle, schritt.value)).funde);
      }
    },
    async mitHaenden({ liste }, quelle) {
      const breite = Math.min(HAND_BREITE, masse(quelle)[0]);
      for (let i = 0; i < HANDGEDULD.versuche && !ohneHaende; i++) {
        const { haende } = await suchen(quelle, KEINE_SUCHE, breite);
        if (haende) return { liste, haende: haendeAus(haende, performance.now()) };
        await warten(HANDGEDULD.pauseMs);
      }
      ohneHaende = true;
      return { liste, haende: [] };
    },
  };
}
