/*
 * Draws the admin page into its fixed elements and starts it. `zeichnen` redraws everything from
 * the state held in the imported modules, and it is registered with `beimZeichnen` before
 * `starten` runs. The main area shows a loading state until `geraet.laden()` has succeeded; only
 * then do the PIN lock and the regular queries begin.
 */
import { html, nothing, render } from 'lit-html';
import { einFensterImKiosk } from '../../cockpit/seite/einfenster.ts';
import { fehlschlag, laedt, zustand } from '../../cockpit/seite/flaechen.ts';
import { schubladeVerdrahten } from '../../cockpit/seite/schublade.ts';
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { element } from '../../seite/bau.ts';
import { bereitschaft, boxinfo, boxstatus, boxversion } from '../seite/admin/boxstand.ts';
import { beimZeichnen, geraet } from '../seite/admin/konsole.ts';
import { pinsperre } from '../seite/admin/pinsperre.ts';
import {
  bereichZeigen,
  istMegaOffen,
  leiste,
  megamenue,
  megaVerdrahten,
  oeffnen,
  panelInAdresse,
} from '../seite/admin/rahmen.ts';
import { fragenBeginnen } from '../seite/admin/takt.ts';

const nav = element('vlNav');
const kopf = element('kopfstand');
const megaKnopf = element('megaAuf');
const mega = element('mega');
const bereich = element('bereich');

let geladen = false;

/** Which party the settings meet, and whether the box is ready for it. */
function kopfstand() {
  // `stumm` is tested first, so a lost connection wins over an older answer that may still be in
  // `da`.
  const { da, stumm } = bereitschaft;
  if (stumm) return zustand('fehler', 'keine Verbindung');
  if (!da) return nothing;
  const { event, bereit, offen } = da;
  // With `offen` at 2 this reads "2 Hinweis(e)", with 0 "startklar"; it is shown only while
  // `bereit` holds.
  const hinweise = offen > 0 ? `${offen} Hinweis(e)` : 'startklar';
  return html`<span class="eventzeile">${
    event.name
      ? html`<b>${event.name}</b> · ${event.ausDerCloud ? 'aus der Cloud' : 'am Gerät eingestellt'}`
      : 'Kein Event geladen'
  }</span>${bereit ? zustand('gut', hinweise) : zustand('fehler', 'braucht Aufmerksamkeit')}`;
}

function leistenfuss() {
  const edition = boxinfo.da?.edition === 'cloud' ? 'Cloud-Edition' : 'Desktop-Edition';
  const version = boxversion.da?.version;
  return html`<div class="konto">
    <p id="footState" class=${boxstatus.stumm ? 'weg' : ''}>${boxstatus.stumm ? 'Server offline' : 'verbunden'}</p>
    <p id="editionBadge">${edition}${version ? ` · v${version}` : nothing}</p>
    <p>${new URL(WEBSEITE).host}</p></div>`;
}

function zeichnen() {
  render(leiste(leistenfuss()), nav);
  render(kopfstand(), kopf);
  render(megamenue(), mega);
  mega.hidden = !istMegaOffen();
  megaKnopf.ariaExpanded = String(istMegaOffen());
  render(geladen ? bereichZeigen() : laedt(), bereich);
}

async function starten() {
  zeichnen();
  try {
    await geraet.laden();
  } catch (fehler) {
    // Passing `starten` itself along lets a retry run the whole start again, including the
    // redirect check.
    render(fehlschlag(fehler, starten), bereich);
    return;
  }
  // Only an explicit `false` leads to the setup page, not an undefined value. An address that
  // names a panel stays here even on a box that is not set up.
  if (geraet.wert('eingerichtet') === false && panelInAdresse === null) {
    location.replace('/einrichten.html');
    return;
  }
  // Has to be set before drawing, otherwise `zeichnen` would put the loading state up again.
  geladen = true;
  zeichnen();
  if (geraet.wert('kiosk.gesetzt')) pinsperre();
  fragenBeginnen();
}

const schubladeSchliessen = schubladeVerdrahten(
  nav,
  document.querySelector('.md-schleier') as HTMLElement,
  document.querySelector('.kopf') as HTMLElement,
);
nav.addEventListener('click', ({ target }) => {
  if ((target as Element).closest('[data-panel]')) schubladeSchliessen();
});
megaVerdrahten(megaKnopf, mega);
document.addEventListener('click', ({ target }) => {
  // A click outside any `data-zu` element yields the empty object, so `zu` is undefined and
  // nothing opens.
  const { zu, karte } = (target as Element).closest<HTMLElement>('[data-zu]')?.dataset ?? {};
  if (zu) oeffnen(zu, karte);
});
window.addEventListener('beforeunload', (e) => {
  // Makes the browser ask before unsaved changes are lost.
  if (geraet.offen) e.preventDefault();
});
einFensterImKiosk();
beimZeichnen(zeichnen);
starten();
