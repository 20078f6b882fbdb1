import type { Request, RequestHandler } from 'express';
import { Ablehnung } from './ablehnung.ts';
import { type Besucher, DIE_BOX } from './herkunft.ts';

/** How much one visitor may take of something. The operator, and the box itself, take all they need. */
export interface Grenze {
  /** For one person; an address that many share has as much for each of them. */
  hoechstens: number;
  /** What somebody reads who has taken all of it. */
  text: string;
}

export interface Anteil {
  /**
   * Refuses who has taken the whole share. What is counted apart, such as each gallery, has a name.
   */
  pruefen(anfrage: Request, wovon?: string): void;
  /** What was refused does not count. */
  zaehlen(anfrage: Request, wovon?: string): void;
  /** Checks in front of a route, before its body is read. */
  readonly davor: RequestHandler;
  /** Checks and counts in front of a route. */
  readonly jede: RequestHandler;
}

/**
 * Answers `null` for the right word, else how many tries are left; whoever has none is refused. A wrong
 * word that a page sends again and again is one mistake. What is guessed apart, such as each gallery, has a
 * name.
 */
export type Ratespiel = (
  anfrage: Request,
  wort: string,
  stimmt: boolean,
  wovon?: string,
) => number | null;

export interface Mass {
  /** So many times within so long. `vorOrt` is for one device in the Wi-Fi, if it may take more. */
  anteil(grenze: Grenze & { inMs: number; vorOrt?: number }): Anteil;
  /**
   * So many at once: guard in front of a route that holds memory until its answer has arrived.
   * `zusammen` is what the box can hold for all visitors; no address gets more than half of it.
   */
  zugleich(grenze: Grenze & { zusammen?: number }): RequestHandler;
  /** For words that can be guessed: so many wrong ones within ten minutes. */
  raten(hoechstens?: number): Ratespiel;
  /** Guard in front of routes that send many pictures as one file. */
  readonly archiv: RequestHandler;
  /** Guard in front of routes for which the box starts a program or asks its devices. */
  readonly aufwendig: RequestHandler;
}

const MINUTE_MS = 60_000;
const KONTEN_HOECHSTENS = 5000;

/** Enough for a party. */
const KOEPFE_EINER_GRUPPE = 100;
/** Nobody counts what the box itself takes; where names can be invented, all of them have an account too. */
export function kontenVon(wer: Besucher) {
  if (wer === DIE_BOX) return [];
  return wer.gruppe ? [wer, { name: wer.gruppe, koepfe: KOEPFE_EINER_GRUPPE }] : [wer];
}

interface Eintrag {
  zeit: number;
  wort?: string;
}

/** Longer ones are no words of ours. */
const WORT_HOECHSTENS = 200;

/** What happened of late, by account. */
function zaehler(inMs: number) {
  const konten = new Map<string, Eintrag[]>();
  function letzte(konto: string) {
    const alle = konten.get(konto) ?? [];
    const abgelaufen = performance.now() - inMs;
    while (alle[0] && alle[0].zeit <= abgelaufen) alle.shift();
    return alle;
  }
  /** Whoever has thousands of addresses is not stopped by counting, and may not fill the memory. */
  function platzSchaffen() {
    for (const eines of konten.keys()) if (letzte(eines).length === 0) konten.delete(eines);
    for (const aeltestes of konten.keys()) {
      if (konten.size < KONTEN_HOECHSTENS * 0.9) break;
      konten.delete(aeltestes);
    }
  }
  return {
    zahl: (konto: string) => letzte(konto).length,
    zaehlen(konto: string, wort?: string) {
      if (konten.size >= KONTEN_HOECHSTENS) platzSchaffen();
      const alle = letzte(konto);
      if (wort !== undefined && alle.some((eintrag) => eintrag.wort === wort)) return;
      konten.set(konto, alle);
      alle.push({ zeit: performance.now(), wort });
    },
    vergessen: (konto: string) => void konten.delete(konto),
    /** Milliseconds until there is room again, for an account that has none. */
    wartezeit: (konto: string) => (letzte(konto)[0]?.zeit ?? 0) + inMs - performance.now(),
  };
}

