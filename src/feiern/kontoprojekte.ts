/*
 * Takes in projects sent from the account, stores them on the box and settles whether each one
 * runs at once, later or not yet. An order is checked, merged with the stored project of the same
 * zentraleId and saved through ablegen; only then do aktivieren or the calendar's automatik get to
 * see it. In the other direction, meldung and the sync route read the same project list to tell
 * what has arrived.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, istSatz } from '../gemeinsam/pruefen.ts';
import { partytag } from '../gemeinsam/tage.ts';
import type { Kontoverbindung } from './gemeinsam/antworten.ts';
import type { Kalender } from './kalender.ts';
import type { LaufendeFeier } from './laufende-feier.ts';
import {
  angaben,
  eventfelder,
  gestempelt,
  jetztIso,
  neueId,
  type Projekt,
  startart,
  zeile,
} from './projekt.ts';
import { MAX_PROJEKTE, type Projektbestand } from './projektliste.ts';

export interface Kontoprojekte {
  /** Takes in a project from the account; answers what happened. */
  einspielen(auftrag: unknown): string;
  /** What the account is told of its projects. */
  meldung(): { id: string; stand: string | null; aktiv: boolean; empfangen?: string }[];
}

const MELDUNG_HOECHSTENS = 50;
/**
 * Contact 119,999 ms ago still counts as online, 120,000 ms ago no longer does.
 */
const KONTAKT_GILT_MS = 120_000;

/** Projects that the operator prepares in the account. */
export function kontoprojekte(
  {
    app,
    fernauftraege,
    hub,
    settings,
    zentralstand,
    zugang,
  }: Pick<Box, 'app' | 'fernauftraege' | 'hub' | 'settings' | 'zentralstand' | 'zugang'>,
  { stand, voll, ablegen, gezeigte, oeffentlich }: Projektbestand,
  { aktivieren }: Pick<LaufendeFeier, 'aktivieren'>,
  { automatik }: Pick<Kalender, 'automatik'>,
): Kontoprojekte {
  function einspielen(auftrag: unknown): string {
    const { projekt: gesendet, aktivieren: sofort } = alsSatz(auftrag);
    if (!istSatz(gesendet)) throw new Error('Projekt fehlt');
    const zentraleId = zeile(gesendet.id, 60);
    if (!zentraleId) throw new Error('Projekt ohne Kennung');
    const name = zeile(gesendet.name, 80);
    if (!name) throw new Error('Projekt ohne Namen');
    // Matched by the account's id, while the box keeps its own id for the project. Sending a
    // project again therefore updates it in place, even when the list is full.
    const alt = stand().liste.find((p) => p.zentraleId === zentraleId);
    if (!alt && voll()) throw new Error(`Auf der Box liegen schon ${MAX_PROJEKTE} Projekte`);

    const empfangen = jetztIso();
    // Later keys win: the stored project is the base, and what was sent goes over it. A start that
    // startart does not accept keeps the stored one, or 'bereit' for a new project.
    const projekt = ablegen(
      gestempelt({
        ...(alt ?? { id: neueId(), zentraleId, quelle: 'zentrale', erstellt: empfangen }),
        name,
        ...angaben(gesendet),
        start: startart(gesendet.start) ?? alt?.start ?? 'bereit',
        einstellungen: eventfelder(gesendet.einstellungen),
        geaendert: empfangen,
        empfangen,
        zentraleStand: zeile(gesendet.stand, 40) || null,
      }),
    );
    const zahl = Object.keys(projekt.einstellungen).length;
    // Building this text also does the work: einreihen may start the project, so the broadcast
    // below must come after it to carry the current aktiv.
    const text = `Projekt „${name}“ übernommen (${zahl} Einstellungen)${einreihen(projekt, Boolean(sofort))}`;
    hub.broadcast({ type: 'projekte', aktiv: stand().aktiv });
    return text;
  }

  /** Lets a received project run when it should; answers how the receipt ends. */
  function einreihen(projekt: Projekt, sofort: boolean): string {
    const laeuft = projekt.id === stand().aktiv;
    // The box was off on that day, and has been brought to other guests since.
    if (sofort && !laeuft && projekt.datum && projekt.datum < partytag()) {
      return ', aber nicht gestartet: Ihr Tag ist vorbei';
    }
    // A running project is activated again without being asked, so that its changed settings reach
    // the device.
    if (sofort || laeuft) {
      const hinweis = aktivieren(projekt.id);
      return ` und aktiv${hinweis && ` — ${hinweis}`}`;
    }
    // automatik may start another party that is due, or only end one, so its answer alone does not
    // prove that this project runs.
    if (automatik() === 'gestartet' && stand().aktiv === projekt.id) {
      return ' und aktiv, weil die Feier heute ist';
    }
    if (projekt.start !== 'tag' || !projekt.datum) return '';
    return `, startet am ${projekt.datum.split('-').reverse().join('.')} von selbst`;
  }

  /** Why the account cannot be reached, as far as the box knows. */
  function verbindungsgrund(): string {
    if (!settings.melden.enabled) return 'Die Verbindung zum Cockpit ist ausgeschaltet.';
    if (!settings.melden.key) return 'Kein Produktschlüssel hinterlegt.';
    return zentralstand.puls.grund;
  }

  app.get('/api/projekte/sync', (anfrage, antwort: Response<Kontoverbindung>) => {
    // While zeit is 0, letzterKontakt is null and online is false.
    const { zeit } = zentralstand.puls;
    antwort.json({
      online: Date.now() - zeit < KONTAKT_GILT_MS,
      grund: verbindungsgrund(),
      letzterKontakt: zeit || null,
      projekte: gezeigte(zugang.istBetreiber(anfrage))
        .filter(({ quelle }) => quelle === 'zentrale')
        .map(oeffentlich),
    });
  });

  fernauftraege.anmelden('projekt', alsSatz, einspielen);

  return {
    einspielen,
    // Reports the account's id, but finds the running project by the box's own. Of 60 projects,
    // the last 50 in the list are told.
    meldung: () =>
      stand()
        .liste.filter(({ zentraleId }) => zentraleId)
        .slice(-MELDUNG_HOECHSTENS)
        .map(({ id, zentraleId = '', zentraleStand = null, empfangen }) => ({
          id: zentraleId,
          stand: zentraleStand,
          aktiv: id === stand().aktiv,
          empfangen,
        })),
  };
}
