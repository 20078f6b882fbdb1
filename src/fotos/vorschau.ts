import { mkdirSync, statSync } from 'node:fs';
import { readdir, readFile, rm, stat, utimes } from 'node:fs/promises';
import { basename, join } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { BildZuGross } from '../kern/bilddienst.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import { abwechselnd, stapel } from '../kern/zeitplan.ts';
import { hatVorschau } from './foto.ts';

/** Small pictures for galleries and walls on hundreds of phones. */
export interface Vorschau {
  vorschauDatei(name: string, breite: number): string;
  /** Path of a preview, made when there is none yet; `null` when none can be had. */
  vorschauRechnen(name: string, breite: number): Promise<string | null>;
  /** Makes the small preview of a new photo soon, after whoever sent it has the answer. */
  vorschauVorbereiten(name: string): void;
  /** Forgets the previews of a photo that was replaced or deleted. */
  vorschauEntfernen(name: string): void;
  /**
   * Sends the preview that is nearest to a width; the photo itself when none can be had. Answers may be
   * kept as the response says, else by everybody for a week.
   */
  vorschauSenden(antwort: Response, name: string, breite: number): Promise<void>;
}

const VORSCHAU_BREITEN = [480, 1200] as const;
const [KLEIN, GROSS] = VORSCHAU_BREITEN;
const ANLAUF_MS = 50;
const PAUSE_MS = 15;
const WOCHE_S = 7 * 24 * 60 * 60;

/** Of four threads, scaling takes so many; while a photo is being written, only one. */
const ZUGLEICH = 3;

/** Its guests stand in front of the screen, and on the walls all look out for them. */
const BOOTH = 'booth';

/** Some 20 MB. */
const IM_SPEICHER = 400;

interface Kleinbild {
  bild: Buffer;
  /** Ends once the file of a picture just made is on the disk. */
  abgelegt?: Promise<void>;
}

