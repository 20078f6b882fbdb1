/*
 * Calls blaetterAuslegen once, as soon as the module is loaded.
 */
import { blaetterAuslegen } from '../seite/druckblaetter.ts';

blaetterAuslegen();
