import { begleiten } from '../../booth/seite/willkommen.ts';
import { NAMEN } from '../gemeinsam/anlass-namen.ts';
import { lockrufJetzt } from '../seite/willkommen/lockruf.ts';
import { start } from '../seite/willkommen/szene.ts';
import { passen } from '../seite/willkommen/titel.ts';

/** What moves and calls on the waiting booth, for pages and add-ons that reach it from outside. */
const willkommen = { szenen: Object.keys(NAMEN.szene), start, passen, lockrufJetzt };

declare global {
  interface Window {
    VelmarisWillkommen?: typeof willkommen;
  }
}
window.VelmarisWillkommen = willkommen;

const startbild = document.getElementById('attractScreen');
if (startbild) begleiten(startbild);
