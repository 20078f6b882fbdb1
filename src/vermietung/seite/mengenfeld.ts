/** A field in which customers type a quantity; nothing chosen is its placeholder. */

/** What is typed takes the place of the old quantity. Browsers set the caret only after this event. */
export function ganzMarkieren({ target }: Event): void {
  requestAnimationFrame(() => (target as HTMLInputElement).select());
}

/** Enter ends the typing of a quantity; it must not send the whole form with it. */
export function mitEnterFertig(taste: KeyboardEvent): void {
  if (taste.key !== 'Enter') return;
  taste.preventDefault();
  (taste.target as HTMLElement).blur();
}
