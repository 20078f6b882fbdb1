/*
 * Turns a name into a line symbol: the path is looked up in one table, linienbild makes the
 * picture, and size and stroke are set on its style. Some paths are taken over from shared
 * drawings, others are written out here. Because an unknown name falls back to a default, a typing
 * mistake shows as a wrong picture and not as an error.
 */
import { linienbild } from '../../cockpit/seite/symbole.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { kasten, kreis, punkte } from '../../seite/gemeinsam/strich.ts';
import { LINIENBILDER, ZEICHNUNGEN } from '../../seite/gemeinsam/zeichnungen.ts';

/**
 * The steps of the dialog pass the ids of occasion groups as names, so the first keys have to stay
 * equal to those ids. neutral must remain, as it is the fallback.
 */
const PFADE = {
  // The groups of occasions
  privat: ZEICHNUNGEN.behalten,
  firma: `${kasten(4.5, 3, 10, 18, 1.5)}M14.5 9.5h3.75a1.5 1.5 0 0 1 1.5 1.5v10M3 21h18M8 21v-3.5h3V21${punkte([8, 7], [11, 7], [8, 10.5], [11, 10.5], [8, 14], [11, 14])}`,
  schule:
    'M12 4.5 2.5 9 12 13.5 21.5 9zM6.5 11v5c1.4 1.6 3.2 2.4 5.5 2.4s4.1-.8 5.5-2.4v-5M21.5 9v6',
  saison: 'M12 3v18M3 12h18M5.6 5.6l12.8 12.8M18.4 5.6 5.6 18.4',
  buehne: `${kreis(6.25, 17.75, 2.75)}${kreis(17.25, 15.5, 2.75)}M9 17.75V6.5l11-2.25V15.5M9 10l11-2.25`,
  tradition:
    'M5.5 9.5h10v9.25a1.75 1.75 0 0 1-1.75 1.75h-6.5a1.75 1.75 0 0 1-1.75-1.75zM15.5 11.5h2a2.25 2.25 0 0 1 2.25 2.25v1.5a2.25 2.25 0 0 1-2.25 2.25h-2M8.75 12.75v4.5M12.25 12.75v4.5M5.5 9.5a2.75 2.75 0 0 1 1-5.2 4 4 0 0 1 7.2.3 2.6 2.6 0 0 1 1.8 4.9',
  motto:
    'M3 8.5c3-1.7 6-1.9 9 0 3-1.9 6-1.7 9 0-.2 5-2.2 8.25-5 8.25-1.9 0-2.6-2-4-2s-2.1 2-4 2c-2.8 0-4.8-3.25-5-8.25zM7 11.5c1-.7 2-.7 3 .2M14 11.7c1-.9 2-.9 3-.2',
  // What a party is made of
  neutral: ZEICHNUNGEN.kamera,
  foto: ZEICHNUNGEN.kamera,
  alle: ZEICHNUNGEN.suche,
  streifen: ZEICHNUNGEN.streifen,
  gif: ZEICHNUNGEN.gifbild,
  bumerang: ZEICHNUNGEN.aktualisieren,
  video: `${kasten(2.75, 6.5, 12.5, 11, 2.25)}M15.25 11l6-3.25v8.5l-6-3.25`,
  box: LINIENBILDER.box,
  kalender: ZEICHNUNGEN.kalender,
  blitz: ZEICHNUNGEN.blitz,
  ablage:
    'M3.5 13.5 6.25 5h11.5l2.75 8.5v5a1.5 1.5 0 0 1-1.5 1.5H5a1.5 1.5 0 0 1-1.5-1.5zM3.5 13.5H8l1.5 2.75h5L16 13.5h4.5',
  galerie: ZEICHNUNGEN.foto,
  haken: ZEICHNUNGEN.haken,
  zurueck: 'M14.75 5.5 8.25 12l6.5 6.5',
  weiter: 'M9.25 5.5l6.5 6.5-6.5 6.5',
  minus: ZEICHNUNGEN.minus,
  plus: ZEICHNUNGEN.plus,
} as const;
/**
 * symbol itself takes any string; this type is for code that wants its names checked.
 */
export type Symbolname = keyof typeof PFADE;

/** A line symbol of the parties; a name that it does not know gives the camera. */
export function symbol(name: string, groesse = 22): SVGSVGElement {
  // The fallback needs an eintrag without a result, so a key with an empty path would not reach
  // it.
  const bild = linienbild(eintrag(PFADE, name) ?? PFADE.neutral);
  // One length for both sides keeps the symbol square: 22 gives "22px" by "22px".
  const kante = `${groesse}px`;
  Object.assign(bild.style, { width: kante, height: kante, strokeWidth: '1.7' });
  return bild;
}
