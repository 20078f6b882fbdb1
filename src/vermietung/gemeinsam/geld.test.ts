/*
 * Pins down both directions between cents and text: how `euroText` writes an amount in its four
 * forms, and which amount `preisAusText` reads from what an operator types. Both tests walk a
 * table of inputs and expected results, so a new case is a new row. The price texts guard rules
 * that act on each other, and a change to one pattern can shift rows that seem unrelated to it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { euroText, GELDFORM, preisAusText } from './geld.ts';

test('every page writes amounts in its own form', () => {
  // 129950 has 50 cents left over, so it gets two decimals, but the short form drops the last
  // zero: "1.299,5 €". -0.4 rounds to nothing and must not keep a minus sign; a word counts as 0.
  const faelle: [cent: unknown, kunde: string, konsole: string, seite: string, web: string][] = [
    [29900, '299 €', '299 €', '299 €', '299 €'],
    [1250, '12,50 €', '12,5 €', '12,50 €', '12,50 €'],
    [129950, '1.299,50 €', '1.299,5 €', '1299,50 €', '1.299,50 €'],
    [-1250, '-12,50 €', '-12,5 €', '-12,50 €', '− 12,50 €'],
    [5, '0,05 €', '0,05 €', '0,05 €', '0,05 €'],
    [-0.4, '0 €', '0 €', '0 €', '0 €'],
    ['keine', '0 €', '0 €', '0 €', '0 €'],
  ];
  for (const [cent, ...texte] of faelle) {
    const { konsole, buchungsseite, webseite } = GELDFORM;
    // In the order of the table's columns, since results are compared by position. Undefined
    // stands for the form that customers read.
    const formen = [undefined, konsole, buchungsseite, webseite];
    assert.deepEqual(
      formen.map((form) => euroText(cent, form)),
      texte,
    );
  }
});

test('a price text gives the cents of its first amount', () => {
  // "39-49 €" is a range and goes by 39, but in "Paket 3 – 399 €" ten times 3 is still below 399,
  // so 3 is no price. "ab 1 299 €" joins to 1299, whereas "Box 1 449 €" keeps its number and costs
  // 449 €. A telephone number is passed over, which leaves 0 for on request.
  const faelle: [text: unknown, cent: number][] = [
    ['299 €', 29900],
    ['1.299,50 €', 129950],
    ['1.299', 129900],
    ['12.500 €', 1250000],
    ['1 299 €', 129900],
    ['ab 39 €/Monat', 3900],
    ['12.50', 1250],
    ['12,5', 1250],
    [',50 €', 50],
    ['349,- EUR', 34900],
    ['449 € / 4 Std.', 44900],
    ['449 € (statt 599 €)', 44900],
    ['449,- (weitere Stunde 50 €)', 44900],
    ['449 / 549 €', 44900],
    ['449 + 50 € Lieferung', 44900],
    ['449 bis 599 €', 44900],
    ['449–599 €', 44900],
    ['4 Std. 449 €', 44900],
    ['4h: 449,-', 44900],
    ['3 bis 4 Stunden 449', 44900],
    ['2-Tage-Paket, 100 Abzüge: 449,- Abholung möglich', 44900],
    ['10 % Rabatt, ab 449 €', 44900],
    ['2027: 499,- Euro', 49900],
    ['ab 1. Mai 399 €', 39900],
    ['1.–3. Mai 399 €', 39900],
    ['24.12. 499 €, sonst 399 €', 49900],
    ['01.05.–30.09.2027: 399 €', 39900],
    ['ab 01.05.2027 399 €', 39900],
    ['Saison 2027 499 €', 49900],
    ['2027 €', 202700],
    ['18:30–22:30 399 €', 39900],
    ['Fr–So 599 €', 59900],
    ['399 € statt 449 €', 39900],
    ['statt 449 € nur 399 €', 39900],
    ['2 x 3 Std. 500 €', 50000],
    ['4 volle Stunden 449 €', 44900],
    ['1-Tages-Paket 299 €', 29900],
    ['1/2 Tag 299 €', 29900],
    ['39-49 €', 3900],
    ['4 - 6 Std. 449 €', 44900],
    ['Box 1 449 €', 44900],
    ['Paket 3 – 399 €', 39900],
    ['ab 1 299 €', 129900],
    ['2 Boxen 899 €', 89900],
    ['4-stündig 449', 44900],
    ['39 pro Stunde, ab 100 km 50 €', 3900],
    ['39 / 49 €', 3900],
    ['99.– (weitere Stunde 50 €)', 9900],
    ['400 Ausdrucke, 449 €', 44900],
    ['360° 599 €', 59900],
    ['bis 150–200 Leute: 449', 44900],
    ['Saison 2026/27: 399 €', 39900],
    ['Saison 2027, 499 €', 49900],
    ['1’290 €', 129000],
    ['1\u202f290,50 €', 129050],
    ['18.00–23.00 Uhr: 449 €', 44900],
    ['31. Dezember 299 €', 29900],
    ['ab 100 Gästen 8 € pro Gast', 800],
    ['99–129 €', 9900],
    ['39 € pro Stunde, Tagespreis 449 €', 3900],
    ['449 Festpreis, 50 € Anfahrt', 44900],
    ['449, weitere Stunde 50 €', 44900],
    ['4 Std. 449 (weitere Stunde 50 €)', 44900],
    ['Mo–Do 449 / Fr–So 549 €', 44900],
    ['Paket 3 (399 €)', 39900],
    ['auf Anfrage', 0],
    ['bis 150 Leute auf Anfrage', 0],
    ['auf Anfrage: 0711 123456', 0],
    ['0 €', 0],
    [undefined, 0],
  ];
  // The text is the message, so a failure names the row that was misread.
  for (const [text, cent] of faelle) assert.equal(preisAusText(text), cent, String(text));
});
