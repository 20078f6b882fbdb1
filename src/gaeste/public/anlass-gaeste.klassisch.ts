/**
 * Lays the world of the running occasion over the look of a guest page, as the booth does. Load it
 * as a classic script right after `/optik.js`: the world then stands before anything is painted.
 */
import { familie } from '../../anlaesse/gemeinsam/welt-schriften.ts';
import { amBody, wennBereit } from '../../seite/bereit.ts';
import { gemerkt, merken } from '../../seite/gemerkt.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import type { Welt } from '../gemeinsam/aussehen.ts';
import { type EigeneOptik, WELT_PLAETZE } from '../gemeinsam/optiken.ts';
import { derFeier } from '../seite/eventseite.ts';
import { dauerndFragen, mitgebrachtesAussehen } from '../seite/optik.ts';
import type {} from './optik.klassisch.ts';

const MUSTER = '--vl-welt-muster';
const GEMERKT = 'vl-welt';

const STIL = `
  body[data-welt] { isolation: isolate; }
  body[data-welt]::before { content: ""; position: fixed; inset: 0; z-index: -1;
    pointer-events: none; background: var(${MUSTER}); opacity: 0.08; }
  body[data-welt][data-grund="hell"]::before { opacity: 0.12; }
  /* Handwriting has hardly a gap between its words. */
  body[data-welt] :is(h1, .titel) { word-spacing: 0.2em; }
  @media print { body[data-welt]::before { display: none; } }`;

/** The world that the page wears. */
let welt: Welt | null = null;
/** The light ground was marked here, and not by the look. */
let grundMarkiert = false;

function schriftAnlegen(schrift = ''): void {
  if (!/^[a-z]+$/.test(schrift)) return;
  const quelle = `url("/schrift/welten/${schrift}.woff2") format("woff2")`;
  stilEinmal(
    `vlSchrift-${schrift}`,
    `@font-face { font-family: "${familie(schrift)}"; src: ${quelle}; font-display: swap; }`,
  );
}

function anlegen(neu: Welt): void {
  const { dataset, style } = document.body;
  stilEinmal('vlWeltGast', STIL);
  schriftAnlegen(neu.schrift);
  for (const platz of WELT_PLAETZE) {
    const wert = neu.werte?.[platz];
    if (wert) style.setProperty(platz, wert);
  }
  style.setProperty(MUSTER, neu.muster || 'none');
  if (neu.hell && dataset.grund !== 'hell') {
    dataset.grund = 'hell';
    grundMarkiert = true;
  }
  dataset.welt = neu.id;
  welt = neu;
}

function ablegen(): void {
  if (!welt) return;
  welt = null;
  const { dataset, style } = document.body;
  for (const platz of [...WELT_PLAETZE, MUSTER]) style.removeProperty(platz);
  delete dataset.welt;
  if (grundMarkiert) delete dataset.grund;
  grundMarkiert = false;
  // The places were the look's before; it fills them again.
  window.VelmarisOptik?.zeigen(dataset.optik ?? 'konfetti', gemerkt<EigeneOptik>('vl-optik-eigen'));
}

function tragen(neu: Welt | null): void {
  if (neu?.id !== welt?.id) ablegen();
  if (neu?.id && neu.werte) anlegen(neu);
}

/** Each time the look is applied, it puts its own values where the world has its. */
function optikBegleiten(): void {
  const optik = window.VelmarisOptik;
  if (!optik) return;
  for (const name of ['setzen', 'zeigen'] as const) {
    const bisher = optik[name];
    optik[name] = (...argumente) => {
      const gesetzt = bisher.apply(optik, argumente);
      if (welt) anlegen(welt);
      return gesetzt;
    };
  }
}

function uebernehmen(neu: Welt): void {
  tragen(neu);
  merken(GEMERKT, neu.id ? neu : null);
}

async function fragen(): Promise<void> {
  const antwort = await fetch(derFeier('/api/anlass-welt'), { cache: 'no-cache' }).catch(
    () => null,
  );
  if (antwort?.ok) uebernehmen(await antwort.json());
}

/** The booth's own screen gets its world from the world library. */
const amBooth = () => document.getElementById('attractScreen') !== null;

function beginnen(): void {
  if (amBooth()) return;
  optikBegleiten();
  const aussehen = mitgebrachtesAussehen();
  if (aussehen) uebernehmen(aussehen.welt);
  else tragen(gemerkt<Welt>(GEMERKT));
}
amBody(beginnen);
// Missed in a dead spot, the look comes after the world that lies over it.
window.addEventListener('vl-optik', beginnen);

wennBereit(() => {
  if (amBooth()) {
    ablegen();
    return;
  }
  const still = () => fragen().catch(() => {});
  if (!mitgebrachtesAussehen()) still();
  dauerndFragen(still);
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') still();
  });
});
