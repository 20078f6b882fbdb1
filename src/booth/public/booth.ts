/** The booth: wires the screens once and starts everything in its order. */
import { aufnahmeVerdrahten } from '../seite/aufnahme.ts';
import { druckVerdrahten } from '../seite/drucken.ts';
import { hinweisSetzen, satzSpielen } from '../seite/einstellungen.ts';
import { einwilligungVerdrahten } from '../seite/einwilligung.ts';
import { ergebnisVerdrahten } from '../seite/ergebnis.ts';
import { galerieVerdrahten } from '../seite/galerie.ts';
import { motivReiheAufbauen } from '../seite/hintergrund.ts';
import { kiKnopfZeigen, kiVerdrahten } from '../seite/ki.ts';
import { kameraMelden, kameraStarten } from '../seite/live.ts';
import { filterKnoepfe, lookReiheBauen } from '../seite/looks.ts';
import { maskenEinrichten } from '../seite/masken.ts';
import { istAktiv, schirmeVerdrahten } from '../seite/schirme.ts';
import { linkStarten } from '../seite/serverlink.ts';
import { sperrTextSetzen, updateStandHolen } from '../seite/sperre.ts';
import { VORSCHAU } from '../seite/stand.ts';
import { vorschauStarten } from '../seite/vorschau.ts';

if (VORSCHAU) vorschauStarten();
else kameraStarten();
filterKnoepfe();
updateStandHolen();

schirmeVerdrahten();
einwilligungVerdrahten();
aufnahmeVerdrahten();
ergebnisVerdrahten();
kiVerdrahten();
druckVerdrahten();
galerieVerdrahten();
// A long press is no question for a menu of the browser.
document.addEventListener('contextmenu', (e) => e.preventDefault());
document.addEventListener('velmaris:box-sprache', () => {
  hinweisSetzen();
  satzSpielen();
  sperrTextSetzen();
  kameraMelden();
  filterKnoepfe();
  motivReiheAufbauen();
  maskenEinrichten({ neuBauen: true });
  if (!istAktiv('reviewScreen')) return;
  lookReiheBauen();
  kiKnopfZeigen();
});

linkStarten();
