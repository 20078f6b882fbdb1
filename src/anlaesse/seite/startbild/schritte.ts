/*
 * Describes the editor's steps as data: the screen each one previews, its explanation and its
 * sections. The section names are derived as a type from this table, and a second table ties each
 * section to the settings it shows. Two small functions translate between a section and the number
 * of its step.
 */
import type { SchirmId } from '../../../booth/seite/schirme.ts';
import type { Startbild } from '../../gemeinsam/startbild.ts';

/** What a guest meets, in that order: each step shows its screen and opens its first section. */
export const SCHRITTE = [
  {
    name: 'Anlass',
    schirm: 'attractScreen',
    satz: 'Ein Anlass stellt Farben, Animation, Texte, Countdown und Effekte auf einmal ein. Danach änderst du nur, was dir nicht passt.',
    bereiche: { anlass: 'Anlass' },
  },
  {
    name: 'Start',
    schirm: 'attractScreen',
    satz: 'Der Bildschirm, der Gäste anlockt, bevor jemand tippt.',
    bereiche: { optik: 'Optik', szene: 'Animation', text: 'Texte', warten: 'Lockruf' },
  },
  {
    name: 'Auswahl',
    schirm: 'startScreen',
    satz: 'Der Gast hat getippt: Einwilligung, wenn sie an ist, dann die Wahl der Aufnahme-Art.',
    bereiche: { ablauf: 'Aufnahme-Arten', einwilligung: 'Einwilligung' },
  },
  {
    name: 'Countdown',
    schirm: 'countScreen',
    satz: 'Die Sekunden bis zum Foto.',
    bereiche: { countdown: 'Countdown' },
  },
  {
    name: 'Aufnahme',
    schirm: 'liveScreen',
    satz: 'Der Moment des Fotos: Effekte beim Auslösen, Zuruf und Farb-Looks zur Wahl.',
    bereiche: { effekt: 'Effekte', looks: 'Farb-Looks' },
  },
  {
    name: 'Ergebnis',
    schirm: 'reviewScreen',
    satz: 'Das Bild ist da: welche Knöpfe erscheinen, was darauf steht und wie der Gast es mitnimmt.',
    bereiche: { knoepfe: 'Knöpfe' },
  },
] as const satisfies readonly {
  /**
   * `satisfies` checks the shape without widening it, so the literal section names survive for
   * `Bereich`. Declaring the table with this type instead would turn them into plain strings.
   */
  name: string;
  schirm: SchirmId;
  satz: string;
  bereiche: Record<string, string>;
}[];

/** The settings that a section shows. An occasion brings a whole screen: it is chosen, not copied. */
export const ORTE: Readonly<
  Record<Bereich, readonly (keyof Startbild | 'willkommen.unterzeile')[]>
> = {
  anlass: [],
  optik: ['optik', 'optikEigen', 'schirme'],
  szene: ['willkommen'],
  text: ['attract', 'willkommen.unterzeile'],
  warten: ['lockruf'],
  ablauf: ['modes'],
  einwilligung: [],
  countdown: ['countdown', 'countdownStyle', 'countdownDesign'],
  effekt: ['motiv', 'partikel', 'ergebnisAnim', 'abschluss', 'textAnim'],
  looks: ['looks'],
  knoepfe: ['aktionen', 'offer', 'texte'],
};

/**
 * Plain `keyof` on a union gives just the keys its members share. The condition takes the members
 * one by one: `{ anlass }` or `{ optik }` becomes 'anlass' or 'optik' instead of never.
 */
type Schluessel<T> = T extends T ? keyof T : never;
/**
 * A section added to a step joins this union, and `ORTE` does not compile until it has an entry
 * too.
 */
export type Bereich = Schluessel<(typeof SCHRITTE)[number]['bereiche']>;

/**
 * Counts from 0: 'looks' gives 4. An unknown name gives -1, which must not be passed on to
 * `ersterVon`.
 */
export const schrittVon = (bereich: string): number =>
  SCHRITTE.findIndex(({ bereiche }) => Object.hasOwn(bereiche, bereich));
/**
 * The order within `bereiche` carries meaning, since the first key is the section that opens: step
 * 1 gives 'optik'.
 */
export const ersterVon = (schritt: number): Bereich =>
  Object.keys(SCHRITTE[schritt]!.bereiche)[0] as Bereich;
