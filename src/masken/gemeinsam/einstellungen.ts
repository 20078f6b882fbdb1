/*
 * Declares the settings of the costumes, the AR filters, the skin smoothing and the greenscreen,
 * each as one `einstellung` call that takes the default values, a checker built from the helpers
 * in `pruefen.ts`, and options such as `event` and `fern`. The ids in `PLAETZE` and
 * `ZEICHENSTIL_IDS` feed the checkers directly, so a new place or drawing style is accepted here
 * without a second list to maintain.
 */
import { einstellung, leer, oderNichts } from '../../gemeinsam/einstellung.ts';
import {
  auslese,
  beschriftung,
  bild,
  dateiname,
  einsVon,
  farbe,
  felder,
  form,
  jaNein,
  liste,
  oderNull,
  satz,
  schalter,
  sonst,
  zahl,
} from '../../gemeinsam/pruefen.ts';
import { PLAETZE } from './kostueme.ts';
import { ZEICHENSTIL_IDS } from './zeichenstile.ts';

export interface Maske {
  /**
   * `eigeneBilder` puts this into the picture's URL as its version, so a replaced picture needs a
   * new id.
   */
  id: string;
  name: string;
  datei: string;
  /**
   * A key of `PLAETZE`; the checker's fallback `kopf` must therefore stay a key there.
   */
  platz: string;
}

const event = true;
const fern = true;
/**
 * Checks only the shape of an id, not whether such a costume or group exists. The empty string
 * does not fit, which lets the filter of `eigene` use it as the mark of an unusable entry.
 */
const maskenId = form(/^[a-z0-9-]{1,40}$/);

export const MASKEN = {
  masken: einstellung(
    {
      enabled: false,
      auswahl: leer<string>(),
      jederAnders: true,
      looks: leer<string>(),
      eigene: leer<Maske>(),
      gruppenAn: true,
      gruppen: leer<string>(),
    },
    felder({
      ...schalter('enabled', 'jederAnders', 'gruppenAn'),
      auswahl: auslese(maskenId, 24),
      gruppen: auslese(maskenId, 12),
      looks: auslese(einsVon(...ZEICHENSTIL_IDS)),
      eigene: liste(
        12,
        satz({
          id: sonst(maskenId, ''),
          name: beschriftung(30, 'Eigenes Bild'),
          datei: sonst(dateiname, ''),
          platz: sonst(einsVon(...Object.keys(PLAETZE)), 'kopf'),
        }),
        ({ id, datei }) => id !== '' && datei !== '',
      ),
    }),
    { event, fern },
  ),
  arFilters: einstellung(
    { enabled: false, voreinstellung: 'keine', studio: false },
    felder({ enabled: jaNein }),
    { event, fern, ohneWirkung: ['voreinstellung', 'studio'] },
  ),
  beauty: einstellung(
    { enabled: false, staerke: 0.6, nurGesichter: true },
    felder({ ...schalter('enabled', 'nurGesichter'), staerke: zahl(0, 1, 100) }),
    { fern },
  ),
  greenscreen: einstellung(
    {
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
    felder({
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
    {
      event,
      fern,
      schirm: felder({ ...schalter('gastWahl', 'nurEigene'), glaettung: zahl(0, 100, 1) }),
    },
  ),
};
