import { createHmac } from 'node:crypto';
import type { Request, RequestHandler, Response } from 'express';
import { Ablehnung } from './ablehnung.ts';
import { type Besucher, DIE_BOX } from './herkunft.ts';
import { keks, keksGeben } from './kekse.ts';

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

export interface Ratespiel {
  /**
   * Answers `null` for the right word, else how many tries are left, if they are numbered. Whoever has
   * none is refused; where many share an address, they wait their turn instead, and the right word still
   * gets in. Those who mistyped or were sent away least come first. A wrong `wort` that a page sends again
   * and again is one mistake, and a device that has said the right one waits for nobody who guesses behind
   * the same address.
   */
  versuchen(
    anfrage: Request,
    geheimnis: string,
    stimmt: boolean,
    wort?: string,
  ): Promise<number | null>;
  /** Whether this device has said that word before, and it was right. */
  kennt(anfrage: Request, geheimnis: string, wort: string): boolean;
}

export interface Mass {
  /** So many times within so long. `vorOrt` is for one device in the Wi-Fi, if it may take more. */
  anteil(grenze: Grenze & { inMs: number; vorOrt?: number }): Anteil;
  /**
   * So many at once: guard in front of a route that holds memory until its answer has arrived.
   * `zusammen` is what the box can hold for all visitors; no address gets more than half of it.
   */
  zugleich(grenze: Grenze & { zusammen?: number }): RequestHandler;
  /**
   * For words that can be guessed, each kind under its name: so many wrong ones within ten minutes. Few
   * strangers come with a word of the operator's: that may also have a limit for all of them in a day.
   */
  raten(art: string, hoechstens: number, amTag?: number): Ratespiel;
  /** Guard in front of routes that send many pictures as one file. */
  readonly archiv: RequestHandler;
  /** Guard in front of routes for which the box starts a program or asks its devices. */
  readonly aufwendig: RequestHandler;
}

const MINUTE_MS = 60_000;
const KONTEN_HOECHSTENS = 5000;

/** Enough for a party. */
const KOEPFE_EINER_GRUPPE = 100;
/** Whoever guesses: a laptop in the Wi-Fi gives itself any of hundreds of addresses. */
const ALLE = { name: 'alle', koepfe: KOEPFE_EINER_GRUPPE };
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
/** Of the people behind an address, few mistype at the same time. */
const ratende = (koepfe: number) => Math.ceil(koepfe / 4);
const BEDENKZEIT_MS = 3000;
const GEMERKT_TAGE = 30;
const TAG_MS = 24 * 60 * MINUTE_MS;
const GEDULD_MS = 10_000;
const WARTENDE_HOECHSTENS = 50;
/** No guest comes so often; counting on would only fill the memory. */
const VERGEBLICH_HOECHSTENS = 20;

/** Somebody who waits until his word is looked at. */
interface Wartender {
  /** The account of his own address. */
  hier: string;
  stimmt: boolean;
  /** Ends his waiting: he has his turn, or is refused. */
  fertig(dran: boolean): void;
}

function minuten(ms: number): string {
  const zahl = Math.ceil(ms / MINUTE_MS);
  return `${zahl} Minute${zahl === 1 ? '' : 'n'}`;
}

/**
 * The operator's key lifts every limit but that on guessing, or it could be guessed itself. `geheim` is what
 * only this box knows, also after a restart.
 */
