/*
 * Keeps the fonts and pictures of operators: files in one folder per kind, and beside them a JSON
 * list that says what counts as present. An upload is decoded, measured and told apart by its
 * bytes, then gets its file name, is written, and is listed last; saving a list also announces it
 * to the pages. Both kinds share their list, writing and deletion, while limits differ: a font too
 * many is refused, whereas older pictures drop out of the list.
 */
import { mkdir, rm } from 'node:fs/promises';
import { basename, join } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsKennung, alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { medienordner } from '../kern/auslieferung.ts';
import type { Nachricht } from '../kern/gemeinsam/nachrichten.ts';
import { grossesJson } from '../kern/koerper.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import type {
  Bildantwort,
  Bilderliste,
  EigeneSchrift,
  EigenesBild,
  Schriftenliste,
} from './gemeinsam/dateien.ts';

/** Fonts and pictures that operators brought along. */
export interface EigeneDateien {
  schriftenListe(): EigeneSchrift[];
  bilderListe(): EigenesBild[];
  /** Stores the list as it is and tells the pages. */
  bilderSpeichern(liste: EigenesBild[]): void;
  /**
   * Keeps a picture and lists it; refuses what is none. Without a file name it gets one made of its
   * purpose and its name.
   */
  bildAufnehmen(
    bild: { name: string; zweck: string; datei?: string },
    inhalt: Buffer,
  ): Promise<EigenesBild>;
}

/** What a file is, is told by its first bytes, never by its name. */
const SCHRIFT_TYPEN: [anfang: string, art: string][] = [
  ['774F4632', 'woff2'],
  ['774F4646', 'woff'],
  ['00010000', 'ttf'],
  ['74727565', 'ttf'],
  ['4F54544F', 'otf'],
];
const BILD_TYPEN: [anfang: string, art: string][] = [
  ['89504E47', 'png'],
  ['FFD8FF', 'jpg'],
  ['47494638', 'gif'],
  ['52494646', 'webp'],
];
/**
 * Checked by the upload route alone; `bildAufnehmen` takes whatever purpose its caller names. The
 * refusal lists them in this order.
 */
const ZWECKE = ['hintergrund', 'motiv', 'marke', 'webseite', 'maske', 'paket'];

const MB = 1024 * 1024;
const SCHRIFTEN_HOECHSTENS = 20;

/**
 * Compares the first four bytes, as upper-case hex, with the start of each pattern. Patterns may
 * be shorter: a file beginning FFD8FFE0 matches `FFD8FF` and is a jpg. Null if none fits.
 */
function typVon(puffer: Buffer, typen: [string, string][]): string | null {
  const anfang = puffer.subarray(0, 4).toString('hex').toUpperCase();
  return typen.find(([muster]) => anfang.startsWith(muster))?.[1] ?? null;
}

function bildTypVon(puffer: Buffer): string | null {
  const art = typVon(puffer, BILD_TYPEN);
  // A sound file begins with the same four bytes.
  return art === 'webp' && puffer.toString('latin1', 8, 12) !== 'WEBP' ? null : art;
}

/**
 * A file name made of what stands in the display name. The same name takes the place of the earlier
 * file; one that only lost what made it another, in Cyrillic letters or at its far end, does not.
 */
function dateiFuer(liste: readonly EigeneSchrift[], name: string, art: string, vorn = ''): string {
  // A name of which `alsKennung` leaves nothing is compared as it was typed; otherwise all such
  // names would pass for the same one.
  const eigen = (von: string) => alsKennung(von) || von;
  // Cut to 40 characters, so long names that differ at the end share a stem, as do names that
  // leave nothing and become `schrift`. The loop below tells them apart.
  const stamm = vorn + (alsKennung(name).slice(0, 40) || 'schrift');
  // Ends at the first file name that is free or already belongs to this name. The list is finite
  // and each number gives another file name, so there is one. A second stranger to
  // `marke-schrift.png` gets `marke-schrift-2.png`.
  for (let n = 1; ; n++) {
    const datei = `${stamm}${n > 1 ? `-${n}` : ''}.${art}`;
    const da = liste.find((eintrag) => eintrag.datei === datei);
    if (!da || eigen(da.name) === eigen(name)) return datei;
  }
}

