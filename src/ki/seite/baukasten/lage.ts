import type { Entwurf } from '../../../cockpit/seite/entwurf.ts';
import type { KiStand } from '../../gemeinsam/portraet.ts';
import type { Stile } from './stil.ts';

/** What the cards of the page share. */
export interface Lage {
  readonly geraet: Entwurf;
  /** Absent on devices that the box does not tell its styles. */
  readonly stile: Stile | undefined;
  /** The same as the box has them now; nothing, and it is said, when it does not answer. */
  frischeStile(): Promise<Stile | undefined>;
  /** Absent until the box answered, null when it could not. */
  readonly stand: KiStand | null | undefined;
  zeichnen(): void;
  melden(text: string, art?: 'gut' | 'fehler' | 'warn'): void;
  /** Stores what was changed at these places; false when the box refused. */
  sichern(orte: readonly string[], erfolg?: string): Promise<boolean>;
}
