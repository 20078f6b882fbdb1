/** The public help centre: fills its topics and articles from the help texts. */
import { type Hilfegruppe, hilfeFinden, hilfezahl } from '../../gemeinsam/hilfe.ts';
import { beiKlick, fuellen } from '../../seite/schleife.ts';
import { schreiben, zeigen } from '../../seite/stellen.ts';

const PUNKT = 'display:inline-block;width:9px;height:9px;border-radius:50%;background:#F2B23E';

function hilfeCenter(gruppen: readonly Hilfegruppe[]) {
  const suche = document.querySelector<HTMLInputElement>('input[data-vl-ein="suche"]');
  // 0 stands for all topics and n for the group at n - 1: a 2 gives slice(1, 2), the second group
  // alone.
  let kategorie = 0;
  /** Open articles, by the places of group and article among those shown. */
  const offen = new Set<string>();

  function zeichnen() {
    const text = suche?.value ?? '';
    const gefunden = hilfeFinden(
      kategorie === 0 ? gruppen : gruppen.slice(kategorie - 1, kategorie),
      text,
    );
    fuellen(
      'kats',
      ['Alle Themen', ...gruppen.map(({ name }) => name)].map((label, n) => ({
        label,
        cls: n === kategorie ? 'on' : '',
        an: n === kategorie,
      })),
    );
    fuellen(
      'gruppen',
      gefunden.map(({ name, artikel }, g) => ({
        name,
        zahlT: `${artikel.length} Artikel`,
        iconStyle: PUNKT,
        artikel: artikel.map(({ q, a }, n) => {
          // The key '1/0' means the first article of the second group shown.
          const auf = offen.has(`${g}/${n}`);
          return { q, a, icon: auf ? '–' : '+', open: auf ? '1' : '', offen: auf, metaT: '' };
        }),
      })),
    );
    const zahl = hilfezahl(gefunden);
    schreiben({ trefferT: `${zahl} Artikel` });
    zeigen('leer', zahl === 0);
    zeigen('hatSuche', text !== '');
  }

  // Needed whenever topic or search text changes: the keys in offen are places among the shown
  // articles and would then point to different ones.
  function neu() {
    offen.clear();
    zeichnen();
  }

  const kategorieknoepfe = 'sc-for[data-vl-attr-list="kats"] > *';
  beiKlick('kats', (_, n) => {
    kategorie = n;
    neu();
    // The drawing may have replaced the clicked button, so the one at the same place gets the
    // focus.
    document.querySelectorAll<HTMLElement>(kategorieknoepfe)[n]?.focus();
  });

  const artikelIn = (gruppe: Element) => [...gruppe.querySelectorAll('.art')];
  // Listens on the document, so articles drawn later need no listeners of their own.
  document.addEventListener('click', ({ target }) => {
    const artikel = (target as Element).closest('button')?.closest('.art');
    const gruppe = artikel?.closest<HTMLElement>('[data-vl-index]');
    if (!artikel || !gruppe) return;
    // The place is worked out before drawing, while the clicked article is still in its group.
    const n = artikelIn(gruppe).indexOf(artikel);
    const platz = `${gruppe.dataset.vlIndex}/${n}`;
    // delete answers true if the article was open, which closes it; otherwise it is added and so
    // opened.
    if (!offen.delete(platz)) offen.add(platz);
    zeichnen();
    // The list was drawn anew, and the keyboard goes on where it was.
    const jetzt = document.querySelector(
      `sc-for[data-vl-attr-list="gruppen"] > [data-vl-index="${gruppe.dataset.vlIndex}"]`,
    );
    if (jetzt) artikelIn(jetzt)[n]?.querySelector('button')?.focus({ preventScroll: true });
  });

  suche?.addEventListener('input', neu);
  document.querySelector('button[data-vl-ein="hatSuche"]')?.addEventListener('click', () => {
    if (!suche) return;
    suche.value = '';
    suche.focus();
    // Setting value from a script fires no input event, so the drawing is started by hand.
    neu();
  });
  zeichnen();
}

// The texts must already be on window when this runs; without them the page stays as delivered.
if (window.vlHilfe) hilfeCenter(window.vlHilfe);
