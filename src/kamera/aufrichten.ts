import { readFile, rename, rm } from 'node:fs/promises';
import { mitLage } from '../kern/bildlage.ts';
import { bildkopf } from '../kern/bildmasse.ts';
import { dateiSchreiben, geduldigWarten } from '../kern/speicher.ts';
import type { Drehung } from '../masken/gemeinsam/gesicht.ts';

/** What a camera notes that has to be turned so far. */
const LAGE: Readonly<Record<Drehung, number>> = { 0: 1, 90: 6, 180: 3, 270: 8 };

/** A guest waits for the picture, and its program or a virus scanner may hold it for long. */
const GEDULD_MS = 2000;

const BILDENDE = '\xff\xd9';
/** Some cameras fill the last block. */
const SCHLUSS = 4096;

/**
 * A camera that hangs on its side often doesn't know it. Its picture gets the note that is missing:
 * walls, galleries and the hosts' stick show it as well as the booth does. Says whether it stands now.
 */
export async function aufrichten(datei: string, grad: Drehung): Promise<boolean> {
  if (!grad) return true;
  const bis = performance.now() + GEDULD_MS;
  try {
    const bild = await geduldigWarten(() => readFile(datei), GEDULD_MS);
    const kopf = await bildkopf(bild);
    const { breite = 0, hoehe = 0, lage = 0 } = kopf ?? {};
    // Its program may have turned it, and says nothing of that.
    let steht = lage > 1 || (grad !== 180 && hoehe > breite);
    if (steht) return true;
    // Raw files have no place for the note, and the rest of half a picture may still be on its way.
    if (!kopf?.rahmen || !bild.includes(BILDENDE, -SCHLUSS, 'latin1')) return false;
    await dateiSchreiben(datei, mitLage(bild, LAGE[grad]), async (von, nach) => {
      if (performance.now() > bis) return rm(von);
      await rename(von, nach);
      steht = true;
    });
    return steht;
  } catch (grund) {
    console.warn('Kamerabild bleibt, wie es liegt:', (grund as Error).message);
    return false;
  }
}
