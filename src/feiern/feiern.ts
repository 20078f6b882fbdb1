import { createHash } from 'node:crypto';
import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import type { Event } from '../einstellungen/einstellungen.ts';
import type { Foto } from '../fotos/foto.ts';
import type { Verzeichnis } from '../fotos/verzeichnis.ts';
import { vergebenerName } from '../gemeinsam/eventname.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, auslese, satz } from '../gemeinsam/pruefen.ts';
import { istTag, partytag, tagUndMonat } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { ablage } from '../kern/ablage.ts';
import { istNamenskorrektur } from './namenskorrektur.ts';
import {
  type Abschnitt,
  ersteUnterNamen,
  fuerWen,
  gemeintUm,
  istAbgeloest,
  istEvent,
  istVonHeute,
  istVorbei,
  kommenNeue,
  kommtNoch,
  type Lage,
  letzteBilder,
  letzterMittag,
  liefUm,
  naechsteEigene,
  nameAus,
  sindGaesteDa,
  unterNamen,
} from './wessen.ts';
import { zuordnung } from './zuordnung.ts';

/** More than end in ten days, however often one is tried out and ended by mistake. */
const FRUEHER_HOECHSTENS = 100;

/** A party, as far as what hangs on it knows it. */
export interface Feier {
  id: string;
  name: string;
  /** Day as YYYY-MM-DD; empty or missing when nobody has said it. */
  datum?: string;
}

export interface Feierliste {
  liste: readonly (Feier & { quelle: 'lokal' | 'zentrale' })[];
}

/** What is kept of parties beyond their projects. */
interface Gewesen {
  /** The event that the account has put in force. */
  laeuft?: { event?: Event } | undefined;
  /** What the box was set to before, the oldest first. */
  frueher: readonly Abschnitt[];
  /**
   * Names and days of parties that ran, also of those under the box's own name once it was corrected or
   * new guests came: their pictures stay. `geerbt`: nobody has named it, it has the name of the last one.
   */
  feiern: Record<string, Omit<Feier, 'id'> & { geerbt?: boolean }>;
}

/** What stood there once in place of `frueher`, the last one first. */
interface Vorlaeufer {
  vorige?: readonly { feier: string; bis: number }[];
  zuletzt?: { feier: string; um?: number };
}

/** A line that nobody can read is left out: it must not keep the box from starting. */
const abschnitte = auslese(
  satz<Abschnitt>({
    name: alsText,
    eigene: alsText,
    event: alsText,
    bis: (zeit) => Number(zeit) || 0,
  }),
);

