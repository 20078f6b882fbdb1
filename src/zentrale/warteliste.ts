import { appendFileSync, readFileSync, rmSync } from 'node:fs';
import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';
import type { Wartender } from './stand.ts';

/**
 * The photos that still have to reach the cloud gallery. One is on this list, and on the disk, from
 * the moment at which the box has it until the gallery has it: whenever the power goes, it arrives.
 */
export interface Warteliste {
  /** A new photo, about to be uploaded. */
  neu(foto: Wartender): void;
  /** Whether it is still in its first attempt. */
  istNeu(foto: Wartender): boolean;
  /** It arrived, or there is nothing left to upload. */
  fertig(foto: Wartender): void;
  /** What is new waits from now on: one photo, or all of them. */
  warten(nur?: Wartender): void;
  /** Lets the others go first. */
  hintan(foto: Wartender): void;
}

/** More than a week of parties; an entry is some hundred bytes. */
const HOECHSTENS = 10_000;
const SAMMELN_MS = 500;

export function warteliste({
  daten,
  plan,
  zentralstand,
}: Pick<Box, 'daten' | 'plan' | 'zentralstand'>): Warteliste {
  const datei = daten.pfad('config', 'wolke-warteschlange.json');
  /** Takes a line faster than the whole list is written, before the guest has his answer. */
  const tagebuch = daten.pfad('config', 'wolke-neu.jsonl');
  let neue: readonly Wartender[] = [];
  let vermerke = 0;

  const { sichern } = ablage(
    { daten, plan },
    {
      datei,
      inhalt: () => [...zentralstand.warteschlange, ...neue].slice(-HOECHSTENS),
      nachMs: SAMMELN_MS,
    },
  );
  const ohne = (liste: readonly Wartender[], foto: Wartender) => liste.filter((w) => w !== foto);

  function vermerken(foto: Wartender) {
    const nummer = ++vermerke;
    try {
      appendFileSync(tagebuch, `${JSON.stringify(foto)}\n`);
    } catch {
      // On a full disk the list in memory has to do.
    }
    sichern().then(
      () => nummer === vermerke && rmSync(tagebuch, { force: true }),
      () => {},
    );
  }

  function nachtragen() {
    let zeilen: string[];
    try {
      zeilen = readFileSync(tagebuch, 'utf8').split('\n');
    } catch {
      return;
    }
    const nach = new Map(zentralstand.warteschlange.map((foto) => [foto.name, foto]));
    for (const zeile of zeilen) {
      try {
        const foto: Wartender = JSON.parse(zeile);
        if (!nach.has(foto.name)) nach.set(foto.name, foto);
      } catch {
        // The last line may be half a line.
      }
    }
    zentralstand.warteschlange = [...nach.values()];
  }
  nachtragen();

  return {
    neu(foto) {
      const { warteschlange } = zentralstand;
      const platz = warteschlange.findIndex(({ name }) => name === foto.name);
      // Made anew while it waits, it keeps its place; an upload that is under way counts no more.
      if (platz >= 0) zentralstand.warteschlange = warteschlange.with(platz, foto);
      else neue = [...neue, foto];
      vermerken(foto);
    },
    istNeu: (foto) => neue.includes(foto),
    fertig(foto) {
      neue = ohne(neue, foto);
      zentralstand.warteschlange = ohne(zentralstand.warteschlange, foto);
      sichern();
    },
    warten(nur) {
      const dran = nur ? neue.filter((foto) => foto === nur) : neue;
      neue = neue.filter((foto) => !dran.includes(foto));
      zentralstand.warteschlange = [...zentralstand.warteschlange, ...dran].slice(-HOECHSTENS);
      sichern();
    },
    hintan(foto) {
      if (!zentralstand.warteschlange.includes(foto)) return;
      zentralstand.warteschlange = [...ohne(zentralstand.warteschlange, foto), foto];
      sichern();
    },
  };
}
