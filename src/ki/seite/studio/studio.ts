/**
 * The studio as its tools know it. A tool joins with one file and one line: the file answers a
 * `Werkzeug`, the line in `werkzeuge.ts` gives it its place and its key.
 *
 *   export const haut = (studio: Studio): Werkzeug => ({
 *     id: 'haut',
 *     name: 'Haut',
 *     strich: 'M4 12h16',
 *     anGaesten: () => studio.einstellungen.beauty.enabled,
 *     tafel: () => html`… ${studio.amFoto.haut} …`,
 *   });
 *
 * A panel is drawn from what the studio holds, anew after every change, so a tool never refreshes
 * anything itself. `schritt` changes the photo, `stellen` what guests get.
 */
import type { TemplateResult } from 'lit-html';
import type { Gaesteeinstellungen } from './gaesteeinstellungen.ts';

export interface Kunstbild {
  /** The style's name. */
  name: string;
  bild: HTMLImageElement;
}

/** What lies on the photo. */
export interface Bearbeitung {
  /** How much the skin is smoothed, in percent. */
  haut: number;
  look: string | null;
  kostuem: string | null;
  /** A set of costumes for a group; never beside a single costume. */
  gruppe: string | null;
  kunst: Kunstbild | null;
}

export const LEER: Readonly<Bearbeitung> = {
  haut: 0,
  look: null,
  kostuem: null,
  gruppe: null,
  kunst: null,
};

export const veraendert = (b: Readonly<Bearbeitung>): boolean => Object.values(b).some(Boolean);

export interface Studiofoto {
  bild: HTMLImageElement;
  name: string;
  adresse: string;
}

export interface Studio {
  readonly amFoto: Readonly<Bearbeitung>;
  readonly foto: Readonly<Studiofoto> | undefined;
  /** What guests get, as this device has it; `stellen` changes it. */
  readonly einstellungen: Gaesteeinstellungen;
  /** Pictures painted by the service so far, and photos on the box; no numbers until the box told them. */
  readonly zahlen: { kunst: number; fotos: number };
  /** One step of the history, which the stage shows. */
  schritt(teil: Partial<Bearbeitung>): void;
  /** Shows a value while a slider moves, without a step: `schritt` follows when it is let go. */
  ziehen(teil: Partial<Bearbeitung>): void;
  /**
   * Changes what guests get and saves it a moment later. Answers false, and changes nothing, as long
   * as the box has not told its settings.
   */
  stellen(aendern: (einstellungen: Gaesteeinstellungen) => void): boolean;
  /** Saves at once what is still waiting for that. */
  sichern(): Promise<unknown>;
  /** The studio's photo as it would look, for a tile; `schluessel` names it among all tiles. */
  kachelBild(was: Partial<Bearbeitung>, schluessel: string): TemplateResult;
  /** Opens another tool. */
  werkzeug(id: string): void;
  /** Draws the page again after a change of the tool's own, such as another view. */
  tafelnAuffrischen(): void;
  /** Says on the stage that something takes its time; without a text, that it is over. */
  beschaeftigt(text?: string): void;
}

export interface Werkzeug {
  id: string;
  name: string;
  /** The path of its line symbol, on a grid of 24 × 24. */
  strich: string;
  tafel(): TemplateResult;
  /** Whether guests get something of it; left out where that is no question. */
  anGaesten?(): boolean;
  /** The chip beside its title: `gut`, `warn` or `aus`, and its words. */
  stand?(): readonly [art: string, text: string];
}
