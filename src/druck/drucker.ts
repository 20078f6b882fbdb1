import { appendFileSync, readFileSync } from 'node:fs';
import { setTimeout as warten } from 'node:timers/promises';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { klemmen } from '../gemeinsam/pruefen.ts';
import { skriptAusgabe } from '../kern/programm.ts';
import type { Druckerliste } from './gemeinsam/druck.ts';
import { BESCHAEFTIGT, uxfKlartext } from './klartext.ts';

export interface Druckerzustand {
  da: boolean;
  /** For people: a state when it is ready, else what is wrong and what to do. */
  text: string;
  /** The operating system's own word. */
  roh?: string;
}

/** The box's only contact with the printers of the operating system. */
export interface Drucker {
  /** Whether this edition of the box prints at all. */
  moeglich(): boolean;
  /** Whether a picture would come out: printing is possible, switched on, and a printer chosen. */
  bereit(): boolean;
  /** The state of the main printer. Never rejects. */
  druckerZustand(): Promise<Druckerzustand>;
  /** Prints one picture, centred and as large as the page. Rejects with the printer's complaint. */
  printImageFile(datei: string, drucker: string): Promise<void>;
  /** Prints a square picture with a line of text below it. */
  etikettDrucken(datei: string, drucker: string, text: string): Promise<void>;
  /**
   * For prints that nobody stands waiting for. They come by the dozen, and each is a program with a
   * whole picture in memory, so one begins when the one before it is done.
   */
  einreihen(druck: () => Promise<void>): Promise<void>;
}

const LISTE = 'Get-Printer | ForEach-Object { $_.Name }';

const ZUSTAND = `
$drucker = Get-Printer | Where-Object { $_.Name -eq $env:VL_DRUCKER } | Select-Object -First 1
if (-not $drucker) { throw 'Drucker nicht gefunden' }
[string]$drucker.PrinterStatus`;

/** Prints what `$zeichnen` puts onto the page; sizes are hundredths of an inch. */
const seiteDrucken = (zeichnen: string) => `
Add-Type -AssemblyName System.Drawing
$bild = [Drawing.Image]::FromFile($env:VL_DATEI)
try {
  $auftrag = New-Object Drawing.Printing.PrintDocument
  $auftrag.PrinterSettings.PrinterName = $env:VL_DRUCKER
  $auftrag.PrinterSettings.Copies = [int16]$env:VL_KOPIEN
  $auftrag.DefaultPageSettings.Margins = New-Object Drawing.Printing.Margins 0, 0, 0, 0
  $auftrag.PrintController = New-Object Drawing.Printing.StandardPrintController
  $auftrag.add_PrintPage({
    param($quelle, $seite)
    $grafik = $seite.Graphics
    $blatt = $seite.PageBounds
    ${zeichnen.trim().replaceAll('\n', '\n    ')}
    $seite.HasMorePages = $false
  })
  $auftrag.Print()
} finally {
  $bild.Dispose()
}`;

const BILDSEITE = seiteDrucken(`
$r = [Math]::Min($blatt.Width / $bild.Width, $blatt.Height / $bild.Height) * [double]$env:VL_SKALIERUNG / 100
$w = $bild.Width * $r
$h = $bild.Height * $r
$x = ($blatt.Width - $w) / 2 + [double]$env:VL_VERSATZ_H
$y = ($blatt.Height - $h) / 2 + [double]$env:VL_VERSATZ_V
$grafik.DrawImage($bild, [single]$x, [single]$y, [single]$w, [single]$h)`);

const ETIKETT = seiteDrucken(`
$s = [Math]::Min($blatt.Width, $blatt.Height)
$links = ($blatt.Width - $s) / 2
$oben = ($blatt.Height - $s) / 2
$band = [Math]::Round($s * 0.12)
$seitenlaenge = $s - $band
$kante = [Math]::Min($bild.Width, $bild.Height)
$ausschnitt = New-Object Drawing.RectangleF (($bild.Width - $kante) / 2), (($bild.Height - $kante) / 2), $kante, $kante
$ziel = New-Object Drawing.RectangleF ($links + $band / 2), $oben, $seitenlaenge, $seitenlaenge
$grafik.DrawImage($bild, $ziel, $ausschnitt, [Drawing.GraphicsUnit]::Pixel)
$schrift = New-Object Drawing.Font 'Arial', ([single][Math]::Max(6, $band * 0.42)), ([Drawing.FontStyle]::Bold), ([Drawing.GraphicsUnit]::World)
$mitte = New-Object Drawing.StringFormat
$mitte.Alignment = 'Center'
$mitte.LineAlignment = 'Center'
$zeile = New-Object Drawing.RectangleF $links, ($oben + $seitenlaenge), $s, $band
$grafik.DrawString($env:VL_TEXT, $schrift, [Drawing.Brushes]::Black, $zeile, $mitte)`);

const ZOLL_HUNDERTSTEL_JE_MM = 3.937;

