/** The help articles: what operators ask most, each answer with the place in the program first. */
import { norm, treffer, worte } from '../wiki/gemeinsam/suche.ts';
import { AUFNAHMEARTEN, BASIS_PREIS, eur, JAHR_FAKTOR } from './daten.ts';

/**
 * One question with its answer, both plain text. The search reads the two together, so a word may
 * stand in either.
 */
export interface Hilfeartikel {
  q: string;
  a: string;
}

/**
 * Articles under one heading. A search hands back the same shape with fewer articles, so a result
 * can be counted and shown like the full list.
 */
export interface Hilfegruppe {
  name: string;
  artikel: readonly Hilfeartikel[];
}

/**
 * Turns pairs into named fields, so that the table below can be written as plain question and
 * answer. The first argument is the heading, and each further one is an article; their order is
 * kept.
 */
const gruppe = (name: string, ...artikel: (readonly [q: string, a: string])[]): Hilfegruppe => ({
  name,
  artikel: artikel.map(([q, a]) => ({ q, a })),
});

/**
 * Six groups with 24 articles. `GERUEST` in `daten.ts` states both counts as fixed numbers, so
 * adding or removing an article means changing them there; `hilfezahl` gives the real count.
 * Prices, the months paid in a year and the kinds of capture are filled in from `daten.ts` when
 * the module loads, so those parts of the answers follow the data, while menu names and paths are
 * plain text and have to be kept in step by hand.
 */
