// Ready-made layouts by occasion: one click makes a layout the one that prints.

import { html, render } from 'lit-html';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau, element } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import { reiterVerbinden } from '../../seite/reiterleiste.ts';
import type { Vorlagenantwort, Vorlagenbestand } from '../gemeinsam/antworten.ts';
import { list, occasions, renderPreview, toTemplate } from '../seite/fertige/fertige.ts';
import type { Fertige } from '../seite/fertige/tabelle.ts';
import { alleSchriftenBereit } from '../seite/schriften.ts';
import { verwenden, werDruckt } from '../seite/verwenden.ts';

/**
 * The id of the printing layout for each kind; empty until loadActive has an answer.
 */
let active: Partial<Settings['active']> = {};
let curOcc = occasions()[0];
/** The layout that is just being taken over, and the one that could not be. */
let laeuft = '';
/**
 * Keeps its id until the next attempt, so the card goes on showing the failure after the message
 * has gone.
 */
let gescheitert = '';

/**
 * Canvases by layout id. Drawing the grid again or changing tabs puts the same canvas back instead
 * of painting anew.
 */
const gemalt = new Map<string, HTMLCanvasElement>();

/** Painted once, as soon as the typefaces are there. */
function vorschau(eintrag: Fertige): HTMLCanvasElement {
  const schon = gemalt.get(eintrag.id);
  if (schon) return schon;
  const dichte = window.devicePixelRatio || 1;
  const [b, h] = eintrag.kind === 'strip' ? [130, 390] : [300, 200];
  // Sized in device pixels: at a ratio of 2 a strip gets 260 × 780.
  const canvas = bau('canvas', { width: b * dichte, height: h * dichte });
  // Stored before it is painted, so a redraw while the typefaces are loading finds this canvas and
  // starts no second painting.
  gemalt.set(eintrag.id, canvas);
  alleSchriftenBereit().then(() => renderPreview(canvas, eintrag));
  return canvas;
}

const isActive = ({ id, kind }: Fertige): boolean => active[kind] === id;

/**
 * Asks what the layout is for, stores it as a template, then makes it the active one. Each redraw
 * takes the state of the buttons from laeuft, gescheitert and active.
 */
async function applyTemplate(eintrag: Fertige): Promise<void> {
  [laeuft, gescheitert] = [eintrag.id, ''];
  renderGrid();
  try {
    const feier = await werDruckt(eintrag.name);
    // Ends quietly with nothing stored; the finally block still frees the buttons.
    if (feier === null) return;
    // Lets the page show that it works before the artwork is painted at print size.
    await new Promise(requestAnimationFrame);
    const { ok } = await alsBetreiber<Vorlagenantwort>(
      '/api/templates',
      'POST',
      toTemplate(eintrag),
    );
    // A refused template must not go on to verwenden, which would make it the active one.
    if (!ok) throw new Error('Fehler');
    const sofort = `„${eintrag.name}“ druckt ab dem nächsten Bild`;
    const wahl = await verwenden(eintrag, feier, sofort);
    if (!wahl.ok) throw new Error('Aktivieren fehlgeschlagen');
    // An answer without the active ids leaves the known ones in force.
    active = wahl.active ?? active;
    meldung(wahl.text);
  } catch (fehler) {
    gescheitert = eintrag.id;
    meldung(grundVon(fehler), 'fehler');
  } finally {
    laeuft = '';
    renderGrid();
  }
}

function karte(eintrag: Fertige) {
  const { id, name, kind, shots = 3 } = eintrag;
  const aktiv = isActive(eintrag);
  // The order decides: a layout that is active but has just failed shows „Fehler“, not „✓ Aktiv“.
  const knopf =
    laeuft === id ? '…' : gescheitert === id ? 'Fehler' : aktiv ? '✓ Aktiv' : 'Übernehmen';
  // While one layout is being taken over the buttons of all cards are locked, so two runs cannot
  // overlap.
  return html`<article class="karte layoutkarte ${aktiv ? 'aktiv' : ''}">
    <div>${vorschau(eintrag)}</div>
    <h3>${name}</h3>
    <p class="leise">${kind === 'strip' ? `Foto-Streifen · ${shots} Bilder` : 'Einzelfoto'}</p>
    <button type="button" class="knopf ${aktiv ? 'knopf--umriss' : ''}" ?disabled=${laeuft !== ''}
      aria-label="${name}: ${knopf}" @click=${() => applyTemplate(eintrag)}>${knopf}</button>
  </article>`;
}

function renderGrid(): void {
  render(list(curOcc).map(karte), element('layouts'));
}

function renderTabs(): void {
  const knoepfe = occasions().map((name) =>
    bau('button', { type: 'button', role: 'tab', 'aria-controls': 'layouts' }, name),
  );
  element('anlaesse').append(...knoepfe);
  // The returned function is called at once with 0 for the first tab; nothing else here draws the
  // grid at the start.
  reiterVerbinden(knoepfe, (n) => {
    curOcc = occasions()[n];
    renderGrid();
  })(0);
}

async function loadActive(): Promise<void> {
  const bestand = await holen<Vorlagenbestand>('/api/templates');
  active = bestand?.active ?? {};
}

// Waited for, so that the first grid already marks the active layouts.
await loadActive();
renderTabs();
