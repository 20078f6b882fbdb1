/** Takes in whatever picture somebody has of a logo, and says so when it is none. */
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import type { Pixelbild } from '../gemeinsam/bild.ts';
import { farbenzahl, type Grund, grundFinden } from '../gemeinsam/grund.ts';
import { ausPixeln, pixelVon } from './pixel.ts';
import { bildOeffnen } from './rechner.ts';
import { ohneSkripte } from './zeichnung.ts';

/** Longest side of the copy on which everything is worked out, and of the finished logo. */
export const KANTE = 1600;
/** What the settings take, with some room. */
export const ADRESSE_UNTER = 2_900_000;
/** The box keeps no larger picture, however few bytes it has. */
const PUNKTE = 50_000_000;
const MAX_DATEI = 25_000_000;

export interface Vorlage {
  /** The copy to work on. */
  flaeche: HTMLCanvasElement;
  pixel: Pixelbild;
  /** What the file itself measures. */
  breite: number;
  hoehe: number;
  bytes: number;
  /** The picture as it came, as a data address; empty when that would be too large to keep. */
  adresse: string;
  svg: boolean;
  verkleinert: boolean;
  /** The drawing carried a program, which is gone. */
  skript: boolean;
  grund: Grund;
  farben: number;
}

const ARTEN: readonly [muster: RegExp, name: string][] = [
  [/pdf/i, 'Das ist eine PDF — die'],
  [/\.ai$|illustrator/i, 'Das ist eine Illustrator-Datei — die'],
  [/\.eps$|postscript/i, 'Das ist eine EPS-Datei — die'],
  [/hei[cf]/i, 'Das ist ein iPhone-Foto (HEIC) — das'],
];

const unbekannt = ({ name, type }: File) => {
  const art = ARTEN.find(([muster]) => muster.test(type + name))?.[1] ?? 'Dieses Format';
  return `${art} kann der Browser nicht öffnen. Speichere das Logo als PNG oder SVG (in jedem Grafikprogramm unter „Exportieren“) und lade es dann hoch.`;
};

/** A picture that was stored earlier, as the file that it was. */
async function alsDatei(adresse: string): Promise<File> {
  const blob = await (await fetch(adresse)).blob();
  return new File([blob], '', { type: /^data:([^;,]*)/.exec(adresse)?.[1] ?? '' });
}

function pruefen(datei: File): void {
  if (datei.size <= MAX_DATEI) return;
  throw new Error(
    `Die Datei ist ${Math.round(datei.size / 1_000_000)} MB groß. Bis 25 MB geht es — größer ist fast immer ein Foto, kein Logo.`,
  );
}

/** A vector picture is drawn as large as it is needed, whatever size it says of itself. */
async function zeichnungOeffnen(adresse: string) {
  const bild = new Image();
  bild.src = adresse;
  await bild.decode();
  const [breite, hoehe] = [bild.naturalWidth || 300, bild.naturalHeight || 150];
  const massstab = KANTE / Math.max(breite, hoehe);
  const [b, h] = [breite, hoehe].map((seite) => Math.max(1, Math.round(seite * massstab)));
  const [flaeche, stift] = leinwand(b!, h!, { willReadFrequently: true });
  stift.drawImage(bild, 0, 0, b!, h!);
  return { pixel: pixelVon(flaeche), breite, hoehe };
}

async function gelesen(datei: Blob): Promise<string> {
  try {
    return await dateiAlsAdresse(datei);
  } catch {
    throw new Error('Die Datei ließ sich nicht lesen.');
  }
}

export async function vorlageLesen(quelle: File | string): Promise<Vorlage> {
  const gespeichert = typeof quelle === 'string';
  const datei = gespeichert ? await alsDatei(quelle) : quelle;
  if (!gespeichert) pruefen(datei);
  const svg = datei.type.includes('svg');
  const zeichnung = svg ? await datei.text() : '';
  const sauber = ohneSkripte(zeichnung);
  const skript = sauber !== zeichnung;

  // Three bytes become four characters.
  const kurz = svg || (datei.size * 4) / 3 < ADRESSE_UNTER;
  let adresse = '';
  if (skript) adresse = await gelesen(new Blob([sauber], { type: datei.type }));
  else if (gespeichert) adresse = quelle;
  else if (kurz) adresse = await gelesen(datei);

  const { breite, hoehe, pixel } = await (svg
    ? zeichnungOeffnen(adresse)
    : bildOeffnen({ datei, kante: KANTE })
  ).catch(() => {
    throw new Error(unbekannt(datei));
  });
  return {
    ...{ pixel, breite, hoehe, svg, skript },
    flaeche: ausPixeln(pixel),
    bytes: gespeichert ? Math.round(quelle.length * 0.75) : datei.size,
    adresse: adresse.length < ADRESSE_UNTER && (svg || breite * hoehe <= PUNKTE) ? adresse : '',
    verkleinert: !svg && Math.max(breite, hoehe) > KANTE,
    grund: grundFinden(pixel),
    farben: farbenzahl(pixel),
  };
}
