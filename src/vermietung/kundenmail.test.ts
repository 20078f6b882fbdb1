/*
 * Checks the text of the mail to a customer for each state of a booking, once with a link to the
 * booking page and once for a box that is reachable only in its own network. In the second case
 * the mail itself has to carry the price, the deposit and the payment details.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { aufloesen } from '../marke/gemeinsam/regeln.ts';
import { neueBuchung } from './annahme.ts';
import type { BuchungAntwort } from './gemeinsam/buchung.ts';
import type { Lage } from './seite/auftraege/konsole.ts';
import { kundenmail } from './seite/auftraege/kundenmail.ts';

/**
 * Days are reckoned from today because the mail depends on whether the party is over. The taken
 * and the reserved day differ from TAG, so they affect only the rows that name them.
 */
const TAG = tagPlus(tagVon(), 30);
const GESTERN = tagPlus(tagVon(), -1);
const VERGEBEN = tagPlus(TAG, 1);
const RESERVIERT = tagPlus(TAG, 2);
const anzahlung = { prozent: 30, betragCent: 13470 };
const angebot = { preisCent: 49900, text: 'mit Anfahrt', bis: TAG, erstellt: '' };

test('a mail has one letter for each state, and says all in it where customers can’t open their page', () => {
  // A dot doesn't match a line break, so each \n in a pattern fixes what stands on the next line.
  // Where \n\n follows at once, no request for the deposit can stand there, and \n$ means that the
  // mail ends.
  const faelle: [teil: Partial<BuchungAntwort>, mitLink: RegExp, ohne: RegExp][] = [
    [{}, /Wir melden uns.*\nhttps/, /Wir melden uns/],
    [{ anzahlung }, /\nhttps.*\nFest .* 134,70 €.*\nIBAN 1\nVerw/, /\nFest .*\nIBAN 1\nVerw/],
    // Somebody else has got the day, or comes first.
    [{ anzahlung, date: VERGEBEN }, /Wir melden uns.*\nhttps.*\n\n/, /Wir melden uns.*\n\n/],
    [{ anzahlung, date: RESERVIERT }, /Wir melden uns.*\nhttps.*\n\n/, /Wir melden uns.*\n\n/],
    [{ status: 'angeboten', angebot }, /Angebot liegt bereit.*\nhttps/, /499 €.*\nmit Anfahrt\n$/],
    [{ status: 'bestätigt', anzahlung }, /zugesagt.*\nhttps.*\n\n/, /zugesagt\.\n\n/],
    // A party that is over counts as done; there may be no pictures of it.
    [{ status: 'bestätigt', date: GESTERN }, /sobald sie da sind:\nhttps/, /Feier\.\n$/],
    [{ status: 'bestätigt', date: GESTERN, fotos: 3 }, /sind online.*\nhttps/, /Feier\.\n$/],
    [
      { status: 'abgeschlossen', galleryLink: 'https://g' },
      /online.*\nhttps:..g/,
      /online.*\nhttps/,
    ],
    [
      { status: 'storniert', anzahlung },
      /storniert\. Einen anderen Tag .*\nhttps/,
      /storniert\.\n$/,
    ],
    [{ status: 'abgelehnt' }, /nicht zusagen\. Einen .*\nhttps/, /nicht zusagen\.\n$/],
  ];
  const lage = {
    basis: 'https://box.example',
    marke: aufloesen(),
    vermietung: { zahlungsText: 'IBAN 1' },
    buchungen: [
      { date: VERGEBEN, status: 'bestätigt' } as const,
      { date: RESERVIERT, anzahlung },
    ].map((felder) => ({ ...neueBuchung(undefined, felder), fotos: 0 })),
  } as unknown as Lage;
  for (const [teil, mitLink, ohne] of faelle) {
    // The row comes last in the spread, so it can replace the day and the number of pictures.
    const buchung = { ...neueBuchung(undefined, { name: 'Ada', date: TAG }), fotos: 0, ...teil };
    assert.match(kundenmail(buchung, lage).text, mitLink);
    assert.match(kundenmail(buchung, { ...lage, nurImWlan: true }).text, ohne);
  }
});
