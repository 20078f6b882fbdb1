/** Brings what answers a tap before the guest's eyes: a phone may show another part of the page. */
export function insBild(zeile: HTMLElement): void {
  if (!zeile.textContent) return;
  zeile.scrollIntoView({ block: 'nearest' });
  const { height = innerHeight, offsetTop = 0 } = visualViewport ?? {};
  const verdeckt = zeile.getBoundingClientRect().bottom > offsetTop + height;
  // An iPhone lays its keyboard over the page.
  if (verdeckt && document.activeElement instanceof HTMLElement) document.activeElement.blur();
}
