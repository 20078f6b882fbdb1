/*
 * Declares the print settings as one object, from printer names and sheet layout to limits and the
 * hotfolder. Entries built with `einstellung` pair a starting value with a check and, where
 * needed, options such as `fern`. In `druck` the checks are split between the general `felder` and
 * those under `schirm`, so a new field needs its default, its type and a check in the right group.
 * The print code reads these values afresh for each picture and clamps copies, scale and offsets
 * once more.
 */
import { einstellung, oderNichts, spaeter } from '../../gemeinsam/einstellung.ts';
import {
  dann,
  einsVon,
  felder,
  ganzeZwischen,
  jaNein,
  oderNull,
  schalter,
  text,
  zahl,
} from '../../gemeinsam/pruefen.ts';

/**
 * An empty name becomes null, so "no printer chosen" has a single stored form.
 */
const drucker = dann(oderNull(text(120)), (name) => name || null);

export const DRUCK = {
  printing: einstellung(true, jaNein, { fern: true }),
  printer: einstellung(oderNichts<string>(), drucker),
  printer2: einstellung(oderNichts<string>(), drucker),
  druck: einstellung(
    {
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
      limitAktiv: true,
      maxProStunde: 60,
    } as {
      streifenDoppelt: boolean;
      schnittlinie: boolean;
      qrZiel: string;
      qrImmer: boolean;
      /**
       * Whole sheets per picture; `kopienVon` clamps to the same 1 to 10 and takes 0 or a
       * non-number as 1.
       */
      kopien: number;
      papierformat: string;
      aufloesung: string;
      abwechselnd: boolean;
      /**
       * Millimetres, positive to the right. The check's limit of 20 matches the one in `versatz`;
       * for the script, 2 mm become 7.87 hundredths of an inch.
       */
      versatzH: number;
      versatzV: number;
      /**
       * Percent of the largest size that fits the page whole: at 50 the picture is half as wide
       * and high, above 100 it can run over the edge.
       */
      skalierung: number;
      /** Whether the device's own limits hold. */
      limitAktiv: boolean;
      maxProStunde: number;
      /** Which printer prints a kind: '' both, '1' the main one, '2' the second. */
      einzelAuf?: string;
      /**
       * Has no default, so readers must expect undefined besides the three codes.
       */
      streifenAuf?: string;
      /** `false` keeps the print sheets when an occasion is chosen. */
      zumAnlass?: boolean;
    },
    felder({
      ...schalter('abwechselnd', 'streifenDoppelt', 'schnittlinie', 'qrImmer', 'limitAktiv'),
      qrZiel: einsVon('bild', 'galerie'),
      maxProStunde: zahl(0, 2000, 1),
      einzelAuf: einsVon('', '1', '2'),
      streifenAuf: einsVon('', '1', '2'),
      versatzH: zahl(-20, 20, 2),
      versatzV: zahl(-20, 20, 2),
    }),
    {
      ohneWirkung: ['aufloesung'],
      schirm: felder({
        kopien: ganzeZwischen(1, 10),
        papierformat: einsVon('10x15', '13x18', '15x20', '15x23'),
        skalierung: ganzeZwischen(50, 150),
      }),
      // Which printer stands where is seen at the box alone.
      fern: [
        'streifenDoppelt',
        'schnittlinie',
        'qrZiel',
        'qrImmer',
        'kopien',
        'papierformat',
        'aufloesung',
        'abwechselnd',
        'versatzH',
        'versatzV',
        'skalierung',
        'limitAktiv',
        'maxProStunde',
      ],
    },
  ),
  druckGrenzen: einstellung(
    { proRunde: 0, proEvent: 0, beiGrenze: 'hinweis' },
    felder({
      proRunde: zahl(0, 99, 1),
      proEvent: zahl(0, 9999, 1),
      beiGrenze: einsVon('hinweis', 'verstecken'),
    }),
    { event: true, fern: true },
  ),
  /** Paying before a print. */
  bezahlung: spaeter<{ enabled?: boolean; preis?: number }>(undefined, {
    ohneWirkung: true,
    fern: true,
  }),
  hotfolder: einstellung(
    { enabled: false, addToGallery: true, pfad: '' },
    felder(schalter('enabled', 'addToGallery')),
    { nurHier: ['enabled', 'pfad'], schirm: felder({ pfad: text(400) }) },
  ),
};
