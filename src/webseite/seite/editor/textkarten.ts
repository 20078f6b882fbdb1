/** The cards of the website's plain texts: each is a list of fields, and what stands around them. */
import { html } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { PLATTFORM } from '../../../gemeinsam/konfiguration.ts';
import { mitZahl } from '../../gemeinsam/helfer/worte.ts';
import { ohneSterne, titelVon } from '../../gemeinsam/vorgabe.ts';
import { imKonto } from '../konto.ts';
import type { Anbauer, Editor, Lage } from './editor.ts';

/**
 * Leads from the short key in a field's entry to the object that holds its value. Each function
 * hands out the object within the state itself and no copy, which is why writing to it changes the
 * website. The key "seite" is for values that lie directly on the website, such as the privacy
 * text.
 */
const SAETZE = {
  betrieb: (lage: Lage) => lage.betrieb,
  texte: ({ webseite }: Lage) => webseite.texte,
  kontakt: ({ webseite }: Lage) => webseite.kontakt,
  impressum: ({ webseite }: Lage) => webseite.impressum,
  seite: ({ webseite }: Lage) => webseite,
};
/**
 * The three omitted settings are fixed by textfelder or by the entry's own places, so the extras
 * cannot override them.
 */
type Mehr = Omit<Feld<'text'>, 'art' | 'titel' | 'laenge'>;
/**
 * Builds one tuple type for each key of SAETZE and joins them into a union. That ties the property
 * name to the chosen object: "kontakt" with "telefon" compiles, "kontakt" with "ueberTitel" does
 * not.
 */
type Textfeld = {
  [S in keyof typeof SAETZE]: readonly [
    id: string,
    titel: string,
    satz: S,
    name: keyof ReturnType<(typeof SAETZE)[S]> & string,
    laenge: number,
    mehr?: Mehr,
  ];
}[keyof typeof SAETZE];

/** The fields as controls that write into the website as somebody types. */
export const textfelder = (editor: Editor, felder: readonly Textfeld[]) =>
  felder.map(([id, titel, satz, name, laenge, mehr = {}]) => {
    // Looked up again at each drawing. The input handler keeps writing into the object found here,
    // so whoever replaces such an object in the state has to redraw afterwards. The cast is needed
    // because the union no longer tells the compiler which name belongs to which object.
    const von = SAETZE[satz](editor.lage) as Record<string, unknown>;
    // The id on the wrapper is what editor.zumFeld is given, for example "fImAnschrift" from the
    // one-click help. Renaming it here means renaming it there too.
    return html`<div id=${id}>${feld({ art: 'text', titel, laenge, ...mehr }, von[name], (wert) => {
      von[name] = wert;
      editor.geaendert();
    })}</div>`;
  });

const hinweis = (text: string) => html`<p class="leise">${text}</p>`;
/**
 * Falls back on an empty text as well, which the ?? operator would let through.
 */
const oder = (wert: string, sonst: string) => wert || sonst;

/**
 * These fields write into the business data beside the website, not into the website. The imprint
 * help copies the name from there.
 */
export const betrieb: Anbauer = (editor) => ({
  gruppe: 'Gestaltung',
  eintrag: 'Logo und Name',
  karte: {
    id: 'kBetrieb',
    titel: 'Dein Betrieb',
    teil: 'fuss',
    // A function, like the content below, so that the line follows the name while it is being
    // typed.
    kurz: () => oder(editor.lage.betrieb.name, 'noch ohne Namen'),
    inhalt: () => [
      hinweis('Name und Ort gelten auch für deine Vermietseite und den Kunden-Link.'),
      textfelder(editor, [
        ['fName', 'Name', 'betrieb', 'name', 60],
        ['fOrt', 'Ort oder Region', 'betrieb', 'ort', 60],
      ]),
    ],
  },
});

