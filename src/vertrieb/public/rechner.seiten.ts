/*
 * Builds the calculator page as finished markup, filled in with the results for the start values.
 * One call to verdiensttexte yields all the texts and the bar width, and stelle and minus put
 * those texts into named places on the result cards. The browser script rechner.ts calls the same
 * function again with the slider positions, so the names used here have to match on both sides.
 * The cards are constants, worked out once when the module loads, and the export sets them into
 * the page in reading order.
 */
import { html, type Inhalt } from '../../gemeinsam/markup.ts';
import { bild, held, teil } from '../gemeinsam/bausteine.ts';
import { BASIS_PREIS, eur, paketPreise } from '../gemeinsam/daten.ts';
import { platz, schalter, zeile } from '../gemeinsam/rechnung.ts';
import { EINNAHMEN, KOSTEN, LIZENZ, type Regler } from '../gemeinsam/regler.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { STARTWERTE, verdiensttexte } from '../gemeinsam/verdiensttexte.ts';

/**
 * Same function and same start as in the browser script: STARTWERTE with a package price of 0. The
 * page therefore shows figures before a slider has been moved or the script has run.
 */
const { texte, balken } = verdiensttexte(STARTWERTE, 0);
/**
 * The exclamation mark only quiets the type checker. A name that verdiensttexte does not return
 * would reach platz as undefined, so new places need a matching key in texte.
 */
const stelle = (name: string) => platz(name, texte[name]!);

/**
 * One slider with its caption and current reading. Two names are at work: name goes into
 * data-vl-ein and becomes the key under which the script passes the value to verdiensttexte, while
 * text picks the formatted reading out of texte. The label wraps the input, which ties the caption
 * to it without an id.
 */
const regler = ({ name, label, min, max, schritt, start, text }: Regler) =>
  html`<label class="regler"><span>${label}</span><b>${stelle(text)}</b><input type="range" data-vl-ein="${name}" min="${min}" max="${max}" step="${schritt}" value="${start}"></label>`;

/**
 * Extra content follows the sliders. Of the cards built here, the licence card alone passes some,
 * the package choice; for the other two the rest parameter is an empty list.
 */
const karte = (titel: string, liste: readonly Regler[], ...mehr: Inhalt[]) =>
  html`<section class="vl-karte"><h2 class="vl-eyebrow">${titel}</h2>${liste.map(regler)}${mehr}</section>`;

/**
 * The index makes the ids p0, p1 and so on, and the script attaches its choice to p0, p1 and p2.
 * Order matters as well, because the script looks up the price by the same index in paketPreise().
 * The amount in the sentence below the buttons is plain text and does not come from that list.
 */
const pakete = html`<fieldset class="pakete"><legend>Modul-Paket</legend><div class="vl-reihe">${paketPreise().map(
  ({ name, preis }, n) => schalter(`p${n}`, `${name} · ${eur(preis)}`, n === 0),
)}</div></fieldset><p>Basis kostet 39 € je Box und Monat. Zusatzmodule gelten kontoweit, unabhängig von der Anzahl der Boxen.</p>`;

const schirm = (name: string, alt: string) =>
  bild({ src: `/assets/shot-${name}.png`, alt, breite: 1440, hoehe: 900, art: 'schirm' });

/**
 * The minus sign stands outside the named place, so the text looked up under that name does not
 * have to bring its own sign.
 */
const minus = (name: string) => html`− ${stelle(name)}`;

/**
 * The bar's id is what the script fetches to set the width anew, in the same percent unit as here.
 * The bar is hidden from screen readers, since the margin is also written out below it. The sum is
 * marked as a polite live region, so a changed amount is read out once the reader pauses.
 */
const proEvent = html`<section class="vl-sec--ink plan"><h2 class="vl-eyebrow">PRO EVENT</h2>
<p class="plan__summe" aria-live="polite"><b>${stelle('dbT')}</b> DECKUNGSBEITRAG</p>
<div class="marge" aria-hidden="true"><i id="marge" style="width:${balken}%"></i></div>
${zeile('Einnahmen', stelle('einT'))}${zeile('Material', minus('matT'))}${zeile('Fahrt', minus('fahrtT'))}${zeile('Betreuung', minus('betrT'))}
<hr>${zeile('Marge', stelle('margeT'))}</section>`;

const proMonat = html`<section class="vl-karte plan"><h2 class="vl-eyebrow">PRO MONAT</h2>
<p class="plan__summe"><b>${stelle('monatT')}</b> NACH SOFTWARE</p>
${zeile('Deckungsbeitrag × Events', stelle('dbMonatT'))}${zeile('velmaris-Lizenz', minus('lizenzT'))}${zeile('Software-Anteil je Event', stelle('anteilT'))}
<hr><p>${stelle('hinweis')}</p></section>`;

/**
 * The licence price is fixed when the page is built, while the break-even count is a named place
 * that follows the sliders.
 */
const zweiteBox = html`<section class="vl-karte"><h2 class="vl-eyebrow">ZWEITE BOX</h2>
<p class="plan__event">${stelle('zweiteT')}</p>
<p>Eine weitere Box kostet ${eur(BASIS_PREIS)} Lizenz im Monat. Ab ${stelle('breakEvenT')} zusätzlichen Events im Monat trägt sie sich selbst — Hardware und Fahrten hier nicht eingerechnet.</p>
<a class="vl-weiter" href="/kontakt">Mit diesen Zahlen testen</a></section>`;

export default {
  'rechner.html': werbeseite({
    titel: 'Fotobox-Verdienstrechner – was bleibt pro Event? | velmaris',
    beschreibung:
      'Mietpreis, Material, Fahrt und Betreuung einstellen und sehen, was je Event und im Monat übrig bleibt.',
    stichworte: 'Fotobox vermieten, Verdienst, Rechner, Deckungsbeitrag',
    inhalt: html`${[
      held({
        auge: 'RECHNER',
        titel: 'Was bleibt pro Event übrig?',
        text: 'Stellt eure eigenen Zahlen ein. Der Rechner zieht Material, Fahrt, Betreuung und die Software ab.',
      }),
      html`<div class="vl-sec kasse"><div class="kasse__wahl">${karte('EINNAHMEN', EINNAHMEN)}${karte('KOSTEN JE EVENT', KOSTEN)}${karte('LIZENZ & MODULE', LIZENZ, pakete)}</div><div class="kasse__plan">${proEvent}${proMonat}${zweiteBox}</div></div>`,
      teil(
        {
          grund: 'amber',
          titel: 'Zahlen aus echten Events statt aus der Schätzung',
          text: 'Wer Buchungen über velmaris annimmt, sieht am Monatsende, was wirklich hereinkam.',
        },
        html`<a class="vl-btn vl-btn--primary vl-btn--touch" href="/fuer-vermieter">Vermietung ansehen</a>`,
      ),
      teil(
        {
          grund: 'white',
          auge: 'NACH DEM EVENT',
          titel: 'Zahlen kommen aus der Konsole',
          text: 'Die Box zählt selbst: Aufnahmen, Drucke und Downloads. Nach dem Abend steht alles in der Auswertung.',
        },
        html`<div class="vl-raster vl-raster--2">${[
          schirm('konsole', 'Modul-Konsole mit den Zahlen der Feier'),
          schirm('cockpit', 'Cockpit mit Aufnahmen und Drucken'),
        ]}</div>`,
      ),
    ]}`,
  }),
};
