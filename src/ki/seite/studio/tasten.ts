interface Handgriffe {
  /** Steps forward, or back. */
  gehe(schritte: number): void;
  /** Opens the tool at this place. */
  werkzeug(n: number): void;
  originalZeigen(an: boolean): void;
}

const TEXTFELD =
  'textarea, select, [contenteditable], input:not([type="range"], [type="checkbox"])';

const tippt = (e: KeyboardEvent) => e.target instanceof Element && e.target.matches(TEXTFELD);

/** The page's keys; whoever types a text keeps them for that. */
export function tasten({ gehe, werkzeug, originalZeigen }: Handgriffe): void {
  const mitStrg = (e: KeyboardEvent) => {
    const taste = e.key.toLowerCase();
    if (taste !== 'z' && taste !== 'y') return;
    e.preventDefault();
    gehe(taste === 'y' || e.shiftKey ? 1 : -1);
  };
  window.addEventListener('keydown', (e) => {
    if (tippt(e)) return;
    if (e.ctrlKey || e.metaKey) mitStrg(e);
    else if (e.key === '\\') originalZeigen(true);
    else if (!e.altKey && /^[1-9]$/.test(e.key)) werkzeug(Number(e.key) - 1);
  });
  window.addEventListener('keyup', (e) => {
    if (e.key === '\\') originalZeigen(false);
  });
}
