/** Print-ready cards for tables, bar and entrance, each with the code of one guest page. */
import { html, nothing, render } from 'lit-html';
import { schriftenAnlegen } from '../../anlaesse/seite/welt-stil.ts';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { feld, wahlknoepfe } from '../../cockpit/seite/felder.ts';
import { fehlschlag } from '../../cockpit/seite/flaechen.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Feierauswahl } from '../../feiern/gemeinsam/antworten.ts';
import { auswahlLesen, feierfeld } from '../../feiern/seite/fuerwen.ts';
import { type Boxinfo, OHNE_NETZ } from '../../kern/gemeinsam/auskunft.ts';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { bau, element } from '../../seite/bau.ts';
import { gemerkt, merken } from '../../seite/gemerkt.ts';
import { horchen } from '../../seite/horchen.ts';
import { gibtEs, lesen, senden } from '../../seite/netz.ts';
import { nurImWlan } from '../../seite/netzadresse.ts';
import type { Welt } from '../gemeinsam/aussehen.ts';
import {
  blatt,
  FORMATE,
  type Formatname,
  kurzlink,
  STILE,
  type Stilname,
  unterzeile,
  ZIELE,
  type Zielname,
} from '../seite/karten.ts';
import type { Gaestewlan } from '../seite/wlandavor.ts';

HuelleCockpit({ titel: 'QR-Aufsteller', beiwerk: 'Druckvorlage für Tische und Eingang' });

const [WAHL, TEXTE] = ['afWahl', 'afTexte'];
/**
 * CSS counts 96 pixels to the inch of 25.4 mm, so a card 100 mm wide takes about 378 pixels.
 */
const PX_JE_MM = 96 / 25.4;
const RAND_PX = 44;
const ANTWORT_MS = 20_000;

interface Wahl {
  ziel: Zielname;
  f: Formatname;
  stil: Stilname;
}
interface Texte {
  titel?: string;
  unter?: string;
}

/**
 * The defaults; the buttons overwrite them in place, and `zeichnen` stores the result.
 */
const wahl: Wahl = { ziel: 'galerie', f: 'tisch', stil: 'anlass' };
const texte: Partial<Record<Zielname, Texte>> = gemerkt(TEXTE) ?? {};
const frueher = gemerkt<Partial<Wahl>>(WAHL) ?? {};
// A stored choice counts only if its table still has that name; otherwise the default stays.
// `Object.hasOwn` also keeps out inherited names such as `toString`.
if (Object.hasOwn(ZIELE, frueher.ziel ?? '')) wahl.ziel = frueher.ziel!;
if (Object.hasOwn(FORMATE, frueher.f ?? '')) wahl.f = frueher.f!;
if (Object.hasOwn(STILE, frueher.stil ?? '')) wahl.stil = frueher.stil!;

/**
 * These start values let the page draw itself before the box has answered.
 */
let auskunft: Partial<Boxinfo> = {};
let welt: Welt = {};
let event = '';
let wlan: Gaestewlan = {};
/** Cards are printed days before: for whom they may be, and for whom somebody wants them. */
let auswahl: Feierauswahl | undefined;
/**
 * Undefined means that nobody has chosen yet, and the party meant by the box applies.
 */
let gewaehlt: string | undefined;
/** What the operator wrote in place of the party's name. */
let eigenerName: string | undefined;
/** Why the page does not know what belongs on the cards. */
let stoerung: unknown;
/** Pages that this box lacks; no card may lead there. */
const fehlend = new Set<Zielname>();

/**
 * The sheet for the printer hangs apart from the preview, which is shrunk to fit the window.
 */
const druckbogen = bau('div', { id: 'druck' });
const seitenregel = bau('style');
document.head.append(seitenregel);
document.body.append(druckbogen);

/**
 * Until the box has told its base address, the origin of this page stands in.
 */
const adresseVon = (ziel: Zielname) =>
  ZIELE[ziel].adresse(auskunft, auskunft.base || location.origin);

/**
 * Builds the card for both preview and print. A heading or line left blank falls back to the
 * default of the target, whereas a party name that was deliberately emptied stays empty, because
 * only undefined falls back to `event`.
 */
function bogen() {
  const { titel, unter } = texte[wahl.ziel] ?? {};
  const ziel = ZIELE[wahl.ziel];
  return blatt(wahl.f, wahl.stil, welt, {
    adresse: adresseVon(wahl.ziel),
    event: (eigenerName ?? event).trim(),
    titel: titel?.trim() || ziel.titel,
    unter: unter?.trim() || unterzeile(ziel, adresseVon(wahl.ziel), wlan),
  });
}

