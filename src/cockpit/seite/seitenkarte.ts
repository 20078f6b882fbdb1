/*
 * Holds two fixed lists of links as data: FADEN is one ordered path of twelve steps, WELTEN groups
 * pages under four headings. Nothing here draws or checks them. The texts that name how many
 * settings there are take the figures from BEREICHE and zeilen(), worked out once when the module
 * loads, so they follow that list without an edit here. The lists are kept apart by hand: a page
 * such as the cockpit stands in both with its own wording, and a changed address has to be changed
 * in each place.
 */
import { BEREICHE, zeilen } from '../../einstellungen/gemeinsam/bereiche.ts';
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';

/**
 * A step of FADEN, where the order of the rows is the order of the road. All four places are plain
 * strings, so the compiler does not notice two that are swapped; only a missing or surplus one is
 * an error. The third place is the short mark in capitals, here WEBSITE, COCKPIT, BOX or GAST, and
 * the description comes fourth.
 */
export type Station = readonly [titel: string, ziel: string, marke: string, zeile: string];
/**
 * A page within a group of WELTEN. It has no mark, so the description is third here but fourth in
 * a Station; code that reads by position cannot treat the two alike. The target is no unique key:
 * /mosaic.html stands in two groups under different titles, so a lookup by address alone can find
 * the wrong row.
 */
export type Eintrag = readonly [titel: string, ziel: string, zeile: string];

/** The road from the price to the customer after the event. */
export const FADEN: readonly Station[] = [
  ['Website ansehen', WEBSEITE, 'WEBSITE', 'Was velmaris ist: Software, Module, Preise'],
  ['Preis zusammenstellen', '/preise.html', 'WEBSITE', 'Boxen, Module, monatlich oder jährlich'],
  ['Konto anlegen', '/anmelden.html', 'WEBSITE', 'Registrieren, dann führt es ins Konto'],
  ['Installieren', '/installer.html', 'COCKPIT', 'Windows und macOS, Box koppeln'],
  ['Cockpit kennenlernen', '/cockpit.html', 'COCKPIT', 'Boxen, Events, Aufträge an einem Ort'],
  [
    'Box einstellen',
    '/einstellungen.html',
    'COCKPIT',
    `${BEREICHE.length} Bereiche, an der Box und fern`,
  ],
  ['Gastoberfläche gestalten', '/willkommen-editor.html', 'COCKPIT', 'Layout, Farben, Logo'],
  ['Animationen wählen', '/event-animationen.html', 'COCKPIT', 'Choreografien in Event-Sets'],
  ['Event am Abend', '/booth.html', 'BOX', 'Warten, Auswahl, Countdown, Teilen'],
  ['Bilder ausliefern', '/kunden-galerie.html', 'GAST', 'Galerie, Suche, Download'],
  ['Wand bespielen', '/mosaic.html', 'GAST', 'Mosaik aus den Aufnahmen des Abends'],
  ['Kunde begleiten', '/auftraege.html', 'COCKPIT', 'Von der Anfrage bis zur Galerie'],
];

/** Every page that this box has. */
export const WELTEN: readonly { name: string; unterzeile: string; seiten: readonly Eintrag[] }[] = [
  {
    name: 'Betreiber-Cockpit',
    unterzeile: 'PLANEN UND EINRICHTEN',
    seiten: [
      ['Cockpit', '/cockpit.html', 'Boxen, Events, Warteschlange'],
      ['Aufträge & Kunden', '/auftraege.html', 'Anfragen, Buchungen, Status'],
      ['Systemzentrale', '/zentrale.html', 'Alle Boxen und ihre Selbstprüfung'],
      ['Modul-Konsole', '/modul-konsole.html', 'Module sehen und schalten'],
      ['Material-Planer', '/material-planer.html', 'Papier, Farbband, Verbrauch'],
      ['Einwegkamera-Konsole', '/einwegkamera-konsole.html', 'Sets, QR-Codes, Entwickeln'],
      ['Vermietseite', '/vermietseite.html', 'Die öffentliche Buchungsseite'],
      ['Webseiten-Editor', '/webseiten-editor.html', 'Texte, Farbwelt, Abschnitte'],
      ['Onboarding', '/onboarding.html', 'Erste Schritte nach der Anmeldung'],
      ['Installer', '/installer.html', 'Einrichtung Schritt für Schritt'],
    ],
  },
  {
    name: 'Gestaltung',
    unterzeile: 'AUSSEHEN UND ABLAUF',
    seiten: [
      [
        'Einstellungen',
        '/einstellungen.html',
        `${BEREICHE.length} Bereiche, ${zeilen().length} Zeilen`,
      ],
      ['Druckvorlagen-Editor', '/layout-editor.html', 'Blatt, Schnittkante, Marke'],
      ['Bedienoberflächen-Editor', '/willkommen-editor.html', 'Was der Gast sieht'],
      ['Booth-Editor', '/booth-editor.html', 'Marke, Farben, Logo'],
      ['Event-Animationen', '/event-animationen.html', 'Choreografien je Anlass'],
      ['KI-Studio', '/ki-studio.html', 'Effekte und Freistellung'],
      ['Vorlagen-Store', '/vorlagen-store.html', 'Druck- und Bildschirmvorlagen'],
    ],
  },
  {
    name: 'Box und Gäste',
    unterzeile: 'AM ABEND',
    seiten: [
      ['Booth', '/booth.html', 'Der Ablauf an der Box'],
      ['Teilen', '/share.html', 'Was nach der Aufnahme kommt'],
      ['Web-Kamera', '/cam.html', 'Fotobox ohne Box, nur ein Link'],
      ['Foto-Finder', '/finder.html', 'Selfie, dann die eigenen Bilder'],
      ['Gästebuch', '/guestbook.html', 'Grüße an die Wand'],
      ['Einwegkamera', '/einwegkamera.html', 'Begrenzte Auslöser, spät entwickelt'],
      ['Slideshow', '/slideshow.html', 'Der Abend als Vollbild'],
      ['Mosaik-Wand', '/mosaic.html', 'Motiv aus den Aufnahmen'],
      ['Kunden-Galerie', '/kunden-galerie.html', 'Alles vom Abend an einer Adresse'],
    ],
  },
  {
    name: 'Steuerung',
    unterzeile: 'WÄHREND DES EVENTS',
    seiten: [
      ['Alle Einstellungen', '/admin.html', 'Expertenansicht der Box'],
      ['Bildschirme & QR', '/box.html', 'Jeden Bildschirm öffnen, QR fürs WLAN'],
      ['Hilfe', '/hilfe.html', 'Antworten, durchsuchbar'],
      ['Fernbedienung', '/remote.html', 'Auslösen vom Telefon'],
      ['Mosaik-Beamer', '/mosaic.html', 'Die Wand auf dem Beamer'],
    ],
  },
];
