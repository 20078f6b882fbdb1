import { rm } from 'node:fs/promises';
import type { Request, RequestHandler, Response } from 'express';
import type { Box } from '../box.ts';
import { FOTO_ARTEN } from '../fotos/foto.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, klemmen, zahlAmAnfang } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { aufnahmeSchreiben } from '../kern/bildmasse.ts';
import { type Bildsatz, dateiAus } from '../kern/bildtext.ts';
import { bildJson, empfangen } from '../kern/koerper.ts';
import type { Kamerabestand } from './bestand.ts';
import { filmVon, istEntwickelt, istSichtbar, nachreichenBis, uebrigVon } from './film.ts';
import { gastVon, kameraVon } from './gaeste.ts';
import type { Schussantwort } from './gemeinsam/kamera.ts';
import { dateinameFuer } from './kennungen.ts';
import type { Einwegkamera, Schuss } from './regeln.ts';

const MB = 1024 * 1024;
const BILD_HOECHSTENS = 15 * MB;
const CLIP_HOECHSTENS = 45 * MB;
/** Clocks of phones differ a little. */
const VORGEHEN_MS = 60_000;
/** Pictures that may be added to the developed film: by each guest, and by all without a name. */
const NACHREICHEN = { gast: 10, ohneGast: 50 };

const { 'image/gif': _, ...ARTEN } = FOTO_ARTEN;
const DATENADRESSE = /^data:(image\/(?:jpeg|png|webp));base64,/;

interface Sendung {
  endung: string;
  art: Schuss['art'];
  inhalt: AsyncIterable<Buffer>;
}

const leer = () => new Ablehnung(400, 'Leere Aufnahme');
const zuGrossesBild = () => new Ablehnung(400, 'Bild größer als 15 MB');

function auspacken(anfrage: Request): Sendung {
  const typ = (anfrage.headers['content-type'] ?? '').split(';')[0]!.trim();
  if (eintrag(ARTEN, typ.toLowerCase())) {
    const endung = eintrag(ARTEN, typ);
    if (!endung) throw new Ablehnung(400, 'Dieses Format nimmt die Kamera nicht');
    const istBild = typ.startsWith('image/');
    const zuGross = istBild
      ? zuGrossesBild()
      : new Ablehnung(413, 'Das ist mehr, als die Kamera annimmt.');
    const hoechstens = istBild ? BILD_HOECHSTENS : CLIP_HOECHSTENS;
    if (Number(anfrage.headers['content-length']) > hoechstens) throw zuGross;
    const inhalt = empfangen(anfrage, hoechstens, { leer: leer(), zuGross });
    return { endung, art: istBild ? 'foto' : 'video', inhalt };
  }
  const { image }: Bildsatz = anfrage.body;
  const datei = dateiAus(image, DATENADRESSE);
  const endung = eintrag(ARTEN, datei?.art);
  if (!datei || !endung) throw new Ablehnung(400, 'Ungültige Bilddaten');
  if (datei.groesse === 0) throw leer();
  if (datei.groesse > BILD_HOECHSTENS) throw zuGrossesBild();
  return { endung, art: 'foto', inhalt: datei.bytes() };
}

/** When a shot was taken, by the clock of the box: the phone says what its own one shows now. */
function aufnahmezeit({ headers, query }: Request): number {
  const jetzt = Date.now();
  const amHandy = zahlAmAnfang(headers['x-uhr']) || jetzt;
  const her = amHandy - (zahlAmAnfang(query.t) || amHandy);
  return klemmen(jetzt - her, 0, jetzt + VORGEHEN_MS);
}

/** A phone may have been without network when the film was developed by hand, or the camera closed. */
const vorEntwicklung = ({ entwickeltAm = '' }: Einwegkamera, zeit: number) =>
  zeit < Date.parse(entwickeltAm);
const kamRechtzeitig = (kamera: Einwegkamera, zeit: number) =>
  zeit < Date.parse(kamera.geschlossenAm ?? '') &&
  (kamera.enthuellung === 'sofort' ||
    !istEntwickelt(kamera, [{ t: zeit }]) ||
    vorEntwicklung(kamera, zeit));