/** The newest of each group: web site pictures, pictures of packages, all others. */
function bilderKuerzen(liste: EigenesBild[]): EigenesBild[] {
  // New entries stand at the end of the list, so the last ones are the newest. `zahl` must not be
  // 0, since `slice(-0)` would keep the whole group.
  const neueste = (zahl: number, gehoert: (zweck: string) => boolean) =>
    liste.filter(({ zweck }) => gehoert(zweck)).slice(-zahl);
  return [
    ...neueste(40, (zweck) => zweck === 'webseite'),
    ...neueste(120, (zweck) => zweck === 'paket'),
    ...neueste(60, (zweck) => zweck !== 'webseite' && zweck !== 'paket'),
  ];
}

/**
 * Takes a data URL or bare base64. Missing content becomes an empty buffer, which `vonGroesse`
 * then refuses.
 */
const ausBase64 = (datei: unknown) =>
  Buffer.from(String(datei ?? '').replace(/^data:[^,]*,/, ''), 'base64');

/** The same bytes, once it is plain that they may be stored. */
function vonGroesse(puffer: Buffer, hoechstensMb: number, zuGross: string): Buffer {
  // This also makes sure that the bytes looked at for the type are there.
  if (puffer.length < 64) throw new Ablehnung(400, 'Die Datei ist leer oder unlesbar');
  // Exactly the limit still passes: 3 MB are 3145728 bytes, and one more is refused.
  if (puffer.length > hoechstensMb * MB) throw new Ablehnung(400, zuGross);
  return puffer;
}

const nameVon = (name: unknown, laenge: number) => kuerzen(alsText(name).trim(), laenge);

/**
 * Registers the routes and folders at once and returns what other parts of the box may call.
 */
