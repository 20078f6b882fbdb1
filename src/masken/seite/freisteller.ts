/** The model that tells people from their background; one for the page, loaded when it is needed. */
import { geduldEndet } from '../../seite/frist.ts';
import { skriptLaden } from '../../seite/skript.ts';
import { beiChipverlust } from './grafikchip.ts';

interface Modell {
  setOptions(optionen: object): void;
  initialize(): Promise<void>;
  onResults(empfangen: (ergebnis: { segmentationMask: CanvasImageSource }) => void): void;
  send(eingabe: { image: HTMLCanvasElement }): Promise<void>;
}
type ModellArt = new (optionen: { locateFile(datei: string): string }) => Modell;
const modellArt = (): ModellArt | undefined => Reflect.get(window, 'SelfieSegmentation');

const ORT = '/freistellen/';
const SKRIPT = `${ORT}selfie_segmentation.js`;

async function laden(): Promise<Modell> {
  if (!modellArt()) await skriptLaden(SKRIPT).catch(() => {});
  const Art = modellArt();
  if (!Art) throw new Error(`Konnte KI-Modell nicht laden: ${SKRIPT}`);
  const modell = new Art({ locateFile: (datei) => ORT + datei });
  // The more accurate, slightly slower of its two variants.
  modell.setOptions({ modelSelection: 1 });
  await modell.initialize();
  return modell;
}

/** The runtime waits for ever for a file of its own that does not come. */
const GEDULD_MS = 30_000;

async function aufgeben(): Promise<never> {
  await geduldEndet(GEDULD_MS);
  throw new Error(`Das KI-Modell kam nicht: ${ORT}`);
}

/** After a failure it stays away until the page is loaded again. */
let bereit: Promise<Modell> | undefined;
beiChipverlust(() => {
  bereit = undefined;
});

/**
 * Where people are in the picture: opaque there, transparent elsewhere. One picture after the other;
 * the mask holds until the next is asked for.
 */
export async function menschenmaske(bild: HTMLCanvasElement): Promise<CanvasImageSource> {
  bereit ??= Promise.race([laden(), aufgeben()]);
  const modell = await bereit;
  return new Promise((fertig, scheitern) => {
    modell.onResults((ergebnis) => fertig(ergebnis.segmentationMask));
    modell.send({ image: bild }).catch(scheitern);
  });
}
