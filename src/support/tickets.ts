/*
 * Runs a support desk whose tickets live in one list, held in memory and mirrored to a JSON file.
 * Routes look a ticket up, check who is asking, and pass the change through one function that
 * writes the disk before it replaces the list. Ticket objects are replaced, not altered, so a
 * failed write leaves the old state standing. New tickets go to the front, and both the making of
 * room and the remote list rely on that order. A second way in, for remote orders, lists waiting
 * tickets and answers them through the same functions.
 */
import { randomBytes } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, einsVon, kuerzen, rClean, sonst } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import { PRIORITAETEN, TICKETSTATUS, type Ticket, type Ticketauszug } from './gemeinsam/ticket.ts';

/**
 * The most tickets kept at once, closed ones included.
 */
const HOECHSTENS = 2000;
const NACHRICHTEN_JE_KUNDE = { hoechstens: 20, inMs: 60 * 60_000 };
/** What travels to another box. */
const FERN = { tickets: 20, zeichen: 600 };

/**
 * Trimmed after cleaning, so that input of nothing but blanks or removed characters ends as '' and
 * fails the checks for required fields.
 */
const sauber = (wert: unknown, laenge: number) => rClean(wert, laenge).trim();
const prioritaet = sonst(einsVon(...PRIORITAETEN), 'normal');

/**
 * The operator's own support desk: anybody may ask, whoever holds a ticket's token may go on
 * talking, the operator answers.
 */
