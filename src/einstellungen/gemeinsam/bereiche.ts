/**
 * What a row of the settings screen is: a switch, a text, a counter, a slider in per cent, a choice,
 * a button, or something that the box fills in.
 */
export type Zeilentyp = 'tg' | 'tx' | 'num' | 'rng' | 'sel' | 'act' | 'inf';

export interface Zeile {
  label: string;
  typ: Zeilentyp;
  /** Area, card and row, joined by dots. Stored values stand under it: it never changes. */
  id: string;
}

export interface Karte {
  name: string;
  zeilen: Zeile[];
  id: string;
}

export interface Bereich {
  /** Position, counted from 1. */
  nr: number;
  name: string;
  /** Short text beside the title, or empty. */
  marke: string;
  icon: string;
  /** Card i stands under tab i; the last tab takes all that are left. */
  tabs: string[];
  karten: Karte[];
  id: string;
}

type Spalten<T extends unknown[]> = readonly [id: string, name: string, ...mehr: T];

// biome-ignore format: reads as a table
const TABELLE: readonly Spalten<[
  marke: string,
  icon: string,
  tabs: readonly string[],
  karten: readonly Spalten<[readonly (readonly [id: string, typ: Zeilentyp, label: string])[]]>[],
]>[] = [
  ['kamera', 'Kamera', '', 'foto', ['Gerät', 'Bild', 'Anbindung'], [
    ['geraet', 'GERÄT', [
      ['aktive-kamera',   'sel', 'Aktive Kamera'],
      ['erkannt',         'inf', 'Erkannt'],
      ['aufloesung',      'inf', 'Auflösung'],
      ['blitz-ausloesen', 'tg',  'Blitz auslösen'],
      ['ringlicht',       'sel', 'Ringlicht'],
      ['testaufnahme',    'act', 'Testaufnahme'],
    ]],
    ['bild', 'BILD', [
      ['vorschau-spiegeln',                   'tg',  'Vorschau spiegeln'],
      ['vorschau-drehen',                     'sel', 'Vorschau drehen'],
      ['auf-vorlagen-ausschnitt-zuschneiden', 'tg',  'Auf Vorlagen-Ausschnitt zuschneiden'],
      ['webcam-qualitaet',                    'rng', 'Webcam-Qualität'],
      ['weisser-blitz-bildschirm',            'tg',  'Weißer Blitz-Bildschirm'],
      ['iso',                                 'tx',  'ISO'],
      ['blende',                              'tx',  'Blende'],
      ['belichtungszeit',                     'tx',  'Belichtungszeit'],
    ]],
    ['anbindung', 'ANBINDUNG', [
      ['direkte-anbindung-tethering', 'tg',  'Direkte Anbindung (Tethering)'],
      ['hotfolder-ueberwachen',       'tg',  'Hotfolder überwachen'],
      ['hotfolder',                   'tx',  'Hotfolder'],
      ['webcams-zulassen',            'tg',  'Webcams zulassen'],
      ['ndi-quellen-zulassen',        'tg',  'NDI-Quellen zulassen'],
      ['verbindung-pruefen',          'act', 'Verbindung prüfen'],
    ]],
  ]],
  ['aufnahme-ablauf', 'Aufnahme & Ablauf', '', 'streifen', ['Ablauf', 'Live-Ansicht', 'Bewegung'], [
    ['ablauf', 'ABLAUF', [
      ['countdown',                    'num', 'Countdown'],
      ['bilder-pro-sitzung',           'num', 'Bilder pro Sitzung'],
      ['kamera-automatisch-ausloesen', 'tg',  'Kamera automatisch auslösen'],
      ['abbrechen-knopf',              'tg',  'Abbrechen-Knopf'],
      ['teilen-bildschirm-bleibt',     'num', 'Teilen-Bildschirm bleibt'],
      ['gast-waehlt-den-look',         'sel', 'Gast wählt den Look'],
      ['look-ab-werk',                 'sel', 'Look ab Werk'],
      ['sprachwahl-zeigen',            'tg',  'Sprachwahl DE/EN an der Box'],
      ['vollbild-taste-zeigen',        'tg',  'Vollbild-Taste an der Box'],
      ['design-der-gaesteseite',       'sel', 'Design der Gästeseite'],
      ['weg-ins-menue',                'sel', 'Weg ins Betreiber-Menü'],
      ['ohne-betreuer',                'tg',  'Ohne Betreuer (Menü nur mit Geste und PIN)'],
      ['warnen-ab-blatt',              'num', 'Ohne Betreuer: warnen ab'],
      ['warnen-ab-akku',               'num', 'Ohne Betreuer: warnen ab Akku'],
      ['rohbilder-behalten',           'tg',  'Rohbilder behalten (zum Neu berechnen)'],
      ['aufnahmearten',                'inf', 'Aufnahmearten'],
    ]],
    ['live-ansicht', 'LIVE-ANSICHT', [
      ['live-ansicht-zeigen', 'tg',  'Live-Ansicht zeigen'],
      ['vorschau-kacheln',    'tg',  'Vorschau-Kacheln'],
      ['fokus-hinweis',       'tg',  'Fokus-Hinweis'],
      ['countdown-animation', 'sel', 'Countdown-Animation'],
      ['cheese-moment',       'sel', 'Cheese-Moment'],
    ]],
    ['bewegung', 'BEWEGUNG', [
      ['gif-tempo',   'num', 'GIF-Tempo'],
      ['boomerang',   'inf', 'Boomerang'],
      ['video',       'inf', 'Video'],
      ['slow-motion', 'inf', 'Slow-Motion'],
    ]],
  ]],
  ['effekte-freistellung', 'Effekte & Freistellung', '', 'effekt', ['Effekte', 'Hintergrund'], [
    ['effekte', 'EFFEKTE', [
      ['effekt-studio',             'tg',  'Effekt-Studio'],
      ['voreinstellung',            'sel', 'Voreinstellung'],
      ['gast-darf-effekt-waehlen',  'tg',  'Gast darf Effekt wählen'],
      ['vorschau-erzeugen',         'act', 'Vorschau erzeugen'],
      ['hautglaettung',             'tg',  'Hautglättung'],
      ['staerke-der-hautglaettung', 'rng', 'Stärke der Hautglättung'],
    ]],
    ['freistellung', 'FREISTELLUNG', [
      ['ki-hintergrund',          'tg',  'KI-Hintergrund'],
      ['klassischer-greenscreen', 'tg',  'Klassischer Greenscreen'],
      ['greenscreen-farbe',       'sel', 'Greenscreen-Farbe'],
      ['toleranz',                'rng', 'Toleranz'],
      ['kantenglaettung',         'rng', 'Kantenglättung'],
    ]],
    ['hintergruende', 'HINTERGRÜNDE', [
      ['aktiver-hintergrund',             'sel', 'Aktiver Hintergrund'],
      ['eigenen-hintergrund-hinzufuegen', 'act', 'Eigenen Hintergrund hinzufügen'],
      ['eigene-bilder',                   'inf', 'Eigene Bilder'],
      ['hintergrund-entfernen',           'act', 'Hintergrund entfernen'],
      ['gast-darf-hintergrund-waehlen',   'tg',  'Gast darf Hintergrund wählen'],
      ['nur-eigene-bilder-anbieten',      'tg',  'Nur eigene Bilder anbieten'],
    ]],
  ]],
  ['druck', 'Druck', '2 GERÄTE', 'druck', ['Hauptdrucker', 'Zweitdrucker', 'Ausrichtung & Limits'], [
    ['hauptdrucker', 'HAUPTDRUCKER', [
      ['geraet',                'inf', 'Gerät'],
      ['papierformat',          'sel', 'Papierformat'],
      ['aufloesung',            'sel', 'Auflösung'],
      ['automatisch-drucken',   'tg',  'Automatisch drucken'],
      ['drucken-knopf-zeigen',  'tg',  'Drucken-Knopf zeigen'],
      ['kopien-voreingestellt', 'num', 'Kopien voreingestellt'],
      ['qr-zum-eigenen-bild',   'tg',  'QR führt zum eigenen Bild'],
      ['qr-ecke-immer',         'tg',  'QR-Ecke auf jedem Druck'],
      ['testseite',             'act', 'Testseite'],
    ]],
    ['zweitdrucker', 'ZWEITDRUCKER', [
      ['geraet',                  'inf', 'Gerät'],
      ['abwechselnd-drucken',     'tg',  'Abwechselnd drucken'],
      ['einzelfotos-auf',         'sel', 'Einzelfotos drucken auf'],
      ['streifen-auf',            'sel', 'Streifen drucken auf'],
      ['schnittlinie',            'tg',  'Schnittlinie'],
      ['zwei-streifen-pro-blatt', 'tg',  'Zwei Streifen pro Blatt'],
      ['geraet-konfigurieren',    'act', 'Gerät konfigurieren'],
    ]],
    ['ausrichtung', 'AUSRICHTUNG', [
      ['skalierung',  'rng', 'Skalierung'],
      ['horizontal',  'rng', 'Horizontal'],
      ['vertikal',    'rng', 'Vertikal'],
      ['kalibrieren', 'act', 'Mit Kalibrierblatt einstellen'],
    ]],
    ['limits', 'LIMITS', [
      ['drucklimit', 'tg',  'Drucklimit'],
      ['pro-event',  'num', 'Pro Event'],
      ['pro-gast',   'num', 'Pro Gast'],
      ['pro-stunde', 'num', 'Pro Stunde'],
    ]],
  ]],
  ['ausgabe-teilen', 'Ausgabe & Teilen', '8 WEGE', 'teilen', ['Kanäle', 'Versand', 'Nach der Aufnahme', 'Offline'], [
    ['kanaele', 'KANÄLE', [
      ['e-mail',                'tg',  'E-Mail'],
      ['sms',                   'tg',  'SMS'],
      ['whatsapp',              'tg',  'WhatsApp'],
      ['qr-code',               'tg',  'QR-Code'],
      ['drucken',               'tg',  'Drucken'],
      ['event-galerie',         'tg',  'Event-Galerie'],
      ['gaeste-upload',         'tg',  'Gäste-Upload'],
      ['system-teilen-airdrop', 'tg',  'System-Teilen (AirDrop)'],
    ]],
    ['versand', 'VERSAND', [
      ['sms-dienst',     'sel', 'SMS-Dienst'],
      ['laendervorwahl', 'tx',  'Ländervorwahl'],
      ['sms-text',       'tx',  'SMS-Text'],
      ['e-mail-betreff', 'tx',  'E-Mail-Betreff'],
      ['warteschlange',  'inf', 'Warteschlange'],
    ]],
    ['nach-der-aufnahme', 'NACH DER AUFNAHME', [
      ['einzelbilder-zeigen',             'tg',  'Einzelbilder zeigen'],
      ['loeschen-wiederholen',            'tg',  'Löschen & wiederholen'],
      ['beschriftung-an-symbolen',        'tg',  'Beschriftung an Symbolen'],
      ['teilen-bildschirm-ueberspringen', 'tg',  'Teilen-Bildschirm überspringen'],
      ['bildschirm-bleibt',               'num', 'Bildschirm bleibt'],
    ]],
    ['offline', 'OFFLINE-TEILEN', [
      ['wlan-teilen',       'tg',  'Box-WLAN teilen'],
      ['wlan-name',         'tx',  'WLAN-Name'],
      ['wlan-passwort',     'tx',  'WLAN-Passwort'],
      ['nur-ohne-internet', 'tg',  'Nur ohne Internet'],
    ]],
  ]],
  ['design-white-label', 'Design & White-Label', '', 'galerie', ['Vorlagen', 'Animationen', 'Marke'], [
    ['vorlagen', 'VORLAGEN', [
      ['aktive-vorlage',      'sel', 'Aktive Vorlage'],
      ['bibliothek',          'inf', 'Bibliothek'],
      ['im-editor-oeffnen',   'act', 'Im Editor öffnen'],
      ['vorlage-importieren', 'act', 'Vorlage importieren'],
    ]],
    ['animationen', 'ANIMATIONEN', [
      ['wartebildschirm', 'sel', 'Wartebildschirm'],
      ['countdown',       'sel', 'Countdown'],
      ['cheese-blitz',    'sel', 'Cheese & Blitz'],
      ['sprachausgabe',   'tg',  'Sprachausgabe'],
      ['textanimation',   'tg',  'Textanimation'],
      ['attract-wechsel', 'num', 'Attract-Wechsel'],
      ['katalog',         'act', 'Katalog'],
    ]],
    ['marke', 'MARKE', [
      ['eigenes-logo',    'tg',  'Eigenes Logo'],
      ['laufband',        'tg',  'Laufband'],
      ['laufband-text',   'tx',  'Laufband-Text'],
      ['farben',          'inf', 'Farben'],
      ['galerie-adresse', 'inf', 'Galerie-Adresse'],
    ]],
  ]],
  ['editor', 'Editor', 'LAYOUT', 'vorlage', ['Druck-Layout', 'Bildschirm-Layout', 'Marke'], [
    ['blatt', 'BLATT', [
      ['vorlage',                  'sel', 'Vorlage'],
      ['format',                   'sel', 'Format'],
      ['ebenen',                   'inf', 'Ebenen'],
      ['hilfslinien',              'tg',  'Hilfslinien'],
      ['ebenen-sperren',           'tg',  'Ebenen sperren'],
      ['im-editor-oeffnen',        'act', 'Im Editor öffnen'],
      ['als-neue-vorlage-sichern', 'act', 'Als neue Vorlage sichern'],
    ]],
    ['bildschirm-layout', 'BILDSCHIRM-LAYOUT', [
      ['bildschirm',        'sel', 'Bildschirm'],
      ['elemente',          'inf', 'Elemente'],
      ['laufband',          'tg',  'Laufband'],
      ['laufband-text',     'tx',  'Laufband-Text'],
      ['im-editor-oeffnen', 'act', 'Im Editor öffnen'],
    ]],
    ['marke', 'MARKE', [
      ['eigenes-logo',          'tg',  'Eigenes Logo'],
      ['farben',                'inf', 'Farben'],
      ['schriften',             'inf', 'Schriften'],
      ['galerie-adresse',       'inf', 'Galerie-Adresse'],
      ['markenprofil-wechseln', 'act', 'Markenprofil wechseln'],
      ['im-editor-oeffnen',     'act', 'Im Editor öffnen'],
    ]],
  ]],
  ['mosaik-motiv', 'Mosaik-Motiv', 'MOTIV', 'wand', ['Motiv', 'Kacheln', 'Quellen'], [
    ['motiv', 'MOTIV', [
      ['motiv-verwenden',          'tg',  'Motiv verwenden'],
      ['motiv',                    'sel', 'Motiv'],
      ['eigenes-motiv-laden',      'act', 'Eigenes Motiv laden'],
      ['farbanpassung-pro-kachel', 'rng', 'Farbanpassung pro Kachel'],
      ['titel-ueber-der-wand',     'tx',  'Titel über der Wand'],
    ]],
    ['kacheln', 'KACHELN', [
      ['raster',             'sel', 'Raster'],
      ['kachelform',         'sel', 'Kachelform'],
      ['fuellreihenfolge',   'sel', 'Füllreihenfolge'],
      ['luecken-fuellen',    'tg',  'Lücken füllen'],
      ['luecken-zeigen-als', 'sel', 'Lücken zeigen als'],
    ]],
    ['quellen', 'QUELLEN', [
      ['nur-booth-aufnahmen',     'tg',  'Nur Booth-Aufnahmen'],
      ['gaeste-uploads-zulassen', 'tg',  'Gäste-Uploads zulassen'],
      ['moderation-vor-anzeige',  'tg',  'Moderation vor Anzeige'],
      ['aktuell-in-der-wand',     'inf', 'Aktuell in der Wand'],
      ['wand-auf-beamer-oeffnen', 'act', 'Wand auf Beamer öffnen'],
    ]],
  ]],
  ['bildschirme-abrufen', 'Bildschirme abrufen', '3 WEGE', 'wolke', ['Im eigenen Netz', 'Web-Adresse', 'NDI & Videomischer'], [
    ['im-eigenen-netz', 'IM EIGENEN NETZ', [
      ['lokalen-server-starten',    'tg',  'Lokalen Server starten'],
      ['adresse-der-box',           'inf', 'Adresse der Box'],
      ['mosaik-wand',               'inf', 'Mosaik-Wand'],
      ['beamer-slideshow',          'inf', 'Beamer-Slideshow'],
      ['gaestebuch',                'inf', 'Gästebuch'],
      ['foto-finder',               'inf', 'Foto-Finder'],
      ['live-foto-wall',            'inf', 'Live-Foto-Wall'],
      ['adresse-kopieren',          'act', 'Adresse kopieren'],
      ['im-browser-oeffnen',        'act', 'Im Browser öffnen'],
      ['nur-im-eigenen-wlan',       'tg',  'Nur im eigenen WLAN'],
      ['mit-zugangscode-schuetzen', 'tg',  'Mit Zugangscode schützen'],
    ]],
    ['wlan-hotspot', 'WLAN & HOTSPOT', [
      ['verbunden',       'inf', 'Verbunden'],
      ['eigener-hotspot', 'tg',  'Eigener Hotspot'],
      ['hotspot-name',    'inf', 'Hotspot-Name'],
      ['https-verwenden', 'tg',  'HTTPS verwenden'],
    ]],
    ['web-adresse', 'WEB-ADRESSE', [
      ['ueber-internet-freigeben', 'tg',  'Über Internet freigeben'],
      ['adresse',                  'inf', 'Adresse'],
      ['mosaik-wand',              'inf', 'Mosaik-Wand'],
      ['slideshow',                'inf', 'Slideshow'],
      ['galerie',                  'inf', 'Galerie'],
      ['eigene-domain',            'tg',  'Eigene Domain'],
      ['eigene-domain.inf',        'inf', 'Eigene Domain'],
      ['mit-code-schuetzen',       'tg',  'Mit Code schützen'],
      ['zugangscode',              'inf', 'Zugangscode'],
      ['qr-fuer-beamer',           'act', 'QR für Beamer'],
      ['freigabe-beenden',         'act', 'Freigabe beenden'],
    ]],
    ['ndi', 'NDI', [
      ['ndi-ausgabe',                      'tg',  'NDI-Ausgabe'],
      ['quellenname',                      'inf', 'Quellenname'],
      ['was-wird-gesendet',                'sel', 'Was wird gesendet'],
      ['aufloesung',                       'sel', 'Auflösung'],
      ['ton-mitsenden',                    'tg',  'Ton mitsenden'],
      ['als-kamera-fuer-andere-programme', 'tg',  'Als Kamera für andere Programme'],
      ['quelle-testen',                    'act', 'Quelle testen'],
    ]],
    ['zusaetzlicher-bildschirm', 'ZUSÄTZLICHER BILDSCHIRM', [
      ['zweiter-monitor-aktiv',   'tg',  'Zweiter Monitor aktiv'],
      ['auf-dem-zweiten-monitor', 'sel', 'Auf dem zweiten Monitor'],
      ['bildschirme-erkennen',    'act', 'Bildschirme erkennen'],
    ]],
  ]],
  ['sprache-texte', 'Sprache & Texte', '142', 'chat', ['Booth', 'Teilen', 'Hinweise'], [
    ['booth-texte', 'BOOTH-TEXTE', [
      ['sprache',                 'sel', 'Sprache'],
      ['startbildschirm',         'tx',  'Startbildschirm'],
      ['auswahl-der-aufnahmeart', 'tx',  'Auswahl der Aufnahmeart'],
      ['cheese',                  'tx',  'Cheese'],
      ['danke',                   'tx',  'Danke'],
      ['druck-laeuft',            'tx',  'Druck läuft'],
      ['felder-gesamt',           'inf', 'Felder gesamt'],
    ]],
    ['teilen-texte', 'TEILEN-TEXTE', [
      ['e-mail-eingabe',          'tx',  'E-Mail-Eingabe'],
      ['sms-eingabe',             'tx',  'SMS-Eingabe'],
      ['qr-hinweis',              'tx',  'QR-Hinweis'],
      ['e-mail-betreff',          'tx',  'E-Mail-Betreff'],
      ['sms-text',                'tx',  'SMS-Text'],
      ['sprachdatei-exportieren', 'act', 'Sprachdatei exportieren'],
    ]],
    ['hinweise', 'HINWEISE', [
      ['einwilligung',            'tx',  'Einwilligung'],
      ['sperrbildschirm',         'tx',  'Sperrbildschirm'],
      ['umfrage-frage',           'tx',  'Umfrage-Frage'],
      ['sprachdatei-importieren', 'act', 'Sprachdatei importieren'],
      ['auf-standard-zurueck',    'act', 'Auf Standard zurück'],
    ]],
  ]],
  ['bezahlung-rechte', 'Bezahlung & Rechte', '', 'ticket', ['Bezahlung', 'Einwilligung', 'Gäste-Rechte'], [
    ['bezahlung', 'BEZAHLUNG', [
      ['bezahlung-vor-dem-druck', 'tg',  'Bezahlung vor dem Druck'],
      ['preis-pro-druck',         'num', 'Preis pro Druck'],
      ['terminal',                'inf', 'Terminal'],
      ['terminal-testen',         'act', 'Terminal testen'],
    ]],
    ['einwilligung', 'EINWILLIGUNG', [
      ['hinweis-vor-der-sitzung', 'tg',  'Hinweis vor der Sitzung'],
      ['unterschrift-verlangen',  'tg',  'Unterschrift verlangen'],
      ['hinweistext',             'tx',  'Hinweistext'],
      ['kurzumfrage',             'tg',  'Kurzumfrage'],
      ['frage',                   'tx',  'Frage'],
    ]],
    ['gaeste-rechte', 'GÄSTE-RECHTE', [
      ['download-einzeln',       'tg',  'Download einzeln'],
      ['alles-als-zip',          'tg',  'Alles als ZIP'],
      ['gaeste-upload',          'tg',  'Gäste-Upload'],
      ['moderation-vor-anzeige', 'tg',  'Moderation vor Anzeige'],
      ['selfie-foto-finder',     'tg',  'Selfie-Foto-Finder'],
    ]],
  ]],
  ['system-diagnose', 'System & Diagnose', '', 'einstellungen', ['Dateien', 'Fernsteuerung', 'Kiosk & Konto'], [
    ['dateien', 'DATEIEN', [
      ['datenverzeichnis',      'tx',  'Datenverzeichnis'],
      ['drucke-exportieren',    'tg',  'Drucke exportieren'],
      ['originale-exportieren', 'tg',  'Originale exportieren'],
      ['gifs-exportieren',      'tg',  'GIFs exportieren'],
      ['videos-exportieren',    'tg',  'Videos exportieren'],
      ['galerie-online',        'tg',  'Galerie online'],
      ['event-exportieren',     'act', 'Event exportieren'],
      ['usb-paket',             'act', 'USB-Paket für den Kunden'],
    ]],
    ['fernsteuerung', 'FERNSTEUERUNG', [
      ['live-puls-ans-cockpit',    'tg',  'Live-Puls ans Cockpit'],
      ['lokale-api',               'tg',  'Lokale API'],
      ['adresse',                  'inf', 'Adresse'],
      ['api-passwort',             'tx',  'API-Passwort'],
      ['programm-bei-ereignissen', 'tg',  'Programm bei Ereignissen'],
      ['geraet-koppeln',           'act', 'Gerät koppeln'],
    ]],
    ['kiosk-konto', 'KIOSK & KONTO', [
      ['vollbild-beim-start',    'tg',  'Vollbild beim Start'],
      ['grafikbeschleunigung',   'tg',  'Grafikbeschleunigung'],
      ['kiosk-pin',              'tx',  'Kiosk-PIN'],
      ['sperrbildschirm',        'tg',  'Sperrbildschirm'],
      ['automatisch-entsperren', 'num', 'Automatisch entsperren'],
      ['version',                'inf', 'Version'],
      ['updates-automatisch',    'tg',  'Updates automatisch'],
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
