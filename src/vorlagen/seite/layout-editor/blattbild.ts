/** The picture of the sheet on the stage, drawn by the painter that draws the prints. */
import { element } from '../../../seite/bau.ts';
import { ersetzbar } from '../../../seite/ersetzbar.ts';
import { dichte, leinwand, stiftVon } from '../../../seite/leinwand.ts';
import { qrBild } from '../../../seite/qr.ts';
import { PRINT_FONTS } from '../../gemeinsam/schriften.ts';
import { type Ebene, ebenenVon, type QrElement } from '../../gemeinsam/vorlage.ts';
import { ebenenMalen, layoutMalen, type Zutaten } from '../maler.ts';
import { umgefaerbt } from '../qr.ts';
import { buehnenbild, geladeneBilder } from './bilder.ts';
import { editor, fillText } from './stand.ts';

type Stift = CanvasRenderingContext2D;

const blatt = element<HTMLCanvasElement>('blatt');

/** Address of the photo that a cell shows; without one it has a coloured ground. */
export const zellBild = ersetzbar('uxpZellBild', (_: number): string | null => null);

const gruende = new Map<number, HTMLCanvasElement>();

function zellengrund(i: number): HTMLCanvasElement {
  const da = gruende.get(i);
  if (da) return da;
  const [grund, stift] = leinwand(300, 300);
  const verlauf = stift.createLinearGradient(0, 0, 300, 300);
  verlauf.addColorStop(0, `hsl(${25 + 70 * i}, 55%, 58%)`);
  verlauf.addColorStop(1, `hsl(${75 + 70 * i}, 50%, 40%)`);
  stift.fillStyle = verlauf;
  stift.fillRect(0, 0, 300, 300);
  gruende.set(i, grund);
  return grund;
}

/** Where a code without an address of its own leads here; on the print it is the guest's picture. */
export const qrZiel = ({ url }: QrElement): string => url || `${location.origin}/gallery.html`;

let gefaerbt: { aus: HTMLCanvasElement; farben: string; bild: HTMLCanvasElement } | undefined;

function qrMalen(stift: Stift, qr: QrElement): void {
  const { W, H } = editor;
  const [x, y, seite] = [qr.x * W, qr.y * H, qr.s * W];
  const aus = buehnenbild(qrBild(qrZiel(qr), 300, '000000'), 300);
  if (!aus) {
    stift.save();
    stift.fillStyle = 'rgb(128 128 128 / 60%)';
    stift.textAlign = 'center';
    stift.textBaseline = 'middle';
    stift.font = PRINT_FONTS.sans(seite / 5);
    stift.fillText('QR …', x + seite / 2, y + seite / 2);
    stift.restore();
    return;
  }
  const farben = `${qr.dark}|${qr.light}`;
  if (gefaerbt?.aus !== aus || gefaerbt.farben !== farben) {
    gefaerbt = { aus, farben, bild: umgefaerbt(aus, qr.dark, qr.light) };
  }
  stift.drawImage(gefaerbt.bild, x, y, seite, seite);
}

/** What the guest gives later, as far as words can show it. */
export const gastProbe: NonNullable<Zutaten['gast']> = ({ was }) =>
  was === 'antwort' ? 'Antwort des Gastes' : null;

/** The steps in which a sheet is drawn at the size of the stage. */
function maler(stift: Stift, massstab: number) {
  const { tpl, layout, W, H } = editor;
  const vorlage = { ...tpl, layout };
  const laden = (adresse: string) => buehnenbild(adresse, Math.max(W, H) * massstab);
  const zutaten: Zutaten = {
    foto(i) {
      const adresse = zellBild(i);
      return (adresse && laden(adresse)) || zellengrund(i);
    },
    text: fillText,
    gast: gastProbe,
    qr: (qr) => qrMalen(stift, qr),
    hintergrund: true,
    laden: async (adresse) => laden(adresse),
    massstab,
  };
  stift.setTransform(massstab, 0, 0, massstab, 0, 0);
  return {
    papier: () => layoutMalen(stift, { ...vorlage, layout: null }, W, H, zutaten),
    ebenen: (welche?: (ebene: Ebene) => boolean) =>
      ebenenMalen(stift, vorlage, W, H, zutaten, welche),
    auflage() {
      const bild = tpl.overlay && laden(tpl.overlay);
      if (bild) stift.drawImage(bild, 0, 0, W, H);
    },
  };
}

/** What lies under and over the element that a finger moves. */
interface Schichten {
  zu: Ebene['element'];
  bilder: number;
  unten: HTMLCanvasElement;
  oben: HTMLCanvasElement;
}

let schichten: Schichten | undefined;

async function schichtenMalen(zu: Ebene['element'], massstab: number): Promise<Schichten> {
  const folge = ebenenVon(editor.layout).map((ebene) => ebene.element);
  const hoehe = ({ element: e }: Ebene) => folge.indexOf(e) - folge.indexOf(zu);
  const [unten, unterer] = leinwand(blatt.width, blatt.height);
  const [oben, oberer] = leinwand(blatt.width, blatt.height);
  const bilder = geladeneBilder();
  const darunter = maler(unterer, massstab);
  await darunter.papier();
  await darunter.ebenen((ebene) => hoehe(ebene) < 0);
  const darueber = maler(oberer, massstab);
  await darueber.ebenen((ebene) => hoehe(ebene) > 0);
  darueber.auflage();
  return { zu, bilder, unten, oben };
}

/** Draws the sheet. While an element is dragged, only that one is drawn anew. */
export async function blattMalen(): Promise<void> {
  const { W, H, scale, gezogen } = editor;
  const massstab = scale * dichte();
  const [b, h] = [Math.round(W * massstab), Math.round(H * massstab)];
  if (blatt.width !== b || blatt.height !== h) [blatt.width, blatt.height] = [b, h];
  if (!gezogen) schichten = undefined;
  else if (schichten?.zu !== gezogen || schichten.bilder !== geladeneBilder()) {
    schichten = await schichtenMalen(gezogen, massstab);
  }
  const stift = stiftVon(blatt);
  const { papier, ebenen, auflage } = maler(stift, massstab);
  if (schichten) {
    stift.drawImage(schichten.unten, 0, 0, W, H);
    await ebenen(({ element: e }) => e === gezogen);
    stift.drawImage(schichten.oben, 0, 0, W, H);
  } else {
    await papier();
    await ebenen();
    auflage();
  }
}
