/*
 * Builds a plain-text picture of how this box is doing and gives it out in two ways: as JSON to a
 * page that passes the key check, and as the receipt of a support job. Both ways share one
 * function, which reads its values anew on each call and keeps nothing between calls. A second
 * support job asks the surrounding process for a restart, delayed so that its own receipt can be
 * finished first.
 */
import { readdir } from 'node:fs/promises';
import { hostname } from 'node:os';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import { geraeteTyp } from '../huelle/aktualisierung.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { prozessMelden, prozessWirdGehoert } from '../kern/prozess.ts';
import type { Diagnoseantwort } from './gemeinsam/diagnose.ts';

/**
 * The receipt text below spells this span out in words, so the two have to change together.
 */
const NEUSTART_MS = 1500;
const FEHLER_HOECHSTENS = 5;

const anAus = (wert: unknown) => (wert ? 'an' : 'aus');

/** What the support asks first, in one piece of text, and the restart that it may need. */
export function diagnose({
  app,
  daten,
  fehler,
  fernauftraege,
  plan,
  settings,
  statistik,
  umgebung,
  vorlagen,
  zentralstand,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'daten'
  | 'fehler'
  | 'fernauftraege'
  | 'plan'
  | 'settings'
  | 'statistik'
  | 'umgebung'
  | 'vorlagen'
  | 'zentralstand'
  | 'zugang'
>) {
  async function diagnoseText(): Promise<string> {
    const { active, cloud, druck, eventName, kamera, kiosk, melden, printer, printing, vorschau } =
      settings;
    const huelle = `App-Hülle ${process.versions.electron ?? 'mit Chromium'}`;
    const minuten = Math.round(process.uptime() / 60);
    const speicherMb = Math.round(process.memoryUsage.rss() / 1024 / 1024);
    // A folder that can't be read counts as empty, so one missing directory doesn't cost the whole
    // report. The number covers whatever lies in the folder, not just pictures.
    const fotos = await readdir(daten.pfad('photos')).catch(() => []);
    const heute = statistik.tagesZahlen();
    // The end of the list is taken: of eight errors the last five, of three all three, and of none
    // an empty list, which the report puts into words.
    const letzte = fehler.letzteFehler.slice(-FEHLER_HOECHSTENS);
    return [
      `Velmaris ${umgebung.appVersion} · ${geraeteTyp(umgebung)} · ${hostname()}`,
      `Node ${process.version} · ${umgebung.inHuelle ? huelle : 'ohne App-Hülle'}`,
      `Laufzeit ${minuten} min · Speicher ${speicherMb} MB`,
      `Event: ${eventName || '—'} · Vorlagen: ${vorlagen.liste.length} (aktiv: ${active.single} / ${active.strip})`,
      `Druck: ${anAus(printing)}, Grenze/Std ${druck.maxProStunde || 0}, Doppelstreifen ${anAus(druck.streifenDoppelt)}, Drucker „${printer || '—'}"`,
      `Kamera: ${kamera.quelle || 'webcam'} · Vorschau drehen ${vorschau.drehen || 0}°${vorschau.spiegeln ? ', gespiegelt' : ''}`,
      `Cloud: ${anAus(cloud.enabled)} · Meldung: ${melden.enabled ? `Puls alle ${melden.puls || 20} s` : 'aus'} · Kiosk: ${anAus(kiosk.enabled)}`,
      `Warteschlange Cloud: ${zentralstand.warteschlange.length} offen`,
      `Heute: ${heute.fotos} Aufnahmen, ${heute.gaeste} Gäste-Uploads`,
      `Fotos im Ordner: ${fotos.length}`,
      ...(letzte.length > 0
        ? ['Letzte Fehler:', ...letzte.map((zeile) => `  · ${zeile}`)]
        : ['Keine Fehler protokolliert']),
    ].join('\n');
  }

  app.get('/api/diagnose', zugang.requireKey, async (_, antwort: Response<Diagnoseantwort>) => {
    antwort.json({ ok: true, text: await diagnoseText() });
  });

  fernauftraege.fuerSupport('diagnose', alsSatz, diagnoseText);
  fernauftraege.fuerSupport('neustart', alsSatz, () => {
    // Refusing before anything is planned turns the reason into a failed receipt, and the box
    // keeps running.
    if (!prozessWirdGehoert('velmaris-neustart')) {
      throw new Ablehnung(409, 'Neustart geht nur in der Velmaris-App, nicht im Browser-Betrieb');
    }
    // The job just plans the message and returns. That gives the queue time to write the finished
    // receipt to disk; otherwise the job would be found after the restart as interrupted.
    plan.nach(NEUSTART_MS, () => prozessMelden('velmaris-neustart'));
    return 'Neustart in 1,5 Sekunden – die Quittung geht noch vorher raus';
  });
}
