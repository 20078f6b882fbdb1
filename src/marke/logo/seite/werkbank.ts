/** The road of a logo: turned, cut out, cropped, and drawn as large as it is needed. */
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { ALS_LOGO, type LogoStand } from '../../gemeinsam/regeln.ts';
import { type Kasten, type Pixelbild, teilbild } from '../gemeinsam/bild.ts';
import { type Grund, grundFinden } from '../gemeinsam/grund.ts';
import { ausPixeln, pixelVon } from './pixel.ts';
import { ADRESSE_UNTER, KANTE, type Vorlage } from './quelle.ts';
import { ausschneiden } from './rechner.ts';

/** The picture after turning and cutting out, and what was found in it. */
export interface Schnittbild {
  flaeche: HTMLCanvasElement;
  inhalt: Kasten & { leer?: true };
  marke: Kasten | null;
  /** What the logo stands on: around the picture, or within the frame that somebody drew. */
  grund: Grund;
}

export const anfangsstand = ({ grund }: Vorlage): LogoStand => ({
  viertel: 0,
  frei: grund.farbe !== null,
  streng: 40,
  innen: true,
  zuschnitt: true,
  rahmen: null,
  abstand: 4,
  symbolTeil: false,
});

export const drehung = ({ viertel }: LogoStand) => ((viertel % 4) + 4) % 4;

function gedreht(flaeche: HTMLCanvasElement, viertel: number): HTMLCanvasElement {
  if (viertel === 0) return flaeche;
  const { height, width } = flaeche;
  const [b, h] = viertel % 2 ? [height, width] : [width, height];
  const [neu, stift] = leinwand(b, h, { willReadFrequently: true });
  stift.translate(neu.width / 2, neu.height / 2);
  stift.rotate((viertel * Math.PI) / 2);
  stift.drawImage(flaeche, -width / 2, -height / 2);
  return neu;
}

/**
 * On a photo of a business card the table is no ground to take away. Once somebody draws the frame
 * around the logo on the card, the card is.
 */
function grundIm(pixel: Pixelbild, rahmen: Kasten | null, grund: Grund): Grund {
  if (!rahmen || grund.farbe || grund.durchsichtig) return grund;
  const eigener = grundFinden(teilbild(pixel, rahmen));
  return eigener.farbe ? eigener : grund;
}

/** Turns and cuts out as the steps say; what is already done is not done again. */
export function schneider({ flaeche, grund, pixel }: Vorlage) {
  let lage = { viertel: 0, flaeche, pixel: pixel as Pixelbild };
  let zuletzt: { wunsch: string; bild: Schnittbild } | undefined;

  return async (stand: LogoStand): Promise<Schnittbild> => {
    const { innen, streng } = stand;
    const viertel = drehung(stand);
    if (lage.viertel !== viertel) {
      const neu = gedreht(flaeche, viertel);
      lage = { viertel, flaeche: neu, pixel: pixelVon(neu) };
    }
    const hier = grundIm(lage.pixel, stand.rahmen, grund);
    const farbe = stand.frei ? hier.farbe : null;
    const ort = hier === grund ? null : stand.rahmen;
    const wunsch = JSON.stringify([viertel, ort, farbe && [streng, innen]]);
    if (zuletzt?.wunsch === wunsch) return zuletzt.bild;
    const { frei, inhalt, marke } = await ausschneiden({
      bild: lage.pixel,
      ort,
      schnitt: farbe && { farbe, innen, streng },
    });
    const bild = { flaeche: frei ? ausPixeln(frei) : lage.flaeche, inhalt, marke, grund: hier };
    zuletzt = { wunsch, bild };
    return bild;
  };
}

/** The hand-drawn frame, else the one around the logo, else the whole picture. */
export function rahmenVon(
  { rahmen, zuschnitt }: LogoStand,
  { flaeche, inhalt }: Schnittbild,
): Kasten {
  if (rahmen) return rahmen;
  if (zuschnitt && !inhalt.leer) return inhalt;
  return { x: 0, y: 0, b: flaeche.width, h: flaeche.height };
}

const schneidetAb = ({ x, y, b, h }: Kasten, { flaeche }: Schnittbild): boolean =>
  x > 2 || y > 2 || b < flaeche.width - 4 || h < flaeche.height - 4;

export const istDurchsichtig = ({ grund }: Schnittbild, { frei }: LogoStand): boolean =>
  grund.durchsichtig || (frei && grund.farbe !== null);

/** How large the finished logo becomes, with its free margin, and how much it is scaled for that. */
export function masse(stand: LogoStand, bild: Schnittbild, kante = KANTE) {
  const rahmen = rahmenVon(stand, bild);
  const { b, h } = rahmen;
  const rand = istDurchsichtig(bild, stand)
    ? Math.round((Math.min(b, h) * stand.abstand) / 100)
    : 0;
  const massstab = Math.min(1, kante / (Math.max(b, h) + 2 * rand));
  const gross = (seite: number) => Math.max(1, Math.round((seite + 2 * rand) * massstab));
  return { rahmen, rand, massstab, breite: gross(b), hoehe: gross(h) };
}

