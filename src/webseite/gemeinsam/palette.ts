import {
  gemischt,
  istHellerGrund,
  kontrast,
  leuchtdichte,
  TINTE,
  WEISS,
} from '../../gemeinsam/farbe.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { farbe } from '../../gemeinsam/pruefen.ts';
import { SCHRIFTEN } from './tabellen.ts';

const mischen = (a: string, b: string, anteil: number) => gemischt(a, b, anteil).toUpperCase();
const HELLE_SCHRIFT = '#F7F5F1';
const aufFarbe = (grund: string) => (istHellerGrund(grund) ? TINTE : WEISS);
const alsFarbe = (wert: unknown, ersatz: string) => farbe(wert)?.toUpperCase() ?? ersatz;

/** The accent, or else a colour near it that reads well as text on the ground. */
function markenfarbe(akzent: string, grund: string, hell: boolean, text: string): string {
  if (kontrast(akzent, grund) >= 4.5) return akzent;
  const naeher = mischen(akzent, hell ? TINTE : WEISS, 0.45);
  return kontrast(naeher, grund) >= 4.5 ? naeher : text;
}

/** The ground of areas without a picture. */
function buehnenfarbe(akzent: string, grund: string, hell: boolean): string {
  if (!hell) return mischen(grund, '#000000', 0.4);
  return kontrast(akzent, WEISS) >= 4.5 ? akzent : mischen(akzent, TINTE, 0.6);
}

/**
 * All colours of a website from the two that its operator picked. Those of texts are never picked but
 * worked out, so that every pair stays readable.
 */
export function eigeneWerte(eigen: { grund: unknown; akzent: unknown; schrift: unknown }) {
  const grund = alsFarbe(eigen.grund, '#F6F1EA');
  const akzent = alsFarbe(eigen.akzent, '#2F5D50');
  const { familien, gewicht, versal } = eintrag(SCHRIFTEN, eigen.schrift) ?? SCHRIFTEN.archivo;
  const hell = leuchtdichte(grund) > 0.35;
  // On a ground in between, neither light nor dark, the dark text reads better than the light one.
  const text = hell || kontrast(HELLE_SCHRIFT, grund) < 4.5 ? aufFarbe(grund) : HELLE_SCHRIFT;
  const leise = mischen(text, grund, 0.3);
  const marke = markenfarbe(akzent, grund, hell, text);
  const buehne = buehnenfarbe(akzent, grund, hell);
  const aufBuehne = aufFarbe(buehne);
  const hebtSichAb = kontrast(akzent, buehne) >= 3;
  return {
    /** The ground is a light one. */
    hell,
    werte: {
      '--w-grund': grund,
      '--w-flaeche': mischen(grund, text, 0.05),
      '--w-karte': hell ? mischen(grund, WEISS, 0.6) : mischen(grund, text, 0.08),
      '--w-text': text,
      '--w-leise': kontrast(leise, grund) >= 4.5 ? leise : text,
      '--w-linie': mischen(grund, text, 0.18),
      '--w-akzent': akzent,
      '--w-auf-akzent': aufFarbe(akzent),
      '--w-marke': marke,
      '--w-buehne': buehne,
      '--w-auf-buehne': aufBuehne,
      '--w-akzent-b': hebtSichAb ? akzent : aufBuehne,
      '--w-auf-akzent-b': hebtSichAb ? aufFarbe(akzent) : buehne,
      '--w-titel': familien,
      '--w-gewicht': String(gewicht),
      '--w-versal': versal ? 'uppercase' : 'none',
      '--w-sperrung': versal ? '.01em' : '-0.02em',
      '--w-rund': '12px',
      // A button that hardly stands out, like yellow on white, gets an edge instead of vanishing.
      '--w-knopf-rand': kontrast(akzent, grund) >= 3 ? akzent : text,
    },
    /** How well one reads on the other, from 1 to 21. */
    pruefung: {
      text: kontrast(text, grund),
      knopf: kontrast(aufFarbe(akzent), akzent),
      knopfAufGrund: kontrast(akzent, grund),
      marke: kontrast(marke, grund),
    },
  };
}
export type Stilwerte = ReturnType<typeof eigeneWerte>['werte'];
export const STILWERTE = Object.keys(
  eigeneWerte({ grund: '', akzent: '', schrift: '' }).werte,
) as (keyof Stilwerte)[];
