/** The operator's parties. The first answer tells whether the page runs at a box or in the account. */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { laedt, leer } from '../../cockpit/seite/flaechen.ts';
import { solangeSichtbar } from '../../cockpit/seite/frisch.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { geraetLesen } from '../../cockpit/seite/speichern.ts';
import { tagVon } from '../../gemeinsam/tage.ts';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { element } from '../../seite/bau.ts';
import { holen, senden } from '../../seite/netz.ts';
import type { Projekt } from '../gemeinsam/feier.ts';
import { type Boxliste, boxansicht } from '../seite/boxansicht.ts';
import { type Ansicht, type Listenprojekt, type Seite, versuchen } from '../seite/karte.ts';
import { type Kontoliste, kontoansicht } from '../seite/kontoansicht.ts';
import { VLProjektNeu } from './ui/projekt-neu.ts';

HuelleCockpit({ titel: 'Projekte', beiwerk: 'Feiern anlegen und starten' });

const TAKT_MS = 15_000;

let ansicht: Ansicht | undefined;
let gezeichnet = '';

const beschaeftigt = () => document.querySelector('dialog[open], .mehr[open]') !== null;

function zeichnen() {
  if (!ansicht) return;
  const { aktiv, ersterSchritt, kacheln, karte, neben, projekte, weiteres } = ansicht;
  render(
    kacheln.map(
      ([titel, wert, zeile]) =>
        html`<div class="kennzahl"><span><strong>${titel}</strong></span><b>${wert}</b><span>${zeile}</span></div>`,
    ),
    element('zahlen'),
  );
  render(neben, element('neben'));
  const karten = repeat(
    projekte,
    ({ id }) => id,
    (projekt, n) =>
      html`<article class="karte feier" aria-label=${projekt.name} style="--n:${n}"
        data-laeuft=${projekt.id === aktiv ? '' : nothing}>${karte(projekt)}</article>`,
  );
  render(
    [
      projekte.length > 0
        ? html`<div class="feiern">${karten}</div>`
        : leer('Noch keine Feier', ersterSchritt),
      weiteres,
    ],
    element('liste'),
  );
}

const neueFrage = antwortfolge();

/** Asks again. Unless it is `sicher`, nothing moves below a hand that is busy, or without need. */
async function laden(sicher = false) {
  const zaehlt = neueFrage();
  const antwort = await holen<Boxliste | Kontoliste>('/api/projekte');
  if (!antwort) {
    gezeichnet = '';
    const nicht = leer('Projekte nicht abrufbar', 'Bitte gleich noch einmal laden.');
    render(nicht, element('liste'));
    return;
  }
  const neu =
    'liste' in antwort ? await boxansicht(antwort, seite) : await kontoansicht(antwort, seite);
  if ((!sicher && beschaeftigt()) || !zaehlt()) return;
  const abdruck = JSON.stringify([neu.abdruck, tagVon()]);
  if (!sicher && abdruck === gezeichnet) return;
  gezeichnet = abdruck;
  ansicht = neu as Ansicht;
  zeichnen();
}

async function bearbeiten(gelistet?: Listenprojekt) {
  // The list tells where parties are kept.
  if (!ansicht) await laden(true);
  const { ort = 'box', boxen = [], empfaenger, speichern } = ansicht ?? {};
  const [geraet, ganz, gewaehlt] = await Promise.all([
    // What is not read now would become the party's own as the default.
    ort === 'box' ? geraetLesen() : {},
    // Without its settings the dialog would make a second party of it.
    gelistet && senden<Projekt>(`/api/projekte/${encodeURIComponent(gelistet.id)}`, 'GET'),
    gelistet && empfaenger?.(gelistet),
  ]);
  const projekt = gelistet && { ...gelistet, ...ganz };
  VLProjektNeu.oeffnen({ ort, boxen, gewaehlt, geraet, projekt, speichern });
}

const seite: Seite = { laden: () => laden(true), zeichnen, bearbeiten };

async function beginnen() {
  render(laedt(3), element('liste'));
  // A device without the key hears of the running party alone. The account has no such address.
  await alsBetreiber('/api/feiern').catch(() => {});
  // The names of the occasions come when they come.
  VLProjektNeu.anlaesseLaden().then(() => laden(true));
  await laden(true);
  if (location.hash === '#neu') {
    // Loaded again, the page is not asked for another party.
    history.replaceState(history.state, '', location.pathname + location.search);
    await versuchen(bearbeiten);
  }
  solangeSichtbar(TAKT_MS, laden);
}

const neu = element<HTMLButtonElement>('neu');
neu.prepend(VLProjektNeu.symbol('plus'));
neu.addEventListener('click', async () => {
  neu.disabled = true;
  await versuchen(bearbeiten);
  neu.disabled = false;
});
beginnen();
