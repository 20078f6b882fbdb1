import type { LinkAuskunft } from '../../vermietung/gemeinsam/link.ts';
import type { OnlineBuendel, Webseitenbuendel } from './buendel.ts';

/** Where one request stands, for the page that the web platform shows its customer. */
export interface Anfragestand {
  status?: string;
  datum?: string;
  paket?: string;
  /** Address of the gallery. */
  galerie?: string;
  vorname?: string;
}

/**
 * What a website is drawn from: the answer of `GET /api/webseite`, and what the page around it knows.
 * Whatever is missing is left out of the page.
 */
export interface Seitendaten extends Partial<Omit<Webseitenbuendel, 'ablauf' | 'webseite'>> {
  /** As stored; it need not be complete. */
  webseite?: unknown;
  ablauf?:
    | (Partial<Webseitenbuendel['ablauf']> & {
        /** Rules of delivery and pickup, which only the web platform's copy has. */
        uebergabe?: unknown;
        /** There an offer comes by mail: the customer's page has no button that accepts it. */
        perMail?: boolean;
      })
    | null;
  /** The share link through which the visitor came. */
  link?: (LinkAuskunft & { code: string }) | null;
  /** The editor's preview: empty sections say what is missing, and nothing is sent. */
  vorschau?: boolean;
  recht?: 'impressum' | 'datenschutz' | '';
  /** Id of the section that the editor has selected. */
  gewaehlt?: string;

  // For the web platform's copy alone
  codePruef?: OnlineBuendel['codePruef'];
  /** The address of each picture by its file name. Without it, pictures come from the box. */
  bildAdressen?: Record<string, string>;
  /** Draws the state of one request in place of the website, which lies at `seitenUrl`. */
  anfrageStand?: Anfragestand;
  seitenUrl?: string;
  /** Stands before the addresses of the box. */
  api?: string;
  anfrageUrl?: string;
  rechnenUrl?: string;
}