export const aufmacher: Anbauer = (editor) => {
  // Works out which heading would apply if the operator left the field empty. The title is blanked
  // in a copy, so the real one stays untouched, and the result serves as the example in the field.
  // Being a function, it follows later changes to the business name.
  const vorgabe = () =>
    titelVon({ texte: { ...editor.lage.webseite.texte, titel: '' } }, editor.lage.betrieb);
  return {
    gruppe: 'Seite',
    eintrag: 'Kopfbereich',
    karte: {
      id: 'kAufmacher',
      titel: 'Aufmacher',
      teil: 'aufmacher',
      // The stars only mark the emphasised word, so the short text goes without them.
      kurz: () => ohneSterne(titelVon(editor.lage.webseite, editor.lage.betrieb)),
      inhalt: () => [
        textfelder(editor, [
          [
            'fTitel',
            'Große Überschrift',
            'texte',
            'titel',
            90,
            {
              beispiel: vorgabe(),
              hilfe:
                'Ein Wort zwischen Sternchen wird hervorgehoben, zum Beispiel: Die Fotobox für eure *Hochzeit*',
            },
          ],
          ['fUnter', 'Zeile darunter', 'texte', 'unter', 240, { zeilen: 2 }],
          ['fKnopf', 'Text des Hauptknopfs', 'texte', 'knopf', 40, { beispiel: 'Termin anfragen' }],
        ]),
        hinweis(
          `Unter der Überschrift prüfen Kunden gleich, ob ihr Datum frei ist. Belegte Tage kommen aus ${imKonto ? 'den Aufträgen deiner Box' : 'deinen Aufträgen'}.`,
        ),
      ],
    },
  };
};

export const ueber: Anbauer = (editor) => ({
  karte: {
    id: 'kUeber',
    titel: 'Über uns',
    teil: 'ueber',
    // Only the body text counts; a heading alone still reads as empty.
    kurz: () => (editor.lage.webseite.texte.ueberText ? 'Text da' : 'noch leer'),
    inhalt: () =>
      textfelder(editor, [
        ['fUeberTitel', 'Überschrift', 'texte', 'ueberTitel', 90, { beispiel: 'Über uns' }],
        [
          'fUeberText',
          'Text',
          'texte',
          'ueberText',
          1500,
          {
            zeilen: 5,
            beispiel: 'Wer du bist, seit wann du Fotoboxen vermietest, was dir wichtig ist.',
          },
        ],
      ]),
  },
});

/**
 * Put together once when the module loads, which is enough because it depends on imported
 * constants and not on the state of the editor.
 */
const ANFRAGE_ZIEL = `${
  imKonto
    ? 'Jede Anfrage landet im Konto unter „Vermietung“ und auf der Box in den Aufträgen, dort mit Schutz vor Doppelbuchung.'
    : 'Jede Anfrage landet in deinen Aufträgen, mit Schutz vor Doppelbuchung.'
} Über diese Box bekommt der Kunde sofort seinen persönlichen Link; über ${PLATTFORM} die Zusage, dass du dich meldest.`;

export const buchung: Anbauer = (editor) => ({
  karte: {
    id: 'kBuchung',
    titel: 'Anfrage und Buchung',
    teil: 'buchung',
    // The fallback repeats the example shown in the heading field, so an empty heading reads the
    // same in both places.
    kurz: () => oder(editor.lage.webseite.texte.buchungTitel, 'Termin anfragen'),
    inhalt: () => [
      textfelder(editor, [
        [
          'fBuchungTitel',
          'Überschrift',
          'texte',
          'buchungTitel',
          90,
          { beispiel: 'Termin anfragen' },
        ],
        ['fBuchungText', 'Text darunter', 'texte', 'buchungText', 300, { zeilen: 2 }],
      ]),
      hinweis(ANFRAGE_ZIEL),
    ],
  },
});

export const kontakt: Anbauer = (editor) => ({
  karte: {
    id: 'kKontakt',
    titel: 'Kontakt',
    teil: 'kontakt',
    // Lists phone before e-mail. Somebody who gives only WhatsApp or Instagram still sees the card
    // as empty.
    kurz() {
      const { email, telefon } = editor.lage.webseite.kontakt;
      // Dropping the missing value first avoids a stray comma: with an e-mail alone, only that
      // appears.
      return [telefon, email].filter(Boolean).join(', ') || 'noch leer';
    },
    inhalt: () => [
      textfelder(editor, [
        ['fTelefon', 'Telefon', 'kontakt', 'telefon', 40, { typ: 'tel' }],
        ['fWhatsapp', 'WhatsApp', 'kontakt', 'whatsapp', 40, { typ: 'tel' }],
        ['fEmail', 'E-Mail', 'kontakt', 'email', 120, { typ: 'email' }],
        ['fInstagram', 'Instagram', 'kontakt', 'instagram', 60, { beispiel: '@deinname' }],
      ]),
      hinweis('Auf dem Handy stehen Anrufen, WhatsApp und Anfragen immer unten am Rand.'),
    ],
  },
});

