import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { alsSatz, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';

/** Travels back to the central service, so that the sender sees what really happened. */
export interface Auftragsquittung {
  id?: unknown;
  ok: boolean;
  text: string;
}

/** The text of the receipt; a record is something that was only read. */
type Ergebnis = string | Satz;
type Werk<T> = (daten: T) => Ergebnis | Promise<Ergebnis>;

/** What the central service can let this box do. */
export interface Fernauftraege {
  /**
   * Adds a job: its name, what it takes of the data that come with it, and what it does. Whoever
   * refuses throws, and leaves everything as it was. The next job waits for this one, so what takes
   * long only begins here.
   */
  anmelden<T>(art: string, nimmt: (daten: Satz) => T, tut: Werk<T>): void;
  /** Adds a job for the publisher's support, which the operator can lock out. */
  fuerSupport<T>(art: string, nimmt: (daten: Satz) => T, tut: Werk<T>): void;
  /** Runs a job of the central service; one that has run before is only acknowledged again. */
  auftragAbarbeiten(auftrag: unknown): Promise<Auftragsquittung>;
}

const GEMERKT_HOECHSTENS = 200;
/** The central service keeps no longer receipts, and refuses whatever comes along with a huge one. */
const QUITTUNG_ZEICHEN = 300_000;
const UNTERBROCHEN =
  'Die Box hat währenddessen neu gestartet. Bitte nachsehen, ob der Auftrag gewirkt hat.';

/** For jobs that do several things: `was` says which, and by itself it asks how things stand. */
export const nachWas =
  (werke: Record<string, Werk<Satz>>, unbekannt: string, vorgabe = 'stand'): Werk<Satz> =>
  (daten) => {
    const was = String(daten.was || vorgabe);
    const werk = Object.hasOwn(werke, was) ? werke[was] : undefined;
    if (!werk) throw new Ablehnung(400, unbekannt);
    return werk(daten);
  };

export function fernauftraege({
  app,
  daten,
  plan,
  zentralstand,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'plan' | 'zentralstand' | 'zugang'>): Fernauftraege {
  const werke = new Map<string, Werk<Satz>>();
  const anmelden: Fernauftraege['anmelden'] = (art, nimmt, tut) =>
    void werke.set(art, (angaben) => tut(nimmt(angaben)));

  /**
   * The service hands a job out again until it has the receipt, also after a restart that was the
   * job itself. So what has begun is known, and on the disk before it begins.
   */
  const datei = daten.pfad('config', 'fernauftraege.json');
  const gelesen = daten.loadJson<Auftragsquittung[]>(datei, []);
  const fest = new Map(
    (Array.isArray(gelesen) ? gelesen : []).filter(istSatz).map((q) => [q.id, q]),
  );
  const { sichern } = ablage({ daten, plan }, { datei, inhalt: () => [...fest.values()] });
  const quittungen = new Map<unknown, Promise<Auftragsquittung>>(
    [...fest].map(([id, quittung]) => [id, Promise.resolve(quittung)]),
  );

  function merken<T>(liste: Map<unknown, T>, id: unknown, eintrag: T) {
    liste.set(id, eintrag);
    for (const alt of [...liste.keys()].slice(0, -GEMERKT_HOECHSTENS)) liste.delete(alt);
  }

  async function ausfuehren(art: string, angaben: unknown): Promise<Ergebnis> {
    const werk = werke.get(art);
    if (!werk) throw new Ablehnung(400, `Unbekannter Auftrag: ${art}`);
    return werk(alsSatz(angaben));
  }
  const alsText = (ergebnis: Ergebnis) =>
    typeof ergebnis === 'string'
      ? ergebnis
      : JSON.stringify({ gelesen: new Date().toISOString(), ...ergebnis });

  async function versuchen(art: string, angaben: unknown) {
    try {
      const ergebnis = await ausfuehren(art, angaben);
      const text = alsText(ergebnis);
      if (text.length > QUITTUNG_ZEICHEN) {
        throw new Ablehnung(413, 'Die Antwort der Box ist zu lang für die Zentrale');
      }
      console.log('Auftrag der Zentrale ausgeführt:', art, '–', text.slice(0, 200));
      return { quittung: { ok: true, text }, liest: typeof ergebnis !== 'string' };
    } catch (fehler) {
      const text = (fehler as Error).message;
      console.log('Auftrag der Zentrale fehlgeschlagen:', art, '–', text);
      return { quittung: { ok: false, text }, liest: false };
    }
  }

  async function einmal(id: unknown, art: string, angaben: unknown): Promise<Auftragsquittung> {
    merken(fest, id, { id, ok: false, text: UNTERBROCHEN });
    try {
      await sichern(() => void fest.delete(id));
    } catch (fehler) {
      return { id, ok: false, text: (fehler as Error).message };
    }
    const { quittung, liest } = await versuchen(art, angaben);
    // What was read may be long, and reading it again does no harm.
    if (liest) for (const liste of [fest, quittungen]) liste.delete(id);
    else fest.set(id, { id, ...quittung });
    await sichern().catch(() => {});
    return { id, ...quittung };
  }
  const anstellen = nacheinander();

  app.post('/api/fern/auftrag', zugang.requireKey, grossesJson, async (anfrage, antwort) => {
    const { art, daten: angaben } = alsSatz(anfrage.body);
    try {
      antwort.json({ ok: true, text: alsText(await ausfuehren(String(art ?? ''), angaben)) });
    } catch (fehler) {
      antwort.status(400).json({ ok: false, fehler: (fehler as Error).message });
    }
  });

  return {
    anmelden,
    fuerSupport: (art, nimmt, tut) =>
      anmelden(art, nimmt, (angaben) => {
        if (!zentralstand.fernwartungErlaubt()) {
          throw new Ablehnung(403, 'Fernwartung ist an dieser Box abgeschaltet');
        }
        return tut(angaben);
      }),
    async auftragAbarbeiten(auftrag) {
      const { id, art, daten: angaben } = alsSatz(auftrag);
      const name = String(art ?? '');
      if (id === undefined || id === null) {
        return (await anstellen(() => versuchen(name, angaben))).quittung;
      }
      const bekannt = quittungen.get(id);
      if (bekannt) return bekannt;
      const quittung = anstellen(() => einmal(id, name, angaben));
      merken(quittungen, id, quittung);
      return quittung;
    },
  };
}
