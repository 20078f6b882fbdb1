import type { Response } from 'express';
import type { Box } from '../../box.ts';
import { alsSatz } from '../../gemeinsam/pruefen.ts';
import { ablage } from '../../kern/ablage.ts';
import { Ablehnung } from '../../kern/ablehnung.ts';
import type { Hashtagantwort, Hashtagstand } from '../gemeinsam/antworten.ts';
import type { Netz } from './abruf.ts';
import { type Bild, beitraegeHolen, bildLaden, type HashtagBeitrag } from './quellen.ts';

/** A post that waits until the operator lets it in. */
interface Wartebeitrag extends Omit<HashtagBeitrag, 'bildUrl'> {
  mime: Bild['mime'];
  /** The picture in Base64. */
  daten: string;
}

interface Stand {
  /** Ids of all posts that were taken in, whatever became of them. */
  gesehen: string[];
  /** Oldest first. */
  warten: Wartebeitrag[];
}

const ERST_MS = 20_000;
const MINDESTENS_S = 60;
const STUNDE_MS = 3_600_000;
const BEITRAEGE_HOECHSTENS = 40;
const BILD_HOECHSTENS = 12 * 1024 * 1024;
const GESEHEN = { hoechstens: 800, bleiben: 400 };
const WARTEN_HOECHSTENS = 60;
/** Of text; a store that outgrows what one text can hold could never be saved again. */
const WARTEN_ZEICHEN = 200 * 1024 * 1024;

/** The last posts, as many as may wait together. */
function letzte(warten: readonly Wartebeitrag[]): Wartebeitrag[] {
  let zeichen = 0;
  const passt = ({ daten }: Wartebeitrag) => {
    zeichen += daten.length;
    return zeichen <= WARTEN_ZEICHEN;
  };
  return warten.slice(-WARTEN_HOECHSTENS).reverse().filter(passt).reverse();
}

/**
 * Guests post pictures under the party's hashtag. The box fetches them, shows them to the operator
 * and, once they are let in, treats them like its own and prints them.
 */