export function mass(
  besucher: (anfrage: Request) => Besucher,
  ohneSchluessel: (anfrage: Request) => Besucher,
  geheim: () => string,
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

  function raten(art: string, hoechstens: number, amTag?: number): Ratespiel {
    const falsche = zaehler(RATEN_MS);
    const heute = zaehler(TAG_MS);
    /** Where somebody knows the word, nobody waits for those who guess elsewhere. */
    const richtige = zaehler(GEMERKT_TAGE * TAG_MS);
    /** Who was sent away or left before his turn, whatever his word. */
    const vergeblich = zaehler(RATEN_MS);
    /** Who waits, by account, from one wrong word to the next. */
    const schlangen = new Map<string, Wartender[]>();

    /** What a device keeps once it has said the right word; it tells nobody another one. */
    const siegel = (...worte: string[]) =>
      createHmac('sha256', geheim())
        .update(JSON.stringify([art, ...worte]))
        .digest('hex')
        .slice(0, 32);
    const merkname = (geheimnis: string) => `vlw${siegel(geheimnis).slice(0, 8)}`;
    const kennt: Ratespiel['kennt'] = (anfrage, geheimnis, wort) =>
      keks(anfrage, merkname(geheimnis)) === siegel(geheimnis, wort);

    /**
     * Whoever mistyped or came in vain least is first, and of those who did as often, the last to come: a
     * guest comes once, a script all the time, and from any of hundreds of addresses.
     */
    const ordnen = (schlange: Wartender[]) =>
      schlange
        .map((einer) => ({ einer, mal: falsche.zahl(einer.hier) + vergeblich.zahl(einer.hier) }))
        .reverse()
        .sort((a, b) => a.mal - b.mal)
        .map(({ einer }) => einer);

    /** Wrong words come one at a time; a right one holds up nobody. */
    function weiter(konto: string): void {
      const schlange = schlangen.get(konto) ?? [];
      for (const einer of ordnen(schlange)) {
        einer.fertig(true);
        if (!einer.stimmt) return void setTimeout(weiter, BEDENKZEIT_MS, konto).unref();
      }
      schlangen.delete(konto);
    }

    async function warten(konto: string, hier: string, stimmt: boolean, antwort?: Response) {
      const schlange = schlangen.get(konto);
      if (!schlange) {
        if (stimmt) return;
        schlangen.set(konto, []);
        setTimeout(weiter, BEDENKZEIT_MS, konto).unref();
        return;
      }
      await new Promise<void>((kommen, abweisen) => {
        const ich: Wartender = {
          ...{ hier, stimmt },
          fertig(dran) {
            clearTimeout(uhr);
            antwort?.off('close', gehen);
            schlange.splice(schlange.indexOf(ich), 1);
            if (dran) return kommen();
            if (vergeblich.zahl(hier) < VERGEBLICH_HOECHSTENS) vergeblich.zaehlen(hier);
            const text = 'Gerade versuchen es sehr viele. Bitte in 1 Minute noch einmal.';
            abweisen(new Ablehnung(429, text));
          },
        };
        const gehen = () => ich.fertig(false);
        const uhr = setTimeout(gehen, GEDULD_MS);
        // Whoever has hung up keeps no place.
        antwort?.once('close', gehen);
        schlange.push(ich);
        if (schlange.length > WARTENDE_HOECHSTENS) ordnen(schlange).at(-1)?.fertig(false);
      });
    }

    return {
      kennt,
      async versuchen(anfrage, geheimnis, stimmt, wort) {
        if (stimmt && wort && kennt(anfrage, geheimnis, wort)) return null;
        const wer = ohneSchluessel(anfrage);
        const hier = `${geheimnis}|${wer.name}`;
        const betroffene = richtige.zahl(hier) > 0 ? [wer] : [wer, ALLE];
        const konten = (wer === DIE_BOX ? [] : betroffene).map(({ koepfe, name }) => ({
          konto: `${geheimnis}|${name}`,
          einer: koepfe === 1,
          frei: hoechstens * ratende(koepfe),
        }));
        const fremd = amTag && konten.length > 1;
        if (fremd && heute.zahl(geheimnis) >= amTag) {
          throw new Ablehnung(429, 'Heute gab es zu viele Versuche. Bitte morgen noch einmal.');
        }
        for (const { einer, frei, konto } of konten) {
          if (falsche.zahl(konto) < frei) continue;
          if (!einer) await warten(konto, hier, stimmt, anfrage.res);
          else {
            const dauer = minuten(falsche.wartezeit(konto));
            throw new Ablehnung(429, `Zu viele Versuche. Bitte in ${dauer} noch einmal.`);
          }
        }
        if (stimmt) {
          richtige.zaehlen(hier, '');
          // Where many share an address, one who knows the word must not cover another who guesses.
          for (const { einer, konto } of konten) if (einer) falsche.vergessen(konto);
          if (wort && anfrage.res && konten.length > 0) {
            const wert = siegel(geheimnis, wort);
            keksGeben(anfrage.res, {
              name: merkname(geheimnis),
              wert,
              pfad: '/',
              tage: GEMERKT_TAGE,
            });
          }
          return null;
        }
        const gemerkt = wort?.slice(0, WORT_HOECHSTENS);
        for (const { konto } of konten) falsche.zaehlen(konto, gemerkt);
        if (fremd) heute.zaehlen(geheimnis, gemerkt);
        const eigene = konten.filter(({ einer }) => einer);
        return Math.max(0, Math.min(...eigene.map((k) => k.frei - falsche.zahl(k.konto))));
      },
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
