import type { Response } from 'express';
import type { Box } from '../box.ts';
import { stetigeZeit } from '../kern/nutzung.ts';
import type { Leerlaufurteil } from './gemeinsam/version.ts';

const SCHONZEIT_S = 180;
const SCHWELLE_S = 30 * 60;
const SCHWELLE_DRINGEND_S = 10 * 60;
const SCHWELLE_TROTZDEM_S = 4 * 3600;
const GAESTESCHIRME = ['booth', 'mosaic', 'cam'];

export interface Lage {
  jetzt: number;
  letzteNutzung: number;
  /** When the newest photo was taken; 0 without one. */
  neuestesFoto: number;
  startZeit: number;
  verbunden: Record<string, number>;
  /** The waiting update is due, or the running version is blocked. */
  dringend: boolean;
}

/** Whether the box may restart now: an update never pushes itself into a running party. */
export function leerlaufUrteil(lage: Lage) {
  const { jetzt, letzteNutzung, neuestesFoto, startZeit, verbunden, dringend } = lage;
  const booths = GAESTESCHIRME.reduce((summe, rolle) => summe + (verbunden[rolle] ?? 0), 0);
  const seitStartSek = Math.round((jetzt - startZeit) / 1000);
  const nieBenutzt = letzteNutzung === 0;
  // A box that has started anew in the middle of a party may not have been touched yet.
  const zuletzt = letzteNutzung || neuestesFoto;
  // Whoever starts a box that has no photos has just not been taking any.
  const ruhigSek = zuletzt === 0 ? seitStartSek + 86_400 : Math.round((jetzt - zuletzt) / 1000);

  const leerlauf = ruhigSek >= SCHWELLE_S && booths === 0;
  const ausgeruht =
    leerlauf || ruhigSek >= SCHWELLE_TROTZDEM_S || (dringend && ruhigSek >= SCHWELLE_DRINGEND_S);
  const jetztInstallieren = seitStartSek >= SCHONZEIT_S && ausgeruht;

  function grund(): string {
    if (jetztInstallieren) return 'Es spricht nichts dagegen.';
    if (seitStartSek < SCHONZEIT_S) {
      return `Die Box ist gerade erst gestartet (Schonzeit noch ${SCHONZEIT_S - seitStartSek} s).`;
    }
    if (booths > 0 && ruhigSek < SCHWELLE_TROTZDEM_S) {
      const minuten = Math.max(0, Math.round((SCHWELLE_TROTZDEM_S - ruhigSek) / 60));
      return `${booths} Gäste-Bildschirm(e) verbunden. Wird eingespielt, sobald sie geschlossen sind — spätestens nach 4 Stunden ohne Aufnahme (noch ${minuten} min).`;
    }
    return `Vor ${Math.round(ruhigSek / 60)} min wurde noch ausgelöst. Nötig sind 30 min Ruhe.`;
  }

  return {
    leerlauf,
    jetztInstallieren,
    dringend,
    grund: grund(),
    ruhigSek,
    booths,
    verbunden,
    schwelleSek: SCHWELLE_S,
    schwelleDringendSek: SCHWELLE_DRINGEND_S,
    schwelleTrotzdemSek: SCHWELLE_TROTZDEM_S,
    schonzeitSek: SCHONZEIT_S,
    seitStartSek,
    nieBenutzt,
  };
}

export function leerlauf({
  app,
  hub,
  fotos,
  nutzung,
  aktualisierung,
}: Pick<Box, 'app' | 'hub' | 'fotos' | 'nutzung' | 'aktualisierung'>) {
  /** On the clock that nobody sets. A photo of tomorrow is one from before somebody set the other. */
  function neuestesFoto(): number {
    const [foto] = fotos.fotoIndexLesen();
    return foto ? stetigeZeit() - Math.abs(Date.now() - foto.time) : 0;
  }

  app.get('/api/leerlauf', (_, antwort: Response<Leerlaufurteil>) => {
    const { neueVersion } = aktualisierung;
    antwort.json(
      leerlaufUrteil({
        jetzt: stetigeZeit(),
        letzteNutzung: nutzung.letzteNutzung,
        neuestesFoto: neuestesFoto(),
        startZeit: nutzung.START_ZEIT,
        verbunden: hub.clientRoles(),
        dringend: Boolean(neueVersion && (neueVersion.pflicht || neueVersion.gesperrt)),
      }),
    );
  });
}
