const ZEICHEN: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** A text as it may stand in markup, also inside an attribute. */
export const alsText = (text: string): string =>
  text.replace(/[&<>"']/g, (zeichen) => ZEICHEN[zeichen]!);

/** Markup that is ready to be written. */
export class Markup {
  constructor(readonly text: string) {}
  toString(): string {
    return this.text;
  }
}

export type Inhalt = string | number | Markup | false | null | undefined | readonly Inhalt[];

function schreiben(inhalt: Inhalt): string {
  if (inhalt instanceof Markup) return inhalt.text;
  if (Array.isArray(inhalt)) return inhalt.map(schreiben).join('');
  return inhalt === false || inhalt == null ? '' : alsText(String(inhalt));
}

/** Markup with contents in it: texts go in as text, markup as it is, lists one after the other. */
export const html = (teile: TemplateStringsArray, ...inhalte: Inhalt[]): Markup =>
  new Markup(teile.reduce((text, teil, n) => text + schreiben(inhalte[n - 1]) + teil));
