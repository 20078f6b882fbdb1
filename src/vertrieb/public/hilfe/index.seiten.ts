/*
 * Builds the help centre page with every article already in the markup, next to a pattern of the
 * same shape whose gaps are written as `{{ }}`. Article and group each come from one function,
 * called once with placeholders and once with real texts, so the two can't drift apart. Groups,
 * switches and counts all derive from the same help data.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { held, karten, teil } from '../../gemeinsam/bausteine.ts';
import { hilfezahl, vlHilfe } from '../../gemeinsam/hilfe.ts';
import { liste } from '../../gemeinsam/muster.ts';
import { platz } from '../../gemeinsam/rechnung.ts';
import { werbeseite } from '../../gemeinsam/seite.ts';

/**
 * Used in the description and in the line above the groups, so both name the same number.
 */
const anzahl = hilfezahl(vlHilfe);

const kategorie = html`<button type="button" class="vl-schalter {{ m.cls }}" aria-pressed="{{ m.an }}">{{ m.label }}</button>`;
/**
 * The first switch starts as chosen with 'on' and 'true', the rest with '' and 'false'. Five
 * groups would give six switches. The keys are the names that the placeholders in `kategorie` ask
 * for after `m.`.
 */
const kategorien = ['Alle Themen', ...vlHilfe.map(({ name }) => name)].map((label, n) => ({
  label,
  cls: n === 0 ? 'on' : '',
  an: String(n === 0),
}));

/** An article, and what stands in a group: written once, for the pattern and for the page as delivered. */
const artikel = (q: string, a: string, icon: string, open: string, offen: string) =>
  html`<div class="art" data-open="${open}"><h3><button type="button" class="artb" aria-expanded="${offen}"><span>${q}</span><i aria-hidden="true">${icon}</i></button></h3><p>${a}</p></div>`;
const gruppe = (name: string, zahlT: string, iconStyle: string, inhalt: Markup | Markup[]) =>
  html`<section class="hilfegruppe"><h2 class="vl-titel-3"><i style="${iconStyle}"></i>${name} <small>${zahlT}</small></h2>${inhalt}</section>`;

/**
 * The inner loop runs over `m.artikel`, so it has a meaning only inside the outer one, which names
 * its item `m`.
 */
const innen = html`<sc-for list="{{ m.artikel }}" as="a">${artikel('{{ a.q }}', '{{ a.a }}', '{{ a.icon }}', '{{ a.open }}', '{{ a.offen }}')}</sc-for>`;
/**
 * The pattern sits in a `template`, which browsers don't display, and the filled groups follow it.
 * These are written in the closed state: '+' as the sign, an empty `data-open` and 'false' for
 * `aria-expanded`. The articles are renamed to `darin` because `artikel` is the function called
 * here.
 */
const gruppen = html`<sc-for data-vl-attr-list="gruppen" as="m"><template>${gruppe('{{ m.name }}', '{{ m.zahlT }}', '{{ m.iconStyle }}', innen)}</template>${vlHilfe.map(
  ({ name, artikel: darin }) =>
    gruppe(
      name,
      `${darin.length} Artikel`,
      '',
      darin.map(({ q, a }) => artikel(q, a, '+', '', 'false')),
    ),
)}</sc-for>`;

/**
 * The order of the scripts is backed by their kind: the plain script with the help texts runs
 * while the page is being parsed, the module only afterwards, so the texts are there when it
 * starts.
 */
export default {
  'hilfe/index.html': werbeseite({
    titel: 'Hilfe-Center – Antworten zur Fotobox-Software | velmaris',
    beschreibung: `${anzahl} kurze Antworten zu Kamera, Druck, Gästen und Abrechnung. Jede sagt zuerst, wo ihr es in der Software findet.`,
    stichworte: 'Fotobox Hilfe, Drucker, Countdown, QR-Code, Anleitung',
    kopf: html`<script src="/vl/hilfe-inhalt.js"></script>
<script type="module" src="/vl/hilfe.js"></script>`,
    inhalt: html`${[
      held({
        auge: 'HILFE-CENTER',
        titel: 'Wo hakt es?',
        text: 'Tippt ein Wort ein. Jede Antwort sagt zuerst, wo ihr es in der Software findet.',
      }),
      html`<section class="vl-sec hilfe"><label class="vl-feld hilfesuche"><span>Hilfe durchsuchen</span><input type="search" data-vl-ein="suche" placeholder="Drucker, Countdown, QR …" autocomplete="off" spellcheck="false"></label><div class="vl-reihe">${liste('kats', kategorie, kategorien)}</div>
<p class="hilfestand"><span aria-live="polite">${platz('trefferT', `${anzahl} Artikel`)}</span><button type="button" class="vl-btn vl-btn--ghost" data-vl-ein="hatSuche" hidden>Suche leeren</button></p>
<div id="gruppen">${gruppen}</div><p data-vl-ein="leer" hidden>Dazu steht hier nichts. Versucht ein anderes Wort oder „Alle Themen“, oder <a href="/kontakt">schreibt uns</a>.</p></section>`,
      teil(
        { grund: 'white', titel: 'Noch nicht gefunden?' },
        karten([
          {
            titel: 'Am Eventabend',
            text: 'Auf der Box liegt ein Wiki, das auch ohne Netz hilft: im Menü unter Hilfe.',
          },
          {
            titel: 'Problem melden',
            text: 'Unten auf den Seiten der Box. Die technischen Angaben legt sie selbst dazu.',
          },
          {
            titel: 'Mit uns sprechen',
            text: 'Werktags antworten wir innerhalb von vier Stunden.',
            ziel: ['Support', '/support'],
          },
        ]),
      ),
    ]}`,
  }),
};
