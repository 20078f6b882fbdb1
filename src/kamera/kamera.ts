/*
 * Registers the routes through which the booth uses its DSLR: state and setup, starting the camera
 * program, live view, taking a picture and reporting a failure. Handlers read settings.kamera on
 * each request and pass its url to programm, which holds the conversation with the camera. A
 * release sets the exposure, notes the file times, takes the picture, turns it upright and only
 * then presents it. The failure count is the one state kept here; the failure route changes it,
 * and the status route and the caller read it.
 */
import { statSync } from 'node:fs';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { aufrichten } from './aufrichten.ts';
import { kameraEinrichten, type Startergebnis } from './einrichten.ts';
import { eigeneDrehungVon } from './gemeinsam/drehung.ts';
import type {
  Ausloeseantwort,
  Einrichtung,
  Kameraantwort,
  Kameraausfaelle,
  Startantwort,
} from './gemeinsam/kamera.ts';
import { kameraprogramm } from './programm.ts';

export interface Kamera {
  readonly kameraAusfaelle: Kameraausfaelle;
}

const MIT_ERSATZ = 'Die Box nimmt mit der eingebauten Kamera auf.';
const OHNE_ERSATZ = 'Gäste bekommen gerade kein Foto.';

/** Pictures from a DSLR, through the program that speaks to it. */
export function kamera({
  app,
  aufnahme,
  daten,
  fehler,
  fotos,
  hub,
  settings,
  system,
  takt,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'aufnahme'
  | 'daten'
  | 'fehler'
  | 'fotos'
  | 'hub'
  | 'settings'
  | 'system'
  | 'takt'
  | 'zugang'
>): Kamera {
  const programm = kameraprogramm(takt);
  const einrichten = kameraEinrichten(system);
  // Changed in place and never replaced, because the caller holds this same object; a new one
  // would leave it looking at zeros.
  const kameraAusfaelle: Kameraausfaelle = { zahl: 0, zuletzt: 0, grund: '', folge: '' };

  /** Guests' phones and web pages from elsewhere have no business with the booth's camera. */
  const nurBooth = hub.nurBooth('Die Kamera gehört dem Booth.');

  app.get('/api/kamera/status', nurBooth, async (_, antwort: Response<Kameraantwort>) => {
    const { quelle, url } = settings.kamera;
    // An unreachable program does not reject here: status() answers with erreichbar false and a
    // hint, so the page still gets a normal reply.
    antwort.json({ ...(await programm.status(url)), quelle, url, ausfaelle: kameraAusfaelle });
  });

  app.get('/api/kamera/einrichten', nurBooth, async (_, antwort: Response<Einrichtung>) => {
    const { quelle, url } = settings.kamera;
    const stand = await einrichten.pruefen(await programm.status(url));
    antwort.json({ ...stand, quelle, url });
  });

  app.post(
    '/api/kamera/starten',
    async (anfrage, antwort: Response<Startantwort | Startergebnis>) => {
      if (!zugang.isLocal(anfrage)) throw new Ablehnung(403, 'Nur direkt am Booth-PC');
      const ergebnis = await einrichten.starten();
      if (!ergebnis.ok) {
        antwort.status(409).json(ergebnis);
        return;
      }
      // A successful start does not mean that the web interface answers yet, so the reply reports
      // the two separately, as ok and antwortet.
      const status = await programm.status(settings.kamera.url);
      const kameras = status.erreichbar ? status.kameras : [];
      antwort.json({ ...ergebnis, antwortet: status.erreichbar, kameras });
    },
  );

  app.get('/api/kamera/liveview.jpg', nurBooth, async (_, antwort) => {
    const bild = await programm.liveBild(settings.kamera.url);
    if (!bild) throw new Ablehnung(503, 'Keine Live-Vorschau');
    antwort.type('jpeg').set('Cache-Control', 'no-store').send(bild);
  });

  app.post('/api/kamera/live', nurBooth, async (anfrage, antwort) => {
    // Only an explicit false switches the live view off; a missing body or field counts as on.
    const an = anfrage.body?.an !== false;
    const { url } = settings.kamera;
    await (an ? programm.liveAn(url) : programm.liveAus(url)).catch(() => {});
    antwort.json({ ok: true, an });
  });

  // Shared by the release route and by latecomers; both call it after aufrichten, so that nobody
  // is shown the picture before it is turned.
  function vorstellen(name: string) {
    fotos.fotoIndexVergessen(name);
    return aufnahme.fuehren({ name, source: 'dslr' }, ['zeit', 'rundruf', 'statistik', 'zentrale']);
  }

  app.post('/api/kamera/ausloesen', nurBooth, async (_, antwort: Response<Ausloeseantwort>) => {
    const { profil, quelle, url } = settings.kamera;
    if (quelle !== 'dslr') throw new Ablehnung(409, 'Als Bildquelle ist die Webcam eingestellt');
    // A refused property is skipped inside profilSetzen, so it costs the setting and not the
    // picture. Without a profile nothing is set.
    await programm.profilSetzen(url, profil?.foto ?? {});
    // Must be read before the release. If a.jpg had time 1000 and still has it afterwards, it is
    // an older picture and the new one is fetched under another name; with 2000 the camera has
    // just written it here.
    const vorher = new Map(fotos.fotoIndexLesen().map(({ name, time }) => [name, time]));
    const ort = {
      ordner: daten.pfad('photos'),
      zeitVorher: (name: string) => vorher.get(name),
      // A missing file gives undefined instead of an error, which ausloesen reads as a name that
      // is still free.
      zeitJetzt: (name: string) =>
        statSync(daten.pfad('photos', name), { throwIfNoEntry: false })?.mtimeMs,
      // Runs outside the request that gave the picture up. If turning it fails, the rejection puts
      // the name back among those given up, and a later round tries again.
      nachzuegler: async (name: string) => {
        await aufrichten(daten.pfad('photos', name), eigeneDrehungVon(settings));
        vorstellen(name);
      },
    };
    const { datei, geholt, name } = await programm.ausloesen(url, ort).catch((grund: Error) => {
      throw new Ablehnung(502, grund.message);
    });
    // Walls show it as soon as they hear of it.
    const aufrecht = await aufrichten(datei, eigeneDrehungVon(settings));
    const { foto } = vorstellen(name);
    antwort.json({
      ok: true,
      photo: foto,
      nachgeholt: geholt,
      aufrecht,
      ...aufnahme.adressenVon(foto),
    });
  });

  app.post('/api/kamera/ausfall', nurBooth, (anfrage, antwort) => {
    // A missing or empty reason becomes "unbekannt", and a long one is cut to 160 characters
    // before it goes into the stored message and to every listener of the broadcast.
    const grund = String(anfrage.body?.grund || 'unbekannt').slice(0, 160);
    const folge = anfrage.body?.ohneErsatz === true ? OHNE_ERSATZ : MIT_ERSATZ;
    const zahl = kameraAusfaelle.zahl + 1;
    Object.assign(kameraAusfaelle, { zahl, zuletzt: Date.now(), grund, folge });
    const befund = `Spiegelreflex ohne Bild (${grund}). ${folge}`;
    fehler.fehlerMerken(befund, befund);
    hub.broadcast({ type: 'kamera-ausfall', zahl, grund });
    antwort.json({ ok: true });
  });

  return { kameraAusfaelle };
}
