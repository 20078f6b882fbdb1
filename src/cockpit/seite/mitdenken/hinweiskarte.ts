/*
 * Builds the hint cards: a symbol, title and text, then at most one direct action, a link, and a
 * button that puts the hint off. The PIN form and the action button both run through the same
 * routine, which locks the button, does the work, reports the outcome and has the evaluation
 * reloaded. A finished card is not removed here; it goes when the reloaded hints no longer contain
 * it.
 */
import { guard } from 'lit-html/directives/guard.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { bau } from '../../../seite/bau.ts';
import { grundVon, senden } from '../../../seite/netz.ts';
import { meldung } from '../meldung.ts';
import { alsBetreiber } from '../schluessel.ts';
import { zeichen } from '../symbole.ts';
import type { Hinweis } from './hinweise.ts';
import { nachAenderung, spaeter } from './mitdenken.ts';

/** Does something from a card: its button is busy meanwhile, and the card dims once it is done. */
async function ausfuehren(
  karte: HTMLElement,
  knopf: HTMLButtonElement,
  fehlschlag: string,
  los: () => Promise<string>,
) {
  knopf.disabled = true;
  knopf.setAttribute('aria-busy', 'true');
  try {
    // Whoever does not show the key hears from the box what it refuses.
    await alsBetreiber('/api/befehl/pruefen').catch(() => {});
    // What `los` returns becomes the success message; an empty string falls back to the general
    // one.
    const ergebnis = await los();
    karte.classList.add('md-erledigt');
    meldung(ergebnis || 'Erledigt ✓');
    // Awaited so that the button stays locked until the new state is in. It swallows its own
    // failures, so a failed reload never turns a finished action into an error message.
    await nachAenderung();
  } catch (fehler) {
    meldung(`${fehlschlag}: ${grundVon(fehler)}`, 'fehler');
  }
  // Reached after success and failure alike. A hint that still says the same keeps this very
  // element, so the card must become usable again.
  karte.classList.remove('md-erledigt');
  knopf.removeAttribute('aria-busy');
  knopf.disabled = false;
}

function pinFormular(karte: HTMLElement) {
  const feld = bau('input', {
    type: 'password',
    inputmode: 'numeric',
    autocomplete: 'one-time-code',
    placeholder: 'PIN',
    pattern: '[0-9]{4,8}',
    minlength: 4,
    maxlength: 8,
    required: true,
    title: '4 bis 8 Ziffern',
    'aria-label': 'Neue Kiosk-PIN, 4 bis 8 Ziffern',
  });
  const knopf = bau('button', { class: 'knopf' }, 'Setzen');
  const formular = bau('form', { class: 'md-pin' }, feld, knopf);
  // The browser fires this only once the field passes its checks, so `senden` gets 4 to 8 digits.
  // Listening for a click instead would skip them.
  formular.addEventListener('submit', (e) => {
    e.preventDefault();
    ausfuehren(karte, knopf, 'Nicht gesetzt', async () => {
      await senden('/api/settings', 'PUT', { kiosk: { enabled: true, pin: feld.value } });
      return 'Kiosk-PIN gesetzt ✓';
    });
  });
  return formular;
}

function tatknopf(karte: HTMLElement, { text, los }: NonNullable<Hinweis['tun']>) {
  const knopf = bau('button', { type: 'button', class: 'knopf' }, text);
  knopf.addEventListener('click', () => ausfuehren(karte, knopf, 'Ging nicht', los));
  return knopf;
}

function spaeterknopf(id: string) {
  const knopf = bau(
    'button',
    { type: 'button', class: 'md-spaeter', title: 'Einen Tag ausblenden' },
    'Später',
  );
  knopf.addEventListener('click', () => spaeter(id));
  return knopf;
}

/** A hint with everything that can be done about it. */
export function hinweisElement(hinweis: Hinweis, platz = 0): HTMLElement {
  const { id, art, symbol, titel, text, link, knopf = 'Öffnen', tun, pin } = hinweis;
  const karte = bau('div', {
    class: `md-hinweis md-hinweis--${art}`,
    'data-id': id,
    style: `--platz:${platz}`,
  });
  // `pin` wins over `tun`: a hint with both shows only the form.
  const tat = pin ? pinFormular(karte) : tun && tatknopf(karte, tun);
  karte.append(
    zeichen(symbol),
    bau('div', { class: 'k-text' }, bau('b', {}, titel), text ? bau('span', {}, text) : null),
    bau(
      'div',
      { class: 'knoepfe' },
      tat,
      link ? bau('a', { class: 'knopf knopf--umriss', href: link }, knopf) : null,
    ),
    art === 'fehler' ? '' : spaeterknopf(id),
  );
  return karte;
}

/** These hints. The card of one that says the same as before stays, with what is typed in it. */
export const hinweisliste = (hinweise: readonly Hinweis[]) =>
  repeat(
    hinweise,
    (hinweis) => JSON.stringify(hinweis),
    (hinweis, i) => guard([], () => hinweisElement(hinweis, i)),
  );
