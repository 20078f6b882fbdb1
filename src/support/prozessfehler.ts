import { prozessHoeren } from '../kern/prozess.ts';
import type { Fehlersammler } from './sammler.ts';

/**
 * Tells the collector of errors that nobody caught and of what the server remembers. Holds for the
 * whole process, so it is set up once. What happens to the process then is decided elsewhere.
 */
export function prozessfehlerSammeln(sammler: Fehlersammler): void {
  // Node calls this one before every listener for exceptions, whoever came first.
  process.on('uncaughtExceptionMonitor', (fehler: NodeJS.ErrnoException) => {
    const kritisch = { quelle: 'server', schwere: 'kritisch' } as const;
    if (fehler?.code === 'ENOSPC') {
      sammler.platte.voll();
      const text = 'Schreiben gescheitert: Speicher voll';
      sammler.erfassen({ ...kritisch, art: 'platz', text });
    } else if (fehler?.code === 'EPIPE') {
      sammler.erfassen({ ...kritisch, art: 'ausgabe', text: 'Ausgabe geschlossen (EPIPE)' });
    } else {
      const text = fehler?.message || fehler;
      sammler.erfassen({ ...kritisch, art: 'ausnahme', text, stapel: fehler?.stack });
      sammler.jetztSchreiben();
    }
  });
  process.on('unhandledRejection', (grund) => {
    const { message, stack } = (grund ?? {}) as Partial<Error>;
    const text = message || grund;
    sammler.erfassen({ quelle: 'server', art: 'versprechen', text, stapel: stack });
  });
  prozessHoeren('velmaris-fehler', (text) => {
    sammler.erfassen({ art: 'meldung', text });
  });
}
