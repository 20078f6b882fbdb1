/** What the page check mends with one click. */
import { element } from '../../../../seite/bau.ts';
import { fragenVorschlag } from '../../../gemeinsam/helfer/anlaesse.ts';
import { bestesTitelbild } from '../../../gemeinsam/helfer/bilder.ts';
import type { Hilfe } from '../../../gemeinsam/helfer/pruefen.ts';
import { mitZahl } from '../../../gemeinsam/helfer/worte.ts';
import type { Editor } from '../editor.ts';
import { gemessen } from './ergebnis.ts';

/**
 * A shorter list is filled up to this many questions; from here on, one click adds a single one.
 */
const FRAGEN_GENUG = 3;
const FRAGEN_HOECHSTENS = 10;
const FOKUS_MS = 300;

function impressumUebernehmen(editor: Editor): void {
  const { betrieb, webseite } = editor.lage;
  const { impressum, kontakt } = webseite;
  // Only empty fields are filled, so whatever the operator has already typed into the imprint
  // stays.
  impressum.name ||= betrieb.name;
  impressum.email ||= kontakt.email;
  impressum.telefon ||= kontakt.telefon;
  editor.geaendert();
  // The address has no source in the contact data, so the jump goes to its field while it is
  // empty, and otherwise to the name for a look over what was taken.
  const { anschrift } = impressum;
  editor.zumFeld(anschrift ? 'fImName' : 'fImAnschrift');
  editor.melden(
    `Übernommen.${anschrift ? '' : ' Die Anschrift musst du selbst eintragen.'}`,
    'gut',
  );
}

function titelbildWaehlen(editor: Editor): void {
  const { bilder } = editor.lage.webseite;
  const bestes = bestesTitelbild(bilder.galerie, gemessen(editor));
  // Without a suitable picture the title picture stays as it is, and nothing is saved or reported.
  if (!bestes) return;
  bilder.titel = bestes;
  editor.geaendert();
  editor.zeige('aufmacher');
  editor.melden('Titelbild gesetzt: das breiteste Querformat aus deiner Galerie.', 'gut');
}

function fragenVorschlagen(editor: Editor): void {
  const { anlaesse = [], webseite } = editor.lage;
  const { fragen } = webseite;
  // With 1 question there is room for 2, with 5 for 1 and with 10 for none. With 12 the result is
  // -2, which the next step lifts to 0, because slice with a negative end would cut from the back
  // instead of returning nothing.
  const platz = Math.min(
    Math.max(1, FRAGEN_GENUG - fragen.length),
    FRAGEN_HOECHSTENS - fragen.length,
  );
  const neue = fragenVorschlag(anlaesse, fragen).slice(0, Math.max(0, platz));
  fragen.push(...neue.map((f) => ({ f, a: '' })));
  editor.geaendert();
  editor.oeffnen('kFragen');
  // The wait gives the opened card time to show the new fields. The cursor goes to the first empty
  // answer, which may belong to an older question.
  setTimeout(() => {
    const antworten = [...element('kFragen').querySelectorAll('textarea')];
    antworten.find(({ value }) => value === '')?.focus();
  }, FOKUS_MS);
  editor.melden(
    `${mitZahl(neue.length, 'Frage', 'Fragen')} eingesetzt. Die Antworten kennst nur du; ohne Antwort erscheint eine Frage nicht.`,
    'gut',
  );
}

/** Customers of the web platform get their personal link with the operator's answer, not at once. */
function ablaufAnpassen(editor: Editor): void {
  for (const schritt of editor.lage.webseite.ablauf) {
    // The word may stand in title or text, but only the text is replaced. Neither replacement
    // contains it, and both lead back to the same branch, so a second click changes nothing more.
    if (!/link/i.test(schritt.t + schritt.s)) continue;
    schritt.s = /bilder/i.test(schritt.s)
      ? 'Ihre Gäste haben ihren Spaß. Die Bilder bekommen Sie danach von uns.'
      : 'Wir melden uns per E-Mail mit allen Details zu Ihrem Termin.';
  }
  editor.geaendert();
  editor.zeige('ablauf');
}

/**
 * The record type demands an entry for each kind of help the check can name, so a new kind does
 * not compile until it is added here.
 */
export const HILFEN: Record<Hilfe, readonly [text: string, tun: (editor: Editor) => void]> = {
  impressumUebernehmen: ['Aus Kontakt übernehmen', impressumUebernehmen],
  titelbildWaehlen: ['Bestes Foto nehmen', titelbildWaehlen],
  fragenVorschlagen: ['Typische Fragen einsetzen', fragenVorschlagen],
  ablaufAnpassen: ['Text anpassen', ablaufAnpassen],
  assistent: ['Assistent fragen', (editor) => editor.zumFeld('kAssistent')],
};
