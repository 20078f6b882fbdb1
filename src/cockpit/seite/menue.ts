/*
 * Keeps the navigation of the box and of the web account as constant tables and works out from
 * them what to show and what to mark. A caller picks the groups of one view from `VLMenue`, passes
 * each group through `sichtbarePunkte`, and asks `istAktiv` about the rows against the current
 * address. `istAktiv` decides with the help of `seitenpfad` and of the list of addresses it is
 * given, so that list has to hold the addresses exactly as the rows spell them. `suchziele` stands
 * beside the tables: it is built anew on each call, because one target depends on `nurFotobox`.
 * Nothing here touches the page or keeps changing state.
 */
import type { Seite } from './menueleiste.ts';
import type { Symbolname } from './symbole.ts';

/**
 * One row of a menu. The same page may be described once for each view, with different values:
 * `/layout-editor.html` is a plain entry for the box but carries `offen` for the account, so a
 * change to one of the two leaves the other as it was.
 */
export interface Menuepunkt {
  /**
   * The label is no key. In the box menu "Box-Übersicht" names both a group and its single item,
   * and "Einwegkamera" stands in both menus. What tells rows apart within one view is `pfad`; two
   * rows of a view with the same `pfad` would both count as active in `istAktiv`.
   */
  name: string;
  /** Address of the page, with a part of it where the page holds several. */
  pfad: string;
  /**
   * Typed by name, so a misspelt symbol fails in the type check. Rows may share one, as
   * "KI-Studio" and "KI-Baukasten" do.
   */
  symbol: Symbolname;
  /** What people look for who mean this page. */
  auch?: string;
  /** What is still open about this item; such an item is left out of the account's menu. */
  offen?: string;
}

/**
 * A heading with its rows. The order of groups and rows in the tables is the order in which they
 * are handed out, since `sichtbarePunkte` filters but never sorts.
 */
export interface Menuegruppe {
  /**
   * `suchziele` repeats some of these headings as plain text, such as "Event" and "Gestalten". No
   * type ties the two together, so a renamed heading has to be changed there as well if both are
   * to read the same.
   */
  name: string;
  symbol: Symbolname;
  /**
   * For the box, `sichtbarePunkte` hands out this very array, not a copy; `readonly` keeps callers
   * from sorting or extending the shared table by accident. For the account it returns a new,
   * filtered array, which would be empty if all rows of a group had `offen`.
   */
  punkte: readonly Menuepunkt[];
}

/**
 * The keys of `VLMenue`. As that is a `Record` over this type, a further view added here will not
 * compile until it has its own groups. `sichtbarePunkte` would show such a view unfiltered,
 * because it leaves out open items for `cockpit` alone.
 */
export type Ansicht = 'box' | 'cockpit';

/**
 * Shared reason for the account rows whose page works at the box. Its text also acts as a switch:
 * any non-empty `offen` hides the row there. Of the five rows under "Boxen", two carry it, so
 * three remain.
 */
const AN_DER_BOX = 'arbeitet nur an der Box';