export const vlHilfe: readonly Hilfegruppe[] = [
  gruppe(
    'Erste Schritte',
    [
      'Wie richte ich die Box zum ersten Mal ein?',
      'Im Menü unter „Hilfe“ steht „Installation“. Dort sieht sich die Box Rechner, Kamera und Drucker an und hilft, wo etwas fehlt. Danach wählst du den Anlass, und Startbild, Countdown und Texte passen dazu. Was bis zur ersten Feier noch offen ist, steht unter „Erste Schritte“ und hakt sich von selbst ab.',
    ],
    [
      'Läuft die Box ohne Internet?',
      'Ja. In den „Booth-Einstellungen“ unter „Ausgabe & Teilen“ im Reiter „Offline“ tippst du auf „Alle zeigen“, schaltest „Box-WLAN teilen“ ein und trägst den Hotspot ein. Gäste kommen dann mit einem QR-Code ins WLAN der Box und mit dem nächsten zu ihrem Bild. Aufnahme, Druck und Wand brauchen kein Netz. Was ins Internet hochgeladen werden soll, wartet auf der Box und geht hinaus, sobald wieder eine Verbindung da ist.',
    ],
    [
      'Auf welchem Rechner läuft velmaris?',
      'Unter „Hilfe“ und „Installation“ prüft die Box, ob dein Rechner passt. Für die Fotobox mit Drucker nimmst du einen PC, ein Tablet oder ein Notebook mit Windows. Auf macOS und Linux läuft alles außer dem Druck. Handys und iPads brauchen nur einen Browser, um auszulösen oder Bilder zu zeigen. Ein neues Update steht unter „Update & Support“.',
    ],
  ),
  gruppe(
    'Kamera und Aufnahme',
    [
      'Welche Kameras funktionieren?',
      'In den „Booth-Einstellungen“ unter „Kamera“ wählst du sie bei „Aktive Kamera“. Jede Webcam, die der Rechner kennt, steht in der Liste. Eine Spiegelreflex oder Systemkamera hängt am USB-Kabel und wird mit „Direkte Anbindung (Tethering)“ ausgelöst: Die steht im Reiter „Anbindung“ hinter „Alle zeigen“. Geht die Kamera nicht oder bleibt das Bild schwarz, zieh das Kabel, steck es neu und mach eine „Testaufnahme“.',
    ],
    [
      'Wo stelle ich den Countdown ein?',
      'In den „Booth-Einstellungen“ unter „Aufnahme & Ablauf“ steht „Countdown“, und „Ändern“ führt zum „Startbildschirm“, wo du ihn einstellst. Ab Werk zählt die Box 3 Sekunden, möglich sind 1 bis 10. Für Gruppen, Kinder und ältere Gäste sind 5 Sekunden angenehm.',
    ],
    [
      'Welche Aufnahmearten gibt es?',
      `Unter „Gestalten“ und „Startbildschirm“ stellst du im Schritt „Auswahl“ ein, was die Box anbietet. Es gibt ${AUFNAHMEARTEN.length}: ${AUFNAHMEARTEN.slice(0, -1).join(', ')} und ${AUFNAHMEARTEN.at(-1)}. Was du ausschaltest, sieht der Gast am Startbild nicht.`,
    ],
    [
      'Das Live-Bild ist spiegelverkehrt. Ist das richtig?',
      'In den „Booth-Einstellungen“ unter „Kamera“ im Reiter „Bild“ steht „Vorschau spiegeln“. Eingeschaltet sehen sich Gäste wie im Spiegel und rücken in die richtige Richtung. Das Foto der Webcam sieht aus wie die Vorschau. Soll Schrift auf Schildern und T-Shirts lesbar sein, schalte es aus.',
    ],
    [
      'Kann ich die Box vom Handy aus auslösen?',
      'Ja, mit der Fernbedienung. Ihr QR-Code steht im Menü unter „Box“ und „Alle Einstellungen“, unten in der Übersicht. Fotografier ihn mit dem Handy ab, das im selben WLAN ist. Dort löst du aus, hältst die Box an und lädst sie neu. PIN vergessen? Öffne am selben Handy die „Booth-Einstellungen“ (/einstellungen.html): Unter „System & Diagnose“ im Reiter „Kiosk & Konto“ lässt sich die „Kiosk-PIN“ entfernen.',
    ],
  ),
  gruppe(
    'Druck und Vorlagen',
    [
      'Welche Drucker findet die Box?',
      'In den „Booth-Einstellungen“ unter „Druck“ im Reiter „Hauptdrucker“ steht bei „Gerät“ jeder Drucker, der in Windows eingerichtet ist. Fehlt deiner, installiere zuerst seinen Treiber und schalte ihn ein. Druckt die Box nicht, prüfe Strom und Kabel und schalte den Drucker aus und ein. Ist das Papier leer, leg nach; bei Papierstau zieh das Blatt gerade heraus. Druck danach mit „Testseite“ ein Probeblatt.',
    ],
    [
      'Wie viele Vorlagen sind dabei?',
      'Unter „Gestalten“ und „Vorlagen“ suchst du die Druckvorlage aus. In der „Bibliothek“ stehen mehr als 300, zu jedem Anlass eigene. Der „Startbildschirm“ bringt zu jedem Anlass seine Vorlage mit. Name und Datum der Feier trägt die Box selbst ein, dein Logo kommt unter „Marke & Logo“ dazu.',
    ],
    [
      'Wie drucke ich zwei Streifen auf ein Blatt?',
      'In den „Booth-Einstellungen“ unter „Druck“ im Reiter „Zweitdrucker“ tippst du auf „Alle zeigen“ und schaltest „Zwei Streifen pro Blatt“ ein. Der Streifen kommt dann doppelt auf ein Blatt 10 × 15, das du in der Mitte teilst. „Schnittlinie“ druckt die Linie dafür mit.',
    ],
    [
      'Kann ich begrenzen, wie viel gedruckt wird?',
      'In den „Booth-Einstellungen“ unter „Druck“ im Reiter „Ausrichtung & Limits“ stehen „Pro Event“ und „Pro Gast“, hinter „Alle zeigen“ auch „Pro Stunde“. Ist eine Grenze erreicht, sagt die Box es dem Gast, und er nimmt sein Bild per QR-Code mit. 0 heißt: keine Grenze.',
    ],
  ),
  gruppe(
    'Gäste und Teilen',
    [
      'Wie bekommen Gäste ihre Bilder?',
      'In den „Booth-Einstellungen“ unter „Ausgabe & Teilen“ im Reiter „Kanäle“ schaltest du die Wege ein, zum Beispiel „QR-Code“, „WhatsApp“, „E-Mail“, „SMS“ und „Drucken“. Nach der Aufnahme scannt der Gast den QR-Code und hat sein Bild auf dem Handy. Ohne Internet muss das Handy im WLAN der Box sein.',
    ],
    [
      'Wie finden Gäste ihre Bilder per Selfie?',
      'In den „Booth-Einstellungen“ unter „Einwilligung & Rechte“ im Reiter „Gäste-Rechte“ tippst du auf „Alle zeigen“ und schaltest „Selfie-Foto-Finder“ ein. Der Gast stimmt zuerst zu und macht dann ein Selfie. Verglichen wird auf seinem eigenen Handy, kein Selfie geht an einen fremden Dienst.',
    ],
    [
      'Können Gäste eigene Fotos dazugeben?',
      'Ja. In den „Booth-Einstellungen“ unter „Ausgabe & Teilen“ im Reiter „Kanäle“ schaltest du „Gäste-Upload“ ein. Die Fotos vom Handy erscheinen dann in der Galerie und auf der Wand, die auf Fernseher oder Beamer läuft.',
    ],
    [
      'Wie lange bleiben die Bilder online?',
      'Unter „Event“ und „Galerie & QR“ stellst du für jede Galerie ein, wie lange ihr Link gültig ist: 7, 30 oder 90 Tage, 1 Jahr oder unbegrenzt. Danach öffnet der Link keine Bilder mehr. Auf der Box bleiben sie, bis du sie löschst. Für das Brautpaar oder die Firma packst du alle auf einen USB-Stick: Unter „Event“ und „Heutiges Projekt“ tippst du an der Feier auf „Fotos ansehen“ und dann auf „USB-Paket für den Kunden“.',
    ],
  ),
  gruppe(
    'Am Eventabend',
    [
      'Die Box reagiert nicht mehr. Was tun?',
      'Öffne am Handy die Fernbedienung (/remote.html) und lade die Box neu. Hilft das nicht, starte den Rechner neu. Nach einem Neustart, auch nach einem Stromausfall, steht wieder das Startbild, wenn in den „Booth-Einstellungen“ unter „System & Diagnose“ „Vollbild beim Start“ an ist. Alle Aufnahmen liegen auf der Box und gehen dabei nicht verloren.',
    ],
    [
      'Das WLAN ist weg. Geht es weiter?',
      'Ja. In den „Booth-Einstellungen“ unter „Ausgabe & Teilen“ im Reiter „Offline“ trägst du bei „Box-WLAN teilen“ den Hotspot des Rechners ein (vorher „Alle zeigen“ antippen): So bekommen Gäste ihre Bilder trotzdem. Aufnahme und Druck laufen ohne Netz weiter, Uploads holt die Box nach.',
    ],
    [
      'Was ist vor und nach der Feier zu tun?',
      'In der „Box-Übersicht“ steht im Reiter „Event-Check“, was noch fehlt, vom Drucker bis zum Speicherplatz. Ein Tipp darauf führt dorthin, wo du es erledigst. Mach danach eine ganze Runde als Gast: Foto, Druck, QR-Code mit dem eigenen Handy. So merkst du auch, ob Papier eingelegt ist und das Licht stimmt. Die Einstellungen kannst du für Gäste sperren, mit einer „Kiosk-PIN“ in den „Booth-Einstellungen“ unter „System & Diagnose“ im Reiter „Kiosk & Konto“. Hast du die PIN vergessen, entfernst du sie dort. Nach der Feier tippst du unter „Event“ und „Heutiges Projekt“ auf „Beenden“. Willst du die Box ausschalten, beendest du zuerst das Programm: Drück die Windows-Taste und wähl am Symbol neben der Uhr „Velmaris beenden“. Dann kannst du den Rechner herunterfahren.',
    ],
    [
      'Ein Gast möchte sein Bild löschen lassen. Wie geht das?',
      'Öffne an der Box die Galerie (/gallery.html) und tippe am Bild auf den Papierkorb. Es verschwindet auch von der Wand. Ist die Feier schon vorbei, findest du ihre Bilder unter /admin.html im Bereich „Galerie“. Ein Abzug, der schon gedruckt ist, bleibt natürlich beim Gast. Mehr zum Datenschutz steht im „Wiki“.',
    ],
  ),
  gruppe(
    'Abo und Abrechnung',
    [
      'Was kostet velmaris?',
      `Im Konto und auf der Seite /preise siehst du deinen Preis. Jede Box kostet ${eur(BASIS_PREIS)} im Monat, Zusatzmodule kommen einzeln dazu. Wer jährlich zahlt, bezahlt ${JAHR_FAKTOR} Monate und nutzt 12. Alle Preise sind netto.`,
    ],
    [
      'Kann ich monatlich kündigen?',
      'Ja, im Konto. Den Weg dorthin zeigt im Menü ganz unten „Cockpit“. Das Abo läuft von Monat zu Monat und endet zum Monatsende. Wer jährlich zahlt, nutzt das bezahlte Jahr bis zum Schluss.',
    ],
    [
      'Was kostet eine zweite Box?',
      `Den Preis für mehrere Boxen rechnet die Seite /preise aus. Jede weitere Box kostet wieder ${eur(BASIS_PREIS)} im Monat. Zusatzmodule bezahlst du nur einmal, sie gelten für alle Boxen deines Kontos.`,
    ],
    [
      'Kann ich Module später ändern?',
      'Ja, jederzeit im Konto. Den Weg dorthin zeigt im Menü ganz unten „Cockpit“. Du nimmst ein Modul dazu oder gibst es zurück. Die Änderung gilt ab der nächsten Abrechnung.',
    ],
  ),
];

