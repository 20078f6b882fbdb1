/** The sales page of a module, put together from its contents. */
import { html, type Inhalt, type Markup } from '../../gemeinsam/markup.ts';
import { fragen, knoepfe, punkte, teil } from './bausteine.ts';
import { rahmenbild } from './bildangabe.ts';
import { eur, MODULE, type Modul, modulNach } from './daten.ts';
import { CTA_TEXT, INHALT, type Modulinhalt } from './modulinhalt.ts';

/**
 * The name is used twice, as a data attribute and as the file name in the CSS variable, so it has
 * to match an SVG under /assets/icons. The span is hidden from screen readers, which is why
 * callers put the meaning in text beside it.
 */
export const symbol = (name: string): Markup =>
  html`<span class="vl-symbol vl-symbol--amber" data-symbol="${name}" style="--vl-symbol:url(/assets/icons/${name}.svg)" aria-hidden="true"></span>`;

/**
 * One shape for steps, facts and uses; marke is the small badge above the title and may be
 * missing.
 */
interface Textkarte {
  titel: string;
  text: string;
  marke?: string;
}

/**
 * The value of spalten is appended to the list's classes, for example 'vl-raster--2' for the uses
 * of a module. Without a marke the expression yields the falsy value itself, so html has to render
 * that as nothing.
 */
export const textkarten = (liste: readonly Textkarte[], spalten = ''): Markup =>
  html`<ul class="vl-raster vl-raster--oben ${spalten}" data-vl-staffel>${liste.map(
    ({ titel, text, marke }) =>
      html`<li class="vl-karte vl-flug">${marke && html`<span class="vl-nummer vl-badge">${marke}</span>`}<h3 class="vl-titel-3">${titel}</h3><p>${text}</p></li>`,
  )}</ul>`;

/** A card that leads to a module, with what it does and what it costs. */
export const modulkarte = ({ slug, name, icon, preis }: Modul, text: string): Markup =>
  html`<a class="vl-karte vl-karte--klick vl-flug" href="/module/${slug}"><span class="vl-karte__zeile">${symbol(icon)}</span><h3 class="vl-titel-3">${name}</h3><p>${text}</p><span class="vl-wert">ab ${eur(preis)}/Mon.</span></a>`;

/** Two columns that open a page: what it is, and a picture of it. */
export const eroeffnung = (links: Inhalt, rechts: Inhalt): Markup =>
  html`<section class="vl-sec vl-sec--ink vl-held"><div class="vl-held__text">${links}</div>${rechts}</section>`;

/**
 * The type of ziele is taken from the first parameter of knoepfe, so a change there reaches the
 * callers of this function at compile time.
 */
export const schlussband = (titel: string, text: string, ziele: Parameters<typeof knoepfe>[0]) =>
  teil(
    { grund: 'ink', kompakt: true },
    html`<div class="vl-mitte"><h2 class="vl-titel-2">${titel}</h2><p class="vl-lead">${text}</p>${knoepfe(ziele)}</div>`,
  );

/**
 * Name, icon, price and the basis note come from the module record, while headline, lead, badges
 * and picture come from its contents.
 */
const kopf = (modul: Modul, inhalt: Modulinhalt) =>
  eroeffnung(
    html`<div class="vl-karte__zeile">${symbol(modul.icon)}<p class="vl-eyebrow">${modul.name}${modul.basis && ' · Basis-Modul'}</p></div><h1 class="vl-titel-1">${inhalt.h1}</h1><p class="vl-lead">${inhalt.lead}</p><span class="vl-preis">ab ${eur(modul.preis)} / Monat</span>${knoepfe(
      [
        ['14 Tage kostenlos testen', '/kontakt'],
        ['Preise', '/preise'],
      ],
    )}<div class="vl-chips">${inhalt.marken.map((marke) => html`<span class="vl-badge">${marke}</span>`)}</div>`,
    rahmenbild(inhalt.heroBild, true),
  );

/**
 * A missing slug and a slug that modulNach does not find both end as [], which flatMap drops. The
 * result therefore holds zero to two modules, vorher first: with no vorher and a known nachher it
 * is one card.
 */
const nachbarn = (modul: Modul) =>
  [modul.vorher, modul.nachher].flatMap((slug) => (slug && modulNach(slug)) || []);

/** Where the demo of the disposable camera is built, on the page of its module. */
export const DEMOPLATZ = 'demo-einwegkamera';

