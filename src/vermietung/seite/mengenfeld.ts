/** Enter ends the typing of a quantity; it must not send the whole form with it. */
export function mitEnterFertig(taste: KeyboardEvent): void {
  if (taste.key !== 'Enter') return;
  taste.preventDefault();
  (taste.target as HTMLElement).blur();
}
