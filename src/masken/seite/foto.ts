/** Costumes on photos: measured afresh in the very picture that the guest takes home. */
import { type Bild, masse } from '../../seite/bild.ts';
import { abstand, type Drehung, ganzesBild, imBild } from '../gemeinsam/gesicht.ts';
import { type Hand, haendeAus } from '../gemeinsam/haende.ts';
import { ankunft, nebeneinander, type Spur, spuren } from '../gemeinsam/spuren.ts';
import { type Suchauftrag, sucher } from '../gemeinsam/suche.ts';
import { kostuemFuer, type Maskenwahl } from '../gemeinsam/wahl.ts';
import type { Fund } from './nachrichten.ts';
import { bereit, gesichterIn, haendeIn, netzeIn } from './seitenmodell.ts';
import { brauchtHaende, type Lage, leute, malen, stand, zeichnen } from './stand.ts';

const BUDGET_BILD = 40;
/** Whoever is missed in the photo still is where the live picture had them so short a time ago. */
const HALTEN_MS = 700;

const suche = sucher();

/** Looks for everybody before the camera once; the search crop runs too. */
function messen(kamera: Bild, t: number): void {
  const [b, h] = masse(kamera);
  if (!b || !h) return;
  suche.vonVorn();
  const bild = { b, h, drehung: stand.drehung };
  const auftrag = suche.auftrag(leute.liste, bild, Number.POSITIVE_INFINITY);
  leute.aufnehmen(gesichterIn(kamera, auftrag), t, HALTEN_MS);
}

function haendeMessen(quelle: Bild, t: number, drehung?: Drehung): Hand[] | null {
  const funde = haendeIn(quelle, ganzesBild(...masse(quelle), drehung));
  return funde && haendeAus(funde, t);
}

/**
 * Draws the costumes into a photo that was taken from the camera's present picture. The live ones
 * lag behind a moving head; here they sit. People keep the costumes that they saw on themselves.
 */
export function fuersFoto(
  stift: CanvasRenderingContext2D,
  kamera: Bild,
  wahl: Maskenwahl | null,
  lage?: Lage,
): void {
  if (!wahl) return;
  const t = performance.now();
  stand.frisch = null;
  if (bereit()) {
    messen(kamera, t);
    stand.frisch = t;
  }
  if (brauchtHaende(wahl)) stand.haende = haendeMessen(kamera, t, stand.drehung) ?? stand.haende;
  zeichnen(stift, wahl, lage, true);
}

/** Who is in a still picture, and their hands once somebody looked for them. */
export interface Personen {
  liste: readonly Spur[];
  haende?: readonly Hand[];
}

/**
 * Looks for everybody in a still picture. Each search is asked for, and its finds come back: so the
 * page can do it at once, or wait for somebody who does it elsewhere.
 */
export function* personensuche(quelle: Bild): Generator<Suchauftrag, readonly Spur[], Fund[]> {
  const [b, h] = masse(quelle);
  const imBild = spuren();
  const eigeneSuche = sucher();
  const t = performance.now();
  function* messen(i: number, budget = Number.POSITIVE_INFINITY) {
    eigeneSuche.vonVorn();
    const funde: Fund[] = yield eigeneSuche.auftrag(imBild.liste, { b, h }, budget);
    imBild.zuordnen(funde, t + i, Number.POSITIVE_INFINITY);
  }
  // The whole picture and its two parts, then every head that was found, as long as others turn up
  // beside them.
  for (let i = 0; i < 3; i++) yield* messen(i, BUDGET_BILD);
  for (let vorher = -1, i = 3; vorher < imBild.liste.length; i++) {
    vorher = imBild.liste.length;
    yield* messen(i);
  }
  return imBild.liste;
}

/**
 * Draws their costumes. Where as many people stand before the live camera, each keeps the costume
 * that they saw on themselves.
 */
export function ankleiden(
  stift: CanvasRenderingContext2D,
  { liste, haende = [] }: Personen,
  wahl: Maskenwahl,
): void {
  const live = nebeneinander(leute.liste);
  const hier = nebeneinander(liste);
  const plaetze =
    live.length === hier.length
      ? new Map(hier.map((spur, i) => [spur.id, ankunft(leute.liste).get(live[i]!.id) ?? i]))
      : ankunft(liste);
  malen(
    stift,
    liste.map(({ id, roh }) => ({
      gesicht: roh,
      kostuemId: kostuemFuer(wahl, plaetze.get(id) ?? 0),
    })),
    haende,
  );
}

/** Finds everybody in a still picture and draws their costumes; answers how many there are. */
export function aufBild(quelle: Bild, stift: CanvasRenderingContext2D, wahl: Maskenwahl): number {
  if (!bereit()) return 0;
  const suche = personensuche(quelle);
  let schritt = suche.next();
  while (!schritt.done) schritt = suche.next(gesichterIn(quelle, schritt.value));
  const liste = schritt.value;
  const haende = brauchtHaende(wahl) ? (haendeMessen(quelle, performance.now()) ?? []) : [];
  ankleiden(stift, { liste, haende }, wahl);
  return liste.length;
}

/** The outer corners of both eyes in the model's face mesh. */
const AUGENWINKEL = [33, 263] as const;

/** How near people before the camera are: each one's eye distance as a share of its picture's width. */
export function zaehlen(quelle: Bild, breite = 640): number[] | null {
  const [b, h] = masse(quelle);
  const { drehung } = stand;
  const netze = b && h && netzeIn(quelle, ganzesBild(b, h, drehung), Math.min(breite, b));
  if (!netze) return null;
  const [links, rechts] = AUGENWINKEL;
  const inBreiten = ganzesBild(1, h / b, drehung);
  return netze.map((netz) =>
    abstand(imBild(netz[links]!, inBreiten), imBild(netz[rechts]!, inBreiten)),
  );
}
