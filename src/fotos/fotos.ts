import { existsSync, statSync } from 'node:fs';
import { readdir, rm } from 'node:fs/promises';
import { basename, join, normalize } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import type { RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { type Feiern, feiern } from '../feiern/feiern.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { medienordner } from '../kern/auslieferung.ts';
import { dateiIn } from '../kern/dateiname.ts';
import { geduldigWarten } from '../kern/speicher.ts';
import { type Foto, fotoAngaben, istFoto } from './foto.ts';
import { type Verzeichnis, verzeichnis } from './verzeichnis.ts';

/** The photos of this box: what is there, to which event it belongs, who may see it. */
export interface Fotos extends Feiern, Verzeichnis {
  /** The path of a photo whose name came from outside; `null` when there is no such file. */
  datei(name: unknown): string | null;
  /** The record of one file. Throws when it does not exist. */
  photoMeta(name: string): Foto;
  /** A record with the photo's field on the wall, when it has one. */
  mitPlatz(foto: Foto): Foto;
  /** What guests and screens may see of an event; without a key, of the running one. */
  listPhotos(feier?: string): Foto[];
  /**
   * Says which photos only the operator may see yet. Several features may hide some. A name may be
   * spelled in any way in which a file system finds it.
   */
  verdecken(verdeckt: (name: string) => boolean): void;
  istVerdeckt(name: string): boolean;
  /** Guard in front of photos and previews. */
  fotoSchutz: RequestHandler;
  /**
   * Told the name of every photo that is deleted, to forget what hangs on it. Who keeps that on the
   * disk also says of which photos: operators clear up in the folder itself.
   */
  beiLoeschung(schritt: (name: string) => void, aufgehoben?: () => Promise<string[]>): void;
}

const NACHSEHEN_MS = 30 * 60_000;

/** Addresses that cannot be decoded name no file; the delivery refuses them itself. */
function entziffert(pfad: string): string {
  try {
    return decodeURIComponent(pfad);
  } catch {
    return '';
  }
}

export function fotos(
  box: Pick<
    Box,
    | 'app'
    | 'daten'
    | 'einstellungen'
    | 'hub'
    | 'medien'
    | 'plan'
    | 'plaetze'
    | 'settings'
    | 'zugang'
  >,
): Fotos {
  const { app, daten, hub, medien, plaetze, zugang } = box;
  const ordner = daten.pfad('photos');
  const inhalt = verzeichnis(ordner);
  const zuordnung = feiern(box, inhalt);

  function mitPlatz(foto: Foto): Foto {
    const platz = plaetze.wandPlaetzeLesen().get(foto.name);
    return Number.isInteger(platz) ? { ...foto, platz } : foto;
  }

  const verstecke: ((name: string) => boolean)[] = [];
  const istVerdeckt = (name: string) => verstecke.some((verdeckt) => verdeckt(name));

  const fotoSchutz: RequestHandler = (anfrage, antwort, weiter) => {
    const name = basename(normalize(entziffert(anfrage.path)));
    const offen = dateiIn(ordner, name) && !istVerdeckt(name);
    if (offen || zugang.istBetreiber(anfrage)) weiter();
    else antwort.status(404).end();
  };
  // A photo can be deleted or made anew, so only an address that names its time is kept unasked.
  medien.use(['/photos', '/photos-klein'], (anfrage, antwort, weiter) => {
    if (anfrage.query.v === undefined) antwort.set('Cache-Control', 'no-cache');
    // The event page of another box has the guest's phone look for faces in them.
    antwort.set('Access-Control-Allow-Origin', '*');
    weiter();
  });
  medien.use('/photos', fotoSchutz, medienordner(ordner, 1));

  function datei(name: unknown): string | null {
    const pfad = typeof name === 'string' ? dateiIn(ordner, basename(name)) : null;
    return pfad && existsSync(pfad) ? pfad : null;
  }

  const nachrufe: ((name: string) => void)[] = [];
  const spuren: (() => Promise<string[]>)[] = [];
  const vergessen = (name: string) => {
    for (const schritt of nachrufe) schritt(name);
  };

  /** Photos that were not there at the last look: a folder may be out of reach for a moment. */
  let fehlten = new Set<string>();
  box.plan.alle(NACHSEHEN_MS, async () => {
    const da = (await readdir(ordner)).filter(istFoto);
    // A drive that isn't mounted looks like this, for as long as nobody notices.
    if (da.length === 0) return;
    const bekannte = new Set((await Promise.all(spuren.map((lesen) => lesen()))).flat());
    for (const name of da) bekannte.delete(name);
    for (const name of bekannte) {
      if (!fehlten.has(name)) continue;
      vergessen(name);
      // Of thousands, while a party is on: its guests get their turn in between.
      await setImmediate();
    }
    fehlten = bekannte;
  });

  app.delete('/api/photos/:name', zugang.requireKey, async (anfrage, antwort) => {
    const pfad = datei(anfrage.params.name);
    if (!pfad) throw new Ablehnung(404, 'Nicht gefunden');
    await geduldigWarten(() => rm(pfad));
    const name = basename(pfad);
    inhalt.fotoIndexVergessen(name);
    if (plaetze.wandPlaetzeLesen().delete(name)) plaetze.sichern();
    vergessen(name);
    hub.broadcast({ type: 'remove', name });
    antwort.json({ ok: true });
  });

  return {
    ...zuordnung,
    ...inhalt,
    get fassung() {
      return inhalt.fassung;
    },
    datei,
    mitPlatz,
    photoMeta: (name) => mitPlatz(fotoAngaben(name, statSync(join(ordner, name)).mtimeMs)),
    listPhotos(feier) {
      const gehoertDazu = zuordnung.fotoFeierFilter(feier);
      return inhalt
        .fotoIndexLesen()
        .filter((foto) => gehoertDazu(foto) && !istVerdeckt(foto.name))
        .map(mitPlatz);
    },
    verdecken: (verdeckt) => void verstecke.push(verdeckt),
    istVerdeckt,
    fotoSchutz,
    beiLoeschung(schritt, aufgehoben) {
      nachrufe.push(schritt);
      if (aufgehoben) spuren.push(aufgehoben);
    },
  };
}