export function eigeneDateien({
  app,
  medien,
  daten,
  hub,
  zugang,
}: Pick<Box, 'app' | 'medien' | 'daten' | 'hub' | 'zugang'>): EigeneDateien {
  /** One kind of files: its folder, its list, and how both change together. */
  function sammlung<T extends EigeneSchrift>(
    art: 'schriften' | 'bilder',
    unbekannt: string,
    ansage: (liste: T[]) => Nachricht,
  ) {
    const store = daten.pfad('config', `${art}.json`);
    // Asked anew at each call, so that code that has waited for a file sees what was listed
    // meanwhile.
    const liste = () => daten.loadJson<T[]>(store, []);
    function speichern(neu: T[]) {
      // Saved before it is announced: if saving throws, no page hears of a list that was not kept.
      daten.saveJson(store, neu);
      hub.broadcast(ansage(neu));
    }
    async function ablegen(datei: string, puffer: Buffer) {
      // The folder comes into being with the first file; one that exists already is no error.
      await mkdir(daten.pfad(art), { recursive: true });
      await dateiSchreiben(daten.pfad(art, datei), puffer);
    }
    app.delete(`/api/${art}/:datei`, zugang.requireKey, async (anfrage, antwort) => {
      // `../config/license.json` shrinks to `license.json`, which is not listed and gives a 404.
      // Nothing outside the folder can be named.
      const datei = basename(String(anfrage.params.datei));
      if (!liste().some((eintrag) => eintrag.datei === datei)) throw new Ablehnung(404, unbekannt);
      // With `force` a file that is already gone is no error, so its entry can still be removed.
      await rm(join(daten.pfad(art), datei), { force: true });
      // The list is read again, as it may have changed while the file was being deleted.
      speichern(liste().filter((eintrag) => eintrag.datei !== datei));
      antwort.json({ ok: true, [art]: liste() });
    });
    return { liste, speichern, ablegen };
  }

  const schriften = sammlung<EigeneSchrift>(
    'schriften',
    'Diese Schrift gibt es nicht',
    (schriften) => ({ type: 'schriften', schriften }),
  );
  const bilder = sammlung<EigenesBild>('bilder', 'Dieses Bild gibt es nicht', (bilder) => ({
    type: 'bilder',
    bilder,
  }));
  // The 7 is in days: fonts go out with a `max-age` of 604800 seconds.
  medien.use('/eigene-schrift', medienordner(daten.pfad('schriften'), 7));
  medien.use('/eigene-bilder', medienordner(daten.pfad('bilder'), 7));

  app.get(
    '/api/schriften',
    (_, antwort: Response<Schriftenliste>) => void antwort.json({ schriften: schriften.liste() }),
  );

  app.post(
    '/api/schriften',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort: Response<Schriftenliste & { ok: true }>) => {
      const name = nameVon(anfrage.body?.name, 40);
      if (!name) throw new Ablehnung(400, 'Wie soll die Schrift heissen?');
      const puffer = vonGroesse(
        ausBase64(anfrage.body.datei),
        3,
        'Die Schrift ist groesser als 3 MB',
      );
      const art = typVon(puffer, SCHRIFT_TYPEN);
      if (!art) {
        throw new Ablehnung(400, 'Das ist keine Schriftdatei (erlaubt: woff2, woff, ttf, otf)');
      }
      const datei = dateiFuer(schriften.liste(), name, art);
      // A function, because it is needed twice: for the count, and again after the file is
      // written. It leaves out the font being replaced, so with 20 fonts one of them can be
      // uploaded anew (19 others), but not a 21st.
      const andere = () => schriften.liste().filter((schrift) => schrift.datei !== datei);
      if (andere().length >= SCHRIFTEN_HOECHSTENS) {
        throw new Ablehnung(400, 'Mehr als 20 Schriften gehen nicht. Bitte erst eine löschen.');
      }
      // File first, list second: if writing fails, the list does not name a file that is missing.
      await schriften.ablegen(datei, puffer);
      schriften.speichern([...andere(), { name, datei, groesse: puffer.length, art }]);
      antwort.json({ ok: true, schriften: schriften.liste() });
    },
  );

  const bildAufnehmen: EigeneDateien['bildAufnehmen'] = async ({ datei, name, zweck }, inhalt) => {
    const puffer = vonGroesse(inhalt, 8, 'Das Bild ist groesser als 8 MB');
    const art = bildTypVon(puffer);
    if (!art) throw new Ablehnung(400, 'Das ist kein Bild (erlaubt: png, jpg, gif, webp)');
    // A file name given by the caller is used as it stands and takes the place of the entry that
    // has it.
    const bild = {
      name,
      datei: datei ?? dateiFuer(bilder.liste(), name, art, `${zweck}-`),
      zweck,
      groesse: puffer.length,
      art,
    };
    await bilder.ablegen(bild.datei, puffer);
    // Read after the writing, so that an upload finished meanwhile is kept. A replaced picture
    // moves to the end and counts as new.
    const andere = bilder.liste().filter((b) => b.datei !== bild.datei);
    bilder.speichern(bilderKuerzen([...andere, bild]));
    return bild;
  };

  app.get('/api/bilder', (anfrage, antwort: Response<Bilderliste>) => {
    const { zweck } = anfrage.query;
    // Without a purpose all are listed; an unknown one gives an empty list, not an error.
    antwort.json({ bilder: bilder.liste().filter((bild) => !zweck || bild.zweck === zweck) });
  });

  app.post(
    '/api/bilder',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort: Response<Bildantwort>) => {
      const name = nameVon(anfrage.body?.name, 60);
      if (!name) throw new Ablehnung(400, 'Wie soll das Bild heissen?');
      // An empty purpose counts as none, hence `||`.
      const zweck = String(anfrage.body.zweck || 'hintergrund');
      if (!ZWECKE.includes(zweck)) {
        throw new Ablehnung(400, `Unbekannter Zweck (erlaubt: ${ZWECKE.join(', ')})`);
      }
      // The `datei` of the request is the content, not a file name; that is made from purpose and
      // name.
      const { datei } = await bildAufnehmen({ name, zweck }, ausBase64(anfrage.body.datei));
      antwort.json({ ok: true, bild: { name, datei, zweck }, bilder: bilder.liste() });
    },
  );

  return {
    schriftenListe: schriften.liste,
    bilderListe: bilder.liste,
    bilderSpeichern: bilder.speichern,
    bildAufnehmen,
  };
}
