/*
 * Registers two routes on the box's server when startschirm is called, and hands nothing back.
 * /api/start gathers points of readiness from the helpers here, each rated gut, achtung or fehlt,
 * and draws the verdict for the page from those ratings. /api/diagnostics reports on the machine
 * and the process, behind the key check. The helpers keep nothing between requests: they read the
 * box's own objects anew, so a change of settings shows in the next answer.
 */
import { readdir, stat } from 'node:fs/promises';
import os from 'node:os';
import { join } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { partytag } from '../gemeinsam/tage.ts';
import { platzFrei } from '../kern/speicherplatz.ts';
import { formatSchluessel, papierFuer } from '../vorlagen/gemeinsam/formate.ts';
import type { Vorlage } from '../vorlagen/gemeinsam/vorlage.ts';
import type { Bereitschaft, Startpunkt } from './gemeinsam/start.ts';

/**
 * The kinds that heute() adds up as pictures; a kind that is not named here leaves the sum alone.
 * With 3 photo, 1 gif and 2 print the day has 4 aufnahmen.
 */
const AUFNAHMEN = ['photo', 'strip', 'boomerang', 'gif'];
const MB = 1024 * 1024;

function gruss(stunde: number): string {
  // The order of the checks decides: 0 to 4 is night, 5 to 10 morning, 11 to 17 day, and 18 to 23
  // evening.
  if (stunde < 5) return 'Gute Nacht';
  if (stunde < 11) return 'Guten Morgen';
  return stunde < 18 ? 'Guten Tag' : 'Guten Abend';
}

const alsPapier = (format: string) => format.replace('x', '×');

