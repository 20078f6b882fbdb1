/** Places of a page that its script fills: `data-vl-aus` for texts, `data-vl-ein` for what comes and goes. */
const alle = (auswahl: string) => document.querySelectorAll<HTMLElement>(auswahl);

/** Writes each text into every place of its name. */
export function schreiben(texte: Readonly<Record<string, string>>): void {
  for (const [name, text] of Object.entries(texte)) {
    for (const stelle of alle(`[data-vl-aus="${name}"]`)) stelle.textContent = text;
  }
}

export function zeigen(name: string, an: boolean): void {
  for (const stelle of alle(`[data-vl-ein="${name}"]`)) stelle.hidden = !an;
}

/**
 * Buttons of which one is chosen, by the names that they carry in `data-vl-attr-class`. Answers how to
 * choose one without a click.
 */
export function wahl(namen: readonly string[], gewaehlt: (n: number) => void): (n: number) => void {
  const knoepfe = namen.map((name) => alle(`[data-vl-attr-class="${name}"]`)[0]);
  const markieren = (n: number) =>
    knoepfe.forEach((knopf, i) => {
      knopf?.classList.toggle('on', i === n);
      knopf?.setAttribute('aria-pressed', String(i === n));
    });
  knoepfe.forEach((knopf, n) => {
    knopf?.addEventListener('click', () => {
      markieren(n);
      gewaehlt(n);
    });
  });
  return markieren;
}
