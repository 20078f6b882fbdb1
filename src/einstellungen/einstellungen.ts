import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import type { Satz } from '../gemeinsam/pruefen.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import type { Feierstand, GanzeSettings, GeleseneSettings } from './gemeinsam/antworten.ts';
import { fuerAussen, ohnePin, zeilenVerdecken } from './gemeinsam/geheimnisse.ts';
import {
  DEFAULT_SETTINGS,
  EVENT_EINSTELLUNGEN,
  type EventEinstellungen,
  type Schluessel,
  type Settings,
} from './gemeinsam/vorgaben.ts';

/** An event as the central service or an event project hands it over. */
export interface Event {
  _id?: unknown;
  id?: unknown;
  name?: unknown;
  /** Its day as YYYY-MM-DD, where somebody has said it. */
  datum?: unknown;
  einstellungen?: Record<string, unknown>;
}

export interface Einstellungen {
  /** The device's settings with the running event's laid over them. */
  wirksam(): Settings;
  /** What the running event brought along; `null` while none runs. */
  readonly eventEinstellungen: EventEinstellungen | null;
  readonly eventName: string;
  /** Identity of the event in force, whoever named it: that of its party. Empty without one. */
  readonly eventKennung: string;
  /**
   * Lays an event over the settings, or takes it away; answers whether its values changed. With another
   * event, another party begins.
   */
  eventUebernehmen(event?: Event | null): boolean;
  /**
   * After a restart, the event of before is still in force until somebody names another, or none: the
   * guests go on with its looks and its pictures, also without a network.
   */
  eventFortsetzen(event: Event): void;
  /** Told of every event that is taken over, with its identity. */
  beiEvent(hoerer: (kennung: string, event: Event) => void): void;
  /** Changes what readers get, for example to the brand that a guest may see. */
  gastfelder(schritt: (settings: Settings, anfrage: Request) => Settings): void;
  /** Those in force, as this reader gets them. */
  gastsicht(anfrage: Request): Settings;
  /** The settings as this caller may read them: the device's own, or those in force. */
  fuerAnfrage(anfrage: Request, geraet: boolean): GanzeSettings;
  /**
   * Changes the device's settings, saves them and tells every page. When anything on the way fails,
   * they are as they were. Put new blocks in place of old ones; never change inside them. Pages are
   * told the device's settings, unless something else is given.
   */
  aendern<T>(aufgabe: () => T, gemeldet?: () => Settings): T;
  /** Runs before another party begins, for whatever still belongs to the one that ends. */
  vorFeierwechsel(aufgabe: () => void): void;
  /** Other guests have come, though nobody has set the box to anything else. */
  neueGaeste(): void;
  /** Tells which party it is; the photos know, and stand further down. */
  feierstandAus(quelle: () => Feierstand): void;
  /** Tells the party that is planned next. */
  naechsteFeierAus(quelle: () => GeleseneSettings['_naechste']): void;
  /** Says of a new name for the event whether it only corrects the old one. */
  namenPruefen(istKorrektur: (neu: string, bisher: string) => boolean): void;
  /** The device is about to get this name for its event. Without a running one, it names another party. */
  nameWechselt(neu: string): void;
  /** Writes the device's settings to the disk. Throws when that fails. */
  speichern(): void;
}

const text = (wert: unknown) => (wert ? String(wert) : '');

/** Nothing is a choice for a picture or a design; anywhere else it leaves the device's value. */
const bringtMit = (werte: Record<string, unknown>) => (feld: Schluessel) =>
  Object.hasOwn(werte, feld) &&
  (werte[feld] !== null || (DEFAULT_SETTINGS as Partial<Settings>)[feld] === null);

