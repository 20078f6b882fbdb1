/*
 * Builds a bar of shortcuts once and hands back a function that adapts it to the bookings. Links
 * lead to other pages, while buttons run a task here and stay locked meanwhile. The returned
 * function only hides, shows and relabels elements made at the start, so it can be called again
 * with each new answer.
 */
import { ablauf as probedruckAblauf } from '../../../druck/seite/probedruck.ts';
import { letzteZeigen } from '../../../feiern/seite/fotoschau.ts';
import { bau } from '../../../seite/bau.ts';
import { meldung } from '../meldung.ts';
import { nachAenderung } from '../mitdenken/mitdenken.ts';
import type { Buchung } from '../mitdenken/quellen.ts';
import { type Symbolname, zeichen } from '../symbole.ts';

const inhalt = (text: string, symbol: Symbolname) => [zeichen(symbol), bau('span', {}, text)];

const weg = (text: string, symbol: Symbolname, href: string) =>
  bau('a', { href }, ...inhalt(text, symbol));

/** Something that this page does itself; again once it is done. */
function tat(text: string, symbol: Symbolname, tun: () => Promise<void>) {
  const knopf = bau('button', { type: 'button' }, ...inhalt(text, symbol));
  knopf.addEventListener('click', async () => {
    // Locked before the wait, so a second click cannot start the same task twice.
    knopf.disabled = true;
    await tun();
    knopf.disabled = false;
  });
  return knopf;
}

async function probeblatt() {
  await probedruckAblauf({
    melden: (text, art) => meldung(text, art === 'gut' ? 'gut' : 'fehler'),
  });
  // Comes after the print flow has ended, so that what is worked out anew can take the print into
  // account.
  nachAenderung();
}

/** The tasks of every day. Answers how to tell the bookings; a box that keeps none plans parties. */
export function schnellwege(leiste: HTMLElement): (buchungen?: readonly Buchung[] | null) => void {
  const feier = weg('Heutiges Projekt', 'kalender', '/projekte.html');
  const auftraege = weg('Aufträge', 'auftraege', '/auftraege.html');
  const marke = bau('span', { class: 'marke-zahl', hidden: true });
  auftraege.append(marke);
  auftraege.hidden = true;
  leiste.append(
    weg('Vorlage wählen', 'vorlage', '/druck-vorlagen.html'),
    weg('Willkommens\u00adbild', 'willkommen', '/willkommen-editor.html'),
    tat('Probeblatt drucken', 'drucker', probeblatt),
    weg('Wand & Diashow', 'fenster', '/box.html'),
    feier,
    auftraege,
    tat('Galerie', 'galerie', letzteZeigen),
  );
  return (buchungen) => {
    // An empty list still counts as keeping bookings and shows the orders link; null or undefined
    // shows the project link instead.
    feier.hidden = !!buchungen;
    auftraege.hidden = !buchungen;
    // Of five bookings with two at "angefragt" the badge says 2; at 0 it is hidden.
    const anfragen = buchungen?.filter(({ status }) => status === 'angefragt').length ?? 0;
    marke.hidden = anfragen === 0;
    marke.textContent = String(anfragen);
    marke.setAttribute('aria-label', `${anfragen} offene Anfragen`);
  };
}
