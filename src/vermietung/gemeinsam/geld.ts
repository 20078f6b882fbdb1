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
 * Thousands as in "4 Std. 1 290 €". What is numbered itself keeps its number: "Box 1 290 €" costs 290 €.
 * IPhones of 2022 cannot look back, so what stands before is part of the match.
 */
const TAUSENDER = /((?:^|€|chf|eur|\bab)\s*\d?|(?::\d\d|[^\d\s])\s+|\()(\d) (\d{3})(?!\d)/gi;
const NUMMERIERT =
  /(?:^|[^\d\s]\s+|[^\w\s-])(?:box|kategorie|modell|nr\.?|option|paket|set|stufe|tarif|variante|zone)\s+$/i;
/** Also as in "1.290" and "1’290". A telephone number is one number, too, but not "01/2027 449 €". */
const ZAHL = /[0+]\d[\d ()/-]{4,}\d(?![\d\s]*(?:€|eur))|,?\d+(?:[.,'’\u00a0\u2009\u202f]\d+)*/gi;
/** No date, time of day or telephone number. */
const BETRAG = /^(?!0\d|\+)(?:\d{1,3}(?:[.,'’\s]\d{3})+|\d{0,5})(?:[.,]\d\d?)?$/;
const VOR_GELD = /(?:€|eur|euro|chf)\s*$/i;
const NACH_GELD = /^\s*(?:€|eur|chf|franken|,\s?[-–]|(?:pro|je)(?!\s*0|[a-zäöüß])|\/\s?[a-z])/i;
/** Behind these a number is a price, whatever else a text names. */
const NACH_PREIS = [
  'ab|abzgl|abzüglich|all|alles|am|an|bei|bis|brutto|bzw|den|die|für|im|minus|mit|nach|netto|oder|ohne',
  'p\\.\\s?p|plus|seit|statt|und|unter|vh?b|vor|zu[mr]?|zuzügl|zuzüglich|zzgl|(?:ex[ck]l|in[ck]l)[a-z]*',
  // "449 samstags", "39 monatlich", "449 gesamt"
  '(?:mo|di|mi|do|fr|sa|so)(?:[a-z]*tag)?|mittwochs?|[a-zäöü]*(?:abends|tags)|mtl|einmalig|fest|fix|total',
  '[a-zäöü]*(?:gesamt|komplett|(?:jähr|monat|schließ|stünd|täg|wöchent)lich)',
  // "449 Festpreis", "49 Anfahrt"
  '[a-zäöü]*(?:abholung|betreuung|fahrt|gebühr|kosten|lieferung|miete|paket|pauschale?|preis|saison|tarif|wochenende)',
].join('|');
/** "400 Abzüge", "360°", "10×15", "Box 1 449 €". */
const ZAEHLT =
  /^(?:\s*[\d%°×:]|[\s-]?(?:abzügen?|ausdrucke|bilder|boxen|cent|drucke|fotos|gästen?|h|jahr(?:en?)?|km|leuten?|min|minuten?|monat(?:en?)?|pers|personen|prints|sitzplätze|std|stück|stunden?|tag(?:en?)?|uhr|wochen?|x)(?![a-zäöüß]))/i;
/** "299 Aktion" is a price, but "500 Magnete, 649" names another. */
const FREMDES_WORT = new RegExp(`^[\\s-]?(?!(?:${NACH_PREIS})(?![a-zäöüß]))[a-zäöüß]`, 'i');
/** "statt 449 €" is what it costs no more. */
const FRUEHER = /(?:statt|anstelle|früher|bisher|vorher|uvp)\s*:?\s*(?:€|eur)?\s*$/i;
/** "Drucke: 400, Preis: 449 €" says itself which one it is. */
const VOR_PREIS = /^[^€]*\bpreis:\s*(?=\d)/i;
/** "ab 2027 € 449" is no 2027 €, but "2049 € 6 Stunden" costs as much. */
const VOR_JAHR = /(^|\D)20[2-4]\d(?=\s+(?:(?:€|euro?|chf)\s*)?\d[\d\s.,–-]*(?:€|euro?|chf|$))/gi;
/** "4–6 Std." and "449 bis 599 €" go by their first number. */
const SPANNE = /(\d+)(?:\s*[-–/]\s*|\s+(?:bis|oder|und)\s+)(\d+)/g;

/** "Paket 3 – 399 €" is no range, and 3 no price beside 399. */
const vergleichbar = (kleiner: number, groesser: number) => kleiner * 10 >= groesser;

/** No price is longer, and the search for one takes the longer the more numbers a text has. */
const TEXT_HOECHSTENS = 200;

/**
 * The cents that a price text names first; 0 when it names none, which means on request. Whoever types a
 * price reads below it what was understood: a text that is misread is worded anew, not met with another rule.
 */
export function preisAusText(text: unknown): number {
  const worte = String(text ?? '')
    .slice(0, TEXT_HOECHSTENS)
    .replace(VOR_PREIS, '')
    .replace(VOR_JAHR, '$1')
    .replace(TAUSENDER, (ganz, davor, tausend, rest, stelle, alles) =>
      NUMMERIERT.test(alles.slice(0, stelle) + davor) ? ganz : davor + tausend + rest,
    )
    .replace(SPANNE, (ganz, von, bis) =>
      Number(von) < Number(bis) && vergleichbar(von, bis) ? von : ganz,
    );
  const zahlen = [...worte.matchAll(ZAHL)].flatMap(({ 0: zahl, index }) => {
    const vorher = worte.slice(0, index);
    const danach = worte.slice(index + zahl.length);
    const genannt = NACH_GELD.test(danach) || VOR_GELD.test(vorher);
    if (!BETRAG.test(zahl) || FRUEHER.test(vorher) || (!genannt && ZAEHLT.test(danach))) return [];
    // Thousands never begin with a zero: a print for "0,125" is no 125 €.
    const ohneTausender = zahl.startsWith('0') ? zahl : zahl.replace(/[.,'’\s](?=\d{3})/g, '');
    const wert = Number.parseFloat(ohneTausender.replace(',', '.'));
    const tagOderJahr = /^20[2-4]\d$/.test(zahl) || (wert < 32 && danach.startsWith('.'));
    return { wert, genannt, fraglich: !genannt && FREMDES_WORT.test(danach), tagOderJahr };
  });
  const betraege = zahlen.filter(({ fraglich }) => !fraglich);
  const hoechster = Math.max(...betraege.map(({ wert }) => wert));
  const betrag =
    betraege.find((b) => b.genannt || (!b.tagOderJahr && vergleichbar(b.wert, hoechster))) ??
    zahlen.find(({ fraglich }) => fraglich) ??
    betraege[0];
  return Math.round((betrag?.wert ?? 0) * 100) || 0;
}
