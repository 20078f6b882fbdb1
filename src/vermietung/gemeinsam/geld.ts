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

/** By decimals and grouping: to make one takes longer than to write a hundred amounts with it. */
const formate = new Map<string, Intl.NumberFormat>();

function zahlform(minimumFractionDigits: number, useGrouping: boolean): Intl.NumberFormat {
  const name = `${minimumFractionDigits} ${useGrouping}`;
  const da = formate.get(name);
  if (da) return da;
  const optionen = { minimumFractionDigits, maximumFractionDigits: 2, useGrouping };
  const neu = new Intl.NumberFormat('de-DE', optionen);
  formate.set(name, neu);
  return neu;
}

/** Cents as text; what is no number counts as nothing. */
export function euroText(
  cent: unknown,
  { kurz = false, ohneTausender = false, minus = '-' }: Geldform = {},
): string {
  const ganze = Math.round(Number(cent)) || 0;
  const form = zahlform(kurz || ganze % 100 === 0 ? 0 : 2, !ohneTausender);
  return `${ganze < 0 ? minus : ''}${form.format(Math.abs(ganze) / 100)} €`;
}

/**
 * Blanks stand between thousands, "ab 1 299 €", but not behind a name: "Box 1 299 €". What has to stand
 * before them is the first group, since iPhones of 2022 cannot look back.
 */
const ZAHL =
  /(?:((?:^|€|ab|nur|ca\.|für|jetzt|euro?)\s*)\d{1,3}(?:\s\d{3})+(?!\d)|,?\d+)(?:[.,]\d+)*/gi;
/** What makes a number a count or a time: "4 Std.", "4–6 Stunden", "18:00". */
const ZAEHLT =
  /^(?:(?:[-–]|\s+bis\s+)\d+)?(?:\s*[%:]|[\s-]?(?:std|stunden?|stündig\w*|h|min|minuten|uhr|tage?n?|km|abz[uü]ge?n?|drucke?n?|fotos?|prints?|streifen|bilder|stück|stk|x|personen|gästen?)(?![a-zäöüß]))/i;
/** "24.12." and "1.5.2027"; "24.12" alone is an amount. */
const istTag = (zahl: string, danach: string): boolean =>
  /^\d{1,2}\.(?:0?[1-9]|1[0-2])(?:\.\d{2}(?:\d{2})?)?$/.test(zahl) &&
  (danach.startsWith('.') || zahl.split('.').length === 3);
/** "statt 449 €" is what it costs no more. */
const FRUEHER = /(?:statt|anstelle|früher|bisher|vorher|uvp)\s*:?\s*(?:€|eur)?\s*$/i;
/** "4 - 6 Std." is written like "4–6 Std." */
const SPANNE = /(\d+)\s*[-–]\s*(?=\d)/g;
const KLEIN_ODER_JAHR = /^(?:\d{1,2}|20[23]\d)$/;
/** Behind an amount: "39 €", "39,-", "39 pro Stunde", "39 / 49 €". */
const NACH_BETRAG =
  /^(?:$|\s*(?:€|eur|[.,]?\s?[-–](?![\da-zäöü])|[-–]\d\d\s*(?:€|eur)|\/(?!\d\b)|[+(,;)*]|(?:bis|oder|pro|je|für|plus|zzgl|inkl|statt)(?![a-zäöüß])))/i;

/**
 * The cents that a price text names first: 449 € for "4 Std. 449 € (weitere Stunde 50 €)"; 0 when it
 * names none, which means on request.
 */
export function preisAusText(text: unknown): number {
  const worte = String(text ?? '').replace(SPANNE, (ganz, zahl) =>
    zahl.length <= 2 ? `${zahl}–` : ganz,
  );
  const betraege = [...worte.matchAll(ZAHL)]
    .map(({ 0: ganz, 1: davor = '', index }) => ({
      zahl: ganz.slice(davor.length),
      davor: worte.slice(0, index + davor.length),
      danach: worte.slice(index + ganz.length),
    }))
    .filter(
      ({ danach, davor, zahl }) =>
        !ZAEHLT.test(danach) && !FRUEHER.test(davor) && !istTag(zahl, danach),
    );
  // "ab 1. Mai 399 €", "2 Boxen 899 €", "Saison 2027 499 €": no price while a better one follows.
  const betrag =
    betraege.find(({ danach, zahl }) => !KLEIN_ODER_JAHR.test(zahl) || NACH_BETRAG.test(danach)) ??
    betraege[0];
  const zahl = (betrag?.zahl ?? '')
    .replace(/\s/g, '')
    .replace(/\.(?=\d{3})/g, '')
    .replace(',', '.');
  return Math.round(Number.parseFloat(zahl) * 100) || 0;
}
