import { warten } from '../../../seite/bereit.ts';

export type InKette = <T>(auftrag: () => T | Promise<T>, nebenbei?: boolean) => Promise<T>;

/**
 * One job after the other, so that faces are never looked for twice at once. What somebody waits for
 * goes before what is drawn by the way; between two jobs the page can answer a finger. A failed job
 * concerns only its caller.
 */
export function kette(): InKette {
  const eilig: (() => Promise<void>)[] = [];
  const nebenher: (() => Promise<void>)[] = [];
  let laeuft = false;

  async function abarbeiten() {
    if (laeuft) return;
    laeuft = true;
    for (;;) {
      const naechster = eilig.shift() ?? nebenher.shift();
      if (!naechster) break;
      await naechster();
      await warten(0);
    }
    laeuft = false;
  }

  return (auftrag, nebenbei = false) =>
    new Promise((fertig, scheitern) => {
      const reihe = nebenbei ? nebenher : eilig;
      reihe.push(async () => {
        try {
          fertig(await auftrag());
        } catch (fehler) {
          scheitern(fehler);
        }
      });
      abarbeiten();
    });
}
