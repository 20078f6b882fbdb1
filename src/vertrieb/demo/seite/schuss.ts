/** A round at the demo's booth: countdown, developing, the picture, its print and its tile. */
import type {} from '../../../animationen/public/countdowns.ts';
import type {} from '../../../animationen/public/konfetti.ts';
import { element } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { stiftVon } from '../../../seite/leinwand.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { karteMalen } from './beispielfoto.ts';
import { gesicht, type Wand } from './wand.ts';

const OHNE_COUNTDOWN_MS = 800;
const ENTWICKELN_MS = 1300;
const ZEIGEN_MS = 1600;

export function booth({ addTile, zahl }: Wand, renderPrint: () => void): void {
  const shutter = element<HTMLButtonElement>('shutter');
  const [liveHint, cdStage, flash, printout] = [
    element('liveHint'),
    element('cdStage'),
    element('flash'),
    element('printout'),
  ];
  const cdSel = element<HTMLSelectElement>('cdSel');
  const resultCv = element<HTMLCanvasElement>('resultCv');

  // Resolves when the picture may appear. Without the countdown library a plain pause of 800 ms
  // takes its place.
  async function herunterzaehlen(): Promise<void> {
    const countdowns = window.VelmarisCountdowns;
    if (!countdowns) {
      await warten(OHNE_COUNTDOWN_MS);
      return;
    }
    await countdowns.play(cdStage, { style: cdSel.value, from: 3, hint: '' });
    // A library without `wait` has no developing stage, so the picture follows straight after the
    // count.
    if (!countdowns.wait) return;
    const anzeige = countdowns.wait(cdStage, {
      message: 'Dein Foto wird entwickelt',
      sub: 'Gleich fertig',
    });
    await warten(ENTWICKELN_MS);
    // `done` reports back through a callback; wrapped in a promise, it holds the reveal until that
    // call comes.
    await new Promise<void>((fertig) => anzeige.done(fertig));
  }

  function reveal(): void {
    neuStarten(flash, 'go');
    // Both are read once and before `addTile`, which raises the count: with ten photos the index
    // is 10 here and 11 afterwards. The large picture and its tile thus share label and number.
    const [index, label] = [zahl(), gesicht()];
    karteMalen(stiftVon(resultCv), label, index, 150);
    resultCv.classList.add('show');
    addTile(label, index, true);
    renderPrint();
    printout.hidden = false;
    window.VelmarisConfetti?.fromEl(resultCv, { count: 60 });
  }

  async function shoot(): Promise<void> {
    // The disabled button doubles as the lock of a round: it is set before the first `await` and
    // released only after the picture has been shown.
    if (shutter.disabled) return;
    shutter.disabled = true;
    liveHint.hidden = true;
    cdStage.replaceChildren();
    // What cannot be shown is left out: the picture comes all the same.
    await herunterzaehlen().catch(console.warn);
    // Clears what the countdown left on the stage, also when it broke off halfway.
    cdStage.replaceChildren();
    reveal();
    await warten(ZEIGEN_MS);
    resultCv.classList.remove('show');
    liveHint.hidden = false;
    shutter.disabled = false;
  }
  shutter.addEventListener('click', shoot);
}
