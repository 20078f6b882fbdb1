/**
 * Shows the operator's brand on a page that guests, customers or screens at the event see. Load it
 * as a classic script: `<script async src="/vl/marke.js" data-flaeche="web"></script>`. Until the
 * box answers, the page stays as it is written. With `data-betrieb` it is the brand of the business
 * itself, whatever brand today's party has.
 */
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';
import { bau } from '../../../seite/bau.ts';
import { frist } from '../../../seite/frist.ts';
import { umbenannt } from '../../gemeinsam/name.ts';
import type { Marke } from '../../gemeinsam/regeln.ts';
import type {} from './marke-regeln.ts';

export interface VlMarke {
  /** The brand in force; null until it is loaded. */
  daten: Marke | null;
  /** Settles with the brand once it shows, or with null when it could not be loaded. */
  readonly bereit: Promise<Marke | null>;
  /** "web" names the product in a footer, "box" shows it only where it is the brand. */
  readonly flaeche: 'web' | 'box';
  /** A text without the product's name where the brand wants it so. */
  text(text: string): string;
  /** Loads and shows the brand again, after the settings changed. */
  neu(): Promise<Marke | null>;
}

declare global {
  interface Window {
    VlMarke: VlMarke;
  }
}

const { betrieb, flaeche: gewuenscht } = document.currentScript?.dataset ?? {};
const flaeche = gewuenscht === 'box' ? 'box' : 'web';
const vorschau = Number(new URLSearchParams(location.search).get('marke-vorschau')) || 0;

const alle = <E extends HTMLElement>(wahl: string) => document.querySelectorAll<E>(wahl);

async function regelnLaden(): Promise<void> {
  if (window.VlMarkeRegeln) return;
  const skript = bau('script', { type: 'module', src: '/vl/marke-regeln.js' });
  await new Promise((fertig) => {
    skript.onload = fertig;
    skript.onerror = fertig;
    document.head.append(skript);
  });
}

const LESEN_MS = 20_000;
/** A tablet at the event may have started before the box, with the pages that its browser keeps. */
const NOCHMAL_MS = 30_000;
let nochmal: ReturnType<typeof setTimeout> | undefined;

async function markeHolen(): Promise<Marke> {
  const frage =
    (vorschau ? `&marke-vorschau=${vorschau}` : '') + (betrieb === undefined ? '' : '&geraet=1');
  const signal = frist(LESEN_MS);
  const antwort = await fetch(`/api/marke?flaeche=${flaeche}${frage}`, {
    cache: 'no-store',
    signal,
  });
  if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
  return antwort.json();
}

async function seiteSteht(): Promise<void> {
  if (document.readyState !== 'loading') return;
  await new Promise((steht) => document.addEventListener('DOMContentLoaded', steht));
}

/** The title as the page wrote it, and as it was last shown. */
let rohtitel = '';
let gezeigterTitel: string | undefined;

function titelSetzen(): void {
  if (!window.VlMarkeRegeln) return;
  if (document.title !== gezeigterTitel) rohtitel = document.title;
  const titel = window.VlMarkeRegeln.titel(rohtitel, VlMarke.daten);
  if (document.title !== titel) document.title = titel;
  gezeigterTitel = document.title;
}

function symbolSetzen({ stufe, symbol, logo }: Marke): void {
  const href = stufe === 3 && (symbol || logo);
  if (!href) return;
  for (const link of alle('link[rel*="icon" i]')) link.remove();
  document.head.append(
    bau('link', { rel: 'icon', href }),
    bau('link', { rel: 'apple-touch-icon', href }),
  );
}

/** What a phone writes below the page's symbol on its home screen. */
function appNameSetzen(marke: Marke): void {
  if (marke.stufe === 1 || !window.VlMarkeRegeln) return;
  const name = 'apple-mobile-web-app-title';
  const feld = document.querySelector(`meta[name="${name}"]`) ?? bau('meta', { name });
  feld.setAttribute('content', window.VlMarkeRegeln.titel('', marke));
  document.head.append(feld);
}

function felderFuellen({ anzeigeName, logo, logoHell, name }: Marke): void {
  for (const feld of alle('[data-vl-marke="name"]')) {
    feld.textContent = anzeigeName;
    feld.hidden = !anzeigeName;
  }
  // A look or an occasion may have put a light ground behind what the page drew on a dark one.
  const dunkel = document.body.dataset.grund !== 'hell';
  for (const bild of alle<HTMLImageElement>('img[data-vl-marke="logo"]')) {
    const quelle = (dunkel && bild.dataset.grund === 'dunkel' && logoHell) || logo;
    if (quelle && bild.getAttribute('src') !== quelle) bild.src = quelle;
    // Made for dark grounds, it is read there without an edge around it.
    bild.style.setProperty('--vl-umriss', quelle && quelle === logoHell ? 'none' : '');
    bild.alt = name;
    bild.hidden = !quelle;
  }
}

const FUSS_STIL = `position: relative; z-index: 1; margin: 28px 0 18px; text-align: center;
  font-size: 12px; font-weight: 500; line-height: 1.4; letter-spacing: 0.04em`;

/** The footer that a page without a place for one gets. */
let eigenerFuss: HTMLElement | undefined;

