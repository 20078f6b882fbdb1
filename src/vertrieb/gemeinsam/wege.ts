/** Where the public pages lead: the tables of their header, menu and footer. */
export type Ziel = readonly [text: string, pfad: string];
export type ZielMitZeile = readonly [text: string, pfad: string, zeile: string];

/** The items of the bar, in their fixed order. */
export const NAV: readonly Ziel[] = [
  ['System', '/system'],
  ['Module', '/module'],
  ['Vorlagen', '/vorlagen'],
  ['Preise', '/preise'],
  ['Referenzen', '/referenzen'],
];

/** The bar of the pages that offer the program free of charge while it is new. */
export const NAV_ZUGANG: readonly Ziel[] = [
  ['Funktionen', '/funktionen.html'],
  ['Anlässe', '/anlaesse.html'],
  ['Module', '/products.html'],
  ['Webseite', '/betreiber-website.html'],
  ['Editionen', '/editionen.html'],
  ['Download', '/download.html'],
  ['Live-Demo', '/demo.html'],
  ['Fragen', '/faq.html'],
];
export const KNOPF_ZUGANG: Ziel = ['Zugang anfragen', '/landing.html#buchen'];

/** What "Mehr" holds. */
export const MEHR: readonly ZielMitZeile[] = [
  ['Anlässe', '/anlaesse', 'Hochzeit, Firmenevent, Abiball und drei weitere'],
  ['Vergleich', '/vergleich', 'velmaris gegen andere Software'],
  ['Verdienstrechner', '/rechner', 'Was bleibt pro Event übrig'],
  ['Für Vermieter', '/fuer-vermieter', 'Was der Betrieb wirklich kostet'],
  ['Ratgeber', '/ratgeber', 'Preise, Aufbau, Kundengespräch'],
  ['Hilfe-Center', '/hilfe', '24 Artikel, durchsuchbar'],
  ['Über uns', '/team', 'Aus dem eigenen Vermietbetrieb'],
  ['Download', '/download', 'Windows, macOS, iPad'],
  ['Support', '/support', 'Chat, Rückruf, Ticket'],
  ['Partnerprogramm', '/partner', '20 % wiederkehrend je Empfehlung'],
];

export const KNOPF_ANMELDEN: Ziel = ['Anmelden', '/anmelden'];
export const KNOPF_CTA: Ziel = ['14 Tage testen', '/kontakt'];
export const KNOPF_KONTO: Ziel = ['Meine Zentrale', '/konto.html'];

/** The bar of the catalogue's pages: what somebody asks who wants a single module. */
export const NAV_KATALOG: readonly Ziel[] = [
  ['Funktionen', '/funktionen'],
  ['Anlässe', '/anlaesse'],
  ['Module', '/products'],
  ['Editionen', '/editionen'],
  ['Hilfe', '/hilfe'],
  ['Download', '/download'],
  ['Mein Konto', '/konto'],
];

export const FUSS_SATZ =
  'Die Software für Booth, Druck, Galerie, Foto-Wall, Gästebuch und Vermietung. Offline lauffähig, per Handy fernsteuerbar, in eurer Marke.';

export const FUSS_SPALTEN: readonly (readonly [titel: string, ziele: readonly Ziel[]])[] = [
  [
    'Produkt',
    [
      ['System', '/system'],
      ['Module', '/module'],
      ['Vorlagen', '/vorlagen'],
      ['Preise', '/preise'],
      ['Rechner', '/rechner'],
      ['Vergleich', '/vergleich'],
      ['Download', '/download'],
    ],
  ],
  [
    'Anlässe',
    [
      ['Hochzeit', '/anlaesse/hochzeit'],
      ['Firmenevent', '/anlaesse/firmenevent'],
      ['Geburtstag', '/anlaesse/geburtstag'],
      ['Abiball', '/anlaesse/abiball'],
      ['Weihnachtsfeier', '/anlaesse/weihnachtsfeier'],
      ['Silvester', '/anlaesse/silvester'],
    ],
  ],
  [
    'Hilfe',
    [
      ['Hilfe-Center', '/hilfe'],
      ['Ratgeber', '/ratgeber'],
      ['Support', '/support'],
      ['Kontakt', '/kontakt'],
      KNOPF_ANMELDEN,
    ],
  ],
  [
    'Unternehmen',
    [
      ['Team', '/team'],
      ['Referenzen', '/referenzen'],
      ['Für Vermieter', '/fuer-vermieter'],
      ['Partnerprogramm', '/partner'],
    ],
  ],
];

export const FUSS_RECHT: readonly Ziel[] = [
  ['Impressum', '/impressum'],
  ['Datenschutz', '/datenschutz'],
];

/** The same targets as the bar and "Mehr", sorted by what a visitor asks; without targets, a link. */
export const GRUPPEN: readonly {
  titel: string;
  pfad?: string;
  ziele?: readonly ZielMitZeile[];
}[] = [
  {
    titel: 'Produkt',
    ziele: [
      ['System', '/system', 'Was die Software ist, Aufbau, Betrieb'],
      ['Module', '/module', '14 Module, einzeln zubuchbar'],
      ['Vorlagen', '/vorlagen', 'Druck- und Bildschirmvorlagen'],
    ],
  },
  {
    titel: 'Preise',
    ziele: [
      ['Preise', '/preise', 'Plan selbst zusammenstellen'],
      ['Verdienstrechner', '/rechner', 'Was bleibt pro Event übrig?'],
      ['Vergleich', '/vergleich', 'velmaris gegen andere Software'],
    ],
  },
  {
    titel: 'Für Vermieter',
    ziele: [
      ['Für Vermieter', '/fuer-vermieter', 'Was der Betrieb wirklich braucht'],
      ['Partnerprogramm', '/partner', 'Empfehlen und Gutschrift bekommen'],
      ['Referenzen', '/referenzen', 'Abende, die durchgelaufen sind'],
    ],
  },
  {
    titel: 'Hilfe',
    ziele: [
      ['Hilfe-Center', '/hilfe', 'Artikel, durchsuchbar'],
      ['Ratgeber', '/ratgeber', 'Preise, Aufbau, Kundengespräch'],
      ['Support', '/support', 'Chat, Rückruf, Ticket'],
      ['Download', '/download', 'Windows, macOS, iPad'],
    ],
  },
  { titel: 'Anlässe', pfad: '/anlaesse' },
  { titel: 'Über uns', pfad: '/team' },
];

/** The older operator pages; published only, the operator frame draws its own menu. */
export const COCKPIT_NAV: readonly Ziel[] = [
  ['Boxen', '/dashboard.html'],
  ['Produkte', '/hub.html'],
  ['Verwaltung', '/verwaltung.html'],
  ['Auswertung', '/analytics.html'],
  ['Bibliothek', '/library.html'],
  ['Einrichten', '/einrichten.html'],
];

/** A path as all ways of writing it have in common: without `.html`, `/index` and a slash at the end. */
const bloss = (pfad: string) =>
  pfad
    .replace(/\.html$/, '')
    .replace(/\/index$/, '')
    .replace(/\/$/, '') || '/';

/** Whether a target is the page of this path, or the section that it belongs to. */
export function istHier(ziel: string, pfad: string): boolean {
  const [z, p] = [bloss(ziel), bloss(pfad)];
  return z === p || (z !== '/' && p.startsWith(`${z}/`));
}
