/*
 * Feeds the error collector from two kinds of source. Written records (restarts, the watchdog's
 * log, the log of rollbacks) are read once when the function is called, and a saved time mark per
 * source keeps a later start from reporting them again. Live states, such as faults and disk
 * space, are checked on a timer and compared with the previous look, which is held only in memory.
 * Both end in the same call to the collector.
 */
import type { Box } from '../box.ts';
import { stand as wiederanlauf } from '../kern/wiederanlauf.ts';
import { bereinigen } from './bereinigen.ts';
import type { Stoerung } from './gemeinsam/stoerung.ts';
import { textVon } from './platte.ts';
import type { Fehlermeldung } from './sammler.ts';
import type { Supportstand } from './stand.ts';

type Deutung = Pick<Fehlermeldung, 'art' | 'schwere' | 'behoben'>;

/** What lines of the watchdog's log mean; the first that fits counts. */
const WAECHTER: [worte: string, deutung: Deutung][] = [
  [
    'neu gestartet',
    { art: 'haenger', schwere: 'kritisch', behoben: 'automatisch: Wächter hat neu gestartet' },
  ],
  ['bleibt stehen', { art: 'haenger', schwere: 'kritisch' }],
  ['antwortet seit', { art: 'haenger', schwere: 'warn', behoben: 'automatisch: Wächter beendet' }],
];
const RUECKFALL: Deutung = {
  art: 'update-rueckfall',
  schwere: 'warn',
  behoben: 'automatisch: auf vorige Fassung zurück',
};

/**
 * One line of a log: a UTC time ending in Z, blanks, then the text. Fractions of a second may be
 * missing.
 */
const ZEILE = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(?:\.\d+)?Z)\s+(.+)$/;
/** Enough for months; a log that ran wild must not hold up the start. */
const PROTOKOLL_BYTES = 256 * 1024;

/**
 * Free space in MB: below 1024 a warning, below 300 critical. From 50 upwards the store is told
 * that there is room again, so that happens even while the critical state lasts.
 */
const KNAPP_MB = 1024;
const FAST_VOLL_MB = 300;
const WIEDER_PLATZ_MB = 50;
const TAKT_MS = 60_000;

/**
 * Says what the box already did by itself about a fault; '' when it did nothing that is known
 * here. A printer fault counts only if its text says that another one took over.
 */
function behoben({ art, text }: Stoerung): string {
  if (art === 'kamera') return 'automatisch: eingebaute Kamera übernimmt';
  const ersetzt = art === 'drucker' && text.includes('übernommen');
  return ersetzt ? 'automatisch: Ersatzdrucker übernimmt' : '';
}

/** Brings to the collector what shell and watchdog wrote down, and what is wrong with the box. */
export function wache(
  { daten, plan, sammler, stoerungen }: Pick<Box, 'daten' | 'plan' | 'sammler' | 'stoerungen'>,
  stand: Supportstand,
) {
  /** Hands on the records that are newer than the last one taken. */
  function neue<T extends { zeit: number }>(quelle: string, alle: T[], nehmen: (satz: T) => void) {
    // With a mark of 500 and records at 400, 500 and 600, only the last is handed on and the mark
    // becomes 600. A record with exactly the time of the mark counts as read.
    const marke = stand.gelesen[quelle] ?? 0;
    const frisch = alle.filter(({ zeit }) => zeit > marke);
    if (frisch.length === 0) return;
    for (const satz of frisch) nehmen(satz);
    // The mark moves only after all records were handed on, so a failure on the way leaves them to
    // be read again. The maximum is taken because the records need not be in order.
    stand.gelesen[quelle] = Math.max(...frisch.map(({ zeit }) => zeit));
    stand.sichern();
  }

  function neustarteLesen() {
    neue('wiederanlauf', wiederanlauf(daten.ordner).letzte, ({ zeit, art, grund }) => {
      sammler.erfassen({
        quelle: 'huelle',
        art: 'absturz',
        schwere: 'kritisch',
        zeit,
        text: `Absturz (${art || 'programm'}): ${grund || 'ohne Grund'}`,
        behoben: 'automatisch: neu gestartet',
        schritte: [],
      });
      // Saved by the same call that saves the mark. With several new crashes, the last one handed
      // on stays.
      stand.absturz = { zeit, grund: bereinigen(grund, 200), gesehen: false };
    });
  }

  function protokollLesen(
    marke: string,
    quelle: string,
    datei: string,
    deuten: (text: string) => Deutung | undefined,
  ) {
    const zeilen = textVon(datei, PROTOKOLL_BYTES)
      .split(/\r?\n/)
      .flatMap((zeile) => {
        // A line without a readable time yields no match and is dropped, as it could not be
        // compared with the mark.
        const [, zeit, text = ''] = ZEILE.exec(zeile) ?? [];
        return zeit ? [{ zeit: Date.parse(zeit), text }] : [];
      });
    // Lines that mean nothing to the caller are skipped, yet they move the mark as well.
    neue(marke, zeilen, ({ zeit, text }) => {
      const deutung = deuten(text);
      if (deutung) sammler.erfassen({ ...deutung, quelle, zeit, text, schritte: [] });
    });
  }

  /** States that were wrong at the last look; each is told once, when it begins. */
  let bekannt = new Set<string>();

  async function zustaendePruefen() {
    // Collects what is wrong now, told or not. It replaces the old set at the end, so a state that
    // vanishes is forgotten and is told again when it returns.
    const jetzt = new Set<string>();
    function zustand(schluessel: string, meldung: Fehlermeldung) {
      jetzt.add(schluessel);
      if (!bekannt.has(schluessel)) sammler.erfassen(meldung);
    }

    // Crashes come from the restart records, with their reason.
    for (const stoerung of stoerungen.stoerungen().filter(({ art }) => art !== 'absturz')) {
      const { art, text } = stoerung;
      // Only the first 60 characters of the text tell faults of one kind apart; a change further
      // back is no new fault.
      zustand(`st:${art}:${text.slice(0, 60)}`, { art, text, behoben: behoben(stoerung) });
    }
    // Null means that nothing could be measured: no report, and no word of free space either. The
    // two levels have separate keys, so a fall from 700 MB to 200 MB is told again as critical.
    const frei = await sammler.platzMessen();
    if (frei !== null && frei < FAST_VOLL_MB) {
      const text = `Speicher fast voll: ${frei} MB frei`;
      zustand('platz:kritisch', { art: 'platz', schwere: 'kritisch', text });
    } else if (frei !== null && frei < KNAPP_MB) {
      zustand('platz:warn', { art: 'platz', text: `Speicher wird knapp: ${frei} MB frei` });
    }
    if (frei !== null && frei >= WIEDER_PLATZ_MB) sammler.platte.wiederPlatz();
    bekannt = jetzt;
  }

  neustarteLesen();
  protokollLesen(
    'waechter',
    'waechter',
    daten.pfad('config', 'waechter.log'),
    (text) => WAECHTER.find(([worte]) => text.includes(worte))?.[1],
  );
  // Every new line in this log is a rollback, whatever its words. The mark has its own name, apart
  // from the source shown in the report.
  protokollLesen('rueckfall', 'update', daten.pfad('app', 'rueckfall.log'), () => RUECKFALL);
  plan.alle(TAKT_MS, zustaendePruefen, { erst: 20_000 });
}
