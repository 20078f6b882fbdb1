/** Runs every so often while somebody looks at the page, and at once when they return to it. */
export function solangeSichtbar(ms: number, tun: () => void): void {
  const wennSichtbar = () => {
    if (!document.hidden) tun();
  };
  setInterval(wennSichtbar, ms);
  document.addEventListener('visibilitychange', wennSichtbar);
}
