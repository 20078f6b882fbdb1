/** The booking page as a customer's phone shows it, with a choice that is not stored yet. */
import { html } from 'lit-html';

const HANDY_PX = 390;
const WARTEN_MS = 150;

export interface Handyvorschau {
  zeigen(): ReturnType<typeof html>;
  /** Shows another address, a moment after the last change. */
  nachfuehren(): void;
}

/** Laid out in a phone's real width, and scaled to the box that holds it. */
function massstab(rahmen: HTMLIFrameElement) {
  const kasten = rahmen.parentElement;
  if (!kasten?.clientWidth) return;
  const mass = kasten.clientWidth / HANDY_PX;
  Object.assign(rahmen.style, {
    width: `${HANDY_PX}px`,
    height: `${Math.ceil(kasten.clientHeight / mass)}px`,
    scale: String(mass),
  });
}

export function handyvorschau(adresse: () => string): Handyvorschau {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  const rahmen = () => document.querySelector<HTMLIFrameElement>('.handy > iframe');
  window.addEventListener('resize', () => {
    const da = rahmen();
    if (da) massstab(da);
  });
  // The operator comes back from the page's own fields, which open in another tab.
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) rahmen()?.contentWindow?.location.reload();
  });
  return {
    zeigen: () => html`<section class="handyvorschau">
      <header><h3>Vorschau am Handy</h3>
        <a href=${adresse()} target="_blank" rel="noopener">Groß öffnen</a></header>
      <div class="handy"><iframe title="Vorschau der Vermietseite"></iframe></div>
    </section>`,
    nachfuehren() {
      clearTimeout(uhr);
      uhr = setTimeout(() => {
        const da = rahmen();
        if (!da) return;
        massstab(da);
        if (da.getAttribute('src') !== adresse()) da.setAttribute('src', adresse());
      }, WARTEN_MS);
    },
  };
}
