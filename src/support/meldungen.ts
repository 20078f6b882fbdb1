import { hostname } from 'node:os';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Fehlerpuls } from './fehlerpuls.ts';
import { KATEGORIEN, KONTAKT_HOECHSTENS, TEXT_HOECHSTENS } from './gemeinsam/meldung.ts';
import { jsonVon } from './platte.ts';

/** A problem report as the central service takes it. */
interface Ticketmeldung {
  subject: string;
  name: string;
  contact: string;
  message: string;
  priority: 'hoch' | 'normal';
  quelle: 'box';
  kategorie: string;
  key: string;
  boxId: string;
  version: string;
  protokoll: string;
  bild: string;
}

/** A report that still waits for a network. */
interface Ausgangseintrag {
  zeit: number;
  ticket: Ticketmeldung;
}

/** A report that arrived, with the key to its answers. */
interface Meldungseintrag {
  id: string;
  token: string;
  betreff: string;
  zeit: number;
  gesendet: number;
}

/** What the central service knows of a report. */
interface Ticketstand {
  subject?: string;
  status?: string;
  updated?: unknown;
  messages?: { from?: string; text?: string }[];
}

export interface Meldungen {
  /** Sends what waits, in order; answers how many reports are done with. */
  ausgangAbarbeiten(): Promise<number>;
  wartende(): number;
}

const TICKET_GRENZE = 450 * 1024;
/** 300 KB as a data address. */
const BILD_GRENZE = 420_864;
const AUSGANG_HOECHSTENS = 20;
const MELDUNGEN_HOECHSTENS = 50;
const BILD = /^data:image\/(?:jpeg|png|webp);base64,[A-Za-z\d+/]*={0,2}$/;

const liste = <T>(datei: string): T[] => {
  const gelesen = jsonVon<unknown>(datei, []);
  return Array.isArray(gelesen) ? gelesen : [];
};