/** The log as it was once kept: it knew the box's own name only while no event ran. */
function ausVorlaeufer({ vorige, zuletzt }: Vorlaeufer, jetzige: string): readonly Abschnitt[] {
  let eigene = jetzige;
  return (vorige ?? (zuletzt ? [{ feier: zuletzt.feier, bis: zuletzt.um ?? 0 }] : []))
    .map(({ bis, feier }) => {
      const event = istEvent(feier) ? feier : '';
      if (!event) eigene = feier;
      return { name: '', eigene, event, bis };
    })
    .reverse();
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
  /** For whom somebody prepares something: the party that runs, else the next planned one. */
  fuerWen(): string;
  /** The planned parties, the next one first. */
  kommendeFeiern(): readonly Feier[];
  /** Whether a party is planned that has not been celebrated yet. */
  kommtNoch(feier: string): boolean;
  /** Whether another party has begun since. */
  istAbgeloest(feier: string): boolean;
  /** Whether a party was celebrated, and its guests have gone. */
  istVorbei(feier: string): boolean;
  /**
   * Acts when new guests come though nobody has named another party: what was prepared and not used may
   * go on to theirs.
   */
  beiNeuenGaesten(schritt: (bisher: string, neue: string) => void): void;
  /** Whether an event with settings of its own stands behind a key, and not just the device's name. */
  istEvent(feier: string): boolean;
  /** Name and day of the party that a key stands for, also when its project is gone. */
  feierVon(feier: string): Feier;
  /** The day of a party: the one that somebody has said, else that of most of its pictures. */
  feierTag(feier: string): string;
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
  /**
   * The same for the operator's account, where the name is all that tells two parties apart. Of parties
   * under the same name, it has the day of what was made there, and so never changes.
   */
  kontoName(feier?: string, zeit?: number): string;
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
  let feierliste: (() => Feierliste) | undefined;

  const register = daten.pfad('config', 'feiern.json');
  const gelesen = daten.loadJson<Partial<Gewesen> & Vorlaeufer>(register, {});
  let { laeuft } = gelesen;
  let gewesene = alsSatz(gelesen.feiern) as Gewesen['feiern'];

  /** The party under a name of the box: the last one that was called so. */
  function feierNamens(name: string): string {
    const ihre = Object.keys(gewesene).findLast(
      (feier) => !istEvent(feier) && gewesene[feier]?.name === name,
    );
    return ihre ?? unterNamen(name);
  }
  const boxname = () => String(settings.eventName ?? '').trim();
  /** The party under the box's own name, whether an event runs over it or not. */
  const eigene = () => feierNamens(boxname());

  /** Once it knew no names. */
  let frueher = (abschnitte(gelesen.frueher) ?? ausVorlaeufer(gelesen, eigene())).map((zeile) => ({
    ...zeile,
    name: zeile.name || nameAus(zeile.eigene),
  }));
  const inhalt = (): Gewesen => ({ laeuft, frueher, feiern: gewesene });
  const { sichern } = ablage({ daten, plan }, { datei: register, inhalt });

  let gesichert = Promise.resolve();
  const registerSichern = () => {
    gesichert = sichern();
  };

  const ablageJeFeierAn = () => settings.ablageJeFeier !== false;

  const angabenVon = (feier: string): Partial<Feier> =>
    feierliste?.().liste.find(({ id }) => id === feier) ?? eintrag(gewesene, feier) ?? {};

  const lage = (): Lage => ({
    um: Date.now(),
    name: boxname(),
    eigene: eigene(),
    event: einstellungen.eventKennung,
    frueher,
    tag: (feier) => angabenVon(feier).datum ?? '',
    bilder: fotos.bilderVon,
  });

  /** As it is once new guests have been noticed. */
  function standJetzt(): Lage {
    feierJetzt();
    return lage();
  }

  const neueGaeste: ((bisher: string, neue: string) => void)[] = [];
  /** The noon after which somebody has looked whether new guests come under the box's own name. */
  let nachgesehen = '';
  function feierJetzt(): string {
    const { eventKennung } = einstellungen;
    // Before the projects are there, nobody knows whether one of them runs.
    if (eventKennung || !feierliste) return eventKennung || eigene();
    const mittags = letzterMittag(Date.now());
    const bisher = eigene();
    if (nachgesehen === `${bisher} ${mittags}`) return bisher;
    nachgesehen = `${bisher} ${mittags}`;
    fotos.zuteilen(bisher, mittags);
    if (!kommenNeue(lage())) return bisher;
    const neue = naechsteEigene(bisher, partytag());
    frueher = [...frueher, { name: boxname(), eigene: bisher, event: '', bis: mittags }];
    gewesene = { ...gewesene, [neue]: { name: boxname(), geerbt: true } };
    for (const schritt of neueGaeste) schritt(bisher, neue);
    einstellungen.neueGaeste();
    return neue;
  }

  /** What somebody has called a party. */
  const rufname = (feier: string) =>
    angabenVon(feier).name ?? (istEvent(feier) ? '' : nameAus(feier));

  function heisstNochEine(feier: string): boolean {
    const name = rufname(feier);
    const erste = unterNamen(name);
    if (erste !== feier && fotos.bilderVon(erste).length > 0) return true;
    return Object.entries(gewesene).some(([id, andere]) => id !== feier && andere.name === name);
  }

  /** Some pictures are of a trial before the day, or of the breakfast after it. */
  function feierTag(feier: string): string {
    const bilder = fotos.bilderVon(feier);
    const mitten = bilder[Math.floor(bilder.length / 2)];
    return angabenVon(feier).datum || (mitten ? partytag(mitten.time) : '');
  }

  /** Tells apart the parties under one name. */
  function tagImNamen(feier: string): string {
    const tag = istEvent(feier) || !heisstNochEine(feier) ? '' : feierTag(feier);
    return tag && ` · ${tagUndMonat(tag)}`;
  }

  function feierVon(feier: string): Feier {
    const name = rufname(feier);
    return { id: feier, name: name && name + tagImNamen(feier), datum: angabenVon(feier).datum };
  }

  function kontoName(feier = feierJetzt(), zeit = Date.now()): string {
    const name = rufname(feier);
    // Every company calls its party "Weihnachtsfeier".
    const erste = istEvent(feier)
      ? Object.keys(gewesene).find((id) => gewesene[id]?.name === name)
      : ersteUnterNamen(feier);
    if (feier === (erste ?? feier)) return name || 'Ohne Namen';
    // At breakfast they are still the guests of the night.
    const tag = angabenVon(feier).datum || partytag(letzterMittag(zeit));
    return `${name || 'Ohne Namen'} · ${tagUndMonat(tag)}`;
  }

  function kommendeFeiern(): readonly Feier[] {
    const stand = standJetzt();
    return (feierliste?.().liste ?? [])
      .filter(({ id }) => kommtNoch(stand, id))
      .map(({ id }) => feierVon(id))
      .sort((a, b) => (a.datum ?? '').localeCompare(b.datum ?? ''));
  }

  /** Leaves a line in the log, before the box is set to something else. */
  function festhalten(): void {
    const { eventKennung: event } = einstellungen;
    const zeile = { name: boxname(), eigene: eigene(), event, bis: Date.now() };
    frueher = [...frueher, zeile].slice(-FRUEHER_HOECHSTENS);
    registerSichern();
    try {
      // Before anybody hears of it: after a power cut, what waits in phones would be the next party's.
      daten.saveJson(register, inhalt());
    } catch {
      // A full disk ends no party. It is written again in a moment.
    }
  }

  /** Every guest may read it, and a key can hold the name of those before them. */
  const zeichen = (feier: string) => createHash('sha256').update(feier).digest('hex').slice(0, 12);
  einstellungen.feierstandAus(() => ({ id: zeichen(feierJetzt()) }));

  // The last guests' pictures must not show up at the next party.
  einstellungen.vorFeierwechsel(() => {
    verzeichnis.fotoIndexVergessen();
    fotos.lesen();
    laeuft = undefined;
    festhalten();
  });

  if (laeuft?.event) {
    einstellungen.eventFortsetzen(laeuft.event);
    if (istVorbei(lage(), einstellungen.eventKennung)) einstellungen.eventUebernehmen();
  }
  einstellungen.beiEvent((feier, { datum: gesagt }) => {
    // Without an identity nobody could tell later that it has ended.
    if (!feier) return;
    const datum = istTag(gesagt) ? gesagt : '';
    const { eventEinstellungen: werte, eventName: name } = einstellungen;
    // The box's own projects keep by themselves which of them runs.
    const eigenes = feierliste?.().liste.some(({ id }) => id === feier);
    const event = { id: feier, name, datum, einstellungen: { ...werte } };
    const stand = { laeuft: eigenes ? undefined : { event }, gewesen: { name, datum } };
    if (inhaltGleich(stand, { laeuft, gewesen: eintrag(gewesene, feier) })) return;
    laeuft = stand.laeuft;
    gewesene = { ...gewesene, [feier]: stand.gewesen };
    registerSichern();
  });

  // Another name is another party, unless somebody names this one only now, or mends a slip in its name.
  einstellungen.namenPruefen((neu, bisher) => {
    const feier = eigene();
    const name = neu.trim();
    if (feierNamens(name) === feier) return true;
    const ohneNamen = !vergebenerName(bisher) || gewesene[feier]?.geerbt;
    const getauft = ohneNamen && !einstellungen.eventKennung && sindGaesteDa(lage());
    const bekannt = fotos.bilderVon(feierNamens(name)).length > 0;
    const korrigiert = istNamenskorrektur(neu, bisher) && !bekannt && istVonHeute(lage());
    if (getauft || korrigiert) {
      gewesene = { ...gewesene, [feier]: { name } };
      registerSichern();
      return true;
    }
    if (einstellungen.eventKennung) festhalten();
    return false;
  });

  const feierGemeint = (wunsch = feierJetzt()) => (wunsch === 'letzte' ? letzteFotos() : wunsch);
  function letzteFotos(): string {
    const jetzt = feierJetzt();
    const jeFoto = fotos.lesen();
    const alle = verzeichnis.fotoIndexLesen().map(({ name }) => jeFoto.get(name) ?? jetzt);
    return letzteBilder(lage(), alle) ?? jetzt;
  }

  return {
    feierJetzt,
    letzteFeier: (zeit = Date.now()) => gemeintUm(standJetzt(), zeit),
    feierUm: (zeit) => liefUm(standJetzt(), zeit),
    gesendet: ({ headers }) => Date.now() - (Number(headers['x-wartet']) || 0),
    fuerWen: () =>
      fuerWen(
        standJetzt(),
        kommendeFeiern().map(({ id }) => id),
      ),
    kommendeFeiern,
    kommtNoch: (feier) => kommtNoch(standJetzt(), feier),
    istAbgeloest: (feier) => istAbgeloest(standJetzt(), feier),
    istVorbei(feier) {
      const begann = feier === einstellungen.eventKennung || fotos.bilderVon(feier).length > 0;
      return begann && istVorbei(standJetzt(), feier);
    },
    beiNeuenGaesten: (schritt) => void neueGaeste.push(schritt),
    istEvent,
    feierVon,
    feierTag,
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
    feierliste: () => feierliste?.() ?? { liste: [] },
    kontoName,
    feierName: (feier) => feierVon(feier).name || `Ohne Projekt${tagImNamen(feier)}`,
  };
}
