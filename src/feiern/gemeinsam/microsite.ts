import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import {
  alsKennung,
  alsSatz,
  bild,
  einsVon,
  farbe,
  jaNein,
  kuerzen,
  oderNull,
  sonst,
  text,
} from '../../gemeinsam/pruefen.ts';
import { istTag } from '../../gemeinsam/tage.ts';

const THEMEN = ['glow', 'photo', 'minimal'] as const;

/** A party's own small page for its guests, under `/m/<slug>`. */
export interface Microsite {
  /** Printed on cards and sent around, so it never changes. */
  slug: string;
  title: string;
  headline: string;
  subtitle: string;
  accent: string;
  logo: string | null;
  /** Key of the party whose pictures, name and look it shows; without one, the running party's. */
  feier?: string;
  /** The box whose photos it shows; empty for the one that delivers the page. */
  boxUrl: string;
  gallery: boolean;
  theme: (typeof THEMEN)[number];
  /** The last day on which it shows; empty for no end. */
  expires: string;
  /** Empty for a page that is open to everybody. */
  password: string;
  sponsoren: boolean;
  sponsorText: string;
  enabled: boolean;
  created: string;
}

/** What the page on a guest's phone gets. */
export type MicrositeAnsicht =
  | { slug: string; title: string; expired: true; locked?: undefined }
  | { slug: string; title: string; locked: true; expired?: undefined }
  | (Omit<Microsite, 'password'> & {
      base: string;
      /** Its party runs now, so guests can add to it. */
      laeuft: boolean;
      faceFinder: Settings['faceFinder'];
      sponsorenListe: { name: string; text: string; logo: string | null }[];
      expired?: undefined;
      locked?: undefined;
    });

const slugify = (titel: string): string => alsKennung(titel).slice(0, 40) || 'event';

const wort = (laenge: number) => sonst(text(laenge), '');
const ende = (wert: unknown) => (wert === '' || istTag(wert) ? wert : undefined);
const hinweis = (wert: unknown) =>
  typeof wert === 'string' ? kuerzen(wert.replace(/[<>]/g, ''), 60) : undefined;

/**
 * Every page is stored through here. What a change leaves out goes back to its default, except the
 * fields that pages do not show and therefore cannot send back.
 */
export function cleanMicrosite(m: unknown, existing?: Microsite): Microsite {
  const neu = alsSatz(m);
  const title = wort(80)(neu.title);
  const logo = oderNull(bild(3_000_000))(neu.logo);
  const feier = text(100)(neu.feier) ?? existing?.feier;
  return {
    slug: existing?.slug ?? slugify(wort(200)(neu.slug) || title),
    title: title || 'Unser Event',
    headline: wort(80)(neu.headline),
    subtitle: wort(160)(neu.subtitle),
    accent: sonst(farbe, '#ffc857')(neu.accent),
    logo: logo === undefined ? (existing?.logo ?? null) : logo,
    ...(feier && { feier }),
    boxUrl: wort(200)(neu.boxUrl).replace(/\/$/, ''),
    gallery: neu.gallery !== false,
    theme: sonst(einsVon(...THEMEN), 'glow')(neu.theme),
    expires: ende(neu.expires) ?? existing?.expires ?? '',
    password: text(40)(neu.password) ?? existing?.password ?? '',
    sponsoren: jaNein(neu.sponsoren) ?? existing?.sponsoren ?? false,
    sponsorText: hinweis(neu.sponsorText) ?? existing?.sponsorText ?? '',
    enabled: neu.enabled !== false,
    created: existing?.created ?? new Date().toISOString(),
  };
}

export interface Micrositeantwort {
  ok: true;
  microsite: Microsite;
}
