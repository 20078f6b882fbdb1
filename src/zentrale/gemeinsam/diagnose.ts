export interface Diagnoseantwort {
  ok: true;
  /** The sheet for support. */
  text: string;
}
