/*
 * Checks the data folder, free space, printer and settings at intervals and on request, and
 * repairs what it can on the way. A check collects its points one after another, keeps the result
 * as the latest one and broadcasts the bad points to the connected pages. Repairs go into a list
 * that belongs to daten, and its last ten travel with each result. Cleaning up can be called on
 * its own, and the space check also uses it when the disk is full.
 */
import { access, constants, readdir, rm, stat, unlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { geduldigWarten } from '../kern/speicher.ts';
import { platzFrei } from '../kern/speicherplatz.ts';
import { stand } from '../kern/wiederanlauf.ts';
import type { Kontrolle, Pruefantwort, Pruefpunkt } from './gemeinsam/pruefung.ts';

/** The box looks after itself: it mends what is unambiguous and reports the rest. */
export interface Selbstpflege {
  /** Deletes what the box itself left behind; answers the MB that came back. */
  restlosAufraeumen(): Promise<number>;
  selbstpruefung(): Promise<Kontrolle>;
  /**
   * Stays null until the first check has run to its end.
   */
  readonly letzteKontrolle: Kontrolle | null;
}

const KONTROLLE_MS = 5 * 60_000;
const TAG_MS = 24 * 60 * 60_000;
const MB = 1024 * 1024;

/** Fills in what a record lacks of its defaults, each value at its own place; answers their paths. */
export function ergaenzen(satz: Satz, vorgaben: Satz, davor = ''): string[] {
  const ergaenzt: string[] = [];
  for (const [feld, vorgabe] of Object.entries(vorgaben)) {
    const pfad = davor + feld;
    // Presence decides, not the value: a stored null, false or empty text is a choice and stays.
    if (!Object.hasOwn(satz, feld)) {
      // A copy, because a later change to the settings would otherwise reach into the shared
      // defaults.
      satz[feld] = structuredClone(vorgabe);
      ergaenzt.push(pfad);
    } else if (istSatz(vorgabe)) {
      const innen = satz[feld];
      // A value of the wrong kind gives way to a fresh block. With tv stored as 7, the recursion
      // fills an empty record and reports tv.takt and its siblings one by one.
      const block = istSatz(innen) ? innen : {};
      ergaenzt.push(...ergaenzen(block, vorgabe, `${pfad}.`));
      // A block without fields of its own stays whatever was stored.
      if (block !== innen && Object.keys(vorgabe).length > 0) satz[feld] = block;
    }
  }
  return ergaenzt;
}

export function selbstpflege({
  app,
  daten,
  mass,
  settings,
  einstellungen,
  fehler,
  drucker,
  hub,
  plan,
  speicherplatz,
}: Pick<
  Box,
  | 'app'
  | 'daten'
  | 'mass'
  | 'settings'
  | 'einstellungen'
  | 'fehler'
  | 'drucker'
  | 'hub'
  | 'plan'
  | 'speicherplatz'
>): Selbstpflege {
  let letzteKontrolle: Kontrolle | null = null;
  const { selbstreparaturen } = daten;
  const repariert = (was: string, wie: string) =>
    selbstreparaturen.push({ was, wie, zeit: Date.now() });

  /** A printer that is off all night must not push every other fault out of the diagnosis. */
  const merken = (befund: string) => fehler.fehlerMerken(befund, befund);

  // The temp folder is shared with other programs, so the first pattern has to fit the whole name.
  // In the box's own config folder the ending is enough.
  const RESTE = [
    { ordner: tmpdir(), muster: /^velmaris_print_\d+\.(jpg|png)$/i },
    { ordner: daten.pfad('config'), muster: /\.tmp$/i },
  ];

  async function restlosAufraeumen(): Promise<number> {
    let zahl = 0;
    let bytes = 0;
    for (const { ordner, muster } of RESTE) {
      // A folder that cannot be read counts as empty, so the other one still gets its turn.
      const namen = await readdir(ordner).catch(() => []);
      for (const name of namen.filter((n) => muster.test(n))) {
        // Caught file by file: one that is locked or already gone must not stop the sweep.
        try {
          const datei = join(ordner, name);
          const gefunden = await stat(datei);
          // A younger file may still be in use. One dated in the future gives a negative age and
          // stays too.
          if (!gefunden.isFile() || Date.now() - gefunden.mtimeMs < TAG_MS) continue;
          await unlink(datei);
          zahl++;
          bytes += gefunden.size;
        } catch {}
      }
    }
    // Whole megabytes, so 400 KB come out as 0. The space check then names no cleaning, while the
    // repair list still counts the files.
    const mb = Math.round(bytes / MB);
    if (zahl > 0) {
      console.log(`Selbstreparatur: ${zahl} Restdatei(en) entfernt, ${mb} MB frei.`);
      repariert('Restdateien', `${zahl} entfernt`);
    }
    return mb;
  }

  async function datenordnerPruefen(): Promise<Pruefpunkt> {
    const probe = daten.pfad('.schreibprobe');
    try {
      // A virus scanner that looks at the file for a moment is no reason for an alarm.
      await geduldigWarten(async () => {
        // Writing and removing both have to work. Each new attempt starts again from here, so a
        // probe left by a failed removal is simply overwritten.
        await writeFile(probe, String(Date.now()));
        await rm(probe);
        // They may lie on a drive of their own.
        await access(daten.pfad('photos'), constants.W_OK);
      });
      return { name: 'Datenordner', gut: true, text: 'beschreibbar', tat: null };
    } catch (e) {
      // The code, such as EISDIR, is short enough for the page. The message steps in for errors
      // that carry none.
      const { code, message } = e as NodeJS.ErrnoException;
      merken('Datenordner nicht beschreibbar — Fotos gehen verloren');
      const text = `NICHT beschreibbar: ${code || message}`;
      return { name: 'Datenordner', gut: false, text, tat: null };
    }
  }

  async function platzPruefen(): Promise<Pruefpunkt> {
    const name = 'Speicherplatz';
    // Leftovers are touched here just when space has run out, and the question is asked again
    // below because the cleaning may have been enough.
    const zurueck = (await speicherplatz.voll()) ? await restlosAufraeumen() : 0;
    const tat = zurueck > 0 ? `aufgeräumt, ${zurueck} MB zurückgeholt` : null;
    const frei = await platzFrei(daten.ordner);
    // An unknown amount is no alarm; this returns before the second question about a full disk.
    if (frei === null) return { name, gut: true, text: 'nicht ermittelbar', tat };
    if (await speicherplatz.voll()) {
      // The number changes from check to check, so the part that stays the same goes along as the
      // second argument.
      fehler.fehlerMerken(`Nur noch ${frei} MB frei`, ' MB frei');
      const text = 'voll. Die Box speichert keine Fotos mehr, bis wieder Platz ist.';
      return { name, gut: false, text, tat };
    }
    // 999 MB still counts as good but carries the hint, 1000 MB does not.
    return { name, gut: true, text: `${frei} MB frei${frei < 1000 ? ' — wird knapp' : ''}`, tat };
  }

  async function druckerPruefen(): Promise<Pruefpunkt[]> {
    // With printing off or no printer chosen there is no point at all, rather than a good one that
    // would promise a printer.
    if (!settings.printing || !settings.printer) return [];
    const { da, text } = await drucker.druckerZustand();
    if (da) return [{ name: 'Drucker', gut: true, text, tat: null }];
    merken(`Drucker „${settings.printer}" meldet: ${text}`);
    return [{ name: 'Drucker', gut: false, text: `${settings.printer}: ${text}`, tat: null }];
  }

  function einstellungenPruefen(): Pruefpunkt {
    const name = 'Einstellungen';
    // Works on the live settings object, so the added values take effect before anything is saved.
    const ergaenzt = ergaenzen(settings as unknown as Satz, DEFAULT_SETTINGS);
    if (ergaenzt.length === 0) return { name, gut: true, text: 'vollständig', tat: null };
    try {
      einstellungen.speichern();
    } catch {
      // In memory they are whole, and the points before this one tell of the disk.
    }
    const zahl = ergaenzt.length;
    // Paths are shortened by place: five in the repair list, eight in the point, all of them in
    // the log. Nine missing values show eight paths and an ellipsis.
    repariert(name, `${zahl} ergänzt: ${ergaenzt.slice(0, 5).join(', ')}`);
    console.log(`Selbstreparatur: fehlende Einstellungen ergänzt — ${ergaenzt.join(', ')}`);
    const tat = ergaenzt.slice(0, 8).join(', ') + (zahl > 8 ? ' …' : '');
    return { name, gut: true, text: `${zahl} Wert(e) ergänzt`, tat };
  }

  // The checks run in sequence and the order of the points is relied on: the data folder comes
  // first, the settings last.
  async function selbstpruefung(): Promise<Kontrolle> {
    const punkte = [
      await datenordnerPruefen(),
      await platzPruefen(),
      ...(await druckerPruefen()),
      einstellungenPruefen(),
    ];
    const schlecht = punkte.filter(({ gut }) => !gut);
    // Replaced after all checks are through, so a check that throws leaves the former result
    // standing. Repairs made in this very run are already among the last ten.
    letzteKontrolle = {
      zeit: Date.now(),
      punkte,
      inOrdnung: schlecht.length === 0,
      reparaturen: selbstreparaturen.slice(-10),
    };
    if (schlecht.length > 0) {
      const texte = schlecht.map(({ name, text }) => `${name}: ${text}`);
      hub.broadcast({ type: 'selbstpruefung', schlecht: texte });
    }
    return letzteKontrolle;
  }
  // Camera and printer need a moment after the computer starts.
  plan.alle(KONTROLLE_MS, selbstpruefung, { erst: 20_000 });

  // Normally answers the stored result without touching the disk checks. A new run happens with
  // jetzt=1, or when no result exists yet.
  app.get(
    '/api/selbstpruefung',
    mass.aufwendig,
    async (anfrage, antwort: Response<Pruefantwort>) => {
      // A failed run is swallowed here, and the page then gets the previous result or the empty
      // one, whose inOrdnung of null means neither good nor bad.
      if (anfrage.query.jetzt === '1' || !letzteKontrolle) await selbstpruefung().catch(() => {});
      const leer: Kontrolle = { zeit: 0, punkte: [], inOrdnung: null, reparaturen: [] };
      antwort.json({ ...(letzteKontrolle ?? leer), wiederanlauf: stand(daten.ordner) });
    },
  );

  return {
    restlosAufraeumen,
    selbstpruefung,
    // A getter, because the variable is replaced with each check. A plain property would keep the
    // null from the start.
    get letzteKontrolle() {
      return letzteKontrolle;
    },
  };
}
