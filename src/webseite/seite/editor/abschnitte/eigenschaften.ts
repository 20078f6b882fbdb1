/** The card of the selected extra section: what it says, and the fields of its kind. */
import { html, nothing } from 'lit-html';
import { ANLAESSE, finde } from '../../../../anlaesse/gemeinsam/anlaesse.ts';
import { feld } from '../../../../cockpit/seite/felder.ts';
import type { Zusatz } from '../../../gemeinsam/abschnitte.ts';
import { NEU, type Zusatztyp } from '../../../gemeinsam/tabellen.ts';
import { neueKennung } from '../../../gemeinsam/vorgabe.ts';
import { imKonto } from '../../konto.ts';
import { bildfeld } from '../bilder/bildfeld.ts';
import type { Anbauer, Editor } from '../editor.ts';
import { zweimal } from '../zweimal.ts';
import { textfeld } from './eintraege.ts';
import { einsetzen } from './katalog.ts';

const ANLAESSE_HOECHSTENS = 12;
const STIMMEN_HOECHSTENS = 12;
const WIRKLICH_MS = 3000;

/** The section as it is by now: an undo puts another one in its place. */
function frisch<Z extends Zusatz>({ lage }: Editor, { id, typ }: Z): Z {
  // Comparing the kind as well as the id is what makes the cast below hold.
  const abschnitt = lage.webseite.abschnitte.find((a) => a.id === id && a.typ === typ);
  if (!abschnitt) throw new Error('Diesen Abschnitt gibt es nicht mehr.');
  return abschnitt as Z;
}

/** A choice that writes its value into the section. */
const auswahl = <K extends string, W extends string>(
  editor: Editor,
  von: Record<K, W>,
  name: K,
  titel: string,
  optionen: readonly (readonly [W, string])[],
  liste = false,
) =>
  feld({ art: 'wahl', titel, optionen, liste }, von[name], (wert) => {
    // Writes straight into the object that the card was drawn with; `geaendert` then tells the
    // editor.
    von[name] = wert as W;
    editor.geaendert();
  });

const bild = (editor: Editor, abschnitt: Zusatz<'aufmacher' | 'freitext'>, titel: string) =>
  bildfeld(editor, {
    titel,
    art: 'abschnitt',
    datei: abschnitt.bild,
    // The picture may be set after an undo has replaced the section. Writing into the one that was
    // drawn would then be lost, so it is looked up again; if it is gone, `frisch` throws.
    setzen(datei) {
      frisch(editor, abschnitt).bild = datei;
    },
  });

function paketnotiz({ lage: { pakete } }: Editor): string {
  // Counts packages with at least one option: 2 out of 5 gives "2 von 5 Paketen haben Optionen."
  // Having no packages at all reads the same as having none with options.
  const mit = pakete.filter(({ optionen }) => optionen.length > 0).length;
  const wo = 'Pakete, Optionen und Bilder pflegst du auf deiner Box unter Aufträge → Pakete';
  if (mit === 0) {
    return imKonto
      ? `Noch hat kein Paket Optionen. ${wo}, zum Beispiel Laufzeit, Drucke oder Requisiten.`
      : 'Noch hat kein Paket Optionen. Leg sie in den Aufträgen unter „Pakete“ an, zum Beispiel Laufzeit, Drucke oder Requisiten.';
  }
  return `${mit} von ${pakete.length} Paketen haben Optionen. ${
    imKonto ? `${wo}.` : 'Optionen und Bilder pflegst du in den Aufträgen unter „Pakete“.'
  }`;
}

