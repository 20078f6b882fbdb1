/** The sales page of an occasion, put together from its contents and painted in its colours. */
import { istHellerGrund } from '../../gemeinsam/farbe.ts';
import { html, type Markup } from '../../gemeinsam/markup.ts';
import { type Anlassinhalt, CTA_LEAD, INHALT, PREIS_HINWEIS } from './anlassinhalt.ts';
import { fragen, knoepfe, punkte, teil } from './bausteine.ts';
import { type Bildangabe, rahmenbild } from './bildangabe.ts';
import { ANLAESSE, type Anlass, anlassNach, GERUEST, lesbar, modulNach } from './daten.ts';
import { modulkarte, nichtGefunden, schlussband, textkarten } from './modulseite.ts';

/**
 * `v` comes after the spread, so the 3:2 frame wins over any value in the entry and all pictures
 * of a page share one shape. `sofort` is set for the picture in the head alone.
 */
const bild = (angabe: Bildangabe, sofort = false) => rahmenbild({ ...angabe, v: '3-2' }, sofort);

/** A section in the colours of the occasion; its small titles take the accent. */
function flaeche({ farbe, grund }: Anlass, inhalt: Markup, klasse = ''): Markup {
  // One test of the ground decides both the class and the tone handed to `lesbar`, so the two
  // cannot contradict each other: light gives `paper` with a near-black tone, dark gives `ink`
  // with a golden one.
  const hell = istHellerGrund(grund);
  const akzent = lesbar(farbe, grund, hell ? '#17171c' : '#F2B23E');
  // Ground and accent differ per occasion and therefore stand inline. The accent travels as a
  // custom property, through which the stylesheet can reach the small titles inside.
  return html`<section class="vl-sec vl-sec--${hell ? 'paper' : 'ink'} vl-sec--anlass ${klasse}" style="background:${grund};--vl-eyebrow-farbe:${akzent}">${inhalt}</section>`;
}

/**
 * A function because the first phase names the occasion. `anlassseite` numbers the phases by
 * position, and its heading speaks of four, so order and count matter.
 */
const PHASEN = (name: string) => [
  {
    titel: 'Aufbauen',
    text: `Kamera und Drucker erkannt, Vorlagen und Branding für ${name} geladen.`,
  },
  {
    titel: 'Attract',
    text: 'Wartebildschirm mit Event-Text, Animation aus dem Katalog des Anlasses.',
  },
  {
    titel: 'Aufnehmen',
    text: 'Foto, Streifen, Boomerang, GIF oder Video — was ihr freigegeben habt.',
  },
  { titel: 'Weitergeben', text: 'Sofortdruck, QR über den Hotspot, Galerie mit Löschfrist.' },
];

/**
 * The head borrows `screenText` as a quoted line below the picture, as if the booth's screen were
 * speaking.
 */
export const anlasskopf = (anlass: Anlass, inhalt: Anlassinhalt): Markup =>
  flaeche(
    anlass,
    html`<div class="vl-held__text"><p class="vl-eyebrow">${inhalt.marke}</p><h1 class="vl-titel-1">${inhalt.h1}</h1><p class="vl-lead">${inhalt.lead}</p>${knoepfe(
      [
        ['Termin anfragen', '/kontakt'],
        ['Preis überschlagen', '/rechner'],
      ],
    )}</div><div>${bild(inhalt.heroBild, true)}<p class="vl-bildzeile">„${inhalt.screenText}“</p></div>`,
    'vl-held',
  );

/**
 * The text comes from the occasion, so the same module is described differently on each page. A
 * slug that `modulNach` does not know yields `undefined` in place of a card.
 */
export const passendeModule = ({ module }: Anlassinhalt): Markup =>
  html`<div class="vl-raster vl-raster--4" data-vl-staffel>${module.map(([slug, text]) => {
    const modul = modulNach(slug);
    return modul && modulkarte(modul, text);
  })}</div>`;

/**
 * The `alt` text appears a second time as a visible badge.
 */
const bildreihe = (bilder: readonly Bildangabe[]) =>
  html`<div class="vl-raster" data-vl-staffel>${bilder.map((b) => html`<div class="vl-spalte vl-flug">${bild(b)}<span class="vl-badge">${b.alt}</span></div>`)}</div>`;