/**
 * Shared by finding and by cutting up, so that both look for the same text: spaces at the ends and
 * upper case do not count, spaces inside do. " QR-Code " becomes "qr-code".
 */
const gesucht = (suche: string) => suche.trim().toLowerCase();

/**
 * The articles that hold a text just as it was typed, in their groups. Only when none does, its words may
 * stand apart, and long ones may be mistyped.
 */
export function hilfeFinden(gruppen: readonly Hilfegruppe[], suche: string): Hilfegruppe[] {
  // Keeps the articles that pass a test, then drops groups left without any, so no heading stands
  // alone. It builds new groups but hands on the same article objects, which the lookup by
  // identity at the end depends on. The groups passed in stay unchanged.
  const mit = (passt: (artikel: Hilfeartikel) => boolean) =>
    gruppen
      .map(({ name, artikel }) => ({ name, artikel: artikel.filter(passt) }))
      .filter(({ artikel }) => artikel.length > 0);
  // An empty search, or one of spaces only, is contained in every text, so all groups that have
  // articles come back. Question and answer are joined with a space, so the last word of one and
  // the first of the other do not run together.
  const genau = mit(({ q, a }) => `${q} ${a}`.toLowerCase().includes(gesucht(suche)));
  // The looser search runs only when the exact one found nothing, so a precise hit is not buried
  // among approximate ones. A search from which `worte` takes no words ends here too, with an
  // empty list.
  if (genau.length > 0 || worte(suche).length === 0) return genau;
  // The groups are flattened for the search, and each entry carries its article along, so that a
  // hit leads back to the original object. Question and answer go through `norm` separately and
  // stay apart as `_t` and `_x`.
  const durchsuchbar = gruppen
    .flatMap(({ artikel }) => artikel)
    .map((artikel) => ({ artikel, _t: norm(artikel.q), _x: norm(artikel.a) }));
  // A set of the article objects themselves, not of their texts. The order in which `treffer`
  // gives its hits is lost here.
  const gemeint = new Set(treffer(durchsuchbar, suche).map(({ artikel }) => artikel));
  // Going through the groups once more puts the hits back under their headings, in the order of
  // the table.
  return mit((artikel) => gemeint.has(artikel));
}

