import { partytag } from '../gemeinsam/tage.ts';
import { amMorgenNach } from './gemeinsam/kamera.ts';
import type { Einwegkamera, Schuss } from './regeln.ts';

const STUNDE_MS = 3_600_000;

/** Whether guests may see the film. */
export function istEntwickelt({
  entwickelt,
  enthuellenAm,
  enthuellung,
}: Pick<Einwegkamera, 'entwickelt' | 'enthuellenAm' | 'enthuellung'>): boolean {
  if (entwickelt || enthuellung === 'sofort') return true;
  return enthuellung === 'zeit' && enthuellenAm !== null && Date.parse(enthuellenAm) <= Date.now();
}

/** What is developed stays so, also when its camera goes on to a later party. */
export const istFertig = (kamera: Einwegkamera, { t }: Schuss) =>
  istEntwickelt(kamera) || t < (kamera.fertigBis ?? 0);

/** So many phones try a camera out; at a party there are more. */
const PROBEFILME = 2;
/**
 * When the film of a guest who comes now develops. A camera that was made, or tried out, days before its
 * party has passed its hour by then, and gets that of the party.
 */
export function entwicklungFuerNeue(kamera: Einwegkamera): string | null {
  const { bilder, enthuellenAm, enthuellung, entwickelt } = kamera;
  if (enthuellung !== 'zeit' || entwickelt || !istEntwickelt(kamera)) return enthuellenAm;
  const probiert =
    bilder.every(({ t }) => partytag(t) < partytag()) &&
    new Set(bilder.map(({ g }) => g)).size <= PROBEFILME;
  return probiert ? amMorgenNach() : enthuellenAm;
}

/** Whether a shot waits for the operator. Once nobody approves any more, none does. */
export const wartet = ({ freigabe }: Einwegkamera, { s }: Schuss) => freigabe && s === 'warten';

/** Whether everybody may see a shot, and not the operator alone. */
export const istSichtbar = (kamera: Einwegkamera, schuss: Schuss) =>
  schuss.s !== 'weg' && !wartet(kamera, schuss) && istFertig(kamera, schuss);

/** The shots that lie on a guest's film. */
export const filmVon = ({ bilder, modus }: Einwegkamera, gast: string) =>
  modus === 'gemeinsam' ? bilder : bilder.filter(({ g }) => g === gast);

/** As they were taken: on a bad line, a later shot may arrive before an earlier one. */
export const inReihenfolge = (film: readonly Schuss[]) => [...film].sort((a, b) => a.t - b.t);

export const sichtbareVon = (kamera: Einwegkamera, film: readonly Schuss[] = kamera.bilder) =>
  film.filter((schuss) => istSichtbar(kamera, schuss));

/** How many shots are left on a guest's film. */
export const uebrigVon = (kamera: Einwegkamera, gast: string) =>
  Math.max(0, kamera.ausloeser - filmVon(kamera, gast).filter(({ n }) => !n).length);

/** Until when guests may add pictures to the developed film, in milliseconds; 0 when they may not. */
export function nachreichenBis(kamera: Einwegkamera): number {
  const { entwickeltAm, enthuellenAm, enthuellung, nachreichenStunden } = kamera;
  if (!nachreichenStunden || enthuellung === 'sofort' || !istEntwickelt(kamera)) return 0;
  const seit = entwickeltAm ?? (enthuellung === 'zeit' ? enthuellenAm : null);
  return seit ? Date.parse(seit) + nachreichenStunden * STUNDE_MS : 0;
}
