import type { EigenerLook } from '../../gaeste/gemeinsam/looks.ts';
import type {} from '../../gaeste/public/optik.klassisch.ts';
import { vorschauLook } from '../../gaeste/seite/look.ts';

export interface Lookwahl {
  optik?: string;
  optikEigen?: EigenerLook | null;
}

/** Screens stay open for the whole evening, so they change their clothes with the booth. */
export function lookFolgen({ optik, optikEigen }: Lookwahl): void {
  if (vorschauLook() === null) window.VelmarisOptik?.setzen(optik, optikEigen);
}
