/** A feature names what it needs and answers what others may ask of it. */
// biome-ignore lint/suspicious/noExplicitAny: each names other needs
type Merkmal = (bisher: any) => unknown;

/** A bare feature only registers its routes and jobs; one in braces can be asked by those below it. */
type Schritt = Merkmal | Readonly<Record<string, Merkmal>>;

/** A function has no keys. These two must not look at what features need, which names the box itself. */
type Namen<S> = S extends unknown ? keyof S : never;
type Antwort<S, N extends PropertyKey> = S extends { readonly [K in N]: (bisher: never) => infer A }
  ? A
  : never;

/** What the features of a row answer, by their names. */
export type Angebot<Reihe extends readonly unknown[]> = {
  readonly [N in Namen<Reihe[number]>]: Antwort<Reihe[number], N>;
};

type Bedarf<S> = S extends Merkmal ? keyof Parameters<S>[0] : Bedarf<S[keyof S]>;

/** What the first feature that stands too early asks for; `never` when all stand well. */
type Verfrueht<Da, Reihe> = Reihe extends readonly [infer S, ...infer Rest]
  ? [Exclude<Bedarf<S>, Da>] extends [never]
    ? Verfrueht<Da | Namen<S>, Rest>
    : Exclude<Bedarf<S>, Da>
  : never;

/** Starts features in their order. The compiler refuses one that asks for something further down. */
export function starten<Grund extends object, Reihe extends readonly Schritt[]>(
  grund: Grund,
  reihe: Reihe &
    ([Verfrueht<keyof Grund, Reihe>] extends [never]
      ? unknown
      : { askedForTooEarly: Verfrueht<keyof Grund, Reihe> }),
): Grund & Angebot<Reihe> {
  const bisher: object = { ...grund };
  for (const schritt of reihe) {
    if (typeof schritt === 'function') schritt(bisher);
    else {
      for (const [name, merkmal] of Object.entries(schritt)) {
        Object.assign(bisher, { [name]: merkmal(bisher) });
      }
    }
  }
  return bisher as Grund & Angebot<Reihe>;
}
