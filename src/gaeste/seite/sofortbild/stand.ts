import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../../seite/bau.ts';
import { variable } from '../../../seite/palette.ts';
import { werkstueck } from '../werkstueck.ts';

/** Settings that hold for the page; empty until the box has answered. */
export const gilt: Partial<Settings> = {};

/** The instant picture in the guest's hand. It outlives a phone that ends the page. */
export const sofortbild = werkstueck('sofortbild', {
  /** The square picture as a data address; empty for none. */
  bild: '',
  gruss: '',
  /** The field on the wall to which it is on its way. */
  platz: null as number | null,
});

const SCHIRME = ['developStage', 'decorateStage', 'wandStage', 'doneStage'] as const;

/** One of the screens over the camera; without a name the camera itself. */
export function zeige(name?: (typeof SCHIRME)[number]): void {
  for (const id of SCHIRME) element(id).hidden = id !== name;
  document.body.classList.toggle('verdeckt', name !== undefined);
  if (name) element(name).scrollTop = 0;
}

export const FEHLER_MS = 3600;

export const farbe = (name: string, sonst: string): string =>
  variable(document.body, [name], sonst);
