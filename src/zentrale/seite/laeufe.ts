/** Whether the boxes of the list answer this page, and when each of them did so last. */
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { frist } from '../../seite/frist.ts';
import { gemerkt, merken } from '../../seite/gemerkt.ts';
import type { Flottenbox } from '../gemeinsam/boxen.ts';

export type Lauf = 'prüfe' | 'läuft' | 'aus';

const GEDULD_MS = 2500;
const ABLAGE = 'vl-boxen-erreicht';

export const istSelbst = ({ id }: Flottenbox) => id === 'self';

/** Something else may answer at an old address, a router for instance; a box says where it is. */
async function antwortet(basis: string): Promise<boolean> {
  try {
    const antwort = await fetch(`${basis}/api/info`, { signal: frist(GEDULD_MS) });
    return antwort.ok && typeof (await antwort.json<Partial<Boxinfo> | null>())?.base === 'string';
  } catch {
    return false;
  }
}

export function laeufe(geaendert: () => void) {
  const staende = new Map<string, Lauf>();
  const erreicht = gemerkt<Record<string, string>>(ABLAGE) ?? {};
  let wartet = false;

  /** Fifty boxes answer at nearly the same moment. */
  function melden() {
    if (wartet) return;
    wartet = true;
    requestAnimationFrame(() => {
      wartet = false;
      merken(ABLAGE, erreicht);
      geaendert();
    });
  }

  async function nachsehen(box: Flottenbox) {
    const da = await antwortet(istSelbst(box) ? '' : box.url);
    staende.set(box.id, da ? 'läuft' : 'aus');
    if (da) erreicht[box.id] = new Date().toISOString();
    melden();
  }

  return {
    /** Undefined for a box that has no address to ask at. */
    von: ({ id }: Flottenbox) => staende.get(id),
    zuletzt: ({ id, lastSeen }: Flottenbox) => lastSeen ?? erreicht[id],
    /** Each keeps its state until the new one is known. */
    pruefen(boxen: readonly Flottenbox[]) {
      for (const box of boxen) {
        if (!istSelbst(box) && !box.url) continue;
        if (!staende.has(box.id)) staende.set(box.id, 'prüfe');
        nachsehen(box);
      }
    },
    /** Forgets them, so that somebody who asks again sees that it happens. */
    vergessen: () => staende.clear(),
  };
}
