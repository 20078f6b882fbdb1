/*
 * Explains how guests get their own picture at once and how the hosts receive the whole collection
 * the next day. The sections follow time: the evening, the day after, and the case that a picture
 * has to go. They are built from text blocks into one constant, with a sample gallery as the
 * example and links to related articles at the end.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, schritte, tipp, zeilen } from '../bloecke.ts';

/**
 * `gallery` is the short name of the symbol `i-gallery`, unlike the `w-` names, which are written
 * in full. The steps put the choice of who may see what before sending the link, so that the rule
 * is settled when guests open it. In the example, 212 of 240 pictures are shared, which leaves 28
 * failed shots out. The first reference in a section names the menu path with an arrow, and later
 * ones name just the button.
 */
export const galerieUndTeilen: Entwurf = {
  id: 'galerie-und-teilen',
  titel: 'Galerie, QR und Teilen',
  kurz: 'Wie Gäste ihre Bilder aufs Handy bekommen und wie das Paar am nächsten Tag alle erhält.',
  minuten: 3,
  ikon: 'gallery',
  kern: 'Nach jedem Foto zeigt die Box einen QR-Code, der zum eigenen Bild führt. Für das ganze Fest legst du unter {galerie-editor: Event → Galerie & QR} eine Galerie an und schickst den Link.',
  teile: [
    [
      'Am Abend',
      absatz(
        'Der Gast hält die Handykamera auf den Code und speichert sein Bild. Ohne Internet muss das Handy im WLAN der Box sein. Häng deshalb Namen und Passwort des WLANs neben die Box.',
      ),
      tipp(
        'Unter {aufsteller: Event → QR-Aufsteller} druckst du Tischkarten, die zur Galerie führen, auch für Gäste, die nie an der Box stehen.',
      ),
    ],
    [
      'Am Tag danach',
      schritte(
        'Auf {galerie-editor: Neue Galerie} tippen und die Bilder wählen.',
        'Unter {galerie-editor: Anlass und Vorlage} ein Aussehen nehmen.',
        'Entscheiden, wer was sieht: {galerie-editor: Alle sehen alle Bilder} oder {galerie-editor: Jeder sieht nur sich}.',
        'Den Link mit {galerie-editor: WhatsApp} oder {galerie-editor: E-Mail} verschicken.',
      ),
    ],
    [
      'Ein Bild soll weg',
      absatz(
        'Tippe an der Box in der {cockpit: Box-Übersicht} auf {cockpit: Galerie} und am Bild auf den Papierkorb. Es verschwindet auch von der Wand. Frag nicht nach dem Grund, lösch es gleich: So bleibt die Stimmung gut.',
      ),
    ],
  ],
  beispiel: [
    'Galerie für Lena und Tom',
    zeilen([
      ['Bilder', '212 von 240, ohne die Fehlversuche'],
      ['Aussehen', 'Garten'],
      ['Zugangscode', 'ja, steht auf der Dankeskarte'],
      ['Link gültig', '1 Jahr'],
    ]),
  ],
  weiter: ['#bewertungen', '#datenschutz-an-der-box'],
};
