/*
 * Draws the operator's administration page: an overview with counts, support tickets, booking
 * inquiries, and the boxes with their event pages. One reading fetches four lists, and the tab
 * that is open picks the function that draws them. Changing a tab draws again from the lists at
 * hand, while changing a ticket posts to the box and then reads all four anew. Reply drafts and
 * the open tab are kept outside the lists and so survive both.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { zustand } from '../../cockpit/public/ui/konsole.ts';
import { datenflaeche, leer, liste, zeile } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { datum } from '../../cockpit/seite/worte.ts';
import type { Microsite } from '../../feiern/gemeinsam/microsite.ts';
import { istTag } from '../../gemeinsam/tage.ts';
import { element } from '../../seite/bau.ts';
import { Abgelehnt, grundVon } from '../../seite/netz.ts';
import { reiterGemerkt, reiterMerken } from '../../seite/reiterleiste.ts';
import type { Anfrage } from '../../vermietung/gemeinsam/buchung.ts';
import type { Flottenbox } from '../../zentrale/gemeinsam/boxen.ts';
import type { Ticket } from '../gemeinsam/ticket.ts';

HuelleCockpit({ titel: 'Betreiber-Verwaltung' });

/** A box without this part of the business refuses to speak of it, and has none of it. */
const holen = <T>(adresse: string) =>
  alsBetreiber<T[]>(adresse).catch((fehler): T[] => {
    // Only a refusal becomes an empty list. Other failures, such as a lost connection, go on to
    // the caller, so they do not pass for "none there".
    if (fehler instanceof Abgelehnt) return [];
    throw fehler;
  });

async function lesen() {
  const [tickets, anfragen, boxen, eventseiten] = await Promise.all([
    // "No tickets" must be true: a customer may be waiting.
    alsBetreiber<Ticket[]>('/api/tickets'),
    holen<Anfrage>('/api/inquiries'),
    holen<Flottenbox>('/api/boxes'),
    holen<Microsite>('/api/microsites'),
  ]);
  return { tickets, anfragen, boxen, eventseiten };
}
type Lage = Awaited<ReturnType<typeof lesen>>;

/**
 * Answered tickets still count as open. Of three tickets that are offen, beantwortet and
 * geschlossen, two are counted.
 */
const offene = ({ tickets }: Lage) => tickets.filter(({ status }) => status !== 'geschlossen');

function uebersicht(lage: Lage) {
  const kacheln = [
    [offene(lage).length, 'Offene Tickets'],
    [lage.anfragen.length, 'Anfragen'],
    [lage.boxen.length, 'Boxen'],
    [lage.eventseiten.length, 'Event-Seiten'],
  ];
  return html`<div class="kennzahlen">${kacheln.map(
    ([zahl, name]) => html`<div class="kennzahl"><b>${zahl}</b><span>${name}</span></div>`,
  )}</div>`;
}

/** Replies that are not sent yet, by ticket: they outlast every new drawing of the page. */
const entwuerfe = new Map<string, string>();

/** Changes a ticket and reads everything anew. */
async function ticketAendern(id: string, was: 'reply' | 'status', daten: object): Promise<boolean> {
  try {
    await alsBetreiber(`/api/tickets/${id}/${was}`, 'POST', daten);
  } catch (fehler) {
    // The lists on the page stay as they were, and the false tells antworten to put the draft
    // back.
    meldung(`Das ging nicht: ${grundVon(fehler)}`, 'fehler');
    return false;
  }
  // Read before the answer true goes back, so the message of success comes after the new state has
  // been fetched.
  await seite.laden();
  return true;
}

/**
 * Sends the draft kept for this ticket, not what the form holds. A draft that is empty or only
 * spaces sends nothing.
 */
async function antworten(e: Event, id: string) {
  e.preventDefault();
  const text = entwuerfe.get(id)?.trim();
  if (!text) return;
  // Pressed twice, the customer would read it twice.
  entwuerfe.delete(id);
  seite.neu();
  if (await ticketAendern(id, 'reply', { text })) return meldung('Antwort gesendet');
  // The reply could not be sent, so it returns to the field. What was typed meanwhile is put
  // behind it: "Hallo" that failed and "Danke" typed since become "Hallo Danke". With nothing
  // typed, filter drops the missing part.
  entwuerfe.set(id, [text, entwuerfe.get(id)].filter(Boolean).join(' '));
  seite.neu();
}

/**
 * Gives the tone of the mark for each status; the status itself is the text beside it.
 */
const STATUS = { offen: 'warn', beantwortet: 'gut', geschlossen: 'aus' };
const PRIORITAET = { niedrig: 'niedrig', normal: 'normal', hoch: 'dringend' };

