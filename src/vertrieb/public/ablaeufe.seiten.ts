/** Sheets to tap through: what guests see, what leads where, how the wall fills up. */
import { FLUSSDIAGRAMM } from '../gemeinsam/vorlagen/flussdiagramm.ts';
import { GASTABLAUF } from '../gemeinsam/vorlagen/gastablauf.ts';
import { blatt } from '../gemeinsam/vorlagen/geraete.ts';
import { WANDRASTER } from '../gemeinsam/vorlagen/wandraster.ts';

/**
 * Each key is a file name, and links use it without the suffix: the guest sheet leads to
 * /flow-diagramm, and the sheet for the mosaic wall leads to /mosaik-raster. Renaming a key
 * therefore means searching the other sheets for its address. The screens come ready-made from the
 * imported constants, so a change to what can be tapped belongs there, while the words around it
 * are set here. In danach the order carries the meaning: first a heading, then a sentence, then
 * the links, each a pair of label and address.
 */
export default {
  'gast-ablauf.html': blatt({
    titel: 'velmaris · Gast-Ablauf',
    beschreibung: 'Neun Module Schritt für Schritt, so wie eure Gäste sie sehen.',
    auge: 'GAST-ABLAUF',
    ueberschrift: 'Einmal Gast sein',
    text: 'Tippt euch durch neun Module. Die Texte und die Reihenfolge sind die des Programms.',
    inhalt: GASTABLAUF,
    danach: [
      'Und dahinter?',
      'Das Flow-Diagramm zeigt, was jeder Knopf auslöst.',
      ['Zum Flow-Diagramm', '/flow-diagramm'],
      ['Alle Module', '/module'],
    ],
  }),
  'flow-diagramm.html': blatt({
    titel: 'velmaris · Flow-Diagramm',
    beschreibung: 'Was Gäste, Betreiber und Kunden tun können und was die Box daraus macht.',
    auge: 'FLOW-DIAGRAMM',
    ueberschrift: 'Was führt wohin?',
    text: 'Jeder Bildschirm mit seinen Knöpfen, jeder Schritt im Hintergrund mit seinen Folgen.',
    inhalt: FLUSSDIAGRAMM,
    danach: [
      'Lieber ausprobieren?',
      'Im Testzeitraum läuft alles auf eurem eigenen Rechner.',
      ['14 Tage testen', '/kontakt'],
      ['So ist die Box aufgebaut', '/system'],
    ],
  }),
  'mosaik-raster.html': blatt({
    titel: 'Mosaik Raster',
    beschreibung: 'Eine Live-Wand zum Ausprobieren: Kacheln, Formate und wie Neues hereinkommt.',
    auge: 'RASTERSTUDIE',
    ueberschrift: 'Zuschauen, wie sich die Wand füllt',
    text: 'Schickt Fotos und Streifen hinein und wählt, wie viele zu sehen sind. Kein Bild wird beschnitten.',
    inhalt: WANDRASTER,
    danach: [
      'Die Wand an eurer Box',
      'Sie läuft auf jedem Fernseher mit Browser.',
      ['Modul Live-Foto-Wall', '/module/foto-wall'],
      ['Mosaik-Wand', '/mosaik-wand'],
    ],
  }),
};
