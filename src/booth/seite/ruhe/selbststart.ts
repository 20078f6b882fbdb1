/** Rounds that begin by themselves, because somebody stands or moves in front. */
import { attractStarten } from '../rundgang.ts';
import { anStation } from '../stationen.ts';

/** Whoever comes so long after the last sign of the guest who turned back is somebody else. */
const ANDERER_NACH_MS = 30_000;
let abgelehnt = Number.NEGATIVE_INFINITY;

anStation('umkehr', () => {
  abgelehnt = performance.now();
});

/** Starts a round; tells whether it did. Who has turned back and stays has said no. */
export function vonSelbstStarten(): boolean {
  const jetzt = performance.now();
  if (jetzt - abgelehnt < ANDERER_NACH_MS) {
    abgelehnt = jetzt;
    return false;
  }
  attractStarten();
  return true;
}
