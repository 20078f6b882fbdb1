import { HASHTAG_INSTANZ, TAGLINE, ZENTRALE } from '../../gemeinsam/konfiguration.ts';
import type { MarkeBlock } from '../../marke/gemeinsam/regeln.ts';
import type { Webseite } from '../../webseite/gemeinsam/webseite.ts';

/** The capture kinds that a guest can choose. */
export type Modus = 'photo' | 'strip' | 'boomerang' | 'gif' | 'video';

/** A designed guest screen: its elements stand at fractions of the screen. */
export interface Bildschirm {
  elements: Record<string, unknown>[];
}

export interface Look {
  name: string;
  hell: number;
  kontrast: number;
  saettigung: number;
  waerme: number;
  sw: boolean;
}

export interface Profil {
  id: string;
  name: string;
  emoji: string;
  text: string;
  modus: string;
  vorlage: string;
  filter: string;
}

export interface Folie {
  id: string;
  type: 'text' | 'image';
  duration: number;
  title?: string;
  subtitle?: string;
  theme?: string;
  image?: string;
  caption?: string;
}

export interface Frage {
  id: string;
  label: string;
  type: 'choice' | 'text';
  options: string[];
}

export interface Maske {
  id: string;
  name: string;
  datei: string;
  platz: string;
}

export interface KiBaustein {
  motiv?: string;
  szene?: string;
  stil?: string;
  logo?: boolean;
  fragen?: { id: string; frage: string; optionen: string[] }[];
}

/** Exposure in the camera program's notation; an absent field leaves the camera's own setting. */
export interface Belichtung {
  iso?: string;
  blende?: string;
  zeit?: string;
}

/** The operator's page for renting out booths. */
export interface Vermietung {
  name: string;
  ort: string;
  titel: string;
  text: string;
  kontakt: string;
  farbe: string;
  schrift: string;
  sichtbar: { hero?: boolean; pakete?: boolean; anfrage?: boolean };
  inklusive: string[];
  extras: { name: string; preisCent: number; text: string }[];
  vorlage: string;
  prozess: string;
  vorlaufTage: number;
  anzahlungProzent: number;
  zahlungsText: string;
  angebotTage: number;
}

const leer = <T>(): T[] => [];
const oderNichts = <T>(): T | null => null;

/**
 * The settings of a new box, in the order in which the file keeps them.
 *
 * An empty guest text means the built-in wording, and a design of `null` the built-in design:
 * never an empty screen.
 */
