/*
 * Receives a guest's photo, voice or text at POST /api/gruss and puts it into the greetings box. A
 * request passes the checks of the route in order; then a record is built from it, its file is
 * written, and last the record is added and the new count announced to open pages. The limit per
 * guest is shared by the checks before and after the transfer, but a greeting is counted once its
 * file has arrived.
 */
import { randomBytes } from 'node:crypto';
import { mkdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsText, einsVon, klemmen, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { aufnahmeSchreiben } from '../kern/bildmasse.ts';
import { type Bildsatz, dateiAus } from '../kern/bildtext.ts';
import { bildJson, empfangen } from '../kern/koerper.ts';
import { GRU_ARTEN } from './gemeinsam/gruss.ts';
import type { Gruss } from './grusskiste.ts';

const JE_GAST = 12;
const FENSTER_MS = 10 * 60_000;
const DAUER_HOECHSTENS_S = 180;

/** For each kind that brings a file: its media, its size, and what a guest reads when it is missing. */
const DATEIEN = {
  foto: ['image/', 8 * 1024 * 1024, 'Das Foto kam nicht an. Bitte noch einmal.'],
  stimme: ['audio/', 6 * 1024 * 1024, 'Die Sprachnachricht kam nicht an. Bitte noch einmal.'],
} as const;

/**
 * Takes the kind and skips parameters behind it: "data:audio/webm;codecs=opus;base64," yields
 * "audio/webm".
 */
const KOPF = /^data:([a-z]+\/[a-z0-9.+-]+)(?:;[^,;]*)*;base64,/;

/**
 * Drops angle brackets, then trims, then cuts, so that blanks at the edges use up none of the
 * length: " <b>Ida</b> " becomes "bIda/b".
 */
const sauber = (wert: unknown, laenge: number) =>
  kuerzen(alsText(wert).replace(/[<>]/g, '').trim(), laenge);

/** The file itself or, from older pages, its data address in JSON. */
function beilage(art: keyof typeof DATEIEN, anfrage: Request) {
  const [medium, hoechstens, fehlt] = DATEIEN[art];
  const leer = new Ablehnung(400, fehlt);
  const zuGross = new Ablehnung(413, 'Die Datei ist zu groß.');
  const adresse = anfrage.is('json') && dateiAus((anfrage.body as Bildsatz).image, KOPF);
  // JSON that yields no file falls through to its own content type, application/json. That begins
  // with neither medium and so ends in the 400 below.
  const mime = adresse ? adresse.art : (anfrage.headers['content-type'] ?? '').split(';')[0]!;
  const groesse = adresse ? adresse.groesse : Number(anfrage.headers['content-length']);
  const endung = mime.startsWith(medium) && eintrag(GRU_ARTEN, mime);
  // A missing Content-Length gives NaN and is refused like an empty file. The kind must also fit
  // the medium, so a picture sent as 'stimme' is refused here, too.
  if (!groesse || !endung) throw leer;
  if (groesse > hoechstens) throw zuGross;
  const inhalt = adresse ? adresse.bytes() : empfangen(anfrage, hoechstens, { leer, zuGross });
  return { inhalt, endung, mime };
}

/** Takes the guests' greetings in and seals them. */
export function grussannahme({
  app,
  fotos,
  grusskiste,
  hub,
  mass,
  sendungen,
  speicherplatz,
  statistik,
}: Pick<
  Box,
  'app' | 'fotos' | 'grusskiste' | 'hub' | 'mass' | 'sendungen' | 'speicherplatz' | 'statistik'
>) {
  // Twelve greetings in ten minutes. Checking and counting are separate calls: pruefen may run
  // several times for one greeting, while zaehlen must run once.
  const gruTakt = mass.anteil({
    hoechstens: JE_GAST,
    inMs: FENSTER_MS,
    text: 'Das waren viele Grüße auf einmal. Bitte gleich noch einmal versuchen.',
  });

  /** Also stands before the body is read, which may be large. */
  const darfSchreiben: RequestHandler = (anfrage, _, weiter) => {
    if (!grusskiste.gruEinst().an) {
      throw new Ablehnung(403, 'Die Gruß-Kiste ist bei diesem Fest nicht geöffnet.');
    }
    gruTakt.pruefen(anfrage);
    weiter();
  };

  // Throws before anything is stored. Fields come from the JSON body or, when the body is the file
  // itself, from the address.
  function grussAus(anfrage: Request) {
    const istJson = Boolean(anfrage.is('json'));
    const { art: gesendet, dauer, name, text } = istJson ? anfrage.body : anfrage.query;
    const art = einsVon('foto', 'stimme', 'text')(gesendet);
    if (!art) throw new Ablehnung(400, 'Unbekannte Art');
    const neu: Gruss = {
      id: `gr_${randomBytes(6).toString('hex')}`,
      art,
      name: sauber(name, 60),
      text: sauber(text, 600),
      zeit: new Date().toISOString(),
      feier: grusskiste.gruFuer(fotos.gesendet(anfrage)),
    };
    if (art === 'text') {
      // What stands in the address alone, any web page could send from a guest's browser.
      if (!istJson || !neu.text) throw new Ablehnung(400, 'Bitte ein paar Worte schreiben.');
      return { neu };
    }
    const { endung, inhalt, mime } = beilage(art, anfrage);
    // The file name consists of the new id and the ending from the table; nothing that the guest
    // typed gets into it.
    Object.assign(neu, { datei: `${neu.id}.${endung}`, mime });
    const sekunden = Math.round(Number(dauer));
    // A missing duration becomes NaN, which is not above 0, and the field stays away. "200.4" is
    // rounded to 200 and held at 180.
    if (art === 'stimme' && sekunden > 0) neu.dauer = klemmen(sekunden, 0, DAUER_HOECHSTENS_S);
    return { neu, inhalt };
  }

  const annehmen: RequestHandler = async (anfrage, antwort) => {
    const { inhalt, neu } = grussAus(anfrage);
    const datei = neu.datei && join(grusskiste.GRU_ORDNER, neu.datei);
    if (datei && inhalt) {
      await mkdir(grusskiste.GRU_ORDNER, { recursive: true });
      // The file comes before the record, so no listed greeting points to a file that is still
      // being written.
      await aufnahmeSchreiben(datei, inhalt);
    }
    try {
      // What did not arrive doesn't count, and others may have come while this one was on its way.
      gruTakt.pruefen(anfrage);
      gruTakt.zaehlen(anfrage);
      await grusskiste.gruAufnehmen(neu);
    } catch (fehler) {
      // A greeting that is refused or cannot be recorded leaves no file behind. With force, a file
      // that is already gone does not hide the first error.
      if (datei) await rm(datei, { force: true });
      throw fehler;
    }
    statistik.recordStat('gruss');
    const { anzahl, enthuellung, offen } = grusskiste.gruStand(neu.feier);
    // Open pages learn the number alone and nothing of the content, which may still be sealed.
    hub.broadcast({ type: 'gruss', anzahl });
    antwort.json({ ok: true, enthuellung, offen });
  };

  // The order matters: repeated sendings are caught first, and the cheap checks and the disk space
  // come before the body is read. darfSchreiben runs again afterwards, as the box may have been
  // closed during the transfer.
  app.post(
    '/api/gruss',
    sendungen.einmal,
    darfSchreiben,
    speicherplatz.davor,
    bildJson('daten'),
    darfSchreiben,
    annehmen,
  );
}
