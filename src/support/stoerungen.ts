/*
 * Gathers what is wrong at the moment from the state other parts keep, and takes in the warnings
 * of a booth that nobody attends. The fault list is built anew for each request and stores nothing
 * itself. Warnings are held in memory, shown to the pages at once, and passed on to the webhook
 * and the registered listeners at most once per kind within a set time.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsText } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { stand } from '../kern/wiederanlauf.ts';
import {
  type Stoerung,
  type Stoerungsantwort,
  WARNUNGEN,
  type Warnung,
  type Warnungsantwort,
} from './gemeinsam/stoerung.ts';

export interface Stoerungen {
  stoerungen(): Stoerung[];
  /** Told of every warning of an unattended booth. */
  beiWarnung(hoerer: () => void): void;
}

/**
 * The age at which failures of camera, follow-up program, printer and hotfolder drop out of the
 * list, even if nobody has confirmed them.
 */
const FRISCH_MS = 15 * 60_000;
const ANRUFEN_ALLE_MS = 5 * 60_000;

export function stoerungen({
  app,
  daten,
  settings,
  hub,
  zugang,
  kamera,
  nachbild,
  auftraege,
  hotfolder,
  selbstpflege,
}: Pick<
  Box,
  | 'app'
  | 'daten'
  | 'settings'
  | 'hub'
  | 'zugang'
  | 'kamera'
  | 'nachbild'
  | 'auftraege'
  | 'hotfolder'
  | 'selbstpflege'
>): Stoerungen {
  // Newest first, one entry per kind and ten at most. It lives in memory and starts empty with the
  // program.
  let betreuerWarnungen: Warnung[] = [];
  const hoererschaft: (() => void)[] = [];
  /** A clock that was set back leaves failures in the future; they must not stay for days. */
  const frisch = (zeit: number) => Math.abs(Date.now() - zeit) < FRISCH_MS;

  function kameraStoerung(): Stoerung[] {
    const { folge, zahl, zuletzt } = kamera.kameraAusfaelle;
    if (zahl === 0 || !frisch(zuletzt)) return [];
    return [
      {
        art: 'kamera',
        seit: zuletzt,
        zahl,
        text: `Die Spiegelreflex liefert kein Bild. ${folge}`,
        tun: 'Kabel, Akku und digiCamControl prüfen.',
      },
    ];
  }

  function programmStoerung(): Stoerung[] {
    const { ok, zeit } = nachbild.nachBildStand;
    // Compares with false itself, so a state that has no outcome yet is not taken for a failure.
    if (ok !== false || !frisch(zeit)) return [];
    return [
      {
        art: 'programm',
        seit: zeit,
        text: 'Das Programm nach dem Bild ist gescheitert. Die Fotos selbst sind gespeichert.',
        tun: 'Pfad und Argumente in der Steuerung prüfen.',
      },
    ];
  }

  function druckerStoerung(): Stoerung[] {
    const { zeit, name, ersetztDurch } = auftraege.druckerAusfall;
    if (!frisch(zeit)) return [];
    // Looks for a second configured printer besides the failed one. If DS620 failed without a
    // replacement and printer2 is QW410, the text says that QW410 does not print either; with no
    // other name, it says there is no second one.
    const anderer = [settings.printer, settings.printer2].find((d) => d && d !== name);
    const folge = ersetztDurch
      ? `. „${ersetztDurch}" hat übernommen.`
      : anderer
        ? `, und „${anderer}" auch nicht.`
        : ', und es gibt keinen zweiten.';
    const text = `Drucker „${name}" druckt nicht${folge}`;
    return [{ art: 'drucker', seit: zeit, text, tun: 'Papier, Farbband und Kabel prüfen.' }];
  }

  function hotfolderStoerung(): Stoerung[] {
    const { text, zeit } = hotfolder.ausgelassen;
    if (!frisch(zeit)) return [];
    const tun = 'Kleiner oder als gewöhnliches JPEG speichern und noch einmal in den Ordner legen.';
    return [{ art: 'hotfolder', seit: zeit, text, tun }];
  }

  function pruefungStoerungen(): Stoerung[] {
    // Before the first check there are no points and so no faults. Age plays no part here: a bad
    // point stays listed until a later check replaces the result.
    const { zeit = 0, punkte = [] } = selbstpflege.letzteKontrolle ?? {};
    return punkte
      .filter(({ gut }) => !gut)
      .map(({ name, text, tat }) => ({
        art: 'pruefung',
        seit: zeit,
        text: `${name}: ${text}`,
        tun: tat ?? '',
      }));
  }

  function absturzStoerung(): Stoerung[] {
    // Read from the data folder at each call, so crashes of earlier runs count too. The number
    // within the window decides, not the freshness limit used above.
    const { imFenster, gebremst, letzte } = stand(daten.ordner);
    if (imFenster === 0) return [];
    const [text, tun] = gebremst
      ? [
          'Das Programm ist mehrfach abgestürzt und startet nicht mehr von selbst neu.',
          'Programm von Hand starten und das Protokoll ansehen.',
        ]
      : [
          'Das Programm ist abgestürzt und hat sich neu gestartet.',
          'Läuft wieder. Bei Wiederholung das Protokoll ansehen.',
        ];
    return [{ art: 'absturz', seit: letzte.at(-1)?.zeit ?? 0, zahl: imFenster, text, tun }];
  }

  // The order here is the order on the page.
  const alle = () => [
    ...kameraStoerung(),
    ...programmStoerung(),
    ...druckerStoerung(),
    ...hotfolderStoerung(),
    ...pruefungStoerungen(),
    ...absturzStoerung(),
  ];

  app.get('/api/stoerungen', (_, antwort: Response<Stoerungsantwort>) => {
    // Built once, so that the count, the verdict and the list cannot disagree within one answer.
    const liste = alle();
    antwort.json({ zahl: liste.length, inOrdnung: liste.length === 0, stoerungen: liste });
  });

  /** When each kind last reached the operator. */
  const angerufen = new Map<string, number>();

  app.post('/api/betreuer-warnung', (anfrage, antwort) => {
    if (!hub.absender(anfrage).booth) throw new Ablehnung(403, 'So warnt nur der Booth.');
    const { art, wert, text } = anfrage.body ?? {};
    // Checked before anything is stored, so unknown kinds reach neither the list nor the map of
    // calls.
    if (!WARNUNGEN.includes(art)) throw new Ablehnung(400, 'Unbekannt');
    // Whatever does not read as a number becomes 0. The ISO time in UTC has a fixed form, which
    // lets the deletion compare times as plain text.
    const warnung: Warnung = {
      art,
      wert: Number(wert) || 0,
      text: String(text ?? '').slice(0, 200),
      zeit: new Date().toISOString(),
    };
    // Dropping the old entry of this kind first keeps a repeated warning from pushing the others
    // out.
    const andere = betreuerWarnungen.filter((w) => w.art !== art);
    betreuerWarnungen = [warnung, ...andere].slice(0, 10);
    console.log(`[Ohne Betreuer] ${warnung.text}`);
    hub.broadcast({ type: 'betreuer-warnung', warnung });
    // This clock runs on evenly when the system time is changed, so the pause can neither stretch
    // nor shrink.
    const jetzt = performance.now();
    // The first warning of a kind gets through at once, since minus infinity lies far enough back.
    // After a call at minute 0, one at minute 4 is just listed and broadcast, and one at minute 6
    // calls again.
    if (jetzt - (angerufen.get(art) ?? Number.NEGATIVE_INFINITY) > ANRUFEN_ALLE_MS) {
      angerufen.set(art, jetzt);
      nachbild.webhookRufen('warnung', `${art}: ${warnung.text}`);
      for (const hoerer of hoererschaft) hoerer();
    }
    antwort.json({ ok: true });
  });

  app.get('/api/betreuer-warnung', (_, antwort: Response<Warnungsantwort>) => {
    antwort.json({ an: Boolean(settings.ohneBetreuer?.an), warnungen: betreuerWarnungen });
  });

  app.delete('/api/betreuer-warnung', zugang.requireKey, (anfrage, antwort) => {
    // Nobody has seen what came in since the page asked.
    const bis = alsText(anfrage.query.bis);
    // An empty time fails the first condition for each entry, so a request without bis clears the
    // list.
    betreuerWarnungen = betreuerWarnungen.filter(({ zeit }) => bis !== '' && zeit > bis);
    antwort.json({ ok: true });
  });

  return { stoerungen: alle, beiWarnung: (hoerer) => void hoererschaft.push(hoerer) };
}
