import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Kopf } from './gemeinsam/ausschnitt.ts';

/** A picture as lines of red, green and blue, neither side longer than `KANTE`. */
export interface Punkte {
  data: Uint8Array;
  width: number;
  height: number;
}

/** Side of the square that the network looks at: the heads of a group are large enough in it. */
export const KANTE = 416;

const NETZ = 'tiny_face_detector_model';
/** Mean red, green and blue of the pictures that it has learned from. */
const MITTEL = [117.001, 114.697, 97.404] as const;
/** Width and height of the heads that each of its answers for a field stands for, in fields. */
const FORMEN = [
  [1.603, 2.094],
  [6.041, 7.08],
  [2.882, 3.518],
  [4.267, 5.179],
  [9.042, 10.663],
] as const;
/** Place, size and certainty of a head. */
const JE_ANTWORT = 5;
/** A head too many moves a crop a little; one that is missed, seen from the side or looking down, is cut. */
const SICHER = 0.2;
/** Answers that share more of their area mean the same head. */
const DERSELBE = 0.3;

/** Mixes the channels of each point anew. Their number grows to the next four, which are computed at once. */
interface Schicht {
  von: number;
  nach: number;
  /** For each new channel, the share of each old one. */
  anteile: Float32Array;
  zugabe: Float32Array;
}

/** A square of points with so many channels each. */
interface Feld {
  seite: number;
  kanaele: number;
  werte: Float32Array;
}

interface Gewicht {
  name: string;
  shape: number[];
  quantization: { scale: number; min: number };
}

function gewichteLesen(ordner: string): Map<string, Float32Array> {
  const plan = readFileSync(join(ordner, `${NETZ}-weights_manifest.json`), 'utf8');
  const [{ weights }] = JSON.parse(plan) as [{ weights: Gewicht[] }];
  const roh = readFileSync(join(ordner, `${NETZ}.bin`));
  let ende = 0;
  return new Map(
    weights.map(({ name, quantization: { min, scale }, shape }) => {
      const anfang = ende;
      ende += shape.reduce((a, b) => a * b, 1);
      return [name, Float32Array.from(roh.subarray(anfang, ende), (n) => n * scale + min)];
    }),
  );
}

function schicht(anteile: Float32Array, zugabe: Float32Array): Schicht {
  const von = anteile.length / zugabe.length;
  const nach = 4 * Math.ceil(zugabe.length / 4);
  const gedreht = new Float32Array(von * nach);
  for (const [i, anteil] of anteile.entries()) {
    gedreht[(i % zugabe.length) * von + Math.floor(i / zugabe.length)] = anteil;
  }
  const aufgefuellt = new Float32Array(nach);
  aufgefuellt.set(zugabe);
  return { von, nach, anteile: gedreht, zugabe: aufgefuellt };
}

const leck = (wert: number) => (wert < 0 ? 0.1 * wert : wert);
const unveraendert = (wert: number) => wert;

function mischen(
  ein: Float32Array,
  { anteile, nach, von, zugabe }: Schicht,
  formen = leck,
): Float32Array {
  const punkte = ein.length / von;
  const aus = new Float32Array(punkte * nach);
  for (let p = 0; p < punkte; p++) {
    for (let n = 0; n < nach; n += 4) {
      let [a, b, c, d] = [zugabe[n]!, zugabe[n + 1]!, zugabe[n + 2]!, zugabe[n + 3]!];
      for (let i = 0, g = n * von; i < von; i++, g++) {
        const wert = ein[p * von + i]!;
        a += wert * anteile[g]!;
        b += wert * anteile[g + von]!;
        c += wert * anteile[g + 2 * von]!;
        d += wert * anteile[g + 3 * von]!;
      }
      const ziel = p * nach + n;
      aus[ziel] = formen(a);
      aus[ziel + 1] = formen(b);
      aus[ziel + 2] = formen(c);
      aus[ziel + 3] = formen(d);
    }
  }
  return aus;
}

/** Each point with its eight neighbours, one after the other. */
function nachbarn({ kanaele, seite, werte }: Feld): Feld {
  const innen = seite - 2;
  const zeile = 3 * kanaele;
  const aus = new Float32Array(innen * innen * 3 * zeile);
  for (let y = 0, ziel = 0; y < innen; y++) {
    for (let x = 0; x < innen; x++) {
      for (let dy = 0; dy < 3; dy++, ziel += zeile) {
        const anfang = ((y + dy) * seite + x) * kanaele;
        aus.set(werte.subarray(anfang, anfang + zeile), ziel);
      }
    }
  }
  return { seite: innen, kanaele: 3 * zeile, werte: aus };
}

/** Each channel by itself takes in what surrounds a point. */
function umsehen({ kanaele, seite, werte }: Feld, anteile: Float32Array): Float32Array {
  const aus = new Float32Array(werte.length);
  for (let y = 0; y < seite; y++) {
    for (let x = 0; x < seite; x++) {
      const ziel = (y * seite + x) * kanaele;
      for (let dy = Math.max(-1, -y); dy <= Math.min(1, seite - 1 - y); dy++) {
        for (let dx = Math.max(-1, -x); dx <= Math.min(1, seite - 1 - x); dx++) {
          const von = ziel + (dy * seite + dx) * kanaele;
          const anteil = (3 * (dy + 1) + dx + 1) * kanaele;
          for (let k = 0; k < kanaele; k++)
            aus[ziel + k]! += werte[von + k]! * anteile[anteil + k]!;
        }
      }
    }
  }
  return aus;
}