function anlaesse(editor: Editor, abschnitt: Zusatz<'anlaesse'>) {
  const { bilder, liste } = abschnitt;
  // At the limit only the occasions not yet chosen are disabled, so a chosen one can still be
  // switched off to make room.
  const voll = liste.length >= ANLAESSE_HOECHSTENS;
  function umschalten(anlass: string): void {
    // Builds a new list from the one that was drawn, with a new occasion at the end. Without a
    // redraw between two clicks, the second would undo the first. The picture in `bilder` stays
    // when an occasion is switched off, and shows again when it is chosen once more.
    abschnitt.liste = liste.includes(anlass)
      ? liste.filter((anderer) => anderer !== anlass)
      : [...liste, anlass];
    editor.geaendert();
  }
  // Picture fields follow the order of the list. An entry for which `finde` has no name gets no
  // field, yet still counts towards the limit. Clearing a picture removes its key instead of
  // storing an empty name: from pictures for A and B, clearing B leaves only A.
  return html`
    <h3>Anlässe wählen</h3>
    <div class="chips we-anlaesse">${ANLAESSE.map((anlass) => {
      const an = liste.includes(anlass.id);
      return html`<button type="button" aria-pressed=${an} ?disabled=${voll && !an}
        @click=${() => umschalten(anlass.id)}>${anlass.name}</button>`;
    })}</div>
    ${liste.map((anlass) => {
      const name = finde(anlass)?.name;
      return name
        ? bildfeld(editor, {
            titel: `Bild für ${name}`,
            art: 'abschnitt',
            datei: bilder[anlass] ?? '',
            setzen(datei) {
              const jetzt = frisch(editor, abschnitt);
              const { [anlass]: _, ...andere } = jetzt.bilder;
              jetzt.bilder = datei ? { ...andere, [anlass]: datei } : andere;
            },
          })
        : nothing;
    })}
    <p class="leise">Ohne eigenes Bild zeichnet die Seite ein passendes Symbol.</p>`;
}

function stimmen(editor: Editor, { liste }: Zusatz<'stimmen'>) {
  // Wraps a change of the list into a click handler, so that none can forget to tell the editor.
  // What `splice` or `push` returns is ignored.
  const aendern = (tun: () => unknown) => () => {
    tun();
    editor.geaendert();
  };
  // The position `n` is the one at the time of drawing. After a removal the later entries move up
  // by one, so the card has to be drawn again before the next click.
  return html`
    <p class="leise">Nur echte Rückmeldungen, mit Einverständnis der Kunden. Erfundene Kundenstimmen sind wettbewerbswidrig.</p>
    ${liste.map(
      (stimme, n) => html`<div class="we-kasten felder">
        ${textfeld(editor, stimme, 'text', 'Rückmeldung', 600, { zeilen: 3 })}
        <div class="we-paar">
          ${textfeld(editor, stimme, 'name', 'Name', 60, { hilfe: 'zum Beispiel: Lena und Jonas' })}
          ${textfeld(editor, stimme, 'anlass', 'Anlass', 60)}
        </div>
        <button type="button" class="knopf knopf--still" @click=${aendern(() => liste.splice(n, 1))}>Entfernen</button>
      </div>`,
    )}
    <button type="button" class="knopf knopf--umriss" ?disabled=${liste.length >= STIMMEN_HOECHSTENS}
      @click=${aendern(() => liste.push({ name: '', text: '', anlass: '' }))}>Rückmeldung hinzufügen</button>`;
}

/**
 * Each kind of section has its own builder, and the mapped type gives it a section of exactly that
 * kind. A new kind in `Zusatztyp` does not compile until it has an entry here.
 */
const FELDER: { readonly [T in Zusatztyp]: (editor: Editor, abschnitt: Zusatz<T>) => unknown } = {
  aufmacher: (editor, abschnitt) => [
    bild(editor, abschnitt, 'Bild im Hintergrund'),
    textfeld(editor, abschnitt, 'knopf', 'Text des Knopfs', 40, {
      hilfe: 'Leer lassen, wenn kein Knopf erscheinen soll.',
    }),
    auswahl(editor, abschnitt, 'ziel', 'Der Knopf führt zu', [
      ['buchung', 'der Anfrage'],
      ['pakete', 'den Paketen'],
      ['konfigurator', 'dem Preisrechner'],
      ['kontakt', 'dem Kontakt'],
    ]),
  ],
  freitext: (editor, abschnitt) => [
    bild(editor, abschnitt, 'Bild neben dem Text'),
    auswahl(editor, abschnitt, 'seite', 'Bild steht', [
      ['rechts', 'rechts vom Text'],
      ['links', 'links vom Text'],
    ]),
  ],
  // An empty `paket` stands for all packages. The other choices are read from the current packages
  // at every drawing, so a renamed package shows its new name.
  konfigurator: (editor, abschnitt) => [
    auswahl(
      editor,
      abschnitt,
      'paket',
      'Welche Pakete',
      [
        ['', 'Alle Pakete zur Wahl'],
        ...editor.lage.pakete.map(({ id, name }) => [id, `Nur ${name}`] as const),
      ],
      true,
    ),
    html`<p class="leise">${paketnotiz(editor)}</p>
      <a class="knopf knopf--umriss" target="_blank"
        href=${imKonto ? '/konto.html#vermietung' : '/auftraege.html#pakete'}>Pakete und Optionen pflegen</a>`,
  ],
  anlaesse,
  stimmen,
};

