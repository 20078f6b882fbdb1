/*
 * Declares the booth's settings, mostly as a default, a check for incoming values and a few flags.
 * The checks are put together from the small ones in `pruefen.ts`, and where one is written out
 * here, it answers `undefined` for input it refuses. The start screen and the guest's round are
 * declared apart and joined in `BOOTH`, the export that holds them all. Capture kinds, colour
 * filters and looks of the start screen come from lists declared elsewhere, so a new entry there
 * is allowed here as well.
 */
import { OPTIKEN } from '../../gaeste/gemeinsam/optiken.ts';
import { einstellung, leer, oderNichts, spaeter } from '../../gemeinsam/einstellung.ts';
import {
  alsText,
  ausEinemGuss,
  auswahl,
  beschriftung,
  dann,
  dateiname,
  einsVon,
  felder,
  form,
  ganzeZwischen,
  immerSatz,
  istSatz,
  jaNein,
  kuerzen,
  liste,
  mitFeldern,
  satz,
  schalter,
  sonst,
  text,
  umbau,
  zahl,
  zahlwert,
} from '../../gemeinsam/pruefen.ts';
import { FARBFILTER_NAMEN, MODI } from './arten.ts';
import { type Bildschirm, bildschirm } from './bildschirm.ts';

/**
 * A colour filter that operators mix themselves. The type knows no limits; `EIGENER_FILTER` sets
 * them, with 100 as the fallback for `hell`, `kontrast` and `saettigung` and 0 for `waerme`.
 */
export interface EigenerFilter {
  name: string;
  hell: number;
  kontrast: number;
  saettigung: number;
  waerme: number;
  sw: boolean;
}

/**
 * A ready-made choice for guests. `modus` is typed as plain text, but `PROFIL` admits just the
 * names in `MODI` and falls back to 'photo'.
 */
export interface Profil {
  id: string;
  name: string;
  emoji: string;
  text: string;
  modus: string;
  vorlage: string;
  filter: string;
}

/**
 * Constants for the shorthand: `{ event, fern }` sets both flags to true. A setting without a flag
 * leaves it out, as `modusReihenfolge` does with `event`.
 */
const event = true;
const fern = true;
/**
 * Serves both fields of `aktionen`, so a new action entered here is allowed in the list and as the
 * big button alike.
 */
const AKTIONEN = ['nochmal', 'drucken', 'teilen', 'wand', 'verwerfen'] as const;

const EIGENER_FILTER = satz({
  // Trimmed before it is cut, so blanks around the name don't use up the 18 characters. A name of
  // blanks alone becomes empty, and `looks` then drops the filter.
  name: (wert) => kuerzen(alsText(wert).trim(), 18),
  hell: sonst(zahlwert(50, 150, 1), 100),
  kontrast: sonst(zahlwert(50, 150, 1), 100),
  saettigung: sonst(zahlwert(0, 200, 1), 100),
  waerme: sonst(zahlwert(0, 100, 1), 0),
  sw: Boolean,
});
/**
 * The key by which `looks` finds duplicates. With 'Party' at 0 and 'PARTY' at 1, `findIndex`
 * answers 0 for both, so the first stays and the second goes.
 */
const klein = ({ name }: EigenerFilter) => name.toLowerCase();

/**
 * Leaves a missing `id` empty; the list in `profile` fills it in, because only there the place of
 * the profile is known.
 */
const PROFIL = immerSatz({
  id: beschriftung(30),
  name: beschriftung(40, 'Ohne Namen'),
  emoji: beschriftung(4, '📸'),
  text: beschriftung(60),
  modus: sonst(einsVon(...MODI), 'photo'),
  vorlage: beschriftung(60),
  filter: beschriftung(20),
});

/**
 * The look of one screen. Both patterns also match an empty text, which is the default. A
 * background is a path from '/' or an image as a data URL, and has to stay below 3,000,000
 * characters, since the picture itself may sit in the setting.
 */
