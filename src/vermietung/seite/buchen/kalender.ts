import { html, type TemplateResult } from 'lit-html';
import { datumLang, tagVon } from '../../../gemeinsam/tage.ts';

const KOPF = ['MO', 'DI', 'MI', 'DO', 'FR', 'SA', 'SO'];

export interface Kalender {
  /** Any day of the month that shows. */
  monat: Date;
  tag: string;
  belegt: ReadonlySet<string>;
  /** Without an answer of the box nobody knows which days are taken. */
  ungewiss: boolean;
  blaettern(monate: 1 | -1): void;
  waehlen(tag: string): void;
}

/** The first of a month; months count on beyond the year. */
export const monatVon = (tag: Date, weiter = 0): Date =>
  new Date(tag.getFullYear(), tag.getMonth() + weiter, 1, 12);

/** All days of a month, after as many blanks as it takes until its first weekday. */
function felder(monat: Date): (string | null)[] {
  const erster = monatVon(monat);
  const leer = (erster.getDay() + 6) % 7;
  const tage = new Date(erster.getFullYear(), erster.getMonth() + 1, 0).getDate();
  return Array.from({ length: leer + tage }, (_, i) =>
    i < leer ? null : tagVon(new Date(erster.getFullYear(), erster.getMonth(), i - leer + 1, 12)),
  );
}

export function kalender(k: Kalender): TemplateResult {
  const heute = tagVon();
  const feld = (tag: string | null) => {
    if (!tag) return html`<span></span>`;
    const vergeben = k.belegt.has(tag);
    const vorbei = tag < heute;
    const stand = vergeben ? ', vergeben' : vorbei || k.ungewiss ? '' : ', frei';
    return html`<button type="button" class=${vergeben ? 'vergeben' : vorbei ? 'vorbei' : 'frei'}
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
      ${KOPF.map((name) => html`<i aria-hidden="true">${name}</i>`)}
      ${felder(k.monat).map(feld)}
    </div>`;
}
