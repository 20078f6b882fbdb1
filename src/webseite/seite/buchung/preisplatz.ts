import { versuchen } from '../../../gaeste/seite/zustellen.ts';
import { istSatz } from '../../../gemeinsam/pruefen.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import type { Wunsch } from '../../../vermietung/gemeinsam/buchung.ts';
import type { Preis } from '../../gemeinsam/preis.ts';
import type { Seitendaten } from '../../gemeinsam/seitendaten.ts';

/** Then the visitor sees the estimate, and the exact price as soon as it is there. */
const WARTEN_MS = 300;

export const boxRechner = ({ api = '' }: Seitendaten): string => `${api}/api/vermietung/rechnen`;

export interface Preisfrage {
  /** Asked as soon as the visitor sees the estimate. */
  schaetzen(): Preis;
  /** What speaks against the choice. */
  hinweis?: string;
  /** Who knows the price. Without anybody the estimate stands. */
  adresse?: string;
  wunsch?: Wunsch;
  /** Asks only after so long without another question, and shows the estimate until then. */
  ruheMs?: number;
  /** What the answer lacks. */
  ergaenzt?(antwort: Preis): Preis;
}

export interface Preisplatz {
  fragen(frage: Preisfrage): Promise<void>;
  /** No answer that is still under way counts any more. */
  verwerfen(): void;
}

const istPreis = (antwort: unknown): antwort is Preis =>
  istSatz(antwort) && Array.isArray(antwort.posten) && typeof antwort.summeCent === 'number';

/** A place where a price stands. Answers may overtake each other: only the newest question counts. */
export function preisplatz(zeigen: (preis: Preis, hinweis: string) => void): Preisplatz {
  let neueste = 0;
  return {
    verwerfen() {
      neueste++;
    },
    async fragen({ adresse, ergaenzt = (p) => p, hinweis = '', ruheMs = 0, schaetzen, wunsch }) {
      const nummer = ++neueste;
      const vorerst = (text = hinweis) => {
        if (nummer === neueste) zeigen(schaetzen(), text);
      };
      if (!adresse || ruheMs) vorerst();
      if (!adresse) return;
      if (ruheMs) await new Promise((weiter) => setTimeout(weiter, ruheMs));
      if (nummer !== neueste) return;

      const uhr = setTimeout(vorerst, WARTEN_MS);
      try {
        const antwort = await versuchen(adresse, { inhalt: wunsch });
        if (!istPreis(antwort)) vorerst();
        else if (nummer === neueste) zeigen(ergaenzt(antwort), hinweis);
      } catch (fehler) {
        // Something in the choice cannot be had on that day. Any other refusal is none of the visitor's.
        const gesagt = fehler instanceof Abgelehnt && fehler.status === 409 && fehler.message;
        vorerst(gesagt || hinweis);
      } finally {
        clearTimeout(uhr);
      }
    },
  };
}
