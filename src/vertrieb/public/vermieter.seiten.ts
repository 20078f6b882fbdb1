/** Pages for those who decide: what rental businesses get, whom it has served, and who is behind it. */
import { html } from '../../gemeinsam/markup.ts';
import {
  aufruf,
  bild,
  held,
  karten,
  paar,
  punkte,
  schritte,
  teil,
  zahlen,
} from '../gemeinsam/bausteine.ts';
import { druckszene } from '../gemeinsam/druckszene.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Handed over as kopf by the pages on editions and on functions. A module script is deferred by
 * the browser, so it runs after the document has been parsed even when its tag stands in the head.
 * The page for an own website passes a different script in the same place, and the first two pages
 * pass none.
 */
const DUNKELKAMMER = html`<script type="module" src="/dunkelkammer.js"></script>`;

/**
 * The name is the middle of the path, so 'buchungsseite' gives /assets/shot-buchungsseite.png. The
 * size is fixed at 1440 by 900, and a new screenshot should have that 16:10 shape. The alt text is
 * a separate argument because the same screenshot can serve different pages: 'buchungsseite'
 * appears twice, each time with its own description.
 */
const schirm = (name: string, alt: string) =>
  bild({ src: `/assets/shot-${name}.png`, alt, breite: 1440, hoehe: 900, art: 'schirm' });
/**
 * Builds /assets/web/foto-NAME-720.jpg at 720 by 480. It has no way to pass a clip, which is why
 * the one moving picture on the references page calls bild directly with the same size.
 */
const foto = (name: string, alt: string) =>
  bild({ src: `/assets/web/foto-${name}-720.jpg`, alt, breite: 720, hoehe: 480 });

/**
 * Source of the case sections on the references page, in this order. foto is called while the
 * array is being built, so it has to be defined above. The figures are ready-made strings, as in
 * '1.940' with the German thousands dot, and are shown without further formatting. Position
 * decides the look: cases 0 and 2 get the white ground, case 1 gets none and passes true as the
 * last argument of paar. The section after them has no ground either, so the alternation carries
 * on; a fourth case would put two plain sections next to each other.
 */
const FAELLE = [
  {
    marke: 'HOCHZEIT',
    titel: 'Eine Scheune ohne Netz',
    text: '120 Gäste, kein Empfang und ein Stromausfall um halb elf. Die Box war nach einer Minute wieder da.',
    bild: foto('garland', 'Drei Gäste mit Blumenkränzen'),
    zahlen: [
      ['412', 'Aufnahmen'],
      ['268', 'Drucke'],
      ['1 min', 'Pause nach dem Ausfall'],
      ['0', 'Anrufe'],
    ],
  },
  {
    marke: 'MESSE',
    titel: 'Drei Tage am Stand',
    text: 'Besucher nehmen ihr Bild mit Logo mit. Am Abend steht auf einer Seite, wie viele es waren.',
    bild: foto('models', 'Drei Gäste in Abendkleidung'),
    zahlen: [
      ['3', 'Tage'],
      ['1.940', 'Aufnahmen'],
      ['620', 'geteilte Bilder'],
      ['1', 'Rolle je Tag'],
    ],
  },
  {
    marke: 'FESTE INSTALLATION',
    titel: 'Neben der Garderobe',
    text: 'In einer Bar geht die Box jeden Abend von selbst an. Das Team schaut nur hin, wenn sie sich meldet.',
    bild: foto('props-glas', 'Zwei Gäste mit Krone und Brille'),
    zahlen: [
      ['7', 'Tage die Woche'],
      ['90', 'Aufnahmen am Abend'],
      ['2', 'Handgriffe am Tag'],
      ['11', 'Monate in Betrieb'],
    ],
  },
] as const;

/**
 * Five pages, each under its file name. On the functions page four rows alternate by index just as
 * the cases do: rows 0 and 2 are white, 1 and 3 plain, and the white section after them continues
 * the pattern, so adding or removing one row means changing that section too. There the short name
 * at the end of each row picks the screenshot, and the row's first text doubles as its alt text.
 * In the table of editions the first entry of a row becomes its header cell and the rest become
 * cells, so each row needs three marks to fill the columns.
 */
