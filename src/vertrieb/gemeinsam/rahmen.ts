/** What the build writes around every public page: the lines of the head, header and footer. */
import { KONTAKT, ORT, PLATTFORM, WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { html, Markup } from '../../gemeinsam/markup.ts';
import { vlHilfe } from './hilfe.ts';
import {
  FUSS_RECHT,
  istHier,
  KNOPF_ANMELDEN,
  KNOPF_CTA,
  KNOPF_KONTO,
  KNOPF_ZUGANG,
  NAV,
  NAV_KATALOG,
  NAV_ZUGANG,
  type Ziel,
} from './wege.ts';

/**
 * Counted once when the module loads, over the articles of all groups, so the number in the menu
 * follows the help texts without being kept by hand.
 */
const ARTIKELZAHL = vlHilfe.flatMap(({ artikel }) => artikel).length;

/**
 * Paths stand here without .html, in the form that pfadVon produces, because mehr compares them
 * with the path of the current page.
 */
const MEHR: readonly [text: string, pfad: string, zeile: string][] = [
  ['Anlässe', '/anlaesse', 'Hochzeit, Firmenevent, Abiball …'],
  ['Vergleich', '/vergleich', 'velmaris gegen andere Software'],
  ['Verdienstrechner', '/rechner', 'Was bleibt pro Event übrig?'],
  ['Für Vermieter', '/fuer-vermieter', 'Was der Betrieb wirklich braucht'],
  ['Ratgeber', '/ratgeber', 'Preise, Aufbau, Kundengespräch'],
  ['Hilfe-Center', '/hilfe', `${ARTIKELZAHL} Artikel, durchsuchbar`],
  ['Partnerprogramm', '/partner', 'Empfehlen und Gutschrift bekommen'],
  ['Über uns', '/team', 'Aus dem eigenen Vermietbetrieb'],
  ['Download', '/download', 'Windows, macOS, iPad'],
  ['Support', '/support', 'Chat, Rückruf, Ticket'],
];

const FUSS_SATZ =
  'Fotobox-Software für Vermieter, Studios und feste Installationen. Made in Germany, DSGVO-konform betrieben.';

/**
 * These targets are never compared with the current page, so they may keep the .html that the menu
 * entries go without.
 */
const FUSS_SPALTEN: readonly [titel: string, ziele: readonly Ziel[]][] = [
  [
    'PRODUKT',
    [
      ['System', '/system.html'],
      ['Module', '/module.html'],
      ['Vorlagen', '/vorlagen.html'],
      ['Anlässe', '/anlaesse.html'],
    ],
  ],
  [
    'PREISE',
    [
      ['Preise', '/preise.html'],
      ['Verdienstrechner', '/rechner.html'],
      ['Vergleich', '/vergleich.html'],
    ],
  ],
  [
    'FÜR VERMIETER',
    [
      ['Für Vermieter', '/fuer-vermieter.html'],
      ['Partnerprogramm', '/partner.html'],
      ['Referenzen', '/referenzen.html'],
      ['Über uns', '/team.html'],
    ],
  ],
  [
    'HILFE',
    [
      ['Hilfe-Center', '/hilfe'],
      ['Ratgeber', '/ratgeber.html'],
      ['Support', '/support.html'],
      ['Download', '/download.html'],
      ['Kontakt', '/kontakt.html'],
    ],
  ],
];

/**
 * Two labels lead to /support, so a target is no unique key within a column.
 */
export const BEREICHE_START: readonly [titel: string, ziele: readonly Ziel[]][] = [
  [
    'PRODUKT',
    [
      ['System', '/system'],
      ['Module', '/module'],
      ['Vorlagen', '/vorlagen'],
      ['Vorlagen-Galerie', '/vorlagen-store'],
      ['Download', '/download'],
      ['Design-System', '/design-system'],
      ['Preise', '/preise'],
      ['Referenzen', '/referenzen'],
    ],
  ],
  [
    'FÜR BETREIBER',
    [
      ['Vermietung', '/fuer-vermieter'],
      ['Cockpit-Login', '/anmelden'],
      ['Installation', '/support'],
      ['Support & Tickets', '/support'],
    ],
  ],
];

/**
 * Built once and used in the header and in two of the footers. The second span shows what remains
 * of PLATTFORM after its first "velmaris" is taken out, so a value without that word would appear
 * there in full, behind the name.
 */
const wortmarke = html`<a class="vlbrand vl-wortmarke" href="/" aria-label="${PLATTFORM} — zur Startseite"><img class="vl-wortmarke__signet" src="/assets/velmaris-mark.svg" alt="" width="30" height="30"><span class="vl-wortmarke__text"><span class="vl-wortmarke__name">velmaris</span><span class="vl-wortmarke__tld">${PLATTFORM.replace('velmaris', '')}</span></span></a>`;

/** Pages around a purchase and an account have a bar or a footer of their own. */
export type Rahmenart = 'katalog' | 'konto' | 'zugang' | undefined;

/** The path by which visitors know a page file. */
const pfadVon = (adresse: string) =>
  `/${adresse.replace(/\.html$/, '').replace(/(^|\/)(index|_muster)$/, '')}`;

/**
 * Gives false for any other page, so the templates that embed it count on html leaving false out.
 * The leading space separates the attributes from the href before them.
 */
const hier = (ziel: string, pfad: string) =>
  istHier(ziel, pfad) && html` class="on" aria-current="page"`;

const links = (ziele: readonly Ziel[], pfad: string) =>
  ziele.map(([text, ziel]) => html`<a href="${ziel}"${hier(ziel, pfad)}>${text}</a>\n`);

/** The sheet of the design system, where no script draws the bar anew, leads to the template gallery. */
const STARRE_LEISTE = '/design-system';
/**
 * A copy with one target exchanged. NAV itself stays as it is, since the other pages still use it.
 */
const NAV_STARR = NAV.map(
  ([text, ziel]): Ziel => [text, ziel === '/vorlagen' ? '/vorlagen-store' : ziel],
);

/**
 * The word in the bar is marked as soon as one entry of its panel is the current page, since that
 * entry is hidden while the panel is closed. The tabindex lets the keyboard reach the word, which
 * is neither link nor button.
 */
const mehr = (pfad: string) =>
  html`<span class="vlmore${MEHR.some(([, ziel]) => istHier(ziel, pfad)) && ' on'}"><span tabindex="0">Mehr</span><span class="vlpanel">
${MEHR.map(([text, ziel, zeile]) => html`<a href="${ziel}"${hier(ziel, pfad)}><b>${text}</b><i>${zeile}</i></a>\n`)}</span></span>`;

/** The header, complete without any script: the box behind "Menü" opens it on a narrow window. */
function kopfleiste(pfad: string, art: Rahmenart): Markup {
  // Depends on the exact path, not on the kind of frame: another page of the kind "konto" still
  // gets the sign-in button.
  const knopf = pfad === '/konto' ? KNOPF_KONTO : KNOPF_ANMELDEN;
  // For the landing page, the replacement below cuts everything before the last "#": a target such
  // as "/landing#buchen" becomes "#buchen". A target without "#" passes unchanged.
  const [text, ziel] = art === 'zugang' ? KNOPF_ZUGANG : KNOPF_CTA;
  // On the page that has the form, the way to it is no new page.
  const cta = pfad === '/landing' ? ziel.replace(/^.*#/, '#') : ziel;
  // Pages without a kind are looked up under "konto". Both cases yield undefined, and the template
  // below then writes the full navigation with the "Mehr" panel instead of a short one.
  const eigene = { katalog: NAV_KATALOG, zugang: NAV_ZUGANG, konto: undefined }[art ?? 'konto'];
  return html`<header class="vlnav">
${wortmarke}
<input type="checkbox" id="vlmenu" class="vltoggle"><label for="vlmenu" class="vlburger">Menü</label>
<nav class="vllinks" aria-label="Hauptnavigation">
${eigene ? links(eigene, pfad) : [links(pfad === STARRE_LEISTE ? NAV_STARR : NAV, pfad), mehr(pfad)]}
</nav>
<div class="vlright">${art !== 'zugang' && html`<a class="vlghost vl-btn vl-btn--ghost vl-btn--auf-dunkel" href="${knopf[1]}">${knopf[0]}</a>`}<a class="vlcta vl-btn vl-btn--primary" href="${cta}">${text}</a></div>
</header>`;
}

/**
 * Knows nothing of the current page and marks no link. That is why the footers can be constants,
 * built once for all pages.
 */
const spalte = ([titel, ziele]: readonly [string, readonly Ziel[]]) =>
  html`<div class="vl-fuss__spalte"><p class="vl-fuss__titel">${titel}</p>${ziele.map(([text, ziel]) => html`<a class="vl-fuss__link" href="${ziel}">${text}</a>`)}</div>`;

const post = html`<a class="vl-fuss__post" href="mailto:${KONTAKT}">${KONTAKT}</a>`;
const jahr = `© 2026 VELMARIS · ${ORT}`;

/**
 * The two marker comments enclose the footer from its first to its last tag. fussStart carries the
 * same pair, the landing and account footers do not.
 */
const fuss = html`<!-- vl:fuss -->
<footer class="vl-fuss"><div class="vl-fuss__in">
<div class="vl-fuss__kopf">${wortmarke}<p class="vl-fuss__satz">${FUSS_SATZ}</p>${post}</div>
<div class="vl-fuss__spalten">${FUSS_SPALTEN.map(spalte)}</div>
<div class="vl-fuss__abschluss"><p class="vl-fuss__recht">${jahr}</p><p class="vl-fuss__recht"><a class="vl-fuss__link" href="/impressum.html">IMPRESSUM</a> <a class="vl-fuss__link" href="/datenschutz.html">DATENSCHUTZ</a></p></div>
</div></footer>
<!-- /vl:fuss -->`;

const fussStart = html`<!-- vl:fuss -->
<footer class="vl-fuss"><div class="vl-fuss__in">
<div class="vl-fuss__kopf">${wortmarke}<p class="vl-fuss__satz">${FUSS_SATZ}</p></div>
<div class="vl-fuss__spalten">${BEREICHE_START.map(spalte)}<div class="vl-fuss__spalte"><p class="vl-fuss__titel">KONTAKT</p><a class="vl-fuss__link" href="/kontakt">Demo anfragen</a><p class="vl-fuss__link">${KONTAKT}</p><p class="vl-fuss__link">Mo–Fr 9–18 Uhr</p></div></div>
<div class="vl-fuss__abschluss"><p class="vl-fuss__recht">${jahr}</p><p class="vl-fuss__recht">IMPRESSUM · DATENSCHUTZ · AGB</p></div>
</div></footer>
<!-- /vl:fuss -->`;

/** The page that pitches the program ends with what it has told of, and with its form. */
const fussLanding = html`<footer class="vl-fuss"><div class="vl-fuss__in"><div class="vl-fuss__abschluss"><p class="vl-fuss__recht">${jahr}</p>${[
  ...NAV_ZUGANG.filter(([, ziel]) => !/download|demo/.test(ziel)),
  ['Kontakt', '#buchen'] as const,
  ...FUSS_RECHT,
].map(
  ([text, ziel]) => html`<a class="vl-fuss__link" href="${ziel}">${text}</a>`,
)}</div></div></footer>`;

/** Whoever signs in has found the way: the pages of the account end without the whole site map. */
const fussKonto = html`<footer class="vl-fuss"><div class="vl-fuss__in"><div class="vl-fuss__abschluss"><a class="vl-fuss__link" href="/support">SUPPORT</a><a class="vl-fuss__link" href="/">ZUR WEBSITE</a><span class="vl-fuss__recht">DATENSCHUTZ</span></div></div></footer>`;

/**
 * Keys are paths as pfadVon returns them, so index.html is found under "/". webrahmen looks here
 * first, which means that these two pages keep their own footer whatever kind of frame they
 * declare.
 */
const FUESSE: Readonly<Record<string, Markup>> = { '/': fussStart, '/landing': fussLanding };

/** A clip without a still image's manners: some browsers stop it in the background for good. */
const CLIPWAECHTER = `<script>
if (!matchMedia('(prefers-reduced-motion: reduce)').matches) {
  const weiter = () => {
    for (const clip of document.querySelectorAll('video[data-loop]')) {
      const { top, bottom } = clip.getBoundingClientRect();
      const nah = bottom > -150 && top < innerHeight + 150;
      clip.muted = clip.loop = clip.playsInline = true;
      if (!nah) clip.pause();
      else if (clip.paused) clip.play().catch(() => {});
    }
  };
  weiter();
  document.addEventListener('DOMContentLoaded', weiter);
  setInterval(weiter, 1000);
}
</script>`;

/**
 * Browsers fetch fonts in anonymous CORS mode. Without crossorigin the preloaded file would not
 * match that request and would be loaded a second time.
 */
const SCHRIFT =
  '<link rel="preload" href="/schrift/archivo-latin.woff2" as="font" type="font/woff2" crossorigin>';

/**
 * Shows the page once its typeface is there, or after half a second without them: in another one
 * first, every line would move. What a script unfolds is folded from the start.
 */
const GLEICH = `<script>{
const { classList } = document.documentElement;
const zeigen = () => classList.remove('vl-gleich');
classList.add('vl-js', 'vl-gleich');
document.fonts.load('1em Archivo').then(zeigen, zeigen);
setTimeout(zeigen, 500);
}</script>`;

/**
 * Module scripts are deferred: they run after the document has been parsed, in the order they are
 * listed, so they find the header and contents in place.
 */
const modul = (name: string) => `<script type="module" src="/vl/${name}.js"></script>`;

const HERAUSGEBER = {
  '@type': 'Organization',
  name: 'velmaris',
  url: WEBSEITE,
  logo: `${WEBSEITE}/assets/favicon-180.png`,
  email: KONTAKT,
};

/**
 * Expects title and description as plain text, not with entities. They also go into a JSON block,
 * where the browser decodes no entities, so "&amp;" would remain visible there.
 */
function angaben(titel: string, beschreibung: string, pfad: string): string {
  // The path brings its own leading slash, so WEBSEITE has to end without one.
  const url = WEBSEITE + pfad;
  const daten = {
    '@context': 'https://schema.org',
    '@type': pfad === '/' ? 'WebSite' : 'WebPage',
    name: titel,
    description: beschreibung,
    url,
    inLanguage: 'de-DE',
    publisher: HERAUSGEBER,
  };
  const sozial = [
    ['og:site_name', 'velmaris'],
    ['og:locale', 'de_DE'],
    ['og:type', 'website'],
    ['og:title', titel],
    ['og:description', beschreibung],
    ['og:url', url],
    ['og:image', `${WEBSEITE}/og-image.png`],
  ] as const;
  // In the JSON, each "<" is written as a Unicode escape. A title containing a closing script tag
  // could otherwise end the block early; a JSON parser reads the escape back as "<". The Markup
  // wrapper hands the JSON over as finished markup, so its quotes stay intact.
  return html`<link rel="canonical" href="${url}">
${sozial.map(([name, wert]) => html`<meta property="${name}" content="${wert}">\n`)}<link rel="icon" href="/assets/favicon.svg" type="image/svg+xml">
<link rel="icon" href="/assets/favicon-32.png" sizes="32x32" type="image/png">
<link rel="apple-touch-icon" href="/assets/favicon-180.png">
<script type="application/ld+json">${new Markup(JSON.stringify(daten).replaceAll('<', '\\u003c'))}</script>`
    .text;
}

export interface Quelle {
  /**
   * File path without a leading slash, since pfadVon adds one and MIT_TITEL_ALLEIN tests from the
   * start. "preise.html" becomes "/preise", "hilfe/index.html" becomes "/hilfe".
   */
  adresse: string;
  /** The page's own lines of the head, as they stand in its file. */
  eigenes: string;
  /** The opening tag of the body. */
  body: string;
  /**
   * Also searched as text: "<image-slot" and "data-loop" in it decide which scripts the page gets.
   */
  inhalt: string;
}

/**
 * Decodes in a single pass, so "&amp;lt;" becomes "&lt;" and not "<". Other entities stay as
 * written, and a missing match from the callers gives an empty string.
 */
const klartext = (text = '') =>
  text.replace(
    /&(amp|lt|gt|quot|#39);/g,
    (_, name: string) => ({ amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'" })[name]!,
  );

/**
 * Matches names that begin with "plattform-" or "plattformen", but not "plattform.html". Such
 * pages get no canonical link, social tags, icons or JSON block from here.
 */
const MIT_TITEL_ALLEIN = /^plattform(-|en)/;

/** Lines of the head and the contents of the body for a page of the public web site. */
export function webrahmen({ adresse, eigenes, body, inhalt }: Quelle): {
  kopf: string[];
  body: string;
} {
  const pfad = pfadVon(adresse);
  // The s flag lets a title run over several lines. The description below is found only with name
  // before content and with double quotes; written otherwise it silently ends up empty.
  const titel = klartext(/<title>(.*?)<\/title>/s.exec(eigenes)?.[1]);
  const beschreibung = klartext(/<meta name="description" content="([^"]*)"/.exec(eigenes)?.[1]);
  const robots = '<meta name="robots" content="index,follow,max-image-preview:large">';
  const schale = body.includes('data-vl-schale="web"');
  const starr = body.includes('data-rahmen="starr"');
  // The cast holds because the pattern admits just these three words; without a match the value is
  // undefined, the ordinary frame.
  const art = /data-rahmen="(katalog|konto|zugang)"/.exec(body)?.[1] as Rahmenart;
  // Holds only what is added, so the page's own head lines are not repeated in the result. The
  // stylesheets go from tokens to shell because at equal specificity the later one wins. A page
  // marked "starr" gets neither the font wait nor the modules.
  const kopf = [
    ...(eigenes.includes('name="robots"') ? [] : [robots]),
    ...(MIT_TITEL_ALLEIN.test(adresse) ? [] : [angaben(titel, beschreibung, pfad)]),
    SCHRIFT,
    ...['tokens', 'primitives', 'shell'].map((n) => `<link rel="stylesheet" href="/vl/${n}.css">`),
    ...(starr ? [] : [GLEICH]),
    ...(schale ? ['<script src="/vl/vl.js"></script>'] : []),
    ...(schale || starr
      ? []
      : [
          modul('kopfmenue'),
          ...(inhalt.includes('<image-slot') ? [modul('bildplatz')] : []),
          modul('beleben'),
        ]),
  ];
  // Such a page gets the head lines but keeps its contents untouched: no skip link, header, main
  // element or footer is put around them.
  if (schale) return { kopf, body: inhalt };
  return {
    kopf,
    body: [
      '<a class="vl-sprung" href="#inhalt">Zum Inhalt</a>',
      kopfleiste(pfad, art).text,
      `<main id="inhalt">${inhalt}</main>`,
      (FUESSE[pfad] ?? (art === 'konto' ? fussKonto : fuss)).text,
      ...(inhalt.includes('data-loop') ? [CLIPWAECHTER] : []),
    ].join('\n'),
  };
}
