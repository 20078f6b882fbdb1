/** The booth: wires the screens once and starts everything in its order. */
import { wennBereit } from '../../seite/bereit.ts';
import { fingerHueten } from '../../seite/finger.ts';
import { aufnahmeVerdrahten } from '../seite/aufnahme.ts';
import { druckVerdrahten } from '../seite/drucken.ts';
import { einwilligungVerdrahten } from '../seite/einwilligung.ts';
import { ergebnisVerdrahten } from '../seite/ergebnis.ts';
import { galerieVerdrahten } from '../seite/galerie.ts';
import { kiVerdrahten } from '../seite/ki.ts';
import { kameraStarten } from '../seite/live.ts';
import { rundgangVerdrahten } from '../seite/rundgang.ts';
import { linkStarten } from '../seite/serverlink.ts';
import { updateStandHolen } from '../seite/sperre.ts';
import { VORSCHAU } from '../seite/stand.ts';
import { vorschauStarten } from '../seite/vorschau.ts';
// These join by themselves at the booth's stations.
import '../seite/abschied.ts';
import '../seite/anfang.ts';
import '../seite/auswahltitel.ts';
import '../seite/dslrlive.ts';
import '../seite/gestaltung.ts';
import '../seite/hintergrundlive.ts';
import '../seite/masken.ts';
import '../seite/partikel.ts';
import '../seite/profile.ts';
import '../seite/reihen.ts';

if (VORSCHAU) vorschauStarten();
else kameraStarten();
updateStandHolen();

fingerHueten();
rundgangVerdrahten();
einwilligungVerdrahten();
aufnahmeVerdrahten();
ergebnisVerdrahten();
kiVerdrahten();
druckVerdrahten();
galerieVerdrahten();
// A long press is no question for a menu of the browser.
document.addEventListener('contextmenu', (e) => e.preventDefault());

// Add-ons that load after this one wait for the settings, too.
wennBereit(linkStarten);
