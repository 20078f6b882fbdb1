/** The icons of the help wiki, in two sheets that pages refer to by name. */
import { kasten, kreis, punkte } from '../../seite/gemeinsam/strich.ts';
import { LINIENBILDER, ZEICHNUNGEN } from '../../seite/gemeinsam/zeichnungen.ts';

/** Things of the product, in `/ui/ikonen.svg`. */
const IKONEN = {
  'i-booth': LINIENBILDER.box,
  'i-gallery': ZEICHNUNGEN.galerie,
  'i-gast': ZEICHNUNGEN.personen,
  'i-guestbook': LINIENBILDER.gaestebuch,
  'i-marke': ZEICHNUNGEN.farbe,
  'i-modul': ZEICHNUNGEN.modul,
  'i-photowall': ZEICHNUNGEN.wand,
  'i-rental': ZEICHNUNGEN.kalender,
  'i-slideshow': LINIENBILDER.slideshow,
  'i-spin360': `${kreis(12, 9, 3.5)}M6.5 11.5C4.4 12.4 3 13.7 3 15.25c0 2.6 4 4.25 9 4.25s9-1.65 9-4.25c0-1.55-1.4-2.85-3.5-3.75M9.75 17l2.5 2.5-2.5 2.5`,
  'i-suche': ZEICHNUNGEN.suche,
};

/** Things of the trade, in `/ui/wiki-ikonen.svg`. */
const WIKI_IKONEN = {
  'w-bild': ZEICHNUNGEN.foto,
  'w-brief': ZEICHNUNGEN.mail,
  'w-cockpit': ZEICHNUNGEN.uebersicht,
  'w-countdown': ZEICHNUNGEN.countdown,
  'w-drucker': ZEICHNUNGEN.drucken,
  'w-euro': 'M18.5 6.5a7.5 7.5 0 1 0 0 11M3.75 10.25h9.5M3.75 13.75h8.5',
  'w-grundriss': `${kasten(3, 3, 18, 18, 1.5)}M10.5 3v6M10.5 13v8M10.5 15.5H15M18.5 15.5H21`,
  'w-hand': ZEICHNUNGEN.hand,
  'w-handschlag':
    'M2.5 7.25 6 6.5l4 .75M21.5 7.25 18 6.5l-4.5.25a2 2 0 0 0-1.3.55L8.7 10.6a1.45 1.45 0 0 0 2 2.1l2.3-1.95 5.1 4.3a1.4 1.4 0 0 1-1.85 2.1M2.5 15.25h2.25l4.6 3.95a1.45 1.45 0 0 0 2.05-.15M16.25 17.15a1.4 1.4 0 0 1-2.05 1.6 1.45 1.45 0 0 1-2.8.3M21.5 15.25h-3.25',
  'w-handy': ZEICHNUNGEN.handy,
  'w-kalender': ZEICHNUNGEN.kalender,
  'w-koffer': `${kasten(3, 7.5, 18, 12.5)}M8.5 7.5V5.75C8.5 4.8 9.3 4 10.25 4h3.5c.95 0 1.75.8 1.75 1.75V7.5M3 13h18M12 11.75v2.5`,
  'w-licht': 'M7.5 3.5h9l3 7.5h-15zM12 11v9.5M8 20.5h8M8.5 14v1M15.5 14v1',
  'w-megafon':
    'M5.5 8.75H8L18 4v15.5L8 15H5.5A1.75 1.75 0 0 1 3.75 13.25v-2.75c0-.95.8-1.75 1.75-1.75zM8 8.75V15l1 5.25h2.75L11 16.4M21 10v3.5',
  'w-paket':
    'M3.5 8 12 3.5 20.5 8v8.5L12 21l-8.5-4.5zM3.5 8l8.5 4.5L20.5 8M12 12.5V21M7.75 5.75l8.5 4.5',
  'w-paragraf':
    'M15.5 6.25A3.5 3.5 0 0 0 12 3.5c-2 0-3.5 1.2-3.5 2.9 0 3.9 7.25 4.1 7.25 8 0 1.6-1.2 2.6-2.75 2.85M8.5 17.75A3.5 3.5 0 0 0 12 20.5c2 0 3.5-1.2 3.5-2.9 0-3.9-7.25-4.1-7.25-8 0-1.6 1.2-2.6 2.75-2.85',
  'w-pinsel':
    'M20.5 3.5c-4.2 1.2-8.3 4.5-10.7 8.2l2.5 2.5c3.7-2.4 7-6.5 8.2-10.7zM9.5 12.5a3.4 3.4 0 0 0-4 3.4c0 1.5-.9 2.6-2.4 3 1.2 1 2.9 1.6 4.5 1.6a4.2 4.2 0 0 0 4.2-4.2c0-.6-.1-1-.3-1.5',
  'w-qr': ZEICHNUNGEN.qrcode,
  'w-schild':
    'M12 3l8 2.75V12c0 4.4-3.2 7.5-8 9-4.8-1.5-8-4.6-8-9V5.75zM8.75 11.75l2.4 2.4 4.35-4.4',
  'w-stern': ZEICHNUNGEN.stern,
  'w-transport': `M4.75 17H4.5c-.95 0-1.75-.8-1.75-1.75V7c0-.95.8-1.75 1.75-1.75H14V17M14 9h4l3.25 4v4h-2M9.25 17h5.5${kreis(7, 17, 2.25)}${kreis(17, 17, 2.25)}`,
  'w-uhr': ZEICHNUNGEN.zeit,
  'w-werkzeug':
    'M20.5 7.25a5 5 0 0 1-6.7 6L7 20.1a2.2 2.2 0 0 1-3.1-3.1l6.85-6.8a5 5 0 0 1 6-6.7l-3 3 .5 2.75 2.75.5z',
  'w-ziel': `${kreis(12, 12, 9)}${kreis(12, 12, 5)}${punkte([12, 12])}`,
};

