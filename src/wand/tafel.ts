/*
 * Keeps the field plan of a photo mosaic in one JSON file and gives photos their fields on it. A
 * PUT checks and stores the board, then writes down a field for the photos already there; later
 * ones get theirs as they come in. Stored fields live in the map that `wandPlaetzeLesen` returns:
 * changes go into it first, and `plaetze.sichern` is called after them. Whether a board holds is
 * worked out anew from its file and the settings in effect, so a new motif ends it without
 * touching the file.
 */
import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { basename } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, ganzeZwischen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import type { Mosaikstand, Platzantwort, Tafelantwort, Tafelstand } from './gemeinsam/antworten.ts';
import { wandModus } from './gemeinsam/einstellungen.ts';
import {
  ausZellen,
  Belegung,
  feldName,
  prognose,
  SPALTEN,
  spaltenzahl,
  ZEILEN_MINDESTENS,
} from './gemeinsam/raster.ts';
import { istFeld } from './plaetze.ts';

/** The board of a mosaic that guests stick onto a real wall: printed before the party, then fixed. */
export interface Mosaiktafel {
  cols: number;
  rows: number;
  /** One "1" for each field of the motif, "0" for the others, row by row. */
  aktiv: string;
  /** The motif and column count for which the board holds. */
  quelle: string;
  /**
   * Milliseconds since 1970, taken from `Date.now()` when the board was stored.
   */
  festgelegt: number;
}

/** What others ask of the board. `mos` sets its words apart from those of print sheets and photos. */
export interface Mosaik {
  /**
   * Also returns a board that no longer fits the wall, so callers have to ask `mosTafelGilt` where
   * that matters.
   */
  mosTafel(): Mosaiktafel | null;
  /** Whether the board still fits the wall's motif, columns and mode. */
  mosTafelGilt(tafel: Mosaiktafel | null): tafel is Mosaiktafel;
  /**
   * Names the field by the board's own column count, not by the one now set, so that the name
   * agrees with the printed board.
   */
  mosFeldName(feld: number, tafel: Mosaiktafel): string;
  mosStand(): Mosaikstand;
  /** Fills every free field with the photo that fits best, or frees them again. */
  lueckenFuellen(an: boolean): void;
}

/**
 * Together with the upper limit for columns this bounds how long a board's string of fields can
 * get.
 */
const ZEILEN_HOECHSTENS = 400;

