/*
 * Builds the page header and the panel that replaces its navigation on narrow windows, then wires
 * both. Both navigations are drawn from the same list of targets, so they show the same entries.
 * Open or closed is kept in the DOM itself: the "Mehr" menu reads `hidden` of its panel, the
 * burger button its own `aria-expanded`. One setter for each changes all the marks together.
 */
import { bau } from '../../../seite/bau.ts';
import { istHier, KNOPF_ANMELDEN, KNOPF_CTA, MEHR, NAV, type Ziel } from '../../gemeinsam/wege.ts';
import { wortmarke } from './wortmarke.ts';

/**
 * The path is read while a link is built, so the mark of the current page stays as it was at that
 * moment.
 */
const hier = (pfad: string) => (istHier(pfad, location.pathname) ? 'page' : null);

const link = ([text, href]: Ziel, klasse: string) =>
  bau('a', { class: klasse, href, 'aria-current': hier(href) }, text);

/** The menu "Mehr": whatever else is clicked, and Escape, closes it. */
function mehr() {
  const knopf = bau(
    'button',
    {
      class: 'vl-nav__link vl-mehr__knopf',
      type: 'button',
      'aria-expanded': 'false',
      'aria-haspopup': 'true',
    },
    'Mehr',
  );
  const tafel = bau(
    'div',
    { class: 'vl-mehr__tafel', hidden: true },
    ...MEHR.map(([text, href, zeile]) =>
      bau(
        'a',
        { class: 'vl-mehr__punkt', href, 'aria-current': hier(href) },
        bau('span', { class: 'vl-mehr__titel' }, text),
        bau('span', { class: 'vl-mehr__zeile' }, zeile),
      ),
    ),
  );
  // Panel and button change together here, so what assistive technology hears matches what is
  // shown.
  const stellen = (offen: boolean) => {
    tafel.hidden = !offen;
    knopf.setAttribute('aria-expanded', String(offen));
  };
  knopf.addEventListener('click', (klick) => {
    // Without this the same click would go on to the document, whose listener would close the menu
    // just opened.
    klick.stopPropagation();
    stellen(tafel.hidden !== false);
  });
  document.addEventListener('click', () => stellen(false));
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') stellen(false);
  });
  return bau('div', { class: 'vl-mehr' }, knopf, tafel);
}

function klapptafel() {
  return bau(
    'div',
    { class: 'vl-klapptafel', id: 'vl-klapptafel' },
    bau(
      'nav',
      { class: 'vl-klapptafel__nav', 'aria-label': 'Hauptnavigation, aufgeklappt' },
      ...NAV.map((ziel) => link(ziel, 'vl-klapptafel__link')),
    ),
    bau(
      'div',
      { class: 'vl-klapptafel__knoepfe' },
      link(KNOPF_ANMELDEN, 'vl-btn vl-btn--ghost vl-btn--auf-dunkel'),
      link(KNOPF_CTA, 'vl-btn vl-btn--primary'),
    ),
  );
}

/**
 * `aria-expanded` of the button is the one record of the state; label, panel class and body class
 * follow from it.
 */
function schalterVerdrahten(schalter: HTMLElement, tafel: HTMLElement) {
  const istOffen = () => schalter.getAttribute('aria-expanded') === 'true';
  const stellen = (offen: boolean) => {
    schalter.setAttribute('aria-expanded', String(offen));
    schalter.setAttribute('aria-label', offen ? 'Menü schließen' : 'Menü öffnen');
    tafel.classList.toggle('is-offen', offen);
    document.body.classList.toggle('vl-klapp-offen', offen);
  };
  schalter.addEventListener('click', () => stellen(!istOffen()));
  // A link to a place on the same page loads nothing new, so the panel has to be closed by hand.
  tafel.addEventListener('click', ({ target }) => {
    if ((target as Element).closest('a')) stellen(false);
  });
  document.addEventListener('keydown', ({ key }) => {
    // The check for open matters because of the focus below: Escape pressed with the panel closed
    // must not pull the focus to the button.
    if (key !== 'Escape' || !istOffen()) return;
    stellen(false);
    schalter.focus();
  });
  // When the window grows to 1161px or more, an open panel is closed, so its class does not stay
  // on the body.
  matchMedia('(min-width: 1161px)').addEventListener('change', ({ matches }) => {
    if (matches && istOffen()) stellen(false);
  });
}

/** Puts the one header of the public pages, and what it folds out on a narrow window, before a page. */
export function kopfleisteSetzen(body: HTMLElement): void {
  const schalter = bau(
    'button',
    {
      class: 'vl-burger',
      type: 'button',
      'aria-expanded': 'false',
      'aria-controls': 'vl-klapptafel',
      'aria-label': 'Menü öffnen',
    },
    bau('span', { class: 'vl-burger__striche' }, bau('span'), bau('span'), bau('span')),
  );
  const leiste = bau(
    'header',
    { class: 'vl-kopfleiste' },
    wortmarke(),
    bau(
      'nav',
      { class: 'vl-nav', 'aria-label': 'Hauptnavigation' },
      ...NAV.map((ziel) => link(ziel, 'vl-nav__link')),
      mehr(),
    ),
    bau(
      'div',
      { class: 'vl-kopfleiste__rechts' },
      schalter,
      link(KNOPF_ANMELDEN, 'vl-btn vl-btn--ghost vl-btn--auf-dunkel vl-kopfleiste__anmelden'),
      link(KNOPF_CTA, 'vl-btn vl-btn--primary'),
    ),
  );
  const tafel = klapptafel();
  // The header comes first and the panel right after it, both ahead of the existing content.
  body.prepend(leiste, tafel);
  schalterVerdrahten(schalter, tafel);
}
