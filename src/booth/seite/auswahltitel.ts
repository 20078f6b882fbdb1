/** The question above the choices is read to its end, also in English and in the operator's own words. */
import { istAktiv } from './schirme.ts';
import { anStation } from './stationen.ts';

const STUFEN = [1, 0.9, 0.8, 0.7, 0.6, 0.5, 0.4];

function einpassen(): void {
  if (!istAktiv('startScreen')) return;
  const titel = document.querySelector<HTMLElement>('#startScreen .titel')!;
  for (const stufe of STUFEN) {
    titel.style.setProperty('--passt', String(stufe));
    // Two small lines have the room of a large one.
    titel.style.setProperty('--mal', String(Math.floor(1 / stufe)));
    // Letters reach a little out of their lines; half a line more is one that nobody sees.
    const halbeZeile = Number.parseFloat(getComputedStyle(titel).fontSize) / 2;
    if (titel.scrollHeight - titel.clientHeight < halbeZeile) return;
  }
}

anStation('schirm', einpassen);
anStation('sprache', einpassen);