export default {
  'fuer-vermieter.html': werbeseite({
    titel: 'Für Fotobox-Vermieter – Betrieb, Team, Abrechnung | velmaris',
    beschreibung:
      'Anfragen, Angebote, Kalender, Kundenseite und Galerie in einem Programm. Ab 25 € im Monat zur Box dazu.',
    stichworte: 'Fotobox vermieten, Buchungssoftware, Kalender, Angebote',
    inhalt: html`${[
      held({
        auge: 'FÜR VERMIETER',
        titel: 'Der Teil, der nicht auf der Tanzfläche stattfindet',
        text: 'Anfragen beantworten, Preise ausrechnen, Termine nicht doppelt vergeben. Ab 25 €/Mon. übernimmt das die Vermietung.',
        knoepfe: [
          ['14 Tage testen', '/kontakt'],
          ['Preise ansehen', '/preise'],
        ],
        bild: schirm('buchungsseite', 'Buchungsseite mit Kalender und Anfrage'),
      }),
      teil(
        { grund: 'white', titel: 'Von der Anfrage bis zur Galerie' },
        schritte([
          [
            'Der Kunde wählt',
            'Tag, Paket und Extras auf eurer Buchungsseite. Er sieht, was es kostet und warum.',
          ],
          ['Ihr antwortet', 'Ein Klick macht aus der Anfrage ein Angebot, mit Preis und Frist.'],
          ['Er sagt zu', 'Im Browser, ohne Konto. Der Tag ist ab jetzt vergeben.'],
          ['Alle feiern', 'Danach liegen die Bilder auf derselben Seite wie der Vertrag.'],
        ]),
      ),
      teil(
        { titel: 'Was euch Arbeit abnimmt' },
        karten([
          {
            symbol: 'kalender',
            titel: 'Kein Tag zweimal',
            text: 'Auch wenn zwei Kunden im selben Moment buchen.',
          },
          {
            symbol: 'box',
            titel: 'Bestand',
            text: 'Drei Hintergründe sind drei. Der vierte Kunde sieht, dass es knapp wird.',
          },
          {
            symbol: 'statistik',
            titel: 'Zahlen',
            text: 'Umsatz, Papier und Auslastung, ohne Tabelle am Sonntag.',
          },
          {
            symbol: 'teilen',
            titel: 'Rabattlinks',
            text: 'Für die Hochzeitsmesse, mit Ablauf und Zähler.',
          },
          {
            symbol: 'ticket',
            titel: 'Störungen',
            text: 'Ihr seht vom Sofa, welcher Drucker kein Papier mehr hat.',
          },
          {
            symbol: 'einstellungen',
            titel: 'Team',
            text: 'Wer aufbaut, braucht nur eine PIN und zwei Knöpfe.',
            ziel: ['Cockpit-Login', '/anmelden'],
          },
        ]),
      ),
      teil(
        { grund: 'ink' },
        paar(
          {
            auge: 'EURE MARKE',
            titel: 'Auf dem Bildschirm steht euer Name',
            text: punkte([
              'Logo auf Booth, Druck, Galerie und Mail',
              'Farben und Schriften, die zu euch passen',
              'Eine Webseite, die ihr an einem Nachmittag baut',
            ]),
          },
          schirm('editor-branding', 'Bildschirm-Designer mit eigenem Logo'),
        ),
      ),
      aufruf('Rechnet es durch', 'Was ein Abend übrig lässt, wisst ihr in einer Minute.', [
        ['Zum Rechner', '/rechner'],
        ['Kontakt', '/kontakt'],
      ]),
    ]}`,
  }),
  'referenzen.html': werbeseite({
    titel: 'Referenzen – Fotobox-Vermieter mit velmaris | velmaris',
    beschreibung:
      'Drei Arten von Abenden, wie sie mit velmaris laufen: Hochzeit, Messe und feste Installation.',
    stichworte: 'Fotobox Referenzen, Hochzeit, Messe, Installation',
    inhalt: html`${[
      held({
        auge: 'REFERENZEN',
        titel: 'Abende, die durchgelaufen sind',
        text: 'Drei Beispiele, wie es mit velmaris läuft. Die Zahlen sind typisch für solche Abende, die Box zählt sie selbst.',
      }),
      ...FAELLE.map((fall, n) =>
        teil(
          n % 2 === 0 ? { grund: 'white' } : {},
          paar({ auge: fall.marke, titel: fall.titel, text: fall.text }, fall.bild, n % 2 === 1),
          html`<br><br>`,
          zahlen(fall.zahlen),
        ),
      ),
      teil(
        { titel: 'Was dabei herauskam' },
        html`<div class="vl-raster vl-raster--4">${[
          foto('unicorn', 'Einhörner und Ballons'),
          foto('tanz', 'Hüte und Konfetti'),
          foto('partydeko', 'Zipfelmützen'),
          bild({
            src: '/assets/web/foto-fingerrahmen-720.jpg',
            clip: '/assets/web/video-neon.mp4',
            alt: 'Wunderkerzen in Zeitlupe',
            breite: 720,
            hoehe: 480,
          }),
        ]}</div>`,
      ),
      aufruf('Euer Abend fehlt noch', 'Testet 14 Tage und erzählt uns davon.', [
        ['Jetzt testen', '/kontakt'],
      ]),
    ]}`,
  }),
  'betreiber-website.html': werbeseite({
    titel: 'Eigene Website & Mietsystem für Fotobox-Vermieter | Velmaris',
    beschreibung:
      'Eine Webseite für euren Vermietbetrieb, auf der Kunden Pakete zusammenstellen und buchen.',
    rahmen: 'katalog',
    alsApp: true,
    kopf: html`<script type="module" src="/motion-pages.js"></script>`,
    inhalt: html`${[
      held({
        auge: 'WEBSEITE & MIETSYSTEM',
        titel: 'Eine Seite, auf der man gleich buchen kann',
        text: 'Text und Bilder von euch, Preise und freie Tage aus eurem Kalender.',
        knoepfe: [['Zugang anfragen', '/landing.html#buchen']],
        bild: schirm('buchungsseite', 'Buchungsseite eines Vermieters mit Kalender und Preis'),
      }),
      teil(
        { grund: 'white', titel: 'In vier Schritten online' },
        schritte([
          ['Vorlage wählen', 'Vier Aufteilungen, sechs Stile.'],
          ['Schreiben', 'Fragen beantworten, der Text entsteht daraus.'],
          ['Ansehen', 'Auf dem Handy und am Schreibtisch, während ihr ändert.'],
          ['Veröffentlichen', 'Ein Knopf. Der alte Stand bleibt, bis der neue steht.'],
        ]),
      ),
      teil(
        {},
        paar(
          {
            titel: 'Die Webseite',
            text: punkte([
              'Eigene Adresse',
              'Für Suchmaschinen lesbar',
              'Ohne Bausteine von Fremden',
            ]),
          },
          html`<div class="vl-duo__text"><h2 class="vl-titel-2">Das Mietsystem</h2>${punkte([
            'Preis wächst Zeile für Zeile mit',
            'Rabattlinks für Messen und Partner',
            'Anfragen landen im selben Brett',
          ])}</div>`,
        ),
      ),
      aufruf('Baut sie am nächsten freien Nachmittag', 'Mehr Zeit braucht es nicht.', [
        ['Zugang anfragen', '/landing.html#buchen'],
      ]),
    ]}`,
  }),
  'editionen.html': werbeseite({
    titel: 'Editionen und Preise der Fotobox-Software – zur Einführung gratis | velmaris',
    beschreibung:
      'Booth, Suite und Business im Vergleich. In der Einführungsphase kosten alle drei nichts.',
    rahmen: 'katalog',
    kopf: DUNKELKAMMER,
    inhalt: html`${[
      held({
        auge: 'EDITIONEN',
        titel: 'Drei Größen, zur Einführung gratis',
        text: 'Nehmt, was ihr heute braucht. Wechseln geht jederzeit.',
        bild: druckszene,
      }),
      teil(
        { grund: 'white' },
        karten([
          {
            schild: 'BOOTH',
            titel: 'Die Fotobox',
            text: 'Aufnehmen, drucken, Galerie und Druck-Editor.',
            ziel: ['Zugang anfragen', '/konto'],
          },
          {
            schild: 'SUITE',
            titel: 'Alle Module',
            text: 'Dazu Foto-Wall, Gästebuch, Finder, Zeitlupe und mehr.',
            ziel: ['Zugang sichern', '/konto'],
          },
          {
            schild: 'BUSINESS',
            titel: 'Der ganze Betrieb',
            text: 'Dazu Webseite, Buchung und Kundenseiten.',
            ziel: ['Zugang anfragen', '/konto'],
          },
        ]),
      ),
      teil(
        { titel: 'Was worin steckt' },
        html`<div class="tabelle"><table><thead><tr><th scope="col">Funktion</th><th scope="col">Booth</th><th scope="col">Suite</th><th scope="col">Business</th></tr></thead><tbody>${[
          ['Aufnahme und Druck', '✓', '✓', '✓'],
          ['Galerie mit QR-Code', '✓', '✓', '✓'],
          ['Druck-Editor und Vorlagen', '✓', '✓', '✓'],
          ['Foto-Wall und Diashow', '–', '✓', '✓'],
          ['Gästebuch und Finder', '–', '✓', '✓'],
          ['Zeitlupe und 360°', '–', '✓', '✓'],
          ['Buchungsseite und Angebote', '–', '–', '✓'],
          ['Eigene Webseite', '–', '–', '✓'],
        ].map(
          ([was, ...werte]) =>
            html`<tr><th scope="row">${was}</th>${werte.map((wert) => html`<td>${wert}</td>`)}</tr>`,
        )}</tbody></table></div>`,
      ),
      aufruf('Noch unentschlossen?', 'Fangt mit der Booth an.', [['Zugang anfragen', '/konto']]),
    ]}`,
  }),
  'funktionen.html': werbeseite({
    titel: 'Funktionen der Fotobox-Software – Aufnahme, Druck, Teilen | velmaris',
    beschreibung:
      'Was die Software kann, gezeigt an echten Bildschirmen: Booth, Druck-Editor, Bildschirm-Designer.',
    rahmen: 'katalog',
    kopf: DUNKELKAMMER,
    inhalt: html`${[
      held({
        auge: 'FUNKTIONEN',
        titel: 'Das Programm, Bildschirm für Bildschirm',
        text: 'Keine Zeichnungen: So sieht es aus, wenn es läuft.',
      }),
      ...(
        [
          ['Booth', 'Ein großer Knopf', 'Gäste verstehen sie im Vorbeigehen.', 'booth-attract'],
          [
            'Druck-Editor',
            'Layouts, die passen',
            'Schrift, Logo und Fotos frei auf dem Blatt.',
            'editor-vorlage',
          ],
          [
            'Bildschirm-Designer',
            'Euer Startbild',
            'Texte und Logo, wie ihr sie braucht.',
            'editor-branding',
          ],
          [
            'Animationen',
            'Was sich bewegt',
            'Countdowns, Texte und Fotomaterial aus der Bibliothek, mit Vorschau.',
            'bibliothek',
          ],
        ] as const
      ).map(([auge, titel, text, name], n) =>
        teil(
          n % 2 === 0 ? { grund: 'white' } : {},
          paar(
            { auge, titel, text },
            html`<div class="enthuellen">${schirm(name, auge)}</div>`,
            n % 2 === 1,
          ),
        ),
      ),
      teil(
        { grund: 'white', titel: 'Und außerdem' },
        karten([
          { titel: 'Teilen', text: 'QR-Code, E-Mail, Galerie und ein Archiv für die Gastgeber.' },
          {
            titel: 'Module',
            text: 'Foto-Wall, Gästebuch, Finder, Zeitlupe: einzeln zubuchbar.',
            ziel: ['Alle Module', '/module'],
          },
          {
            titel: 'Datenschutz',
            text: 'Bilder und Gesichter bleiben auf der Box, bis ihr etwas anderes wollt.',
          },
        ]),
      ),
      aufruf('Lieber selbst drücken?', '14 Tage mit allen Modulen.', [['Testen', '/kontakt']]),
    ]}`,
  }),
};
