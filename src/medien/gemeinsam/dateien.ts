/** A font that the operator brought along. */
export interface EigeneSchrift {
  name: string;
  datei: string;
  /**
   * In bytes, counted after decoding.
   */
  groesse: number;
  /**
   * The extension that the first bytes call for, such as `woff2`.
   */
  art: string;
}

export interface EigenesBild extends EigeneSchrift {
  zweck: string;
}

export interface Schriftenliste {
  schriften: EigeneSchrift[];
}

export interface Bilderliste {
  bilder: EigenesBild[];
}

export interface Bildantwort extends Bilderliste {
  ok: true;
  /**
   * Size and type stand in its entry in `bilder`.
   */
  bild: Pick<EigenesBild, 'name' | 'datei' | 'zweck'>;
}