export function meldungen(
  {
    app,
    daten,
    plan,
    sammler,
    settings,
    takt,
    umgebung,
    zentralstand,
    zugang,
  }: Pick<
    Box,
    | 'app'
    | 'daten'
    | 'plan'
    | 'sammler'
    | 'settings'
    | 'takt'
    | 'umgebung'
    | 'zentralstand'
    | 'zugang'
  >,
  { protokoll }: Pick<Fehlerpuls, 'protokoll'>,
): Meldungen {
  const AUSGANG = daten.pfad('config', 'support-ausgang.json');
  const MELDUNGEN = daten.pfad('config', 'support-meldungen.json');
  let ausgang = liste<Ausgangseintrag>(AUSGANG);
  let gesendete = liste<Meldungseintrag>(MELDUNGEN);
  let runde = false;

  const sichern = (datei: string, inhalt: unknown) =>
    sammler.platte.sicherSchreiben(datei, JSON.stringify(inhalt, null, 1));

  function boxId(key: string): string {
    const rechner = hostname().slice(0, 80) || 'Box';
    return key && `${key}-${rechner}`.slice(0, 120);
  }

  function ticketBauen(formular: unknown): Ticketmeldung {
    const f = alsSatz(formular);
    const kategorie = eintrag(KATEGORIEN, alsText(f.kategorie)) ? alsText(f.kategorie) : 'anderes';
    const message = kuerzen(alsText(f.text).trim(), TEXT_HOECHSTENS);
    const contact = kuerzen(alsText(f.kontakt).trim(), KONTAKT_HOECHSTENS);
    const bild = alsText(f.bild);
    if (!message) throw new Ablehnung(400, 'Bitte kurz beschreiben, was passiert ist.');
    if (!contact) throw new Ablehnung(400, 'Bitte eine E-Mail-Adresse für die Antwort angeben.');
    if (bild.length > BILD_GRENZE) throw new Ablehnung(400, 'Das Bildschirmfoto ist zu groß.');
    if (bild && !BILD.test(bild)) {
      throw new Ablehnung(400, 'Das Bildschirmfoto hat ein unbekanntes Format.');
    }

    const betreff = `${KATEGORIEN[kategorie as keyof typeof KATEGORIEN]}: ${message.split('\n')[0]}`;
    const key = settings.melden.key.trim().toUpperCase();
    const ticket: Ticketmeldung = {
      subject: kuerzen(betreff, 120),
      name: kuerzen(settings.brandName, 80),
      contact,
      message,
      priority: f.dringend === true ? 'hoch' : 'normal',
      quelle: 'box',
      kategorie,
      key,
      boxId: boxId(key),
      version: umgebung.appVersion,
      protokoll: f.protokoll === true ? protokoll() : '',
      bild,
    };
    const passt = () => JSON.stringify(ticket).length <= TICKET_GRENZE;
    if (!passt()) ticket.bild = '';
    if (!passt()) ticket.protokoll = kuerzen(ticket.protokoll, 20_000);
    return ticket;
  }

  /** Status 0 stands for no network. */
  async function senden(ticket: Ticketmeldung) {
    try {
      const antwort = await takt.fetch(`${zentralstand.zentraleBasis()}/api/tickets`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
        body: JSON.stringify(ticket),
        signal: AbortSignal.timeout(10_000),
      });
      const inhalt = alsSatz(await antwort.json().catch(() => null));
      const { status } = antwort;
      return {
        status,
        id: alsText(inhalt.id),
        token: alsText(inhalt.token),
        grund: alsText(inhalt.error),
        // The sign-in page of a foreign Wi-Fi answers 200 as well.
        angekommen: antwort.ok && inhalt.ok === true,
        abgelehnt: status >= 400 && status < 500 && status !== 429,
      };
    } catch {
      return { status: 0, id: '', token: '', grund: '', angekommen: false, abgelehnt: false };
    }
  }

  function merken({ id, token }: { id: string; token: string }, betreff: string, zeit: number) {
    const neu = { id, token, betreff, zeit, gesendet: Date.now() };
    gesendete = [neu, ...gesendete].slice(0, MELDUNGEN_HOECHSTENS);
    return sichern(MELDUNGEN, gesendete);
  }

  const verlauf = ({ id, token }: Pick<Meldungseintrag, 'id' | 'token'>) =>
    `${zentralstand.zentraleBasis()}/support.html?${new URLSearchParams({ ticket: id, token })}`;

  async function ausgangAbarbeiten(): Promise<number> {
    // A report must never go out twice.
    if (runde) return 0;
    runde = true;
    let erledigt = 0;
    try {
      for (const wartend of [...ausgang]) {
        const { zeit, ticket } = wartend;
        const antwort = await senden(ticket);
        if (!antwort.angekommen && !antwort.abgelehnt) break;
        if (antwort.angekommen) await merken(antwort, ticket.subject, zeit);
        else {
          const text = `Zentrale lehnt Meldung ab: HTTP ${antwort.status} ${antwort.grund}`;
          sammler.erfassen({ quelle: 'support', art: 'ticket-abgelehnt', schwere: 'info', text });
        }
        ausgang = ausgang.filter((anderer) => anderer !== wartend);
        await sichern(AUSGANG, ausgang);
        erledigt++;
      }
    } finally {
      runde = false;
    }
    return erledigt;
  }
  plan.alle(60_000, ausgangAbarbeiten, { erst: 15_000 });

  app.post('/api/support/melden', zugang.requireKey, async (anfrage, antwort) => {
    const ticket = ticketBauen(anfrage.body);
    sammler.schritt('Problem melden');
    const zeit = Date.now();
    const ergebnis = await senden(ticket);
    if (ergebnis.angekommen) {
      await merken(ergebnis, ticket.subject, zeit);
      const { id, token } = ergebnis;
      antwort.json({ ok: true, id, token, link: verlauf(ergebnis) });
      return;
    }
    if (ergebnis.abgelehnt) {
      const grund = `Die Zentrale hat die Meldung abgelehnt (HTTP ${ergebnis.status}).`;
      throw new Ablehnung(400, ergebnis.grund || grund);
    }
    const wartend = { zeit: Date.now(), ticket };
    ausgang = [...ausgang, wartend].slice(-AUSGANG_HOECHSTENS);
    if (!(await sichern(AUSGANG, ausgang))) {
      ausgang = ausgang.filter((anderer) => anderer !== wartend);
      throw new Ablehnung(
        507,
        'Kein Netz, und die Meldung lässt sich nicht zwischenspeichern (Speicher voll).',
      );
    }
    antwort.json({ ok: true, wartet: true });
  });

  async function nachsehen({ id, token, betreff, zeit }: Meldungseintrag) {
    try {
      const adresse = `${zentralstand.zentraleBasis()}/api/tickets/${encodeURIComponent(id)}`;
      const antwort = await takt.fetch(`${adresse}?${new URLSearchParams({ token })}`, {
        headers: { Accept: 'application/json' },
        signal: AbortSignal.timeout(6000),
      });
      if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
      const stand = (await antwort.json()) as Ticketstand;
      const antworten = (stand.messages ?? []).filter(({ from }) => from === 'support');
      return {
        id,
        betreff: stand.subject || betreff,
        status: stand.status,
        zeit,
        aktualisiert: stand.updated,
        antworten: antworten.length,
        letzteAntwort: kuerzen(alsText(antworten.at(-1)?.text), 400),
        link: verlauf({ id, token }),
      };
    } catch {
      return { id, betreff, zeit, status: null };
    }
  }

  app.get('/api/support/meldungen', zugang.requireKey, async (_, antwort) => {
    antwort.json({
      meldungen: await Promise.all(gesendete.slice(0, 20).map(nachsehen)),
      wartend: ausgang.map(({ zeit, ticket }) => ({ betreff: ticket.subject, zeit })),
    });
  });

  return { ausgangAbarbeiten, wartende: () => ausgang.length };
}
