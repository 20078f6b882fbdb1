import type { Kontoverbindung } from '../../feiern/gemeinsam/antworten.ts';
import { bau } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import type {} from '../public/ui/mitdenken.ts';
import type { Seite } from './menueleiste.ts';
import { zeichen } from './symbole.ts';
import { PROBLEM } from './wege.ts';

declare global {
  interface Window {
    VLProblem?: { oeffnen(kategorie?: string, text?: string): void };
  }
}

/** Aids of the box alone. They load on their own, so a page works without them. */
const MITDENKEN = '/ui/mitdenken.js';
const FEHLERFANG = '/ui/fehlerfang.js';

const PILLE_TAKT = 30_000;
const OHNE_VERBINDUNG = 'Die Box arbeitet ohne Verbindung weiter. Projekte kommen später an.';

/** Adds an aid's script unless the page holds it already. */
function skriptLaden(adresse: string): HTMLScriptElement {
  const da = [...document.scripts].find(
    (s) => s.src && new URL(s.src, location.href).pathname === adresse,
  );
  if (da) return da;
  const skript = bau('script', { type: 'module', src: adresse });
  document.head.append(skript);
  return skript;
}

/** Runs once an aid has published its global; at once when the page has brought it along. */
function sobaldDa(global: 'VLMitdenken' | 'VLProblem', adresse: string, tun: () => void) {
  if (window[global]) tun();
  else skriptLaden(adresse).addEventListener('load', tun);
}

function verbindungspille(): HTMLElement {
  const pille = bau('a', { class: 'pille', href: '/projekte.html' }, 'Cockpit …');
  const fragen = async () => {
    const stand = await holen<Kontoverbindung>('/api/projekte/sync');
    if (!stand) return;
    const wort = stand.online ? 'Mit Cockpit verbunden' : 'Nicht verbunden';
    pille.className = `pille pille--${stand.online ? 'gut' : 'warnung'}`;
    pille.replaceChildren(
      bau('span', { class: 'pille-punkt', 'aria-hidden': 'true' }, '●'),
      bau('span', { class: 'pille-wort' }, ` ${wort}`),
    );
    pille.setAttribute('aria-label', wort);
    pille.title = stand.online
      ? 'Projekte aus dem Cockpit kommen an.'
      : stand.grund || OHNE_VERBINDUNG;
  };
  fragen();
  setInterval(fragen, PILLE_TAKT);
  return pille;
}

const TASTE = /Mac|iPhone|iPad/.test(navigator.platform) ? '⌘K' : 'Strg K';

/**
 * What only the box has in its frame: its connection, search and bell, and the problem report. A
 * button shows once the script behind it is there, so none is dead.
 */
export function boxteileZeigen(huelle: HTMLElement, seiten: readonly Seite[]) {
  const kopf = huelle.querySelector<HTMLElement>('.kopf');
  const konto = document.querySelector('#vlNav [data-feld="konto"]');
  if (konto) konto.textContent = 'An dieser Box';

  const suche = bau(
    'button',
    { type: 'button', class: 'md-suchknopf', hidden: '', 'aria-label': 'Suchen (Strg+K)' },
    zeichen('suche'),
    bau('span', {}, 'Suchen'),
    bau('kbd', {}, TASTE),
  );
  suche.addEventListener('click', () => window.VLMitdenken?.befehlssucheOeffnen());
  kopf?.querySelector('.md-aktionen')?.before(verbindungspille(), suche);

  sobaldDa('VLMitdenken', MITDENKEN, () => {
    suche.hidden = false;
    if (kopf) window.VLMitdenken?.glocke(kopf);
    window.VLMitdenken?.befehlssuche(seiten);
  });

  const melden = bau(
    'button',
    {
      type: 'button',
      class: 'vlp-fussknopf',
      title: 'Problem melden (Strg+Umschalt+F)',
      hidden: '',
    },
    'Problem melden',
  );
  melden.addEventListener('click', () => window.VLProblem?.oeffnen());
  huelle.querySelector('.fuss')?.append(melden);
  skriptLaden(FEHLERFANG);
  sobaldDa('VLProblem', PROBLEM, () => {
    melden.hidden = false;
  });
}
