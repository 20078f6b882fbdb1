/*
 * Keeps the visitor's plan in one object, stand, and redraws the price page from it. Each control
 * changes stand first and then calls rechnen(), which works out the whole plan anew instead of
 * adjusting single figures. Where the module selection changes, moduleZeichnen() runs as well.
 */
import { element } from '../../seite/bau.ts';
import {
  BASIS_PREIS,
  BOXEN_MAX,
  BOXEN_MIN,
  eur,
  planRechnen,
  ZUSATZMODULE,
} from '../gemeinsam/daten.ts';
import { gewaehlteintraege, moduleintraege } from '../gemeinsam/preisliste.ts';
import { beiKlick, fuellen } from '../seite/schleife.ts';
import { schreiben, wahl, zeigen } from '../seite/stellen.ts';

const EVENTS = [4, 6, 10, 16];

/** The ready-made plans, in the order of their buttons. */
const VORGABEN: readonly { boxen: number; module: readonly string[] }[] = [
  { boxen: 1, module: ['galerie'] },
  { boxen: 3, module: ['foto-wall', 'galerie', 'gaestebuch', 'effekt-studio', 'vermietung'] },
  { boxen: 5, module: ZUSATZMODULE.map(({ id }) => id) },
  { boxen: 1, module: [] },
];

/**
 * These values repeat what the page shows on delivery, since loading ends without a direct call to
 * rechnen().
 */
const stand = { boxen: 1, module: {} as Record<string, boolean>, jaehrlich: false, events: 6 };

const mehrzahl = (zahl: number, einzahl: string, viele: string) =>
  zahl === 1 ? `1 ${einzahl}` : `${zahl} ${viele}`;

function rechnen() {
  const plan = planRechnen(stand);
  schreiben({
    boxen: String(plan.boxen),
    basisLabel: `${mehrzahl(plan.boxen, 'Box', 'Boxen')} × ${eur(BASIS_PREIS)}`,
    basisT: eur(plan.basis),
    summeT: eur(plan.summe),
    periodeT: stand.jaehrlich ? 'pro Jahr' : 'pro Monat',
    aktivT: `${plan.gewaehlt.length} von ${ZUSATZMODULE.length} aktiv`,
    eventsT: mehrzahl(plan.events, 'Event', 'Events'),
    jeEventT: eur(plan.jeEvent),
    sparenT: eur(plan.ersparnis),
    zahlHinweis: stand.jaehrlich
      ? 'Jährlich im Voraus — zwei Monate sind geschenkt.'
      : 'Monatlich kündbar, keine Mindestlaufzeit.',
  });
  // The saving is shown for yearly payment only, though its figure is written either way.
  zeigen('sparen', stand.jaehrlich);
  zeigen('keineModule', plan.gewaehlt.length === 0);
  fuellen('gewaehlt', gewaehlteintraege(plan.gewaehlt));
}

const moduleZeichnen = () => fuellen('module', moduleintraege(stand.module));

beiKlick('module', ({ id }, index) => {
  const name = String(id);
  // A module never clicked has no key yet; its undefined turns into true.
  stand.module[name] = !stand.module[name];
  moduleZeichnen();
  // The list has just been filled again, so the button is looked up afresh by position to keep the
  // keyboard focus there.
  document.querySelectorAll<HTMLElement>('.modul')[index]?.focus();
  rechnen();
});
wahl(['mON', 'jON'], (n) => {
  stand.jaehrlich = n === 1;
  rechnen();
});
wahl(
  EVENTS.map((zahl) => `e${zahl}`),
  (n) => {
    stand.events = EVENTS[n]!;
    rechnen();
  },
);
for (const [name, schritt] of [
  ['minus', -1],
  ['plus', 1],
] as const) {
  document.querySelector(`[data-vl-attr-class="${name}"]`)?.addEventListener('click', () => {
    // Clamps the count: a step past BOXEN_MIN or BOXEN_MAX leaves it at that limit.
    stand.boxen = Math.min(BOXEN_MAX, Math.max(BOXEN_MIN, stand.boxen + schritt));
    rechnen();
  });
}
element('vorgaben')
  .querySelectorAll('button')
  .forEach((knopf, n) => {
    knopf.addEventListener('click', () => {
      const { boxen, module } = VORGABEN[n]!;
      stand.boxen = boxen;
      // A new object drops earlier choices, so a plan replaces the selection and does not add to
      // it.
      stand.module = Object.fromEntries(module.map((id) => [id, true]));
      moduleZeichnen();
      rechnen();
    });
  });
moduleZeichnen();
