/*
 * Builds the FAQ page with all questions and answers already in the markup, so they can be read
 * before a script runs. A table of topics becomes the filter buttons and a table of questions
 * becomes the `details` elements. Both carry the topic key in `data-cat`, which is what ties a
 * button to its questions. The ids and classes set here are the ones the filter script looks up in
 * the browser.
 */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf } from '../gemeinsam/bausteine.ts';
import { BASIS_PREIS, eur, GERUEST } from '../gemeinsam/daten.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Key and label of each filter button. 'alle' belongs to no question: the filter script treats it
 * as "no restriction" and also starts with it, so the key must keep this spelling and its button
 * must stay first, where it is drawn as active.
 */
const THEMEN = [
  ['alle', 'Alle'],
  ['technik', 'Technik'],
  ['lizenz', 'Lizenz & Preise'],
  ['marke', 'Marke & Vertrieb'],
  ['betrieb', 'Betrieb'],
] as const;

/**
 * The topic has to be one of the keys in THEMEN other than 'alle'. It is typed as a plain string,
 * so the compiler doesn't notice a misspelt key, and such a question would show up only under
 * "Alle". Price and template counts come from the shared data and change along with it. The
 * description of the page speaks of twelve questions, which is the length of this list, so adding
 * or removing one means changing that text too.
 */
const FRAGEN: readonly (readonly [thema: string, frage: string, antwort: string])[] = [
  [
    'technik',
    'Welche Hardware brauche ich?',
    'Einen Rechner mit Windows 10 oder neuer, einen Touchscreen, eine Webcam oder Systemkamera und einen Fotodrucker mit Windows-Treiber. Was ihr schon habt, könnt ihr weiter benutzen.',
  ],
  [
    'technik',
    'Läuft die Fotobox ohne Internet?',
    'Ja. Aufnahme, Druck und der Download per QR-Code laufen über das WLAN der Box. Die Cloud-Galerie füllt sich, sobald wieder Internet da ist.',
  ],
  [
    'technik',
    'Kann ich eine Systemkamera anschließen?',
    'Ja, per USB. Fällt sie aus, könnt ihr mit der Webcam weitermachen.',
  ],
  [
    'technik',
    'Gibt es eine App für die Gäste?',
    'Nein, und es braucht keine. Gäste scannen einen QR-Code, und ihr Bild öffnet sich im Browser.',
  ],
  [
    'lizenz',
    'Was kostet die Software?',
    `Jede Box kostet ${eur(BASIS_PREIS)} im Monat, netto. Zusatzmodule kommen einzeln dazu und gelten für alle Boxen des Kontos.`,
  ],
  [
    'lizenz',
    'Wie lange binde ich mich?',
    'Einen Monat. Das Abo endet zum Monatsende, wenn ihr kündigt. Wer jährlich zahlt, nutzt das bezahlte Jahr bis zum Schluss.',
  ],
  [
    'lizenz',
    'Kann ich vorher testen?',
    'Ja, 14 Tage lang auf eurem eigenen Rechner, mit eurer Kamera und eurem Drucker.',
  ],
  [
    'marke',
    'Sehen Gäste meine Marke oder eure?',
    'Eure, wenn ihr wollt. Name, Logo und Farben stehen auf dem Startbildschirm, auf dem Abzug und in der Galerie. Auf der höchsten Stufe, White-Label, kommt unser Name nirgends mehr vor.',
  ],
  [
    'marke',
    'Sind Vorlagen dabei?',
    `Ja, ${GERUEST.druckvorlagen} für den Druck und ${GERUEST.bildschirmVorlagen} für den Bildschirm. Farben, Texte und Logo ändert ihr selbst.`,
  ],
  [
    'marke',
    'Bekomme ich eine eigene Buchungsseite?',
    'Ja, mit dem Modul Vermietung. Kunden stellen ihr Paket zusammen, sehen den Preis und fragen den Termin an.',
  ],
  [
    'betrieb',
    'Muss jemand neben der Box stehen?',
    'Nein. Geht ein Gast weg, kehrt die Box von selbst zum Start zurück. Wie es ihr geht, seht ihr am Handy.',
  ],
  [
    'betrieb',
    'Was ist mit dem Datenschutz?',
    'Die Bilder liegen auf eurer Box. Eine Einwilligung könnt ihr vor dem Foto abfragen, und einzelne Bilder löscht ihr in der Galerie.',
  ],
];

/**
 * For the first button `i === 0 && ' active'` gives the class, for the others `false`, which
 * counts on `html` printing nothing for it. `aria-pressed` needs the written word "false", hence
 * the `String(...)` around the same test. The message in `noHit` starts hidden because all
 * questions are visible at first.
 */
export default {
  'faq.html': werbeseite({
    titel: 'FAQ zur Fotobox-Software – Hardware, Lizenzen, White-Label | Velmaris',
    beschreibung:
      'Zwölf Fragen, die vor dem Kauf einer Fotobox-Software gestellt werden, mit kurzen Antworten.',
    stichworte: 'Fotobox Software Fragen, Hardware, offline, White-Label, Preise',
    rahmen: 'zugang',
    alsApp: true,
    kopf: html`<script type="module" src="/motion-pages.js"></script>`,
    inhalt: html`<section class="vl-sec faq"><p class="vl-eyebrow">FAQ</p><h1 class="vl-titel-1">Was ihr vorher wissen wollt</h1>
<label class="vl-feld faq__suche" for="q">FAQ durchsuchen<input id="q" type="search" placeholder="Suche: Hardware, offline, White-Label, Preise …" autocomplete="off"></label>
<div id="cats" class="vl-chips" role="group" aria-label="Thema">${THEMEN.map(
      ([thema, name], i) =>
        html`<button type="button" class="vl-badge vl-chip chip${i === 0 && ' active'}" data-cat="${thema}" aria-pressed="${String(i === 0)}">${name}</button>`,
    )}</div>
<div id="faqList" class="faqs">${FRAGEN.map(
      ([thema, frage, antwort]) =>
        html`<details data-cat="${thema}"><summary>${frage}</summary><p>${antwort}</p></details>`,
    )}</div>
<p id="noHit" role="status" hidden>Nichts gefunden – frag uns direkt über das <a href="landing.html#buchen">Anfrage-Formular</a>.</p></section>
${aufruf('Eure Frage fehlt?', 'Schreibt sie uns. Wir antworten an Werktagen.', [
  ['Frage stellen', '/kontakt'],
  ['Hilfe-Center', '/hilfe'],
])}`,
  }),
};
