/** Tests look into answers of every shape. */
interface Body {
  // biome-ignore lint/suspicious/noExplicitAny: as above
  json(): Promise<any>;
}