const schirmfelder = felder<{ hintergrund: string; farbe: string }>({
  farbe: form(/^(#[0-9a-f]{3,8})?$/i),
  hintergrund: dann(form(/^(\/|data:image\/|$)/), (adresse) =>
    adresse.length < 3_000_000 ? adresse : undefined,
  ),
});

/**
 * Both the default and the second argument of its check, so the two can't drift apart. In `text`,
 * angle brackets and line breaks turn into blanks before it is trimmed and cut to 40:
 * '<b>Danke</b>' becomes 'b Danke /b'.
 */
const abschluss = { art: 'figuren', text: '' };
/**
 * The span runs past midnight, so `von` may be later than `bis`. The check looks at each time by
 * itself and doesn't compare them.
 */
const nacht = { enabled: false, von: '22:00', bis: '08:00' };
const standby = { enabled: false, nachMin: 10, bild: '', nacht };
/**
 * Holds `standby`, which in turn holds `nacht`. The same objects serve as defaults and in the
 * nested checks, so treat them as read-only.
 */
const anwesenheit = {
  enabled: false,
  start: 'begruessung',
  empfindlichkeit: 'mittel',
  abstand: 'mittel',
  verzoegerungS: 1.5,
  zurueckS: 20,
  standby,
};
/**
 * From 00:00 to 23:59, with two digits for the hour: '07:30' passes, '7:30' and '24:00' don't.
 */
const tageszeit = form(/^([01]\d|2[0-3]):[0-5]\d$/);

/** The start screen and what draws guests to it. */
const START = {
  attract: einstellung(
    { headline: '', hint: 'BERÜHREN ZUM STARTEN' },
    felder({ headline: text(60), hint: text(60) }),
    { event, fern },
  ),
  optik: einstellung('konfetti', einsVon(...OPTIKEN), { event, fern }),
  optikEigen: einstellung(
    { grund: '#1A1A1E', knopf: '#FFFFFF', schrift: 'archivo', versal: false },
    undefined,
    { event, fern },
  ),
  willkommen: einstellung(
    { szene: 'konfetti', unterzeile: '', kamera: true, fotos: true, tempo: 1 },
    felder({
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
    { event, fern },
  ),
  lockruf: einstellung(
    { enabled: true, texte: leer<string>(), pause: 14 },
    felder({
      enabled: jaNein,
      texte: liste(5, (ruf) => kuerzen(alsText(ruf).trim(), 60), Boolean),
      pause: zahlwert(6, 120, 1),
    }),
    { event, fern },
  ),
  intro: einstellung(true, jaNein, { event, fern }),
  front: einstellung(
    oderNichts<Bildschirm>(),
    mitFeldern({ elements: undefined }, (wert: unknown) =>
      wert === null || istSatz(wert) ? bildschirm(wert) : undefined,
    ),
    { event, fern },
  ),
  bildschirme: einstellung(
    {
      attract: oderNichts<Bildschirm>(),
      auswahl: oderNichts<Bildschirm>(),
      ergebnis: oderNichts<Bildschirm>(),
      teilen: oderNichts<Bildschirm>(),
    },
    felder({
      attract: bildschirm,
      auswahl: bildschirm,
      ergebnis: bildschirm,
      teilen: bildschirm,
    }),
    { event, fern },
  ),
  schirme: einstellung(
    {
      attract: { hintergrund: '', farbe: '' },
      start: { hintergrund: '', farbe: '' },
      qr: { hintergrund: '', farbe: '' },
    },
    felder({ attract: schirmfelder, start: schirmfelder, qr: schirmfelder }),
    { event, fern },
  ),
  bewegungsstart: einstellung(
    { enabled: false, schwelle: 12 },
    felder({ enabled: jaNein, schwelle: zahl(3, 60, 1) }),
    { event, fern },
  ),
  anwesenheit: einstellung(
    anwesenheit,
    felder(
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
            nacht: felder({ enabled: jaNein, von: tageszeit, bis: tageszeit }, nacht),
          },
          standby,
        ),
      },
      anwesenheit,
    ),
    { event, fern },
  ),
};

/** A guest's round, from the choice of the capture kind to the farewell. */
const RUNDE = {
  modes: einstellung(
    { photo: true, strip: true, boomerang: true, gif: true, video: false },
    felder(schalter(...MODI)),
    { event, fern },
  ),
  modusReihenfolge: einstellung(leer<string>(), auswahl(einsVon(...MODI)), { fern }),
  profile: einstellung(
    { enabled: false, liste: leer<Profil>() },
    felder({
      enabled: jaNein,
      liste: liste(8, (wert, stelle) => {
        const profil = PROFIL(wert);
        // An empty id counts as missing. The third profile gets 'pr2_' and the time in base 36;
        // the place keeps profiles apart that are checked in the same millisecond. A profile sent
        // again without its id gets a new one.
        return { ...profil, id: profil.id || `pr${stelle}_${Date.now().toString(36)}` };
      }),
    }),
    { event, fern },
  ),
  countdown: einstellung(3, ganzeZwischen(1, 10), { event, fern }),
  gif: einstellung({ bilder: 6, msProBild: 180, pingpong: true }, undefined, {
    event,
    fern,
    schirm: felder({ msProBild: ganzeZwischen(40, 400) }),
  }),
  looks: einstellung(
    leer<EigenerFilter>(),
    liste(
      8,
      EIGENER_FILTER,
      (filter, i, alle) =>
        filter.name !== '' && alle.findIndex((f) => klein(f) === klein(filter)) === i,
    ),
    { event, fern },
  ),
  /** The event's filter; present only in the settings in force. */
  lookFeier: spaeter<{ wahl?: string; look?: string }>(undefined, { event }),
  ergebnisAnim: einstellung(
    'entwickeln',
    einsVon('entwickeln', 'fallen', 'aufhaengen', 'stapel', 'ohne'),
    { event, fern },
  ),
  aktionen: einstellung(
    { liste: ['nochmal', 'drucken', 'teilen'], gross: 'teilen' },
    felder({
      // A result screen without a button would be a dead end.
      liste: dann(auswahl(einsVon(...AKTIONEN)), (l) => (l.length > 0 ? l : ['teilen'])),
      gross: einsVon(...AKTIONEN),
    }),
    { event, fern },
  ),
  abschluss: einstellung(
    abschluss,
    umbau(
      {
        art: einsVon('figuren', 'vorhang', 'stempel', 'welle', 'ohne'),
        text: dann(text(Number.POSITIVE_INFINITY), (zeile) =>
          kuerzen(zeile.replace(/[<>\r\n]/g, ' ').trim(), 40),
        ),
      },
      abschluss,
    ),
    { event, fern },
  ),
  ablauf: einstellung(
    {
      /** How many shots a guest takes in one visit; 0 for as many as they like. */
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
    undefined,
    {
      ohneWirkung: ['autoAusloesen', 'fokusHinweis'],
      fern,
      schirm: felder({
        ...schalter('abbrechenKnopf', 'liveAnsicht', 'vorschauKacheln', 'sprachwahl'),
        vollbildKnopf: jaNein,
        bilderProSitzung: ganzeZwischen(0, 10),
        lookWahl: einsVon('nachher', 'vorher', 'aus'),
        look: einsVon(...FARBFILTER_NAMEN),
      }),
    },
  ),
  teilen: einstellung(
    {
      einzelbilder: true,
      beschriftung: true,
      loeschenWiederholen: true,
      ueberspringen: false,
      /** 0 as long as the guest likes. */
      bleibtSekunden: 0,
    },
    undefined,
    {
      ohneWirkung: ['einzelbilder', 'beschriftung'],
      fern,
      schirm: felder({
        ...schalter('loeschenWiederholen', 'ueberspringen'),
        bleibtSekunden: ganzeZwischen(0, 120),
      }),
    },
  ),
};

/**
 * The settings by name. The parts share no key; in case of a clash the later entry would replace
 * the earlier one without notice. In `texte`, the first 120 entries are taken before bad names are
 * sorted out, so 10 bad ones among them leave 110, and entries after them don't move up. A value
 * that is no text drops just its own entry, while input that is no record is refused as a whole.
 */
export const BOOTH = {
  ...START,
  ...RUNDE,
  texte: einstellung(
    {} as Record<string, string>,
    (wert) =>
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
    { event, fern, ohneWirkung: ['mail.eingabe', 'sms.eingabe', 'kiosk.sperrtext'] },
  ),
  voice: einstellung(
    { enabled: false, stimme: '' },
    felder({ enabled: jaNein, stimme: text(80) }),
    { event, fern },
  ),
  sprachausloeser: einstellung({ enabled: false }, felder({ enabled: jaNein }), { event, fern }),
  gaststil: spaeter<string>(einsVon('klassisch', 'live', 'neutral', 'papier'), { fern }),
  betreiberZugang: einstellung('zahnrad', einsVon('zahnrad', 'geste'), { fern }),
  betreiberHinweis: einstellung(false, jaNein, { fern }),
  ohneBetreuer: einstellung(
    { an: false, papierAb: 20, akkuAb: 20 },
    ausEinemGuss(
      satz({
        an: sonst(jaNein, false),
        papierAb: sonst(zahlwert(0, 500, 1), 20),
        akkuAb: sonst(zahlwert(5, 80, 1), 20),
      }),
    ),
    { fern },
  ),
};
