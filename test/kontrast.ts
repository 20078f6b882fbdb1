import type { Page } from 'playwright-core';

/**
 * Visible texts of a page that stand out too little from the colours behind them. The limit is
 * 4.5 : 1, and 7 : 1 inside what `weit` selects: texts that are read from two metres.
 * Pictures and gradients behind a text are not seen.
 */
export function schwacheTexte(seite: Page, weit = '.weit', wurzel = 'body'): Promise<string[]> {
  return seite.evaluate(
    ([weit, wurzel]) => {
      // A button that was just pressed still fades from one colour to the other.
      for (const lauf of document.getAnimations()) if (lauf instanceof CSSTransition) lauf.finish();

      type Farbe = [number, number, number, number];
      const flaeche = document.createElement('canvas').getContext('2d', {
        willReadFrequently: true,
      })!;
      const farbe = (css: string): Farbe => {
        flaeche.clearRect(0, 0, 1, 1);
        flaeche.fillStyle = css;
        flaeche.fillRect(0, 0, 1, 1);
        const [r = 0, g = 0, b = 0, a = 0] = flaeche.getImageData(0, 0, 1, 1).data;
        return [r, g, b, a / 255];
      };
      const ueber = (oben: Farbe, unten: Farbe): Farbe => {
        const mischen = (i: 0 | 1 | 2) => oben[i] * oben[3] + unten[i] * (1 - oben[3]);
        return [mischen(0), mischen(1), mischen(2), 1];
      };
      const hell = (f: Farbe) => {
        const kanal = (v: number) =>
          v / 255 <= 0.03928 ? v / 255 / 12.92 : ((v / 255 + 0.055) / 1.055) ** 2.4;
        return 0.2126 * kanal(f[0]) + 0.7152 * kanal(f[1]) + 0.0722 * kanal(f[2]);
      };
      const grund = (element: Element | null): Farbe => {
        if (!element) return [255, 255, 255, 1];
        const eigene = farbe(getComputedStyle(element).backgroundColor);
        return eigene[3] === 1 ? eigene : ueber(eigene, grund(element.parentElement));
      };

      const schwach: string[] = [];
      const texte = document.createTreeWalker(
        document.querySelector(wurzel)!,
        NodeFilter.SHOW_TEXT,
      );
      while (texte.nextNode()) {
        const text = texte.currentNode.textContent?.trim();
        const element = texte.currentNode.parentElement;
        if (!text || !element?.checkVisibility({ visibilityProperty: true })) continue;
        const hinten = grund(element);
        const vorn = ueber(farbe(getComputedStyle(element).color), hinten);
        const [a = 0, b = 0] = [hell(vorn), hell(hinten)].sort((x, y) => y - x);
        const verhaeltnis = (a + 0.05) / (b + 0.05);
        if (verhaeltnis < (element.closest(weit) ? 7 : 4.5)) {
          const optik = element.closest('[data-optik]')?.getAttribute('data-optik');
          schwach.push(`${optik}: "${text}" ${verhaeltnis.toFixed(2)}`);
        }
      }
      return schwach;
    },
    [weit, wurzel] as const,
  );
}