const RATEN_MS = 10 * MINUTE_MS;

/** The operator's key lifts every limit but that on guessing, or it could be guessed itself. */
export function mass(
  besucher: (anfrage: Request) => Besucher,
  ohneSchluessel: (anfrage: Request) => Besucher,
): Mass {
  function anteil({
    hoechstens,
    inMs,
    text,
    vorOrt = hoechstens,
  }: Parameters<Mass['anteil']>[0]): Anteil {
    const genommen = zaehler(inMs);
    const selbst: Omit<Anteil, 'davor' | 'jede'> = {
      pruefen(anfrage, wovon = '') {
        for (const { koepfe, name } of kontenVon(besucher(anfrage))) {
          const platz = koepfe === 1 ? vorOrt : hoechstens * koepfe;
          const voll = genommen.zahl(`${wovon}|${name}`) >= platz;
          if (voll) throw new Ablehnung(429, text);
        }
      },
      zaehlen(anfrage, wovon = '') {
        for (const { name } of kontenVon(besucher(anfrage))) genommen.zaehlen(`${wovon}|${name}`);
      },
    };
    return {
      ...selbst,
      davor(anfrage, _antwort, weiter) {
        selbst.pruefen(anfrage);
        weiter();
      },
      jede(anfrage, _antwort, weiter) {
        selbst.pruefen(anfrage);
        selbst.zaehlen(anfrage);
        weiter();
      },
    };
  }

  function zugleich({
    hoechstens,
    text,
    zusammen = Number.POSITIVE_INFINITY,
  }: Grenze & { zusammen?: number }): RequestHandler {
    const offene = new Map<string, number>();
    const zahl = (name: string) => offene.get(name) ?? 0;
    return (anfrage, antwort, weiter) => {
      // Whoever has left never closes again, and would keep the place.
      if (antwort.destroyed) return;
      const seine = kontenVon(besucher(anfrage));
      if (seine.length === 0) return weiter();
      const konten = [
        ...seine.map(({ koepfe, name }) => ({
          name,
          platz: Math.min(hoechstens * koepfe, Math.ceil(zusammen / 2)),
        })),
        { name: 'alle', platz: zusammen },
      ];
      if (konten.some(({ name, platz }) => zahl(name) >= platz)) throw new Ablehnung(429, text);
      for (const { name } of konten) offene.set(name, zahl(name) + 1);
      antwort.once('close', () => {
        for (const { name } of konten) {
          if (zahl(name) > 1) offene.set(name, zahl(name) - 1);
          else offene.delete(name);
        }
      });
      weiter();
    };
  }

  function raten(hoechstens = 8): Ratespiel {
    const falsche = zaehler(RATEN_MS);
    return (anfrage, wort, stimmt, wovon = '') => {
      const wer = ohneSchluessel(anfrage);
      const konto = `${wovon}|${wer.name}`;
      if (falsche.zahl(konto) >= hoechstens) {
        const zahl = Math.ceil(falsche.wartezeit(konto) / MINUTE_MS);
        const dauer = `${zahl} Minute${zahl === 1 ? '' : 'n'}`;
        throw new Ablehnung(429, `Zu viele Versuche. Bitte in ${dauer} noch einmal.`);
      }
      if (stimmt) {
        falsche.vergessen(konto);
        return null;
      }
      if (wer !== DIE_BOX) falsche.zaehlen(konto, wort.slice(0, WORT_HOECHSTENS));
      return hoechstens - falsche.zahl(konto);
    };
  }

  const archiv = zugleich({
    hoechstens: 3,
    zusammen: 60,
    text: 'Deine Bilder werden schon geladen. Bitte warte, bis sie da sind.',
  });

  return {
    anteil,
    zugleich,
    raten,
    archiv,
    aufwendig: anteil({
      hoechstens: 20,
      inMs: MINUTE_MS,
      text: 'Das wurde gerade erst nachgesehen. Bitte kurz warten.',
    }).jede,
  };
}
