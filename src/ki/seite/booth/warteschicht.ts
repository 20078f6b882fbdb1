/** While the service paints, the guest sees the photo being painted over, and may take the code along. */
import { loadImageAsync } from '../../../booth/seite/leinwand.ts';
import { satz } from '../../../booth/seite/texte.ts';
import { bau, element } from '../../../seite/bau.ts';
import type { Lauf } from '../../../seite/leinwand.ts';
import { qrBild } from '../../../seite/qr.ts';
import { zierde } from '../../../seite/zierde.ts';
import { uebermalen } from './pinsel.ts';

export interface Warteschicht {
  sekunden(zahl: number): void;
  /** Leads a phone to the portrait, now or when it is done. */
  code(link: string): void;
  weg(): void;
}

export function warteschicht(foto: string): Warteschicht {
  const schicht = element('kiWarten');
  const tafel = schicht.querySelector('.ki-tafel')!;
  const leinwand = bau('canvas');
  const zeit = bau('time', { 'aria-hidden': 'true' });
  const code = bau('div', { class: 'ki-code' });
  // A guest who has gone may have left a painting behind.
  for (const teil of schicht.querySelectorAll('canvas, time, .ki-code')) teil.remove();
  schicht.prepend(leinwand);
  tafel.append(zeit, code);
  schicht.hidden = false;

  let malt: Lauf | undefined;
  zierde('Malen', async () => {
    const bild = await loadImageAsync(foto);
    if (bild && leinwand.isConnected) malt = uebermalen(leinwand, bild);
  });

  return {
    sekunden(zahl) {
      zeit.textContent = `${zahl} s`;
    },
    code(link) {
      const text = 'Nicht warten? Scan den Code, dein KI-Porträt kommt aufs Handy.';
      code.replaceChildren(
        bau('img', { src: qrBild(link, 320), alt: 'QR-Code', width: 140, height: 140 }),
        satz(text, bau('p')),
      );
    },
    weg() {
      malt?.stop();
      if (!leinwand.isConnected) return;
      for (const teil of [leinwand, zeit, code]) teil.remove();
      schicht.hidden = true;
    },
  };
}
