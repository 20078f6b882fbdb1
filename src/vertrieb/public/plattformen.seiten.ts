/** Every module as a software of its own: the overview and a page for each. */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf, bild, knoepfe, paar, punkte, schritte, teil } from '../gemeinsam/bausteine.ts';
import { BASIS_PREIS, eur, modulNach } from '../gemeinsam/daten.ts';
import { CTA_TEXT, INHALT } from '../gemeinsam/modulinhalt.ts';
import { textkarten } from '../gemeinsam/modulseite.ts';
import { PLATTFORMEN, type Plattform } from '../gemeinsam/plattformen.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Titles that differ from the module's own name, keyed by the platform's name and not by the
 * module's slug.
 */
const TITEL: Readonly<Record<string, string>> = {
  '360': '360°-Booth',
  audio: 'Audio-Gästebuch',
  'foto-wall': 'Live-Foto-Wall',
};

/**
 * Every platform has to point to an existing module; the ! only quiets the compiler.
 */
const modulVon = ({ modul }: Plattform) => modulNach(modul)!;
/**
 * The platform 360 is found in TITEL and becomes 360°-Booth; a name without an entry there takes
 * the name of its module.
 */
const titelVon = (p: Plattform) => TITEL[p.name] ?? modulVon(p).name;

/**
 * The alt text is empty because the title stands next to the sign wherever it is used, except in
 * the overview's top row, which is hidden from screen readers as a whole.
 */
const appzeichen = ({ name }: Plattform, groesse: number) =>
  html`<img class="appzeichen" src="/assets/appicons/${name}.svg" alt="" width="${groesse}" height="${groesse}">`;

/**
 * The current page is found by identity, so hier must be the object from PLATTFORMEN; a copy would
 * leave no link marked.
 */
const wechsler = (hier: Plattform) =>
  html`<nav class="vl-sec vl-sec--kompakt wechsler" aria-label="Plattformen">${PLATTFORMEN.map(
    (p) =>
      html`<a href="/plattform-${p.name}"${p === hier && html` aria-current="page"`}>${appzeichen(p, 44)}<span>${titelVon(p)}</span></a>`,
  )}</nav>`;

/**
 * Shared by all platform pages, so the wording must fit each of them.
 */
const EINSTELLUNGEN = [
  {
    titel: 'Name und Zeichen',
    text: 'Eure Software heißt, wie ihr wollt. velmaris steht nirgends.',
  },
  { titel: 'Farben und Schrift', text: 'Einmal gewählt, gelten sie auf jedem Bildschirm.' },
  { titel: 'Was der Kunde darf', text: 'Ihr legt fest, welche Schalter er sieht.' },
];

/**
 * Stands on the overview and on each platform page, so an edit shows in both.
 */
const ZUR_APP = [
  ['Marke', 'Name, Zeichen und Farben hinterlegen.'],
  ['Erlebnis', 'Festlegen, was die Gäste sehen und in welcher Reihenfolge.'],
  ['App', 'Als Seite, die sich aufs Handy legen lässt, oder auf einem eigenen Gerät.'],
  ['Preis', 'Ihr verkauft zu eurem Preis und zahlt uns Box-Lizenz und Modul.'],
] as const;

/**
 * Two keys are at work: p.name leads to the address and the sign, p.modul to the price and the
 * texts. The last section is left out entirely when wissen is empty, so no heading stands over
 * nothing.
 */
function seite(p: Plattform) {
  const modul = modulVon(p);
  // INHALT is keyed by module, hence p.modul; p.name would miss wherever the two differ.
  const inhalt = INHALT[p.modul]!;
  return html`${[
    html`<section class="vl-sec vl-sec--ink vl-held"><div class="vl-held__text">${appzeichen(p, 88)}<h1 class="vl-titel-1">${titelVon(p)} als eigene Software</h1><p class="vl-lead">${inhalt.lead}</p>${knoepfe(
      [
        ['Testkonto', '/kontakt'],
        ['Alle Plattformen', '/plattformen'],
      ],
    )}</div></section>`,
    wechsler(p),
    teil({ grund: 'white', titel: 'So läuft der Betrieb' }, textkarten(inhalt.schritte)),
    teil(
      {},
      paar({ titel: 'Was die Gäste erleben', text: inhalt.tiefeLead }, punkte(inhalt.tiefePunkte)),
    ),
    teil({ grund: 'white', titel: 'Was ihr einstellt' }, textkarten(EINSTELLUNGEN)),
    teil({ titel: 'Eine eigene App daraus machen' }, schritte(ZUR_APP)),
    teil(
      {
        grund: 'ink',
        titel: 'Auch allein zu verkaufen',
        text: `Für Kunden, die nur das wollen. Euch kostet es im Monat ${eur(modul.preis)}, dazu die Box-Lizenz mit ${eur(BASIS_PREIS)}.`,
      },
      knoepfe([
        ['Testkonto', '/kontakt'],
        ['Zum Modul', `/module/${modul.slug}`],
      ]),
    ),
    inhalt.wissen.length > 0 &&
      teil({ titel: 'Voraussetzungen und Grenzen' }, textkarten(inhalt.wissen)),
  ]}`;
}