export const DEFAULT_SETTINGS = {
  eventName: 'Velmaris Event',
  tagline: TAGLINE,
  countdown: 3,
  countdownDesign: {
    zahl: '',
    akzent: '',
    schrift: '',
    groesse: 1,
    symbol: 'lachen',
    schluss: '',
    cheese: 'konfetti',
  },
  motiv: { liste: leer<string>() },
  ergebnisAnim: 'entwickeln',
  abschluss: { art: 'figuren', text: '' },
  lockruf: { enabled: true, texte: leer<string>(), pause: 14 },
  looks: leer<Look>(),
  countdownStyle: 'ring',
  modes: { photo: true, strip: true, boomerang: true, gif: true, video: false },
  gif: { bilder: 6, msProBild: 180, pingpong: true },
  aktionen: { liste: ['nochmal', 'drucken', 'teilen'], gross: 'teilen' },
  hashtag: {
    enabled: false,
    quelle: 'mastodon',
    tag: '',
    instanz: HASHTAG_INSTANZ,
    token: '',
    igNutzerId: '',
    endpunkt: '',
    intervallSek: 180,
    moderation: true,
    autoDruck: false,
    maxProStunde: 30,
  },
  update: { pruefen: true, url: `${ZENTRALE}/version.json` } as {
    pruefen: boolean;
    url: string;
    /** `false` leaves new contents waiting for the operator. */
    automatisch?: boolean;
  },
  fernwartung: { erlaubt: true, letzter: '' },
  auswahl: { aktiv: false, vorlagen: leer<string>(), sekunden: 12 },
  eingerichtet: false,
  vorschau: { spiegeln: true, drehen: 0 },
  profile: { enabled: false, liste: leer<Profil>() },
  active: { strip: 'classic-strip', single: 'classic-photo' },
  brandName: 'Velmaris',
  whitelabel: false,
  logo: oderNichts<string>(),
  attract: { headline: '', hint: 'BERÜHREN ZUM STARTEN' },
  optik: 'konfetti',
  anlass: '',
  optikEigen: { grund: '#1A1A1E', knopf: '#FFFFFF', schrift: 'archivo', versal: false },
  willkommen: { szene: 'konfetti', unterzeile: '', kamera: true, fotos: true, tempo: 1 },
  ticker: { enabled: false, text: '' },
  mosaicMode: 'grid',
  mosaicTarget: oderNichts<string>(),
  mosaicCols: 40,
  mosaicStrength: 0.55,
  mosaicSticker: false,
  printing: true,
  texte: {} as Record<string, string>,
  betreiberZugang: 'zahnrad',
  betreiberHinweis: false,
  ohneBetreuer: { an: false, papierAb: 20, akkuAb: 20 },
  modusReihenfolge: leer<string>(),
  wlanCode: { an: false, ssid: '', passwort: '', art: 'WPA', text: '' },
  rohBehalten: true,
  schirme: {
    attract: { hintergrund: '', farbe: '' },
    start: { hintergrund: '', farbe: '' },
    qr: { hintergrund: '', farbe: '' },
  },
  druckGrenzen: { proRunde: 0, proEvent: 0, beiGrenze: 'hinweis' },
  wlanTeilen: { an: false, ssid: '', passwort: '', nurOffline: true },
  druck: {
    streifenDoppelt: false,
    schnittlinie: true,
    qrZiel: 'bild',
    qrImmer: false,
    kopien: 1,
    papierformat: '10x15',
    aufloesung: '300dpi',
    abwechselnd: false,
    versatzH: 0,
    versatzV: 0,
    skalierung: 100,
    limitAktiv: false,
    maxProStunde: 60,
  } as {
    streifenDoppelt: boolean;
    schnittlinie: boolean;
    qrZiel: string;
    qrImmer: boolean;
    kopien: number;
    papierformat: string;
    aufloesung: string;
    abwechselnd: boolean;
    versatzH: number;
    versatzV: number;
    skalierung: number;
    limitAktiv: boolean;
    maxProStunde: number;
    /** Which printer prints a kind: '' both, '1' the main one, '2' the second. */
    einzelAuf?: string;
    streifenAuf?: string;
    /** `false` keeps the print sheets when an occasion is chosen. */
    zumAnlass?: boolean;
  },
  printer: oderNichts<string>(),
  printer2: oderNichts<string>(),
  ablauf: {
    bilderProSitzung: 0,
    abbrechenKnopf: true,
    autoAusloesen: true,
    liveAnsicht: true,
    fokusHinweis: false,
    vorschauKacheln: true,
    lookWahl: 'nachher',
    look: 'Original',
    sprachwahl: true,
    vollbildKnopf: true,
  },
  teilen: {
    einzelbilder: true,
    beschriftung: true,
    loeschenWiederholen: true,
    ueberspringen: false,
    bleibtSekunden: 0,
  },
  versand: { smsDienst: 'system', laendervorwahl: '+49' },
  gaesteRechte: { einzeln: true, zip: true, moderation: false },
  netz: {
    lokalerServer: true,
    codeSchutz: false,
    nurWlan: false,
    eigeneDomain: false,
    webCodeSchutz: false,
    hotspot: false,
  },
  ndi: { aktiv: false, alsKamera: false, ton: false, aufloesung: '1080p', inhalt: 'live' },
  zweitmonitor: { aktiv: false, inhalt: 'mosaik' },
  mosaik: {
    kachelform: 'quadrat',
    fuellreihenfolge: 'zufall',
    lueckenZeigenAls: 'motiv',
    lueckenFuellen: true,
    nurBooth: false,
    moderation: false,
    gluecksfelder: leer<number>(),
    glueckText: '',
    prognose: true,
    nummernZeigen: false,
    etiketten: true,
    lueckenJetzt: 0,
  },
  kiDienst: {
    kennzeichnen: true,
    kennText: 'Mit KI erstellt',
    offlineStil: true,
    warteQr: true,
    anbieter: '',
    anbieterEU: false,
    kostenJeBild: 0,
    proFeier: 0,
    preise: leer<{ name: string; bilder: number; preis: number }>(),
    bausteine: {} as Record<string, KiBaustein>,
  },
  tv: {
    takt: 7,
    favoritenAnteil: 30,
    sponsorAlle: 8,
    sponsorEcke: true,
    qr: true,
    neuZuerst: true,
    stil: 'kino',
  },
  gruss: { an: false, titel: '', enthuellung: 0, fuer: '' },
  editor: { format: '10x15', hilfslinien: true, ebenenSperren: false } as {
    format: string;
    hilfslinien: boolean;
    ebenenSperren: boolean;
    /** When a print template was last saved, in milliseconds since 1970. */
    zuletzt?: number;
  },
  sprache: 'de',
  dateien: { datenverzeichnis: '' },
  exporte: { originale: false, gifs: false, videos: false, drucke: false },
  fernsteuerung: { erlaubt: false, lokaleApi: true, apiPasswort: '' },
  einwegkamera: {
    karte: { marke: '', titel: 'Einwegkamera', unter: 'QR scannen und losknipsen' },
    pakete: leer<{ name: string; ausloeser: number; preisCent: number }>(),
  },
  cloud: { enabled: false, url: '', key: '', secret: '' },
  melden: {
    enabled: false,
    url: `${ZENTRALE}/api/box/melden`,
    key: '',
    puls: 20,
    fotos: false,
  },
  offer: {
    print: true,
    qr: true,
    whatsapp: true,
    mail: true,
    sms: true,
    native: true,
    gallery: true,
    guestUpload: true,
  },
  front: oderNichts<Bildschirm>(),
  bildschirme: {
    attract: oderNichts<Bildschirm>(),
    auswahl: oderNichts<Bildschirm>(),
    ergebnis: oderNichts<Bildschirm>(),
    teilen: oderNichts<Bildschirm>(),
  },
  survey: {
    enabled: false,
    consent: { enabled: false, text: '' },
    questions: leer<Frage>(),
    unterschrift: false,
    imDruck: { frage: '', unterschrift: false },
  },
  greenscreen: {
    enabled: false,
    ki: false,
    key: '#00c800',
    similarity: 42,
    glaettung: 50,
    gastWahl: true,
    nurEigene: false,
    background: oderNichts<string>(),
    motive: [
      { name: 'Gold-Bokeh', url: '/hintergruende/gold-bokeh.svg' },
      { name: 'Konfetti', url: '/hintergruende/konfetti.svg' },
      { name: 'Neon', url: '/hintergruende/neon-raster.svg' },
      { name: 'Aquarell', url: '/hintergruende/aquarell.svg' },
      { name: 'Sternenhimmel', url: '/hintergruende/sternenhimmel.svg' },
      { name: 'Vorhang', url: '/hintergruende/vorhang.svg' },
    ],
  },
  intro: true,
  faceFinder: {
    enabled: false,
    showHint: true,
    consent: true,
    consentText: '',
    aufbewahrungTage: 30,
  },
  arFilters: { enabled: false, voreinstellung: 'keine', studio: false },
  masken: {
    enabled: false,
    auswahl: leer<string>(),
    jederAnders: true,
    looks: leer<string>(),
    eigene: leer<Maske>(),
    gruppenAn: true,
    gruppen: leer<string>(),
  },
  aiArt: {
    enabled: false,
    endpoint: '',
    key: '',
    stile: [
      {
        name: 'Comic-Held',
        prompt:
          'comic book superhero portrait, bold ink outlines, halftone shading, dynamic pose, keep the face recognizable',
      },
      {
        name: 'Oelgemaelde',
        prompt:
          'classical oil painting portrait, renaissance style, rich brush strokes, warm gallery lighting, keep the face recognizable',
      },
      {
        name: '3D-Figur',
        prompt:
          'stylized 3d character portrait, soft studio lighting, pixar-like rendering, keep the face recognizable',
      },
      {
        name: 'Neon-Punk',
        prompt:
          'cyberpunk neon portrait, glowing rim light, night city bokeh, keep the face recognizable',
      },
      {
        name: 'Aquarell',
        prompt:
          'delicate watercolor portrait, soft washes, paper texture, keep the face recognizable',
      },
      {
        name: 'Retro 80er',
        prompt:
          '1980s airbrush portrait, chrome and sunset gradients, retro glamour, keep the face recognizable',
      },
    ],
  } as {
    enabled: boolean;
    endpoint: string;
    key: string;
    stile: { name: string; prompt: string }[];
    /** Own text of the question that the booth asks before an AI portrait. */
    hinweis?: string;
  },
  hotfolder: { enabled: false, addToGallery: true, pfad: '' },
  voice: { enabled: false, stimme: '' },
  sprachausloeser: { enabled: false },
  videoRahmen: {
    aktiv: false,
    vorspann: true,
    abspann: true,
    sek: 2,
    musik: oderNichts<string>(),
    stil: oderNichts<string>(),
    lautstaerke: 0.6,
  },
  ansageVideo: { bereit: oderNichts<string>() },
  textAnim: { enabled: false, style: 'fade', text: 'Sag Cheese!' },
  partikel: { enabled: false, stil: 'konfetti', einbrennen: false },
  bewegungsstart: { enabled: false, schwelle: 12 },
  anwesenheit: {
    enabled: false,
    start: 'begruessung',
    empfindlichkeit: 'mittel',
    abstand: 'mittel',
    verzoegerungS: 1.5,
    zurueckS: 20,
    standby: {
      enabled: false,
      nachMin: 10,
      bild: '',
      nacht: { enabled: false, von: '22:00', bis: '08:00' },
    },
  },
  webhook: { url: '', enabled: false },
  nachBild: { enabled: false, programm: '', argumente: '{datei}' },
  material: { id: '' },
  playlist: { enabled: false, slides: leer<Folie>() },
  kiosk: {
    enabled: false,
    salz: '',
    pin: '',
    sperrbildschirm: false,
    autoEntsperrenMin: 0,
    gpu: true,
  },
  beauty: { enabled: false, staerke: 0.6, nurGesichter: true },
  kamera: {
    quelle: 'webcam',
    url: 'http://localhost:5513',
    profil: { foto: {} as Belichtung, video: {} as Belichtung },
    blitz: true,
    ringlicht: 'aus',
    qualitaet: 85,
    zuschneiden: true,
    blitzBildschirm: true,
    tethering: false,
    webcamsZulassen: true,
    ndiZulassen: false,
  },
  https: { enabled: false, port: 3378 },
  wand: {
    zeigen: {
      marke: true,
      logo: true,
      gross: true,
      qr: true,
      laufband: true,
      fortschritt: true,
    },
    ueberschrift: '',
    stil: 'klar',
  },
};

