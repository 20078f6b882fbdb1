import type { Paketkarte } from '../buendel.ts';
import type { OnlineAntwort } from '../online.ts';
import { vollstaendig } from '../vorgabe.ts';
import type { Webseite } from '../webseite.ts';
import type { Bildmasse } from './bilder.ts';
import { PFLICHT } from './pflicht.ts';
import { WIRKUNG } from './wirkung.ts';

/** One-click helps of the editor. */
export type Hilfe =
  | 'impressumUebernehmen'
  | 'titelbildWaehlen'
  | 'fragenVorschlagen'
  | 'ablaufAnpassen'
  | 'assistent';

export interface Lage {
  w: Webseite;
  betrieb: { name: string; ort?: string };
  pakete: readonly Pick<Paketkarte, 'name' | 'price'>[];
  online: Pick<OnlineAntwort, 'an' | 'adresse'>;
  bildInfo: Bildmasse;
  /** Of buttons on the ground, where the operator picked both colours. */
  kontrast?: number | null;
}

/** One thing that a good page has, or does not have yet. */
export interface Punkt {
  id: string;
  ok: boolean;
  gewicht: number;
  titel: string;
  hinweis: string;
  /** The field or the card of the editor where it is mended. */
  ziel: string;
  hilfe: Hilfe | '';
}

/** Nothing where the page has no such thing. */
export type Regel = (lage: Lage) => (Omit<Punkt, 'hilfe'> & { hilfe?: Hilfe | false | '' }) | false;

export interface Pruefergebnis {
  punkte: (Punkt & { gruppe: 'pflicht' | 'wirkung' })[];
  /** From 0 to 100. */
  score: number;
  pflichtOffen: number;
  stufe: string;
}

const STUFEN = [
  [90, 'stark'],
  [75, 'gut'],
  [60, 'ordentlich'],
] as const;
/** However good it looks: without an imprint no page is done. */
const MIT_OFFENER_PFLICHT = 59;

const gewichtVon = (punkte: readonly Punkt[]) =>
  punkte.reduce((summe, { gewicht }) => summe + gewicht, 0);

/** Looks at the whole website as a customer, a search engine and a lawyer would. */
export function pruefen(eingabe: Lage): Pruefergebnis {
  const lage = { ...eingabe, w: vollstaendig(eingabe.w) };
  const gruppe = (name: 'pflicht' | 'wirkung', regeln: readonly Regel[]) =>
    regeln.flatMap((regel) => {
      const punkt = regel(lage);
      return punkt ? [{ ...punkt, gruppe: name, hilfe: punkt.hilfe || ('' as const) }] : [];
    });
  const punkte = [...gruppe('pflicht', PFLICHT), ...gruppe('wirkung', WIRKUNG)];
  const pflichtOffen = punkte.filter((p) => p.gruppe === 'pflicht' && !p.ok).length;
  const anteil = gewichtVon(punkte.filter(({ ok }) => ok)) / gewichtVon(punkte);
  const score = Math.min(Math.round(anteil * 100), pflichtOffen > 0 ? MIT_OFFENER_PFLICHT : 100);
  const stufe = STUFEN.find(([ab]) => score >= ab)?.[1] ?? 'im Aufbau';
  return { punkte, score, pflichtOffen, stufe };
}
