import { basename, extname, join, parse } from 'node:path';
import { setTimeout as warten } from 'node:timers/promises';
import type { Belichtung } from '../einstellungen/gemeinsam/vorgaben.ts';
import { neuerName } from '../fotos/foto.ts';
import { dateiIn } from '../kern/dateiname.ts';
import { inhaltVon } from '../kern/netzantwort.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import type { Takt } from '../zentrale/takt.ts';
import type { Kamerastatus } from './gemeinsam/kamera.ts';

export interface Aufnahmeort {
  ordner: string;
  /** When a file of this name last changed, as it was before the release; nothing for a new one. */
  zeitVorher(name: string): number | undefined;
  /** When it changed last, as it is now. */
  zeitJetzt(name: string): number | undefined;
  /** Told of a picture that its own round has given up: it is nobody else's. */
  nachzuegler(name: string): Promise<void>;
}

export interface Kameraprogramm {
  status(basis: string): Promise<Kamerastatus>;
  /** Takes one picture into a folder. */
  ausloesen(
    basis: string,
    ort: Aufnahmeort,
  ): Promise<{ datei: string; name: string; geholt: boolean }>;
  /** One frame of the live view, or nothing. */
  liveBild(basis: string): Promise<Buffer | null>;
  liveAn(basis: string): Promise<void>;
  liveAus(basis: string): Promise<void>;
  /** Sets the exposure; what a camera refuses is skipped. Answers how much was set. */
  profilSetzen(basis: string, profil: Belichtung): Promise<{ gesetzt: number }>;
}

const LETZTE = '/?slc=get&param1=lastcaptured&param2=';
const KAMERAS = '/?slc=list&param1=cameras&param2=';
const setzen = (eigenschaft: string, wert: string) =>
  `/?slc=set&param1=${eigenschaft}&param2=${encodeURIComponent(wert)}`;

/** The exposure under the names of the camera program. */
const eigenschaften = ({ iso, blende, zeit }: Belichtung) => ({
  iso,
  aperture: blende,
  shutterspeed: zeit,
});

const KURZ_MS = 4000;
const NORMAL_MS = 8000;
const AUSLOESEN_MS = 15_000;
const BILD_MS = 30_000;
const NACHSEHEN_MS = 400;
const WARTEN_MS = 25_000;
const BILD_HOECHSTENS = 100 * 1024 * 1024;
/** Anything shorter is no picture. */
const BILD_MINDESTENS = 101;
const JPEG = Buffer.from([0xff, 0xd8]);

const KEINE_ANTWORT = 'Keine Antwort (Zeitüberschreitung)';

