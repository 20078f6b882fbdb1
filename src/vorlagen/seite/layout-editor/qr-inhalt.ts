/*
 * Turns what is typed for a QR code into the text that the code holds. One table gives each kind
 * its name, the fields to ask for and a function that joins the text, which gets its values
 * through a lookup by key. The builder at the end picks the entry and supplies that lookup; a
 * missing value arrives there as an empty text, so the functions needn't check for undefined.
 */
import { type WlanArt, wlanText } from '../../../gemeinsam/wlan.ts';
import type { QrArt } from '../../gemeinsam/vorlage.ts';

// What a code on the print can say, in the order in which it is offered.

type Eingaben = Record<string, string>;

interface QrInhalt {
  name: string;
  /** What the operator types for it: key, label, example. */
  felder: readonly (readonly [schluessel: string, titel: string, beispiel?: string])[];
  /**
   * The keys asked for here have to be those in felder: another one has no field and reads as
   * empty.
   */
  text(eingabe: (schluessel: string) => string): string;
}

const nummer = ['num', 'Nummer', '+49 …'] as const;
const ohneLuecken = (text: string) => text.replace(/\s/g, '');
/** Part of an address, left out when it says nothing. */
const anhang = (vor: string, text: string) => (text ? vor + encodeURIComponent(text) : '');

/**
 * The Record type demands an entry for each QrArt, so a new kind without one doesn't compile.
 */
export const QR_DEFS: Record<QrArt, QrInhalt> = {
  gallery: { name: 'Event-Galerie (automatisch)', felder: [], text: () => '' },
  url: { name: 'Webadresse', felder: [['url', 'Webadresse', 'https://…']], text: (f) => f('url') },
  wifi: {
    name: 'WLAN-Zugang',
    felder: [
      ['ssid', 'WLAN-Name (SSID)'],
      ['pass', 'Passwort'],
      ['sec', 'Sicherheit'],
    ],
    // Without a choice the network counts as WPA, which is also what the panel shows then.
    text: (f) => wlanText((f('sec') || 'WPA') as WlanArt, f('ssid'), f('pass')),
  },
  vcard: {
    name: 'Kontakt (vCard)',
    felder: [
      ['name', 'Name'],
      ['tel', 'Telefon'],
      ['email', 'E-Mail'],
      ['web', 'Webseite'],
    ],
    // An empty phone, mail or web value makes its line an empty string, which the filter drops.
    // The FN line stays even without a name.
    text: (f) =>
      [
        'BEGIN:VCARD',
        'VERSION:3.0',
        `FN:${f('name')}`,
        f('tel') && `TEL:${f('tel')}`,
        f('email') && `EMAIL:${f('email')}`,
        f('web') && `URL:${f('web')}`,
        'END:VCARD',
      ]
        .filter(Boolean)
        .join('\n'),
  },
  email: {
    name: 'E-Mail',
    felder: [
      ['to', 'Empfänger'],
      ['subject', 'Betreff'],
    ],
    text: (f) => `mailto:${f('to')}${anhang('?subject=', f('subject'))}`,
  },
  tel: { name: 'Telefonnummer', felder: [nummer], text: (f) => `tel:${ohneLuecken(f('num'))}` },
  sms: {
    name: 'SMS',
    felder: [nummer, ['text', 'Nachricht']],
    text: (f) => `SMSTO:${ohneLuecken(f('num'))}:${f('text')}`,
  },
  whatsapp: {
    name: 'WhatsApp-Chat',
    felder: [
      ['num', 'Nummer mit Ländercode', '49170…'],
      ['text', 'Vorgefüllte Nachricht'],
    ],
    // Takes out the plus sign too, since wa.me wants bare digits: "+49 (170) 12" becomes 4917012.
    text: (f) => `https://wa.me/${f('num').replace(/\D/g, '')}${anhang('?text=', f('text'))}`,
  },
  text: { name: 'Freitext', felder: [['text', 'Freitext']], text: (f) => f('text') },
};

/** The text that a code of this kind holds. */
export const buildQrPayload = (art: QrArt, eingaben: Eingaben = {}): string =>
  QR_DEFS[art].text((schluessel) => eingaben[schluessel] ?? '');
