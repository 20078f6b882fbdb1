import type { FigurId } from '../../../anlaesse/gemeinsam/figuren-kennungen.ts';
import { FIGUR } from '../../../anlaesse/seite/figuren/maler.ts';
import { z } from '../../gemeinsam/ideen/zeichnen.ts';

// The occasions' figures as SVG text. Their painters only know a canvas, so one is played to them
// that writes down what they paint.

/** Keeps its outline, as the build has no canvas that could. */
class Umriss {
  constructor(readonly d: string) {}
}
if (!('Path2D' in globalThis)) Object.assign(globalThis, { Path2D: Umriss });

class Mitschrift {
  svg = '';
  fillStyle = '';
  strokeStyle = '';
  lineWidth = 1;
  lineCap = 'butt';
  lineJoin = 'miter';
  globalAlpha = 1;
  #muster: number[] = [];
  /** How many groups each saved state has opened. */
  #offen = [0];
  #ausschnitte = 0;

  constructor(readonly name: string) {}

  save(): void {
    this.#offen.push(0);
  }
  restore(): void {
    this.svg += '</g>'.repeat(this.#offen.pop() ?? 0);
  }
  #gruppe(attribut: string): void {
    this.svg += `<g ${attribut}>`;
    this.#offen[this.#offen.length - 1]! += 1;
  }
  translate(x: number, y: number): void {
    this.#gruppe(`transform="translate(${fein(x)} ${fein(y)})"`);
  }
  rotate(winkel: number): void {
    this.#gruppe(`transform="rotate(${z((winkel * 180) / Math.PI)})"`);
  }
  scale(x: number, y: number): void {
    this.#gruppe(`transform="scale(${fein(x)} ${fein(y)})"`);
  }
  clip(pfad: Umriss): void {
    const id = `${this.name}${this.#ausschnitte++}`;
    this.svg += `<clipPath id="${id}"><path d="${kurz(pfad.d)}"/></clipPath>`;
    this.#gruppe(`clip-path="url(#${id})"`);
  }
  setLineDash(muster: number[]): void {
    this.#muster = muster;
  }
  #deckung(): string {
    return this.globalAlpha < 1 ? ` opacity="${fein(this.globalAlpha)}"` : '';
  }
  fill(pfad: Umriss): void {
    this.svg += `<path d="${kurz(pfad.d)}" fill="${this.fillStyle}"${this.#deckung()}/>`;
  }
  stroke(pfad: Umriss): void {
    const muster = this.#muster.length ? ` stroke-dasharray="${this.#muster.join(' ')}"` : '';
    this.svg +=
      `<path d="${kurz(pfad.d)}" fill="none" stroke="${this.strokeStyle}" stroke-width="${fein(this.lineWidth)}"` +
      ` stroke-linecap="${this.lineCap}" stroke-linejoin="${this.lineJoin}"${muster}${this.#deckung()}/>`;
  }
}

const fein = (wert: number): string => String(Math.round(wert * 1000) / 1000);
/** A figure is two units wide, so three decimals are finer than any printer. */
const kurz = (d: string): string => d.replace(/\d*\.\d{4,}/g, (zahl) => fein(Number(zahl)));

/** A figure in a box of the given edge around a point, in a role of the design. */
export function figur(
  id: FigurId,
  x: number,
  y: number,
  groesse: number,
  farbe: string,
  grad = 0,
): string {
  const schrift = new Mitschrift(id);
  FIGUR[id](schrift as unknown as CanvasRenderingContext2D, farbe, '@drei');
  const lage = `translate(${z(x)} ${z(y)}) rotate(${grad}) scale(${z(groesse / 2)})`;
  return `<g transform="${lage}">${schrift.svg}</g>`;
}
