/** What the countdowns use of the figure painter, which a page may carry or not. */
export interface Figurenmaler {
  liste: readonly string[];
  zeichne(
    stift: CanvasRenderingContext2D,
    id: string,
    x: number,
    y: number,
    groesse: number,
    farbe: string,
    drehung?: number,
    tinte?: string,
  ): void;
  stoss(
    leinwand: HTMLCanvasElement,
    optionen: { motive?: readonly string[]; farben?: readonly string[]; art?: string },
  ): { stop(): void; zahl: number };
}

/** Looked up when it is needed, so the order in which a page loads its scripts does not matter. */
export const figurenmaler = (): Figurenmaler | undefined =>
  (window as { VelmarisMotive?: Figurenmaler }).VelmarisMotive;

export const TINTE = '#1B1030';
