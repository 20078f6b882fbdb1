/** Brings what answers a tap before the guest's eyes: a phone may show another part of the page. */
export function insBild(zeile: HTMLElement): void {
  if (zeile.textContent) zeile.scrollIntoView({ block: 'nearest' });
}
