import { vereint } from '../src/gemeinsam/vergleich.ts';
import { fotoname, type Melden, mitte } from './hilfen.ts';

function dauer(tun: () => void): number {
  const beginn = performance.now();
  tun();
  return performance.now() - beginn;
}

/** Each tap on a picture brings the choice together with that of another window, while the page stands still. */
export default function (melden: Melden) {
  const vorher = Array.from({ length: 3000 }, (_, i) => fotoname(i));
  const [hier, dort] = [vorher.slice(1), vorher.slice(0, -1)];
  const laeufe = Array.from({ length: 15 }, () => {
    const bloss = dauer(() => {
      for (const liste of [hier, vorher, dort]) new Set(liste.map((name) => JSON.stringify(name)));
    });
    return dauer(() => vereint(hier, vorher, dort)) / bloss;
  });
  melden('3,000 pictures chosen in two windows / three sets of names', mitte(laeufe), 10);
}
