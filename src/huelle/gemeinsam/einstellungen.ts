import { einstellung } from '../../gemeinsam/einstellung.ts';
import { ZENTRALE } from '../../gemeinsam/konfiguration.ts';
import {
  felder,
  form,
  jaNein,
  mitArt,
  type Pruefung,
  type Regel,
} from '../../gemeinsam/pruefen.ts';

/** Taken only from the box's own computer; from elsewhere it is passed over. */
const nurHier = <T>(pruefung: Pruefung<T>): Regel<T> =>
  mitArt<Regel<T>>(pruefung.art, (wert, _, um) => (um.lokal ? pruefung(wert) : undefined));

export const HUELLE = {
  update: einstellung(
    { pruefen: true, url: `${ZENTRALE}/version.json` } as {
      pruefen: boolean;
      url: string;
      /** `false` leaves new contents waiting for the operator. */
      automatisch?: boolean;
    },
    // Whether and from where the box loads programs is decided at the box.
    felder({ pruefen: nurHier(jaNein), url: nurHier(form(/^https:\/\//, 300)) }),
    { nurHier: ['pruefen'] },
  ),
  kiosk: einstellung(
    {
      enabled: false,
      salz: '',
      pin: '',
      sperrbildschirm: false,
      autoEntsperrenMin: 0,
      gpu: true,
    },
    felder({ enabled: jaNein }),
    {
      ohneWirkung: ['sperrbildschirm', 'autoEntsperrenMin', 'gpu'],
      geheim: ['pin', 'salz'],
      merker: { gesetzt: 'pin' },
      nurHier: ['enabled', 'pin', 'sperrbildschirm', 'autoEntsperrenMin'],
    },
  ),
};
