/*
 * Fills the menu column of a page and marks the open page in it. `menueBauen` turns the groups of
 * one view into plain rows or folding groups, puts them into `.md-gruppen` and returns the same
 * pages as a flat list. `aktiveMarkieren` reads the `data-pfad` and `data-name` that those rows
 * carry, so it has to run after the menu is built. Which groups are unfolded is remembered under
 * one key shared by the views.
 */
import { bau } from '../../seite/bau.ts';
import { gemerkt, merken } from '../../seite/gemerkt.ts';
import {
  type Ansicht,
  istAktiv,
  type Menuegruppe,
  type Menuepunkt,
  seitenpfad,
  sichtbarePunkte,
  VLMenue,
} from './menue.ts';
import { type Symbolname, zeichen } from './symbole.ts';

/** One page that the command search can open. */
export interface Seite {
  name: string;
  pfad: string;
  gruppe: string;
  symbol: Symbolname;
  auch?: string | undefined;
}

const OFFENE_GRUPPEN = 'vl-nav-offen';

const gemerkteGruppen = () => gemerkt<Record<string, boolean>>(OFFENE_GRUPPEN) ?? {};

/**
 * Fills the menu column with the groups of a view. `imKonto` are the pages that live in the
 * operator's account; their rows lead to the page that says so.
 */
export function menueBauen(
  nav: HTMLElement,
  ansicht: Ansicht,
  imKonto: readonly string[],
): readonly Seite[] {
  const seiten: Seite[] = [];
  const hier = seitenpfad(location.pathname);
  const offene = gemerkteGruppen();

  const zeile = (klasse: string, punkt: Menuepunkt, name: string, symbol: Symbolname) =>
    bau(
      'a',
      {
        class: `punkt-zeile ${klasse}`,
        href: imKonto.includes(punkt.pfad)
          ? `/im-konto.html?seite=${encodeURIComponent(punkt.pfad)}`
          : punkt.pfad,
        'data-pfad': punkt.pfad,
        'data-name': name,
      },
      zeichen(symbol),
      bau('span', {}, name),
    );

  const ausklappbar = (gruppe: Menuegruppe, punkte: readonly Menuepunkt[], stelle: number) => {
    // The view is part of the key, so groups of the same name in two views are remembered apart.
    const schluessel = `${ansicht}:${gruppe.name}`;
    const drin = punkte.some((p) => seitenpfad(p.pfad) === hier);
    const liste = bau(
      'div',
      { class: 'md-unterpunkte', id: `navGruppe${stelle}` },
      ...punkte.map((p) => zeile('md-unter', p, p.name, p.symbol)),
    );
    const kopf = bau(
      'button',
      {
        type: 'button',
        class: `punkt-zeile md-bereich${drin ? ' md-drin' : ''}`,
        'aria-controls': liste.id,
      },
      zeichen(gruppe.symbol),
      bau('span', {}, gruppe.name),
      bau('i', { class: 'md-pfeil', 'aria-hidden': 'true' }),
    );
    const setzen = (offen: boolean) => {
      kopf.setAttribute('aria-expanded', String(offen));
      liste.hidden = !offen;
    };
    // The group of the open page starts unfolded whatever was remembered; this alone stores
    // nothing.
    setzen(drin || offene[schluessel] === true);
    kopf.addEventListener('click', () => {
      // The state before the click decides: a hidden list gives `true` and is unfolded.
      const offen = liste.hidden !== false;
      setzen(offen);
      // Read again instead of using `offene`, which is as old as the menu and would undo clicks on
      // other groups since.
      merken(OFFENE_GRUPPEN, { ...gemerkteGruppen(), [schluessel]: offen });
    });
    return [kopf, liste];
  };

  const gruppen = VLMenue[ansicht].flatMap((gruppe, stelle): HTMLElement[] => {
    const punkte = sichtbarePunkte(ansicht, gruppe);
    seiten.push(
      ...punkte.map(({ name, pfad, symbol, auch }) => ({
        name,
        pfad,
        gruppe: gruppe.name,
        symbol,
        auch,
      })),
    );
    const [erster] = punkte;
    if (!erster) return [];
    if (punkte.length > 1) return ausklappbar(gruppe, punkte, stelle);
    // A group with a single page needs no folding: its row carries the group's name and symbol but
    // leads straight to the page. The page's own name lives on in `seiten`.
    return [zeile('md-bereich', erster, gruppe.name, gruppe.symbol)];
  });
  nav.querySelector('.md-gruppen')?.replaceChildren(...gruppen);
  return seiten;
}

/** Marks the rows of the open page; answers the name under which the menu knows it. */
export function aktiveMarkieren(nav: HTMLElement): string | undefined {
  const zeilen = [...nav.querySelectorAll<HTMLElement>('[data-pfad]')];
  const ziele = zeilen.map((z) => z.dataset.pfad ?? '');
  // `istAktiv` also gets the paths of all rows, not just the one in question.
  const aktive = zeilen.filter((_, i) => istAktiv(ziele[i] ?? '', location, ziele));
  for (const zeile of zeilen) {
    const aktiv = aktive.includes(zeile);
    zeile.classList.toggle('aktiv', aktiv);
    if (aktiv) zeile.setAttribute('aria-current', 'page');
    else zeile.removeAttribute('aria-current');
  }
  return aktive[0]?.dataset.name;
}
