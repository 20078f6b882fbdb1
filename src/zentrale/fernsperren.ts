import { EINSTELLUNGEN } from '../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';

/** Names from the outermost block inwards. Some have dots themselves. */
export type Ort = readonly string[];

/** What the publisher's support may set, one at a time. */
export const FERN_EINSTELLUNGEN = [
  'eventName',
  'tagline',
  'countdown',
  'countdownStyle',
  'printing',
  'druck.maxProStunde',
  'druck.streifenDoppelt',
  'druck.schnittlinie',
  'mosaicMode',
  'mosaicCols',
  'vorschau.drehen',
  'vorschau.spiegeln',
  'update.pruefen',
  'melden.puls',
];

/** Rights, connections, and whatever starts programs or writes into folders: only at the box itself. */
export const FERN_GESPERRT = [
  'marke',
  'whitelabel',
  'nachBild',
  'hotfolder',
  'webhook',
  'dateien',
  'fernwartung',
  'fernsteuerung',
  'kiosk',
  'netz',
  'https',
  'cloud',
  'melden',
  'update',
  'printer',
  'printer2',
  'webseite',
  'eingerichtet',
];

const FERN_GEHEIM = /token|passwort|password|secret|apikey|ignutzerid|endpunkt|^pin$/i;
/** Keys and addresses that carry access data. */
const FERN_GEHEIME_PFADE = ['aiArt.key', 'aiArt.endpoint', 'kamera.url'];

/** Whether a setting neither leaves the box nor can be set from afar. */
export function gesperrt(ort: Ort): boolean {
  const [block = '', feld = ''] = ort;
  const { geheim = [], nurHier = [] } = eintrag(EINSTELLUNGEN, block) ?? {};
  return (
    FERN_GESPERRT.includes(block) ||
    [...geheim, ...nurHier].includes(feld) ||
    ort.some((name) => FERN_GEHEIM.test(name)) ||
    FERN_GEHEIME_PFADE.includes(ort.join('.'))
  );
}
