import assert from 'node:assert/strict';
import { test } from 'node:test';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { aufloesen } from '../marke/gemeinsam/regeln.ts';
import { neueBuchung } from './annahme.ts';
import type { BuchungAntwort } from './gemeinsam/buchung.ts';
import type { Lage } from './seite/auftraege/konsole.ts';
import { kundenmail } from './seite/auftraege/kundenmail.ts';

const TAG = tagPlus(tagVon(), 30);
const GESTERN = tagPlus(tagVon(), -1);
const VERGEBEN = tagPlus(TAG, 1);
const RESERVIERT = tagPlus(TAG, 3);
const GESPERRT = tagPlus(TAG, 2);
const anzahlung = { prozent: 30, betragCent: 13470 };
const angebot = { preisCent: 49900, text: 'mit Anfahrt', bis: TAG, erstellt: '' };

test('a mail says what stands on the customer’s page, and the payment itself where that has no address', () => {
  const faelle: [teil: Partial<BuchungAntwort>, mitLink: RegExp, ohne: RegExp][] = [
    [{}, /Wir melden uns.*\nhttps/, /Wir melden uns/],
    [{ anzahlung }, /Wohin sie geht, steht hier:\nhttps/, /134,70 €.*\nIBAN 1\nVerw.* Ada\n$/],
    [{ status: 'angeboten', angebot }, /Angebot liegt bereit.*\nhttps/, /499 €.*\nmit Anfahrt\n$/],
    [{ status: 'angeboten', angebot, anzahlung }, /Angebot/, /Davon 134,70 € .*\nIBAN 1\nVerw/],
    [{ status: 'angeboten', angebot: { ...angebot, bis: GESTERN } }, /neues\.\n$/, /neues\.\n$/],
    [
      { anzahlung, date: VERGEBEN },
      /nicht mehr zusagen.*Mail\.\n$/,
      /nicht mehr zusagen.*Mail\.\n$/,
    ],
    [{ anzahlung, date: GESTERN }, /nicht mehr zusagen/, /nicht mehr zusagen/],
    [{ status: 'angeboten', angebot, date: GESPERRT }, /nicht mehr zusagen/, /nicht mehr zusagen/],
    [{ status: 'bestätigt' }, /zugesagt.*\nhttps/, /zugesagt\.\n/],
    [
      { status: 'bestätigt', price: '449 €', summeCent: 44_900 },
      /zugesagt(?!.*Preis)/s,
      /zugesagt\.\nPreis: 449 €\n/,
    ],
    // It was promised once the deposit was there; with an offer, the day is certain before.
    [
      { status: 'bestätigt', summeCent: 44_900, anzahlung },
      /\nhttps.*\nDeine Anzahlung von 134,70 € ist da, .* 314,30 €\.\n/,
      /Preis.*\nDeine Anzahlung von 134,70 € ist da, .* 314,30 €\.\n\n/,
    ],
    [
      { status: 'bestätigt', angebot, anzahlung },
      /Offen ist noch die Anzahlung von 134,70 €\.\n\n/,
      /Offen ist noch die Anzahlung von 134,70 €\.\nIBAN 1\nVerw/,
    ],
    [
      { date: VERGEBEN, email: 'Bo@example.org' },
      /Hallo Bo,\n\ndein Termin ist zugesagt/,
      /zugesagt/,
    ],
    // Its link opens the other booking, and goes to nobody who only names the same telephone.
    [
      { date: VERGEBEN, email: 'ada@example.org', phone: '0170 1234567', token: 'ADA' },
      /Hallo Ada,\n\nder Tag gehört dir schon.*\nhttps.*ADA\n$/,
      /gehört dir schon.*für dich\.\n$/,
    ],
    [{ date: RESERVIERT }, /gerade für jemand anderen reserviert/, /reserviert/],
    [{ status: 'bestätigt', date: GESTERN }, /sobald sie da sind:\nhttps/, /Feier\.\n$/],
    [{ status: 'abgeschlossen', fotos: 3 }, /sind online.*\nhttps/, /Feier\.\n$/],
    [{ status: 'storniert' }, /storniert\. Einen anderen Tag .*\nhttps/, /storniert\.\n$/],
    [
      { status: 'storniert', summeCent: 44_900, anzahlung },
      /\nhttps.*\nBezahlt hast du bisher 134,70 €\.\n$/,
      /\nBezahlt hast du bisher 134,70 €\.\n$/,
    ],
    [{ status: 'abgelehnt' }, /nicht zusagen\. Einen .*\nhttps/, /nicht zusagen\.\n$/],
  ];
  const lage = {
    basis: 'https://box.example',
    marke: aufloesen(),
    vermietung: { zahlungsText: 'IBAN 1' },
    buchungen: [
      {
        date: VERGEBEN,
        status: 'bestätigt',
        name: 'Bo',
        email: 'bo@example.org',
        phone: '+49 170 1234567',
      } as const,
      { date: RESERVIERT, anzahlung },
    ].map((felder) => ({ ...neueBuchung(undefined, felder), fotos: 0 })),
    gesperrt: [GESPERRT],
  } as unknown as Lage;
  for (const [teil, mitLink, ohne] of faelle) {
    const buchung = { ...neueBuchung(undefined, { name: 'Ada', date: TAG }), fotos: 0, ...teil };
    assert.match(kundenmail(buchung, lage).text, mitLink);
    assert.match(kundenmail(buchung, { ...lage, nurImWlan: true }).text, ohne);
  }
});
