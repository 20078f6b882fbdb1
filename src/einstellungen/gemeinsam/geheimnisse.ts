import type { Einstellung } from '../../gemeinsam/einstellung.ts';
import { istSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { GEHEIM, VERDECKT, WLAN_PASSWORT_ZEILE } from './geheime-zeilen.ts';
import { EINSTELLUNGEN, type Schluessel, type Settings } from './vorgaben.ts';

/** Like all steps here, it changes the record that it is given, but none of the blocks in it. */
export function zeilenVerdecken(s: { spec?: Satz }): void {
  for (const zeile of GEHEIM) {
    if (!s.spec || !Object.hasOwn(s.spec, zeile)) continue;
    s.spec = { ...s.spec, [zeile]: s.spec[zeile] ? VERDECKT : '' };
  }
}

const HEIKEL = (Object.keys(EINSTELLUNGEN) as Schluessel[]).filter((name) => {
  const { geheim, intern, aussen } = EINSTELLUNGEN[name];
  return geheim ?? intern ?? aussen;
});
const leere = (felder: readonly string[] = []): Satz =>
  Object.fromEntries(felder.map((feld) => [feld, '']));
const ohne = (block: Satz, felder: readonly string[] = []): Satz =>
  Object.fromEntries(Object.entries(block).filter(([feld]) => !felder.includes(feld)));

/**
 * A copy whose blocks with something to hide are replaced. The others are shared, since the settings
 * hold whole pictures and every page that opens gets them.
 */
function kopie(quelle: object, zeigen: (block: Satz, was: Einstellung<unknown>) => Satz): Satz {
  const s: Satz & { spec?: Satz } = { ...quelle };
  for (const name of HEIKEL) {
    const [block, was] = [s[name], EINSTELLUNGEN[name]];
    if (istSatz(block)) s[name] = ohne(zeigen(block, was), was.intern);
  }
  if (s.spec && Object.hasOwn(s.spec, WLAN_PASSWORT_ZEILE)) {
    s.spec = { ...s.spec, [WLAN_PASSWORT_ZEILE]: '' };
  }
  zeilenVerdecken(s);
  return s;
}

/** A copy that every page may get: secrets are blank, flags tell where one is set. */
export const ohneGeheimnisse = <T>(quelle: T): T =>
  istSatz(quelle)
    ? (kopie(quelle, (block, { geheim, merker = {} }) => ({
        ...block,
        ...leere(geheim),
        ...Object.fromEntries(
          Object.entries(merker).map(([name, feld]) => [name, Boolean(block[feld])]),
        ),
      })) as T)
    : quelle;

/** What other devices may read, also of the blocks that hold the operator's access data. */
export const fuerAussen = <T extends object>(quelle: T, { imNetz = false } = {}): T =>
  kopie(quelle, (block, { vorgabe, geheim, aussen, imNetz: offene = [] }) => {
    if (!aussen) {
      const verdeckt = (feld: string) =>
        Object.hasOwn(block, feld) && !(imNetz && offene.includes(feld));
      return { ...block, ...leere(geheim?.filter(verdeckt)) };
    }
    const felder = Object.entries(vorgabe as Satz).flatMap(([feld, wert]) => {
      if (aussen.includes(feld)) return [[feld, block[feld]]];
      return typeof wert === 'string' ? [[feld, '']] : [];
    });
    return Object.fromEntries(felder);
  }) as T;

/** A copy without the PIN's checksum, so that nobody can try PINs against it elsewhere. */
export function ohnePin<T extends { kiosk?: Settings['kiosk'] }>(s: T) {
  const { enabled, pin } = s.kiosk ?? {};
  return { ...s, kiosk: { enabled: Boolean(enabled), gesetzt: Boolean(pin) } };
}
