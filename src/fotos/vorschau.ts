import { mkdirSync } from 'node:fs';
import { rm, stat } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import type { Box } from '../box.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import { nacheinander } from '../kern/zeitplan.ts';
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
}

const VORSCHAU_BREITEN = [480, 1200] as const;
const [KLEIN, GROSS] = VORSCHAU_BREITEN;
const ANLAUF_MS = 50;
const PAUSE_MS = 15;
const SIEBEN_TAGE = 7 * 24 * 60 * 60_000;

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

  /**
   * One picture after the other: a hall of guests that opens the gallery asks for hundreds at once,
   * and files must still be read and written meanwhile.
   */
  const anstellen = nacheinander();

  /** Photos whose old previews still have to go. */
  const raeumt = new Map<string, Promise<unknown>>();

  async function rechnen(name: string, breite: number): Promise<string | null> {
    if (!bilddienst) return null;
    const [foto, ziel] = [daten.pfad('photos', name), vorschauDatei(name, breite)];
    try {
      await raeumt.get(name);
      const zeit = await zeitVon(foto);
      if ((await zeitVon(ziel).catch(() => -1)) >= zeit) return ziel;
      await anstellen(async () => {
        const bild = await bilddienst.verkleinern(foto, breite);
        mkdirSync(ordner, { recursive: true });
        await dateiSchreiben(ziel, bild);
      });
      return ziel;
    } catch (fehler) {
      console.error(`Vorschaubild fehlgeschlagen (${name}): ${(fehler as Error).message}`);
      return null;
    }
  }

  const offen = new Map<string, Promise<string | null>>();
  function vorschauRechnen(name: string, breite: number): Promise<string | null> {
    const ziel = vorschauDatei(name, breite);
    const laeuft = offen.get(ziel);
    if (laeuft) return laeuft;
    const neu = rechnen(name, breite).finally(() => {
      if (offen.get(ziel) === neu) offen.delete(ziel);
    });
    offen.set(ziel, neu);
    return neu;
  }

  const warteschlange: string[] = [];
  let abgearbeitet = true;
  async function naechste() {
    const name = warteschlange.shift();
    if (!name) {
      abgearbeitet = true;
      return;
    }
    await vorschauRechnen(name, KLEIN);
    plan.nach(PAUSE_MS, naechste);
  }
  function vorschauVorbereiten(name: string) {
    if (!bilddienst || !hatVorschau(name)) return;
    warteschlange.push(name);
    if (!abgearbeitet) return;
    abgearbeitet = false;
    plan.nach(ANLAUF_MS, naechste);
  }

  /**
   * Takes its turn too: a preview just being made may still show the old picture. Whoever asks from
   * now on waits for one that is made afterwards.
   */
  function vorschauEntfernen(name: string) {
    for (const breite of VORSCHAU_BREITEN) offen.delete(vorschauDatei(name, breite));
    const weg = anstellen(() =>
      Promise.allSettled(VORSCHAU_BREITEN.map((b) => rm(vorschauDatei(name, b), { force: true }))),
    ).finally(() => {
      if (raeumt.get(name) === weg) raeumt.delete(name);
    });
    raeumt.set(name, weg);
  }

  medien.get('/photos-klein/:name', fotos.ewkFotoSchutz, async (anfrage, antwort) => {
    const foto = fotos.datei(anfrage.params.name);
    if (!foto || !hatVorschau(foto)) {
      antwort.status(404).end();
      return;
    }
    const breite = Number(anfrage.query.b) >= 1000 ? GROSS : KLEIN;
    const bild = (await vorschauRechnen(basename(foto), breite)) ?? foto;
    antwort.set('Access-Control-Allow-Origin', '*');
    antwort.sendFile(basename(bild), { root: dirname(bild), maxAge: SIEBEN_TAGE });
  });

  aufnahme.anStation('vorschau', ({ name }) => vorschauVorbereiten(name));
  fotos.beiLoeschung(vorschauEntfernen);

  return { vorschauDatei, vorschauRechnen, vorschauVorbereiten, vorschauEntfernen };
}
