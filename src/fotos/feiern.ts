import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import type { Event } from '../einstellungen/einstellungen.ts';
import { vergebenerName } from '../gemeinsam/eventname.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { istTag, mittag, partytag, tagPlus } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { ablage } from '../kern/ablage.ts';
import { stetigeZeit } from '../kern/nutzung.ts';
import type { Foto } from './foto.ts';
import { istNamenskorrektur } from './namenskorrektur.ts';
import type { Verzeichnis } from './verzeichnis.ts';
import { zuordnung } from './zuordnung.ts';

/** So much may two clocks of one computer differ after a day. */
const SPIEL_MS = 10_000;

const TAG_MS = 24 * 60 * 60_000;
/** So long after its end do people still mean a party. */
const GEMEINT_MS = 5 * TAG_MS;
/** Longer does nothing wait for the network. */
const WARTET_HOECHSTENS_MS = 10 * TAG_MS;
/** More than end in ten days, however often one is tried out and ended by mistake. */
const VORIGE_HOECHSTENS = 100;
/** So few are no party: before its day somebody tries the booth, on the next morning somebody says goodbye. */
const EIN_PAAR = 10;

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

/** That a party is over, and since when. */
interface Ende {
  feier: string;
  bis: number;
}

/** What is kept of parties beyond their projects. */
interface Gewesen {
  /** The event that the account has put in force, and the party day on which it began. */
  laeuft?: { event?: Event; tag: string } | undefined;
  /** The parties before this one, the last one first. */
  vorige: readonly Ende[];
  /** Names and days of parties that ran: their pictures stay when the project is removed. */
  feiern: Record<string, Omit<Feier, 'id'>>;
  /** Keys of corrected names, and the party whose name it was. */
  korrigiert: Record<string, string>;
}

/** What stood there once in place of `vorige`. */
interface Frueher {
  zuletzt?: { feier: string; um?: number };
}

/**
 * Which party something belongs to: Sunday's guests must never see Saturday's wedding. Whatever people
 * make keeps the key of its party and asks here with it.
 */
