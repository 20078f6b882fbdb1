import { boxStarten, browserStarten, type Melden, seitenzeit } from './hilfen.ts';

const DAUER_MS = 5000;

/** Runs in the page: takes away every card that nobody sees. */
function nurSichtbare() {
  for (const karte of document.querySelectorAll('.regal > li')) {
    if (karte.getBoundingClientRect().top >= innerHeight) karte.remove();
  }
}

/** Somebody looks for a countdown: the dozens out of view cost nothing. */
export default async function (melden: Melden) {
  const box = await boxStarten();
  const browser = await browserStarten();
  const rechenzeit = await seitenzeit(browser);
  const seite = await browser.newPage({ viewport: { width: 1440, height: 900 } });
  const messen = async () => {
    const vorher = await rechenzeit();
    await seite.waitForTimeout(DAUER_MS);
    return (await rechenzeit()) - vorher;
  };
  const laeufe: number[] = [];
  for (let i = 0; i < 3; i++) {
    await seite.goto(`http://127.0.0.1:${box.port}/library.html`);
    await seite.waitForSelector('.vorschau > *');
    await seite.waitForTimeout(1000);
    const alle = await messen();
    await seite.evaluate(nurSichtbare);
    laeufe.push(alle / (await messen()));
  }
  // Other work on the machine only ever makes one of the two look worse.
  melden('Library with all countdowns / those on the screen alone', Math.min(...laeufe), 1.15);
  await browser.close();
  await box.ende();
}
