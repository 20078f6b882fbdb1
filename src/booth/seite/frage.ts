/** Questions to the guest, over the result. */
import { bau, element } from '../../seite/bau.ts';

let wegraeumen: (() => void) | undefined;

/** Takes away a question that was left open. */
export const frageWeg = (): void => wegraeumen?.();

/** Puts a question over the result; there is no answer when the guest goes away in the middle. */
export function gastFragen<T>(
  aufbau: (antworten: (wert: T) => void) => readonly Node[],
): Promise<T | undefined> {
  frageWeg();
  return new Promise((fertig) => {
    const schliessen = (wert?: T) => {
      wegraeumen = undefined;
      frage.remove();
      fertig(wert);
    };
    wegraeumen = () => schliessen();
    const frage = bau(
      'div',
      { class: 'frage-schicht', role: 'alertdialog', 'aria-modal': 'true' },
      bau('div', { class: 'bogen' }, ...aufbau(schliessen)),
    );
    element('reviewScreen').append(frage);
    frage.querySelector('button')?.focus();
  });
}
