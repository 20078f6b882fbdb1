/*
 * Opens a dialog in which the operator finds pages, hints and settings by typing. `befehlssuche`
 * stores the pages and binds the shortcut; `befehlssucheOeffnen` builds a new dialog for each
 * opening. Typing and arrow keys change `frage` and `stelle`, then `zeichnen` works out the hits
 * again and renders them. The hints arrive later through `laden` and join the pages already on
 * show.
 */
import { html, nothing, render } from 'lit-html';
import { zeilenFinden } from '../../../einstellungen/gemeinsam/zeilensuche.ts';
import { reiterVon, SEITENBEREICHE } from '../../../einstellungen/seite/zeilen/tabellen.ts';
import { bau } from '../../../seite/bau.ts';
import type { Seite } from '../menueleiste.ts';
import { type Symbolname, zeichen } from '../symbole.ts';
import type { Hinweis } from './hinweise.ts';
import { laden, sichtbar } from './mitdenken.ts';

interface Eintrag {
  titel: string;
  gruppe: string;
  symbol: Symbolname;
  /** A hint without a page of its own has none. */
  ziel?: string | undefined;
  art?: Hinweis['art'];
  auch?: string | undefined;
}

const HOECHSTENS = 9;

/**
 * Empty until `befehlssuche` has run; each opening starts from this list.
 */
let seiten: Eintrag[] = [];
/** The last one that was opened. */
let palette: HTMLDialogElement | undefined;

const ausHinweis = ({ titel, symbol, link, art }: Hinweis): Eintrag => ({
  titel,
  gruppe: 'Hinweis',
  symbol,
  ziel: link,
  art,
});

/** The tabs of the settings screen, which knows many words for its rows. */
function einstellungsreiter(frage: string): Eintrag[] {
  // Keyed by title, so several matching rows of one tab make one entry. It keeps the place of the
  // first match but links to the last.
  const reiter = new Map<string, Eintrag>();
  for (const [bereich, { id }] of zeilenFinden(SEITENBEREICHE, frage)) {
    const titel = `${bereich.name} · ${bereich.tabs[reiterVon(bereich, id)]}`;
    const ziel = `/einstellungen.html#${bereich.id}.${id}`;
    reiter.set(titel, { titel, gruppe: 'Einstellungen', symbol: 'zahnrad', ziel });
  }
  return [...reiter.values()];
}

export function befehlssucheOeffnen(): void {
  // A closed dialog stays in `palette`, so `open` has to be asked, not mere presence.
  if (palette?.open) return;
  const dialog = bau('dialog', { class: 'md-suche', 'aria-label': 'Befehlssuche' });
  palette = dialog;
  const seite = document.documentElement;
  let eintraege = seiten;
  let frage = '';
  let stelle = 0;

  const treffer = () => {
    // "foto-druck" becomes "foto" and "druck", and both must occur, in whatever order. An empty
    // question gives one empty word, which every text contains, so all entries match.
    const worte = frage.split(/[\s-]+/);
    const seitentreffer = eintraege.filter(({ titel, gruppe, auch = '' }) => {
      const steht = `${titel} ${gruppe} ${auch}`.toLowerCase();
      return worte.every((wort) => steht.includes(wort));
    });
    // Pages and hints come first, so the settings tabs get just the places left of the nine.
    return [...seitentreffer, ...(frage ? einstellungsreiter(frage) : [])].slice(0, HOECHSTENS);
  };

  const gehen = (eintrag?: Eintrag) => {
    dialog.close();
    // A hint without a link merely closes the dialog.
    if (eintrag?.ziel) location.assign(eintrag.ziel);
  };
  const waehlen = (n: number) => {
    stelle = n;
    zeichnen();
    dialog.querySelector('[aria-selected="true"]')?.scrollIntoView({ block: 'nearest' });
  };
  const tippen = (e: Event) => {
    frage = (e.target as HTMLInputElement).value.trim().toLowerCase();
    waehlen(0);
  };
  const taste = (e: KeyboardEvent) => {
    const liste = treffer();
    const schritt = { ArrowDown: 1, ArrowUp: -1 }[e.key];
    // Adding the length lets the choice wrap: with 5 hits, up from 0 gives (0 - 1 + 5) % 5 = 4.
    // The 1 keeps an empty list from dividing by zero, which would give NaN.
    if (schritt) waehlen((stelle + schritt + liste.length) % Math.max(1, liste.length));
    else if (e.key === 'Enter') gehen(liste[stelle]);
    // The browser would only empty the field.
    else if (e.key === 'Escape') dialog.close();
    else return;
    e.preventDefault();
  };

  const zeile = ({ titel, gruppe, symbol, art }: Eintrag, n: number) =>
    html`<li id="mdT${n}" role="option" data-art=${art ?? nothing}
      aria-selected=${n === stelle ? 'true' : 'false'}
      @mousemove=${() => n !== stelle && waehlen(n)} @click=${() => gehen(treffer()[n])}>
      ${zeichen(symbol)}<b>${titel}</b><span>${gruppe}</span>
    </li>`;

  function zeichnen() {
    const liste = treffer();
    // The list may have shrunk since the last drawing. With no hits the upper bound is -1, and the
    // outer `max` brings it back to 0.
    stelle = Math.max(0, Math.min(stelle, liste.length - 1));
    render(
      html`<div>
        <label>${zeichen('suche')}
          <input type="search" role="combobox" aria-expanded="true" aria-controls="mdTreffer"
            aria-autocomplete="list" aria-activedescendant=${liste.length > 0 ? `mdT${stelle}` : nothing}
            aria-label="Seite oder Aufgabe suchen" placeholder="Seite oder Aufgabe suchen …"
            autocomplete="off" spellcheck="false" @input=${tippen} @keydown=${taste}>
          <kbd>Esc</kbd>
        </label>
        <ul id="mdTreffer" role="listbox" aria-label="Treffer">${liste.map(zeile)}</ul>
        ${liste.length === 0 ? html`<p role="status">Nichts gefunden.</p>` : nothing}
      </div>`,
      dialog,
    );
  }

  dialog.addEventListener('mousedown', (e) => {
    if (e.target === dialog) dialog.close();
  });
  dialog.addEventListener('close', () => {
    dialog.remove();
    // The close event comes later than the closing. If a new dialog has opened meanwhile, the page
    // must stay locked for it.
    if (!palette?.open) Object.assign(seite.style, { overflow: '', scrollbarGutter: '' });
  });
  // The page behind stands still, also where its scroll bar took some width.
  const scrollbarGutter = innerWidth > seite.clientWidth ? 'stable' : '';
  Object.assign(seite.style, { overflow: 'hidden', scrollbarGutter });
  document.body.append(dialog);
  zeichnen();
  dialog.showModal();
  dialog.querySelector('input')?.focus();
  laden().then(
    ({ hinweise }) => {
      // Hints stand before the pages, so they lead the list while nothing is typed. If loading
      // fails, the search goes on with the pages alone.
      eintraege = [...sichtbar(hinweise).map(ausHinweis), ...seiten];
      zeichnen();
    },
    () => {},
  );
}

/** Makes these pages, and what the box has to say, findable by typing; opens with Ctrl+K. */
export function befehlssuche(liste: readonly Seite[]): void {
  // The rest, `gruppe`, `symbol` and `auch`, keeps its names in an `Eintrag`.
  seiten = liste.map(({ name, pfad, ...seite }) => ({ ...seite, titel: name, ziel: pfad }));
  document.addEventListener('keydown', (e) => {
    if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 'k') return;
    e.preventDefault();
    if (palette?.open) palette.close();
    else befehlssucheOeffnen();
  });
}
