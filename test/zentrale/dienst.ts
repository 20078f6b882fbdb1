/*
 * Starts a local HTTP service for booths and returns the object through which a test steers and
 * inspects it. The state lives on `z` and is read at each request, so a changed field counts from
 * the next one on. Below `/api` a request is parsed, recorded, then refused or handed to the
 * current mood, and only after that can it reach its route. Orders wait in `auftraege`, go out
 * with the answer to a pulse or a report, and are closed by the booth's receipt.
 */
import { randomBytes } from 'node:crypto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import express, { type Express, type Request, type RequestHandler } from 'express';
import { istSatz, type Satz } from '../../src/gemeinsam/pruefen.ts';

/** How the service answers its booths: as it should, or as a bad evening has it. */
export const LAUNEN = {
  // Only `gut` and `langsam` call `weiter`. With every other mood the route does not run, so
  // nothing that the request brings is stored apart from its entry in `anfragen`.
  gut: (_anfrage, _antwort, weiter) => weiter(),
  '401': (_, antwort) => void antwort.status(401).json({ error: 'Schlüssel abgelaufen' }),
  '429': (_, antwort) => void antwort.status(429).json({ error: 'Zu viele Anfragen' }),
  '503': (_, antwort) => void antwort.status(503).json({ error: 'Wartung' }),
  /** The login page of a hotel's Wi-Fi. */
  webseite: (_, antwort) => void antwort.send('<!doctype html><title>Willkommen im WLAN</title>'),
  /** No network: the connection ends without a word. */
  nichts: (anfrage) => void anfrage.socket.destroy(),
  langsam: (_anfrage, _antwort, weiter) => void setTimeout(weiter, 4000),
  // Well-formed JSON with status 200, so only a check of its shape tells that it is useless.
  unsinn: (_, antwort) => void antwort.json(['Kaffee', 42]),
  /** Takes the request and never answers. */
  schweigt: () => {},
} satisfies Record<string, RequestHandler>;
export type Laune = keyof typeof LAUNEN;

export interface Auftrag {
  id: string;
  art: string;
  daten: Satz;
  /** The one booth that it is for; without it, the first that asks gets it. */
  box?: string;
  /**
   * `offen` until a booth fetches it, then `ausgeliefert` until a receipt makes it `erledigt` or
   * `fehler`. In the first two states it can still be handed out.
   */
  status: 'offen' | 'ausgeliefert' | 'erledigt' | 'fehler';
  ergebnis: string;
  erstellt: string;
}

/**
 * Whatever else a booth says about itself stays on the record as loose fields; only these three
 * are sure to be there.
 */
interface Box extends Satz {
  id: string;
  name: string;
  lastSeen: string;
}

export interface Galerie {
  event: string;
  token: string;
  /** By file name: a picture that comes twice counts once. */
  bilder: Map<string, { url: string; art: string }>;
}

export interface Ticket {
  id: string;
  token: string;
  subject: string;
  status: string;
  updated: string;
  messages: { from: 'customer' | 'support'; text: string }[];
  /** What the booth sent. */
  meldung: Satz;
}

/** A central service to try booths with: it keeps everything in memory and trusts every key. */
export interface Zentrale {
  readonly app: Express;
  /** Booths send their reports to this address followed by `/api/box/melden`. */
  readonly basis: string;
  /**
   * Counts for every `/api` request, whichever booth sends it. When `ablehnen` is set too, the
   * refusal comes first.
   */
  laune: Laune;
  /** Why it refuses the key of every booth; empty while it does not. */
  ablehnen: string;
  /** Laid over each answer to a pulse or a report, for instance `event`. */
  beilage: Satz;
  /**
   * While this is empty, answers to a booth have no `event` field at all. With entries but none
   * active, the field is `null`.
   */
  events: Satz[];
  /**
   * By the id that `boxVon` builds from key and name.
   */
  readonly boxen: Map<string, Box>;
  readonly auftraege: Auftrag[];
  /**
   * By key and event together, joined with `|`, so booths with the same key share the gallery of
   * an event.
   */
  readonly galerien: Map<string, Galerie>;
  readonly ablage: Map<string, { mime: string; bytes: Buffer }>;
  /** File names of pictures that it refuses. */
  readonly unerwuenscht: Set<string>;
  readonly tickets: Ticket[];
  /** The last requests of all booths, also those that got no proper answer. */
  // biome-ignore lint/suspicious/noExplicitAny: tests look into requests of every shape
  readonly anfragen: { weg: string; koerper: any }[];
  auftragGeben(art: string, daten?: Satz, box?: string): Auftrag;
  /** An answer of the support to a ticket. */
  ticketBeantworten(id: string, text: string): void;
  beenden(): void;
}

