/*
 * Turns one set of slider values and a package price into the German texts of the calculator. The
 * values go through verdienstRechnen once, and both the inputs and the results are then worded
 * under the names of their places.
 */
import { eur, verdienstRechnen } from './daten.ts';
import { EINNAHMEN, KOSTEN, LIZENZ } from './regler.ts';

export type Werte = Readonly<Record<string, number>>;

/**
 * Keyed by slider name, so a name used in two of the lists would keep only the later start value.
 */
export const STARTWERTE: Werte = Object.fromEntries(
  [...EINNAHMEN, ...KOSTEN, ...LIZENZ].map(({ name, start }) => [name, start]),
);

const mehrzahl = (zahl: number, einzahl: string, viele: string) =>
  `${zahl} ${zahl === 1 ? einzahl : viele}`;

/**
 * The order matters: breakEven is lizenz / db rounded up, which is no usable count once db is zero
 * or negative, and the first test returns before it is read. With lizenz 100 and db 30 it is 4.
 */
function hinweis(db: number, monat: number, breakEven: number): string {
  if (db <= 0) return 'Bei diesen Werten deckt ein Event seine eigenen Kosten noch nicht.';
  if (monat <= 0) return `Ab ${breakEven} Events im Monat trägt sich die Lizenz.`;
  return `Die Lizenz ist nach ${mehrzahl(breakEven, 'Event', 'Events')} im Monat bezahlt.`;
}

/** Everything that the earnings calculator shows, by the names of its places, and how full its bar is. */
export function verdiensttexte(w: Werte, paketPreis: number) {
  const e = verdienstRechnen({
    mietpreis: w.preis!,
    zusatzverkauf: w.extra!,
    drucke: w.drucke!,
    materialkosten: w.papierCt! / 100,
    km: w.km!,
    stunden: w.stunden!,
    stundensatz: w.lohn!,
    boxen: w.boxen!,
    paketPreis,
    events: w.events!,
  });
  const texte: Record<string, string> = {
    preisT: eur(w.preis!),
    extraT: eur(w.extra!),
    eventsT: mehrzahl(w.events!, 'Event', 'Events'),
    druckeT: `${w.drucke} Drucke`,
    papierT: `${Math.round(w.papierCt!)} ct`,
    kmT: `${w.km} km`,
    stundenT: `${w.stunden} h`,
    lohnT: `${eur(w.lohn!)}/h`,
    boxenT: mehrzahl(w.boxen!, 'Box', 'Boxen'),
    einT: eur(e.erloesEvent),
    matT: eur(e.material),
    fahrtT: eur(e.fahrt),
    betrT: eur(e.betreuung),
    dbT: eur(e.db),
    margeT: `${e.marge} %`,
    dbMonatT: eur(e.dbMonat),
    lizenzT: eur(e.lizenz),
    monatT: eur(e.monat),
    anteilT: eur(e.anteil),
    zweiteT: e.zweiteBox === null ? '—' : mehrzahl(e.zweiteBox, 'Event', 'Events'),
    breakEvenT: String(e.zweiteBox ?? '—'),
    hinweis: hinweis(e.db, e.monat, Math.ceil(e.lizenz / e.db)),
  };
  // Only the bar is held to 0 to 100; a marge of -20 gives an empty bar while margeT still says
  // -20 %.
  return { texte, balken: Math.min(100, Math.max(0, e.marge)) };
}
