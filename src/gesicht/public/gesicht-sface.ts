/**
 * Finds faces and describes each by 128 numbers, inside the browser that runs it. Guests' phones and the
 * box use the same script, so that a selfie and the pictures are measured alike.
 */
import { type Bild, masse } from '../../seite/bild.ts';
import { leinwand } from '../../seite/leinwand.ts';
import {
  AUSSCHNITT,
  angleichung,
  faktoren,
  type Gesicht,
  gesichterLesen,
  jedesEinmal,
  lageFuer,
  SEITE,
} from '../gemeinsam/gesichter.ts';
import { aehnlich, GESICHTER_HOECHSTENS, type Merkmal, merkmalAus } from '../gemeinsam/merkmal.ts';
import { ART } from '../gemeinsam/modell.ts';
import { type Blick, blickUrteil, helligkeit, KAMERA_STARTET } from '../seite/blick.ts';
import { type Netze, netzeLaden } from '../seite/netze.ts';

const GRAU = '#808080';

/** Colour planes one after another, as the networks read them; `erste` is the plane of red. */
function ebenen(stift: CanvasRenderingContext2D, seite: number, erste: 0 | 2): Float32Array {
  const { data } = stift.getImageData(0, 0, seite, seite);
  const punkte = seite * seite;
  const aus = new Float32Array(3 * punkte);
  for (let i = 0; i < punkte; i++) {
    for (let farbe = 0; farbe < 3; farbe++) {
      aus[Math.abs(erste - farbe) * punkte + i] = data[4 * i + farbe]!;
    }
  }
  return aus;
}

async function durchgang({ finder, ort }: Netze, bild: Bild, f: number): Promise<Gesicht[]> {
  const lage = lageFuer(masse(bild), f);
  const [, stift] = leinwand(SEITE, SEITE, { willReadFrequently: true });
  stift.fillStyle = GRAU;
  stift.fillRect(0, 0, SEITE, SEITE);
  stift.drawImage(bild, lage.links, lage.oben, lage.breite, lage.hoehe);
  const input = new ort.Tensor('float32', ebenen(stift, SEITE, 2), [1, 3, SEITE, SEITE]);
  const ausgaenge = await finder.run({ input });
  return gesichterLesen((name) => ausgaenge[name]!.data as Float32Array, lage);
}

async function beschreiben({ erkenner, ort }: Netze, bild: Bild, { punkte }: Gesicht) {
  const { a, b, tx, ty } = angleichung(punkte);
  const [, stift] = leinwand(AUSSCHNITT, AUSSCHNITT, { willReadFrequently: true });
  stift.imageSmoothingQuality = 'high';
  stift.setTransform(a, b, -b, a, tx, ty);
  stift.drawImage(bild, 0, 0, ...masse(bild));
  const form = [1, 3, AUSSCHNITT, AUSSCHNITT];
  const data = new ort.Tensor('float32', ebenen(stift, AUSSCHNITT, 0), form);
  const { fc1 } = await erkenner.run({ data });
  return merkmalAus(fc1!.data as Float32Array);
}

export const VlGesichtSF = {
  modell: ART,
  aehnlich,

  async laden(): Promise<void> {
    await netzeLaden();
  },

  async vorladen(beiFortschritt?: (anteil: number) => void): Promise<void> {
    await netzeLaden(beiFortschritt);
  },

  /** Which network describes the faces of this page; it goes with whatever is sent or kept. */
  fassung: async (): Promise<string> => (await netzeLaden()).modell,

  /** The largest face of a picture, or with `alle` up to twelve, the largest first. */
  async merkmale(bild: Bild, { alle = false } = {}): Promise<Merkmal[]> {
    const netze = await netzeLaden();
    const funde: Gesicht[] = [];
    for (const f of faktoren(masse(bild))) funde.push(...(await durchgang(netze, bild, f)));
    const merkmale: Merkmal[] = [];
    for (const gesicht of jedesEinmal(funde).slice(0, alle ? GESICHTER_HOECHSTENS : 1)) {
      merkmale.push(await beschreiben(netze, bild, gesicht));
    }
    return merkmale;
  },

  /** One quick look at the live camera, for the guest who lines up a selfie. */
  async pruefen(video: HTMLVideoElement): Promise<Blick> {
    const groesse = masse(video);
    if (!groesse[0]) return KAMERA_STARTET;
    const hell = helligkeit(video);
    const netze = await netzeLaden();
    const f = Math.min(1, SEITE / Math.max(...groesse));
    return blickUrteil(hell, jedesEinmal(await durchgang(netze, video, f)), groesse[0]);
  },
};

declare global {
  interface Window {
    VlGesichtSF: typeof VlGesichtSF;
  }
}
window.VlGesichtSF = VlGesichtSF;
