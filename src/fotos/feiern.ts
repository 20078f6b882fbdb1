import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import type { Event } from '../einstellungen/einstellungen.ts';
import { vergebenerName } from '../gemeinsam/eventname.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { istTag, partytag } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { ablage } from '../kern/ablage.ts';
import { stetigeZeit } from '../kern/nutzung.ts';
import type { Foto } from './foto.ts';
import { istNamenskorrektur } from './namenskorrektur.ts';
import type { Verzeichnis } from './verzeichnis.ts';
import { zuordnung } from './zuordnung.ts';

/** So much may two clocks of one computer differ after a day. */
const SPIEL_MS = 10_000;

/** More than end in a day or two. So long at most does something wait in a guest's phone. */
const VORIGE_HOECHSTENS = 10;

/** Before the name of an event that the device's own settings name. */
const OHNE_PROJEKT = 'ev:';

/** A party, as far as what hangs on it knows it. */
export interface Feier {
  id: string;
  name: string;
  /** Day as YYYY-MM-DD; empty or missing when nobody has said it. */
  datum?: string;
}

/** What was made for one party at some times of the box's clock, and belongs to another. */
export interface Nachtrag {
  von: string;
  nach: string;
  wann: (zeit: number) => boolean;
  /** Names of the photos that have moved. */
  bilder: readonly string[];
}

export interface Feierliste {
  liste: readonly (Feier & { quelle: 'lokal' | 'zentrale' })[];
}

/** What is kept of parties beyond their projects. */
interface Gewesen {
  /** The event that the account has put in force, and the party day on which it began. */
  laeuft?: { event?: Event; tag: string } | undefined;
  /** The last event that ended, its day, and the key of the box's basic settings that came after it. */
  zuletzt?: { feier: string; tag?: string; danach: string; um?: number } | undefined;
  /** The parties before this one, the last one first, and when each ended. */
  vorige: { feier: string; bis: number }[];
  /** Names and days of parties that ran: their pictures stay when the project is removed. */
  feiern: Record<string, Omit<Feier, 'id'>>;
  /** Keys of corrected names, and the party whose name it was. */
  korrigiert: Record<string, string>;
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
   * operator ask for until there are pictures of a later day.
   */
  letzteFeier(): string;
  /** The party of what guests make now, also where it ended early: until its day is over, they mean that one. */
  feierDesTages(): string;
  /**
   * The party for which a guest sent something off. It may have waited in the phone for the network
   * until the next party ran, which gets nothing of it.
   */
  feierDerSendung(anfrage: Request, jetzige?: string): string;
  /**
   * Gives a party what its guests made while the box took them for those of another, or of none: since
   * its start, if not said.
   */
  nachtragen(was: Pick<Nachtrag, 'von' | 'nach'> & Partial<Pick<Nachtrag, 'wann'>>): void;
  beiNachtrag(schritt: (was: Nachtrag) => void): void;
  /** Whether an event with settings of its own stands behind a key, and not just the device's name. */
  istEvent(feier: string): boolean;
  /** Name and day of the party that a key stands for, also when its project is gone. */
  feierVon(feier: string): Feier;
  /** Keeps name and day of a party whose project is about to go: its pictures stay. */
  feierMerken(feier: string): void;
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
  const fotos = zuordnung({ daten, plan }, verzeichnis, () => feierJetzt());
  let feierliste = (): Feierliste => ({ liste: [] });

  const register = daten.pfad('config', 'feiern.json');
  let {
    laeuft,
    zuletzt,
    vorige = [],
    feiern: gewesene = {},
    korrigiert = {},
  } = daten.loadJson<Partial<Gewesen>>(register, {});
  const { sichern: registerSichern } = ablage(
    { daten, plan },
    {
      datei: register,
      inhalt: (): Gewesen => ({ laeuft, zuletzt, vorige, feiern: gewesene, korrigiert }),
    },
  );

  const ablageJeFeierAn = () => settings.ablageJeFeier !== false;

