import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type {} from '../../gaeste/public/optik.klassisch.ts';
import { umziehen, vorschauLook } from '../../gaeste/seite/look.ts';

export type Lookwahl = Partial<Pick<Settings, 'optik' | 'optikEigen'>>;

/** Screens stay open for the whole evening, so they change their clothes with the booth. */
export function lookFolgen({ optik, optikEigen }: Lookwahl): void {
  if (vorschauLook() === null) window.VelmarisOptik?.setzen(optik, optikEigen);
  umziehen();
}
