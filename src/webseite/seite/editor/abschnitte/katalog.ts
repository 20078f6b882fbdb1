/** Everything that can stand on the page, to be put there with one click. */
import { html } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { ZUSAETZE_HOECHSTENS, type Zusatz } from '../../../gemeinsam/abschnitte.ts';
import { type Figur, figur } from '../../../gemeinsam/figuren.ts';
import { KATALOG, NEU } from '../../../gemeinsam/tabellen.ts';
import { neuerAbschnitt } from '../../../gemeinsam/vorgabe.ts';
import type { Anbauer, Editor } from '../editor.ts';

/**
 * Draws one tile for each entry of KATALOG and turns a click on it into a change of the page. An
 * entry whose id is a typ in NEU creates an extra section, which goes below the selected one. Any
 * other entry stands for a section with that very id: it is switched on if it was hidden, and then
 * opened. Both ways write into the sections of editor.lage.webseite and report it with geaendert.
 */
type Eintrag = (typeof KATALOG)[number];

const FIGUREN: Readonly<Record<Eintrag['id'], Figur>> = {
  aufmacher: 'hintergrund',
  pakete: 'premium',
  konfigurator: 'modul',
  anlaesse: 'deko',
  galerie: 'modul',
  ablauf: 'zeit',
  stimmen: 'requisiten',
  fragen: 'kamera',
  kontakt: 'digital',
  freitext: 'druck',
  ueber: 'kamera',
  buchung: 'lieferung',
};

/** New sections go above the last two, which by default are the inquiry and the contact. */
const SCHLUSS = 2;

/** Puts an extra section below another one and makes it the selected one. */
export function einsetzen(editor: Editor, neu: Zusatz, unter: string): boolean {
  const { abschnitte } = editor.lage.webseite;
  // Only extra sections carry a typ, so the fixed ones don't count towards the limit.
  if (abschnitte.filter(({ typ }) => typ).length >= ZUSAETZE_HOECHSTENS) {
    editor.melden(
      `Mehr als ${ZUSAETZE_HOECHSTENS} eigene Abschnitte gehen nicht. Entferne erst einen.`,
      'schlecht',
    );
    return false;
  }
  const stelle = abschnitte.findIndex(({ id }) => id === unter);
  // Below a section at index 3 the new one gets index 4. If the id is unknown, it goes above the
  // last two: index 8 of 10 sections, and index 0 where there are fewer than two.
  const wohin = stelle < 0 ? Math.max(0, abschnitte.length - SCHLUSS) : stelle + 1;
  abschnitte.splice(wohin, 0, neu);
  editor.gewaehlt = neu.id;
  editor.geaendert();
  return true;
}

export const katalog: Anbauer = (editor) => {
  const { lage } = editor;
  const festAn = (id: string) => lage.webseite.abschnitte.some((a) => a.id === id && a.an);

  function einfuegen({ id, name }: Eintrag): void {
    const typ = NEU.find((neu) => neu.typ === id)?.typ;
    if (!typ) {
      const abschnitt = lage.webseite.abschnitte.find((a) => a.id === id);
      // A section that is visible already is only opened, so that looking at it doesn't count as a
      // change.
      if (abschnitt && !abschnitt.an) {
        abschnitt.an = true;
        editor.geaendert();
      }
      editor.aufschlagen(id);
      return;
    }
    const neu = neuerAbschnitt(typ);
    // At the limit einsetzen has already told the operator why; going on would open a section that
    // doesn't exist and report a success.
    if (!einsetzen(editor, neu, editor.gewaehlt)) return;
    editor.aufschlagen(neu.id);
    editor.melden(`${name} eingefügt. Noch nicht gespeichert.`, 'gut');
  }

  return {
    gruppe: 'Seite',
    eintrag: '+ Abschnitt hinzufügen',
    karte: {
      id: 'kAbschnitte',
      titel: 'Abschnitt hinzufügen',
      // Fixed and extra sections count alike: with 12 sections, 3 of them hidden, this reads "9
      // von 12 sichtbar".
      kurz() {
        const { abschnitte } = lage.webseite;
        return `${abschnitte.filter(({ an }) => an).length} von ${abschnitte.length} sichtbar`;
      },
      inhalt: () => html`
        <p class="leise">Ein Klick setzt den Abschnitt unter den gewählten. Sortieren geht links: ziehen oder mit den Pfeilen.</p>
        <div class="we-kacheln we-katalog">${KATALOG.map(
          (eintrag) =>
            html`<button type="button" @click=${() => einfuegen(eintrag)}>
              ${unsafeHTML(String(figur(FIGUREN[eintrag.id])))}
              <b>${eintrag.name}</b>
              <small>${festAn(eintrag.id) ? 'Steht schon auf der Seite. Ein Klick zeigt ihn.' : eintrag.text}</small>
            </button>`,
        )}</div>`,
    },
  };
};
