import { alsSatz, istSatz, type Satz } from './pruefen.ts';

/** Whether two values say the same in JSON, as the box stores and sends them. */
export const inhaltGleich = (a: unknown, b: unknown): boolean =>
  a === b || JSON.stringify(a) === JSON.stringify(b);

/** The parts of a state that somebody changed: another device may have changed the others meanwhile. */
export const geaendert = <T extends object>(neu: T, bisher: Partial<T>): Partial<T> =>
  Object.fromEntries(
    Object.entries(neu).filter(([name, wert]) => !inhaltGleich(wert, bisher[name as keyof T])),
  ) as Partial<T>;

/** The same field by field: of a block only what changed in it, and null for what is gone from it. */
export function geaenderteFelder(neu: object, bisher: object): Satz {
  const vorher = bisher as Satz;
  const feldweise = ([name, wert]: [string, unknown]) => {
    const alt = vorher[name];
    if (!istSatz(wert) || !istSatz(alt)) return [name, wert];
    const weg = Object.keys(alt).filter((feld) => !Object.hasOwn(wert, feld));
    return [name, { ...geaendert(wert, alt), ...Object.fromEntries(weg.map((f) => [f, null])) }];
  };
  return Object.fromEntries(Object.entries(geaendert(neu as Satz, vorher)).map(feldweise));
}

const alsListe = (wert: unknown): unknown[] => (Array.isArray(wert) ? wert : []);

/** Tells what stands on a list, also on one of thousands of pictures, without looking through it each time. */
function stehtAuf(liste: unknown): (eintrag: unknown) => boolean {
  const texte = new Set(alsListe(liste).map((eintrag) => JSON.stringify(eintrag)));
  return (eintrag) => texte.has(JSON.stringify(eintrag));
}

/**
 * What was changed here since the reading, and what another page has changed meanwhile: of a list,
 * what either of them put on it or took off it.
 */
export function vereint(hier: unknown, vorher: unknown, dort: unknown): unknown {
  if (inhaltGleich(hier, vorher)) return dort;
  if (Array.isArray(hier)) {
    const [stehtHier, stehtVorher, stehtDort] = [stehtAuf(hier), stehtAuf(vorher), stehtAuf(dort)];
    return [
      ...hier.filter((e) => !stehtVorher(e) || stehtDort(e)),
      ...alsListe(dort).filter((e) => !stehtVorher(e) && !stehtHier(e)),
    ];
  }
  if (!istSatz(hier)) return hier;
  const [alt, neu] = [alsSatz(vorher), alsSatz(dort)];
  return Object.fromEntries(
    Object.keys({ ...neu, ...hier }).flatMap((name) => {
      const wert = vereint(hier[name], alt[name], neu[name]);
      return wert === undefined ? [] : [[name, wert]];
    }),
  );
}
