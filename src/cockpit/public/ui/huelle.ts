/**
 * The frame of every operator page: menu column, header, work area and footer. A page brings its
 * work area (`main.arbeitsbereich > .innen`) and calls `HuelleCockpit` once.
 */
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';
import type { Boxmodus, Konto } from '../../../kern/gemeinsam/auskunft.ts';
import { bau } from '../../../seite/bau.ts';
import { holen } from '../../../seite/netz.ts';
import { boxteileZeigen } from '../../seite/boxteile.ts';
import { einFenster } from '../../seite/einfenster.ts';
import { type Ansicht, suchziele, VLMenue } from '../../seite/menue.ts';
import { aktiveMarkieren, menueBauen, type Seite } from '../../seite/menueleiste.ts';
import { schubladeVerdrahten } from '../../seite/schublade.ts';
import { VLSymbol } from '../../seite/symbole.ts';
import { HuelleWebsite } from '../../seite/websitekopf.ts';
import './reiter.ts';

export interface HuelleOptionen {
  /** Title in the header while the page stands in no menu; else the document's title. */
  titel?: string;
  /** What the page is about, in a few words beside the title. */
  beiwerk?: string;
  /** The page's own buttons in the header; fixed markup, never a text from somebody. */
  aktionenHtml?: string;
}

declare global {
  interface Window {
    HuelleCockpit: typeof HuelleCockpit;
    HuelleWebsite: typeof HuelleWebsite;
    VLSymbol: typeof VLSymbol;
    VLMenue: typeof VLMenue;
  }
}

const strich = () => bau('i', { 'aria-hidden': 'true' });

function menuespalte() {
  return bau(
    'nav',
    { class: 'nav', id: 'vlNav', 'aria-label': 'Menü', 'aria-busy': 'true' },
    bau(
      'a',
      { class: 'marke', href: '/cockpit.html', 'aria-label': 'Zur Übersicht' },
      bau('img', { src: '/assets/velmaris-mark.svg', alt: 'velmaris', width: 30, height: 30 }),
      bau('span', { class: 'etikett' }),
    ),
    bau('div', { class: 'md-gruppen' }),
    bau('div', { class: 'konto', 'data-feld': 'konto' }, 'Dein Konto'),
  );
}

function kopfzeile({ titel = document.title, beiwerk = '', aktionenHtml = '' }: HuelleOptionen) {
  const aktionen = bau('div', { class: 'md-aktionen' });
  aktionen.innerHTML = aktionenHtml;
  return bau(
    'header',
    { class: 'kopf' },
    bau(
      'button',
      {
        type: 'button',
        class: 'md-burger',
        'aria-controls': 'vlNav',
        'aria-expanded': 'false',
        'aria-label': 'Menü öffnen',
      },
      strich(),
      strich(),
      strich(),
    ),
    bau('div', { class: 'titel' }, titel),
    bau('div', { class: 'beiwerk', 'data-feld': 'kopf-beiwerk' }, beiwerk),
    bau('div', { class: 'abstand' }),
    aktionen,
  );
}

/** The page's own work area; a page without one keeps all its content, in a new one. */
function arbeitsbereich() {
  const da = document.querySelector('main.arbeitsbereich');
  if (da) return da;
  const innen = bau('div', { class: 'innen' });
  innen.append(...document.body.childNodes);
  return bau('main', { class: 'arbeitsbereich' }, innen);
}

const fusszeile = () =>
  bau(
    'footer',
    { class: 'fuss' },
    bau('span', {}, new URL(WEBSEITE).host),
    bau('span', { class: 'abstand' }),
    bau('a', { href: '/hilfe.html' }, 'Hilfe'),
    bau('a', { href: '/wiki.html' }, 'Wiki'),
  );

/** A page that stands in the menu is called what the menu calls it, everywhere on the page. */
function betiteln(nav: HTMLElement) {
  const name = aktiveMarkieren(nav);
  if (!name) return;
  document.title = `${name} — velmaris`;
  for (const stelle of document.querySelectorAll('.kopf > .titel, [data-seitentitel]')) {
    stelle.textContent = name;
  }
}

/** Names the account in the menu; whoever is not signed in goes to the sign-in page instead. */
async function kontoZeigen(nav: HTMLElement) {
  try {
    const antwort = await fetch('/api/konto', { headers: { Accept: 'application/json' } });
    const konto: Konto | null = await antwort.json();
    if (konto?.angemeldet !== true) return location.replace('/anmelden');
    const feld = nav.querySelector('[data-feld="konto"]');
    if (feld && (konto.name || konto.email)) feld.textContent = konto.name || konto.email;
  } catch {
    // Without an answer the page stays readable as it is.
  }
}

/** Brings the row of the open page into view when the menu column scrolls in itself. */
function aktiveZeigen(nav: HTMLElement) {
  const aktive = nav.querySelector<HTMLElement>('.aktiv');
  if (aktive && nav.scrollHeight > nav.clientHeight) {
    nav.scrollTop = Math.max(0, aktive.offsetTop - nav.clientHeight / 2);
  }
}

/** A box that serves the pages of the account too has them in its search, though not in its menu. */
const weitere = ({ imKonto = [], nurFotobox }: Boxmodus, seiten: readonly Seite[]): Seite[] =>
  imKonto
    .filter(({ pfad }) => !nurFotobox && !seiten.some((seite) => seite.pfad === pfad))
    .map(({ name, pfad }) => ({ name, pfad, gruppe: 'Vermietung', symbol: 'fenster' }));

export function HuelleCockpit(optionen: HuelleOptionen = {}): void {
  const { body } = document;
  body.classList.add('welt-b');
  const nav = menuespalte();
  const schleier = bau('div', { class: 'md-schleier' });
  window.addEventListener('hashchange', () => betiteln(nav));
  const kopf = kopfzeile(optionen);
  const rumpf = bau('div', { class: 'rumpf' }, kopf, arbeitsbereich(), fusszeile());
  body.append(nav, schleier, rumpf);
  schubladeVerdrahten(nav, schleier, kopf);

  // Only the box knows this route; in the account a page that is no JSON answers.
  holen<Boxmodus>('/api/box-modus').then((modus) => {
    einFenster(modus);
    const ansicht: Ansicht = modus ? 'box' : 'cockpit';
    const name = modus ? 'Fotobox' : 'Cockpit';
    const marke = nav.querySelector<HTMLAnchorElement>('.marke');
    body.dataset.ansicht = ansicht;
    nav.setAttribute('aria-label', name);
    marke?.setAttribute('href', modus ? '/cockpit.html' : '/konto.html');
    marke?.querySelector('.etikett')?.replaceChildren(name);

    const imKonto = modus?.nurFotobox ? (modus.imKonto ?? []).map((e) => e.pfad) : [];
    const seiten = menueBauen(nav, ansicht, imKonto);
    betiteln(nav);
    nav.removeAttribute('aria-busy');
    aktiveZeigen(nav);
    if (modus)
      boxteileZeigen(rumpf, [...seiten, ...suchziele(modus.nurFotobox), ...weitere(modus, seiten)]);
    else kontoZeigen(nav);
  });
}

Object.assign(window, { HuelleCockpit, HuelleWebsite, VLSymbol, VLMenue });
