/** The gate of a gallery with an access code. */
import { klemmen } from '../../gemeinsam/pruefen.ts';
import type { Fehlerantwort } from '../../kern/gemeinsam/auskunft.ts';
import { bau, element } from '../../seite/bau.ts';
import { frist } from '../../seite/frist.ts';
import { neuStarten } from '../../seite/zierde.ts';
import { DATEN, RUHIG, TOKEN } from './lage.ts';

const OHNE_ANGABE = 6;
/**
 * The bounds for the number of boxes. The lower one is also the least that is sent when the guest
 * submits by hand.
 */
const [KUERZESTER, LAENGSTER] = [4, 12];
const AUFGANG_MS = 520;
const GEDULD_MS = 30_000;

const wurzel = document.documentElement;
let laenge = OHNE_ANGABE;
/**
 * True while a code is being checked. A full code sends itself and the form can be submitted too,
 * so this keeps a second request from starting.
 */
let prueft = false;

const feld = () => element<HTMLInputElement>('code');

/**
 * The input holds the code, the boxes only mirror it. With six boxes and six characters the mark
 * stays on the last one, index 5; without focus it is -1, which fits no box.
 */
function torMalen(): void {
  const { value } = feld();
  const jetzt = document.activeElement === feld() ? Math.min(value.length, laenge - 1) : -1;
  for (const [i, kasten] of [...element('kaestchen').children].entries()) {
    kasten.textContent = value[i] ?? '';
    kasten.classList.toggle('voll', i < value.length);
    kasten.classList.toggle('jetzt', i === jetzt);
  }
}

function torFehler(text: string): void {
  const tor = element('tor');
  element('torfehler').textContent = text;
  tor.classList.add('falsch');
  neuStarten(tor, 'schuettelt');
  navigator.vibrate?.(60);
  // Emptying the field by script fires no `input` event. So the message stays, but the boxes have
  // to be painted by hand.
  feld().value = '';
  torMalen();
  feld().focus();
}

function pruefen(laeuft: boolean): void {
  prueft = laeuft;
  element('tor').classList.toggle('prueft', laeuft);
  const knopf = element<HTMLButtonElement>('oeffnen');
  knopf.disabled = laeuft;
  knopf.textContent = laeuft ? 'Wird geprüft …' : 'Galerie öffnen';
}

/** In a frame of the couple's own web site, browsers keep no note that the code was right. */
function imEigenenFenster(): void {
  // Resets the field and empties the message first; setting the text afterwards would wipe out the
  // link.
  torFehler('');
  const weg = { href: `/g/${TOKEN}`, target: '_blank' };
  element('torfehler').append(
    'Auf dieser Seite merkt sich dein Browser den Code nicht. ',
    bau('a', weg, 'Galerie im eigenen Fenster öffnen'),
  );
}

/** Whether the box took the code; what it says otherwise is thrown as text. */
async function codePruefen(code: string): Promise<boolean> {
  const antwort = await fetch(`${DATEN}/freischalten`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ code }),
    signal: frist(GEDULD_MS),
  });
  // Read for a success as well. An answer that is not JSON throws and ends in the `catch` of
  // `torSenden`.
  const { error }: Fehlerantwort = await antwort.json();
  pruefen(false);
  // A refusal is shown here and answered with false, so the caller only has to stop.
  if (antwort.status !== 200) torFehler(error || 'Das ging gerade nicht.');
  return antwort.status === 200;
}

/** `nachOeffnen` loads the gallery anew and answers whether it is open now. */
async function torSenden(nachOeffnen: () => Promise<boolean>): Promise<void> {
  if (prueft) return;
  const { value } = feld();
  if (value.length < KUERZESTER) {
    element('torfehler').textContent = 'Bitte den ganzen Code eingeben.';
    feld().focus();
    return;
  }
  const tor = element('tor');
  pruefen(true);
  try {
    if (!(await codePruefen(value))) return;
    tor.classList.add('offen');
    // The gate gets its time to open before the gallery is loaded.
    await new Promise((weiter) => setTimeout(weiter, RUHIG ? 0 : AUFGANG_MS));
    if (await nachOeffnen()) {
      tor.hidden = true;
      wurzel.classList.remove('zu');
    } else if (window.top === window) {
      // The code was right, yet the gallery stayed closed. Only inside a frame is the link to a
      // window of its own offered.
      torFehler('Das hat nicht geklappt. Bitte die Seite neu laden.');
    } else imEigenenFenster();
  } catch {
    // Errors from `nachOeffnen` land here too, when the gate already has the class `offen`, so
    // both states are taken back.
    pruefen(false);
    tor.classList.remove('offen');
    torFehler('Keine Verbindung. Bitte nochmal versuchen.');
  }
  tor.classList.remove('offen');
}

export function torZeigen(codeLaenge = OHNE_ANGABE): void {
  // This length sets the number of boxes, where the input is cut and when the code sends itself.
  laenge = klemmen(codeLaenge, KUERZESTER, LAENGSTER);
  wurzel.classList.add('zu');
  element('kaestchen').replaceChildren(...Array.from({ length: laenge }, () => bau('i')));
  element('kaestchen').classList.toggle('viele', laenge > 7);
  element('tor').hidden = false;
  torMalen();
  setTimeout(() => feld().focus({ preventScroll: true }), RUHIG ? 0 : 700);
}

export function torEinrichten(nachOeffnen: () => Promise<boolean>): void {
  feld().addEventListener('input', () => {
    // With six boxes, "ab-12 c9x" becomes "AB12C9": capitals first, then all but letters and
    // digits dropped, then the cut. Capitals have to come first, as the filter would drop small
    // letters.
    feld().value = feld()
      .value.toUpperCase()
      .replace(/[^A-Z0-9]/g, '')
      .slice(0, laenge);
    element('torfehler').textContent = '';
    element('tor').classList.remove('falsch');
    torMalen();
    // The last character sends the code without a tap on the button.
    if (feld().value.length === laenge) torSenden(nachOeffnen);
  });
  for (const anlass of ['focus', 'blur']) feld().addEventListener(anlass, torMalen);
  element('tor').addEventListener('submit', (ereignis) => {
    // Keeps the browser from sending the form itself and leaving the page. A code shorter than the
    // boxes can be sent this way, from four characters on.
    ereignis.preventDefault();
    torSenden(nachOeffnen);
  });
}
