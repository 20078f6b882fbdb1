import type { TemplateResult } from 'lit-html';
import type { Speicherantwort } from '../../einstellungen/gemeinsam/antworten.ts';
import { einstellungAn, lesen } from '../../einstellungen/gemeinsam/felder.ts';
import { DEFAULT_SETTINGS } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import { type Art, type Feld, feld } from './felder.ts';
import { geraetLesen, istVerborgen, speichern, vonSelbst } from './speichern.ts';

/** A field with its place in the device's settings, such as `druck.versatzH`. */
export type Einstellungsfeld<A extends Art = Art> = Feld<A> & {
  ort: string;
  /** From the stored value to the one that the control shows, and back. */
  her?(wert: unknown): unknown;
  hin?(wert: unknown): unknown;
};

type Satz = Record<string, unknown>;

function schreiben(satz: Satz, ort: string, wert: unknown): void {
  const namen = ort.split('.');
  const letzter = namen.pop() ?? '';
  const ziel = namen.reduce<Satz>((teil, name) => {
    teil[name] ??= {};
    return teil[name] as Satz;
  }, satz);
  ziel[letzter] = wert;
}

/** These values as parts of the settings. */
export function alsTeil(werte: Iterable<readonly [ort: string, wert: unknown]>): Satz {
  const teil: Satz = {};
  for (const [ort, wert] of werte) schreiben(teil, ort, wert);
  return teil;
}

export interface Entwurf {
  /** Reads the device's settings anew; fails while the box does not answer. */
  laden(): Promise<void>;
  /** The value that the page shows at a place: the touched one, else the stored one. */
  wert(ort: string): unknown;
  setzen(ort: string, wert: unknown): void;
  /** Forgets what was touched there. */
  verwerfen(ort: string): void;
  /** The controls for these fields. */
  felder(felder: readonly Einstellungsfeld[]): TemplateResult[];
  /** Whether somebody touched what is not stored yet, and where. */
  readonly offen: boolean;
  readonly offeneOrte: readonly string[];
  /** What was touched, as parts of the settings. */
  offenes(): object;
  /**
   * Stores what was touched, or only that at some places. After a refusal the values stay, and the
   * caller hears of it. Answers the places whose new value the box did not take.
   */
  speichern(nur?: (ort: string) => boolean): Promise<readonly string[]>;
}

interface Optionen {
  /** Stores each change by itself, for pages without a button to save. */
  selbst?: boolean;
  /** How long after the last change, in milliseconds. */
  warten?: number;
  /** How a part of the settings gets to the box. */
  sichern?: (teil: object) => Promise<Partial<Speicherantwort>>;
}

const VERBORGEN = 'Nur an der Box zu sehen. Leer lassen ändert nichts.';

/** Whether the box answers the old value although another was sent. What it hides, it may have taken. */
function blieb(ort: string, gesendet: unknown, alt: object, neu: object): boolean {
  const jetzt = lesen(neu, ort);
  if (jetzt === undefined || (jetzt === '' && einstellungAn(ort).verdeckt)) return false;
  return inhaltGleich(jetzt, lesen(alt, ort)) && !inhaltGleich(jetzt, gesendet);
}

/**
 * The device's settings as an operator edits them. Only what somebody touched is sent, so two
 * operators at different cards do not undo each other.
 */
export function entwurf(
  zeichnen: () => void,
  { selbst = false, sichern = (teil) => speichern(teil), warten }: Optionen = {},
): Entwurf {
  let gespeichert: object = {};
  const beruehrt = new Map<string, unknown>();

  async function ablegen(nur: (ort: string) => boolean = () => true) {
    const gesendet = [...beruehrt].filter(([ort]) => nur(ort));
    const teil = alsTeil(gesendet);
    const vorher = gespeichert;
    const { settings = vorher } = await sichern(teil);
    gespeichert = settings;
    // What was changed again meanwhile is still to be stored.
    for (const [ort, wert] of gesendet) if (beruehrt.get(ort) === wert) beruehrt.delete(ort);
    zeichnen();
    return gesendet.flatMap(([ort, wert]) => (blieb(ort, wert, vorher, settings) ? [ort] : []));
  }
  const automatik = selbst ? vonSelbst(() => ablegen(), warten) : undefined;

  const wert = (ort: string) =>
    beruehrt.has(ort)
      ? beruehrt.get(ort)
      : (lesen(gespeichert, ort) ?? lesen(DEFAULT_SETTINGS, ort));
  const setzen = (ort: string, neu: unknown) => {
    beruehrt.set(ort, neu);
    automatik?.geaendert();
    zeichnen();
  };
  return {
    async laden() {
      gespeichert = await geraetLesen();
    },
    wert,
    setzen,
    verwerfen(ort) {
      beruehrt.delete(ort);
      zeichnen();
    },
    felder: (felder) =>
      felder.map((f) => {
        const { ort, her = (w) => w, hin = (w) => w } = f;
        const gezeigt = { ...f, ...(istVerborgen(ort) && { hilfe: f.hilfe ?? VERBORGEN }) };
        return feld(gezeigt, her(wert(ort)), (neu) => setzen(ort, hin(neu)));
      }),
    get offen() {
      return beruehrt.size > 0;
    },
    get offeneOrte() {
      return [...beruehrt.keys()];
    },
    offenes: () => alsTeil(beruehrt),
    speichern: ablegen,
  };
}
