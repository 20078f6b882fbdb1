/** Countdowns that end in the moment of the picture, and the wait after it. */
import { enthaelt } from '../../gemeinsam/nachschlagen.ts';
import type { Lauf } from '../../seite/leinwand.ts';
import { neuStarten, zierde } from '../../seite/zierde.ts';
import { build, moebelStarten } from '../seite/countdown/buehne.ts';
import { captureFlash, celebrate, sprung, symbolZeigen } from '../seite/countdown/cheese.ts';
import { CHEESE, type CountdownDesign, designAnlegen } from '../seite/countdown/design.ts';
import { ideeLauf } from '../seite/countdown/ideen.ts';
import { IDEEN, PARTICLE, STYLES, type Stil, TICK_ANIM } from '../seite/countdown/stile.ts';
import { particleRunner } from '../seite/countdown/teilchen.ts';
import { wait } from '../seite/countdown/warten.ts';
import type {} from './momente.ts';

export interface Optionen {
  /** One of `list`; `ring` when it is not. */
  style?: string;
  /** Seconds, 1 to 10; 3 when none are given. */
  from?: number;
  /** The line below the number. */
  hint?: string;
  smileText?: string;
  /** Called with each number as it shows. */
  onTick?: (n: number) => void;
  /** Called once, at the moment of the picture. */
  onCheese?: () => void;
  /** `false` where a real photo follows: it has the only flash, and nobody relaxes before it. */
  blitz?: boolean;
  design?: CountdownDesign;
  /** Ends it at once, wherever it is, and leaves the last picture. */
  signal?: AbortSignal;
}

/** What one countdown shows. The count runs on without it. */
interface Schau {
  setNum(n: number): void;
  /** The number turns into the smile; returns how many milliseconds that should be seen. */
  cheese(): number;
  ende(): void;
}

function schau(container: HTMLElement, von: number, optionen: Optionen): Schau {
  const { blitz = true, design = {} } = optionen;
  const style = STYLES.find(({ id }) => id === optionen.style)?.id ?? 'ring';
  const teile = build(container, style);
  const { buehne, fx, num, hint } = teile;
  designAnlegen(buehne, design);

  const anlass = window.VelmarisMomente?.cheese.find((id) => id === design.cheese);
  const art = anlass ? 'feder' : enthaelt(CHEESE, design.cheese) ? design.cheese : 'konfetti';
  const hintergrund = zierde(style, () =>
    enthaelt(IDEEN, style)
      ? ideeLauf(style, buehne, von, design.motive)
      : window.VelmarisMomente?.countdown(style, buehne, von),
  );
  const eigene = enthaelt(PARTICLE, style)
    ? zierde(style, () => particleRunner(style, fx, blitz))
    : undefined;
  hint.textContent = optionen.hint ?? '';
  moebelStarten(buehne, von);

  const tick = TICK_ANIM[style];
  const punkte = [...buehne.querySelectorAll('.tkc-dot')];
  let feier: Lauf[] = [];

  return {
    setNum(n) {
      num.textContent = String(n);
      if (tick) neuStarten(num, `tkc-anim-${tick}`);
      const hell = Math.round((1 - (n - 1) / von) * punkte.length);
      for (const [i, punkt] of punkte.entries()) punkt.classList.toggle('on', i < hell);
      zierde(style, () => eigene?.burst());
      zierde(style, () => hintergrund?.tick(n));
    },
    cheese() {
      zierde(style, () => hintergrund?.stop());
      if (blitz) captureFlash(buehne, art === 'ruhig');
      const text = optionen.smileText || 'Lächeln!';
      const mitSymbol = symbolZeigen(teile, design, text);
      buehne.dataset.cheese = art;
      hint.textContent = mitSymbol ? text : '';
      sprung(teile, art);
      const { laeufe, halten } = celebrate({ teile, art, design, anlass, eigene });
      feier = laeufe;
      return halten;
    },
    ende() {
      for (const lauf of [hintergrund, eigene, ...feier]) zierde(style, () => lauf?.stop());
    },
  };
}

/**
 * Counts down in a positioned container and celebrates the picture. Completes when all is over and
 * never fails: whatever cannot be shown is left out.
 */
function play(container: HTMLElement, optionen: Optionen = {}): Promise<void> {
  const von = Math.min(10, Math.max(1, Math.round(Number(optionen.from) || 3)));
  const bild = zierde('countdown', () => schau(container, von, optionen));
  const zeigen = (n: number) => {
    zierde('number', () => bild?.setNum(n));
    zierde('onTick', () => optionen.onTick?.(n));
  };
  return new Promise((fertig) => {
    let rest = von;
    const aufhoeren = () => {
      clearInterval(uhr);
      bild?.ende();
      fertig();
    };
    zeigen(rest);
    const uhr = setInterval(() => {
      rest -= 1;
      if (rest > 0) {
        zeigen(rest);
        return;
      }
      clearInterval(uhr);
      const halten = zierde('cheese', () => bild?.cheese()) ?? 900;
      zierde('onCheese', () => optionen.onCheese?.());
      setTimeout(aufhoeren, halten);
    }, 1000);
    optionen.signal?.addEventListener('abort', aufhoeren, { once: true });
  });
}

const countdowns = {
  /** All styles, in the order in which they are offered. */
  list: (): Stil[] => STYLES.map((stil) => ({ ...stil })),
  play,
  wait,
};
export type Countdowns = typeof countdowns;

declare global {
  interface Window {
    VelmarisCountdowns?: Countdowns;
  }
}
window.VelmarisCountdowns = countdowns;
