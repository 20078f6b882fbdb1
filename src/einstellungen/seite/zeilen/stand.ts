/** The values of all rows: as the box has them, and as somebody changed them since. */
import { OHNE_WIRKUNG } from '../../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { einstellungen, laufendeFeier } from '../../../cockpit/seite/speichern.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import type { Satz } from '../../../gemeinsam/pruefen.ts';
import { senden } from '../../../seite/netz.ts';
import type { Zeilenantwort, Zeilenwerte } from '../../gemeinsam/antworten.ts';
import { type Zeile, ZIELE } from '../../gemeinsam/bereiche.ts';
import { einstellungAn, ruht } from '../../gemeinsam/felder.ts';
import { COUNTDOWN, SEITENBEREICHE } from './tabellen.ts';

const ADRESSE = '/api/einstellungen/spec';

const ALLE_ZEILEN: readonly Zeile[] = SEITENBEREICHE.flatMap(({ karten }) =>
  karten.flatMap(({ zeilen }) => zeilen),
);

/** The setting behind a row; rows with the same one show the same value. */
export function ort(zeile: string): string {
  const ziel = eintrag(ZIELE, zeile);
  if (ziel === undefined) return zeile;
  if (typeof ziel === 'string') return ziel;
  return 'tex' in ziel ? `texte ${ziel.tex}` : (ziel.zeigt ?? ziel.pfad);
}

export const gleicheZeilen = (zeile: string): string[] =>
  ALLE_ZEILEN.flatMap(({ id }) => (ort(id) === ort(zeile) ? [id] : []));

/** Why there is nothing to change at a row, or nothing. */
export function ruhegrund(zeile: string): string | undefined {
  const ziel = eintrag(ZIELE, zeile);
  if (ziel === undefined) return undefined;
  const ohneWirkung =
    typeof ziel === 'object' && 'tex' in ziel
      ? ruht('texte', ziel.tex)
      : einstellungAn(typeof ziel === 'string' ? ziel : ziel.pfad).ruht;
  if (ohneWirkung) return OHNE_WIRKUNG;
  // A design or a picture, which no word of this page can replace.
  const vorgemerkt =
    typeof ziel === 'object' &&
    'hin' in ziel &&
    ziel.hin('Wort', einstellungAn(ziel.pfad).vorgabe) === undefined;
  return vorgemerkt ? 'Was Gäste sehen, stellst du im Editor ein.' : undefined;
}

/** A text among the operator's own, and one whose setting has no rule. */
const [EIGENER_TEXT, FREIER_TEXT] = [200, 400];

/** How long a text the setting behind a row takes. */
export function textlaenge(zeile: string): number {
  const ziel = eintrag(ZIELE, zeile);
  if (ziel === undefined) return FREIER_TEXT;
  if (typeof ziel === 'object' && 'tex' in ziel) return EIGENER_TEXT;
  const { art } = einstellungAn(typeof ziel === 'string' ? ziel : ziel.pfad);
  return art?.art === 'text' ? art.laenge : FREIER_TEXT;
}

/** What the setting behind a row takes, as its declaration says it. */
const artVon = (zeile: string) => {
  const ziel = eintrag(ZIELE, zeile);
  return typeof ziel === 'string' ? einstellungAn(ziel).art : undefined;
};

/** From where to where a row goes. What is stored in another form shows in per cent. */
export function zahlgrenzen(zeile: string): { min: number; max: number } {
  const art = artVon(zeile);
  return art?.art === 'zahl' ? { min: art.von, max: art.bis } : { min: 0, max: 100 };
}

/** The words of a choice, where it has no list of its own. */
export function worteVon(zeile: string): readonly string[] {
  const ziel = eintrag(ZIELE, zeile);
  if (typeof ziel === 'object' && 'worte' in ziel && ziel.worte) return ziel.worte;
  const art = artVon(zeile);
  return art?.art === 'wahl' ? art.werte.map(String) : [];
}