export function hashtag({
  app,
  aufnahme,
  daten,
  drucker,
  fehler,
  hub,
  plan,
  settings,
  sobaldOffen,
  takt,
  zentrale,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'aufnahme'
  | 'daten'
  | 'drucker'
  | 'fehler'
  | 'hub'
  | 'plan'
  | 'settings'
  | 'sobaldOffen'
  | 'takt'
  | 'zentrale'
  | 'zugang'
>) {
  const datei = daten.pfad('config', 'hashtag.json');
  const gelesen = daten.loadJson<Partial<Stand>>(datei, {});
  const stand: Stand = {
    gesehen: Array.isArray(gelesen.gesehen) ? gelesen.gesehen : [],
    warten: Array.isArray(gelesen.warten) ? gelesen.warten : [],
  };
  const { sichern } = ablage({ daten, plan }, { datei, inhalt: () => stand });

  /** A source that answers oddly once is asked again at the next look. */
  const netz: Netz = (ziel, optionen) => takt.fetch(ziel, optionen, true);

  let hashtagFehler = '';
  let stunde = { seit: performance.now(), zahl: 0 };
  let laeuft = false;

  const melden = () => hub.broadcast({ type: 'hashtag', warten: stand.warten.length });
  const wartend = (id: unknown) => stand.warten.find((beitrag) => beitrag.id === id);
  function streichen(id: unknown): number {
    const vorher = stand.warten.length;
    stand.warten = stand.warten.filter((beitrag) => beitrag.id !== id);
    return vorher - stand.warten.length;
  }

  async function drucken(name: string) {
    const { printer } = settings;
    if (!settings.hashtag.autoDruck || !printer || !drucker.bereit()) return;
    const bild = daten.pfad('photos', name);
    try {
      await drucker.einreihen(() => drucker.printImageFile(bild, printer));
    } catch (grund) {
      fehler.fehlerMerken(`Hashtag-Druck: ${(grund as Error).message}`);
    }
  }

  /** Answers the name of the new photo; its print may take its time. */
  async function hashtagFreigeben({ mime, daten: bild }: Wartebeitrag): Promise<string> {
    const bytes = Buffer.from(bild, 'base64');
    const { name } = await aufnahme.bildAufnehmen(mime, bytes, 'hashtag', 'hashtag');
    drucken(name);
    return name;
  }

  async function aufnehmen({ bildUrl, ...beitrag }: HashtagBeitrag) {
    stand.gesehen.push(beitrag.id);
    let bild: Bild;
    try {
      bild = await bildLaden(netz, bildUrl, BILD_HOECHSTENS);
    } catch (grund) {
      console.log('Hashtag-Bild übersprungen:', (grund as Error).message);
      return;
    }
    stunde.zahl++;
    const neu = { ...beitrag, mime: bild.mime, daten: bild.puffer.toString('base64') };
    if (settings.hashtag.moderation) {
      stand.warten.push(neu);
      melden();
    } else {
      await hashtagFreigeben(neu);
    }
  }

  async function merken() {
    if (stand.gesehen.length > GESEHEN.hoechstens) {
      stand.gesehen = stand.gesehen.slice(-GESEHEN.bleiben);
    }
    stand.warten = letzte(stand.warten);
    await sichern();
  }

  async function neueAufnehmen(beitraege: readonly HashtagBeitrag[]) {
    if (performance.now() - stunde.seit > STUNDE_MS) stunde = { seit: performance.now(), zahl: 0 };
    const zuletzt = stand.gesehen.at(-1);
    try {
      for (const beitrag of beitraege.slice(0, BEITRAEGE_HOECHSTENS)) {
        // What finds no room in this hour stays unseen, and comes with a later one.
        if (stunde.zahl >= settings.hashtag.maxProStunde) break;
        if (!stand.gesehen.includes(beitrag.id)) await aufnehmen(beitrag);
      }
    } finally {
      // Also after a failure: a restart must not print once more what came in before it.
      if (stand.gesehen.at(-1) !== zuletzt) await merken();
    }
  }

  async function hashtagHolen() {
    if (!settings.hashtag.enabled || !settings.hashtag.tag || laeuft) return;
    laeuft = true;
    try {
      const beitraege = await beitraegeHolen(netz, settings.hashtag);
      hashtagFehler = '';
      await neueAufnehmen(beitraege);
    } catch (grund) {
      hashtagFehler = (grund as Error).message.slice(0, 200);
      console.log('Hashtag-Abruf fehlgeschlagen:', hashtagFehler);
    } finally {
      laeuft = false;
    }
  }
  sobaldOffen(() => {
    const periode = Math.max(MINDESTENS_S, settings.hashtag.intervallSek) * 1000;
    plan.alle(periode, hashtagHolen, { erst: ERST_MS });
  });

  zentrale.zustand('hashtagWarten', () => (settings.hashtag.enabled ? stand.warten.length : 0));

  app.get('/api/hashtag', zugang.requireKey, (_, antwort: Response<Hashtagstand>) => {
    antwort.json({
      aktiv: settings.hashtag.enabled,
      fehler: hashtagFehler,
      proStunde: stunde.zahl,
      warten: stand.warten.map(({ id, autor, text, quelle, zeit }) => ({
        id,
        autor,
        text,
        quelle,
        zeit,
      })),
    });
  });

  app.get('/api/hashtag/bild', zugang.requireKey, (anfrage, antwort) => {
    const beitrag = wartend(anfrage.query.id);
    if (!beitrag) antwort.status(404).end();
    else antwort.type(beitrag.mime).send(Buffer.from(beitrag.daten, 'base64'));
  });

  /** Being let in right now: a second tap must not print the picture twice. */
  const unterwegs = new Map<Wartebeitrag, Promise<string>>();
  app.post('/api/hashtag/freigeben', zugang.requireKey, async (anfrage, antwort) => {
    const { id } = alsSatz(anfrage.body);
    const beitrag = wartend(id);
    if (!beitrag) throw new Ablehnung(404, 'Nicht in der Liste', { ok: false });
    const freigabe = unterwegs.get(beitrag) ?? hashtagFreigeben(beitrag);
    unterwegs.set(beitrag, freigabe);
    try {
      const name = await freigabe;
      if (streichen(id) > 0) melden();
      // The picture is among the photos, so a failure here is no reason to let it in again.
      await sichern().catch(() => {});
      antwort.json({ ok: true, name });
    } finally {
      unterwegs.delete(beitrag);
    }
  });

  app.post('/api/hashtag/verwerfen', zugang.requireKey, async (anfrage, antwort) => {
    const platz = stand.warten.findIndex(({ id }) => id === alsSatz(anfrage.body).id);
    const beitrag = stand.warten[platz];
    if (beitrag) {
      stand.warten = stand.warten.toSpliced(platz, 1);
      melden();
      await sichern(() => {
        stand.warten = stand.warten.toSpliced(platz, 0, beitrag);
        melden();
      });
    }
    antwort.json({ ok: true, entfernt: beitrag ? 1 : 0 });
  });

  app.post(
    '/api/hashtag/pruefen',
    zugang.requireKey,
    async (_, antwort: Response<Hashtagantwort>) => {
      await hashtagHolen();
      antwort.json({ ok: !hashtagFehler, fehler: hashtagFehler, warten: stand.warten.length });
    },
  );
}
