/*
 * Draws one shelf as a list of cards and lets each preview play only while it is visible. lit
 * draws the cards, while the previews are filled by regal.vorfuehren through the stages, so
 * redrawing after a choice leaves them running. Both work on the same stand, which a choice or
 * typed text changes in place.
 */
import { html, nothing, render } from 'lit-html';
import { feierhinweis, giltAb } from '../../../cockpit/seite/feierhinweis.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsSatz, istSatz } from '../../../gemeinsam/pruefen.ts';
import { buehnen } from './buehnen.ts';
import { beispieltext, type Regal, type Stueck } from './regale.ts';
import { type Stand, sichern } from './stand.ts';

/** Shows all animations of a kind side by side, each with its button; answers how to end them. */
export function regalZeigen(ort: HTMLElement, regal: Regal, stand: Stand): () => void {
  const { feld, stuecke, notiz, mitText } = regal;
  const schau = buehnen();

  async function waehlen(id: string) {
    // Taken before the transfer, so what is stored below is exactly what was sent.
    const wahl = regal.wahl(id, stand);
    // After a failed save the old choice stays marked; sichern has already told why.
    if (!(await sichern({ [feld]: wahl }))) return;
    // An object holds only the changed parts and is laid over the old value: { style: 'split' }
    // over { enabled: false, style: 'fade' } keeps enabled. Other values replace it.
    Object.assign(stand, {
      [feld]: istSatz(wahl) ? { ...alsSatz(stand[feld]), ...wahl } : wahl,
    });
    zeichnen();
    const spaeter = giltAb([feld], '');
    if (spaeter) meldung(spaeter);
  }

  function tippen(ereignis: Event) {
    stand.getippt = (ereignis.target as HTMLInputElement).value;
    // Playing previews restart with the new text; the others read it from stand when they come
    // into view.
    schau.neu();
  }

  const karte = ({ id, name }: Stueck) => {
    const aktiv = id === regal.gewaehlt(stand);
    return html`<li class=${aktiv ? 'karte aktiv' : 'karte'}>
      <div class="vorschau vorschau--${feld}" aria-hidden="true"></div>
      <div class="wahlzeile"><b>${name}</b><button type="button" aria-label="${name}: ${aktiv ? '✓ Aktiv' : 'Wählen'}"
        class=${aktiv ? 'knopf knopf--haupt' : 'knopf knopf--umriss'} @click=${() => waehlen(id)}>${aktiv ? '✓ Aktiv' : 'Wählen'}</button></div>
    </li>`;
  };

  const textfeld = () => html`<label class="feld beispieltext"><span>Beispieltext:</span>
    <input type="text" maxlength="60" .value=${beispieltext(stand)} @input=${tippen}></label>`;

  const zeile = notiz?.(stand);
  const zeichnen = () =>
    render(
      html`${feierhinweis([feld])}${zeile ? html`<p class="leise">${zeile}</p>` : nothing}
        ${mitText ? textfeld() : nothing}<ul class="regal">${stuecke.map(karte)}</ul>`,
      ort,
    );

  // The preview elements must exist before they are registered, which happens once.
  zeichnen();
  ort.querySelectorAll<HTMLElement>('.vorschau').forEach((vorschau, n) => {
    const id = stuecke[n]?.id ?? '';
    // Cards and stuecke share their order, so n finds the id.
    schau.aufnehmen(vorschau, () => regal.vorfuehren(vorschau, id, stand));
  });
  return schau.ende;
}