/**
 * `K` ties the options to one field of `wahl`, so a format cannot end up as a style. A click
 * changes the field and redraws the whole page.
 */
function gruppe<K extends keyof Wahl>(
  titel: string,
  teil: K,
  optionen: readonly (readonly [Wahl[K], string])[],
) {
  return html`<div class="feld" role="group" aria-label=${titel}>
    <b>${titel}</b>
    <span class="k-wahl">${wahlknoepfe(optionen, wahl[teil], (wert) => {
      wahl[teil] = wert;
      zeichnen();
    })}</span>
  </div>`;
}

/**
 * Texts are kept per target: switching from one page to another brings back what was written for
 * that one. The default is shown as an example and is not stored.
 */
function textfeld(art: keyof Texte, titel: string, laenge: number) {
  const ziel = ZIELE[wahl.ziel];
  const beispiel = art === 'titel' ? ziel.titel : unterzeile(ziel, adresseVon(wahl.ziel), wlan);
  return feld({ art: 'text', titel, laenge, beispiel }, texte[wahl.ziel]?.[art] ?? '', (wert) => {
    texte[wahl.ziel] = { ...texte[wahl.ziel], [art]: String(wert) };
    merken(TEXTE, texte);
    zeichnen();
  });
}

/** What stands in the way of a card that works. */
function hindernis() {
  // A failed question to the box comes first, since without its answer the address below says
  // nothing. Both cases offer `laden` as the way to try again.
  if (stoerung) return fehlschlag(stoerung, laden);
  if (!auskunft.base || new URL(adresseVon(wahl.ziel)).hostname !== OHNE_NETZ) return undefined;
  return html`<div class="hinweis hinweis--warn">
    <span>Die Box hat gerade kein Netz, und dieser Code führt kein Handy zu ihr. Verbinde sie vor dem Drucken mit dem WLAN der Feier.</span>
    <button type="button" class="knopf knopf--umriss" @click=${laden}>Nochmal versuchen</button>
  </div>`;
}

function linkhinweis() {
  const adresse = adresseVon(wahl.ziel);
  const link = kurzlink(adresse);
  return nurImWlan(adresse)
    ? html`<p class="hinweis hinweis--warn">Dieser Link geht nur im WLAN der Box. Ist die Cloud-Galerie angelegt, wird er kurz und funktioniert überall: ${link}</p>`
    : html`<p class="hinweis">Kurzlink auf der Karte: ${link}</p>`;
}

const namen = <K extends string>(tabelle: Record<K, { knopf: string }>) =>
  (Object.keys(tabelle) as K[]).map((id) => [id, tabelle[id].knopf] as const);

/**
 * Draws form, preview and print sheet anew from the variables above. Whoever changes one of them
 * has to call this afterwards, or the sheet keeps its old content.
 */
function zeichnen(): void {
  const warnung = hindernis();
  const ziele = namen<Zielname>(ZIELE).filter(([id]) => !fehlend.has(id));
  render(
    [
      warnung ?? nothing,
      auswahl ? feierfeld(auswahl, fuerWen(), feierWaehlen) : nothing,
      gruppe('Wohin führt der QR?', 'ziel', ziele),
      gruppe('Format', 'f', namen<Formatname>(FORMATE)),
      gruppe('Stil', 'stil', Object.entries(STILE) as [Stilname, string][]),
      feld({ art: 'text', titel: 'Name der Feier', laenge: 80 }, eigenerName ?? event, (name) => {
        // Unlike heading and line, this name is not stored; it lasts until another party is chosen
        // or the page is reloaded.
        eigenerName = String(name);
        zeichnen();
      }),
      textfeld('titel', 'Überschrift', 60),
      textfeld('unter', 'Zeile darunter', 110),
      warnung ? nothing : linkhinweis(),
    ],
    element('wahl'),
  );
  const { blatt: masse, seite } = FORMATE[wahl.f];
  // The paper size follows the chosen format, and the margin of zero leaves the whole sheet to the
  // card.
  seitenregel.textContent = `@page { size: ${seite}; margin: 0 }`;
  const [b, h] = masse.map((mm) => mm * PX_JE_MM) as [number, number];
  const buehne = element('buehne');
  // Shrinks the card to the free width but never enlarges it. A card of 500 pixels in a stage of
  // 444 gets (444 - 44) / 500 = 0.8.
  const massstab = Math.min(1, (buehne.clientWidth - RAND_PX) / b);
  render(
    html`<div class="rahmen" style="width:${b * massstab}px;height:${h * massstab}px;--massstab:${massstab}">${bogen()}</div>`,
    buehne,
  );
  // The browser's own menu prints, too, and waits for nothing.
  render(knopf.disabled ? nothing : bogen(), druckbogen);
  // Stored on each drawing, so a target replaced by `fehlendeSeitenMerken` is remembered as well.
  merken(WAHL, wahl);
}

