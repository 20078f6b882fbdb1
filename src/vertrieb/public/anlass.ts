/*
 * Fills the occasion page's empty shell in the browser with anlassansicht.
 */
import { anlassansicht } from '../gemeinsam/anlassseite.ts';
import { schabloneFuellen } from '../seite/schablone.ts';

schabloneFuellen(anlassansicht);
