import type {
  CheeseArt,
  CountdownStil,
  PartikelStil,
  TextAnimStil,
} from '../../animationen/gemeinsam/kennungen.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { NAMEN } from './anlass-namen.ts';
import { type AnlassId, GRUPPEN, type Gruppe, type Optik, TABELLE } from './anlass-tabelle.ts';
import { type AnlassTexte, TEXTE } from './anlass-texte.ts';
import type { FigurId } from './figuren-kennungen.ts';
import { fuerAnlass } from './figuren-wahl.ts';
import { fuer, rufe } from './welten.ts';

export { type AnlassId, GRUPPEN, type Gruppe, NAMEN };

/** A ready-made set of booth settings for one kind of event. */
export interface Anlass extends Omit<AnlassTexte, 'rufe'> {
  id: AnlassId;
  gruppe: Gruppe;
  /** The look over which the occasion's world lies. */
  optik: Optik;
  szene: keyof typeof NAMEN.szene;
  /** Speed factor of the welcome scene. */
  tempo: number;
  countdown: CountdownStil;
  sekunden: number;
  cheese: CheeseArt;
  /** No particles for null. */
  partikel: PartikelStil | null;
  textStil: TextAnimStil;
}

export const ANLAESSE: readonly Anlass[] = TABELLE.map(
  ([id, gruppe, optik, sekunden, tempo, countdown, cheese, partikel, textStil]) => {
    const { rufe: _, ...texte } = TEXTE[id];
    return {
      id,
      gruppe,
      optik,
      szene: 'ruhig',
      tempo,
      countdown,
      sekunden,
      cheese,
      partikel,
      textStil,
      ...texte,
    };
  },
);

/** The occasion with exactly this id. */
export const finde = (id: unknown): Anlass | null => ANLAESSE.find((a) => a.id === id) ?? null;

export const welt = (a: { id: string }) => fuer(a.id);

/** The figures of the occasion's world, else those that suit its kind. */
export function motive(a: { id: string; gruppe: string }): FigurId[] {
  return [...(fuer(a.id)?.figuren ?? fuerAnlass(a.id, a.gruppe))];
}

/** How the picture appears and how the booth says goodbye. */
const ENDE: Readonly<Record<Gruppe, readonly [ergebnis: string, abschluss: string, text: string]>> =
  {
    privat: ['entwickeln', 'figuren', 'Danke fürs Mitfeiern'],
    firma: ['stapel', 'welle', 'Danke und bis gleich'],
    schule: ['fallen', 'stempel', 'Geschafft'],
    saison: ['aufhaengen', 'figuren', 'Schöne Feier noch'],
    buehne: ['fallen', 'vorhang', 'Applaus'],
    tradition: ['aufhaengen', 'stempel', 'Danke fürs Mitmachen'],
    motto: ['stapel', 'vorhang', 'Bis zur nächsten Runde'],
  };

/**
 * The settings that choosing an occasion writes. The event's name is never among them: it belongs
 * to the operator.
 */
export function einstellungen(a: Anlass) {
  const [ergebnisAnim, art, text] = eintrag(ENDE, a.gruppe) ?? ['entwickeln', 'figuren', 'Danke'];
  return {
    motiv: { liste: motive(a) },
    ergebnisAnim,
    abschluss: { art, text },
    lockruf: { texte: rufe(a.id) },
    anlass: a.id,
    optik: a.optik,
    willkommen: { szene: a.szene, unterzeile: a.unterzeile, tempo: a.tempo },
    attract: { hint: a.aufruf },
    countdownStyle: a.countdown,
    countdown: a.sekunden,
    // An empty colour or typeface leaves it to the look.
    countdownDesign: {
      zahl: '',
      akzent: fuer(a.id)?.farben[2] ?? '',
      schrift: '',
      groesse: 1,
      symbol: 'lachen',
      schluss: a.schluss,
      cheese: a.cheese,
    },
    partikel: a.partikel ? { enabled: true, stil: a.partikel } : { enabled: false },
    textAnim: { enabled: true, style: a.textStil, text: a.text },
  };
}
