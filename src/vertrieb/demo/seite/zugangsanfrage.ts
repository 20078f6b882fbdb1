/*
 * Runs the request form from choosing a package to the thanks. Elements with `data-pkg` preset the
 * package, and submitting collects the fields and sends them as one request. Success swaps the
 * form for the thanks; failure gives the button back with the entries untouched.
 */
import type {} from '../../../animationen/public/konfetti.ts';
import { kennungFuer } from '../../../gaeste/seite/zustellen.ts';
import { element } from '../../../seite/bau.ts';
import { senden } from '../../../seite/netz.ts';

/**
 * Keys are the names in the request, values the ids of the inputs.
 */
const FELDER = {
  name: 'fName',
  contact: 'fContact',
  date: 'fDate',
  package: 'fPackage',
  message: 'fMessage',
};

/** The form that asks for access. Sent once, it stays away until the page is opened anew. */
export function zugangsanfrage(): void {
  const formular = element<HTMLFormElement>('zugang');
  const knopf = element<HTMLButtonElement>('senden');
  const edition = element<HTMLSelectElement>('fPackage');
  for (const wahl of document.querySelectorAll<HTMLElement>('[data-pkg]')) {
    wahl.addEventListener('click', () => {
      // A value that matches no option leaves the select without a choice.
      edition.value = wahl.dataset.pkg ?? '';
    });
  }

  function danken(): void {
    const dank = element('formOk');
    formular.hidden = true;
    dank.hidden = false;
    dank.scrollIntoView({ behavior: 'smooth', block: 'center' });
    // The smooth scrolling gets a head start, so the confetti does not burst out of view.
    setTimeout(() => {
      window.VelmarisConfetti?.fromEl(element('formKonfetti'), { count: 120, spread: 1.8 });
    }, 300);
  }

  formular.addEventListener('submit', async (ereignis) => {
    ereignis.preventDefault();
    knopf.disabled = true;
    knopf.textContent = 'Wird gesendet …';
    const anfrage = Object.fromEntries(
      Object.entries(FELDER).map(([name, id]) => [name, element<HTMLInputElement>(id).value]),
    );
    // Both outcomes become a boolean, so a failed request does not throw past the code that frees
    // the button.
    const genommen = await senden('/api/inquiry', 'POST', anfrage, kennungFuer(anfrage)).then(
      () => true,
      () => false,
    );
    if (genommen) {
      danken();
      return;
    }
    knopf.disabled = false;
    knopf.textContent = 'Anfrage absenden';
    alert('Hoppla – bitte versuche es erneut oder schreib uns direkt.');
  });
}
