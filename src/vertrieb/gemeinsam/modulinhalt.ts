/** What the page of each module says and shows. Name, price and icon stand in `daten.ts`. */
import type { Bildangabe } from './bildangabe.ts';

/**
 * The smallest unit of the page texts, used for steps, for things worth knowing and, with a label
 * added, for examples of use. `p` builds it, so the table below hardly ever spells out the field
 * names.
 */
interface Punkt {
  titel: string;
  text: string;
}

/**
 * The texts and pictures of one module page. Required fields are filled for all modules; the
 * optional ones belong to parts that only some pages have, so code that reads them has to cope
 * with their absence. Several optional fields belong together, such as `fragenTitel` with
 * `fragen`, but the type does not enforce that. Everything is read-only down to the single entries
 * of the lists, though not the fields inside a point or a picture.
 */
export interface Modulinhalt {
  /**
   * The main heading is a sentence of its own and not the module's name, which `daten.ts` holds.
   * Renaming a module there leaves this untouched, so check whether the wording here still fits.
   */
  h1: string;
  /**
   * One to three sentences of plain text. The `claim` in `daten.ts` is a separate, shorter text
   * for the same module; neither is derived from the other, so a changed promise has to be changed
   * in both.
   */
  lead: string;
  /**
   * Exactly three, fixed by the tuple type: a missing or a fourth one does not compile. Numbers in
   * them are plain text. The "5 Aufnahmearten", "8 Wege zum Gast" and "82 Druckvorlagen" of
   * `fotobox` match `GERUEST` today but do not follow it, so a change of the counts in `daten.ts`
   * has to be repeated here.
   */
  marken: readonly [string, string, string];
  /**
   * A still or a clip: `slow-motion` and `360-booth` open with a clip, the other modules with a
   * photo or a screen. Code that wants the first picture loaded at once should know that
   * `rahmenbild` uses its `sofort` only for stills; a clip keeps its lazy loading and shows its
   * poster.
   */
  heroBild: Bildangabe;
  /** The page carries the demo that can be played. */
  demo?: true;
  /**
   * A second picture beside the opening one. Only `fotobox` has it, where the opening shows guests
   * at the box and this one shows the start screen.
   */
  beleg?: Bildangabe;
  /**
   * Heading for `schritte`. It has to fit what the list holds, since the entries are not steps
   * everywhere: `einwegkamera` titles them "Warum das funktioniert" and lists reasons.
   */
  schritteTitel: string;
  /**
   * Three entries for each module except `einwegkamera`, which has four, so a layout must not
   * count on three. Where they describe a procedure, the order of the list is the order of the
   * actions, as with "Code scannen", "Knipsen" and "Teilen".
   */
  schritte: readonly Punkt[];
  /**
   * A word for what one entry of `schritte` is, where it is not a step. Only `einwegkamera` sets
   * it, to "Grund", because its four entries are arguments without an order. Anyone adding reasons
   * to another module needs this field as well as a fitting `schritteTitel`.
   */
  schrittMarke?: string;
  /**
   * Opens the part that goes deeper, together with the two fields below. All three are required,
   * so each module has this part, and none of them may be left out when a module is added.
   */
  tiefeTitel: string;
  /**
   * A sentence or more between the heading and the list. It carries the general promise, while
   * `tiefePunkte` holds the single facts behind it, so the two should be changed together.
   */
  tiefeLead: string;
  /**
   * Short phrases without a full stop, four for each module and five for `einwegkamera`. There
   * they continue one another: three of them begin with "Oder" and make sense only after the one
   * before, so that list cannot be sorted or shortened from the front.
   */
  tiefePunkte: readonly string[];
  /**
   * Set together with `fragen`; a heading without questions, or questions without a heading, would
   * still compile. Only `einwegkamera` has the pair.
   */
  fragenTitel?: string;
  /**
   * Questions about this one module, unlike the general ones in `hilfe.ts`. The field names differ
   * too: the question is `f` here and `q` there, so these entries cannot be handed to
   * `hilfeFinden` as they are.
   */
  fragen?: readonly { f: string; a: string }[];
  /**
   * Practical advice, four points for each module except `einwegkamera`, which gives an empty list
   * because it answers questions instead. The field is required, so "none" is written as `[]`. An
   * empty array counts as true in a condition, so a page that wants to leave the part out has to
   * ask for the length.
   */
  wissen: readonly Punkt[];
  /**
   * One or two examples of use, left out altogether by `fotobox`, `web-kamera` and `vermietung`.
   * `marke` is a label to be read, written in capitals, and not a slug: "MESSE" and "FIRMENFEIER"
   * have no counterpart in `ANLAESSE`, so it cannot serve to look up an occasion or its colours.
   * Entries are built by spreading `p(...)` beside `marke`; the two share no field, so neither
   * overwrites the other.
   */
  einsatz?: readonly (Punkt & { marke: string })[];
  /**
   * The call at the end is worded for each module, while the sentence that goes with any of them,
   * `CTA_TEXT`, is kept once outside the table.
   */
  ctaTitel: string;
  /**
   * Small line above `extraTitel`. The capitals are typed into the data, so a new entry has to be
   * written the same way to match the others, and it will stay in capitals wherever it is shown.
   */
  extraEyebrow: string;
  /**
   * Heading for the closing pictures. Like the lead below, it is written for the pictures chosen
   * in `extraBilder`, so exchanging those calls for a look at both texts.
   */
  extraTitel: string;
  /**
   * Describes what the pictures show, in some entries down to their number or their sound:
   * `360-booth` says "Zwei Beispiele ohne Ton", which holds because its list has two clips and
   * `rahmenbild` plays clips muted. Adding a third clip would make the sentence false.
   */
  extraLead: string;
  /**
   * One or two pictures, stills and clips mixed: `fotobox` has a screen followed by a clip. Some
   * files also serve as the opening picture of the same module, usually with another description,
   * so the same `datei` may occur twice on a page and is no key. Clips here take a poster ending
   * in 720, while those in `heroBild` take one ending in 1600.
   */
  extraBilder: readonly Bildangabe[];
}

