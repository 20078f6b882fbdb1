import { html, nothing, render } from 'lit-html';
import { KIOSK } from '../../../cockpit/seite/wege.ts';
import { bau } from '../../../seite/bau.ts';
import { Abgelehnt, senden } from '../../../seite/netz.ts';

const ZU_VIELE = 429;

/** Covers the page until somebody knows the PIN. It hides; what may be changed, the box decides. */
export function pinsperre(): void {
  const sperre = bau('form', { id: 'pinSperre' });
  const dahinter = [...document.body.children];
  const sperren = (an: boolean) => {
    for (const teil of dahinter) teil.toggleAttribute('inert', an);
    document.documentElement.classList.toggle('gesperrt', an);
  };

  const zeigen = (fehler = '') =>
    render(
      html`<img src="/assets/velmaris-mark.svg" alt="velmaris" width="64" height="64">
        <label for="pinFeld">Cockpit ist gesperrt. Bitte PIN eingeben.</label>
        <input id="pinFeld" type="password" inputmode="numeric" autocomplete="one-time-code" placeholder="••••">
        <button class="knopf knopf--haupt knopf--gross">Entsperren</button>
        <a href="/cockpit.html">← Zurück zur Box-Übersicht</a>
        <p role="alert">${fehler || nothing}</p>
        <small>PIN vergessen? In den <a href=${KIOSK}>„Booth-Einstellungen“</a> steht unter „System & Diagnose“ neben der Kiosk-PIN der Knopf „Entfernen“. Mit der Gerätekennung geht das auch vom Handy.</small>`,
      sperre,
    );

  sperre.addEventListener('submit', async (e) => {
    e.preventDefault();
    const feld = sperre.querySelector('input') as HTMLInputElement;
    zeigen();
    try {
      await senden('/api/kiosk/pin', 'POST', { pin: feld.value });
      sperren(false);
      sperre.remove();
    } catch (fehler) {
      // Without an answer there is nothing to say about the PIN.
      if (!(fehler instanceof Abgelehnt)) return;
      const kurz = fehler.status === ZU_VIELE ? 'Zu viele Versuche – kurz warten.' : 'Falsche PIN.';
      // After many wrong ones it takes minutes, and the box says how many.
      zeigen(fehler.message.includes('Minute') ? fehler.message : kurz);
      feld.value = '';
      feld.focus();
    }
  });
  zeigen();
  sperren(true);
  document.body.append(sperre);
  sperre.querySelector('input')?.focus();
}
