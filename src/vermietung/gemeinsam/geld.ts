/** How an amount is written; without anything, as customers read it: "1.299,50 €", "299 €". */
export interface Geldform {
  /** Leaves out a zero at the end too: "10,5 €" instead of "10,50 €". */
  readonly kurz?: boolean;
  readonly ohneTausender?: boolean;
  /** What stands before an amount below zero. */
  readonly minus?: string;
}

/** Where amounts are written in a form of their own. */
export const GELDFORM = {
  konsole: { kurz: true },
  buchungsseite: { ohneTausender: true },
  webseite: { minus: '− ' },
} as const satisfies Record<string, Geldform>;

/** Cents as text; what is no number counts as nothing. */
export function euroText(
  cent: unknown,
  { kurz = false, ohneTausender = false, minus = '-' }: Geldform = {},
): string {
  const ganze = Math.round(Number(cent)) || 0;
  const betrag = (Math.abs(ganze) / 100).toLocaleString('de-DE', {
    minimumFractionDigits: kurz || ganze % 100 === 0 ? 0 : 2,
    maximumFractionDigits: 2,
    useGrouping: !ohneTausender,
  });
  return `${ganze < 0 ? minus : ''}${betrag} €`;
}

/**
 * The cents that a price text names first, so that "449 € / 4 Std." is 449 €; 0 when it names none,
 * which means on request.
 */
export function preisAusText(text: unknown): number {
  const [betrag = ''] = /,?\d[\d\s.,]*/.exec(String(text ?? '')) ?? [];
  const zahl = betrag
    .replace(/\s/g, '')
    .replace(/\.(?=\d{3})/g, '')
    .replace(',', '.');
  return Math.round(Number.parseFloat(zahl) * 100) || 0;
}
