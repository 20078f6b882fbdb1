/**
 * The values that belong to whoever publishes this program: their services, names and hosts.
 * A fork for another publisher changes this file and nothing else.
 */

/** Base address of the central service. `.invalid` never resolves: the booth works without it. */
export const ZENTRALE = 'https://zentrale.velmaris.invalid';

/** Hosts on which the central service was reachable in earlier versions, sub-domains included. */
export const ALTE_WIRTE = [
  'alt-1.velmaris.invalid',
  'alt-2.velmaris.invalid',
  'alt-3.velmaris.invalid',
];

/** The publisher's public web site, and the platform that hosts the operators' own web sites. */
export const WEBSEITE = 'https://www.velmaris.invalid';
export const PLATTFORM = 'velmaris.invalid';
/**
 * The web host behind the public web site, where the publisher's staff sign in and keep the releases:
 * its services, the site's own marks there, and whose accounts are let in (in lower case).
 */
const WEBWIRT = 'https://wirt.velmaris.invalid';
export const VERWALTUNG = {
  wirt: PLATTFORM,
  clientId: 'velmaris-verwaltung',
  token: `${WEBWIRT}/token`,
  umleitung: `${WEBWIRT}/umleitung`,
  mitglied: `${WEBWIRT}/mitglied?felder=alle`,
  inhalte: `${WEBWIRT}/inhalte`,
  dashboard: `${WEBWIRT}/dashboard/velmaris-web/sammlungen`,
  anfragen: `${ZENTRALE}/anfragen.html`,
  zentrale: ZENTRALE,
  zutritt: ['verwaltung@velmaris.invalid'],
};

/** Hosts from which a web site's pictures may be fetched. */
export const BILD_WIRTE = ['velmaris.invalid', 'www.velmaris.invalid', 'bilder.velmaris.invalid'];

/** Who publishes the program, as the foot of the public pages names them, and where they are at home. */
export const HERSTELLER = 'velmaris.invalid';
export const ORT = 'Musterstadt';
/** Where visitors of the public pages write and call. */
export const KONTAKT = 'hallo@velmaris.invalid';
export const TELEFON = '030 23125 001';

/** Where operators write for help. */
export const SUPPORT = 'support@velmaris.invalid';
/** Sender of mails for operators without an address of their own. */
export const ABSENDER = 'post@velmaris.invalid';

/** Web sites that may show the booth's pages in a frame, besides the booth itself. */
export const RAHMEN_URSPRUENGE = [
  'https://velmaris.invalid',
  'https://*.velmaris.invalid',
  'https://baukasten-1.invalid',
  'https://*.baukasten-1.invalid',
  'https://baukasten-2.invalid',
  'https://*.baukasten-2.invalid',
  'https://*.vorschau.baukasten-2.invalid',
];

export const TAGLINE = 'Kommt ins Bild';
export const HASHTAG_INSTANZ = 'mastodon.social';

/** Where operators get the program that speaks to their camera. */
export const KAMERAPROGRAMM = 'https://digicamcontrol.com/download';
