/** What the planner knows of the wall, and how it changes it. */
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { einstellungen } from '../../../cockpit/seite/speichern.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { nacheinander } from '../../../gemeinsam/nacheinander.ts';
import { element } from '../../../seite/bau.ts';
import { Abgelehnt, grundVon, lesen } from '../../../seite/netz.ts';
import type { Mosaikstand, Tafelstand } from '../../gemeinsam/antworten.ts';
import { Belegung, type Raster } from '../../gemeinsam/raster.ts';
import type { Rechnung } from '../../gemeinsam/rechner.ts';
import { bildHolen } from '../bild.ts';
import { type Foto, fotobestand } from '../fotos.ts';
import { aus } from '../raster.ts';

export const GLUECK_HOECHSTENS = 50;

export const bestand = fotobestand();

export const planer = {
  s: null as Settings | null,
  tafel: null as Tafelstand | null,
  /** Lucky fields and their text as they are being edited; `offen` until they are saved. */
  glueck: { felder: [] as number[], text: '', offen: false },
  motiv: null as HTMLImageElement | null,
  raster: null as Raster | null,
  wand: null as Mosaikstand | null,
  /** Name of the photo that is to be moved. */
  gewaehlt: '',
  rechnung: null as Rechnung | null,
  /** Draws the page anew; the page sets it. */
  zeichnen: () => {},
};

export type Art = 'laeuft' | 'gut' | 'fehler' | 'warn' | 'neutral';

export function melden(art: Art, text: string): void {
  const zeile = element('meldung');
  zeile.hidden = !text;
  zeile.className = `hinweis hinweis--${art}`;
  zeile.textContent = text;
}

const NUR_BOX = 'Nur direkt an der Box oder mit Lizenz-Schlüssel.';

/** Sends a change and says how it went; null when it was refused. */
export async function aendern<T>(
  adresse: string,
  methode: string,
  daten: object,
  laeuft = 'Speichere …',
): Promise<T | null> {
  melden('laeuft', laeuft);
  try {
    return await alsBetreiber<T>(adresse, methode, daten);
  } catch (fehler) {
    const ohneRecht = fehler instanceof Abgelehnt && fehler.status === 401;
    melden('fehler', ohneRecht ? NUR_BOX : grundVon(fehler).replace(/^HTTP /, 'Fehler '));
    return null;
  }
}

const deckungen = new Map<number, number>();

/** The share of fields that belong to the motif. */
export function deckungFuer(spalten: number): number {
  const { motiv } = planer;
  if (!motiv) return 1;
  let deckung = deckungen.get(spalten);
  if (deckung === undefined) {
    const { aktivZahl, cells } = aus(motiv, spalten);
    deckung = aktivZahl / cells.length;
    deckungen.set(spalten, deckung);
  }
  return deckung;
}

export async function standLesen(): Promise<void> {
  planer.wand = await lesen<Mosaikstand>('/api/mosaik/stand');
}

/** Lucky fields that somebody is still choosing stay as they are. */
async function allesLesen(): Promise<void> {
  const [s, tafel] = await Promise.all([
    lesen<Settings>('/api/settings'),
    lesen<Tafelstand>('/api/mosaik/tafel'),
    bestand.lesen(),
    standLesen(),
    // The running party may have a wall of its own.
    einstellungen(true),
  ]);
  const quelle = s.mosaicTarget || s.logo;
  if (quelle !== (planer.s?.mosaicTarget || planer.s?.logo)) {
    planer.motiv = quelle ? await bildHolen(quelle, []).catch(() => null) : null;
    deckungen.clear();
  }
  planer.s = s;
  planer.tafel = tafel;
  planer.raster = planer.motiv && aus(planer.motiv, s.mosaicCols);
  if (!planer.glueck.offen) {
    const { gluecksfelder, glueckText } = tafel;
    planer.glueck = { felder: [...gluecksfelder], text: glueckText, offen: false };
  }
  planer.zeichnen();
}

const inReihe = nacheinander();

/** Reads everything. One reading follows the other, so the newest holds. */
export const laden = (): Promise<void> => inReihe(allesLesen);

/** The same after a change. Without an answer the change stands all the same, and the page reads by itself. */
export const nachladen = (): Promise<void> => laden().catch(() => {});

/** The photos on their fields, as the wall has them. */
export function belegung(): Belegung<Foto> | null {
  if (!planer.raster) return null;
  const gilt = planer.tafel?.tafel?.gilt;
  const belegung = new Belegung<Foto>(planer.raster, gilt ? bestand.fotos : undefined);
  for (const foto of [...bestand.fotos].reverse()) belegung.setze(foto);
  return belegung;
}