/** The page of a module from top to bottom. */
function modulseite(modul: Modul, inhalt: Modulinhalt): Markup {
  // The first extra picture stands beside the in-depth text and the rest form the gallery further
  // down. With three pictures the gallery shows two; with one it is left out; with none, neben is
  // undefined and the text stands alone.
  const [neben, ...weitere] = inhalt.extraBilder;
  // Only null or undefined falls back to 'Schritt'; an empty string is kept. The number is added
  // per step from the zero-based index, so the first card reads 'Schritt 1'.
  const marke = inhalt.schrittMarke ?? 'Schritt';
  // The order of this array is the order on the page. Sections without contents leave false or
  // undefined in their place, which html has to skip. The lists wissen and weitere are tested by
  // length, but fragen and einsatz only for presence, so an empty array there still opens its
  // section. The demo section is delivered empty, with DEMOPLATZ as the id by which it can be
  // found.
  return html`${[
    kopf(modul, inhalt),
    inhalt.beleg &&
      teil(
        {
          kompakt: true,
          titel: 'Screenshot aus der Software',
          notiz: 'Wird nach der Umsetzung neu aufgenommen',
        },
        rahmenbild(inhalt.beleg),
      ),
    teil(
      { titel: inhalt.schritteTitel },
      textkarten(inhalt.schritte.map((schritt, n) => ({ ...schritt, marke: `${marke} ${n + 1}` }))),
    ),
    teil(
      { grund: 'ink' },
      html`<div class="vl-duo"><div class="vl-duo__text"><h2 class="vl-titel-2">${inhalt.tiefeTitel}</h2><p class="vl-lead">${inhalt.tiefeLead}</p>${punkte(inhalt.tiefePunkte)}</div>${neben && rahmenbild(neben)}</div>`,
    ),
    inhalt.demo && html`<section class="vl-sec vl-sec--white" id="${DEMOPLATZ}"></section>`,
    inhalt.wissen.length > 0 &&
      teil(
        { titel: 'Woran ihr denken müsst', notiz: 'Ehrlich, auch wo es Grenzen gibt' },
        textkarten(inhalt.wissen),
      ),
    inhalt.fragen &&
      teil(
        { grund: 'white', titel: inhalt.fragenTitel ?? '' },
        fragen(
          inhalt.fragen.map(({ f, a }) => [f, a]),
          false,
          true,
        ),
      ),
    inhalt.einsatz &&
      teil({ grund: 'white', kompakt: true }, textkarten(inhalt.einsatz, 'vl-raster--2')),
    weitere.length > 0 &&
      teil(
        { auge: inhalt.extraEyebrow, titel: inhalt.extraTitel, text: inhalt.extraLead },
        html`<div class="vl-raster vl-raster--2" data-vl-staffel>${weitere.map((b) => html`<div class="vl-spalte vl-flug">${rahmenbild(b)}<span class="vl-badge">${b.alt}</span></div>`)}</div>`,
      ),
    teil(
      { kompakt: true, titel: 'Passt dazu', notiz: 'Module gelten kontoweit, nicht je Box' },
      html`<div class="vl-raster" data-vl-staffel>${nachbarn(modul).map((m) => modulkarte(m, m.kurz))}</div>`,
    ),
    schlussband(inhalt.ctaTitel, CTA_TEXT, [
      ['Modul testen', '/kontakt'],
      ['Alle Module', '/module'],
    ]),
  ]}`;
}

/** What an address that names nothing shows. */
export const nichtGefunden = (
  auge: string,
  titel: string,
  text: string,
  ziele: Parameters<typeof knoepfe>[0],
): Markup =>
  eroeffnung(
    html`<p class="vl-eyebrow">${auge}</p><h1 class="vl-titel-1">${titel}</h1><p class="vl-lead">${text}</p>${knoepfe(ziele)}`,
    '',
  );

/** Contents and title of the page for an address. */
export function modulansicht(slug: string): { titel: string; inhalt: Markup; lead?: string } {
  const modul = modulNach(slug);
  // INHALT is read only for a slug that modulNach knows, so free text from the address is not used
  // as a key.
  const inhalt = modul && INHALT[slug];
  // A module that is listed but has no contents is answered like an unknown one. The check also
  // narrows both values for the return below.
  if (!modul || !inhalt) {
    // This result carries no lead, so callers must cope with its absence. The number in the text
    // follows MODULE.
    return {
      titel: 'Modul nicht gefunden – velmaris',
      inhalt: nichtGefunden(
        'Modul',
        'Dieses Modul gibt es nicht',
        `Die Adresse zeigt auf ein Modul, das nicht im Angebot steht. Die Übersicht listet alle ${MODULE.length}.`,
        [
          ['Alle Module ansehen', '/module'],
          ['Preise', '/preise'],
        ],
      ),
    };
  }
  // The lead returned here is the same text that kopf shows under the headline, so one change to
  // the contents alters both.
  return {
    titel: `${modul.name} – velmaris`,
    lead: inhalt.lead,
    inhalt: modulseite(modul, inhalt),
  };
}