export function tickets({
  app,
  daten,
  fernauftraege,
  mass,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'fernauftraege' | 'mass' | 'zugang'>) {
  const TICKETS_FILE = daten.pfad('config', 'tickets.json');
  const gelesen = daten.loadJson<Ticket[]>(TICKETS_FILE, []);
  // A file that holds something other than a list counts as empty.
  let alle = Array.isArray(gelesen) ? gelesen : [];

  /** The new list counts once it stands on the disk. */
  function speichern(neu: Ticket[]) {
    // If this throws, the list in memory stays as it was, and the request fails with nothing half
    // done.
    daten.saveJson(TICKETS_FILE, neu);
    alle = neu;
  }

  function finden(gesucht: unknown): Ticket {
    // Compared strictly, so an id that is no string finds nothing and ends in the 404.
    const ticket = alle.find(({ id }) => id === gesucht);
    if (!ticket) throw new Ablehnung(404, 'Nicht gefunden');
    return ticket;
  }
  // Finds its place by object identity: the ticket must come from the current list, or nothing is
  // replaced. The callers look it up and change it without waiting in between, so no other request
  // can swap the list meanwhile.
  function aendern(ticket: Ticket, felder: Partial<Ticket>) {
    const neu = { ...ticket, ...felder, updated: new Date().toISOString() };
    speichern(alle.map((anderes) => (anderes === ticket ? neu : anderes)));
  }

  /** A full desk loses its oldest closed ticket, and never one that somebody waits for. */
  function mitPlatz(): Ticket[] {
    if (alle.length < HOECHSTENS) return alle;
    // New tickets are put in front, so the last closed one is the one opened longest ago. With
    // 2000 tickets, one is left out here and the new one makes it 2000 again. The shorter list is
    // only returned; it counts once the caller saves it together with the new ticket.
    const altes = alle.findLast(({ status }) => status === 'geschlossen');
    if (!altes)
      throw new Ablehnung(409, 'Gerade warten sehr viele Fragen. Bitte melde dich direkt.');
    return alle.filter((ticket) => ticket !== altes);
  }

  function antworten(ticket: Ticket, from: 'customer' | 'support', wert: unknown) {
    const text = sauber(wert, 3000);
    if (!text) throw new Ablehnung(400, 'Leere Nachricht');
    // A new array, because the old ticket is still in the list until the write has succeeded.
    const messages = [...ticket.messages, { from, text, time: new Date().toISOString() }];
    // A customer's reply also reopens a closed ticket.
    aendern(ticket, { messages, status: from === 'support' ? 'beantwortet' : 'offen' });
  }

  function neueKennung(): string {
    // Three bytes give six hex digits, about 16.7 million ids. They are short enough to collide,
    // so a taken one is drawn again.
    const id = `T-${randomBytes(3).toString('hex').toUpperCase()}`;
    return alle.some((ticket) => ticket.id === id) ? neueKennung() : id;
  }

  // Opening a ticket and replying to one draw on this same share.
  const nachrichten = mass.anteil({
    ...NACHRICHTEN_JE_KUNDE,
    text: 'Von hier kamen gerade sehr viele Nachrichten. Bitte in einer Stunde noch einmal.',
  });

  app.post('/api/tickets', nachrichten.jede, (anfrage, antwort) => {
    const f = alsSatz(anfrage.body);
    const [subject, name, contact] = [
      sauber(f.subject, 120),
      sauber(f.name, 80),
      sauber(f.contact, 120),
    ];
    const text = sauber(f.message, 3000);
    // The name may be missing; without a contact nobody could be answered.
    if (!(subject && contact && text)) {
      throw new Ablehnung(400, 'Betreff, Kontakt und Nachricht sind Pflicht');
    }
    const time = new Date().toISOString();
    const ticket: Ticket = {
      id: neueKennung(),
      token: randomBytes(8).toString('hex'),
      subject,
      name,
      contact,
      status: 'offen',
      priority: prioritaet(f.priority),
      created: time,
      updated: time,
      messages: [{ from: 'customer', text, time }],
    };
    speichern([ticket, ...mitPlatz()]);
    console.log(`🎫 Neues Support-Ticket ${ticket.id}: ${subject} (${name})`);
    // The customer has to keep this token: his later views of the ticket leave it out.
    antwort.json({ ok: true, id: ticket.id, token: ticket.token });
  });

  app.get('/api/tickets', zugang.requireKey, (_, antwort: Response<Ticket[]>) => {
    antwort.json(alle);
  });

  app.get('/api/tickets/:id', (anfrage, antwort) => {
    const ticket = finden(anfrage.params.id);
    // Splits off the token, so that only the operator's answer carries it.
    const { token, ...fuerKunden } = ticket;
    if (zugang.istBetreiber(anfrage)) antwort.json(ticket);
    else if (anfrage.query.token === token) antwort.json(fuerKunden);
    else throw new Ablehnung(403, 'Kein Zugriff');
  });

  app.post('/api/tickets/:id/reply', nachrichten.jede, (anfrage, antwort) => {
    const ticket = finden(anfrage.params.id);
    const f = alsSatz(anfrage.body);
    // Who speaks is decided by the access, not by the body: an operator is 'support' even when he
    // sends a token. A body without a token fails the strict comparison below.
    const betreiber = zugang.istBetreiber(anfrage);
    if (!betreiber && f.token !== ticket.token) throw new Ablehnung(403, 'Kein Zugriff');
    antworten(ticket, betreiber ? 'support' : 'customer', f.text);
    antwort.json({ ok: true });
  });

  app.post('/api/tickets/:id/status', zugang.requireKey, (anfrage, antwort) => {
    const ticket = finden(anfrage.params.id);
    // A status outside the known list comes back empty and is refused, before anything is written.
    const status = einsVon(...TICKETSTATUS)(anfrage.body?.status);
    if (!status) throw new Ablehnung(400, 'Ungültiger Status');
    aendern(ticket, { status });
    antwort.json({ ok: true });
  });

  // Names the fields that may leave, so the contact and the token stay behind, as does any field
  // added to a ticket later. The text is the latest message, cut to 600 characters.
  const auszug = ({ id, messages, name, status, subject }: Ticket): Ticketauszug => ({
    id,
    subject,
    name,
    status,
    text: kuerzen(messages.at(-1)?.text ?? '', FERN.zeichen),
  });
  // The operator answers from any other of his boxes. How to reach a customer stays on this one.
  fernauftraege.anmelden(
    'tickets',
    alsSatz,
    nachWas(
      {
        // The 20 most recently opened tickets that are not closed, answered ones included.
        liste: () => ({
          tickets: alle
            .filter(({ status }) => status !== 'geschlossen')
            .slice(0, FERN.tickets)
            .map(auszug),
        }),
        // The call inside reaches the outer function of the same name, since a method in an object
        // literal does not bind its own name. The answer is therefore cleaned, saved and given its
        // status like one sent on this box.
        antworten({ id, text }) {
          antworten(finden(id), 'support', text);
          return `Ticket ${id} beantwortet`;
        },
      },
      'Unbekannte Aktion für Tickets',
      'liste',
    ),
  );
}
