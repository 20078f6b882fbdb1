import type { IncomingMessage, Server } from 'node:http';
import type { Request, RequestHandler } from 'express';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Box } from '../box.ts';
import { ohneGeheimnisse } from '../einstellungen/gemeinsam/geheimnisse.ts';
import { beschriftung, einsVon } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from './ablehnung.ts';
import {
  BEFEHLE,
  type Befehl,
  type BoothPuls,
  MODI_FERN,
  type ModusFern,
  type Nachricht,
  type Quittung,
} from './gemeinsam/nachrichten.ts';
import { type Besucher, DIE_BOX } from './herkunft.ts';
import { kontenVon } from './mass.ts';

export interface Hub {
  /** To every open page. Secrets and pictures in the settings never travel. */
  broadcast(nachricht: Nachricht): void;
  /** To the pages of one role, unstripped; answers how many there were. */
  anRolle(rolle: string, nachricht: Nachricht): number;
  /** To the pages that are open at the box itself: for what guests' phones must not hear. */
  anEigene(nachricht: Nachricht): void;
  /** Connections by role. */
  clientRoles(): Record<string, number>;
  /** Asks the booth to do something and waits for its receipt, 4 seconds at most. Never rejects. */
  befehlSenden(art: Befehl, modus?: ModusFern | null): Promise<Quittung>;
  readonly boothPuls: BoothPuls | null;
  boothPausiert: boolean;
  /** The booth is the box itself, the operator, or whoever has a booth page open. */
  absender(anfrage: Request): Absender;
  /** Guard in front of what is the booth's alone; whoever else asks reads the text. */
  nurBooth(text: string): RequestHandler;
  /** Accepts pages on a server; the box has one for HTTP and may have one for HTTPS. */
  anbinden(server: Server): void;
  beenden(): void;
}

/** Who sent something, and whether that is the booth. */
export interface Absender extends Besucher {
  readonly booth: boolean;
}

interface Verbindung {
  rolle: string;
  /** Whom limits count as one. */
  name: string;
  /** Where it counts among the open pages. */
  konten: readonly string[];
  /** Whether the page is open at the box itself. */
  eigene: boolean;
  lebt: boolean;
}

const HERZSCHLAG_MS = 30_000;
export const QUITTUNG_MS = 4000;
const NACHRICHT_HOECHSTENS = 4000;
const SEITEN_JE_GERAET = 20;
/** Booth screens send a few hundred bytes; nothing longer is worth receiving. */
const RAHMEN_HOECHSTENS = 256 * 1024;

/** Pages on guests' phones: a hundred of them hear that something changed, and no more. */
const AM_HANDY = ['unbekannt', 'guestbook', 'gruesse'];

/**
 * A screen that hears of new settings or templates reads them where it needs them. The operator's
 * logo in several forms, millions of characters each, would hold up every screen at every change.
 */
const hatBilder = (nachricht: Nachricht) => 'settings' in nachricht || 'templates' in nachricht;
const ohneBilder = (_feld: string, wert: unknown) =>
  typeof wert === 'string' && wert.startsWith('data:image/') ? undefined : wert;

const alsText = (nachricht: Nachricht) =>
  Buffer.from(JSON.stringify(nachricht, hatBilder(nachricht) ? ohneBilder : undefined));

export const befehlArt = einsVon(...BEFEHLE);
export const modusFern = (wert: unknown) => einsVon(...MODI_FERN)(wert) ?? null;

