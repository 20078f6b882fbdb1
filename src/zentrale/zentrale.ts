import { hostname } from 'node:os';
import type { Box } from '../box.ts';
import type { Event } from '../einstellungen/einstellungen.ts';
import { alsSatz, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { neuer } from '../huelle/aktualisierung.ts';
import type { Auftragsquittung } from './fernauftraege.ts';
import { Absage } from './leitung.ts';
import { type Meldebedarf, meldungVon } from './meldung.ts';

export type Meldegrund = 'start' | 'plan' | 'foto' | 'warnung' | 'event-umschalten';

/**
 * The conversation with the central service. The box stands behind the operator's router and cannot
 * be called, so it calls: with a report of its state now and then, and with a short pulse all the
 * time. The answers say which event runs, and bring the jobs.
 */
export interface Zentrale {
  /** Asks for a report; at most once a minute, except at the start. Never rejects. */
  meldeAnZentrale(grund?: Meldegrund): Promise<void>;
  /** Sends a pulse, unless one is under way or the service asked for quiet. Never rejects. */
  pulsAnZentrale(): Promise<void>;
  /** Adds what a feature knows to the state that each report tells. */
  zustand(feld: string, wert: () => unknown): void;
}

const MELDUNG_MS = 15 * 60_000;
const MELDUNG_ABSTAND_MS = 60_000;
const NACHPULS_MS = 250;
const BREMSE_S = { erste: 60, hoechstens: 900, gewuenscht: 3600 };

type Noetig =
  | 'aktualisierung'
  | 'aufnahme'
  | 'einstellungen'
  | 'fernauftraege'
  | 'leitung'
  | 'plan'
  | 'projekte'
  | 'regelwerk'
  | 'settings'
  | 'sobaldOffen'
  | 'stoerungen'
  | 'support'
  | 'takt'
  | 'umgebung'
  | 'zentralstand';

export function zentrale(box: Pick<Box, Noetig | Meldebedarf>): Zentrale {
  const { aktualisierung, aufnahme, einstellungen, fernauftraege, leitung, plan, projekte } = box;
  const { settings, sobaldOffen, stoerungen, support, takt, umgebung } = box;
  const { puls, zentraleBasis } = box.zentralstand;
  const meldung = meldungVon(box);
  const name = hostname();
  let quittungen: readonly Auftragsquittung[] = [];
  let letzteMeldung = Number.NEGATIVE_INFINITY;
  /** The newer version that the service told last. It is looked up once, not with every pulse. */
  let gemeldeteFassung = '';

  /** Takes the due receipts along; they come back when the service did not get them. */
  async function mitQuittungen(
    senden: (erledigt: readonly Auftragsquittung[]) => Promise<unknown>,
  ) {
    const erledigt = quittungen;
    quittungen = [];
    try {
      return alsSatz(await senden(erledigt));
    } catch (grund) {
      quittungen = [...erledigt, ...quittungen];
      throw grund;
    }
  }

  /** What the answer wants of the box; ends when all of it is done, with the receipts in the queue. */
  async function befolgen(antwort: Satz): Promise<boolean> {
    if (Object.hasOwn(antwort, 'event')) {
      einstellungen.eventUebernehmen(projekte.mitZentrale(antwort.event) as Event);
    }
    const auftraege = Array.isArray(antwort.auftraege) ? antwort.auftraege : [];
    for (const auftrag of auftraege) {
      const quittung = await fernauftraege.auftragAbarbeiten(auftrag);
      quittungen = [...quittungen, quittung];
    }
    return auftraege.length > 0;
  }

  const sendeMeldung = async (zusatz: object) =>
    leitung.fragen(settings.melden.url, { koerper: { ...(await meldung.inhalt()), ...zusatz } });

  async function melden(grund: Meldegrund) {
    const jetzt = performance.now();
    if (grund !== 'start' && jetzt - letzteMeldung < MELDUNG_ABSTAND_MS) return;
    letzteMeldung = jetzt;
    let was = 'Meldung';
    try {
      const antwort = await mitQuittungen((erledigt) =>
        sendeMeldung(erledigt.length > 0 ? { erledigt } : {}),
      );
      // Whoever sent a job sees its result now, and not with the next report.
      was = 'Quittung';
      if (await befolgen(antwort)) await mitQuittungen((erledigt) => sendeMeldung({ erledigt }));
    } catch (grund) {
      console.log(`${was} an Zentrale fehlgeschlagen:`, (grund as Error).message);
    }
  }

  /** Why the service does not want this box, for its operator. */
  function ablehnungsgrund({ grund }: Absage): string {
    if (!grund) return 'Die Zentrale hat den Schlüssel abgelehnt.';
    return /[.!?]$/.test(grund) ? grund : `${grund}.`;
  }

  function pulsAbgelehnt(absage: Absage) {
    const { status, warteS } = absage;
    if (absage.endgueltig) puls.grund = ablehnungsgrund(absage);
    if (status !== 429 && status !== 503) return;
    puls.gebremst = Math.min(puls.gebremst * 2 || BREMSE_S.erste, BREMSE_S.hoechstens);
    const ruheS = Math.min(warteS, BREMSE_S.gewuenscht) || puls.gebremst;
    puls.ruhtBis = performance.now() + ruheS * 1000;
    console.log(`Zentrale bremst (HTTP ${status}): Puls ruht ${ruheS} s.`);
  }

  function fassungAnsehen({ version }: Satz) {
    const neue = String(version ?? '');
    const bekannt = [gemeldeteFassung, aktualisierung.neueVersion?.version].includes(neue);
    if (bekannt || !neuer(neue, umgebung.appVersion)) return;
    gemeldeteFassung = neue;
    console.log(`Zentrale meldet Fassung ${neue} — nachsehen.`);
    aktualisierung.updatePruefen();
  }

  async function pulsSenden() {
    const antwort = await mitQuittungen(async (erledigt) => {
      const koerper = {
        key: leitung.schluessel(),
        box: { name },
        erledigt,
        uhr: Date.now(),
        zone: Intl.DateTimeFormat().resolvedOptions().timeZone ?? '',
        projekte: projekte.meldung(),
        fehler: support.pulsTeil(),
      };
      const gelesen = await leitung.fragen(`${zentraleBasis()}/api/box/puls`, { koerper });
      if (!istSatz(gelesen)) throw new Error('Antwort unlesbar');
      return gelesen;
    });
    Object.assign(puls, { gebremst: 0, grund: '', zeit: Date.now() });
    support.pulsQuittiert(antwort);
    fassungAnsehen(alsSatz(antwort.fassung));
    const auftraege = Array.isArray(antwort.auftraege) && antwort.auftraege.length > 0;
    if (auftraege || antwort.eilig === true) takt.eilig();
    await befolgen(antwort);
  }

  async function pulsAnZentrale() {
    const still = !(Number(settings.melden.puls) > 0) || performance.now() < puls.ruhtBis;
    if (puls.laeuft || still || !leitung.verbunden()) return;
    puls.laeuft = true;
    try {
      await pulsSenden();
      if (quittungen.length > 0) plan.nach(NACHPULS_MS, pulsAnZentrale);
    } catch (grund) {
      // No network is nothing to write home about, thousands of times a day.
      if (grund instanceof Absage) pulsAbgelehnt(grund);
    } finally {
      puls.laeuft = false;
    }
  }

  async function meldeAnZentrale(grund: Meldegrund = 'plan') {
    if (leitung.verbunden()) await melden(grund);
  }

  // Whoever types another key learns at once whether it holds.
  box.regelwerk.folge('melden', ({ key }, bisher) => {
    if (key === bisher.key) return;
    puls.grund = '';
    plan.nach(0, pulsAnZentrale);
  });

  let naechsterPuls = 0;
  function pulsTakt() {
    if (performance.now() < naechsterPuls) return;
    const abstand = takt.pulsAbstandMs(settings.melden.puls, zentraleBasis());
    if (abstand <= 0) return;
    naechsterPuls = performance.now() + abstand;
    pulsAnZentrale();
  }

  sobaldOffen(() => {
    plan.nach(15_000, () => meldeAnZentrale('start'));
    plan.alle(MELDUNG_MS, () => meldeAnZentrale('plan'));
    plan.alle(1000, pulsTakt);
  });
  aufnahme.anStation('zentrale', () => void meldeAnZentrale('foto'));
  stoerungen.beiWarnung(() => void meldeAnZentrale('warnung'));

  return {
    meldeAnZentrale,
    pulsAnZentrale,
    zustand: meldung.zustand,
  };
}
