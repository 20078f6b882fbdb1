/** The camera on the phone's home screen, under its own icon. */
import { istApfel } from '../../../seite/apfel.ts';
import { bau, element } from '../../../seite/bau.ts';
import { adresse, anzeigenMit, melden } from './stand.ts';

interface Angebot extends Event {
  prompt(): Promise<unknown>;
  userChoice: Promise<{ outcome: string }>;
}
let angebot: Angebot | undefined;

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
function imKopf(rel: string, href: string): void {
  const bisher = document.head.querySelectorAll(`link[rel="${rel}"]`);
  if (bisher[0]?.getAttribute('href') === href) return;
  for (const alt of bisher) alt.remove();
  document.head.append(bau('link', { rel, href }));
}

/** With the guest's film in their addresses, as soon as there is one. */
function kopfSetzen(): void {
  imKopf('manifest', adresse('/manifest.webmanifest'));
  imKopf('apple-touch-icon', adresse('/symbol.png'));
}

export function heimAnschliessen(): void {
  kopfSetzen();
  anzeigenMit(kopfSetzen);
  window.addEventListener('beforeinstallprompt', (ereignis) => {
    ereignis.preventDefault();
    angebot = ereignis as Angebot;
    knopfZeigen();
  });
  element('aufsHandy').onclick = anbieten;
  knopfZeigen();
}