export function hub({
  herkunft,
  settings,
  plan,
  zugang,
}: Pick<Box, 'herkunft' | 'settings' | 'plan' | 'zugang'>): Hub {
  const clients = new Map<WebSocket, Verbindung>();
  const server: WebSocketServer[] = [];
  const offen = new Map<string, (erfolg: boolean, hinweis: string) => void>();
  let boothPuls: BoothPuls | null = null;

  function senden(nachricht: Nachricht, trifft: (wen: Verbindung) => boolean): number {
    const text = alsText(nachricht);
    const fuersHandy = hatBilder(nachricht)
      ? Buffer.from(JSON.stringify({ type: nachricht.type }))
      : text;
    let zahl = 0;
    for (const [socket, verbindung] of clients) {
      if (socket.readyState !== socket.OPEN || !trifft(verbindung)) continue;
      socket.send(AM_HANDY.includes(verbindung.rolle) ? fuersHandy : text, { binary: false });
      zahl++;
    }
    return zahl;
  }

  const anRolle = (rolle: string, nachricht: Nachricht) =>
    senden(nachricht, (jene) => jene.rolle === rolle);

  function vomBooth(roh: string) {
    let nachricht: Record<string, unknown>;
    try {
      nachricht = JSON.parse(roh.slice(0, NACHRICHT_HOECHSTENS));
    } catch {
      return;
    }
    if (typeof nachricht !== 'object' || nachricht === null) return;
    if (nachricht.type === 'puls') {
      boothPuls = {
        schirm: beschriftung(40)(nachricht.schirm),
        modus: modusFern(nachricht.modus),
        kamera: Boolean(nachricht.kamera),
        pausiert: Boolean(nachricht.pausiert),
        letztes: Boolean(nachricht.letztes),
        zeit: Date.now(),
      };
      anRolle('remote', { type: 'puls', puls: boothPuls });
    } else if (nachricht.type === 'quittung') {
      const quittieren = offen.get(beschriftung(40)(nachricht.befehlId));
      quittieren?.(Boolean(nachricht.erfolg), beschriftung(140)(nachricht.hinweis));
    }
  }

  /** Every open page gets every message. */
  function hatPlatz(anfrage: IncomingMessage): boolean {
    const verbindungen = [...clients.values()];
    return kontenVon(herkunft.besucher(anfrage)).every(({ koepfe, name }) => {
      const offene = verbindungen.filter(({ konten }) => konten.includes(name));
      return offene.length < SEITEN_JE_GERAET * koepfe;
    });
  }

  function boothGegangen() {
    for (const [socket, { rolle }] of clients) {
      if (rolle === 'booth' && socket.readyState === socket.OPEN) return;
    }
    boothPuls = null;
    anRolle('remote', { type: 'puls', puls: null });
  }

  function begruessen(socket: WebSocket, anfrage: IncomingMessage) {
    const adresse = anfrage.url ?? '';
    const felder = new URLSearchParams(adresse.slice(adresse.indexOf('?') + 1));
    const rolle = beschriftung(40, 'unbekannt')(felder.get('role'));
    const wer = herkunft.besucher(anfrage);
    const verbindung = {
      rolle,
      name: wer.name,
      konten: kontenVon(wer).map(({ name }) => name),
      eigene: zugang.isLocal(anfrage),
      lebt: true,
    };
    clients.set(socket, verbindung);
    socket.on('pong', () => {
      verbindung.lebt = true;
    });
    // A broken frame ends this connection, which `close` reports; the box goes on.
    socket.on('error', () => {});
    if (rolle === 'booth') {
      socket.on('message', (daten) => vomBooth(String(daten)));
    }
    socket.on('close', () => {
      clients.delete(socket);
      if (rolle === 'booth') boothGegangen();
    });
    const gruss: Nachricht = {
      type: 'hello',
      role: rolle,
      ...(!AM_HANDY.includes(rolle) && { settings: ohneGeheimnisse(settings) }),
      pausiert: selbst.boothPausiert,
    };
    socket.send(alsText(gruss), { binary: false });
  }

  /** A closed laptop sends no farewell; without this it would count as a booth for hours. */
  function herzschlag() {
    for (const [socket, verbindung] of clients) {
      if (!verbindung.lebt) {
        console.log(`Verbindung ohne Antwort beendet (${verbindung.rolle}).`);
        socket.terminate();
        continue;
      }
      verbindung.lebt = false;
      try {
        socket.ping();
      } catch {
        socket.terminate();
      }
    }
  }
  plan.alle(HERZSCHLAG_MS, herzschlag);

  const selbst: Hub = {
    get boothPuls() {
      return boothPuls;
    },
    boothPausiert: false,
    broadcast(nachricht) {
      const sauber =
        nachricht.type === 'settings'
          ? { ...nachricht, settings: ohneGeheimnisse(nachricht.settings) }
          : nachricht;
      senden(sauber, () => true);
    },
    anRolle,
    anEigene: (nachricht) => void senden(nachricht, ({ eigene }) => eigene),
    clientRoles() {
      const zahlen = new Map<string, number>();
      for (const { rolle } of clients.values()) zahlen.set(rolle, (zahlen.get(rolle) ?? 0) + 1);
      return Object.fromEntries(zahlen);
    },
    absender(anfrage) {
      const wer = zugang.besucher(anfrage);
      const hatOffen = [...clients.values()].some(
        ({ name, rolle }) => rolle === 'booth' && name === wer.name,
      );
      return { ...wer, booth: wer === DIE_BOX || hatOffen };
    },
    nurBooth: (text) => (anfrage, _, weiter) => {
      if (selbst.absender(anfrage).booth) weiter();
      else throw new Ablehnung(403, text);
    },
    befehlSenden(art, modus = null) {
      const zufall = Math.random().toString(36).slice(2, 7).padEnd(5, '0');
      const befehlId = Date.now().toString(36) + zufall;
      return new Promise((fertig) => {
        const quittieren = (erfolg: boolean, hinweis: string) => {
          clearTimeout(uhr);
          offen.delete(befehlId);
          fertig({ befehlId, erfolg, hinweis });
        };
        const uhr = setTimeout(
          () => quittieren(false, 'Der Booth hat nicht geantwortet.'),
          QUITTUNG_MS,
        );
        offen.set(befehlId, quittieren);
        if (anRolle('booth', { type: 'befehl', befehlId, art, modus }) === 0) {
          quittieren(false, 'Kein Booth-Bildschirm verbunden.');
        }
      });
    },
    anbinden(http) {
      const wss = new WebSocketServer({
        server: http,
        path: '/ws',
        maxPayload: RAHMEN_HOECHSTENS,
        // A browser lets any web page talk to the box in this way.
        verifyClient: ({ req }: { req: IncomingMessage }) =>
          zugang.einlass(req) && !zugang.vonFremderSeite(req) && hatPlatz(req),
      });
      // It passes on the HTTP server's errors, the busy port among them, which has its own answer.
      wss.on('error', (fehler: NodeJS.ErrnoException) => {
        if (fehler.code !== 'EADDRINUSE') console.error('WebSocket-Server:', fehler.message);
      });
      wss.on('connection', begruessen);
      server.push(wss);
    },
    beenden() {
      for (const socket of clients.keys()) socket.terminate();
      for (const wss of server) wss.close();
    },
  };
  return selbst;
}
