/*
 * Takes problem reports from the page, sends them to the central service and keeps those that
 * can't go out yet. A new report is tried at once; if that fails without a final refusal it joins
 * the queue, which a timed round works through from the front. What arrives is remembered with its
 * token, and with that the box later asks for status and answers. Queue and sent list live in
 * memory and are written to their files after each change, so a restart picks them up.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { Absage, dienstfehler } from '../zentrale/leitung.ts';
import type { Fehlerpuls } from './fehlerpuls.ts';
import type { Meldeantwort, Vorgaenge } from './gemeinsam/meldung.ts';
import { jsonVon } from './platte.ts';
import { type Ticketmeldung, ticketBauen } from './ticketmeldung.ts';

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
  /**
   * When it arrived, whereas `zeit` is when it was written; for a report that waited the two lie
   * apart.
   */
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

const AUSGANG_HOECHSTENS = 20;
const MELDUNGEN_HOECHSTENS = 50;

/**
 * Content that is no array counts as an empty list, so the code below can rely on array methods.
 */
const liste = <T>(datei: string): T[] => {
  const gelesen = jsonVon<unknown>(datei, []);
  return Array.isArray(gelesen) ? gelesen : [];
};

export function meldungen(
  {
    app,
    daten,
    leitung,
    plan,
    sammler,
    settings,
    umgebung,
    zentralstand,
    zugang,
  }: Pick<
    Box,
    | 'app'
    | 'daten'
    | 'leitung'
    | 'plan'
    | 'sammler'
    | 'settings'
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
  const scheitertWieder = dienstfehler();
  // Set while a round runs. The timer and callers from outside share it, so a second call returns
  // 0 at once.
  let runde = false;

  const sichern = (datei: string, inhalt: unknown) =>
    sammler.platte.sicherSchreiben(datei, JSON.stringify(inhalt, null, 1));

  /** Answers where the report stands now; rejects like every request to the central service. */
  async function senden(ticket: Ticketmeldung) {
    const ziel = `${zentralstand.zentraleBasis()}/api/tickets`;
    const antwort = alsSatz(
      await leitung.fragen(ziel, { koerper: ticket, geduldMs: 10_000, sofort: true }),
    );
    // An answer without `ok: true`, such as some web page on the way, is a failure but no final
    // refusal: the report goes on waiting.
    if (antwort.ok !== true) throw new Error('nicht angenommen');
    return { id: alsText(antwort.id), token: alsText(antwort.token) };
  }
  const abgelehnt = (grund: unknown): grund is Absage =>
    grund instanceof Absage && grund.endgueltig;

  // Newest first. With 50 kept, the next one pushes out the oldest and its token, and its answers
  // can then no longer be asked for here.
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
      // Goes through a copy, because `ausgang` is replaced in the loop and by new reports that
      // come in while a request is under way.
      for (const wartend of [...ausgang]) {
        const { zeit, ticket } = wartend;
        try {
          await merken(await senden(ticket), ticket.subject, zeit);
        } catch (fehler) {
          // A report that keeps failing goes to the end: [Stein, eins, zwei] becomes [eins, zwei,
          // Stein]. The round still stops below, and the next one begins with 'eins'. The same
          // object moves, since it is what the failures are asked by and what the filters compare.
          if (scheitertWieder(wartend, fehler)) {
            ausgang = [...ausgang.filter((anderer) => anderer !== wartend), wartend];
            await sichern(AUSGANG, ausgang);
          }
          // Without a network the others need not try.
          if (!abgelehnt(fehler)) break;
          const text = `Zentrale lehnt Meldung ab: HTTP ${fehler.status} ${fehler.grund}`;
          sammler.erfassen({ quelle: 'support', art: 'ticket-abgelehnt', schwere: 'info', text });
        }
        // Reached after success and after a final refusal alike, so both count as done with.
        // Filtering the current queue keeps reports added in the meantime.
        ausgang = ausgang.filter((anderer) => anderer !== wartend);
        await sichern(AUSGANG, ausgang);
        erledigt++;
      }
    } finally {
      // Must happen even if something throws, or no later round would ever start.
      runde = false;
    }
    return erledigt;
  }
  plan.alle(60_000, ausgangAbarbeiten, { erst: 15_000 });

  app.post(
    '/api/support/melden',
    zugang.requireKey,
    async (anfrage, antwort: Response<Meldeantwort>) => {
      const key = settings.melden.key.trim().toUpperCase();
      // Stands before the `try`: a form that is refused here reaches the page as an error and is
      // never queued.
      const ticket = ticketBauen(anfrage.body, {
        name: settings.brandName,
        key,
        boxId: key && zentralstand.fernBoxId(),
        version: umgebung.appVersion,
        protokoll,
      });
      sammler.schritt('Problem melden');
      const zeit = Date.now();
      try {
        const da = await senden(ticket);
        await merken(da, ticket.subject, zeit);
        antwort.json({ ok: true, ...da, link: verlauf(da) });
        return;
      } catch (fehler) {
        // Sending it again would not help, so the page gets the reason. Every other failure falls
        // through to the queue.
        if (abgelehnt(fehler)) {
          const grund = `Die Zentrale hat die Meldung abgelehnt (HTTP ${fehler.status}).`;
          throw new Ablehnung(400, fehler.grund || grund);
        }
      }
      const wartend = { zeit, ticket };
      // Keeps the newest 20: a 21st report pushes out the one that has waited longest.
      ausgang = [...ausgang, wartend].slice(-AUSGANG_HOECHSTENS);
      // If the file can't be written, the entry leaves memory too. Otherwise the report could
      // still go out after the page was told that it failed.
      if (!(await sichern(AUSGANG, ausgang))) {
        ausgang = ausgang.filter((anderer) => anderer !== wartend);
        throw new Ablehnung(
          507,
          'Kein Netz, und die Meldung lässt sich nicht zwischenspeichern (Speicher voll).',
        );
      }
      antwort.json({ ok: true, wartet: true });
    },
  );

  // Catches every failure and falls back to what the box knows itself, so one report that can't be
  // asked about doesn't spoil the `Promise.all` over the whole list.
  async function nachsehen({ id, token, betreff, zeit }: Meldungseintrag) {
    try {
      const adresse = `${zentralstand.zentraleBasis()}/api/tickets/${encodeURIComponent(id)}`;
      const antwort = await leitung.fragen(`${adresse}?${new URLSearchParams({ token })}`, {
        methode: 'GET',
        geduldMs: 6000,
        sofort: true,
      });
      const stand = alsSatz(antwort) as Ticketstand;
      const antworten = (stand.messages ?? []).filter(({ from }) => from === 'support');
      return {
        id,
        betreff: stand.subject || betreff,
        status: stand.status ?? null,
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

  app.get('/api/support/meldungen', zugang.requireKey, async (_, antwort: Response<Vorgaenge>) => {
    // Up to 50 are remembered, but only the newest 20 are asked about, all at the same time.
    antwort.json({
      meldungen: await Promise.all(gesendete.slice(0, 20).map(nachsehen)),
      wartend: ausgang.map(({ zeit, ticket }) => ({ betreff: ticket.subject, zeit })),
    });
  });

  return { ausgangAbarbeiten, wartende: () => ausgang.length };
}
