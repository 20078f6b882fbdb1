import { eintrag } from './nachschlagen.ts';

/**
 * The vocabulary in which the box writes down what it accepts from outside.
 *
 * A check gives the clean value, or `undefined` when the value is not taken and the old one stays.
 * A rule is a check that also sees the old value and who is asking. Neither changes what it is
 * given: that is why a request that is refused half-way leaves no trace.
 */
export interface Pruefung<T> {
  (wert: unknown): T | undefined;
  /** What it takes, so that a page can build the field for it. */
  readonly art?: Art;
  readonly felder?: Felder;
}

export type Art =
  | { readonly art: 'schalter' | 'farbe' | 'bild' }
  | { readonly art: 'text'; readonly laenge: number }
  | { readonly art: 'zahl'; readonly von: number; readonly bis: number; readonly schritt?: number }
  | { readonly art: 'wahl'; readonly werte: readonly (string | number)[] };

/** Says what a check of one's own takes. */
export const mitArt = <P extends object>(art: Art | undefined, pruefung: P): P =>
  art ? Object.assign(pruefung, { art }) : pruefung;

export interface Umstaende {
  /** Whoever asks sits at the box's own computer. */
  readonly lokal: boolean;
  /** The values come singly through the central service; what they leave out stays as it is. */
  readonly fern?: boolean;
}

export interface Regel<T, Block = unknown> {
  /** `block` is the block around the value as far as it has been judged. */
  (wert: unknown, alt: T | undefined, um: Umstaende, block: Block): T | undefined;
  readonly art?: Art;
  /** The fields that can be set below the value; without them, any name is passed on. */
  readonly felder?: Felder;
}

type Felder = Readonly<Record<string, Pick<Regel<unknown>, 'art' | 'felder'> | undefined>>;

export type Satz = Record<string, unknown>;

export const istSatz = (wert: unknown): wert is Satz =>
  typeof wert === 'object' && wert !== null && !Array.isArray(wert);

/** Whatever is no record counts as an empty one. */
export const alsSatz = (wert: unknown): Satz => (istSatz(wert) ? wert : {});

/** What a page has sent: its fields are known, their values are not checked yet. */
export type Eingabe<T> = { readonly [Feld in keyof T]?: unknown };

export const klemmen = (zahl: number, von: number, bis: number) =>
  Math.min(bis, Math.max(von, zahl));

/** The usual text form of a value; nothing, `0`, `false` and whole records give the empty text. */
export const alsText = (wert: unknown): string =>
  !wert || typeof wert === 'object' ? '' : String(wert);

/** Every plain value has its say here, also 0 and "false". */
export const wortlaut = (wert: unknown): string =>
  typeof wert === 'object' && wert !== null ? '' : String(wert);

/** The number that a value stands for, as far as it stands for one: `"30"`, `true` and `null` do. */
export const alsZahl = (wert: unknown): number =>
  wert === undefined || (typeof wert === 'object' && wert !== null) ? Number.NaN : Number(wert);

/** The whole number at the start of a value's text: `"12 Tage"` gives 12. */
export const zahlAmAnfang = (wert: unknown): number =>
  typeof wert === 'string' || typeof wert === 'number'
    ? Number.parseInt(String(wert), 10)
    : Number.NaN;

/** The first characters of a text; an emoji at the cut falls away whole. */
export const kuerzen = (text: string, laenge: number): string =>
  text.length > laenge ? text.slice(0, laenge).replace(/[\uD800-\uDBFF]$/, '') : text;

/** A text of people from outside: angle brackets never reach a page, whatever draws the text there. */
export const rClean = (wert: unknown, laenge: number): string =>
  kuerzen(alsText(wert), laenge).replace(/[<>]/g, '');

const UMSCHRIFT: Record<string, string> = { ä: 'ae', ö: 'oe', ü: 'ue', ß: 'ss' };

