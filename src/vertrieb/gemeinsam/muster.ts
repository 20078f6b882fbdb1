/** Patterns of repeated sections: `{{ m.name }}` stands for the field `name` of the entry `m`. */
import { alsText, html, Markup } from '../../gemeinsam/markup.ts';

export type Eintrag = Readonly<Record<string, unknown>>;

export const platzhalter = (als: string): RegExp =>
  new RegExp(`\\{\\{ *${als.replace(/[^\w$]/g, '\\$&')}\\.([A-Za-z0-9_]+) *\\}\\}`, 'g');

/** The pattern with an entry's values as texts; lists wait for the inner loop that reads them. */
export const einsetzen = (muster: string, als: string, eintrag: Eintrag): string =>
  muster.replace(platzhalter(als), (stelle, feld: string) => {
    const wert = eintrag[feld];
    if (Array.isArray(wert)) return stelle;
    return typeof wert === 'function' ? '' : alsText(String(wert ?? ''));
  });

/**
 * A list as the page is delivered: the pattern for the page script, and the entries that stand there at
 * first, also where no script runs. The pattern holds plain fields alone.
 */
export const liste = (name: string, muster: Markup, eintraege: readonly Eintrag[]): Markup =>
  html`<sc-for data-vl-attr-list="${name}" as="m"><template>${muster}</template>${eintraege.map(
    (eintrag) => new Markup(einsetzen(muster.text, 'm', eintrag)),
  )}</sc-for>`;
