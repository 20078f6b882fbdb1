import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';

type Teil = Pick<Settings, 'lockruf' | 'countdownDesign'>;

/**
 * Calls and countdown without what an occasion had brought: it goes when another one comes. What the
 * operator wrote himself stays.
 */
export function ohneMitgebrachtes<T extends Partial<Teil>>(
  { lockruf, countdownDesign }: T,
  { lockruf: rufe, countdownDesign: design }: { [K in keyof Teil]: Partial<Teil[K]> },
): Partial<Teil> {
  const gebracht = lockruf?.texte?.length && lockruf.texte.every((t) => rufe.texte?.includes(t));
  const farbe = countdownDesign?.akzent && countdownDesign.akzent === design.akzent;
  return {
    ...(lockruf && { lockruf: gebracht ? { ...lockruf, texte: [] } : lockruf }),
    ...(countdownDesign && {
      countdownDesign: farbe ? { ...countdownDesign, akzent: '' } : countdownDesign,
    }),
  };
}
