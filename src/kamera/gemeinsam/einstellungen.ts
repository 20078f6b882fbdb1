/*
 * Describes the settings for the live picture and the camera: their defaults, the checks for
 * incoming values and options on how single fields are treated. One exposure reader serves both
 * the photo and the video profile, and both start empty, so the camera keeps its own values until
 * some are set.
 */
import { einstellung } from '../../gemeinsam/einstellung.ts';
import {
  dann,
  einsVon,
  felder,
  form,
  istSatz,
  jaNein,
  mitFeldern,
  text,
} from '../../gemeinsam/pruefen.ts';

/** Exposure in the camera program's notation; an absent field leaves the camera's own setting. */
export interface Belichtung {
  iso?: string;
  blende?: string;
  zeit?: string;
}

const werte = { iso: text(20), blende: text(20), zeit: text(20) };
/**
 * Runs each field through its own reader and drops those that come back undefined, so an unusable
 * value looks the same as an absent one. Names that `werte` doesn't list disappear: `{ iso: '400',
 * foo: 1 }` becomes `{ iso: '400' }`.
 */
const belichtung = mitFeldern(werte, (wert: unknown): Belichtung | undefined => {
  if (!istSatz(wert)) return undefined;
  const rein = Object.entries(werte).map(([feld, lesen]) => [feld, lesen(wert[feld])]);
  return Object.fromEntries(rein.filter(([, w]) => w !== undefined));
});

/**
 * The camera's address needs the http or https scheme, and loses one trailing slash before it is
 * cut to 200 characters.
 */
export const KAMERA = {
  vorschau: einstellung(
    { spiegeln: true, drehen: 0 },
    felder({ spiegeln: jaNein, drehen: einsVon(0, 90, 180, 270) }),
    { fern: true },
  ),
  kamera: einstellung(
    {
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
    felder({
      quelle: einsVon('webcam', 'dslr'),
      url: dann(form(/^https?:\/\//), (adresse) => adresse.replace(/\/$/, '').slice(0, 200)),
      profil: felder({ foto: belichtung, video: belichtung }),
    }),
    {
      ohneWirkung: [
        'blitz',
        'ringlicht',
        'qualitaet',
        'zuschneiden',
        'tethering',
        'webcamsZulassen',
        'ndiZulassen',
      ],
      geheim: ['url'],
      schirm: felder({ blitzBildschirm: jaNein }),
      // The address may carry the name and password of a camera in the network.
      fern: [
        'quelle',
        'profil',
        'blitz',
        'ringlicht',
        'qualitaet',
        'zuschneiden',
        'blitzBildschirm',
        'tethering',
        'webcamsZulassen',
        'ndiZulassen',
      ],
    },
  ),
};
