/*
 * Picks from the collected errors what the central service, a problem report and the pages get to
 * see. A pulse carries only errors whose count differs from the one last accepted, and remembers
 * what it sent in `unterwegs`. The answer to that pulse then moves those counts into the saved
 * state, so `quittiert` has to follow the `pulsTeil` it belongs to. The summary and the log read
 * the same collector but leave that state alone.
 */
import type { Box } from '../box.ts';
import { type Fehlereintrag, SCHWEREN, type Schwere } from './sammler.ts';
import type { Supportstand } from './stand.ts';

export interface Zusammenfassung {
  zaehler: Record<Schwere, number>;
  /** Errors of the past day that the box did not mend by itself. */
  offen: number;
}

/** What the central service is told of errors, as far as the operator agreed. */
export interface Fehlerpuls {
  /** The errors for the next pulse; nothing without consent. Never throws. */
  pulsTeil(): Record<string, unknown> | undefined;
  /** Takes the central service's answer to that pulse. */
  quittiert(antwort: unknown): void;
  zusammenfassung(): Zusammenfassung;
  /** The log that goes with a problem report: what happened lately, as JSON text. */
  protokoll(): string;
  neueste(hoechstens: number, seitMs?: number): Fehlereintrag[];
}

const TAG_MS = 24 * 60 * 60_000;
/**
 * Compared with the length of the JSON string, so it counts characters: 61,440 of them.
 */
const PROTOKOLL_GRENZE = 60 * 1024;

const felder = <K extends keyof Fehlereintrag>(eintrag: Fehlereintrag, ...namen: K[]) =>
  Object.fromEntries(namen.map((name) => [name, eintrag[name]])) as Pick<Fehlereintrag, K>;

export function fehlerpuls(
  { sammler, settings, umgebung }: Pick<Box, 'sammler' | 'settings' | 'umgebung'>,
  stand: Supportstand,
): Fehlerpuls {
  /** What the last pulse told; it counts as known once the central service has accepted it. */
  let unterwegs: Pick<Fehlereintrag, 'fp' | 'zahl'>[] = [];

  // The filter makes a new array, so the sorting in `neueste` leaves the collector's own order
  // untouched.
  const seit = (ms: number) =>
    sammler.eintraege().filter(({ zuletzt }) => Date.now() - zuletzt <= ms);
  const neueste = (hoechstens: number, seitMs = Number.POSITIVE_INFINITY) =>
    seit(seitMs)
      .sort((a, b) => b.zuletzt - a.zuletzt)
      .slice(0, hoechstens);

  function zusammenfassung(): Zusammenfassung {
    const heute = seit(TAG_MS);
    const zahl = (schwere: Schwere) => heute.filter((e) => e.schwere === schwere).length;
    return {
      zaehler: { info: zahl('info'), warn: zahl('warn'), kritisch: zahl('kritisch') },
      offen: heute.filter((e) => !e.behoben && e.schwere !== 'info').length,
    };
  }

  function pulsTeil() {
    const rang = ({ schwere }: Fehlereintrag) => SCHWEREN.indexOf(schwere);
    // An error accepted with count 3 stays out while it is at 3 and comes back at 4. Those later
    // in SCHWEREN go first, so the cut to 20 drops the lower ranks; they are still unaccepted and
    // can go with a later pulse.
    const neu = seit(TAG_MS)
      .filter(({ fp, zahl }) => stand.gemeldet[fp] !== zahl)
      .sort((a, b) => rang(b) - rang(a))
      .slice(0, 20);
    const details = neu
      .filter(({ fp, schwere }) => schwere === 'kritisch' && !(fp in stand.gemeldet))
      .slice(0, 3);
    // Keeps the counts as sent. If an error comes again before the answer, 3 is noted while the
    // collector says 4, and the next pulse tells of it.
    unterwegs = neu.map((e) => felder(e, 'fp', 'zahl'));
    return {
      zaehler: zusammenfassung().zaehler,
      version: umgebung.appVersion,
      neu: neu.map((e) => ({
        ...felder(e, 'fp', 'art', 'schwere', 'zahl', 'behoben'),
        text: e.text.slice(0, 160),
      })),
      details: details.map((e) => ({
        ...felder(e, 'fp', 'art', 'quelle', 'text', 'zahl', 'zeit', 'zuletzt', 'behoben'),
        ...felder(e, 'kontext', 'schritte'),
        stapel: e.stapel.slice(0, 1200),
      })),
    };
  }

  return {
    pulsTeil() {
      // Asked at each pulse, so a withdrawn consent holds from the next one on.
      if (settings.support?.fehlerMelden !== true) return undefined;
      try {
        return pulsTeil();
      } catch {
        return undefined;
      }
    },
    quittiert(antwort) {
      // Only a literal `true` accepts; the string 'true' does not. The list is emptied either way,
      // so one answer can't count twice, and what was not accepted is picked anew next time.
      const angenommen = (antwort as { fehlerAngenommen?: unknown } | null)?.fehlerAngenommen;
      const gesendet = unterwegs;
      unterwegs = [];
      if (gesendet.length === 0 || angenommen !== true) return;
      const neu = { ...stand.gemeldet };
      for (const { fp, zahl } of gesendet) neu[fp] = zahl;
      // Fingerprints the collector no longer holds are dropped, or the saved state would grow
      // without end.
      const bekannt = new Set(sammler.eintraege().map(({ fp }) => fp));
      stand.gemeldet = Object.fromEntries(Object.entries(neu).filter(([fp]) => bekannt.has(fp)));
      stand.sichern();
    },
    zusammenfassung,
    protokoll() {
      const fehler = neueste(40, 7 * TAG_MS).map((e) => ({
        ...felder(e, 'art', 'quelle', 'schwere', 'zahl', 'text'),
        erstmals: new Date(e.zeit).toISOString(),
        zuletzt: new Date(e.zuletzt).toISOString(),
        ...(e.behoben && { behoben: e.behoben }),
        ...(e.stapel && { stapel: e.stapel.slice(0, 600) }),
      }));
      const { schritte } = sammler;
      const text = () => JSON.stringify({ kontext: sammler.kontext(), schritte, fehler }, null, 1);
      let protokoll = text();
      // The list runs from newest to oldest, so `pop` gives up the oldest error first. Context and
      // steps stay in full.
      while (protokoll.length > PROTOKOLL_GRENZE && fehler.length > 0) {
        fehler.pop();
        protokoll = text();
      }
      return protokoll;
    },
    neueste,
  };
}
