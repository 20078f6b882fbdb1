import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { box } from './box.ts';
import { ordnerBelegen, Startende } from './kern/anschluss.ts';
import { absturzregel } from './kern/fehlerspeicher.ts';
import { prozessHoeren, prozessMelden } from './kern/prozess.ts';
import { umgebung } from './kern/umgebung.ts';
import { prozessfehlerSammeln } from './support/prozessfehler.ts';

/** A full disk or a closed terminal must not end the booth: a line that cannot be written is lost. */
function konsoleSichern() {
  for (const art of ['log', 'info', 'warn', 'error', 'debug'] as const) {
    const schreiben = console[art].bind(console);
    console[art] = (...werte: unknown[]) => {
      try {
        schreiben(...werte);
      } catch {}
    };
  }
  process.stdout.on('error', () => {});
  process.stderr.on('error', () => {});
}

konsoleSichern();
// A signal ends a process without its exit handlers, which write what is still unsaved.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit(0));

let ordner: Awaited<ReturnType<typeof ordnerBelegen>> | undefined;
try {
  const u = umgebung(dirname(fileURLToPath(import.meta.url)));
  ordner = await ordnerBelegen(u);
  const b = box(u);
  prozessfehlerSammeln(b.sammler);
  absturzregel(b.fehler);
  prozessHoeren('velmaris-beenden', () => {
    console.log('Beenden angekündigt — Verbindungen werden geschlossen.');
    b.beenden();
  });
  prozessHoeren('velmaris-rechenfenster', b.gesichtsrechner.fensterAus);
  const port = await b.starten();
  // From here on, only open servers hold the process.
  ordner.unref();
  prozessMelden('velmaris-port', port);
  process.send?.({ port });
} catch (fehler) {
  // In the desktop program another server takes over from one that can't start.
  ordner?.close();
  if (!(fehler instanceof Startende)) throw fehler;
  // A second start beside a running box is no error.
  (fehler.exitCode === 0 ? console.log : console.error)(fehler.message);
  process.exit(fehler.exitCode);
}
