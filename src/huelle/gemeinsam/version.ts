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

export interface Updateantwort {
  ok: true;
  neueVersion: NeueVersion | null;
  /** Why the feed could not be asked. */
  grund?: string;
}

/** Whether an update may be installed now. */
export interface Leerlaufurteil {
  leerlauf: boolean;
  jetztInstallieren: boolean;
  dringend: boolean;
  grund: string;
}

/** The contents of the program, which come without the installer. */
export interface Inhaltsstand {
  pruefung: number;
  verfuegbar: {
    version: string;
    size?: string;
    /** It crashed on this box already. */
    gesperrt?: true;
    nurMitInstaller?: true;
  } | null;
  meldung: string;
  einspielen: boolean;
  /** The version that runs, and that of the program around it. */
  laeuft: string;
  programm: string;
  nachgeladen: string | null;
}

export interface Inhaltsantwort {
  ok: true;
  /** There was nothing newer. */
  nichts?: true;
  meldung?: string;
  dateien?: number;
  hinweis?: string;
}