/** Drives the program that speaks to the cameras, over the web interface that it offers. */
export function kameraprogramm({ fetch }: Takt): Kameraprogramm {
  async function holen(basis: string, pfad: string, zeitlimitMs: number) {
    try {
      const antwort = await fetch(basis + pfad, { signal: AbortSignal.timeout(zeitlimitMs) });
      const bytes = await inhaltVon(antwort, BILD_HOECHSTENS);
      return { ok: antwort.ok, status: antwort.status, bytes };
    } catch (grund) {
      const { cause, message, name } = grund as Error & { cause?: Error };
      throw new Error(name === 'TimeoutError' ? KEINE_ANTWORT : cause?.message || message);
    }
  }

  async function fragen(basis: string, pfad: string, zeitlimitMs = NORMAL_MS): Promise<string> {
    const { bytes, ok, status } = await holen(basis, pfad, zeitlimitMs);
    const text = bytes.toString().trim();
    if (!ok) throw new Error(`HTTP ${status} ${text.slice(0, 120)}`);
    return text;
  }

  const nameVon = (gemeldet: string) => basename(gemeldet.replaceAll('\\', '/'));

  /** Names of pictures that may still arrive, though their round has gone on without them. */
  const aufgegeben = new Set<string>();

  async function nachholen(basis: string, name: string, ort: Aufnahmeort): Promise<void> {
    if (ort.zeitJetzt(name) === undefined) {
      await dateiSchreiben(join(ort.ordner, name), await abholen(basis, name));
    }
    await ort.nachzuegler(name);
  }

  /**
   * Such a picture is nobody else's: it goes to the others of the evening. The next guest does not
   * wait for it; one that cannot be fetched now is tried again.
   */
  function istNachzuegler(basis: string, gemeldet: string, ort: Aufnahmeort): boolean {
    const name = nameVon(gemeldet);
    const { name: stamm } = parse(name);
    if (!aufgegeben.delete(stamm)) return false;
    nachholen(basis, name, ort).catch((grund) => {
      aufgegeben.add(stamm);
      console.warn('Verspätetes Kamerabild nicht geholt:', (grund as Error).message);
    });
    return true;
  }

  /** The camera names its newest file; "-" stands for a picture that is still on its way. */
  async function neueAufnahme(basis: string, vorige: string, ort: Aufnahmeort): Promise<string> {
    const bis = performance.now() + WARTEN_MS;
    let bekannt = vorige;
    while (performance.now() < bis) {
      await warten(NACHSEHEN_MS);
      const gemeldet = await fragen(basis, LETZTE).catch(() => '-');
      if (!gemeldet || gemeldet === '-' || gemeldet === bekannt) continue;
      if (!istNachzuegler(basis, gemeldet, ort)) return nameVon(gemeldet);
      bekannt = gemeldet;
    }
    throw new Error('Kamera hat nicht ausgelöst oder die Datei kam nicht an');
  }

  async function abholen(basis: string, name: string): Promise<Buffer> {
    const pfad = `/image/${encodeURIComponent(name)}`;
    const { bytes, ok, status } = await holen(basis, pfad, BILD_MS);
    // The program may say that it has no such file, and call that a success.
    const istBild = ok && bytes.subarray(0, JPEG.length).equals(JPEG);
    if (!istBild) throw new Error(`Bild nicht abholbar (HTTP ${status})`);
    return bytes;
  }

  return {
    async status(basis) {
      try {
        await fragen(basis, LETZTE, KURZ_MS);
      } catch (grund) {
        return {
          erreichbar: false,
          fehler: (grund as Error).message,
          hinweis:
            'Läuft digiCamControl, und ist dort unter Einstellungen der Webserver eingeschaltet?',
        };
      }
      const liste = await fragen(basis, KAMERAS, KURZ_MS).catch(() => null);
      const kameras = (liste ?? '')
        .split('\n')
        .map((zeile) => zeile.trim())
        .filter((zeile) => !['', 'OK', '-'].includes(zeile));
      return { erreichbar: true, kameras, listeLesbar: liste !== null };
    },

    async ausloesen(basis, ort) {
      const { ordner, zeitJetzt, zeitVorher } = ort;
      const vorige = await fragen(basis, LETZTE).catch(() => '');
      istNachzuegler(basis, vorige, ort);
      await fragen(basis, setzen('session.folder', ordner)).catch(() => {});
      const vorlage = `velmaris_${Date.now()}`;
      await fragen(basis, setzen('session.filenametemplate', vorlage)).catch(() => {});
      const name = await fragen(basis, '/?CMD=Capture', AUSLOESEN_MS)
        .then(() => neueAufnahme(basis, vorige, ort))
        .catch((grund) => {
          aufgegeben.add(vorlage);
          throw grund;
        });
      if (!dateiIn(ordner, name)) throw new Error(`Bild nicht abholbar (${name})`);
      // A camera that counts anew repeats its names: an old file is somebody else's picture.
      const [vorher, jetzt] = [zeitVorher(name), zeitJetzt(name)];
      if (jetzt !== undefined && jetzt !== vorher) {
        return { datei: join(ordner, name), name, geholt: false };
      }
      const bytes = await abholen(basis, name);
      const eigener = jetzt === undefined ? name : neuerName(extname(name).slice(1).toLowerCase());
      await dateiSchreiben(join(ordner, eigener), bytes);
      return { datei: join(ordner, eigener), name: eigener, geholt: true };
    },

    async liveBild(basis) {
      try {
        const { bytes, ok } = await holen(basis, '/liveview.jpg', KURZ_MS);
        return ok && bytes.length >= BILD_MINDESTENS ? bytes : null;
      } catch {
        return null;
      }
    },
    async liveAn(basis) {
      await fragen(basis, '/?CMD=LiveViewWnd_Show');
    },
    async liveAus(basis) {
      await fragen(basis, '/?CMD=LiveViewWnd_Hide');
    },

    async profilSetzen(basis, profil) {
      let gesetzt = 0;
      for (const [eigenschaft, wert] of Object.entries(eigenschaften(profil))) {
        if (!wert) continue;
        const antwort = fragen(basis, setzen(eigenschaft, wert), KURZ_MS);
        if (await antwort.then(() => true).catch(() => false)) gesetzt++;
      }
      return { gesetzt };
    },
  };
}