export function einstellungen({
  app,
  daten,
  settings,
  hub,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'settings' | 'hub' | 'zugang'>): Einstellungen {
  let eventEinstellungen: EventEinstellungen | null = null;
  let eventName = '';
  let eventKennung = '';
  let feierstand: (() => Feierstand) | undefined;
  let naechsteFeier: () => GeleseneSettings['_naechste'] = () => undefined;
  let istKorrektur = (_neu: string, _bisher: string) => false;
  const hoererschaft: ((kennung: string, event: Event) => void)[] = [];
  const schritte: ((settings: Settings, anfrage: Request) => Settings)[] = [];
  const abschluss: (() => void)[] = [];

  const wirksam = () =>
    eventEinstellungen ? ({ ...settings, ...eventEinstellungen } as Settings) : settings;
  const wirksamesSenden = () => hub.broadcast({ type: 'settings', settings: wirksam() });

  /** What one of them cannot save must not hold the guests of the next party at the last one. */
  function feierWechselt(): void {
    for (const aufgabe of abschluss) {
      try {
        aufgabe();
      } catch (fehler) {
        console.error('Feierwechsel:', fehler);
      }
    }
  }

  function angabenVon({ _id, id, name: genannt, einstellungen: alle = {} }: Event) {
    const felder = EVENT_EINSTELLUNGEN.filter(bringtMit(alle));
    const werte: EventEinstellungen = Object.fromEntries(felder.map((feld) => [feld, alle[feld]]));
    const name = text(genannt) || text(werte.eventName);
    return { werte, name, kennung: text(_id) || text(id) || name };
  }

  function inKraftSetzen({ werte, name, kennung }: ReturnType<typeof angabenVon>): void {
    [eventEinstellungen, eventName, eventKennung] = [werte, name, kennung];
  }

  function eventUebernehmen(event?: Event | null): boolean {
    if (typeof event !== 'object' || event === null) {
      if (!eventEinstellungen) return false;
      if (eventKennung) feierWechselt();
      eventEinstellungen = null;
      eventName = eventKennung = '';
      wirksamesSenden();
      return false;
    }
    const neu = angabenVon(event);
    const geaendert = !inhaltGleich(neu.werte, eventEinstellungen);
    const andereFeier = neu.kennung !== eventKennung;
    if (andereFeier) feierWechselt();
    inKraftSetzen(neu);

    for (const hoerer of hoererschaft) hoerer(eventKennung, event);
    if (geaendert) {
      console.log(
        `Event „${eventName || '?'}" übernommen: ${Object.keys(neu.werte).length} Einstellungen von der Zentrale.`,
      );
    }
    // Two parties may look the same: the screens still have to let go of the last one's pictures.
    if (geaendert || andereFeier) wirksamesSenden();
    return geaendert;
  }

  const gastsicht = (anfrage: Request) =>
    schritte.reduce((stand, schritt) => schritt(stand, anfrage), wirksam());

  function fuerAnfrage(anfrage: Request, geraet: boolean): GanzeSettings {
    const gelesen = geraet ? settings : gastsicht(anfrage);
    const daten = { ...ohnePin(gelesen), _feier: feierstand?.() };
    const _event = eventEinstellungen && {
      id: eventKennung,
      name: eventName,
      felder: Object.keys(eventEinstellungen),
    };
    const feiern = { _event, ...(geraet && { _naechste: naechsteFeier() }) };
    if (!zugang.isLocal(anfrage)) {
      const offene = fuerAussen(daten, { imNetz: zugang.kenntWlan(anfrage) });
      return { ...offene, ...(geraet && zugang.istBetreiber(anfrage) && feiern) };
    }
    const { apiPasswort } = gelesen.fernsteuerung;
    zeilenVerdecken(daten);
    return {
      ...daten,
      fernsteuerung: {
        ...gelesen.fernsteuerung,
        apiPasswort: '',
        passwortGesetzt: Boolean(apiPasswort),
      },
      ...feiern,
    };
  }

  // The cockpit edits this device: with the event's values mixed in, saving would write them here.
  app.get('/api/settings', (anfrage, antwort: Response<GeleseneSettings>) => {
    const { geraet, nur } = anfrage.query;
    const gelesen: Satz = { ...fuerAnfrage(anfrage, geraet === '1') };
    // Some hold whole pictures, for which a guest's phone would wait.
    const felder = typeof nur === 'string' ? nur.split(',') : Object.keys(gelesen);
    antwort.json(
      Object.fromEntries(
        felder.flatMap((feld) => (Object.hasOwn(gelesen, feld) ? [[feld, gelesen[feld]]] : [])),
      ),
    );
  });

  const speichern = () => daten.saveJson(daten.pfad('config', 'settings.json'), settings);

  let mittendrin = false;
  function aendern<T>(aufgabe: () => T, gemeldet = () => settings): T {
    // A part of a larger change is saved with it, or taken back with it.
    if (mittendrin) return aufgabe();
    const vorher = { ...settings };
    let ergebnis: T;
    mittendrin = true;
    try {
      ergebnis = aufgabe();
      speichern();
    } catch (fehler) {
      for (const feld of Object.keys(settings)) {
        if (!Object.hasOwn(vorher, feld)) delete settings[feld as keyof Settings];
      }
      Object.assign(settings, vorher);
      throw fehler;
    } finally {
      mittendrin = false;
    }
    hub.broadcast({ type: 'settings', settings: gemeldet() });
    return ergebnis;
  }

  return {
    wirksam,
    get eventEinstellungen() {
      return eventEinstellungen;
    },
    get eventName() {
      return eventName;
    },
    get eventKennung() {
      return eventKennung;
    },
    eventUebernehmen,
    eventFortsetzen: (event) => inKraftSetzen(angabenVon(event)),
    beiEvent: (hoerer) => void hoererschaft.push(hoerer),
    gastfelder: (schritt) => void schritte.push(schritt),
    gastsicht,
    fuerAnfrage,
    aendern,
    vorFeierwechsel: (aufgabe) => void abschluss.push(aufgabe),
    neueGaeste() {
      feierWechselt();
      wirksamesSenden();
    },
    feierstandAus(quelle) {
      feierstand = quelle;
    },
    naechsteFeierAus(quelle) {
      naechsteFeier = quelle;
    },
    namenPruefen(pruefung) {
      istKorrektur = pruefung;
    },
    nameWechselt(neu) {
      if (neu === settings.eventName || istKorrektur(neu, settings.eventName)) return;
      if (!eventEinstellungen) feierWechselt();
    },
    speichern,
  };
}
