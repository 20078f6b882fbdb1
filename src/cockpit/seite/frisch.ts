const wennSichtbar = (tun: () => void) => () => {
  if (!document.hidden) tun();
};

/** Runs when somebody returns to the page, from another that may have changed what this one shows. */
export function beiRueckkehr(tun: () => void): void {
  document.addEventListener('visibilitychange', wennSichtbar(tun));
}

/** Runs every so often while somebody looks at the page, and at once when they return to it. */
export function solangeSichtbar(ms: number, tun: () => void): void {
  setInterval(wennSichtbar(tun), ms);
  beiRueckkehr(tun);
}
