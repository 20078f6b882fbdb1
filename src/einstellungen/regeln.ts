import { existsSync } from 'node:fs';
import { isAbsolute } from 'node:path';
import { finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import { FIGUREN } from '../anlaesse/gemeinsam/figuren-kennungen.ts';
import { LOOKS } from '../gaeste/gemeinsam/looks.ts';
import {
  alsSatz,
  alsText,
  alsZahl,
  anzahl,
  auslese,
  auswahl,
  beschriftung,
  bild,
  dann,
  einsVon,
  farbe,
  felder,
  form,
  ganzeZwischen,
  immerSatz,
  istSatz,
  jaNein,
  klemmen,
  kuerzen,
  letzterTeil,
  liste,
  mitFeldern,
  oderNull,
  type Pruefung,
  type Regel,
  satz,
  schalter,
  sonst,
  text,
  umbau,
  worte,
  zahl,
  zahlAmAnfang,
  zahlwert,
  zwischen,
} from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { bereinigen } from '../marke/gemeinsam/regeln.ts';
import { webseiteSaeubern } from '../webseite/gemeinsam/webseite.ts';
import {
  CHEESE_ARTEN,
  COUNTDOWN_STYLES,
  MATERIAL_IDS,
  PARTIKEL_STILE,
  TEXTANIM_STYLES,
} from './gemeinsam/kennungen.ts';
import { DEFAULT_SETTINGS, type Settings } from './gemeinsam/vorgaben.ts';
import { bildschirm, cleanSlides, eigenerLook, SCHRIFTEN } from './gestaltung.ts';
import { kioskPin } from './kiosk.ts';

/** What each key of the settings takes. */
export type Regeln = { [K in keyof Settings]?: Regel<Exclude<Settings[K], undefined>> };

const MODI = ['photo', 'strip', 'boomerang', 'gif', 'video'] as const;
const AKTIONEN = ['nochmal', 'drucken', 'teilen', 'wand', 'verwerfen'] as const;
const MASKEN_PLAETZE = ['kopf', 'augen', 'nase', 'mund', 'gesicht', 'rahmen'] as const;

const ganzerText = text(Number.POSITIVE_INFINITY);
const motivbild = oderNull(bild(3_000_000));
const farbeOderLeer = dann(form(/^(#[0-9a-f]{6})?$/i), (wert) => wert.toUpperCase());
const drucker = dann(oderNull(text(120)), (name) => name || null);
const dateiname = dann(ganzerText, (pfad) => kuerzen(letzterTeil(pfad), 120));
const maskenId = form(/^[a-z0-9-]{1,40}$/);
const tageszeit = form(/^([01]\d|2[0-3]):[0-5]\d$/);
const hatNamen = ({ name }: { name: string }) => name !== '';

const belichtung = (wert: unknown) => {
  if (!istSatz(wert)) return undefined;
  const werte = (['iso', 'blende', 'zeit'] as const).map((feld) => [feld, text(20)(wert[feld])]);
  return Object.fromEntries(werte.filter(([, w]) => w !== undefined));
};

const schirm = felder<Settings['schirme']['qr']>({
  farbe: form(/^(#[0-9a-f]{3,8})?$/i),
  hintergrund: dann(form(/^(\/|data:image\/|$)/), (adresse) =>
    adresse.length < 3_000_000 ? adresse : undefined,
  ),
});

/** Taken only from the box's own computer; from elsewhere it is passed over. */
const nurHier =
  <T>(pruefung: Pruefung<T>): Regel<T> =>
  (wert, _, um) =>
    um.lokal ? pruefung(wert) : undefined;

/** Built from what was sent alone, unless the values come singly. */
const ausEinemGuss =
  <T extends object>(lesen: Pruefung<NoInfer<T>>): Regel<T> =>
  (wert, alt, um) =>
    lesen(um.fern && istSatz(wert) ? { ...alt, ...wert } : wert);

const nachBild = felder<Settings['nachBild']>({
  programm: dann(worte(260), (pfad) => {
    if (pfad && !(isAbsolute(pfad) && existsSync(pfad))) {
      throw new Ablehnung(400, 'Das Programm wurde nicht gefunden. Bitte den vollen Pfad angeben.');
    }
    return pfad;
  }),
  argumente: text(300),
  enabled: jaNein,
});

const LOOK = satz({
  name: (wert) => kuerzen(alsText(wert).trim(), 18),
  hell: sonst(zahlwert(50, 150, 1), 100),
  kontrast: sonst(zahlwert(50, 150, 1), 100),
  saettigung: sonst(zahlwert(0, 200, 1), 100),
  waerme: sonst(zahlwert(0, 100, 1), 0),
  sw: Boolean,
});
const klein = ({ name }: { name: string }) => name.toLowerCase();

const PROFIL = immerSatz({
  id: beschriftung(30),
  name: beschriftung(40, 'Ohne Namen'),
  emoji: beschriftung(4, '📸'),
  text: beschriftung(60),
  modus: sonst(einsVon(...MODI), 'photo'),
  vorlage: beschriftung(60),
  filter: beschriftung(20),
});

/** Every plain value has its say here, also 0 and "false". */
const wortlaut = (wert: unknown) => (typeof wert === 'object' && wert !== null ? '' : String(wert));
const FRAGE = (wert: unknown) =>
  istSatz(wert) && typeof wert.label === 'string'
    ? {
        label: kuerzen(wert.label, 120),
        type: wert.type === 'choice' ? ('choice' as const) : ('text' as const),
        options: liste(8, (option) => kuerzen(wortlaut(option), 40))(wert.options) ?? [],
      }
    : undefined;

/**
 * The keys that a request can set, in the order in which they are judged. Blocks of later features
 * are added by those features.
 */
export const REGELN: Regeln = {
  eventName: text(80),
  tagline: text(80),
  brandName: dann(text(40), (name) => name || 'Velmaris'),
  whitelabel: jaNein,
  marke: (wert, alt) => {
    if (!istSatz(wert)) return undefined;
    try {
      return bereinigen(wert, alt);
    } catch (fehler) {
      throw new Ablehnung(400, (fehler as Error).message);
    }
  },
  printing: jaNein,
  druck: felder({
    ...schalter('abwechselnd', 'streifenDoppelt', 'schnittlinie', 'qrImmer'),
    qrZiel: einsVon('bild', 'galerie'),
    maxProStunde: zahl(0, 2000, 1),
    einzelAuf: einsVon('', '1', '2'),
    streifenAuf: einsVon('', '1', '2'),
    versatzH: zahl(-20, 20, 2),
    versatzV: zahl(-20, 20, 2),
  }),
  wlanTeilen: umbau(
    { an: jaNein, ssid: worte(32), passwort: text(63), nurOffline: jaNein },
    DEFAULT_SETTINGS.wlanTeilen,
  ),
  printer2: drucker,
  printer: drucker,
  vermietung: umbau(
    {
      name: text(60),
      ort: text(60),
      titel: text(90),
      text: text(400),
      kontakt: text(120),
      farbe: einsVon('', 'nacht', 'klar', 'vorhang'),
      schrift: einsVon('', 'serif'),
      sichtbar: satz({
        hero: (wert) => wert !== false,
        pakete: (wert) => wert !== false,
        anfrage: (wert) => wert !== false,
      }),
      inklusive: liste(10, (zeile) => kuerzen(wortlaut(zeile), 90), Boolean),
      extras: liste(
        10,
        satz({ name: beschriftung(60), preisCent: anzahl(0, 500_000), text: beschriftung(140) }),
        hatNamen,
      ),
      vorlage: einsVon('schritte', 'vergleich', 'baukasten', 'einseitig'),
      prozess: einsVon('anfrage', 'sofort', 'angebot', 'anzahlung'),
      vorlaufTage: anzahl(0, 90),
      anzahlungProzent: anzahl(0, 100),
      zahlungsText: dann(text(300), (zeile) => zeile.replace(/[<>]/g, '')),
      angebotTage: anzahl(1, 60, 7),
    },
    {
      name: '',
      ort: '',
      titel: '',
      text: '',
      kontakt: '',
      farbe: '',
      schrift: '',
      sichtbar: {},
      inklusive: [],
      extras: [],
      vorlage: 'schritte',
      prozess: 'anfrage',
      vorlaufTage: 0,
      anzahlungProzent: 0,
      zahlungsText: '',
      angebotTage: 7,
    },
  ),
  webseite: oderNull((wert) => (istSatz(wert) ? webseiteSaeubern(wert) : undefined)),
  einwegkamera: felder({
    karte: felder({ marke: text(40), titel: text(60), unter: text(80) }),
    pakete: liste(
      6,
      satz({
        name: beschriftung(40),
        ausloeser: anzahl(1, 200, 27),
        preisCent: anzahl(0, 100_000),
      }),
      hatNamen,
    ),
  }),
  ergebnisAnim: einsVon('entwickeln', 'fallen', 'aufhaengen', 'stapel', 'ohne'),
  abschluss: umbau(
    {
      art: einsVon('figuren', 'vorhang', 'stempel', 'welle', 'ohne'),
      text: dann(ganzerText, (zeile) => kuerzen(zeile.replace(/[<>\r\n]/g, ' ').trim(), 40)),
    },
    DEFAULT_SETTINGS.abschluss,
  ),
  motiv: umbau({ liste: auswahl(einsVon(...FIGUREN), 4) }, { liste: [] }),
  lockruf: felder({
    enabled: jaNein,
    texte: liste(5, (ruf) => kuerzen(alsText(ruf).trim(), 60), Boolean),
    pause: zahlwert(6, 120, 1),
  }),
  looks: liste(
    8,
    LOOK,
    (look, i, alle) => hatNamen(look) && alle.findIndex((l) => klein(l) === klein(look)) === i,
  ),
  nachBild: mitFeldern(['programm', 'argumente', 'enabled'], (wert, alt, um, block) => {
    if (istSatz(wert) && !um.lokal) {
      throw new Ablehnung(
        403,
        'Der Programmaufruf lässt sich nur am Box-Rechner selbst einstellen.',
      );
    }
    const neu = nachBild(wert, alt, um, block);
    return neu && { ...neu, enabled: neu.enabled && neu.programm !== '' };
  }),
  countdownStyle: einsVon(...COUNTDOWN_STYLES),
  countdownDesign: felder({
    zahl: farbeOderLeer,
    akzent: farbeOderLeer,
    schrift: einsVon('', ...SCHRIFTEN),
    groesse: zahl(0.5, 1.3, 100),
    symbol: einsVon('lachen', 'kamera', 'herz', 'stern', 'ohne'),
    cheese: einsVon(...CHEESE_ARTEN),
    schluss: text(40),
  }),
  mosaicMode: einsVon('grid', 'overlay', 'logo', 'photomosaic'),
  fernwartung: felder({ erlaubt: jaNein }),
  mosaicTarget: motivbild,
  mosaicCols: ganzeZwischen(12, 120),
  mosaicStrength: zwischen(0, 1),
  mosaicSticker: jaNein,
  countdown: ganzeZwischen(1, 10),
  logo: motivbild,
  optikEigen: eigenerLook,
  gaststil: einsVon('klassisch', 'live', 'neutral', 'papier'),
  betreiberZugang: einsVon('zahnrad', 'geste'),
  betreiberHinweis: jaNein,
  rohBehalten: jaNein,
  ohneBetreuer: ausEinemGuss(
    satz({
      an: (wert) => wert === true,
      papierAb: sonst(zahlwert(0, 500, 1), 20),
      akkuAb: sonst(zahlwert(5, 80, 1), 20),
    }),
  ),
  modusReihenfolge: auswahl(einsVon(...MODI)),
  wlanCode: ausEinemGuss(
    satz({
      an: (wert) => wert === true,
      ssid: beschriftung(32),
      passwort: beschriftung(63),
      art: sonst(einsVon('WPA', 'WEP', 'offen'), 'WPA'),
      text: beschriftung(30),
    }),
  ),
  optik: einsVon(...LOOKS),
  anlass: (wert) => (wert === '' ? '' : finde(wert)?.id),
  willkommen: felder({
    szene: einsVon(
      'konfetti',
      'streifen',
      'vorhang',
      'kontaktbogen',
      'ruhig',
      'leuchtschrift',
      'polaroid',
      'lichter',
      'motiv',
    ),
    unterzeile: text(80),
    ...schalter('kamera', 'fotos'),
    tempo: zahl(0.5, 2),
  }),
  attract: felder({ headline: text(60), hint: text(60) }),
  ticker: felder({ enabled: jaNein, text: text(400) }),
  wand: felder({
    zeigen: felder(schalter('marke', 'logo', 'gross', 'qr', 'laufband', 'fortschritt')),
    ueberschrift: text(80),
    stil: einsVon('klar', 'sofortbild', 'sofortbild-schwarz', 'sofortbild-retro'),
  }),
  offer: felder(
    schalter('print', 'qr', 'whatsapp', 'mail', 'sms', 'native', 'gallery', 'guestUpload'),
  ),
  front: mitFeldern(['elements'], (wert) =>
    wert === null || istSatz(wert) ? bildschirm(wert) : undefined,
  ),
  bildschirme: felder({
    attract: bildschirm,
    auswahl: bildschirm,
    ergebnis: bildschirm,
    teilen: bildschirm,
  }),
  cloud: felder({ enabled: jaNein, url: text(300), key: text(120), secret: text(120) }),
  https: felder({
    enabled: jaNein,
    port: (wert) => ganzeZwischen(1025, 65_535)(zahlAmAnfang(wert)),
  }),
  kamera: felder({
    quelle: einsVon('webcam', 'dslr'),
    url: dann(form(/^https?:\/\//), (adresse) => adresse.replace(/\/$/, '').slice(0, 200)),
    profil: felder({ foto: belichtung, video: belichtung }),
  }),
  kiosk: mitFeldern(['enabled', 'pin'], (wert, alt, um, block) => {
    const neu = felder<Settings['kiosk']>({ enabled: jaNein })(wert, alt, um, block);
    return neu && { ...neu, ...kioskPin(alsSatz(wert).pin) };
  }),
  modes: felder(schalter(...MODI)),
  vorschau: felder({ spiegeln: jaNein, drehen: einsVon(0, 90, 180, 270) }),
  profile: felder({
    enabled: jaNein,
    liste: liste(8, (wert, stelle) => {
      const profil = PROFIL(wert);
      return { ...profil, id: profil.id || `pr${stelle}_${Date.now().toString(36)}` };
    }),
  }),
  druckGrenzen: felder({
    proRunde: zahl(0, 99, 1),
    proEvent: zahl(0, 9999, 1),
    beiGrenze: einsVon('hinweis', 'verstecken'),
  }),
  survey: felder({
    ...schalter('enabled', 'unterschrift'),
    consent: felder({ enabled: jaNein, text: text(600) }),
    imDruck: felder({ frage: text(10), unterschrift: jaNein }),
    questions: dann(liste(6, FRAGE), (fragen) => fragen.map((f, i) => ({ id: `q${i}`, ...f }))),
  }),
  intro: jaNein,
  eingerichtet: jaNein,
  hashtag: felder({
    ...schalter('enabled', 'moderation', 'autoDruck'),
    quelle: einsVon('mastodon', 'instagram', 'endpunkt'),
    tag: dann(ganzerText, (tag) => kuerzen(tag.replace(/^#/, ''), 60)),
    instanz: text(120),
    token: text(400),
    igNutzerId: text(60),
    endpunkt: form(/^(https:\/\/|$)/, 300),
    // Nobody's service is asked more often than once a minute.
    intervallSek: zahl(60, 3600, 1),
    maxProStunde: zahl(1, 200, 1),
  }),
  // Whether and from where the box loads programs is decided at the box.
  update: felder({ pruefen: nurHier(jaNein), url: nurHier(form(/^https:\/\//, 300)) }),
  aktionen: felder({
    // A result screen without a button would be a dead end.
    liste: dann(auswahl(einsVon(...AKTIONEN)), (l) => (l.length > 0 ? l : ['teilen'])),
    gross: einsVon(...AKTIONEN),
  }),
  faceFinder: felder({
    ...schalter('enabled', 'showHint', 'consent'),
    consentText: text(600),
    aufbewahrungTage: (wert) => (alsZahl(wert) > 0 ? zahlwert(1, 365, 1)(wert) : undefined),
  }),
  arFilters: felder({ enabled: jaNein }),
  masken: felder({
    ...schalter('enabled', 'jederAnders', 'gruppenAn'),
    auswahl: auslese(maskenId, 24),
    gruppen: auslese(maskenId, 12),
    looks: auslese(einsVon('comic', 'skizze', 'popart', 'altfoto', 'neon')),
    eigene: liste(
      12,
      satz({
        id: sonst(maskenId, ''),
        name: beschriftung(30, 'Eigenes Bild'),
        datei: sonst(dateiname, ''),
        platz: sonst(einsVon(...MASKEN_PLAETZE), 'kopf'),
      }),
      ({ id, datei }) => id !== '' && datei !== '',
    ),
  }),
  beauty: felder({ ...schalter('enabled', 'nurGesichter'), staerke: zahl(0, 1, 100) }),
  aiArt: felder({
    enabled: jaNein,
    endpoint: text(300),
    hinweis: text(400),
    key: text(200),
    stile: liste(
      12,
      satz({ name: beschriftung(30), prompt: beschriftung(400) }),
      (stil) => hatNamen(stil) && stil.prompt !== '',
    ),
  }),
  hotfolder: felder(schalter('enabled', 'addToGallery')),
  voice: felder({ enabled: jaNein, stimme: text(80) }),
  sprachausloeser: felder({ enabled: jaNein }),
  videoRahmen: felder(
    {
      ...schalter('aktiv', 'vorspann', 'abspann'),
      sek: zahlwert(1, 5),
      lautstaerke: zahlwert(0, 1),
      // A file comes only through its upload; here it can be taken away.
      musik: (wert) => (wert === null ? null : undefined),
      stil: dann(
        oderNull(einsVon('', 'party', 'ruhig', 'feierlich', 'retro')),
        (stil) => stil || null,
      ),
    },
    DEFAULT_SETTINGS.videoRahmen,
  ),
  textAnim: felder({ enabled: jaNein, style: einsVon(...TEXTANIM_STYLES), text: text(60) }),
  anwesenheit: felder(
    {
      enabled: jaNein,
      start: einsVon('begruessung', 'hinweis'),
      empfindlichkeit: einsVon('niedrig', 'mittel', 'hoch'),
      abstand: einsVon('nah', 'mittel', 'weit'),
      verzoegerungS: zahl(0.5, 10, 10),
      zurueckS: zahl(5, 300, 10),
      standby: felder(
        {
          enabled: jaNein,
          nachMin: dann(zahl(1, 240, 10), Math.round),
          bild: dateiname,
          nacht: felder(
            { enabled: jaNein, von: tageszeit, bis: tageszeit },
            DEFAULT_SETTINGS.anwesenheit.standby.nacht,
          ),
        },
        DEFAULT_SETTINGS.anwesenheit.standby,
      ),
    },
    DEFAULT_SETTINGS.anwesenheit,
  ),
  bewegungsstart: felder({ enabled: jaNein, schwelle: zahl(3, 60, 1) }),
  gaesteRechte: felder(schalter('einzeln', 'zip', 'moderation')),
  webhook: felder({ url: text(300), enabled: jaNein }),
  schirme: felder({ attract: schirm, start: schirm, qr: schirm }),
  texte: (wert) =>
    istSatz(wert)
      ? Object.fromEntries(
          Object.entries(wert)
            .slice(0, 120)
            .filter(([name]) => /^[\w.-]{1,60}$/.test(name))
            .flatMap(([name, worte]) =>
              typeof worte === 'string' ? [[name, kuerzen(worte, 200)]] : [],
            ),
        )
      : undefined,
  partikel: felder({ ...schalter('enabled', 'einbrennen'), stil: einsVon(...PARTIKEL_STILE) }),
  material: felder({ id: einsVon(...MATERIAL_IDS) }),
  playlist: felder({ enabled: jaNein, slides: cleanSlides }),
  greenscreen: felder({
    ...schalter('enabled', 'ki'),
    key: farbe,
    motive: liste(
      24,
      satz({ name: beschriftung(30), url: beschriftung(300) }),
      ({ url }) => url !== '',
    ),
    similarity: zahl(5, 90),
    background: oderNull(bild(5_000_000)),
  }),
};

/** Reports to the central service. How often it may be asked depends on where it stands. */
export const meldenRegel = (pulsUntergrenzeS: (url: string) => number) =>
  felder<Settings['melden']>({
    enabled: jaNein,
    fotos: jaNein,
    url: dann(worte(300), (url) =>
      url === '' ? DEFAULT_SETTINGS.melden.url : form(/^https?:\/\//i)(url),
    ),
    key: worte(60),
    puls: (wert, _alt, _um, { url }) => {
      const sekunden = zahlAmAnfang(wert);
      return sekunden > 0 ? klemmen(sekunden, pulsUntergrenzeS(url), 120) : 0;
    },
  });
