import type { TemplateResult } from 'lit-html';
import { type Art, type Feld, feld } from './felder.ts';
import { einstellungen, speichern, vonSelbst } from './speichern.ts';

/** A field with its place in the device's settings, such as `druck.versatzH`. */
export type Einstellungsfeld<A extends Art = Art> = Feld<A> & { ort: string };

type Satz = Record<string, unknown>;

const lesen = (satz: object, ort: string): unknown =>
  ort.split('.').reduce<unknown>((teil, name) => (teil as Satz | null | undefined)?.[name], satz);

function schreiben(satz: Satz, ort: string, wert: unknown): void {
  const namen = ort.split('.');
  const letzter = namen.pop() ?? '';
  const ziel = namen.reduce<Satz>((teil, name) => {
    teil[name] ??= {};
    return teil[name] as Satz;
  }, satz);
  ziel[letzter] = wert;
}

export interface Entwurf {
  /** Reads the device's settings anew; fails while the box does not answer. */
  laden(): Promise<void>;
  /** The value that the page shows at a place: the touched one, else the stored one. */
  wert(ort: string): unknown;
  setzen(ort: string, wert: unknown): void;
  /** The controls for these fields. */
  felder(felder: readonly Einstellungsfeld[]): TemplateResult[];
  /** Whether somebody touched what is not stored yet. */
  readonly offen: boolean;
  /** Stores what was touched. A refusal is shown, the values stay, and the caller hears of it. */
  speichern(): Promise<void>;
}

/**
 * The device's settings as an operator edits them. Only what somebody touched is sent, so two
 * operators at different cards do not undo each other. Without a button to save on the page,
 * `selbst` stores each change by itself.
 */
export function entwurf(zeichnen: () => void, { selbst = false } = {}): Entwurf {
  let gespeichert: object = {};
  const beruehrt = new Map<string, unknown>();

  async function sichern(): Promise<void> {
    const gesendet = [...beruehrt];
    const teil: Satz = {};
    for (const [ort, wert] of gesendet) schreiben(teil, ort, wert);
    const antwort = await speichern(teil);
    gespeichert = antwort.settings ?? gespeichert;
    // What was changed again meanwhile is still to be stored.
    for (const [ort, wert] of gesendet) if (beruehrt.get(ort) === wert) beruehrt.delete(ort);
    zeichnen();
  }
  const automatik = selbst ? vonSelbst(sichern) : undefined;

  const wert = (ort: string) => (beruehrt.has(ort) ? beruehrt.get(ort) : lesen(gespeichert, ort));
  const setzen = (ort: string, neu: unknown) => {
    beruehrt.set(ort, neu);
    automatik?.geaendert();
    zeichnen();
  };
  return {
    async laden() {
      const gelesen = await einstellungen(true);
      if (Object.keys(gelesen).length === 0) throw new Error('Die Box antwortet nicht.');
      gespeichert = gelesen;
    },
    wert,
    setzen,
    felder: (felder) => felder.map((f) => feld(f, wert(f.ort), (neu) => setzen(f.ort, neu))),
    get offen() {
      return beruehrt.size > 0;
    },
    speichern: sichern,
  };
}