export const recht: Anbauer = (editor) => ({
  gruppe: 'Seite',
  eintrag: 'Impressum und Datenschutz',
  karte: {
    id: 'kRecht',
    titel: 'Impressum und Datenschutz',
    teil: 'recht',
    // The imprint counts as present only with both name and address; the other fields play no
    // part. The privacy text is trimmed, so blanks and line breaks alone count as missing.
    kurz() {
      const { datenschutz, impressum } = editor.lage.webseite;
      const da = [impressum.name && impressum.anschrift, datenschutz.trim()];
      return `Impressum ${da[0] ? 'da' : 'fehlt'}, Datenschutz ${da[1] ? 'da' : 'fehlt'}`;
    },
    // Most entries write into the imprint, while the privacy text goes to the website itself
    // through the key "seite". Its limit of 20,000 characters leaves room for a whole pasted
    // declaration.
    inhalt: () => [
      hinweis(
        'Pflicht für jede geschäftliche Seite. Wir können keine Rechtsberatung geben; im Zweifel einen Generator oder Anwalt fragen.',
      ),
      textfelder(editor, [
        ['fImName', 'Name oder Firma', 'impressum', 'name', 120],
        ['fImAnschrift', 'Anschrift', 'impressum', 'anschrift', 300, { zeilen: 3 }],
        ['fImTelefon', 'Telefon', 'impressum', 'telefon', 40, { typ: 'tel' }],
        ['fImEmail', 'E-Mail', 'impressum', 'email', 120, { typ: 'email' }],
        ['fImUst', 'Umsatzsteuer-ID', 'impressum', 'ustid', 40, { hilfe: 'falls vorhanden' }],
        ['fImVerantwortlich', 'Verantwortlich für den Inhalt', 'impressum', 'verantwortlich', 200],
        [
          'fDatenschutz',
          'Datenschutzerklärung',
          'seite',
          'datenschutz',
          20_000,
          { zeilen: 6, beispiel: 'Hier deine Datenschutzerklärung einfügen.' },
        ],
      ]),
      html`<div class="knoepfe">
          <button type="button" class="knopf knopf--umriss" @click=${() => editor.zeigeRecht('impressum')}>Impressum ansehen</button>
          <button type="button" class="knopf knopf--umriss" @click=${() => editor.zeigeRecht('datenschutz')}>Datenschutz ansehen</button>
        </div>`,
    ],
  },
});

/** Packages have a page of their own; here stands what the website makes of them. */
function paketsatz({ pakete }: Lage): string {
  // Has to be settled first, since the sentence below would otherwise end in an empty list of
  // names.
  if (pakete.length === 0) {
    return 'Noch keine Pakete. Ohne sie fehlt der Abschnitt auf der Seite, und das Anfrageformular hat keine Auswahl.';
  }
  // A package without a price appears by its name alone: "Klein (199 €), Groß" when only the first
  // has one.
  const namen = pakete.map(({ name, price }) => (price ? `${name} (${price})` : name)).join(', ');
  // Continues the last sentence of the result, so both variants must read on with "damit es nur
  // eine Preisliste gibt".
  const wo = imKonto
    ? 'Pakete, Optionen und Bilder pflegst du auf deiner Box unter Aufträge → Pakete'
    : 'Sie werden in den Aufträgen gepflegt';
  return `${mitZahl(pakete.length, 'Paket erscheint', 'Pakete erscheinen')} auf der Seite: ${namen}. ${wo}, damit es nur eine Preisliste gibt.`;
}

/**
 * The state is taken out once, when the card is built, while its packages are read at each
 * drawing. New packages therefore show only if they are set within that same object.
 */
export const pakete: Anbauer = ({ lage }) => ({
  karte: {
    id: 'kPakete',
    titel: 'Pakete und Preise',
    teil: 'pakete',
    kurz: () => mitZahl(lage.pakete.length, 'Paket', 'Pakete'),
    // In the account the packages are kept on the box, so the link to the orders gives way to an
    // empty text that draws nothing.
    inhalt: () => [
      hinweis(paketsatz(lage)),
      imKonto
        ? ''
        : html`<a class="knopf knopf--umriss" href="/auftraege.html#pakete" target="_blank"
            >In den Aufträgen unter „Pakete“ pflegen</a>`,
    ],
  },
});