const begrenzt = (wert: unknown, von: number, bis: number, vorgabe: number) =>
  klemmen(Number(wert) || vorgabe, von, bis);

/** Sheets that come out for each picture. */
export const kopienVon = ({ kopien }: Partial<Box['settings']['druck']>) =>
  Math.trunc(begrenzt(kopien, 1, 10, 1));

/** The print settings as the script reads them. */
export function druckwerte(druck: Partial<Box['settings']['druck']> = {}): Record<string, string> {
  const versatz = (mm: unknown) => (begrenzt(mm, -100, 100, 0) * ZOLL_HUNDERTSTEL_JE_MM).toFixed(2);
  return {
    VL_KOPIEN: String(kopienVon(druck)),
    VL_SKALIERUNG: String(begrenzt(druck.skalierung, 50, 150, 100)),
    VL_VERSATZ_H: versatz(druck.versatzH),
    VL_VERSATZ_V: versatz(druck.versatzV),
  };
}

export function drucker({
  app,
  fehler,
  mass,
  settings,
  system,
  umgebung,
}: Pick<Box, 'app' | 'fehler' | 'mass' | 'settings' | 'system' | 'umgebung'>): Drucker {
  const { canPrint, druckPruefung } = umgebung;

  /** The plan that stands in for the printers: which there are, and which of them fail. */
  function geplant(): { drucker?: string[]; kaputt?: string[] } {
    try {
      return druckPruefung ? JSON.parse(readFileSync(druckPruefung, 'utf8')) : {};
    } catch {
      return {};
    }
  }

  app.get('/api/printers', mass.aufwendig, async (_, antwort: Response<Druckerliste>) => {
    if (!canPrint) {
      antwort.json({ printers: [], selected: null, edition: 'cloud' });
      return;
    }
    try {
      const printers =
        geplant().drucker ??
        (await skriptAusgabe(system, LISTE, { zeitlimitMs: 15_000 }))
          .split(/\r?\n/)
          .map((name) => name.trim());
      antwort.json({ printers: printers.filter(Boolean), selected: settings.printer ?? null });
    } catch (grund) {
      const { code = '', message } = grund as NodeJS.ErrnoException;
      const befund = `Druckerabfrage gescheitert: ${code} ${message.slice(0, 140)}`;
      // Every page with a choice of printers asks anew.
      fehler.fehlerMerken(befund, befund);
      antwort.json({ printers: [], error: 'Druckerabfrage fehlgeschlagen' });
    }
  });

  async function nachPlan(name: string, zeile: string): Promise<void> {
    const scheitert = !zeile && Boolean(geplant().kaputt?.includes(name));
    try {
      const vermerk = zeile || (scheitert ? 'FEHLER' : 'OK');
      appendFileSync(`${druckPruefung}.log`, `${name} ${vermerk}\n`);
    } catch {}
    await warten(30);
    if (scheitert) throw new Error('Drucker antwortet nicht');
  }

  const drucken = (skript: string, werte: Record<string, string>) =>
    skriptAusgabe(system, skript, { werte, zeitlimitMs: 60_000 });

  return {
    moeglich: () => canPrint,
    bereit: () => Boolean(canPrint && settings.printing && settings.printer),

    async druckerZustand() {
      const name = settings.printer;
      if (!canPrint || !name) {
        return { da: false, text: settings.printing ? 'kein Drucker gewählt' : 'Druck aus' };
      }
      if (geplant().drucker?.includes(name)) return { da: true, text: 'Normal' };
      try {
        const ausgabe = await skriptAusgabe(system, ZUSTAND, {
          werte: { VL_DRUCKER: name },
          zeitlimitMs: 8000,
        });
        const roh = ausgabe.trim();
        if (/Normal|Idle/i.test(roh)) return { da: true, text: roh, roh };
        const { text, tun } = uxfKlartext(roh);
        return { da: text === BESCHAEFTIGT, text: roh ? `${text} ${tun}` : 'unbekannt', roh };
      } catch {
        return {
          da: false,
          text: 'Drucker nicht gefunden. Strom und USB-Kabel prüfen, dann den Drucker in den Einstellungen neu wählen.',
        };
      }
    },

    async printImageFile(datei, name) {
      if (druckPruefung) return nachPlan(name, '');
      const werte = { ...druckwerte(settings.druck), VL_DATEI: datei, VL_DRUCKER: name };
      await drucken(BILDSEITE, werte);
    },

    async etikettDrucken(datei, name, text) {
      const sauber = text.replace(/[^\p{L}\p{N} ★·:-]/gu, '').slice(0, 40);
      if (druckPruefung) return nachPlan(name, `ETIKETT ${sauber}`);
      const werte = { VL_DATEI: datei, VL_DRUCKER: name, VL_TEXT: sauber, VL_KOPIEN: '1' };
      await drucken(ETIKETT, werte);
    },

    einreihen: nacheinander(),
  };
}
