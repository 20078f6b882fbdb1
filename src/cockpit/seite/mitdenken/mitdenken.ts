/**
 * The box thinks along: from what it knows of itself it works out what the operator should do now,
 * what a party still needs, and how the last one went. All places that show it share one result.
 */
import { gemerkt, merken } from '../../../seite/gemerkt.ts';
import { gibtEs } from '../../../seite/netz.ts';
import { type Hinweis, hinweiseVon } from './hinweise.ts';
import { type Lage, lageVon } from './lage.ts';
import { type Pruefpunkt, pruefliste } from './pruefliste.ts';
import { type Quellen, quellen } from './quellen.ts';
import { type Rueckblick, rueckblickVon } from './rueckblick.ts';

export interface Auswertung extends Lage {
  /** Errors first, then warnings, then tips. */
  hinweise: Hinweis[];
  check: Pruefpunkt[];
  rueckblick: Rueckblick | undefined;
}

export function auswerten(daten: Quellen, zeit?: Date): Auswertung {
  const lage = lageVon(daten, zeit);
  return {
    ...lage,
    hinweise: hinweiseVon(lage),
    check: pruefliste(lage),
    rueckblick: rueckblickVon(lage),
  };
}

/** A next step that leads nowhere is worse than none. */
export async function ohneToteLinks(ziele: readonly { link?: string }[]): Promise<void> {
  await Promise.all(
    ziele.map(async (ziel) => {
      if (ziel.link && !(await gibtEs(ziel.link))) delete ziel.link;
    }),
  );
}

const GILT_MS = 15_000;

const hoerer: ((ergebnis: Auswertung) => void)[] = [];
let letzte: { ergebnis: Auswertung; zeit: number } | undefined;
let unterwegs: Promise<Auswertung> | undefined;

function allenSagen(ergebnis: Auswertung) {
  for (const tun of hoerer) {
    try {
      tun(ergebnis);
    } catch (fehler) {
      console.error('Mitdenken:', fehler);
    }
  }
}

/** Called after every load, and after a hint was put off. */
export const beiAenderung = (tun: (ergebnis: Auswertung) => void): void => void hoerer.push(tun);

async function neuLaden(): Promise<Auswertung> {
  const daten = await quellen();
  // Without them it would claim that there is no printer, no PIN and no name.
  if (!daten.s) throw new Error('Die Box antwortet nicht');
  const ergebnis = auswerten(daten);
  await ohneToteLinks([...ergebnis.hinweise, ...ergebnis.check]);
  letzte = { ergebnis, zeit: Date.now() };
  return ergebnis;
}

/** The result, at most 15 seconds old, or a fresh one. Rejects while the box does not answer. */
export async function laden(frisch = false): Promise<Auswertung> {
  if (!frisch && letzte && Date.now() - letzte.zeit < GILT_MS) return letzte.ergebnis;
  if (unterwegs) return unterwegs;
  unterwegs = neuLaden().finally(() => {
    unterwegs = undefined;
  });
  const ergebnis = await unterwegs;
  allenSagen(ergebnis);
  return ergebnis;
}

/** After a change: what is being loaded already may not know of it yet. */
export async function nachAenderung(): Promise<void> {
  await unterwegs?.catch(() => {});
  await laden(true).catch(() => {});
}

const SPAETER = 'vl-mitdenken-spaeter';
const TAG_MS = 24 * 60 * 60_000;

/** Hints that are put off in this browser, and until when. */
const verschoben = (): Record<string, number> =>
  Object.fromEntries(
    Object.entries(gemerkt<Record<string, number>>(SPAETER) ?? {}).filter(
      ([, bis]) => bis > Date.now(),
    ),
  );

/** Errors always show. */
export function sichtbar(hinweise: readonly Hinweis[]): Hinweis[] {
  const weg = verschoben();
  return hinweise.filter(({ art, id }) => art === 'fehler' || !Object.hasOwn(weg, id));
}

/** Hides a hint for a day. */
export function spaeter(id: string): void {
  merken(SPAETER, { ...verschoben(), [id]: Date.now() + TAG_MS });
  if (letzte) allenSagen(letzte.ergebnis);
}
