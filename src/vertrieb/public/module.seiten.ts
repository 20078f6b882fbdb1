/** The overview of the modules, and the ten of them that have a page of their own. */
import { html, type Markup } from '../../gemeinsam/markup.ts';
import { aufruf, held, knoepfe, punkte, teil } from '../gemeinsam/bausteine.ts';
import { rahmenbild } from '../gemeinsam/bildangabe.ts';
import { eur, GERUEST, MODULE, type Modul, ZUSATZMODULE } from '../gemeinsam/daten.ts';
import { CTA_TEXT, INHALT } from '../gemeinsam/modulinhalt.ts';
import { eroeffnung, schlussband, symbol, textkarten } from '../gemeinsam/modulseite.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { LABOR } from '../gemeinsam/vorlagen/filmlabor.ts';
import type { Ziel } from '../gemeinsam/wege.ts';

/**
 * Decides more than the titles: only modules whose slug is a key here get a page from the export
 * below, and a key that matches no module yields nothing. The prices are fixed text, while the
 * page body takes its price from the module data, so a new price has to be entered in both.
 */
const TITEL: Readonly<Record<string, string>> = {
  fotobox: 'Modul Fotobox – Booth mit Sofortdruck ab 39 €/Monat | velmaris',
  'foto-wall': 'Modul Live-Foto-Wall ab 19 €/Monat | velmaris',
  'foto-finder': 'Modul Selfie-Foto-Finder ab 15 €/Monat | velmaris',
  gaestebuch: 'Modul Digitales Gästebuch ab 12 €/Monat | velmaris',
  'web-kamera': 'Modul Web-Sofortbild-Kamera ab 15 €/Monat | velmaris',
  einwegkamera: 'Modul Einweg-Kamera ab 15 €/Monat | velmaris',
  'effekt-studio': 'Modul Effekt-Studio ab 15 €/Monat | velmaris',
  'audio-gaestebuch': 'Modul Audio-Gästebuch ab 12 €/Monat | velmaris',
  'slow-motion': 'Modul Slow-Motion Booth ab 15 €/Monat | velmaris',
  '360-booth': 'Modul 360°-Booth ab 19 €/Monat | velmaris',
};

/** The next one in the ring of all modules, or the one before. */
const imRing = (modul: Modul, schritt: number) =>
  MODULE[(MODULE.indexOf(modul) + schritt + MODULE.length) % MODULE.length]!;

/**
 * The neighbour comes from imRing, which adds the length before the modulo so that a step back
 * from the start stays positive: in a list of five, index 0 with step -1 gives (0 - 1 + 5) % 5 =
 * 4, the last one, and index 4 with step 1 gives 0.
 */
const ringlink = (modul: Modul, wo: string) =>
  html`<a class="vl-karte vl-karte--klick" href="/module/${modul.slug}"><span class="vl-eyebrow">${wo}</span><b class="vl-titel-3">${modul.name}</b></a>`;

/**
 * Needs the very object out of MODULE, not a copy, because imRing finds its position by identity.
 */
