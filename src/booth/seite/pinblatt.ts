/** Asks for the operator's PIN, on a sheet over the guests' page. */
import type { Quittung } from '../../kern/gemeinsam/auskunft.ts';
import { bau } from '../../seite/bau.ts';
import { inhaltVon } from '../../seite/netz.ts';
import { alsJson, boxFragen } from './anfrage.ts';
import { symbol } from './beiwerk.ts';
import { blattOeffnen } from './blatt.ts';
import { knopf } from './dom.ts';

const PIN_BLATT_MS = 30_000;
const ANTWORT_MS = 5000;

const FALSCH = 'PIN stimmt nicht.';

/** What is wrong with a PIN, or nothing when it opens the menu. */
async function pinEinwand(pin: string): Promise<string> {
  try {
    const antwort = await boxFragen('/api/kiosk/pin', alsJson({ pin }), ANTWORT_MS);
    const { error, ok } = await inhaltVon<Quittung>(antwort);
    // After many wrong ones it takes minutes, and the box says how many.
    if (error?.includes('Minute')) return error;
    if (antwort.status === 429) return 'Zu viele Versuche. Kurz warten.';
    return antwort.ok && ok ? '' : FALSCH;
  } catch {
    return 'Keine Verbindung zur Box.';
  }
}

/** Leads to an operator's page as soon as the PIN is right, and this one is ready to go. */
export function pinFragen(ziel: string, abschliessen?: () => Promise<void>): void {
  if (document.querySelector('.pin-blatt[open]')) return;
  const feld = bau('input', { class: 'pin-feld' });
  Object.assign(feld, { type: 'password', inputMode: 'numeric', autocomplete: 'one-time-code' });
  feld.setAttribute('aria-label', 'PIN');
  const satz = bau('p', {}, 'PIN eingeben.');
  const fehler = bau('p', { class: 'pin-fehler' });
  fehler.setAttribute('role', 'alert');

  const oeffnen = async () => {
    if (oeffner.disabled) return;
    oeffner.disabled = true;
    fehler.textContent = '';
    const einwand = await pinEinwand(feld.value);
    if (!blatt.open) return;
    if (!einwand) {
      // Guests may still hold still, and whoever cancels meanwhile has left the booth to them.
      clearTimeout(ende);
      satz.textContent = 'Stimmt. Einen Moment …';
      await abschliessen?.();
      if (blatt.open) location.assign(ziel);
      return;
    }
    oeffner.disabled = false;
    fehler.textContent = einwand;
    // One line as before: the digits stay where the fingers are.
    if (einwand === FALSCH) satz.textContent = 'Vergessen? Am Handy entfernen.';
    feld.value = '';
    feld.focus();
  };

  const oeffner = knopf('taste gross', oeffnen, 'Öffnen');

  const taste = (name: string, inhalt: Node | string, neuerWert: () => string) => {
    const k = knopf('ziffer', () => {}, inhalt);
    k.setAttribute('aria-label', name);
    // At the touch, not at its end: quick fingers lose no digit. The keyboard only clicks.
    const druecken = () => {
      feld.value = neuerWert();
      fehler.textContent = '';
    };
    k.addEventListener('pointerdown', druecken);
    k.addEventListener('click', ({ detail }) => detail === 0 && druecken());
    // The field keeps the focus, so Enter always opens.
    k.addEventListener('mousedown', (e) => e.preventDefault());
    return k;
  };
  const ziffer = (z: number) => taste(String(z), String(z), () => feld.value + z);

  const blatt = blattOeffnen(
    'pin-blatt',
    'Betreiber-Menü',
    satz,
    feld,
    fehler,
    bau(
      'div',
      { class: 'ziffern' },
      ...[1, 2, 3, 4, 5, 6, 7, 8, 9].map(ziffer),
      bau('span'),
      ziffer(0),
      taste('Letzte Ziffer löschen', symbol('zurueck'), () => feld.value.slice(0, -1)),
    ),
    bau(
      'div',
      { class: 'tasten' },
      knopf('taste', () => blatt.close(), 'Abbrechen'),
      oeffner,
    ),
  );
  feld.addEventListener('keydown', (e) => {
    if (e.key === 'Enter') oeffnen();
  });
  setTimeout(() => feld.focus(), 50);

  // Left alone it goes away; somebody who is typing has his time.
  let ende: ReturnType<typeof setTimeout>;
  const warten = () => {
    clearTimeout(ende);
    ende = setTimeout(() => blatt.close(), PIN_BLATT_MS);
  };
  for (const art of ['pointerdown', 'keydown']) blatt.addEventListener(art, warten);
  blatt.addEventListener('close', () => clearTimeout(ende));
  warten();
}
