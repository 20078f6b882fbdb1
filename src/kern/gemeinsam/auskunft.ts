/** What the box says of itself to many pages. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { NeueVersion } from '../../huelle/gemeinsam/version.ts';
import type { BoothPuls } from './nachrichten.ts';

/** What the box says in place of an answer that it refuses. */
export interface Fehlerantwort {
  ok?: false;
  error?: string;
}

/** The answer to what only has to be done. */
export type Quittung = { ok: true; error?: undefined } | Fehlerantwort;

/** What stands for the box's address while it has no network. */
export const OHNE_NETZ = '127.0.0.1';

/** Pages whose whole addresses stand in the box's information. */
export const SEITEN = {
  home: '/',
  booth: '/booth.html',
  mosaic: '/mosaic.html',
  join: '/join.html',
  cam: '/cam.html',
  guestbook: '/guestbook.html',
  gallery: '/gallery.html',
  station: '/station.html',
  admin: '/cockpit.html',
  einstellungen: '/admin.html',
  remote: '/remote.html',
} as const;

/** What later features add to `/api/info`. */
export interface Infozusatz {
  /** Where guests find the pictures from home. */
  cloudGalerie: string | null;
}

export interface Boxinfo extends Infozusatz {
  ip: string;
  port: number;
  /** Base of every address that the box hands out, without a slash at the end. */
  base: string;
  edition: string;
  canPrint: boolean;
  publicBase: string | null;
  urls: Record<keyof typeof SEITEN, string>;
}

/** What later features add to `/api/status`. */
export interface Statuszusatz {
  photos: number;
  /** Orders and reports that wait for the network. */
  warteschlange: number;
  neueVersion: NeueVersion | null;
}

export interface Boxstatus extends Statuszusatz {
  /** Open pages by their role. */
  clients: Record<string, number>;
  uptime: number;
  booth: BoothPuls | null;
  settings: Settings;
}

/** What was counted on one day, by kind. */
export type Tageszahlen = { day: string } & Record<string, number | string>;

export interface Statistikantwort {
  totals: Record<string, number>;
  last14: Tageszahlen[];
  last30: Tageszahlen[];
  photosStored: number;
}

/** Whether this box shows the rental business too, and which pages stand in the operator's account. */
export interface Boxmodus {
  nurFotobox: boolean;
  imKonto: { pfad: string; name: string; wo: string }[];
  konto: string;
  /** Whether the asker sits before the kiosk's only window. */
  kiosk: boolean;
}

/** Who is signed in. At the box itself nobody has to. */
export interface Konto {
  angemeldet: boolean;
  lokal?: boolean;
  name: string;
  email: string;
}

export interface Lizenz {
  key: string;
  created: string;
}

/** How tablets reach the box over a secure connection. */
export interface Httpsstand {
  an: boolean;
  port: number | null;
  fehler: string | null;
  adresse: string | null;
  eingeschaltet: boolean;
}
