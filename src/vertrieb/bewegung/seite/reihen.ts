import { FEDERND, hereinkommen } from './bewegung.ts';

/** What comes in together: selector, pixels lower, scale, seconds between two neighbours. */
export type Reihe = readonly [auswahl: string, tiefer: number, groesse: number, staffel: number];

export function reihen(linie: number, liste: readonly Reihe[]): void {
  for (const [auswahl, tiefer, groesse, staffel] of liste) {
    hereinkommen(document.querySelectorAll(auswahl), linie, staffel, {
      tiefer,
      groesse,
      sekunden: 0.55,
      verlauf: FEDERND,
    });
  }
}
