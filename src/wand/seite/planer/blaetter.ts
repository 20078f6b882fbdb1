/** The board in its real size, on sheets of A4 to put together on the wall. */
import { html, render } from 'lit-html';
import { element } from '../../../seite/bau.ts';
import { feldName, type Raster } from '../../gemeinsam/raster.ts';
import { farbe } from './tafelbild.ts';

/** What A4 holds between its margins and below the head line, in millimetres. */
const BLATT = { breite: 194, hoehe: 270 };
/**
 * In millimetres; smaller tiles are printed at this size.
 */
const KACHEL_MINDESTENS = 10;
const DRUCKEN_NACH_MS = 60;

/** Opens the print dialog; answers the number of sheets. */
export function tafelDrucken(raster: Raster, glueck: readonly number[], kachelCm: number): number {
  const mm = Math.max(KACHEL_MINDESTENS, Math.round(10 * kachelCm));
  const { cells, cols, rows } = raster;
  // Tiles of 50 mm fit 3 across and 5 down. A board of 20 × 12 then needs 7 × 4 of these counts
  // rounded up, that is 7 × 3 = 21 sheets. A tile larger than the sheet still gets one of its own.
  const jeZeile = Math.max(1, Math.floor(BLATT.breite / mm));
  const jeSpalte = Math.max(1, Math.floor(BLATT.hoehe / mm));
  const [breit, hoch] = [Math.ceil(cols / jeZeile), Math.ceil(rows / jeSpalte)];

  // Fields outside the motif stay as empty boxes, or those after them would slide out of place in
  // the grid.
  const feld = (i: number) => {
    const zelle = cells[i]!;
    return zelle.active
      ? html`<i style="background: rgb(${farbe(zelle)} / 22%)">${feldName(i, cols)}${glueck.includes(i) ? html`<b>★</b>` : ''}</i>`
      : html`<i></i>`;
  };
  const blatt = (n: number) => {
    const [reihe, spalte] = [Math.floor(n / breit), n % breit];
    const [x, y] = [spalte * jeZeile, reihe * jeSpalte];
    // The last sheet of a row or column holds only what is left: with 20 columns and 3 to a sheet,
    // the seventh starts at 18 and has 2.
    const [b, h] = [Math.min(jeZeile, cols - x), Math.min(jeSpalte, rows - y)];
    const felder = Array.from(
      { length: b * h },
      (_, i) => (y + Math.floor(i / b)) * cols + x + (i % b),
    );
    const [erstes, letztes] = [felder[0]!, felder.at(-1)!].map((i) => feldName(i, cols));
    return html`<section>
      <p><span>Mosaik-Tafel · Blatt ${n + 1} von ${breit * hoch} · Reihe ${reihe + 1}, Spalte ${spalte + 1}</span>
        <span>Felder ${erstes} bis ${letztes} · Kachel ${(mm / 10).toLocaleString('de-DE')} cm</span></p>
      <div style="grid: auto-flow ${mm}mm / repeat(${b}, ${mm}mm)">${felder.map(feld)}</div>
    </section>`;
  };
  render(
    Array.from({ length: breit * hoch }, (_, n) => blatt(n)),
    element('blaetter'),
  );
  // The short delay lets the browser lay out the new sheets before the print dialog opens.
  setTimeout(() => window.print(), DRUCKEN_NACH_MS);
  return breit * hoch;
}
