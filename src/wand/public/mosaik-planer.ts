/** Plans a photomosaic before the party, prints its board, and directs the wall while it fills. */
import { render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { laedt } from '../../cockpit/seite/flaechen.ts';
import { solangeSichtbar } from '../../cockpit/seite/frisch.ts';
import { element } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { grundVon } from '../../seite/netz.ts';
import { nurTafel, reiterVerbinden } from '../../seite/reiterleiste.ts';
import { leitung } from '../seite/leitung.ts';
import { felderVon, live } from '../seite/planer/live.ts';
import { belegung, bestand, laden, melden, planer, standLesen } from '../seite/planer/stand.ts';
import { tafel } from '../seite/planer/tafel.ts';
import { tafelMalen } from '../seite/planer/tafelbild.ts';
import { vorher } from '../seite/planer/vorher.ts';

HuelleCockpit({ titel: 'Mosaik planen', beiwerk: 'Photomosaik vor und während des Fests' });

const STAND_MS = 60_000;
const REITER = 'mpReiter';
const TEILE = ['rechner', 'tafel', 'live'];

/**
 * Null as long as the loading notice stands where the canvas will be.
 */
const leinwand = (id: string) => document.getElementById(id) as HTMLCanvasElement | null;

// Hung on the shared planner state, so that other modules can ask for a redraw without importing
// this page. The templates come first and the canvases after them, because rendering is what puts
// the canvases on the page.
planer.zeichnen = () => {
  const gelegt = belegung();
  const gelesen = planer.s !== null;
  render(vorher(), element('rechner'));
  // Nothing is said of a wall that was not read yet, and nothing of it saved.
  render(gelesen ? tafel() : laedt(), element('tafel'));
  render(gelesen ? live(gelegt) : laedt(), element('live'));
  const { gewaehlt, glueck, raster } = planer;
  tafelMalen(leinwand('tafelbild'), raster, glueck.felder);
  // The field on which the chosen photo sits, or null if none is chosen or it has no field yet.
  const stelle = felderVon(gelegt).get(gewaehlt) ?? null;
  tafelMalen(leinwand('livebild'), raster, glueck.felder, gelegt?.belegt, stelle);
};

const knoepfe = [...document.querySelectorAll<HTMLElement>('[data-reiter]')];
const zeigen = reiterVerbinden(
  knoepfe,
  (n) => {
    nurTafel(TEILE.map(element), n);
    planer.zeichnen();
  },
  (n) => textMerken(REITER, TEILE[n]!),
);
// An unknown or missing name gives -1, which becomes 0, the first tab; 'live' gives 2.
zeigen(Math.max(0, TEILE.indexOf(gemerkterText(REITER) ?? '')));

const { neuLesen } = leitung({
  rolle: 'mosaik-planer',
  async lesen() {
    // Noted before loading, since loading fills planer.s. Until one load succeeds every attempt
    // counts as the first, so a retry clears the error. Later reads leave the message line alone
    // and do not wipe what the operator was just told.
    const erstes = planer.s === null;
    try {
      await laden();
      if (erstes) melden('neutral', '');
    } catch (fehler) {
      if (erstes) melden('fehler', `Konnte nicht laden: ${grundVon(fehler)}`);
      // Passed on so that the connection learns of the failed read too.
      throw fehler;
    }
  },
  hoeren: {
    photo({ photo }) {
      if (bestand.neu(photo)) planer.zeichnen();
    },
    remove({ name }) {
      bestand.entfernen(name);
      planer.zeichnen();
    },
    mosaik: () => neuLesen(),
  },
});

// A failed round is dropped silently; the picture stays as it was until the next one.
solangeSichtbar(STAND_MS, () => standLesen().then(planer.zeichnen, () => {}));
window.addEventListener('resize', () => planer.zeichnen());