export function mosaik({
  app,
  aufnahme,
  auslieferung,
  daten,
  drucker,
  einstellungen,
  fernauftraege,
  ferneinstellungen,
  fotos,
  hub,
  plaetze,
  settings,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'aufnahme'
  | 'auslieferung'
  | 'daten'
  | 'drucker'
  | 'einstellungen'
  | 'fernauftraege'
  | 'ferneinstellungen'
  | 'fotos'
  | 'hub'
  | 'plaetze'
  | 'settings'
  | 'zugang'
>): Mosaik {
  const MOS_TAFEL = daten.pfad('config', 'mosaik-tafel.json');
  const { wandPlaetzeLesen } = plaetze;

  // Joins the first sixteen hex digits of the motif's hash to the column count, so that 30 columns
  // give a string ending in |30. A board keeps this string, and a new motif or another column
  // count makes the comparison in `mosTafelGilt` fail. The logo counts only while no
  // `mosaicTarget` is set.
  function mosQuelle(): string {
    const { logo, mosaicCols, mosaicTarget } = einstellungen.wirksam();
    const motiv = createHash('sha1').update(mosaicTarget || logo || '');
    return `${motiv.digest('hex').slice(0, 16)}|${mosaicCols || SPALTEN.vorgabe}`;
  }

  function mosTafel(): Mosaiktafel | null {
    const tafel = daten.loadJson<Partial<Mosaiktafel>>(MOS_TAFEL, {});
    // The fallback object has none of these values and so becomes null. `quelle` is not checked
    // here: a board without it can be read, but does not hold.
    const ganz = Number.isInteger(tafel.cols) && Number.isInteger(tafel.rows);
    return ganz && typeof tafel.aktiv === 'string' ? (tafel as Mosaiktafel) : null;
  }

  const mosTafelGilt = (tafel: Mosaiktafel | null): tafel is Mosaiktafel =>
    tafel !== null &&
    einstellungen.wirksam().mosaicMode === 'photomosaic' &&
    tafel.quelle === mosQuelle();

  const mosFeldName = (feld: number, { cols }: Mosaiktafel) => feldName(feld, cols);
  // Splitting at "1" gives one piece more than there are ones: "0110" falls into three pieces,
  // which makes two fields.
  const felderVon = ({ aktiv }: Mosaiktafel) => aktiv.split('1').length - 1;

  /** Places the photos as the walls do: for good on a board that holds. One may be left out. */
  function mosBelegung(
    { aktiv, cols, rows }: Mosaiktafel,
    gilt: boolean,
    { ohne, andereSpalten = false }: { ohne?: string; andereSpalten?: boolean } = {},
  ) {
    const zellen = [...aktiv].map((zeichen) => ({ active: zeichen === '1' }));
    // `filter` makes a new array, so the `reverse` below does not turn round the list that
    // `listPhotos` returned.
    const andere = fotos.listPhotos().filter(({ name }) => name !== ohne);
    // Only a board that holds hands its photos to `Belegung` from the start; otherwise it begins
    // with the cells alone.
    const belegung = new Belegung(ausZellen(cols, rows, zellen), gilt ? andere : undefined);
    // Null stands for a photo that found no field. Field 0 is a real one, so callers must compare
    // with null and not test for truth.
    const felder = new Map<string, number | null>();
    // On a board with other columns each photo got a field. Since then only guests' wishes are one.
    let alt = andereSpalten;
    for (const foto of andere.reverse()) {
      // Once a photo without a stored field turns up, `alt` stays false for the rest. With stored
      // fields 4, 9, none, 2 in the order walked, 4 and 9 are dropped and placed anew, while the 2
      // is still passed on as a wish.
      alt &&= foto.platz !== undefined;
      felder.set(foto.name, belegung.setze(alt ? {} : foto));
    }
    return { belegung, felder };
  }

  /** The photos that have a field. */
  const belegte = (felder: ReadonlyMap<string, number | null>) =>
    new Map([...felder].filter((eintrag): eintrag is [string, number] => eintrag[1] !== null));

  // Undefined takes a photo's entry out of the map, a number sets it. The photo index is dropped
  // afterwards, because the photos it lists carry their field as `platz`.
  function verteilen(felder: ReadonlyMap<string, number | undefined>) {
    for (const [name, feld] of felder) {
      if (feld === undefined) wandPlaetzeLesen().delete(name);
      else wandPlaetzeLesen().set(name, feld);
    }
    fotos.fotoIndexVergessen();
  }
  /** Moves photos on the wall for the operator, and tells everybody. */
  async function umsetzen(felder: ReadonlyMap<string, number | undefined>) {
    // Has to be read before `verteilen` changes the map. A photo without an entry is noted as
    // undefined, so that putting things back deletes its entry again.
    const bisher = new Map([...felder.keys()].map((name) => [name, wandPlaetzeLesen().get(name)]));
    verteilen(felder);
    // The callback restores the former fields. The broadcast waits for `sichern`, so nobody is
    // told of a move when that rejects.
    await plaetze.sichern(() => verteilen(bisher));
    hub.broadcast({ type: 'mosaik' });
  }

  // A new photo gets its field for good, so that moving one never shifts the others.
  aufnahme.anStation('mosaikfeld', (neu) => {
    const tafel = mosTafel();
    if (neu.source === 'proof' || !mosTafelGilt(tafel)) return;
    try {
      // The new photo is left out here, or it would take up a field itself before its wish is
      // looked at.
      const { belegung } = mosBelegung(tafel, true, { ohne: neu.name });
      // A wish counts only while its field is free; otherwise the photo is placed as if it had
      // none.
      const erfuellt = neu.wunsch !== undefined && belegung.frei(neu.wunsch);
      const feld = belegung.setze(erfuellt ? { platz: neu.wunsch } : {});
      // With no field left, the photo goes on without `mosaikFeld` and nothing is stored.
      if (feld === null) return;
      wandPlaetzeLesen().set(neu.name, feld);
      neu.mosaikFeld = mosFeldName(feld, tafel);
      return plaetze.sichern();
    } catch (fehler) {
      console.error('Mosaik: Feld nicht vergeben:', (fehler as Error).message);
    }
  });

  app.get('/api/mosaik/tafel', (_, antwort: Response<Tafelstand>) => {
    // No key is asked for here. `quelle` stays out of the answer, which carries the finished
    // verdict `gilt` instead.
    const tafel = mosTafel();
    antwort.json({
      tafel: tafel && {
        cols: tafel.cols,
        rows: tafel.rows,
        aktiv: tafel.aktiv,
        festgelegt: tafel.festgelegt,
        gilt: mosTafelGilt(tafel),
      },
      gluecksfelder: settings.mosaik.gluecksfelder ?? [],
      glueckText: settings.mosaik.glueckText ?? '',
      drucker: drucker.moeglich() && Boolean(settings.printer),
    });
  });

  app.put(
    '/api/mosaik/tafel',
    zugang.requireKey,
    async (anfrage, antwort: Response<Tafelantwort>) => {
      const { aktiv, cols, rows } = anfrage.body ?? {};
      // The order matters: both counts are known to be whole numbers within their limits before
      // they are multiplied. A board of 30 columns and 20 rows needs exactly 600 characters, each
      // "0" or "1".
      const vollstaendig =
        ganzeZwischen(SPALTEN.von, SPALTEN.bis)(cols) &&
        ganzeZwischen(ZEILEN_MINDESTENS, ZEILEN_HOECHSTENS)(rows) &&
        typeof aktiv === 'string' &&
        aktiv.length === cols * rows &&
        /^[01]*$/.test(aktiv);
      if (!vollstaendig) throw new Ablehnung(400, 'Tafel unvollständig');
      const { mosaicCols, mosaicMode } = einstellungen.wirksam();
      if (mosaicMode !== 'photomosaic') {
        throw new Ablehnung(409, 'Die Wand steht nicht auf Photomosaik.');
      }
      // The page may have been opened before the columns were changed. Its board would then be
      // stored under a `quelle` with the new count although it was drawn for the old one.
      if (cols !== spaltenzahl(mosaicCols)) {
        throw new Ablehnung(
          409,
          'Die Spaltenzahl hat sich inzwischen geändert. Bitte die Seite neu laden.',
        );
      }
      const tafel = { cols, rows, aktiv, quelle: mosQuelle(), festgelegt: Date.now() };
      // Read before `saveJson` overwrites the file, since the former board decides how the photos
      // are carried over.
      const bisher = mosTafel();
      // With other columns a field lies elsewhere: photos would stay crowded at the top of a finer board.
      const andereSpalten = bisher !== null && bisher.cols !== cols;
      // The photos are laid out on the new board, but `gilt` is asked of the former one. Photos
      // that found no field are left out, so `fest` in the answer can be smaller than the number
      // of photos.
      const fest = belegte(mosBelegung(tafel, mosTafelGilt(bisher), { andereSpalten }).felder);
      daten.saveJson(MOS_TAFEL, tafel);
      await umsetzen(fest);
      antwort.json({ ok: true, felder: felderVon(tafel), fest: fest.size });
    },
  );

  app.delete('/api/mosaik/tafel', zugang.requireKey, (_, antwort) => {
    // With `force` a file that is not there is no error, so deleting twice is answered alike. The
    // stored fields of the photos stay as they are.
    rmSync(MOS_TAFEL, { force: true });
    antwort.json({ ok: true });
  });

  app.post(
    '/api/mosaik/platz',
    zugang.requireKey,
    async (anfrage, antwort: Response<Platzantwort>) => {
      const name = basename(String(anfrage.body?.name ?? ''));
      const ziel: unknown = anfrage.body?.platz;
      if (!fotos.datei(name)) throw new Ablehnung(404, 'Foto nicht gefunden');
      if (!istFeld(ziel)) throw new Ablehnung(400, 'Feld ungültig');

      const tafel = mosTafel();
      // An index past the end gives undefined and is refused as well. Without a board there is no
      // motif to check against, and any number that passes `istFeld` will do.
      if (tafel && tafel.aktiv[ziel] !== '1') {
        throw new Ablehnung(400, 'Dieses Feld gehört nicht zum Motiv.');
      }
      const fest = wandPlaetzeLesen();
      const gilt = mosTafelGilt(tafel);
      const berechnet = tafel ? mosBelegung(tafel, gilt).felder : new Map<string, number | null>();
      // A stored field goes before a computed one. Null or undefined means that the photo had no
      // place so far.
      const bisher = fest.get(name) ?? berechnet.get(name);
      // Photos of earlier parties keep their fields too, but they are not on this wall.
      const andere = fotos.listPhotos().flatMap((foto) => (foto.name === name ? [] : [foto.name]));
      // Photos with a stored field are asked first; the computed layout is consulted only when
      // none of them is on the target.
      let getauscht = andere.find((bild) => fest.get(bild) === ziel);
      const neu = new Map<string, number | undefined>();
      if (!getauscht && tafel) {
        getauscht = andere.find((bild) => berechnet.get(bild) === ziel);
        // Writes down the computed field of each photo that has no stored one. Without this the
        // others would be laid out anew around the moved photo and shift.
        for (const [bild, feld] of belegte(berechnet)) if (!fest.has(bild)) neu.set(bild, feld);
      }
      // Comes after the loop above, which may have entered this photo with its old field.
      neu.set(name, ziel);
      if (getauscht) {
        // The displaced photo takes the field left behind. If there was none, its entry is deleted
        // and it is laid out again like a photo without a field.
        neu.set(getauscht, bisher ?? undefined);
        // On a full board, those below go with them.
        for (const bild of gilt ? andere : []) {
          if (bild === getauscht) continue;
          // Several photos can share a stored field. Moving one from 5 to 12 sends all those
          // stored on 12 to 5, and the others stored on 5 to 12, so both stacks change places
          // whole.
          if (fest.get(bild) === ziel) neu.set(bild, bisher ?? undefined);
          else if (fest.has(bild) && fest.get(bild) === bisher) neu.set(bild, ziel);
        }
      }
      await umsetzen(neu);
      antwort.json({ ok: true, feld: ziel, getauscht: getauscht ?? null });
    },
  );

  function lueckenFuellen(an: boolean) {
    einstellungen.aendern(() => {
      // Stores the moment of switching on, or 0 for off; `mosStand` passes on only whether it is
      // set. The other mosaic settings are copied over.
      settings.mosaik = { ...settings.mosaik, lueckenJetzt: an ? Date.now() : 0 };
    }, einstellungen.wirksam);
  }
  // The next party's wall begins with its gaps.
  einstellungen.vorFeierwechsel(() => {
    if (settings.mosaik.lueckenJetzt) lueckenFuellen(false);
  });
  app.post('/api/mosaik/luecken', zugang.requireKey, (anfrage, antwort) => {
    const an = Boolean(anfrage.body?.an);
    lueckenFuellen(an);
    antwort.json({ ok: true, an });
  });

  app.post('/api/mosaik/testkachel', zugang.requireKey, async (anfrage, antwort) => {
    const { printer } = settings;
    if (!drucker.moeglich() || !printer) {
      throw new Ablehnung(400, 'Kein Drucker eingerichtet (nur Desktop-Box).');
    }
    const tafel = mosTafel();
    const wunsch: unknown = anfrage.body?.feld;
    // Without a usable wish the first field of the motif is printed. A motif without any field
    // gives -1, which the next line lifts to 0.
    const feld = Number.isInteger(wunsch) ? (wunsch as number) : (tafel?.aktiv.indexOf('1') ?? 0);
    const name = tafel ? mosFeldName(Math.max(0, feld), tafel) : 'A1';
    // Takes the first photo in the list with a JPEG or PNG ending; others are passed over, and a
    // picture of the site stands in when there is none.
    const foto = fotos.listPhotos().find((bild) => /\.(jpe?g|png)$/i.test(bild.name));
    const bild = fotos.datei(foto?.name) ?? auslieferung.seite('og-image.png') ?? '';
    const drucken = () => drucker.etikettDrucken(bild, printer, `TEST · ${name}`);
    await drucker.einreihen(drucken).catch((fehler: Error) => {
      throw new Ablehnung(502, `Drucker: ${fehler.message.slice(0, 120)}`);
    });
    antwort.json({ ok: true, feld: name });
  });

  function mosStand() {
    const tafel = mosTafel();
    const felder = tafel ? felderVon(tafel) : 0;
    const zeiten = fotos.listPhotos().map(({ time }) => time);
    // More photos than fields count only up to the fields: 230 photos on 200 fields give 200
    // filled and 0 free. Without a board `gefuellt` is simply the number of photos, and `vollUm`
    // below stays null.
    const gefuellt = felder > 0 ? Math.min(felder, zeiten.length) : zeiten.length;
    const { proStunde, vollUm } = prognose(zeiten, Math.max(0, felder - gefuellt), Date.now());
    return {
      modus: einstellungen.wirksam().mosaicMode,
      tafel: tafel !== null,
      gilt: mosTafelGilt(tafel),
      felder,
      gefuellt,
      proStunde,
      vollUm: felder > 0 ? vollUm : null,
      lueckenJetzt: Boolean(settings.mosaik.lueckenJetzt),
    };
  }
  app.get('/api/mosaik/stand', (_, antwort: Response<Mosaikstand>) => {
    antwort.json(mosStand());
  });

  fernauftraege.anmelden(
    'mosaik',
    ({ mosaicMode }) => wandModus(mosaicMode) ?? 'grid',
    (mosaicMode) => {
      ferneinstellungen.setzen({ mosaicMode });
      return `Wand-Modus: ${mosaicMode}${ferneinstellungen.erstSpaeter('mosaicMode')}`;
    },
  );
  fernauftraege.anmelden(
    'mosaikWerk',
    alsSatz,
    nachWas(
      {
        stand() {
          // These names hide the functions `lueckenFuellen` and `prognose` within `stand`; here
          // they are settings.
          const { etiketten, gluecksfelder, glueckText, lueckenFuellen, nummernZeigen, prognose } =
            settings.mosaik;
          // The first three are on unless set to false, `nummernZeigen` is off unless set to true.
          // Of the lucky fields only their number is reported.
          const einst = {
            prognose: prognose !== false,
            etiketten: etiketten !== false,
            lueckenFuellen: lueckenFuellen !== false,
            nummernZeigen: nummernZeigen === true,
            glueckText: glueckText ?? '',
            gluecksfelder: gluecksfelder.length,
          };
          return { ...mosStand(), einst };
        },
        luecken({ an }) {
          // Only a real true switches on, whereas the route above takes any truthy value.
          lueckenFuellen(an === true);
          return `Mosaik: Lücken ${an === true ? 'werden gefüllt' : 'wieder frei'}`;
        },
        einstellen(mosaik) {
          ferneinstellungen.setzen({ mosaik });
          return 'Mosaik eingestellt';
        },
      },
      'Unbekannte Aktion für das Mosaik',
      '',
    ),
  );

  return { mosTafel, mosTafelGilt, mosFeldName, mosStand, lueckenFuellen };
}