  /** The device's own name for the event stands for the party, also once it was corrected. */
  function schluesselVon(eventName: unknown): string {
    const name = String(eventName ?? '').trim();
    const schluessel = name && `${OHNE_PROJEKT}${name.slice(0, 80)}`;
    return eintrag(korrigiert, schluessel) ?? schluessel;
  }
  const grundeinstellung = () => schluesselVon(settings.eventName);
  const feierJetzt = () => einstellungen.eventKennung || grundeinstellung();
  const istEvent = (feier: string) => feier !== '' && !feier.startsWith(OHNE_PROJEKT);

  /** The event that ended last, unless the device got another name since. */
  const beendete = () => (zuletzt?.danach === grundeinstellung() ? zuletzt : undefined);

  function letzteFeier(): string {
    const jetzt = feierJetzt();
    if (einstellungen.eventKennung) return jetzt;
    const { feier: juengste, foto } = fotos.juengstes() ?? {};
    if (!zuletzt) return juengste && istEvent(juengste) ? juengste : jetzt;
    const { feier = jetzt, tag = '' } = beendete() ?? {};
    return juengste === jetzt && partytag(foto?.time) > tag ? jetzt : feier;
  }

  function feierDesTages(): string {
    const letzte = einstellungen.eventKennung ? undefined : beendete();
    return letzte?.tag === partytag() ? letzte.feier : feierJetzt();
  }

  function feierDerSendung({ headers }: Request, jetzige = feierJetzt()): string {
    const jetzt = Date.now();
    const abgeschickt = jetzt - Number(headers['x-wartet']);
    // A clock that was ahead leaves ends in the future; all that comes until then would be theirs.
    const endete = ({ bis }: { bis: number }) => abgeschickt < bis && bis <= jetzt;
    return vorige.findLast(endete)?.feier ?? jetzige;
  }

  function feierVon(feier: string): Feier {
    const bekannt = feierliste().liste.find(({ id }) => id === feier) ?? eintrag(gewesene, feier);
    if (bekannt) return { id: feier, name: bekannt.name, datum: bekannt.datum };
    return {
      id: feier,
      name: feier.startsWith(OHNE_PROJEKT) ? feier.slice(OHNE_PROJEKT.length) : '',
    };
  }

  /** By the clock as it is now, or as it was at the start. */
  const seitStart = (zeit: number) =>
    [Date.now(), stetigeZeit()].some(
      (jetzt) => zeit >= jetzt - performance.now() - SPIEL_MS && zeit <= jetzt + SPIEL_MS,
    );

  const nachtragende: ((was: Nachtrag) => void)[] = [];
  const nachtragen: Feiern['nachtragen'] = ({ von, nach, wann = seitStart }) => {
    const bilder = fotos.umtragen(von, nach, wann);
    // What is still on its way, too
    vorige = vorige.map((eine) =>
      eine.feier === von && wann(eine.bis) ? { ...eine, feier: nach } : eine,
    );
    registerSichern();
    for (const schritt of nachtragende) schritt({ von, nach, wann, bilder });
  };

  /** A party that was ended by mistake: what its guests made meanwhile went to none. */
  function geheilt(ende: typeof zuletzt, feier: string): void {
    if (ende?.feier !== feier || ende.tag !== partytag()) return;
    const { danach, um = Number.POSITIVE_INFINITY } = ende;
    nachtragen({ von: danach, nach: feier, wann: (zeit) => zeit >= um });
    zuletzt = undefined;
    registerSichern();
  }

