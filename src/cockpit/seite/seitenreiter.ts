import { alsKennung } from '../../gemeinsam/pruefen.ts';
import { bau } from '../../seite/bau.ts';
import { reiterGemerkt, reiterMerken, reiterVerbinden } from '../../seite/reiterleiste.ts';

export interface ReiterOptionen {
  wurzel: HTMLElement;
  /** Which of the container's children are section headings. */
  kopf: string;
  /** Tab names that differ from their heading. */
  namen?: Record<string, string>;
  /** Where the bar goes; else before the first heading. */
  vorEl?: Element;
  beschriftung?: string;
  beiWechsel?: (id: string) => void;
}

export interface Teil {
  name: string;
  id: string;
  knoten: HTMLElement[];
}

function teileFinden({ wurzel, kopf, namen = {} }: ReiterOptionen): Teil[] {
  const teile: Teil[] = [];
  for (const kind of wurzel.children) {
    if (!(kind instanceof HTMLElement)) continue;
    if (kind.matches(kopf)) {
      const roh = ((kind.querySelector('h2, h3') ?? kind).textContent ?? '').trim();
      const name = namen[roh] ?? roh;
      teile.push({ name, id: alsKennung(name), knoten: [kind] });
    } else {
      teile.at(-1)?.knoten.push(kind);
    }
  }
  return teile;
}

/**
 * Tabs for the sections of a console page, each with an address of its own. What stands before the
 * first heading stays in sight. A page with fewer than two sections stays as it is.
 */
export function reiter(optionen: ReiterOptionen) {
  const teile = teileFinden(optionen);
  const [erster] = teile;
  if (!erster || teile.length < 2) return null;

  const knoepfe = teile.map(({ name, id }) =>
    bau(
      'button',
      { type: 'button', role: 'tab', id: `reiterknopf-${id}`, 'aria-controls': `reiter-${id}` },
      name,
    ),
  );
  const leiste = bau(
    'div',
    {
      class: 'reiter k-reiterleiste',
      role: 'tablist',
      'aria-label': optionen.beschriftung ?? 'Bereiche dieser Seite',
    },
    ...knoepfe,
  );

  const merken = (n: number) => {
    const id = teile[n]?.id ?? '';
    reiterMerken(id);
    history.replaceState(history.state, '', `#reiter-${id}`);
  };
  const zeigen = reiterVerbinden(
    knoepfe,
    (n) => {
      const jetzt = teile[n] ?? erster;
      for (const teil of teile) {
        for (const knoten of teil.knoten) {
          knoten.hidden = teil !== jetzt;
          knoten.classList.toggle('k-reiter-neu', teil === jetzt);
        }
      }
      optionen.beiWechsel?.(jetzt.id);
    },
    merken,
  );
  const stelle = (id: string | null) => teile.findIndex((t) => t.id === id);

  for (const { id, knoten } of teile) {
    const kopf = knoten[0];
    kopf?.classList.add('k-reiter-kopf');
    if (kopf && !kopf.id) kopf.id = `reiter-${id}`;
  }
  (optionen.vorEl ?? erster.knoten[0])?.before(leiste);

  const ausAdresse = stelle(location.hash.replace(/^#reiter-/, ''));
  zeigen(Math.max(0, ausAdresse >= 0 ? ausAdresse : stelle(reiterGemerkt())));

  return {
    teile,
    zeigen(id: string) {
      const n = stelle(id);
      if (n < 0) return;
      merken(n);
      zeigen(n);
    },
  };
}
