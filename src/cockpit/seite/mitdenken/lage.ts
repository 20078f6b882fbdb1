import type { GeleseneSettings } from '../../../einstellungen/gemeinsam/antworten.ts';
import { vergebenerName } from '../../../gemeinsam/eventname.ts';
import { partytag, tageZwischen } from '../../../gemeinsam/tage.ts';
import type { Buchung, Feier, Quellen, Rolle } from './quellen.ts';

/** A confirmed booking for today, one within two weeks, or neither. */
export type Phase = 'event' | 'vorbereitung' | 'ruhe';

/** What the sources come to, before anything is judged by it. */
export interface Lage {
  quellen: Quellen;
  s: GeleseneSettings;
  jetzt: number;
  heute: string;
  phase: Phase;
  /** The next confirmed booking, and the whole days until it. */
  termin: Buchung | undefined;
  tageBis: number | undefined;
  /** All confirmed bookings from today on, the earliest first. */
  kommend: Buchung[];
  eventName: string;
  /** What guests will read, if somebody has said it: the box's name, or that of the party that comes by itself. */
  feiername: string;
  /** The party that is planned next on this box. */
  geplant: Feier | undefined;
  /** Started by hand, it goes on until somebody ends it. */
  vergessen: Feier | undefined;
  /** An event project runs, with or without a booking. */
  laeuft: boolean;
  /** Of the chosen printer; `unbestaetigt` where the system names no printers at all. */
  druck: 'aus' | 'ohne' | 'weg' | 'unbekannt' | 'unbestaetigt' | 'da';
  rolle: Rolle | undefined;
  papier: 'aus' | 'unbekannt' | 'keins' | 'knapp' | 'wenig' | 'gut';
  /** Prints that a party needs, by the days that had any. */
  bedarf: number;
}

const BALD_TAGE = 14;
const WENIG_BLATT = 40;

/** The running event's name, else the device's own. */
export const eventNameVon = ({ gilt, s }: Pick<Quellen, 'gilt' | 's'>) =>
  (gilt ?? s)?.eventName?.trim() ?? '';

export const zahlVon = (zahlen: Record<string, unknown> | undefined, ...arten: string[]) =>
  arten.reduce((summe, art) => summe + (Number(zahlen?.[art]) || 0), 0);

/** Everything that guests took, whatever came of it. */
export const aufnahmenVon = (zahlen: Record<string, unknown> | undefined) =>
  zahlVon(zahlen, 'photo', 'strip', 'boomerang', 'gif', 'video', 'guest');

/** Whether anything was printed since the roll was loaded. */
export const istEingedruckt = ({ tests, automatisch, testGedruckt = 0 }: Rolle) =>
  tests > 0 || automatisch > 0 || testGedruckt > 0;

export const tageVon = (stats: Quellen['stats']) => stats?.last30 ?? stats?.last14 ?? [];

/** Today's figures, as the box counts its days. */
export function heuteVon(stats: Quellen['stats']) {
  const heute = partytag();
  return tageVon(stats).find(({ day }) => day === heute);
}

function bedarfVon(stats: Quellen['stats']): number {
  const drucke = tageVon(stats).flatMap((tag) => zahlVon(tag, 'print') || []);
  return Math.round(drucke.reduce((summe, n) => summe + n, 0) / (drucke.length || 1));
}

function druckVon(s: GeleseneSettings, drucker: Quellen['drucker']): Lage['druck'] {
  if (s.printing === false) return 'aus';
  if (!s.printer) return 'ohne';
  if (!drucker || drucker.error) return 'unbekannt';
  if (drucker.printers.includes(s.printer)) return 'da';
  return drucker.printers.length > 0 ? 'weg' : 'unbestaetigt';
}

export function lageVon(quellen: Quellen, zeit = new Date()): Lage {
  const { stats, papier, drucker } = quellen;
  const s = quellen.s ?? {};
  // Until it is over, a party goes on as today's.
  const heute = partytag(zeit.getTime());
  const eventName = eventNameVon(quellen);
  const beginn = ({ date, startTime = '' }: Buchung) => date + startTime;
  const kommend = (quellen.buchungen ?? [])
    .filter(({ status, date }) => status === 'bestätigt' && date >= heute)
    .sort((a, b) => beginn(a).localeCompare(beginn(b)));
  const [termin] = kommend;
  const feiern = quellen.feiern?.liste ?? [];
  const [geplant] = feiern
    .filter(({ datum }) => datum >= heute)
    .sort((a, b) => a.datum.localeCompare(b.datum));
  const kommtVonSelbst = geplant && (geplant.datum > heute || geplant.start === 'tag');
  const tageBis = termin && tageZwischen(heute, termin.date);
  const bald = tageBis !== undefined && tageBis <= BALD_TAGE;
  const rolle = papier?.rollen.find(({ aktiv, leer }) => aktiv && !leer);
  const bedarf = bedarfVon(stats);

  function papierlage(): Lage['papier'] {
    if (s.printing === false) return 'aus';
    if (!papier) return 'unbekannt';
    if (!rolle) return 'keins';
    // A fifth more than usual, in whole numbers.
    if (bald && bedarf > 0 && rolle.uebrig < Math.ceil((bedarf * 12) / 10)) return 'knapp';
    return rolle.uebrig < WENIG_BLATT ? 'wenig' : 'gut';
  }

  return {
    quellen,
    s,
    jetzt: zeit.getTime(),
    heute,
    phase: tageBis === 0 ? 'event' : bald ? 'vorbereitung' : 'ruhe',
    termin,
    tageBis,
    kommend,
    eventName,
    feiername: vergebenerName(eventName) || (kommtVonSelbst && geplant.name) || '',
    geplant,
    vergessen: feiern.find(({ aktiv, vorbei }) => aktiv && vorbei),
    laeuft: Boolean(s._event) || eventName !== (s.eventName ?? '').trim(),
    druck: druckVon(s, drucker),
    rolle,
    papier: papierlage(),
    bedarf,
  };
}
