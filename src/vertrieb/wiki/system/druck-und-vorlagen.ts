/*
 * Covers printed sheets, from picking a template through designing one to correcting the margin on
 * the printer. The article is one object of text blocks with no graphic, and its sections run from
 * the easy case to the rarer ones. An anniversary strip closes it as an example. Since the text
 * leads through several parts of the program, its references carry different keys depending on
 * where a button is found.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, schritte, tipp, zeilen } from '../bloecke.ts';

/**
 * The steps for designing are ordered: the test picture comes before saving, and `Aktivieren`
 * comes last, after the design has been saved. A single section may mix block types and repeat
 * them, as the heading is followed by as many blocks as needed. The tip asks for five millimetres
 * to the edge, and the example shows the rule at work: a name moved by 4 mm reaches that distance
 * if it stood at least 1 mm inside. Margin trouble is sent to the printer settings because the
 * template is not its cause.
 */
export const druckUndVorlagen: Entwurf = {
  id: 'druck-und-vorlagen',
  titel: 'Druck-Designer und Vorlagen',
  kurz: 'Eine Vorlage wählen, Namen und Logo setzen und vor dem Fest mit einem Probeblatt prüfen.',
  minuten: 3,
  ikon: 'w-drucker',
  kern: 'Unter {druck-vorlagen: Gestalten → Vorlagen} tippst du bei einem Entwurf auf {druck-vorlagen: Verwenden}. Name und Datum der Feier trägt die Box selbst ein. Druck danach immer ein Probeblatt.',
  teile: [
    [
      'Eine Vorlage wählen',
      absatz(
        'Auf der Box liegen Blätter für die häufigsten Feste. In der {druck-vorlagen: Bibliothek} findest du zu jedem Anlass weitere. Es gibt immer zwei Plätze: einen für Einzelfotos, einen für Streifen. Stell beide um, sonst kommt der Streifen im alten Kleid.',
      ),
      tipp(
        'Ist eine Feier geplant, fragt die Box, wer auf dem Blatt druckt. Ein Blatt mit Namen gehört der Feier: Die nächsten Gäste bekommen es dann nicht.',
      ),
    ],
    [
      'Selbst gestalten',
      schritte(
        'Bei der Vorlage auf {druck-vorlagen: Bearbeiten} tippen.',
        'Links {layout-editor: Bild / Logo} oder {layout-editor: Textfeld} hinzufügen und an seinen Platz ziehen.',
        'Mit {layout-editor: Test-Bild} prüfen, ob Gesichter frei bleiben.',
        'Auf {layout-editor: Speichern} und dann auf {layout-editor: Aktivieren} tippen.',
      ),
      tipp('Halte fünf Millimeter Abstand zum Rand. Jeder Drucker schneidet ein wenig anders.'),
    ],
    [
      'Wenn der Rand nicht stimmt',
      absatz(
        'Sitzt das Blatt schief oder fehlt ein Streifen, ist nicht die Vorlage schuld. Öffne die {einstellungen: Booth-Einstellungen}, dort {einstellungen: Druck} und {einstellungen: Mit Kalibrierblatt einstellen}. Das machst du einmal je Drucker.',
      ),
    ],
  ],
  beispiel: [
    'Streifen für einen 50. Geburtstag',
    zeilen([
      ['Vorlage', 'Geburtstag · Streifen'],
      ['Geändert', 'Foto von früher als Logo'],
      ['Papier', '10 × 15, zwei Streifen je Blatt'],
      ['Probeblatt', 'Name zu nah am Rand, 4 mm verschoben'],
    ]),
  ],
  weiter: ['#drucker', '#box-editor'],
};