function ticketkarte({ id, subject, status, contact, priority, name, messages }: Ticket) {
  const zu = status === 'geschlossen';
  // One button for both directions. Whatever is not closed gets closed, and a closed ticket comes
  // back as offen, even if it was beantwortet before.
  const wechseln = () => ticketAendern(id, 'status', { status: zu ? 'offen' : 'geschlossen' });
  // The field's value needs live, which compares with what the input really holds. Typing fills
  // the drafts without a new drawing, so lit may still remember an empty value from the last one.
  // When sending removes the draft, lit would see empty against empty and leave the sent text
  // standing.
  return html`<article class="karte ticket">
    <header><b>${subject}</b>${zustand(STATUS[status], status)}</header>
    <p class="leise">${[id, contact, PRIORITAET[priority]].join(' · ')}</p>
    ${messages.map(
      ({ from, text }) =>
        html`<p class="nachricht"><b>${from === 'support' ? 'Support' : name || 'Kunde'}:</b> ${text}</p>`,
    )}
    <form class="knoepfe" @submit=${(e: Event) => antworten(e, id)}>
      <input placeholder="Antwort an den Kunden …" aria-label="Antwort an den Kunden" maxlength="3000"
        .value=${live(entwuerfe.get(id) ?? '')}
        @input=${(e: Event) => entwuerfe.set(id, (e.target as HTMLInputElement).value)}>
      <button class="knopf knopf--haupt">Senden</button>
      <button type="button" class="knopf knopf--still" @click=${wechseln}>${zu ? 'Wieder öffnen' : 'Schließen'}</button>
    </form>
  </article>`;
}

/**
 * Whatever has no @ is taken for a telephone number.
 */
const kontaktlink = (kontakt: string) =>
  html`<a href="${kontakt.includes('@') ? 'mailto' : 'tel'}:${kontakt}">${kontakt}</a>`;

/**
 * The date is free to be any text: a real day is written out by datum, anything else is shown as
 * it came. If only one of package and date is given, filter keeps the dot between them away.
 */
const anfragekarte = (anfrage: Anfrage) => html`<article class="karte">
  <p><b>${anfrage.name}</b> <span class="leise">${datum(anfrage.received)}</span></p>
  <p>${kontaktlink(anfrage.contact)}</p>
  ${anfrage.package || anfrage.date ? html`<p class="leise">${[anfrage.package, istTag(anfrage.date) ? datum(anfrage.date) : anfrage.date].filter(Boolean).join(' · ')}</p>` : nothing}
  ${anfrage.message ? html`<p class="nachricht">${anfrage.message}</p>` : nothing}
</article>`;

const oderLeer = <T>(eintraege: T[], karte: (eintrag: T) => TemplateResult, keine: string) =>
  eintraege.length > 0
    ? html`<div class="stapel">${liste(eintraege, (eintrag) => karte(eintrag as T))}</div>`
    : leer(keine);

function boxenUndSeiten({ boxen, eventseiten }: Lage) {
  // Only an explicit false marks a page as off; a page without the setting counts as on.
  const eventseite = ({ title, slug, enabled }: Microsite) =>
    zeile(title, `/m/${slug}${enabled === false ? ' (aus)' : ''}`);
  return html`<div class="raster">
    <section class="karte"><h2>Boxen</h2>${boxen.length > 0 ? boxen.map(({ name, url }) => zeile(name, url)) : leer('Keine Boxen.')}</section>
    <section class="karte"><h2>Event-Seiten</h2>${eventseiten.length > 0 ? eventseiten.map(eventseite) : leer('Keine Microsites.')}</section>
  </div>`;
}

/**
 * Each key is the button's label, the name that is remembered and the key to the drawing function
 * at once. A renamed tab is therefore no longer found by those who had it open.
 */
const TAFELN: Record<string, (lage: Lage) => TemplateResult> = {
  Übersicht: uebersicht,
  'Support-Tickets': ({ tickets }) => oderLeer(tickets, ticketkarte, 'Keine Tickets.'),
  Buchungsanfragen: ({ anfragen }) => oderLeer(anfragen, anfragekarte, 'Keine Anfragen.'),
  'Boxen & Seiten': boxenUndSeiten,
};

const gemerkte = reiterGemerkt() ?? '';
/**
 * The remembered name may belong to no tab. Object.hasOwn also turns away names that every object
 * inherits, such as toString, which a plain lookup would find.
 */
let offen = Object.hasOwn(TAFELN, gemerkte) ? gemerkte : 'Übersicht';

function waehlen(name: string) {
  offen = name;
  reiterMerken(name);
  seite.neu();
}

const punkt = (name: string) => html`
  <button type="button" class="knopf knopf--still" aria-current=${name === offen ? 'true' : nothing}
    @click=${() => waehlen(name)}>${name}</button>`;

const seite = datenflaeche(element('seite'), lesen, (lage) => {
  // Takes the buttons by position, so that the link to another page can stand before the last one.
  // There are exactly four names here: a fifth entry in TAFELN would get no button until it is
  // added.
  const [erste, zweite, dritte, letzte] = Object.keys(TAFELN).map(punkt);
  return html`<div class="verwaltung">
    <nav aria-label="Bereiche">
      ${erste}${zweite}${dritte}
      <a class="knopf knopf--still" href="/auftraege.html">Vermietung & Termine</a>
      ${letzte}
    </nav>
    <section aria-label=${offen}>${TAFELN[offen]?.(lage)}</section>
  </div>`;
});
