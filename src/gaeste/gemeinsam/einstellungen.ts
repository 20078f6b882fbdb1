import { einstellung, leer } from '../../gemeinsam/einstellung.ts';
import {
  ausEinemGuss,
  beschriftung,
  dann,
  einsVon,
  felder,
  istSatz,
  jaNein,
  kuerzen,
  liste,
  satz,
  schalter,
  sonst,
  text,
  umbau,
  worte,
  wortlaut,
} from '../../gemeinsam/pruefen.ts';

export interface Frage {
  id: string;
  label: string;
  type: 'choice' | 'text';
  options: string[];
}

const FRAGE = (wert: unknown) =>
  istSatz(wert) && typeof wert.label === 'string'
    ? {
        label: kuerzen(wert.label, 120),
        type: wert.type === 'choice' ? ('choice' as const) : ('text' as const),
        options: liste(8, (option) => kuerzen(wortlaut(option), 40))(wert.options) ?? [],
      }
    : undefined;

const event = true;
const fern = true;
const wlanTeilen = { an: false, ssid: '', passwort: '', nurOffline: true };

export const GAESTE = {
  /** The ways on which guests take their pictures along. */
  offer: einstellung(
    {
      print: true,
      qr: true,
      whatsapp: true,
      mail: true,
      sms: true,
      native: true,
      gallery: true,
      guestUpload: true,
    },
    felder(schalter('print', 'qr', 'whatsapp', 'mail', 'sms', 'native', 'gallery', 'guestUpload')),
    { event, fern },
  ),
  versand: einstellung({ smsDienst: 'system', laendervorwahl: '+49' }, undefined, {
    ohneWirkung: true,
    fern,
  }),
  gaesteRechte: einstellung(
    { einzeln: true, zip: true, moderation: false },
    felder(schalter('einzeln', 'zip', 'moderation')),
    { ohneWirkung: ['moderation'], fern },
  ),
  survey: einstellung(
    {
      enabled: false,
      consent: { enabled: false, text: '' },
      questions: leer<Frage>(),
      unterschrift: false,
      imDruck: { frage: '', unterschrift: false },
    } as {
      enabled: boolean;
      consent: { enabled: boolean; text: string };
      questions: Frage[];
      unterschrift: boolean;
      /** What of the answers stands on the print: a question by its id. */
      imDruck: { frage: string; unterschrift: boolean };
      /** `false` keeps the guests' answers on this box. */
      anZentrale?: boolean;
    },
    felder({
      ...schalter('enabled', 'unterschrift'),
      consent: felder({ enabled: jaNein, text: text(600) }),
      imDruck: felder({ frage: text(10), unterschrift: jaNein }),
      questions: dann(liste(6, FRAGE), (fragen) => fragen.map((f, i) => ({ id: `q${i}`, ...f }))),
    }),
    { event, fern },
  ),
  /** A sheet with a code for the party's own Wi-Fi. */
  wlanCode: einstellung(
    { an: false, ssid: '', passwort: '', art: 'WPA', text: '' },
    ausEinemGuss(
      satz({
        an: sonst(jaNein, false),
        ssid: beschriftung(32),
        passwort: beschriftung(63),
        art: sonst(einsVon('WPA', 'WEP', 'offen'), 'WPA'),
        text: beschriftung(30),
      }),
    ),
    { geheim: ['passwort'], imNetz: ['passwort'], fern: ['an', 'ssid', 'art', 'text'] },
  ),
  wlanTeilen: einstellung(
    wlanTeilen,
    umbau({ an: jaNein, ssid: worte(32), passwort: text(63), nurOffline: jaNein }, wlanTeilen),
    // Guests connect by a code of their own making; the password itself leaves by no open way.
    { geheim: ['passwort'], nurHier: ['passwort'], fern },
  ),
  gruss: einstellung(
    { an: false, titel: '', enthuellung: 0, fuer: '' },
    felder({ an: jaNein, titel: text(80) }),
    // They may be those of a party to come, whose hosts nobody else should know.
    { intern: ['titel', 'enthuellung', 'fuer'], fern },
  ),
};