/**
 * Kept once because it names no module. The length of the trial is part of the sentence and not a
 * number to reckon with, so a change of the terms has to be made in this text.
 */
export const CTA_TEXT = '14 Tage vollständig testen, ohne Kreditkarte.';

/**
 * Shortens the table to heading and text. The order is what tells the two apart, and both are
 * strings, so swapped arguments would compile. Each call makes a new object, which is why
 * `einsatz` can spread it beside a label without touching any other entry.
 */
const p = (titel: string, text: string): Punkt => ({ titel, text });
/**
 * A screenshot, shown whole so that no edge of the screen is cut off. The name gets its prefix and
 * ending here, and `rahmenbild` puts `/assets/` before it: "galerie" becomes `shot-galerie.png`
 * and then `/assets/shot-galerie.png`. The shape is 16-10 unless given; tablet pictures pass "4-5"
 * and phones "hoch". The file has to exist under exactly this name, as nothing here checks it.
 */
const schirm = (name: string, alt: string, v: Bildangabe['v'] = '16-10'): Bildangabe => ({
  datei: `shot-${name}.png`,
  alt,
  art: 'contain',
  v,
});
/**
 * A photo, which fills its frame and may lose its edges, in a fixed 16-9. It lies one folder
 * deeper than the screens, so the path brings `web/` along: "models-1600" becomes
 * `web/foto-models-1600.jpg` and, through `rahmenbild`, `/assets/web/foto-models-1600.jpg`. The
 * width is part of the name and must be passed, since no size is added here.
 */
const foto = (name: string, alt: string): Bildangabe => ({
  datei: `web/foto-${name}.jpg`,
  alt,
  art: 'cover',
  v: '16-9',
});
/**
 * A clip with the still that stands there before it plays. The two paths differ on purpose:
 * `rahmenbild` puts `/assets/web/` before a video but only `/assets/` before a poster, so `web/`
 * may stand in the second alone. "neon" with "fingerrahmen-720" ends up as
 * `/assets/web/video-neon.mp4` and `/assets/web/foto-fingerrahmen-720.jpg`. `art` is left out
 * because only the branch for stills reads it. The poster is a required argument, so no clip goes
 * without one.
 */
const clip = (name: string, poster: string, alt: string, v: Bildangabe['v'] = '16-10') => ({
  video: `video-${name}.mp4`,
  poster: `web/foto-${poster}.jpg`,
  alt,
  v,
});

/**
 * Keyed by module slug, the same 14 as in `TABELLE` of `daten.ts`. The type accepts any string as
 * a key, so the compiler notices neither a missing module nor a misspelt one, and a lookup with an
 * unknown slug gives undefined. A new module therefore needs a row there and an entry here, and a
 * renamed slug has to change in both. Order and neighbours come from `TABELLE`, not from the order
 * here. The values are plain strings without markup, built once when the module loads.
 */
