/*
 * Builds the price page with its figures already filled in for one box, no modules, monthly
 * payment and six events. Each changeable figure sits in a platz() under a name, and rechnen() in
 * preise.ts writes to those same names after a click. The cards are made once when the module
 * loads and then set into the page at the bottom. A name, id or button order changed here has to
 * change in preise.ts too.
 */
import { html } from '../../gemeinsam/markup.ts';
import { fragen, held, teil } from '../gemeinsam/bausteine.ts';
import { BASIS_PREIS, eur, ZUSATZMODULE } from '../gemeinsam/daten.ts';
import { liste } from '../gemeinsam/muster.ts';
import { FRAGEN, moduleintraege } from '../gemeinsam/preisliste.ts';
import { platz, schalter, zeile } from '../gemeinsam/rechnung.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Only the labels stand here; what a button sets stands in the VORGABEN of preise.ts, matched by
 * position. The third label, for example, leads to five boxes with every module, the fourth to one
 * box with none.
 */
const VORGABEN = ['Einsteiger', 'Vermieter mit Team', 'Agentur & Messe', 'Alles ab'];

/**
 * The script finds the step buttons by data-vl-attr-class and counts every button inside
 * #vorgaben, so another button in that row would shift the plans behind it.
 */
const basis = html`<section class="vl-karte"><p class="vl-eyebrow">1 · BASIS</p>
<h2 class="vl-titel-3">Komplette Fotobox</h2>
<p>${eur(BASIS_PREIS)} je Box · Booth, Druck, Cockpit, Editor</p>
<div class="stufen"><button type="button" class="stufen__knopf" data-vl-attr-class="minus" aria-label="Eine Box weniger">−</button><output class="stufen__zahl" aria-live="polite" aria-label="Boxen">${platz('boxen', '1')}</output><button type="button" class="stufen__knopf" data-vl-attr-class="plus" aria-label="Eine Box mehr">+</button></div>
<div class="vl-reihe" id="vorgaben">${VORGABEN.map((name) => html`<button type="button" class="vl-schalter">${name}</button>`)}</div>
</section>`;

/**
 * The {{ m.… }} fields are filled per entry from moduleintraege(), here without a selection.
 * preise.ts redraws the list under the name module and finds a button again by its class modul and
 * its position.
 */
const module = html`<section class="vl-karte"><p class="vl-eyebrow">2 · MODULE · KONTOWEIT</p>
<p>${platz('aktivT', `0 von ${ZUSATZMODULE.length} aktiv`)}</p>
<div class="module">${liste(
  'module',
  html`<button type="button" class="modul {{ m.cls }}" aria-pressed="{{ m.an }}"><span class="modul__haken" aria-hidden="true"></span><span class="modul__name"><b>{{ m.name }}</b><small>{{ m.desc }}</small></span><span class="modul__preis">{{ m.preisT }}</span></button>`,
  moduleintraege(),
)}</div></section>`;

/**
 * mON comes before jON because the script reads the second position as yearly.
 */
const zahlweise = html`<section class="vl-karte"><p class="vl-eyebrow">3 · ZAHLWEISE</p>
<div class="vl-reihe">${schalter('mON', 'Monatlich', true)}${schalter('jON', 'Jährlich · 2 Monate gratis')}</div>
<p>${platz('zahlHinweis', 'Monatlich kündbar, keine Mindestlaufzeit.')}</p></section>`;

/**
 * summeT stands twice, at the top and in the sum row, so both need the same start value. The
 * saving is two monthly base prices, matching the two free months of yearly payment.
 */
const plan = html`<section class="vl-sec--ink plan"><p class="vl-eyebrow">DEIN PLAN</p>
<p class="plan__summe" aria-live="polite"><b>${platz('summeT', eur(BASIS_PREIS))}</b> ${platz('periodeT', 'pro Monat')}</p>
${zeile(platz('basisLabel', `1 Box × ${eur(BASIS_PREIS)}`), platz('basisT', eur(BASIS_PREIS)))}
${liste('gewaehlt', html`<div class="plan__zeile"><span>{{ m.name }}</span><span>{{ m.preisT }}</span></div>`, [])}
<p class="plan__leer" data-vl-ein="keineModule">Noch keine Module gewählt — die Basis reicht für Booth, Druck und Cockpit.</p>
<hr>
${zeile('Summe', html`<b>${platz('summeT', eur(BASIS_PREIS))}</b>`)}
${zeile('ERSPARNIS', platz('sparenT', eur(BASIS_PREIS * 2)), 'sparen')}
<div class="plan__wege"><a class="vl-btn vl-btn--primary vl-btn--touch" href="/kontakt">Diesen Plan 14 Tage testen</a><a class="vl-btn vl-btn--ghost" href="/rechner">Was bleibt pro Event übrig?</a></div>
<p class="plan__fuss">ALLE PREISE NETTO · MONATLICH KÜNDBAR</p></section>`;

/**
 * The pressed button, the text and the division all use six events; change them together, along
 * with events in preise.ts.
 */
const jeEvent = html`<section class="vl-karte"><p class="vl-eyebrow">JE EVENT GERECHNET</p>
<p class="plan__event">${platz('jeEventT', eur(BASIS_PREIS / 6))}</p>
<p>Bei ${platz('eventsT', '6 Events')} im Monat. Mit dem Regler im Rechner lässt sich das genauer durchspielen.</p>
<div class="vl-reihe">${['4', '6', '10', '16'].map((zahl) => schalter(`e${zahl}`, zahl, zahl === '6'))}</div></section>`;

/**
 * The price in the title is plain text and does not follow BASIS_PREIS.
 */
export default {
  'preise.html': werbeseite({
    titel: 'Preise – Fotobox-Software ab 39 €/Monat | velmaris',
    beschreibung:
      'Grundpreis je Box, dazu die Module, die ihr braucht. Der Plan rechnet mit, während ihr wählt.',
    stichworte: 'Fotobox Software Preise, Abo, Module, monatlich kündbar',
    inhalt: html`${[
      held({
        auge: 'PREISE · SELBST ZUSAMMENSTELLEN',
        titel: 'Klick dir deinen Plan zusammen',
        text: 'Jede Box hat ihren festen Preis. Module zahlt ihr einmal, auch für zehn Boxen. Die Summe rechnet mit.',
      }),
      html`<div class="vl-sec kasse"><div class="kasse__wahl">${basis}${module}${zahlweise}</div><div class="kasse__plan">${plan}${jeEvent}</div></div>`,
      teil({ grund: 'white', titel: 'Häufige Fragen zur Abrechnung' }, fragen(FRAGEN, true)),
    ]}`,
  }),
};
