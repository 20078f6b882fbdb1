import { speicher } from './speicher.ts';

/**
 * A drawer in the guest's browser for what was typed, recorded or photographed, until the box has it.
 * Phones end a page in the background whenever they need its memory, also while their camera is open.
 */
export interface Fach<T> {
  /** What was left there, or null. */
  lesen(): Promise<T | null>;
  /** Answers whether the browser keeps it; some have no room, or keep nothing. */
  legen(inhalt: T): Promise<boolean>;
  leeren(): Promise<void>;
}

interface Eintrag<T> {
  inhalt: T;
  seit: number;
}

/** Another party's box may answer under the same address. */
const GILT_MS = 24 * 60 * 60_000;

const faecher = speicher('vl-gast', 'faecher');
/** When the browser keeps nothing, the page holds it while it is open. */
const nichts = () => null;

export const fach = <T>(name: string): Fach<T> => ({
  async lesen() {
    const eintrag = await faecher<Eintrag<T> | undefined>('readonly', (f) => f.get(name)).catch(
      nichts,
    );
    if (!eintrag) return null;
    if (eintrag.seit > Date.now() - GILT_MS) return eintrag.inhalt;
    await this.leeren();
    return null;
  },
  async legen(inhalt) {
    const gelegt = faecher('readwrite', (f) => f.put({ inhalt, seit: Date.now() }, name));
    return (await gelegt.catch(nichts)) !== null;
  },
  async leeren() {
    await faecher('readwrite', (f) => f.delete(name)).catch(nichts);
  },
});
