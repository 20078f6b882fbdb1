import { alsSatz, istSatz } from '../../gemeinsam/pruefen.ts';
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import { lesen } from '../../seite/netz.ts';

/** What of these settings stands otherwise there, or not at all. */
export function abweichend(dort: unknown, werte: object): object {
  const teile = Object.entries(werte).flatMap(([feld, wert]) => {
    const steht = alsSatz(dort)[feld];
    if (!istSatz(wert)) return inhaltGleich(steht, wert) ? [] : [[feld, wert]];
    const teil = abweichend(steht, wert);
    return Object.keys(teil).length > 0 ? [[feld, teil]] : [];
  });
  return Object.fromEntries(teile);
}

/** Whether walls go by what was just saved: a running event may bring values of its own. */
export async function giltJetzt(gespeichert: object): Promise<boolean> {
  // Saved it is, also when nobody answers this question.
  const jetzt = await lesen('/api/settings').catch(() => gespeichert);
  return Object.keys(abweichend(jetzt, gespeichert)).length === 0;
}