export const vomAbend = (inhalt: Anlassinhalt): Markup =>
  teil(
    {
      auge: inhalt.abschlussEyebrow,
      titel: inhalt.abschlussTitel,
      text: inhalt.abschlussLead,
    },
    bildreihe(inhalt.bilder),
  );

/**
 * The page's own occasion is removed before the cut to three. On the page of the second one, the
 * first, third and fourth appear; cutting first would leave only two cards. The `!` relies on
 * `INHALT` having an entry for each occasion in `ANLAESSE`.
 */
export const andereAnlaesse = ({ slug }: Anlass): Markup =>
  html`<div class="vl-raster" data-vl-staffel>${ANLAESSE.filter((a) => a.slug !== slug)
    .slice(0, 3)
    .map(
      (a) =>
        html`<a class="vl-karte vl-karte--klick vl-flug" href="/anlaesse/${a.slug}"><h3 class="vl-titel-3">${INHALT[a.slug]!.voll}</h3><p>${INHALT[a.slug]!.h1}</p><span class="vl-weiter">Ansehen</span></a>`,
    )}</div>`;

/** The page of an occasion from top to bottom. */
const anlassseite = (anlass: Anlass, inhalt: Anlassinhalt): Markup =>
  html`${[
    anlasskopf(anlass, inhalt),
    teil({ titel: 'Was im Paket steckt', notiz: PREIS_HINWEIS }, punkte(inhalt.paket)),
    teil(
      {
        grund: 'white',
        titel: 'Passende Module',
        notiz: 'Kontoweit zubuchbar, nicht je Box',
      },
      passendeModule(inhalt),
    ),
    teil(
      {
        kompakt: true,
        titel: 'Passende Vorlagen',
        text: `Die Bibliothek hat ${GERUEST.bibliothek} Designs. Der Filter steht auf ${anlass.name} vorgewählt.`,
      },
      knoepfe([
        [`Vorlagen für ${anlass.name}`, `/vorlagen?anlass=${anlass.slug}`],
        ['Alle Vorlagen', '/vorlagen'],
      ]),
    ),
    flaeche(
      anlass,
      html`<div class="vl-kopf"><h2 class="vl-titel-2">So läuft der Abend</h2><p class="vl-kopf__note">Vier Phasen, dieselbe Software</p></div>${textkarten(
        PHASEN(anlass.name).map((phase, n) => ({ ...phase, marke: `Phase ${n + 1}` })),
        'vl-raster--4',
      )}`,
    ),
    teil({ grund: 'white', titel: 'Häufige Fragen' }, fragen(inhalt.fragen, false, true)),
    vomAbend(inhalt),
    teil({ grund: 'white', kompakt: true, titel: 'Andere Anlässe' }, andereAnlaesse(anlass)),
    schlussband(`${inhalt.voll}: Termin sichern`, CTA_LEAD, [
      ['Anfragen', '/kontakt'],
      ['Für Vermieter', '/fuer-vermieter'],
    ]),
  ]}`;

/** Contents and title of the page for an address. */
export function anlassansicht(slug: string): { titel: string; inhalt: Markup; lead?: string } {
  const anlass = anlassNach(slug);
  const inhalt = anlass && INHALT[slug];
  // Colours and name come from one source, texts from the other, and the page needs both. If
  // either is missing, the visitor gets the not-found page with ways onward, and no `lead` is
  // returned.
  if (!anlass || !inhalt) {
    return {
      titel: 'Anlass nicht gefunden – velmaris',
      inhalt: nichtGefunden(
        'Anlass',
        'Diesen Anlass gibt es nicht',
        'Die Adresse zeigt auf einen Anlass, den wir nicht gestaltet haben. Sechs stehen zur Auswahl.',
        [
          ['Alle Anlässe', '/anlaesse'],
          ['Kontakt', '/kontakt'],
        ],
      ),
    };
  }
  return {
    titel: `${inhalt.voll} – velmaris`,
    lead: inhalt.lead,
    inhalt: anlassseite(anlass, inhalt),
  };
}
