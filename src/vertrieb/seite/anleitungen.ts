/** The how-to articles of the older help page; an icon stands in them by its symbol's name. */
const ikon = (name: string) =>
  `<svg class="ic" aria-hidden="true"><use href="#i-${name}"></use></svg>`;
/**
 * Builds a hint box with an icon in front. `text` goes in as markup, so it may hold tags. The icon
 * is a reference to a symbol in the same document: the default `info` points to `#i-info`, and the
 * page that shows the article has to contain that symbol, or the place stays blank.
 */
const tipp = (text: string, bild = 'info') =>
  `<p class="tip">${ikon(bild)}<span>${text}</span></p>`;

/**
 * One article in the form in which it leaves this module. Three fields are plain text and one is
 * markup, and they need different handling when shown.
 */
export interface Anleitung {
  /**
   * Articles that belong together repeat the same text here and stand next to each other in the
   * table, as the two under `Booth` do. A different spelling would make a new group.
   */
  cat: string;
  /**
   * Differs for each article and does not depend on the title, so a title can be reworded without
   * changing it.
   */
  id: string;
  /**
   * Plain text with a bare `&`, as in `Modi & Countdown`; to be set as text, not as markup. The
   * same words open `html` as its `h1`, so a new title has to be written in both places.
   */
  title: string;
  /**
   * The whole article, its `h1` included, meant to be inserted as markup.
   */
  html: string;
}

/**
 * The rows in the order in which `ARTICLES` keeps them. All four places of a row are strings, so
 * the type checker would not notice two of them swapped; the order must match the destructuring at
 * the end. The texts are evaluated on import, which is why `ikon` and `tipp` stand above. Menu
 * paths, page addresses and limits, such as the countdown of 1 to 10 seconds, are written out by
 * hand and have to follow the program when it changes.
 */
