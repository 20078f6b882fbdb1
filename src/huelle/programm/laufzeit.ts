import type { Fensteroeffner } from '../../kern/prozess.ts';

/**
 * What the shell needs of a desktop runtime, and nothing more. `electron.ts` gives it on the booths,
 * `chromium.ts` on a machine with Node and a browser. All rules stand above this line.
 */
export interface Laufzeit {
  /** The folder of this user and this program, where everything is kept. */
  readonly datenordner: string;
  readonly fassung: string;

  /** Takes the one place that there is. A running program gets this start's arguments instead. */
  alleinBelegen(): Promise<boolean>;
  beimZweitenStart(hoerer: (argumente: readonly string[]) => void): void;

  readonly bereit: Promise<void>;
  /** Before an orderly end, and once more when nothing can stop it any longer. */
  beimBeenden(hoerer: () => void): void;
  beiAllenFensternZu(hoerer: () => void): void;
  /** macOS: a click on the program in the dock. */
  beimAktivieren(hoerer: () => void): void;

  /** Ends in order: every window and listener is asked. */
  beenden(): void;
  /** Ends at once and asks nobody. The caller returns right after it: some code may still run. */
  abbrechen(code: number): void;
  /** Starts the same program with these arguments as soon as this process has ended. */
  neuStarten(argumente: readonly string[]): void;

  fensterOeffnen(wunsch: Fensterwunsch, regeln: Fensterregeln): Fenster;
  alleFensterZerstoeren(): void;
  /** A page of the box that works for it and that nobody sees. */
  readonly verborgenOeffnen: Fensteroeffner;
  /** Shows an address in the system's own browser, mail or telephone program. */
  aussenOeffnen(adresse: string): void;
  /** Tells the person at the computer something, and waits for nobody. */
  melden(titel: string, text: string): void;

  /** Puts the symbol into the tray; nothing when no picture of the list can be used. */
  infobereich(symbole: readonly Symbolbild[], inhalt: Infobereichinhalt): Infobereich | null;

  bildschirme(): Bildschirme;
  beiBildschirmwechsel(hoerer: () => void): void;

  readonly autostart: {
    an(): boolean;
    setzen(an: boolean, argumente: readonly string[]): void;
    /** Whether the login, not a person, started the program. */
    readonly durchAnmeldung: boolean;
  };

  /** Absent in a program that no installer put here. */
  readonly updater: Updater | null;
}

export interface Rechteck {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface Fensterwunsch {
  /** Windows of different names never share an open page. */
  name: string;
  titel: string;
  groesse: Pick<Rechteck, 'width' | 'height'> & Partial<Rechteck>;
  mindestens?: Pick<Rechteck, 'width' | 'height'>;
  /** Seen while no page is drawn. */
  hintergrund: string;
  symbol?: string;
  /** Full screen and no way around it. */
  kiosk?: boolean;
  /**
   * A picture beside the work: full screen, no frame, no entry in the task bar, never the focus, and
   * running on although nobody works in it.
   */
  beiwerk?: boolean;
}

/** What a window asks while it lives. Addresses and errors are those of its main frame. */
export interface Fensterregeln {
  adresse: string;
  /** Whether the close button really closes. A rule that says no may hide the window. */
  darfSchliessen?(): boolean;
  geschlossen(): void;
  /** The page's process is gone. */
  seiteWeg(grund: string): void;
  haengt?(): void;
  antwortet?(): void;
  ladefehler?(): void;
  /**
   * Whether a page may open a window of the program for this address. It gets the size of its page's,
   * and obeys the same rules.
   */
  neuesFenster(adresse: string): boolean;
  /** Whether a page may lead there in its own window. */
  darfHin(adresse: string): boolean;
  /** Whether a page is left although something on it is not saved; a browser asks that itself. */
  darfVerwerfen(): boolean;
  /** Keys that the page never sees; with them, the developer tools stay shut. */
  gesperrteTasten?: readonly Tastengruppe[];
}

export interface Tastengruppe {
  mit: readonly ('alt' | 'strg' | 'umschalt')[];
  tasten: readonly string[];
}

export interface Fenster {
  readonly weg: boolean;
  laden(adresse: string): void;
  /** Brings it to the front, from wherever it was. */
  zeigen(): void;
  verbergen(): void;
  /** Closes it without asking its rules. */
  zerstoeren(): void;
  lage(): Rechteck;
}

export interface Symbolbild {
  datei: string;
  /** Edge length to scale it to. */
  kante?: number;
}

export interface Menuepunkt {
  text: string;
  haken?: boolean;
  klick(): void;
}

export interface Infobereichinhalt {
  hinweis: string;
  /** Asked again after each click, so that ticks show what is. */
  menue(): readonly (Menuepunkt | 'trenner')[];
  doppelklick(): void;
}

export interface Infobereich {
  sprechblase(titel: string, text: string): void;
  zerstoeren(): void;
}

export interface Bildschirm {
  id: number;
  bounds: Rechteck;
}

export interface Bildschirme {
  alle: readonly Bildschirm[];
  erster: Bildschirm;
  /** The one that shows most of a rectangle. */
  zu(lage: Rechteck): Bildschirm;
}

export type Stufe = 'INFO ' | 'WARN ' | 'FEHLER' | 'debug';

export interface Updater {
  /** The packaging writes where updates come from; without this file there are none. */
  readonly feedDatei: string;
  protokoll(schreib: (stufe: Stufe, ...teile: unknown[]) => void): void;
  beiFehler(hoerer: (fehler: unknown) => void): void;
  beiGeladen(hoerer: (version: string | undefined) => void): void;
  /** Fetch what is found, and install it when the program ends anyway. */
  vonSelbst(): void;
  nichtBeimBeenden(): void;
  suchen(): Promise<unknown>;
  /**
   * Ends the program, installs without questions, and starts it again. Answers whether the installer
   * runs; when it doesn't, the program goes on.
   */
  installieren(): boolean;
}
