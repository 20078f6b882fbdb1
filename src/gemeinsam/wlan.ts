export type WlanArt = 'WPA' | 'WEP' | 'nopass';

const sicher = (text: string): string => text.replace(/[\\;,:"]/g, '\\$&');

/** What a QR code says that joins a phone to a Wi-Fi. */
export const wlanText = (art: WlanArt, name: string, passwort: string): string =>
  `WIFI:T:${art};S:${sicher(name)};${art === 'nopass' ? '' : `P:${sicher(passwort)};`};`;
