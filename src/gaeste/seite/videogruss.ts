/*
 * Mixes a still photo, drawn on a square canvas, with the microphone's sound into one recorded
 * clip. A frame loop repaints the photo, draws the guest's voice as a line on a second canvas and
 * reports the time that is left. Once the `clip` promise settles, timer, loop and microphone are
 * released.
 */
import { mitschneiden } from '../../animationen/seite/clip/mitschnitt.ts';
import { bildlauf, leeren, leinwand, stiftVon } from '../../seite/leinwand.ts';
import { mikrofonOeffnen } from './mikrofon.ts';
import { umgebung } from './umgebung.ts';

const SEITE = 720;
const BILDER_JE_S = 25;
const FEINHEIT = 256;
const PROBEN = FEINHEIT / 2;
const FARBE = '#F2B23E';

export const HOECHSTENS_MS = 15_000;

/** The whole photo in a square. */
function bildFuellen(stift: CanvasRenderingContext2D, bild: HTMLImageElement): () => void {
  // Made once, outside the returned function, so that a frame only has to copy it.
  const grund = umgebung(1, (tupfer, b, h) => tupfer.drawImage(bild, 0, 0, b, h));
  const { naturalHeight: h, naturalWidth: b } = bild;
  // The longer side becomes 720: a 3000 × 2000 photo is scaled by 0.24 to 720 × 480 and starts 120
  // down.
  const massstab = SEITE / Math.max(b, h);
  const [breite, hoehe] = [b * massstab, h * massstab];
  return () => {
    stift.drawImage(grund, 0, 0, SEITE, SEITE);
    stift.drawImage(bild, (SEITE - breite) / 2, (SEITE - hoehe) / 2, breite, hoehe);
  };
}

function welleMalen(stift: CanvasRenderingContext2D, proben: Uint8Array) {
  const { height, width } = stift.canvas;
  leeren(stift);
  stift.lineWidth = 3;
  stift.strokeStyle = FARBE;
  stift.beginPath();
  for (let i = 0; i < PROBEN; i++) {
    // Silence is the byte 128, so it draws a line at about half the height.
    stift.lineTo((i / PROBEN) * width, ((proben[i] ?? 0) / 255) * height);
  }
  stift.stroke();
}

export interface Videogruss {
  stoppen(): void;
  clip: Promise<Blob>;
}

/** Records a guest's voice under a photo, until it is stopped or the time is over. */
export async function videogruss(
  bild: HTMLImageElement,
  welle: HTMLCanvasElement,
  rest: (ms: number) => void,
): Promise<Videogruss> {
  const mikrofon = await mikrofonOeffnen(FEINHEIT);
  const [flaeche, stift] = leinwand(SEITE, SEITE);
  const malen = bildFuellen(stift, bild);
  malen();
  const spuren = [
    ...flaeche.captureStream(BILDER_JE_S).getVideoTracks(),
    ...mikrofon.strom.getAudioTracks(),
  ];
  const { clip, starten, stoppen } = mitschneiden(new MediaStream(spuren));

  const proben = new Uint8Array(PROBEN);
  const wellenstift = stiftVon(welle);
  const beginn = performance.now();
  const lauf = bildlauf('Videogruß', (jetzt) => {
    malen();
    mikrofon.bild.getByteTimeDomainData(proben);
    welleMalen(wellenstift, proben);
    rest(Math.max(0, HOECHSTENS_MS - (jetzt - beginn)));
    return true;
  });
  // A page in the background draws nothing, but its time runs too.
  const ende = setTimeout(stoppen, HOECHSTENS_MS);
  const aufraeumen = () => {
    clearTimeout(ende);
    lauf.stop();
    leeren(wellenstift);
    mikrofon.schliessen();
  };
  // Both outcomes clean up, so a failed recording releases the microphone too.
  clip.then(aufraeumen, aufraeumen);
  starten();
  return { stoppen, clip };
}
