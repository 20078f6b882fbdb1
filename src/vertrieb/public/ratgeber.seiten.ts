/*
 * Builds the guide page with all articles already in it, each as a details element that opens
 * without a script. Above them stand a recommendation made from the first article and a row of
 * topic buttons. ratgeber.ts then only hides, closes and renumbers what is there, going by the
 * ids, the data-rubrik values and the button texts written here.
 */
import { html } from '../../gemeinsam/markup.ts';
import { held, karten, punkte, teil } from '../gemeinsam/bausteine.ts';
import { rahmenbild } from '../gemeinsam/bildangabe.ts';
import { type Ratgeber, RUBRIKEN, vlRatgeber } from '../gemeinsam/ratgeber.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * The last row is worked out by hand: 690 − 44 − 28 − 120 = 498. A changed amount needs a new
 * result.
 */
const ABEND = [
  ['Mietpreis', '690 €'],
  ['Material', '− 44 €'],
  ['Fahrt', '− 28 €'],
  ['Betreuung', '− 120 €'],
  ['Bleibt', '498 €'],
] as const;

/**
 * Fixes one aspect setting for the three pictures, so their cards match.
 */
const bild = (datei: string, alt: string) => rahmenbild({ datei, alt, v: '16-10' });

/**
 * The recommended article also stays in the list below. The list must not be empty, because
 * reading its title would then throw while the module loads.
 */
const [erster] = vlRatgeber;

/**
 * The link leads to the calculator, not to the article. Topic and reading time are fixed text, so
 * they need checking when another article moves to first place.
 */
const empfohlen = html`<a class="empfehlung vl-sec--ink" href="/rechner"><span class="empfehlung__text"><span class="vl-eyebrow">EMPFOHLEN</span><b class="vl-titel-2">${erster!.titel}</b><span>${erster!.teaser}</span><small>KALKULATION · 8 MIN</small></span><span class="empfehlung__abend">${ABEND.map(([was, wert]) => html`<span><span>${was}</span><span>${wert}</span></span>`)}</span></a>`;

/**
 * The fixed zero suits positions up to nine: index 0 gives 01, index 8 gives 09. data-rubrik has
 * to equal a button's text exactly, since the filter compares the two. The field punkte is renamed
 * to liste because punkte is also the function that draws it.
 */
const artikel = ({ rubrik, titel, teaser, absaetze, punkte: liste, fazit }: Ratgeber, n: number) =>
  html`<details class="artikel" data-rubrik="${rubrik}"><summary><span class="artikel__nr">0${n + 1}</span><span class="artikel__kopf"><small>${rubrik}</small><b class="vl-titel-3">${titel}</b><span>${teaser}</span></span></summary><div class="artikel__text vl-duo__text">${absaetze.map((a) => html`<p>${a}</p>`)}${punkte(liste)}<p class="artikel__fazit">${fazit}</p></div></details>`;

/**
 * The first entry of RUBRIKEN starts pressed and acts as the button for all articles, so it has to
 * stay first. The count beside the buttons follows the list, while the number in the description
 * is written out.
 */
export default {
  'ratgeber.html': werbeseite({
    titel: 'Ratgeber für Fotobox-Vermieter – Preise, Aufbau, Recht | velmaris',
    beschreibung:
      'Fünf Artikel aus der Praxis: was ein Abend einbringt, wo die Box steht, was Kunden fragen und was mit den Bildern geschieht.',
    stichworte: 'Fotobox vermieten, Ratgeber, Kalkulation, Aufbau, Datenschutz',
    inhalt: html`${[
      held({
        auge: 'RATGEBER',
        titel: 'Aus der Praxis, für den nächsten Samstag',
        text: 'Was wir gern gewusst hätten, bevor wir die erste Box vermietet haben.',
      }),
      html`<section class="vl-sec">${empfohlen}<div class="artikelwahl"><div class="vl-reihe" id="themen">${RUBRIKEN.map((name, n) => html`<button type="button" class="vl-schalter${n === 0 && ' on'}" aria-pressed="${String(n === 0)}">${name}</button>`)}</div><p aria-live="polite" data-vl-aus="trefferText">${vlRatgeber.length} Artikel</p></div><div id="artikel">${vlRatgeber.map(artikel)}</div><p data-vl-ein="leer" hidden>In dieser Rubrik steht noch nichts — sag uns, was fehlt.</p></section>`,
      teil(
        {},
        karten(
          [
            {
              schild: 'NEWSLETTER',
              titel: 'Einmal im Monat, nur Praxis',
              text: 'Kommt bald. Bis dahin steht hier alles, was neu ist.',
            },
            {
              schild: 'THEMENWUNSCH',
              titel: 'Worüber sollen wir schreiben?',
              text: 'Eine Frage, die euch ein Kunde gestellt hat, ist der beste Anfang.',
              ziel: ['Thema vorschlagen', '/kontakt'],
            },
          ],
          2,
        ),
      ),
      teil(
        {
          grund: 'white',
          auge: 'AUS DER PRAXIS',
          titel: 'Woran Vermieter verdienen',
          text: 'Nicht am Mietpreis allein: Die Galerie verkauft nach, und wer zufrieden war, bucht wieder.',
        },
        karten([
          {
            bild: bild('shot-konsole.png', 'Konsole mit den Zugriffen auf die Galerie'),
            titel: 'Galerie: Nachverkauf',
            text: 'Gäste fragen nach Abzügen, wenn sie ihr Bild am Montag wiedersehen.',
          },
          {
            bild: bild('shot-systemzentrale.png', 'Aufträge nach ihrem Stand'),
            titel: 'Cockpit: Wiederbuchung',
            text: 'Die Firma vom letzten Dezember steht im Kalender. Ein Anruf im Oktober genügt.',
          },
          {
            bild: bild('web/foto-sofortbilder-720.jpg', 'Abzug mit zwei lachenden Gästen'),
            titel: 'Abzüge als Mitgabe',
            text: 'Jeder Abzug am Kühlschrank trägt euren Namen.',
          },
        ]),
      ),
    ]}`,
  }),
};
