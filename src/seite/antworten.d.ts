/** An answer has the type that its reader names; without one nothing can be read from it. */
interface Body {
  json<T = unknown>(): Promise<T>;
}
