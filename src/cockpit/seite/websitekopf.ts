/** From this width on a web page's header shows its links beside each other. */
const BREIT = '(min-width: 1120px)';

/** The menu button of a public web page whose header and footer stand in its markup. */
export function HuelleWebsite(): void {
  const kopf = document.querySelector('.welt-a .seitenkopf');
  const knopf = kopf?.querySelector<HTMLElement>('.kopf-burger');
  if (!kopf || !knopf) return;

  const istOffen = () => kopf.classList.contains('offen');
  const setzen = (offen: boolean) => {
    kopf.classList.toggle('offen', offen);
    knopf.setAttribute('aria-expanded', String(offen));
    knopf.textContent = offen ? '✕' : '☰';
    document.body.style.overflow = offen ? 'hidden' : '';
  };
  knopf.addEventListener('click', () => setzen(!istOffen()));
  document.addEventListener('keydown', (e) => {
    if (e.key !== 'Escape' || !istOffen()) return;
    setzen(false);
    knopf.focus();
  });
  matchMedia(BREIT).addEventListener('change', ({ matches }) => {
    if (matches && istOffen()) setzen(false);
  });
}
