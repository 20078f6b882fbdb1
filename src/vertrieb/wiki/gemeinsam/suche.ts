/** The search of the help wiki: every keystroke is tried on all articles. */

/** What the search reads of an article, folded once. */
export interface Suchbar {
  /** The title. */
  _t: string;
  /** Teaser and text. */
  _x: string;
}

const UMLAUTE: Record<string, string> = { ä: 'ae', ö: 'oe', ü: 'ue', ß: 'ss' };

/** Folds a text so that "Grüße", "GRÜSSE" and "gruesse" are the same word. */
export const norm = (text: string | undefined): string =>
  (text ?? '')
    .toLowerCase()
    .replace(/[äöüß]/g, (zeichen) => UMLAUTE[zeichen]!)
    .replace(/[^a-z0-9€]+/g, ' ');

export const worte = (text: string): string[] => norm(text).split(' ').filter(Boolean);

/** People ask in sentences. These words stand in every article, or in none by chance. */
const KLEINE = new Set(
  worte(`warum wieso weshalb wie was wo wann wer ich du er sie es wir man mir mich mein meine
    der die das den dem ein eine einen einem einer und oder nicht kein keine keinen mehr
    ist sind wird werden kann darf muss soll geht gibt habe hat
    am an auf aus bei für im in mit nach um von vom zu zum zur`),
);

/** A shorter word is near to too many others. */
const VERTIPPT_AB = 6;

/** Finds a word with one letter wrong, missing, too many or swapped with its neighbour. */
function vertippt(wort: string): RegExp {
  const formen = new Set<string>();
  for (let i = 0; i < wort.length; i++) {
    const [davor, danach] = [wort.slice(0, i), wort.slice(i + 1)];
    formen
      .add(davor + danach)
      .add(`${davor}[a-z]${danach}`)
      .add(`${davor}[a-z]${wort.slice(i)}`);
    formen.add(davor + danach.charAt(0) + wort.charAt(i) + danach.slice(1));
  }
  return new RegExp([...formen].join('|'));
}

/**
 * The articles that hold every word of the search but the small ones, each anywhere in title, teaser or
 * text. Only when none does are long words taken as mistyped.
 */
export function treffer<A extends Suchbar>(artikel: readonly A[], suche: string): readonly A[] {
  const alle = worte(suche);
  const grosse = alle.filter((wort) => !KLEINE.has(wort));
  const gesucht = grosse.length > 0 ? grosse : alle;
  const mit = (passt: (wort: string) => (text: string) => boolean) => {
    const proben = gesucht.map(passt);
    return artikel.filter(({ _t, _x }) => proben.every((probe) => probe(_t) || probe(_x)));
  };
  const genau = mit((wort) => (text) => text.includes(wort));
  if (genau.length > 0 || !gesucht.some((wort) => wort.length >= VERTIPPT_AB)) return genau;
  return mit((wort) => {
    if (wort.length < VERTIPPT_AB) return (text) => text.includes(wort);
    const muster = vertippt(wort);
    return (text) => muster.test(text);
  });
}
