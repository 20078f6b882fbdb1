import { randomBytes } from 'node:crypto';
import type { Box } from '../box.ts';
import type { Station } from '../fotos/aufnahme.ts';
import type { Foto } from '../fotos/foto.ts';
import { ablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { istEntwickelt, istSichtbar, sichtbareVon } from './film.ts';
import type { Zustand } from './gemeinsam/kamera.ts';
import { codeAus, codeImNamen, grundform, istKurzname, neuerCode } from './kennungen.ts';
import { angabenNach, type Einwegkamera, kameraAus, OHNE_NAMEN, type Schuss } from './regeln.ts';

/**
 * The disposable cameras of this box. Records are changed in place, by these operations alone; what
 * does not reach the disk is taken back.
 */
export interface Kamerabestand {
  alle(): readonly Einwegkamera[];
  /** Refuses when there is none. */
  nachId(id: unknown): Einwegkamera;
  /** Takes a code as guests type it. */
  nachCode(code: unknown): Einwegkamera | undefined;
  anlegen(angaben: unknown): Promise<Einwegkamera>;
  entfernen(kamera: Einwegkamera): Promise<void>;
  einstellen(kamera: Einwegkamera, angaben: unknown): Promise<void>;
  /** Develops the film now and answers how many shots can be seen. */
  entwickeln(kamera: Einwegkamera): Promise<number>;
  /** Gives shots a state each, and answers how many had another one. */
  zustaendeSetzen(kamera: Einwegkamera, zustaende: ReadonlyMap<Schuss, Zustand>): Promise<number>;
  /** Approves all shots that wait, and answers their number. */
  freigeben(kamera: Einwegkamera): Promise<number>;
  /** Adds a shot whose file is safe. Ends once it is on the disk. */
  aufnehmen(kamera: Einwegkamera, schuss: Schuss): Promise<void>;
  /** Ends once all changes until now are on the disk. The last one may say how it is taken back. */
  sichern(zurueck?: () => void): Promise<void>;
  /** The photos of shots. What was deleted from the photo folder is left out. */
  fotosVon(schuesse: readonly Schuss[]): (Foto & Pick<Schuss, 'art'>)[];
}

const HOECHSTENS = 500;
/** Hundreds of guests shoot at the same moment; their changes share a write. */
const SAMMELN_MS = 300;
const ENTHUELLEN_MS = 20_000;
/** What a camera only has from some moment on. */
const OHNE_ZEITEN = { entwickeltAm: undefined, geschlossenAm: undefined };
/** So many messages to the walls, then others get their turn. */
const AUF_EINMAL = 25;

const QUELLE = 'einwegkamera';
/** What a shot has in common with every new photo. The rest of the house sees it once it is developed. */
const WEG: readonly Station[] = ['zeit', 'statistik', 'verzeichnis', 'feier', 'vorschau'];

export function kamerabestand({
  aufnahme,
  daten,
  fotos,
  hub,
  plan,
}: Pick<Box, 'aufnahme' | 'daten' | 'fotos' | 'hub' | 'plan'>): Kamerabestand {
  const datei = daten.pfad('config', 'einwegkameras.json');
  let kameras = daten.loadJson<unknown[]>(datei, []).flatMap((wert) => kameraAus(wert) ?? []);
  const lager = ablage(
    { daten, plan },
    {
      datei,
      inhalt: () => kameras,
      nachMs: SAMMELN_MS,
      gesichert: () => hub.broadcast({ type: 'einwegkameras', anzahl: kameras.length }),
    },
  );

  function sichern(zurueck?: () => void): Promise<void> {
    // What changes here shows or hides photos.
    fotos.fotoIndexVergessen();
    return lager.sichern(
      zurueck &&
        (() => {
          zurueck();
          fotos.fotoIndexVergessen();
        }),
    );
  }

  /** Whose shot a file is. Every photo that somebody asks for is looked up here. */
  const herkunft = new Map<string, readonly [Einwegkamera, Schuss]>();
  const nachCode = new Map<string, Einwegkamera>();
  const merken = (kamera: Einwegkamera, schuss: Schuss) =>
    herkunft.set(grundform(schuss.d), [kamera, schuss]);
  function kennen(kamera: Einwegkamera) {
    nachCode.set(kamera.code, kamera);
    for (const schuss of kamera.bilder) merken(kamera, schuss);
  }
  kameras.forEach(kennen);
  function einreihen(kamera: Einwegkamera, platz: number) {
    kameras = kameras.toSpliced(platz, 0, kamera);
    kennen(kamera);
  }
  function streichen(kamera: Einwegkamera) {
    kameras = kameras.filter((andere) => andere !== kamera);
    nachCode.delete(kamera.code);
    for (const { d } of kamera.bilder) herkunft.delete(grundform(d));
  }

  fotos.verdecken((name) => {
    const gesucht = grundform(name);
    const bekannt = herkunft.get(gesucht);
    if (bekannt) return !istSichtbar(...bekannt);
    // Just being written, or left behind when the power went: nobody has taken it in yet.
    return istKurzname(gesucht) || nachCode.has(codeImNamen(gesucht) ?? '');
  });

  const fotosVon: Kamerabestand['fotosVon'] = (schuesse) => {
    const alle = fotos.fotosNachNamen();
    return schuesse.flatMap(({ art, d }) => {
      const foto = alle.get(d);
      return foto ? { ...fotos.mitPlatz(foto), art } : [];
    });
  };

  function anDieWand(kamera: Einwegkamera, schuesse: readonly Schuss[]) {
    if (!kamera.wand || schuesse.length === 0) return;
    const noch = schuesse.slice(0, AUF_EINMAL).filter((schuss) => istSichtbar(kamera, schuss));
    // Saturday's film may develop while Sunday's party is on.
    for (const foto of fotosVon(noch).filter(fotos.fotoFeierFilter())) {
      hub.broadcast({ type: 'photo', photo: { ...foto, source: QUELLE } });
    }
    plan.nach(0, () => anDieWand(kamera, schuesse.slice(AUF_EINMAL)));
  }

  /**
   * Shots that everybody may see now, and could not before, fly to the walls; those that are hidden
   * again leave them.
   */
  function waendeNachfuehren(kamera: Einwegkamera, bisher: readonly Schuss[]) {
    const vorher = new Set(bisher);
    const nachher = sichtbareVon(kamera);
    anDieWand(
      kamera,
      nachher.filter((schuss) => !vorher.has(schuss)),
    );
    for (const schuss of nachher) vorher.delete(schuss);
    for (const { d } of vorher) hub.broadcast({ type: 'remove', name: d });
  }

  function aendern(kamera: Einwegkamera, schritt: () => void) {
    // What guests add meanwhile is no part of this change.
    const { bilder, gaeste: _, ...angaben } = { ...OHNE_ZEITEN, ...kamera };
    const zustaende = bilder.map((schuss) => [schuss, schuss.s] as const);
    const vorher = sichtbareVon(kamera);
    schritt();
    waendeNachfuehren(kamera, vorher);
    return sichern(() => {
      const nachher = sichtbareVon(kamera);
      Object.assign(kamera, angaben);
      for (const [schuss, zustand] of zustaende) schuss.s = zustand;
      waendeNachfuehren(kamera, nachher);
    });
  }

  async function zustaendeSetzen(kamera: Einwegkamera, zustaende: ReadonlyMap<Schuss, Zustand>) {
    const andere = [...zustaende].filter(([schuss, zustand]) => schuss.s !== zustand);
    if (andere.length === 0) return 0;
    await aendern(kamera, () => {
      for (const [schuss, zustand] of andere) schuss.s = zustand;
    });
    return andere.length;
  }

  let geschaut = Date.now();
  plan.alle(ENTHUELLEN_MS, () => {
    const zuletzt = geschaut;
    geschaut = Date.now();
    for (const kamera of kameras) {
      const { bilder } = kamera;
      // Of hundreds of cameras, most were developed long ago.
      if (istEntwickelt(kamera) && istEntwickelt(kamera, bilder, zuletzt)) continue;
      waendeNachfuehren(kamera, sichtbareVon(kamera, bilder, zuletzt));
    }
  });

  return {
    alle: () => kameras,
    nachId(id) {
      const kamera = kameras.find((k) => k.id === id);
      if (!kamera) throw new Ablehnung(404, 'Diese Kamera gibt es nicht');
      return kamera;
    },
    nachCode: (code) => nachCode.get(codeAus(code)),
    async anlegen(angaben) {
      const gewuenscht = angabenNach(angaben);
      if (!gewuenscht.name) throw new Ablehnung(400, 'Wie soll die Kamera heißen?');
      if (kameras.length >= HOECHSTENS)
        throw new Ablehnung(400, 'Mehr als 500 Kameras gehen nicht');
      let code = neuerCode();
      while (nachCode.has(code)) code = neuerCode();
      const kamera: Einwegkamera = {
        id: `ewk_${randomBytes(4).toString('hex')}`,
        code,
        ...gewuenscht,
        titelbild: '',
        entwickelt: false,
        angelegt: new Date().toISOString(),
        gaeste: {},
        bilder: [],
      };
      einreihen(kamera, 0);
      await sichern(() => streichen(kamera));
      return kamera;
    },
    entfernen(kamera) {
      const platz = kameras.indexOf(kamera);
      streichen(kamera);
      return sichern(() => einreihen(kamera, platz));
    },
    einstellen: (kamera, angaben) =>
      aendern(kamera, () => {
        Object.assign(kamera, angabenNach(angaben, kamera));
        kamera.name ||= OHNE_NAMEN;
        if (kamera.offen) delete kamera.geschlossenAm;
        else kamera.geschlossenAm ??= new Date().toISOString();
      }),
    async entwickeln(kamera) {
      await aendern(kamera, () => {
        kamera.entwickelt = true;
        kamera.entwickeltAm = new Date().toISOString();
      });
      return sichtbareVon(kamera).length;
    },
    zustaendeSetzen,
    freigeben(kamera) {
      const wartende = kamera.bilder.filter(({ s }) => s === 'warten');
      return zustaendeSetzen(kamera, new Map(wartende.map((schuss) => [schuss, 'ok'])));
    },
    async aufnehmen(kamera, schuss) {
      kamera.bilder.push(schuss);
      merken(kamera, schuss);
      await sichern(() => {
        kamera.bilder = kamera.bilder.filter((anderer) => anderer !== schuss);
        herkunft.delete(grundform(schuss.d));
      });
      const { d: name, t: gesendet } = schuss;
      // What is added to a developed film is from its party, whichever one runs now.
      const film = schuss.n && kamera.bilder.findLast(({ n }) => !n);
      const feier = (film && fotos.fotoFeierLesen().get(film.d)) ?? fotos.feierUm(gesendet);
      const neu = { name, source: QUELLE, zaehltAls: 'guest', feier, gesendet };
      await Promise.allSettled(aufnahme.fuehren(neu, WEG).offen);
      anDieWand(kamera, [schuss]);
    },
    sichern,
    fotosVon,
  };
}