/** The cockpit's greeting with all that matters before a party, and the sheet for support. */
export function startschirm({
  app,
  umgebung,
  daten,
  mass,
  settings,
  einstellungen,
  vorlagen,
  aktualisierung,
  statistik,
  fotos,
  drucker,
  hub,
  fehler,
  zugang,
  adressen,
  zentralstand,
}: Pick<
  Box,
  | 'app'
  | 'umgebung'
  | 'daten'
  | 'mass'
  | 'settings'
  | 'einstellungen'
  | 'vorlagen'
  | 'aktualisierung'
  | 'statistik'
  | 'fotos'
  | 'drucker'
  | 'hub'
  | 'fehler'
  | 'zugang'
  | 'adressen'
  | 'zentralstand'
>) {
  /** Whether a party runs that the operator's account sent. */
  function ausDerCloud(): boolean {
    // A party counts as sent unless the list has its id with quelle lokal, so one that the list
    // does not know counts as sent too. With no party in force the answer is false.
    const { liste } = fotos.feierliste();
    const hierAngelegt =
      liste.find(({ id }) => id === einstellungen.eventKennung)?.quelle === 'lokal';
    return einstellungen.eventEinstellungen !== null && !hierAngelegt;
  }

  function eventPunkt(): Startpunkt {
    const { eventEinstellungen, eventName } = einstellungen;
    return eventEinstellungen
      ? {
          was: 'Event',
          stand: 'gut',
          text: `${eventName || 'ohne Namen'} — ${ausDerCloud() ? 'aus der Cloud geladen' : 'läuft'}`,
          wohin: 'event',
        }
      : {
          was: 'Event',
          stand: 'achtung',
          text: 'Keines aktiv. Es gelten die Einstellungen am Gerät.',
          wohin: 'event',
        };
  }

  async function druckPunkte(): Promise<Startpunkt[]> {
    const wohin = 'ausgabe';
    // Returns before the printer is asked, and without the format point, so a box that does not
    // print shows one point here and not two.
    if (!settings.printing) {
      const text = 'Ausgeschaltet — es wird nichts gedruckt.';
      return [{ was: 'Drucken', stand: 'achtung', text, wohin }];
    }
    const { da, text } = await drucker.druckerZustand();
    // A printer that was chosen and is not there makes the box not ready; where none is chosen it
    // is merely a hint.
    const fehlend = settings.printer ? 'fehlt' : 'achtung';
    return [
      {
        was: 'Drucker',
        stand: da ? 'gut' : fehlend,
        text: da ? settings.printer || 'bereit' : text,
        wohin,
      },
      formatPunkt(),
    ];
  }

  function formatPunkt(): Startpunkt {
    const papier = settings.druck.papierformat || '10x15';
    // A running party may have sheets of its own.
    const { single, strip } = einstellungen.wirksam().active;
    // An id that the list does not know falls out here. If neither is known, nothing can mismatch
    // and the point is gut.
    const aktive = [single, strip].flatMap((id) => vorlagen.liste.find((v) => v.id === id) ?? []);
    const braucht = (vorlage: Vorlage) => papierFuer(formatSchluessel(vorlage));
    const unpassend = aktive.find((vorlage) => braucht(vorlage) !== papier);
    return {
      was: 'Druckformat',
      stand: unpassend ? 'achtung' : 'gut',
      text: unpassend
        ? `„${unpassend.name}“ braucht ${alsPapier(braucht(unpassend))}, eingestellt ist ${alsPapier(papier)}. Der Druck würde beschnitten.`
        : `Vorlagen passen zum Papier (${alsPapier(papier)}).`,
      wohin: 'ausgabe',
    };
  }

  async function platzPunkt(): Promise<Startpunkt> {
    const was = 'Speicherplatz';
    const wohin = 'geraet';
    const mb = await platzFrei(daten.ordner);
    // Not knowing does not hold up a party, so null is gut. It has to be caught first, for null <
    // 500 is true in JavaScript and would read as a full disk.
    if (mb === null) return { was, stand: 'gut', text: 'nicht ermittelbar', wohin };
    if (mb < 500) {
      return { was, stand: 'fehlt', text: `Nur noch ${mb} MB frei. Fotos aufräumen.`, wohin };
    }
    // 1536 MB becomes 1,5 GB. The rating goes by the megabytes and not by this rounded text: 1999
    // and 2000 both read 2,0 GB, yet the first is achtung and the second gut.
    const gb = (mb / 1024).toFixed(1).replace('.', ',');
    return { was, stand: mb < 2000 ? 'achtung' : 'gut', text: `${gb} GB frei`, wohin };
  }

  function zentralePunkt(): Startpunkt {
    const was = 'Zentrale';
    const wohin = 'geraet';
    if (!settings.melden.enabled || !settings.melden.key) {
      const text = 'Nicht verbunden. Ohne sie keine Events aus der Ferne.';
      return { was, stand: 'achtung', text, wohin };
    }
    const { grund } = zentralstand.puls;
    if (grund) return { was, stand: 'achtung', text: grund, wohin };
    return { was, stand: 'gut', text: 'Verbunden — Fernsteuerung möglich', wohin };
  }

  function fassungPunkt(): Startpunkt {
    const { neueVersion } = aktualisierung;
    // A new version marked gesperrt makes the whole box not ready, any other is a hint. Without a
    // new version this value is not used.
    const faellig = neueVersion?.gesperrt ? 'fehlt' : 'achtung';
    return {
      was: 'Aktualisierung',
      stand: neueVersion ? faellig : 'gut',
      text: neueVersion
        ? `Fassung ${neueVersion.version} liegt bereit.`
        : `Fassung ${umgebung.appVersion} ist aktuell.`,
      wohin: 'geraet',
    };
  }

  function heute() {
    const zahlen = statistik.stats.days[partytag()] ?? {};
    return {
      aufnahmen: AUFNAHMEN.reduce((summe, art) => summe + (zahlen[art] ?? 0), 0),
      drucke: zahlen.print ?? 0,
      gaeste: zahlen.guest ?? 0,
    };
  }

  app.get('/api/start', mass.aufwendig, async (_, antwort: Response<Bereitschaft>) => {
    const bereitschaft = [
      eventPunkt(),
      ...(await druckPunkte()),
      await platzPunkt(),
      zentralePunkt(),
      fassungPunkt(),
    ];
    const wirksam = einstellungen.wirksam();
    // Only fehlt takes bereit away, while achtung counts in offen as well: one fehlt and two
    // achtung give bereit false and offen 3.
    antwort.json({
      gruss: gruss(new Date().getHours()),
      boxName: settings.brandName || 'Velmaris',
      version: umgebung.appVersion,
      event: {
        name: einstellungen.eventName || wirksam.eventName || '',
        tagline: wirksam.tagline || '',
        ausDerCloud: ausDerCloud(),
      },
      bereitschaft,
      bereit: bereitschaft.every(({ stand }) => stand !== 'fehlt'),
      offen: bereitschaft.filter(({ stand }) => stand !== 'gut').length,
      heute: heute(),
      verbunden: hub.clientRoles(),
      fotosGesamt: fotos.listPhotos('alle').length,
      letzterFehler: fehler.letzterFehler,
    });
  });

  async function fotosSpeicherMB(): Promise<number> {
    // Stands outside the try, so that a failure returns what was added up until then, and a
    // missing folder gives 0.
    let bytes = 0;
    try {
      for (const name of await readdir(daten.pfad('photos'))) {
        bytes += (await stat(join(daten.pfad('photos'), name))).size;
      }
    } catch {}
    return Math.round((bytes / MB) * 10) / 10;
  }

  app.get('/api/diagnostics', zugang.requireKey, async (_, antwort) => {
    const mb = (bytes: number) => Math.round(bytes / MB);
    antwort.json({
      zeit: new Date().toISOString(),
      hostname: os.hostname(),
      plattform: `${os.type()} ${os.release()} (${os.arch()})`,
      node: process.version,
      uptimeSekunden: Math.round(process.uptime()),
      systemUptimeSekunden: Math.round(os.uptime()),
      ramFreiMB: mb(os.freemem()),
      ramGesamtMB: mb(os.totalmem()),
      prozessRamMB: mb(process.memoryUsage.rss()),
      cpuKerne: os.cpus().length,
      ip: adressen.lanIp(),
      port: umgebung.port,
      fotosAnzahl: fotos.listPhotos('alle').length,
      fotosSpeicherMB: await fotosSpeicherMB(),
      verbundeneClients: hub.clientRoles(),
      druckerKonfiguriert: settings.printer || null,
      druckenAktiv: settings.printing,
      cloudAktiv: settings.cloud.enabled,
      lizenzErstellt: zugang.license.created,
    });
  });
}
