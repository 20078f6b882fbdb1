import { boxStarten, browserStarten, type Melden, mitte } from './hilfen.ts';

/** A letter typed is answered before the next picture of the screen. */
const BILD_MS = 1000 / 60;

/** Runs in the page: how long each keystroke holds it, until the list is drawn and laid out. */
function tippen(wort: string): number {
  const suche = document.querySelector<HTMLInputElement>('#wbSuche')!;
  const liste = document.querySelector('#wbListe')!;
  const zeiten: number[] = [];
  for (let n = 0; n <= wort.length; n++) {
    suche.value = wort.slice(0, n);
    const beginn = performance.now();
    suche.dispatchEvent(new Event('input'));
    liste.getBoundingClientRect();
    zeiten.push(performance.now() - beginn);
  }
  return Math.max(...zeiten);
}

/** Somebody searches the help wiki while guests wait. */
export default async function (melden: Melden) {
  const box = await boxStarten();
  const browser = await browserStarten();
  const seite = await browser.newPage({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`http://127.0.0.1:${box.port}/wiki.html`);
  await seite.waitForSelector('#wbListe a');
  for (const [was, wort] of [
    ['Slowest letter of a search in the wiki / one frame', 'Papierstau'],
    ['The same with a mistyped word', 'Papirstau Drukcer'],
  ] as const) {
    const laeufe: number[] = [];
    for (let i = 0; i < 15; i++) laeufe.push(await seite.evaluate(tippen, wort));
    melden(was, mitte(laeufe) / BILD_MS, 1);
  }
  await browser.close();
  await box.ende();
}
