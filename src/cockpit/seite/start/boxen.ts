import type { Version } from '../../../huelle/gemeinsam/version.ts';
import { holen, lesen } from '../../../seite/netz.ts';
import type { Flottenbox } from '../../../zentrale/gemeinsam/boxen.ts';

const GEDULD = 3000;

async function antwortet(url: string): Promise<boolean> {
  try {
    const adresse = `${url.replace(/\/$/, '')}/api/version`;
    // Something else may answer at an old address, a router for instance; a box names its version.
    return typeof (await lesen<Version>(adresse, GEDULD)).version === 'string';
  } catch {
    return false;
  }
}

/** How many of the operator's booths can be reached. This one can. */
export async function boxenZaehlen(ort: HTMLElement): Promise<void> {
  const boxen = await holen<Flottenbox[]>('/api/boxes');
  if (!Array.isArray(boxen)) return;
  const andere = boxen.flatMap(({ id, url }) => (id !== 'self' && url ? [url] : []));
  const alle = andere.length + 1;
  ort.textContent = `1 / ${alle}`;
  const da = await Promise.all(andere.map(antwortet));
  ort.textContent = `${1 + da.filter(Boolean).length} / ${alle}`;
}
