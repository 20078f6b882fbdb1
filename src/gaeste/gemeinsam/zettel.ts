/** A note in the guestbook. */
export interface Zettel {
  id: string;
  name: string;
  message: string;
  color: string;
  time: string;
  /** The party at which it was written; empty for none, missing in old ones. */
  feier?: string;
}

export interface Zettelantwort {
  ok: true;
  entry: Zettel;
}
