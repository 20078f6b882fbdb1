import { once } from 'node:events';
import { existsSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { Worker } from 'node:worker_threads';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { type Foto, istClip } from '../fotos/foto.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { stapel } from '../kern/zeitplan.ts';
import {
  type Bildinhalt,
  type Bildinhalte,
  KOEPFE_JE_FRAGE,
  type Kopf,
} from './gemeinsam/ausschnitt.ts';
import { KANTE, type Punkte } from './kopfnetz.ts';

/** What looks for heads, beside the server. */
const DATEI = 'kopfsucher.js';
const BREITE = 480;
/** First whoever sent the picture gets the answer, and the screens their preview. */
const ANLAUF_MS = 2000;
const SICHERN_MS = 5000;
/** A crop through the middle now is better than the right one after a minute. */
const GEDULD_MS = 3000;
const STELLEN = 1000;
/** The kinds that the booth lays into a template. */
const BLAETTER = ['photo', 'strip'];

const istKopf = (wert: unknown): wert is Kopf =>
  Array.isArray(wert) && wert.length === 5 && wert.every(Number.isFinite);

/** Tells pages where the heads in a picture are, so that no tile cuts a face. */
export function bildkoepfe({
  app,
  aufnahme,
  bilddienst,
  daten,
  fotos,
  plan,
  umgebung,
  vorschau,
}: Pick<
  Box,
  'app' | 'aufnahme' | 'bilddienst' | 'daten' | 'fotos' | 'plan' | 'umgebung' | 'vorschau'
>) {
  const ordner = daten.pfad('vorschau');
  mkdirSync(ordner, { recursive: true });
  const datei = join(ordner, 'koepfe.json');
  /** A picture may be replaced under its name. */
  const bekannte = new Map<string, Bildinhalt & { zeit: number }>();
  const blaetter = new Set<string>();
  for (const [name, wert] of Object.entries(alsSatz(daten.loadJson<unknown>(datei, {})))) {
    const { blatt, koepfe, zeit } = alsSatz(wert);
    if (!Array.isArray(koepfe) || !koepfe.every(istKopf)) continue;
    bekannte.set(name, { zeit: Number(zeit), koepfe, ...(blatt === true && { blatt }) });
    if (blatt === true) blaetter.add(name);
  }
  /** Those that could not be looked at hold for this run only: next time there may be more memory. */
  const gescheiterte = new Set<string>();
  const inhalt = () =>
    Object.fromEntries([...bekannte].filter(([name]) => !gescheiterte.has(name)));
  const { sichern } = ablage({ daten, plan }, { datei, inhalt, nachMs: SICHERN_MS });

  let sucher: Worker | undefined;
  function sucherHolen(): Worker {
    if (sucher) return sucher;
    const { mitgeliefert, programmOrdner } = umgebung;
    // A content package may bring the server alone.
    const ort = [programmOrdner, mitgeliefert ?? ''].find((o) => existsSync(join(o, DATEI)));
    const neuer = new Worker(join(ort ?? programmOrdner, DATEI), {
      workerData: join(ort ?? programmOrdner, 'public', 'faceapi', 'model'),
    });
    neuer.unref();
    // Whoever waits for an answer hears of it; for the next picture there is a new one.
    neuer.on('error', () => {});
    neuer.on('exit', () => {
      if (sucher === neuer) sucher = undefined;
    });
    sucher = neuer;
    return neuer;
  }

  async function koepfeIn(bild: Punkte): Promise<readonly Kopf[]> {
    const gefragt = sucherHolen();
    const weg = new AbortController();
    const abbrechen = () => weg.abort();
    gefragt.once('exit', abbrechen);
    try {
      const antwort = once(gefragt, 'message', { signal: weg.signal });
      gefragt.postMessage(bild);
      const [koepfe] = await antwort;
      return koepfe;
    } finally {
      gefragt.off('exit', abbrechen);
    }
  }

  /** A clip, or what cannot be read, has none: its tile shows what people fill in most pictures. */
  async function suchen(name: string): Promise<readonly Kopf[]> {
    if (!bilddienst || istClip(name)) return [];
    const klein = await vorschau.vorschauRechnen(name, BREITE);
    const bild = await bilddienst.punkte(klein ?? daten.pfad('photos', name), KANTE);
    const gefunden = await koepfeIn(bild);
    return gefunden.map(
      (kopf) => kopf.map((wert) => Math.round(wert * STELLEN) / STELLEN) as unknown as Kopf,
    );
  }

  const einzeln = stapel(() => 1);
  const laufende = new Map<string, Promise<void>>();
  const gefundene = ({ name, time }: Foto): Bildinhalt | undefined => {
    const { zeit, ...inhalt } = bekannte.get(name) ?? { zeit: 0, koepfe: [] };
    return zeit === time ? inhalt : undefined;
  };

  async function finden({ name, time: zeit }: Foto) {
    gescheiterte.delete(name);
    const koepfe = await einzeln(() => suchen(name)).catch((fehler) => {
      console.warn(`Köpfe nicht gesucht in ${name}: ${fehler}`);
      gescheiterte.add(name);
      return [];
    });
    if (fotos.datei(name)) {
      bekannte.set(name, { zeit, koepfe, ...(blaetter.has(name) && { blatt: true }) });
    }
    laufende.delete(name);
    void sichern();
  }

  function dazulernen(foto: Foto): Promise<void> | undefined {
    if (gefundene(foto)) return;
    const laufend = laufende.get(foto.name) ?? finden(foto);
    laufende.set(foto.name, laufend);
    return laufend;
  }

  app.get('/api/koepfe', async (anfrage, antwort: Response<Bildinhalte>) => {
    const namen = [anfrage.query.b ?? []].flat().slice(0, KOEPFE_JE_FRAGE).map(String);
    const da = fotos.fotosNachNamen();
    const gezeigte = namen.flatMap((name) => (fotos.istVerdeckt(name) ? [] : (da.get(name) ?? [])));
    const alle = Promise.all(gezeigte.map(dazulernen));
    await Promise.race([alle, pause(GEDULD_MS, undefined, { ref: false })]);
    const funde = gezeigte.map((foto) => [foto.name, gefundene(foto)] as const);
    antwort.json(Object.fromEntries(funde));
  });

  aufnahme.anStation('vorschau', ({ foto, source, zaehltAls }) => {
    if (source === 'booth' && BLAETTER.includes(zaehltAls)) blaetter.add(foto.name);
    plan.nach(ANLAUF_MS, () => dazulernen(foto));
  });
  fotos.beiLoeschung(
    (name) => {
      blaetter.delete(name);
      if (bekannte.delete(name)) void sichern();
    },
    async () => [...bekannte.keys()],
  );
}
