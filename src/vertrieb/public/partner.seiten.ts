/*
 * Builds the partner page around a referral calculator that is already filled in for one customer.
 * Its texts, columns and tariffs come from the same functions that partner.ts calls again for each
 * new choice, so a change to those functions reaches both the built page and the running one. The
 * names of places and lists, the ids and some classes tie the two together.
 */
import { html } from '../../gemeinsam/markup.ts';
import { held, karten, teil } from '../gemeinsam/bausteine.ts';
import { liste } from '../gemeinsam/muster.ts';
import { partnertexte, saeulen, tarife } from '../gemeinsam/partnertexte.ts';
import { platz, zeile } from '../gemeinsam/rechnung.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * One referral is the state the page is delivered in; saeulen and tarife below take the same 1 and
 * must change with it.
 */
const texte = partnertexte(1);
/**
 * The name has to be a key of partnertexte. The ! only quiets the compiler, so a misspelt name
 * would hand undefined to platz.
 */
const stelle = (name: string) => platz(name, texte[name]!);

/**
 * The 20 % is plain text here and again in the description, the opening, step 3 and the
 * calculator's row. A new rate must be entered in each.
 */
const STATIONEN = [
  ['IHR', 'Link geteilt'],
  ['KUNDE', 'testet 14 Tage'],
  ['ABSCHLUSS', 'Lizenz läuft'],
  ['GUTSCHRIFT', '20 % an euch'],
] as const;

/**
 * The double braces have no dollar sign, so JavaScript leaves them alone; they are filled per
 * item, and m.style, m.cls, m.an and m.label must match the fields that saeulen and tarife return.
 * partner.ts relies on the list names, the ids weniger and mehr, and the classes empfehlung and
 * vl-schalter. The columns are hidden from screen readers because the figures also stand as text,
 * and the output announces a new count.
 */
const rechner = html`<section class="vl-karte empfehlung"><p class="vl-eyebrow">RECHNET SELBST</p>
<h2 class="vl-titel-2">${stelle('titel')}</h2>
<p class="empfehlung__anteil"><b>${stelle('anteilText')}</b> <span>GUTSCHRIFT IM ERSTEN JAHR</span></p>
<div class="saeulen" aria-hidden="true">${liste('saeulen', html`<i style="{{ m.style }}"></i>`, saeulen(1))}</div>
<div class="empfehlung__zahl"><span>Empfehlungen im Jahr</span><button type="button" class="stufen__knopf" id="weniger" aria-label="Weniger Empfehlungen">−</button><output aria-live="polite">${stelle('anzahl')}</output><button type="button" class="stufen__knopf" id="mehr" aria-label="Mehr Empfehlungen">+</button></div>
<p>Lizenz je Kunde pro Monat</p>
<div class="vl-reihe">${liste('tarife', html`<button type="button" class="vl-schalter {{ m.cls }}" aria-pressed="{{ m.an }}">{{ m.label }}</button>`, tarife(1))}</div>
<div class="empfehlung__zeilen">${zeile(stelle('zeileKunden'), stelle('monatSumme'))}${zeile('Jahresgebühr gesamt', stelle('jahrSumme'))}${zeile('Euer Anteil 20 %', stelle('anteilText'))}${zeile('Erste Auszahlung', stelle('auszahlung'))}</div>
<p>${stelle('hinweis')}</p></section>`;

/**
 * The calculator goes in as finished markup next to its three cards, of which only the one for
 * agencies has a link.
 */
export default {
  'partner.html': werbeseite({
    titel: 'Partnerprogramm – Fotobox-Software empfehlen | velmaris',
    beschreibung:
      'Wer velmaris empfiehlt, bekommt 20 % der Lizenz des ersten Jahres. Rechnet aus, was das bei euch ist.',
    stichworte: 'Partnerprogramm, Empfehlung, Fotobox Software, Provision',
    inhalt: html`${[
      held({
        auge: 'PARTNER & EMPFEHLUNG',
        titel: 'Weiterempfehlen und mitverdienen',
        text: 'Ihr kennt Leute, die Fotoboxen vermieten. Schickt ihnen euren Link. Bleiben sie, bekommt ihr 20 % ihrer Lizenz des ersten Jahres.',
        knoepfe: [
          ['Partner werden', '/kontakt'],
          ['Was das bringt', '/rechner'],
        ],
      }),
      teil(
        { grund: 'ink', titel: 'Der Weg einer Empfehlung' },
        html`<ol class="weg">${STATIONEN.map(([wer, was]) => html`<li><b>${wer}</b><span>${was}</span></li>`)}</ol>`,
      ),
      teil(
        { titel: 'So läuft es ab' },
        karten(
          [
            {
              schild: 'SCHRITT 1',
              titel: 'Link erhalten',
              text: 'Nach der Anmeldung bekommt ihr einen Empfehlungslink und einen Gutscheincode.',
            },
            {
              schild: 'SCHRITT 2',
              titel: 'Empfehlen',
              text: 'Wer über euren Link testet, bleibt euch 90 Tage lang zugeordnet.',
            },
            {
              schild: 'SCHRITT 3',
              titel: 'Abschluss',
              text: 'Euer Kunde bekommt den ersten Monat geschenkt, ihr 20 % seiner Jahresgebühr.',
            },
            {
              schild: 'SCHRITT 4',
              titel: 'Auszahlung',
              text: 'Jeden Monat per Überweisung, mit Übersicht und Gutschrift.',
            },
          ],
          4,
        ),
      ),
      html`<div class="vl-sec partner">${rechner}<div class="partner__neben">${karten([
        {
          schild: 'FÜR LOCATIONS',
          titel: 'Empfehlung mit Standvorteil',
          text: 'Eine Karte am Empfang genügt: Der Code darauf führt zu eurem Link.',
        },
        {
          schild: 'FÜR AGENTUREN',
          titel: 'White-Label statt Empfehlung',
          text: 'Wer selbst vermietet, arbeitet besser in eigener Marke.',
          ziel: ['Für Vermieter', '/fuer-vermieter'],
        },
        {
          schild: 'SPIELREGELN',
          titel: 'Was nicht geht',
          text: 'Eigene Zweitkonten und Anzeigen auf unseren Namen zählen nicht.',
        },
      ])}</div></div>`,
    ]}`,
  }),
};