const TABELLE: readonly (readonly [cat: string, id: string, title: string, html: string])[] = [
  [
    'Erste Schritte',
    'start',
    'System starten & Cockpit',
    `<h1>System starten & Cockpit</h1>
<p>Starte velmaris auf dem Rechner der Box. Beim ersten Start legt es die <b>Gerätekennung</b> an: Mit ihr darf auch dein Handy Einstellungen ändern. Sie steht am Rechner unter <b>Alle Einstellungen → Gerät</b>.</p>
<h2>Die wichtigsten Seiten</h2>
<ul><li><b>Cockpit:</b> <code>/cockpit.html</code></li><li><b>Fotobox für die Gäste:</b> <code>/booth.html</code></li><li><b>Mosaik-Wand:</b> <code>/mosaic.html</code></li></ul>
${tipp('Jede Einstellung kommt sofort auf allen Bildschirmen an. Neu starten musst du nichts.')}`,
  ],
  [
    'Booth',
    'modes',
    'Modi & Countdown',
    `<h1>Modi & Countdown</h1>
<h2>Was Gäste aufnehmen</h2>
<p>Foto, Streifen, GIF, Boomerang und Video schaltest du unter <b>Gestalten → Startbildschirm → Auswahl</b> ein und aus. Was aus ist, sehen Gäste nicht.</p>
<h2>Countdown</h2>
<p>Länge und Aussehen stellst du unter <b>Gestalten → Startbildschirm → Countdown</b> ein: 1 bis 10 Sekunden. Alle Stile nebeneinander zeigt die <b>Bibliothek</b> unter <code>/library.html</code>.</p>
<h2>Greenscreen</h2>
<p>Unter <b>Effekte & Freistellung → Hintergrund</b> tippst du auf <b>Alle zeigen</b>, schaltest <b>Klassischer Greenscreen</b> ein und wählst die Farbe deines Tuchs. Ohne Tuch hilft <b>KI-Hintergrund</b>.</p>`,
  ],
  [
    'Booth',
    'design',
    'Layout & Startbildschirm gestalten',
    `<h1>Layout & Startbildschirm gestalten</h1>
<h2>Das gedruckte Blatt</h2>
<p>Öffne <b>Gestalten → Druck-Editor</b>. Fotos, Texte und Logos ziehst du an ihren Platz. Danach <b>Speichern</b> und <b>Aktivieren</b>.</p>
<h2>Der Startbildschirm</h2>
<p>Unter <b>Gestalten → Startbildschirm</b> suchst du aus, was Gäste zuerst sehen: Vorlage, Texte, Farben und Animationen.</p>`,
  ],
  [
    'Ausgabe',
    'print',
    'Drucker einrichten',
    `<h1>Drucker einrichten</h1>
<ul><li>Drucker anschließen, einschalten und in Windows einrichten.</li><li>Unter <b>Box → Booth-Einstellungen → Druck</b> das Gerät wählen.</li><li>Mit <b>Testseite</b> ein Probeblatt drucken.</li></ul>
${tipp('Ohne Drucker läuft die Box genauso: Gäste nehmen ihr Bild per QR-Code mit.', 'drucken')}
<h2>Was Gästen angeboten wird</h2>
<p>Der Knopf zum Drucken erscheint, wenn <b>Drucken-Knopf zeigen</b> eingeschaltet ist. Wie viel gedruckt werden darf, steht unter <b>Ausrichtung & Limits</b>.</p>`,
  ],
  [
    'Ausgabe',
    'screens',
    'Zweiter Bildschirm, Mosaik & Slideshow',
    `<h1>Zweiter Bildschirm, Mosaik & Slideshow</h1>
<p>Fernseher, Beamer und Tablets öffnen im selben Netz die Adresse der Box. Sie steht unter <b>Booth-Einstellungen → Bildschirme abrufen</b>.</p>
<h2>Mosaik-Wand</h2>
<p><code>/mosaic.html</code> zeigt die Fotos als Raster, über einem Motiv, um ein Logo oder als ein großes Bild aus vielen kleinen.</p>
<h2>Slideshow</h2>
<p><code>/slideshow.html</code> zeigt die Bilder nacheinander im Vollbild. Mit den Pfeiltasten blätterst du, die Leertaste hält an.</p>
<h2>Schmale Bildschirme</h2>
<p>Für hochkant stehende Säulen gibt es <code>/pillar.html</code>.</p>`,
  ],
  [
    'Gäste',
    'guests',
    'Sofortbild-Kamera, Upload & Sharing',
    `<h1>Sofortbild-Kamera, Upload & Sharing</h1>
<h2>Sofortbild-Kamera</h2>
<p>Gäste scannen einen QR-Code und fotografieren im Browser ihres Handys. Ihre Bilder kommen auf die Box, auf Wunsch auch auf die Wand.</p>
<h2>Teilen</h2>
<p>Unter <b>Booth-Einstellungen → Ausgabe & Teilen → Kanäle</b> wählst du, was nach der Aufnahme erscheint: <b>QR-Code</b>, <b>WhatsApp</b>, <b>E-Mail</b>, <b>SMS</b> und <b>Drucken</b>. Eigene Fotos geben Gäste dazu, wenn <b>Gäste-Upload</b> an ist.</p>`,
  ],
  [
    'Event-Seiten',
    'microsites',
    'Microsites erstellen & schützen',
    `<h1>Microsites erstellen & schützen</h1>
<p>Eine Event-Seite hat eine eigene Adresse, die du dem Gastgeber schickst. Unter <b>Box → Alle Boxen</b> legst du sie an und gibst ihr eine <b>Design-Vorlage</b>.</p>
<ul><li><b>Passwort:</b> Nur wer es kennt, sieht die Bilder.</li><li><b>Offline ab:</b> An diesem Tag verschwindet die Seite von selbst.</li><li><b>Download:</b> Gäste laden alle Bilder auf einmal als ZIP.</li></ul>`,
  ],
  [
    'Dashboard',
    'boxes',
    'Mehrere Boxen verwalten',
    `<h1>Mehrere Boxen verwalten</h1>
<p>Unter <b>Box → Alle Boxen</b> siehst du jede Box und ob sie online ist. Von dort öffnest du ihre Seiten: Booth, Wand und Galerie.</p>
<p>Mit <b>Box hinzufügen</b> kommt eine weitere dazu.</p>`,
  ],
  [
    'Verkauf',
    'support',
    'Support-Ticket erstellen',
    `<h1>Support-Ticket erstellen</h1>
<p>Kunden schreiben dir über die Seite <code>/support.html</code>: Betreff, Kontakt und worum es geht. Jede Anfrage wird ein Ticket.</p>
<p>Du beantwortest es in der <b>Betreiber-Verwaltung</b> unter <b>Support-Tickets</b> und schließt es, wenn alles geklärt ist.</p>`,
  ],
];

/**
 * Lets the table keep readable ampersands and escapes them in the markup only: `Modi & Countdown`
 * becomes `Modi &amp; Countdown` in `html`, while `title` stays as written. Hints are covered as
 * well, since `tipp` has already been put into the text by then. The replacement needs a space on
 * both sides, so entities such as `&nbsp;` survive, but an ampersand inside a word has to be
 * escaped in the table itself.
 */
export const ARTICLES: readonly Anleitung[] = TABELLE.map(([cat, id, title, html]) => ({
  cat,
  id,
  title,
  html: html.replaceAll(' & ', ' &amp; '),
}));