export interface Feiern {
  /** Key of the party that runs: what is made now belongs to it. Empty while there is none. */
  feierJetzt(): string;
  /**
   * Whom people mean: the party that runs or, back on the basic settings, the last one until the next
   * begins, five days at most. Asked with a time, whom they meant then.
   */
  letzteFeier(zeit?: number): string;
  /** The party that ran at a time. */
  feierUm(zeit: number): string;
  /**
   * When something was sent off. It may have waited for the network until the next party ran, which
   * gets nothing of it.
   */
  gesendet(anfrage: Request): number;
  /** The planned parties, the next one first. */
  kommendeFeiern(): readonly Feier[];
  /** Whether a party is planned that has not been celebrated yet. */
  kommtNoch(feier: string): boolean;
  /** Whether another party has begun since. */
  istAbgeloest(feier: string): boolean;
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
  /** Ends once it is on the disk, with all that is known of the party. */
  fotoFeierSetzen(name: string, feier?: string): Promise<void>;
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
    vorige = zuletzt ? [{ feier: zuletzt.feier, bis: zuletzt.um ?? 0 }] : [],
    feiern: gewesene = {},
    korrigiert = {},
  } = daten.loadJson<Partial<Gewesen> & Frueher>(register, {});
  const inhalt = (): Gewesen => ({ laeuft, vorige, feiern: gewesene, korrigiert });
  const { sichern } = ablage({ daten, plan }, { datei: register, inhalt });

  let gesichert = Promise.resolve();
  const registerSichern = () => {
    gesichert = sichern();
  };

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
  const istBenannt = (feier: string) =>
    istEvent(feier) || vergebenerName(feier.slice(OHNE_PROJEKT.length)) !== '';

  /** Whether it is before the day of a party: somebody only tries it out. */
  const nurProbe = (feier: string, wann?: number) => (feierVon(feier).datum ?? '') > partytag(wann);
  const mittagNach = (tag: string) => mittag(tagPlus(tag, 1)).getTime();

  /** The event that ended last before these guests came, unless the box got another name since. */
  function beendete(laeuft: string, davor = vorige) {
    const letzte = davor.find(({ bis, feier }) => feier !== laeuft && !nurProbe(feier, bis));
    return letzte && istEvent(letzte.feier) ? letzte : undefined;
  }

  /** Many a box is switched off at night and ends its party a week later: the guests went after its day. */
  function gegangen(ende: Ende): number {
    const { bis, feier } = ende;
    const begann = vorige[vorige.indexOf(ende) + 1]?.bis ?? bis;
    const { datum = '' } = feierVon(feier);
    return Math.min(bis, mittagNach(nurProbe(feier, begann) ? datum : partytag(begann)));
  }

  /** Whom people mean at a time in place of the basic settings, after these parties. */
  function gemeinte(zeit: number, laeuft: string, davor: readonly Ende[]): string | undefined {
    const letzte = istEvent(laeuft) ? undefined : beendete(laeuft, davor);
    return letzte && Math.abs(zeit - gegangen(letzte)) < GEMEINT_MS ? letzte.feier : undefined;
  }

  /** The party that ran at a time, and those before it. */
  function standUm(zeit: number) {
    // A clock that was ahead leaves ends in the future; all that comes until then would be theirs. And
    // who comes before anybody has named the party comes for the next one, unless the last is still meant.
    const jetzt = Date.now();
    const endete = ({ bis, feier }: Ende, i: number) =>
      zeit < bis &&
      bis <= jetzt &&
      (istBenannt(feier) || gemeinte(zeit, feier, vorige.slice(i + 1)) !== undefined);
    const stelle = jetzt - zeit < WARTET_HOECHSTENS_MS ? vorige.findLastIndex(endete) : -1;
    return { laeuft: vorige[stelle]?.feier ?? feierJetzt(), davor: vorige.slice(stelle + 1) };
  }

  function letzteFeier(zeit = Date.now()): string {
    const { davor, laeuft } = standUm(zeit);
    return gemeinte(zeit, laeuft, davor) ?? laeuft;
  }

  function kommtNoch(feier: string): boolean {
    const { datum = '' } = feierVon(feier);
    const gefeiert = vorige.some((eine) => eine.feier === feier && partytag(eine.bis) >= datum);
    return datum >= partytag() && feier !== feierJetzt() && !gefeiert;
  }

  function kommendeFeiern(): readonly Feier[] {
    return feierliste()
      .liste.map(({ id }) => feierVon(id))
      .filter(({ id }) => kommtNoch(id))
      .sort((a, b) => (a.datum ?? '').localeCompare(b.datum ?? ''));
  }

  function istAbgeloest(feier: string): boolean {
    const jetzt = feierJetzt();
    if (feier === jetzt || kommtNoch(feier)) return false;
    const andereLaeuft = istEvent(jetzt) && !nurProbe(jetzt);
    return andereLaeuft || beendete(grundeinstellung())?.feier !== feier;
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

  function beenden(feier: string): void {
    vorige = [{ feier, bis: Date.now() }, ...vorige].slice(0, VORIGE_HOECHSTENS);
    registerSichern();
    try {
      // Before anybody hears of it: after a power cut, what waits in phones would be the next party's.
      daten.saveJson(register, inhalt());
    } catch {
      // A full disk ends no party. It is written again in a moment.
    }
  }

  /** A party that was ended by mistake: what its guests made meanwhile went to none. */
  function geheilt(feier: string): void {
    const von = grundeinstellung();
    const ende = beendete(von);
    if (ende?.feier !== feier) return;
    // The account names its event again and again.
    const seither = vorige.slice(0, vorige.indexOf(ende));
    if (seither.every((eine) => eine.feier !== von)) return;
    const tag = feierVon(feier).datum || partytag(fotos.bilderVon(feier)[0]?.time);
    if (tag !== partytag() || tag !== partytag(ende.bis)) return;
    nachtragen({ von, nach: feier, wann: (zeit) => zeit >= ende.bis });
  }

  // On a later day only with a photo: the account goes on naming a party whose guests have long gone.
  const vonHeute = (tag?: string) => tag === partytag();
  const gefeiert = ({ id }: Event) =>
    verzeichnis
      .fotoIndexLesen()
      .some(({ name, time }) => fotos.vonFoto(name) === id && vonHeute(partytag(time)));
  if (laeuft?.event && (vonHeute(laeuft.tag) || gefeiert(laeuft.event))) {
    einstellungen.eventFortsetzen(laeuft.event);
  } else if (laeuft?.event) {
    const { id } = laeuft.event;
    laeuft = undefined;
    beenden(String(id));
  }
  einstellungen.beiEvent((feier, { datum: gesagt }) => {
    // Without an identity nobody could tell later that it has ended.
    if (!feier) return;
    geheilt(feier);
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
    laeuft = undefined;
    beenden(feierJetzt());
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

  /** The party of the last pictures. A few before its day, or until noon of the day after, don't count. */
  function letzteBilder(): string {
    const jetzt = feierJetzt();
    const jeFoto = fotos.lesen();
    const juengstes = verzeichnis.fotoIndexLesen().find(({ name, time }) => {
      const ihre = jeFoto.get(name) ?? jetzt;
      return !nurProbe(ihre, time) || fotos.bilderVon(ihre).length > EIN_PAAR;
    });
    const feier = (juengstes && jeFoto.get(juengstes.name)) ?? jetzt;
    const davor = istEvent(feier) ? undefined : beendete(feier)?.feier;
    const [letztes] = davor ? fotos.bilderVon(davor) : [];
    if (!davor || !juengstes || !letztes) return feier;
    const danach = fotos.bilderVon(feier).filter(({ time }) => time > letztes.time);
    const wenige = danach.length <= EIN_PAAR && juengstes.time < mittagNach(partytag(letztes.time));
    return wenige ? davor : feier;
  }

  const feierGemeint = (wunsch = feierJetzt()) => (wunsch === 'letzte' ? letzteBilder() : wunsch);

  return {
    feierJetzt,
    letzteFeier,
    feierUm: (zeit) => standUm(zeit).laeuft,
    gesendet: ({ headers }) => Date.now() - (Number(headers['x-wartet']) || 0),
    kommendeFeiern,
    kommtNoch,
    istAbgeloest,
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
    async fotoFeierSetzen(name, feier = feierJetzt()) {
      await Promise.all([fotos.setzen(name, feier), gesichert]);
    },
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
