/*
 * Holds the menu of the admin pages as plain data: groups of sections, each with its title, its
 * sentence and the cards that other modules describe. What depends on loaded state is kept as a
 * function and runs when it is called, not at import. Two helpers read this data: one flattens the
 * groups into a single list, the other leaves out the cards that do not apply at the moment.
 */
import type { Symbolname } from '../../../cockpit/seite/symbole.ts';
import type { ZEICHNUNGEN } from '../../../seite/gemeinsam/zeichnungen.ts';
import { AUFNAHME } from './aufnahme.ts';
import { AUSGABE } from './ausgabe.ts';
import { EVENT } from './event.ts';
import { aufnahmen, galerie } from './galerie.ts';
import { GERAET } from './geraet.ts';
import { GESCHAEFT } from './geschaeft.ts';
import { GESTALTUNG } from './gestaltung.ts';
import { ALLES, type Karte, speicherknopf } from './karte.ts';
import { UEBERSICHT, uebersichtOben } from './uebersicht.ts';

export interface Bereich {
  /**
   * Distinct across all groups and not just within one, since the flat list below drops the group
   * names.
   */
  id: string;
  name: string;
  /**
   * May come from either of two sets of drawings, so whoever draws it has to look in both.
   */
  symbol: Symbolname | keyof typeof ZEICHNUNGEN;
  /** The second part of the title is emphasised. */
  titel: readonly [string, string];
  satz: string;
  zusatz?: () => string;
  /** Always in sight, above the cards. */
  oben?: () => unknown;
  /**
   * May be empty, as for the gallery, where `oben` draws the whole content.
   */
  karten: readonly Karte[];
}

/** The sections, in the order of the menu, each with its cards in the order of the page. */
export const BEREICHE: Readonly<Record<string, readonly Bereich[]>> = {
  Betrieb: [
    {
      id: 'home',
      name: 'Übersicht',
      symbol: 'uebersicht',
      titel: ['Über', 'sicht'],
      satz: 'Was gerade läuft — und die Handgriffe, die am Abend zählen.',
      oben: uebersichtOben,
      karten: UEBERSICHT,
    },
    {
      id: 'event',
      name: 'Event',
      symbol: 'stern',
      titel: ['Dein ', 'Event.'],
      satz: 'Name, Aufnahme-Modi und was auf den großen Bildschirmen passiert.',
      // Wrapped in a function, so the button is built when the section is drawn and not while the
      // modules are still loading.
      oben: () => speicherknopf(ALLES),
      karten: EVENT,
    },
    {
      id: 'aufnahme',
      name: 'Aufnahme',
      symbol: 'kamera',
      titel: ['Die ', 'Aufnahme'],
      satz: 'Woher das Bild kommt und was mit ihm passiert, bevor der Gast es sieht.',
      karten: AUFNAHME,
    },
    {
      id: 'ausgabe',
      name: 'Ausgabe',
      symbol: 'drucken',
      titel: ['Die ', 'Ausgabe'],
      satz: 'Drucken, Hochladen, große Bildschirme — alles, was das fertige Bild verlässt.',
      karten: AUSGABE,
    },
  ],
  Gestaltung: [
    {
      id: 'gestaltung',
      name: 'Marke & Layouts',
      symbol: 'farbe',
      titel: ['Marke & ', 'Layouts'],
      satz: 'Wie alles aussieht: Startbildschirm, Farben, Druckvorlagen.',
      karten: GESTALTUNG,
    },
    {
      id: 'gallery',
      name: 'Galerie',
      symbol: 'galerie',
      titel: ['Alle ', 'Aufnahmen.'],
      satz: 'Verwalten und aufräumen – Gäste sehen die Galerie unter /gallery.html.',
      // Tests the list and not its length: nothing is shown before it has loaded, but a loaded
      // list without captures shows (0).
      zusatz: () => (aufnahmen.da ? `(${aufnahmen.da.length})` : ''),
      oben: galerie,
      karten: [],
    },
  ],
  Verwaltung: [
    {
      id: 'geraet',
      name: 'Gerät',
      symbol: 'bildschirm',
      titel: ['Das ', 'Gerät'],
      satz: 'Einmal einrichten. Reist nie mit einem Event mit.',
      karten: GERAET,
    },
    {
      id: 'geschaeft',
      name: 'Geschäft',
      symbol: 'liste',
      titel: ['Ge', 'schäft'],
      satz: 'Anfragen von Kunden und was die Gäste geantwortet haben.',
      karten: GESCHAEFT,
    },
  ],
};

/**
 * Keeps the order of the menu, from 'home' to 'geschaeft', because `Object.values` follows the
 * order in which such text keys were written.
 */
export const ALLE_BEREICHE = Object.values(BEREICHE).flat();

/**
 * A card without `da` is kept, and one whose `da` answers false is left out. Asked afresh at each
 * call, so the result can change while the page is open.
 */
export const kartenVon = ({ karten }: Bereich) => karten.filter(({ da }) => da?.() ?? true);
