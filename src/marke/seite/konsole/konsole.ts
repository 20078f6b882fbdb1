import type { Entwurf } from '../../../cockpit/seite/entwurf.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { Statistikantwort } from '../../../kern/gemeinsam/auskunft.ts';
import { gewuenschteStufe, type Stufe } from '../../gemeinsam/regeln.ts';

/** What the sections of the brand console share. */
export interface Konsole {
  /** The device's settings as the operator edits them, and as the box has them. */
  geraet: Entwurf;
  gespeichert: Partial<Settings>;
  statistik: Statistikantwort | null;
  /** Name of the newest photo, for the page that shares one. */
  foto: string;
  zeichnen(): void;
  /** Stores what was touched at these places, if anything was, and then shows the text. */
  sichern(orte: readonly string[], text?: string): Promise<void>;
  /** Sets a value and stores it at once; a refused one is taken back. */
  sofort(ort: string, wert: unknown, text: string): Promise<void>;
  oeffnen(reiter: string): void;
}

export const gewaehlteStufe = ({ gespeichert }: Konsole): Stufe => gewuenschteStufe(gespeichert);
