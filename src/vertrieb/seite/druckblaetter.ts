/** Paints the program's print sheets into a public page, as the booth prints them. */
import { anlassKatalog } from '../../vorlagen/gemeinsam/anlassdruck.ts';
import { formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import { blattAufloesen } from '../../vorlagen/gemeinsam/katalog.ts';
import { neutralesPaar } from '../../vorlagen/gemeinsam/neutral.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { beispielBilder } from '../../vorlagen/seite/beispielfotos.ts';
import { beispiel, zeichnen } from '../../vorlagen/seite/maler.ts';
import { einpassen, vorschaustapel } from '../../vorlagen/seite/vorschaustapel.ts';

const HOEHE = 150;
const BREITE = 1.5 * HOEHE;

const blaetter = new Map(
  [...anlassKatalog(), ...neutralesPaar('papier'), ...neutralesPaar('graphit')].map((eintrag) => [
    eintrag.id,
    eintrag,
  ]),
);
const fotos = beispielBilder(720, 480);
beispiel('Jola & Fenn', '2026-09-12');

const bild = vorschaustapel((canvas, vorlage: Vorlage) => {
  // Neighbours show different guests; card and strip of a design lie side by side.
  const paar = Math.floor([...blaetter.keys()].indexOf(vorlage.id) / 2);
  const erstes = paar % fotos.length;
  const gaeste = [...fotos.slice(erstes), ...fotos.slice(0, erstes)];
  return zeichnen(canvas, vorlage, gaeste, einpassen(formatVon(vorlage), BREITE, HOEHE).massstab);
});

/** Fills every empty place that names a sheet; one that was painted before comes back. */
export function blaetterAuslegen(): void {
  for (const stelle of document.querySelectorAll<HTMLElement>('[data-blatt]:empty')) {
    const eintrag = blaetter.get(stelle.dataset.blatt!);
    if (!eintrag) continue;
    const vorlage = blattAufloesen(eintrag);
    stelle.append(bild(vorlage.id, vorlage, einpassen(formatVon(vorlage), BREITE, HOEHE)));
  }
}
