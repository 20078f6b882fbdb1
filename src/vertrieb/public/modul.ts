/*
 * Fills the template first, then looks for the demo's place and starts the camera if found.
 */
import { DEMOPLATZ, modulansicht } from '../gemeinsam/modulseite.ts';
import { demoEinwegkamera } from '../seite/einwegdemo.ts';
import { schabloneFuellen } from '../seite/schablone.ts';

schabloneFuellen(modulansicht);
const platz = document.getElementById(DEMOPLATZ);
if (platz) demoEinwegkamera(platz);
