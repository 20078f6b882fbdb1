/*
 * Draws one month as a grid of day buttons, from nothing but the values handed in. It keeps no
 * state: a press calls `waehlen` or `blaettern`, and the caller has to draw again with the new day
 * or month.
 */
import { html, type TemplateResult } from 'lit-html';
import { datumLang, tagVon } from '../../../gemeinsam/tage.ts';
import { monatsfelder, monatVon, WOCHE } from '../monat.ts';

export interface Kalender {
  /** Any day of the month that shows. */
  monat: Date;
  /**
   * The chosen day, written like the entries of both sets, since all are compared as strings.
   */
  tag: string;
  belegt: ReadonlySet<string>;
  /** Days that can be asked for, while somebody else comes first. */
  reserviert: ReadonlySet<string>;
  /** Without an answer of the box nobody knows which days are taken. */
  ungewiss: boolean;
  blaettern(monate: 1 | -1): void;
  waehlen(tag: string): void;
}

export function kalender(k: Kalender): TemplateResult {
  const heute = tagVon();
  // A null is a gap in the grid; its empty span keeps the later days under their weekdays.
  const feld = (tag: string | null) => {
    if (!tag) return html`<span></span>`;
    const vergeben = k.belegt.has(tag);
    // Text comparison works because the year comes first and the parts have fixed widths; the same
    // form lets `slice(8)` cut out the day.
    const vorbei = tag < heute;
    const reserviert = k.reserviert.has(tag);
    // Order matters: a taken day stays "vergeben" even when past or reserved. Reserved days remain
    // open to a press.
    const art = vergeben ? 'vergeben' : vorbei ? 'vorbei' : reserviert ? 'reserviert' : 'frei';
    // Read out after the date. "frei" is left unsaid while the taken days are unknown.
    const stand = art === 'vorbei' || (art === 'frei' && k.ungewiss) ? '' : `, ${art}`;
    return html`<button type="button" class=${art}
      ?disabled=${vergeben || vorbei} aria-pressed=${tag === k.tag} aria-label="${datumLang(tag)}${stand}"
      @click=${() => k.waehlen(tag)}>${Number(tag.slice(8))}</button>`;
  };
  return html`<div class="monat">
      <button type="button" aria-label="Voriger Monat" ?disabled=${tagVon(monatVon(k.monat)) <= heute}
        @click=${() => k.blaettern(-1)}>‹</button>
      <b aria-live="polite">${k.monat.toLocaleDateString('de-DE', { month: 'long', year: 'numeric' })}</b>
      <button type="button" aria-label="Nächster Monat" @click=${() => k.blaettern(1)}>›</button>
    </div>
    <div class="tage">
      ${WOCHE.map((name) => html`<i aria-hidden="true">${name}</i>`)}
      ${monatsfelder(k.monat).map(feld)}
    </div>`;
}
