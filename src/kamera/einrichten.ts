/*
 * Works out which step is missing before the box can use the camera program, and starts that
 * program on request. Both paths first look for the executable and then ask by script whether its
 * process runs; `pruefen` adds the camera status that its caller passes in and turns these facts
 * into one step. Nothing is remembered between calls, so the operator's last change shows in the
 * next answer. A failed question yields an empty text, which reads as not found or not running.
 */
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setTimeout as warten } from 'node:timers/promises';
import { KAMERAPROGRAMM } from '../gemeinsam/konfiguration.ts';
import { type Betriebssystem, skriptAusgabe } from '../kern/programm.ts';
import type { Einrichtung, Kamerastatus } from './gemeinsam/kamera.ts';

/** How far the operator has come with the camera, and what comes next. */
const SCHRITTE = {
  bereit: 'Alles da. Als Bildquelle "Spiegelreflex" waehlen, dann loest die Box die Kamera aus.',
  webserverAus:
    'digiCamControl laeuft, antwortet aber nicht auf Port 5513. Dort unter Einstellungen den Webserver einschalten und das Programm neu starten.',
  nichtGestartet:
    'digiCamControl ist installiert, aber nicht offen. Ein Klick auf "Jetzt starten" genuegt.',
  fehlt: 'Einmalig digiCamControl installieren — danach findet die Box die Kamera von selbst.',
} as const;

export interface Startergebnis {
  ok: boolean;
  /** It was running already. */
  schon?: boolean;
  laeuft?: boolean;
  fehler?: string;
}

export interface KameraEinrichten {
  pruefen(status: Kamerastatus): Promise<Omit<Einrichtung, 'quelle' | 'url'>>;
  starten(): Promise<Startergebnis>;
  /** Path of the installed program; empty when there is none. */
  programmpfad(): Promise<string>;
  laeuft(): Promise<boolean>;
}

const PROGRAMM = 'CameraControl.exe';
const FRAGE_MS = 12_000;
/** Its web interface needs a moment after the start. */
const ANLAUF_MS = 4000;

/**
 * Looks in the 64-bit and the 32-bit uninstall lists; a missing key is passed over, and the first
 * matching entry gives the folder.
 */
const INSTALLIERT = `
$orte = 'HKLM:\\SOFTWARE\\Microsoft\\Windows\\CurrentVersion\\Uninstall\\*',
  'HKLM:\\SOFTWARE\\WOW6432Node\\Microsoft\\Windows\\CurrentVersion\\Uninstall\\*'
Get-ItemProperty $orte -ErrorAction SilentlyContinue |
  Where-Object { $_.DisplayName -like '*digiCam*' } |
  Select-Object -First 1 -ExpandProperty InstallLocation`;
const LAEUFT = `(Get-Process -Name CameraControl -ErrorAction SilentlyContinue | Measure-Object).Count`;

export function kameraEinrichten(
  system: Betriebssystem,
  env: Record<string, string | undefined> = process.env,
): KameraEinrichten {
  /** A question without an answer counts as an empty one. */
  const fragen = (skript: string) =>
    skriptAusgabe(system, skript, { zeitlimitMs: FRAGE_MS })
      .then((ausgabe) => ausgabe.trim())
      .catch(() => '');

  // The usual folders come first because they need no script; an unset variable drops out of the
  // list. The registered folder counts only if the executable is really there, since an entry can
  // outlast its program.
  async function programmpfad(): Promise<string> {
    const { LOCALAPPDATA, ProgramFiles, 'ProgramFiles(x86)': x86 } = env;
    const ueblich = [ProgramFiles, x86, LOCALAPPDATA && join(LOCALAPPDATA, 'Programs')]
      .flatMap((ordner) => (ordner ? [join(ordner, 'digiCamControl', PROGRAMM)] : []))
      .find(existsSync);
    if (ueblich) return ueblich;
    const ordner = await fragen(INSTALLIERT);
    const eingetragen = ordner && join(ordner, PROGRAMM);
    return eingetragen && existsSync(eingetragen) ? eingetragen : '';
  }

  // `Number('')` is 0, so a question that failed or timed out counts as not running.
  const laeuft = async () => Number(await fragen(LAEUFT)) > 0;

  /** On its own from then on: it outlives the server. */
  const loslassen = (pfad: string) =>
    new Promise<void>((gestartet, schief) => {
      const kind = spawn(pfad, [], { cwd: dirname(pfad), detached: true, stdio: 'ignore' });
      // `spawn` reports a file that can't be started through an event, so the promise waits for
      // whichever comes first.
      kind.once('spawn', gestartet).once('error', schief);
      kind.unref();
    });

  return {
    programmpfad,
    laeuft,
    async pruefen(status) {
      const pfad = await programmpfad();
      const offen = pfad !== '' && (await laeuft());
      const installiert = pfad !== '';
      // A reachable camera wins over the other facts: `stand` can be `bereit` while `installiert`
      // is false, for instance when the program answers from another machine.
      const stand = status.erreichbar
        ? 'bereit'
        : offen
          ? 'webserverAus'
          : installiert
            ? 'nichtGestartet'
            : 'fehlt';
      return {
        stand,
        installiert,
        pfad,
        laeuft: offen,
        antwortet: status.erreichbar,
        naechstes: SCHRITTE[stand],
        bezugsquelle: KAMERAPROGRAMM,
        kameras: status.erreichbar ? status.kameras : [],
      };
    },
    async starten() {
      const pfad = await programmpfad();
      if (!pfad) return { ok: false, fehler: 'digiCamControl ist nicht installiert' };
      if (await laeuft()) return { ok: true, schon: true };
      try {
        await loslassen(pfad);
      } catch (grund) {
        return { ok: false, fehler: (grund as Error).message.slice(0, 160) };
      }
      await warten(ANLAUF_MS);
      // `ok` says only that the process was started; `laeuft` is false if it has ended again
      // within the waiting time.
      return { ok: true, schon: false, laeuft: await laeuft() };
    },
  };
}