function fussFaerben(): void {
  if (!eigenerFuss) return;
  const grund =
    getComputedStyle(document.body)
      .backgroundColor.match(/[\d.]+/g)
      ?.map(Number) ?? [];
  const [r = 0, g = 0, b = 0, deckung = 1] = grund;
  const hell = 0.299 * r + 0.587 * g + 0.114 * b > 160 && deckung > 0.5;
  eigenerFuss.dataset.grund = hell ? 'hell' : 'dunkel';
  eigenerFuss.style.color = hell ? '#1B1030' : 'var(--vl-on-dark-muted)';
}

function fussFuellen({ fussLink, fussText, name, stufe }: Marke): void {
  const text = flaeche === 'web' ? fussText : stufe === 1 && name ? 'velmaris' : '';
  if (text && flaeche === 'web' && !document.querySelector('[data-vl-marke="fuss"]')) {
    eigenerFuss = bau('p', { 'data-vl-marke': 'fuss', style: FUSS_STIL });
    document.body.append(eigenerFuss);
    fussFaerben();
  }
  const ziel = { href: fussLink, target: '_blank', rel: 'noopener' };
  for (const fuss of alle('[data-vl-marke="fuss"]')) {
    fuss.dataset.vlFrei = '';
    fuss.hidden = !text;
    fuss.replaceChildren(
      ...(text
        ? [bau('a', { ...ziel, style: 'color: inherit; text-decoration: none' }, text)]
        : []),
    );
  }
}

const ENDUNG = new URL(WEBSEITE).hostname.split('.').pop();
const PRODUKT = new RegExp(`(?:https?://)?(?:www\\.)?vel\\s?maris(?:\\.${ENDUNG})?`, 'gi');
const WORTMARKE = /^\s*vel\s?maris\s*$/i;
const BESCHRIFTUNGEN = ['alt', 'title', 'aria-label', 'placeholder'];
const AUSGENOMMEN = '[data-vl-frei], script, style, noscript, template';

/** A word mark in parts, such as "vel<b>maris</b>"; not the elements around it. */
function istWortmarke(element: Element): boolean {
  const teile = [...element.children];
  return (
    teile.length > 0 &&
    teile.length <= 3 &&
    WORTMARKE.test(element.textContent ?? '') &&
    !teile.some((teil) => WORTMARKE.test(teil.textContent ?? ''))
  );
}

function knotenFegen(knoten: Node, name: string): void {
  const element = knoten instanceof Element ? knoten : knoten.parentElement;
  if (!element || element.closest(AUSGENOMMEN)) return;
  if (knoten instanceof Text) {
    const sauber = umbenannt(knoten.data, PRODUKT, name);
    if (sauber !== knoten.data) knoten.data = sauber;
    return;
  }
  for (const merkmal of BESCHRIFTUNGEN) {
    const text = element.getAttribute(merkmal) ?? '';
    const sauber = umbenannt(text, PRODUKT, name);
    if (sauber !== text) element.setAttribute(merkmal, sauber.trim());
  }
  if (istWortmarke(element)) element.textContent = name;
}

/** From level 2 on no text of the page names the product, whoever wrote it there. */
function fegen(wurzel: Node): void {
  const { daten } = VlMarke;
  if (!daten || daten.stufe === 1) return;
  const gang = document.createTreeWalker(wurzel, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
  for (let knoten: Node | null = wurzel; knoten; knoten = gang.nextNode()) {
    knotenFegen(knoten, daten.name);
  }
}

let begleitet = false;
function begleiten(): void {
  if (begleitet) return;
  begleitet = true;
  const inhalt = { childList: true, characterData: true, subtree: true };
  const titel = document.head.querySelector('title');
  if (titel) new MutationObserver(titelSetzen).observe(titel, inhalt);

  new MutationObserver((aenderungen) => {
    for (const { addedNodes, target, type } of aenderungen) {
      for (const knoten of type === 'childList' ? addedNodes : [target]) fegen(knoten);
    }
  }).observe(document.body, { ...inhalt, attributeFilter: BESCHRIFTUNGEN });

  const neuerGrund = () => {
    if (VlMarke.daten) felderFuellen(VlMarke.daten);
    fussFaerben();
  };
  new MutationObserver(neuerGrund).observe(document.body, {
    attributeFilter: ['data-optik', 'data-welt', 'data-grund', 'style'],
  });
  window.addEventListener('load', neuerGrund);
}

async function laden(): Promise<Marke | null> {
  clearTimeout(nochmal);
  try {
    const [marke] = await Promise.all([markeHolen(), regelnLaden()]);
    await seiteSteht();
    VlMarke.daten = marke;
    titelSetzen();
    symbolSetzen(marke);
    appNameSetzen(marke);
    felderFuellen(marke);
    fussFuellen(marke);
    document.documentElement.dataset.markeStufe = String(marke.stufe);
    fegen(document.body);
    begleiten();
    return marke;
  } catch (fehler) {
    console.warn('Marke nicht geladen:', (fehler as Error).message);
    document.documentElement.dataset.markeStufe ??= '';
    nochmal = setTimeout(laden, NOCHMAL_MS);
    return null;
  }
}

const VlMarke: VlMarke = {
  daten: null,
  bereit: Promise.resolve().then(laden),
  flaeche,
  text: (text) =>
    VlMarke.daten && window.VlMarkeRegeln
      ? window.VlMarkeRegeln.textSaeubern(text, VlMarke.daten)
      : text,
  neu: laden,
};
window.VlMarke = VlMarke;
