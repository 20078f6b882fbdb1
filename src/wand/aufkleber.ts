import type { Box } from '../box.ts';
import { VON_SELBST } from '../druck/blaetter.ts';
import { ablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';

const DRUCKBAR = /\.(jpe?g|png|webp)$/i;
const NACHSEHEN_MS = 60_000;
const SICHERN_MS = 2000;
const WARTET =
  'Sticker fürs Mosaik warten: Die Druckgrenze dieser Stunde ist erreicht. Im Cockpit unter Drucken lässt sie sich anheben.';

/**
 * Prints the sticker of every new photo for a mosaic on a real wall, with the name of its field where it has
 * one. What the hour has no sheet for waits: without its sticker, a field would stay empty for good. Answers
 * how many wait.
 */
export function aufkleber(
  {
    aufnahme,
    auftraege,
    daten,
    drucker,
    einstellungen,
    fehler,
    fotos,
    plan,
    plaetze,
  }: Pick<
    Box,
    | 'aufnahme'
    | 'auftraege'
    | 'daten'
    | 'drucker'
    | 'einstellungen'
    | 'fehler'
    | 'fotos'
    | 'plan'
    | 'plaetze'
  >,
  feldname: (feld: number) => string | null,
): () => number {
  const datei = daten.pfad('config', 'mosaik-aufkleber.json');
  const gelesen = daten.loadJson<unknown>(datei, []);
  const wartende = new Set<string>(Array.isArray(gelesen) ? gelesen.map(String) : []);
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => [...wartende], nachMs: SICHERN_MS },
  );

  function druckerFuerAufkleber(): string | null {
    const { mosaicMode, mosaicSticker, printer } = einstellungen.wirksam();
    return mosaicMode === 'photomosaic' && mosaicSticker && drucker.moeglich() ? printer : null;
  }

  async function drucken(name: string, printer: string): Promise<void> {
    const bild = daten.pfad('photos', name);
    const { etiketten, gluecksfelder } = einstellungen.wirksam().mosaik;
    const feld = plaetze.wandPlaetzeLesen().get(name);
    const etikett = feld !== undefined && etiketten !== false && feldname(feld);
    const stern = feld !== undefined && gluecksfelder.includes(feld) ? ' ★' : '';
    const einer = () =>
      drucker.einreihen(() =>
        etikett
          ? drucker.etikettDrucken(bild, printer, etikett + stern)
          : drucker.printImageFile(bild, printer),
      );
    try {
      const blatt = etikett ? 1 : undefined;
      await auftraege.blaetter.bedrucken(einer, { wer: VON_SELBST, blatt });
    } catch (grund) {
      if (grund instanceof Ablehnung) {
        if (wartende.size === 0) fehler.fehlerMerken(WARTET);
        if (!wartende.has(name)) void sichern();
        wartende.add(name);
        return;
      }
      // The photo counts without a sticker, too.
    }
    if (wartende.delete(name)) void sichern();
  }

  let holtNach = false;
  async function nachholen() {
    const printer = druckerFuerAufkleber();
    if (holtNach || wartende.size === 0 || !printer) return;
    const hier = new Set(fotos.listPhotos().map(({ name }) => name));
    // A party that was ended by mistake may go on, and the drive of its photos come back.
    if (hier.size === 0) return;
    holtNach = true;
    // What was deleted, or belongs to another party, has no place on this wall.
    for (const name of wartende) if (!hier.has(name)) wartende.delete(name);
    void sichern();
    await Promise.all([...wartende].map((name) => drucken(name, printer)));
    holtNach = false;
  }
  plan.alle(NACHSEHEN_MS, nachholen);

  aufnahme.anStation('aufkleber', ({ name, source }) => {
    const printer = druckerFuerAufkleber();
    // The guest waits for no sticker.
    if (printer && source !== 'proof' && DRUCKBAR.test(name)) void drucken(name, printer);
  });

  return () => (druckerFuerAufkleber() ? wartende.size : 0);
}
