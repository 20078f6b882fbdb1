import { randomBytes } from 'node:crypto';
import { mkdir, readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { Box } from '../box.ts';
import { kuerzen } from '../gemeinsam/pruefen.ts';
import { type Bilddatei, type Bildtext, dateiAus } from '../kern/bildtext.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import type { Portraetstand } from './gemeinsam/portraet.ts';
import type { Platz } from './kontingent.ts';
import { Absage, istBild, type Malerei, NichtErreichbar } from './malerei.ts';

/** What a guest has ordered: a photo, and what the service is to make of it. */
export interface Wunsch {
  image: Bildtext;
  stil: string;
  prompt: string;
  platz: Portraetstand['platz'];
}

export interface Auftrag {
  readonly id: string;
  readonly stil: string;
  readonly start: number;
  readonly platz: Portraetstand['platz'];
  stand: Portraetstand['stand'];
  /** The same for the same photo in the same style. */
  readonly merkmal: string;
  /** Somebody has asked for it, so its number did reach who had ordered it. */
  bekannt?: boolean;
  datei?: string;
  mime?: string;
  fertig?: number;
  fehler?: string;
  offline?: boolean;
}

/** Portraits that are painted while the guest goes on. They stay for a day. */
export interface Auftraege {
  von(id: string): Auftrag | undefined;
  /**
   * Begins one; `belegen` takes its place in the party's limit. Who orders the very same while it is
   * being painted, or because the answer to the first try got lost, is led to that one.
   */
  annehmen(wunsch: Wunsch, belegen: () => Platz): Auftrag;
  /** Where their pictures lie. */
  readonly ordner: string;
}

const STUNDE_MS = 60 * 60_000;
const BLEIBT_MS = 24 * STUNDE_MS;
const FEHLER_HOECHSTENS = 120;
const ERGEBNIS = /^ki_[0-9a-f]{24}\.(jpg|png|webp)$/;
const KOPF = /^data:image\/(jpeg|png|webp);base64,(?=.)/;

const KEIN_BILD = 'KI-Dienst lieferte kein Bild';
const OFFLINE = 'Der KI-Dienst ist gerade nicht erreichbar.';

function bildAus(bild: Bildtext): Bilddatei {
  const datei = dateiAus(bild, KOPF);
  if (!datei) throw new Error('KI-Dienst lieferte ein unbekanntes Bildformat');
  return datei;
}

export function auftraege(
  { daten, plan }: Pick<Box, 'daten' | 'plan'>,
  dienst: Malerei,
  beendet: (auftrag: Auftrag) => void,
): Auftraege {
  const ordner = daten.pfad('ki-auftraege');
  const alle = new Map<string, Auftrag>();

  async function malen({ image, prompt }: Wunsch) {
    const bild = await dienst.malen(image, prompt).catch((grund) => {
      if (grund instanceof NichtErreichbar) dienst.merken(false);
      const absage = grund instanceof Absage && `KI-Dienst antwortete mit ${grund.status}`;
      throw new Error(absage || KEIN_BILD);
    });
    if (!istBild(bild)) throw new Error(KEIN_BILD);
    dienst.merken(true);
    return bildAus(bild);
  }

  async function ablegen(id: string, { art, bytes }: Bilddatei) {
    const datei = `${id}.${art === 'jpeg' ? 'jpg' : art}`;
    try {
      await mkdir(ordner, { recursive: true });
      await dateiSchreiben(join(ordner, datei), bytes());
    } catch (grund) {
      console.error(`KI-Porträt nicht gespeichert: ${(grund as Error).message}`);
      throw new Error('Das KI-Porträt ließ sich nicht speichern.');
    }
    return { datei, mime: `image/${art}` };
  }

  async function ausfuehren(auftrag: Auftrag, wunsch: Wunsch, platz: Platz) {
    try {
      const bild = await ablegen(auftrag.id, await malen(wunsch));
      Object.assign(auftrag, { ...bild, stand: 'fertig', fertig: Date.now() });
      platz.verbrauchen();
    } catch (grund) {
      const offline = dienst.erreichbar === false;
      const fehler = offline ? OFFLINE : kuerzen((grund as Error).message, FEHLER_HOECHSTENS);
      Object.assign(auftrag, { stand: 'fehler', offline, fehler });
    } finally {
      platz.freigeben();
    }
    beendet(auftrag);
  }

  async function aufraeumen() {
    const bis = Date.now() - BLEIBT_MS;
    for (const [id, { start }] of alle) if (start < bis) alle.delete(id);
    const namen = await readdir(ordner).catch(() => []);
    for (const datei of namen.filter((name) => ERGEBNIS.test(name)).map((n) => join(ordner, n))) {
      const da = await stat(datei).catch(() => null);
      if (da && da.mtimeMs < bis) await rm(datei, { force: true });
    }
  }
  plan.alle(STUNDE_MS, aufraeumen);

  return {
    ordner,
    von: (id) => alle.get(id),
    annehmen(wunsch, belegen) {
      const { image, platz: foto, prompt, stil } = wunsch;
      const merkmal = [image.merkmal, stil, prompt].join('\n');
      const schon = [...alle.values()].find(
        (a) =>
          a.merkmal === merkmal && (a.stand === 'laeuft' || (a.stand === 'fertig' && !a.bekannt)),
      );
      if (schon) return schon;
      const platz = belegen();
      const id = `ki_${randomBytes(12).toString('hex')}`;
      const auftrag: Auftrag = {
        id,
        stil,
        platz: foto,
        merkmal,
        start: Date.now(),
        stand: 'laeuft',
      };
      alle.set(id, auftrag);
      ausfuehren(auftrag, wunsch, platz);
      return auftrag;
    },
  };
}
