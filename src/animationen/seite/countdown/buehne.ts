import { stilEinmal } from '../../../seite/zierde.ts';
import type { CountdownStil } from '../../gemeinsam/kennungen.ts';
import stil from './countdown.css' with { type: 'text' };

export interface Buehne {
  buehne: HTMLElement;
  fx: HTMLCanvasElement;
  num: HTMLElement;
  hint: HTMLElement;
}

const UMFANG = 2 * Math.PI * 45;

/** What a style puts around its number. */
const MOEBEL: Partial<Record<CountdownStil, string>> = {
  ring: `<svg viewBox="0 0 100 100"><circle class="bg" cx="50" cy="50" r="45"/><circle class="fg" cx="50" cy="50" r="45" stroke-dasharray="${UMFANG}" stroke-dashoffset="0"/></svg>`,
  neon: '<div class="tkc-leuchtring"></div><div class="tkc-leuchtring"></div>',
  bar: '<div class="tkc-track"><div class="tkc-fill"></div></div>',
  dots: Array.from({ length: 12 }, (_, i) => {
    const winkel = ((i * 30 - 90) * Math.PI) / 180;
    const abstand = (anteil: number) => `calc(50% + ${(28 * anteil).toFixed(3)}cqh)`;
    return `<i class="tkc-dot" style="left:${abstand(Math.cos(winkel))};top:${abstand(Math.sin(winkel))}"></i>`;
  }).join(''),
};

/** Fills a container with the stage of one countdown; whatever it held is gone. */
export function build(container: HTMLElement, style: CountdownStil): Buehne {
  stylesheet();
  const buehne = document.createElement('div');
  buehne.className = `tkc-stage tkc-${style}`;
  buehne.innerHTML = `<canvas class="tkc-fx"></canvas>${MOEBEL[style] ?? ''}<div class="tkc-num"></div><div class="tkc-hint"></div>`;
  container.replaceChildren(buehne);
  const teil = <T extends Element>(klasse: string) => buehne.querySelector<T>(`.${klasse}`) as T;
  return { buehne, fx: teil('tkc-fx'), num: teil('tkc-num'), hint: teil('tkc-hint') };
}

export const stylesheet = (): void => stilEinmal('tkc-css', stil);

/** Lets what surrounds the number run out over the whole count. */
export function moebelStarten(buehne: HTMLElement, sekunden: number): void {
  const dauer = { duration: sekunden * 1000, fill: 'forwards' } as const;
  buehne.querySelector('.fg')?.animate({ strokeDashoffset: ['0', String(UMFANG)] }, dauer);
  buehne.querySelector('.tkc-fill')?.animate({ width: ['100%', '0%'] }, dauer);
}

/** Lays another canvas over the stage: at level 1 behind the number, higher ones in front. */
export function leinwandAuf(buehne: HTMLElement, klasse: string, ebene: number): HTMLCanvasElement {
  const leinwand = document.createElement('canvas');
  leinwand.className = `tkc-fx ${klasse}`;
  leinwand.style.zIndex = String(ebene);
  if (ebene <= 2) buehne.prepend(leinwand);
  else buehne.append(leinwand);
  return leinwand;
}
