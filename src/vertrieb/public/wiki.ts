/** The help wiki on the box: the search and all articles on the left, one of them on the right. */
import { html, nothing, render } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { element } from '../../seite/bau.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import { ikonAdresse } from '../wiki/gemeinsam/ikon.ts';
import { norm, type Suchbar, treffer, worte } from '../wiki/gemeinsam/suche.ts';
import type { Artikel, Regal, Wiki } from '../wiki/wiki.ts';

/**
 * Has to be set before this script runs. If it is absent, the last lines put a message in place of
 * the articles.
 */
declare global {
  interface Window {
    vlWikiBox?: Wiki;
  }
}

const KOPIERT_MS = 2000;

HuelleCockpit({ titel: 'Wiki', beiwerk: 'Aufbau, Vermietung, Marketing' });

/**
 * Shared by `wiki`, which renders into it, and `kopierenAn`, which searches what was rendered.
 */
const inhalt = element('wbInhalt');

const ikon = (name: string) =>
  html`<svg class="ikon" aria-hidden="true" focusable="false"><use href=${ikonAdresse(name)}></use></svg>`;

/** Offers to copy the sample texts, where the browser lets a page write to the clipboard. */
function kopierenAn() {
  if (!navigator.clipboard || !window.isSecureContext) return;
  for (const muster of inhalt.querySelectorAll('.wiki-muster')) {
    const knopf = muster.querySelector<HTMLButtonElement>('.wiki-kopieren');
    const text = muster.querySelector('pre')?.textContent;
    if (!knopf || text == null) continue;
    knopf.hidden = false;
    // A change of article replaces this markup, so the buttons found here carry no listener yet.
    knopf.addEventListener('click', async () => {
      knopf.textContent = (await inZwischenablage(text)) ? 'Kopiert' : 'Nicht kopiert';
      setTimeout(() => {
        knopf.textContent = 'Kopieren';
      }, KOPIERT_MS);
    });
  }
}

function wiki({ regale, artikel }: Wiki) {
  const suche = element<HTMLInputElement>('wbSuche');
  const liste = element('wbListe');
  const regalVon = new Map(regale.map((regal) => [regal.id, regal]));
  // Normalises each article once, not at every keystroke. `Object.assign` writes the two search
  // fields into the article objects themselves, so `artikel` and `durchsuchbar` hold the same
  // objects.
  const durchsuchbar = artikel.map((a): Artikel & Suchbar =>
    Object.assign(a, { _t: norm(a.titel), _x: `${norm(a.kurz)} ${norm(a.text)}` }),
  );
  // The address is the only record of which article is open: `#licht` gives `licht`, no hash gives
  // an empty string. The hash is not decoded, so ids need characters that an address carries
  // unescaped.
  const gewaehlt = () => location.hash.slice(1);

  // `nothing` makes lit drop `aria-current` altogether. The short text appears only during a
  // search.
  const eintrag = ({ id, titel, kurz }: Artikel, sucht: boolean) =>
    html`<li><a href="#${id}" aria-current=${id === gewaehlt() ? 'page' : nothing}>${titel}${sucht ? html`<small>${kurz}</small>` : nothing}</a></li>`;

  function listeZeigen() {
    const sucht = worte(suche.value).length > 0;
    const gefunden = treffer(durchsuchbar, suche.value);
    const gruppe = ({ id, name, ikon: bild }: Regal) => {
      // Shelves keep their own order, the articles within them the order that `treffer` returned.
      // A shelf without a hit disappears.
      const darin = gefunden.filter((a) => a.regal === id);
      return darin.length === 0
        ? nothing
        : html`<div class="wb-regal"><b>${ikon(bild)}${name}</b><ul>${darin.map((a) => eintrag(a, sucht))}</ul></div>`;
    };
    const nichts = html`<p class="wb-leer">Nichts gefunden. Versuch ein anderes Wort.</p>`;
    render(gefunden.length === 0 ? nichts : regale.map(gruppe), liste);
  }

  const karte = ({ id, name, kurz, ikon: bild }: Regal) => {
    const erster = artikel.find((a) => a.regal === id);
    return html`<div class="wb-karte">${ikon(bild)}<b>${name}</b><p>${kurz}</p>${
      erster ? html`<a href="#${erster.id}">Mit „${erster.titel}" anfangen</a>` : nothing
    }</div>`;
  };

  const start = () => html`<header class="wb-kopf">
      <small>Wiki</small>
      <h1>Wissen für Fotobox-Vermieter</h1>
      <p>${artikel.length} Artikel in drei Regalen. Jeder beginnt mit „Kurz gesagt" und endet mit einem Beispiel.</p>
    </header>
    <div class="wb-start">${regale.map(karte)}</div>`;

  // Only `a.html` goes in as markup; lit escapes the other values.
  const ansicht = (a: Artikel) => html`<header class="wb-kopf">
      ${ikon(a.ikon)}
      <small>${regalVon.get(a.regal)?.name} · ${a.minuten} Min.</small>
      <h1>${a.titel}</h1>
      <p>${a.kurz}</p>
    </header>
    <article class="wiki-artikel">${unsafeHTML(a.html)}</article>`;

  // An unknown or empty hash leads to the start view. Rendering comes first because `kopierenAn`
  // searches the new markup; the list is drawn again so that its mark moves to the open article.
  function zeigen() {
    const offen = artikel.find((a) => a.id === gewaehlt());
    render(offen ? ansicht(offen) : start(), inhalt);
    if (offen) kopierenAn();
    listeZeigen();
    inhalt.closest('main')?.scrollTo(0, 0);
    window.scrollTo(0, 0);
  }

  suche.addEventListener('input', listeZeigen);
  suche.addEventListener('keydown', (e) => {
    if (e.key === 'Enter') {
      // `getAttribute` yields the bare `#id`, where the `href` property would give the full
      // address. Setting the hash fires `hashchange`, and that shows the article.
      const ziel = liste.querySelector('a')?.getAttribute('href');
      if (ziel) location.hash = ziel;
    }
    if (e.key === 'Escape') {
      suche.value = '';
      // Setting `value` from a script fires no `input` event, so the list is refreshed by hand.
      listeZeigen();
    }
  });
  window.addEventListener('hashchange', zeigen);
  // Loading a page fires no `hashchange`, so the first view is drawn here.
  zeigen();
}

if (window.vlWikiBox) wiki(window.vlWikiBox);
else inhalt.textContent = 'Die Artikel konnten nicht geladen werden. Bitte die Box neu starten.';
