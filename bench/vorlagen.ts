/*
 * Measures how fast the templates page shows its first painted sheet when 500 designs are stored,
 * and whether scrolling ever shows an empty place or paints a sheet twice. The designs are written
 * into a temporary data folder before the box starts on it. For each tab, five timed loads are set
 * against five loads of a page without data, and the ratio is reported. The scrolling check then
 * runs inside the page that the last timed load left open, so it has to come after the loads.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { aufloesen } from '../src/vorlagen/gemeinsam/katalog.ts';
import { bibliothek } from '../src/vorlagen/seite/bibliothek/bibliothek.ts';
import { boxStarten, browserStarten, type Melden, mitte, tempordner } from './hilfen.ts';

const VORLAGEN = 500;
/** Opening the templates page with designs on it, against opening an operator page without data. */
const OEFFNEN = 4;
/** The two tabs of the page, and the first painted sheet of each. */
const REITER = {
  library: ['#bibliothek', '.entwurf canvas[width]'],
  box: ['', '.boxvorlage canvas[width]'],
} as const;

/**
 * Goes round the library's templates until there are 500. The id stands after the spread, so it
 * replaces the one of the template and repeats stay distinct, from tpl_0 to tpl_499.
 */
function vorrat(): object[] {
  const { vorlagen } = bibliothek();
  return Array.from({ length: VORLAGEN }, (_, i) => ({
    ...aufloesen(vorlagen[i % vorlagen.length]!),
    id: `tpl_${i}`,
  }));
}

/** Runs in the page: how often a design came into sight before it was painted. */
async function blaettern() {
  let luecken = 0;
  // Kept so that the counting wrapper can still paint, and so that it can be put back at the end.
  const malen = CanvasRenderingContext2D.prototype.drawImage;
  const gemalt = new Map<HTMLCanvasElement, number>();
  CanvasRenderingContext2D.prototype.drawImage = function (...was: unknown[]) {
    // Drawing on a canvas outside the document is not counted as painting a sheet.
    if (this.canvas.isConnected) gemalt.set(this.canvas, (gemalt.get(this.canvas) ?? 0) + 1);
    return malen.apply(this, was as never);
  };
  // Ends after 30 frames in a row without movement. Any movement sets the count back to 0, so a
  // list that grows after a click on the button for more is followed to its new end.
  for (let leer = 0; leer < 30; ) {
    const vorher = scrollY;
    scrollBy(0, 60);
    document.querySelector<HTMLElement>('[role=tabpanel]:not([hidden]) .entwuerfe-mehr')?.click();
    await new Promise(requestAnimationFrame);
    leer = scrollY === vorher ? leer + 1 : 0;
    // A canvas without a width attribute counts as unpainted. It is counted anew in each frame, so
    // one empty place in sight for three frames adds three.
    for (const canvas of document.querySelectorAll('[role=tabpanel] canvas:not([width])')) {
      const { top, bottom } = canvas.getBoundingClientRect();
      if (top < innerHeight && bottom > 0) luecken++;
    }
  }
  CanvasRenderingContext2D.prototype.drawImage = malen;
  return { luecken, gemalt: gemalt.size, oefter: [...gemalt.values()].filter((n) => n > 1).length };
}

/** A box with 500 templates: the designs are there at once, and each is painted a single time. */
export default async function (melden: Melden) {
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  writeFileSync(join(daten, 'config', 'templates.json'), JSON.stringify(vorrat()));
  const box = await boxStarten(daten);
  const browser = await browserStarten();
  const seite = await browser.newPage({ viewport: { width: 1440, height: 900 } });
  const dauer = async (pfad: string, da: string) => {
    // The earlier page is left before the clock starts.
    await seite.goto('about:blank');
    const beginn = performance.now();
    // With 'commit' the call returns as soon as the document starts to load, so the selector below
    // decides when the time ends.
    await seite.goto(`http://127.0.0.1:${box.port}${pfad}`, { waitUntil: 'commit' });
    await seite.waitForSelector(da);
    return performance.now() - beginn;
  };
  for (const [name, [anker, blatt]] of Object.entries(REITER)) {
    const leer: number[] = [];
    const voll: number[] = [];
    // The two pages take turns, so a slow spell of the machine falls on both.
    for (let i = 0; i < 5; i++) {
      leer.push(await dauer('/muster/bausteine.html', '.bildfeld'));
      voll.push(await dauer(`/druck-vorlagen.html${anker}`, blatt));
    }
    const [ohne, mit] = [mitte(leer), mitte(voll)];
    melden(
      `First sheet of the ${name} after ${Math.round(mit)} ms / an operator page without data`,
      mit / ohne,
      OEFFNEN,
    );
    const { luecken, gemalt, oefter } = await seite.evaluate(blaettern);
    melden(`Sheets painted again, of ${gemalt}`, oefter, 0);
    melden('Places seen before their sheet was painted, in all frames', luecken, 0);
  }
  await browser.close();
  await box.ende();
}
