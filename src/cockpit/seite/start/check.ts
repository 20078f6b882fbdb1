import { html, nothing, render } from 'lit-html';
import { element } from '../../../seite/bau.ts';
import { meldung } from '../meldung.ts';
import type { Pruefpunkt } from '../mitdenken/pruefliste.ts';
import { zeichen } from '../symbole.ts';

/** The ring around the button is that long. */
const RING = 88;

const eintrag = ({ titel, ok, stand, link, neu }: Pruefpunkt & { neu: boolean }) =>
  html`<li class="${ok ? 'erledigt' : ''} ${neu ? 'neu' : ''}">
    ${zeichen('haken')}
    <a href=${link ?? nothing} aria-label="${titel}: ${ok ? 'erledigt' : 'offen'}, ${stand}">
      <b>${titel}</b><span>${stand}</span>
    </a>
  </li>`;

/** The list of what a party needs, and how much of it is done, in all places that say so. */
export function eventCheck(): (punkte: readonly Pruefpunkt[]) => void {
  /** Titles that were done when the list was drawn last. */
  let erledigt: Set<string> | undefined;

  return (punkte) => {
    const liste = punkte.map((p) => ({ ...p, neu: p.ok && erledigt?.has(p.titel) === false }));
    const fertige = punkte.filter(({ ok }) => ok);
    if (liste.some(({ neu }) => neu)) meldung('Haken gesetzt ✓');
    erledigt = new Set(fertige.map(({ titel }) => titel));
    render(liste.map(eintrag), element('check'));

    const [n, g] = [fertige.length, punkte.length];
    const anteil = Math.round((n / g) * 100);
    element('checkZahl').textContent = `${n}/${g}`;
    element('checkBalken').setAttribute('aria-valuenow', String(anteil));
    element('checkBalken').style.setProperty('--anteil', `${anteil}%`);
    element('bereitRing').setAttribute('stroke-dasharray', `${Math.round((n / g) * RING)} ${RING}`);
    element('bereitText').textContent =
      n === g ? 'Alles bereit für die Feier' : `${n} von ${g} Punkten bereit · ${g - n} offen`;
  };
}
