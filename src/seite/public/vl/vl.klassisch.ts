/**
 * The page script `vl`: toasts and line icons, and the way of older operator pages into the common
 * frame. Pages load it in their head, not deferred, so that scripts in the body can call it at once.
 */
import type { HuelleOptionen } from '../../../cockpit/public/ui/huelle.ts';
import { bau } from '../../bau.ts';

const SYMBOL_PFAD = '/assets/icons/';
const RAHMEN_STIL = '/ui/layout.css';
const RAHMEN = '/ui/huelle.js';

/** Shows what has just been added, so that it moves in; also where frames are held back. */
function zeigen(knoten: Element) {
  const jetzt = () => knoten.classList.add('is-da');
  requestAnimationFrame(() => requestAnimationFrame(jetzt));
  setTimeout(jetzt, 60);
}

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

/** Gives every element with `data-symbol` its line icon, in the colour of the text around it. */
function symbole(wurzel: ParentNode = document): void {
  for (const knoten of wurzel.querySelectorAll<HTMLElement>('[data-symbol]')) {
    const name = knoten.dataset.symbol;
    if (name) knoten.style.setProperty('--vl-symbol', `url("${SYMBOL_PFAD}${name}.svg")`);
  }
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
  const eigenerKopf = body.classList.contains('welt-b') || document.querySelector('.vl-kopfleiste');
  if (body.classList.contains('vl') && vlSchale === 'cockpit' && !eigenerKopf) {
    huelleAnlegen({ titel: vlBereich ?? ohneProdukt(document.title) });
  }
  symbole();
}

export const vl = { meldung, symbole };

declare global {
  interface Window {
    vl: typeof vl;
  }
}

document.documentElement.classList.add('vl-js');
if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', aufbauen);
else aufbauen();
window.vl = vl;