/**
 * Waits for fonts and code pictures, so that no card is printed with a gap. `allSettled` lets the
 * printing go on even if one of the pictures cannot be decoded.
 */
async function drucken(): Promise<void> {
  const codes = [...druckbogen.querySelectorAll('img')];
  await Promise.allSettled([document.fonts.ready, ...codes.map((code) => code.decode())]);
  window.print();
}

/**
 * Needs `auskunft`, so it runs after the box has answered. Only pages under the box's own origin
 * are tried; targets elsewhere are kept untested.
 */
async function fehlendeSeitenMerken(): Promise<void> {
  await Promise.all(
    (Object.keys(ZIELE) as Zielname[]).map(async (ziel) => {
      const { origin, pathname } = new URL(adresseVon(ziel));
      const hier = origin === new URL(auskunft.base || location.origin).origin;
      if (hier && !(await gibtEs(pathname))) fehlend.add(ziel);
    }),
  );
  // The button of a missing page disappears, so a choice of that page must not remain in force
  // unseen.
  if (fehlend.has(wahl.ziel)) wahl.ziel = 'galerie';
}

const neueFrage = antwortfolge();
const vonDerBox = <T>(adresse: string) =>
  senden<T>(adresse, 'GET', undefined, undefined, { frist: ANTWORT_MS });

/** Once its day is over, a party is nobody's any more. */
const fuerWen = (): string =>
  auswahl?.feiern.find(({ id }) => id === gewaehlt)?.id ?? auswahl?.gemeint ?? '';

function feierWaehlen(feier: string): void {
  // A name written by hand belonged to the previous party and must not land on the cards of the
  // next.
  [gewaehlt, eigenerName] = [feier, undefined];
  feierFolgen();
}

async function feierLesen(): Promise<void> {
  // Taken before the first request and asked after the last, so that answers overtaken by a newer
  // call are dropped.
  const zaehlt = neueFrage();
  // Who lacks the key prints for the party that runs.
  auswahl = await auswahlLesen(vonDerBox).catch(() => undefined);
  // `fuerWen` reads `auswahl`, so the selection has to be there before this line. Without a known
  // party the parameter stays empty.
  const feier = `feier=${encodeURIComponent(fuerWen())}`;
  // If one of the three requests fails, none of the values is taken over. Name, world and Wi-Fi
  // thus change together, and a card does not mix two parties.
  const [gilt, anlass, netz] = await Promise.all([
    vonDerBox<Pick<Settings, 'eventName'>>(`/api/settings?nur=eventName&${feier}`),
    vonDerBox<Welt>(`/api/anlass-welt?${feier}`),
    lesen<Gaestewlan>('/api/settings?nur=wlanCode,wlanTeilen'),
  ]);
  if (zaehlt()) [event, welt, wlan] = [gilt.eventName, anlass, netz];
}

/** What is printed stays on the tables: no sheet before the box has told its address. */
async function laden(): Promise<void> {
  try {
    // Address and party are both needed. If either fails, the catch keeps the reason for
    // `hindernis`, and the button is not released by this run.
    [auskunft] = await Promise.all([lesen<Boxinfo>('/api/info'), feierLesen()]);
    stoerung = undefined;
    await fehlendeSeitenMerken();
    // Must come before the drawing below, which fills the print sheet only once the button is
    // free.
    knopf.disabled = false;
  } catch (fehler) {
    stoerung = fehler;
  }
  zeichnen();
}

/**
 * Has to be set before the first `zeichnen()`, which reads `knopf.disabled`; reading a `const`
 * before its line throws.
 */
const knopf = element<HTMLButtonElement>('drucken');
knopf.onclick = drucken;
// Enter in a text field would otherwise submit the form and load the page anew.
element('wahl').onsubmit = (ereignis) => ereignis.preventDefault();
window.addEventListener('resize', zeichnen);
schriftenAnlegen();
// Shows the form at once with the start values; `laden` draws again when the box has answered or
// failed.
zeichnen();
laden();
// Another party may begin while the page is open; what it missed comes with the next word of the box.
const feierFolgen = () => feierLesen().then(zeichnen, () => {});
// A refresh that fails is passed over without redrawing, so the open preview stays as it is.
horchen('', { hello: feierFolgen, settings: feierFolgen });
