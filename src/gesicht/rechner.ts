import { randomBytes } from 'node:crypto';
import { existsSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import type { Box } from '../box.ts';
import { istClip } from '../fotos/foto.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { alsSatz, alsText, letzterTeil } from '../gemeinsam/pruefen.ts';
import type { Fensteroeffner, Rechenfenster } from '../kern/prozess.ts';
import { gleich } from '../kern/zugang.ts';
import { imChromium } from './fenster.ts';
import { GESICHTER_HOECHSTENS, istMerkmal, type Merkmal } from './gemeinsam/merkmal.ts';

/** All faces of one picture, and the network that described them. */
export interface Gesichter {
  modell: string;
  gesichter: readonly Merkmal[];
}

/**
 * Describes the faces of the box's own pictures, in a hidden page with the very script of the guests'
 * phones. It works beside the party and stops while a guest is in a round.
 */
export interface Gesichtsrechner {
  verfuegbar(): boolean;
  /** The faces of a few pictures; one that cannot be read is missing in the answer. */
  merkmale(namen: readonly string[]): Promise<ReadonlyMap<string, Gesichter>>;
  /** The desktop shell tells how it opens a hidden window on an address of this box. */
  fensterAus(oeffner: Fensteroeffner): void;
  /** Runs now, or once the shell has told. */
  sobaldVerfuegbar(aufgabe: () => void): void;
}

/** So many pictures go into the window at a time. */
export const JE_RUNDE = 12;
const ZEIT_JE_BILD_MS = 20_000;
const RECHNER_LEERLAUF_MS = 180_000;
const SCHLUESSEL_BYTES = 24;
const BREITE = 1200;
const NACHSEHEN_MS = 250;

/** Screens of the booth on which no guest is in a round. */
const RUHENDE = ['', 'attract', 'gallery', 'pausen', 'sperr'];

function gelesen(ergebnis: unknown, namen: readonly string[]): Map<string, Gesichter> {
  const { gesichter, modell } = alsSatz(ergebnis);
  return new Map(
    namen.flatMap((name) => {
      const liste = alsSatz(gesichter)[name];
      if (!Array.isArray(liste)) return [];
      const gueltige = liste.filter(istMerkmal).slice(0, GESICHTER_HOECHSTENS);
      return [[name, { modell: alsText(modell), gesichter: gueltige }]];
    }),
  );
}

export function gesichtsrechner({
  app,
  fotos,
  hub,
  plan,
  umgebung,
  vorschau,
  zugang,
}: Pick<
  Box,
  'app' | 'fotos' | 'hub' | 'plan' | 'umgebung' | 'vorschau' | 'zugang'
>): Gesichtsrechner {
  const schluessel = randomBytes(SCHLUESSEL_BYTES).toString('base64url');
  let oeffner = umgebung.gesichtsrechner === 'chromium' ? imChromium : undefined;
  const wartende: (() => void)[] = [];
  let fenster: Rechenfenster | undefined;
  let leerlauf: NodeJS.Timeout | undefined;
  const derReiheNach = nacheinander();

  const inRunde = () => !RUHENDE.includes(hub.boothPuls?.schirm ?? '');

  function schliessen() {
    clearTimeout(leerlauf);
    fenster?.schliessen();
    fenster = undefined;
  }
  plan.beimEnde(schliessen);

  // The window asks for one picture after the other: holding one back holds up all of its work.
  app.get('/api/gesicht-rechner/bild/:name', async (anfrage, antwort) => {
    const name = letzterTeil(anfrage.params.name);
    const darf = zugang.isLocal(anfrage) && gleich(alsText(anfrage.query.k), schluessel);
    const datei = darf && !istClip(name) && fotos.datei(name);
    if (!datei) {
      antwort.status(404).end();
      return;
    }
    while (inRunde() && !antwort.destroyed) await pause(NACHSEHEN_MS, undefined, { ref: false });
    const kleine = vorschau.vorschauDatei(name, BREITE);
    const gesendet = existsSync(kleine) ? kleine : datei;
    antwort.sendFile(basename(gesendet), { root: dirname(gesendet), cacheControl: false });
  });

  /** The result of some work in the window; the time that it has stands still during a round. */
  function fristgerecht<T>(arbeit: Promise<T>, ms: number): Promise<T> {
    return new Promise((fertig, scheitern) => {
      let rest = ms;
      const uhr = setInterval(() => {
        if (!inRunde()) rest -= NACHSEHEN_MS;
        if (rest <= 0) scheitern(new Error('Zeit abgelaufen'));
      }, NACHSEHEN_MS).unref();
      arbeit.then(fertig, scheitern).finally(() => clearInterval(uhr));
    });
  }

  async function rechnen(namen: readonly string[]) {
    if (!oeffner) throw new Error('rechner-fehlt');
    clearTimeout(leerlauf);
    try {
      if (!fenster?.offen()) {
        fenster = await oeffner(`http://127.0.0.1:${umgebung.port}/gesicht-rechner.html`);
      }
      const ausdruck = `vlRechne(${JSON.stringify(namen)}, ${JSON.stringify(schluessel)})`;
      const ergebnis = fristgerecht(fenster.auswerten(ausdruck), ZEIT_JE_BILD_MS * namen.length);
      return gelesen(await ergebnis, namen);
    } catch (fehler) {
      schliessen();
      throw fehler;
    } finally {
      clearTimeout(leerlauf);
      leerlauf = setTimeout(schliessen, RECHNER_LEERLAUF_MS).unref();
    }
  }

  return {
    verfuegbar: () => oeffner !== undefined,
    merkmale: (namen) => derReiheNach(() => rechnen(namen)),
    fensterAus(neuer) {
      oeffner = neuer;
      for (const aufgabe of wartende.splice(0)) aufgabe();
    },
    sobaldVerfuegbar(aufgabe) {
      if (oeffner) aufgabe();
      else wartende.push(aufgabe);
    },
  };
}
