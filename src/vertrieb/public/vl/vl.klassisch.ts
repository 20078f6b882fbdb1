/**
 * The page script `vl`: what the shared building blocks of pages do, the header and footer of the
 * public pages, and the way of older operator pages into the common frame. Pages load it in their
 * head, not deferred, so that scripts in the body can call it at once.
 */
import type { HuelleOptionen } from '../../../cockpit/public/ui/huelle.ts';
import { bau } from '../../../seite/bau.ts';
import { COCKPIT_NAV, NAV } from '../../gemeinsam/wege.ts';
import {
  akkordeons,
  dialogeVerdrahten,
  einrichten,
  staffeln,
  symbole,
  videoRuhe,
  zaehle,
  zeigen,
} from '../../seite/schale/bausteine.ts';
import { fusszeile } from '../../seite/schale/fusszeile.ts';
import { kopfleisteSetzen } from '../../seite/schale/kopfleiste.ts';

const RAHMEN_STIL = '/ui/layout.css';
const RAHMEN = '/ui/huelle.js';

/** A toast; several stand below each other in the order of their arrival. */
function meldung(text: string, art?: string, dauer?: number): HTMLElement {
  let stapel = document.querySelector('.vl-meldungen');
  if (!stapel) {
    stapel = bau('div', { class: 'vl-meldungen', role: 'status', 'aria-live': 'polite' });
    document.body.append(stapel);
  }
  const toast = bau('div', { class: `vl-meldung${art ? ` vl-meldung--${art}` : ''}` }, text);
  stapel.append(toast);
  zeigen(toast);
  setTimeout(() => {
    toast.classList.remove('is-da');
    setTimeout(() => toast.remove(), 250);
  }, dauer || 2600);
  return toast;
}

/** Writes into the page's plan badge, where it has one. */
function plan(text?: string): void {
  const schild = document.getElementById('vl-plan');
  if (schild) schild.textContent = text || 'aktiv';
}

/** Lets the loading screen fade; after so many milliseconds it is gone. */
function ladenAus(dauer: number): void {
  const schirm = document.querySelector<HTMLElement>('.vl-laden');
  if (!schirm) return;
  schirm.style.transition = `opacity ${dauer}ms`;
  schirm.style.opacity = '0';
  schirm.style.pointerEvents = 'none';
  setTimeout(() => schirm.remove(), dauer);
}

const ohneProdukt = (titel: string) => titel.replace(/\s*[—–|-]\s*velmaris.*$/i, '');

function huelleAnlegen(optionen: HuelleOptionen) {
  const { head } = document;
  if (!document.querySelector('link[rel="stylesheet"][href*="/ui/layout"]')) {
    head.append(bau('link', { rel: 'stylesheet', href: RAHMEN_STIL }));
  }
  if (window.HuelleCockpit) {
    window.HuelleCockpit(optionen);
    return;
  }
  const skript = bau('script', { type: 'module', src: RAHMEN });
  skript.addEventListener('load', () => window.HuelleCockpit?.(optionen));
  head.append(skript);
}

function aufbauen() {
  const { body } = document;
  if (!body) return;
  const { vlSchale, vlBereich } = body.dataset;
  const gehoertDazu = body.classList.contains('vl');
  const eigenerKopf = document.querySelector('.vl-kopfleiste');
  if (gehoertDazu && vlSchale === 'web') {
    if (!eigenerKopf) kopfleisteSetzen(body);
    if (!document.querySelector('.vl-fuss')) body.append(fusszeile());
  }
  if (gehoertDazu && vlSchale === 'cockpit' && !eigenerKopf && !body.matches('.welt-b')) {
    huelleAnlegen({ titel: vlBereich ?? ohneProdukt(document.title) });
  }
  dialogeVerdrahten();
  einrichten();
}

export const vl = {
  akkordeons,
  staffeln,
  symbole,
  videoRuhe,
  zaehle,
  meldung,
  plan,
  ladenAus,
  nav: NAV.map(([text, ziel]) => ({ text, ziel })),
  cockpitNav: COCKPIT_NAV.map(([text, ziel]) => ({ text, ziel })),
};

declare global {
  interface Window {
    vl: typeof vl;
  }
}

document.documentElement.classList.add('vl-js');
if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', aufbauen);
else aufbauen();
window.vl = vl;