/** The two menus: at the box and in its network, and in the operator's web account. */
export const VLMenue: Readonly<Record<Ansicht, readonly Menuegruppe[]>> = {
  box: [
    {
      name: 'Box-Übersicht',
      symbol: 'uebersicht',
      punkte: [
        {
          name: 'Box-Übersicht',
          pfad: '/cockpit.html',
          symbol: 'uebersicht',
          auch: 'Probeblatt Probedruck Testdruck',
        },
      ],
    },
    {
      name: 'Event',
      symbol: 'kalender',
      punkte: [
        {
          name: 'Heutiges Projekt',
          pfad: '/projekte.html',
          symbol: 'kalender',
          auch: 'Feier beenden Party Hochzeit Brautpaar Geburtstag Taufe Termin neue kopieren Name ändern Kunde Übergabe Fotos Bilder herunterladen runterladen löschen USB Stick ZIP',
        },
        {
          name: 'Galerie & QR',
          pfad: '/galerie-editor.html',
          symbol: 'galerie',
          auch: 'Fotos Bilder teilen verschicken Kunde Link',
        },
        {
          name: 'QR-Aufsteller',
          pfad: '/aufsteller.html',
          symbol: 'papier',
          auch: 'Tischkarten Karten Plakat drucken',
        },
        { name: 'Einwegkamera', pfad: '/einwegkamera-konsole.html', symbol: 'kamera' },
        { name: 'Mosaik planen', pfad: '/mosaik-planer.html', symbol: 'mosaik' },
        {
          name: 'Gruß-Kiste',
          pfad: '/gruesse.html',
          symbol: 'brief',
          auch: 'Gästebuch Grüße Sprachnachricht',
        },
        {
          name: 'Live-Wand am TV',
          pfad: '/wand-regie.html',
          symbol: 'fernseher',
          auch: 'Fernseher Fotowand',
        },
        {
          name: 'Bildschirme & QR',
          pfad: '/box.html',
          symbol: 'fenster',
          auch: 'Wand Diashow Beamer Fernseher Monitor Gästebuch Fernbedienung',
        },
        { name: 'Auswertung', pfad: '/analytics.html', symbol: 'ablauf', auch: 'Statistik Zahlen' },
      ],
    },
    {
      name: 'Gestalten',
      symbol: 'marke',
      punkte: [
        {
          name: 'Vorlagen',
          pfad: '/druck-vorlagen.html',
          symbol: 'vorlage',
          auch: 'Rahmen Layout Abzüge Streifen Karte',
        },
        {
          name: 'Druck-Editor',
          pfad: '/layout-editor.html',
          symbol: 'drucker',
          auch: 'Rahmen Layout Abzüge Namen Text',
        },
        {
          name: 'Startbildschirm',
          pfad: '/willkommen-editor.html',
          symbol: 'willkommen',
          auch: 'Willkommen Begrüßung Anlass Countdown Timer Sekunden Texte ändern Farben Hintergrund',
        },
        { name: 'Marke & Logo', pfad: '/booth-editor.html', symbol: 'marke', auch: 'Farben Firma' },
        {
          name: 'KI-Studio',
          pfad: '/ki-studio.html',
          symbol: 'funke',
          auch: 'Masken Kostüme',
        },
        { name: 'KI-Baukasten', pfad: '/ki-baukasten.html', symbol: 'funke' },
      ],
    },
    {
      name: 'Box',
      symbol: 'boxen',
      punkte: [
        { name: 'Alle Boxen', pfad: '/dashboard.html', symbol: 'boxen' },
        { name: 'Booth-Einstellungen', pfad: '/einstellungen.html', symbol: 'zahnrad' },
        { name: 'Alle Einstellungen', pfad: '/admin.html', symbol: 'regler' },
        {
          name: 'Material',
          pfad: '/material-planer.html',
          symbol: 'papier',
          auch: 'Papier Rolle',
        },
        {
          name: 'App verbinden',
          pfad: '/app-verbinden.html',
          symbol: 'handy',
          auch: 'Telefon Handy iPad',
        },
        {
          name: 'Update & Support',
          pfad: '/lizenz-verwaltung.html',
          symbol: 'update',
          auch: 'Gerätekennung Schlüssel Passwort Code Version',
        },
      ],
    },
    {
      name: 'Hilfe',
      symbol: 'flagge',
      punkte: [
        {
          name: 'Hilfe',
          pfad: '/hilfe.html',
          symbol: 'flagge',
          auch: 'Programm beenden herunterfahren ausschalten',
        },
        { name: 'Wiki', pfad: '/wiki.html', symbol: 'suche' },
        { name: 'Erste Schritte', pfad: '/onboarding.html', symbol: 'haken' },
        {
          name: 'Installation',
          pfad: '/installer.html',
          symbol: 'herunter',
          auch: 'einrichten Assistent',
        },
      ],
    },
    {
      name: 'Cockpit',
      symbol: 'wolke',
      punkte: [{ name: 'Cockpit öffnen', pfad: '/im-konto.html', symbol: 'wolke' }],
    },
  ],
  cockpit: [
    {
      name: 'Übersicht',
      symbol: 'uebersicht',
      punkte: [{ name: 'Übersicht', pfad: '/konto.html', symbol: 'uebersicht' }],
    },
    {
      name: 'Vermietung',
      symbol: 'auftraege',
      punkte: [
        { name: 'Anfragen & Buchungen', pfad: '/konto.html#vermietung', symbol: 'auftraege' },
        {
          name: 'Buchungsseite',
          pfad: '/vermietseite.html',
          symbol: 'kalender',
          offen: 'zeigt noch die Buchungsseite der Box',
        },
      ],
    },
    {
      name: 'Webseite',
      symbol: 'fenster',
      punkte: [
        { name: 'Webseite gestalten', pfad: '/webseiten-editor.html', symbol: 'fenster' },
        { name: 'Event-Seiten', pfad: '/eventseiten.html', symbol: 'willkommen' },
      ],
    },
    {
      name: 'Projekte',
      symbol: 'kalender',
      punkte: [
        { name: 'Projekte', pfad: '/konto.html#projekte', symbol: 'kalender' },
        { name: 'Galerien teilen', pfad: '/konto.html#galerien', symbol: 'galerie' },
        { name: 'Einwegkamera', pfad: '/einwegkamera-konsole.html', symbol: 'kamera' },
        { name: 'Fest-Module', pfad: '/fest-module.html', symbol: 'mosaik' },
      ],
    },
    {
      name: 'Gestalten',
      symbol: 'marke',
      punkte: [
        { name: 'Vorlagen', pfad: '/vorlagen-store.html', symbol: 'vorlage' },
        {
          name: 'Druck-Editor',
          pfad: '/layout-editor.html',
          symbol: 'drucker',
          offen: AN_DER_BOX,
        },
        {
          name: 'Startbildschirm',
          pfad: '/willkommen-editor.html',
          symbol: 'willkommen',
          offen: AN_DER_BOX,
        },
        { name: 'Gastoberfläche', pfad: '/oberflaechen-editor.html', symbol: 'handy' },
        {
          name: 'Ablauf & Animationen',
          pfad: '/animations-editor.html',
          symbol: 'ablauf',
          offen: AN_DER_BOX,
        },
        { name: 'Marke & Logo', pfad: '/booth-editor.html', symbol: 'marke' },
        { name: 'KI-Studio', pfad: '/ki-studio.html', symbol: 'funke' },
      ],
    },
    {
      name: 'Boxen',
      symbol: 'boxen',
      punkte: [
        { name: 'Boxen', pfad: '/konto.html#boxen', symbol: 'boxen' },
        { name: 'Fernsteuerung', pfad: '/zentrale.html', symbol: 'regler', offen: AN_DER_BOX },
        {
          name: 'Booth-Einstellungen',
          pfad: '/einstellungen.html',
          symbol: 'zahnrad',
          offen: AN_DER_BOX,
        },
        { name: 'Module', pfad: '/modul-konsole.html', symbol: 'stecker' },
        { name: 'Material', pfad: '/material-planer.html', symbol: 'papier' },
      ],
    },
    {
      name: 'Konto',
      symbol: 'schluessel',
      punkte: [
        { name: 'Software', pfad: '/konto.html#software', symbol: 'herunter' },
        { name: 'Support', pfad: '/konto.html#support', symbol: 'glocke' },
        { name: 'Zahlen & Gästerechte', pfad: '/betreiber-konsole.html', symbol: 'regler' },
        { name: 'Erste Schritte', pfad: '/onboarding.html', symbol: 'flagge' },
      ],
    },
  ],
};

