/** A font that the operator brought along. */
export interface EigeneSchrift {
  name: string;
  datei: string;
  groesse: number;
  art: string;
}

export interface EigenesBild extends EigeneSchrift {
  zweck: string;
}
