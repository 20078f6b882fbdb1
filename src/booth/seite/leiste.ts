/** The bar at the top right: the guest's language, and the full screen. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau } from '../../seite/bau.ts';
import { symbol } from './beiwerk.ts';
import { knopf } from './dom.ts';
import { bekannt, boothSprache, SPRACHEN, vorgabeSetzen, vorgabeSprache } from './sprache.ts';
import { VORSCHAU } from './stand.ts';
import { anStation } from './stationen.ts';

const zeigt = { sprachwahl: true, vollbild: true };

const imVollbild = (): boolean => document.fullscreenElement !== null;

/** The booth works without the full screen, so a refusal is none. */
async function vollbildUmschalten(): Promise<void> {
  try {
    if (imVollbild()) await document.exitFullscreen();
    else await document.documentElement.requestFullscreen();
  } catch {}
}

interface Leiste {
  kasten: HTMLElement;
  sprachen: HTMLElement;
  vollbild: HTMLElement;
}
let leiste: Leiste | undefined;

function leisteBauen(): Leiste {
  const sprachen = bau(
    'div',
    {},
    ...Object.entries(SPRACHEN).map(([code, name]) => {
      const k = knopf('', () => boothSprache.setzen(code), code.toUpperCase());
      k.lang = code;
      k.dataset.sprache = code;
      k.setAttribute('aria-label', name);
      return k;
    }),
  );
  sprachen.id = 'boxSprache';
  sprachen.setAttribute('role', 'group');
  sprachen.setAttribute('aria-label', 'Sprache / Language');
  const vollbild = knopf('', vollbildUmschalten);
  vollbild.id = 'boxVollbild';
  const kasten = bau('div', {}, sprachen, vollbild);
  kasten.id = 'boxLeiste';
  // The rest screen below is one large button.
  for (const art of ['pointerdown', 'click', 'keydown']) {
    kasten.addEventListener(art, (e) => e.stopPropagation());
  }
  document.body.append(kasten);
  document.addEventListener('fullscreenchange', leisteZeichnen);
  return { kasten, sprachen, vollbild };
}

function leisteZeichnen(): void {
  if (!leiste) return;
  const { kasten, sprachen, vollbild } = leiste;
  sprachen.hidden = !zeigt.sprachwahl;
  for (const k of sprachen.querySelectorAll<HTMLElement>('button')) {
    k.setAttribute('aria-pressed', String(k.dataset.sprache === boothSprache.sprache));
  }
  vollbild.hidden = !zeigt.vollbild || !document.fullscreenEnabled;
  const voll = imVollbild();
  const schild = boothSprache.L(voll ? 'Vollbild verlassen' : 'Vollbild');
  vollbild.setAttribute('aria-label', schild);
  vollbild.title = schild;
  vollbild.dataset.zustand = voll ? 'voll' : 'fenster';
  vollbild.replaceChildren(symbol(voll ? 'vollbildAus' : 'vollbild'));
  kasten.hidden = sprachen.hidden && vollbild.hidden;
  document.body.classList.toggle('mit-leiste', !kasten.hidden);
}

function einrichten(settings: Partial<Settings>, { vorschau = false } = {}): void {
  const erstesMal = !leiste;
  leiste ??= leisteBauen();
  const { ablauf, kiosk } = settings;
  zeigt.sprachwahl = ablauf?.sprachwahl !== false && !vorschau;
  // In kiosk mode the app holds the full screen: here it would be a way out.
  zeigt.vollbild = ablauf?.vollbildKnopf !== false && kiosk?.enabled !== true && !vorschau;
  const vorgabe = bekannt(settings.sprache) ? settings.sprache : 'de';
  // Without the choice a guest has no way back from the language of the one before.
  if (erstesMal || !zeigt.sprachwahl || vorgabe !== vorgabeSprache()) vorgabeSetzen(vorgabe);
  leisteZeichnen();
}

export const boxLeiste = { einrichten, vollbildUmschalten, imVollbild };

anStation('sprache', leisteZeichnen);
anStation('einstellungen', (settings) => einrichten(settings, { vorschau: VORSCHAU }));
