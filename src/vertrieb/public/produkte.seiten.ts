/*
 * Builds the catalogue page and the frame of the single module page. Neither contains product
 * data: the grids are delivered empty, and products.ts and product.ts fill them in the browser by
 * id. Both pages end with the same two links.
 */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf, held, knoepfe, punkte, teil } from '../gemeinsam/bausteine.ts';
import { druckszene } from '../gemeinsam/druckszene.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import type { Ziel } from '../gemeinsam/wege.ts';

/**
 * A Ziel is written as label first, then path.
 */
const EDITIONEN: Ziel = ['Editionen ansehen', '/editionen'];
const STARTEN: Ziel = ['Kostenlos starten', '/konto'];

/** A grid that the page fills: empty, its frame says that something is missing here. */
const gitter = (id: string, spalten = '') =>
  html`<ul class="vl-raster${spalten} gitter" id="${id}"></ul>`;

/**
 * product.ts looks up auge, name, beschreibung, preis, punkte and weitere by id, products.ts looks
 * up produkte; renaming one here breaks the filling there. The texts in the module page's head
 * section stand until the product has arrived. The extra class given to gitter() starts with a
 * space because it is appended directly to vl-raster. In the catalogue, embed.js is a classic
 * script and runs before the markup after it is parsed, while dunkelkammer.js is a module and
 * waits until the document has been parsed.
 */
export default {
  'products.html': werbeseite({
    titel: 'Module der Fotobox-Software – einzeln buchbar | velmaris',
    beschreibung:
      'Foto-Wall, Galerie, Gästebuch, 360°-Booth: jedes Modul der Fotobox-Software einzeln, jedes mit eigenem Zugang.',
    rahmen: 'katalog',
    kopf: html`<script type="module" src="/dunkelkammer.js"></script>`,
    inhalt: html`<script src="/embed.js"></script>${[
      held({
        titel: 'Nimm die Bausteine, die du verkaufst.',
        text: 'Jedes Modul läuft für sich und mit allen anderen zusammen. Was heute keiner bucht, lässt du weg und holst es, wenn die erste Anfrage kommt.',
        bild: druckszene,
      }),
      teil({}, gitter('produkte')),
      teil(
        { grund: 'white' },
        punkte([
          'Einzeln buchbar und einzeln kündbar',
          'Ohne Neuinstallation freigeschaltet',
          'Jetzt 0 € in der Einführungsphase',
        ]),
      ),
      aufruf(
        'Alle Module, solange die Einführungsphase läuft.',
        'Konto anlegen, Software laden, beim nächsten Event ausprobieren.',
        [STARTEN, EDITIONEN],
      ),
    ]}`,
  }),
  'product.html': werbeseite({
    titel: 'Modul – velmaris',
    beschreibung: 'Ein Modul der Fotobox-Software: was es kann und was es kostet.',
    rahmen: 'katalog',
    inhalt: html`<section class="vl-sec vl-held vl-held--allein"><div class="vl-held__text"><p class="vl-eyebrow" id="auge">Modul</p><h1 class="vl-titel-1" id="name">Wird geladen</h1><p class="vl-lead" id="beschreibung"></p><p id="preis"></p>${knoepfe(
      [
        ['Kostenlos freischalten', '/konto'],
        ['Alle Module', '/products'],
      ],
    )}</div></section>${[
      teil({ grund: 'white', titel: 'Was es kann' }, gitter('punkte', ' vl-raster--2')),
      teil(
        {
          auge: 'Weiter',
          titel: 'Die übrigen Module.',
          text: 'Jedes einzeln buchbar, jedes mit eigenem Zugang.',
        },
        gitter('weitere', ' vl-raster--4'),
      ),
      aufruf(
        'In der Einführungsphase kostet es nichts.',
        'Freischalten, ausprobieren, beim nächsten Event mitnehmen.',
        [STARTEN, EDITIONEN],
      ),
    ]}`,
  }),
};
