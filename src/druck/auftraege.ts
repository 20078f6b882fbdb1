import { open, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { beschriftung } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { bilddateiPruefen } from '../kern/bildmasse.ts';
import { type Bilddatei, type Bildsatz, dateiAus } from '../kern/bildtext.ts';
import { bildJson } from '../kern/koerper.ts';
import { type Blaetter, blaetter as blattzaehler } from './blaetter.ts';
import { kopienVon } from './drucker.ts';
import type { Druckantwort } from './gemeinsam/druck.ts';
import { uxfKlartext } from './klartext.ts';

/** The last printer that failed; `zeit` is 0 while none has. */
export interface Druckerausfall {
  zeit: number;
  name: string;
  grund: string;
  /** The printer that took the job over; empty when there was none. */
  ersetztDurch: string;
}

export interface Druckauftraege {
  readonly druckerAusfall: Druckerausfall;
  readonly blaetter: Blaetter;
  /** Printers for a job, in the order in which they are tried. */
  druckZiele(wunsch?: string): string[];
  /** Prints on the first printer that accepts the file. Rejects with the last one's complaint. */
  druckeMitErsatz(
    datei: string,
    ziele: readonly string[],
  ): Promise<{ drucker: string; ersatz: boolean }>;
}

const NAME_HOECHSTENS = 120;
const BILD = /^data:image\/(jpeg|png);base64,/;

const KEIN_CLOUD_DRUCK =
  'Drucken ist in der Cloud-Version nicht verfügbar – dafür gibt es die Windows/macOS-App';

/** Writes a picture for the printer under a name of its own, whoever else prints this millisecond. */
async function druckdatei({ art, bytes }: Bilddatei): Promise<string> {
  const endung = art === 'png' ? 'png' : 'jpg';
  for (let ms = Date.now(); ; ms++) {
    const datei = join(tmpdir(), `velmaris_print_${ms}.${endung}`);
    try {
      const griff = await open(datei, 'wx+');
      try {
        await writeFile(griff, bytes());
        await bilddateiPruefen(datei, griff);
      } finally {
        await griff.close();
      }
      return datei;
    } catch (fehler) {
      if ((fehler as NodeJS.ErrnoException).code === 'EEXIST') continue;
      // On a full disk, half a picture must not take the last room from the guests' photos.
      await rm(datei, { force: true });
      throw fehler;
    }
  }
}

export function druckauftraege({
  app,
  drucker,
  einstellungen,
  fehler,
  fotos,
  papier,
  settings,
  statistik,
  umgebung,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'drucker'
  | 'einstellungen'
  | 'fehler'
  | 'fotos'
  | 'papier'
  | 'settings'
  | 'statistik'
  | 'umgebung'
  | 'zugang'
>): Druckauftraege {
  const blaetter = blattzaehler({ einstellungen, fehler, fotos, settings });
  const druckerAusfall: Druckerausfall = { zeit: 0, name: '', grund: '', ersetztDurch: '' };
  let druckReihum = 0;

  /** The printer that the operator chose for single pictures or strips; empty for both. */
  function uxdZielFuerArt(art: unknown): string {
    const { einzelAuf, streifenAuf } = settings.druck;
    const wahl = art === 'strip' ? streifenAuf : art === 'single' ? einzelAuf : '';
    if (wahl === '1') return settings.printer ?? '';
    return wahl === '2' ? (settings.printer2 ?? '') : '';
  }

  function druckZiele(wunsch = ''): string[] {
    const eigene = new Set([settings.printer, settings.printer2].filter((name) => name !== null));
    eigene.delete('');
    if (wunsch) return [...new Set([wunsch, ...eigene])];
    const ziele = [...eigene];
    if (ziele.length < 2 || !settings.druck.abwechselnd) return ziele;
    druckReihum++;
    return druckReihum % 2 === 1 ? ziele : ziele.reverse();
  }

  async function druckeMitErsatz(datei: string, ziele: readonly string[]) {
    for (const [i, name] of ziele.entries()) {
      try {
        await drucker.printImageFile(datei, name);
        // Another's success ends a failure only where nobody had stepped in.
        if (name === druckerAusfall.name || !druckerAusfall.ersetztDurch) druckerAusfall.zeit = 0;
        return { drucker: name, ersatz: i > 0 };
      } catch (grund) {
        const naechster = ziele[i + 1] ?? '';
        const text = (grund as Error).message.slice(0, 160);
        Object.assign(druckerAusfall, {
          zeit: Date.now(),
          name,
          grund: text,
          ersetztDurch: naechster,
        });
        if (!naechster) throw grund;
        fehler.fehlerMerken(`Drucker „${name}" druckt nicht. Der Auftrag geht an „${naechster}".`);
      }
    }
    throw new Error('Kein Drucker gewählt');
  }

  async function bildDrucken(bild: Bilddatei, ziele: readonly string[]) {
    const datei = await druckdatei(bild);
    try {
      return await druckeMitErsatz(datei, ziele);
    } catch (grund) {
      const { text, tun, roh } = uxfKlartext((grund as Error).message);
      fehler.fehlerMerken(`Druck: ${text} (${roh.slice(0, 120)})`);
      throw new Ablehnung(500, `Druck fehlgeschlagen: ${text}`, { tun, roh });
    } finally {
      await rm(datei, { force: true }).catch(() => {});
    }
  }

  app.post('/api/print', bildJson(), async (anfrage, antwort: Response<Druckantwort>) => {
    const { image, printer, runde: rohe, art, test }: Bildsatz = anfrage.body;
    const betreiber = zugang.istBetreiber(anfrage);
    const probe = test === true && betreiber;
    const runde = beschriftung(40)(rohe);

    if (!umgebung.canPrint) throw new Ablehnung(400, KEIN_CLOUD_DRUCK);
    if (!settings.printing) {
      throw new Ablehnung(400, 'Drucken ist ausgeschaltet', {
        tun: 'In den Booth-Einstellungen unter Druck „Drucken“ einschalten.',
      });
    }
    const bild = dateiAus(image, BILD);
    if (!bild?.groesse) throw new Ablehnung(400, 'Ungültige Bilddaten');

    // Any phone can name a printer; only the operator reaches more than those that are set.
    const genannt = beschriftung(NAME_HOECHSTENS)(printer);
    const eingestellt = [settings.printer, settings.printer2].includes(genannt);
    const wunsch = betreiber || eingestellt ? genannt : '';
    const ziele = druckZiele(wunsch || uxdZielFuerArt(art));
    if (ziele.length === 0) {
      throw new Ablehnung(400, 'Kein Drucker gewählt', {
        tun: 'In den Booth-Einstellungen unter Druck den Hauptdrucker wählen.',
      });
    }

    const blatt = kopienVon(settings.druck);
    const drucken = () => bildDrucken(bild, ziele);
    const ergebnis = await (probe ? drucken() : blaetter.bedrucken(drucken, runde));

    if (probe) {
      statistik.recordStat('testdruck');
      papier.uxdTestGedruckt(blatt);
    } else {
      // The sheets are in the tray, so a failure here is no reason to print again.
      await statistik.recordStat('print', blatt).catch(() => {});
    }
    antwort.json({
      ok: true,
      printer: ergebnis.drucker,
      ersatz: ergebnis.ersatz,
      ...blaetter.stand(runde),
    });
  });

  return {
    druckerAusfall,
    blaetter,
    druckZiele,
    druckeMitErsatz,
  };
}
