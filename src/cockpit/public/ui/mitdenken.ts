/** What the box works out about itself, for every operator page: the bell and the command search. */
import { datumKurz, tagVon } from '../../../gemeinsam/tage.ts';
import { befehlssuche, befehlssucheOeffnen } from '../../seite/mitdenken/befehlssuche.ts';
import { glocke } from '../../seite/mitdenken/glocke.ts';
import { hinweisElement } from '../../seite/mitdenken/hinweiskarte.ts';
import {
  auswerten,
  beiAenderung,
  laden,
  sichtbar,
  spaeter,
} from '../../seite/mitdenken/mitdenken.ts';
import { quellen } from '../../seite/mitdenken/quellen.ts';

const VLMitdenken = {
  daten: () => quellen(),
  auswerten,
  laden,
  beiAenderung,
  sichtbar,
  spaeter,
  hinweisElement,
  datumKurz,
  tag: tagVon,
  glocke,
  befehlssuche,
  befehlssucheOeffnen,
};

declare global {
  interface Window {
    VLMitdenken?: typeof VLMitdenken;
  }
}

window.VLMitdenken = VLMitdenken;
