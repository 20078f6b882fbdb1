/*
 * Declares the settings of the wall, from slides and ticker to mosaic, television and hashtag
 * posts, pairing defaults with checks for incoming values and with flags. The checks are put
 * together from the small functions of `pruefen.ts`. Slides take a longer path: `folien` hands the
 * entries of the list to `folie`, which builds a complete slide from whatever came in. The
 * defaults `mosaik` and `tv` stand apart because `WAND` uses them twice, as the default itself and
 * as the second argument of `felder`.
 */
import { PLAYLIST_THEMES } from '../../animationen/gemeinsam/kennungen.ts';
import { einstellung, leer, oderNichts } from '../../gemeinsam/einstellung.ts';
import { HASHTAG_INSTANZ } from '../../gemeinsam/konfiguration.ts';
import {
  alsSatz,
  alsText,
  alsZahl,
  auswahl,
  beschriftung,
  bild,
  dann,
  einsVon,
  felder,
  form,
  ganzeZwischen,
  jaNein,
  klemmen,
  kuerzen,
  liste,
  oderNull,
  schalter,
  text,
  zahl,
  zwischen,
} from '../../gemeinsam/pruefen.ts';

/**
 * `type` decides which optional fields `folie` sets: `image` and `caption` for a picture, `title`,
 * `subtitle` and `theme` for text.
 */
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

function folie(wert: unknown, stelle: number): Folie {
  const von = alsSatz(wert);
  // The position keeps slides without an id apart when they are built in the same millisecond.
  const id = alsText(von.id) || `sl_${stelle}_${Date.now().toString(36)}`;
  // A duration of 0 counts as missing and becomes 6, because the fallback comes before the
  // clamping; 1 is raised to 2 and 90 is cut to 60.
  const duration = klemmen(alsZahl(von.duration) || 6, 2, 60);
  if (von.type === 'image') {
    // A picture that the check turns down becomes an empty string. The condition in `folien` asks
    // for an image, title or subtitle, so a caption alone doesn't meet it.
    const image = bild(4_000_000)(von.image) ?? '';
    return { type: 'image', id, duration, image, caption: beschriftung(80)(von.caption) };
  }
  // Whatever isn't 'image' ends up here, a missing type included, and an unknown theme falls back
  // to 'dark'.
  return {
    type: 'text',
    id,
    duration,
    title: beschriftung(60)(von.title),
    subtitle: beschriftung(120)(von.subtitle),
    theme: einsVon(...PLAYLIST_THEMES)(von.theme) ?? 'dark',
  };
}

/** The slides of the advertising playlist. */
const folien = (wert: unknown): Folie[] =>
  liste(30, folie, (f) => Boolean(f.image || f.title || f.subtitle))(wert) ?? [];

/**
 * `aufkleber` prints only in the mode 'photomosaic', so that word has to stay the same in both
 * places.
 */
export const wandModus = einsVon('grid', 'overlay', 'logo', 'photomosaic');

/**
 * Shorthands for the option objects in `WAND`; `mosaik` and `tv` carry `fern` without `event`.
 */
const event = true;
const fern = true;
/** Fields of the board that may be wished for, set by hand or made lucky. */
export const FELD_HOECHSTENS = 19_999;

/**
 * The checks and the `ohneWirkung` list in `WAND` refer to these keys by name, so a key renamed
 * here has to be renamed there too.
 */
const mosaik = {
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
};
/**
 * These numbers lie inside the ranges that `WAND` checks: `takt` 3 to 60, `favoritenAnteil` 0 to
 * 100, `sponsorAlle` 0 to 50. A new default has to keep to them as well.
 */
const tv = {
  takt: 7,
  favoritenAnteil: 30,
  sponsorAlle: 8,
  sponsorEcke: true,
  qr: true,
  neuZuerst: true,
  stil: 'kino',
};

