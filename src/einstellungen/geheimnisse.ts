import type { Satz } from '../gemeinsam/pruefen.ts';
import type { Settings } from './gemeinsam/vorgaben.ts';

/** Stands for a secret that is set, on the settings screen alone. */
export const VERDECKT = '••••••';
export const API_PASSWORT_ZEILE = 'system-diagnose.fernsteuerung.api-passwort';
/** Rows of the settings screen that hold secrets. */
export const GEHEIM = [API_PASSWORT_ZEILE, 'system-diagnose.kiosk-konto.kiosk-pin'];
export const WLAN_PASSWORT_ZEILE = 'ausgabe-teilen.offline.wlan-passwort';

/** Like all steps here, it changes the record that it is given, but none of the blocks in it. */
export function zeilenVerdecken(s: { spec?: Satz }): void {
  for (const zeile of GEHEIM) {
    if (!s.spec || !Object.hasOwn(s.spec, zeile)) continue;
    s.spec = { ...s.spec, [zeile]: s.spec[zeile] ? VERDECKT : '' };
  }
}

/** Guests connect by a code of their own making; the password itself leaves by no open way. */
export function wlanPasswortLeeren(s: Pick<Settings, 'wlanTeilen' | 'spec'>): void {
  if (s.wlanTeilen) s.wlanTeilen = { ...s.wlanTeilen, passwort: '' };
  if (s.spec && Object.hasOwn(s.spec, WLAN_PASSWORT_ZEILE)) {
    s.spec = { ...s.spec, [WLAN_PASSWORT_ZEILE]: '' };
  }
}

/**
 * A copy that may leave the server: secrets are blank, flags tell where one is set. Blocks without
 * secrets are shared, since the settings hold whole pictures and every page that opens gets them.
 */
export function ohneGeheimnisse<T>(quelle: T): T {
  if (typeof quelle !== 'object' || quelle === null || Array.isArray(quelle)) return quelle;
  const original = quelle as unknown as Settings;
  const s = { ...original } as Settings & Record<string, Satz | undefined>;
  const leeren = (block: string, felder: Satz) => {
    if (s[block]) s[block] = { ...s[block], ...felder };
  };
  leeren('kiosk', { pin: '', salz: '', gesetzt: Boolean(original.kiosk?.pin) });
  const apiPasswort = original.fernsteuerung?.apiPasswort;
  leeren('fernsteuerung', { apiPasswort: '', passwortGesetzt: Boolean(apiPasswort) });
  leeren('aiArt', { key: '' });
  leeren('cloud', { key: '', secret: '' });
  leeren('melden', { key: '' });
  leeren('hashtag', { token: '' });
  leeren('webhook', { geheimnis: '', secret: '' });
  angebotEntfernen(s);
  wlanPasswortLeeren(s);
  zeilenVerdecken(s);
  return s as unknown as T;
}

/** Prices are the operator's own business. */
export function angebotEntfernen(s: { kiDienst?: Partial<Settings['kiDienst']> }): void {
  if (!s.kiDienst) return;
  const { preise: _, kostenJeBild: __, ...rest } = s.kiDienst;
  s.kiDienst = rest;
}

/** A copy without the PIN's checksum, so that nobody can try PINs against it elsewhere. */
export function ohnePin<T extends { kiosk?: Settings['kiosk'] }>(s: T) {
  const { enabled, pin } = s.kiosk ?? {};
  return { ...s, kiosk: { enabled: Boolean(enabled), gesetzt: Boolean(pin) } };
}
