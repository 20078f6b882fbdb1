import { alsKennung } from '../../gemeinsam/pruefen.ts';
import { bau } from '../../seite/bau.ts';
import type { Hilfeartikel } from '../../vertrieb/gemeinsam/hilfe.ts';

let geladen: Promise<Hilfeartikel[]> | undefined;

/** All help articles; none where this box has no help. */
export function hilfeartikel(): Promise<Hilfeartikel[]> {
  geladen ??= new Promise((fertig) => {
    const melden = () => fertig((window.vlHilfe ?? []).flatMap(({ artikel }) => artikel));
    if (window.vlHilfe) return melden();
    const skript = bau('script', { src: '/vl/hilfe-inhalt.js' });
    skript.addEventListener('load', melden);
    skript.addEventListener('error', melden);
    document.head.append(skript);
  });
  return geladen;
}

/** Up to two articles that share words with a description; a word in the question counts twice. */
export function passende(artikel: readonly Hilfeartikel[], beschreibung: string): Hilfeartikel[] {
  const worte = alsKennung(beschreibung)
    .split('-')
    .filter((wort) => wort.length > 3);
  const punkte = ({ q, a }: Hilfeartikel) => {
    const [frage, alles] = [alsKennung(q), alsKennung(`${q} ${a}`)];
    return worte
      .filter((wort) => alles.includes(wort))
      .reduce((summe, wort) => summe + (frage.includes(wort) ? 2 : 1), 0);
  };
  return artikel
    .map((eintrag) => ({ eintrag, zahl: punkte(eintrag) }))
    .filter(({ zahl }) => zahl > 1)
    .sort((x, y) => y.zahl - x.zahl)
    .slice(0, 2)
    .map(({ eintrag }) => eintrag);
}
