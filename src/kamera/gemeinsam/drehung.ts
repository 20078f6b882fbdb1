import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Drehung } from '../../masken/gemeinsam/gesicht.ts';

/** How far the operator has turned the live picture until it stood. */
export const drehungVon = ({ vorschau }: Partial<Pick<Settings, 'vorschau'>>): Drehung =>
  ((((vorschau?.drehen ?? 0) % 360) + 360) % 360) as Drehung;

/**
 * How far the camera's own picture has to be turned. The operator has turned the mirror image; the
 * camera's own turns the other way.
 */
export function eigeneDrehungVon(settings: Partial<Pick<Settings, 'vorschau'>>): Drehung {
  const grad = drehungVon(settings);
  return settings.vorschau?.spiegeln === false ? grad : (((360 - grad) % 360) as Drehung);
}
