/*
 * Keeps the operator's settings screen in one table and derives two views from it when the module
 * loads. BEREICHE holds what a page draws, without the targets; ZIELE maps a row's full id to the
 * setting behind it. Both join the same area, card and row segments with dots, so an id read from
 * one can be looked up in the other. Rows lacking a target add no entry to ZIELE, and a lookup for
 * them gives undefined although the type promises a Ziel. zeilen() walks BEREICHE afresh on each
 * call and returns new flat objects in screen order.
 */
import { text, worte } from '../../gemeinsam/pruefen.ts';
import {
  anteil,
  DREHUNG,
  drucker,
  EIGENES_BILD,
  freistellung,
  gemerkt,
  HINWEIS,
  KAMERA,
  MOSAIK,
  RASTER,
  wahl,
  type Ziel,
} from './ziele.ts';

/**
 * What a row of the settings screen is: a switch, a text, a counter, a slider in per cent, a choice,
 * a button, or something that the box fills in.
 */
export type Zeilentyp = 'tg' | 'tx' | 'num' | 'rng' | 'sel' | 'act' | 'inf';

/**
 * One row as a page gets it, without its target, which is found through ZIELE[id]. The row
 * 'blitz-ausloesen' in card 'geraet' of area 'kamera' gets the id 'kamera.geraet.blitz-ausloesen',
 * and ZIELE leads from there to 'kamera.blitz'. Don't take an id apart at its dots: the row
 * segment 'eigene-domain.inf' has one of its own, so that id has four parts. Labels don't identify
 * a row, as 'Im Editor öffnen' stands in several cards. Nor does a target: 'teilen.bleibtSekunden'
 * belongs to a row in 'aufnahme-ablauf' and to another in 'ausgabe-teilen', so going back from
 * setting to row is ambiguous.
 */
export interface Zeile {
  label: string;
  typ: Zeilentyp;
  /** Area, card and row, joined by dots. Stored values stand under it: it never changes. */
  id: string;
}

/**
 * A titled group of rows in table order. Its id is the bare card segment, while the ids of its
 * rows already carry area and card in front. The bare id is unique only within its area: 'marke'
 * is a card of both 'design-white-label' and 'editor', and their 'eigenes-logo' rows differ only
 * by the area prefix. Whatever keys cards across the whole screen therefore has to add the area's
 * id. Two rows with the same segment in one card would share an id, and Object.fromEntries would
 * keep just the later target in ZIELE.
 */
export interface Karte {
  name: string;
  zeilen: Zeile[];
  id: string;
}

/**
 * One area of the screen, built once at load and shared by all importers. Its arrays are ordinary
 * mutable ones, so sorting or filtering in place would alter the screen for everyone else; work on
 * a copy, or on the result of zeilen(), whose row objects are new. The number comes from the place
 * in the table (index 0 becomes 1, so 'druck' in fourth place is 4) and shifts when an area is
 * inserted before it. Anything that must outlast such a change should hold on to the id instead.
 */
export interface Bereich {
  /** Position, counted from 1. */
  nr: number;
  /**
   * Title for display, written apart from the id so that it can be reworded without moving stored
   * values. zeilen() hands out this text as `bereich`, and the card's title as `karte`, so a row
   * of the print limits arrives with 'Druck' and 'LIMITS'. Code that compares those two fields
   * depends on the wording; the row's id does not.
   */
  name: string;
  /** Short text beside the title, or empty. */
  marke: string;
  /**
   * A key that is passed through from the table unchanged. It is typed as a plain string, so the
   * type check won't catch a misspelt one, and it need not match the area's id: 'kamera' uses
   * 'foto' and 'editor' uses 'vorlage'.
   */
  icon: string;
  /** Card i stands under tab i; the last tab takes all that are left. */
  tabs: string[];
  /**
   * The order counts, because cards are tied to tabs by position alone and carry no tab name.
   * 'druck' has three tabs and four cards: 'hauptdrucker' and 'zweitdrucker' take the first two
   * tabs, while 'ausrichtung' and 'limits' share the third. In 'effekte-freistellung', with two
   * tabs for three cards, 'freistellung' and 'hintergruende' both fall under 'Hintergrund'. A card
   * inserted in the middle pushes the later ones along by a tab, so the tab titles have to be
   * checked along with it. Row ids are unaffected by such a move, as long as the card stays in its
   * area.
   */
  karten: Karte[];
  /**
   * First segment of the ids of all rows in this area. BEREICHE and ZIELE each build those ids
   * from the table on their own, so a change to the joining in one must be made in the other, or
   * lookups miss. Some full ids are also spelled out as strings elsewhere: geheimnisse.ts blanks
   * the rows 'system-diagnose.fernsteuerung.api-passwort', 'system-diagnose.kiosk-konto.kiosk-pin'
   * and 'ausgabe-teilen.offline.wlan-passwort' by exact match and passes over an id that it
   * doesn't find in the record. Renaming an area, card or row on such a path means changing those
   * strings as well.
   */
  id: string;
}

