import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { type Art, istSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { DEFAULT_SETTINGS, EINSTELLUNGEN } from './vorgaben.ts';

/** What a page must know of a setting to show it, check it and reset it. */
export interface Feld {
  vorgabe: unknown;
  /** What the box takes; nothing where a text or list has rules of its own, or a request none. */
  art: Art | undefined;
  /** A running event may bring its own value. */
  event: boolean;
  /** Other devices read it as an empty text, whether or not it is set. */
  verdeckt: boolean;
  /** Nothing obeys it yet. */
  ruht: boolean;
}

/** The value at a dotted path; nothing as soon as a step is missing. */
export function lesen(objekt: unknown, pfad: string): unknown {
  return pfad
    .split('.')
    .reduce<unknown>(
      (von, name) =>
        typeof von === 'object' && von !== null && Object.hasOwn(von, name)
          ? (von as Satz)[name]
          : undefined,
      objekt,
    );
}

/** Fields of a block that other devices get as an empty text. */
export function verdeckteFelder(block: string): string[] {
  const { vorgabe, geheim = [], aussen } = eintrag(EINSTELLUNGEN, block) ?? {};
  const rest = Object.entries(aussen && istSatz(vorgabe) ? vorgabe : {})
    .filter(([feld, wert]) => typeof wert === 'string' && !aussen?.includes(feld))
    .map(([feld]) => feld);
  return [...new Set([...geheim, ...rest])];
}

/** Whether nothing obeys a field of a block yet. */
export function ruht(block: string, name = ''): boolean {
  const { ohneWirkung = [] } = eintrag(EINSTELLUNGEN, block) ?? {};
  return ohneWirkung === true || (ohneWirkung as readonly string[]).includes(name);
}

interface Gesehen {
  readonly art?: Art;
  readonly felder?: Readonly<Record<string, Gesehen | undefined>>;
}

/** Whether a rule looks at this field of its block, or at the whole block. */
export const siehtAn = (regel: Gesehen | undefined, feld: string | undefined): boolean =>
  regel !== undefined && (!regel.felder || feld === undefined || Object.hasOwn(regel.felder, feld));

/** Describes a setting by its path, for example `druck.versatzH`. */
export function einstellungAn(pfad: string): Feld {
  const [block = '', ...innen] = pfad.split('.');
  const einstellung = eintrag(EINSTELLUNGEN, block);
  if (!einstellung) throw new Error(`Keine Einstellung: ${pfad}`);
  const artIn = (regel: Gesehen | undefined): Art | undefined =>
    innen.reduce((von, name) => eintrag(von?.felder ?? {}, name), regel)?.art;
  return {
    vorgabe: lesen(DEFAULT_SETTINGS, pfad),
    art: artIn(einstellung.regel) ?? artIn(einstellung.schirm),
    event: Boolean(einstellung.event),
    verdeckt: verdeckteFelder(block).includes(innen[0] ?? ''),
    ruht: ruht(block, innen[0]),
  };
}
