/** The choice of a start template, each shown as the operator's own website would look with it. */
import { knopf } from '../../../cockpit/seite/dialog.ts';
import { bau } from '../../../seite/bau.ts';
import { stilEinmal } from '../../../seite/zierde.ts';
import * as vorlagen from '../../gemeinsam/startvorlagen.ts';
import type { Webseite } from '../../gemeinsam/webseite.ts';
import type { Lage } from '../editor/editor.ts';
import { VORSCHAU, vorschaudaten, vorschaukanal } from '../editor/vorschau.ts';
import stil from './startvorlagen.css' with { type: 'text' };

/**
 * The width at which a preview counts as full size. The ResizeObserver below divides a card's
 * picture width by it, so 320 px gives a scale of 320 / 1280 = 0.25.
 */
const BREITE = 1280;
const HOEHE = 900;
/** How much of a miniature's height its card shows. */
const AUSSCHNITT = 0.62;

type Grund = 'leer' | 'abbrechen' | 'ersetzt';

interface Optionen extends Pick<Lage, 'betrieb' | 'pakete' | 'bildAdressen'> {
  w: Webseite;
  anlassInfo?: ReturnType<typeof vorschaudaten>['anlassInfo'];
  /** At the beginning, or later to take another one. */
  modus?: 'start' | 'wechseln';
  /** Address of the preview. */
  seite?: string;
  beiWahl?(neu: Webseite, id: string, vorher: Webseite): void;
  beiSchliessen?(grund: Grund): void;
}

const WORTE = {
  start: {
    titel: 'Womit fängst du an?',
    text: 'Such dir aus, was deinem Geschmack am nächsten kommt. Farben, Texte und Reihenfolge änderst du danach, wie du willst.',
    zu: 'Leer anfangen',
    grund: 'leer',
  },
  wechseln: {
    titel: 'Vorlage wechseln',
    text: 'Aussehen und Reihenfolge kommen neu. Was du selbst geschrieben hast und deine Bilder bleiben.',
    zu: 'Abbrechen',
    grund: 'abbrechen',
  },
} as const;

/**
 * Closes the open dialog, and is undefined while none is open. It lives at module level so that a
 * second call of `oeffnen` and the exported `schliessen` reach the same dialog.
 */
let schliessenOffene: ((grund: Grund) => void) | undefined;

const schliessen = (grund: Grund = 'abbrechen'): void => schliessenOffene?.(grund);