  // On a later day only with a photo: the account goes on naming a party whose guests have long gone.
  const vonHeute = (tag?: string) => tag === partytag();
  const gefeiert = ({ id }: Event) =>
    verzeichnis
      .fotoIndexLesen()
      .some(({ name, time }) => fotos.vonFoto(name) === id && vonHeute(partytag(time)));
  if (laeuft?.event && (vonHeute(laeuft.tag) || gefeiert(laeuft.event))) {
    einstellungen.eventFortsetzen(laeuft.event);
  }
  einstellungen.beiEvent((feier, { datum: gesagt }) => {
    // Without an identity nobody could tell later that it has ended.
    if (!feier) return;
    geheilt(zuletzt, feier);
    const { eventEinstellungen: werte, eventName: name } = einstellungen;
    const datum = istTag(gesagt) ? gesagt : '';
    // The box's own projects keep by themselves which of them runs.
    const eigenes = feierliste().liste.some(({ id }) => id === feier);
    const event = { id: feier, name, datum, einstellungen: { ...werte } };
    const tag = laeuft?.event?.id === feier ? laeuft.tag : partytag();
    const stand = {
      laeuft: eigenes ? undefined : { event, tag },
      gewesen: { name, datum },
    };
    if (inhaltGleich(stand, { laeuft, gewesen: eintrag(gewesene, feier) })) return;
    laeuft = stand.laeuft;
    gewesene = { ...gewesene, [feier]: stand.gewesen };
    registerSichern();
  });

  // The last guests' pictures must not show up at the next party.
  einstellungen.vorFeierwechsel(() => {
    verzeichnis.fotoIndexVergessen();
    fotos.lesen();
    // Who comes before anybody has named the party comes for the next one.
    if (einstellungen.eventKennung || vergebenerName(settings.eventName)) {
      vorige = [{ feier: feierJetzt(), bis: Date.now() }, ...vorige].slice(0, VORIGE_HOECHSTENS);
    }
    registerSichern();
    const feier = einstellungen.eventKennung;
    if (!feier) return;
    const tag = feierVon(feier).datum || partytag(fotos.bilderVon(feier)[0]?.time);
    laeuft = undefined;
    zuletzt = { feier, tag, danach: grundeinstellung(), um: Date.now() };
  });

  // Who mends a slip in the name at eight in the evening does not begin another party.
  einstellungen.namenPruefen((neu, bisher) => {
    const [feier, naechste] = [schluesselVon(bisher), schluesselVon(neu)];
    if (feier === naechste) return true;
    if (!vergebenerName(bisher) || !istNamenskorrektur(neu, bisher)) return false;
    verzeichnis.fotoIndexVergessen();
    const bilder = fotos.bilderVon(feier);
    const vonHeute = bilder.every(({ time }) => partytag(time) === partytag());
    if (bilder.length === 0 || !vonHeute || fotos.bilderVon(naechste).length > 0) return false;
    korrigiert = { ...korrigiert, [naechste]: feier };
    gewesene = { ...gewesene, [feier]: { name: neu.trim() } };
    registerSichern();
    return true;
  });

  function feierGemeint(wunsch = feierJetzt()): string {
    if (wunsch !== 'letzte') return wunsch;
    const letzte = letzteFeier();
    const hatBilder = fotos.bilderVon(letzte).length > 0;
    return einstellungen.eventKennung || hatBilder ? letzte : (fotos.juengstes()?.feier ?? letzte);
  }

  return {
    feierJetzt,
    letzteFeier,
    feierDesTages,
    feierDerSendung,
    nachtragen,
    beiNachtrag: (schritt) => void nachtragende.push(schritt),
    istEvent,
    feierVon,
    feierMerken(feier) {
      const { name, datum } = feierVon(feier);
      gewesene = { ...gewesene, [feier]: { name, datum } };
      registerSichern();
    },
    feierGemeint,
    ablageJeFeierAn,
    fotoFeierLesen: fotos.lesen,
    fotoFeierSetzen: (name, feier = feierJetzt()) => fotos.setzen(name, feier),
    fotoFeierFilter(feier) {
      if (!ablageJeFeierAn() || feier === 'alle') return () => true;
      const jeFoto = fotos.lesen();
      const jetzt = feierJetzt();
      const ziel = feierGemeint(feier);
      return ({ name }) => (jeFoto.get(name) ?? jetzt) === ziel;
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
