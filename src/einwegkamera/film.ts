import { partytag, tagPlus } from '../gemeinsam/tage.ts';
import type { Einwegkamera, Schuss } from './regeln.ts';

const STUNDE_MS = 3_600_000;

/** When everybody has slept after the party at which something was taken. */
export const morgenNach = (zeit?: number): number =>
  Date.parse(`${tagPlus(partytag(zeit), 1)}T10:00`);

/** What decides about a film: when its shots were taken. */
type Film = readonly Pick<Schuss, 'n' | 't'>[];

/**
 * When a film develops: at the hour that the operator chose, else on the morning after its last shot.
 * On an empty one, that is still to come.
 */
export function entwicklungVon(
  { bilder, entwickeltAm, enthuellenAm }: Einwegkamera,
  film: Film = bilder,
): number {
  const stunde = entwickeltAm ?? enthuellenAm;
  return stunde ? Date.parse(stunde) : morgenNach(film.findLast(({ n }) => !n)?.t);
}

/** Whether guests may see all of a film. */
export function istEntwickelt(
  kamera: Einwegkamera,
  film: Film = kamera.bilder,
  jetzt = Date.now(),
): boolean {
  const { entwickelt, enthuellung } = kamera;
  if (entwickelt || enthuellung === 'sofort') return true;
  return enthuellung === 'zeit' && entwicklungVon(kamera, film) <= jetzt;
}

/** Whether its hour has come for a shot. What is added to a developed film needs none. */
export const istFertig = (kamera: Einwegkamera, schuss: Schuss, jetzt?: number) =>
  Boolean(schuss.n) || istEntwickelt(kamera, [schuss], jetzt);

/** Whether a shot waits for the operator. Once nobody approves any more, none does. */
export const wartet = ({ freigabe }: Einwegkamera, { s }: Schuss) => freigabe && s === 'warten';

/** Whether everybody may see a shot, and not the operator alone. */
export const istSichtbar = (kamera: Einwegkamera, schuss: Schuss, jetzt?: number) =>
  schuss.s !== 'weg' && !wartet(kamera, schuss) && istFertig(kamera, schuss, jetzt);

/** The shots that lie on a guest's film. */
export const filmVon = ({ bilder, modus }: Einwegkamera, gast: string) =>
  modus === 'gemeinsam' ? bilder : bilder.filter(({ g }) => g === gast);

/** As they were taken: on a bad line, a later shot may arrive before an earlier one. */
export const inReihenfolge = (film: readonly Schuss[]) => [...film].sort((a, b) => a.t - b.t);

export const sichtbareVon = (
  kamera: Einwegkamera,
  film: readonly Schuss[] = kamera.bilder,
  jetzt?: number,
) => film.filter((schuss) => istSichtbar(kamera, schuss, jetzt));

/** How many shots are left on a guest's film. */
export const uebrigVon = (kamera: Einwegkamera, gast: string) =>
  Math.max(0, kamera.ausloeser - filmVon(kamera, gast).filter(({ n }) => !n).length);

/** Until when guests may add pictures to a developed film, in milliseconds; 0 when they may not. */
export function nachreichenBis(kamera: Einwegkamera, film = kamera.bilder): number {
  const { enthuellung, nachreichenStunden } = kamera;
  if (!nachreichenStunden || enthuellung === 'sofort' || !istEntwickelt(kamera, film)) return 0;
  return entwicklungVon(kamera, film) + nachreichenStunden * STUNDE_MS;
}
