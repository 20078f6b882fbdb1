import type { RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { ablage } from '../kern/ablage.ts';
import type { Foto } from './foto.ts';
import type { Verzeichnis } from './verzeichnis.ts';

/** Before the name of an event that runs without a project. */
const OHNE_PROJEKT = 'ev:';

/** A party, as far as what hangs on it knows it. */
export interface Feier {
  id: string;
  name: string;
  /** Day as YYYY-MM-DD; empty or missing when nobody has said it. */
  datum?: string;
}

export interface Feierliste {
  /** Id of the running project. */
  aktiv: string | null;
  liste: readonly (Feier & { quelle: 'lokal' | 'zentrale' })[];
}

/** What is kept of parties beyond their projects. */
interface Gewesen {
  /** The last project that ended, and the key of the box's basic settings that came after it. */
  zuletzt?: { feier: string; danach: string };
  /** Names and days of parties that ran: their pictures stay when the project is removed. */
  feiern: Record<string, Omit<Feier, 'id'>>;
}

/**
 * Which party something belongs to: Sunday's guests must never see Saturday's wedding. Whatever people
 * make keeps the key of its party and asks here with it.
 */
export interface Feiern {
  /** Key of the party that runs: what is made now belongs to it. Empty while there is none. */
  feierJetzt(): string;
  /**
   * The party that runs or, back on the basic settings, the one that ran last: what its hosts and the
   * operator ask for until another one begins.
   */
  letzteFeier(): string;
  /** Name and day of the party that a key stands for, also when its project is gone. */
  feierVon(feier: string): Feier;
  ablageJeFeierAn(): boolean;
  /** The event of every photo that lies in the folder now. */
  fotoFeierLesen(): ReadonlyMap<string, string>;
  fotoFeierSetzen(name: string, feier?: string): void;
  /** The key behind a wish: none stands for the running party, `letzte` for the newest with pictures. */
  feierGemeint(wunsch?: string): string;
  /** Tells whether a photo belongs to the party of a wish; `alle` stands for every one. */
  fotoFeierFilter(feier?: string): (foto: Pick<Foto, 'name'>) => boolean;
  /** Guard in front of routes that take a wish: other parties than the running one are the operator's. */
  fremdeFeierNurBetreiber: RequestHandler;
  /** Tells the event projects; they stand further down. */
  feierlisteAus(quelle: () => Feierliste): void;
  feierliste(): Feierliste;
  /** What people call the event that a key stands for. */
  feierName(feier: string): string;
}

export function feiern(
  {
    daten,
    einstellungen,
    plan,
    settings,
    zugang,
  }: Pick<Box, 'daten' | 'einstellungen' | 'plan' | 'settings' | 'zugang'>,
  verzeichnis: Verzeichnis,
): Feiern {
  const datei = daten.pfad('config', 'foto-feier.json');
  let fotoFeier: Map<string, string> | undefined;
  let geprueft = -1;
  let feierliste = (): Feierliste => ({ aktiv: null, liste: [] });
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => Object.fromEntries(fotoFeier ?? []) },
  );

  const register = daten.pfad('config', 'feiern.json');
  let { zuletzt, feiern: gewesene = {} } = daten.loadJson<Partial<Gewesen>>(register, {});
  const { sichern: registerSichern } = ablage(
    { daten, plan },
    { datei: register, inhalt: (): Gewesen => ({ zuletzt, feiern: gewesene }) },
  );

  const ablageJeFeierAn = () => settings.ablageJeFeier !== false;

  /** Without a project, the box's own name for the event stands for the party. */
  function grundeinstellung(): string {
    const name = String(settings.eventName ?? '').trim();
    return name && `${OHNE_PROJEKT}${name.slice(0, 80)}`;
  }
  const feierJetzt = () => feierliste().aktiv || grundeinstellung();

  function letzteFeier(): string {
    const jetzt = feierJetzt();
    if (feierliste().aktiv) return jetzt;
    // A new name on the box is a new party, although no project runs.
    if (zuletzt) return zuletzt.danach === jetzt ? zuletzt.feier : jetzt;
    const juengste = juengsteMitBildern();
    return juengste && !juengste.startsWith(OHNE_PROJEKT) ? juengste : jetzt;
  }

  const juengsteMitBildern = () => {
    const [neuestes] = verzeichnis.fotoIndexLesen();
    return neuestes && fotoFeierLesen().get(neuestes.name);
  };

  function feierVon(feier: string): Feier {
    const bekannt = feierliste().liste.find(({ id }) => id === feier) ?? eintrag(gewesene, feier);
    if (bekannt) return { id: feier, name: bekannt.name, datum: bekannt.datum };
    return {
      id: feier,
      name: feier.startsWith(OHNE_PROJEKT) ? feier.slice(OHNE_PROJEKT.length) : '',
    };
  }

  function fotoFeierLesen(): Map<string, string> {
    fotoFeier ??= new Map(Object.entries(daten.loadJson<Record<string, string>>(datei, {})));
    const fotos = verzeichnis.fotoIndexLesen();
    if (geprueft === verzeichnis.fassung) return fotoFeier;
    geprueft = verzeichnis.fassung;

    const jetzt = feierJetzt();
    const neue = fotos.filter(({ name }) => !fotoFeier?.has(name));
    for (const { name } of neue) fotoFeier.set(name, jetzt);
    // An empty folder may only be out of reach for a moment.
    const zuViele = fotos.length > 0 && fotoFeier.size > fotos.length;
    if (zuViele) {
      const da = new Set(fotos.map(({ name }) => name));
      for (const name of fotoFeier.keys()) if (!da.has(name)) fotoFeier.delete(name);
    }
    if (neue.length > 0 || zuViele) sichern();
    return fotoFeier;
  }

  // The last guests' pictures must not show up at the next party.
  einstellungen.vorFeierwechsel(() => {
    verzeichnis.fotoIndexVergessen();
    fotoFeierLesen();
    const { aktiv } = feierliste();
    if (!aktiv) return;
    const { name, datum } = feierVon(aktiv);
    gewesene = { ...gewesene, [aktiv]: { name, datum } };
    zuletzt = { feier: aktiv, danach: grundeinstellung() };
    registerSichern();
  });

  function feierGemeint(wunsch = feierJetzt()): string {
    if (wunsch !== 'letzte') return wunsch;
    const letzte = letzteFeier();
    const hatBilder = [...fotoFeierLesen().values()].includes(letzte);
    return feierliste().aktiv || hatBilder ? letzte : (juengsteMitBildern() ?? letzte);
  }

  return {
    feierJetzt,
    letzteFeier,
    feierVon,
    feierGemeint,
    ablageJeFeierAn,
    fotoFeierLesen,
    fotoFeierSetzen(name, feier = feierJetzt()) {
      (fotoFeier ?? fotoFeierLesen()).set(name, feier);
      sichern();
    },
    fotoFeierFilter(feier) {
      if (!ablageJeFeierAn() || feier === 'alle') return () => true;
      const zuordnung = fotoFeierLesen();
      const jetzt = feierJetzt();
      const ziel = feierGemeint(feier);
      return ({ name }) => (zuordnung.get(name) ?? jetzt) === ziel;
    },
    fremdeFeierNurBetreiber(anfrage, antwort, weiter) {
      antwort.set('Access-Control-Allow-Origin', '*');
      if (anfrage.query.feier === undefined) weiter();
      else zugang.requireKey(anfrage, antwort, weiter);
    },
    feierlisteAus(quelle) {
      feierliste = quelle;
    },
    feierliste: () => feierliste(),
    feierName: (feier) => feierVon(feier).name || 'Ohne Projekt',
  };
}