const ANFRAGEN_HOECHSTENS = 2000;
/**
 * How long a booth counts as connected after its last pulse or report.
 */
const VERBUNDEN_MS = 2 * 60_000;

const kennung = (vorsatz: string) => vorsatz + randomBytes(4).toString('hex');
const jetzt = () => new Date().toISOString();
/**
 * Anything that is not a string becomes empty, so callers can test the result without looking at
 * its type.
 */
const wort = (wert: unknown) => (typeof wert === 'string' ? wert.trim() : '');

export async function zentrale({ port = 0 } = {}): Promise<Zentrale> {
  const app = express().disable('x-powered-by');
  const server = createServer(app);
  // Waits until the server listens. A port that is already taken arrives as an `error` event and
  // rejects the promise.
  await new Promise<void>((offen, fehler) => {
    server.once('error', fehler).listen(port, '127.0.0.1', offen);
  });
  // Can be read only now: with port 0 the system picks a free one while the server starts to
  // listen.
  const basis = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const z: Zentrale = {
    app,
    basis,
    laune: 'gut',
    ablehnen: '',
    beilage: {},
    events: [],
    boxen: new Map(),
    auftraege: [],
    galerien: new Map(),
    ablage: new Map(),
    unerwuenscht: new Set(),
    tickets: [],
    anfragen: [],
    // Returns the stored object itself, so the caller can watch `status` and `ergebnis` change as
    // the booth answers. An order for an unknown booth simply waits.
    auftragGeben(art, daten = {}, box) {
      const auftrag: Auftrag = {
        id: kennung('a_'),
        art,
        daten,
        box,
        status: 'offen',
        ergebnis: '',
        erstellt: jetzt(),
      };
      z.auftraege.push(auftrag);
      return auftrag;
    },
    // An unknown id changes nothing and raises no error.
    ticketBeantworten(id, text) {
      const ticket = z.tickets.find((t) => t.id === id);
      ticket?.messages.push({ from: 'support', text });
      if (ticket) Object.assign(ticket, { status: 'beantwortet', updated: jetzt() });
    },
    beenden() {
      server.close();
      // `close` alone waits for requests under way, and the mood `schweigt` leaves those open
      // without end.
      server.closeAllConnections();
    },
  };

  // A whole request with one receipt that is too long is refused.
  app.use('/api/box', express.json({ limit: '1mb' }));
  // A body that the smaller limit for `/api/box` let through is already parsed and is not read
  // again here. One that is too long fails in the parser and therefore never gets into `anfragen`.
  app.use('/api', express.json({ limit: '20mb' }), (anfrage, antwort, weiter) => {
    // Inside this mount `path` lacks the `/api`, so it is put back: 'POST /api/box/puls'. The
    // query is left out.
    z.anfragen.push({ weg: `${anfrage.method} /api${anfrage.path}`, koerper: anfrage.body ?? {} });
    // Up to the maximum the count is zero or negative and `splice` removes nothing; with 2001
    // entries the oldest one goes. The list stays the same array.
    z.anfragen.splice(0, z.anfragen.length - ANFRAGEN_HOECHSTENS);
    if (z.ablehnen) antwort.status(403).json({ error: z.ablehnen });
    else (LAUNEN[z.laune] as RequestHandler)(anfrage, antwort, weiter);
  });

  /** The booth that speaks, as the service knows it. */
  function boxVon({ key, box }: Satz): Box {
    const angaben = istSatz(box) ? box : {};
    const name = wort(angaben.name) || 'Box';
    // Key 'ab12' and name 'Halle' give 'AB12-Halle'. A booth that changes its name thus appears as
    // a new one, and two with the same key and name share one record.
    const id = `${wort(key).toUpperCase()}-${name}`.slice(0, 120);
    // New details win over known ones, and fields not mentioned stay. `id`, `name` and `lastSeen`
    // come last, so the booth's own details cannot replace them. The map gets a new object each
    // time; one held from an earlier call no longer follows.
    const neu = { ...z.boxen.get(id), ...angaben, id, name, lastSeen: jetzt() };
    z.boxen.set(id, neu);
    return neu;
  }

  /** Takes in the receipts, then hands out whatever has none yet: also what it handed out before. */
  function auftraegeFuer(box: Box, erledigt: unknown) {
    // Receipts have to come first, or an order just reported as done would go out once more.
    // Anything but a list counts as no receipts.
    for (const quittung of Array.isArray(erledigt) ? erledigt : []) {
      const auftrag = z.auftraege.find(({ id }) => id === quittung.id);
      if (!auftrag) continue;
      auftrag.status = quittung.ok ? 'erledigt' : 'fehler';
      auftrag.ergebnis = String(quittung.text);
    }
    // An order without a booth fits whoever asks, because the asker's own id fills the gap.
    const offen = z.auftraege.filter(
      (auftrag) => /offen|ausgeliefert/.test(auftrag.status) && (auftrag.box ?? box.id) === box.id,
    );
    // Binds the order to this booth, so another one that asks later does not get it. Without a
    // receipt the same booth gets it again with its next message.
    for (const auftrag of offen) Object.assign(auftrag, { status: 'ausgeliefert', box: box.id });
    return offen.map(({ id, art, daten }) => ({ id, art, daten }));
  }

  function antwortAn(koerper: Satz) {
    const box = boxVon(koerper);
    const event = z.events.find(({ aktiv }) => aktiv) ?? null;
    return {
      ...(z.events.length > 0 && { event }),
      auftraege: auftraegeFuer(box, koerper.erledigt),
      ...z.beilage,
    };
  }

  app.post('/api/box/melden', (anfrage, antwort) => {
    const { event, nutzung, zustand } = anfrage.body;
    // `boxVon` returns the stored record, so the assignment lasts. `antwortAn` builds the record
    // anew but carries these fields over.
    Object.assign(boxVon(anfrage.body), { event: event?.name ?? '', nutzung, zustand });
    antwort.json(antwortAn(anfrage.body));
  });
  app.post('/api/box/puls', (anfrage, antwort) => {
    boxVon(anfrage.body).projekte = anfrage.body.projekte;
    // `fehlerAngenommen` stands first, so `beilage` can override it.
    antwort.json({ fehlerAngenommen: true, ...antwortAn(anfrage.body) });
  });

  app.post('/api/box/foto', (anfrage, antwort) => {
    // Serves both steps of a picture. Without 'fertig' it hands out an address for the upload;
    // with it, the picture enters the gallery under the `url` that the upload returned to the
    // booth. Either step creates the gallery if need be, and its token stays the same from then
    // on.
    const { art = '', event, key, name, schritt, url } = anfrage.body;
    if (z.unerwuenscht.has(name)) {
      antwort.status(415).json({ error: 'Dieses Bild nehmen wir nicht' });
      return;
    }
    const schluessel = `${key}|${event}`;
    const galerie = z.galerien.get(schluessel) ?? {
      event,
      token: kennung('g_'),
      bilder: new Map(),
    };
    z.galerien.set(schluessel, galerie);
    if (schritt === 'fertig') {
      galerie.bilder.set(name, { url, art });
      antwort.json({ ok: true });
      return;
    }
    const { token } = galerie;
    antwort.json({
      uploadUrl: `${basis}/api/ablage/${kennung('b_')}`,
      token,
      galerieUrl: `${basis}/galerie/${token}`,
    });
  });
  app.put(
    '/api/ablage/:id',
    express.raw({ type: () => true, limit: '80mb' }),
    (anfrage, antwort) => {
      const mime = anfrage.headers['content-type'] ?? '';
      z.ablage.set(anfrage.params.id, { mime, bytes: anfrage.body });
      antwort.json({ file: { url: `${basis}/bild/${anfrage.params.id}` } });
    },
  );
  app.get('/bild/:id', (anfrage, antwort) => {
    const bild = z.ablage.get(anfrage.params.id);
    if (bild) antwort.type(bild.mime).send(bild.bytes);
    else antwort.sendStatus(404);
  });

  /** Boxes belong to the account whose key they show. */
  function kontoVon(anfrage: Request): string {
    // Trimmed and in capitals as in `boxVon`; otherwise the ids would not begin with this key.
    return wort(anfrage.headers['x-velmaris-key']).toUpperCase();
  }
  const verbunden = ({ lastSeen }: Box) => Date.now() - Date.parse(lastSeen) < VERBUNDEN_MS;
  const eigeneBox: RequestHandler<{ id: string }> = (anfrage, antwort, weiter) => {
    const konto = kontoVon(anfrage);
    // A booth of another account and one that does not exist get the same 404. The hyphen in the
    // prefix keeps 'AB1' from matching 'AB12-Halle'.
    if (!konto) antwort.status(401).json({ error: 'Schlüssel fehlt' });
    else if (!anfrage.params.id.startsWith(`${konto}-`) || !z.boxen.has(anfrage.params.id)) {
      antwort.status(404).json({ error: 'Diese Box gehört nicht zu diesem Konto' });
    } else weiter();
  };
  app.get('/api/boxes', (anfrage, antwort) => {
    const konto = kontoVon(anfrage);
    if (!konto) {
      antwort.status(401).json({ error: 'Schlüssel fehlt' });
      return;
    }
    antwort.json(
      [...z.boxen.values()]
        .filter(({ id }) => id.startsWith(`${konto}-`))
        .map((box) => ({
          id: box.id,
          name: box.name,
          version: box.version ?? '',
          system: box.typ ?? '',
          event: box.event ?? '',
          lastSeen: box.lastSeen,
          verbunden: verbunden(box),
          zustand: box.zustand,
        })),
    );
  });
  app.get('/api/boxes/:id/auftrag', eigeneBox, (anfrage, antwort) => {
    // The `!` holds because `eigeneBox` has already found this id in the map.
    const box = z.boxen.get(anfrage.params.id)!;
    // `filter` makes a new list, so `reverse` puts the newest first without turning round
    // `z.auftraege`, whose order decides what a booth gets first. Orders for no particular booth
    // show up here once one has fetched them.
    const auftraege = z.auftraege
      .filter((auftrag) => auftrag.box === box.id)
      .reverse()
      .map(({ art, status, ergebnis, erstellt }) => ({
        beschreibung: art,
        status,
        ergebnis,
        erstellt,
      }));
    antwort.json({ box: { verbunden: verbunden(box), lastSeen: box.lastSeen }, auftraege });
  });
  app.post('/api/boxes/:id/auftrag', eigeneBox, (anfrage, antwort) => {
    const { art, daten } = anfrage.body;
    if (!art) {
      antwort.status(400).json({ error: 'Auftrag ohne Art' });
      return;
    }
    const box = z.boxen.get(anfrage.params.id)!;
    const { id } = z.auftragGeben(art, daten, box.id);
    antwort.json({ id, verbunden: verbunden(box) });
  });

  app.get('/api/box/events', (_, antwort) => void antwort.json({ events: z.events }));
  app.post('/api/box/events', (anfrage, antwort) => {
    const { id, was } = anfrage.body;
    if (!z.events.some((event) => event.id === id)) {
      antwort.status(404).json({ error: 'Dieses Event gibt es nicht' });
      return;
    }
    // Starting one event stops all others. Any `was` other than 'start' stops every event,
    // whichever `id` it names.
    for (const event of z.events) event.aktiv = was === 'start' && event.id === id;
    antwort.json({ aktiv: was === 'start' ? id : null });
  });

  app.post('/api/tickets', (anfrage, antwort) => {
    const { contact, message, subject } = anfrage.body;
    if (!(subject && contact && message)) {
      antwort.status(400).json({ error: 'Betreff, Kontakt und Nachricht sind Pflicht' });
      return;
    }
    const ticket: Ticket = {
      id: kennung('T-').toUpperCase(),
      token: randomBytes(8).toString('hex'),
      subject,
      status: 'offen',
      updated: jetzt(),
      messages: [{ from: 'customer', text: message }],
      meldung: anfrage.body,
    };
    z.tickets.push(ticket);
    antwort.json({ ok: true, id: ticket.id, token: ticket.token });
  });
  app.get('/api/tickets/:id', (anfrage, antwort) => {
    const ticket = z.tickets.find(({ id }) => id === anfrage.params.id);
    // A wrong token gets the same answer as an unknown id.
    if (!ticket || ticket.token !== anfrage.query.token) {
      antwort.status(404).json({ error: 'Nicht gefunden' });
      return;
    }
    // Picks the fields one by one, so `token` and `meldung` stay out of the answer.
    const { subject, status, updated, messages } = ticket;
    antwort.json({ id: ticket.id, subject, status, updated, messages });
  });

  // What other features bring here is taken and forgotten.
  app.post('/api/survey', (_, antwort) => void antwort.json({ ok: true }));
  return z;
}
