/** Up to this width the menu column is a drawer behind the burger; the style sheet agrees. */
const SCHMAL = '(max-width: 760px)';

/**
 * Opens and closes the menu column of narrow windows; the focus goes along and comes back. Answers
 * how to close it, for a menu whose rows stay on the page.
 */
export function schubladeVerdrahten(
  nav: HTMLElement,
  schleier: HTMLElement,
  kopf: HTMLElement,
): () => void {
  const burger = kopf.querySelector<HTMLElement>('.md-burger');
  const istOffen = () => document.body.classList.contains('nav-offen');
  const setzen = (offen: boolean) => {
    document.body.classList.toggle('nav-offen', offen);
    burger?.setAttribute('aria-expanded', String(offen));
    burger?.setAttribute('aria-label', offen ? 'Menü schließen' : 'Menü öffnen');
    // What the drawer covers is out of reach for the keyboard too.
    for (let teil = kopf.nextElementSibling; teil; teil = teil.nextElementSibling) {
      teil.toggleAttribute('inert', offen);
    }
  };
  const schliessen = () => {
    if (!istOffen()) return;
    setzen(false);
    burger?.focus();
  };

  burger?.addEventListener('click', () => {
    setzen(!istOffen());
    if (!istOffen()) return;
    const aktive = nav.querySelector<HTMLElement>('.aktiv:not([hidden] *)');
    (aktive ?? nav.querySelector('a'))?.focus();
  });
  schleier.addEventListener('click', schliessen);
  document.addEventListener('keydown', (e) => {
    if (e.key === 'Escape') schliessen();
  });
  matchMedia(SCHMAL).addEventListener('change', ({ matches }) => {
    if (!matches && istOffen()) setzen(false);
  });
  return schliessen;
}
