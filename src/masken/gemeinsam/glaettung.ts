/**
 * The One-Euro filter: it calms a value that stands still and lets a moving one through, so that a
 * costume neither trembles nor drags behind the head.
 */
import { augenabstand, type Gesicht, PUNKTE } from './gesicht.ts';

const RUHE_HZ = 1.6;
const TEMPO_HZ = 1;

interface Stand {
  wert: number;
  tempo: number;
  t: number;
}

const anteil = (hz: number, dt: number): number => 1 / (1 + 1 / (2 * Math.PI * hz * dt));

function weiter(alt: Stand | undefined, wert: number, t: number, beta: number): Stand {
  if (!alt) return { wert, tempo: 0, t };
  const dt = Math.max(0.001, (t - alt.t) / 1000);
  const a = anteil(TEMPO_HZ, dt);
  const tempo = (a * (wert - alt.wert)) / dt + (1 - a) * alt.tempo;
  const b = anteil(RUHE_HZ + beta * Math.abs(tempo), dt);
  return { wert: b * wert + (1 - b) * alt.wert, tempo, t };
}

/** Smooths the points of one face over its whole stay. */
export function gesichtsfilter(): (roh: Gesicht, t: number) => Gesicht {
  const stand = new Map<string, Stand>();
  return (roh, t) => {
    // Measured in eye distances, near and far faces behave alike.
    const beta = 0.9 / Math.max(20, augenabstand(roh));
    const geglaettet = (achse: 'x' | 'y', name: (typeof PUNKTE)[number]) => {
      const neu = weiter(stand.get(name + achse), roh[name][achse], t, beta);
      stand.set(name + achse, neu);
      return neu.wert;
    };
    return Object.fromEntries(
      PUNKTE.map((name) => [name, { x: geglaettet('x', name), y: geglaettet('y', name) }]),
    ) as Gesicht;
  };
}
