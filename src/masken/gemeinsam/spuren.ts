/** The people before the camera: who is still the same from one picture to the next. */
import { abstand, augenabstand, type Gesicht, gesichtsmitte, kopfmass } from './gesicht.ts';
import { gesichtsfilter } from './glaettung.ts';

const HOECHSTENS = 8;
/** In eye distances: how far a head may have moved, and within which radius two finds are one head. */
const NAH = 0.8;
const DOPPELT = 0.6;
/** A slow computer looks seldom; after this long between two looks a head may be further away. */
const LANGSAM_MS = 300;
const WEITESTE = 2 * NAH;
/** So far a dancer gets between the last look and the photo; two heads side by side are this far apart. */
const GETANZT = 3;
const NEBENAN = 2;
/** Whoever was looked for so often in vain has left. */
const GEGANGEN = 3;

export interface Spur {
  /** In order of arrival; never given twice. */
  readonly id: number;
  /** The points as last found, and smoothed for the live picture. */
  roh: Gesicht;
  glatt: Gesicht;
  /** When it was last found, and how often it was looked for in vain since. */
  zuletzt: number;
  vergebens: number;
}

export interface Spuren {
  /** From left to right. */
  readonly liste: readonly Spur[];
  /** Gives each find to the person it belongs to; `halten` is how long one stays without a find. */
  zuordnen(funde: readonly Gesicht[], t: number, halten: number): void;
  /** The same for a photo, which shows nobody in two places. */
  aufnehmen(funde: readonly Gesicht[], t: number, halten: number): void;
  /** Forgets who of these was looked for in vain several times, at least for so long. */
  vermissen(gesucht: readonly Spur[], t: number, halten: number): void;
  /** Forgets who has not been found for so long; says whether somebody went. */
  verfallen(t: number, halten: number): boolean;
  leeren(): void;
}

export function spuren(): Spuren {
  let liste: (Spur & { glaetten: ReturnType<typeof gesichtsfilter> })[] = [];
  let letzteId = 0;
  let zuvor = Number.POSITIVE_INFINITY;

  function verfallen(t: number, halten: number): boolean {
    const vorher = liste.length;
    liste = liste.filter((s) => t - s.zuletzt < halten);
    return liste.length < vorher;
  }

  function zuordnen(
    funde: readonly Gesicht[],
    t: number,
    halten: number,
    spruenge: readonly number[] = [],
  ): void {
    let frei = funde.map((gesicht) => ({ gesicht, mitte: gesichtsmitte(gesicht) }));
    const folgen = (spur: (typeof liste)[number], reichweite: number) => {
      const mitte = gesichtsmitte(spur.roh);
      const d = kopfmass(spur.roh);
      const weg = (f: (typeof frei)[number]) => abstand(f.mitte, mitte);
      const [naechster] = [...frei].sort((f, g) => weg(f) - weg(g));
      if (!naechster || weg(naechster) >= reichweite * d) return;
      spur.roh = naechster.gesicht;
      spur.zuletzt = t;
      spur.vergebens = 0;
      spur.glatt = spur.glaetten(spur.roh, t);
      frei = frei.filter((f) => f !== naechster && abstand(f.mitte, naechster.mitte) > DOPPELT * d);
    };
    for (const spur of liste) folgen(spur, NAH);
    if (t - zuvor > LANGSAM_MS) {
      // Whoever stayed near is known by now; the others take their costumes along.
      for (const spur of liste.filter((s) => s.zuletzt < t)) {
        folgen(spur, Math.min(WEITESTE, (NAH * (t - spur.zuletzt)) / LANGSAM_MS));
      }
    }
    for (const weite of spruenge) {
      for (const spur of liste.filter((s) => s.zuletzt < t)) folgen(spur, weite);
    }
    zuvor = t;
    for (const { gesicht, mitte } of frei) {
      const d = kopfmass(gesicht);
      const bekannt = liste.some((s) => abstand(gesichtsmitte(s.roh), mitte) <= DOPPELT * d);
      if (bekannt || liste.length >= HOECHSTENS) continue;
      const glaetten = gesichtsfilter();
      letzteId += 1;
      liste.push({
        id: letzteId,
        roh: gesicht,
        zuletzt: t,
        vergebens: 0,
        glaetten,
        glatt: glaetten(gesicht, t),
      });
    }
    verfallen(t, halten);
    liste.sort((s, r) => gesichtsmitte(s.roh).x - gesichtsmitte(r.roh).x);
  }

  return {
    get liste() {
      return liste;
    },
    zuordnen,
    aufnehmen(funde, t, halten) {
      zuordnen(funde, t, halten, [WEITESTE, GETANZT]);
      const hier = liste.filter((s) => s.zuletzt === t);
      const istHier = ({ roh }: Spur) =>
        hier.some(
          (r) => abstand(gesichtsmitte(r.roh), gesichtsmitte(roh)) < NEBENAN * kopfmass(r.roh),
        );
      liste = liste.filter((s) => s.zuletzt === t || !istHier(s));
    },
    vermissen(gesucht, t, halten) {
      for (const spur of gesucht) if (spur.zuletzt < t) spur.vergebens += 1;
      liste = liste.filter((s) => s.vergebens < GEGANGEN || t - s.zuletzt < halten);
    },
    verfallen,
    leeren() {
      liste = [];
    },
  };
}

/** Each person's place in the order of arrival, by their id. */
export function ankunft(liste: readonly Spur[]): Map<number, number> {
  const ids = liste.map(({ id }) => id).sort((a, b) => a - b);
  return new Map(ids.map((id, platz) => [id, platz]));
}

/** People in the order in which they stand, along the line of their eyes however the camera hangs. */
export function nebeneinander<T extends { roh: Gesicht }>(leute: readonly T[]): T[] {
  const [x, y] = leute.reduce(
    ([x, y], { roh }) => {
      const d = augenabstand(roh) || 1;
      return [x + (roh.b.x - roh.a.x) / d, y + (roh.b.y - roh.a.y) / d];
    },
    [0, 0],
  );
  const platz = ({ roh }: T) => {
    const m = gesichtsmitte(roh);
    return m.x * x + m.y * y;
  };
  return [...leute].sort((s, r) => platz(s) - platz(r));
}
