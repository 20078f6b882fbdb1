/** Puts skin, drawing style and costume on a picture, in this order. */
import { kostuemeDer, type Maskenwahl } from '../../../masken/gemeinsam/wahl.ts';
import { type Bild, masse } from '../../../seite/bild.ts';
import '../../../masken/public/haut.ts';
import '../../../masken/public/masken/looks.ts';
import { masken } from '../../../masken/public/masken/masken.ts';
import { type Bildsuche, bildsuche } from '../../../masken/seite/bildsuche.ts';
import { ankleiden, type Personen } from '../../../masken/seite/foto.ts';
import { brauchtHaende } from '../../../masken/seite/stand.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import type { Bearbeitung } from './studio.ts';

export interface Ergebnis {
  flaeche: HTMLCanvasElement;
  /** People who were looked for; null where nobody needed to be, -1 where that is not possible. */
  gesichter: number | null;
}

/** A copy of the picture whose longer side is at most this. */
export function verkleinert(bild: Bild, seite: number): HTMLCanvasElement {
  const [b, h] = masse(bild);
  const mass = Math.min(1, seite / Math.max(b, h));
  const [flaeche, stift] = leinwand(Math.round(b * mass), Math.round(h * mass), {
    willReadFrequently: true,
  });
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
  return flaeche;
}

/** Longest side of the stage's picture. */
export const BUEHNE = 1400;

const kopien = new WeakMap<Bild, Map<number, HTMLCanvasElement>>();

/** A kept copy: a camera's own picture is slow to draw each time, and most sizes are drawn often. */
function kopieVon(bild: Bild, seite: number): HTMLCanvasElement {
  const groessen = kopien.get(bild) ?? new Map<number, HTMLCanvasElement>();
  kopien.set(bild, groessen);
  const kopie =
    groessen.get(seite) ?? verkleinert(seite < BUEHNE ? kopieVon(bild, BUEHNE) : bild, seite);
  groessen.set(seite, kopie);
  return kopie;
}

/** The picture as large as the stage shows it. */
export const arbeitskopie = (bild: Bild): HTMLCanvasElement => kopieVon(bild, BUEHNE);

/** To draw on; the largest size is made anew, for it is seldom needed and takes much memory. */
const grundlage = (bild: Bild, seite: number) =>
  verkleinert(seite > BUEHNE ? bild : kopieVon(bild, seite), seite);

let suche: Bildsuche | undefined;

/** Whether faces can be found, and these costumes be drawn. One failure counts for the page's life. */
async function maskenBereit(kostueme: string[]): Promise<Bildsuche | undefined> {
  suche ??= bildsuche();
  if (!(await suche.geht)) return;
  await masken.vorladen(kostueme);
  return suche;
}

/** Who is in a picture is found out once, for everything that is tried on them. */
const gefunden = new WeakMap<Bild, Personen>();

async function personenAuf(bild: Bild, wahl: Maskenwahl, suche: Bildsuche): Promise<Personen> {
  const kopie = arbeitskopie(bild);
  let personen = gefunden.get(bild) ?? (await suche.personenIn(kopie));
  if (brauchtHaende(wahl) && !personen.haende) personen = await suche.mitHaenden(personen, kopie);
  gefunden.set(bild, personen);
  return personen;
}

const kostuemwahl = ({ gruppe, kostuem }: Bearbeitung): Maskenwahl | null =>
  (gruppe && masken.gruppenWahl(gruppe)) || (kostuem ? { kostuem } : null);

/** Loads what finds faces, if anybody has to be found. Others need not wait for that. */
export async function vorbereiten(was: Bearbeitung): Promise<void> {
  const wahl = kostuemwahl(was);
  if (wahl) await maskenBereit(kostuemeDer(wahl));
}

function zeichenstilAuflegen(flaeche: HTMLCanvasElement, look: string | null): void {
  const looks = window.VelmarisLooks;
  if (!look || !looks?.verfuegbar()) return;
  flaeche.getContext('2d')?.drawImage(looks.anwenden(flaeche, look), 0, 0);
}

function kostuemieren(flaeche: HTMLCanvasElement, bild: Bild, leute: Personen, wahl: Maskenwahl) {
  const stift = flaeche.getContext('2d')!;
  const mass = flaeche.width / arbeitskopie(bild).width;
  stift.scale(mass, mass);
  ankleiden(stift, leute, wahl);
  return { flaeche, gesichter: leute.liste.length };
}

/** The page can answer while it is drawn. */
export async function rechne(bild: Bild, was: Bearbeitung, seite: number): Promise<Ergebnis> {
  const flaeche = grundlage(bild, seite);
  if (was.haut > 0) {
    // An unsmoothed picture is better than none.
    await window.VelmarisHaut?.bild(flaeche, was.haut / 100).catch(() => {});
  }
  zeichenstilAuflegen(flaeche, was.look);
  const wahl = kostuemwahl(was);
  if (!wahl) return { flaeche, gesichter: null };
  const suche = await maskenBereit(kostuemeDer(wahl));
  if (!suche) return { flaeche, gesichter: -1 };
  return kostuemieren(flaeche, bild, await personenAuf(bild, wahl, suche), wahl);
}

/** The same at once, for a small picture that follows a finger; nothing while that would take long. */
export function skizze(bild: Bild, was: Bearbeitung, seite: number): HTMLCanvasElement | undefined {
  const wahl = kostuemwahl(was);
  const leute = gefunden.get(bild);
  if (wahl && !leute) return;
  const flaeche = grundlage(bild, seite);
  window.VelmarisHaut?.glaetten(flaeche, { staerke: was.haut / 100 });
  zeichenstilAuflegen(flaeche, was.look);
  if (wahl && leute) kostuemieren(flaeche, bild, leute, wahl);
  return flaeche;
}
