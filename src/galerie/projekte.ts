/*
 * Keeps the shared galleries in one JSON file, serves the operator's routes for them and hands the
 * rest of the box what guests' pages need. Routes find a project, build a changed copy and swap it
 * in by identity, which also saves it; only the counters change a project in place. Expiry is
 * worked out at each reading and not written down by itself. Face vectors sit beside this in a map
 * in memory, and `vergessen` is the way by which this code drops them and tells the listeners.
 */
import { randomBytes } from 'node:crypto';
import { existsSync, readFileSync, renameSync, rmSync } from 'node:fs';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import type { Foto } from '../fotos/foto.ts';
import { istClip } from '../fotos/foto.ts';
import { alsSatz, alsText, zahl } from '../gemeinsam/pruefen.ts';
import type { Gesichter } from '../gesicht/rechner.ts';
import { wertablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { gleich } from '../kern/zugang.ts';
import { ausAblage, neuesProjekt, neuesToken, uebernehmen } from './felder.ts';
import { galerieoptikWerte } from './gemeinsam/galerieoptiken.ts';
import type {
  Galerieprojekt,
  Merkmalsloeschung,
  Projektaenderung,
  Projektansicht,
  Projektliste,
} from './gemeinsam/projekt.ts';

/** The galleries that operators share by a link. */
export interface Galerieprojekte {
  /** Signs pictures and cookies of all galleries; never leaves the box. */
  readonly geheim: string;
  /** The gallery of a guest's link, as long as it is shared. */
  offene(token: unknown): Galerieprojekt;
  /** What a link shows before its page runs: the colour it stands on, and its title in a chat. */
  umschlag(token: unknown): { grund: string; titel: string } | undefined;
  /** Its pictures that still exist, in the operator's order. */
  bilder(projekt: Galerieprojekt): Foto[];
  /**
   * Needs the very object that `offene` returned: the count is raised in it directly, and a copy
   * would take the number with it.
   */
  zaehlen(projekt: Galerieprojekt, was: 'aufrufe' | 'suchen'): void;
  /**
   * Face vectors by photo name, for a guest's search. They live in memory alone, and this room
   * forgets them when a photo goes or a gallery ends.
   */
  readonly merkmale: Map<string, Gesichter>;
  /** Forgets those of some pictures, or of all; answers how many there were. */
  merkmaleVergessen(namen?: Iterable<string>): number;
  /** Told the names of all pictures whose faces are to be forgotten, known or still being described. */
  beiVergessen(schritt: (namen: ReadonlySet<string>) => void): void;
  zwischenspeicherMinuten(): number;
  /** Whoever can compute them says so here. */
  rechnerMelden(verfuegbar: () => boolean): void;
  /**
   * Asked anew at each call and false until somebody has called `rechnerMelden`.
   */
  rechnerDa(): boolean;
}

const AUFRAEUMEN_MS = 60_000;
const SCHLUESSEL_BYTES = 32;
const BEHALTEN_MIN = 30;
const TAG_MIN = 24 * 60;

interface Ablage {
  geheim: string;
  /**
   * Partial, because a stored project may lack fields; each one passes through `ausAblage` before
   * it is used.
   */
  projekte: Partial<Galerieprojekt>[];
}

/**
 * An empty end means never. A text that is no date gives `NaN`, and as `NaN` is not less than
 * anything, such a gallery does not expire either.
 */
const istAbgelaufen = ({ ablauf }: Galerieprojekt) =>
  ablauf !== '' && Date.parse(ablauf) < Date.now();

/**
 * The gallery as it is now: expired, it is off. That is not stored, or a clock that ran ahead for a
 * minute would end the links of all couples for good.
 */
const heutiges = (projekt: Galerieprojekt): Galerieprojekt =>
  istAbgelaufen(projekt) ? { ...projekt, aktiv: false } : projekt;

/** Earlier versions of the box kept faces on the disk. */
function alteMerkmaleLoeschen(datei: string) {
  if (!existsSync(datei)) return;
  let zahlDerBilder = 0;
  // The number is only for the log. A file that cannot be read as JSON is deleted all the same,
  // with 0 reported.
  try {
    zahlDerBilder = Object.keys(JSON.parse(readFileSync(datei, 'utf8'))).length;
  } catch {}
  try {
    // The temporary and the backup file hold the same kind of data and must go too; `force` makes
    // it no error if one of them does not exist.
    for (const endung of ['', '.tmp', '.bak']) rmSync(datei + endung, { force: true });
    console.log(`Gespeicherte Gesichtsmerkmale gelöscht (Weg 2): ${zahlDerBilder} Bild(er).`);
  } catch (fehler) {
    console.error('Gesichtsmerkmale konnten nicht gelöscht werden:', (fehler as Error).message);
  }
}

export function galerieProjekte({
  adressen,
  app,
  daten,
  fotos,
  plan,
  settings,
  sobaldOffen,
  zugang,
}: Pick<
  Box,
  'adressen' | 'app' | 'daten' | 'fotos' | 'plan' | 'settings' | 'sobaldOffen' | 'zugang'
>): Galerieprojekte {
  const datei = daten.pfad('config', 'galerie-projekte.json');
  const leer: Ablage = { geheim: '', projekte: [] };
  let gelesen = daten.loadJson(datei, leer);
  // The first save must not destroy what somebody may still repair.
  if (!Array.isArray(gelesen.projekte)) {
    renameSync(datei, `${datei}.kaputt`);
    // The secret goes with the unreadable list, so a new one is made below, and what was signed
    // with the old one no longer fits.
    gelesen = leer;
  }
  // Taken from the file so that signatures survive a restart. A new one has 32 random bytes,
  // written as 64 hex digits.
  const geheim = alsText(gelesen.geheim) || randomBytes(SCHLUESSEL_BYTES).toString('hex');
  const {
    jetzt: projekte,
    setzen,
    sichern,
  } = wertablage(
    { daten, plan },
    {
      datei,
      // Empty entries such as `null` are dropped first, so that `ausAblage` gets to see only real
      // ones.
      lesen: () => gelesen.projekte.filter(Boolean).map(ausAblage),
      alsInhalt: (projekte): Ablage => ({ geheim, projekte }),
    },
  );
  // A new secret is stored without waiting for the first project; otherwise the next start would
  // make another one.
  if (!gelesen.geheim) sobaldOffen(sichern);
  sobaldOffen(() => alteMerkmaleLoeschen(daten.pfad('config', 'gesichtsmerkmale.json')));

  const merkmale: Galerieprojekte['merkmale'] = new Map();
  const nachrufe: Parameters<Galerieprojekte['beiVergessen']>[0][] = [];
  // Counts only the names that had vectors, as `delete` answers true just for those, while the
  // listeners get all of them. With vectors for two of three names it answers 2 and passes on
  // three, so that a description still being computed for the third can be dropped too. Vectors
  // belong to a photo name: if the picture stands in several galleries, they are gone for all.
  function vergessen(namen: Iterable<string>): number {
    const diese = new Set(namen);
    const zahlDerBilder = [...diese].filter((name) => merkmale.delete(name)).length;
    for (const schritt of nachrufe) schritt(diese);
    return zahlDerBilder;
  }
  let rechner = () => false;

  // The photos are included although many may have no vectors yet, because their faces might just
  // be in the making. Names that occur twice are merged in `vergessen`.
  const alleNamen = () => [...merkmale.keys(), ...fotos.fotosNachNamen().keys()];
  const gibtEs = (name: string) => fotos.fotosNachNamen().has(name);

  function bilder(projekt: Galerieprojekt): Foto[] {
    const alle = fotos.fotosNachNamen();
    // A name without a photo yields an empty list and vanishes: of `a`, `x`, `b` without a file
    // for `x`, there remain `a` and `b`. The stored project keeps all three.
    return projekt.fotos.flatMap((name) => alle.get(name) ?? []);
  }

  // The existing pictures have to be set after the spread, or the stored list would win. Clips are
  // left out of the number of `bilder`, so it can be smaller than that of `fotos`.
  function ansicht(projekt: Galerieprojekt): Projektansicht {
    const da = bilder(projekt).map(({ name }) => name);
    return {
      ...heutiges(projekt),
      fotos: da,
      link: `${adressen.baseUrl()}/g/${projekt.token}`,
      abgelaufen: istAbgelaufen(projekt),
      gesichter: {
        zwischengespeichert: da.filter((name) => merkmale.has(name)).length,
        bilder: da.filter((name) => !istClip(name)).length,
      },
    };
  }

  function finden(id: unknown): Galerieprojekt {
    const projekt = projekte().find((p) => p.id === id);
    if (!projekt) throw new Ablehnung(404, 'Dieses Projekt gibt es nicht mehr.');
    return projekt;
  }
  // Compares by identity, so `altes` must come from `projekte()`, as `finden` returns it; a copy
  // from `heutiges` would match nothing. Without `neues` the project is removed.
  const ersetzen = (altes: Galerieprojekt, neues?: Galerieprojekt) =>
    setzen(projekte().flatMap((p) => (p === altes ? (neues ?? []) : p)));

  function zwischenspeicherMinuten(): number {
    const minuten = alsSatz(settings.faceFinder).zwischenspeicherMinuten;
    // Zero is a valid choice and must not fall back to the default. A negative number, a text or a
    // missing value gives 30 minutes.
    return typeof minuten === 'number' && minuten >= 0
      ? (zahl(0, TAG_MIN)(minuten) ?? BEHALTEN_MIN)
      : BEHALTEN_MIN;
  }

  app.get('/api/galerie-projekte', zugang.requireKey, (_, antwort: Response<Projektliste>) => {
    const liste: Projektliste = {
      projekte: projekte().map(ansicht),
      faceFinder: {
        aktiv: settings.faceFinder.enabled,
        zwischenspeicherMinuten: zwischenspeicherMinuten(),
        rechner: rechner(),
      },
      zwischengespeichert: merkmale.size,
    };
    antwort.json(liste);
  });

  app.get('/api/galerie-projekte/bilder', zugang.requireKey, (_, antwort: Response<Foto[]>) => {
    antwort.json(fotos.listPhotos('alle'));
  });

  // Answers pages that were loaded earlier and still ask for this, so that the operator reads what
  // to do.
  app.post('/api/galerie-projekte/merkmale', zugang.requireKey, () => {
    throw new Ablehnung(
      410,
      'Gesichter werden nicht mehr vorbereitet. Die Box rechnet erst, wenn ein Gast der Suche zustimmt. Bitte die Seite neu laden.',
    );
  });

  app.post(
    '/api/galerie-projekte',
    zugang.requireKey,
    async (anfrage, antwort: Response<Projektaenderung>) => {
      const projekt = uebernehmen(neuesProjekt(), alsSatz(anfrage.body), gibtEs);
      await setzen([projekt, ...projekte()]);
      antwort.json({ ok: true, projekt: ansicht(projekt) });
    },
  );

  app.patch(
    '/api/galerie-projekte/:id',
    zugang.requireKey,
    async (anfrage, antwort: Response<Projektaenderung>) => {
      const projekt = finden(anfrage.params.id);
      // An expired gallery goes in as switched off, just as `ansicht` shows it. Unless the change
      // itself turns it on again, that is now stored.
      const neues = uebernehmen(heutiges(projekt), alsSatz(anfrage.body), gibtEs);
      const ohneSuche = projekt.modus === 'gesicht' && neues.modus === 'alle';
      // Old and new names together, because the same change may also take pictures out. From `a`,
      // `b` to `b`, `c`, the faces of all three are forgotten.
      const betroffen = new Set([...projekt.fotos, ...neues.fotos]);
      // Comes before the saving, so the vectors are gone even if that fails.
      const merkmaleGeloescht = ohneSuche ? vergessen(betroffen) : 0;
      await ersetzen(projekt, neues);
      antwort.json({ ok: true, projekt: ansicht(neues), merkmaleGeloescht });
    },
  );

  app.post(
    '/api/galerie-projekte/:id/neuer-link',
    zugang.requireKey,
    async (anfrage, antwort: Response<Projektaenderung>) => {
      const projekt = finden(anfrage.params.id);
      // The id stays, so the operator's page still finds the project, while the old link leads to
      // a 404 from now on.
      const neues = { ...projekt, token: neuesToken() };
      await ersetzen(projekt, neues);
      antwort.json({ ok: true, projekt: ansicht(neues) });
    },
  );

  app.delete('/api/galerie-projekte/:id', zugang.requireKey, async (anfrage, antwort) => {
    const projekt = finden(anfrage.params.id);
    const merkmaleGeloescht = projekt.modus === 'gesicht' ? vergessen(projekt.fotos) : 0;
    await ersetzen(projekt);
    antwort.json({ ok: true, merkmaleGeloescht });
  });

  app.delete(
    '/api/galerie-projekte-merkmale',
    zugang.requireKey,
    (anfrage, antwort: Response<Merkmalsloeschung>) => {
      const { projekt } = anfrage.query;
      // Without `projekt` in the query everything is forgotten; an unknown id ends in the 404 of
      // `finden` and deletes nothing.
      const namen = projekt === undefined ? alleNamen() : finden(projekt).fotos;
      const geloescht = vergessen(namen);
      antwort.json({ ok: true, geloescht, uebrig: merkmale.size });
    },
  );

  /** Ids of the galleries that had ended at the last look. */
  let beendete = new Set<string>();
  function aufraeumen() {
    // Remembering the last look makes each ending count once instead of every minute. A gallery
    // that is extended drops out of the set, so its next end is noticed again. After a restart the
    // set is empty, but so are the vectors.
    const vorher = beendete;
    const jetzt = projekte().filter((projekt) => projekt.aktiv && istAbgelaufen(projekt));
    beendete = new Set(jetzt.map(({ id }) => id));
    for (const { fotos: namen, id, modus } of jetzt) {
      if (modus === 'gesicht' && !vorher.has(id)) vergessen(namen);
    }
  }
  plan.alle(AUFRAEUMEN_MS, aufraeumen);
  fotos.beiLoeschung((name) => void vergessen([name]));

  const mitToken = (token: unknown) => projekte().find((p) => gleich(p.token, alsText(token)));

  return {
    geheim,
    merkmale,
    // The default is worked out at the time of the call, so it covers the pictures that exist
    // then.
    merkmaleVergessen: (namen = alleNamen()) => vergessen(namen),
    beiVergessen: (schritt) => void nachrufe.push(schritt),
    zwischenspeicherMinuten,
    bilder,
    // Unlike `offene` it throws nothing: for an unknown, expired or switched-off gallery it
    // answers `undefined`, and the caller goes on without colour and title.
    umschlag(token) {
      const projekt = mitToken(token);
      if (!projekt || !heutiges(projekt).aktiv) return undefined;
      const { optik, optikEigen, titel } = projekt;
      return { grund: galerieoptikWerte(optik, optikEigen)['--g-grund'] ?? 'initial', titel };
    },
    // Tells a link that fits no gallery (404) from one that is off or over (410). It returns the
    // stored project itself and not the copy from `heutiges`, because `zaehlen` depends on that.
    offene(token) {
      const projekt = mitToken(token);
      if (!projekt) throw new Ablehnung(404, 'Diesen Link gibt es nicht (mehr).');
      if (!heutiges(projekt).aktiv) {
        throw new Ablehnung(410, 'Diese Galerie ist nicht mehr freigegeben.');
      }
      return projekt;
    },
    zaehlen(projekt, was) {
      projekt[was]++;
      sichern();
    },
    rechnerDa: () => rechner(),
    rechnerMelden(verfuegbar) {
      rechner = verfuegbar;
    },
  };
}
