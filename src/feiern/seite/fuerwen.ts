/** What is prepared belongs to one party: which one it may be, and how an operator chooses it. */
import { nothing } from 'lit-html';
import { feld } from '../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { vergebenerName } from '../../gemeinsam/eventname.ts';
import { datumText } from '../../gemeinsam/tage.ts';
import type { Feierauswahl } from '../gemeinsam/antworten.ts';

type Feier = Feierauswahl['feiern'][number];
/** How a page asks the box. */
export type Netz = (adresse: string, methode?: string, daten?: unknown) => Promise<unknown>;

export const auswahlLesen = (netz: Netz = alsBetreiber) =>
  netz('/api/feiern/fuer-wen', 'GET') as Promise<Feierauswahl>;

/** "Taufe Ida · So., 06.06.2027" */
export function feiertext({ datum, name }: Feier): string {
  const tag = datumText(datum) || 'heute';
  return vergebenerName(name) ? `${name} · ${tag}` : 'Heute, ohne geplante Feier';
}

/** The control that says for which party something is; nothing where there is only one. */
export const feierfeld = (
  { feiern }: Feierauswahl,
  gewaehlt: string,
  waehlen: (feier: string) => void,
) =>
  feiern.length < 2
    ? nothing
    : feld(
        {
          art: 'wahl',
          titel: 'Für welche Feier?',
          liste: true,
          optionen: feiern.map((feier) => [feier.id, feiertext(feier)] as const),
        },
        gewaehlt,
        (id) => waehlen(String(id)),
      );