/** What a setting is on a new box, as its row shows it. */
function vorgabe({ id, typ }: Zeile): unknown {
  const ziel = eintrag(ZIELE, id);
  if (ziel === undefined) return typ === 'inf' ? '—' : undefined;
  if (typeof ziel === 'string') return einstellungAn(ziel).vorgabe;
  if ('tex' in ziel) return '';
  const wert = einstellungAn(ziel.pfad).vorgabe;
  return ziel.her ? ziel.her(wert, undefined) : wert;
}

export interface Zeilenstand {
  wert(zeile: string): unknown;
  /** What the box has. */
  gespeichert(zeile: string): unknown;
  /** Somebody changed a row: so did all others that show the same setting. */
  setzen(zeile: string, wert: unknown): void;
  /** The row is as the box has it, and nobody's change any more. */
  verwerfen(zeile: string): void;
  /** The box itself says what a row shows. */
  melden(zeile: string, wert: unknown): void;
  /** Takes over what the box has, for all rows or for those of one block of the settings. */
  laden(block?: string): Promise<void>;
  /** Stores the changed rows and nothing else; answers what the box did not take. */
  speichern(): Promise<string>;
  readonly offen: boolean;
  /** What was changed here, stored or not, and is not the running party's yet. */
  geaendert(): Satz;
}

export function zeilenstand(): Zeilenstand {
  const werte = new Map(ALLE_ZEILEN.map((zeile) => [zeile.id, vorgabe(zeile)]));
  const beruehrt = new Map<string, unknown>();
  const gesichert = new Map<string, unknown>();

  async function laden(block?: string) {
    const feier = laufendeFeier()?.id;
    const [antwort] = await Promise.all([
      senden<Zeilenwerte>(ADRESSE, 'GET'),
      // For the party that may lie over them
      einstellungen(true),
    ]);
    // What was changed before a party is none of its own.
    if (laufendeFeier()?.id !== feier) gesichert.clear();
    for (const zeile of ALLE_ZEILEN) {
      if (block !== undefined && ort(zeile.id).split(/[. ]/)[0] !== block) continue;
      // What the box fills in is asked for elsewhere.
      if (zeile.typ === 'inf') continue;
      werte.set(zeile.id, eintrag(antwort.werte ?? {}, zeile.id) ?? vorgabe(zeile));
      if (block !== undefined) beruehrt.delete(zeile.id);
    }
  }

  return {
    wert: (zeile) => (beruehrt.has(zeile) ? beruehrt.get(zeile) : werte.get(zeile)),
    gespeichert: (zeile) => werte.get(zeile),
    setzen(zeile, wert) {
      for (const gleiche of gleicheZeilen(zeile)) beruehrt.set(gleiche, wert);
    },
    verwerfen(zeile) {
      for (const gleiche of gleicheZeilen(zeile)) {
        beruehrt.delete(gleiche);
        gesichert.delete(gleiche);
      }
    },
    melden(zeile, wert) {
      werte.set(zeile, wert);
      beruehrt.delete(zeile);
    },
    laden,
    async speichern() {
      const gesendet = [...beruehrt].filter(([zeile]) => !Object.hasOwn(COUNTDOWN, zeile));
      if (gesendet.length === 0) return '';
      const { verworfen, hinweis = '' } = await alsBetreiber<Zeilenantwort>(ADRESSE, 'PUT', {
        werte: Object.fromEntries(gesendet),
      });
      for (const [zeile, wert] of gesendet) {
        werte.set(zeile, wert);
        // What was changed again meanwhile is still to be stored.
        if (beruehrt.get(zeile) === wert) beruehrt.delete(zeile);
      }
      // Stored it is, whether or not it can be read back now.
      await laden().catch(() => {});
      for (const [zeile, wert] of gesendet) gesichert.set(zeile, wert);
      if (verworfen === 0) return hinweis;
      const zahl = verworfen === 1 ? 'Eine Änderung' : `${verworfen} Änderungen`;
      return `${zahl} hat die Box nicht angenommen. ${hinweis}`.trim();
    },
    get offen() {
      return beruehrt.size > 0;
    },
    geaendert: () => Object.fromEntries([...gesichert, ...beruehrt]),
  };
}