export function ergebnis(stand: LogoStand, bild: Schnittbild, kante?: number): HTMLCanvasElement {
  const { breite, hoehe, massstab, rahmen, rand } = masse(stand, bild, kante);
  const { b, h, x, y } = rahmen;
  const [flaeche, stift] = leinwand(breite, hoehe);
  stift.imageSmoothingQuality = 'high';
  const ort = rand * massstab;
  stift.drawImage(bild.flaeche, x, y, b, h, ort, ort, b * massstab, h * massstab);
  return flaeche;
}

export function ausschnitt({ flaeche }: Schnittbild, { b, h, x, y }: Kasten): HTMLCanvasElement {
  const [teil, stift] = leinwand(b, h);
  stift.drawImage(flaeche, -x, -y);
  return teil;
}

/** A picture as a data address, packed beside the page. */
export async function gepackt(
  flaeche: HTMLCanvasElement,
  typ = 'image/png',
  guete?: number,
): Promise<string> {
  const datei = await new Promise<Blob | null>((fertig) => flaeche.toBlob(fertig, typ, guete));
  if (!datei) throw new Error('Für das Bild fehlt Speicher.');
  return dateiAlsAdresse(datei);
}

export interface Logo {
  /** The finished logo, as a data address. */
  dataUrl: string;
  /** The drawing that came is the logo, unchanged. */
  svgBehalten: boolean;
  /** The sign beside the lettering, for phones. */
  symbolUrl: string | null;
  /** What was done, in a few words each. */
  befunde: string[];
  breite: number;
  hoehe: number;
  /** What came, so that everything can be undone later. */
  original: string;
  stand: LogoStand;
}

function notizen(vorlage: Vorlage, stand: LogoStand, bild: Schnittbild): string[] {
  const schnitt = schneidetAb(rahmenVon(stand, bild), bild);
  const getan: [boolean, string][] = [
    [stand.frei && bild.grund.farbe !== null, 'Grund freigestellt'],
    [schnitt && stand.rahmen !== null, 'von Hand zugeschnitten'],
    [schnitt && !stand.rahmen && stand.zuschnitt, 'Rand abgeschnitten'],
    [drehung(stand) !== 0, 'gedreht'],
    [vorlage.verkleinert, 'verkleinert'],
    [stand.symbolTeil && bild.marke !== null, 'Bildmarke als Handy-Symbol'],
    [vorlage.skript, 'Skript entfernt'],
  ];
  return getan.flatMap(([ist, text]) => (ist ? text : []));
}

/** Nothing was done to a drawing that would show, so it stays sharp at any size. */
function bleibtZeichnung({ svg }: Vorlage, stand: LogoStand, bild: Schnittbild): boolean {
  const { height, width } = bild.flaeche;
  const { b, h } = bild.inhalt;
  return (
    svg &&
    !stand.frei &&
    !stand.rahmen &&
    drehung(stand) === 0 &&
    stand.abstand === 4 &&
    (!stand.zuschnitt || (b >= 0.9 * width && h >= 0.9 * height))
  );
}

/** The picture as it came, or its copy when the settings would not take it: too long, or a GIF. */
async function original({ adresse, flaeche }: Vorlage): Promise<string> {
  if (ALS_LOGO.test(adresse)) return adresse;
  const png = await gepackt(flaeche);
  return png.length < ADRESSE_UNTER ? png : gepackt(flaeche, 'image/jpeg', 0.9);
}

/** The logo as the settings take it. A picture too rich for them becomes smaller, never nothing. */
export async function fertigstellen(
  vorlage: Vorlage,
  stand: LogoStand,
  bild: Schnittbild,
): Promise<Logo> {
  let kante = KANTE;
  let flaeche = ergebnis(stand, bild, kante);
  let png = await gepackt(flaeche);
  while (png.length > ADRESSE_UNTER && kante > 500) {
    kante = Math.round(kante * 0.8);
    flaeche = ergebnis(stand, bild, kante);
    png = await gepackt(flaeche);
  }
  const svgBehalten = bleibtZeichnung(vorlage, stand, bild) && vorlage.adresse !== '';
  const symbol = stand.symbolTeil && bild.marke;
  return {
    dataUrl: svgBehalten ? vorlage.adresse : png,
    svgBehalten,
    symbolUrl: symbol ? await gepackt(ausschnitt(bild, symbol)) : null,
    befunde: notizen(vorlage, stand, bild),
    breite: flaeche.width,
    hoehe: flaeche.height,
    original: await original(vorlage),
    stand,
  };
}