/**
 * An entry without a check of its own passes `undefined`; `zweitmonitor` has its check under
 * `schirm` instead. In `hashtag`, `endpunkt` and `token` are listed as `geheim` and left out of
 * `fern`, so a new secret field needs the first list and not the second. The tag loses its leading
 * # before it is cut to 60 characters, so '#party' becomes 'party' and the sign uses up none of
 * the length.
 */
export const WAND = {
  wand: einstellung(
    {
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
    felder({
      zeigen: felder(schalter('marke', 'logo', 'gross', 'qr', 'laufband', 'fortschritt')),
      ueberschrift: text(80),
      stil: einsVon('klar', 'sofortbild', 'sofortbild-schwarz', 'sofortbild-retro'),
    }),
    { event, fern },
  ),
  ticker: einstellung({ enabled: false, text: '' }, felder({ enabled: jaNein, text: text(400) }), {
    event,
    fern,
  }),
  playlist: einstellung(
    { enabled: false, slides: leer<Folie>() },
    felder({ enabled: jaNein, slides: folien }),
    { event, fern },
  ),
  mosaicMode: einstellung('grid', wandModus, { event, fern }),
  mosaicTarget: einstellung(oderNichts<string>(), oderNull(bild(3_000_000)), { event, fern }),
  mosaicCols: einstellung(40, ganzeZwischen(12, 120), { event, fern }),
  mosaicStrength: einstellung(0.55, zwischen(0, 1), { event, fern }),
  mosaicSticker: einstellung(false, jaNein, { event, fern }),
  /** The workshop of the mosaic board. Gap filling has a switch of its own. */
  mosaik: einstellung(
    mosaik,
    felder(
      {
        gluecksfelder: auswahl(ganzeZwischen(0, FELD_HOECHSTENS), 50),
        glueckText: text(120),
        ...schalter('prognose', 'nummernZeigen', 'etiketten', 'lueckenFuellen'),
      },
      mosaik,
    ),
    {
      ohneWirkung: ['kachelform', 'fuellreihenfolge', 'lueckenZeigenAls', 'nurBooth', 'moderation'],
      fern,
    },
  ),
  /** The photo wall on a television. */
  tv: einstellung(
    tv,
    felder(
      {
        takt: zahl(3, 60, 1),
        favoritenAnteil: zahl(0, 100, 1),
        sponsorAlle: zahl(0, 50, 1),
        ...schalter('sponsorEcke', 'qr', 'neuZuerst'),
        stil: einsVon('kino', 'rahmen'),
      },
      tv,
    ),
    { fern },
  ),
  zweitmonitor: einstellung({ aktiv: false, inhalt: 'mosaik' }, undefined, {
    fern,
    schirm: felder({ aktiv: jaNein, inhalt: einsVon('mosaik', 'letzte', 'diashow', 'wechsel') }),
  }),
  ndi: einstellung(
    { aktiv: false, alsKamera: false, ton: false, aufloesung: '1080p', inhalt: 'live' },
    undefined,
    { ohneWirkung: true, fern },
  ),
  /** What guests post under the party's hashtag. */
  hashtag: einstellung(
    {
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
    felder({
      ...schalter('enabled', 'moderation', 'autoDruck'),
      quelle: einsVon('mastodon', 'instagram', 'endpunkt'),
      tag: dann(text(Number.POSITIVE_INFINITY), (tag) => kuerzen(tag.replace(/^#/, ''), 60)),
      instanz: text(120),
      token: text(400),
      igNutzerId: text(60),
      endpunkt: form(/^(https:\/\/|$)/, 300),
      // Nobody's service is asked more often than once a minute.
      intervallSek: zahl(60, 3600, 1),
      maxProStunde: zahl(1, 200, 1),
    }),
    {
      geheim: ['endpunkt', 'token'],
      fern: [
        'enabled',
        'quelle',
        'tag',
        'instanz',
        'intervallSek',
        'moderation',
        'autoDruck',
        'maxProStunde',
      ],
    },
  ),
};
