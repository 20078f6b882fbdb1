/** What a screen needs that hangs on a wall all evening and is touched by nobody. */

const MAUS_RUHT_MS = 3000;

export async function wachBleiben() {
  // Only the box itself and secure addresses have it; elsewhere the screen's own settings hold.
  if (!document.hidden) await navigator.wakeLock?.request('screen').catch(() => {});
}

export async function vollbildWechseln(): Promise<void> {
  try {
    if (document.fullscreenElement) await document.exitFullscreen();
    else await document.documentElement.requestFullscreen();
  } catch {
    // A screen that can't do it stays as it is.
  }
}

/** Keeps the screen on and hides a resting pointer; F switches full screen. */
export function dauerschirm(): void {
  wachBleiben();
  document.addEventListener('visibilitychange', wachBleiben);

  document.addEventListener('keydown', (e) => {
    const tippt = e.target instanceof HTMLElement && e.target.matches('input, textarea, select');
    if (e.key.toLowerCase() === 'f' && !tippt && !e.ctrlKey && !e.metaKey) vollbildWechseln();
  });

  const { dataset } = document.body;
  let uhr: ReturnType<typeof setTimeout> | undefined;
  const bewegt = () => {
    delete dataset.ruht;
    clearTimeout(uhr);
    uhr = setTimeout(() => {
      dataset.ruht = '';
    }, MAUS_RUHT_MS);
  };
  document.addEventListener('pointermove', bewegt);
  document.addEventListener('pointerdown', bewegt);
  bewegt();
}