/**
 * The screen in its order. The last column leads from a row to the setting that it shows; several rows
 * may lead to one. Buttons and what the box fills in have none.
 */
type Spalten<T extends unknown[]> = readonly [id: string, name: string, ...mehr: T];

// biome-ignore format: reads as a table
const TABELLE: readonly Spalten<[
  marke: string,
  icon: string,
  tabs: readonly string[],
  karten: readonly Spalten<[readonly (readonly [id: string, typ: Zeilentyp, label: string, ziel?: Ziel])[]]>[],
]>[] = [
  ['kamera', 'Kamera', '', 'foto', ['Gerät', 'Bild', 'Anbindung'], [
    ['geraet', 'GERÄT', [
      ['aktive-kamera',   'sel', 'Aktive Kamera',  KAMERA],
      ['erkannt',         'inf', 'Erkannt'],
      ['aufloesung',      'inf', 'Auflösung'],
      ['blitz-ausloesen', 'tg',  'Blitz auslösen', 'kamera.blitz'],
      ['ringlicht',       'sel', 'Ringlicht',      'kamera.ringlicht'],
      ['testaufnahme',    'act', 'Testaufnahme'],
    ]],
    ['bild', 'BILD', [
      ['vorschau-spiegeln',                   'tg',  'Vorschau spiegeln',                   'vorschau.spiegeln'],
      ['vorschau-drehen',                     'sel', 'Vorschau drehen',                     DREHUNG],
      ['auf-vorlagen-ausschnitt-zuschneiden', 'tg',  'Auf Vorlagen-Ausschnitt zuschneiden', 'kamera.zuschneiden'],
      ['webcam-qualitaet',                    'rng', 'Webcam-Qualität',                     'kamera.qualitaet'],
      ['weisser-blitz-bildschirm',            'tg',  'Weißer Blitz-Bildschirm',             'kamera.blitzBildschirm'],
      ['iso',                                 'tx',  'ISO',                                 'kamera.profil.foto.iso'],
      ['blende',                              'tx',  'Blende',                              'kamera.profil.foto.blende'],
      ['belichtungszeit',                     'tx',  'Belichtungszeit',                     'kamera.profil.foto.zeit'],
    ]],
    ['anbindung', 'ANBINDUNG', [
      ['direkte-anbindung-tethering', 'tg',  'Direkte Anbindung (Tethering)', 'kamera.tethering'],
      ['hotfolder-ueberwachen',       'tg',  'Hotfolder überwachen',          'hotfolder.enabled'],
      ['hotfolder',                   'tx',  'Hotfolder',                     'hotfolder.pfad'],
      ['webcams-zulassen',            'tg',  'Webcams zulassen',              'kamera.webcamsZulassen'],
      ['ndi-quellen-zulassen',        'tg',  'NDI-Quellen zulassen',          'kamera.ndiZulassen'],
      ['verbindung-pruefen',          'act', 'Verbindung prüfen'],
    ]],
  ]],
  ['aufnahme-ablauf', 'Aufnahme & Ablauf', '', 'streifen', ['Ablauf', 'Live-Ansicht', 'Bewegung'], [
    ['ablauf', 'ABLAUF', [
      ['countdown',                    'num', 'Countdown',                                  'countdown'],
      ['bilder-pro-sitzung',           'num', 'Bilder pro Sitzung',                         'ablauf.bilderProSitzung'],
      ['kamera-automatisch-ausloesen', 'tg',  'Kamera automatisch auslösen',                'ablauf.autoAusloesen'],
      ['abbrechen-knopf',              'tg',  'Abbrechen-Knopf',                            'ablauf.abbrechenKnopf'],
      ['teilen-bildschirm-bleibt',     'num', 'Teilen-Bildschirm bleibt',                   'teilen.bleibtSekunden'],
      ['gast-waehlt-den-look',         'sel', 'Gast wählt den Look',                        wahl('ablauf.lookWahl', { 'Nach dem Foto': 'nachher', 'Vor dem Foto': 'vorher', 'Gar nicht': 'aus' })],
      ['look-ab-werk',                 'sel', 'Look ab Werk',                               'ablauf.look'],
      ['sprachwahl-zeigen',            'tg',  'Sprachwahl DE/EN an der Box',                'ablauf.sprachwahl'],
      ['vollbild-taste-zeigen',        'tg',  'Vollbild-Taste an der Box',                  'ablauf.vollbildKnopf'],
      ['design-der-gaesteseite',       'sel', 'Design der Gästeseite',                      wahl('gaststil', { Klassisch: 'klassisch', Live: 'live', Neutral: 'neutral', Papier: 'papier' })],
      ['weg-ins-menue',                'sel', 'Weg ins Betreiber-Menü',                     wahl('betreiberZugang', { Zahnrad: 'zahnrad', 'Versteckte Geste': 'geste' })],
      ['ohne-betreuer',                'tg',  'Ohne Betreuer (Menü nur mit Geste und PIN)', 'ohneBetreuer.an'],
      ['warnen-ab-blatt',              'num', 'Ohne Betreuer: warnen ab',                   'ohneBetreuer.papierAb'],
      ['warnen-ab-akku',               'num', 'Ohne Betreuer: warnen ab Akku',              'ohneBetreuer.akkuAb'],
      ['rohbilder-behalten',           'tg',  'Rohbilder behalten (zum Neu berechnen)',     'rohBehalten'],
      ['aufnahmearten',                'inf', 'Aufnahmearten'],
    ]],
    ['live-ansicht', 'LIVE-ANSICHT', [
      ['live-ansicht-zeigen', 'tg',  'Live-Ansicht zeigen', 'ablauf.liveAnsicht'],
      ['vorschau-kacheln',    'tg',  'Vorschau-Kacheln',    'ablauf.vorschauKacheln'],
      ['fokus-hinweis',       'tg',  'Fokus-Hinweis',       'ablauf.fokusHinweis'],
      ['countdown-animation', 'sel', 'Countdown-Animation', 'countdownStyle'],
      ['cheese-moment',       'sel', 'Cheese-Moment',       'countdownDesign.cheese'],
    ]],
    ['bewegung', 'BEWEGUNG', [
      ['gif-tempo',   'num', 'GIF-Tempo',   'gif.msProBild'],
      ['boomerang',   'inf', 'Boomerang'],
      ['video',       'inf', 'Video'],
      ['slow-motion', 'inf', 'Slow-Motion'],
    ]],
  ]],
  ['effekte-freistellung', 'Effekte & Freistellung', '', 'effekt', ['Effekte', 'Hintergrund'], [
    ['effekte', 'EFFEKTE', [
      ['effekt-studio',             'tg',  'Effekt-Studio',           'arFilters.studio'],
      ['voreinstellung',            'sel', 'Voreinstellung',          'arFilters.voreinstellung'],
      ['gast-darf-effekt-waehlen',  'tg',  'Gast darf Effekt wählen', 'arFilters.enabled'],
      ['vorschau-erzeugen',         'act', 'Vorschau erzeugen'],
      ['hautglaettung',             'tg',  'Hautglättung',            'beauty.enabled'],
      ['staerke-der-hautglaettung', 'rng', 'Stärke der Hautglättung', anteil('beauty.staerke', 60)],
    ]],
    ['freistellung', 'FREISTELLUNG', [
      ['ki-hintergrund',          'tg',  'KI-Hintergrund',          freistellung(true)],
      ['klassischer-greenscreen', 'tg',  'Klassischer Greenscreen', freistellung(false)],
      ['greenscreen-farbe',       'sel', 'Greenscreen-Farbe',       wahl('greenscreen.key', { Grün: '#00c800', Blau: '#0000c8', Magenta: '#c800c8' })],
      ['toleranz',                'rng', 'Toleranz',                'greenscreen.similarity'],
      ['kantenglaettung',         'rng', 'Kantenglättung',          'greenscreen.glaettung'],
    ]],
    ['hintergruende', 'HINTERGRÜNDE', [
      ['aktiver-hintergrund',             'sel', 'Aktiver Hintergrund',            gemerkt('greenscreen.background')],
      ['eigenen-hintergrund-hinzufuegen', 'act', 'Eigenen Hintergrund hinzufügen'],
      ['eigene-bilder',                   'inf', 'Eigene Bilder'],
      ['hintergrund-entfernen',           'act', 'Hintergrund entfernen'],
      ['gast-darf-hintergrund-waehlen',   'tg',  'Gast darf Hintergrund wählen',   'greenscreen.gastWahl'],
      ['nur-eigene-bilder-anbieten',      'tg',  'Nur eigene Bilder anbieten',     'greenscreen.nurEigene'],
    ]],
  ]],
  ['druck', 'Druck', '2 GERÄTE', 'druck', ['Hauptdrucker', 'Zweitdrucker', 'Ausrichtung & Limits'], [
    ['hauptdrucker', 'HAUPTDRUCKER', [
      ['geraet',                'inf', 'Gerät'],
      ['papierformat',          'sel', 'Papierformat',              'druck.papierformat'],
      ['aufloesung',            'sel', 'Auflösung',                 'druck.aufloesung'],
      ['automatisch-drucken',   'tg',  'Automatisch drucken',       'printing'],
      ['drucken-knopf-zeigen',  'tg',  'Drucken-Knopf zeigen',      'offer.print'],
      ['kopien-voreingestellt', 'num', 'Kopien voreingestellt',     'druck.kopien'],
      ['qr-zum-eigenen-bild',   'tg',  'QR führt zum eigenen Bild', EIGENES_BILD],
      ['qr-ecke-immer',         'tg',  'QR-Ecke auf jedem Druck',   'druck.qrImmer'],
      ['testseite',             'act', 'Testseite'],
    ]],
    ['zweitdrucker', 'ZWEITDRUCKER', [
      ['geraet',                  'inf', 'Gerät'],
      ['abwechselnd-drucken',     'tg',  'Abwechselnd drucken',     'druck.abwechselnd'],
      ['einzelfotos-auf',         'sel', 'Einzelfotos drucken auf', drucker('druck.einzelAuf')],
      ['streifen-auf',            'sel', 'Streifen drucken auf',    drucker('druck.streifenAuf')],
      ['schnittlinie',            'tg',  'Schnittlinie',            'druck.schnittlinie'],
      ['zwei-streifen-pro-blatt', 'tg',  'Zwei Streifen pro Blatt', 'druck.streifenDoppelt'],
      ['geraet-konfigurieren',    'act', 'Gerät konfigurieren'],
    ]],
    ['ausrichtung', 'AUSRICHTUNG', [
      ['skalierung',  'rng', 'Skalierung',                    'druck.skalierung'],
      ['horizontal',  'rng', 'Horizontal',                    'druck.versatzH'],
      ['vertikal',    'rng', 'Vertikal',                      'druck.versatzV'],
      ['kalibrieren', 'act', 'Mit Kalibrierblatt einstellen'],
    ]],
    ['limits', 'LIMITS', [
      ['drucklimit', 'tg',  'Drucklimit', 'druck.limitAktiv'],
      ['pro-event',  'num', 'Pro Event',  'druckGrenzen.proEvent'],
      ['pro-gast',   'num', 'Pro Gast',   'druckGrenzen.proRunde'],
      ['pro-stunde', 'num', 'Pro Stunde', 'druck.maxProStunde'],
    ]],
  ]],
  ['ausgabe-teilen', 'Ausgabe & Teilen', '8 WEGE', 'teilen', ['Kanäle', 'Versand', 'Nach der Aufnahme', 'Offline'], [
    ['kanaele', 'KANÄLE', [
      ['e-mail',                'tg',  'E-Mail',                  'offer.mail'],
      ['sms',                   'tg',  'SMS',                     'offer.sms'],
      ['whatsapp',              'tg',  'WhatsApp',                'offer.whatsapp'],
      ['qr-code',               'tg',  'QR-Code',                 'offer.qr'],
      ['drucken',               'tg',  'Drucken',                 'offer.print'],
      ['event-galerie',         'tg',  'Event-Galerie',           'offer.gallery'],
      ['gaeste-upload',         'tg',  'Gäste-Upload',            'offer.guestUpload'],
      ['system-teilen-airdrop', 'tg',  'System-Teilen (AirDrop)', 'offer.native'],
    ]],
    ['versand', 'VERSAND', [
      ['sms-dienst',     'sel', 'SMS-Dienst',     'versand.smsDienst'],
      ['laendervorwahl', 'tx',  'Ländervorwahl',  'versand.laendervorwahl'],
      ['sms-text',       'tx',  'SMS-Text',       { tex: 'sms.text' }],
      ['e-mail-betreff', 'tx',  'E-Mail-Betreff', { tex: 'mail.betreff' }],
      ['warteschlange',  'inf', 'Warteschlange'],
    ]],
    ['nach-der-aufnahme', 'NACH DER AUFNAHME', [
      ['einzelbilder-zeigen',             'tg',  'Einzelbilder zeigen',            'teilen.einzelbilder'],
      ['loeschen-wiederholen',            'tg',  'Löschen & wiederholen',          'teilen.loeschenWiederholen'],
      ['beschriftung-an-symbolen',        'tg',  'Beschriftung an Symbolen',       'teilen.beschriftung'],
      ['teilen-bildschirm-ueberspringen', 'tg',  'Teilen-Bildschirm überspringen', 'teilen.ueberspringen'],
      ['bildschirm-bleibt',               'num', 'Bildschirm bleibt',              'teilen.bleibtSekunden'],
    ]],
    ['offline', 'OFFLINE-TEILEN', [
      ['wlan-teilen',       'tg',  'Box-WLAN teilen',   'wlanTeilen.an'],
      ['wlan-name',         'tx',  'WLAN-Name',         { pfad: 'wlanTeilen.ssid', hin: worte(32) }],
      ['wlan-passwort',     'tx',  'WLAN-Passwort',     { pfad: 'wlanTeilen.passwort', hin: text(63) }],
      ['nur-ohne-internet', 'tg',  'Nur ohne Internet', 'wlanTeilen.nurOffline'],
    ]],
  ]],
  ['design-white-label', 'Design & White-Label', '', 'galerie', ['Vorlagen', 'Animationen', 'Marke'], [
    ['vorlagen', 'VORLAGEN', [
      ['aktive-vorlage',      'sel', 'Aktive Vorlage',      'active.single'],
      ['bibliothek',          'inf', 'Bibliothek'],
      ['im-editor-oeffnen',   'act', 'Im Editor öffnen'],
      ['vorlage-importieren', 'act', 'Vorlage importieren'],
    ]],
    ['animationen', 'ANIMATIONEN', [
      ['wartebildschirm', 'sel', 'Wartebildschirm', 'willkommen.szene'],
      ['countdown',       'sel', 'Countdown',       'countdownStyle'],
      ['cheese-blitz',    'sel', 'Cheese & Blitz',  'countdownDesign.cheese'],
      ['sprachausgabe',   'tg',  'Sprachausgabe',   'voice.enabled'],
      ['textanimation',   'tg',  'Textanimation',   'textAnim.enabled'],
      ['attract-wechsel', 'num', 'Attract-Wechsel', 'auswahl.sekunden'],
      ['katalog',         'act', 'Katalog'],
    ]],
    ['marke', 'MARKE', [
      ['eigenes-logo',    'tg',  'Eigenes Logo',    'whitelabel'],
      ['laufband',        'tg',  'Laufband',        'ticker.enabled'],
      ['laufband-text',   'tx',  'Laufband-Text',   'ticker.text'],
      ['farben',          'inf', 'Farben'],
      ['galerie-adresse', 'inf', 'Galerie-Adresse'],
    ]],
  ]],
  ['editor', 'Editor', 'LAYOUT', 'vorlage', ['Druck-Layout', 'Bildschirm-Layout', 'Marke'], [
    ['blatt', 'BLATT', [
      ['vorlage',                  'sel', 'Vorlage',                  'active.strip'],
      ['format',                   'sel', 'Format',                   'editor.format'],
      ['ebenen',                   'inf', 'Ebenen'],
      ['hilfslinien',              'tg',  'Hilfslinien',              'editor.hilfslinien'],
      ['ebenen-sperren',           'tg',  'Ebenen sperren',           'editor.ebenenSperren'],
      ['im-editor-oeffnen',        'act', 'Im Editor öffnen'],
      ['als-neue-vorlage-sichern', 'act', 'Als neue Vorlage sichern'],
    ]],
    ['bildschirm-layout', 'BILDSCHIRM-LAYOUT', [
      ['bildschirm',        'sel', 'Bildschirm',       gemerkt('front')],
      ['elemente',          'inf', 'Elemente'],
      ['laufband',          'tg',  'Laufband',         'ticker.enabled'],
      ['laufband-text',     'tx',  'Laufband-Text',    'ticker.text'],
      ['im-editor-oeffnen', 'act', 'Im Editor öffnen'],
    ]],
    ['marke', 'MARKE', [
      ['eigenes-logo',          'tg',  'Eigenes Logo',          'whitelabel'],
      ['farben',                'inf', 'Farben'],
      ['schriften',             'inf', 'Schriften'],
      ['galerie-adresse',       'inf', 'Galerie-Adresse'],
      ['markenprofil-wechseln', 'act', 'Markenprofil wechseln'],
      ['im-editor-oeffnen',     'act', 'Im Editor öffnen'],
    ]],
  ]],
  ['mosaik-motiv', 'Mosaik-Motiv', 'MOTIV', 'wand', ['Motiv', 'Kacheln', 'Quellen'], [
    ['motiv', 'MOTIV', [
      ['motiv-verwenden',          'tg',  'Motiv verwenden',          MOSAIK],
      ['motiv',                    'sel', 'Motiv',                    gemerkt('mosaicTarget')],
      ['eigenes-motiv-laden',      'act', 'Eigenes Motiv laden'],
      ['farbanpassung-pro-kachel', 'rng', 'Farbanpassung pro Kachel', anteil('mosaicStrength', 55)],
      ['titel-ueber-der-wand',     'tx',  'Titel über der Wand',      'wand.ueberschrift'],
    ]],
    ['kacheln', 'KACHELN', [
      ['raster',             'sel', 'Raster',            RASTER],
      ['kachelform',         'sel', 'Kachelform',        'mosaik.kachelform'],
      ['fuellreihenfolge',   'sel', 'Füllreihenfolge',   'mosaik.fuellreihenfolge'],
      ['luecken-fuellen',    'tg',  'Lücken füllen',     'mosaik.lueckenFuellen'],
      ['luecken-zeigen-als', 'sel', 'Lücken zeigen als', 'mosaik.lueckenZeigenAls'],
    ]],
    ['quellen', 'QUELLEN', [
      ['nur-booth-aufnahmen',     'tg',  'Nur Booth-Aufnahmen',    'mosaik.nurBooth'],
      ['gaeste-uploads-zulassen', 'tg',  'Gäste-Uploads zulassen', 'offer.guestUpload'],
      ['moderation-vor-anzeige',  'tg',  'Moderation vor Anzeige', 'mosaik.moderation'],
      ['aktuell-in-der-wand',     'inf', 'Aktuell in der Wand'],
      ['wand-auf-beamer-oeffnen', 'act', 'Wand auf Beamer öffnen'],
    ]],
  ]],
  ['bildschirme-abrufen', 'Bildschirme abrufen', '3 WEGE', 'wolke', ['Im eigenen Netz', 'Web-Adresse', 'NDI & Videomischer'], [
    ['im-eigenen-netz', 'IM EIGENEN NETZ', [
      ['lokalen-server-starten',    'tg',  'Lokalen Server starten',   'netz.lokalerServer'],
      ['adresse-der-box',           'inf', 'Adresse der Box'],
      ['mosaik-wand',               'inf', 'Mosaik-Wand'],
      ['beamer-slideshow',          'inf', 'Beamer-Slideshow'],
      ['gaestebuch',                'inf', 'Gästebuch'],
      ['foto-finder',               'inf', 'Foto-Finder'],
      ['live-foto-wall',            'inf', 'Live-Foto-Wall'],
      ['adresse-kopieren',          'act', 'Adresse kopieren'],
      ['im-browser-oeffnen',        'act', 'Im Browser öffnen'],
      ['nur-im-eigenen-wlan',       'tg',  'Nur im eigenen WLAN',      'netz.nurWlan'],
      ['mit-zugangscode-schuetzen', 'tg',  'Mit Zugangscode schützen', 'netz.codeSchutz'],
    ]],
    ['wlan-hotspot', 'WLAN & HOTSPOT', [
      ['verbunden',       'inf', 'Verbunden'],
      ['eigener-hotspot', 'tg',  'Eigener Hotspot', 'netz.hotspot'],
      ['hotspot-name',    'inf', 'Hotspot-Name'],
      ['https-verwenden', 'tg',  'HTTPS verwenden', 'https.enabled'],
    ]],
    ['web-adresse', 'WEB-ADRESSE', [
      ['ueber-internet-freigeben', 'tg',  'Über Internet freigeben', 'cloud.enabled'],
      ['adresse',                  'inf', 'Adresse'],
      ['mosaik-wand',              'inf', 'Mosaik-Wand'],
      ['slideshow',                'inf', 'Slideshow'],
      ['galerie',                  'inf', 'Galerie'],
      ['eigene-domain',            'tg',  'Eigene Domain',           'netz.eigeneDomain'],
      ['eigene-domain.inf',        'inf', 'Eigene Domain'],
      ['mit-code-schuetzen',       'tg',  'Mit Code schützen',       'netz.webCodeSchutz'],
      ['zugangscode',              'inf', 'Zugangscode'],
      ['qr-fuer-beamer',           'act', 'QR für Beamer'],
      ['freigabe-beenden',         'act', 'Freigabe beenden'],
    ]],
    ['ndi', 'NDI', [
      ['ndi-ausgabe',                      'tg',  'NDI-Ausgabe',                     'ndi.aktiv'],
      ['quellenname',                      'inf', 'Quellenname'],
      ['was-wird-gesendet',                'sel', 'Was wird gesendet',               'ndi.inhalt'],
      ['aufloesung',                       'sel', 'Auflösung',                       'ndi.aufloesung'],
      ['ton-mitsenden',                    'tg',  'Ton mitsenden',                   'ndi.ton'],
      ['als-kamera-fuer-andere-programme', 'tg',  'Als Kamera für andere Programme', 'ndi.alsKamera'],
      ['quelle-testen',                    'act', 'Quelle testen'],
    ]],
    ['zusaetzlicher-bildschirm', 'ZUSÄTZLICHER BILDSCHIRM', [
      ['zweiter-monitor-aktiv',   'tg',  'Zweiter Monitor aktiv',   'zweitmonitor.aktiv'],
      ['auf-dem-zweiten-monitor', 'sel', 'Auf dem zweiten Monitor', wahl('zweitmonitor.inhalt', { Mosaik: 'mosaik', 'Letzte Bilder': 'letzte', Diashow: 'diashow', 'Im Wechsel': 'wechsel' })],
      ['bildschirme-erkennen',    'act', 'Bildschirme erkennen'],
    ]],
  ]],
  ['sprache-texte', 'Sprache & Texte', '142', 'chat', ['Booth', 'Teilen', 'Hinweise'], [
    ['booth-texte', 'BOOTH-TEXTE', [
      ['sprache',                 'sel', 'Sprache',                 'sprache'],
      ['startbildschirm',         'tx',  'Startbildschirm',         'attract.hint'],
      ['auswahl-der-aufnahmeart', 'tx',  'Auswahl der Aufnahmeart', { tex: 'modus.titel' }],
      ['cheese',                  'tx',  'Cheese',                  { tex: 'countdown.cheese' }],
      ['danke',                   'tx',  'Danke',                   { tex: 'ergebnis.danke' }],
      ['druck-laeuft',            'tx',  'Druck läuft',             { tex: 'ergebnis.druckt' }],
      ['felder-gesamt',           'inf', 'Felder gesamt'],
    ]],
    ['teilen-texte', 'TEILEN-TEXTE', [
      ['e-mail-eingabe',          'tx',  'E-Mail-Eingabe',          { tex: 'mail.eingabe' }],
      ['sms-eingabe',             'tx',  'SMS-Eingabe',             { tex: 'sms.eingabe' }],
      ['qr-hinweis',              'tx',  'QR-Hinweis',              { tex: 'galerie.scanHinweis' }],
      ['e-mail-betreff',          'tx',  'E-Mail-Betreff',          { tex: 'mail.betreff' }],
      ['sms-text',                'tx',  'SMS-Text',                { tex: 'sms.text' }],
      ['sprachdatei-exportieren', 'act', 'Sprachdatei exportieren'],
    ]],
    ['hinweise', 'HINWEISE', [
      ['einwilligung',            'tx',  'Einwilligung',            'survey.consent.text'],
      ['sperrbildschirm',         'tx',  'Sperrbildschirm',         { tex: 'kiosk.sperrtext' }],
      ['umfrage-frage',           'tx',  'Umfrage-Frage',           'survey.imDruck.frage'],
      ['sprachdatei-importieren', 'act', 'Sprachdatei importieren'],
      ['auf-standard-zurueck',    'act', 'Auf Standard zurück'],
    ]],
  ]],
  ['bezahlung-rechte', 'Bezahlung & Rechte', '', 'ticket', ['Bezahlung', 'Einwilligung', 'Gäste-Rechte'], [
    ['bezahlung', 'BEZAHLUNG', [
      ['bezahlung-vor-dem-druck', 'tg',  'Bezahlung vor dem Druck', 'bezahlung.enabled'],
      ['preis-pro-druck',         'num', 'Preis pro Druck',         'bezahlung.preis'],
      ['terminal',                'inf', 'Terminal'],
      ['terminal-testen',         'act', 'Terminal testen'],
    ]],
    ['einwilligung', 'EINWILLIGUNG', [
      ['hinweis-vor-der-sitzung', 'tg',  'Hinweis vor der Sitzung', HINWEIS],
      ['unterschrift-verlangen',  'tg',  'Unterschrift verlangen',  'survey.unterschrift'],
      ['hinweistext',             'tx',  'Hinweistext',             'survey.consent.text'],
      ['kurzumfrage',             'tg',  'Kurzumfrage',             'survey.enabled'],
      ['frage',                   'tx',  'Frage',                   'survey.imDruck.frage'],
    ]],
    ['gaeste-rechte', 'GÄSTE-RECHTE', [
      ['download-einzeln',       'tg',  'Download einzeln',       'gaesteRechte.einzeln'],
      ['alles-als-zip',          'tg',  'Alles als ZIP',          'gaesteRechte.zip'],
      ['gaeste-upload',          'tg',  'Gäste-Upload',           'offer.guestUpload'],
      ['moderation-vor-anzeige', 'tg',  'Moderation vor Anzeige', 'gaesteRechte.moderation'],
      ['selfie-foto-finder',     'tg',  'Selfie-Foto-Finder',     'faceFinder.enabled'],
    ]],
  ]],
  ['system-diagnose', 'System & Diagnose', '', 'einstellungen', ['Dateien', 'Fernsteuerung', 'Kiosk & Konto'], [
    ['dateien', 'DATEIEN', [
      ['datenverzeichnis',      'tx',  'Datenverzeichnis',         'dateien.datenverzeichnis'],
      ['drucke-exportieren',    'tg',  'Drucke exportieren',       'exporte.drucke'],
      ['originale-exportieren', 'tg',  'Originale exportieren',    'exporte.originale'],
      ['gifs-exportieren',      'tg',  'GIFs exportieren',         'exporte.gifs'],
      ['videos-exportieren',    'tg',  'Videos exportieren',       'exporte.videos'],
      ['galerie-online',        'tg',  'Galerie online',           'cloud.enabled'],
      ['event-exportieren',     'act', 'Event exportieren'],
      ['usb-paket',             'act', 'USB-Paket für den Kunden'],
    ]],
    ['fernsteuerung', 'FERNSTEUERUNG', [
      ['live-puls-ans-cockpit',    'tg',  'Live-Puls ans Cockpit',    'melden.enabled'],
      ['lokale-api',               'tg',  'Lokale API',               'fernsteuerung.lokaleApi'],
      ['adresse',                  'inf', 'Adresse'],
      ['api-passwort',             'tx',  'API-Passwort',             'fernsteuerung.apiPasswort'],
      ['programm-bei-ereignissen', 'tg',  'Programm bei Ereignissen', 'webhook.enabled'],
      ['geraet-koppeln',           'act', 'Gerät koppeln'],
    ]],
    ['kiosk-konto', 'KIOSK & KONTO', [
      ['vollbild-beim-start',    'tg',  'Vollbild beim Start',    'kiosk.enabled'],
      ['grafikbeschleunigung',   'tg',  'Grafikbeschleunigung',   'kiosk.gpu'],
      ['kiosk-pin',              'tx',  'Kiosk-PIN',              'kiosk.pin'],
      ['sperrbildschirm',        'tg',  'Sperrbildschirm',        'kiosk.sperrbildschirm'],
      ['automatisch-entsperren', 'num', 'Automatisch entsperren', 'kiosk.autoEntsperrenMin'],
      ['version',                'inf', 'Version'],
      ['updates-automatisch',    'tg',  'Updates automatisch',    'update.pruefen'],
      ['konto',                  'inf', 'Konto'],
    ]],
  ]],
];

/** The operator's settings screen: areas with their cards, cards with their rows. */
export const BEREICHE: Bereich[] = TABELLE.map(([id, name, marke, icon, tabs, karten], i) => ({
  nr: i + 1,
  name,
  marke,
  icon,
  tabs: [...tabs],
  karten: karten.map(([karte, titel, zeilen]) => ({
    name: titel,
    zeilen: zeilen.map(([zeile, typ, label]) => ({ label, typ, id: `${id}.${karte}.${zeile}` })),
    id: karte,
  })),
  id,
}));

/** All rows one after the other, each with the titles above it. */
export const zeilen = () =>
  BEREICHE.flatMap((bereich) =>
    bereich.karten.flatMap((karte) =>
      karte.zeilen.map((zeile) => ({ bereich: bereich.name, karte: karte.name, ...zeile })),
    ),
  );

/** Where each row with a value keeps it. */
export const ZIELE: Readonly<Record<string, Ziel>> = Object.fromEntries(
  TABELLE.flatMap(([bereich, , , , , karten]) =>
    karten.flatMap(([karte, , zeilen]) =>
      zeilen.flatMap(([zeile, , , ziel]) => (ziel ? [[`${bereich}.${karte}.${zeile}`, ziel]] : [])),
    ),
  ),
);