function eigeneSeite(modul: Modul): Markup {
  // A module without an entry in INHALT fails on the next line, when its pictures are read.
  const inhalt = INHALT[modul.slug]!;
  // Takes just the first extra picture. With an empty list this is undefined, and the section near
  // the end keeps its heading and text without a frame.
  const [erstes] = inhalt.extraBilder;
  // The spread adds a third button for foto-wall and nothing for the others; as const keeps the
  // pair a tuple, which Ziel needs.
  const wege: Ziel[] = [
    ['Kostenlos testen', '/kontakt'],
    ['Alle Module', '/module'],
    ...(modul.slug === 'foto-wall' ? [['Mosaik-Wand ansehen', '/mosaic.html'] as const] : []),
  ];
  // Sections stand in page order, and LABOR joins them for einwegkamera alone. "Gut zu wissen"
  // prefers wissen; if that is empty, the questions become cards, f as title and a as text. With
  // neither, the heading stands over an empty set of cards.
  return html`${[
    eroeffnung(
      html`<div class="vl-karte__zeile">${symbol(modul.icon)}<p class="vl-eyebrow">${modul.name}</p></div><h1 class="vl-titel-1">${inhalt.h1}</h1><p class="vl-lead">${inhalt.lead}</p><span class="vl-preis">ab ${eur(modul.preis)} / Monat</span>${knoepfe(wege)}`,
      rahmenbild(inhalt.heroBild, true),
    ),
    teil({ titel: inhalt.schritteTitel }, textkarten(inhalt.schritte)),
    modul.slug === 'einwegkamera' && LABOR,
    teil(
      { grund: 'white', titel: inhalt.tiefeTitel, text: inhalt.tiefeLead },
      punkte(inhalt.tiefePunkte),
    ),
    teil(
      { titel: 'Gut zu wissen' },
      textkarten(
        inhalt.wissen.length > 0
          ? inhalt.wissen
          : (inhalt.fragen ?? []).map(({ f, a }) => ({ titel: f, text: a })),
      ),
    ),
    schlussband(inhalt.ctaTitel, CTA_TEXT, [
      ['Modul testen', '/kontakt'],
      ['Alle Module', '/module'],
    ]),
    teil(
      { grund: 'white', auge: 'IM EINSATZ', titel: inhalt.extraTitel, text: inhalt.extraLead },
      erstes && html`<div class="einsatzbild">${rahmenbild(erstes)}</div>`,
    ),
    html`<nav class="vl-sec vl-sec--kompakt" aria-label="Weitere Module"><div class="vl-raster vl-raster--2">${ringlink(imRing(modul, -1), 'VORHERIGES MODUL')}${ringlink(imRing(modul, 1), 'NÄCHSTES MODUL')}</div></nav>`,
  ]}`;
}

/**
 * The basis flag picks the wording of the price: a fixed amount per box and month for the base
 * module, a starting price with "ab" for the rest.
 */
const karte = ({ slug, name, icon, marke, preis, claim, basis }: Modul) =>
  html`<a class="vl-karte vl-karte--klick" href="/module/${slug}"><span class="vl-karte__zeile">${symbol(icon)}<span class="vl-badge">${marke}</span></span><h2 class="vl-titel-3">${name}</h2><p>${claim}</p><span class="vl-wert">${basis ? `${eur(preis)} je Box und Monat` : `ab ${eur(preis)}/Monat`}</span><span class="vl-weiter">Details ansehen</span></a>`;

/**
 * The first entry of MODULE is shown alone as the part that is always included, so the base module
 * has to stay at the front of that list.
 */
const uebersicht = html`${[
  held({
    auge: 'MODULE',
    titel: `${GERUEST.module} Module, eine Box`,
    text: 'Die Fotobox ist die Basis. Alles andere nehmt ihr dazu, wenn ein Kunde danach fragt, und gebt es wieder ab.',
    knoepfe: [['Plan zusammenstellen', '/preise']],
  }),
  html`<div class="vl-sec modulbasis"><p class="vl-eyebrow">GEHÖRT IMMER DAZU</p>${karte(MODULE[0]!)}</div>`,
  html`<div class="vl-sec"><div class="vl-raster">${ZUSATZMODULE.map(karte)}</div></div>`,
  aufruf('Welche Module passen zu euch?', 'Erzählt uns von euren Feiern. Oft genügen zwei.', [
    ['Beraten lassen', '/kontakt'],
  ]),
]}`;

/**
 * Each page is keyed by its output path, so the slug foto-wall becomes module/foto-wall.html, in
 * line with the /module/foto-wall links of the cards and the ring.
 */
export default {
  'module.html': werbeseite({
    titel: '14 Module für die Fotobox – Booth, Foto-Wall, Galerie | velmaris',
    beschreibung:
      'Foto-Wall, Galerie, Gästebuch, Zeitlupe und mehr: Module, die ihr monatlich dazunehmt, für alle Boxen des Kontos.',
    stichworte: 'Fotobox Module, Foto-Wall, Galerie, Gästebuch, 360 Grad',
    inhalt: uebersicht,
  }),
  ...Object.fromEntries(
    MODULE.filter(({ slug }) => slug in TITEL).map((modul) => [
      `module/${modul.slug}.html`,
      werbeseite({
        titel: TITEL[modul.slug]!,
        beschreibung: INHALT[modul.slug]!.lead,
        inhalt: eigeneSeite(modul),
      }),
    ]),
  ),
};
