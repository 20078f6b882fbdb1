/*
 * Declares the public gallery page as one entry, from file name to finished markup. `werbeseite`
 * gets the title, description and keywords along with the content, an array of three parts in
 * reading order: the opening, the gallery in `STORE` and a closing call with two links.
 */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf, held } from '../gemeinsam/bausteine.ts';
import { GERUEST } from '../gemeinsam/daten.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { STORE } from '../gemeinsam/vorlagen/vorlagenstore.ts';

/**
 * The number in the title is plain text, whereas the counts in the opening come from `GERUEST`.
 */
export default {
  'vorlagen-store.html': werbeseite({
    titel: '82 Fotobox-Vorlagen kostenlos im Abo | velmaris',
    beschreibung:
      'Druckvorlagen und Bildschirme für jeden Anlass, nach Anlass und Format gefiltert. Alle liegen auf der Box.',
    stichworte: 'Fotobox Vorlagen, Fotostreifen, Druckvorlage, Startbildschirm',
    inhalt: html`${[
      held({
        auge: 'VORLAGEN-GALERIE',
        titel: 'Was eure Gäste mit nach Hause nehmen',
        text: `${GERUEST.druckvorlagen} Druckvorlagen, jede als Karte und als Streifen, und ${GERUEST.bildschirmVorlagen} Bildschirme dazu. Name und Datum der Feier setzt die Box selbst ein.`,
      }),
      STORE,
      aufruf(
        'Gefällt euch eine?',
        'Sie liegt schon auf der Box. Farben, Texte und Logo ändert ihr im Editor.',
        [
          ['14 Tage testen', '/kontakt'],
          ['Wie Vorlagen aufgebaut sind', '/vorlagen'],
        ],
      ),
    ]}`,
  }),
};
