/*
 * Checks what comes in as the operator's AI offer and adds that check to the box's rules. Texts go
 * through `kidText`, by way of `zeile` where a function for one length is needed. `frage` is used
 * by `baustein`, and that by `kidEinstellen`, which `kiDienst` hands to `regelwerk` under the
 * settings key of the same name.
 */
import type { Box } from '../box.ts';
import {
  DEFAULT_SETTINGS,
  type KiBaustein,
  type Settings,
} from '../einstellungen/gemeinsam/vorgaben.ts';
import {
  alsText,
  dann,
  felder,
  istSatz,
  kuerzen,
  liste,
  type Pruefung,
  satz,
  schalter,
  sonst,
  text,
  zahl,
} from '../gemeinsam/pruefen.ts';

/** One line without markup: it ends up in prompts, on screens and in pictures. */
const kidText = (wert: unknown, laenge: number): string =>
  kuerzen(
    alsText(wert)
      .replace(/[<>\r\n]/g, ' ')
      .replace(/\s+/g, ' ')
      .trim(),
    laenge,
  );
const zeile = (laenge: number) => (wert: unknown) => kidText(wert, laenge);
/**
 * `text` gets no limit because `zeile` cuts after cleaning, so blanks that fall away do not use up
 * the length.
 */
const zeileOderNichts = (laenge: number): Pruefung<string> =>
  dann(text(Number.POSITIVE_INFINITY), zeile(laenge));

const frage = satz({
  id: (wert) =>
    kidText(wert, 20)
      .toLowerCase()
      .replace(/[^a-z0-9_]/g, ''),
  frage: zeile(60),
  // Empty answers go before the cut and take none of the six places.
  optionen: (wert) => (Array.isArray(wert) ? wert : []).map(zeile(40)).filter(Boolean).slice(0, 6),
});

/** How a style was put together, and what guests are asked for it. */
const baustein: Pruefung<KiBaustein> = satz({
  motiv: zeile(60),
  szene: zeile(80),
  stil: zeile(80),
  logo: Boolean,
  fragen: sonst(
    liste(2, frage, ({ id, frage, optionen }) => Boolean(id && frage && optionen.length > 1)),
    [],
  ),
});

/** The operator's AI offer. Address and key of the service stand elsewhere, under lock. */
export const kidEinstellen = felder<Settings['kiDienst']>(
  {
    ...schalter('kennzeichnen', 'offlineStil', 'warteQr', 'anbieterEU'),
    kennText: dann(zeileOderNichts(40), (wort) => wort || DEFAULT_SETTINGS.kiDienst.kennText),
    anbieter: zeileOderNichts(60),
    kostenJeBild: zahl(0, 1000, 10),
    proFeier: zahl(0, 100_000, 1),
    preise: liste(
      8,
      satz({
        name: zeile(40),
        bilder: sonst(zahl(0, 100_000, 1), 0),
        preis: sonst(zahl(0, 100_000, 100), 0),
      }),
      ({ name }) => name !== '',
    ),
    bausteine: (wert) =>
      istSatz(wert)
        ? Object.fromEntries(
            Object.entries(wert)
              .slice(0, 12)
              .flatMap(([stil, teile]) => {
                // Parts that fail the check and names with nothing left are dropped, though they
                // count among the twelve. If two names become equal by cleaning, the later one
                // wins.
                const rein = baustein(teile);
                const name = kidText(stil, 30);
                return rein && name ? [[name, rein]] : [];
              }),
          )
        : undefined,
  },
  DEFAULT_SETTINGS.kiDienst,
);

export function kiDienst({ regelwerk }: Pick<Box, 'regelwerk'>): void {
  regelwerk.ergaenzen({ kiDienst: kidEinstellen });
}
