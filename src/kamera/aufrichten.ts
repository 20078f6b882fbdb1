import { readFile } from 'node:fs/promises';
import { mitLage } from '../kern/bildlage.ts';
import { bildmasse } from '../kern/bildmasse.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import type { Drehung } from '../masken/gemeinsam/gesicht.ts';

/** What a camera notes that has to be turned so far. */
const LAGE: Readonly<Record<Drehung, number>> = { 0: 1, 90: 6, 180: 3, 270: 8 };

/**
 * A camera that hangs on its side often doesn't know it. Its picture gets the note that is missing:
 * walls, galleries and the hosts' stick show it as well as the booth does. Says whether it stands now.
 */
export async function aufrichten(datei: string, grad: Drehung): Promise<boolean> {
  if (!grad) return true;
  try {
    const { breite, hoehe, lage = 0 } = (await bildmasse(datei)) ?? { breite: 0, hoehe: 0 };
    // Its program may have turned it, and says nothing of that.
    const steht = grad !== 180 && hoehe > breite;
    if (lage <= 1 && !steht)
      await dateiSchreiben(datei, mitLage(await readFile(datei), LAGE[grad]));
    return true;
  } catch (grund) {
    console.warn('Kamerabild bleibt, wie es liegt:', (grund as Error).message);
    return false;
  }
}
