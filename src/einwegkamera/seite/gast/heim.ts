/** The camera on the phone's home screen, under its own icon. */
import { bau, element } from '../../../seite/bau.ts';
import { code, melden } from './stand.ts';

interface Angebot extends Event {
  prompt(): Promise<unknown>;
  userChoice: Promise<{ outcome: string }>;
}
let angebot: Angebot | undefined;

const istApfel = () =>
  /iPhone|iPad|iPod/.test(navigator.userAgent) ||
  (/^Mac/.test(navigator.platform) && navigator.maxTouchPoints > 1);

function knopfZeigen(): void {
  const schonDort = matchMedia('(display-mode: standalone)').matches;
  element('aufsHandy').hidden = schonDort || !(angebot || istApfel());
}

async function anbieten(): Promise<void> {
  if (!angebot) {
    melden('Tippe unten auf Teilen und dann auf „Zum Home-Bildschirm“.', 6000);
    return;
  }
  const jetzt = angebot;
  angebot = undefined;
  await jetzt.prompt();
  if ((await jetzt.userChoice).outcome !== 'accepted') return;
  element('aufsHandy').hidden = true;
  melden('Liegt jetzt auf deinem Home-Bildschirm.');
}

/** What the page says of itself in its head, in place of what holds for the whole box. */
function imKopf(rel: string, pfad: string): void {
  for (const alt of document.head.querySelectorAll(`link[rel="${rel}"]`)) alt.remove();
  document.head.append(bau('link', { rel, href: `/api/einwegkamera/${code}/${pfad}` }));
}

export function heimAnschliessen(): void {
  imKopf('manifest', 'manifest.webmanifest');
  imKopf('apple-touch-icon', 'symbol.svg');
  window.addEventListener('beforeinstallprompt', (ereignis) => {
    ereignis.preventDefault();
    angebot = ereignis as Angebot;
    knopfZeigen();
  });
  element('aufsHandy').onclick = anbieten;
  knopfZeigen();
}
