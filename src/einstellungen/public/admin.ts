import { render } from 'lit-html';
import { fehlschlag, laedt } from '../../cockpit/seite/flaechen.ts';
import { schubladeVerdrahten } from '../../cockpit/seite/schublade.ts';
import { element } from '../../seite/bau.ts';
import { gibtEs } from '../../seite/netz.ts';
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

const ERSTSTART = '/einrichten.html';

const [nav, mega, megaKnopf, bereich] = ['vlNav', 'mega', 'megaAuf', 'bereich'].map((id) =>
  element(id),
) as [HTMLElement, HTMLElement, HTMLElement, HTMLElement];

function zeichnen() {
  render(leiste(''), nav);
  render(megamenue(), mega);
  mega.hidden = !istMegaOffen();
  megaKnopf.ariaExpanded = String(istMegaOffen());
  render(bereichZeigen(), bereich);
}

async function starten() {
  render(laedt(), bereich);
  try {
    await geraet.laden();
  } catch (fehler) {
    render(fehlschlag(fehler, starten), bereich);
    return;
  }
  if (
    geraet.wert('eingerichtet') === false &&
    panelInAdresse === null &&
    (await gibtEs(ERSTSTART))
  ) {
    location.replace(ERSTSTART);
    return;
  }
  beimZeichnen(zeichnen);
  zeichnen();
  if (geraet.wert('kiosk.gesetzt')) pinsperre();
}

schubladeVerdrahten(
  nav,
  document.querySelector('.md-schleier') as HTMLElement,
  document.querySelector('.kopf') as HTMLElement,
);
megaVerdrahten(megaKnopf, mega);
document.addEventListener('click', ({ target }) => {
  const ziel = (target as Element).closest<HTMLElement>('[data-zu]')?.dataset.zu;
  if (ziel) oeffnen(ziel);
});
window.addEventListener('beforeunload', (e) => {
  if (geraet.offen) e.preventDefault();
});
render(leiste(''), nav);
starten();