export const INHALT: Readonly<Record<string, Modulinhalt>> = {
  fotobox: {
    h1: 'Die ganze Fotobox in einem Programm',
    lead: 'Aufnehmen, drucken, mitnehmen: Die Gäste bedienen alles selbst, und ihr seht vom Handy aus, ob es läuft.',
    marken: ['5 Aufnahmearten', '8 Wege zum Gast', '82 Druckvorlagen'],
    heroBild: foto('booth-kiosk-1600', 'Drei Gäste vor der Fotobox'),
    beleg: schirm('booth-attract', 'Startbild der Booth', '16-9'),
    schritteTitel: 'Drei Handgriffe bis zum ersten Foto',
    schritte: [
      p(
        'Anschließen',
        'Kamera und Drucker an den Rechner, Programm starten. Die Einrichtung prüft beides.',
      ),
      p('Vorlage wählen', 'Eine der 82 Druckvorlagen nehmen, Namen und Datum eintragen.'),
      p('Feiern lassen', 'Den Vollbildmodus einschalten. Ab hier drücken die Gäste.'),
    ],
    tiefeTitel: 'Gebaut für den Abend, an dem niemand danebensteht',
    tiefeLead:
      'Nach jedem Gast steht die Box wieder am Anfang. Hängt etwas, fängt sie sich selbst.',
    tiefePunkte: [
      'Läuft ohne Internet, auch der Download per QR-Code',
      'Ein Wächter startet das Programm neu, wenn es nicht mehr antwortet',
      'Papier und Speicher melden sich, bevor sie ausgehen',
      'Einstellungen liegen hinter einer PIN',
    ],
    wissen: [
      p(
        'Drucken braucht Windows',
        'Die Treiber der Fotodrucker gibt es vollständig nur dort. Alles andere läuft auch auf macOS.',
      ),
      p(
        'Licht zählt mehr als die Kamera',
        'Ein helles, weiches Licht von vorn macht aus jeder Webcam ein gutes Bild.',
      ),
      p(
        'Ein Testdruck vorher',
        'Papier und Farbband müssen zueinander passen. Ein Probeblatt zeigt es in einer Minute.',
      ),
      p('Je Box eine Lizenz', 'Zusatzmodule gelten dagegen für alle Boxen eures Kontos.'),
    ],
    ctaTitel: 'Stellt sie euch ins Wohnzimmer',
    extraEyebrow: 'AUS DEM PROGRAMM',
    extraTitel: 'Gestalten und ausprobieren',
    extraLead: 'Der Druck-Editor läuft im Browser, auf der Box oder im Büro.',
    extraBilder: [
      schirm('editor-vorlage', 'Druck-Editor mit einer Hochzeitsvorlage'),
      clip('spiegelbox', 'booth-kiosk-720', 'Gäste tanzen vor der Kamera'),
    ],
  },
  'foto-wall': {
    h1: 'Eben gelacht, jetzt an der Wand',
    lead: 'Jedes Foto steht Sekunden nach dem Auslösen auf Beamer oder Fernseher. Wer vorbeigeht, bleibt stehen.',
    marken: ['Beamer und Fernseher', 'Ohne Zusatzgerät', 'Mit Freigabe'],
    heroBild: schirm('mosaik', 'Mosaik-Wand mit den Fotos des Abends', '16-9'),
    schritteTitel: 'In zwei Minuten an der Wand',
    schritte: [
      p(
        'Adresse öffnen',
        'Am Fernseher oder am Rechner des Beamers die Adresse der Wand aufrufen.',
      ),
      p('Aussehen wählen', 'Raster, Mosaik oder einzelne Bilder, in den Farben eurer Feier.'),
      p('Laufen lassen', 'Neue Fotos kommen von selbst dazu und leuchten kurz auf.'),
    ],
    tiefeTitel: 'Auf der Wand steht, was dort stehen soll',
    tiefeLead:
      'Die Regie liegt auf eurem Handy. Ein Bild, das nicht für alle gedacht war, ist mit einem Tippen weg.',
    tiefePunkte: [
      'Bilder erst nach Freigabe zeigen, wenn ihr das wollt',
      'Euer Logo oder ein Sponsor zwischen den Fotos',
      'Ein Laufband mit eurem eigenen Text',
      'Ein QR-Code auf der Wand lädt zum Mitmachen ein',
    ],
    wissen: [
      p('Dasselbe Netz', 'Wand und Box müssen im selben WLAN sein. Das der Box genügt.'),
      p(
        'Ältere Fernseher',
        'Der Browser im Gerät zeigt eine einfachere Fassung. Ein kleiner Rechner daran zeigt alles.',
      ),
      p('Abstand', 'Ab fünf Metern lieber weniger, größere Bilder.'),
      p('Ruhe zum Essen', 'Die Wand lässt sich anhalten. Das letzte Bild bleibt stehen.'),
    ],
    einsatz: [
      {
        marke: 'HOCHZEIT',
        ...p(
          'Neben der Tanzfläche',
          'Die Großeltern sehen vom Tisch aus, was an der Box passiert.',
        ),
      },
      { marke: 'MESSE', ...p('Über dem Stand', 'Zwischen den Gesichtern läuft euer Logo.') },
    ],
    ctaTitel: 'Macht aus einer Wand die Bühne',
    extraEyebrow: 'REGIE',
    extraTitel: 'Vom Handy gesteuert',
    extraLead: 'Tempo, Favoriten und Sponsoren, während die Wand läuft.',
    extraBilder: [schirm('konsole', 'Modul-Konsole mit der Foto-Wall')],
  },
  'foto-finder': {
    h1: 'Ein Selfie findet alle eigenen Bilder',
    lead: 'Bei 600 Fotos sucht niemand lange. Der Gast macht ein Selfie und sieht nur die, auf denen er selbst ist.',
    marken: ['Ohne App', 'Ohne Dienst im Netz', 'Nur mit Einwilligung'],
    heroBild: schirm('galerie', 'Galerie auf dem Tablet', '4-5'),
    schritteTitel: 'So findet ein Gast seine Bilder',
    schritte: [
      p('Zustimmen', 'Vor der Suche steht in zwei Sätzen, was mit dem Selfie geschieht.'),
      p('Selfie machen', 'Ein Bild von vorn genügt, auch am nächsten Morgen.'),
      p('Mitnehmen', 'Die Treffer speichert er gleich auf dem Handy.'),
    ],
    tiefeTitel: 'Gesichter bleiben auf der Feier',
    tiefeLead:
      'Verglichen wird auf dem Handy des Gastes oder auf der Box. Kein Dienst im Netz bekommt ein Gesicht zu sehen.',
    tiefePunkte: [
      'Das Selfie wird nicht zu den Fotos gelegt',
      'Merkmale der Gesichter werden nicht gespeichert',
      'Gesucht wird erst, wenn der Gast zugestimmt hat',
      'Funktioniert im WLAN der Box ohne Internet',
    ],
    wissen: [
      p(
        'Kein Treffer ist möglich',
        'Masken, Sonnenbrillen und Profile machen es schwer. Ein zweites Selfie hilft oft.',
      ),
      p(
        'Einwilligung gehört dazu',
        'Merkmale von Gesichtern sind besonders geschützt. Die Box fragt jeden Gast.',
      ),
      p('Der Rechner braucht Luft', 'Die Fotos werden in ruhigen Minuten vorbereitet.'),
      p('Auch später', 'Die Suche bleibt, solange die Galerie offen ist.'),
    ],
    einsatz: [
      {
        marke: 'ABIBALL',
        ...p('300 Gäste, 900 Bilder', 'Jeder nimmt in einer Minute seine zwölf mit.'),
      },
      {
        marke: 'FIRMENFEIER',
        ...p('Diskret', 'Niemand muss durch die Bilder der Kollegen blättern.'),
      },
    ],
    ctaTitel: 'Sucht euch einmal selbst',
    extraEyebrow: 'AUF DEM HANDY',
    extraTitel: 'Dieselbe Galerie, nur kürzer',
    extraLead: 'Der Finder ist ein Knopf in der Galerie.',
    extraBilder: [schirm('galerie', 'Galerie mit allen Bildern des Abends', '4-5')],
  },
  galerie: {
    h1: 'Scannen, und das Foto ist auf dem Handy',
    lead: 'Nach jeder Aufnahme zeigt die Box einen Code. Am Ende steht der ganze Abend unter einer Adresse.',
    marken: ['QR-Code', 'Ganzes Album als Datei', 'Mit Ablaufdatum'],
    heroBild: schirm('galerie', 'Galerie mit den Bildern des Abends', '4-5'),
    schritteTitel: 'Vom Bildschirm in die Tasche',
    schritte: [
      p('Code zeigen', 'Er steht neben dem Ergebnis, groß genug für die zweite Reihe.'),
      p('Bild öffnen', 'Die Seite lädt im WLAN der Box und braucht keine App.'),
      p('Album teilen', 'Am Morgen danach schickt ihr eine Adresse an alle.'),
    ],
    tiefeTitel: 'Eure Galerie, nicht unsere',
    tiefeLead:
      'Farben, Logo und Reihenfolge stellt ihr ein. Die Gäste sehen eure Marke und ihre Bilder.',
    tiefePunkte: [
      'Zugang für alle, mit Code oder nur für das Paar',
      'Einzelne Bilder ausblenden, ohne sie zu löschen',
      'Alles auf einmal laden, auch bei tausend Bildern',
      'Nach der Frist schließt sie von selbst',
    ],
    wissen: [
      p(
        'Ohne Internet',
        'Im WLAN der Box geht es immer. Von zu Hause erst, wenn die Galerie online ist.',
      ),
      p('Speicher', 'Ein Abend braucht zwei bis fünf Gigabyte.'),
      p('Wer darf was sehen', 'Legt es vor der Feier fest und sagt es den Gastgebern.'),
      p('Adresse aufschreiben', 'Ein Kärtchen auf jedem Tisch wirkt besser als jede Durchsage.'),
    ],
    einsatz: [
      {
        marke: 'HOCHZEIT',
        ...p(
          'Für die, die früh gehen mussten',
          'Oma sieht am Sonntag, wie es nach zehn weiterging.',
        ),
      },
    ],
    ctaTitel: 'Schickt die erste Galerie noch diese Woche',
    extraEyebrow: 'KONSOLE',
    extraTitel: 'Im Blick behalten',
    extraLead: 'Ihr seht, wie oft eine Galerie geöffnet wurde.',
    extraBilder: [schirm('konsole', 'Konsole der Galerie')],
  },
  gaestebuch: {
    h1: 'Ein Gästebuch, in das wirklich alle schreiben',
    lead: 'Grüße vom eigenen Handy oder vom Tablet neben der Box. Sie hängen sofort als Zettel an der Wand.',
    marken: ['Ohne Anmeldung', 'Live auf der Wand', 'Zum Behalten'],
    heroBild: schirm('mosaik', 'Wand mit den Bildern der Gäste', '16-9'),
    schritteTitel: 'So kommt ein Gruß an die Wand',
    schritte: [
      p('Schreiben', 'Ein paar Worte, ein Name, fertig.'),
      p('Lesen', 'Der Zettel hängt sofort da, für alle im Saal und auf jedem Handy.'),
      p('Aufheben', 'Nach der Feier steht alles zusammen auf einer Seite.'),
    ],
    tiefeTitel: 'Kein leeres Buch neben der Garderobe',
    tiefeLead:
      'Wer eben ein Foto gemacht hat, schreibt gern noch einen Satz. Stellt das Tablet daneben.',
    tiefePunkte: [
      'Auf Deutsch und Englisch',
      'Auch als versiegelter Gruß mit Foto oder Stimme',
      'Von jedem Handy, ohne Anmeldung',
      'Unerwünschtes nehmt ihr an der Box mit einem Tippen ab',
    ],
    wissen: [
      p(
        'Ein Vorschlag hilft',
        'Stellt eine Frage: „Was wünscht ihr den beiden?“ bringt mehr als ein leeres Feld.',
      ),
      p(
        'Platz an der Wand',
        'Kurze Grüße liest man im Vorbeigehen. Die langen liest das Paar am nächsten Tag.',
      ),
      p('Namen sind freiwillig', 'Manche Grüße sind ohne schöner.'),
      p('Danach mitnehmen', 'Die Seite lässt sich drucken und binden.'),
    ],
    einsatz: [
      {
        marke: 'HOCHZEIT',
        ...p('Zum ersten Hochzeitstag', 'Das Paar liest sie noch einmal, Zettel für Zettel.'),
      },
    ],
    ctaTitel: 'Lasst die Gäste reden',
    extraEyebrow: 'NACH DER FEIER',
    extraTitel: 'Alles zusammen',
    extraLead: 'Bilder und Grüße stehen nebeneinander.',
    extraBilder: [schirm('galerie', 'Galerie mit Grüßen', '4-5')],
  },
  'web-kamera': {
    h1: 'Eine Fotobox, die nur eine Adresse braucht',
    lead: 'Gäste öffnen eine Seite, machen ein Sofortbild und sehen es in der Galerie der Feier. Ohne Gerät, ohne App.',
    marken: ['Jedes Handy', 'Kein Aufbau', 'Im Stil der Feier'],
    heroBild: schirm('webkamera', 'Sofortbild-Kamera im Browser', '16-9'),
    schritteTitel: 'Sofortbild in drei Schritten',
    schritte: [
      p('Code scannen', 'Er steht auf dem Tisch oder in der Einladung.'),
      p('Knipsen', 'Filter wählen, auslösen, das Bild schiebt sich heraus.'),
      p('Teilen', 'Es landet in der Galerie und auf der Foto-Wall.'),
    ],
    tiefeTitel: 'Für die Ecken, in die keine Box passt',
    tiefeLead:
      'Im Garten, im Bus, beim Polterabend. Überall dort, wo Handys sind, ist die Kamera schon da.',
    tiefePunkte: [
      'Läuft neben der großen Box oder allein',
      'Rahmen und Farben kommen von eurer Feier',
      'Bilder erscheinen erst nach Freigabe, wenn ihr wollt',
      'Was ohne Netz entsteht, kommt später an',
    ],
    wissen: [
      p(
        'Kamera erlauben',
        'Das Handy fragt beim ersten Mal. Ein Satz auf dem Kärtchen nimmt die Scheu.',
      ),
      p('Kein Druck vor Ort', 'Gedruckt wird nur, wenn eine Box mit Drucker dabei ist.'),
      p(
        'Sichere Adresse',
        'Kameras öffnen nur Seiten mit Schloss. Die Box bringt eines mit, oder ihr nehmt eure Webadresse.',
      ),
      p('Bildqualität', 'Sie ist so gut wie das Handy des Gastes.'),
    ],
    ctaTitel: 'Probiert es mit dem eigenen Handy',
    extraEyebrow: 'IM BROWSER',
    extraTitel: 'So sieht es aus',
    extraLead: 'Die Kamera mit Auslöser und Filtern.',
    extraBilder: [schirm('webkamera', 'Auslöser und Filter', '16-9')],
  },
  einwegkamera: {
    h1: '24 Aufnahmen und kein Blick zurück',
    lead: 'Das Handy wird zur Einwegkamera: begrenzter Film, keine Vorschau, entwickelt wird am Morgen danach.',
    marken: ['12, 24 oder 36', 'Keine Vorschau', 'Kein Löschen'],
    heroBild: schirm('iphone-fernbedienung', 'Die Box auf dem Handy', 'hoch'),
    demo: true,
    schritteTitel: 'Warum das funktioniert',
    schrittMarke: 'Grund',
    schritte: [
      p('Weniger Bilder, bessere Bilder', 'Wer nur 24 hat, wartet auf den Moment.'),
      p(
        'Niemand schaut aufs Handy',
        'Es gibt nichts zu sehen. Also schauen alle wieder nach vorn.',
      ),
      p('Der Morgen danach', 'Zum Frühstück kommen die Bilder, die keiner kannte.'),
      p('Jeder ist Fotograf', '40 Gäste mit 24 Aufnahmen sehen mehr als einer mit tausend.'),
    ],
    tiefeTitel: 'Der Film gehört euch',
    tiefeLead:
      'Ihr legt fest, wie lang er ist und wann entwickelt wird. Bis dahin sieht ihn niemand.',
    tiefePunkte: [
      'Filme mit 12, 24 oder 36 Aufnahmen',
      'Entwickelt sofort nach der Aufnahme',
      'Oder um Mitternacht, als Überraschung an der Wand',
      'Oder am Tag danach, zum Frühstück',
      'Oder von Hand, wenn alle am Tisch sitzen',
    ],
    fragenTitel: 'Häufige Fragen',
    fragen: [
      { f: 'Brauchen die Gäste eine App?', a: 'Nein. Der Code öffnet die Kamera im Browser.' },
      {
        f: 'Was passiert ohne Netz?',
        a: 'Die Aufnahmen bleiben auf dem Handy und gehen von selbst hinaus, sobald es wieder eine Verbindung hat.',
      },
      {
        f: 'Kann jemand schummeln?',
        a: 'Der Film zählt auf der Box mit. Ein neu geladener Browser bekommt keinen neuen.',
      },
      {
        f: 'Was ist mit peinlichen Bildern?',
        a: 'Ihr seht sie vor allen anderen und könnt einzelne zurückhalten.',
      },
    ],
    wissen: [],
    einsatz: [
      {
        marke: 'HOCHZEIT',
        ...p('Statt Kameras auf den Tischen', 'Nichts einsammeln, nichts zum Entwickeln bringen.'),
      },
    ],
    ctaTitel: 'Legt einen Film ein',
    extraEyebrow: 'AUF DEM HANDY',
    extraTitel: 'Handlich',
    extraLead: 'Alles mit einer Hand.',
    extraBilder: [schirm('iphone-fernbedienung', 'Auslösen mit dem Handy', 'hoch')],
  },
  'event-seiten': {
    h1: 'Jede Feier bekommt ihre eigene kleine Seite',
    lead: 'Eine Adresse mit Titel, Logo und den Bildern des Abends. Hinter einem Passwort, wenn ihr wollt.',
    marken: ['Eigene Adresse', 'Mit Passwort', 'In einer Minute'],
    heroBild: schirm('webkamera', 'Seite einer Feier', '16-9'),
    schritteTitel: 'In einer Minute online',
    schritte: [
      p('Name und Tag', 'Mehr braucht es für den Anfang nicht.'),
      p('Aussuchen', 'Design, Farbe und Logo wählen, die Galerie dazuschalten.'),
      p('Verschicken', 'Als Adresse oder als Code auf der Einladung.'),
    ],
    tiefeTitel: 'Ein Ort statt fünf Adressen',
    tiefeLead:
      'Gäste merken sich eine Sache. Dort sehen sie die Galerie und laden ihre Handybilder hoch.',
    tiefePunkte: [
      'In den Farben der Feier',
      'Mit eurer Überschrift und eurem Logo',
      'Hinter einem Passwort, das nur Gäste kennen',
      'Mit einem letzten Tag, danach ist sie zu',
    ],
    wissen: [
      p('Vorher ausprobieren', 'Öffnet sie einmal mit fremdem Handy.'),
      p(
        'Ein Passwort für alle',
        'Es hält Fremde ab. Geheimes gehört trotzdem nicht auf die Seite.',
      ),
      p('Von unterwegs', 'Außerhalb des Saals braucht die Seite Internet.'),
      p('Kurz halten', 'Drei Sätze liest jeder, zehn keiner.'),
    ],
    einsatz: [
      {
        marke: 'HOCHZEIT',
        ...p('Auf der Einladung', 'Schon Wochen vorher laden Gäste alte Fotos hoch.'),
      },
      {
        marke: 'FIRMENEVENT',
        ...p('Für jede Veranstaltung', 'Dieselbe Vorlage, ein anderer Name.'),
      },
    ],
    ctaTitel: 'Legt eine Seite für eure nächste Feier an',
    extraEyebrow: 'AUF DEM HANDY',
    extraTitel: 'So sehen es die Gäste',
    extraLead: 'Ein Bildschirm, keine Suche.',
    extraBilder: [schirm('webkamera', 'Die Kamera der Feier im Browser', '16-9')],
  },
  slideshow: {
    h1: 'Der Abend läuft von selbst über die Leinwand',
    lead: 'Eine Diashow in voller Größe, die neue Bilder von selbst aufnimmt und nach dem letzten von vorn beginnt.',
    marken: ['Vollbild', 'Neue Bilder von selbst', 'Mit Übergängen'],
    heroBild: schirm('mosaik', 'Bilder des Abends auf der Leinwand', '16-9'),
    schritteTitel: 'Einschalten genügt',
    schritte: [
      p('Öffnen', 'Die Adresse der Diashow am Rechner des Beamers aufrufen.'),
      p('Vollbild wählen', 'Ein Klick, und das Bild füllt die Leinwand.'),
      p('Vergessen', 'Sie läuft, bis der Beamer ausgeht.'),
    ],
    tiefeTitel: 'Nie dasselbe Bild zweimal hintereinander',
    tiefeLead: 'Die Bilder laufen in der Reihenfolge des Abends. Neue hängen sich hinten an.',
    tiefePunkte: [
      'Ein QR-Code lädt zum Mitmachen ein',
      'Hoch- und Querformat auf einer Leinwand',
      'Mit dem Namen eurer Feier',
      'Kommt das Netz wieder, geht es weiter',
    ],
    wissen: [
      p('Heller Saal', 'Am Nachmittag sieht man auf der Leinwand wenig. Ein Fernseher hilft.'),
      p('Bildschirmschoner aus', 'Sonst gewinnt er nach zehn Minuten.'),
      p('Ton', 'Die Diashow ist stumm. Musik macht euer DJ.'),
      p('Freigabe', 'Stellt ein, ob Bilder sofort oder nach einem Blick erscheinen.'),
    ],
    einsatz: [
      {
        marke: 'WEIHNACHTSFEIER',
        ...p('Zum Essen', 'Bilder vom letzten Jahr, bis die ersten neuen da sind.'),
      },
      {
        marke: 'GEBURTSTAG',
        ...p('Sechzig Jahre in Bildern', 'Erst die alten Fotos, dann die vom Abend.'),
      },
    ],
    ctaTitel: 'Beamer an',
    extraEyebrow: 'LEINWAND',
    extraTitel: 'In voller Größe',
    extraLead: 'Ohne Rand und ohne Menü.',
    extraBilder: [schirm('mosaik', 'Die Leinwand am Abend', '16-9')],
  },
  'effekt-studio': {
    h1: 'Aus dem Foto wird ein Bild',
    lead: 'Gemälde, Comic, Kostüm oder ein anderer Ort: Der Gast wählt, die Box malt, alle staunen.',
    marken: ['Kunststile', 'Kostüme', 'Neuer Hintergrund'],
    heroBild: foto('models-1600', 'Drei Gäste vor dunklem Vorhang'),
    schritteTitel: 'Ein Tippen mehr',
    schritte: [
      p('Foto machen', 'Wie immer. Das Original bleibt.'),
      p('Stil wählen', 'Die Auswahl stellt ihr vorher zusammen.'),
      p('Mitnehmen', 'Beide Bilder liegen in der Galerie, das gemalte ist gekennzeichnet.'),
    ],
    tiefeTitel: 'Manches rechnet die Box, manches ein Bilddienst',
    tiefeLead:
      'Filter, Kostüme und neue Hintergründe laufen ohne Internet. KI-Porträts macht ein Dienst, den ihr selbst wählt.',
    tiefePunkte: [
      'Masken folgen dem Gesicht, auch bei Gruppen',
      'Hintergründe ohne grünes Tuch',
      'Eigene Stile mit Fragen an den Gast',
      'Eine Grenze je Feier hält die Kosten fest',
    ],
    wissen: [
      p('KI-Porträts kosten extra', 'Der Bilddienst rechnet je Bild mit euch ab.'),
      p('Einwilligung', 'Für KI-Porträts verlässt das Foto die Box. Die Box fragt vorher.'),
      p('Wartezeit', 'Ein Porträt dauert eine halbe Minute. Wer geht, findet es auf dem Handy.'),
      p('Guter Rechner', 'Masken in Bewegung brauchen eine ordentliche Grafik.'),
    ],
    einsatz: [
      {
        marke: 'MESSE',
        ...p('Als Superheld vor eurem Produkt', 'Mit Logo am Rand, und jeder zeigt es herum.'),
      },
      { marke: 'GEBURTSTAG', ...p('Einhörner für alle', 'Kinder stehen dreimal an.') },
    ],
    ctaTitel: 'Malt euch einmal selbst',
    extraEyebrow: 'GESTALTEN',
    extraTitel: 'Der Rahmen dazu',
    extraLead: 'Druck und Bildschirm passen zum Bild.',
    extraBilder: [
      schirm('editor-vorlage', 'Druck-Editor'),
      schirm('editor-branding', 'Bildschirm-Designer'),
    ],
  },
  'audio-gaestebuch': {
    h1: 'Ein Gruß, den man hören kann',
    lead: 'Gäste machen ein Foto und sprechen dazu, am Handy oder an einem Tablet. Daraus wird ein kleines Video.',
    marken: ['Bild und Stimme', 'Fünfzehn Sekunden', 'Zum Behalten'],
    heroBild: foto('partydeko-1600', 'Gäste mit Mützen und Gläsern'),
    schritteTitel: 'Sprechen, anhören, abgeben',
    schritte: [
      p('Aufnehmen', 'Ein großer Knopf, eine Uhr, die herunterzählt.'),
      p('Anhören', 'Wer sich verhaspelt, nimmt es noch einmal auf.'),
      p('Aufheben', 'Alle Nachrichten liegen nach der Feier beisammen.'),
    ],
    tiefeTitel: 'Worte, die niemand aufschreiben würde',
    tiefeLead:
      'Gesprochen klingt es anders als geschrieben. Man hört, wer lacht und wer gleich weint.',
    tiefePunkte: [
      'Am Tablet neben der Box oder am eigenen Handy',
      'Foto und Stimme in einem Video',
      'Anhören, bevor es abgegeben wird',
      'Herunterladen als einzelne Dateien',
    ],
    wissen: [
      p('Ein ruhiger Ort', 'Neben dem Lautsprecher hört man nur Musik. Der Flur ist besser.'),
      p('Ein Mikrofon', 'Das der Webcam reicht im ruhigen Raum. Im Saal hilft ein eigenes.'),
      p('Eine Frage stellen', '„Was wünscht ihr ihnen?“ löst die Zunge.'),
      p('Erlaubnis', 'Das Handy fragt nach dem Mikrofon. Ohne geht es mit seiner Videokamera.'),
    ],
    einsatz: [
      {
        marke: 'HOCHZEIT',
        ...p('Für den ersten Jahrestag', 'Fünfzig Stimmen, zwölf Minuten, ein Taschentuch.'),
      },
    ],
    ctaTitel: 'Sprecht die erste Nachricht selbst',
    extraEyebrow: 'AUF DEM HANDY',
    extraTitel: 'Auch aus der Ferne',
    extraLead: 'Wer nicht kommen kann, spricht von zu Hause.',
    extraBilder: [schirm('iphone-fernbedienung', 'Die Box auf dem Handy', 'hoch')],
  },
  'slow-motion': {
    h1: 'Konfetti, Sprung, fliegende Haare',
    lead: 'Ein paar Sekunden in Zeitlupe, wie auf dem roten Teppich. Der Clip ist fertig, bevor das Konfetti liegt.',
    marken: ['Fertiger Clip', 'Mit Musik', 'Per QR aufs Handy'],
    heroBild: clip('paar-props', 'props-glas-1600', 'Zwei Gäste mit Krone und Herzbrille', '16-9'),
    schritteTitel: 'Drei Sekunden, die lange dauern',
    schritte: [
      p('Aufstellen', 'Zwei Schritte vor die Kamera, Konfetti in die Hand.'),
      p('Los', 'Countdown, werfen, springen.'),
      p('Ansehen', 'Die Box dehnt die Aufnahme und zeigt sie gleich danach.'),
    ],
    tiefeTitel: 'Den Schnitt macht die Box',
    tiefeLead:
      'Zwei- bis viermal langsamer, mit Musik, wenn der Gast mag. Der QR-Code steht neben dem fertigen Clip.',
    tiefePunkte: [
      'Kein Programm zum Schneiden nötig',
      'Drei Sekunden Aufnahme genügen',
      'Tempo und Musik wählt der Gast',
      'Der Clip liegt auch in der Galerie',
    ],
    wissen: [
      p(
        'Die Kamera entscheidet',
        'Mit 60 Bildern in der Sekunde wird es weich, mit 30 nur langsam.',
      ),
      p('Viel Licht', 'Zeitlupe braucht doppelt so viel wie ein Foto.'),
      p('Platz nach oben', 'Wer springt, braucht drei Meter Höhe.'),
      p('Besen mitbringen', 'Konfetti ist am nächsten Tag noch da.'),
    ],
    einsatz: [
      {
        marke: 'SILVESTER',
        ...p('Um Mitternacht', 'Wunderkerzen in Zeitlupe, für jeden Gast ein Clip.'),
      },
      { marke: 'FIRMENEVENT', ...p('Auf dem roten Teppich', 'Der Eingang wird zum Auftritt.') },
    ],
    ctaTitel: 'Werft etwas in die Luft',
    extraEyebrow: 'CLIPS',
    extraTitel: 'So sieht das aus',
    extraLead: 'Kurz, weich und ohne Ton in der Vorschau.',
    extraBilder: [
      clip('paar-props', 'props-glas-720', 'Zwei Gäste in Zeitlupe'),
      clip('props', 'tanz-720', 'Drei Gäste mit Einhorn'),
    ],
  },
  vermietung: {
    h1: 'Von der Anfrage bis zur Galerie an einem Ort',
    lead: 'Kunden wählen Tag und Paket und sehen den Preis. Ihr schickt das Angebot mit zwei Klicks.',
    marken: ['Buchungsseite', 'Kalender', 'Angebote'],
    heroBild: schirm('cockpit', 'Cockpit mit der nächsten Feier'),
    schritteTitel: 'Eine Buchung, drei Stationen',
    schritte: [
      p('Anfrage', 'Der Kunde stellt sein Paket zusammen und sieht, was es kostet.'),
      p('Angebot', 'Ihr prüft, ändert den Preis, schickt es ab. Der Kunde nimmt im Browser an.'),
      p('Feier', 'Der Termin steht im Kalender, die Bilder liegen danach auf derselben Seite.'),
    ],
    tiefeTitel: 'Der Preis rechnet sich selbst',
    tiefeLead:
      'Pakete, Extras, Kilometer und Rabatte stehen einmal da. Jede Seite zeigt dieselbe Summe.',
    tiefePunkte: [
      'Ein Tag wird nie zweimal vergeben',
      'Requisiten und Technik mit Bestand',
      'Rabattlinks mit Ablauf und Zähler',
      'Eine eigene Webseite für euren Betrieb',
    ],
    wissen: [
      p('Keine Buchhaltung', 'Rechnungen schreibt weiter euer eigenes Programm.'),
      p(
        'Zahlung',
        'Die Anzahlung läuft per Überweisung. Die Angaben stehen auf der Seite des Kunden.',
      ),
      p(
        'Im Konto',
        'Die Buchungsseite steht im Netz, damit sie auch erreichbar ist, wenn die Box im Schrank steht.',
      ),
      p('Klein anfangen', 'Zwei Pakete genügen für den ersten Monat.'),
    ],
    ctaTitel: 'Nehmt die nächste Anfrage hier an',
    extraEyebrow: 'BÜRO',
    extraTitel: 'Aufträge auf einen Blick',
    extraLead: 'Neu, zugesagt, erledigt.',
    extraBilder: [schirm('systemzentrale', 'Auftragsbrett mit Anfragen und Zusagen')],
  },
  '360-booth': {
    h1: 'Die Gäste in der Mitte, die Kamera fährt',
    lead: 'Auf den Drehteller, vier Sekunden tanzen, fertig ist der Clip von allen Seiten.',
    marken: ['Für Drehteller', 'Fertiger Clip', 'Sofort geteilt'],
    heroBild: clip('spiegelbox', 'booth-kiosk-1600', 'Gäste tanzen vor der Kamera', '16-9'),
    schritteTitel: 'Einmal rundherum',
    schritte: [
      p('Aufsteigen', 'Zwei bis vier Gäste, je nach Teller.'),
      p('Drehen', 'Countdown, dann fährt der Arm.'),
      p('Teilen', 'Der Clip liegt auf dem Handy, bevor die Nächsten stehen.'),
    ],
    tiefeTitel: 'Ihr bringt den Teller, wir den Clip',
    tiefeLead: 'Die Software nimmt auf und macht Zeitlupe und Musik dazu. Euer Logo steht im Bild.',
    tiefePunkte: [
      'Mit jedem Drehteller, der einen Anlauf hat',
      'Schnell, langsam und rückwärts in einem Clip',
      'Euer Name und euer Logo im Clip',
      'Auch ein Video vom Handy am Arm lässt sich einspielen',
    ],
    wissen: [
      p('Drei mal drei Meter', 'Der Arm braucht Platz, und niemand darf hineinlaufen.'),
      p('Jemand daneben', 'Beim Auf- und Absteigen hilft eine Hand. Plant eine Betreuung ein.'),
      p('Licht von allen Seiten', 'Ein Ring am Arm genügt meistens.'),
      p('Versicherung', 'Fragt eure, bevor jemand mit Absätzen hinaufsteigt.'),
    ],
    einsatz: [
      {
        marke: 'SILVESTER',
        ...p('Die längste Schlange des Abends', 'Stellt den Teller dorthin, wo man zusehen kann.'),
      },
    ],
    ctaTitel: 'Dreht eine Runde',
    extraEyebrow: 'CLIPS',
    extraTitel: 'Von allen Seiten',
    extraLead: 'Zwei Beispiele ohne Ton.',
    extraBilder: [
      clip('spiegelbox', 'booth-kiosk-720', 'Drei Gäste auf dem Teller'),
      clip('neon', 'fingerrahmen-720', 'Zwei Gäste mit Wunderkerze'),
    ],
  },
};
