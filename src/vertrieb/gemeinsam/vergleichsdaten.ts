/**
 * How the product stands beside other photo-booth software, criterion by criterion. The others are the two
 * kinds that rental businesses know, not two makers. A line holds criterion, values and a remark.
 */
export interface Kategorie {
  label: string;
  /**
   * The first entry heads the criterion itself, so the value for the column at index n stands in
   * werte at n - 1. The zeilen function in vergleich.ts looks values up by exactly this shift, and
   * a column put in front of the criterion would move every value to the wrong heading.
   */
  spalten: readonly string[];
  /**
   * The compiler does not compare the length of werte with spalten. A row that is too short still
   * compiles, and in vergleich.ts the gap becomes a dash, or an empty text for the remark.
   */
  zeilen: readonly { kriterium: string; werte: readonly string[] }[];
}

/**
 * These two headings also serve as the names of the others: anbieterVon takes them from the
 * columns, and their order decides which one becomes a and which b.
 */
const ANDERE = ['Windows-Software', 'iPad-App'];
/**
 * The last heading must stay spelled like UNS in vergleich.ts. THEMEN keeps a category only if it
 * finds that name behind the first column, so a change on one side alone would empty the
 * comparison.
 */
const VERGLEICH = ['Funktion', ...ANDERE, 'Velmaris'];

/**
 * Reads a table written as text, one row to a line and cells parted by a vertical bar. The outer
 * trim drops the line break after the opening backtick, which would otherwise become a row without
 * a criterion; a blank line in the middle would still become one. There is no escape for the bar,
 * so a cell cannot contain it.
 */
const kategorie = (label: string, spalten: readonly string[], tabelle: string): Kategorie => ({
  label,
  spalten,
  zeilen: tabelle
    .trim()
    .split('\n')
    .map((zeile) => {
      // The first cell becomes the criterion and the rest the values. "Einzelfoto | ✓ | ✓ | ✓ |"
      // gives four values, the last one empty because of the closing bar, so the row has a remark
      // column without a remark. The default for kriterium only satisfies the type, since split
      // returns at least one part.
      const [kriterium = '', ...werte] = zeile.split('|').map((teil) => teil.trim());
      return { kriterium, werte };
    }),
});

/**
 * The first seven categories build on VERGLEICH and pass the filter of THEMEN. The last two have
 * headings of their own without the product's column, so they stay in the data but do not become
 * topics. Only the first category has a remark column; for the others the lookup of the remark
 * finds no column and yields an empty text. Double asterisks in a cell are marks that sauber
 * strips before display.
 */
