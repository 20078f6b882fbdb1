import { leinwand } from '../../../seite/leinwand.ts';
import { qrBild } from '../../../seite/qr.ts';
import { formatVon } from '../../gemeinsam/formate.ts';
import type { Zelle } from '../../gemeinsam/vorlage.ts';
import { bildLaden, layoutMalen } from '../maler.ts';
import { umgefaerbt } from '../qr.ts';
import { schriftenBereit } from '../schriften.ts';
import { gastProbe, qrZiel, zellBild } from './blattbild.ts';
import { fillText } from './stand.ts';
import { jetzt } from './verlauf.ts';

/** Somebody in front of the camera, in the proportions of the cell. */
function platzhalter({ w, h }: Zelle, W: number, H: number): HTMLCanvasElement {
  const [b, hoch] = [w * W, h * H];
  const [bild, stift] = leinwand(Math.ceil(b), Math.ceil(hoch));
  const verlauf = stift.createLinearGradient(0, 0, b, hoch);
  verlauf.addColorStop(0, '#8aa0b8');
  verlauf.addColorStop(1, '#cbb79c');
  stift.fillStyle = verlauf;
  stift.fillRect(0, 0, b, hoch);
  stift.fillStyle = 'rgba(255,255,255,0.3)';
  stift.beginPath();
  stift.arc(b / 2, 0.42 * hoch, 0.16 * Math.min(b, hoch), 0, 2 * Math.PI);
  stift.fill();
  return bild;
}

/** The sheet in print pixels, as the booth would print it with sample photos. */
export async function testbild(): Promise<Blob> {
  // A copy, so that edits made during the awaits below can't mix into the sheet.
  const { tpl, layout } = jetzt();
  const { b: W, h: H } = formatVon(tpl);
  // The overlay comes first and is split off, so that `fotos[i]` still belongs to cell i. A
  // picture that doesn't load is null, and its cell gets the drawn figure.
  const [auflage, ...fotos] = await Promise.all(
    [tpl.overlay, ...layout.cells.map((_, i) => zellBild(i))].map((a) => (a ? bildLaden(a) : null)),
  );
  await schriftenBereit({ layout });
  const [blatt, stift] = leinwand(W, H);
  await layoutMalen(stift, { ...tpl, layout }, W, H, {
    foto: (i) => fotos[i] ?? platzhalter(layout.cells[i]!, W, H),
    text: fillText,
    gast: gastProbe,
    hintergrund: true,
    async qr(qr) {
      const code = await bildLaden(qrBild(qrZiel(qr), 600, '000000'));
      if (!code) return;
      // `s` is a fraction of the width and serves for both sides, which keeps the code square.
      stift.drawImage(umgefaerbt(code, qr.dark, qr.light), qr.x * W, qr.y * H, qr.s * W, qr.s * W);
    },
  });
  if (auflage) stift.drawImage(auflage, 0, 0, W, H);
  return new Promise((fertig, scheitern) =>
    blatt.toBlob((png) => (png ? fertig(png) : scheitern(new Error('Dafür fehlt Speicher.')))),
  );
}