export const eigenschaften: Anbauer = (editor) => {
  const { lage } = editor;
  // Made once for the card and not inside `inhalt`, which runs at every drawing and would
  // otherwise forget the first press.
  const loeschknopf = zweimal(WIRKLICH_MS, editor.zeichnen);

  function gewaehlter(): Zusatz | undefined {
    const abschnitt = lage.webseite.abschnitte.find(({ id }) => id === editor.gewaehlt);
    // A section without `typ` counts as not selected, so this card can neither duplicate nor
    // remove it.
    return abschnitt?.typ ? abschnitt : undefined;
  }

  function duplizieren(abschnitt: Zusatz): void {
    // The deep copy keeps lists and pictures apart, so editing the copy leaves the first one
    // alone. The new id comes after the spread, or the old one would win and two sections would
    // share it.
    const kopie = { ...structuredClone(abschnitt), id: neueKennung(abschnitt.typ) };
    // If `einsetzen` refuses, nothing is selected and no success is reported.
    if (!einsetzen(editor, kopie, abschnitt.id)) return;
    editor.zeige(kopie.id);
    editor.melden('Dupliziert. Noch nicht gespeichert.', 'gut');
  }

  function entfernen({ id }: Zusatz): void {
    lage.webseite.abschnitte = lage.webseite.abschnitte.filter((a) => a.id !== id);
    // The selection is cleared before `geaendert`, so a redraw does not look for a section that is
    // gone; after that the list of sections is opened.
    editor.gewaehlt = '';
    editor.geaendert();
    editor.oeffnen('kAbschnitte');
    editor.melden('Entfernt. Mit Rückgängig (Strg+Z) holst du ihn zurück.', 'gut');
  }

  return {
    karte: {
      id: 'kAbschnitt',
      titel: () => NEU.find(({ typ }) => typ === gewaehlter()?.typ)?.name ?? 'Abschnitt',
      kurz() {
        const abschnitt = gewaehlter();
        if (!abschnitt) return '';
        return abschnitt.an ? 'sichtbar' : 'ausgeblendet';
      },
      inhalt() {
        const abschnitt = gewaehlter();
        if (!abschnitt) return html`<p class="leise">Wähle in der Liste einen Abschnitt.</p>`;
        const frei = abschnitt.typ === 'freitext';
        // Bound to the id: a first press on one section does not arm the button of another.
        const scharf = loeschknopf.scharf(abschnitt.id);
        // TypeScript cannot see that the builder and the section belong together. The cast holds
        // because the key comes from the same section that is passed on.
        const felder = FELDER[abschnitt.typ] as (editor: Editor, abschnitt: Zusatz) => unknown;
        return html`
          ${textfeld(editor, abschnitt, 'titel', 'Überschrift', 90, {
            hilfe: 'Ein Wort zwischen Sternchen wird hervorgehoben.',
          })}
          ${textfeld(editor, abschnitt, 'text', frei ? 'Text' : 'Text darunter', 1500, {
            zeilen: frei ? 6 : 2,
          })}
          ${felder(editor, abschnitt)}
          <div class="knoepfe">
            <button type="button" class="knopf knopf--umriss" @click=${() => duplizieren(abschnitt)}>Duplizieren</button>
            <button type="button" class="knopf ${scharf ? 'knopf--gefahr' : 'knopf--still'}"
              @click=${() => loeschknopf.druecken(() => entfernen(abschnitt), abschnitt.id)}
              >${scharf ? 'Wirklich entfernen?' : 'Entfernen'}</button>
          </div>`;
      },
    },
  };
};