/** A title as it stands in addresses and file names: "Für Gäste im Café!" gives "fuer-gaeste-im-cafe". */
export const alsKennung = (text: string): string =>
  text
    .toLowerCase()
    .replace(/[äöüß]/g, (zeichen) => UMSCHRIFT[zeichen]!)
    .normalize('NFKD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/** The last part of a path, whichever way its slashes lean. */
export const letzterTeil = (pfad: string): string =>
  pfad.split(/[\\/]/).filter(Boolean).at(-1) ?? '';

export const jaNein: Pruefung<boolean> = mitArt({ art: 'schalter' }, (wert: unknown) =>
  typeof wert === 'boolean' ? wert : undefined,
);

/** A text of the given form, cut to its length. */
export const form = (muster: RegExp, laenge = Number.POSITIVE_INFINITY): Pruefung<string> =>
  mitArt({ art: 'text', laenge }, (wert: unknown) =>
    typeof wert === 'string' && muster.test(wert) ? kuerzen(wert, laenge) : undefined,
  );

export const text = (laenge: number): Pruefung<string> => form(/^/, laenge);

/** A text without blanks at its ends. */
export const worte = (laenge: number): Pruefung<string> =>
  mitArt({ art: 'text', laenge }, (wert: unknown) =>
    typeof wert === 'string' ? kuerzen(wert.trim(), laenge) : undefined,
  );

/** The name of a file, without any path before it. */
export const dateiname: Pruefung<string> = mitArt({ art: 'text', laenge: 120 }, (wert: unknown) =>
  typeof wert === 'string' ? kuerzen(letzterTeil(wert), 120) : undefined,
);

/** The file name of one of the operator's pictures; empty for what is none. */
export const bilddatei = (wert: unknown): string =>
  form(/^(?!\.+$)[\w.-]{1,120}$/)(letzterTeil(alsText(wert))) ?? '';

/** A label in a list: any value as text, cut to its length. */
export const beschriftung = (laenge: number, ersatz = '') =>
  mitArt({ art: 'text', laenge }, (wert: unknown): string =>
    kuerzen(alsText(wert) || ersatz, laenge),
  );

/** `teile` is the number of steps between two whole numbers; without it nothing is rounded. */
function gerundet(zahl: number, von: number, bis: number, teile?: number) {
  if (!Number.isFinite(zahl)) return undefined;
  return klemmen(teile ? Math.round(zahl * teile) / teile : zahl, von, bis) + 0;
}

const spanne = (von: number, bis: number, teile?: number): Art => ({
  art: 'zahl',
  von,
  bis,
  ...(teile && { schritt: 1 / teile }),
});

export const zahl = (von: number, bis: number, teile?: number): Pruefung<number> =>
  mitArt(spanne(von, bis, teile), (wert: unknown) =>
    typeof wert === 'number' ? gerundet(wert, von, bis, teile) : undefined,
  );

/** Like `zahl`, but a text that holds a number will do. */
export const zahlwert = (von: number, bis: number, teile?: number): Pruefung<number> =>
  mitArt(spanne(von, bis, teile), (wert: unknown) => gerundet(alsZahl(wert), von, bis, teile));

/** A whole number, also written as a text, and `ersatz` for everything else. */
export const ganzeOder = (von: number, bis: number, ersatz = 0) =>
  sonst(zahlwert(von, bis, 1), ersatz);

/** The whole number at the start of the value; neither none nor zero is meant, but `ersatz`. */
export const anzahl = (von: number, bis: number, ersatz = 0) =>
  mitArt(spanne(von, bis, 1), (wert: unknown): number =>
    klemmen(zahlAmAnfang(wert) || ersatz, von, bis),
  );

/** A number that has to fit as it is. */
export const zwischen = (von: number, bis: number): Pruefung<number> =>
  mitArt(spanne(von, bis), (wert: unknown) =>
    typeof wert === 'number' && wert >= von && wert <= bis ? wert : undefined,
  );

export const ganzeZwischen = (von: number, bis: number): Pruefung<number> =>
  mitArt(spanne(von, bis, 1), (wert: unknown) =>
    Number.isInteger(wert) ? zwischen(von, bis)(wert) : undefined,
  );

export const einsVon = <const T extends string | number>(...werte: readonly T[]): Pruefung<T> =>
  mitArt({ art: 'wahl', werte }, (wert: unknown) => werte.find((w) => w === wert));

/** Several switches at once, for a table of rules. */
export const schalter = <const K extends string>(...namen: K[]) =>
  Object.fromEntries(namen.map((name) => [name, jaNein])) as Record<K, Pruefung<boolean>>;

export const farbe = mitArt({ art: 'farbe' }, form(/^#[0-9a-f]{6}$/i));

/** A whole picture as a data address, shorter than `grenze`. */
export const bild = (grenze: number): Pruefung<string> =>
  mitArt({ art: 'bild' }, (wert: unknown) =>
    typeof wert === 'string' && wert.startsWith('data:image/') && wert.length < grenze
      ? wert
      : undefined,
  );

export const oderNull = <T>(pruefung: Pruefung<T>): Pruefung<T | null> =>
  mitArt(pruefung.art, (wert: unknown) => (wert === null ? null : pruefung(wert)));

export const sonst = <T>(pruefung: Pruefung<T>, ersatz: T) =>
  mitArt(pruefung.art, (wert: unknown): T => {
    const rein = pruefung(wert);
    return rein === undefined ? ersatz : rein;
  });

export const dann = <A, B>(
  pruefung: Pruefung<A>,
  weiter: (wert: A) => B | undefined,
): Pruefung<B> =>
  mitArt(pruefung.art, (wert: unknown) => {
    const rein = pruefung(wert);
    return rein === undefined ? undefined : weiter(rein);
  });

/** The first entries of a list, each read by itself; what is not taken falls out. */
export const liste =
  <T>(
    hoechstens: number,
    lesen: (wert: unknown, stelle: number) => T | undefined,
    behalten: (eintrag: T, stelle: number, alle: T[]) => boolean = () => true,
  ): Pruefung<T[]> =>
  (wert) =>
    Array.isArray(wert)
      ? wert
          .slice(0, hoechstens)
          .map(lesen)
          .filter((e) => e !== undefined)
          .filter(behalten)
      : undefined;

/** The good entries of a list, however many others stand between them. */
export const auslese =
  <T>(lesen: Pruefung<T>, hoechstens = Number.POSITIVE_INFINITY): Pruefung<T[]> =>
  (wert) =>
    Array.isArray(wert)
      ? wert
          .map(lesen)
          .filter((e) => e !== undefined)
          .slice(0, hoechstens)
      : undefined;

/** Like `auslese`, each entry once. */
export const auswahl = <T>(lesen: Pruefung<T>, hoechstens?: number): Pruefung<T[]> =>
  dann(auslese(lesen), (alle) => [...new Set(alle)].slice(0, hoechstens));

type JedesFeld<T> = { [K in keyof T]-?: (wert: unknown) => T[K] };

/** A record of exactly these fields, read from the value alone; from no record too. */
export const immerSatz =
  <T extends object>(felder: JedesFeld<T>) =>
  (wert: unknown): T => {
    const namen = Object.keys(felder) as (keyof T & string)[];
    const von = alsSatz(wert);
    return Object.fromEntries(
      namen.map((name) => [name, felder[name](eintrag(von, name))]),
    ) as unknown as T;
  };

/** Like `immerSatz`, but only from a record. */
export const satz = <T extends object>(felder: JedesFeld<T>): Pruefung<T> => {
  const lesen = immerSatz(felder);
  return mitFeldern(felder, (wert: unknown) => (istSatz(wert) ? lesen(wert) : undefined));
};

/** A rule that says which fields it looks at. */
export function mitFeldern<R extends object>(felder: object | undefined, regel: R): R {
  return felder ? Object.assign(regel, { felder: felder as Felder }) : regel;
}

type Feldregeln<T> = { [K in keyof T]?: Regel<Exclude<T[K], undefined>, T> };

/** Field by field: the named fields can change, everything else in the block stays. */
export function felder<T extends object>(
  regeln: Feldregeln<NoInfer<T>>,
  vorgabe?: NoInfer<T>,
): Regel<T> {
  const namen = Object.keys(regeln) as (keyof T & string)[];
  return mitFeldern<Regel<T>>(regeln, (wert, alt, um) => {
    if (!istSatz(wert)) return undefined;
    const neu = { ...vorgabe, ...alsSatz(alt) } as T;
    for (const name of namen) {
      if (!Object.hasOwn(wert, name)) continue;
      const feld = regeln[name]?.(wert[name], neu[name] as never, um, neu);
      if (feld !== undefined) neu[name] = feld;
    }
    return neu;
  });
}

/** Rebuilt: the block holds exactly the fields of `vorgabe`; what was not sent stays as it was. */
export function umbau<T extends object>(
  regeln: Required<Feldregeln<NoInfer<T>>>,
  vorgabe: NoInfer<T>,
): Regel<T> {
  const einzeln = felder<T>(regeln, vorgabe);
  const namen = Object.keys(vorgabe) as (keyof T & string)[];
  return mitFeldern<Regel<T>>(regeln, (wert, alt, um, block) => {
    const neu = einzeln(wert, alt, um, block);
    return neu && (Object.fromEntries(namen.map((name) => [name, neu[name]])) as unknown as T);
  });
}

/** Built from what was sent alone, unless the values come singly. */
export const ausEinemGuss = <T extends object>(lesen: Pruefung<NoInfer<T>>): Regel<T> =>
  mitFeldern<Regel<T>>(lesen.felder, (wert, alt, um) =>
    lesen(um.fern && istSatz(wert) ? { ...alt, ...wert } : wert),
  );