/**
 * The link is made from p.name and has to match the file name given in the export below.
 */
const karte = (p: Plattform) => {
  // preis goes into the card as a bare number with its own "AB" and "€/MONAT", while the single
  // pages format it with eur; a change to eur does not reach this card.
  const { preis, kurz, marke } = modulVon(p);
  return html`<a class="vl-karte vl-karte--klick" href="/plattform-${p.name}">${appzeichen(p, 64)}<h2 class="vl-titel-3">${titelVon(p)}</h2><p>${kurz}</p><span class="vl-badge">${marke}</span><span class="vl-wert">AB ${preis} €/MONAT</span></a>`;
};

/**
 * The left half of a pair; its text is a finished list of points instead of a sentence.
 */
const APP_BAUEN = {
  titel: 'So entsteht die App',
  text: punkte([
    'Logo, Farben und Schrift einmal hinterlegen, jeder Bildschirm übernimmt sie',
    'Das Startbild im Designer bauen, mit eigenen Texten und Bildern',
    'Auf dem Handy legen Gäste die Seite als App auf den Startbildschirm',
    'Auf einem Tablet oder der Box läuft sie im Vollbild, ohne Ausweg ins System',
  ]),
};
const schirm = bild({
  src: '/assets/shot-editor-branding.png',
  alt: 'Bildschirm-Designer mit eigenem Logo',
  breite: 1440,
  hoehe: 900,
  art: 'schirm',
});

/**
 * The signs and cards follow PLATTFORMEN, but the number in the headline and the sums in the
 * example are fixed text. There 150 € comes in and 39 € + 19 € = 58 € goes out, which leaves 92 €
 * a month. If the list or a price changes, these words need changing by hand.
 */
const uebersicht = html`${[
  html`<section class="vl-sec vl-held vl-held--allein"><div class="vl-held__text"><div class="appreihe" aria-hidden="true">${PLATTFORMEN.map((p) => appzeichen(p, 52))}</div><h1 class="vl-titel-1">Dreizehn Programme, die euren Namen tragen</h1><p class="vl-lead">Jedes Modul läuft auch allein. Unter eurer Marke, zu eurem Preis.</p></div></section>`,
  html`<div class="vl-sec"><div class="vl-raster vl-raster--4">${PLATTFORMEN.map(karte)}</div></div>`,
  teil({ grund: 'white', titel: 'Vom Modul zur eigenen Software' }, schritte(ZUR_APP)),
  teil({ grund: 'ink' }, paar(APP_BAUEN, schirm)),
  teil(
    {},
    paar(
      {
        titel: 'Ein Beispiel zum Nachrechnen',
        text: 'Eine Location will nur die Foto-Wall. Ihr zahlt 39 € für die Box und 19 € für das Modul, berechnet 150 € im Monat und kümmert euch um nichts als den Fernseher.',
      },
      knoepfe([
        ['Verdienst ausrechnen', '/rechner'],
        ['Preise', '/preise'],
        ['Modul-Konsole', '/admin'],
        ['Alle Module', '/module'],
      ]),
    ),
  ),
  aufruf('Welches verkauft ihr zuerst?', CTA_TEXT, [['Testkonto', '/kontakt']]),
]}`;

/**
 * Each platform becomes a file of its own: 360 gives plattform-360.html, in line with the
 * /plattform-360 links of the cards and the switcher. All pages are built when the module loads,
 * so a platform without an entry in INHALT stops the overview as well.
 */
export default {
  'plattformen.html': werbeseite({
    titel: 'velmaris · Alle Plattformen',
    beschreibung: 'Jedes Modul als eigene Software, unter eurem Namen.',
    inhalt: uebersicht,
  }),
  ...Object.fromEntries(
    PLATTFORMEN.map((p) => [
      `plattform-${p.name}.html`,
      werbeseite({
        titel: `velmaris · ${titelVon(p)} als eigene Software`,
        beschreibung: INHALT[p.modul]!.lead,
        kopf: html`<link rel="stylesheet" href="/plattformen.css">`,
        inhalt: seite(p),
      }),
    ]),
  ),
};