/**
 * Being a conditional type on a bare type parameter, it is applied to each member of a union
 * separately. `i-gallery` gives `gallery`, and a name that does not begin with `i-` gives `never`,
 * which vanishes from the union. A key added to `IKONEN` without the prefix would therefore be
 * missing from `Ikon` without any error here. The shortening exists in the types alone: the symbol
 * in the sheet keeps the id `i-gallery`, so a short name has to get its `i-` back before it can
 * point at a symbol.
 */
type OhneI<N> = N extends `i-${infer Name}` ? Name : never;

/** As articles name them: the trade's own whole, the product's without their `i-`. */
export type Ikon = OhneI<keyof typeof IKONEN> | keyof typeof WIKI_IKONEN;

/**
 * Turns a table of id and path data into one SVG sheet, with symbols in the order of the table's
 * keys. Every drawing ends up in a single `d` attribute, which is why circles and boxes are joined
 * to the other strokes as path text instead of being elements of their own. Coordinates must fit
 * the 24 by 24 view box. `currentColor` lets an icon take the text colour of the place that uses
 * it. Ids and paths are inserted unescaped, so they must not contain quotes, `<` or `&`.
 */
const blatt = (symbole: Record<string, string>) =>
  `<svg xmlns="http://www.w3.org/2000/svg">${Object.entries(symbole)
    .map(
      ([id, pfad]) =>
        `<symbol id="${id}" viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"><path d="${pfad}"/></symbol>`,
    )
    .join('')}</svg>\n`;

/**
 * Both sheets are built once at import, so `blatt` and the two tables have to be defined above
 * this point. The keys are relative paths without a leading slash. The prefix of an id tells its
 * sheet: `i-` belongs to the first, `w-` to the second. One drawing may sit in both, as the
 * calendar does under `i-rental` and `w-kalender`.
 */
export const SYMBOLBLAETTER = {
  'ui/ikonen.svg': blatt(IKONEN),
  'ui/wiki-ikonen.svg': blatt(WIKI_IKONEN),
};