/** The strongest of four neighbours speaks for them. */
function verdichten({ kanaele, seite, werte }: Feld, schritt: 1 | 2): Feld {
  const neu = Math.ceil(seite / schritt);
  const aus = new Float32Array(neu * neu * kanaele).fill(Number.NEGATIVE_INFINITY);
  for (let y = 0; y < neu; y++) {
    for (let x = 0; x < neu; x++) {
      const ziel = (y * neu + x) * kanaele;
      for (let vy = y * schritt; vy < Math.min(seite, y * schritt + 2); vy++) {
        for (let vx = x * schritt; vx < Math.min(seite, x * schritt + 2); vx++) {
          const von = (vy * seite + vx) * kanaele;
          for (let k = 0; k < kanaele; k++) {
            if (werte[von + k]! > aus[ziel + k]!) aus[ziel + k] = werte[von + k]!;
          }
        }
      }
    }
  }
  return { seite: neu, kanaele, werte: aus };
}

const anteil = (wert: number) => 1 / (1 + Math.exp(-wert));

function ueberdeckung(a: Kopf, b: Kopf): number {
  const breite = Math.min(a[2], b[2]) - Math.max(a[0], b[0]);
  const hoehe = Math.min(a[3], b[3]) - Math.max(a[1], b[1]);
  const gemeinsam = Math.max(0, breite) * Math.max(0, hoehe);
  const flaeche = ([x, y, rechts, unten]: Kopf) => (rechts - x) * (unten - y);
  return gemeinsam / (flaeche(a) + flaeche(b) - gemeinsam);
}

/**
 * Finds the heads in a picture. It tells no head from another; that takes a guest's consent and
 * another network. This one is small enough for plain code, so that every box has it.
 */
export function kopfnetz(ordner: string): (bild: Punkte) => Kopf[] {
  const gewichte = gewichteLesen(ordner);
  const gewicht = (name: string) => gewichte.get(name)!;
  const anfang = schicht(gewicht('conv0/filters'), gewicht('conv0/bias'));
  const mitte = [1, 2, 3, 4, 5].map((nr) => ({
    umgebung: gewicht(`conv${nr}/depthwise_filter`),
    mischung: schicht(gewicht(`conv${nr}/pointwise_filter`), gewicht(`conv${nr}/bias`)),
  }));
  const ende = schicht(gewicht('conv8/filters'), gewicht('conv8/bias'));

  function antworten({ data, height, width }: Punkte): Feld {
    const werte = new Float32Array(3 * KANTE * KANTE);
    for (let i = 0; i < werte.length; i++) werte[i] = -MITTEL[i % 3]! / 255;
    for (let y = 0; y < height; y++) {
      for (let i = 0; i < 3 * width; i++) {
        werte[3 * y * KANTE + i]! += data[3 * y * width + i]! / 255;
      }
    }
    const umgeben = nachbarn({ seite: KANTE, kanaele: 3, werte });
    let feld: Feld = {
      seite: umgeben.seite,
      kanaele: anfang.nach,
      werte: mischen(umgeben.werte, anfang),
    };
    feld = verdichten(feld, 2);
    for (const [i, { mischung, umgebung }] of mitte.entries()) {
      const gemischt = mischen(umsehen(feld, umgebung), mischung);
      feld = { seite: feld.seite, kanaele: mischung.nach, werte: gemischt };
      feld = verdichten(feld, i === mitte.length - 1 ? 1 : 2);
    }
    return { ...feld, kanaele: ende.nach, werte: mischen(feld.werte, ende, unveraendert) };
  }

  return (bild) => {
    const { kanaele, seite, werte } = antworten(bild);
    const [breite, hoehe] = [(seite * bild.width) / KANTE, (seite * bild.height) / KANTE];
    const funde: Kopf[] = [];
    for (let ort = 0; ort < seite * seite; ort++) {
      for (const [nr, [b, h]] of FORMEN.entries()) {
        const von = ort * kanaele + nr * JE_ANTWORT;
        const [dx = 0, dy = 0, db = 0, dh = 0, gewiss = 0] = werte.subarray(von, von + JE_ANTWORT);
        const sicher = anteil(gewiss);
        if (sicher < SICHER) continue;
        const [x, y] = [(ort % seite) + anteil(dx), Math.floor(ort / seite) + anteil(dy)];
        const [halb, hoch] = [(b * Math.exp(db)) / 2, (h * Math.exp(dh)) / 2];
        funde.push([
          (x - halb) / breite,
          (y - hoch) / hoehe,
          (x + halb) / breite,
          (y + hoch) / hoehe,
          sicher,
        ]);
      }
    }
    const koepfe: Kopf[] = [];
    for (const kopf of funde.sort((a, b) => b[4] - a[4])) {
      if (koepfe.every((anderer) => ueberdeckung(kopf, anderer) < DERSELBE)) koepfe.push(kopf);
    }
    return koepfe;
  };
}
