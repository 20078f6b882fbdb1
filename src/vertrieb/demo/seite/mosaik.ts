/** The photomosaic of the demo: every photo takes a cell of the motif, tinted to its colour. */
import { bemessen, bildlauf, dichte } from '../../../seite/leinwand.ts';
import { COLS, reihenfolge, type Zelle, zeilenFuer, zellen } from './motiv.ts';

const GRUND = '#0c0a07';
const POP_MS = 420;
/** A hidden window gets no frames; the photo is there all the same. */
const POP_SPAETESTENS_MS = POP_MS + 60;
const BREITE_SONST = 520;

type Foto = CanvasImageSource;

export interface Mosaik {
  add(foto: Foto, bewegt?: boolean): void;
  /** How much the motif's colour covers a photo, from 0 to 1. */
  setStrength(v: number): void;
  /** Cells that wait for a photo. */
  remaining(): number;
  activate(): void;
  deactivate(): void;
  isActive(): boolean;
  /** Measures and builds anew, with every photo so far. */
  resize(): void;
}

export interface Stellen {
  flaeche: HTMLElement;
  leinwand: HTMLCanvasElement;
  stand: HTMLElement;
  /** All photos so far, the oldest first. */
  fotos: readonly Foto[];
}

/**
 * Photos are counted by place, and `order` says which cell a place belongs to. `filled` is the
 * mosaic's own list, built anew from `fotos` by `resize`; while inactive nothing is drawn, and
 * `activate` catches up.
 */
export function mosaik({ flaeche, leinwand, stand, fotos }: Stellen): Mosaik {
  let c: CanvasRenderingContext2D | undefined;
  let aktiv = false;
  let staerke = 0.55;
  let cells: Zelle[] = [];
  let order: number[] = [];
  let filled: Foto[] = [];
  let [cw, ch] = [0, 0];

  // Paints one cell from scratch: ground, photo, then the motif's colour over it. A cell without a
  // photo gets only a faint tint, so the motif can be guessed from the start.
  function paintCell(index: number, foto?: Foto, groesse = 1): void {
    const zelle = cells[index];
    if (!c || !zelle) return;
    // With cells 8.7 wide, cell 3 starts at 26 and is 10 wide, so it reaches 36, while its
    // neighbour starts at 34.
    const [x, y] = [Math.floor(zelle.x * cw), Math.floor(zelle.y * ch)];
    // One pixel over the neighbours, so that no seams show.
    const [b, h] = [Math.ceil(cw) + 1, Math.ceil(ch) + 1];
    c.save();
    c.beginPath();
    c.rect(x, y, b, h);
    c.clip();
    c.fillStyle = GRUND;
    c.fillRect(x, y, b, h);
    if (foto) {
      const rand = (1 - groesse) / 2;
      c.drawImage(foto, x + rand * b, y + rand * h, groesse * b, groesse * h);
    }
    c.globalAlpha = foto ? staerke : 0.14;
    c.fillStyle = `rgb(${zelle.r},${zelle.g},${zelle.b})`;
    c.fillRect(x, y, b, h);
    c.restore();
  }

  function pop(index: number, foto: Foto): void {
    const beginn = performance.now();
    const malen = (jetzt: number) => {
      // A frame's time can lie slightly before `beginn`, hence the lower bound.
      const p = Math.min(1, Math.max(0, (jetzt - beginn) / POP_MS));
      // The photo grows from 35 percent, fast at first: half way through it is already at about
      // 92.
      paintCell(index, foto, 0.35 + 0.65 * (1 - (1 - p) ** 3));
      if (p === 1) clearTimeout(netz);
      return p < 1;
    };
    const lauf = bildlauf('cell', malen);
    const netz = setTimeout(() => {
      lauf.stop();
      paintCell(index, foto);
    }, POP_SPAETESTENS_MS);
    malen(beginn);
  }

  // Once all cells are taken, the places start over: with 745 cells, place 745 gets the first cell
  // again and covers the oldest photo.
  const zelleFuer = (platz: number) => order[platz % order.length]!;

  const standZeigen = () => {
    stand.textContent = `${Math.min(filled.length, cells.length)} / ${cells.length} Feldern`;
  };

  function drawAll(): void {
    if (!c) return;
    c.fillStyle = GRUND;
    c.fillRect(0, 0, leinwand.width, leinwand.height);
    for (const index of cells.keys()) paintCell(index);
    // Painted from old to new, so that the newest photo wins where a cell was taken twice.
    for (const [platz, foto] of filled.entries()) paintCell(zelleFuer(platz), foto);
    standZeigen();
  }

  function resize(): void {
    if (!aktiv) return;
    // A hidden element has a width of 0, so the parent's width is tried next, and then a fixed
    // one.
    const w = Math.round(flaeche.clientWidth || flaeche.parentElement?.clientWidth || BREITE_SONST);
    const h = Math.round(0.66 * w);
    leinwand.style.height = `${h}px`;
    c = bemessen(leinwand, w, h, dichte());
    const rows = zeilenFuer(w, h);
    cells = zellen(rows);
    order = reihenfolge(cells.length);
    [cw, ch] = [w / COLS, h / rows];
    // A copy, because `add` appends to it and the caller's list must stay as it is.
    filled = [...fotos];
    drawAll();
  }

  return {
    add(foto, bewegt = false) {
      // Nothing is lost by ignoring a photo here, provided the caller also keeps it in `fotos`,
      // from which the next `activate` builds.
      if (!aktiv || cells.length === 0) return;
      const index = zelleFuer(filled.length);
      filled.push(foto);
      if (bewegt) pop(index, foto);
      else paintCell(index, foto);
      standZeigen();
    },
    setStrength(v) {
      staerke = v;
      if (aktiv) drawAll();
    },
    remaining: () => Math.max(0, cells.length - filled.length),
    activate() {
      aktiv = true;
      resize();
    },
    deactivate() {
      aktiv = false;
    },
    isActive: () => aktiv,
    resize,
  };
}
