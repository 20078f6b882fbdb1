/**
 * Costumes on every face in a camera picture, live and in the photo. Everything happens on the
 * device; the points of the faces are kept only while somebody stands before the camera.
 */
import type { Drehung } from '../../gemeinsam/gesicht.ts';
import {
  fuerAnlass,
  gruppenAus,
  gruppenFuerAnlass,
  gruppenWahl,
  kostuemeAus,
} from '../../gemeinsam/wahl.ts';
import { aufBild, fuersFoto, zaehlen } from '../../seite/foto.ts';
import { live, messwerte, stopp } from '../../seite/live.ts';
import { eigeneSetzen, kostuem } from '../../seite/raster.ts';
import { bereit, laden } from '../../seite/seitenmodell.ts';
import { leute, stand, zeichnen } from '../../seite/stand.ts';
import { gruppenSymbol, symbol, vorladen } from '../../seite/symbole.ts';
import { grafik } from './grafik.ts';

const { GRUPPEN, KOSTUEME, PLAETZE, ANLASS, HAND } = grafik;

export const masken = {
  laden,
  bereit,
  live,
  stopp,
  zeichnen,
  fuersFoto,
  aufBild,
  zaehlen,
  /** Says how the camera hangs, for all that looks at its picture: faces are found upright only. */
  aufhaengen(drehung: Drehung): void {
    stand.drehung = drehung;
  },
  eigeneSetzen,
  symbol,
  gruppenSymbol,
  vorladen,
  kostuemName: (id: string): string => kostuem(id)?.name ?? id,
  fuerAnlass,
  kostuemeAus,
  gruppenFuerAnlass,
  gruppenAus,
  gruppenWahl,
  get gesichter(): number {
    return leute.liste.length;
  },
  messwerte,
  GRUPPEN,
  KOSTUEME,
  PLAETZE,
  ANLASS,
  HAND,
};
export type Masken = typeof masken;

declare global {
  interface Window {
    VelmarisMasken?: Masken;
  }
}
window.VelmarisMasken = masken;