function oeffnen(optionen: Optionen) {
  // A dialog that is still open goes first and tells its own caller 'ersetzt', so two never stand
  // on top of each other.
  schliessen('ersetzt');
  stilEinmal('vl-startvorlagen-stil', stil);
  const { beiSchliessen, beiWahl, betrieb, bildAdressen, modus = 'start', pakete, w } = optionen;
  const { grund, text, titel, zu } = WORTE[modus];
  // Each card applies its template to this copy, not to `w`, so changes the caller makes meanwhile
  // don't mix in, and `beiWahl` can hand back the state before the choice.
  const vorher = structuredClone(w);
  const fokusVorher = document.activeElement;
  const ende = new AbortController();
  const aktuell = modus === 'wechseln' ? vorlagen.erkennen(w) : '';

  // The teardown shared by choosing and closing. It calls no callback itself, so each way out
  // reports exactly once; the abort ends the signal that every card's preview channel was given.
  function beenden(): void {
    ende.abort();
    groesse.disconnect();
    schliessenOffene = undefined;
    dialog.close();
    dialog.remove();
    if (fokusVorher instanceof HTMLElement) fokusVorher.focus();
  }
  const ohneWahl = (warum: Grund) => {
    beenden();
    beiSchliessen?.(warum);
  };

  function karte({ id, kurz, name }: (typeof vorlagen.liste)[number]) {
    const webseite = vorlagen.anwenden(vorher, id, { betrieb, pakete });
    const daten = { ...vorschaudaten({ webseite, betrieb, pakete, bildAdressen }) };
    if (optionen.anlassInfo) daten.anlassInfo = optionen.anlassInfo;
    const rahmen = bau('iframe', {
      src: optionen.seite ?? VORSCHAU,
      'aria-hidden': 'true',
      tabindex: -1,
      scrolling: 'no',
      inert: true,
    });
    // Sent when the frame has loaded and again when it reports ready, so it doesn't matter which
    // comes first. `schicken` is declared below, which works because `zeigen` first runs from
    // those events.
    const zeigen = () => schicken({ typ: 'vl-webseite', daten });
    const schicken = vorschaukanal(
      rahmen,
      ({ typ }) => {
        if (typ === 'vl-webseite-bereit') zeigen();
      },
      ende.signal,
    );
    rahmen.addEventListener('load', zeigen);
    const gewaehlt = id === aktuell;
    const taste = bau(
      'button',
      { type: 'button', 'aria-pressed': modus === 'wechseln' ? String(gewaehlt) : null },
      bau('span', { class: 'bild' }, rahmen),
      bau('b', {}, gewaehlt ? `${name} · aktuell` : name),
      bau('span', {}, kurz),
    );
    taste.addEventListener('click', () => {
      // Torn down before the callback, so that `beiWahl` may open a new dialog without this one
      // clearing its `schliessenOffene`. `beiSchliessen` stays silent after a choice.
      beenden();
      beiWahl?.(webseite, id, vorher);
    });
    return taste;
  }

  const karten = vorlagen.liste.map(karte);
  const auswahl = bau('div', { class: 'auswahl' }, ...karten);
  const fuss = bau(
    'footer',
    {},
    knopf(zu, () => ohneWahl(grund)),
  );
  if (modus === 'start') {
    fuss.prepend(bau('p', {}, 'Du kannst die Vorlage später unter „Aufbau“ wechseln.'));
  }
  const dialog = bau(
    'dialog',
    { class: 'vl-startvorlagen', 'aria-label': titel },
    bau('h2', {}, titel),
    bau('p', {}, text),
    auswahl,
    fuss,
  );
  const groesse = new ResizeObserver(() => {
    for (const bild of auswahl.querySelectorAll<HTMLElement>('.bild')) {
      // With a picture 320 px wide, `mass` is 0.25 and the height becomes 900 * 0.25 * 0.62 =
      // 139.5 px; the frame shrinks by the same factor.
      const mass = bild.clientWidth / BREITE;
      bild.style.height = `${HOEHE * mass * AUSSCHNITT}px`;
      bild.querySelector('iframe')!.style.scale = String(mass);
    }
  });

  dialog.addEventListener('cancel', (e) => {
    // Escape would let the browser close the dialog by itself, leaving the element, the observer
    // and the channels behind and the caller uninformed.
    e.preventDefault();
    ohneWahl(grund);
  });
  dialog.addEventListener('keydown', (e) => {
    if (e.key !== 'Tab') return;
    const tasten = [...dialog.querySelectorAll('button')];
    const stelle = tasten.indexOf(document.activeElement as HTMLButtonElement);
    e.preventDefault();
    // Keeps the focus going round inside the dialog. With five buttons, Tab on the last gives 5 %
    // 5 = 0, the first; Shift+Tab on the first gives -1, which `at` reads as the last.
    tasten.at((stelle + (e.shiftKey ? -1 : 1)) % tasten.length)?.focus();
  });
  document.body.append(dialog);
  dialog.showModal();
  // Observing also reports the initial size, so the miniatures get their scale without a resize.
  groesse.observe(auswahl);
  // A card is pressed only when switching and when the current template was recognised; otherwise
  // the first one takes the focus.
  (karten.find((k) => k.ariaPressed === 'true') ?? karten[0])?.focus({ preventScroll: true });
  dialog.scrollTop = 0;
  schliessenOffene = ohneWahl;
  return { schliessen };
}

export const VLStartvorlagen = { ...vorlagen, oeffnen, schliessen };

declare global {
  interface Window {
    VLStartvorlagen: typeof VLStartvorlagen;
  }
}

window.VLStartvorlagen = VLStartvorlagen;