/** A text in pieces, of which every second one is what was searched. */
export function zerlegen(text: string, suche: string): string[] {
  // Cleaned the same way as in `hilfeFinden`. An article found there only by its separate words
  // may not hold this text as a whole; it then comes back in one piece, with nothing to mark.
  const wort = gesucht(suche);
  // Needed for the loop to end: an empty text is found at every position, so `ab` would never move
  // on.
  if (!wort) return [text];
  const teile: string[] = [];
  // Searched in lower case but cut from the original, so the pieces keep their spelling. This
  // relies on lower-casing not changing the length, which holds for German letters, ß included;
  // otherwise the positions would shift.
  const klein = text.toLowerCase();
  let ab = 0;
  // Each round searches on from the end of the last hit, so hits do not overlap: "aa" in "aaa"
  // gives "", "aa", "a".
  for (let bei = klein.indexOf(wort); bei >= 0; bei = klein.indexOf(wort, ab)) {
    // Two pieces at a time, first the text before the hit and then the hit. The first may be
    // empty, and must be added even so, because it keeps the hits at the odd positions.
    teile.push(text.slice(ab, bei), text.slice(bei, bei + wort.length));
    ab = bei + wort.length;
  }
  // The rest is added even when empty, so the number of pieces is odd and joining them gives the
  // text again. "Foto und Fotobox" searched for "foto" becomes "", "Foto", " und ", "Foto", "box".
  return [...teile, text.slice(ab)];
}

/**
 * Counts articles, not groups: 24 for the full list, fewer for a search result, and 0 when nothing
 * was found.
 */
export const hilfezahl = (gruppen: readonly Hilfegruppe[]): number =>
  gruppen.reduce((summe, { artikel }) => summe + artikel.length, 0);
