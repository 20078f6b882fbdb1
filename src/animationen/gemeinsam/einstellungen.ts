/*
 * Describes the settings for countdowns, text, particles, material and video frames. Each entry
 * joins a default value to the check that a new value has to pass, and all but `ansageVideo` carry
 * the same two flags. Where a check uses a list from kennungen.ts, a word added there is accepted
 * here as well.
 */
import { OPTIKSCHRIFTEN, type Optikschrift } from '../../gaeste/gemeinsam/optiken.ts';
import { einstellung, oderNichts } from '../../gemeinsam/einstellung.ts';
import {
  dann,
  einsVon,
  felder,
  form,
  jaNein,
  oderNull,
  schalter,
  text,
  zahl,
  zahlwert,
} from '../../gemeinsam/pruefen.ts';
import {
  CHEESE_ARTEN,
  COUNTDOWN_STYLES,
  MATERIAL_IDS,
  PARTIKEL_STILE,
  TEXTANIM_STYLES,
} from './kennungen.ts';

const event = true;
const fern = true;
/**
 * Takes an empty string or `#` with six hex digits and turns it into capitals: '#00ff7f' becomes
 * '#00FF7F', while the short '#fff' does not match.
 */
const farbeOderLeer = dann(form(/^(#[0-9a-f]{6})?$/i), (wert) => wert.toUpperCase());
const schriften = Object.keys(OPTIKSCHRIFTEN) as Optikschrift[];
/**
 * Used twice in the entry below, as its default and as the second argument of `felder`, so a
 * change here reaches both.
 */
const videoRahmen = {
  aktiv: false,
  vorspann: true,
  abspann: true,
  sek: 2,
  musik: oderNichts<string>(),
  stil: oderNichts<string>(),
  lautstaerke: 0.6,
};

/**
 * In `videoRahmen` an empty `stil` is turned into null, so that "no style" has a single form.
 */
export const ANIMATIONEN = {
  countdownStyle: einstellung('ring', einsVon(...COUNTDOWN_STYLES), { event, fern }),
  countdownDesign: einstellung(
    {
      zahl: '',
      akzent: '',
      schrift: '',
      groesse: 1,
      symbol: 'lachen',
      schluss: '',
      cheese: 'konfetti',
    },
    felder({
      zahl: farbeOderLeer,
      akzent: farbeOderLeer,
      schrift: einsVon('', ...schriften),
      groesse: zahl(0.5, 1.3, 100),
      symbol: einsVon('lachen', 'kamera', 'herz', 'stern', 'ohne'),
      cheese: einsVon(...CHEESE_ARTEN),
      schluss: text(40),
    }),
    { event, fern },
  ),
  textAnim: einstellung(
    { enabled: false, style: 'fade', text: 'Sag Cheese!' },
    felder({ enabled: jaNein, style: einsVon(...TEXTANIM_STYLES), text: text(60) }),
    { event, fern },
  ),
  partikel: einstellung(
    { enabled: false, stil: 'konfetti', einbrennen: false },
    felder({ ...schalter('enabled', 'einbrennen'), stil: einsVon(...PARTIKEL_STILE) }),
    { event, fern },
  ),
  material: einstellung({ id: '' }, felder({ id: einsVon(...MATERIAL_IDS) }), { event, fern }),
  videoRahmen: einstellung(
    videoRahmen,
    felder(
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
      videoRahmen,
    ),
    { event, fern },
  ),
  ansageVideo: einstellung({ bereit: oderNichts<string>() }),
};