export function vorschau({
  aufnahme,
  bilddienst,
  daten,
  fotos,
  medien,
  plan,
}: Pick<Box, 'aufnahme' | 'bilddienst' | 'daten' | 'fotos' | 'medien' | 'plan'>): Vorschau {
  const ordner = daten.pfad('vorschau');
  const vorschauDatei = (name: string, breite: number) => join(ordner, `${name}.w${breite}.jpg`);
  const zeitVon = async (datei: string) => (await stat(datei)).mtimeMs;

  /** Who brought the photos of this evening: a few bytes can take as long as a hundred other pictures. */
  const bringer = new Map<string, string>();
  const wessen = (name: string) => bringer.get(name) ?? '';
  const skalieren = stapel(() => (aufnahme.unterwegs.size > 0 ? 1 : ZUGLEICH), BOOTH);
  /** However many of them wait, they take only one of the places. */
  const schwere = stapel(() => 1, BOOTH);
  async function verkleinern(name: string, breite: number): Promise<Buffer> {
    const foto = daten.pfad('photos', name);
    const machen = () => skalieren(() => bilddienst!.verkleinern(foto, breite), wessen(name));
    return (await bilddienst!.istSchwer(foto)) ? schwere(machen, wessen(name)) : machen();
  }
  /** The pictures go out first, to a hall of guests that has just opened the gallery. */
  const ablegen = nacheinander();

  /** Photos whose old previews still have to go. */
  const raeumt = new Map<string, Promise<unknown>>();

  async function rechnen(name: string, breite: number): Promise<Kleinbild> {
    const [foto, datei] = [daten.pfad('photos', name), vorschauDatei(name, breite)];
    await raeumt.get(name);
    const zeit = await zeitVon(foto);
    if ((await zeitVon(datei).catch(() => -1)) >= zeit) return { bild: await readFile(datei) };
    const bild = await verkleinern(name, breite);
    mkdirSync(ordner, { recursive: true });
    const abgelegt = ablegen(async () => {
      await dateiSchreiben(datei, bild);
      // After the clock was set back it would be older than its photo, and made anew for everybody.
      await utimes(datei, (zeit + 1) / 1000, (zeit + 1) / 1000);
    });
    return { bild, abgelegt };
  }

  const offen = new Map<string, Promise<Kleinbild>>();
  /** A hall of guests looks at the same few pictures. In the order of their last use. */
  const imSpeicher = new Map<string, { zeit: number; bild: Buffer }>();
  function merken(datei: string, bild: { zeit: number; bild: Buffer }) {
    imSpeicher.delete(datei);
    imSpeicher.set(datei, bild);
    const [aeltestes] = imSpeicher.keys();
    if (imSpeicher.size > IM_SPEICHER && aeltestes) imSpeicher.delete(aeltestes);
  }

  function kleinbild(name: string, breite: number): Promise<Kleinbild> | Kleinbild {
    const datei = vorschauDatei(name, breite);
    const zeit = statSync(daten.pfad('photos', name), { throwIfNoEntry: false })?.mtimeMs ?? 0;
    const bekannt = imSpeicher.get(datei);
    if (bekannt?.zeit === zeit) {
      merken(datei, bekannt);
      return bekannt;
    }
    const laeuft = offen.get(datei);
    if (laeuft) return laeuft;
    const neu = rechnen(name, breite);
    offen.set(datei, neu);
    neu
      .then(async ({ abgelegt, bild }) => {
        await abgelegt;
        if (breite === KLEIN && offen.get(datei) === neu) merken(datei, { zeit, bild });
      })
      .catch((fehler) => {
        console.error(`Vorschaubild fehlgeschlagen (${name}): ${fehler.message}`);
      })
      .finally(() => {
        if (offen.get(datei) === neu) offen.delete(datei);
      });
    return neu;
  }

  async function vorschauRechnen(name: string, breite: number): Promise<string | null> {
    if (!bilddienst) return null;
    try {
      await (await kleinbild(name, breite)).abgelegt;
      return vorschauDatei(name, breite);
    } catch {
      return null;
    }
  }

  const warteschlange = abwechselnd<string>();
  let abgearbeitet = true;
  async function naechste() {
    const name = warteschlange.naechstes({ zuerst: BOOTH });
    if (!name) {
      abgearbeitet = true;
      return;
    }
    await vorschauRechnen(name, KLEIN);
    plan.nach(PAUSE_MS, naechste);
  }
  function vorschauVorbereiten(name: string) {
    if (!bilddienst || !hatVorschau(name)) return;
    warteschlange.anstellen(wessen(name), name);
    if (!abgearbeitet) return;
    abgearbeitet = false;
    plan.nach(ANLAUF_MS, naechste);
  }

  /**
   * A preview just being made may still show the old picture, so it has to be there before it can go.
   * Whoever asks from now on waits for one that is made afterwards.
   */
  function vorschauEntfernen(name: string) {
    const dateien = VORSCHAU_BREITEN.map((breite) => vorschauDatei(name, breite));
    const entstehen = dateien.map(async (datei) => (await offen.get(datei))?.abgelegt);
    for (const datei of dateien) {
      offen.delete(datei);
      imSpeicher.delete(datei);
    }
    const weg = Promise.allSettled([raeumt.get(name), ...entstehen])
      .then(() => Promise.allSettled(dateien.map((datei) => rm(datei, { force: true }))))
      .finally(() => {
        if (raeumt.get(name) === weg) raeumt.delete(name);
      });
    raeumt.set(name, weg);
  }

  async function vorschauSenden(antwort: Response, name: string, breite: number) {
    try {
      if (!bilddienst) throw new Error('no scaling');
      const { bild } = await kleinbild(name, breite >= 1000 ? GROSS : KLEIN);
      if (!antwort.hasHeader('Cache-Control')) {
        antwort.set('Cache-Control', `public, max-age=${WOCHE_S}`);
      }
      antwort.type('jpeg').send(bild);
    } catch (fehler) {
      // What the box itself cannot unpack would end the guests' browsers.
      if (fehler instanceof BildZuGross) antwort.status(404).end();
      else antwort.sendFile(name, { root: daten.pfad('photos'), maxAge: WOCHE_S * 1000 });
    }
  }

  medien.get('/photos-klein/:name', fotos.fotoSchutz, async (anfrage, antwort) => {
    const foto = fotos.datei(anfrage.params.name);
    if (!foto || !hatVorschau(foto)) {
      antwort.status(404).end();
      return;
    }
    await vorschauSenden(antwort, basename(foto), Number(anfrage.query.b));
  });

  aufnahme.anStation('vorschau', ({ absender, name }) => {
    if (absender) bringer.set(name, absender.booth ? BOOTH : absender.name);
    vorschauVorbereiten(name);
  });
  fotos.beiLoeschung((name) => void bringer.delete(name));
  fotos.beiLoeschung(vorschauEntfernen, async () => {
    const dateien = await readdir(ordner).catch(() => []);
    return dateien.flatMap((datei) => /^(.+)\.w\d+\.jpg$/.exec(datei)?.[1] ?? []);
  });

  return {
    vorschauDatei,
    vorschauRechnen,
    vorschauVorbereiten,
    vorschauEntfernen,
    vorschauSenden,
  };
}