/** What the search at the box also opens: parts of pages, by the words that people have for them. */
export const suchziele = (nurFotobox = false): Seite[] => [
  {
    name: 'Folien & Werbung',
    pfad: '/library.html#ad',
    gruppe: 'Gestalten',
    symbol: 'fenster',
    auch: 'Slides Playlist',
  },
  {
    name: 'Sponsoren',
    pfad: '/wand-regie.html',
    gruppe: 'Event',
    symbol: 'fernseher',
    auch: 'Werbung',
  },
  {
    name: 'Event-Seiten',
    pfad: nurFotobox ? '/im-konto.html?seite=/eventseiten.html' : '/dashboard.html#eventseiten',
    gruppe: 'Event',
    symbol: 'fenster',
    auch: 'Webseite Homepage Einladung',
  },
  {
    name: 'Farb-Looks',
    pfad: '/willkommen-editor.html#looks',
    gruppe: 'Gestalten',
    symbol: 'willkommen',
    auch: 'Filter',
  },
  {
    name: 'PIN ändern',
    pfad: '/einstellungen.html#system-diagnose.kiosk-konto',
    gruppe: 'Booth-Einstellungen',
    symbol: 'schluessel',
    auch: 'PIN vergessen Sperre sperren',
  },
  {
    name: 'Datenordner',
    pfad: '/lizenz-verwaltung.html#daten',
    gruppe: 'Update & Support',
    symbol: 'herunter',
    auch: 'Backup Sicherung neuer Computer Rechner Umzug Datenverzeichnis',
  },
];

/** The items that the menu of a view shows, in order. */
export const sichtbarePunkte = (ansicht: Ansicht, gruppe: Menuegruppe): readonly Menuepunkt[] =>
  ansicht === 'cockpit' ? gruppe.punkte.filter((p) => !p.offen) : gruppe.punkte;

/** An address without the part behind "#" and without ".html": both forms deliver the same page. */
export const seitenpfad = (adresse: string) => adresse.replace(/#.*/, '').replace(/\.html$/, '');

/**
 * Whether the menu row of `ziel` stands for the open page. A row without a part also stands for
 * those parts of its page that have no row of their own.
 */
export function istAktiv(
  ziel: string,
  ort: { pathname: string; hash: string },
  alle: readonly string[],
): boolean {
  // Both sides lose ".html" and the part behind "#", so `/konto.html#boxen` matches a page opened
  // as `/konto`. A query is not cut off, so a `ziel` with "?" does not match a plain `pathname`.
  if (seitenpfad(ziel) !== seitenpfad(ort.pathname)) return false;
  // The test for an empty hash is needed because every string ends with an empty one: without it,
  // all the `/konto.html#…` rows would be active on plain `/konto.html`. With the hash `#boxen`,
  // `/konto.html#boxen` is active and `/konto.html#support` is not.
  if (ziel.includes('#')) return ziel.endsWith(ort.hash) && ort.hash !== '';
  // Reached by rows without a part. For `/konto.html` and the hash `#boxen`, the sum
  // `/konto.html#boxen` is found in `alle`, so that row takes over and this one stays unmarked. A
  // hash that no row has leaves this one active. The sum is built from `ziel`, not from
  // `pathname`, so it keeps the ".html" of the tables even if the page was opened without it.
  return ort.hash === '' || !alle.includes(ziel + ort.hash);
}
