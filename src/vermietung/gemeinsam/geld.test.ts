import assert from 'node:assert/strict';
import { test } from 'node:test';
import { euroText, GELDFORM, preisAusText } from './geld.ts';

test('every page writes amounts in its own form', () => {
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
    const formen = [undefined, konsole, buchungsseite, webseite];
    assert.deepEqual(
      formen.map((form) => euroText(cent, form)),
      texte,
    );
  }
});

test('a price text gives the cents of its first amount', () => {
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
    ['auf Anfrage', 0],
    ['0 €', 0],
    [undefined, 0],
  ];
  for (const [text, cent] of faelle) assert.equal(preisAusText(text), cent, String(text));
});
