/** A newer program version on offer, as the version feed describes it. */
export interface NeueVersion {
  version: string;
  notes: string;
  url: string;
  /** The kind of device that `url` is for. */
  fuer: string;
  /** The running version is below the lowest one that needs no update. */
  pflicht: boolean;
  /** The running version is broken: the booth takes no new guests. */
  gesperrt: boolean;
  mindestens: string;
}

export interface Version {
  version: string;
  edition: string;
  downloads: { windows: string; mac: string };
  feed: string;
}
