import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type {} from '../../gaeste/public/optik.klassisch.ts';
import { umziehen, vorschauOptik } from '../../gaeste/seite/optik.ts';

export type Optikwahl = Partial<Pick<Settings, 'optik' | 'optikEigen'>>;

/** Screens stay open for the whole evening, so they change their clothes with the booth. */
export function optikFolgen({ optik, optikEigen }: Optikwahl): void {
  if (vorschauOptik() === null) window.VelmarisOptik?.setzen(optik, optikEigen);
  umziehen();
}