/** Takes the guests' shots in. A phone sends each until it has the answer; it counts once. */
export function ausloesen(
  {
    app,
    daten,
    fehler,
    nutzung,
    speicherplatz,
  }: Pick<Box, 'app' | 'daten' | 'fehler' | 'nutzung' | 'speicherplatz'>,
  bestand: Kamerabestand,
) {
  /** Whether a picture is added to the developed film. Refuses when the camera takes nothing now. */
  function wirdNachgereicht(
    kamera: Einwegkamera,
    { query }: Request,
    gast: string,
    zeit: number,
  ): boolean {
    const bis = nachreichenBis(kamera, filmVon(kamera, gast));
    if (query.quelle === 'galerie' && bis > Date.now()) return true;
    if (!kamera.offen && !kamRechtzeitig(kamera, zeit)) {
      throw new Ablehnung(400, 'Diese Kamera ist geschlossen.');
    }
    const ausDerKamera = kamera.entwickelt && kamera.enthuellung === 'manuell';
    if (ausDerKamera && !vorEntwicklung(kamera, zeit)) {
      throw new Ablehnung(400, 'Dieser Film ist schon entwickelt');
    }
    return false;
  }

  function platzPruefen(kamera: Einwegkamera, gast: string, nachgereicht: boolean) {
    if (!nachgereicht) {
      if (uebrigVon(kamera, gast) === 0) throw new Ablehnung(400, 'Der Film ist voll');
      return;
    }
    const grenze = gast ? NACHREICHEN.gast : NACHREICHEN.ohneGast;
    if (kamera.bilder.filter(({ g, n }) => n && g === gast).length >= grenze) {
      throw new Ablehnung(400, `Mehr als ${grenze} Bilder lassen sich nicht nachreichen`);
    }
  }

  async function schreiben(datei: string, inhalt: Sendung['inhalt']) {
    try {
      await aufnahmeSchreiben(datei, inhalt);
    } catch (grund) {
      if (grund instanceof Ablehnung) throw grund;
      fehler.fehlerMerken(`Einwegkamera: ${(grund as Error).message}`);
      throw new Ablehnung(500, 'Aufnahme ließ sich nicht speichern');
    }
  }

  const laufend = new Map<unknown, Promise<unknown>>();
  /**
   * A phone on a bad line sends the same shot again while the first try is still under way. Only their
   * entries wait for each other: the first try may never end.
   */
  async function nachDemErsten<T>(sendung: unknown, eintragen: () => Promise<T>): Promise<T> {
    while (laufend.has(sendung)) await laufend.get(sendung);
    const dieser = eintragen();
    laufend.set(
      sendung,
      dieser.catch(() => {}),
    );
    try {
      return await dieser;
    } finally {
      laufend.delete(sendung);
    }
  }

  /** Answers the shot, or nothing when it was known already. */
  async function aufnehmen(kamera: Einwegkamera, anfrage: Request, gast: string, k: string) {
    const sendung = k ? `${kamera.code} ${gast} ${k}` : anfrage;
    const bekannt = () => Boolean(k) && kamera.bilder.some((s) => s.k === k && s.g === gast);
    // Also after the camera was closed: the phone must learn that its shot is safe.
    if (await nachDemErsten(sendung, async () => bekannt())) return undefined;

    const t = aufnahmezeit(anfrage);
    const nachgereicht = wirdNachgereicht(kamera, anfrage, gast, t);
    if (kamera.modus === 'gast' && !gast) throw new Ablehnung(400, 'Erst einen Film nehmen');
    platzPruefen(kamera, gast, nachgereicht);
    const { art, endung, inhalt } = auspacken(anfrage);
    if (art === 'video' && !kamera.video.an) {
      throw new Ablehnung(400, 'Videos sind bei dieser Kamera aus');
    }
    const ausGalerie = anfrage.query.quelle === 'galerie';
    if (ausGalerie && (art === 'video' || !(kamera.ausGalerie || nachgereicht))) {
      throw new Ablehnung(400, 'Bilder aus der Galerie nimmt diese Kamera nicht');
    }

    const d = dateinameFuer(kamera.code, endung);
    const datei = daten.pfad('photos', d);
    await schreiben(datei, inhalt);
    const eintragen = async () => {
      if (bekannt()) return undefined;
      // Meanwhile the film may have become full, and the camera may have gone.
      kameraVon(bestand, anfrage);
      platzPruefen(kamera, gast, nachgereicht);
      const schuss: Schuss = {
        d,
        g: gast,
        t,
        art,
        s: kamera.freigabe ? 'warten' : 'ok',
        ...(k && { k }),
        ...(ausGalerie && { q: 'galerie' }),
        ...(nachgereicht && { n: 1 }),
      };
      await bestand.aufnehmen(kamera, schuss);
      return schuss;
    };
    let schuss: Schuss | undefined;
    try {
      schuss = await nachDemErsten(sendung, eintragen);
      return schuss;
    } finally {
      if (!schuss) await rm(datei, { force: true });
    }
  }

  const kameraDa: RequestHandler = (anfrage, _antwort, weiter) => {
    kameraVon(bestand, anfrage);
    weiter();
  };
  app.post(
    '/api/einwegkamera/:code/foto',
    kameraDa,
    speicherplatz.davor,
    bildJson(),
    async (anfrage, antwort: Response<Schussantwort>) => {
      const kamera = kameraVon(bestand, anfrage);
      const gast = gastVon(kamera, anfrage);
      const k = (alsText(anfrage.query.id) || alsText(alsSatz(anfrage.body).id))
        .replace(/[^\w-]/g, '')
        .slice(0, 40);
      const schuss = await aufnehmen(kamera, anfrage, gast, k);
      if (schuss) nutzung.genutzt();
      antwort.json({
        ok: true,
        ...(schuss ? { sichtbar: istSichtbar(kamera, schuss) } : { doppelt: true }),
        uebrig: uebrigVon(kamera, gast),
      });
    },
  );
}
