import { existsSync, readFileSync, rmSync, statSync } from 'node:fs';
import { mkdir, readdir, readFile, utimes } from 'node:fs/promises';
import { basename, extname, join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { type Response, raw } from 'express';
import type { Box } from '../box.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { aufnahmeSchreiben } from '../kern/bildmasse.ts';
import { dateiIn } from '../kern/dateiname.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import { fototyp } from './foto.ts';
import type { Rohauskunft, Rohliste, Rohmeta } from './gemeinsam/roh.ts';

/** The camera's own frames, kept so that a picture can be made again with a mended template. */
export interface Rohbilder {
  /** The folder of a photo's frames; `null` for names that are no photo's. */
  rohOrdner(name: unknown): string | null;
  rohMeta(name: unknown): Rohmeta | null;
  rohWeg(name: unknown): void;
}

const MIT_ROHBILDERN = /^velmaris_\d+_[0-9a-f]+\.(jpg|png|webp)$/;
const FRISCH_MS = 15 * 60_000;
/** Twice what a booth takes, with guests who never stop. */
const JE_TABLET = { hoechstens: 400, inMs: 10 * 60_000 };
/** Anything shorter is no picture. */
const BILD_MINDESTENS = 100;

const ganz = (wert: unknown) => Number.parseInt(String(wert), 10);
const vorlagenId = (wert: unknown) => String(wert ?? '').slice(0, 80) || null;

export function rohbilder({
  app,
  aufnahme,
  daten,
  fotos,
  hub,
  mass,
  settings,
  speicherplatz,
  vorschau,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'aufnahme'
  | 'daten'
  | 'fotos'
  | 'hub'
  | 'mass'
  | 'settings'
  | 'speicherplatz'
  | 'vorschau'
  | 'zugang'
>): Rohbilder {
  const alle = daten.pfad('roh');

  const rohOrdner = (name: unknown) => dateiIn(alle, basename(String(name ?? '')));

  function rohMeta(name: unknown): Rohmeta | null {
    const ordner = rohOrdner(name);
    try {
      return ordner && JSON.parse(readFileSync(join(ordner, 'meta.json'), 'utf8'));
    } catch {
      return null;
    }
  }

  const metaSchreiben = (ordner: string, meta: Rohmeta) =>
    dateiSchreiben(join(ordner, 'meta.json'), JSON.stringify(meta, null, 2));

  /** The picture as it was before it was first replaced. */
  const vorher = (ordner: string, foto: string) => join(ordner, `vorher${extname(foto)}`);

  function rohWeg(name: unknown) {
    const ordner = rohOrdner(name);
    try {
      if (ordner) rmSync(ordner, { recursive: true, force: true });
    } catch (grund) {
      // The photo itself is gone, and every screen still has to hear of it.
      console.error('Rohbilder nicht gelöscht:', (grund as Error).message);
    }
  }
  /** Photos that have frames. */
  const mitRohbildern = () => readdir(alle).catch(() => []);
  fotos.beiLoeschung(rohWeg, mitRohbildern);

  /** A photo and the folder of its frames, or nothing when one of them is missing. */
  function gefunden(name: unknown) {
    const foto = fotos.datei(name);
    const ordner = rohOrdner(name);
    return foto && ordner ? { name: basename(foto), foto, ordner } : null;
  }

  /** It keeps its moment of the evening, and so its place in every list and on every wall. */
  async function neuSchreiben(foto: string, bild: Buffer) {
    const zeit = (statSync(foto).mtimeMs + 1) / 1000;
    await dateiSchreiben(foto, bild);
    await utimes(foto, zeit, zeit);
  }

  /** Everybody who shows the picture loads it anew. */
  function ersetzt(name: string) {
    vorschau.vorschauEntfernen(name);
    vorschau.vorschauVorbereiten(name);
    fotos.fotoIndexVergessen(name);
    hub.broadcast({ type: 'photo-neu', name, v: fotos.photoMeta(name).time });
  }

  const zuViele = 'Gerade kommen sehr viele Rohbilder an.';
  /** A booth sends them one after the other; each is held in memory until its end. */
  const zugleich = mass.zugleich({ hoechstens: 2, zusammen: 6, text: zuViele });
  const menge = mass.anteil({ ...JE_TABLET, text: zuViele });

  app.post(
    '/api/roh/:name',
    // What a guest lays under somebody's photo would be printed when it is made anew.
    hub.nurBooth('Rohbilder kommen nur vom Booth.'),
    menge.jede,
    zugleich,
    speicherplatz.davor,
    raw({ type: 'image/jpeg', limit: '20mb' }),
    async (anfrage, antwort) => {
      if (settings.rohBehalten === false) throw new Ablehnung(409, 'Rohbilder sind ausgeschaltet');
      const ziel = gefunden(anfrage.params.name);
      if (!ziel || !MIT_ROHBILDERN.test(ziel.name)) throw new Ablehnung(404, 'Foto nicht gefunden');
      const alt = Date.now() - statSync(ziel.foto).mtimeMs > FRISCH_MS;
      if (alt && !existsSync(ziel.ordner)) throw new Ablehnung(409, 'Zu spät');

      const { art, vorlage } = anfrage.query;
      const [i, n] = [ganz(anfrage.query.i), ganz(anfrage.query.n)];
      const bild: unknown = anfrage.body;
      const brauchbar = Buffer.isBuffer(bild) && bild.length >= BILD_MINDESTENS;
      if (!brauchbar || !(n >= 1 && n <= 6 && i >= 0 && i < n))
        throw new Ablehnung(400, 'Ungültig');
      const datei = join(ziel.ordner, `${i}.jpg`);
      if (existsSync(datei)) throw new Ablehnung(409, 'Schon da');

      await mkdir(ziel.ordner, { recursive: true });
      await aufnahmeSchreiben(datei, bild);
      await metaSchreiben(ziel.ordner, {
        n,
        art: art === 'strip' ? 'strip' : 'single',
        vorlage: vorlagenId(vorlage),
        zeit: new Date().toISOString(),
      });
      antwort.json({ ok: true });
    },
  );

  /** Which party a photo belongs to, and which runs now; all the same where they are not kept apart. */
  function feiern() {
    if (!fotos.ablageJeFeierAn()) return { jetzt: '', von: () => '' };
    const [jetzt, zuordnung] = [fotos.feierJetzt(), fotos.fotoFeierLesen()];
    return { jetzt, von: (name: string) => zuordnung.get(name) ?? jetzt };
  }

  app.get('/api/roh', zugang.requireKey, async (_, antwort: Response<Rohliste>) => {
    const bilder = [];
    const { jetzt, von } = feiern();
    for (const [i, name] of (await mitRohbildern()).entries()) {
      // After an evening of thousands, the guests' requests get their turn in between.
      if (i % 50 === 49) await setImmediate();
      const [ziel, meta] = [gefunden(name), rohMeta(name)];
      if (ziel && meta) {
        const neu = existsSync(vorher(ziel.ordner, ziel.foto));
        bilder.push({ name, ...meta, neu, feier: von(name) });
      }
    }
    antwort.json({ an: settings.rohBehalten !== false, jetzt, bilder });
  });

  app.get('/api/roh/:name', zugang.requireKey, (anfrage, antwort: Response<Rohauskunft>) => {
    const name = String(anfrage.params.name);
    const [ordner, meta] = [rohOrdner(name), rohMeta(name)];
    if (!ordner || !meta) throw new Ablehnung(404, 'Keine Rohbilder');
    for (let i = 0; i < meta.n; i++) {
      if (!existsSync(join(ordner, `${i}.jpg`)))
        throw new Ablehnung(404, 'Rohbilder unvollständig');
    }
    const { jetzt, von } = feiern();
    const feier = von(name) === jetzt ? '' : fotos.feierVon(von(name)).name;
    antwort.json({ ...meta, ...(feier && { feier }) });
  });

  app.get('/api/roh/:name/:i', zugang.requireKey, (anfrage, antwort) => {
    const ordner = rohOrdner(anfrage.params.name);
    const datei = `${ganz(anfrage.params.i) || 0}.jpg`;
    if (!ordner || !existsSync(join(ordner, datei))) {
      antwort.status(404).end();
      return;
    }
    antwort.set('Cache-Control', 'no-store');
    antwort.sendFile(datei, { root: ordner, cacheControl: false });
  });

  app.post(
    '/api/roh/:name/ersetzen',
    zugang.requireKey,
    raw({ type: ['image/jpeg', 'image/png', 'image/webp'], limit: '60mb' }),
    async (anfrage, antwort) => {
      const ziel = gefunden(anfrage.params.name);
      const meta = rohMeta(anfrage.params.name);
      if (!ziel || !meta) throw new Ablehnung(404, 'Foto oder Rohbilder fehlen');
      const bild: unknown = anfrage.body;
      if (!Buffer.isBuffer(bild) || bild.length < BILD_MINDESTENS) {
        throw new Ablehnung(400, 'Kein Bild');
      }
      const erste = vorher(ziel.ordner, ziel.foto);
      if (!existsSync(erste)) await dateiSchreiben(erste, await readFile(ziel.foto));
      await neuSchreiben(ziel.foto, bild);
      await metaSchreiben(ziel.ordner, {
        ...meta,
        neuBerechnet: new Date().toISOString(),
        mitVorlage: vorlagenId(anfrage.query.vorlage),
      });
      ersetzt(ziel.name);
      const typ = fototyp((anfrage.headers['content-type'] ?? '').split(';')[0]!.trim());
      aufnahme.fuehren({ name: ziel.name, typ: typ ?? 'image/jpeg', source: 'ersetzt' }, ['wolke']);
      antwort.json({ ok: true });
    },
  );

  app.post('/api/roh/:name/zurueck', zugang.requireKey, async (anfrage, antwort) => {
    const ziel = gefunden(anfrage.params.name);
    const erste = ziel && vorher(ziel.ordner, ziel.foto);
    if (!erste || !existsSync(erste)) throw new Ablehnung(404, 'Kein Original gesichert');
    await neuSchreiben(ziel.foto, await readFile(erste));
    ersetzt(ziel.name);
    antwort.json({ ok: true });
  });

  return { rohOrdner, rohMeta, rohWeg };
}