const kategorien: Kategorie[] = [
  kategorie(
    'Aufnahme',
    [...VERGLEICH, 'Anmerkung'],
    `
Einzelfoto | ✓ | ✓ | ✓ |
Fotostreifen | ✓ | ✓ | ✓ | Zwei bis vier Aufnahmen auf einem Abzug, auch als Doppelstreifen mit Schnittkante.
GIF | ✓ | ✓ | ✓ |
Boomerang | ✓ | ✓ | ✓ |
Video mit Ton | teilweise | ✓ | ✓ | Als Grußbotschaft mit Bild und Stimme, nicht als langer Film.
Zeitlupe | teilweise | teilweise | ✓ | Hängt von den Bildern je Sekunde ab, die eure Kamera liefert.
360°-Clip | ✓ | ✓ | ✓ | Den Drehteller bringt ihr mit, die Software macht den Clip.
Einwegkamera auf dem Handy | – | – | ✓ | Begrenzte Aufnahmen ohne Vorschau, entwickelt wird später.
Fotobox im Browser | teilweise | – | ✓ | Läuft auf jedem Handy, aber ohne Druck vor Ort.
Auslösen per Sprache | – | teilweise | ✓ | In einem lauten Saal ist der Knopf zuverlässiger.`,
  ),
  kategorie(
    'Kamera & Hardware',
    VERGLEICH,
    `
Webcam | ✓ | – | ✓
Systemkamera über Kabel | ✓ | teilweise | ✓ über ein Zusatzprogramm
Eingebaute Kamera des Tablets | – | ✓ | ✓ im Browser
Fotodrucker unter Windows | ✓ | – | ✓
Drucken ohne Windows | – | ✓ AirPrint | **fehlt**
Hotfolder für fremde Druckprogramme | ✓ | – | ✓
Papierstand mit Warnung | ✓ | teilweise | ✓
Fernbedienung vom Handy | teilweise | ✓ | ✓
Läuft auf vorhandener Hardware | ✓ | iPad nötig | ✓`,
  ),
  kategorie(
    'Gestaltung',
    VERGLEICH,
    `
Mitgelieferte Druckvorlagen | viele | viele | 82
Mitgelieferte Bildschirmvorlagen | teilweise | viele | 90
Vorlagen nach Anlass sortiert | teilweise | ✓ | ✓
Eigenes Logo auf Druck und Bildschirm | ✓ | ✓ | ✓
Logo freistellen im Programm | – | – | ✓
Eigene Schriften | ✓ | teilweise | ✓
Eigene Musik und Töne | teilweise | teilweise | ✓
Oberfläche auf Deutsch und Englisch | teilweise | viele Sprachen | ✓
Layout frei auf der Fläche | ✓ | begrenzt | ✓
Elemente drehen und skalieren | ✓ | ✓ | ✓
Ausrichten und einrasten | ✓ | teilweise | ✓
Ebenen sortieren | ✓ | teilweise | ✓
Rückgängig und wiederholen | ✓ | ✓ | ✓
Tastenkürzel | ✓ | – | ✓
Mehrere Elemente zugleich bewegen | ✓ | – | ✓
Elemente verdoppeln | ✓ | ✓ | ✓
Fotoplätze mit runden Ecken | ✓ | teilweise | ✓
Text mit Platzhaltern für Name und Datum | ✓ | ✓ | ✓
QR-Code auf dem Druck | ✓ | teilweise | ✓
Rahmen und Verzierungen | viele | viele | viele
Hintergrundbild | ✓ | ✓ | ✓
Durchsichtigkeit | ✓ | ✓ | ✓
Lesbarkeit der Schrift wird geprüft | – | – | ✓
Vorschau mit echten Fotos | ✓ | ✓ | ✓
Vorschau in Druckgröße | ✓ | – | ✓
Import fertiger Bildvorlagen | ✓ | ✓ | ✓ als Bild
Import von Photoshop-Dateien | teilweise | – | **fehlt**
Vorlagen zwischen Boxen mitnehmen | ✓ | ✓ Cloud | ✓
Startbild gestalten | ✓ | ✓ | ✓
Countdown wählen | teilweise | teilweise | ✓
Animierte Texte | – | teilweise | ✓
Vorlage je Feier | ✓ | ✓ | ✓`,
  ),
  kategorie(
    'Effekte',
    VERGLEICH,
    `
Filter | ✓ | ✓ | ✓
Masken, die dem Gesicht folgen | teilweise | ✓ | ✓
Hintergrund ersetzen ohne Greenscreen | ✓ | ✓ | ✓
Hintergrund ersetzen mit Greenscreen | ✓ | teilweise | grob
Hautglättung | teilweise | ✓ | ✓
KI-Porträts | ✓ Cloud | ✓ Cloud | ✓ über einen Bilddienst eurer Wahl`,
  ),
  kategorie(
    'Teilen',
    VERGLEICH,
    `
QR-Code am Bildschirm | ✓ | ✓ | ✓
Download ohne Internet | – | – | ✓
Online-Galerie | ✓ Cloud | ✓ Cloud | ✓
E-Mail | ✓ | ✓ | ✓
SMS | ✓ | ✓ | teilweise
Eigene Bilder per Selfie finden | teilweise | – | ✓
Foto-Wall auf Beamer und Fernseher | teilweise | teilweise | ✓`,
  ),
  kategorie(
    'Betrieb & Fernwartung',
    VERGLEICH,
    `
Voller Betrieb ohne Internet | ✓ | teilweise | ✓
Startet nach Stromausfall von selbst | teilweise | – | ✓
Wächter gegen Hänger | – | – | ✓
Kiosk-Modus | ✓ | ✓ mit Bordmitteln | ✓
Feiern planen, die von selbst wechseln | – | teilweise | ✓
Zustand mehrerer Boxen auf einer Seite | – | ✓ Cloud | ✓
Einstellungen aus der Ferne ändern | – | ✓ | ✓
Programm für macOS | teilweise | – | teilweise`,
  ),
  kategorie(
    'Geld',
    VERGLEICH,
    `
Einmal kaufen statt mieten | ✓ | – | –
Monatlich kündbar | teilweise | ✓ | ✓
Buchungsseite mit Preisrechner | – | – | ✓
Zahlung direkt an der Box | teilweise | – | **fehlt**`,
  ),
  kategorie(
    'Hashtag-Drucker (08/2026)',
    ['Quelle', 'Aufwand', 'Stand'],
    `
Offene Netzwerke mit Schlagwort | gering | läuft
Eigene Galerie der Feier | keiner | läuft
Geschlossene Netzwerke | Freigabe durch den Anbieter | offen`,
  ),
  kategorie(
    'Bilanz (10.08.2026)',
    ['Fehlt', 'Warum'],
    `
Drucken ohne Windows | Die Treiber der Fotodrucker gibt es nur dort vollständig.
Import von Photoshop-Dateien | Als Bild exportiert funktioniert jede Vorlage.
Zahlung an der Box | Kartenleser brauchen eine Zulassung je Gerät.
App im Store für Gäste | Die Gäste brauchen keine App, der Browser genügt.
Programm für Linux | Läuft, wird aber nicht als Paket ausgeliefert.
Mehr als zwei Sprachen | Deutsch und Englisch zuerst, und dafür vollständig.
SMS ohne eigenen Anbieter | Der Versand läuft über euren Vertrag.
Zwei Kameras zugleich | Selten gefragt, und der Rechner müsste schneller sein.
Lange Videos | Eine Fotobox ist keine Filmkamera.
Greenscreen mit Feinabstimmung | Freistellen ohne Greenscreen deckt die meisten Abende ab.
Druck auf mehreren Druckern im Wechsel | In Planung, sobald zwei Kunden es brauchen.
Kalender mit Google abgleichen | Buchungen lassen sich als Datei übernehmen.
Buchhaltung | Dafür gibt es Programme, die das richtig können.
Gesichtserkennung in der Cloud | Gesichter bleiben auf der Box.
Werbung im kostenlosen Plan | Es gibt keinen kostenlosen Plan, und keine Werbung.`,
  ),
];

/**
 * Each category carries its own spalten, and those are the ones that zeilen counts by; the list
 * here names the fullest layout, with the remark.
 */
export const vlWettbewerb = { spalten: [...VERGLEICH, 'Anmerkung'], kategorien };
