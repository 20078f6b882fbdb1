import { hat } from '../../../gemeinsam/nachschlagen.ts';
import { type Lauf, stiftVon } from '../../../seite/leinwand.ts';
import { palette } from '../../../seite/palette.ts';
import { zierde } from '../../../seite/zierde.ts';
import type { CheeseArt } from '../../gemeinsam/kennungen.ts';
import type {} from '../../public/momente.ts';
import { figurenmaler, TINTE } from '../figurenmaler.ts';
import { type Buehne, leinwandAuf } from './buehne.ts';
import { type Cheese, type CountdownDesign, SYMBOLE } from './design.ts';
import { particleRunner, type Teilchenart, type Teilchenlauf } from './teilchen.ts';

/** The white flash of the shot. */
export function captureFlash(buehne: HTMLElement, sanft: boolean): void {
  const blitz = document.createElement('div');
  blitz.className = sanft ? 'tkc-capflash sanft' : 'tkc-capflash';
  buehne.append(blitz);
  setTimeout(() => blitz.remove(), 520);
}

/** The figure that is painted for the design's symbol; an occasion may bring one of its own. */
function symbolfigur({ symbol, motive, anlassFigur }: CountdownDesign): string | undefined {
  if (!symbol || symbol === 'lachen') {
    const erste = Array.isArray(motive) ? motive[0] : undefined;
    const imAnlass = anlassFigur || document.body.hasAttribute('data-welt');
    return (imAnlass && erste) || 'lachen';
  }
  return symbol !== 'ohne' && hat(SYMBOLE, symbol) ? symbol : undefined;
}

/**
 * Puts the design's symbol in the number's place, or the smile text when it has none.
 * Returns whether a symbol shows.
 */
export function symbolZeigen(
  { buehne, num }: Buehne,
  design: CountdownDesign,
  text: string,
): boolean {
  const zeichen = SYMBOLE[hat(SYMBOLE, design.symbol) ? design.symbol : 'lachen'];
  num.textContent = zeichen || text;
  num.classList.add(zeichen ? 'bild' : 'wort');
  if (!zeichen) return false;

  const figur = symbolfigur(design);
  const maler = figurenmaler();
  if (figur && maler) {
    zierde('symbol', () => {
      const p = Math.round(Number.parseFloat(getComputedStyle(num).fontSize)) || 240;
      const leinwand = document.createElement('canvas');
      leinwand.className = 'tkc-zeichen';
      leinwand.width = leinwand.height = 2 * p;
      leinwand.style.width = leinwand.style.height = `${p}px`;
      const { akzent } = palette(buehne);
      maler.zeichne(stiftVon(leinwand), figur, p, p, 1.8 * p, akzent, 0, TINTE);
      num.replaceChildren(leinwand);
    });
  }
  return true;
}

/** The number's jump into its symbol, and the hint's entry. */
export function sprung({ num, hint }: Buehne, art: Cheese): void {
  num.classList.add('cheese');
  if (art === 'ruhig' || art === 'blitz') num.classList.add(`cheese-${art}`);
  hint.classList.add('cheese-in');
}

/** A burst of the occasion's figures over the stage. */
function figurenStoss(buehne: HTMLElement, art: Cheese, motive: unknown) {
  const maler = figurenmaler();
  if (!maler || !Array.isArray(motive) || motive.length === 0) return undefined;
  if (art === 'ruhig' || art === 'feder') return undefined;
  const voran = { herzen: ['herz'], sterne: ['stern'], konfetti: [], blitz: [] }[art];
  const stoss = maler.stoss(leinwandAuf(buehne, 'tkc-figuren', 5), {
    motive: [...voran, ...motive],
    art: art === 'blitz' || art === 'sterne' ? 'knall' : 'fontaene',
  });
  buehne.dataset.figuren = String(stoss.zahl);
  return stoss;
}

const SALVE = {
  konfetti: 'confetti',
  blitz: 'ringe',
  herzen: 'herzen',
  sterne: 'sterne',
} as const satisfies Partial<Record<Cheese, Teilchenart>>;

export interface Feier {
  teile: Buehne;
  art: Cheese;
  design: CountdownDesign;
  /** The occasion's own celebration, in place of all others. */
  anlass: CheeseArt | undefined;
  /** The particles of the countdown's style, still flying. */
  eigene: Teilchenlauf | undefined;
}

/** Celebrates the picture; returns what is in motion now and how long it should be seen. */
export function celebrate({ teile: { buehne, fx }, art, design, anlass, eigene }: Feier): {
  laeufe: Lauf[];
  halten: number;
} {
  if (anlass) {
    const jubel = zierde(anlass, () => window.VelmarisMomente?.jubel(anlass, buehne));
    if (!jubel) return { laeufe: [], halten: 900 };
    buehne.dataset.cheese = anlass;
    return { laeufe: [jubel], halten: 1900 };
  }

  const stoss = zierde('figures', () => figurenStoss(buehne, art, design.motive));
  const laeufe: Lauf[] = stoss ? [stoss] : [];
  const getragen = (stoss?.zahl ?? 0) > 0;
  const halten = getragen ? 1500 : 900;
  if (art === 'feder' || art === 'ruhig' || (art === 'herzen' && getragen)) {
    return { laeufe, halten };
  }
  if (art === 'konfetti' && eigene) {
    eigene.burst();
    return { laeufe, halten };
  }
  eigene?.stop();
  zierde(art, () => {
    const salven = particleRunner(SALVE[art], fx);
    laeufe.push(salven);
    salven.burst();
    setTimeout(() => salven.burst(), 140);
  });
  return { laeufe, halten };
}