/** Keys that no new box has: they come with the first write, or only from an event. */
interface Nachtraeglich {
  schema?: number;
  uxnNeutral?: boolean;
  marke?: MarkeBlock;
  vermietung?: Vermietung;
  /** Absent while the operator has no website; `null` only on its way out. */
  webseite?: Webseite | null;
  /** Last accepted value of each row of the settings screen. */
  spec?: Record<string, unknown>;
  gaststil?: string;
  /** The event's look; present only in the effective settings. */
  lookFeier?: { wahl?: string; look?: string };
  support?: { fehlerMelden?: boolean };
  /** `false` keeps the guests' answers on this box. */
  survey: { anZentrale?: boolean };
  ablageJeFeier?: boolean;
  boxNurFotobox?: boolean;
  werbeseitenAufBox?: boolean;
}

export type Settings = typeof DEFAULT_SETTINGS & Nachtraeglich;

/**
 * What belongs to the party and travels with an event. Everything else belongs to the device: a
 * new setting stays there until it is put on this list.
 */
export const EVENT_EINSTELLUNGEN = [
  'eventName',
  'tagline',
  'countdown',
  'countdownStyle',
  'countdownDesign',
  'looks',
  'motiv',
  'lockruf',
  'ergebnisAnim',
  'abschluss',
  'modes',
  'gif',
  'aktionen',
  'active',
  'offer',
  'attract',
  'intro',
  'voice',
  'sprachausloeser',
  'partikel',
  'videoRahmen',
  'bewegungsstart',
  'webhook',
  'texte',
  'schirme',
  'textAnim',
  'optik',
  'optikEigen',
  'willkommen',
  'anlass',
  'ticker',
  'playlist',
  'material',
  'logo',
  'whitelabel',
  'brandName',
  'mosaicCols',
  'mosaicMode',
  'mosaicSticker',
  'mosaicStrength',
  'mosaicTarget',
  'profile',
  'arFilters',
  'masken',
  'anwesenheit',
  'lookFeier',
  'druckGrenzen',
  'greenscreen',
  'survey',
  'faceFinder',
  'bildschirme',
  'front',
  'wand',
] as const satisfies (keyof Settings)[];
export type EventSchluessel = (typeof EVENT_EINSTELLUNGEN)[number];
export type EventEinstellungen = Partial<Pick<Settings, EventSchluessel>>;
